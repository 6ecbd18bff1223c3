// The daily gifts, from the hub's button and back.

#include "app/data/ItemData.h"
#include "app/data/SignInData.h"
#include "app/util/DateUtil.h"
#include "tests/screens/TownTest.h"

namespace {

void takeGift(Driver& play) {
    tapOnceThere(play, "getItem");
    ASSERT_TRUE(play.waitUntilGone("getItem"));
    play.seconds(4);  // the gift flies to where it belongs
}

}  // namespace

TEST(SignIn, TodaysGiftIsTakenAndMissedDaysAreMadeUpFor) {
    // The third of January, without a sign-in so far.
    TownDriver play({.dayOfRound = 18}, {.profile = parseJson(R"({"diamond": 25})")});
    ASSERT_TRUE(play.isShown("signInRedPoint"));
    play.tap("dailyRewardItem");
    ASSERT_TRUE(play.waitFor("gift1"));
    play.seconds(0.6);

    play.tap("gift2");
    ASSERT_TRUE(play.waitUntil([&] { return play.reads("Gift 2 of this month"); }));
    play.tapAt({5, 5});
    EXPECT_FALSE(play.reads("Gift 2 of this month"));
    play.tap("gift1");
    ASSERT_TRUE(play.waitFor("getItem"));
    EXPECT_TRUE(play.says("signIn.getAward"));
    takeGift(play);
    EXPECT_FALSE(signInData->canSignIn());

    tapOnceThere(play, "supplItem");
    tapOnceThere(play, "confirmItem");
    takeGift(play);
    EXPECT_EQ(signInData->getSignInTimes(), 2);
    EXPECT_EQ(playerData->getDiamond(), 5);
    EXPECT_EQ(getItemNum("stuff_009"), 20);

    // Too few diamonds for the next one: the way to more of them.
    tapOnceThere(play, "supplItem");
    tapOnceThere(play, "confirmItem");
    ASSERT_TRUE(play.waitUntil([&] { return play.reads("Not enough diamonds"); }));
    tapOnceThere(play, "cancelItem");

    // The second gift is doubled from VIP 1 on.
    EXPECT_EQ(signInData->getGiftState(2), GiftState::ShareLocked);
    play.give({.profile = parseJson(R"({"vipScore": 10})")});
    ASSERT_EQ(signInData->getGiftState(2), GiftState::ShareReady);
    tapOnceThere(play, "gift2");
    ASSERT_TRUE(play.waitFor("getItem"));
    EXPECT_TRUE(play.says("signIn.getVipAward"));
    takeGift(play);
    EXPECT_EQ(getItemNum("stuff_009"), 40);

    tapOnceThere(play, "closeItem");
    ASSERT_TRUE(play.waitUntilGone("gift1"));
    EXPECT_FALSE(play.isShown("signInRedPoint"));
    play.secondsAhead += DateUtil::secondsADay;
    EXPECT_TRUE(play.waitUntil([&] { return play.isShown("signInRedPoint"); }, 60)) << "a new day, a new gift";
}
