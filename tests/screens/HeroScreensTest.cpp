// The hero screens, as a player uses them. With GALLERY=folder pictures of them are saved there, in all languages.

#include <cstdlib>

#include "app/ui/StageItemDespLayer.h"
#include "app/ui/StageSources.h"
#include "tests/screens/TownTest.h"

TEST(HeroScreens, Gallery) {
    const char* gallery = std::getenv("GALLERY");
    if (!gallery) GTEST_SKIP() << "GALLERY names no folder";
    for (const char* edition : {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"}) {
        TownDriver play({.edition = edition});
        const auto save = [&](const char* name) {
            EXPECT_TRUE(play.savePicture(std::string(gallery) + "/heroes-" + name + "-" + edition + ".png"));
        };
        const std::shared_ptr<Node> bubbles[] = {std::make_shared<StageItemDespLayer>("equip_1001"),
                                                 std::make_shared<StageItemDespLayer>("soul_1103"),
                                                 std::make_shared<StageItemDespLayer>("gold"),
                                                 std::make_shared<StageHeroDespLayer>("hero_1203", 8, 3, 20, true)};
        float x = 20;
        for (const auto& bubble : bubbles) {
            bubble->setPosition(x < 800 ? x : x - 740, x < 800 ? 380 : 100);
            director.runningScene()->addChild(bubble, 2000);
            x += 370;
        }
        Node* place = director.runningScene()->add<Node>();
        place->setContentSize({350, 260});
        place->setPosition(10, 80);
        showStageSources(place, Value::list({"stageN_01_01", "stageL_01_04", "stageN_03_01"}), {.showsTries = true});
        save("tips");
    }
}
