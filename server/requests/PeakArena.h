#pragma once

#include "server/Call.h"

// Of attacks that the player has yet to read about.
void tellPeakAttacks(Call& call);
