// The window of events, with the real server's calendar.

#include "app/data/ActivityData.h"
#include "app/data/ChristmasData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/ActScene/ActivityBgLayer.h"
#include "app/scenes/Screens.h"
#include "app/util/NotifyName.h"
#include "platform/Files.h"
#include "scene/Director.h"
#include "server/WallClock.h"
#include "tests/screens/TownTest.h"

// The reward is tapped twice in a row, yet the record of claims has to stand at exactly one.
TEST(Events, ARewardIsClaimedOnce) {
    TownDriver play({}, {.profile = Value::table({{"expAll", 20000}})});
    dispatcher.doAction(request::ACTIVITY_SEARCHACTIVITYS);
    // The search is a request, so its data comes some frames later. The red point shows that the
    // calendar is here and that this player has something to claim.
    ASSERT_TRUE(play.waitUntil([] { return activityData->hasRedPoint("giftForLevel"); }));
    openScreen(Screen::Activities);
    ASSERT_TRUE(play.waitFor("receiveItem"));
    play.seconds(1.5);

    // Taken before the first tap, so that the comparison below sees what the claim brought.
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

// Client and server are made to disagree about the end of an event: the page has to say that it is
// over, and the list that comes back has to show it again.
TEST(Events, TheListIsAskedAnewWhenOneIsOver) {
    TownDriver play({}, {.profile = Value::table({{"expAll", 20000}})});
    dispatcher.doAction(request::ACTIVITY_SEARCHACTIVITYS);
    ASSERT_TRUE(play.waitUntil([] { return activityData->isShowActivity(); }));
    openScreen(Screen::Activities);
    ASSERT_TRUE(play.waitFor("instrustionLabel"));
    // Only the client's copy gets an end time equal to its present time. The server's clock and
    // calendar stay as they are.
    activityData->getData("giftForLevel")["config"].set("endTime", globle->loginTime);
    ASSERT_TRUE(play.waitUntil([&] { return play.says("act.actClose"); }));
    // The server knows better, so the first event is shown again.
    EXPECT_TRUE(play.waitFor("receiveItem"));
}

namespace {

// Gold and diamonds are at hand for the tests that pay for a turn, or that compare what the player
// had before and after.
const Belongings rich{.profile = parseJson(R"({"expAll": 20000, "gold": 900000, "diamond": 5000})")};

// Opens the window of events at this one's page.
ActivityBgLayer* openEvent(Driver& play, std::string_view key) {
    dispatcher.doAction(request::ACTIVITY_SEARCHACTIVITYS);
    // EXPECT and not ASSERT: a fatal assertion returns without a value, which a function that
    // returns the window cannot do.
    EXPECT_TRUE(play.waitUntil([&] { return !activityData->getData(key).empty(); })) << key;
    auto* window = dynamic_cast<ActivityBgLayer*>(openScreen(Screen::Activities));
    play.seconds(1);
    // The page is chosen by its key, as the place of an event in the list changes with the day.
    window->setSelectActivityByKey(key);
    play.seconds(1);
    return window;
}

}  // namespace

// One free turn and then ten paid ones. The second tap falls while the wheel turns and must not
// count, so the server's number ends at 1 + 10 = 11.
TEST(Events, AWheelStopsAtWhatTheServerDrew) {
    TownDriver play({.dayOfRound = 8}, rich);
    openEvent(play, "goldWheel");
    const double gold = playerData->getGold();
    EXPECT_EQ(play.read("freeTimes"), "Free");
    play.tap("oneTimeItem");
    play.tap("oneTimeItem");
    // The data changes with the answer, the label only when the wheel has stopped. Hence the label
    // still has to read "Free" right after this wait.
    ASSERT_TRUE(play.waitUntil([] { return activityData->getFreeTurns("goldWheel") == 0; }));
    EXPECT_EQ(play.read("freeTimes"), "Free") << "the wheel still turns";
    EXPECT_TRUE(play.waitUntilGone("freeTimes"));
    // A second turn would have cost gold. A prize can only add to it, so "not less" is the
    // strictest check that holds for each prize.
    EXPECT_GE(playerData->getGold(), gold) << "once, and for free";

    play.tap("tenTimeItem");
    ASSERT_TRUE(play.waitFor("againItem", 30));
    EXPECT_EQ(activityData->getData("goldWheel")["useTimes"].integer(), 11);
    play.tap("confirmItem");
    ASSERT_TRUE(play.waitUntilGone("againItem"));
    play.tap("gainItem");
    EXPECT_TRUE(play.waitUntil([&] { return play.reads("What you have won"); }));
    play.seconds(1);
    play.tap("closeItem");
    play.seconds(1);
    play.tap("rankItem");
    ASSERT_TRUE(play.waitFor("rankLabel"));
    // The score of the ranking has to agree with the number of turns, 11 again.
    EXPECT_EQ(activityData->getData("goldWheelRank")["myScore"].integer(), 11);
}

namespace {

// The server's clock and ours, from ten seconds before the new day on.
void passFive(Driver& play) {
    const std::int64_t now = globle->loginTime, today = wallClock(now).day;
    // The next five o'clock: at three in the morning it is today's, at noon it is tomorrow's.
    const std::int64_t five = timeAt(now < timeAt(today, 5) ? today : today + 1, 5);
    // From noon to five are 17 hours, 61200 seconds, so the jump is 61190 and leaves ten seconds
    // to go.
    play.secondsAhead += five - 10 - now;
    // The jump is on the server's side alone. This request lets our clock follow before the
    // seconds are counted.
    dispatcher.doAction(request::PLAYER_SYNC_DATA);
    play.seconds(0.5);
    for (int second = 0; second < 14; ++second) {
        // The client's frames do not move secondsAhead, so the server gets its second by hand with
        // each of ours. Fourteen steps from ten seconds before end about four seconds after five.
        ++play.secondsAhead;
        play.seconds(1);
    }
    // In a helper a failed ASSERT leaves only the helper; the test that called it goes on.
    ASSERT_GT(globle->loginTime, five);
}

}  // namespace

TEST(Events, TheDailyWheelDoesNotPromiseMoreDaysThanItHas) {
    TownDriver play;
    // Ten days are added before openEvent asks for the list, so the calendar that arrives is
    // already that of the later day.
    play.secondsAhead += 10 * secondsADay;
    openEvent(play, "sevenDaysWheel");
    EXPECT_EQ(play.read("remainDay"), "4 d");
    play.tap("rewardBtn");
    ASSERT_TRUE(play.waitFor("getItem", 12));
    EXPECT_EQ(play.read("remainDay"), "3 d") << "today's turn is done";
}

// Others have come into the list since, so that each has another place.
TEST(Events, APageStillLeadsToAnotherOnTheNextDay) {
    TownDriver play({.dayOfRound = 8}, rich);
    openEvent(play, "goldWheelRank");
    // Together with the check after passFive this proves that the list has really changed. Without
    // such a change the tap below would show nothing about moved places.
    ASSERT_TRUE(activityData->getData("heroAmount").empty());
    passFive(play);
    ASSERT_FALSE(activityData->getData("heroAmount").empty());
    play.tap("luckyItem");
    EXPECT_TRUE(play.waitFor("oneTimeItem"));
}

TEST(Events, OneThatEndedDuringAFightGivesWayToTheFirst) {
    TownDriver play({.dayOfRound = 6}, rich);
    openEvent(play, "normalDouble");
    // An empty scene takes the place of the fight. The window of events stays beneath it while the
    // day changes, and has to notice the end when it is on top again.
    director.pushScene(std::make_shared<Scene>());
    passFive(play);
    director.popScene();
    ASSERT_TRUE(play.waitUntil([&] { return play.says("act.actClose"); }));
    EXPECT_TRUE(play.waitFor("receiveItem"));
}

TEST(Events, ThoseOfYesterdayAreNotOffered) {
    TownDriver play({.dayOfRound = 7}, rich);
    dispatcher.doAction(request::ACTIVITY_SEARCHACTIVITYS);
    // The point has to be there first, or its absence after five would prove nothing.
    ASSERT_TRUE(play.waitUntil([] { return activityData->hasRedPoint("loginGiveSoul"); }));
    passFive(play);
    EXPECT_FALSE(activityData->hasRedPoint("loginGiveSoul"));
    for (const ActivityData::Entry& event : activityData->getActivityAllData()) EXPECT_NE(event.key, "loginGiveSoul");
}

// Whatever the day: pages have tables of their own, and the log reports what they lack.
TEST(Events, EachHasAPageThatOpens) {
    TownDriver play;
    const std::string data = std::filesystem::absolute(RESOURCES "/server/settings.en.json");
    const Value calendar = parseJson(files.read(data).value_or(""))["calendar"];
    // With an empty calendar the loops below would open no page and the test would pass.
    ASSERT_FALSE(calendar.empty());
    for (const auto& [name, row] : calendar.entries()) {
        // The least that makes an event known: its name, a place in the list and an empty config.
        // So the pages open without the server and whatever the day.
        const Value told = Value::table({{name, Value::table({{"sort", 0}, {"config", Value::table()}})}});
        // Events of this prefix lie one level deeper, below "timeGift".
        const Value activity = name.starts_with("activityTimeGift_") ? Value::table({{"timeGift", told}}) : told;
        notifications.post(NOTI_DATA_UPDATE, Value::table({{"info", Value::table({{"activity", activity}})}}));
    }
    const std::vector<ActivityData::Entry> events = activityData->getActivityAllData();
    EXPECT_GE(events.size() + 1, calendar.size()) << "one stands in the town";
    auto* window = dynamic_cast<ActivityBgLayer*>(openScreen(Screen::Activities));
    for (const ActivityData::Entry& event : events) {
        SCOPED_TRACE(event.key);
        window->setSelectActivityByKey(event.key);
        play.frames(1);
    }
}

// The event ends between the tap and the answer.
TEST(Events, AWheelThatIsOverTakesNothing) {
    TownDriver play({.dayOfRound = 14}, rich);
    openEvent(play, "goldWheel");
    const double gold = playerData->getGold();
    // Noon and 17 hours make five in the morning, when the new day begins. The client is not told,
    // so its page still offers the turn.
    play.secondsAhead += 17 * 3600;
    play.tap("tenTimeItem");
    ASSERT_TRUE(play.waitUntil([&] { return play.says("act.actClose"); }));
    EXPECT_EQ(playerData->getGold(), gold);
}

TEST(Events, ADigBringsMoreThanItCosts) {
    TownDriver play({.dayOfRound = 4}, rich);
    openEvent(play, "diamondMountain");
    const double diamonds = playerData->getDiamond();
    play.tap("hitItem");
    ASSERT_TRUE(play.waitFor("getItem", 12));
    // The price is gone and the prize is in by now, so this compares the sum of both.
    EXPECT_GT(playerData->getDiamond(), diamonds);
}

TEST(Events, CardsAreCoveredAndDrawnUnderTheLuckyTree) {
    TownDriver play({.dayOfRound = 24}, rich);
    ASSERT_TRUE(play.waitFor("christmasTreeItem"));
    openScreen(Screen::CardFlip);
    ASSERT_TRUE(play.waitFor("startItem"));
    play.seconds(1);
    play.tap("card1");
    play.tap("startItem");
    ASSERT_TRUE(play.waitFor("backItem"));
    play.seconds(3);
    play.tap("card1");
    play.tap("card2");
    ASSERT_TRUE(play.waitFor("startItem"));
    int drawn = 0;
    // Each card turned adds one. Neither the tap before the start nor the second card after the
    // draw may raise the sum above one.
    for (int card = 0; card < 6; ++card) drawn += christmasData->isCardReversed(card);
    EXPECT_EQ(drawn, 1);
    play.seconds(2);

    // Both clocks are moved by hand, as no request is sent that would carry the time over. Day 24
    // and eight more lie beyond the round of 28.
    play.secondsAhead += 8 * 24 * 3600;
    globle->loginTime += 8 * 24 * 3600;
    ASSERT_TRUE(play.waitUntil([&] { return play.says("christmasCard.closeTip"); }));
}

TEST(Events, AFriendsCodeIsAcceptedOnce) {
    TownDriver play({.dayOfRound = 1}, rich);
    openEvent(play, "inviteCode");
    play.tap("invitedRewardTap");
    play.seconds(1);
    // First the player's own code, which has to be refused with a message; the box is then opened
    // again for somebody else's.
    play.type("friendCode", activityData->getData("inviteCode")["config"]["code"].text());
    play.tap("okItem");
    EXPECT_TRUE(play.waitUntil([&] { return play.says("act.cannotAcceptInviteMyself"); }));
    play.seconds(3);
    play.tap("invitedRewardTap");
    play.type("friendCode", "brigid");
    play.tap("okItem");
    ASSERT_TRUE(play.waitUntilGone("friendCode"));
    EXPECT_FALSE(activityData->noAcceptInvited());
}
