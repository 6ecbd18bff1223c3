// Developers' tools, as they open them.

#include "app/developer/Tools.h"
#include "app/scenes/FightScene/FightHost.h"
#include "tests/screens/TownTest.h"

namespace {

TEST(Developer, ADebugFightBeginsInTheTownAndLeadsBack) {
    // The entry is a global hook. It is set before the town is built, so that the button appears,
    // and cleared right after, so that later tests get a town without it.
    developer::addToHub();
    TownDriver play;
    developerEntry = nullptr;
    play.tap("testFight");
    play.seconds(1);
    play.tapAt({215, 465});  // the first hero
    play.tap("battleItem");
    ASSERT_TRUE(play.waitFor("TEST_STAGE_ID"));
    play.type("TEST_WAVE_ID", "9");
    play.tap("confirmItem");
    EXPECT_TRUE(play.reads("没有这样的敌人")) << "there is no ninth wave";
    // Input that is no number is not refused: "x" becomes wave 1 and "12b" an empty text, and the
    // next form opens.
    play.type("TEST_WAVE_ID", "x");
    play.type("TEST_HBUFF_ID", "12b");
    play.tap("confirmItem");
    ASSERT_TRUE(play.waitFor("<totalhp>"));
    EXPECT_EQ(settings.get("TEST_WAVE_ID").integer(), 1);
    EXPECT_EQ(settings.get("TEST_HBUFF_ID").text(), "");
    // Only a readable number replaces a value: the boss gets 1 hit point, while "much" leaves his
    // ap as it was.
    play.type("<totalhp>", "1");
    play.type("<ap>", "much");
    play.tap("confirmItem");
    play.seconds(0.5);
    ASSERT_TRUE(battleEngine.running);
    EXPECT_EQ(battleEngine.getBossInfo()->info.attr.totalhp, 1);
    EXPECT_GT(battleEngine.getBossInfo()->info.attr.ap, 0);
    EXPECT_TRUE(play.waitFor("frontTouchLayer", 60)) << "nobody is told how it went";
}

// The scenes are only opened, run and tapped. The driver's destructor turns every logged fault
// into a failure, so a scene that complains fails here too.
TEST(Developer, TestScenesOpenByTheirNames) {
    Driver play;
    for (const char* name :
         {"DialogScene", "InnerShareLayer", "MainScene", "createTestScene", "addTableView", "createTableView2",
          "TestScene", "compareAtkFrame", "addTouchLayer", "createHead", "addTouchSprite"}) {
        EXPECT_TRUE(developer::openTestScene(name)) << name;
        play.seconds(0.2);
        play.tapAt({480, 325});
        play.seconds(0.2);
    }
    EXPECT_FALSE(developer::openTestScene("Nothing"));
}

}  // namespace
