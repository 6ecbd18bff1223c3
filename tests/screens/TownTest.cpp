// The hub, as a player uses it. With GALLERY=folder pictures of its screens are saved there, in all languages.

#include "tests/screens/TownTest.h"

#include <cstdlib>

TEST(Town, Gallery) {
    const char* gallery = std::getenv("GALLERY");
    if (!gallery) GTEST_SKIP() << "GALLERY names no folder";
    for (const char* edition : {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"}) {
        TownDriver play({.edition = edition});
        const auto save = [&](const char* name) {
            EXPECT_TRUE(play.savePicture(std::string(gallery) + "/hub-" + name + "-" + edition + ".png"));
        };
        save("start");
        play.drag({100, 300}, {900, 300}, 1);
        save("left");
        for (int i = 0; i < 2; ++i) play.drag({900, 300}, {60, 300}, 1);
        save("right");
        play.tap("portrait");
        play.seconds(0.5);
        save("player");
        play.tap("sysSettingItem");
        play.seconds(0.5);
        save("settings");
        play.drag({480, 200}, {480, 400});
        play.seconds(1);
        save("notifications");
    }
}

TEST(Town, AClosedBuildingSaysWhenItOpens) {
    TownDriver play;
    ASSERT_TRUE(play.tap("arenaItem"));
    EXPECT_TRUE(play.reads("opens at team level 8"));
}
