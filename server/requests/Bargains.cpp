// Events that sell or swap: gift bags, the exchange, the growth fund, the bags of VIP levels, and the daily prize
// wheel.

#include <algorithm>

#include "server/WallClock.h"
#include "server/requests/Events.h"
#include "server/requests/Families.h"

namespace {

// --- limits: so many times in all, or each day

struct Limit {
    // A Limit left as it is made blocks nothing: times counts only when isUnlimited is false, and
    // isDaily then picks where uses are counted.
    bool isUnlimited = true, isDaily = false;
    std::int64_t times = 0;
};

// Uses stand in one of two places, each counted by row: a daily limit in the player's daily record
// under the event's uid, any other under "used" in the event's progress. Readers and writers both
// come through here, so they look at the same count.
Value timesUsed(const Call& call, const Event& event, const Limit& limit) {
    return limit.isDaily ? inside(call.player.daily(), event.uid) : inside(progressIn(call, event), "used");
}

// The result stops at 0: with times 3 and 5 uses it is 0, not -2. isUnlimited is not looked at
// here, so callers have to ask for it themselves, as useOnce does.
std::int64_t timesLeft(const Call& call, const Event& event, const std::string& row, const Limit& limit) {
    return std::max<std::int64_t>(0, limit.times - timesUsed(call, event, limit)[row].integer());
}

// Checks and counts in one step, so it has to stand before the goods are handed out. An unlimited
// row returns at once and leaves no count behind.
void useOnce(const Call& call, const Event& event, const std::string& row, const Limit& limit) {
    if (limit.isUnlimited) return;
    require(timesLeft(call, event, row, limit) > 0, goodsBought);
    Value used = timesUsed(call, event, limit);
    used.set(row, used[row].integer() + 1);
}

// --- gift bags

Limit limitOfBag(const Value& bag) {
    // In bags, type -1 or none at all means no limit, 2 means a daily one, and anything else a
    // limit for the whole event. Recipes of the exchange use other numbers, so limitOfRecipe
    // cannot stand in for this. Type 2 with times 3 allows three a day.
    const std::int64_t type = bag["limit"]["type"].integer(-1);
    return {.isUnlimited = type == -1, .isDaily = type == 2, .times = bag["limit"]["times"].integer()};
}

// The client gets the times that are left, not those used.
void tellGiftBag(const Call& call, const Event& event, Value told) {
    Value record = Value::table();
    for (const auto& [row, bag] : event.row["config"]["awards"].entries())
        record.set(row, Value::table({{"times", timesLeft(call, event, row, limitOfBag(bag))}}));
    told.set("record", record);
}

// The event's name comes with the request, where askEvent works with a fixed key. When no such
// event is found, nothing is told and no error is raised.
void askGiftBag(Call& call) {
    if (const std::optional<Event> event = findEvent(call, call.text(0))) tellEvent(call, *event);
}

void buyGiftBag(Call& call) {
    const Event event = askedEvent(call);
    const std::string row = std::to_string(call.count(1));
    const Value bag = event.awardRow(row), price = bag["price"];
    // Both checks stand before useOnce, so a refused purchase does not use up a time.
    require(event.isHeld(call.now), eventOver);
    // Without this, a bag that lacks a price would fall through to the gold branch below instead
    // of being refused.
    require(price.present(), badParameters);
    useOnce(call, event, row, limitOfBag(bag));
    // Price type 1 is paid in diamonds, every other type in gold.
    call.pay(price["type"].sameId(1) ? "diamond" : "gold", price["valNew"].integer());
    const Value gained = awardAll(call, bag["items"]);
    // Told only after useOnce, so the record already shows one time fewer. The gains then go into
    // the table that tellEvent returns.
    tellEvent(call, event).set("gainawards", gained);
}

// --- exchange

constexpr char exchangeKey[] = "exchange";

// Here type 3 or none means no limit, 1 a daily one, and the rest a limit for the whole event.
Limit limitOfRecipe(const Value& recipe) {
    const std::int64_t type = recipe["limit"]["type"].integer(3);
    return {.isUnlimited = type == 3, .isDaily = type == 1, .times = recipe["limit"]["times"].integer()};
}

void tellExchange(const Call& call, const Event& event, Value told) {
    Value record = Value::table();
    for (const auto& [row, recipe] : event.row["config"]["awards"].entries()) {
        // The type falls back to 3 just as in limitOfRecipe. Change one and the other has to
        // follow, or the client shows a limit the server does not keep.
        Value limit = Value::table({{"type", recipe["limit"]["type"].integer(3)}});
        limit.set("times", timesLeft(call, event, row, limitOfRecipe(recipe)));
        record.set(row, Value::table({{"limit", limit}}));
    }
    told.set("record", record);
}

void swapThings(Call& call) {
    const Event event = askedEvent(call, exchangeKey);
    const std::string row = call.text(1);
    const Value recipe = event.awardRow(row);
    require(event.isHeld(call.now), eventOver);
    require(recipe.present(), badParameters);
    useOnce(call, event, row, limitOfRecipe(recipe));
    // All costs are taken before the first gain is given, so a thing that stands on both sides of
    // a recipe has to be owned beforehand.
    for (const Value& cost : recipe["itemsCost"].rows()) call.pay(cost["itemId"].text(), cost["amount"].integer());
    // One entry for each row of itemsGain, in the recipe's order.
    Value gained = Value::list();
    for (const Value& gain : recipe["itemsGain"].rows())
        gained.append(call.award(gain["itemId"].text(), gain["amount"].integer()));
    tellEvent(call, event).set("gainawards", gained);
}

// --- growth fund

constexpr char fundKey[] = "growthFund";

// Progress holds "bought", a mark for the whole fund, and "claimed", a table with a mark for each
// level already paid out.
void tellFund(const Call& call, const Event& event, Value told) {
    const Value progress = progressIn(call, event);
    told.set("buyStatus", progress["bought"] ? 1 : 0);
    told.set("getStatus", inside(progress, "claimed"));
}

// Counts what takeFromFund would pay right now, by the same three conditions, so both have to
// change together. At level 30, with rows 10, 20, 30 and 40 and only 10 claimed, it gives 2.
std::int64_t countPayments(const Call& call, const Event& event) {
    const Value progress = progressIn(call, event);
    if (!progress["bought"]) return 0;
    return std::ranges::count_if(call.tables["growthFund_reward"].entries(), [&](const auto& row) {
        // Row names are levels written as text. They are compared as numbers, since as text "9"
        // would come after "10".
        return !progress["claimed"].has(row.first) && std::atoi(row.first.c_str()) <= call.player.level();
    });
}

void buyFund(Call& call) {
    const Event event = heldEvent(call, fundKey);
    Value progress = progressIn(call, event);
    const Value rules = call.tables["growthFund_else"];
    require(!progress["bought"], goodsBought);
    require(call.player.vipLevel() >= rules["vip"]["set"].integer(), vipLevelTooLow);
    call.pay("diamond", rules["prise"]["set"]["diamond"].integer());
    // Marked after the payment, so a payment that ends the request leaves the fund unbought.
    progress.set("bought", 1);
    tellEvent(call, event);
}

void takeFromFund(Call& call) {
    const Event event = heldEvent(call, fundKey);
    // The same parameter is the name of the row and, as a number, the player level it asks for.
    const std::string level = std::to_string(call.count(0));
    const Value row = call.tables.row("growthFund_reward", level), progress = progressIn(call, event);
    require(progress["bought"].present(), nothingToClaim);
    require(call.player.level() >= call.count(0), levelTooLow);
    require(!progress["claimed"].has(level), goodsBought);
    inside(progress, "claimed").set(level, 1);
    // A single gain, but still in a table under "0". It goes into the reply beside what tellEvent
    // writes, not into its table.
    const Value gained = Value::table({{"0", call.award("diamond", row["showDiamond"].integer())}});
    call.info.set("growthFund", Value::table({{"gainawards", gained}}));
    tellEvent(call, event);
}

// --- bags of VIP levels

constexpr char vipKey[] = "vipBag", weekKey[] = "vipWeekBag";

// Serves both the bags of the event and those of the week, and tells them apart by the event's
// key.
void tellVipBags(const Call& call, const Event& event, Value told) {
    told.set("record", inside(progressIn(call, event), "bought"));
    // Where the client looks for the end of the week.
    if (event.key == weekKey) told.set("endTime", event.end);
}

// Some bags list their things under numbers, to keep them in order.
void addAll(Value& items, const Value& reward) {
    // Goes down into tables and drops their numbers: {"1": {"a": 5}, "2": {"b": 3}} becomes a 5
    // and b 3. An id that comes twice keeps the last amount.
    for (const auto& [id, amount] : reward.entries()) amount.isTable() ? addAll(items, amount) : items.set(id, amount);
}

// One body for both kinds; the key picks the event, the table of bags and the name of the gains in
// the reply. It has to be a named array, as C++ takes no string literal for a template argument of
// this type.
template <const char* key>
void buyVipBag(Call& call) {
    const Event event = heldEvent(call, key);
    const Value level = call.parameter(0);
    const Value bags = call.tables[std::string_view(key) == vipKey ? "vipBag" : "vipBag_weekBag"];
    // A missing level reads as -1 and is refused. The range is checked before the level becomes an
    // index: with 16 bags, 0 to 15 pass.
    require(level.number(-1) >= 0 && level.number() < static_cast<double>(bags.size()), badParameters);
    require(level.integer() <= call.player.vipLevel(), vipLevelTooLow);
    // Bags are found by place, not by name, so the rows of the table have to stand in the order of
    // VIP levels, beginning with 0.
    const Value bag = bags.at(static_cast<std::size_t>(level.integer()));
    Value bought = inside(progressIn(call, event), "bought");
    require(!bought.has(std::to_string(level.integer())), goodsBought);
    bought.set(std::to_string(level.integer()), 1);
    call.pay("diamond", bag["presentPrice"]["diamond"].integer());
    Value items = Value::table();
    addAll(items, bag["reward"]);
    const Value gained = awardAll(call, items);
    tellEvent(call, event).set(std::string_view(key) == vipKey ? "awards" : "gainawards", gained);
}

// --- a prize a day

constexpr char wheelKey[] = "sevenGift";

void tellWheel(const Call& call, const Event& event, Value told) {
    const Value progress = progressIn(call, event), drawn = inside(progress, "drawn");
    // The number of prizes drawn so far in this event, not those of today.
    told.set("times", drawn.size());
    // Until the first draw, lastTime and record go out as texts instead of a time and a table.
    told.set("lastTime", progress.has("lastTime") ? progress["lastTime"] : Value(""));
    told.set("record", drawn.empty() ? Value("") : drawn);
}

// Each place is drawn at most once in an event: with 3 of 7 places gone, the pick is among the
// other 4.
void turnWheel(Call& call) {
    const Event event = heldEvent(call, wheelKey);
    Value progress = progressIn(call, event), drawn = inside(progress, "drawn");
    std::vector<std::string> left;
    for (const auto& [place, prize] : call.tables["sevenGift_reward"].entries())
        if (!drawn.has(place)) left.push_back(place);
    // Has to come before the pick, which needs at least one place, and before the day's turn is
    // counted. An empty wheel gives the same error as a second turn on one day.
    require(!left.empty(), signedInToday);
    call.onceMoreToday(wheelKey, 1, signedInToday);
    const std::string place = left[call.anyOf(left.size())];
    drawn.set(place, 1);
    progress.set("lastTime", call.now);
    const Value prize = call.tables.row("sevenGift_reward", place);
    const Value gained = Value::list({call.award(prize["itemID"].text(), prize["amount"].integer())});
    // The new place is marked by now, so the record holds it too; nowKey says which one it is.
    Value told = tellEvent(call, event);
    told.set("nowKey", place);
    told.set("gainawards", gained);
}

}  // namespace

