// What a guild is, and what its members are told of it. GuildMembers.cpp says who comes and goes, GuildLife.cpp what
// they do for each other.

#include "server/requests/Guild.h"

#include <algorithm>
#include <tuple>

#include "core/Format.h"
#include "core/Utf8.h"
#include "server/Cards.h"
#include "server/WallClock.h"
#include "server/requests/Families.h"
#include "server/requests/Raid.h"
#include "server/requests/Residents.h"

namespace {

// The log keeps its newest entries up to the first number; a player without a guild is offered no
// more than the second.
constexpr std::size_t keptLog = 100, guildsOffered = 20;

// Used both for founding a guild and for telling of one: a field added here is copied from the
// residents' data and sent to clients.
constexpr const char* shownFields[] = {"name", "icon", "notice", "typeForJoin", "levelForJoin", "typeForQueue"};

// Those of the residents, led by the strongest of them.
void foundFirstGuilds(Call& call) {
    // Runs after requests as the family's `follow`, so it has to leave quickly and do no harm when
    // repeated.
    if (!call.game.documents.look("town", "residents")) return;
    for (const auto& [id, founded] : call.game.residents["guilds"].entries()) {
        // A guild that exists is left alone; otherwise its members, notice and activity would be
        // reset with the next request.
        if (call.game.documents.look("guild", id)) continue;
        Value guild = call.game.documents.open("guild", id), members = Value::table();
        for (const char* field : shownFields) guild.set(field, founded[field]);
        guild.set("id", id);
        const std::vector<Value> residents = founded["members"].rows();
        // The last of the list becomes president, so the order of `members` in the data matters.
        for (const Value& resident : residents)
            members.set(resident.text(),
                        Value::table({{"duty", resident == residents.back() ? dutyPresident : dutyMember}}));
        guild.set("members", members);
        guild.set("activeValue", 0);
    }
}

// What anybody may see, member or not: the number of members, but not who they are, nor the log or
// the applicants.
Value shown(const Value& guild) {
    Value told = Value::table({{"id", guild["id"]}, {"activeValue", guild["activeValue"].integer()}});
    for (const char* field : shownFields) told.set(field, guild[field]);
    told.set("memberCount", guild["members"].size());
    return told;
}

// First those that would take this player, the liveliest first.
Value guildsToJoin(const Call& call) {
    const auto most = static_cast<std::size_t>(call.tables["guild_else"]["memberAmount"].integer());
    std::vector<Value> guilds;
    for (const std::string& id : guildsOf(call.game)) guilds.push_back(call.game.documents.look("guild", id));
    // False sorts before true, so closed guilds come last, before them those that ask too high a
    // level, then full ones. Among equals the larger goes first, by its negated size: an open
    // guild of 30 stands before one of 12, and a closed one of 40 after both. The id settles what
    // is left, so the order doesn't change from one request to the next.
    const auto order = [&](const Value& guild) {
        const bool isClosed = guild["typeForJoin"].integer() == 2;
        const bool isTooHigh = guild["levelForJoin"].integer() > call.player.level();
        const std::size_t members = guild["members"].size();
        return std::tuple(isClosed, isTooHigh, members >= most, -static_cast<std::int64_t>(members),
                          guild["id"].text());
    };
    std::ranges::sort(guilds, {}, order);
    Value offered = Value::table();
    for (const Value& guild : guilds)
        if (offered.size() < guildsOffered) offered.set(std::to_string(offered.size()), shown(guild));
    return offered;
}

// Residents are up and about every day, each at an hour of his own.
std::int64_t lastSeen(const Game& game, const Value& member, const std::string& id, std::int64_t now) {
    // For players it is the time that `noteVisit` wrote down.
    if (!isResident(game, Value(id))) return member["lastLogin"].integer();
    // The hour follows from the id alone, so nothing has to be stored and everybody sees the same.
    // Id 12 gives 12 * 7919 % 86400 = 8628 seconds, which is 02:23:48.
    const std::int64_t today = timeAt(wallClock(now).day, 0) + Value(id).integer() * 7919 % secondsADay;
    // Before that hour yesterday's is told, so that nobody was seen in the future.
    return today <= now ? today : today - secondsADay;
}

// Who was sent away meanwhile has nothing left of his guild.
void tellOutsider(Call& call, const Value& guilds) {
    call.info.set("league", guilds);
    // Empty tables are sent rather than nothing, to stand in place of what the client was told
    // before.
    for (const char* gone : {"leaguePlayer", "member", "applyRecord"}) call.info.set(gone, Value::table());
}

void noteVisit(Call& call) {
    if (guildOf(call).empty()) return tellOutsider(call, Value::table());
    // Written before the guild is told, so that the list of members in this reply has the new
    // time.
    ownGuild(call)["members"][call.player.id()].set("lastLogin", call.now);
    tellWholeGuild(call);
}

// An outsider gets guilds to join under "league", where a member gets his own; `isHave` says which
// of the two it is.
void getGuild(Call& call) {
    tellWholeGuild(call);
    tellRaidNews(call);
    call.info.set("isHave", guildOf(call).empty() ? 0 : 1);
}

// By its number, as players tell it each other.
void findGuild(Call& call) {
    // An unknown number is not refused; the reply just has no "league".
    if (const Value guild = call.game.documents.look("guild", call.text(0))) call.info.set("league", shown(guild));
}

void getLog(Call& call) {
    Value told = Value::table();
    // Entry "0" is the newest, as `noteInGuildLog` puts new ones in front.
    for (const Value& entry : call.game.documents.look("guild", guildOf(call))["log"].rows())
        told.set(std::to_string(told.size()), entry);
    call.info.set("leagueRecord", told);
}

void changeNotice(Call& call) {
    requireOfficer(call);
    const auto most = static_cast<std::size_t>(call.tables["guild_else"]["characterlength"].integer(80));
    // The limit counts bytes, not characters, and is applied last, to the text as it will be
    // stored.
    ownGuild(call).set("notice", cutToBytes(visibleText(call.text(0)), most));
    tellGuild(call);
}

void changeSettings(Call& call) {
    requireOfficer(call);
    const Value limits = call.tables["guild_else"];
    const std::string icon = call.text(0);
    const std::int64_t type = call.parameter(1).integer(), level = call.parameter(2).integer();
    const std::vector<Value> icons = call.tables["guild_icon"].rows();
    // All checks come before the first change, so a refused request leaves the guild as it was.
    require(std::ranges::any_of(icons, [&](const Value& row) { return row["iconID"].sameId(icon); }), unknownThing);
    require(type >= 0 && type <= 2 && level <= limits["joinMax"].integer(), badParameters);
    Value guild = ownGuild(call);
    guild.set("icon", icon);
    guild.set("typeForJoin", type);
    // A level above `joinMax` was refused, but one below `joinMin` is raised to it: with a minimum
    // of 10, asking for 3 sets 10.
    guild.set("levelForJoin", std::max(level, limits["joinMin"].integer()));
    tellGuild(call);
}

}  // namespace

