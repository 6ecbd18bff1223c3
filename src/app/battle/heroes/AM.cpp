// AM is wherever his target is: the ultimate steps behind it, the second attack closes in on a distant
// one. The second attack also burns MP.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr double closeBy = 120;
constexpr double behind = 70;

// A far target is approached in phase 1; a near one is struck at once, in phase 2.
void startNearOrFar(Skill& skill, Unit* proposed) {
    Unit& caster = skill.caster;
    skill.target = proposed;
    skill.selectTarget(proposed);
    skill.cd_remaining = skill.cd;
    skill.casting = true;
    skill.attack_counter = 0;
    const bool isFar = skill.target && distanceSQ(caster.position, skill.target->position) > closeBy * closeBy;
    skill.startPhase(isFar ? 1 : 2);
    caster.global_cd = skill.conf.time.hard;
    caster.setMp(caster.getMp() - skill.conf.cast.mp * (1 - caster.attribs.mpm));
    caster.addEffect(skill.conf.launchEffect, -1, {});
}

}  // namespace

void AM(Unit& unit) {
    if (Skill* ult = unit.skill("AM_ult")) {
        ult->takeEffectAt.override([](auto base, Skill& skill, Point location, Entity* source) {
            if (skill.attack_counter != 1) return base(location, source);
            if (!skill.target) return;
            skill.caster.setPosition(skill.target->position + Point{skill.caster.direction * behind, 0});
        });
    }
    if (Skill* atk2 = unit.skill("AM_atk2")) {
        atk2->start.override([](auto, Skill& skill, Unit* proposed) { startNearOrFar(skill, proposed); });
        atk2->takeEffectAt.override([](auto base, Skill& skill, Point location, Entity* source) {
            if (skill.current_phase_idx != 1) return base(location, source);
            skill.caster.position = skill.target->position - Point{skill.caster.direction * behind, 0};
        });
        atk2->takeEffectOn.override([](auto base, Skill& skill, Unit& target, Entity* source) {
            const Effect effect = base(target, source);
            target.takeDamage({.amount = skill.conf.scriptArg2,
                               .type = DamageType::holy,
                               .field = Field::mp,
                               .source = &skill.caster});
            return effect;
        });
    }
}

}  // namespace ed::heroes
