#pragma once

#include "server/Call.h"

// Tells all players what this one achieved. The table `screenRollMessage_content` holds the sentence for each
// action; `what` are its numbers and ids after the player's own.
void announce(Call& call, const char* action, std::initializer_list<Value> what);
