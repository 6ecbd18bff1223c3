// WL's ultimate drops a colossus of cinders onto the stage, which stays to fight and burns all who stand near
// it. His second attack helps friends and sets foes on fire.
#include <algorithm>

#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

// The meteor starts at dropHeight above the caster and aims at a point shortOfTarget before its
// target, on the caster's side.
constexpr double dropHeight = 300, dropSpeed = 900, shortOfTarget = 100;

// One foe in reach of the colossus, with the buff to take back when he leaves it.
struct Burning {
    const Unit* unit;
    std::shared_ptr<Buff> burn;
};
using Fire = List<Burning>;

// ---- The colossus ----

// Whoever comes near burns until it leaves.
void burnNearby(Skill& atk3, Fire& fire) {
    Unit& colossus = atk3.caster;
    for (Unit& foe : atk3.engine.foreachAliveUnit(colossus.foecamp)) {
        const auto known = std::ranges::find(fire, &foe, &Burning::unit);
        const bool isNear = distanceSQ(foe.position, colossus.position) <= atk3.max_range_sq;
        // Nothing to do if a near foe is listed already or a far one is not. What remains is a foe
        // who has just come near or just gone.
        if (isNear == (known != fire.end())) continue;
        if (isNear) {
            const BuffInfo burn =
                buffWith(atk3.engine, static_cast<int>(atk3.conf.scriptArg1), &Attributes::hpt, atk3.conf.scriptArg2);
            // The foe is listed even if giveBuff returned nothing, so he is not given the burn
            // again at each step while he stays near.
            fire.push_back({&foe, foe.giveBuff(burn, &colossus)});
        } else {
            foe.removeBuff(known->burn);
            // This comes last, because erasing ends the life of the iterator that removeBuff reads
            // from.
            fire.erase(known);
        }
    }
}

// Both overrides share one Fire, remembered by the colossus: update fills and thins it, die
// empties it.
void setOnFire(Unit& colossus) {
    Skill* atk3 = colossus.skill("babulus_atk3");
    if (!atk3) return;
    Fire& fire = colossus.remember<Fire>();
    atk3->update.override([&fire](auto base, Skill& skill, double dt_action, double dt_cd) {
        burnNearby(skill, fire);
        base(dt_action, dt_cd);
    });
    colossus.die.override([&fire](auto base, Unit&, Unit* killer) {
        // The list is emptied before the buffs go, so a second call of die finds nothing left to
        // remove.
        for (const Burning& burning : std::exchange(fire, {}))
            if (burning.burn) burning.burn->owner.removeBuff(burning.burn);
        base(killer);
    });
}

Unit* summonColossus(Skill& ult, Point position) {
    Unit& summoner = ult.caster;
    HeroFightInfo colossus = summonInfo(summoner, "hero_0013", ult.level);
    // The colossus fights with just the attacks added below, each at the level of WL's own. An
    // attack that WL lacks is left out.
    colossus.skills.clear();
    if (const Skill* atk3 = summoner.skill("WL_atk3")) colossus.skills.push_back({"skill_0013_03", atk3->level});
    if (const Skill* atk4 = summoner.skill("WL_atk4")) colossus.skills.push_back({"skill_0013_04", atk4->level});
    colossus.fix.set(&Attributes::hp, summoner.info.fix.factor(&Attributes::hp));
    Unit* unit = summonAt(position, summoner, colossus);
    if (unit) setOnFire(*unit);
    return unit;
}

// ---- WL himself ----

void attachEntrance(Unit& unit, Skill& ult) {
    ult.createProjectile.override([](auto base, Skill& skill) {
        std::shared_ptr<Projectile> meteor = base();
        if (!meteor) return meteor;
        meteor->enableTrack(*skill.target);
        meteor->position = skill.caster.position;
        meteor->height = dropHeight;
        meteor->velocity = {};
        meteor->zSpeed = 0;
        // With direction 1 and a target at x 500, the meteor is sent towards x 400.
        kick(*meteor, skill.target->position - Point{shortOfTarget * skill.caster.direction, 0}, dropSpeed);
        return meteor;
    });
    // The colossus of the last cast, kept between casts. It dies before the next is summoned, and
    // a summoning that fails leaves null here, which the next cast skips.
    Unit*& infernal = unit.remember<Unit*>(nullptr);
    ult.takeEffectAt.override([&infernal](auto base, Skill& skill, Point location, Entity* source) {
        if (infernal) infernal->die(nullptr);
        infernal = summonColossus(skill, location);
        base(location, source);
    });
}

}  // namespace

void WL(Unit& unit) {
    if (Skill* ult = unit.skill("WL_ult")) attachEntrance(unit, *ult);
    if (Skill* atk2 = unit.skill("WL_atk2")) {
        atk2->createBuff.override([](auto base, Skill& skill, Unit& target) {
            // Friends get the buff of the row. Foes get a burn built from scriptArg1 and
            // scriptArg2, or the row's buff if no such burn can be built.
            if (target.camp == skill.caster.camp) return base(target);
            const SkillRow& row = skill.conf;
            const BuffInfo burn =
                buffWith(skill.engine, static_cast<int>(row.scriptArg1), &Attributes::hpt, row.scriptArg2);
            return burn ? make<Buff>(burn, target, &skill.caster, &skill) : base(target);
        });
    }
}

}  // namespace ed::heroes
