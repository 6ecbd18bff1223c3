/*
 * Turns places in the "peak" ranking into coins and ranks players and residents by week. A
 * player's coins build up in his ladder document through gatherCoins, and fetchCoins pays them out
 * and adds them to the week's list. Residents have no such record: their scores are worked out
 * from place and hours when coinRanking or endCoinDay asks.
 */
#include "server/requests/PeakCoins.h"

#include <algorithm>

#include "server/WallClock.h"
#include "server/requests/Residents.h"

namespace {

constexpr std::int64_t secondsAnHour = 3600, daysAWeek = 7;

// Both ends of a row belong to it; a place that no row covers earns nothing.
std::int64_t rateAt(const Game& game, std::int64_t place) {
    for (const Value& row : game.tables["peakArena_coinRate"].rows())
        if (row["min"].integer() <= place && place <= row["max"].integer()) return row["rate"].integer();
    return 0;
}

// Day 0 was a Thursday; weeks begin with the game's Monday.
std::int64_t weekOf(const Game& game, std::int64_t time) { return (game.tables.gameDay(time) + 3) / daysAWeek; }
std::string listOf(std::int64_t week) { return "coins." + std::to_string(week); }

// On day 5 at half past six this gives 24 * 1 + 6 = 30, as day 4 was a Monday.
std::int64_t hoursOfWeek(const Game& game, std::int64_t now) {
    const std::int64_t day = game.tables.gameDay(now);
    return 24 * ((day + 3) % daysAWeek) + (now - game.tables.beginningOf(day)) / secondsAnHour;
}

// Sets the score instead of adding to it, so it may run again at any time; the present place
// counts for all the hours.
void letResidentsGather(Game& game, const std::string& list, std::int64_t hours) {
    for (const Ranked& one : game.rankings.all("peak"))
        if (isResident(game, one.id)) game.rankings.set(list, one.id, rateAt(game, one.place) * hours);
}

}  // namespace

std::int64_t gatherCoins(Game& game, const std::string& id, std::int64_t now) {
    if (isResident(game, id)) return 0;
    Value record = game.documents.open("ladder", id);
    if (!record.has("coins")) record.set("coins", Value::table({{"earned", 0}, {"since", now}}));
    Value coins = record["coins"];
    if (const Value since = coins["since"]; !coins.has("spans"))
        coins.set("spans", Value::list({Value::table({{"from", since}, {"to", since}})}));
    SettledTime settled(coins["spans"]);
    settled.goOnAt(now);
    // Whole seconds at the rate of an hour, so that no part of a coin is lost.
    const std::int64_t rate = rateAt(game, game.rankings.place("peak", id));
    // Counted in 3600ths of a coin: 90 seconds at a rate of 50 make 4500, which is one coin and
    // 900 over.
    const std::int64_t earned = coins["earned"].integer() + settled.secondsUntil(now) * rate;
    coins.set("earned", earned);
    settled.endAt(std::max(now, settled.end()));
    return earned / secondsAnHour;
}

std::int64_t fetchCoins(Call& call) {
    const std::string id = call.player.id();
    const std::int64_t coins = gatherCoins(call.game, id, call.now);
    require(coins > 0, nothingToBuy);
    Value record = call.game.documents.open("ladder", id)["coins"];
    // The part of a coin stays for the next time: of 4500, 900 remain.
    record.set("earned", record["earned"].integer() % secondsAnHour);
    call.gain("goldPeak", coins);
    const std::string list = listOf(weekOf(call.game, call.now));
    call.game.rankings.set(list, id, call.game.rankings.find(list, id).score + coins);
    return coins;
}

std::string coinRanking(Game& game, std::int64_t now, int weeksAgo) {
    const std::string list = listOf(weekOf(game, now) - weeksAgo);
    if (weeksAgo == 0) letResidentsGather(game, list, hoursOfWeek(game, now));
    // They fought here before anybody came to see it.
    if (weeksAgo > 0 && game.rankings.all(list).empty()) letResidentsGather(game, list, 24 * daysAWeek);
    return list;
}

void endCoinDay(Game& game, std::int64_t now) {
    // One second back, so that the first moment of a Monday still counts for the week before.
    letResidentsGather(game, listOf(weekOf(game, now - 1)), hoursOfWeek(game, now - 1));
    game.rankings.removeList(listOf(weekOf(game, now) - 2));
}
