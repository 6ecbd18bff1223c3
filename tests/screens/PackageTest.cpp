// The bag, the shards and everything that opens from them. With GALLERY=folder pictures are saved there.

#include <cstdlib>

#include "app/data/ItemData.h"
#include "app/scenes/Screens.h"
#include "platform/Settings.h"
#include "tests/screens/TownTest.h"

namespace {

Value amounts(const char* json) { return parseJson(json); }

Belongings wealthy() {
    return {.profile = amounts(R"({"gold": 50000, "diamond": 2000, "expAll": 60000, "vipScore": 0, "name": "Ada"})"),
            .items = amounts(R"({"equip_1003": 3, "equip_1007": 2, "equip_2001": 1, "equip_3005": 1, "equip_5006": 4,
                "scroll_5006": 2, "scroll_4001": 1, "soul_1103": 7, "soul_1001": 20, "stuff_005": 40, "stuff_006": 12,
                "stuff_009": 25, "stuff_010": 30, "stuff_014": 1, "stuff_018": 1, "stuff_020": 3, "stuff_022": 1,
                "bagNormal_001": 2, "bagNormal_002": 1, "equip_shard_7001": 25, "equip_shard_7002": 4,
                "equip_shard_8011": 10, "scroll_shard_4001": 11, "scroll_shard_4002": 2})"),
            .heros = amounts(R"({"hero_1001": {"expAll": 3000, "rankLevel": 3,
                "equip": {"0": {"enchantExp": {"expAll": 0}}, "1": {"enchantExp": {"expAll": 25}}, "2": "", "3": "",
                          "4": {"enchantExp": {"expAll": 9999}}, "5": ""}}, "hero_1103": {"rankLevel": 2},
                "hero_2001": {}, "hero_3001": {"starLevel": 3}})")};
}

}  // namespace

TEST(Package, Gallery) {
    const char* gallery = std::getenv("GALLERY");
    if (!gallery) GTEST_SKIP() << "GALLERY names no folder";
    for (const char* edition : {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"}) {
        TownDriver play({.edition = edition}, wealthy());
        const auto save = [&](const char* name) {
            play.seconds(0.6);
            EXPECT_TRUE(play.savePicture(std::string(gallery) + "/package-" + name + "-" + edition + ".png"));
        };
        const auto show = [&](const char* tapped, const char* name) {
            EXPECT_TRUE(play.tap(tapped)) << tapped;
            save(name);
        };
        show("packageItem", "bag");
        show("equip_5006", "equip");
        show("bagNormal_002", "too-early");
        show("saleItem", "sell");
        play.tap("closeItem");
        play.seconds(0.5);
        show("bagNormal_001", "gift-bag");
        show("funcItem", "use");
        play.tap("addItem");
        show("useItem", "gifts");
        play.tap("getItem");
        play.seconds(8);
        show("stuff_010", "cakes");
        show("funcItem", "feed");
        for (const char* hero : {"hero_1001", "hero_1103", "hero_1103"}) play.tap(hero);
        play.frames(20);
        save("fed");
        play.tap("closeItem");
        play.seconds(1);
        play.tap("equip_5006");
        show("funcItem", "detail");
        play.tap("closeItem");
        play.seconds(0.5);
        show("handbookItem", "codex-first");
        play.tapAt({480, 300});
        save("codex");
        show("rightArrowItem", "codex-next");
        show("equip_2003", "card");
        show("funcItem", "recipe");
        show("equip_1003", "sources");
        play.tap("craftItem");
        show("craftItem", "crafted");
        play.tapAt({480, 20});
        play.seconds(0.5);
        play.tap("closeItem");
        play.tap("popMenuItem");
        show("fragmentItem", "shards-first");
        play.tap("equip_shard_7001");
        play.seconds(1);
        play.tap("funcItem");
        save("combine");
    }
}

TEST(Enchanting, Gallery) {
    const char* gallery = std::getenv("GALLERY");
    if (!gallery) GTEST_SKIP() << "GALLERY names no folder";
    for (const char* edition : {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"}) {
        TownDriver play({.edition = edition}, wealthy());
        const auto save = [&](const char* name) {
            play.seconds(0.6);
            EXPECT_TRUE(play.savePicture(std::string(gallery) + "/package-" + name + "-" + edition + ".png"));
        };
        const auto show = [&](const char* tapped, const char* name) {
            EXPECT_TRUE(play.tap(tapped)) << tapped;
            save(name);
        };
        openScreen(Screen::Enchanting, true);
        save("workshop-first");
        play.tapAt({480, 300});
        save("workshop");
        show("chooseHeroItem", "choose-hero");
        show("hero_1001", "enchant-hero");
        show("slot1", "enchant-piece");
        for (int i = 0; i < 3; ++i) play.tap("stuff_006");
        save("enchant-preview");
        show("enchanItem", "enchanted");
        show("oneKeyEnchantItem", "one-key");
    }
}

TEST(Package, SellingTakesTheItemsOnceAndPaysForThem) {
    TownDriver play({}, wealthy());
    play.tap("packageItem");
    play.seconds(0.5);
    play.tap("stuff_020");
    play.seconds(0.3);
    play.tap("saleItem");
    play.seconds(0.3);
    play.tap("addItem");
    EXPECT_EQ(play.read("totalPrice"), "400");
    for (int i = 0; i < 3; ++i) play.tap("saleItem");
    EXPECT_TRUE(play.waitUntilGone("totalPrice"));
    EXPECT_EQ(getItemNum("stuff_020"), 1);
    EXPECT_EQ(playerData->getGold(), 50400);
    EXPECT_EQ(play.read("itemNum"), "1");
}
