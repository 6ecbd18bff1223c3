// Shops, tavern, tasks and treasury, as a player uses them. With GALLERY=folder pictures are saved there.

#include <cstdlib>

#include "app/data/CashShopData.h"
#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/data/ShopData.h"
#include "app/scenes/Screens.h"
#include "app/scenes/ShopScene/BuyItemConfirmLayer.h"
#include "app/scenes/TavernScene/OpenBoxLayer.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/PlatformUtil.h"
#include "platform/Settings.h"
#include "tests/screens/TownTest.h"

namespace {

// The galleries press buttons that cost something. With empty purses the pictures could show
// refusals where purchases are meant.
Belongings wealthy() {
    return {.profile = parseJson(R"({"gold": 250000, "diamond": 4000, "expAll": 60000, "vipScore": 12000,
                "goldPVP": 900, "goldTOR": 900, "goldRaid": 900, "goldPeak": 900, "name": "Ada"})"),
            .items = parseJson(R"({"stuff_014": 3, "stuff_015": 1, "stuff_016": 2})")};
}

// Takes pictures of one driver's screen. The edition ends each file name, so "shop-A" becomes
// "shop-A-IOS_ORVEL_XM_EN.png" and the editions do not overwrite each other. It keeps a reference
// to the driver, which therefore has to be declared first and live longer.
class Gallery {
public:
    // Null when the variable is not set. save() builds a string from it and cannot take null, so a
    // test that uses a Gallery has to skip itself first.
    static const char* folder() { return std::getenv("GALLERY"); }

    // The edition is copied into a string of its own, so a temporary such as std::to_string(width)
    // may be passed.
    Gallery(Driver& play, std::string_view edition) : play_(play), edition_(edition) {}
    // The game runs for this long before the picture is taken, so that windows have finished
    // moving.
    void save(const std::string& name, double after = 0.6) {
        play_.seconds(after);
        EXPECT_TRUE(play_.savePicture(std::string(folder()) + "/" + name + "-" + edition_ + ".png"));
    }
    // A tap that finds nothing is reported with the node's name, but the picture is still taken
    // and shows what was there instead.
    void tap(const char* node, const std::string& name, double after = 0.6) {
        EXPECT_TRUE(play_.tap(node)) << node;
        save(name, after);
    }

private:
    Driver& play_;
    const std::string edition_;
};

// The window of this kind over the running scene.
template <class T>
T* shown() {
    // Looks at the direct children of the scene and takes the first that fits. The result is null
    // when no such window is open, and the tests use it unchecked, so the window must have had
    // time to appear.
    for (const auto& node : director.runningScene()->children())
        if (T* found = dynamic_cast<T*>(node.get())) return found;
    return nullptr;
}

constexpr const char* editions[] = {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"};

}  // namespace

TEST(Shops, Gallery) {
    if (!Gallery::folder()) GTEST_SKIP() << "GALLERY names no folder";
    for (const char* edition : editions) {
        TownDriver play({.edition = edition}, wealthy());
        Gallery gallery(play, edition);
        openScreen(Screen::Market);
        gallery.save("shop-sale", 1);
        // The market opens with the sale on top. This closes the sale, and the next picture shows
        // the shelves beneath.
        play.tap("closeItem");
        gallery.save("shop-A", 0.3);
        gallery.tap("goods0", "shop-buy");
        gallery.tap("buyItem", "shop-sold", 1);
        gallery.tap("refreshItem", "shop-refresh");
        // The first tap closes the question about refreshing, the second the shop. Without the
        // pause between them both could land on the same window.
        play.tap("closeItem");
        play.seconds(0.5);
        play.tap("closeItem");
        // Has to be answered before the goblin's shop is opened in the next step, hence the half
        // second.
        dispatcher.doAction(request::SHOP_FOREVERB);
        play.seconds(0.5);
        openScreen(Screen::GoblinShop);
        play.seconds(1);
        play.tap("closeItem");
        gallery.save("shop-B");
        play.tap("closeItem");
        openScreen(Screen::AdventureShop);
        gallery.save("shop-bundles", 1);
        gallery.tap("buy10", "shop-bundle-buy");
        play.tap("confirmItem");
        gallery.save("shop-bundle-bought", 1.5);
        play.tap("getItem");
        play.seconds(4);
        play.tap("closeItem");
        for (const char* kind : {"P", "T", "raid", "peak", "goldLuck"}) {
            openScreen(Screen::Shop, kind);
            gallery.save(std::string("shop-") + kind, 1);
            play.tap("closeItem");
            play.seconds(0.5);
        }
    }
}

