#pragma once

#include "app/battle/boss/BossIdioms.h"
#include "app/battle/heroes/Machines.h"

namespace ed {

// The machines as bosses: blows bounce off. Only what burns or bleeds brings them down, as far as the last
// spark, and the next blow puts that out.
void attachHardShell(Unit& boss, const Machine& machine);

}  // namespace ed
