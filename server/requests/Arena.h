#pragma once

#include "server/Call.h"

// The player's whole state in the arena: clients replace theirs by it.
void tellArena(Call& call);
// Of attacks that the player has yet to read about.
void tellAttacks(Call& call);
