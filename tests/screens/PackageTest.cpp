// The bag, the shards and everything that opens from them. With GALLERY=folder pictures are saved there.

#include <cstdlib>

#include "app/data/ConfigureStorage.h"
#include "app/data/GuideData.h"
#include "app/data/HandbookData.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/scenes/PackageScene/ItemRequests.h"
#include "app/scenes/Screens.h"
#include "app/util/NotifyName.h"
#include "platform/Settings.h"
#include "tests/screens/TownTest.h"

namespace {

// Plays the bag, the codex, the shard list and the enchanting workshop with simulated taps, drags
// and held fingers, and compares the labels shown, the items and gold owned and the requests
// logged. Each test gives a driver its belongings, mostly those of wealthy(), walks to a screen
// and lets game time pass between steps so that windows can open and replies arrive. Quick
// repeated taps stand for an impatient player, who must not pay or send twice. The two gallery
// tests save pictures, and are skipped unless GALLERY is set.
Value amounts(const char* json) { return parseJson(json); }

// The tests count on these amounts. For example, three stuff_020 leave one after two are sold, and
// 25 equip_shard_7001 make two pieces with five left over. Slot 1 of hero_1001 starts with 25
// enchanting points, and the 9999 of slot 4 are more than any level needs.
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
    // A fresh driver for each edition, so that what was sold, eaten or crafted for one set of
    // pictures is there again for the next.
    for (const char* edition : {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"}) {
        TownDriver play({.edition = edition}, wealthy());
        // The wait comes before the picture, so a window opened by the last tap has 0.6 s to
        // settle.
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
        // The gifts get eight seconds before the walk goes on, because the next step expects to
        // hit an item in the bag.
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
        // The codex is pictured before and after this tap. Tests that want to go straight on set
        // getHandbookGuideKey() first.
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
        // Three pieces are laid on without a wait and not yet paid for, so that the picture shows
        // the preview; the tap on enchanItem after it spends them.
        for (int i = 0; i < 3; ++i) play.tap("stuff_006");
        save("enchant-preview");
        show("enchanItem", "enchanted");
        show("oneKeyEnchantItem", "one-key");
    }
}

// A player in the bag, with an item on the panel.
class BagDriver : public TownDriver {
public:
    // Leaves the test with the bag open and the item's panel shown. The default belongings are
    // built anew for each driver, so no test sees what another one spent.
    explicit BagDriver(const char* item, const Belongings& has = wealthy()) : TownDriver({}, has) {
        tap("packageItem");
        seconds(0.5);
        choose(item);
    }
    void choose(const char* item) {
        EXPECT_TRUE(tap(item)) << item;
        seconds(0.4);
    }
    // Fails the test when the button cannot be tapped, and then waits. Where a test wants several
    // taps in quick succession it calls tap() directly, as the 0.4 s here would let the first one
    // finish.
    void press(const char* button) {
        EXPECT_TRUE(tap(button)) << button;
        seconds(0.4);
    }
    // The middle is worked out once, before the touch begins, so the finger stays where it is even
    // if the node moves or goes. The node has to exist, as the result of find() is used unchecked.
    void hold(const char* node, double time) {
        const Rect box = find(node)->worldBox();
        const Vec2 middle{box.x + box.width / 2, box.y + box.height / 2};
        director.touchBegan(0, middle);
        seconds(time);
        director.touchEnded(0, middle);
        frames(1);
    }
    // Counts over the whole life of the driver, so a test that expects 1 also proves that no
    // earlier step sent the same request.
    int requests(const std::string& name) const { return log.count("request\t" + name); }
};

TEST(Package, SellingTakesTheItemsOnceAndPaysForThem) {
    BagDriver play("stuff_020");
    play.press("saleItem");
    play.tap("addItem");
    // The window starts with one piece and addItem makes it two, at 200 gold each.
    EXPECT_EQ(play.read("totalPrice"), "400");
    // Only the first tap may sell. A second sale would show in the count, which has to be 3 - 2 =
    // 1, and in the gold, which has to be 50000 + 400.
    for (int i = 0; i < 3; ++i) play.tap("saleItem");
    EXPECT_TRUE(play.waitUntilGone("totalPrice"));
    EXPECT_EQ(getItemNum("stuff_020"), 1);
    EXPECT_EQ(playerData->getGold(), 50400);
    EXPECT_EQ(play.read("itemNum"), "1");
}

TEST(Package, ThePanelGoesWithTheLastPiece) {
    BagDriver play("stuff_014");
    // Remembered before the panel leaves, to check that it comes back to exactly the same place.
    const float shown = play.find("itemBg")->worldBox().x;
    play.press("saleItem");
    // The first press opens the sale, this one sells the only piece there is.
    play.press("saleItem");
    // The panel is not removed but slides out to the left, so the test waits until its right edge
    // has passed the border of the screen.
    EXPECT_TRUE(play.waitUntil([&] { return play.find("itemBg")->worldBox().right() < 0; }));
    EXPECT_FALSE(play.isShown("stuff_014"));
    play.choose("stuff_009");
    EXPECT_EQ(play.find("itemBg")->worldBox().x, shown);
}

TEST(Package, CountsGoOnWhileAButtonIsHeldAndStayWithinWhatIsOwned) {
    BagDriver play("stuff_005");
    play.press("saleItem");
    // The count starts at 1. The touch adds one at once, and the repeats at 0.15, 0.30 and 0.45 s
    // add three more, which makes 5.
    play.hold("addItem", 0.55);
    EXPECT_EQ(play.read("currentNum"), "5") << "one at once, then one every 0.15 s";
    // A second without a finger would add six more if the repeat went on after the release.
    play.seconds(1);
    EXPECT_EQ(play.read("currentNum"), "5");
    // Eight seconds are good for more than fifty steps, so it is the 40 pieces owned that end the
    // count, and on the way back the lower bound of 1.
    play.hold("addItem", 8);
    EXPECT_EQ(play.read("currentNum"), "40");
    play.hold("subItem", 8);
    EXPECT_EQ(play.read("currentNum"), "1");
    play.tap("maxItem");
    EXPECT_EQ(play.read("currentNum"), "40");

    // The window goes under the finger.
    const Rect box = play.find("subItem")->worldBox();
    director.touchBegan(0, {box.x + 10, box.y + 10});
    // Posted by hand, so that the window closes while the repeat is still running. Neither the
    // second that follows nor the late release may touch the button that has gone.
    notifications.post(SALE_ITEM_SUCCESS, Value());
    play.seconds(1);
    director.touchEnded(0, {box.x + 10, box.y + 10});
    EXPECT_FALSE(play.isShown("subItem"));
}

TEST(Package, AUseThatTheServerDidNotHearCanBeTriedAgain) {
    BagDriver play("bagNormal_001");
    play.press("funcItem");
    play.tap("maxItem");
    play.stopServer();
    play.tap("useItem");
    // Asserted, since the steps after it need the question on the screen. The generous limit
    // leaves time for the request to be given up.
    ASSERT_TRUE(play.waitUntil([&] { return play.reads("Try again"); }, 60));
    // Nothing is taken from the bag before the server has answered, or a lost request would cost
    // the player both bags.
    EXPECT_EQ(getItemNum("bagNormal_001"), 2);
    play.startServer();
    play.tap("confirmItem");
    EXPECT_TRUE(play.waitFor("getItem"));
    // The repeated request still stands for both bags: 30 cakes become 40, five from each.
    EXPECT_EQ(getItemNum("stuff_010"), 40);
    EXPECT_EQ(getItemNum("bagNormal_001"), 0);
}

TEST(Package, HeroesFromAChestAreRevealedOneAfterTheOther) {
    BagDriver play("stuff_022");
    // Without the hub, which shows them.
    play.clearStage();
    openScreen(Screen::Package);
    std::vector<std::string> revealed;
    // Holds the callback that came with the latest hero. The loop below takes it out before
    // calling it, because the call may announce the next hero and store a new callback here.
    std::function<void()> next;
    // The subscription has to be kept in a variable, as it lasts only as long as this object. It
    // takes the part of the hub: each hero is noted, and the next one comes when the callback is
    // called.
    const Subscription heard = notifications.observe(NOTI_GET_NEW_HERO, [&](const NewHero& hero) {
        revealed.push_back(hero.heroId + (hero.isHave ? " again" : ""));
        next = hero.callback;
    });
    // The reply is posted directly, without a request, which lets the test choose what is in the
    // chest.
    notifications.post(USE_ITEM_NEW_SUCCESS, parseJson(R"({"code": 200, "info": {"box": {
        "0": {"itemId": "hero_1002", "amount": 1}, "1": {"itemId": "hero_1001", "amount": 1, "isHave": true},
        "2": {"itemId": "gold", "amount": 5}}}})"));
    play.seconds(0.5);
    EXPECT_TRUE(play.reads("Soul Stone: Marlo x")) << "an owned hero comes as soul stones";
    while (next) std::exchange(next, {})();
    // The hero already owned comes first although the box lists it second, and the gold is not
    // announced as a hero.
    EXPECT_EQ(revealed, (std::vector<std::string>{"hero_1001 again", "hero_1002"}));
}

