// The way into the game, as players walk it. With GALLERY=folder a picture of each screen is saved there, in
// all languages.

#include <cstdlib>

#include "app/network/EventDispatcher.h"
#include "app/scenes/LoginScene/AnnouncementBoard.h"
#include "app/scenes/LoginScene/LockTipLayer.h"
#include "app/scenes/LoginScene/ServerPanel.h"
#include "tests/screens/Driver.h"

TEST(LogIn, Gallery) {
    const char* gallery = std::getenv("GALLERY");
    if (!gallery) GTEST_SKIP() << "GALLERY names no folder";
    for (const char* edition : {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"}) {
        Driver play({.edition = edition});
        int number = 0;
        const auto save = [&](const std::string& name) {
            play.seconds(0.5);
            play.savePicture(std::string(gallery) + "/login" + std::to_string(++number) + "-" + name + "-" + edition +
                             ".png");
        };
        save("splash");
        EXPECT_TRUE(play.waitFor("okItem"));
        save("board");
        play.tap("okItem");
        play.seconds(1);
        save("login");
        play.tap("selectServer");
        save("servers");
        play.tap("closeItem");
        play.seconds(1);
        play.tap("startGame");
        play.seconds(2);
        save("update");
        play.tap("confirmItem");
        play.seconds(0.7);
        save("progress");
        EXPECT_TRUE(play.waitFor("startGame"));
        play.seconds(2);
        play.tap("okItem");
        play.seconds(2);
        play.tap("startGame");
        play.seconds(4);
        save("hub");
    }
}
