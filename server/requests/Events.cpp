/*
 * Works out from the calendar and the game's day which events a player can use, and writes them
 * into the reply. Rows pass through `eventFrom`, which settles their days and a uid; that uid
 * names the player's progress in his part "events", so a new round begins with a new record.
 * `tellEvent` joins the row's config with what the matching kind adds, and notes how many rewards
 * were ready. `tellNewRewards` compares with that note later and tells an event again only when
 * the number has grown.
 */
#include "server/requests/Events.h"

#include <algorithm>
#include <limits>

#include "server/WallClock.h"
#include "server/requests/Families.h"

namespace {

constexpr std::int64_t daysOfRound = 28;
// As the end of an `always` event it keeps `isHeld` true at any time. `tellEvent` compares with it
// to leave out the opening and closing times.
constexpr std::int64_t never = std::numeric_limits<std::int64_t>::max();
// Gift bags are told together, each under its own key.
constexpr std::string_view giftBags = "activityTimeGift_";

// The days that a player has been here, from 1 on.
std::int64_t dayOf(const Call& call) {
    Value events = call.player.part("events");
    // Both are numbers of game days, and the first one counts as 1: who began on day 100 is on his
    // day 3 on day 102.
    const std::int64_t today = call.tables.gameDay(call.now), first = events["firstDay"].integer();
    // Who began by a wrong clock begins when it is right.
    const bool isWrong = first > today || (first * secondsADay < earliestTime && call.now >= earliestTime);
    if (isWrong) events.set("firstDay", today);
    return today - events["firstDay"].integer() + 1;
}

// The number of the day on which it began last.
std::int64_t lastBeginning(const Value& row, std::int64_t today) {
    // On day 100 the round began on day 84, since 100 % 28 is 16. With `from` 10 the event began
    // on day 93; with `from` 20 that would be day 103, still to come, so it is day 75 of the round
    // before.
    const std::int64_t first = today - today % daysOfRound + row["from"].integer() - 1;
    return first <= today ? first : first - daysOfRound;
}

// `end` and `claimEnd` are the first days that no longer count. Begun on day 93 with 7 `days` and
// 2 `claimDays`, an event is held through day 99, can be claimed on 100 and 101, and is absent
// from 102 on.
std::optional<Event> eventFrom(const Tables& tables, std::int64_t day, const std::string& key, const Value& row,
                               std::int64_t today) {
    // Without a day in its uid, progress in such an event is never begun anew.
    if (row["always"]) return Event{.key = key, .uid = key, .row = row, .end = never, .claimEnd = never};
    const std::int64_t end = day + row["days"].integer(1), claimEnd = end + row["claimDays"].integer();
    if (today < day || today >= claimEnd) return {};
    // The day in the uid keeps rounds apart: "key-93" is followed by "key-121", and progress or
    // requests of the one don't count for the other.
    return Event{.key = key,
                 // Newcomers have theirs once.
                 .uid = row.has("newcomer") ? key : key + "-" + std::to_string(day),
                 .row = row,
                 .open = tables.beginningOf(day),
                 .end = tables.beginningOf(end),
                 .claimEnd = tables.beginningOf(claimEnd)};
}

std::optional<Event> eventAt(const Call& call, const std::string& key, const Value& row) {
    const std::int64_t today = call.tables.gameDay(call.now);
    // For newcomers this comes to the player's first day + `newcomer` - 1. First here on day 100,
    // on day 102 he is on his day 3, and `newcomer` 2 gives 102 - 3 + 2 = 101. A beginning still
    // ahead is turned down by `eventFrom`.
    const std::int64_t day =
        row.has("newcomer") ? today - dayOf(call) + row["newcomer"].integer() : lastBeginning(row, today);
    return eventFrom(call.tables, day, key, row, today);
}

// "key-93" gives "key", and a uid without a dash comes back whole. Keys in the calendar must
// therefore have no dash of their own.
std::string keyOf(const std::string& uid) { return uid.substr(0, uid.find('-')); }

const std::vector<EventKind>& kinds() {
    // Built at the first call and not changed afterwards, so the pointers that `findKind` gives
    // stay valid.
    static const std::vector<EventKind> kinds = [] {
        std::vector<EventKind> all;
        for (const auto& family : {milestoneEvents(), dailyRecharge(), eventShops(), rankedEvents(), luckyWheels(),
                                   drawnEvents(), sales(), invitationEvents()})
            all.insert(all.end(), family.begin(), family.end());
        return all;
    }();
    return kinds;
}

const EventKind* findKind(std::string_view key) {
    // Bags differ in what follows the prefix, so they are looked up by the prefix alone and share
    // one kind.
    if (key.starts_with(giftBags)) key = giftBags;
    const auto kind = std::ranges::find(kinds(), key, &EventKind::key);
    return kind == kinds().end() ? nullptr : &*kind;
}

}  // namespace

