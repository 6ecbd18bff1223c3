// Naga throws her net at the ground before a foe.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Naga(Unit& unit) {
    if (Skill* atk3 = unit.skill("Naga_atk3")) throwAtGround(*atk3, 100);
}

}  // namespace ed::heroes
