/*
 * Gives Loz the shared machine attacks, then the buff worn during its second attack.
 */
#include "app/battle/heroes/Machines.h"

namespace ed::heroes {

void Loz(Unit& unit) {
    attachMachine(unit, machineLoz);
    boltDown(unit, machineLoz);
}

}  // namespace ed::heroes