// A card can still name a guild that is gone. Such a player counts as having none, and callers
// need only test for the empty string.
std::string guildOf(Game& game, std::string_view player) {
    const std::string guild = game.documents.look("card", player)["guild"].text();
    return game.documents.look("guild", guild) ? guild : std::string();
}

std::vector<std::string> guildsOf(Game& game) {
    std::vector<std::string> ids = game.documents.keysBefore("guild", ":");
    std::erase_if(ids, [&](const std::string& id) { return !game.documents.look("guild", id); });
    return ids;
}

// The ids are copied, so a caller can go through the list while he changes the guild.
std::vector<std::string> membersOf(Game& game, std::string_view guild) {
    std::vector<std::string> ids;
    game.documents.look("guild", guild)["members"].eachEntry(
        [&](std::string_view id, const Value&) { ids.emplace_back(id); });
    return ids;
}

GuildDuty dutyIn(const Value& guild, std::string_view player) { return dutyOf(guild["members"][player]); }

std::vector<std::string> residentsOf(Game& game, std::string_view guild) {
    std::vector<std::string> ids = membersOf(game, guild);
    std::erase_if(ids, [&](const std::string& id) { return !isResident(game, Value(id)); });
    // Sorted as numbers; as text, "10" would come before "9".
    std::ranges::sort(ids, {}, [](const std::string& id) { return Value(id).integer(); });
    return ids;
}

// Empty when no member has that duty.
std::string presidentOf(Game& game, std::string_view guild) {
    const Value record = game.documents.look("guild", guild);
    const std::vector<std::string> members = membersOf(game, guild);
    const auto leader =
        std::ranges::find(members, dutyPresident, [&](const std::string& id) { return dutyIn(record, id); });
    return leader == members.end() ? std::string() : *leader;
}

// Opens the record for changes; what only reads uses `look` instead.
Value ownGuild(Call& call) {
    const std::string guild = guildOf(call);
    require(!guild.empty(), notInGuild);
    return call.game.documents.open("guild", guild);
}

void requireOfficer(const Call& call) {
    const std::string guild = guildOf(call);
    require(!guild.empty(), notInGuild);
    // Duties are ordered by rank with the higher ones first, so whatever is below `dutyMember` is
    // an officer.
    require(dutyIn(call.game.documents.look("guild", guild), call.player.id()) < dutyMember, officersOnly);
}

void requireMember(Call& call, std::string_view player) {
    if (ownGuild(call)["members"].has(player)) return;
    // Has to come before the refusal, which takes the fresh list out of the reply. That way the
    // client loses the one who left together with the error.
    tellMembers(call);
    throw Refused{memberGone, Value::table({{"member", call.info["member"]}})};
}

