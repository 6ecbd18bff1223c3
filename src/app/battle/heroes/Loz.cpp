#include "app/battle/heroes/Idioms.h"
#include "app/battle/heroes/Machines.h"

namespace ed::heroes {

void Loz(Unit& unit) {
    attachMachine(unit, machineLoz);
    boltDown(unit, machineLoz);
    if (Skill* ult = unit.skill("Loz_ult")) pictureAtCaster(*ult);
}

}  // namespace ed::heroes