TEST(Shops, GalleryOfSizes) {
    if (!Gallery::folder()) GTEST_SKIP() << "GALLERY names no folder";
    // A large screen of 4:3 and a small one of 3:2. The width takes the place of the edition in
    // the file names, as in "shop-2048.png".
    for (const auto& [width, height] : {std::pair{2048, 1536}, {480, 320}}) {
        TownDriver play({.width = width, .height = height}, wealthy());
        Gallery gallery(play, std::to_string(width));
        for (const auto& [screen, name] : {std::pair{Screen::Shop, "shop"},
                                           {Screen::Tavern, "tavern"},
                                           {Screen::DailyTasks, "tasks"},
                                           {Screen::Recharge, "vip"},
                                           {Screen::FirstCharge, "first-charge"},
                                           {Screen::AdventureShop, "bundles"}}) {
            // "P" is the kind that Screen::Shop needs. The loop hands it to the other screens as
            // well, which are opened without it elsewhere.
            openScreen(screen, "P");
            gallery.save(name, 1);
            play.tap("closeItem");
            play.seconds(0.5);
        }
        openScreen(Screen::Tavern);
        play.seconds(0.5);
        gallery.tap("tenItem", "tavern-ten", 9);
    }
}

// An impatient player taps everything twice.
TEST(Shops, SellEachThingOnce) {
    TownDriver play({}, {.profile = parseJson(R"({"gold": 250000, "diamond": 4000, "expAll": 60000})")});
    openScreen(Screen::Market);
    ASSERT_TRUE(play.waitFor("goods0"));
    // Both purses are noted because the offer may cost either gold or diamonds.
    const double gold = playerData->getGold(), diamonds = playerData->getDiamond();
    play.tap("goods0");
    play.seconds(0.5);
    // Taken from the open window, since the window is gone once the purchase is through.
    const Value goods = shown<BuyItemConfirmLayer>()->goods();
    for (int i = 0; i < 3; ++i) play.tap("buyItem");
    EXPECT_TRUE(play.waitUntilGone("buyItem"));
    const double price = payPrice(goods);
    // One purse falls by the price and the other stays, so the two differences add up to it. At a
    // price of 500 a second purchase would make the sum 1000.
    EXPECT_EQ(gold - playerData->getGold() + diamonds - playerData->getDiamond(), price);
    EXPECT_TRUE(play.isShown("soldOutTag"));
    play.tap("goods0");
    play.seconds(0.5);
    EXPECT_FALSE(play.isShown("buyItem")) << "it is sold";
}

TEST(Shops, AnOfferGoesWithItsGoods) {
    TownDriver play({}, {.profile = parseJson(R"({"gold": 250000, "expAll": 60000})")});
    openScreen(Screen::Market);
    ASSERT_TRUE(play.waitFor("goods0"));
    play.tap("goods0");
    play.seconds(0.5);
    // Meanwhile the shelves are filled anew.
    Value goods = shown<BuyItemConfirmLayer>()->goods().copy();
    // The copy keeps the window's own goods as they were. One more on the price, say 501 for 500,
    // makes the new offer a different one in the same place on the shelf.
    goods.set("price", goods["price"].number() + 1);
    const Value shop = Value::table({{"goods", Value::table({{"0", goods}})}, {"times", 0}});
    // Posts the message that follows a change of the shelves, without asking the server. The open
    // window must see that its goods are no longer there and close unbidden.
    notifications.post(BUY_GOODS_SUCCESS, Value::table({{"info", Value::table({{"shopA", shop}})}}));
    EXPECT_TRUE(play.waitUntilGone("buyItem"));
}

