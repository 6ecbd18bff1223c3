/*
 * Makes the unit a hard-shelled boss built on machineMtw.
 */
#include "app/battle/prophecy/HardShell.h"

namespace ed::prophecy {

void Mtw(Unit& unit) { attachHardShell(unit, machineMtw); }

}  // namespace ed::prophecy
