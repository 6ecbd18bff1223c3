#pragma once
// Fights between two players. The server decides them, and clients show the very same fight, live and from either
// side:
//
//     battleEngine.random.srand(seed);
//     enterFight(ed::duel(fightTables(), playback["left"], playback["right"], seed, STAGE_TYPE_ARENA));

#include <vector>

#include "app/battle/Engine.h"

namespace ed {

// The heroes of a side as sent: a player's record with `heros` or `defensive`, or the heroes themselves, in the
// order "0" to "4". The same heroes in another order fight another fight.
std::vector<Value> duelistsOf(const Value& side);

// Of one wave, in the arena or the peak arena. Who shows it adds the players and the background to `extra_info`, and
// {"pvpMode": "defend"} as `pvpInfo` when the player stands on the right.
Fight duel(const FightTables& tables, const Value& left, const Value& right, const Value& seed, int stageType);

// Once the fight has ended. When time runs out, an arena challenger has lost; in the peak arena more heroes on
// their feet win, then more damage.
bool hasLeftWon(const Engine& engine);

}  // namespace ed