// --- what members are told

void tellGuild(Call& call) { call.info.set("league", shown(call.game.documents.look("guild", guildOf(call)))); }

// Call it after everything was gained and paid, because `goldRaid` is told as it was before. Who
// had 40, gained 20 and paid 10 now has 50; told is 50 + 10 - 20 = 40, and the client's own sum
// comes to 50 again.
void tellMembership(Call& call) {
    const Value own = call.game.documents.look("guild", guildOf(call))["members"][call.player.id()];
    // Clients add and take off what the same reply says was gained and paid.
    const std::int64_t coins = call.player.amount("goldRaid") + call.info["pay"]["goldRaid"].integer() -
                               call.info["gain"]["goldRaid"].integer();
    const Value bows = call.player.daily()["bows"];
    Value targets = Value::list();
    for (const Value& target : bows.rows()) targets.append(target);
    Value told = Value::table({{"duty", own["duty"]},
                               {"goldRaid", coins},
                               {"worship", Value::table({{"count", bows.size()}, {"targets", targets}})},
                               {"everyActivityValue", own["days"].isTable() ? own["days"] : Value::table()}});
    // Left out when there is nothing to collect.
    if (own["gold"].integer() > 0)
        told.set("worshiped", Value::table({{"rewards", Value::table({{"gold", own["gold"]}})}}));
    call.info.set("leaguePlayer", told);
}

void tellMembers(Call& call) {
    Value told = Value::table();
    for (const auto& [id, member] : call.game.documents.look("guild", guildOf(call))["members"].entries()) {
        Value person = personOf(call.game, id);
        person.set("duty", member["duty"]);
        person.set("lastLoingTime", lastSeen(call.game, member, id, call.now));
        if (member["days"]) person.set("everyActivityValue", member["days"]);
        told.set(id, person);
    }
    call.info.set("member", told);
}

void tellApplicants(Call& call) {
    const Value guild = call.game.documents.look("guild", guildOf(call));
    // Stays empty for ordinary members and is sent all the same, so that someone who lost his
    // office keeps no old list.
    Value told = Value::table();
    // Only officers can answer them.
    if (dutyIn(guild, call.player.id()) < dutyMember)
        for (const auto& [id, time] : guild["applicants"].entries()) told.set(id, personOf(call.game, id));
    call.info.set("applyRecord", told);
}

// Differs from `tellWholeGuild` only for outsiders: they get an empty "league", without the work
// of sorting guilds to join.
void tellGuildNews(Call& call) { guildOf(call).empty() ? tellOutsider(call, Value::table()) : tellWholeGuild(call); }

void tellWholeGuild(Call& call) {
    if (guildOf(call).empty()) return tellOutsider(call, guildsToJoin(call));
    tellGuild(call);
    tellMembership(call);
    tellMembers(call);
    tellApplicants(call);
}

std::string dateOf(std::int64_t now) {
    const std::time_t stamp = now;
    std::tm local{};
    // Takes the server's time zone and writes into a buffer of its own, as `localtime_r` does.
    // Years count from 1900 and months from 0, so 124, 2, 5 becomes "2024-03-05".
    localtime_r(&stamp, &local);
    return formatText("%04d-%02d-%02d", local.tm_year + 1900, local.tm_mon + 1, local.tm_mday);
}

// All or nothing: with 100 points, spending 30 leaves 70 and gives true; with 20 the record stays
// as it is and the result is false. Spending down to exactly 0 is allowed. Callers must look at
// the result before they grant anything.
bool spendActivity(Game& game, std::string_view guild, std::int64_t points) {
    Value record = game.documents.open("guild", guild);
    const std::int64_t left = record["activeValue"].integer() - points;
    if (left >= 0) record.set("activeValue", left);
    return left >= 0;
}

void noteInGuildLog(Game& game, std::string_view guild, const char* action, const std::vector<std::string>& parameters,
                    std::int64_t now) {
    Value record = game.documents.open("guild", guild), params = Value::table();
    for (const std::string& parameter : parameters) params.set(std::to_string(params.size()), parameter);
    std::vector<Value> log = record["log"].rows();
    // New entries go in front, so the cut below drops the oldest.
    log.insert(log.begin(), Value::table({{"timestamp", now}, {"action", action}, {"params", params}}));
    if (log.size() > keptLog) log.resize(keptLog);
    record.set("log", Value::list(std::move(log)));
}

Family guild() {
    return {.requests = {{request::GUILD_GET_LEAGUE_INFO, getGuild},
                         {request::GUILD_QUERY_LEAGUE_BYID, findGuild},
                         {request::GUILD_GET_RECORD, getLog},
                         {request::GUILD_UPDATE_NOTICE, changeNotice},
                         {request::GUILD_UPDATE_SETTING, changeSettings}},
            .tellState = noteVisit,
            .follow = foundFirstGuilds};
}