TEST(Package, HeroesAreFedAtOnceAndTheServerHearsItInOneGo) {
    BagDriver play("stuff_010");
    play.press("funcItem");
    play.press("closeItem");
    EXPECT_EQ(play.requests("hero_addExp"), 0) << "nobody ate anything";

    play.press("funcItem");
    play.tap("hero_1103");
    // Released before 0.5 s, when the repeat would begin, so it counts as a single tap.
    play.hold("hero_2001", 0.45);
    play.hold("hero_3001", 1.05);
    // A drag across the list scrolls it and must feed nobody; a cake eaten here would show in the
    // 20 that are left.
    play.drag({300, 300}, {300, 360}, 0.4);
    play.stopServer();
    play.startServer();
    // The cakes are reported when the window closes. Further taps on the closing window must not
    // report them again.
    for (int i = 0; i < 3; ++i) play.tap("closeItem");
    EXPECT_TRUE(play.waitUntilGone("heroXpFull"));
    EXPECT_EQ(play.requests("hero_addExp"), 1);
    // One cake is worth 300 points and these three heroes start without any, so the division gives
    // the number of cakes eaten.
    const auto fed = [](const char* hero) { return heroData->getHeroByHeroId(hero)["expAll"].integer() / 300; };
    EXPECT_EQ(fed("hero_1103"), 1);
    EXPECT_EQ(fed("hero_2001"), 1) << "a tap, if a slow one";
    EXPECT_EQ(fed("hero_3001"), 5 + 3) << "one at a time from 0.5 s on, three at a time from 1 s on";
    // One, one and eight cakes were eaten, and 30 - 10 = 20.
    EXPECT_EQ(getItemNum("stuff_010"), 20);
}

