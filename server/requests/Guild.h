#pragma once
// The guilds, records `guild` / id:
//
//     name, icon, notice, typeForJoin, levelForJoin, typeForQueue, activeValue
//     members      {player id: {duty, since, days {date: activity points}, gold (of those who bowed),
//                  lent {hero id: pay}}}
//     applicants   {player id: when}
//     log          [{timestamp, action, params}], the newest first
//
// On everybody's card stands which guild he is in.

#include <string>
#include <vector>

#include "app/data/GuildDuty.h"
#include "server/Call.h"

// Empty without one.
std::string guildOf(Game& game, std::string_view player);
inline std::string guildOf(const Call& call) { return guildOf(call.game, call.player.id()); }
std::vector<std::string> guildsOf(Game& game);
std::vector<std::string> membersOf(Game& game, std::string_view guild);
// Those members who are people of the server's own, the strongest last.
std::vector<std::string> residentsOf(Game& game, std::string_view guild);
std::string presidentOf(Game& game, std::string_view guild);
GuildDuty dutyIn(const Value& guild, std::string_view player);
// Guilds and cards of different days may disagree about who is where. Then a card counts, if its guild still exists.
void reuniteGuilds(Game& game, std::int64_t now);

// The asker's, to be changed. Refuses players without one.
Value ownGuild(Call& call);
// Refuses ordinary members, and players without a guild.
void requireOfficer(const Call& call);
// Refuses what is meant for somebody who is in the asker's guild no more, and tells who still is.
void requireMember(Call& call, std::string_view player);

// What the asker's guild is now.
void tellGuild(Call& call);
// His own part in it: duty, coins, bows, activity.
void tellMembership(Call& call);
void tellMembers(Call& call);
void tellApplicants(Call& call);
// What others may have changed while the player was elsewhere: whether he has a guild, his duty, who applies.
void tellGuildNews(Call& call);
// All of it; to whoever has no guild, those that he could join.
void tellWholeGuild(Call& call);

// "2026-12-23", as clients count activity.
std::string dateOf(std::int64_t now);
// The points that members have gathered by what they do. False when there are too few.
bool spendActivity(Game& game, std::string_view guild, std::int64_t points);

// `action` is a row of "guild_diary", whose template takes the parameters.
void noteInGuildLog(Game& game, std::string_view guild, const char* action, const std::vector<std::string>& parameters,
                    std::int64_t now);
