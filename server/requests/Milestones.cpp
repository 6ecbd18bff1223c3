// Events whose rewards open one after another: for the team's level, the heroes owned, victories, days and diamonds.

#include "app/data/EventRules.h"
#include "server/requests/Events.h"
#include "server/requests/Families.h"

namespace {

// Pairs each kind of event with the way to measure how far a player has come, and builds the event
// kinds and request handlers from that one table. Level and heroes are read from the player as he
// is now; the other kinds read a "count" that grows only while the event is held. Rows already
// claimed stand in "record" beside that count, and claim, tell and countReady all go by both.
struct Goal {
    const Milestones& kind;
    double (*reached)(const Call& call, const Event& event);
};

double counted(const Call& call, const Event& event) { return progressIn(call, event)["count"].number(); }

const Goal goals[] = {
    {milestone::level, [](const Call& call, const Event&) -> double { return call.player.level(); }},
    {milestone::heroes, [](const Call& call, const Event&) { return static_cast<double>(call.player.heros().size()); }},
    {milestone::victories, counted},
    {milestone::days, counted},
    {milestone::recharge, counted},
    {milestone::expense, counted},
};

// Where the kind names no column, the key of the row is itself the number asked for: row "30" asks
// for 30.
double askedBy(const Milestones& kind, const std::string& row, const Event& event) {
    return kind.asked ? event.awardRow(row)[kind.asked].number() : std::atof(row.c_str());
}

template <std::size_t place>
std::int64_t countReady(const Call& call, const Event& event) {
    const Goal& goal = goals[place];
    const double reached = goal.reached(call, event);
    const Value record = progressIn(call, event)["record"];
    std::int64_t ready = 0;
    for (const auto& [row, reward] : event.row["config"]["awards"].entries())
        ready += !record.has(row) && askedBy(goal.kind, row, event) <= reached;
    return ready;
}

void count(const Call& call, const Milestones& kind, std::int64_t times) {
    // Zero times end here without a search for the event, and what happens outside its time is not
    // counted.
    const std::optional<Event> event = times > 0 ? findEvent(call, kind.key) : std::nullopt;
    if (!event || !event->isHeld(call.now)) return;
    Value progress = progressIn(call, *event);
    progress.set("count", progress["count"].integer() + times);
}

// Whoever is told of the event is here.
void countDay(const Call& call, const Event& event) {
    // The mark in the daily record lets a day count once, however often the event is told.
    if (!event.isHeld(call.now) || call.timesToday(event.uid) > 0) return;
    call.player.daily().set(event.uid, 1);
    count(call, milestone::days, 1);
}

template <std::size_t place>
void tell(const Call& call, const Event& event, Value told) {
    const Goal& goal = goals[place];
    // Comes before the progress is read below, so that today is already part of the number told.
    // Goals hold references, so comparing addresses is enough to recognise the kind.
    if (&goal.kind == &milestone::days) countDay(call, event);
    const Value record = progressIn(call, event)["record"];
    told.set("record", record ? record : Value::table());
    if (*goal.kind.told) told.set(goal.kind.told, goal.reached(call, event));
}

template <std::size_t place>
void ask(Call& call) {
    if (const std::optional<Event> event = findEvent(call, goals[place].kind.key)) tellEvent(call, *event);
}

template <std::size_t place>
void claim(Call& call) {
    const Goal& goal = goals[place];
    const Event event = askedEvent(call, goal.kind.key);
    const std::string row = std::to_string(call.count(1));
    Value progress = progressIn(call, event);
    // Has to precede the comparison: where the key is the number asked for, an invented row with a
    // small number would pass it.
    require(event.awardRow(row).present(), badParameters);
    require(askedBy(goal.kind, row, event) <= goal.reached(call, event), nothingToClaim);
    if (!progress.has("record")) progress.set("record", Value::table());
    require(!progress["record"].has(row), goodsBought);
    // The row is marked before its items are handed out, and the event is told after both, so the
    // client sees the row as claimed.
    progress["record"].set(row, 1);

    const Value gained = awardAll(call, event.awardRow(row)["items"]);
    tellEvent(call, event).set("gainawards", gained);
}

void follow(Call& call) {
    count(call, milestone::victories, call.timesDone("arenaWon"));
    count(call, milestone::expense, call.info["pay"]["diamond"].integer());
    // Stands last, so that rewards opened by the two counts above are noticed in the same request.
    tellNewRewards(call);
}

template <std::size_t... places>
std::vector<EventKind> kinds(std::index_sequence<places...>) {
    return {{goals[places].kind.key, tell<places>, countReady<places>}...};
}

template <std::size_t... places>
std::vector<RequestHandler> handlers(std::index_sequence<places...>) {
    std::vector<RequestHandler> requests;
    ((requests.push_back({goals[places].kind.question, ask<places>}),
      requests.push_back({goals[places].kind.claim, claim<places>})),
     ...);
    return requests;
}

// As long as the table of goals, so a row added there gets its event kind and both its requests
// without further changes.
constexpr std::make_index_sequence<std::size(goals)> places;

}  // namespace

std::vector<EventKind> milestoneEvents() { return kinds(places); }

void countRecharge(const Call& call, std::int64_t diamonds) {
    count(call, milestone::recharge, diamonds);
    countDailyRecharge(call, diamonds);
}

Family milestones() { return {.requests = handlers(places), .follow = follow}; }
