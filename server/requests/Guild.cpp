#include "server/requests/Guild.h"

#include <algorithm>

#include "server/Cards.h"
#include "server/requests/Families.h"

namespace {

constexpr std::size_t keptLog = 100;

Duty dutyOf(const Value& guild, std::string_view player) {
    return static_cast<Duty>(guild["members"][player]["duty"].whole(ordinaryMember));
}

Value shownGuild(Game& game, const std::string& id) {
    const Value guild = game.documents.look("guild", id);
    Value shown = Value::table({{"memberCount", guild["members"].size()}});
    for (const char* field : {"id", "name", "icon", "notice", "typeForJoin", "levelForJoin", "activeValue"})
        shown.set(field, guild[field]);
    return shown;
}

// Who belongs to none is told which there are.
void tellAll(Call& call) {
    const std::string own = guildOf(call);
    call.info.set("isHave", own.empty() ? 0 : 1);
    if (own.empty()) {
        Value guilds = Value::table();
        for (const std::string& id : guildsOf(call.game))
            guilds.set(std::to_string(guilds.size()), shownGuild(call.game, id));
        return call.info.set("league", guilds);
    }
    const Value guild = call.game.documents.look("guild", own);
    Value members = Value::table();
    for (const std::string& id : membersOf(call.game, own)) {
        Value member = personOf(call.game, id);
        member.set("duty", dutyOf(guild, id));
        members.set(std::to_string(members.size()), member);
    }
    call.info.set("leaguePlayer", Value::table({{"duty", dutyOf(guild, call.player.id())},
                                                {"goldRaid", call.player.amount("goldRaid")}}));
    tellGuild(call);
    call.info.set("member", members);
}

// Those of the residents, led by the strongest of them.
void foundFirstGuilds(Call& call) {
    if (!call.game.documents.look("town", "residents")) return;
    for (const auto& [id, founded] : call.game.residents["guilds"].entries()) {
        if (call.game.documents.look("guild", id)) continue;
        Value guild = call.game.documents.open("guild", id), members = Value::table();
        for (const char* field : {"id", "name", "notice", "icon", "typeForJoin", "levelForJoin"})
            guild.set(field, founded[field]);
        const std::vector<Value> residents = founded["members"].rows();
        for (const Value& resident : residents)
            members.set(resident.text(),
                        Value::table({{"duty", resident == residents.back() ? president : ordinaryMember}}));
        guild.set("members", members);
        guild.set("activeValue", 0);
    }
}

}  // namespace

std::string guildOf(Game& game, std::string_view player) { return game.documents.look("card", player)["guild"].text(); }

std::vector<std::string> guildsOf(Game& game) { return game.documents.keysBefore("guild", ":"); }

std::vector<std::string> membersOf(Game& game, std::string_view guild) {
    std::vector<std::string> ids;
    game.documents.look("guild", guild)["members"].eachEntry(
        [&](std::string_view id, const Value&) { ids.emplace_back(id); });
    return ids;
}

std::string presidentOf(Game& game, std::string_view guild) {
    const Value record = game.documents.look("guild", guild);
    const std::vector<std::string> members = membersOf(game, guild);
    const auto leader =
        std::ranges::find(members, president, [&](const std::string& id) { return dutyOf(record, id); });
    return leader == members.end() ? std::string() : *leader;
}

void requireOfficer(const Call& call) {
    const std::string guild = guildOf(call);
    require(!guild.empty(), notInGuild);
    require(dutyOf(call.game.documents.look("guild", guild), call.player.id()) < ordinaryMember, officersOnly);
}

void tellGuild(Call& call) { call.info.set("league", shownGuild(call.game, guildOf(call))); }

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
    log.insert(log.begin(), Value::table({{"timestamp", now}, {"action", action}, {"params", params}}));
    if (log.size() > keptLog) log.resize(keptLog);
    record.set("log", Value::list(std::move(log)));
}

Family guild() { return {.requests = {{request::GUILD_GET_LEAGUE_INFO, tellAll}}, .follow = foundFirstGuilds}; }
