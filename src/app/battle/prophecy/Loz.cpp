/*
 * Makes the unit a hard-shelled boss built on machineLoz.
 */
#include "app/battle/prophecy/HardShell.h"

namespace ed::prophecy {

void Loz(Unit& unit) { attachHardShell(unit, machineLoz); }

}  // namespace ed::prophecy
