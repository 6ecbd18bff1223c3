// Events whose rewards open one after another: for the team's level, the heroes owned, victories and days.

#include <algorithm>

#include "server/WallClock.h"
#include "server/requests/Events.h"
#include "server/requests/Families.h"

namespace {

struct Milestones {
    std::string_view key;
    HttpAction question, claim;
    // The field of a row that says what it asks for; without one a row asks for its own number.
    const char* asked;
    double (*reached)(const Call& call, const Value& progress);
    // The field that tells the client what was reached, when it cannot know.
    const char* told = nullptr;
};

double counted(const Call&, const Value& progress) { return progress["count"].number(); }

const Milestones all[] = {
    {"giftForLevel", request::ACTIVITY_LEVEL_GET_MAININFO, request::ACTIVITY_LEVEL_GET_AWARDS, "level",
     [](const Call& call, const Value&) -> double { return call.player.level(); }},
    {"heroAmount", request::ACTIVITY_HEROAMOUNT_GET_MAININFO, request::ACTIVITY_HEROAMOUNT_GET_AWARDS, "heroNum",
     [](const Call& call, const Value&) -> double { return static_cast<double>(call.player.heros().size()); }},
    {"arenaVictory", request::ACTIVITY_ARENAVICTORY_GET_MAININFO, request::ACTIVITY_ARENAVICTORY_GET_AWARDS, "amount",
     counted, "victoryAmount"},
    {"loginGiveSoul", request::ACTIVITY_LOGIN_GET_MAININFO, request::ACTIVITY_LOGIN_GET_AWARD, nullptr, counted,
     "logintimes"},
    {"cumulateCost", request::ACTIVITY_CUMULATE_GET_MAININFO, request::ACTIVITY_CUMULATE_GET_AWARDS, "diamond", counted,
     "sumCost"},
    {"cumulateExpense", request::ACTIVITY_CUMEXPENSE_GET_MAININFO, request::ACTIVITY_CUMEXPENSE_GET_AWARDS, "diamond",
     counted, "sumExpense"},
};

const Milestones& milestonesOf(std::string_view key) {
    return *std::find_if(std::begin(all), std::end(all), [&](const Milestones& one) { return one.key == key; });
}

double askedBy(const Milestones& kind, const std::string& row, const Event& event) {
    return kind.asked ? event.awardRow(row)[kind.asked].number() : std::atof(row.c_str());
}

void tell(const Call& call, const Event& event, Value told) {
    const Milestones& kind = milestonesOf(event.key);
    const Value progress = progressIn(call, event);
    const double reached = kind.reached(call, progress);
    const Value record = progress["record"] ? progress["record"] : Value::table();
    told.set("record", record);
    if (kind.told) told.set(kind.told, reached);
    for (const auto& [row, reward] : event.row["config"]["awards"].entries())
        if (!record.has(row) && askedBy(kind, row, event) <= reached) told.set("pointer", 1);
}

template <int place>
void ask(Call& call) {
    if (const std::optional<Event> event = findEvent(call, all[place].key)) tellEvent(call, *event);
}

template <int place>
void claim(Call& call) {
    const Milestones& kind = all[place];
    const Event event = askedEvent(call, kind.key);
    const std::string row = std::to_string(call.count(1));
    Value progress = progressIn(call, event);
    require(event.awardRow(row).present(), badParameters);
    require(askedBy(kind, row, event) <= kind.reached(call, progress), nothingToClaim);
    if (!progress.has("record")) progress.set("record", Value::table());
    require(!progress["record"].has(row), goodsBought);
    progress["record"].set(row, 1);

    const Value gained = awardAll(call, event.awardRow(row)["items"]);
    tellEvent(call, event).set("gainawards", gained);
}

void count(const Call& call, std::string_view key, std::int64_t times) {
    const std::optional<Event> event = times > 0 ? findEvent(call, key) : std::nullopt;
    if (!event || !event->isHeld(call.now)) return;
    Value progress = progressIn(call, *event);
    progress.set("count", progress["count"].integer() + times);
}

void countDay(Call& call) {
    const std::optional<Event> event = findEvent(call, "loginGiveSoul");
    if (event && event->isHeld(call.now) && moveOn(progressIn(call, *event), "lastDay", call.tables.gameDay(call.now)))
        count(call, event->key, 1);
}

void follow(Call& call) {
    count(call, "arenaVictory", call.timesDone("arenaWon"));
    count(call, "cumulateExpense", call.info["pay"]["diamond"].integer());
    countDay(call);
}

template <std::size_t... places>
std::vector<RequestHandler> handlers(std::index_sequence<places...>) {
    std::vector<RequestHandler> requests;
    ((requests.push_back({all[places].question, ask<places>}), requests.push_back({all[places].claim, claim<places>})),
     ...);
    return requests;
}

}  // namespace

std::vector<EventKind> milestoneEvents() {
    std::vector<EventKind> kinds;
    for (const Milestones& kind : all) kinds.push_back({kind.key, tell});
    return kinds;
}

void countRecharge(const Call& call, std::int64_t diamonds) {
    count(call, "cumulateCost", diamonds);
    countDailyRecharge(call, diamonds);
}

Family milestones() {
    return {.requests = handlers(std::make_index_sequence<std::size(all)>()), .tellState = countDay, .follow = follow};
}
