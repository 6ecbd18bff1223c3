/*
 * Keeps ranked lists in which a won fight can exchange two places, and rations the fights by day,
 * by waiting time and by price. The `list` of a Ladder names both the ranking and the table kept
 * for it in each record, so one code serves several ladders. The player's own record holds the
 * offered rivals and the time of the last fight, his daily page the counters, and the document
 * "ladder" what fights against others write as well. Places can move between offer and fight, so
 * kept places are compared with the ranking before they are used.
 */
#include "server/Ladder.h"

#include <algorithm>

#include "server/Cards.h"
#include "server/WallClock.h"
#include "server/requests/Residents.h"

namespace {

constexpr std::size_t rivalsOffered = 3, fightsLogged = 20;
constexpr std::int64_t fightsATicket = 5, unaffordable = 999999;

// The table is put into the record before it is handed out, because callers write through the
// result: `sharedRecord(...).set(...)` has to end up in the record itself.
Value inside(Value record, std::string_view key) {
    if (!record.has(key)) record.set(key, Value::table());
    return record[key];
}

// What lasts of the player's own doings.
Value ownRecord(const Call& call, const Ladder& ladder) { return inside(call.player.part("ladders"), ladder.list); }
// These counters begin at nothing with each game day, since the daily page is replaced then. What
// has to outlast midnight belongs in ownRecord.
Value todays(const Call& call, const Ladder& ladder) { return inside(call.player.daily(), ladder.list); }
Value sharedRecord(Game& game, const Ladder& ladder, const std::string& id) {
    return inside(game.documents.open("ladder", id), ladder.list);
}

// Seconds still to wait; zero or less means that the next fight may begin. With a `cd` of 600 and
// a fight 200 seconds ago, 400 are left.
std::int64_t waitOf(const Call& call, const Ladder& ladder) {
    return call.tables[ladder.numbers]["cd"].integer() -
           secondsSince(ownRecord(call, ladder), "lastBattleTime", call.now);
}
bool hasChallengesLeft(const Call& call, const Ladder& ladder) {
    return todays(call, ladder)["battleTimes"].integer() < call.tables[ladder.numbers]["pkTime"].integer();
}

void countUp(Value record, const char* counter, std::int64_t by = 1) {
    record.set(counter, record[counter].integer() + by);
}

// The n-th purchase of the day; beyond the table the last row's price, or none that anybody pays.
std::int64_t priceOf(const Value& table, std::int64_t number, bool goesOn) {
    // Rows are keyed "1", "2" and so on, so the size is also the last key. With 5 rows the 7th
    // purchase costs what row 5 says if `goesOn`, and is unaffordable otherwise.
    const auto rows = static_cast<std::int64_t>(table.size());
    if (number > rows && !goesOn) return unaffordable;
    return table[std::to_string(std::min(number, rows))]["cost"].integer(unaffordable);
}

}  // namespace

void enterLadder(const Call& call, const Ladder& ladder) {
    require(call.player.hasOpened(ladder.feature), levelTooLow);
    const std::string id = call.player.id();
    call.game.rankings.append(ladder.list, id);
    // The mark for challengersToday, which takes it away again. It lies in the shared document
    // because that function runs without a Call of this player.
    sharedRecord(call.game, ladder, id).set("wasHere", true);
}

// --- today's challenges

Value challengesOf(const Call& call, const Ladder& ladder) {
    // The counters come from the daily page, but the time of the last fight from the lasting
    // record: a wait that began before the turn of the day goes on after it.
    const Value today = todays(call, ladder);
    Value told = Value::table({{"lastBattleTime", ownRecord(call, ladder)["lastBattleTime"].integer()}});
    for (const char* counter : {"battleTimes", "buyTimes", "resetTimes"}) told.set(counter, today[counter].integer());
    return told;
}

void takeChallenge(Call& call, const Ladder& ladder) {
    // Both refusals stand before the first change, so a refused challenge neither counts nor
    // starts a new wait.
    require(hasChallengesLeft(call, ladder), noChallengesLeft);
    require(waitOf(call, ladder) <= 0, heroesRest);
    countUp(todays(call, ladder), "battleTimes");
    ownRecord(call, ladder).set("lastBattleTime", call.now);
}