TEST(Shops, AMerchantSaysGoodbye) {
    TownDriver play;
    // Tells the client, in the form of a data update, that the merchant has been there since the
    // given time.
    const auto visit = [](std::int64_t since) {
        const Value merchant = Value::table({{"isDsp", 1}, {"dspTime", since}});
        notifications.post(NOTI_DATA_UPDATE, parseJson(R"({"info": {"shop": {"shopB": )" + toJson(merchant) + "}}}"));
    };
    // He came 3590 seconds before the log-in, so his time runs out within the 20 seconds waited
    // for below, yet leaves enough to enter his shop and open an offer.
    visit(globle->loginTime - 3590);
    play.seconds(1);
    play.tap("unlockBg");
    play.seconds(1);
    play.tap("shopBItem");
    ASSERT_TRUE(play.waitFor("refreshItem"));
    // Puts a known offer that is not yet sold into the first place, so that goods0 can be opened
    // whatever the shelves held before.
    notifications.post(BUY_GOODS_SUCCESS, parseJson(R"({"info": {"shopB": {"goods": {"0":
        {"items": "stuff_005", "amount": 1, "price": 1, "type": 0, "status": 0}}}}})"));
    play.tap("goods0");
    EXPECT_TRUE(play.waitFor("buyItem"));
    EXPECT_TRUE(play.waitUntil([&] { return play.reads(LocalizedString("shop.shopBTimeOverTip")); }, 20));
    EXPECT_FALSE(play.isShown("buyItem")) << "he takes his offers along";
    play.seconds(0.5);
    play.tap("confirmItem");
    EXPECT_TRUE(play.waitUntilGone("refreshItem"));
}

// The server goes in the middle of everything and comes back.
TEST(Shops, SurviveALostServer) {
    TownDriver play({}, {.profile = parseJson(R"({"gold": 250000, "expAll": 60000})")});
    for (const Screen screen : {Screen::Market, Screen::Tavern, Screen::DailyTasks, Screen::Recharge}) {
        // The server goes before the screen opens, so the screen's own first requests already
        // fail.
        play.stopServer();
        openScreen(screen);
        play.seconds(2);
        // One list serves all four screens. Where a button does not exist the tap finds nothing,
        // and its result is ignored on purpose.
        for (const char* button : {"refreshItem", "tenItem", "mission_energy", "item", "closeItem"}) play.tap(button);
        play.seconds(1);
        play.startServer();
        // The offer to try again.
        for (int i = 0; i < 20 && play.tap("confirmItem"); ++i) play.seconds(1);
        // Repeated requests have to be finished before the windows are closed, or a late answer
        // would fall into the next round.
        play.waitUntil([] { return http.isIdle(); });
        // Closes whatever is still open, one window at a time, and stops at the first tap that
        // finds no button.
        for (int i = 0; i < 5 && play.tap("closeItem"); ++i) play.seconds(0.5);
    }
    EXPECT_TRUE(play.tap("portrait"));
    EXPECT_TRUE(play.waitFor("sysSettingItem")) << "the town can be used again";
}

