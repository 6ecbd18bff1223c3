// A dragon that never leaves its vane. Her wing strikes whoever stands beside its target as well, and her
// white morning holds everybody who cannot fly.
#include "app/battle/boss/BossIdioms.h"

namespace ed::prophecy {

namespace {

// Far enough in to be seen whole on a narrow display.
constexpr double width = 250;
constexpr double drawnSize = 0.5;
constexpr int frostBuff = 222;

// On so large a hit the effect shows at one height, whoever is struck.
void showImpactHigh(Skill& skill) {
    skill.playImpactEffect.override([](auto, Skill& skill, Unit& target) {
        target.addEffect(skill.conf.impactEffect, skill.conf.impactZorder, {0, 120});
    });
}

void strikeAround(Skill& atk2, const Unit& target) {
    Unit& boss = atk2.caster;
    // Of the wing's own strike this is the factor as it stands; around it, it counts in percent.
    const double critical = atk2.conf.cri == 1 ? 1 : atk2.conf.cri / 100;
    RowPatch patch(atk2);
    patch->aoeShape = AoeShape::circle;
    patch->shapeArg1 = 100;
    for (Unit& unit : atk2.engine.foreachAliveUnit(atk2.affectedCamp())) {
        const bool isSafe = unit.buff_effects.has(ControlEffect::invulnerable) || unit.manually_casting;
        if (isSafe || !atk2.reaches(unit, target.position)) continue;
        const Power power = atk2.power(boss, unit);
        unit.takeDamage({.amount = power.value,
                         .type = atk2.conf.dmgType,
                         .field = atk2.conf.affectMp ? Field::mp : Field::hp,
                         .source = &boss,
                         .coefficient = power.coefficient,
                         .crit_mod = critical});
    }
}

void freezeWalkers(Unit& boss) {
    for (Unit& foe : boss.engine.foreachAliveUnit(-boss.camp))
        if (!foe.buff_effects.has(ControlEffect::frozen) && !foe.info.flight) foe.giveBuff(frostBuff, boss);
}

}  // namespace

void SilverDragon(Unit& unit) {
    makeImmobile(unit, width, drawnSize);
    atFirstUpdate(unit, [](Unit& boss) { boss.giveBuff(201, boss); });
    if (unit.basic_skill) showImpactHigh(*unit.basic_skill);

    if (Skill* ult = unit.skill("SilverDragon_ult")) {
        ult->takeEffectAt.override([](auto base, Skill& skill, Point location, Entity* source) {
            base(location, source);
            if (skill.attack_counter == 1)
                playEffectAt(skill, "eff_point_SilverDragon_ult", skill.caster.position + Point{-190, 140});
        });
    }
    if (Skill* atk2 = unit.skill("SilverDragon_atk2")) {
        showImpactHigh(*atk2);
        atk2->takeEffectOn.override([](auto base, Skill& skill, Unit& target, Entity* source) {
            const Effect effect = base(target, source);
            strikeAround(skill, target);
            return effect;
        });
    }
    if (Skill* atk4 = unit.skill("SilverDragon_atk4")) {
        atk4->createBuff.override([](auto base, Skill&, Unit& target) {
            std::shared_ptr<Buff> morning = base(target);
            morning->update.override([](auto base, Buff& morning, double dt) {
                base(dt);
                freezeWalkers(morning.owner);
            });
            return morning;
        });
    }
}

}  // namespace ed::prophecy
