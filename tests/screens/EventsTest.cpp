// The window of events, with the real server's calendar.

#include "app/data/ActivityData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "tests/screens/TownTest.h"

TEST(Events, ARewardIsClaimedOnce) {
    TownDriver play({}, {.profile = Value::table({{"expAll", 20000}})});
    dispatcher.doAction(request::ACTIVITY_SEARCHACTIVITYS);
    ASSERT_TRUE(play.waitUntil([] { return activityData->hasRedPoint("giftForLevel"); }));
    openScreen(Screen::Activities);
    ASSERT_TRUE(play.waitFor("receiveItem"));
    play.seconds(1.5);

    const double diamonds = playerData->getDiamond();
    const auto claimed = [] { return activityData->getData("giftForLevel")["record"].size(); };
    play.tap("receiveItem");
    play.tap("receiveItem");
    ASSERT_TRUE(play.waitUntil([&] { return claimed() == 1; }));
    EXPECT_GT(playerData->getDiamond(), diamonds);
    EXPECT_TRUE(play.reads("You received"));
    play.seconds(1);
    play.tap("getItem");
    ASSERT_TRUE(play.waitUntilGone("getItem"));
    play.seconds(4);  // the reward flies to where it belongs
    play.tap("closeItem");
    EXPECT_TRUE(play.waitUntilGone("receiveItem"));
}

TEST(Events, TheListIsAskedAnewWhenOneIsOver) {
    TownDriver play({}, {.profile = Value::table({{"expAll", 20000}})});
    dispatcher.doAction(request::ACTIVITY_SEARCHACTIVITYS);
    ASSERT_TRUE(play.waitUntil([] { return activityData->isShowActivity(); }));
    openScreen(Screen::Activities);
    ASSERT_TRUE(play.waitFor("instrustionLabel"));
    activityData->getData("giftForLevel")["config"].set("endTime", globle->loginTime);
    ASSERT_TRUE(play.waitUntil([&] { return play.reads("This event is over."); }));
    // The server knows better, so the first event is shown again.
    EXPECT_TRUE(play.waitFor("receiveItem"));
}