TEST(Tavern, Gallery) {
    if (!Gallery::folder()) GTEST_SKIP() << "GALLERY names no folder";
    for (const char* edition : editions) {
        {
            // The inner braces end this town before the next one starts, because both would work
            // on the same global director and player data. This one belongs to a new player, the
            // next to a wealthy one.
            TownDriver play({.edition = edition});
            Gallery gallery(play, edition);
            gallery.tap("tavern", "tavern-new", 1);
            // The first tap unfolds the chest and the second opens it.
            play.tap("item");
            gallery.save("tavern-unfolded");
            play.tap("item");
            gallery.save("tavern-opening", 0.9);
            gallery.save("tavern-hero", 3);
            play.tap("okItem");
            gallery.save("tavern-one", 1.5);
        }
        TownDriver play({.edition = edition}, wealthy());
        Gallery gallery(play, edition);
        gallery.tap("tavern", "tavern-three", 1);
        play.tap("item");
        gallery.save("tavern-soul");
        play.tap("soulOneItem");
        // How many heroes have to be greeted is not known beforehand. Each round greets one if
        // okItem is there and otherwise taps an empty spot to move things along. It ends with
        // confirmItem, or after 60 rounds of half a second.
        for (int i = 0; i < 60 && !play.isShown("confirmItem"); ++i) {
            play.seconds(0.5);
            if (!play.tap("okItem")) play.tapAt({480, 20});
        }
        gallery.save("tavern-six");
        play.tap("confirmItem");
        play.seconds(0.5);
        play.tap("offItem");
        play.seconds(0.5);
        gallery.tap("previewItem", "tavern-preview");
        gallery.tap("preBtn", "tavern-preview-golden");
    }
}

TEST(Tavern, WhatAChestHoldsScrollsUnderTheFinger) {
    TownDriver play;
    openScreen(Screen::Tavern);
    play.seconds(1);
    ASSERT_TRUE(play.tap("previewItem"));
    play.seconds(0.6);
    // The board scrolls with the content, so its height tells how far the list has moved.
    const auto heightOfTitle = [&] { return play.find("board")->worldBox().y; };
    const float before = heightOfTitle();
    const Vec2 hero{400, 230};
    // The touches go to the director directly, because the finger has to stay down between the
    // steps: resting shows the hero, moving hides him again and scrolls.
    director.touchBegan(0, hero);
    play.seconds(0.2);
    EXPECT_TRUE(play.isShown("lvLabel")) << "who it is";
    director.touchMoved(0, hero + Vec2{0, 100});
    // The finger moves 100 units, but half of that is enough here, as part of the way may pass
    // before scrolling sets in.
    EXPECT_GT(heightOfTitle(), before + 50);
    EXPECT_FALSE(play.isShown("lvLabel"));
    director.touchEnded(0, hero + Vec2{0, 100});
}

TEST(Tavern, TheSoulChestShowsWhatItHoldsOnANewDay) {
    TownDriver play({}, {.profile = Value::table({{"vipScore", 100000}})});
    openScreen(Screen::Tavern);
    play.seconds(1);
    // Two heroes, one after the other, in a tavern that stays open: the first might have been on
    // show already, but both names can appear only if the icon follows the update.
    for (const char* hero : {"hero_1102", "hero_2204"}) {
        notifications.post(NOTI_DATA_UPDATE,
                           Value::table({{"info", Value::table({{"soul", Value::table({{"weekHot", hero}})}})}}));
        // Looked up again in each round, because the update may have replaced the icon.
        const Rect icon = play.find("soulIcon4")->worldBox();
        director.touchBegan(0, {icon.x + icon.width / 2, icon.y + icon.height / 2});
        play.seconds(0.3);
        EXPECT_TRUE(play.reads(getHeroNameById(hero))) << hero;
        director.touchEnded(0, {icon.x + icon.width / 2, icon.y + icon.height / 2});
    }
}

TEST(Tavern, ASecondTapOnANewHeroBuysNoSecondChest) {
    TownDriver play;
    // The window is given its hero ready-made, so no chest has been asked for yet and the log
    // starts without a request for one.
    openWindow<OpenBoxLayer>(goldenDraw, parseJson(R"({"0": {"itemId": "hero_1102", "amount": 1}})"));
    ASSERT_TRUE(play.waitFor("okItem"));
    play.seconds(1);
    // The place is remembered before the first tap. okItem goes away with that tap, and the later
    // ones must hit the same spot whatever button has come to lie there.
    const Rect button = play.find("okItem")->worldBox();
    for (int i = 0; i < 3; ++i) {
        play.tapAt({button.x + button.width / 2, button.y + button.height / 2});
        play.seconds(0.15);
    }
    play.seconds(2);
    EXPECT_EQ(play.log.count("request\tbox_golden"), 0);
    // The counterpart: a tap that is meant buys exactly one chest, which also shows that the count
    // above looks for the right words in the log.
    play.tap("againItem");
    EXPECT_EQ(play.log.count("request\tbox_golden"), 1);
}

