// The two wheels of fortune. Twelve prizes lie on a wheel, and each of its fields is as likely as any other.
//
// They are laid out anew some times a day, or at once for a price. Most give points of luck on top, or take some; the
// wheels' shops sell for them. Turns count in the ranking of the wheel, an event of its own.

#include <algorithm>

#include "app/data/ShopKinds.h"
#include "server/Cards.h"
#include "server/WallClock.h"
#include "server/requests/EventRankings.h"
#include "server/requests/Families.h"

namespace {

// What sets the two wheels apart: the keys of the wheel's event and of its ranking, the currency a
// turn costs, the luck it gives, and the table of prices for laying it out anew.
struct Wheel {
    std::string_view key, ranking, currency, luck, renewalPrices;
};
// Named arrays rather than literals, because the request templates below take them as arguments
// and C++ allows no string literal there.
constexpr char gold[] = "goldWheel", diamond[] = "diamondWheel";
constexpr char goldRanking[] = "goldWheelRank", diamondRanking[] = "diamondWheelRank";
constexpr Wheel wheels[] = {{gold, goldRanking, "gold", "goldLuck", "rouletteWheel_goldCost"},
                            {diamond, diamondRanking, "diamond", "diamondLuck", "rouletteWheel_diamondCost"}};

// Takes the key of a wheel or of its ranking. The comparison gives 0 or 1 and serves as the index,
// so gold must stay first in `wheels`; any key that is not one of diamond's falls to gold.
const Wheel& wheelOf(std::string_view key) { return wheels[key == diamond || key == diamondRanking]; }

// --- the prizes

void renew(const Call& call, const Event& event) {
    Value progress = progressIn(call, event);
    progress.set("fields", layOutPrizes(call, event));
}

void renewByTheClock(const Call& call, const Event& event) {
    Value progress = progressIn(call, event);
    const std::int64_t period = event.row["config"]["refresh"].integer();
    // A wheel without fields is laid out whatever the time. Otherwise the age decides: with
    // "refresh" at 7200, prizes stay for 7199 seconds and change from 7200 on.
    if (progress.has("fields") && secondsSince(progress, "renewed", call.now) < period) return;
    progress.set("renewed", call.now);
    renew(call, event);
}

// Looks at the clock only if nothing has been laid out yet. Turns come through here, so they draw
// from the prizes the player was last shown, even when those are due for renewal; getWheel does
// that.
Value fieldsOf(const Call& call, const Event& event) {
    const Value progress = progressIn(call, event);
    if (!progress.has("fields")) renewByTheClock(call, event);
    return progress["fields"];
}

// --- turns: some are free each day

std::int64_t freeTurns(const Call& call, const Event& event) {
    return std::max<std::int64_t>(0, event.row["config"]["freeTimes"].integer() - call.timesToday(event.uid));
}

void payFor(Call& call, const Wheel& wheel, const Event& event, std::int64_t turns) {
    // The free turns left are used up first: with 3 a day and 2 taken, ten turns cost the price of
    // 9. This must be worked out before today's count goes up below.
    const std::int64_t paid = std::max<std::int64_t>(0, turns - freeTurns(call, event));
    call.pay(wheel.currency, paid * event.row["config"]["payPrice"].integer());
    call.player.daily().set(event.uid, call.timesToday(event.uid) + turns);
    // Free turns count in the ranking as well.
    addScore(call, wheel.ranking, turns);
}

// Nobody has less than no luck.
std::int64_t changeLuck(Call& call, const Wheel& wheel, std::int64_t change) {
    // A loss stops at what the player has: with 3 points, a change of -5 becomes -3. The change
    // that really took place is returned, so that the reply and the totals agree with the stock.
    change = std::max(change, -call.player.amount(wheel.luck));
    change > 0 ? call.gain(wheel.luck, change) : call.pay(wheel.luck, -change);
    return change;
}

// Keeps the totals that getWon tells. Lost luck lowers its total, and a change of nothing makes no
// entry.
void addUp(const Call& call, const Event& event, std::string_view id, std::int64_t amount) {
    Value won = inside(progressIn(call, event), "won");
    if (amount != 0) won.set(id, won[id].integer() + amount);
}

struct Turn {
    std::size_t place;
    Value gained;
};

// Draws one field and hands out its prize; the caller must have paid by payFor. Luck can come
// twice, as the prize itself and as the "luckValue" on top, and both are added to the same total.
Turn turn(Call& call, const Wheel& wheel, const Event& event) {
    const Value fields = fieldsOf(call, event);
    const std::size_t place = call.anyOf(fields.size());
    const Value prize = fields[std::to_string(place)];
    const std::string id = prize["itemId"].text();
    const std::int64_t number = prize["number"].integer();

    const bool isLuck = id == wheel.luck;
    // Luck as a prize goes through changeLuck and not award, yet is told in the same form, with
    // "itemId" and "amount", which addUp reads next.
    Value gained =
        isLuck ? Value::table({{"itemId", id}, {"amount", changeLuck(call, wheel, number)}}) : call.award(id, number);
    addUp(call, event, id, gained["amount"].integer());
    if (const std::int64_t luck = changeLuck(call, wheel, prize["luckValue"].integer())) {
        gained.set("luckValue", luck);
        addUp(call, event, wheel.luck, luck);
    }
    // The winners' list gets the number written on the field.
    if (prize["isNews"]) noteWinner(call, event, Value::table({{id, number}}));
    return {place, gained};
}

// --- what is told

void tellWheel(const Call& call, const Event& event, Value told) {
    const Wheel& wheel = wheelOf(event.key);
    // The fields come first: if they have to be laid out now, "renewed" is set by that and told
    // below.
    const Value fields = fieldsOf(call, event), progress = progressIn(call, event);
    told.set("useTimes", call.timesToday(event.uid));
    told.set("refTimes", progress["renewals"].integer());
    told.set("autoRefTime", progress["renewed"]);
    told.set("wheelAwards", fields);
    told.set(wheel.luck, call.player.amount(wheel.luck));
    // Is 1 as long as a free turn is left today.
    told.set("pointer", freeTurns(call, event) > 0 ? 1 : 0);
}

void tellRanking(const Call& call, const Event& event, Value told) {
    Value list = Value::table();
    for (const Ranked& one : rankingOf(call, event)) {
        Value person = personOf(call.game, one.id);
        person.set("score", one.score);
        // Clients sort by it once more.
        person.set("vipLevel", one.tie);
        // The size before the insert is the key, which numbers the ranks "0", "1", "2" in the
        // order of rankingOf.
        list.set(std::to_string(list.size()), person);
    }
    told.set("uid", event.uid);
    told.set("content", event.row["content"]);
    told.set("rankList", list);
    told.set("myScore", standingIn(call, event).score);
    told.set("rankEndTime", event.claimEnd);
    told.set("rankAward", prizesOf(event));
    told.set("awardsPointer", canTakePrize(call, event) ? 1 : 0);
}

// --- requests

template <const char* key>
void getWheel(Call& call) {
    // Without a running event the reply simply stays empty, whereas the requests that use
    // askedEvent need one.
    const std::optional<Event> event = findEvent(call, key);
    if (!event) return;
    renewByTheClock(call, *event);
    tellEvent(call, *event);
}

template <const char* key>
void turnOnce(Call& call) {
    const Event event = askedEvent(call, key);
    const Wheel& wheel = wheelOf(key);
    payFor(call, wheel, event, 1);
    const Turn turned = turn(call, wheel, event);
    // Told after the turn, so that luck, turns used and free turns are those the turn has left
    // behind. "randKey" is the place of the field that was drawn.
    Value told = tellEvent(call, event);
    told.set("randKey", turned.place);
    told.set("gainawards", Value::table({{"0", turned.gained}}));
}

template <const char* key>
void turnTenTimes(Call& call) {
    const Event event = askedEvent(call, key);
    const Wheel& wheel = wheelOf(key);
    // All ten are paid at once, before the first is drawn. Each turn then draws on its own, so a
    // field can come up more than once.
    payFor(call, wheel, event, 10);
    Value gained = Value::table();
    for (int i = 0; i < 10; ++i) gained.set(std::to_string(i), turn(call, wheel, event).gained);
    tellEvent(call, event).set("gainawards", gained);
}

template <const char* key>
void renewForMoney(Call& call) {
    const Event event = askedEvent(call, key);
    const Wheel& wheel = wheelOf(key);
    Value progress = progressIn(call, event);
    // The price depends on how many renewals were bought before this one, so the count goes up
    // only after paying.
    const std::int64_t renewals = progress["renewals"].integer();
    call.pay(wheel.currency, static_cast<std::int64_t>(renewalPrice(call.tables[wheel.renewalPrices], renewals)));
    progress.set("renewals", renewals + 1);
    renew(call, event);
    tellEvent(call, event);
}

template <const char* key>
void getWon(Call& call) {
    const Event event = askedEvent(call, key);
    tellEvent(call, event).set("gain", inside(progressIn(call, event), "won"));
}

// Lays out a wheel that is stored nowhere and takes its first prize worth news, as {item id:
// number}, the form noteWinner gets for players. A layout without such a prize yields an empty
// value.
Value letResidentWin(const Call& call, const Event& event) {
    for (const auto& [place, prize] : layOutPrizes(call, event).entries())
        if (prize["isNews"]) return Value::table({{prize["itemId"].text(), prize["number"]}});
    return {};
}

template <const char* key>
void getWinners(Call& call) {
    const std::optional<Event> event = findEvent(call, key);
    if (!event) return;
    const Value winners = winnersOf(call, *event, letResidentWin);
    inside(inside(call.info, "activity"), key).set("awardsList", winners);
}

// The gains stand with the wheel, also when its ranking has outlived it.
template <const char* key>
void takeRankPrize(Call& call) {
    const Event event = askedEvent(call, key);
    const Value gained = takePrize(call, event);
    tellEvent(call, event);
    // The key here is that of the ranking; wheelOf turns "goldWheelRank" into "goldWheel", under
    // which the gains are put. "activity" is read as tellEvent left it, so that call has to come
    // first.
    inside(call.info["activity"], wheelOf(key).key).set("gainawards", gained);
}

}  // namespace

