// The hero screens, as a player uses them. With GALLERY=folder pictures of them are saved there, in all languages.

#include <cstdlib>

#include "app/ui/StageItemDespLayer.h"
#include "tests/screens/TownTest.h"

namespace {

// Has something to do on every screen.
Belongings grown() {
    return {
        .profile = parseJson(R"({"expAll": 60000, "gold": 900000, "diamond": 5000, "vipScore": 300, "skillPoint": 6})"),
        .items = parseJson(R"({"soul_1001": 65, "soul_1103": 12, "soul_1203": 4, "equip_3001": 1, "equip_3003": 1})"),
        .heros = parseJson(R"({
                "hero_1001": {"expAll": 8000, "rankLevel": 3, "starLevel": 2, "skills": {"0": 5, "1": 3, "2": 1, "3": 1},
                              "equip": {"0": {"enchantExp": {"expAll": 0}}, "1": "", "2": "", "3": "", "4": "", "5": ""}},
                "hero_1101": {"expAll": 3000, "rankLevel": 2},
                "hero_1201": {"expAll": 20000, "rankLevel": 8, "starLevel": 3}})")};
}

}  // namespace

TEST(HeroScreens, Gallery) {
    const char* gallery = std::getenv("GALLERY");
    if (!gallery) GTEST_SKIP() << "GALLERY names no folder";
    const char* only = std::getenv("EDITION");
    for (const std::string edition : {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"}) {
        if (only && edition != only) continue;
        TownDriver play({.edition = edition}, grown());
        const auto save = [&](const char* name, double wait = 0.5) {
            play.seconds(wait);
            EXPECT_TRUE(play.savePicture(std::string(gallery) + "/heroes-" + name + "-" + edition + ".png"));
        };
        play.tap("heroItem");
        save("roster");
        play.tap("hero_1203");
        save("souls");
        play.tap("returnItem");
        play.seconds(0.5);
        play.tap("hero_1103");
        save("cost");
        play.tap("confirmItem");
        play.waitFor("heroName");
        save("newHero", 2.5);
        play.tap("okItem");
        play.seconds(0.5);
        play.tap("hero_1001");
        save("card");
        play.tap("heroCard");
        save("largeCard");
        play.tap("heroCard");
        play.seconds(0.5);
        play.tap("skillPageItem");
        play.seconds(0.5);
        play.tap("skillUpItem");
        save("skills", 0.3);
        play.tap("atrrDetailItem");
        save("attributes");
        play.drag({200, 200}, {200, 600});
        save("attributes2", 1);
        play.tap("equip5");
        save("equip");
        play.tap("funcItem");
        save("worn", 1);
        play.tap("equip2");
        play.seconds(0.5);
        play.tap("funcItem");
        save("craft", 1);
        play.tapAt({930, 20});
        play.seconds(0.5);
        play.tap("upStarItem");
        play.seconds(0.5);
        play.tap("confirmItem");
        save("starring", 0.8);
        save("star", 2);
        play.tap("closeItem");
        play.seconds(0.5);
        play.tap("closeItem");
        play.seconds(0.5);
        play.tap("closeItem");
        play.drag({900, 300}, {300, 300}, 1);
        play.seconds(0.5);
        play.tap("herobookItem");
        save("book");
        play.tap("hero_1001");
        save("page");
        play.tap("attrItem");
        save("page2");
        play.tap("skillItem");
        save("page3");
    }
}
