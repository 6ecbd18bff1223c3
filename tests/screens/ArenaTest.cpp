// From the town into the arena and back.

#include "app/data/ArenaData.h"
#include "app/scenes/Screens.h"
#include "app/util/Localizable.h"
#include "platform/Audio.h"
#include "tests/screens/TownTest.h"

namespace {

// Both the belongings and the taps use these ids, so each hero that is picked is also owned.
constexpr const char* lineUp[] = {"hero_1001", "hero_1101", "hero_1201"};

// An empty name is a case of its own: the arena then asks for one before it lets the player in.
Belongings someDays(const char* name = "Ada") {
    Belongings has{.profile = Value::table({{"expAll", 6000}, {"name", name}}), .heros = Value::table()};
    for (const char* id : lineUp)
        has.heros.set(id, Value::table({{"expAll", 300000}, {"starLevel", 4}, {"rankLevel", 7}}));
    return has;
}

void chooseHeroes(Driver& play) {
    // A failed assertion leaves only this function, not the test that called it; that one stops at
    // its next failed wait.
    for (const std::string hero : lineUp) ASSERT_TRUE(play.tap("pick_" + hero));
    play.tap("battleItem");
}

}  // namespace

TEST(Arena, AWonPlaceIsSeenAgainAndSharedWithTheTown) {
    TownDriver play({}, someDays());
    ASSERT_TRUE(play.tap("arenaItem"));
    ASSERT_TRUE(play.waitFor("challenge3Item"));
    EXPECT_TRUE(audio::currentMusic().ends_with("interface_bgm.mp3"));
    // A lower number is a better rank, so a victory has to make this smaller.
    const int before = arenaData->getCurrentRank();

    play.tap("challenge3Item");
    ASSERT_TRUE(play.waitFor("battleItem"));
    chooseHeroes(play);
    EXPECT_TRUE(play.waitUntil([] { return audio::currentMusic().ends_with("pvp_bgm.mp3"); })) << "a fight has its own";
    ASSERT_TRUE(play.waitFor("stageDoneItem", 100));
    EXPECT_TRUE(play.says("battle.victory"));
    play.tap("stageDoneItem");
    // The window for the new rank comes only after the fight's result was closed, so it cannot be
    // waited for earlier.
    ASSERT_TRUE(play.waitFor("gainDiamondNum")) << "the new best rank waits behind the fight";
    tapOnceThere(play, "confirmItem");
    ASSERT_TRUE(play.waitUntilGone("gainDiamondNum"));
    EXPECT_LT(arenaData->getCurrentRank(), before);

    tapOnceThere(play, "recordItem");
    tapOnceThere(play, "shareItem");
    ASSERT_TRUE(play.waitFor("worldItem"));
    EXPECT_FALSE(play.says("arena.shareGuild")) << "the player has none";
    tapOnceThere(play, "worldItem");
    ASSERT_TRUE(play.waitFor("inputPos"));
    play.type("inputPos", "Look!");
    tapOnceThere(play, "confirmItem");
    EXPECT_TRUE(play.waitUntil([&] { return play.says("share.shareSucc"); }));

    tapOnceThere(play, "replayItem");
    // The button vanishing shows that the replay really began anew. It is pressed again as soon as
    // it returns, and the last wait is long enough for a replay to run its course.
    tapOnceThere(play, "againItem");
    ASSERT_TRUE(play.waitUntilGone("againItem"));
    tapOnceThere(play, "againItem");
    ASSERT_TRUE(play.waitUntilGone("againItem")) << "as often as the player likes";
    ASSERT_TRUE(play.waitFor("againItem", 100));
    tapOnceThere(play, "fightDataItem");
    EXPECT_EQ(play.read("ourLabel"), "Ada");
    // Several windows lie on each other and all have a "closeItem". Each is waited for until it is
    // gone, since the next tap could otherwise meet the button of the one that is just closing.
    tapOnceThere(play, "closeItem");
    ASSERT_TRUE(play.waitUntilGone("ourLabel"));
    tapOnceThere(play, "closeItem");
    ASSERT_TRUE(play.waitFor("shareItem")) << "back at the log";
    tapOnceThere(play, "closeItem");
    ASSERT_TRUE(play.waitUntilGone("shareItem"));
    tapOnceThere(play, "closeItem");
    EXPECT_TRUE(play.waitUntilGone("challenge1Item"));
    EXPECT_TRUE(audio::currentMusic().ends_with("interface_bgm.mp3"));

    tapOnceThere(play, "switchItem");
    tapOnceThere(play, "worldSp");
    // The words typed while sharing identify the message in the town's chat, and the fight is then
    // replayed from there, without the arena's log.
    EXPECT_TRUE(play.reads("Look!"));
    tapOnceThere(play, "sharedFight");
    tapOnceThere(play, "replayItem");
    EXPECT_TRUE(play.waitFor("againItem", 100)) << "everybody can see the fight";
}

TEST(Arena, ARivalWhoHasLeftHisRankIsReplaced) {
    TownDriver play({}, someDays());
    openScreen(Screen::Arena);
    ASSERT_TRUE(play.waitFor("challenge2Item"));
    play.tap("challenge2Item");
    ASSERT_TRUE(play.waitFor("battleItem"));
    // Changed after the challenge was opened: the data now names rank 1 for this rival, which is
    // not the one he holds, so the fight is refused with ERR_1150 when the heroes are sent.
    arenaData->getArenaInfo()["battleTemp"]["2"].set("currentRank", 1);
    chooseHeroes(play);
    ASSERT_TRUE(play.waitUntil([&] { return play.reads(LocalizedString("ERR_1150")); }));
    ASSERT_TRUE(play.waitUntilGone("battleItem"));
    // The 1 set above can only go away when new rivals have arrived, so a higher number proves the
    // exchange. The count below is still full: a refused challenge costs nothing.
    EXPECT_TRUE(play.waitUntil([] { return arenaData->getArenaInfo()["battleTemp"]["2"]["currentRank"].whole() > 1; }));
    EXPECT_TRUE(play.reads("5 / 5"));
}

TEST(Arena, WhoHasNoNameIsAskedForOne) {
    TownDriver play({}, someDays(""));
    openScreen(Screen::Arena);
    ASSERT_TRUE(play.waitFor("cancelItem"));
    // Declining to give a name closes the arena as well. The next visit asks again, and a name
    // then leads on to the rivals.
    play.tap("cancelItem");
    EXPECT_TRUE(play.waitUntilGone("instructionItem"));
    openScreen(Screen::Arena);
    ASSERT_TRUE(play.waitFor("inputBg"));
    play.type("inputBg", "Ada");
    play.tap("confirmItem");
    EXPECT_TRUE(play.waitFor("challenge1Item"));
}