// Pairs each event key with the function that fills in its part of a reply. Wheel and ranking are
// separate kinds, since each is an event of its own.
std::vector<EventKind> luckyWheels() {
    return {{gold, tellWheel}, {diamond, tellWheel}, {goldRanking, tellRanking}, {diamondRanking, tellRanking}};
}

Family wheelsOfFortune() {
    return {.requests = {{request::ACTIVITY_GOLDWHEEL_GET_MAININFO, getWheel<gold>},
                         {request::ACTIVITY_GOLDWHEEL_AUTOREFRESH, getWheel<gold>},
                         {request::ACTIVITY_GOLDWHEEL_RUNONE, turnOnce<gold>},
                         {request::ACTIVITY_GOLDWHEEL_RUNTEN, turnTenTimes<gold>},
                         {request::ACTIVITY_GOLDWHEEL_REFRESHAWARDS, renewForMoney<gold>},
                         {request::ACTIVITY_GOLDWHEEL_GETALLAWARDS, getWon<gold>},
                         {request::ACTIVITY_GOLDWHEEL_REFRESHLIST, getWinners<gold>},
                         {request::ACTIVITY_GOLDWHEEL_GETRANKLIAT, askEvent<goldRanking>},
                         {request::ACTIVITY_GOLDWHEEL_GETRANKAWARDS, takeRankPrize<goldRanking>},
                         {request::ACTIVITY_DIAMONDWHEEL_GET_MAININFO, getWheel<diamond>},
                         {request::ACTIVITY_DIAMONDWHEEL_AUTOREFRESH, getWheel<diamond>},
                         {request::ACTIVITY_DIAMONDWHEEL_RUNONE, turnOnce<diamond>},
                         {request::ACTIVITY_DIAMONDWHEEL_RUNTEN, turnTenTimes<diamond>},
                         {request::ACTIVITY_DIAMONDWHEEL_REFRESHAWARDS, renewForMoney<diamond>},
                         {request::ACTIVITY_DIAMONDWHEEL_GETALLAWARDS, getWon<diamond>},
                         {request::ACTIVITY_DIAMONDWHEEL_REFRESHLIST, getWinners<diamond>},
                         {request::ACTIVITY_DIAMONDWHEEL_GETRANKLIAT, askEvent<diamondRanking>},
                         {request::ACTIVITY_DIAMONDWHEEL_GETRANKAWARDS, takeRankPrize<diamondRanking>}}};
}
