// Pugna is thirsty only while he drinks: a buff for the one blow of his ultimate.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Pugna(Unit& unit) {
    Skill* ult = unit.skill("Pugna_ult");
    if (!ult) return;
    ult->takeEffectOn.override([](auto base, Skill& skill, Unit& target, Entity* source) {
        const std::shared_ptr<Buff> thirst = skill.caster.giveBuff(17, skill.caster);
        const Effect effect = base(target, source);
        skill.caster.removeBuff(thirst);
        return effect;
    });
}

}  // namespace ed::heroes
