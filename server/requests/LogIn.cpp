// The way into the game: servers, versions, log-in and registration.

#include "platform/BuildSettings.h"
#include "platform/host/HostProofs.h"
#include "server/ContentUpdate.h"
#include "server/requests/Families.h"
#include "server/requests/Mail.h"

namespace {

constexpr const char* serverCode = "1";
// The first id given out; createPlayer counts up from here.
constexpr std::int64_t firstPlayerId = 10001;
constexpr int firstGuideStep = 10301;
constexpr const char* firstHero = "hero_1001";

// The shape in which the notice carries each text: the words with their colour as red, green and
// blue.
Value coloured(const std::string& text, int red, int green, int blue) {
    return Value::table({{"text", text}, {"color", Value::table({{"r", red}, {"g", green}, {"b", blue}})}});
}

Value notice(const Game& game) {
    return Value::table({{"header", coloured(game.text("server.notice.title"), 255, 246, 224)},
                         {"content", Value::table({{"0", coloured(game.text("server.notice.welcome"), 74, 47, 39)},
                                                   {"1", coloured(game.text("server.notice.code"), 200, 69, 107)}})},
                         {"foot", coloured(game.text("server.notice.end"), 122, 75, 50)}});
}

void listServers(Call& call) {
    // The one server there is. Its url is the address this call carries, and the list is keyed by
    // the same code that "serverCode" tells below.
    const Value server = Value::table({{"id", serverCode},
                                       {"url", call.address},
                                       {"serverName", call.game.text("server.name")},
                                       {"sort", 1},
                                       {"type", 1},
                                       {"status", 5}});
    call.info.set("serverList", Value::table({{serverCode, server}}));
    call.info.set("notice", notice(call.game));
    // The account is optional. Without one the reply ends with list and notice; with one,
    // "serverCode" names this server if the account has a player here, and is an empty table if
    // not.
    const Value account = call.parameter(1);
    if (!account) return;
    const bool hasRole = call.game.documents.look("account", Call::asText(account)).has("player");
    call.info.set("serverCode", hasRole ? Value::table({{"0", serverCode}}) : Value::table());
}

void tellVersion(Call& call) {
    // Content is fetched from the address of this very call, with the path of content updates
    // behind it. "bigVersion_online" comes from the build and "smallVersion" from the content, so
    // the two can change apart from each other.
    call.info.set("versionInfo",
                  Value::table({{"updateSet", Value::table({{"flag", "0"}, {"notice", ""}, {"url", ""}})},
                                {"cdnUrl", call.address + contentUpdatePath},
                                {"bigVersion_online", buildSetting("applicationVersion")},
                                {"smallVersion", contentVersion},
                                {"channelConfig", ""},
                                {"isRestart", "0"}}));
}

void tellReview(Call& call) { call.info.set("isSubmit", 0); }

// Adds nothing of its own to the reply, but the request needs a handler to be answered.
void tellTimeAlone(Call&) {}

void tellConfigurationVersion(Call& call) { call.info.set("settingVersion", call.tables["settingVersion"].text()); }

// The account id that the publisher vouches for.
std::string signedInAccount(const Call& call) {
    // The first parameter is a pair of account id and token. The token must equal the one computed
    // from the id, and an empty id is refused even with a matching token.
    const Value account = call.parameter(0);
    const std::string id = account.at(0).text();
    require(!id.empty() && account.at(1).text() == accountToken(id), notLoggedIn);
    return id;
}

// The last step of both log-in and registration, so call.player must be set by then. The session
// begins before the state is told, and empty parts are dropped at the very end, when nothing here
// reads the player any more.
void enter(Call& call) {
    call.player.arriveAt(call.now);
    call.info.set("sid", call.game.beginSession(call.player, call.number));
    tellState(call);
    call.player.dropEmptyParts();
}

// Whose record is damaged does not begin anew in its place.
void logInPlayer(Call& call) {
    const std::string account = signedInAccount(call);
    const Value role = call.game.documents.look("account", account)["player"];
    // Tells two cases apart: a document that is held but yields no role is refused as damaged,
    // while an account without any document gets noRole on the next line. Swapped, a damaged
    // account would look like a new one.
    require(role || !call.game.documents.holds("account", account), cannotStore);
    require(role.present(), noRole);
    call.player = call.game.player(role.text());
    require(call.player.exists(), cannotStore);
    enter(call);
}

Player createPlayer(Call& call) {
    Value counter = call.game.documents.open("counter", "players");
    // Without a counter the first id is 10000 + 1 = 10001. Ids that already have a document are
    // skipped: if the last was 10004 and 10005 is held, the new player becomes 10006. The counter
    // then keeps the id really used.
    std::int64_t id = counter["last"].integer(firstPlayerId - 1) + 1;
    while (call.game.documents.holds("player", std::to_string(id))) ++id;
    counter.set("last", id);

    const Player player = call.game.player(std::to_string(id));
    // `profile` is a handle on the player's own record, so what is set here is seen through the
    // returned player too.
    Value profile = player.profile();
    for (const char* empty : {"expAll", "diamond", "vipScore"}) profile.set(empty, 0);
    profile.set("id", id);
    profile.set("name", "");
    profile.set("step", firstGuideStep);
    profile.set("headIcon", firstHero);
    profile.set("headFrame", call.tables["playerk_rank"].at(0)["playerk"]);
    profile.set("gold", 5000);
    profile.set("strength", player.mostStamina());
    profile.set("skillPoint", player.vip("skillPoint"));
    // Both clocks start now, together with the stamina and skill points just set.
    profile.set("lastStrengthTime", call.now);
    profile.set("lastSkillTime", call.now);
    return player;
}

void registerPlayer(Call& call) {
    const std::string account = signedInAccount(call);
    // The client asks again when the first answer got lost.
    if (call.game.documents.holds("account", account)) return logInPlayer(call);

    Value role = call.game.documents.open("account", account);
    // The account learns the id only after the player is made; this link is what logInPlayer
    // follows next time.
    call.player = createPlayer(call);
    role.set("player", call.player.id());
    call.gain(firstHero, 1);
    call.gain(call.tables["guideGain_guideGain"]);
    // The reply tells all amounts as they stand.
    call.info = Value::table();
    const Value gifts = Value::table({{"gold", 10000}, {"diamond", 100}, {"stuff_010", 5}});
    // These gifts come on top of the amounts in the profile and wait in the mail until claimed.
    // Sent before enter, the mail is already there when the state is told.
    sendMail(call.game, call.player.id(), "welcome", gifts, call.now);
    enter(call);
}

}  // namespace

Family logIn() {
    return {.requests = {{request::GET_SERVER_LIST, listServers, Asker::Anybody},
                         {request::GET_VERSION_INFO, tellVersion, Asker::Anybody},
                         {request::PUBLIC_GET_SERVER_TYPE, tellReview, Asker::Anybody},
                         {request::GET_SERVER_TIME, tellTimeAlone, Asker::Anybody},
                         {request::GET_SETTING_VER, tellConfigurationVersion, Asker::Anybody},
                         {request::USER_LOGIN, logInPlayer, Asker::Anybody},
                         {request::USER_REGISTER, registerPlayer, Asker::Anybody}}};
}
