// The warehouse of a guild's raid: members stand in line for what they would like, officers hand out, and at noon the
// first in each line are served.

#include <algorithm>

#include "server/Cards.h"
#include "server/Fights.h"
#include "server/WallClock.h"
#include "server/requests/Families.h"
#include "server/requests/Guild.h"
#include "server/requests/Mail.h"
#include "server/requests/Raid.h"
#include "server/requests/Residents.h"

namespace {

// Used both for the task that serves and for the countdown shown to clients, so the two cannot
// drift apart.
constexpr int servingHour = 12;
constexpr std::size_t keptLog = 50;

bool isIn(const Value& one, const Value& player, const std::string& item) {
    return one["player"].sameId(player) && one["item"].sameId(item);
}

// Residents let players go first.
void joinQueue(Game& game, Value raid, const Value& player, const std::string& item) {
    std::vector<Value> queue = raid["queue"].rows();
    // A player goes in front of the first resident but behind the players already there: from
    // player A, resident R, a new player B makes A, B, R. A resident goes to the very end.
    const auto place = isResident(game, player) ? queue.end() : std::ranges::find_if(queue, [&](const Value& one) {
        return isResident(game, one["player"]);
    });
    queue.insert(place, Value::table({{"player", player}, {"item", item}}));
    raid.set("queue", Value::list(std::move(queue)));
}

// `by` is the officer who chose, absent when it was the queue's turn. Who waits for something else waits on.
void handOut(Game& game, Value raid, const std::string& item, const Value& player, const Value& by, std::int64_t now) {
    // The stock is changed through this value and not set back into `raid`, whereas the queue and
    // the log are edited as vectors and must be stored again.
    Value stock = raid["stock"];
    const std::int64_t left = stock[item].integer() - 1;
    require(left >= 0, notEnoughItems);
    // The last piece leaves an empty value rather than a zero; serve reads that as none left.
    stock.set(item, left > 0 ? Value(left) : Value());
    sendMail(game, player.text(), "raidLoot", Value::table({{item, 1}}), now);
    const std::vector<Value> queue = raid["queue"].rows();
    // leaveQueue strikes out whatever the player waits for, so it is called only if he waits for
    // this very item.
    if (std::ranges::any_of(queue, [&](const Value& one) { return isIn(one, player, item); })) leaveQueue(raid, player);

    std::vector<Value> log = raid["log"].rows();
    log.insert(log.begin(), Value::table({{"item", item}, {"to", player}, {"time", now}, {"by", by}}));
    if (log.size() > keptLog) log.resize(keptLog);
    raid.set("log", Value::list(std::move(log)));
}

// One pass in the order of the queue. With two pieces and three members waiting for the same item,
// the first two are served and the third keeps his place for the next noon.
void serve(Game& game, const std::string& guild, std::int64_t now) {
    const Value raid = game.documents.open("raid", guild);
    for (const Value& one : raid["queue"].rows()) {
        const std::string item = one["item"].text();
        // Goes on instead of stopping, since those further back may wait for another item that is
        // still there. Without this check handOut would refuse.
        if (raid["stock"][item].integer() == 0) continue;
        // The empty `by` is what tellLog later shows as type 0, without a sender.
        handOut(game, raid, item, one["player"], {}, now);
    }
}

void serveAll(Game& game, std::int64_t at) {
    for (const std::string& guild : guildsOf(game)) {
        if (game.documents.look("raid", guild)["stock"].size() > 0) serve(game, guild, at);
    }
}

// In the morning a resident asks for each thing that nobody has asked for.
void askAsResidents(Game& game, std::int64_t) {
    // Residents are shuffled and each takes at most one item, so a guild with three residents and
    // five unclaimed items leaves two without a request.
    for (const std::string& guild : guildsOf(game)) {
        if (game.documents.look("raid", guild)["stock"].empty()) continue;
        const Value raid = game.documents.open("raid", guild);
        std::vector<std::string> residents = residentsOf(game, guild);
        std::ranges::shuffle(residents, game.random);
        for (const auto& [item, count] : raid["stock"].entries()) {
            // Read again for each item, because joinQueue has stored a longer queue since the last
            // round.
            const std::vector<Value> queue = raid["queue"].rows();
            if (residents.empty()) break;
            if (std::ranges::any_of(queue, [&](const Value& one) { return one["item"].sameId(item); })) continue;
            // joinQueue does not look for an older entry, so it has to go first to keep one place
            // per member.
            leaveQueue(raid, residents.back());
            joinQueue(game, raid, residents.back(), item);
            residents.pop_back();
        }
    }
}

// --- what clients know

std::int64_t secondsToServing(std::int64_t now) {
    // At 11:00 this gives 3600. At noon sharp `noon` is no longer later than `now`, so the count
    // already runs to the next day's serving.
    const std::int64_t today = wallClock(now).day, noon = timeAt(today, servingHour);
    return (noon > now ? noon : timeAt(today + 1, servingHour)) - now;
}

void tellLog(Call& call) {
    Value told = Value::table();
    for (const Value& one : raidOf(call)["log"].rows()) {
        // Type 1 means that an officer chose, and only then is there a `sendName`. The keys count
        // up from "0", which keeps the log's order, the newest first.
        Value entry = Value::table({{"itemId", one["item"]},
                                    {"recivedName", personOf(call.game, one["to"].text())["name"]},
                                    {"recivedTime", one["time"]},
                                    {"type", one["by"] ? 1 : 0}});
        if (one["by"]) entry.set("sendName", personOf(call.game, one["by"].text())["name"]);
        told.set(std::to_string(told.size()), entry);
    }
    tellRaid(call, "distributeLog", told);
}

// --- what members ask for

bool isLoot(const Tables& tables, const std::string& item) {
    // Looks through the loot of every chapter and not at the stock, so a member can queue for a
    // piece before the guild has won it.
    for (const auto& [id, chapter] : tables["raid_page"].entries()) {
        const std::vector<Value> loot = chapter["lootextra"].rows();
        if (std::ranges::any_of(loot, [&](const Value& one) { return one.sameId(item); })) return true;
    }
    return false;
}

// In the place of what he stood in line for before.
void apply(Call& call) {
    const std::string item = call.text(0);
    const Value raid = raidOf(call), player = call.player.id();
    require(isLoot(call.tables, item), unknownThing);
    const std::vector<Value> queue = raid["queue"].rows();
    // Who asks again for the same item keeps his place; leaving and joining anew would put him
    // behind the other players.
    if (std::ranges::none_of(queue, [&](const Value& one) { return isIn(one, player, item); })) {
        leaveQueue(raid, player);
        joinQueue(call.game, raid, player, item);
    }
    tellWarehouse(call);
}

void cancel(Call& call) {
    leaveQueue(raidOf(call), call.player.id());
    tellWarehouse(call);
}

// [[members], item]: one piece to each.
void send(Call& call) {
    requireOfficer(call);
    const std::string item = call.text(1);
    const Value raid = raidOf(call);
    std::vector<std::string> served;
    for (const Value& id : call.parameter(0).rows()) {
        const std::string member = Call::asText(id);
        requireMember(call, member);
        // A member named twice is refused, as each gets one piece. The stock is checked in
        // handOut, member by member, because every call takes one away.
        require(std::ranges::count(served, member) == 0, unknownThing);
        served.push_back(member);
        handOut(call.game, raid, item, member, call.player.id(), call.now);
    }
    require(!served.empty(), badParameters);
    tellWarehouse(call);
    tellLog(call);
}

}  // namespace

