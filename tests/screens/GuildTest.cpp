// From the town into a guild and out of it again.

#include "app/data/GuildData.h"
#include "app/data/HeroData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/util/Localizable.h"
#include "tests/screens/TownTest.h"
#include "tests/server/Caller.h"

namespace {

// Old enough for a guild, and not without means.
Belongings settled() {
    return {
        .profile = parseJson(
            R"({"expAll": 9000, "gold": 100000, "diamond": 2000, "vipScore": 100, "name": "Mira", "strength": 50})")};
}

// Waits up to 3 seconds for the control, then gives what it opens 0.8 seconds to settle. The
// ASSERT leaves only this helper: a missing control is reported, but the calling test goes on.
void tap(TownDriver& play, const char* name) {
    ASSERT_TRUE(play.waitFor(name, 3)) << name;
    play.tap(name);
    play.seconds(0.8);
}

// Other players who may be in a guild, 10002 and on. Each has seen more of the game than the one before.
void registerOthers(TownDriver& play, std::initializer_list<const char*> names) {
    // Each name registers over a connection of its own, straight at the server and past the game.
    for (const char* name : names) Caller(play.server.address()).registerAs(name);
    play.change([&](Documents& documents) {
        // The ids are counted here, not asked for. The names have to be the next to register, in
        // this order, or the wrong profiles would be changed.
        int id = 10002, experience = 9000;
        for (const char* name : names) {
            Value profile = documents.open("player", std::to_string(id++))["profile"];
            for (const auto& [field, value] : settled().profile.entries()) profile.set(field, value);
            // Name and experience come after the copied fields, which would otherwise set them
            // back to "Mira" and 9000.
            profile.set("name", name);
            // Doubled before it is stored: the first gets 18000, the second 36000, while the
            // player has 9000.
            profile.set("expAll", experience *= 2);
        }
    });
}

// Into the guild of the player, where it opens to everybody.
void join(TownDriver& play, const char* name) {
    Caller other(play.server.address());
    other.logInAs(name);
    // The id comes from the player's own guildData, so the game must already know its guild when
    // this is called.
    other.info(request::GUILD_APPLY_FORJOIN_LEAGUE, Value::list({guildData->getLeagueData()["id"]}));
}
void leave(TownDriver& play, const char* name) {
    Caller other(play.server.address());
    other.logInAs(name);
    other.info(request::GUILD_QUIT_LEAGUE);
}

// From the town.
void findGuild(TownDriver& play, const char* number) {
    tap(play, "guildItem");
    tap(play, "findGuildItem");
    play.type("inputBg", number);
    tap(play, "findItem");
}

}  // namespace

TEST(Guild, IsJoinedFromTheTownAndLeftByTheOwnCard) {
    TownDriver play({}, settled());
    play.seconds(0.5);
    findGuild(play, "123");
    EXPECT_TRUE(play.reads(LocalizedString("guild.inputCorrectID")));
    // The window stays open after the wrong number, so the next one goes into the same field.
    play.type("inputBg", "10003");
    tap(play, "findItem");
    tap(play, "joinItem");
    ASSERT_TRUE(play.isShown("guildIDLabel"));
    EXPECT_EQ(play.read("guildIDLabel"), "10003");
    EXPECT_FALSE(play.isShown("manageItem")) << "for officers only";

    // The strongest member stands on top, as the president.
    const double stamina = playerData->getStrength();
    tap(play, "worshipLabel");
    tap(play, "bgCell1");
    EXPECT_EQ(playerData->getStrength(), stamina + 10);
    tap(play, "getItem");
    // The same label again: on the same day it gives a message and no list.
    tap(play, "worshipLabel");
    EXPECT_TRUE(play.reads(LocalizedString("guild.todayCannotWorship")));

    tap(play, "hireItem");
    tap(play, "sendItem");
    tap(play, "hero_1001");
    tap(play, "confirmItem");
    // Only the first two characters, so the test doesn't depend on how many may be sent.
    EXPECT_EQ(play.read("hireNum").substr(0, 2), "1/");
    // A hero who has just been sent can't be called back yet. The message has 30 filled in.
    tap(play, "backItem");
    EXPECT_TRUE(play.reads(LocalizedString("guild.hireResetTimeReturn", 30)));
    tap(play, "closeItem");
    tap(play, "logItem");
    tap(play, "closeItem");
    tap(play, "closeItem");
    EXPECT_TRUE(play.isShown("arenaItem")) << "back in town";

    openScreen(Screen::PlayerInfo);
    play.seconds(0.8);
    tap(play, "exitGuildItem");
    tap(play, "confirmItem");
    EXPECT_FALSE(play.isShown("exitGuildItem"));
    tap(play, "closeItem");
    findGuild(play, "10003");
    tap(play, "joinItem");
    // The tap on joinItem was accepted by the window, so the missing guild is what shows the
    // refusal.
    EXPECT_FALSE(guildData->hasGuild()) << "not for two days after leaving";
}

