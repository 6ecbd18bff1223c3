#pragma once

#include "server/Call.h"

// The player's whole state in the arena: clients replace theirs by it.
void tellArena(Call& call);