TEST(Package, AHeroStopsEatingAtTheTeamsLevelAndWhenFull) {
    // A team of level 3, whose heroes may reach level 3 as well.
    BagDriver play("stuff_010",
                   {.profile = parseJson(R"({"expAll": 60})"), .items = parseJson(R"({"stuff_010": 99})")});
    play.press("funcItem");
    // With 99 cakes in the bag it is the level that ends the meal and not the supply. Once the
    // hero is full, another tap brings only a message.
    play.hold("hero_1001", 3);
    play.seconds(1);
    EXPECT_TRUE(play.isShown("heroXpFull"));
    play.tap("hero_1001");
    EXPECT_TRUE(play.says("addExp.heroTopExp"));
}

TEST(Package, ShardsBecomeWholePieces) {
    TownDriver play({}, wealthy());
    // Set before the list is opened, so that no guidance for a first visit stands in the way of
    // the taps.
    settings.set(getShardGuideKey(), true);
    play.tap("fragmentItem");
    play.seconds(0.5);
    const auto open = [&](const char* shard) {
        play.tap(shard);
        play.seconds(0.4);
        play.tap("funcItem");
        play.seconds(0.4);
    };
    // Four shards are too few for one piece. There is no number to choose then, but combineItem
    // still answers with the reason.
    open("equip_shard_7002");
    EXPECT_TRUE(play.isShown("shardNotEnoughTip"));
    EXPECT_FALSE(play.isShown("addItem"));
    play.tap("combineItem");
    EXPECT_TRUE(play.says("craft.shardNeeded"));
    play.tap("closeItem");
    play.seconds(0.5);

    open("equip_shard_7001");
    play.tap("maxItem");
    // Ten shards make a piece, so 25 allow two, and 25 - 20 = 5 stay in the bag.
    EXPECT_EQ(play.read("currentNum"), "2");
    for (int i = 0; i < 2; ++i) play.tap("combineItem");
    EXPECT_TRUE(play.waitUntilGone("combineItem"));
    EXPECT_EQ(getItemNum("equip_7001"), 2);
    EXPECT_EQ(getItemNum("equip_shard_7001"), 5);
    EXPECT_EQ(play.read("itemNum"), "5");
}

