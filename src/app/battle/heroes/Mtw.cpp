/*
 * Passes the unit to two shared machine helpers, both with machineMtw.
 */
#include "app/battle/heroes/Machines.h"

namespace ed::heroes {

void Mtw(Unit& unit) {
    attachMachine(unit, machineMtw);
    boltDown(unit, machineMtw);
}

}  // namespace ed::heroes
