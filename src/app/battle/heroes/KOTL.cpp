// KOTL's light burns the brighter the longer he gathers it.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void KOTL(Unit& unit) {
    if (Skill* ult = unit.skill("KOTL_ult")) chargeUltimate(*ult, 4.5);
}

}  // namespace ed::heroes
