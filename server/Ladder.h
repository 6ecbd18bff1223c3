#pragma once
// Places that players fight for, in the arena and the peak arena. Who wins against somebody above him takes his place.
//
//     takeChallenge(call, arenaLadder);                              refuses who has to wait or to buy a ticket
//     const std::string rival = rivalAt(call, arenaLadder, place);   refuses when he no longer stands there
//     ... decide the fight, and keep it ...
//     settleFight(call.game, arenaLadder, {own, rival, isWon, key}, call.now);
//
// The last fights of somebody stand in his record "ladder", which others write, too.

#include <string>
#include <utility>
#include <vector>

#include "server/Call.h"

struct Ladder {
    // Of the rankings, and of whatever is kept for it.
    const char* list;
    // Of `levelGuide_open`.
    const char* feature;
    // Tables of the game data, and columns of the VIP levels.
    const char *numbers, *clearPrices, *ticketPrices;
    const char *clearPrivilege, *tickets;
};
inline constexpr Ladder arenaLadder{"arena", "arena", "pvp_pvp", "pvp_CDClearCost", "pvp_ticket", "resetPKCD", "buyPK"};
inline constexpr Ladder peakLadder{
    "peak", "peakArena", "peakArena_peakArena", "peakArena_CDClearCost", "peakArena_ticket", "resetPeakCD", "buyPeak"};

// Whoever comes looks after his place; newcomers stand last. Refuses those for whom it is not open yet.
void enterLadder(const Call& call, const Ladder& ladder);

// --- today's challenges: {`battleTimes`, `buyTimes`, `resetTimes`, `lastBattleTime`}, as clients know them
Value challengesOf(const Call& call, const Ladder& ladder);
void takeChallenge(Call& call, const Ladder& ladder);
void endWait(Call& call, const Ladder& ladder);
void buyTicket(Call& call, const Ladder& ladder);

// --- whom to fight
// The three offered last, by their ids, while they and the player stand where they stood; others otherwise.
std::vector<std::string> rivalsOf(const Call& call, const Ladder& ladder);
std::vector<std::string> offerRivals(const Call& call, const Ladder& ladder);
std::string rivalAt(const Call& call, const Ladder& ladder, const Value& place);
// What players see of a rival, without his heroes: looks, `currentRank` and `winTimes`.
Value showRival(Game& game, const Ladder& ladder, const std::string& id);

// --- fights
struct LadderFight {
    std::string attacker, defender;
    bool isWon = false;
    // See `keepFight`.
    std::string key;
};
// Changes the places and tells both sides' logs.
void settleFight(Game& game, const Ladder& ladder, const LadderFight& fight, std::int64_t now);
// The oldest first: {`key`, `result` 1 or -1, `rankChange`, `lastTime`} and the looks of the other.
std::vector<Value> fightsOf(Game& game, const Ladder& ladder, const std::string& id);
// Since he last read them.
bool wasAttacked(Game& game, const Ladder& ladder, const std::string& id);
void noteRead(Game& game, const Ladder& ladder, const std::string& id);

// Residents who challenge the player above them today, each with him: one a day, and only if he has been here since the
// last time.
std::vector<std::pair<std::string, std::string>> challengersToday(Game& game, const Ladder& ladder);
