/*
 * Runs the rankings of events, from the points gained to the prizes, and the lists of recent
 * winners. Points come in through `addScore`; whoever reads a list first lets `letResidentsPlay`
 * bring the town's scores up to the present day. A record shared by all players holds, for each
 * event, the days counted, the winners, and who has taken a prize. Prizes leave in two ways: a
 * player takes his after the event with `takePrize`, or `closeRankings` mails it once the time for
 * claims is over. Both note it in `taken`, so that nobody is paid twice.
 */
#include "server/requests/EventRankings.h"

#include <algorithm>
#include <cmath>
#include <random>

#include "server/Cards.h"
#include "server/WallClock.h"
#include "server/requests/Families.h"
#include "server/requests/Mail.h"
#include "server/requests/Residents.h"

namespace {

constexpr const char* records = "event";
// The number of draws; the same resident may be drawn more than once, so fewer may appear.
constexpr std::int64_t residentsInRanking = 40;
constexpr std::size_t keptWinners = 20;
constexpr std::int64_t secondsBetweenWinners = 600;
// Rankings outlive their prizes. When the clock was ahead, the event goes on, and who has no prize yet gets his at the
// end.
constexpr std::int64_t keptClosed = 28 * secondsADay;

// A record is named by the end of its claims, a dash and the `uid`: "1700-activityBoxRank-20"
// gives "activityBoxRank-20". Only the first dash separates, as the `uid` has one of its own.
std::string uidOf(const std::string& record) { return record.substr(record.find('-') + 1); }

// Records of events that are over stand before those of others. One keeps its name when the town moves to another time
// zone, where the event ends at another time.
std::string recordOf(const Game& game, const Event& event) {
    // The time stands in front so that `closeRankings` can find by name alone what is over.
    std::string name = std::to_string(event.claimEnd) + "-" + event.uid;
    // The exact name is tried first. Failing that, a record with the same `uid` under another time
    // is used, so that scores and taken prizes are not split between two records.
    if (game.documents.holds(records, name)) return name;
    for (const std::string& record : game.documents.keysBefore(records, "~"))
        if (uidOf(record) == event.uid) return record;
    return name;
}

Value openRecord(Game& game, const Event& event) { return game.documents.open(records, recordOf(game, event)); }
Value lookAt(Game& game, const Event& event) { return game.documents.look(records, recordOf(game, event)); }

// Some of the town take part, a few of them with zeal. Whoever looks at the list adds up the days until then.
void letResidentsPlay(Game& game, const Event& event, std::int64_t now) {
    const auto dayOf = [&](std::int64_t time) { return game.tables.gameDay(time); };
    // The opening day counts as one: opened on day 10, day 12 gives 3. After the end the number
    // stays at that of the last day, as `end` itself is no longer part of the event.
    const std::int64_t days = dayOf(std::min(now, event.end - 1)) - dayOf(event.open) + 1;
    // The scores need writing once for each new day; further looks on the same day stop here.
    if (lookAt(game, event)["days"].integer() >= days) return;
    const bool hasTown = game.documents.look("town", "residents").present();
    Value record = openRecord(game, event);
    // Without residents the record is still made, so that the list gets closed, but with 0 days:
    // the next look tries again and catches up once there is a town.
    record.set("days", hasTown ? days : 0);
    if (!hasTown) return;
    // The same people on all of its days, also after a move to another time zone.
    if (!record.has("open")) record.set("open", event.open);
    const auto town = static_cast<std::uint64_t>(countResidents(game));
    const double keenest = event.row["keenest"].number();
    // A fixed seed draws the same residents in the same order each time, so their scores grow from
    // day to day instead of passing to others.
    std::mt19937_64 chance(static_cast<std::uint64_t>(record["open"].integer()));
    for (std::int64_t i = 1; i <= residentsInRanking; ++i) {
        const std::string id = std::to_string(1 + chance() % town);
        // The cube keeps most of them low. With `keenest` at 800, the 40th draw makes 800 a day,
        // the 20th 100, and the 10th 12.5, rounded up to 13.
        const double zeal = static_cast<double>(i) / residentsInRanking;
        // The total of all days so far, not an addition, so repeating it or skipping days does no
        // harm. On day 3 the 20th draw stands at 300.
        const std::int64_t score = days * static_cast<std::int64_t>(std::ceil(keenest * zeal * zeal * zeal));
        game.rankings.set(event.uid, id, score, game.tables.vipLevel(personOf(game, id)["vipScore"].number()));
    }
}

// Both ends of a range belong to it, and the first range that fits counts. A place outside all
// ranges has no prize.
Value prizeAt(const Event& event, std::int64_t place) {
    for (const Value& prize : event.row["places"].rows())
        if (prize["start"].integer() <= place && place <= prize["end"].integer()) return prize["items"];
    return {};
}

// For those who did not come for their prize. The town's days are completed first, since they can
// still move players to other places.
void sendPrizes(Game& game, const Event& event, std::int64_t now) {
    if (!event.row.has("places")) return;
    letResidentsPlay(game, event, now);
    Value taken = inside(openRecord(game, event), "taken");
    for (const Ranked& one : game.rankings.from(event.uid, 1, placesInRanking)) {
        const Value prize = prizeAt(event, one.place);
        // Residents keep their places but get no mail, and the places behind them do not move up.
        if (!prize || taken.has(one.id) || isResident(game, one.id)) continue;
        taken.set(one.id, 1);
        sendMail(game, one.id, "ranking", prize, now);
    }
}

// Called again on later days for the same record: the first time it notes the closing and sends
// the prizes, then it waits, and after `keptClosed` it removes list and record.
void closeRanking(Game& game, const std::string& record, std::int64_t now) {
    const std::string uid = uidOf(record), key = uid.substr(0, uid.find('-'));
    Value shared = game.documents.open(records, record);
    const std::int64_t closed = shared["closed"].integer();
    // A closing time in the future means that the clock has been set back. The ranking is then
    // closed anew; `taken` keeps those who have their prize from getting it again.
    if (closed == 0 || closed > now) {
        shared.set("closed", now);
        // Of an event that has left the calendar nobody knows the prizes.
        const std::optional<Event> event =
            townEvent(game.tables, key, timeAt(std::atoll(uid.c_str() + uid.find('-') + 1), 12));
        // The calendar may by now give another event for that day; prizes are sent only if it is
        // the very one of this ranking.
        if (event && event->uid == uid) sendPrizes(game, *event, now);
    } else if (now - closed > keptClosed) {
        game.rankings.removeList(uid);
        shared.clear();
    }
}

void closeRankings(Game& game, std::int64_t now) {
    // "~" sorts behind "-", so a record that ends in this very second is included too: "1700-..."
    // stands before "1700~".
    for (const std::string& record : game.documents.keysBefore(records, std::to_string(now) + "~"))
        closeRanking(game, record, now);
}

// --- the ranking of who spends the most on chests

constexpr char chests[] = "activityBoxRank";

// Clients are told -1 for having no place, where `standingIn` says 0. The pointer shows just while
// a prize is waiting.
void tellChests(const Call& call, const Event& event, Value told) {
    const Ranked own = standingIn(call, event);
    Value player = Value::table({{"rank", own.place > 0 ? own.place : -1}, {"diamond", own.score}});
    if (hasTakenPrize(call, event)) player.set("acceptFlag", 1);
    player.set("pointer", canTakePrize(call, event) ? 1 : 0);
    told.set("player", player);
    Value config = told["config"];
    config.set("days", event.row["claimDays"]);
    config.set("limit", placesInRanking);
    config.set("awards", prizesOf(event));
    if (const std::vector<Ranked> best = rankingOf(call, event); !best.empty())
        told.set("first", Value::table({{"name", personOf(call.game, best.front().id)["name"]}}));
}

void getChestRanking(Call& call) {
    const std::optional<Event> event = findEvent(call, chests);
    require(event.has_value(), eventOver);
    Value told = Value::table();
    // Keys count up from "0" in the order of the ranking, the best first.
    for (const Ranked& one : rankingOf(call, *event)) {
        Value person = personOf(call.game, one.id);
        person.set("diamond", one.score);
        told.set(std::to_string(told.size()), person);
    }
    call.info.set("rank", told);
}

void takeChestPrize(Call& call) {
    const std::optional<Event> event = findEvent(call, chests);
    require(event.has_value(), eventOver);
    const Value gained = takePrize(call, *event);
    tellEvent(call, *event).set("gainawards", gained);
}

// Run as the family's `follow`: if the call has opened chests, the diamonds it paid become points.
// Chests that cost no diamonds add none.
void countChests(Call& call) {
    if (call.timesDone("box") > 0) addScore(call, chests, call.info["pay"]["diamond"].integer());
}

}  // namespace

