// Sniper marks whom she shoots, and points at the spot before the bricks come down.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Sniper(Unit& unit) {
    if (Skill* ult = unit.skill("Sniper_ult")) markTarget(unit, *ult, 14);
    Skill* atk3 = unit.skill("Sniper_atk3");
    if (!atk3) return;
    std::optional<Point>& aoePosition = unit.remember<std::optional<Point>>();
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
    // Were it to fly there, what lands between the two would only show the spot.
    atk3->takeEffectAt.override([&aoePosition](auto base, Skill& skill, Point location, Entity* source) {
        if (skill.attack_counter == 1) {
            aoePosition = location;
            skill.playPointEffect(location);
        } else if (skill.attack_counter == 2) {
            RowPatch patch(skill);
            patch->pointEffect = {};
            base(aoePosition.value_or(location), source);
        }
    });
}

}  // namespace ed::heroes