// The way of a new player through the tavern, led by the pointer.
TEST(Tavern, TeachesToOpenTwoChests) {
    TownDriver play;
    guideData->setStep(CLICK_BRONZE_BOX);
    play.tap("tavern");
    // Taps where the pointer shows and not on a button by name, so a pointer in the wrong place
    // fails the test. The circle's position is relative to its parent and has to be converted
    // before the tap.
    const auto follow = [&] {
        ASSERT_TRUE(play.waitFor("finger")) << guideData->getStep();
        play.seconds(0.5);
        const Vec2 place = play.find("circle")->parent()->toWorld(play.find("circle")->position());
        play.tapAt(place);
    };
    // A new hero needs his entrance, so okItem is left alone for three seconds after it has
    // appeared.
    const auto greet = [&] {
        ASSERT_TRUE(play.waitFor("okItem"));
        play.seconds(3);
        play.tap("okItem");
        play.seconds(1);
    };
    follow();
    EXPECT_EQ(guideData->getStep(), CLICK_BUY_BRONZE);
    follow();
    EXPECT_EQ(guideData->getStep(), CLICK_GET_BRONZE);
    greet();
    follow();
    EXPECT_EQ(guideData->getStep(), CLICK_GOLDEN_BOX);
    // Two steps in a row, to choose the golden chest and to buy it. The hero that must then be
    // greeted shows that both worked.
    follow();
    follow();
    greet();
    follow();
    EXPECT_EQ(guideData->getStep(), CLICK_EXIT_BOX);
    follow();
    EXPECT_EQ(guideData->getStep(), FIRST_CREATEROLE);
    EXPECT_TRUE(play.waitUntilGone("previewItem"));
    EXPECT_EQ(heroData->getOwnedHeroNum(), 3);
}

TEST(Tasks, Gallery) {
    if (!Gallery::folder()) GTEST_SKIP() << "GALLERY names no folder";
    for (const char* edition : editions) {
        TownDriver play({.edition = edition}, wealthy());
        Gallery gallery(play, edition);
        gallery.tap("todolistItem", "tasks-daily");
        play.drag({480, 150}, {480, 420});
        gallery.save("tasks-daily-more", 1);
        // Goes back by 320 units after 270 the other way, so the list is surely at its start again
        // and mission_sweep can be tapped.
        play.drag({480, 420}, {480, 100});
        play.seconds(1);
        gallery.tap("mission_sweep", "tasks-claimed", 1);
        play.tap("getItem");
        play.seconds(3);
        play.tap("closeItem");
        play.seconds(0.5);
        gallery.tap("taskItem", "tasks-once");
    }
}

TEST(Tasks, AreClaimedOnceAndLeadOn) {
    TownDriver play({}, {.profile = parseJson(R"({"expAll": 1000, "name": "Ada"})")});
    play.tap("taskItem");
    ASSERT_TRUE(play.waitFor("once_level10"));
    const double diamonds = playerData->getDiamond();
    // Three taps, one reward: the diamonds may rise by 50, and a second claim would make it 100.
    for (int i = 0; i < 3; ++i) play.tap("once_level10");
    ASSERT_TRUE(play.waitFor("getItem"));
    EXPECT_EQ(playerData->getDiamond(), diamonds + 50);
    play.seconds(0.5);
    play.tap("getItem");
    play.seconds(4);
    EXPECT_FALSE(play.isShown("once_level10"));
    // The next task of the same kind takes the place of the one claimed.
    EXPECT_TRUE(play.isShown("once_level20"));

    play.tap("closeItem");
    play.seconds(0.5);
    play.tap("todolistItem");
    ASSERT_TRUE(play.waitFor("mission_monthcard"));
    // Other tasks may have a gotoItem too, and a tap by name could hit one of those. Renaming the
    // one inside this task makes it unmistakable.
    play.find("mission_monthcard")->find("gotoItem")->setName("toTheTreasury");
    play.tap("toTheTreasury");
    EXPECT_TRUE(play.waitFor("product1"));
}