// A value that is not a table is replaced as well. Callers count on the change reaching the table
// they passed, as `tellEvent` does with the reply.
Value inside(Value table, std::string_view key) {
    if (!table[key].isTable()) table.set(key, Value::table());
    return table[key];
}

std::vector<Event> eventsOf(const Call& call) {
    std::vector<Event> events;
    for (const auto& [key, row] : call.tables["calendar"].entries())
        if (std::optional<Event> event = eventAt(call, key, row)) events.push_back(*std::move(event));
    return events;
}

// Also finds an event that is over but in its claim days; who needs one still running asks
// `isHeld` or takes `heldEvent`.
std::optional<Event> findEvent(const Call& call, std::string_view key) {
    const Value row = call.tables["calendar"][key];
    return row ? eventAt(call, std::string(key), row) : std::nullopt;
}

// There is no player here to count days from, so this suits only rows with `from` or `always`.
std::optional<Event> townEvent(const Tables& tables, const std::string& key, std::int64_t now) {
    const Value row = tables["calendar"][key];
    const std::int64_t today = tables.gameDay(now);
    return row ? eventFrom(tables, lastBeginning(row, today), key, row, today) : std::nullopt;
}

Event askedEvent(const Call& call, std::string_view key, std::size_t place) {
    const std::string uid = call.text(place);
    std::optional<Event> event = findEvent(call, key.empty() ? keyOf(uid) : key);
    // The uid must match, not just the key: a page left open since the last round is refused
    // instead of acting on the new one. Claim days pass.
    require(event && event->uid == uid, eventOver);
    return *std::move(event);
}

Event heldEvent(const Call& call, std::string_view key) {
    std::optional<Event> event = findEvent(call, key);
    require(event && event->isHeld(call.now), eventOver);
    return *std::move(event);
}

// Changes the record even though the call is const: a first look at an event makes its table.
Value progressIn(const Call& call, const Event& event) {
    Value events = call.player.part("events");
    if (events.has(event.uid)) return events[event.uid];
    // What is long over goes. The last one may come back, when the clock was ahead.
    std::vector<std::string> earlier;
    for (const auto& [uid, progress] : events.entries())
        if (keyOf(uid) == event.key) earlier.push_back(uid);
    // One goes at each new beginning, so that records of past rounds don't pile up.
    if (earlier.size() > 1) events.erase(earlier.front());
    // Earlier versions named the first day, too.
    const bool goesOn = event.row.has("newcomer") && !earlier.empty();
    events.set(event.uid, goesOn ? events[earlier.back()] : Value::table());
    return events[event.uid];
}

Value welfareOf(const Call& call) { return call.tables["noviceWelfare"][std::to_string(dayOf(call))]; }

Value tellEvent(Call& call, const Event& event) {
    // The calendar serves all players, so uid and times are written into a copy.
    Value config = event.row["config"].copy();
    if (!config) config = Value::table();
    config.set("uid", event.uid);
    if (event.end != never) {
        config.set("openTime", event.open);
        // The last second of its last day; the next one is a new day.
        config.set("endTime", event.end - 1);
    }
    Value told = Value::table({{"sort", event.row["sort"]}, {"pointer", 0}, {"config", config}});
    if (event.row.has("times")) told.set("times", event.row["times"]);
    const EventKind* kind = findKind(event.key);
    if (kind && kind->tell) kind->tell(call, event, told);
    if (kind && kind->countReady) {
        const std::int64_t ready = kind->countReady(call, event);
        // Noted at zero, too, for `tellNewRewards` to compare with.
        progressIn(call, event).set("told", ready);
        // Only ever raised here, so a red point that the kind's own `tell` has made stays.
        if (ready > 0) told.set("pointer", 1);
    }
    Value activity = inside(call.info, "activity");
    const bool isGiftBag = event.key.starts_with(giftBags);
    // Bags stand one level deeper, under "timeGift", which takes its `sort` from the bag told
    // last.
    if (isGiftBag) inside(activity, "timeGift").set("sort", event.row["sort"]);
    (isGiftBag ? activity["timeGift"] : activity).set(event.key, told);
    return told;
}

