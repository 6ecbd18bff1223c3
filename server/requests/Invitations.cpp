// Everybody has a code for friends. Who accepts one helps its owner, and both have missions of their own.

#include <algorithm>
#include <random>

#include "core/Utf8.h"
#include "server/Cards.h"
#include "server/WallClock.h"
#include "server/requests/Events.h"
#include "server/requests/Families.h"
#include "server/requests/Profile.h"
#include "server/requests/Residents.h"

namespace {

// Hands out invitation codes, notes who accepted them and rewards both sides for missions. A
// player's own part keeps his code, the code he accepted and the missions claimed, while the
// record under the code keeps its owner and his friends. Progress is never stored: it is worked
// out from the levels of friends, or from the player's own, whenever it is told, counted or
// claimed. Some residents are added to the friends as time goes by.
constexpr char key[] = "inviteCode";
constexpr const char *inviterMissions = "invitation_inviter_reward", *invitedMissions = "invitation_invited_reward";
constexpr const char* acceptance = "mission_invitedReward_0001";

// {player, friends {id: 1}}, by code.
constexpr const char* byCode = "invitation";

std::string newCode(Game& game) {
    // Without signs that look alike.
    constexpr std::string_view signs = "ABCDEFGHJKLMNPQRSTUVWXYZ23456789";
    std::string code;
    // An empty code makes the first round run, and a code already taken makes another. All signs
    // are capitals or digits, which accept relies on when it raises what was typed.
    while (code.empty() || game.documents.look(byCode, code)) {
        code.clear();
        while (code.size() < 6)
            code += signs[std::uniform_int_distribution<std::size_t>(0, signs.size() - 1)(game.random)];
    }
    return code;
}

// The player's own code; he gets it when he first looks.
std::string codeOf(const Call& call) {
    Value own = call.player.part("invitation");
    if (!own.has("code")) {
        const std::string code = newCode(call.game);
        // The record by code and the player's part must name each other: the first leads from a
        // code to its owner, the second lets him see the same code again.
        call.game.documents.open(byCode, code).set("player", call.player.id());
        own.set("code", code);
        // The time from which residentsInvitedBy counts the days.
        own.set("since", call.now);
    }
    return own["code"].text();
}

// --- who came

// Word gets around: now and then one of the residents has the code from somebody. Those with the first numbers take too
// much time to reach what a mission asks for.
std::vector<std::string> residentsInvitedBy(const Call& call) {
    constexpr std::int64_t most = 5, daysForOne = 3;
    std::vector<std::string> invited;
    if (!call.game.documents.look("town", "residents")) return invited;
    const std::int64_t days = secondsSince(call.player.part("invitation"), "since", call.now) / secondsADay;
    const std::int64_t town = countResidents(call.game);
    // One for every three days, five at most: after 10 days there are 3. Half of the town is the
    // other limit, which leaves enough different residents above the first third for the loop
    // below to end.
    const auto came = static_cast<std::size_t>(std::min({most, days / daysForOne, town / 2}));
    // Seeded with the player's id, so the same residents come out in the same order every time
    // without being stored. Later ones join behind those who were there before.
    std::mt19937 chance(static_cast<unsigned>(std::atoll(call.player.id().c_str())));
    while (invited.size() < came) {
        const std::int64_t number = 1 + static_cast<std::int64_t>(chance()) % town;
        const std::string id = std::to_string(number);
        // In a town of 30 only numbers from 11 to 30 count. Repeated numbers are drawn again.
        if (number > town / 3 && std::ranges::find(invited, id) == invited.end()) invited.push_back(id);
    }
    return invited;
}

std::vector<std::string> friendsOf(const Call& call) {
    std::vector<std::string> friends = residentsInvitedBy(call);
    for (const auto& [id, mark] : call.game.documents.look(byCode, codeOf(call))["friends"].entries())
        friends.push_back(id);
    return friends;
}

Value describe(Game& game, const std::string& id) {
    Value person = personOf(game, id);
    person.set("vipLevel", game.tables.vipLevel(person["vipScore"].number()));
    person.set("serverName", game.text("server.name"));
    return person;
}

// --- missions

std::vector<std::int64_t> levelsOfFriends(const Call& call) {
    std::vector<std::int64_t> levels;
    for (const std::string& id : friendsOf(call))
        levels.push_back(call.game.documents.look("card", id)["level"].integer());
    return levels;
}

std::int64_t progressOf(const Call& call, const std::vector<std::int64_t>& friends, std::string_view mission) {
    if (const Value invites = call.tables[inviterMissions][mission]) {
        const std::int64_t asked = invites["progress"]["level"].integer();
        // A mission asks for a number of friends at some level. With 20 asked, friends at 15, 20
        // and 33 give a progress of 2.
        return std::ranges::count_if(friends, [&](std::int64_t level) { return level >= asked; });
    }
    const bool hasAccepted = call.player.part("invitation").has("acceptedFrom");
    // Missions of the invited stay at 0 until a code was accepted. Then the acceptance itself
    // counts 1, and for the others the player's own level is the progress.
    if (mission == acceptance || !hasAccepted) return hasAccepted ? 1 : 0;
    return call.player.level();
}

Value missionOf(const Call& call, std::string_view mission) {
    const Value row = call.tables[inviterMissions][mission];
    // The inviters' table comes first. An unknown mission is found in neither, and claim refuses
    // it for having no reward.
    return row ? row : call.tables[invitedMissions][mission];
}

bool isFinished(const Call& call, const std::vector<std::int64_t>& friends, std::string_view mission) {
    // A mission without an end is finished at 1.
    return progressOf(call, friends, mission) >= missionOf(call, mission)["progress"]["end"].integer(1);
}

// Without those whose rewards were claimed.
Value missionsLeft(const Call& call, const std::vector<std::int64_t>& friends, const char* table) {
    const Value claimed = call.player.part("invitation")["claimed"];
    Value left = Value::table();
    call.tables[table].eachEntry([&](std::string_view mission, const Value&) {
        if (!claimed.has(mission)) left.set(mission, Value::table({{"progress", progressOf(call, friends, mission)}}));
    });
    return left;
}

std::int64_t countReady(const Call& call, const Event&) {
    const std::vector<std::int64_t> friends = levelsOfFriends(call);
    const Value claimed = call.player.part("invitation")["claimed"];
    std::int64_t ready = 0;
    for (const char* table : {inviterMissions, invitedMissions})
        call.tables[table].eachEntry([&](std::string_view mission, const Value&) {
            // The condition counts as 1 or 0. Claimed missions are sorted out first, which saves
            // working out their progress.
            ready += !claimed.has(mission) && isFinished(call, friends, mission);
        });
    return ready;
}

void tell(const Call& call, const Event&, Value told) {
    Value config = told["config"];
    config.set("code", codeOf(call));
    const std::vector<std::int64_t> friends = levelsOfFriends(call);
    config.set("inviterAwards", missionsLeft(call, friends, inviterMissions));
    config.set("invitedAwards", missionsLeft(call, friends, invitedMissions));
}

// --- requests

void getFriends(Call& call) {
    const Event event = heldEvent(call, key);
    Value friends = Value::table();
    for (const std::string& id : friendsOf(call)) friends.set(id, describe(call.game, id));
    tellEvent(call, event).set("inviters", friends);
}

void claim(Call& call) {
    const Event event = heldEvent(call, key);
    const std::string mission = call.text(0);
    const Value reward = missionOf(call, mission)["reward"];
    require(reward.present(), badParameters);
    // Worked out afresh from the cards, so what the client believes about its progress does not
    // matter.
    require(isFinished(call, levelsOfFriends(call), mission), nothingToClaim);
    Value claimed = inside(call.player.part("invitation"), "claimed");
    require(!claimed.has(mission), goodsBought);
    // Noted before the reward is given, so the same mission cannot be claimed twice.
    claimed.set(mission, 1);
    const Value gained = awardAll(call, reward);
    tellEvent(call, event).set("gainawards", gained);
}

// The residents' codes are their names.
bool isOfResident(const Call& call, const std::string& code) {
    return isResident(call.game, ownerOf(call.game, code)["player"]);
}

void accept(Call& call) {
    const Event event = heldEvent(call, key);
    std::string code = visibleText(call.text(0));
    // Codes are stored in capitals, so one typed in small letters is found too. The sign is taken
    // as unsigned because toupper is not defined for negative values.
    std::ranges::transform(code, code.begin(),
                           [](unsigned char sign) { return static_cast<char>(std::toupper(sign)); });
    Value own = call.player.part("invitation");
    // A player accepts one code for good; nothing here ever takes it back.
    require(!own.has("acceptedFrom"), invitedAlready);
    const Value invitation = call.game.documents.look(byCode, code);
    require(invitation || isOfResident(call, code), unknownInvitation);
    // Nobody can be his own friend. The answer is the same as for a code that does not exist.
    require(!invitation["player"].sameId(call.player.id()), unknownInvitation);
    own.set("acceptedFrom", code);
    // Only a player's code has a record to note the friend in. With a resident's the acceptance
    // stands on the asker's side alone, which is enough for his missions.
    if (invitation) inside(call.game.documents.open(byCode, code), "friends").set(call.player.id(), 1);
    tellEvent(call, event);
}

}  // namespace

std::vector<EventKind> invitationEvents() { return {{key, tell, countReady}}; }

Family invitations() {
    return {.requests = {{request::ACTIVITY_INVITECODE_GET_MAININFO, askEvent<key>},
                         {request::ACTIVITY_INVITECODE_GET_INVITERS, getFriends},
                         {request::ACTIVITY_INVITECODE_GET_AWARDS, claim},
                         {request::ACTIVITY_INVITECODE_ACCEPTINVITED, accept}}};
}
