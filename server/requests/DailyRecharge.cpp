// The event that rewards each day on which enough diamonds are bought. A day that passes without them is lost.

#include <algorithm>

#include "app/data/EventRules.h"
#include "server/WallClock.h"
#include "server/requests/Events.h"
#include "server/requests/Families.h"

namespace {

constexpr const char* key = milestone::dailyRecharge.key;
// How the client knows a day's reward.
enum Record { TooLittle = 0, CanBeClaimed = 1, Claimed = 2 };

// A day's number, not a time: differences between two such numbers count midnights passed,
// whatever the hour at which the event opened.
std::int64_t firstDayOf(const Event& event) { return wallClock(event.open).day; }
// The number of today's row, from 1 on. The event ends some hours after its last midnight: they belong to the last row.
std::int64_t today(const Call& call, const Event& event) {
    const auto rows = static_cast<std::int64_t>(event.row["config"]["awards"].size());
    // With an opening on day 100 and seven rows, day 102 gives row 3. Day 107 would give 8 and is
    // held at 7.
    return std::min(wallClock(call.now).day - firstDayOf(event) + 1, rows);
}

// Fills the copy that goes to the client: each row gets its date, and rows up to today also get
// their state in `record`.
void tell(const Call& call, const Event& event, Value told) {
    const Value bought = progressIn(call, event)["bought"], claimed = progressIn(call, event)["claimed"];
    const std::int64_t now = today(call, event);
    Value record = Value::table();
    for (auto [row, reward] : told["config"]["awards"].entries()) {
        const std::int64_t day = std::atoi(row.c_str());
        // Today's row carries the present date rather than one counted from the opening. Otherwise
        // the hours after the last midnight, which still belong to the last row, would show
        // yesterday.
        reward.set("time", timeAt(day == now ? wallClock(call.now).day : firstDayOf(event) + day - 1, 0));
        // Days to come get a date but no state.
        if (day > now) continue;
        const bool isEnough = bought[row].integer() >= reward["diamond"].integer();
        // A claim outweighs the amount bought, so a claimed row never shows as ready again.
        record.set(row, claimed[row] ? Claimed : isEnough ? CanBeClaimed : TooLittle);
    }
    told.set("record", record);
    told.set(milestone::dailyRecharge.told, bought[std::to_string(now)].integer());
}

// Goes by the same two conditions as `claim`, over all rows and not just today's: a day with
// enough diamonds stays ready until it is claimed.
std::int64_t countReady(const Call& call, const Event& event) {
    const Value bought = progressIn(call, event)["bought"], claimed = progressIn(call, event)["claimed"];
    return std::ranges::count_if(event.row["config"]["awards"].entries(), [&](const auto& row) {
        return !claimed.has(row.first) && bought[row.first].integer() >= row.second["diamond"].integer();
    });
}

void ask(Call& call) {
    if (const std::optional<Event> event = findEvent(call, key)) tellEvent(call, *event);
}

// The client names the row, so an earlier day can be claimed later. What counts is the sum bought
// on that very day.
void claim(Call& call) {
    const Event event = askedEvent(call, key);
    const std::string row = std::to_string(call.count(1));
    Value progress = progressIn(call, event);
    require(event.awardRow(row).present(), badParameters);
    require(progress["bought"][row].integer() >= event.awardRow(row)["diamond"].integer(), nothingToClaim);
    if (!progress.has("claimed")) progress.set("claimed", Value::table());
    require(!progress["claimed"].has(row), goodsBought);
    // Noted before the award is handed out, and checked just above, so that a row pays once.
    progress["claimed"].set(row, 1);
    const Value gained = awardAll(call, event.awardRow(row)["items"]);
    tellEvent(call, event).set("gainawards", gained);
}

}  // namespace

// Adds to the sum of the present day alone. Surplus diamonds are not carried to another row, and
// purchases outside the event count for nothing.
void countDailyRecharge(const Call& call, std::int64_t diamonds) {
    const std::optional<Event> event = findEvent(call, key);
    if (!event || !event->isHeld(call.now)) return;
    Value progress = progressIn(call, *event);
    if (!progress.has("bought")) progress.set("bought", Value::table());
    const std::string row = std::to_string(today(call, *event));
    progress["bought"].set(row, progress["bought"][row].integer() + diamonds);
}

std::vector<EventKind> dailyRecharge() { return {{key, tell, countReady}}; }

Family dailyRecharges() {
    return {.requests = {{milestone::dailyRecharge.question, ask}, {milestone::dailyRecharge.claim, claim}}};
}
