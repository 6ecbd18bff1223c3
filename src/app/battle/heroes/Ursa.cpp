// Ursa breaks the ground under a foe.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Ursa(Unit& unit) {
    if (Skill* ult = unit.skill("Ursa_ult")) throwAtGround(*ult, 100);
}

}  // namespace ed::heroes