// Adds to the score that the player has. Points of zero or less, and points outside the event, are
// ignored.
void addScore(const Call& call, std::string_view key, std::int64_t points) {
    const std::optional<Event> event = points > 0 ? findEvent(call, key) : std::nullopt;
    if (!event || !event->isHeld(call.now)) return;
    // So that the list is known as one that has to be closed.
    letResidentsPlay(call.game, *event, call.now);
    const std::string own = call.player.id();
    const std::int64_t score = call.game.rankings.find(event->uid, own).score + points;
    call.game.rankings.set(event->uid, own, score, call.player.vipLevel());
}

// A ranking keeps the VIP level beside each score, so it has to be written again when the level
// changes. The score stays, and players without a place are not entered.
void followVipLevel(const Call& call) {
    const std::string own = call.player.id();
    for (const Event& event : eventsOf(call)) {
        if (!event.isHeld(call.now)) continue;
        if (const Ranked standing = call.game.rankings.find(event.uid, own); standing.place > 0)
            call.game.rankings.set(event.uid, own, standing.score, call.player.vipLevel());
    }
}

std::vector<Ranked> rankingOf(const Call& call, const Event& event) {
    letResidentsPlay(call.game, event, call.now);
    return call.game.rankings.from(event.uid, 1, placesInRanking);
}