TEST(Guild, LetsThePlayerInWhoWaitsAtItsDoor) {
    TownDriver play({}, settled());
    play.seconds(0.5);
    findGuild(play, "10004");
    tap(play, "joinItem");
    EXPECT_TRUE(play.reads(LocalizedString("guild.applyWait")));
    // Moves the clock on by a minute, which spares the test the real waiting.
    play.secondsAhead += 60;
    // Nothing is tapped here. The game has to find out by itself that the player was let in, so
    // the wait is much longer than the one in tap.
    ASSERT_TRUE(play.waitFor("guildMemberLabel", 41));
    EXPECT_EQ(play.read("guildIDLabel"), "10004");
    EXPECT_FALSE(play.isShown("findGuildItem"));
}

TEST(Guild, LetsThePlayerInWhomAnotherPlayerAccepts) {
    TownDriver play({}, settled());
    registerOthers(play, {"bob"});
    play.seconds(0.5);
    Caller bob(play.server.address());
    bob.logInAs("bob");
    const Value founded = bob.info(request::GUILD_CREATE_LEAGUE, Value::list({"Night Oil", "equip_1002"}));
    // With these settings a wish to join waits for an answer, as the check for guild.applyWait
    // shows.
    bob.info(request::GUILD_UPDATE_SETTING, Value::list({"equip_1002", 1, 10, 0}));

    findGuild(play, founded["league"]["id"].text().c_str());
    tap(play, "joinItem");
    EXPECT_TRUE(play.says("guild.applyWait"));
    // The only argument is itself a list of player ids, hence the list within a list.
    bob.info(request::GUILD_AGREE_APPLY, Value::list({Value::list({playerData->getId()})}));
    ASSERT_TRUE(play.waitFor("guildMemberLabel", 41));
    // The label may be there before the new number is, so the number gets a wait of its own.
    EXPECT_TRUE(play.waitUntil([&] { return play.read("guildMemberLabel").starts_with("2/"); }, 3));
}

TEST(Guild, MakesRoomForEachNewMember) {
    TownDriver play({}, settled());
    registerOthers(play, {"bob"});
    dispatcher.doAction(request::GUILD_CREATE_LEAGUE, {"Night Oil", "equip_1002"});
    // The guild has to exist before its settings can be changed, so the answer is awaited first.
    play.seconds(0.5);
    dispatcher.doAction(request::GUILD_UPDATE_SETTING, {"equip_1002", 1, 10, 0});
    play.seconds(0.5);
    tap(play, "guildItem");
    ASSERT_TRUE(play.isShown("memberSheet"));
    // The height with one member, to compare with once bob is in.
    const float forOne = play.find("memberSheet")->contentSize().height;

    join(play, "bob");
    // 10002 is bob, the first that registerOthers brings in.
    dispatcher.doAction(request::GUILD_AGREE_APPLY, {Value::list({10002})});
    ASSERT_TRUE(play.waitUntil([&] { return play.read("guildMemberLabel").starts_with("2/"); }, 3));
    EXPECT_GT(play.find("memberSheet")->contentSize().height, forOne + 50);
}

TEST(Guild, AnotherFingerMayTurnThePageBehindTheEmblems) {
    TownDriver play({}, settled());
    play.seconds(0.5);
    tap(play, "guildItem");
    tap(play, "createGuildItem");
    // Measured now, because the emblems will lie over the tab when the finger is lifted.
    const Rect tab = play.find("addGuildItem")->worldBox();
    const Vec2 middle{tab.x + tab.width / 2, tab.y + tab.height / 2};
    // The second finger presses the tab and stays down while the first opens the emblems. Lifting
    // it then turns the page under them.
    director.touchBegan(1, middle);
    tap(play, "reviseItem");
    director.touchEnded(1, middle);
    tap(play, "equip_1003");
    // The page did turn. The emblem was chosen while the page that had asked for it was gone, and
    // must still be kept.
    EXPECT_TRUE(play.isShown("joinItem"));
    tap(play, "createGuildItem");
    play.type("inputBg", "Night Oil");
    tap(play, "createItem");
    EXPECT_EQ(guildData->getLeagueData()["icon"].text(), "equip_1003") << "as he chose";
}

