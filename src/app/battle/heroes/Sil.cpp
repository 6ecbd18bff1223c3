// Sil confiscates energy.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Sil(Unit& unit) {
    if (Skill* atk3 = unit.skill("Sil_atk3")) burnEnergy(*atk3);
}

}  // namespace ed::heroes
