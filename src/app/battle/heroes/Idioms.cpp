/*
 * Helpers that change a skill, unit or projectile by wrapping its overridable functions: each
 * wrapper decides when, or whether, the `base` it receives runs. What has to last between calls,
 * such as a gathered charge or a worn buff, sits in the caster's `remember` store, and the lambdas
 * keep references into it. The projectile helpers share one direction of length 1, which they
 * scale by a speed. Summoning takes two steps, first the fight info and then the unit, so that a
 * script can change the info in between.
 */
#include "app/battle/heroes/Idioms.h"

#include <algorithm>
#include <cmath>

namespace ed {

namespace {

// A direction in space, split into its ground part and its height part; a negative height points
// down.
struct Fall {
    Point ground;
    double height = 0;
};

// Length 1 from the projectile to a point on the ground.
Fall directionDown(const Projectile& projectile, Point ground) {
    const Point offset = ground - projectile.position;
    const double height = projectile.height;
    // From 400 up and 300 away the length is 500, which gives 0.6 along the ground and -0.8 in
    // height.
    const double length = std::sqrt(offset.x * offset.x + offset.y * offset.y + height * height);
    // On the very point there is nothing to divide by, so the result is level flight the way the
    // projectile faces.
    if (length == 0) return {{projectile.direction, 0}, 0};
    return {offset * (1 / length), -height / length};
}

}  // namespace

// Camps are 1 and -1: with player_index 1 camp 1 is on the left, with another index it is on the
// right.
int sideOf(const Unit& unit) { return unit.engine.player_index == 1 ? unit.camp : -unit.camp; }

BuffInfo buffWith(const Engine& engine, int id, Attribute attribute, double amount) {
    const BuffInfo row = engine.getBuffInfo(id);
    if (!row) return nullptr;
    // The number goes into a copy, so the engine's own row for this id stays as it was.
    const std::shared_ptr<BuffRow> changed = make<BuffRow>(*row);
    changed->setBonus(attribute, amount);
    return changed;
}

void chargeUltimate(Skill& ultimate, double fullCharge, std::function<void()> onRelease) {
    struct Charge {
        double begin = 0, share = 0;
    };
    Charge& charge = ultimate.caster.remember<Charge>();
    ultimate.noSpeeder = true;

    ultimate.onAttackFrame.override([&charge, fullCharge, onRelease](auto base, Skill& skill) {
        // The first event only counts itself and notes the time. Without `base` nothing strikes
        // yet.
        if (skill.attack_counter == 0) {
            skill.countAttackEvent();
            charge.begin = skill.current_phase_elapsed;
        } else if (skill.attack_counter == 1) {
            const double gathered = skill.current_phase_elapsed - charge.begin;
            // Must be set before `base`, because the strike reads it through `power`. With a full
            // charge of 4.5, 2.25 gathered gives 0.5, and longer waiting stays at 1. A full charge
            // of 0 counts as complete instead of dividing by zero.
            charge.share = fullCharge > 0 ? std::min(fullCharge, gathered) / fullCharge : 1;
            base();
            if (onRelease) onRelease();
        }
    });
    ultimate.power.override([&charge](auto base, Skill&, Entity& source, Unit& target) {
        return Power{base(source, target).value * charge.share};
    });
    ultimate.canTrigger.override(
        [](auto, Skill& skill) { return skill.caster.current_skill == &skill && skill.attack_counter == 1; });
    // Runs the second event early, then moves on to event index 2 so that the scheduled release is
    // passed over.
    ultimate.trigger.override([](auto, Skill& skill) {
        skill.onAttackFrame();
        if (skill.casting) skill.gotoEventIdx(2);
    });
    // Before the first event this only starts the gathering, during it the strike is released, and
    // after the release neither branch applies.
    ultimate.interrupt.override([](auto base, Skill& skill) {
        skill.onAttackFrame();
        // The strike may have cost the caster its life, and ended the cast already.
        if (skill.casting) base();
    });
}

void dashTowards(Unit& unit, Point point, double distance, double time) {
    Point offset = point - unit.position;
    // On the very point there is no direction, so one is taken from the way the unit faces.
    if (offset == Point{}) offset = {unit.direction, 0};
    // From 300 away, with a distance of 80 and a time of 0.25, the speed is 220 / 0.25 = 880. A
    // unit already closer than `distance` moves back. `time` must not be 0, and the caller has to
    // clear walk_v.
    unit.walk_v = (offset - directionOf(offset, unit.direction) * distance) * (1 / time);
}

void runInFromEdge(Skill& skill, double start, double way) {
    skill.start.override([start, way](auto base, Skill& skill, Unit* proposed) {
        base(proposed);
        const int side = sideOf(skill.caster);
        const double time = skill.current_phase.duration;
        // With a start of 400, side 1 begins at x 125 and runs right, side -1 begins at 925 and
        // runs left.
        skill.caster.position.x = 525 - start * side;
        skill.caster.walk_v = {time > 0 ? way * side / time : 0, 0};
    });
    skill.onAttackFrame.override([](auto base, Skill& skill) {
        skill.caster.walk_v = {};
        base();
    });
}

void leapAndPay(Skill& skill, void (*pay)(Skill& skill)) {
    skill.takeEffectOn.override([pay](auto base, Skill& skill, Unit& target, Entity* source) {
        Unit& caster = skill.caster;
        if (skill.attack_counter == 1) {
            dashTowards(caster, skill.target->position, 80, 0.25);
            // An empty effect: the leap itself hurts nobody.
            return Effect{};
        }
        // Paid before `base`, so the strike already has what the price bought. It is paid for each
        // unit struck.
        pay(skill);
        caster.walk_v = {};
        return base(target, source);
    });
}

void payForStrength(Skill& skill, int buff) {
    Unit& caster = skill.caster;
    caster.giveBuff(buffWith(skill.engine, buff, &Attributes::ap, skill.conf.scriptArg2), &caster);
    // A share of the current HP, not of the maximum: at 20 percent, 1000 becomes 800 and then 640.
    caster.setHp(caster.getHp() * (100 - skill.conf.scriptArg1) / 100);
}

void kick(Projectile& projectile, Point ground, double speed) {
    const Fall down = directionDown(projectile, ground);
    projectile.velocity = projectile.velocity + down.ground * speed;
    projectile.zSpeed += down.height * speed;
}

void throwAtGround(Skill& skill, double depth) {
    skill.createProjectile.override([depth](auto base, Skill& skill) {
        std::shared_ptr<Projectile> thrown = base();
        if (!thrown) return thrown;
        Point aim = skill.target->position - Point{0, depth};
        // Without aimTarget only the x of the aim counts, and the projectile keeps its own y.
        if (!skill.conf.aimTarget) aim.y = thrown->position.y;
        thrown->aimAt(aim);
        return thrown;
    });
}

void steer(Projectile& missile, const Unit* unit, double rate, double dt) {
    missile.zSpeed -= missile.tileGravity * dt;
    if (!unit) return;
    // This step's turning budget first brakes the climb, and only the rest bends the flight,
    // eightfold. At rate 600 and dt 0.05 it is 30: a climb of 20 is stopped and 10 * 8 = 80 is
    // added towards the unit, while a climb of 50 only drops to 20.
    double turn = rate * dt;
    const Fall down = directionDown(missile, unit->position);
    if (missile.zSpeed > turn) {
        missile.zSpeed -= turn;
        turn = 0;
    } else if (missile.zSpeed > 0) {
        turn -= missile.zSpeed;
        missile.zSpeed = 0;
    }
    missile.velocity = missile.velocity + down.ground * (8 * turn);
    missile.zSpeed += down.height * (8 * turn);
}

void playEffectAt(const Skill& skill, std::string_view name, Point ground, EffectLayer otherwise) {
    if (!skill.engine.scene) return;
    // A pointZOrder of 0 means that the row names no layer.
    const int layer = skill.conf.pointZOrder ? skill.conf.pointZOrder : otherwise;
    const double facing = skill.caster.direction;
    const Point shift{skill.conf.anixShift * facing, skill.conf.aniyShift};
    skill.engine.scene->playEffectOnScene(name, ground + shift, {facing, 1}, 0, layer);
}

void pictureAtCaster(Skill& ultimate) {
    ultimate.onAttackFrame.override([](auto base, Skill& skill) {
        base();
        // Checked after `base`, when the first event has been counted.
        if (skill.attack_counter == 1) skill.playPointEffect(skill.caster.position);
    });
}

void pictureAtFirstHit(Skill& ultimate) {
    bool& isShown = ultimate.caster.remember<bool>();
    ultimate.start.override([&isShown](auto base, Skill&, Unit* proposed) {
        // Reset at each start, so every cast shows its picture once, however many units it hits.
        isShown = false;
        base(proposed);
    });
    ultimate.takeEffectOn.override([&isShown](auto base, Skill& skill, Unit& target, Entity* source) {
        if (!std::exchange(isShown, true)) skill.playPointEffect(target.position);
        return base(target, source);
    });
}

void keepTargetLit(Unit& unit, Skill& ultimate) {
    unit.castManualSkill.override([&ultimate](auto base, Unit&) {
        base();
        if (ultimate.target) ultimate.target->unfreezeActor();
    });
}

void markTarget(Unit& unit, Skill& ultimate, int buff) {
    keepTargetLit(unit, ultimate);
    ultimate.start.override([buff](auto base, Skill& skill, Unit* proposed) {
        // `base` comes first, since starting the cast may settle on another target than the
        // proposed one.
        base(proposed);
        if (skill.target) skill.target->giveBuff(buff, skill.caster);
    });
}

void wearWhileCasting(Skill& skill, int buff) {
    std::shared_ptr<Buff>& worn = skill.caster.remember<std::shared_ptr<Buff>>();
    skill.start.override([&worn, buff](auto base, Skill& skill, Unit* proposed) {
        worn = skill.caster.giveBuff(buff, skill.caster);
        base(proposed);
    });
    skill.finish.override([&worn](auto base, Skill& skill) {
        base();
        // The exchange empties the holder, so the same buff is not handed over for removal twice.
        skill.caster.removeBuff(std::exchange(worn, nullptr));
    });
}

void burnEnergy(Skill& skill) {
    skill.takeEffectOn.override([](auto base, Skill& skill, Unit& target, Entity* source) {
        const Effect effect = base(target, source);
        // A hit that did not apply takes no energy. The returned effect is that of the hit alone.
        if (effect.applied)
            target.takeDamage({.amount = skill.conf.scriptArg1,
                               .type = DamageType::holy,
                               .field = Field::mp,
                               .source = &skill.caster});
        return effect;
    });
}

HeroFightInfo summonInfo(const Unit& summoner, std::string_view id, int level) {
    NpcToken token;
    token.id = id;
    token.lv = level;
    token.rank = summoner.info.rank;
    token.star = summoner.info.star;
    return summoner.engine.tables->convertNpcAttr(token);
}

Unit* summonAt(Point position, Unit& summoner, const HeroFightInfo& summon) {
    Engine& engine = summoner.engine;
    std::optional<UnitFightInfo> record = engine.tables->fightInfo(summon);
    // Callers must be ready for null. Otherwise the pointer is only a view of a unit that the
    // engine made.
    if (!record) return nullptr;
    Unit& unit = engine.createUnit(std::move(*record), summoner.camp, emUnitType_SummonedUnit);
    unit.direction = summoner.direction;
    engine.summonUnit(unit, position, summoner);
    return &unit;
}

}  // namespace ed
