#pragma once
// The coins of the peak arena. They gather by the hour, the better the place, the faster, until the player fetches
// them. A week's coins are the most that wait for somebody who stays away.

#include <cstdint>
#include <string>

#include "server/Call.h"

// Adds up what the player has earned until now, and tells it. Also before his place changes.
std::int64_t gatherCoins(Game& game, const std::string& id, std::int64_t now);
// All of them.
std::int64_t fetchCoins(Call& call);

// The ranking of those who fetched the most in this week, or so many weeks ago; residents gather by themselves.
std::string coinRanking(Game& game, std::int64_t now, int weeksAgo);
// The last day of a week counts to its end, and lists that nobody can ask for any more go.
void endCoinDay(Game& game, std::int64_t now);