TEST(Treasury, SellsOnceATap) {
    TownDriver play;
    openScreen(Screen::Recharge);
    play.seconds(0.5);
    // Three taps on the product must lead to a single payment window, which is why payItem has to
    // be gone after one payment.
    for (int i = 0; i < 3; ++i) play.tap("product3");
    ASSERT_TRUE(play.waitFor("payItem"));
    play.seconds(0.5);
    play.tap("payItem");
    play.seconds(2);
    EXPECT_FALSE(play.isShown("payItem"));
    play.tap("confirmItem");
    // The diamonds arrive some time after the payment, hence the wait. The total must be exactly
    // 120, so a product credited twice would fail.
    EXPECT_TRUE(play.waitUntil([] { return playerData->getDiamond() == 120; })) << playerData->getDiamond();
    EXPECT_EQ(cashShopData->getFirstChargeState(), 1);
}

TEST(Treasury, LeavesTheChoiceToAPublisherWithAShop) {
    TownDriver play({.edition = ""});
    openScreen(Screen::Recharge);
    tapOnceThere(play, "vipRights");
    tapOnceThere(play, "privilegeItem");
    for (const char* button : {"monthlyCard", "rechargeItem"}) {
        tapOnceThere(play, button);
        EXPECT_TRUE(play.says("vip.chargeUnSucc")) << "developers have no publisher";
        // The message has to fade before the next button is tapped, or the first one's message
        // would pass for the second's.
        EXPECT_TRUE(play.waitUntil([&] { return !play.says("vip.chargeUnSucc"); }));
    }
    play.tap("closeItem");
    EXPECT_TRUE(play.waitUntilGone("rechargeItem"));
}

TEST(Treasury, Gallery) {
    if (!Gallery::folder()) GTEST_SKIP() << "GALLERY names no folder";
    for (const char* edition : editions) {
        TownDriver play({.edition = edition}, wealthy());
        Gallery gallery(play, edition);
        openScreen(Screen::Recharge);
        gallery.save("vip-products");
        gallery.tap("product1", "vip-payment", 1);
        play.tap("payItem");
        gallery.save("vip-paid", 1.5);
        play.tap("confirmItem");
        gallery.save("vip-after", 1);
        gallery.tap("privilegeItem", "vip-rights");
        play.tap("closeItem");
        play.seconds(0.5);
        openScreen(Screen::FirstCharge);
        gallery.save("first-charge");
        gallery.tap("toChargeItem", "first-charge-hero", 4);
        // The screens go first, then PLATFORM is emptied, and the treasury is opened anew to show
        // its other face. The next round's driver brings its edition along again.
        play.clearStage();
        PLATFORM.clear();
        openScreen(Screen::Recharge);
        gallery.save("vip-publisher");
    }
}

TEST(Shops, WhatIsNotForSaleByItselfIsShownWithoutAPrice) {
    TownDriver play({}, {.items = parseJson(R"({"stuff_005": 3})")});
    // Opened with nothing but the item's id, so there is no offer to take a price from. The button
    // buyItem then reads "OK" and does no more than close the window.
    openWindow<AdventureItemConfirmLayer>("stuff_005");
    EXPECT_EQ(play.read("ownedNum"), "3");
    EXPECT_EQ(play.read("craftLabel"), "OK");
    EXPECT_FALSE(play.isShown("costLayer"));
    // Unlike the galleries this test runs without the folder too. The picture is an extra, and the
    // pause for it is spent only when one is wanted.
    if (const char* folder = std::getenv("GALLERY")) {
        play.seconds(0.5);
        play.savePicture(std::string(folder) + "/item.png");
    }
    play.tap("buyItem");
    EXPECT_TRUE(play.waitUntilGone("buyItem"));
}
