// Who comes to a guild, who leads it, and who leaves.

#include <algorithm>

#include "core/Utf8.h"
#include "server/Cards.h"
#include "server/WallClock.h"
#include "server/requests/Families.h"
#include "server/requests/Guild.h"
#include "server/requests/Mail.h"
#include "server/requests/Mercenaries.h"
#include "server/requests/Profile.h"
#include "server/requests/Raid.h"
#include "server/requests/Residents.h"

namespace {

// Moves players and residents into guilds, between duties and out again. Membership is kept twice,
// in the guild's `members` and as `guild` on the card, and an application likewise in `applicants`
// and `applied`; admit, withdraw and dismiss change both sides together. Requests check first and
// then use these helpers, and so do the residents' daily steps. A guild that loses its last member
// is closed, and one that loses its president gets a successor. reuniteGuilds repairs records
// whose two sides disagree.
constexpr std::size_t longestName = 14;
constexpr std::int64_t waitWhenSentAway = 3600, waitAfterLeaving = 2 * secondsADay;
// How long a resident takes to read an application, and to trust somebody.
constexpr std::int64_t secondsToAnswer = 60, daysToBecomeElder = 3;

std::string nameOf(Game& game, std::string_view player) { return personOf(game, player)["name"].text(); }

std::size_t mostMembers(const Game& game) {
    return static_cast<std::size_t>(game.tables["guild_else"]["memberAmount"].integer());
}

// --- coming

void withdraw(Game& game, const std::string& player) {
    // The card tells which guild holds the application, so one player has at most one open at a
    // time.
    const std::string applied = game.documents.look("card", player)["applied"].text();
    if (applied.empty()) return;
    // Looked up first, because opening a guild that is gone would begin a new record under its
    // number.
    if (game.documents.look("guild", applied)) game.documents.open("guild", applied)["applicants"].erase(player);
    game.documents.open("card", player).erase("applied");
}

void admit(Game& game, const std::string& guild, const std::string& player, GuildDuty duty, std::int64_t now) {
    // Whoever joins gives up his application, even one to another guild, so that nobody else can
    // still admit him. Checking for room and for the right to join is up to the callers.
    withdraw(game, player);
    Value record = game.documents.open("guild", guild), card = game.documents.open("card", player);
    if (!record["members"]) record.set("members", Value::table());
    record["members"].set(player, Value::table({{"duty", duty}, {"since", now}, {"lastLogin", now}}));
    card.set("guild", guild);
    noteInGuildLog(game, guild, duty == dutyPresident ? "found" : "join", {nameOf(game, player)}, now);
}

// After one guild players rest before they join the next.
void requireFree(const Call& call) {
    require(call.player.hasOpened("union"), levelTooLow);
    require(guildOf(call).empty(), inGuildAlready);
    const Value left = call.game.documents.look("card", call.player.id())["left"];
    if (!left) return;
    const bool wasSentAway = left["sentAway"].flag();
    // Somebody sent away at 1000 is refused until 4600, since 3600 seconds must have passed in
    // full. After leaving by himself it would be 172800 seconds. A time that lies ahead of the
    // clock does not hold him back.
    const std::int64_t wait = wasSentAway ? waitWhenSentAway : waitAfterLeaving, since = left["at"].integer();
    if (since <= call.now && call.now - since < wait)
        throw Refused{wasSentAway ? leftGuildWithinTheHour : leftGuildWithinTwoDays, since};
}

std::string freeNumber(Call& call) {
    std::string number;
    // Draws again until no guild has the number, as it becomes the key of the new record.
    do number = std::to_string(10000 + call.anyOf(90000));
    while (call.game.documents.holds("guild", number));
    return number;
}

void found(Call& call) {
    requireFree(call);
    const std::string name = visibleText(call.text(0)), icon = call.text(1);
    require(!name.empty(), nameEmpty);
    require(countColumns(name) <= longestName, nameTooLong);
    // Compared in lower case, so that names which differ only in capitals count as the same.
    for (const std::string& other : guildsOf(call.game))
        require(lowered(call.game.documents.look("guild", other)["name"].text()) != lowered(name), nameTaken);
    const std::vector<Value> icons = call.tables["guild_icon"].rows();
    require(std::ranges::any_of(icons, [&](const Value& row) { return row["iconID"].sameId(icon); }), unknownThing);
    // Paid after all checks on name and icon, so a refusal there costs nothing.
    call.pay(call.tables["guild_else"]["guildBuild"]);

    const std::string id = freeNumber(call);
    Value guild = call.game.documents.open("guild", id);
    for (const auto& [field, value] : Value::table({{"id", id},
                                                    {"name", name},
                                                    {"icon", icon},
                                                    {"notice", ""},
                                                    {"typeForJoin", 0},
                                                    {"levelForJoin", call.tables["guild_else"]["joinMin"]},
                                                    {"typeForQueue", 0},
                                                    {"activeValue", 0}})
                                          .entries())
        guild.set(field, value);
    // The founder comes in like everybody else, only with another duty. This also creates the
    // member table, which the fields above leave out.
    admit(call.game, id, call.player.id(), dutyPresident, call.now);
    tellWholeGuild(call);
}

void apply(Call& call) {
    requireFree(call);
    const std::string id = call.text(0), own = call.player.id();
    const Value guild = call.game.documents.look("guild", id);
    require(guild.present(), unknownThing);
    require(call.player.level() >= guild["levelForJoin"].integer(), levelTooLow);
    // A full guild takes no applications either, not only no members.
    require(guild["members"].size() < mostMembers(call.game), guildFull);
    require(guild["typeForJoin"].integer() != 2, guildClosed);
    // With 0 the player is in at once, 2 was refused above, and with anything else he waits as an
    // applicant.
    if (guild["typeForJoin"].integer() == 0) {
        admit(call.game, id, own, dutyMember, call.now);
        return tellWholeGuild(call);
    }
    // The former application has to go first, because `applied` on the card holds just one guild
    // and is overwritten below.
    withdraw(call.game, own);
    Value record = call.game.documents.open("guild", id);
    if (!record["applicants"]) record.set("applicants", Value::table());
    record["applicants"].set(own, call.now);
    call.game.documents.open("card", own).set("applied", id);
}

// The id in [[id]].
std::string applicantOf(const Call& call) { return Call::asText(call.parameter(0).at(0)); }

void agree(Call& call) {
    requireOfficer(call);
    const std::string id = applicantOf(call), guild = guildOf(call);
    const Value record = ownGuild(call);
    // He may have joined elsewhere or applied to another guild since the officer last saw the
    // list.
    require(record["applicants"].has(id), applicantGone);
    // Checked again, since places may have been filled after he applied.
    require(record["members"].size() < mostMembers(call.game), guildFull);
    admit(call.game, guild, id, dutyMember, call.now);
    tellMembers(call);
    tellApplicants(call);
}

void refuse(Call& call) {
    requireOfficer(call);
    const std::string id = applicantOf(call);
    // withdraw follows the card, not the officer's guild. Without this condition an officer could
    // cancel an application to some other guild.
    if (ownGuild(call)["applicants"].has(id)) withdraw(call.game, id);
    tellApplicants(call);
}

// --- leading

void setDuty(Call& call) {
    const std::string id = call.text(0), own = call.player.id();
    const auto duty = static_cast<GuildDuty>(call.parameter(1).integer());
    Value guild = ownGuild(call);
    // Has to come before the duties are compared, as the other one may have left meanwhile.
    requireMember(call, id);
    require(id != own, unknownThing);
    const GuildDuty mine = dutyIn(guild, own), theirs = dutyIn(guild, id);
    // Elders may only make others elders.
    require(mine == dutyPresident || (mine == dutyElder && theirs == dutyMember && duty == dutyElder), officersOnly);
    // The number comes from the client and was cast unchecked. Duties are ordered, the president
    // lowest and ordinary members highest, so two comparisons cover the range.
    require(duty >= dutyPresident && duty <= dutyMember, badParameters);
    guild["members"][id].set("duty", duty);
    // Only a president gets this far with that duty. He becomes an ordinary member, which leaves
    // the guild with one president.
    if (duty == dutyPresident) guild["members"][own].set("duty", dutyMember);
    const std::string name = nameOf(call.game, id);
    if (duty == dutyPresident) noteInGuildLog(call.game, guildOf(call), "leader", {name}, call.now);
    if (duty == dutyElder)
        noteInGuildLog(call.game, guildOf(call), "appoint", {nameOf(call.game, own), name}, call.now);
    if (duty == dutyMember) noteInGuildLog(call.game, guildOf(call), "dismiss", {name}, call.now);
    tellMembers(call);
    tellMembership(call);
    tellApplicants(call);
}

// The next one in duty, then who has been there the longest.
void appointSuccessor(Game& game, const std::string& guild, std::int64_t now) {
    Value members = game.documents.open("guild", guild)["members"];
    // Kept in a variable because the iterator found below points into it. There must be at least
    // one member; both callers close an empty guild instead.
    const auto all = members.entries();
    // Pairs compare by duty first and by time second. An elder since 500 comes before a member
    // since 100, and of two elders since 300 and 500 the first is chosen. Who has no duty noted
    // counts as an ordinary member.
    const auto next = std::ranges::min_element(all, {}, [](const auto& one) {
        return std::pair(one.second["duty"].integer(dutyMember), one.second["since"].integer());
    });
    members[next->first].set("duty", dutyPresident);
    noteInGuildLog(game, guild, "leader", {nameOf(game, next->first)}, now);
}

// --- leaving

void close(Game& game, const std::string& guild) {
    // Goes through a copy, because withdraw erases from the very table that is being read. It also
    // frees the applicants' cards, which would otherwise keep naming a guild that is gone.
    for (const auto& [id, time] : game.documents.look("guild", guild)["applicants"].copy().entries())
        withdraw(game, id);
    for (const char* kind : {"guild", "raid"}) game.documents.open(kind, guild).clear();
}

// What is still owed follows by mail.
void dismiss(Game& game, const std::string& guild, const std::string& player, bool isSentAway, std::int64_t now) {
    Value members = game.documents.open("guild", guild)["members"], card = game.documents.open("card", player);
    // Gold from bows that he never collected, and the pay for heroes he lent. Both are read from
    // his member record, so this must happen before the record is erased.
    const std::int64_t owed = members[player]["gold"].integer() + payForLentHeroes(members[player], now);
    if (owed > 0) sendMail(game, player, "guildLeft", Value::table({{"gold", owed}}), now);
    members.erase(player);
    // Only if there is a raid, since opening it would create one.
    if (game.documents.look("raid", guild)) leaveQueue(game.documents.open("raid", guild), player);
    for (const char* shared : {"guild", "lent"}) card.erase(shared);
    // requireFree reads this to decide how long he has to wait.
    card.set("left", Value::table({{"at", now}, {"sentAway", isSentAway}}));
}

void sendAway(Call& call) {
    const std::string id = call.text(0), own = call.player.id(), guild = guildOf(call);
    const Value record = ownGuild(call);
    requireMember(call, id);
    require(id != own, unknownThing);
    // A lower duty ranks higher: the president may send away anybody else, an elder only ordinary
    // members.
    require(dutyIn(record, own) < dutyIn(record, id), officersOnly);
    noteInGuildLog(call.game, guild, "kick", {nameOf(call.game, id), nameOf(call.game, own)}, call.now);
    dismiss(call.game, guild, id, true, call.now);
    tellMembers(call);
}

void leave(Call& call) {
    const std::string own = call.player.id(), guild = guildOf(call);
    // Read now, because dismiss erases the record that holds the duty.
    const bool wasPresident = dutyIn(ownGuild(call), own) == dutyPresident;
    dismiss(call.game, guild, own, false, call.now);
    // Neither a log entry nor a successor is needed when the last one leaves.
    if (membersOf(call.game, guild).empty()) return close(call.game, guild);
    noteInGuildLog(call.game, guild, "leave", {nameOf(call.game, own)}, call.now);
    if (wasPresident) appointSuccessor(call.game, guild, call.now);
}

void dissolve(Call& call) {
    const std::string guild = guildOf(call);
    require(dutyIn(ownGuild(call), call.player.id()) == dutyPresident, officersOnly);
    // Everybody counts as sent away, the president included, so they all wait one hour instead of
    // two days. The list of members is a copy and stays whole while they are erased.
    for (const std::string& member : membersOf(call.game, guild)) dismiss(call.game, guild, member, true, call.now);
    close(call.game, guild);
    tellWholeGuild(call);
}

// --- what residents do

bool isLedByResident(Game& game, const std::string& guild) { return isResident(game, Value(presidentOf(game, guild))); }

void answerApplication(Call& call) {
    const std::string own = call.player.id(), guild = call.game.documents.look("card", own)["applied"].text();
    if (guild.empty() || !isLedByResident(call.game, guild)) return;
    const Value record = call.game.documents.look("guild", guild);
    const std::int64_t since = record["applicants"][own].integer();
    // Too early or without a free place the application simply stays, and is looked at again the
    // next time this runs.
    if (call.now - since < secondsToAnswer || record["members"].size() >= mostMembers(call.game)) return;
    admit(call.game, guild, own, dutyMember, call.now);
    tellWholeGuild(call);
    // The player may have asked just now.
    if (call.info.has("isHave")) call.info.set("isHave", 1);
}

void trustMembers(Game& game, const std::string& guild, std::int64_t now) {
    Value members = game.documents.open("guild", guild)["members"];
    const std::string leader = presidentOf(game, guild);
    for (auto& [id, member] : members.entries()) {
        // Three full days, 259200 seconds, counted from when he joined.
        const bool isNew = now - member["since"].integer() < daysToBecomeElder * secondsADay;
        // Residents, newcomers and those who already have a higher duty are passed over, so
        // running this daily appoints nobody twice while he remains an elder.
        if (isResident(game, Value(id)) || isNew || dutyIn(game.documents.look("guild", guild), id) != dutyMember)
            continue;
        members[id].set("duty", dutyElder);
        noteInGuildLog(game, guild, "appoint", {nameOf(game, leader), nameOf(game, id)}, now);
    }
}

// Somebody who has no guild yet and is good enough. Half of the places stay free for players.
void knock(Game& game, const std::string& guild, std::int64_t now) {
    const Value record = game.documents.look("guild", guild);
    const std::int64_t type = record["typeForJoin"].integer();
    // Applicants count like members. Of 30 places, 12 members and 3 applicants make 2 * 15 = 30,
    // and no more residents come.
    if (type == 2 || 2 * (record["members"].size() + record["applicants"].size()) >= mostMembers(game)) return;
    // Day and guild number shift the start, so that guilds do not all ask the same resident first.
    const std::int64_t count = countResidents(game),
                       first = 1 + (wallClock(now).day * 37 + Value(guild).integer()) % count;
    for (std::int64_t i = 0; i < count; ++i) {
        // Ids run from 1 to count. With 50 residents and a start of 10 the first ones tried are
        // 11, 18 and 25, and past 50 it goes on from the beginning.
        const std::string id = std::to_string(1 + (first + i * 7) % count);
        const Value card = game.documents.look("card", id);
        if (!card["guild"].text().empty() || card["applied"] ||
            card["level"].integer() < record["levelForJoin"].integer())
            continue;
        // Returns after the first suitable one in either case, so a guild gets at most one
        // resident each time.
        if (type == 0) return admit(game, guild, id, dutyMember, now);
        Value open = game.documents.open("guild", guild);
        if (!open["applicants"]) open.set("applicants", Value::table());
        open["applicants"].set(id, now);
        return game.documents.open("card", id).set("applied", guild);
    }
}

void liveOn(Game& game, std::int64_t day) {
    // Without the residents' record there is nobody who could lead a guild or join one.
    if (!game.documents.look("town", "residents")) return;
    for (const std::string& guild : guildsOf(game))
        isLedByResident(game, guild) ? trustMembers(game, guild, day) : knock(game, guild, day);
}

}  // namespace

