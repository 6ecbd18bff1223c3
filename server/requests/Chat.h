#pragma once

#include "server/Call.h"

// What others have written to the town and to the player. Clients ask for it by themselves only when the player looks.
void tellNewMessages(Call& call);
