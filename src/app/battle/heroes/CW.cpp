// CW charges in from her own edge of the field.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void CW(Unit& unit) {
    if (Skill* atk3 = unit.skill("CW_atk3")) runInFromEdge(*atk3, 575, 460);
}

}  // namespace ed::heroes
