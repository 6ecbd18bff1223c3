// Razor keeps a spark of every foe he shoots at, hit or miss.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Razor(Unit& unit) {
    Skill* atk3 = unit.skill("Razor_atk3");
    if (!atk3) return;
    atk3->takeEffectOn.override([](auto base, Skill& skill, Unit& target, Entity* source) {
        const Effect effect = base(target, source);
        const SkillRow& row = skill.conf;
        skill.caster.giveBuff(buffWith(skill.engine, static_cast<int>(row.scriptArg1), &Attributes::ap, row.scriptArg2),
                              &skill.caster);
        return effect;
    });
}

}  // namespace ed::heroes
