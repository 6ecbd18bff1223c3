// The chat: one channel for the town, one for each guild, and letters between two players. Whom somebody has put on his
// black list is not heard by him any more, wherever he speaks.
//
// A channel keeps its last messages, {id, time, content}, with the newest first. What players see of each other comes
// from their cards when it is read.

#include "server/requests/Chat.h"

#include <algorithm>
#include <random>

#include "core/Json.h"
#include "core/Utf8.h"
#include "server/Cards.h"
#include "server/WallClock.h"
#include "server/requests/Families.h"
#include "server/requests/Guild.h"
#include "server/requests/Residents.h"

namespace {

constexpr std::size_t keptMessages = 50, mostBlocked = 50;
// The input of the chat takes no longer ones.
constexpr std::size_t longestMessage = 100;
constexpr std::size_t longestName = 14;
// Between two messages to friends. The town's channel has a longer one in the game data.
constexpr std::int64_t shortestPause = 2;

constexpr const char* world = "world";
std::string guildChannel(const std::string& guild) { return "g" + guild; }

// --- what is written

std::string heard(const Value& text) { return visibleText(text.isText() ? text.view() : std::string_view()); }

// Somebody shares a fight: nothing is kept but what leads to it. Absent when there is no such fight.
Value linkOf(Game& game, const Value& shared) {
    if (!game.documents.look("fight", shared["key"].text()) || !shared["type"].isNumber()) return {};
    Value link = Value::table({{"key", shared["key"]}, {"type", shared["type"]}});
    for (const char* side : {"left", "right"}) {
        const std::string name = heard(shared[side]["name"]);
        if (countColumns(name) > longestName) return {};
        link.set(side, Value::table({{"name", name}, {"result", shared[side]["result"].whole()}}));
    }
    return link;
}

std::string readMessage(const Call& call, std::size_t place) {
    const std::string text = call.text(place);
    const Value shared = parseJson(text);
    const Value link = linkOf(call.game, shared["shareInfo"]);
    const std::string words = link ? heard(shared["msg"]) : visibleText(text);
    require(countCharacters(words) <= longestMessage && (link || !words.empty()), messageLength);
    if (link) return toJson(Value::table({{"msg", words}, {"shareInfo", link}}));
    // Clients would look for a fight in it.
    return shared.isTable() || shared.isList() ? toJson(Value::table({{"msg", words}})) : words;
}

void keepPace(Call& call, const char* channel, std::int64_t seconds) {
    Value last = call.player.part("chat");
    require(secondsSince(last, channel, call.now) >= seconds, tooManyRequests);
    last.set(channel, call.now);
}

void keep(Game& game, const std::string& channel, const Value& message) {
    Value record = game.documents.open("chat", channel);
    std::vector<Value> messages = record["messages"].rows();
    messages.insert(messages.begin(), message);
    if (messages.size() > keptMessages) messages.resize(keptMessages);
    record.set("messages", Value::list(std::move(messages)));
}

// --- what is read

// {player id: since when}
Value blockedBy(Game& game, std::string_view player) { return game.documents.look("chat", player)["blocked"]; }

// Every day one of the residents has something to say. Nobody writes it down: it follows from the day.
std::vector<Value> smallTalk(const Call& call, const Value& lines, const std::vector<Value>& speakers) {
    constexpr std::int64_t days = 7;
    std::vector<Value> said;
    if (speakers.empty() || !call.game.documents.look("town", "residents")) return said;
    const std::int64_t today = wallClock(call.now).day;
    for (std::int64_t day = today; day > today - days; --day) {
        std::mt19937 chance(static_cast<unsigned>(day + speakers.front().integer()));
        const Value speaker = speakers[chance() % speakers.size()];
        const std::int64_t time = timeAt(day, 8) + chance() % (12 * 3600);
        const Value line = lines.at(static_cast<std::size_t>(day) % lines.size());
        if (time <= call.now) said.push_back(Value::table({{"id", speaker}, {"time", time}, {"content", line}}));
    }
    return said;
}

void tellChannel(Call& call, const char* key, const std::string& channel, std::vector<Value> messages) {
    const std::vector<Value> written = call.game.documents.look("chat", channel)["messages"].rows();
    messages.insert(messages.end(), written.begin(), written.end());
    std::ranges::stable_sort(messages, std::greater(), [](const Value& one) { return one["time"].integer(); });
    Value told = Value::table();
    const Value blocked = blockedBy(call.game, call.player.id());
    for (const Value& message : messages) {
        if (told.size() == keptMessages) break;
        if (blocked.has(message["id"].text())) continue;
        Value one = personOf(call.game, message["id"].text());
        one.set("time", message["time"]);
        one.set("content", message["content"]);
        told.set(std::to_string(told.size()), one);
    }
    call.info.set(key, told);
}

void tellWorld(Call& call) {
    // Newcomers listen first.
    std::vector<Value> speakers;
    for (std::int64_t number = countResidents(call.game); number > countResidents(call.game) / 3; --number)
        speakers.emplace_back(number);
    tellChannel(call, "talkWorldMsg", world, smallTalk(call, call.game.residents["lines"]["world"], speakers));
}

void tellGuildChannel(Call& call) {
    const std::string guild = guildOf(call);
    // Who has just left reads nothing more.
    if (guild.empty()) return call.info.set("leagueChat", Value::table());
    std::vector<Value> speakers;
    for (const std::string& member : membersOf(call.game, guild))
        if (isResident(call.game, member)) speakers.emplace_back(member);
    tellChannel(call, "leagueChat", guildChannel(guild),
                smallTalk(call, call.game.residents["lines"]["guild"], speakers));
}

void tellLetters(Call& call) {
    Value told = Value::table();
    const Value box = call.game.documents.look("chat", call.player.id());
    for (const Value& letter : box["messages"].rows()) {
        if (box["blocked"].has(letter["from"].text())) continue;
        const Value receiver = personOf(call.game, letter["to"].text());
        told.set(std::to_string(told.size()),
                 Value::table({{"sender", personOf(call.game, letter["from"].text())},
                               {"receiver", Value::table({{"id", receiver["id"]}, {"name", receiver["name"]}})},
                               {"send_time", letter["time"]},
                               {"content", letter["content"]}}));
    }
    call.info.set("privateChat", told);
}

void tellBlackList(Call& call) {
    Value told = Value::table();
    for (const auto& [id, since] : blockedBy(call.game, call.player.id()).entries())
        told.set(std::to_string(told.size()), personOf(call.game, id));
    call.info.set("blackList", told);
}

void tellAll(Call& call) {
    tellNewMessages(call);
    tellBlackList(call);
}

// Whom the player hears decides what stands in the channels.
void tellWhoIsHeard(Call& call) {
    tellAll(call);
    tellGuildChannel(call);
}

// --- what players ask for

void payForWorld(Call& call) {
    if (call.timesToday("talkWorld") >= call.tables["player_talkWorldFreeTimes"].integer())
        call.pay("diamond", call.tables["player_talkWorldPay"].integer());
    else
        call.player.daily().set("talkWorld", call.timesToday("talkWorld") + 1);
}

void sayToWorld(Call& call) {
    require(call.player.hasOpened("talkWorld"), levelTooLow);
    const std::string content = readMessage(call, 0);
    keepPace(call, world, call.tables["player_talkWorldInterval"].integer());
    // Nobody is asked for diamonds before he shares a fight.
    if (!parseJson(content)["shareInfo"]) payForWorld(call);
    keep(call.game, world, Value::table({{"id", call.player.id()}, {"time", call.now}, {"content", content}}));
    call.tellProfile({"talkWorld"});
    tellWorld(call);
}

void sayToGuild(Call& call) {
    const std::string guild = guildOf(call), content = readMessage(call, 0);
    require(!guild.empty(), notInGuild);
    keepPace(call, "guild", shortestPause);
    keep(call.game, guildChannel(guild),
         Value::table({{"id", call.player.id()}, {"time", call.now}, {"content", content}}));
    tellGuildChannel(call);
}

// Somebody else, who exists.
std::string otherPlayer(const Call& call, std::size_t place) {
    const std::string id = call.text(place);
    require(id != call.player.id() && call.game.documents.look("card", id), unknownThing);
    return id;
}

void writeLetter(Call& call) {
    require(call.player.hasOpened("talkWorld"), levelTooLow);
    const std::string self = call.player.id(), receiver = otherPlayer(call, 0), content = readMessage(call, 1);
    keepPace(call, "private", shortestPause);
    const Value letter = Value::table({{"from", self}, {"to", receiver}, {"time", call.now}, {"content", content}});
    keep(call.game, self, letter);
    // Who is blocked is not told so.
    if (!blockedBy(call.game, receiver).has(self)) keep(call.game, receiver, letter);
    tellLetters(call);
}

void block(Call& call) {
    const std::string id = otherPlayer(call, 0);
    Value record = call.game.documents.open("chat", call.player.id());
    if (!record["blocked"]) record.set("blocked", Value::table());
    require(record["blocked"].has(id) || record["blocked"].size() < mostBlocked, blackListFull);
    record["blocked"].set(id, call.now);
    tellWhoIsHeard(call);
}

void unblock(Call& call) {
    call.game.documents.open("chat", call.player.id())["blocked"].erase(call.text(0));
    tellWhoIsHeard(call);
}

}  // namespace

void tellNewMessages(Call& call) {
    tellWorld(call);
    tellLetters(call);
}

Family chat() {
    return {.requests = {{request::PLAYER_SAVE_TALK_WORLD_MSG, sayToWorld},
                         {request::GUILD_GET_LEAGUE_CHAT, tellGuildChannel},
                         {request::GUILD_SAVE_LEAGUE_CHAT, sayToGuild},
                         {request::PRIVATECHAT_GET_PRIVATECHARMSG, tellLetters},
                         {request::PRIVATECHAT_SAVE_PRIVATECHARMSG, writeLetter},
                         {request::PLAYER_GET_THEBLACK, tellBlackList},
                         {request::PLAYER_PULL_THEBLACK, block},
                         {request::PLAYER_REMOVE_FROMBLACK, unblock}},
            .tellState = tellAll};
}