// Only the fund brings a function that counts open claims.
std::vector<EventKind> eventShops() {
    return {{"activityTimeGift_", tellGiftBag},
            {exchangeKey, tellExchange},
            {fundKey, tellFund, countPayments},
            {vipKey, tellVipBags},
            {weekKey, tellVipBags},
            {wheelKey, tellWheel}};
}

Family bargains() {
    return {.requests = {{request::ACTIVITY_TIMEGIFT_GET_MAININFO, askGiftBag},
                         {request::ACTIVITY_TIMEGIFT_BUY_GIFTBAG, buyGiftBag},
                         {request::ACTIVITY_EXCHANGE_GET_AWARDS, askEvent<exchangeKey>},
                         {request::ACTIVITY_EXCHANGE_ITEMEXCHANGE, swapThings},
                         {request::ACTIVITY_GROWTHFUND_GET_MAININFO, askEvent<fundKey>},
                         {request::ACTIVITY_BUY_GROWTHFUND, buyFund},
                         {request::ACTIVITY_GET_GROWTHFUND, takeFromFund},
                         {request::ACTIVITY_GET_VIPBAG_INFO, askEvent<vipKey>},
                         {request::ACTIVITY_GET_VIPBAG_REWARD, buyVipBag<vipKey>},
                         {request::ACTIVITY_VIPWEEKBAG_GET_MAININFO, askEvent<weekKey>},
                         {request::ACTIVITY_VIPWEEKBAG_GET_AWARDS, buyVipBag<weekKey>},
                         {request::ACTIVITY_WHEEL_GET_MAININFO, askEvent<wheelKey>},
                         {request::ACTIVITY_WHEEL_GET_AWARDS, turnWheel}}};
}