TEST(Guild, IsFoundedLedAndDissolved) {
    TownDriver play({}, settled());
    play.seconds(0.5);
    tap(play, "guildItem");
    tap(play, "createGuildItem");
    // Without a name nothing is founded, and the page stays open for the next try.
    tap(play, "createItem");
    EXPECT_TRUE(play.reads(LocalizedString("guild.getNameTip")));
    tap(play, "reviseItem");
    tap(play, "equip_1003");
    play.type("inputBg", "Night Oil");
    tap(play, "createItem");
    EXPECT_EQ(play.read("guildName"), "Night Oil");
    // Founding costs 500 of the 2000 diamonds that settled gives. The try without a name has cost
    // nothing.
    EXPECT_EQ(playerData->getDiamond(), 1500);

    tap(play, "manageItem");
    tap(play, "modifyItem");
    play.type("inputBg", "Bring your own lamp.");
    tap(play, "confirmItem");
    EXPECT_EQ(play.read("guildNotice"), "Bring your own lamp.");
    tap(play, "setItem");
    tap(play, "nextTypeItem");
    tap(play, "confirmItem");
    EXPECT_EQ(guildData->getLeagueData()["typeForJoin"].integer(), 1);
    tap(play, "distributionItem");
    EXPECT_TRUE(play.reads(LocalizedString("team.bonus.noBonusTip")));
    tap(play, "quitItem");
    tap(play, "confirmItem");
    EXPECT_TRUE(play.isShown("addGuildItem")) << "among the guilds that take new members";
    EXPECT_FALSE(guildData->hasGuild());
    tap(play, "closeItem");
    EXPECT_TRUE(play.isShown("arenaItem"));
}

TEST(Guild, AWindowIsAboutOneMemberUntilHeLeaves) {
    TownDriver play({}, settled());
    registerOthers(play, {"bob", "eve"});
    dispatcher.doAction(request::GUILD_CREATE_LEAGUE, {"Night Oil", "equip_1002"});
    play.seconds(0.5);
    join(play, "bob");
    tap(play, "guildItem");
    tap(play, "heroName");
    ASSERT_TRUE(play.isShown("chatItem"));
    // Makes sure that the window opened on bob and not on the player, whose row has a heroName
    // too.
    EXPECT_EQ(play.read("heroName"), "bob");

    // She stands above him in the list.
    join(play, "eve");
    // The list in guildData has to know eve first. Checked earlier, the name would prove nothing.
    ASSERT_TRUE(play.waitUntil([] { return guildData->getMemberData().size() == 3; }, 41));
    EXPECT_EQ(play.read("heroName"), "bob");
    tap(play, "worshipItem");
    ASSERT_TRUE(play.isShown("bgCell1"));
    // Bob leaves at the server only, so the next tap still goes out for him and is refused. That
    // refusal closes both windows about him.
    leave(play, "bob");
    tap(play, "bgCell1");
    EXPECT_TRUE(play.says("ERR_2428"));
    EXPECT_TRUE(play.waitUntilGone("chatItem", 2));
    EXPECT_FALSE(play.isShown("bgCell1"));

    // With bob gone, eve is the only other member, and this way ends at the question whether to
    // remove her.
    for (const char* door : {"manageItem", "managerItem", "contributeItem", "heroName", "removedItem"}) tap(play, door);
    ASSERT_TRUE(play.isShown("confirmItem"));
    leave(play, "eve");
    // This time nobody taps. The news that she has left must close the question by itself.
    EXPECT_TRUE(play.waitUntilGone("confirmItem", 41));
    EXPECT_FALSE(play.isShown("removedItem"));
    EXPECT_TRUE(play.isShown("lastTimeItem")) << "the list of all members stays";
}

TEST(Guild, WhoIsSentAwayIsBackInTheTown) {
    TownDriver play({}, settled());
    play.seconds(0.5);
    dispatcher.doAction(request::GUILD_CREATE_LEAGUE, {"Night Oil", "equip_1002"});
    play.seconds(0.5);
    for (const char* door : {"guildItem", "manageItem", "managerItem", "heroName"}) tap(play, door);
    // Changed directly in the server's documents, while four windows are open on top of each
    // other. No request of the game leads to it.
    play.change([](Documents& documents) { documents.open("card", formatNumber(playerData->getId())).erase("guild"); });
    play.seconds(0.5);
    for (const char* gone : {"removedItem", "challengeItem", "manageLabel", "guildIDLabel"})
        EXPECT_FALSE(play.isShown(gone)) << gone;
    EXPECT_TRUE(play.isShown("arenaItem"));
}