// Harmless for somebody who is not waiting: the queue is stored as it was.
void leaveQueue(Value raid, const Value& player) {
    std::vector<Value> queue = raid["queue"].rows();
    std::erase_if(queue, [&](const Value& one) { return one["player"].sameId(player); });
    raid.set("queue", Value::list(std::move(queue)));
}

void tellWarehouse(Call& call) {
    const Value raid = raidOf(call);
    Value proposers = Value::table();
    for (const Value& one : raid["queue"].rows())
        proposers.set(std::to_string(proposers.size()),
                      Value::table({{"player", personOf(call.game, one["player"].text())},
                                    {"applyItem", Value::table({{"applyItemId", one["item"]}})}}));
    tellRaid(call, "wareHouse",
             Value::table({{"items", listed(raid["stock"])},
                           {"proposers", proposers},
                           {"timedfference", secondsToServing(call.now)}}));
}

void addToStock(Value raid, const Value& pieces) {
    // The table must exist before it is taken out below, or the counts would not end up in the
    // raid's record.
    if (!raid["stock"]) raid.set("stock", Value::table());
    Value stock = raid["stock"];
    for (const auto& [id, count] : pieces.entries()) stock.set(id, stock[id].integer() + count.integer());
}

// Residents put in their requests when the day begins, so they are already in line when the queue
// is served at noon, behind the players.
Family raidLoot() {
    return {.requests = {{request::LEAGUE_GET_WAREHOUSE, tellWarehouse},
                         {request::LEAGUE_APPLY_ITEM, apply},
                         {request::LEAGUE_CANCEL_APPLY, cancel},
                         {request::LEAGUE_SEND_ITEM, send},
                         {request::LEAGUE_GET_DISTRIBUTE_LOG, tellLog}},
            .due = {{newDay, askAsResidents}, {servingHour, serveAll}}};
}
