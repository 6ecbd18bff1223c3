/*
 * Holds the list of all families and is the way from the server to them. A request's name leads to
 * its handler through a map built once from that list, while `tellState` and `followUp` call the
 * hooks of those families that have one, in the order of the list. For daily work `nextDue` gives
 * the next moment and `settle` does what falls on exactly that moment.
 */
#include "server/requests/Families.h"

#include <algorithm>
#include <limits>
#include <unordered_map>

#include "server/WallClock.h"

namespace {

// Made once and kept, since `findHandler` gives out pointers into it.
const std::vector<Family>& families() {
    // One a line, so that features stay apart.
    // clang-format off
    static const std::vector<Family> all{
        logIn(),
        profile(),
        mail(),
        heroes(),
        items(),
        enchanting(),
        campaign(),
        trials(),
        prophecyPool(),
        signIns(),
        crusade(),
        tavern(),
        merchants(),
        shops(),
        bundles(),
        orders(),
        missions(),
        sharing(),
        events(),
        milestones(),
        dailyRecharges(),
        bargains(),
        eventRankings(),
        wheelsOfFortune(),
        eventDraws(),
        shopSale(),
        invitations(),
        town(),
        chat(),
        rankings(),
        arena(),
        peakArena(),
        guild(),
        guildMembers(),
        guildLife(),
        mercenaries(),
        raid(),
        raidLoot(),
        cards(),
        residents(),
    };
    // clang-format on
    return all;
}

std::int64_t timeOf(const Due& due, const Tables& tables, std::int64_t day) {
    return due.hour == newDay ? tables.beginningOf(day) : timeAt(day, due.hour);
}

}  // namespace

const RequestHandler* findHandler(std::string_view wireName) {
    static const auto handlers = [] {
        // If two families name the same request, `emplace` keeps the one listed first.
        std::unordered_map<std::string_view, const RequestHandler*> found;
        for (const Family& family : families()) {
            for (const RequestHandler& handler : family.requests) found.emplace(handler.action.wireName, &handler);
        }
        return found;
    }();
    const auto found = handlers.find(wireName);
    return found == handlers.end() ? nullptr : found->second;
}

void tellState(Call& call) {
    for (const Family& family : families()) {
        if (family.tellState) family.tellState(call);
    }
}

void followUp(Call& call) {
    for (const Family& family : families()) {
        if (family.follow) family.follow(call);
    }
}

// Without anything due the result is the largest number, a time that never comes.
std::int64_t nextDue(const Tables& tables, std::int64_t after) {
    std::int64_t next = std::numeric_limits<std::int64_t>::max();
    const std::int64_t today = wallClock(after).day;
    for (const Family& family : families()) {
        for (const Due& due : family.due) {
            const std::int64_t time = timeOf(due, tables, today);
            // Strictly later: for work at 21 o'clock, 20:59 gives today and 21:00 gives tomorrow.
            // Asking again with the moment just settled therefore moves on.
            next = std::min(next, time > after ? time : timeOf(due, tables, today + 1));
        }
    }
    return next;
}

void settle(Game& game, std::int64_t due) {
    for (const Family& family : families()) {
        // Compares for equality, so `due` has to be a moment that `nextDue` gave; one second off
        // and nothing happens.
        for (const Due& one : family.due)
            if (timeOf(one, game.tables, wallClock(due).day) == due) one.settle(game, due);
    }
}