void tellNewRewards(Call& call) {
    for (const EventKind& kind : kinds()) {
        const std::optional<Event> event = kind.countReady ? findEvent(call, kind.key) : std::nullopt;
        const Value told = event ? progressIn(call, *event)["told"] : Value();
        // With 1 told and 2 ready the event is told again, which notes 2, so the next call is
        // silent. An event without a note has not been told yet and is passed over.
        if (told && kind.countReady(call, *event) > told.integer()) tellEvent(call, *event);
    }
}

Value layOutPrizes(const Call& call, const Event& event) {
    std::vector<Value> prizes;
    for (const auto& [name, group] : event.row["fields"].entries()) {
        std::vector<std::pair<std::string, Value>> things = group["things"].entries();
        // Shuffling and then cutting draws without repeats; a `count` above the size of the group
        // takes all of it.
        std::shuffle(things.begin(), things.end(), call.game.random);
        things.resize(std::min(things.size(), static_cast<std::size_t>(group["count"].integer())));
        for (const auto& [id, number] : things)
            prizes.push_back(Value::table({{"itemId", id},
                                           {"number", number},
                                           {"luckValue", group["luck"].integer()},
                                           {"isNews", group["isNews"]}}));
    }
    // Shuffled again, or the place of a prize would give away its group.
    std::shuffle(prizes.begin(), prizes.end(), call.game.random);
    Value laidOut = Value::table();
    for (const Value& prize : prizes) laidOut.set(std::to_string(laidOut.size()), prize);
    return laidOut;
}

Value awardAll(Call& call, const Value& items) {
    Value gained = Value::list();
    for (const auto& [id, amount] : items.entries()) gained.append(call.award(id, amount.integer()));
    return gained;
}

namespace {

void tellActivities(Call& call) {
    Value activity = Value::table();
    // Put into the reply before it is filled, because `tellEvent` looks for it there; a table set
    // later would replace what was told.
    call.info.set("activity", activity);
    for (const Event& event : eventsOf(call)) tellEvent(call, event);
    if (const Value welfare = welfareOf(call)) {
        // Can be read directly: `welfareOf` has just gone through `dayOf`, which puts a wrong
        // first day right.
        const std::int64_t day = call.tables.gameDay(call.now) - call.player.part("events")["firstDay"].integer() + 1;
        activity.set("noviceWelfare", Value::table({{"day", day}, {"sort", call.tables["calendar_welfareSort"]}}));
    }
}

// Nothing is done in these events; what they change, others ask for.
struct Announcement {
    std::string_view key;
    HttpAction question;
};
// A new row is all that another such event needs here: `events` counts the rows and makes a
// handler for each.
constexpr Announcement announcements[] = {{"normalDouble", request::ACTIVITY_NORMALDOUBLE_GET_MAININFO},
                                          {"soulDouble", request::ACTIVITY_SOULDOUBLE_GET_MAININFO},
                                          {"itemsDouble", request::ACTIVITY_ITEMSDOUBLE_GET_MAININFO},
                                          {"practiseDouble", request::ACTIVITY_PRACTISEDOUBLE_GET_MAININFO},
                                          {"towerDouble", request::ACTIVITY_TOWERDOUBLE_GET_MAININFO},
                                          {"practiseTimes", request::ACTIVITY_PRACTISETIMES_GET_MAININFO},
                                          {"practiseAll", request::ACTIVITY_PRACTISEALL_GET_MAININFO},
                                          {"timeCaveTimes", request::ACTIVITY_TIMECAVETIMES_GET_MAININFO},
                                          {"timeCaveAll", request::ACTIVITY_TIMECAVEALL_GET_MAININFO},
                                          {"extraFlop", request::ACTIVITY_EXTRAFLOP_GET_MAININFO}};

// Handlers are plain function pointers and can't carry a key, so each row gets a function of its
// own with its place built in.
template <std::size_t place>
void announce(Call& call) {
    if (const std::optional<Event> event = findEvent(call, announcements[place].key)) tellEvent(call, *event);
}

template <std::size_t... places>
std::vector<RequestHandler> handlers(std::index_sequence<places...>) {
    return {{request::ACTIVITY_SEARCHACTIVITYS, tellActivities}, {announcements[places].question, announce<places>}...};
}

}  // namespace

Family events() {
    return {.requests = handlers(std::make_index_sequence<std::size(announcements)>()), .tellState = tellActivities};
}
