// What members do for each other day by day: whoever fights gathers activity points, and who bows to a stronger member
// brings both of them something.

#include <algorithm>

#include "server/Cards.h"
#include "server/WallClock.h"
#include "server/requests/Families.h"
#include "server/requests/Guild.h"
#include "server/requests/Residents.h"

namespace {

// Turns what guild members do into activity points and into gold for whoever they bow to. Stamina
// spent by a request reaches gather through countActivity, and residents get their points through
// liveOn on a new day. A bow leaves gold in the member record of the one bowed to, where it waits
// until collect pays it out. Daily points, the guild's total for today and this gold all live in
// the guild's record.
constexpr std::size_t keptDays = 7;

// --- activity: a point for each stamina, up to what a member and the whole guild may gather in a day

void gather(Game& game, const std::string& guild, const std::string& player, std::int64_t points, std::int64_t now) {
    const Value limits = game.tables["guild_else"];
    Value record = game.documents.open("guild", guild), member = record["members"][player];
    if (!member["days"]) member.set("days", Value::table());
    // The guild's counter starts again at zero as soon as the stored date differs from the date of
    // `now`.
    if (!record["today"] || record["today"]["date"].text() != dateOf(now))
        record.set("today", Value::table({{"date", dateOf(now)}, {"points", 0}}));
    Value days = member["days"], today = record["today"];
    const std::int64_t own = days[dateOf(now)].integer();
    // The smallest of three counts. If a member may gather 120 and has 100, and the guild is 10
    // short of its own limit, 30 points shrink to 10. At a limit the result is zero or less, and
    // nothing more is written.
    points = std::min(
        {points, limits["activePerson"].integer() - own, limits["active"].integer() - today["points"].integer()});
    if (points <= 0) return;
    days.set(dateOf(now), own + points);
    // Keys are dates: the first ones are the oldest.
    std::vector<std::string> dates;
    for (const auto& [date, gathered] : days.entries()) dates.push_back(date);
    std::ranges::sort(dates);
    // Adding to i instead of subtracting from the size keeps the unsigned numbers from wrapping
    // while there are fewer than seven dates. With eight dates only the first is erased.
    for (std::size_t i = 0; i + keptDays < dates.size(); ++i) days.erase(dates[i]);
    today.set("points", today["points"].integer() + points);
    record.set("activeValue", record["activeValue"].integer() + points);
}

void countActivity(Call& call) {
    const std::int64_t spent = call.info["pay"]["strength"].integer();
    const std::string guild = guildOf(call);
    if (spent > 0 && !guild.empty()) gather(call.game, guild, call.player.id(), spent, call.now);
}

// --- bows

void addGold(Value member, const Value& option) {
    member.set("gold", member["gold"].integer() + option["income"]["gold"].integer());
}

void bow(Call& call, const char* row) {
    const std::string to = call.text(0);
    Value guild = ownGuild(call), daily = call.player.daily();
    requireMember(call, to);
    require(to != call.player.id(), unknownThing);
    // An equal level is refused as well.
    require(personOf(call.game, to)["level"].integer() > call.player.level(), bowsOnlyToStronger);
    require(!daily["bows"].has(to), bowedToday);
    // Each member bowed to today is one entry, so the size is the number of bows used.
    require(static_cast<std::int64_t>(daily["bows"].size()) < call.player.vip("worship"), bowsUsedUp);
    require(call.player.amount("strength") <= staminaCeiling, staminaFull);
    const Value option = call.tables.row("guild_worship", row);
    // The cost decides whether the VIP right is needed, not the number of the row.
    require(!option["cost"].has("diamond") || call.player.vip("luxuryWorship") != 0, levelTooLow);
    call.pay(option["cost"]);
    call.gain(option["gain"]);
    if (!daily["bows"]) daily.set("bows", Value::table());
    daily["bows"].set(to, to);
    addGold(guild["members"][to], option);
    call.did("worship");
    tellMembership(call);
}

void bowFree(Call& call) { bow(call, "1"); }
void bowForGold(Call& call) { bow(call, "2"); }
void bowForDiamonds(Call& call) { bow(call, "3"); }

void collect(Call& call) {
    Value member = ownGuild(call)["members"][call.player.id()];
    const std::int64_t gold = member["gold"].integer();
    require(gold > 0, unknownThing);
    // Erased before it is paid, so asking again finds nothing and is refused.
    member.erase("gold");
    call.gain("gold", gold);
    tellMembership(call);
}

// --- the residents' share

void liveOn(Game& game, std::int64_t day) {
    for (const std::string& guild : guildsOf(game)) {
        const std::vector<std::string> members = membersOf(game, guild);
        for (const std::string& id : members) {
            // The id fixes the amount, from 20 to 100: resident 13 gets 20 + 3 * 20 = 80 points.
            // They count for the second before `day`, so that they fall on the day that has just
            // ended.
            if (!isResident(game, Value(id))) continue;
            // Some do more than others.
            gather(game, guild, id, 20 + Value(id).integer() % 5 * 20, day - 1);
        }
        for (const std::string& id : members) {
            if (isResident(game, Value(id))) continue;
            const std::int64_t level = personOf(game, id)["level"].integer();
            // One weaker resident is enough, and more of them bring no more: a player gets the
            // gold of a single free bow.
            const bool isAdmired = std::ranges::any_of(members, [&](const std::string& other) {
                return isResident(game, Value(other)) && personOf(game, other)["level"].integer() < level;
            });
            if (isAdmired)
                addGold(game.documents.open("guild", guild)["members"][id], game.tables["guild_worship"]["1"]);
        }
    }
}

}  // namespace

Family guildLife() {
    return {.requests = {{request::GUILD_FREE_WORSHIP, bowFree},
                         {request::GUILD_GOLD_WORSHIP, bowForGold},
                         {request::GUILD_DIAMOND_WORSHIP, bowForDiamonds},
                         {request::GUILD_GET_WORSHIP_REWARD, collect}},
            .follow = countActivity,
            .due = {{newDay, liveOn}}};
}
