// Necromancersr raises whoever fell last, friend or foe, and has him fight on his own side.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Necromancersr(Unit& unit) {
    Skill* atk2 = unit.skill("Necromancersr_atk2");
    if (!atk2) return;
    atk2->selectTarget.override([](auto, Skill& skill, Unit*) {
        skill.target = nullptr;
        for (Unit* fallen : skill.engine.unit_list)
            if (fallen->state == emUnitState_Dead && fallen->hasCorpse) skill.target = fallen;
        return skill.target;
    });
    atk2->onAttackFrame.override([](auto, Skill& skill) {
        if (!skill.target) return;
        skill.playHit();
        skill.takeEffectAt(skill.target->position, nullptr);
    });
    atk2->takeEffectOn.override([](auto, Skill& skill, Unit& fallen, Entity*) {
        // Somebody else may have been quicker.
        if (!std::exchange(fallen.hasCorpse, false)) return Effect{};
        if (fallen.actor) fallen.actor->hideCorpse();
        summonAt(fallen.position, skill.caster, summonInfo(skill.caster, "hero_0012", skill.caster.info.level));
        return Effect{};
    });
}

}  // namespace ed::heroes
