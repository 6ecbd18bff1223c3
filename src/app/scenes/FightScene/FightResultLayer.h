#pragma once

#include "app/battle/BattleHost.h"

// Opens the screen that goes with the kind of fight.
void openFightResult(const ed::BattleResult& result);
// While the last blow is still seen.
void loadResultAhead(const ed::BattleResult& result);
