// The hero trial and the time cave: small dungeons that open on some days of the week. A victory uses up a try, and
// the next one has to wait; a bought one does not.

#include <algorithm>

#include "server/Fights.h"
#include "server/requests/EventBonuses.h"
#include "server/requests/Families.h"

namespace {

// Both dungeons cut the stage out of a difficulty's id with this length, so the stage keys of
// either have to be 10 characters long and stand at the front of the id.
constexpr std::size_t lengthOfStageKey = std::string_view("DEstage_01").size();

struct Dungeon {
    // In requests and replies; also the feature that opens it.
    const char* name;
    // Of the configuration: stages, and the difficulties of all of them.
    const char *pages, *difficulties;
    const char* deed;
    // Events that open every stage, and that give more tries.
    const char *opensAll, *addsTries;
    // The first stage's ticket; the others follow.
    int firstTicket;
};
constexpr Dungeon heroTrial{"practise", "dungeon_DEpage", "dungeon_equip", "trial", "practiseAll", "practiseTimes", 3};
constexpr Dungeon timeCave{"timeCave", "dungeon_DSpage", "dungeon_stuff", "cave", "timeCaveAll", "timeCaveTimes", 1};

// Monday is 1.
std::int64_t weekday(const Call& call) { return (call.tables.gameDay(call.now) + 3) % 7 + 1; }

// An event that is held opens the stage whatever the weekday. Otherwise one of `openDays` has to
// be today's number, 1 to 7, so a stage with an empty list opens by event only.
bool isOpen(const Call& call, const Dungeon& dungeon, const Value& page) {
    const std::vector<Value> days = page["openDays"].rows();
    return isHeld(call, dungeon.opensAll) ||
           std::ranges::any_of(days, [&](const Value& day) { return day.integer() == weekday(call); });
}

// --- today's tries

struct Tries {
    // `allowed` already includes the bought ones; `last` is the time of the last victory that used
    // up a try.
    std::int64_t used = 0, bought = 0, allowed = 0, last = 0;