// Places behind the last one shown become 0, which stands for no place, while the score is kept
// for display.
Ranked standingIn(const Call& call, const Event& event) {
    letResidentsPlay(call.game, event, call.now);
    Ranked own = call.game.rankings.find(event.uid, call.player.id());
    if (own.place > placesInRanking) own.place = 0;
    return own;
}

// Turns {id: number} into numbered entries of `itemId` and `number`, the form in which prizes are
// told to clients.
Value prizesOf(const Event& event) {
    Value told = Value::table();
    for (const Value& prize : event.row["places"].rows()) {
        Value items = Value::table();
        for (const auto& [id, number] : prize["items"].entries())
            items.set(std::to_string(items.size()), Value::table({{"itemId", id}, {"number", number}}));
        told.set(std::to_string(told.size()),
                 Value::table({{"start", prize["start"]}, {"end", prize["end"]}, {"items", items}}));
    }
    return told;
}

bool hasTakenPrize(const Call& call, const Event& event) {
    return lookAt(call.game, event)["taken"].has(call.player.id());
}

// Prizes wait until the event is over, as places can change before that.
bool canTakePrize(const Call& call, const Event& event) {
    return !event.isHeld(call.now) && !hasTakenPrize(call, event) &&
           prizeAt(event, standingIn(call, event).place).present();
}

Value takePrize(Call& call, const Event& event) {
    // Asked first to give its own answer; `canTakePrize` would refuse as well, but as if there
    // were nothing to claim.
    require(!hasTakenPrize(call, event), goodsBought);
    require(canTakePrize(call, event), nothingToClaim);
    inside(openRecord(call.game, event), "taken").set(call.player.id(), 1);
    return awardAll(call, prizeAt(event, standingIn(call, event).place));
}

// --- winners

void noteWinner(const Call& call, const Event& event, const Value& gained) {
    Value shared = openRecord(call.game, event);
    std::vector<Value> winners = shared["winners"].rows();
    const Value name = personOf(call.game, call.player.id())["name"];
    winners.insert(winners.begin(), Value::table({{"name", name}, {"gainawards", gained}}));
    // The newest stand in front, so the cut drops the oldest.
    if (winners.size() > keptWinners) winners.resize(keptWinners);
    shared.set("winners", Value::list(std::move(winners)));
}

// Residents win while nobody looks, one for each full ten minutes since the last time, and at most
// ten at once. After 1500 seconds two are added; after a whole day it would be 144, and ten are.
Value winnersOf(const Call& call, const Event& event, LetWin letWin) {
    Value shared = openRecord(call.game, event);
    const std::int64_t passed = secondsSince(shared, "lastWinner", call.now) / secondsBetweenWinners;
    const Value names = call.game.residents["names"];
    std::vector<Value> winners = shared["winners"].rows();
    for (std::int64_t i = 0; i < std::min<std::int64_t>(passed, keptWinners / 2) && names.size() > 0; ++i)
        winners.insert(winners.begin(), Value::table({{"name", names.at(call.anyOf(names.size()))},
                                                      {"gainawards", letWin(call, event)}}));
    if (winners.size() > keptWinners) winners.resize(keptWinners);
    // The time moves on only when a full interval has passed. If each look set it, frequent looks
    // would keep residents from ever winning.
    if (passed > 0) {
        shared.set("lastWinner", call.now);
        shared.set("winners", Value::list(winners));
    }
    Value told = Value::table();
    for (const Value& winner : winners) told.set(std::to_string(told.size()), winner);
    return told;
}

std::vector<EventKind> rankedEvents() { return {{chests, tellChests}}; }

// Closing hangs on the new day and not on a request, so prizes are mailed even if nobody opens the
// ranking again.
Family eventRankings() {
    return {.requests = {{request::ACTIVITY_BOXRANK_GET_MAININFO, askEvent<chests>},
                         {request::ACTIVITY_BOXRANK_GET_AWARD, takeChestPrize},
                         {request::ACTIVITY_BOXRANK_GET_RANK, getChestRanking}},
            .follow = countChests,
            .due = {{newDay, closeRankings}}};
}
