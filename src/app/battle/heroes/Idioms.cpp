#include "app/battle/heroes/Idioms.h"

#include <algorithm>
#include <cmath>

namespace ed {

namespace {

struct Fall {
    Point ground;
    double height = 0;
};

// Length 1 from the projectile to the feet of the unit.
Fall directionDown(const Projectile& projectile, const Unit& unit) {
    const Point offset = unit.position - projectile.position;
    const double height = projectile.height;
    const double length = std::sqrt(offset.x * offset.x + offset.y * offset.y + height * height);
    if (length == 0) return {{projectile.direction, 0}, 0};
    return {offset * (1 / length), -height / length};
}

}  // namespace

BuffInfo buffWith(const Engine& engine, int id, Attribute attribute, double amount) {
    const BuffInfo row = engine.getBuffInfo(id);
    if (!row) return nullptr;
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
        if (skill.attack_counter == 0) {
            skill.countAttackEvent();
            charge.begin = skill.current_phase_elapsed;
        } else if (skill.attack_counter == 1) {
            const double gathered = skill.current_phase_elapsed - charge.begin;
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
    ultimate.trigger.override([](auto, Skill& skill) {
        skill.onAttackFrame();
        if (skill.casting) skill.gotoEventIdx(2);
    });
    ultimate.interrupt.override([](auto base, Skill& skill) {
        skill.onAttackFrame();
        // The strike may have cost the caster its life, and ended the cast already.
        if (skill.casting) base();
    });
}

void dashTowards(Unit& unit, Point point, double distance, double time) {
    const Point offset = point - unit.position;
    unit.walk_v = (offset - directionOf(offset, unit.direction) * distance) * (1 / time);
}

int sideOf(const Unit& unit) { return unit.engine.player_index == 1 ? unit.camp : -unit.camp; }

void runInFromEdge(Skill& skill, double start, double way, double time) {
    const int side = sideOf(skill.caster);
    skill.caster.position.x = 525 - start * side;
    skill.caster.walk_v = {time > 0 ? way * side / time : 0, 0};
}

void kick(Projectile& projectile, const Unit& unit, double speed) {
    const Fall down = directionDown(projectile, unit);
    projectile.velocity = projectile.velocity + down.ground * speed;
    projectile.zSpeed += down.height * speed;
}

void steer(Projectile& missile, const Unit* unit, double rate, double dt) {
    missile.zSpeed -= missile.tileGravity * dt;
    if (!unit) return;
    double turn = rate * dt;
    const Fall down = directionDown(missile, *unit);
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

void playCasterEffect(const Skill& skill, std::string_view name) {
    if (!skill.engine.scene) return;
    const Unit& caster = skill.caster;
    const Point shift{skill.conf.anixShift * caster.direction, skill.conf.aniyShift};
    skill.engine.scene->playEffectOnScene(name, caster.position + shift, {caster.direction, 1}, 0,
                                          skill.conf.pointZOrder);
}

HeroFightInfo summonInfo(const Unit& summoner, std::string_view id, int level) {
    NpcToken token;
    token.id = id;
    token.lv = level;
    token.rank = summoner.info.rank;
    token.star = summoner.info.star;
    return summoner.engine.tables->convertNpcAttr(token);
}

}  // namespace ed