    // Can fall below zero: with 3 used while an event gave 1 on top of 2, the end of the event
    // leaves 2 - 3 = -1. Callers therefore ask for more than zero.
    std::int64_t left() const { return allowed - used; }
};

Tries triesAt(const Call& call, const Dungeon& dungeon, const std::string& stage) {
    const Value today = call.player.daily()[dungeon.name][stage], page = call.tables.row(dungeon.pages, stage);
    Tries tries{.used = today["times"].integer(), .bought = today["bought"].integer()};
    // With 2 daily, 1 from an event and 1 bought, 4 are allowed.
    tries.allowed = page["daily"].integer() + triesAdded(call, dungeon.addsTries) + tries.bought;
    // A stored time ahead of the clock counts as now, so the wait in `begin` is never longer than
    // the full one.
    tries.last = std::min(today["last"].integer(), call.now);
    return tries;
}

// `allowed` is left out because `triesAt` works it out anew each time, so the start or end of an
// event takes effect at once.
void keep(const Call& call, const Dungeon& dungeon, const std::string& stage, const Tries& tries) {
    Value daily = call.player.daily();
    if (!daily[dungeon.name]) daily.set(dungeon.name, Value::table());
    daily[dungeon.name].set(stage,
                            Value::table({{"times", tries.used}, {"bought", tries.bought}, {"last", tries.last}}));
}

void tellStages(Call& call, const Dungeon& dungeon) {
    Value stages = Value::table();
    for (const auto& [stage, page] : call.tables[dungeon.pages].entries()) {
        if (!isOpen(call, dungeon, page)) continue;
        const Tries tries = triesAt(call, dungeon, stage);
        stages.set(stage, Value::table({{"times", tries.used},
                                        {"totalTimes", tries.allowed},
                                        {"lastTime", tries.last},
                                        {"buy", Value::table({{"times", tries.bought}})}}));
    }
    call.info.set(dungeon.name, stages);
}

void requireOpen(const Call& call, const Dungeon& dungeon, const std::string& stage) {
    require(call.player.hasOpened(dungeon.name), levelTooLow);
    require(isOpen(call, dungeon, call.tables.row(dungeon.pages, stage)), stageClosed);
}

// --- requests

template <const Dungeon& dungeon>
void retrieve(Call& call) {
    tellStages(call, dungeon);
}

// Checks everything before `beginStage` but takes no try; `end` does that, after a victory.
template <const Dungeon& dungeon>
void begin(Call& call) {
    const std::string id = call.text(0), stage = id.substr(0, lengthOfStageKey);
    const Value row = call.tables.row(dungeon.difficulties, id);
    requireOpen(call, dungeon, stage);
    require(call.player.level() >= row["lvLimit"].integer(), levelTooLow);
    const Tries tries = triesAt(call, dungeon, stage);
    require(tries.left() > 0, noChallengesLeft);
    const std::int64_t wait = call.tables.row(dungeon.pages, stage)["cd"].integer() * 60;
    // One bought try lifts the wait for the rest of the day. Without one and with a `cd` of 10, a
    // victory at second 5000 allows the next start from 5600 on.
    require(tries.bought > 0 || call.now - tries.last >= wait, heroesRest);
    beginStage(call, dungeon.name, id, row);
    call.player.part("fight")[dungeon.name].set("day", call.tables.gameDay(call.now));
}

template <const Dungeon& dungeon>
void end(Call& call) {
    const std::string id = call.text(1), stage = id.substr(0, lengthOfStageKey);
    // Read ahead of `endStage`, so the check below does not depend on what that leaves in the
    // fight's record.
    const std::int64_t day = call.player.part("fight")[dungeon.name]["day"].integer();
    if (endStage(call, dungeon.name, call.tables.row(dungeon.difficulties, id))) {
        call.did(dungeon.deed);
        // A fight that began before the turn of the day takes no try of the new one.
        if (day == call.tables.gameDay(call.now)) {
            Tries tries = triesAt(call, dungeon, stage);
            ++tries.used;
            tries.last = call.now;
            keep(call, dungeon, stage, tries);
        }
    }
    tellStages(call, dungeon);
}

// The last two characters of the stage are its number: for the trial's "DEstage_02", 3 - 1 + 2
// makes "ticket_004".
std::string ticketFor(const Dungeon& dungeon, const std::string& stage) {
    return "ticket_00" + std::to_string(dungeon.firstTicket - 1 + Value(stage.substr(stage.size() - 2)).integer());
}

template <const Dungeon& dungeon>
void buyTry(Call& call) {
    const std::string stage = call.text(0);
    requireOpen(call, dungeon, stage);
    Tries tries = triesAt(call, dungeon, stage);
    // A new day has begun since the client last heard of the stage.
    if (tries.left() > 0) return tellStages(call, dungeon);
    // Raised first, so the limit and the price are those of the try being bought: after 1 bought,
    // a limit of 2 still passes and row 2 of the prices is read.
    require(++tries.bought <= call.player.vip(stage), vipLevelTooLow);
    const Value price = call.tables.row(stage + "Buy", tries.bought);
    // One ticket pays for the try whatever its price in diamonds, but it has to be the stage's
    // own.
    if (const Value ticket = call.parameter(1)) {
        require(ticket.sameId(ticketFor(dungeon, stage)), badParameters);
        call.pay(ticket.text(), 1);
    } else {
        call.pay("diamond", price["cost"].integer());
    }
    keep(call, dungeon, stage, tries);
    tellStages(call, dungeon);
}

}  // namespace

// The dungeon is a template argument, so each instance is a plain function that takes just the
// call, as the table needs.
Family trials() {
    return {.requests = {{request::PRACTISE_RETRIEVE, retrieve<heroTrial>},
                         {request::PRACTISE_FIGHT_AWARD, begin<heroTrial>},
                         {request::PRACTISE_FIGHT_RESULT, end<heroTrial>},
                         {request::PRACTISE_BUY_TIMES, buyTry<heroTrial>},
                         {request::TIME_CAVE_RETRIEVE, retrieve<timeCave>},
                         {request::TIME_CAVE_AWARD, begin<timeCave>},
                         {request::TIME_CAVE_RESULT, end<timeCave>},
                         {request::TIME_CAVE_BUY_TIMES, buyTry<timeCave>}}};
}
