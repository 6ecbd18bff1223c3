// Sniper marks whom she shoots, and points at the spot before the bricks come down.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Sniper(Unit& unit) {
    if (Skill* ult = unit.skill("Sniper_ult")) markTarget(unit, *ult, 14);
    Skill* atk3 = unit.skill("Sniper_atk3");
    if (!atk3) return;
    atk3->onAttackFrame.override([](auto base, Skill& skill) {
        if (skill.attack_counter == 0) {
            skill.countAttackEvent();
            if (skill.target) skill.playPointEffect(skill.target->position);
        } else if (skill.attack_counter == 1) {
            RowPatch patch(skill);
            patch->pointEffect = {};
            base();
        }
    });
}

}  // namespace ed::heroes