// Goes over the cards first and then over the guilds. The first pass adds players to the guild
// that their card names, so the second can drop them wherever else they are still listed without
// losing them.
void reuniteGuilds(Game& game, std::int64_t now) {
    // Who was lost would lead his guild for ever.
    const auto isLost = [&](const std::string& player) {
        return !isResident(game, Value(player)) && !game.documents.holds("player", player);
    };
    for (const std::string& player : game.documents.keysBefore("card", ":")) {
        // The card must forget the guild before guildOf is asked, or the lost player would be
        // admitted again just below.
        if (isLost(player)) game.documents.open("card", player).erase("guild");
        const std::string guild = guildOf(game, player);
        const bool isKnown = game.documents.look("guild", guild)["members"].has(player);
        // His old duty and time are unknown, so he starts as an ordinary member from now.
        if (!guild.empty() && !isKnown) admit(game, guild, player, dutyMember, now);
    }
    for (const std::string& guild : guildsOf(game)) {
        for (const std::string& player : membersOf(game, guild)) {
            const std::string own = guildOf(game, player);
            // Out goes who is lost or whose card names another guild. If the card names none, the
            // guild's word counts and the card is completed.
            if (isLost(player) || (!own.empty() && own != guild))
                game.documents.open("guild", guild)["members"].erase(player);
            else if (own.empty())
                game.documents.open("card", player).set("guild", guild);
        }
        // Only after the erasing above is it certain whether anybody is left, and whether the
        // president is among them.
        if (membersOf(game, guild).empty())
            close(game, guild);
        else if (presidentOf(game, guild).empty())
            appointSuccessor(game, guild, now);
    }
}

Family guildMembers() {
    return {.requests = {{request::GUILD_CREATE_LEAGUE, found},
                         {request::GUILD_APPLY_FORJOIN_LEAGUE, apply},
                         {request::GUILD_AGREE_APPLY, agree},
                         {request::GUILD_REFUSE_APPLY, refuse},
                         {request::GUILD_SET_PLAYER_DUTY, setDuty},
                         {request::GUILD_KICK_PLAYER, sendAway},
                         {request::GUILD_QUIT_LEAGUE, leave},
                         {request::GUILD_DISMISS_LEAGUE, dissolve}},
            .follow = answerApplication,
            .due = {{newDay, liveOn}}};
}
