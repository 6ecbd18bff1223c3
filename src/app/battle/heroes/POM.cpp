// POM comes running from her own edge of the field.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void POM(Unit& unit) {
    if (Skill* atk2 = unit.skill("POM_atk2")) runInFromEdge(*atk2, 650, 315);
}

}  // namespace ed::heroes