void endWait(Call& call, const Ladder& ladder) {
    require(call.player.vip(ladder.clearPrivilege) != 0, vipLevelTooLow);
    require(waitOf(call, ladder) >= 0, nothingToBuy);
    Value today = todays(call, ladder);
    // Counted before paying, so the counter is already the number of this purchase: the first of
    // the day is priced by row "1". As prices do not go on beyond the table, its rows also limit
    // how often a wait can be ended in a day.
    countUp(today, "resetTimes");
    call.pay("diamond", priceOf(call.tables[ladder.clearPrices], today["resetTimes"].integer(), false));
    // With the last fight set back to time 0, waitOf finds the whole `cd` long gone.
    ownRecord(call, ladder).set("lastBattleTime", 0);
}

void buyTicket(Call& call, const Ladder& ladder) {
    require(!hasChallengesLeft(call, ladder), nothingToBuy);
    Value today = todays(call, ladder);
    countUp(today, "buyTimes");
    // The counter already includes this ticket, hence `<=`: a VIP limit of 2 lets the second one
    // through and refuses the third.
    require(today["buyTimes"].integer() <= call.player.vip(ladder.tickets), vipLevelTooLow);
    call.pay("diamond", priceOf(call.tables[ladder.ticketPrices], today["buyTimes"].integer(), true));
    // A ticket lowers the fights already counted instead of raising the limit. With a `pkTime` of
    // 5 and all 5 used, the counter returns to 0; with a smaller `pkTime` it goes below zero,
    // which hasChallengesLeft handles just as well.
    countUp(today, "battleTimes", -fightsATicket);
}

// --- whom to fight

std::vector<std::string> offerRivals(const Call& call, const Ladder& ladder) {
    const std::string own = call.player.id();
    const std::int64_t place = call.game.rankings.place(ladder.list, own);
    // A little above him; at the top also those below.
    const std::int64_t first = std::max<std::int64_t>(1, std::min(place * 8 / 10, place - 3));
    // From place 100 the range is 80 to 99, from place 10 it is 7 to 9. From place 1 it is 1 to 4,
    // and without the player himself 2 to 4 remain.
    const std::int64_t last = std::max<std::int64_t>(place - 1, 4);
    std::vector<Ranked> near = call.game.rankings.from(ladder.list, first, last - first + 1);
    std::erase_if(near, [&](const Ranked& one) { return one.id == own; });

    // One for the bold, one for the brave, and one of the nearest.
    Value offered = Value::list();
    std::vector<std::string> rivals;
    const std::size_t count = std::min(near.size(), rivalsOffered);
    for (std::size_t i = 0, from = 0, to = 0; i < count; ++i, from = to) {
        // The first two groups take two fifths each and the last one the rest: 20 candidates split
        // into 8, 8 and 4. `from + 1` keeps a group from being empty when there are few, so 3
        // candidates give one each and nobody is offered twice.
        to = i + 1 < count ? std::max(from + 1, near.size() * (i + 1) * 2 / 5) : near.size();
        const Ranked& rival = near[from + call.anyOf(to - from)];
        offered.append(Value::table({{"id", rival.id}, {"place", rival.place}}));
        rivals.push_back(rival.id);
    }
    Value record = ownRecord(call, ladder);
    record.set("rivals", offered);
    // The player's own place is kept with the offer, so that rivalsOf can tell when he himself has
    // moved.
    record.set("place", place);
    return rivals;
}

std::vector<std::string> rivalsOf(const Call& call, const Ladder& ladder) {
    const Value record = ownRecord(call, ladder);
    const Rankings& rankings = call.game.rankings;
    std::vector<std::string> rivals;
    bool isStillTrue = record["place"].integer() == rankings.place(ladder.list, call.player.id());
    for (const Value& rival : record["rivals"].rows()) {
        rivals.push_back(rival["id"].text());
        // No early end of the loop, because `rivals` has to be complete if the offer still holds.
        isStillTrue &= rankings.place(ladder.list, rivals.back()) == rival["place"].integer();
    }
    return isStillTrue && !rivals.empty() ? rivals : offerRivals(call, ladder);
}