TEST(Package, TheCodexLeadsDownToWhereAPartIsFoundAndBack) {
    BagDriver play("stuff_005");
    settings.set(getHandbookGuideKey(), true);
    play.press("handbookItem");
    // The label reads like "1 / 0". std::stoi takes the leading number and stops at the space.
    const auto page = [&] { return std::stoi(play.read("pageNum")); };
    EXPECT_EQ(page(), 1);
    // There is nothing before the first page, so the arrow must neither leave it nor wrap round to
    // the last.
    play.press("leftArrowItem");
    EXPECT_EQ(page(), 1);
    play.drag({700, 300}, {400, 300});
    EXPECT_EQ(page(), 2);
    EXPECT_FALSE(play.isShown("craftItem")) << "turning a page is no tap";

    play.press("equip_2003");
    play.press("funcItem");
    EXPECT_EQ(play.read("cEquipName"), "Plain Mallet");
    play.press("equip_1003");
    EXPECT_EQ(play.read("cEquipName"), "Old Mallet");
    EXPECT_TRUE(play.isShown("stageName")) << "nobody makes it; it drops in stages";
    // On a part that nobody makes, this button leads back to the piece it was opened from. There
    // the same button crafts, which is why the name is checked in between.
    play.press("craftItem");
    EXPECT_EQ(play.read("cEquipName"), "Plain Mallet");
    // The second tap must not craft again: one request is logged, and one of the three equip_1003
    // is used up.
    for (int i = 0; i < 2; ++i) play.tap("craftItem");
    EXPECT_TRUE(play.waitUntil([&] { return play.read("equipNum") == "1"; }));
    play.seconds(1);
    EXPECT_EQ(play.requests("item_combineToItem"), 1);
    EXPECT_EQ(getItemNum("equip_1003"), 2);
}

TEST(Package, ATabOfTheCodexWithoutEquipmentIsAnEmptyPage) {
    BagDriver play("stuff_005");
    settings.set(getHandbookGuideKey(), true);
    // The entry is passed by value but shares its table with the configuration, so the erase takes
    // effect there. It has to happen before the codex is opened, and leaves no equipment that
    // belongs to a special tab.
    config("item_equip").eachEntry([](std::string_view, Value equip) { equip.erase("Sort_type"); });
    play.press("handbookItem");
    // The twelfth piece stands on the first page of the full list. A page that only overwrote the
    // cells it needs would leave it visible on the empty tab.
    const std::string last = getHandbookEquips()[11];
    EXPECT_TRUE(play.isShown(last));
    play.press("treatmentItem");
    EXPECT_EQ(play.read("pageNum"), "1 / 0");
    EXPECT_FALSE(play.isShown(last)) << "left over from the tab before";
    play.press("allItem");
    EXPECT_TRUE(play.isShown(last));
}

TEST(Package, TheFirstCakeIsEatenUnderGuidance) {
    TownDriver play({}, {.items = parseJson(R"({"stuff_010": 3, "stuff_005": 1})")});
    guideData->setStep(EXP_CLICK_EXPITEM);
    play.tap("packageItem");
    // Each tap on the circle has to bring exactly the next step. The checks are asserted because a
    // step that fails would send all later taps to the wrong place.
    for (const int step : {EXP_CLICK_USE, EXP_CLICK_HERO, EXP_END_TIP}) {
        play.seconds(1);
        ASSERT_TRUE(play.tap("circle"));
        ASSERT_EQ(guideData->getStep(), step);
    }
    play.seconds(1);
    // The last tip points at nothing to tap, so a touch near the edge is enough to end it and move
    // the guide on.
    play.tapAt({30, 600});
    EXPECT_EQ(guideData->getStep(), FIRSTCHARGE_START);
    play.seconds(1);
    play.tap("closeItem");
    EXPECT_TRUE(play.waitUntil([] { return getItemNum("stuff_010") == 2; }));
}

