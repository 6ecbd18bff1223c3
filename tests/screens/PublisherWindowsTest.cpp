/*
 * Taps through the payment window and the user center and compares what reaches the caller. Each
 * payment is given two callbacks that append to one string, so the string tells which of them ran
 * and how often. The stage is cleared first to get the opening screen out of the way, and the
 * pauses give windows time to come and go between taps.
 */
#include "app/publisher/PublisherWindows.h"

#include "app/publisher/SSOFactory.h"
#include "app/scenes/Screens.h"
#include "platform/host/StandInHost.h"
#include "tests/screens/Driver.h"

namespace {

TEST(PublisherWindows, APaymentIsConfirmedRefusedOrLeft) {
    Driver play;
    play.clearStage();
    standInHost.reportOrder = {};
    const std::pair<const char*, const char*> answers[] = {
        {"payItem", "paid"}, {"declineItem", "refused"}, {"closeItem", ""}};
    for (const auto& [button, answer] : answers) {
        // Both callbacks hold this string by reference, so the window must be gone before the
        // round ends; the wait for the button to vanish covers that.
        std::string heard;
        SSOFactory::getInstance().pay(
            {.productId = "gems"}, [&] { heard += "paid"; }, [&] { heard += "refused"; });
        ASSERT_TRUE(play.waitFor(button));
        play.seconds(0.5);
        // A second tap decides nothing more.
        play.tap(button);
        play.tap(button);
        EXPECT_TRUE(play.waitUntilGone(button));
        EXPECT_EQ(heard, answer);
    }
    // Whoever is thrown back to the log-in meanwhile has not paid.
    std::string heard;
    SSOFactory::getInstance().pay(
        {.productId = "gems"}, [&] { heard += "paid"; }, [&] { heard += "refused"; });
    play.clearStage();
    play.seconds(0.5);
    EXPECT_EQ(heard, "");
}

TEST(PublisherWindows, SigningOutLeadsBackToTheDoor) {
    Driver play;
    ASSERT_TRUE(play.waitFor("okItem"));
    play.clearStage();
    openScreen(Screen::UserCenter);
    play.seconds(0.5);
    EXPECT_EQ(play.read("account"), "Guest");
    play.tap("signOutItem");
    ASSERT_TRUE(play.waitFor("playerName"));
    play.seconds(0.5);
    // Closed without a name, the start button brings it back.
    play.tap("closeItem");
    ASSERT_TRUE(play.waitUntilGone("playerName"));
    play.seconds(1);
    play.tap("startGame");
    EXPECT_TRUE(play.waitFor("playerName"));
}

}  // namespace