std::string rivalAt(const Call& call, const Ladder& ladder, const Value& place) {
    // Only places from the last offer can be fought for, whatever place the request names.
    const std::vector<Value> offered = ownRecord(call, ladder)["rivals"].rows();
    const auto rival = std::ranges::find_if(offered, [&](const Value& one) { return one["place"].sameId(place); });
    require(rival != offered.end(), rivalMoved);
    const std::string id = (*rival)["id"].text();
    // The offer may be old. If he was offered at place 88 and has since been pushed to 95, the
    // fight is refused instead of being fought for another place than the player saw.
    require(call.game.rankings.place(ladder.list, id) == place.integer(), rivalMoved);
    return id;
}

Value showRival(Game& game, const Ladder& ladder, const std::string& id) {
    Value rival = personOf(game, id);
    // Residents have fought here before anybody counted.
    const std::int64_t earlier = isResident(game, id) ? 3 * rival["level"].integer() : 0;
    // Read with `look`, not through sharedRecord, which would add an empty table for somebody who
    // has never fought.
    rival.set("winTimes", earlier + game.documents.look("ladder", id)[ladder.list]["wins"].integer());
    rival.set("currentRank", game.rankings.place(ladder.list, id));
    return rival;
}

// --- fights

void settleFight(Game& game, const Ladder& ladder, const LadderFight& fight, std::int64_t now) {
    // Measured before the swap, which would turn the difference around. An attacker at 100 who
    // beats the defender at 88 has risen 12; a win over somebody below him gives a negative number
    // and moves nobody.
    const std::int64_t risen =
        game.rankings.place(ladder.list, fight.attacker) - game.rankings.place(ladder.list, fight.defender);
    const bool changesPlaces = fight.isWon && risen > 0;
    if (changesPlaces) game.rankings.swap(ladder.list, fight.attacker, fight.defender);

    // Writes one side's view of the fight. Wins count for residents too, as showRival adds them
    // up, but residents get no log. After a change of places the winner is the attacker, so he
    // notes +12 and the defender -12.
    const auto note = [&](const std::string& own, const std::string& other, int result) {
        Value record = sharedRecord(game, ladder, own);
        if (result > 0) countUp(record, "wins");
        if (isResident(game, own)) return;
        std::vector<Value> log = record["log"].rows();
        log.push_back(Value::table({{"key", fight.key},
                                    {"result", result},
                                    {"rankChange", !changesPlaces ? 0
                                                   : result > 0   ? risen
                                                                  : -risen},
                                    {"lastTime", now},
                                    {"rival", other}}));
        if (log.size() > fightsLogged) log.erase(log.begin());
        record.set("log", Value::list(std::move(log)));
        if (own == fight.defender) record.set("wasAttacked", true);
    };
    note(fight.attacker, fight.defender, fight.isWon ? 1 : -1);
    note(fight.defender, fight.attacker, fight.isWon ? -1 : 1);
}

std::vector<Value> fightsOf(Game& game, const Ladder& ladder, const std::string& id) {
    std::vector<Value> fights;
    for (const Value& entry : game.documents.look("ladder", id)[ladder.list]["log"].rows()) {
        Value told = personOf(game, entry["rival"].text());
        for (const char* field : {"key", "result", "rankChange", "lastTime"}) told.set(field, entry[field]);
        fights.push_back(told);
    }
    return fights;
}

bool wasAttacked(Game& game, const Ladder& ladder, const std::string& id) {
    return game.documents.look("ladder", id)[ladder.list]["wasAttacked"].flag();
}

void noteRead(Game& game, const Ladder& ladder, const std::string& id) {
    sharedRecord(game, ladder, id).erase("wasAttacked");
}

std::vector<std::pair<std::string, std::string>> challengersToday(Game& game, const Ladder& ladder) {
    std::vector<std::pair<std::string, std::string>> fights;
    const std::vector<Ranked> places = game.rankings.all(ladder.list);
    // Only direct neighbours count: in the order player A, player B, resident C, only B is
    // challenged. Nobody has two neighbours below him, so each player appears at most once.
    for (std::size_t i = 1; i < places.size(); ++i) {
        const std::string &above = places[i - 1].id, &below = places[i].id;
        if (isResident(game, above) || !isResident(game, below)) continue;
        Value record = sharedRecord(game, ladder, above);
        if (!record["wasHere"].flag()) continue;
        // Used up by this challenge; until enterLadder sets it again, the player is left alone.
        record.erase("wasHere");
        fights.emplace_back(below, above);
    }
    return fights;
}