TEST(Enchanting, ItemsArePreviewedAndPaidOnce) {
    TownDriver play({}, wealthy());
    openScreen(Screen::Enchanting);
    play.seconds(0.3);
    const auto press = [&](const char* node) {
        EXPECT_TRUE(play.tap(node)) << node;
        play.seconds(0.5);
    };
    // Without a piece the button only talks. The test presses it before a hero is chosen, to see
    // that it can stand that.
    press("enchanItem");
    EXPECT_EQ(play.read("talk"), "Choose a piece first.");
    press("chooseHeroItem");
    press("hero_1001");

    // This piece is already at its highest level, so both an item and the button are turned down
    // with a remark, and nothing is spent on it.
    press("slot4");
    EXPECT_EQ(play.read("barText"), "Highest level");
    press("stuff_006");
    EXPECT_EQ(play.read("talk"), "More would be wasted.");
    press("enchanItem");
    EXPECT_EQ(play.read("talk"), "It is perfect already.");

    // 25 of 20 + 40 + 60.
    press("slot1");
    EXPECT_EQ(play.read("barText"), "5/40");
    // A stuff_006 gives 15 points. With three, 25 + 45 = 70, and after the first two levels, 20 +
    // 40, there remain 10 of 60. The price is 80 gold a point, so 45 x 80 = 3,600.
    for (int i = 0; i < 3; ++i) press("stuff_006");
    EXPECT_EQ(play.read("barText"), "10/60");
    EXPECT_EQ(play.read("toRank"), "Gleaming");
    EXPECT_EQ(play.read("enchantCost"), "3,600");
    // Takes one piece back: 70 - 15 = 55, which is 35 of 40 in the second level.
    press("taking");
    EXPECT_EQ(play.read("barText"), "35/40");
    for (int i = 0; i < 2; ++i) play.tap("enchanItem");
    EXPECT_TRUE(play.waitUntil([] { return getItemNum("stuff_006") == 10; }));
    play.seconds(1);
    // Two pieces were paid for, 30 points at 80 gold, although the button was tapped twice.
    EXPECT_EQ(playerData->getGold(), 50000 - 30 * 80);
    EXPECT_EQ(play.read("barText"), "35/40");
    EXPECT_FALSE(play.isShown("taking"));
    EXPECT_EQ(play.log.count("request\tequip_enchant"), 1);
}

TEST(Enchanting, AttributesStandBesideTheBarInEveryWindow) {
    // One small window and one large one of a different shape, 3:2 and 4:3.
    for (const auto& [width, height] : {std::pair{480, 320}, {2048, 1536}}) {
        TownDriver play({.width = width, .height = height}, wealthy());
        openScreen(Screen::Enchanting);
        for (const char* step : {"chooseHeroItem", "hero_1001", "slot4"}) {
            play.seconds(0.5);
            ASSERT_TRUE(play.tap(step)) << step;
        }
        play.seconds(0.5);
        const Rect bar = play.find("progressBg")->worldBox(), box = play.find("attrText")->worldBox();
        EXPECT_GT(box.x, bar.right()) << width;
        // Compared as a share of the bar's width, since lengths in themselves differ with the
        // window.
        EXPECT_NEAR(box.width / bar.width, 0.87, 0.05) << width;
    }
}

TEST(Enchanting, AHeldFingerGivesAllThatHelps) {
    TownDriver play({}, wealthy());
    openScreen(Screen::Enchanting);
    play.tap("chooseHeroItem");
    play.seconds(0.5);
    play.tap("hero_1001");
    play.seconds(0.5);
    play.tap("slot1");
    play.seconds(0.5);
    // Where the badge appears that takes them back.
    const Rect box = play.find("stuff_005")->worldBox();
    // Ten units inside the corner. Once the first piece is laid on, the badge that takes pieces
    // back lies under the finger, and the touch must go on giving all the same.
    const Vec2 corner{box.right() - 10, box.top() - 10};
    director.touchBegan(0, corner);
    play.seconds(3);
    director.touchEnded(0, corner);
    play.seconds(1);
    // The 95 points that are missing take 19 pieces of 5.
    EXPECT_TRUE(play.reads("19/40"));
    // 25 + 19 x 5 = 120 = 20 + 40 + 60, so the last level is exactly full and the other 21 pieces
    // are kept, though the finger stays down.
    EXPECT_EQ(play.read("barText"), "60/60");

    play.tap("slot1");
    play.seconds(0.5);
    // The holding finger has number 1, so that it stays down while play.tap() acts as the other
    // hand. It is lifted only after another hero has been chosen, when the piece it was feeding is
    // no longer shown.
    director.touchBegan(1, corner);
    play.tap("chooseHeroItem");
    play.seconds(0.5);
    play.tap("hero_1103");
    play.seconds(0.7);
    EXPECT_EQ(play.read("heroNameLabel"), "Yarrow");
    EXPECT_FALSE(play.reads("+5")) << "the other hand has put the piece away";
    director.touchEnded(1, corner);
}
