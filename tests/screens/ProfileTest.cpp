// What a player does between fights in town: purchases, names and looks, letters, and the pop-ups that celebrate.
// With GALLERY=folder a picture of each is saved there, in all languages.

#include <cstdlib>

#include "app/data/ConfigureStorage.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/data/UpdateData.h"
#include "app/scenes/HeroScene/HeroUpRankSuccendLayer.h"
#include "app/scenes/MainScene/LevelUpLayer.h"
#include "app/scenes/MainScene/UnlockFuncLayer.h"
#include "app/scenes/MainScene/VipLevelUpLayer.h"
#include "app/scenes/Screens.h"
#include "app/scenes/ShareScene/SharePictures.h"
#include "app/scenes/ShopScene/AnnounceOverLayer.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "platform/Http.h"
#include "scene/Widgets.h"
#include "tests/screens/TownTest.h"

namespace {

// Walks through the windows a player meets in town, from shops and names to letters and
// celebrations, and checks what they cost, what they refuse and what they leave behind. The
// gallery opens each entry of a table over the hub, plays its taps, saves a picture and clears the
// stage again. The other tests set up a player, let tell() pass data in as a server's reply would,
// and use tap(), which waits for the window and for open requests. Comparing balances and logged
// requests shows whether something was bought, refused on the spot or sent twice.
struct Scenery {
    const char* name;
    // A plain function pointer, so the lambdas in the table cannot capture anything and have to
    // make whatever they need themselves.
    void (*open)();
    // Tapped one after the other.
    std::vector<const char*> taps = {};
};

// Played in this order with one driver for each display, so changes stay: gold that was bought,
// the guild that was joined and the guide's step are still there for the entries that follow.
const Scenery sceneries[] = {
    {"gold", [] { openScreen(Screen::AddGold); }},
    {"gold-many", [] { openScreen(Screen::AddGold); }, {"longUseItem"}},
    {"gold-bought", [] { openScreen(Screen::AddGold); }, {"longUseItem", "confirmItem"}},
    {"strength", [] { openScreen(Screen::AddStrength); }},
    {"name", [] { openScreen(Screen::Rename); }},
    {"portrait", [] { openScreen(Screen::ChooseHead); }},
    {"frame", [] { openScreen(Screen::ChooseHeadFrame); }},
    {"gift", [] { openScreen(Screen::GiftCode); }},
    {"mails", [] { openScreen(Screen::Mail); }},
    {"mail", [] { openScreen(Screen::Mail); }, {"contentBg"}},
    {"over",
     [] {
         openWindow<AnnounceOverLayer>(AwardList{{"stuff_010", 3}, {"equip_1001", 12}}, [] {});
     }},
    {"unlock", [] { createUnlockLayer("ARENA"); }},
    {"unlock-shop", [] { createUnlockLayer("SHOPADVENTURE"); }},
    {"vip",
     [] {
         openWindow<VipLevelUpLayer>(LevelChange{0, 1});
     }},
    {"vip-high",
     [] {
         openWindow<VipLevelUpLayer>(LevelChange{8, 9});
     }},
    {"level",
     [] {
         openWindow<LevelUpLayer>(LevelChange{4, 5});
     }},
    {"levels",
     [] {
         openWindow<LevelUpLayer>(LevelChange{4, 12});
     }},
    {"guild",
     [] {
         const Value guild = Value::table({{"name", "Lamplighters"}, {"id", 1207}});
         // The guild is put into the player's data first, as the window opened next is to show it.
         notifications.post(NOTI_DATA_UPDATE, Value::table({{"info", Value::table({{"league", guild}})}}));
         openScreen(Screen::PlayerInfo);
     }},
    {"pointer",
     [] {
         guideData->setStep(STAGE_ENTER_STAGE);
         // Setting the step alone shows nothing here; the notification makes the guide appear.
         notifications.post(NOTI_GUIDE, 0);
     }},
    {"share-level", [] { director.runningScene()->addChild(makeLevelUpPicture()); }},
    {"share-rank",
     [] {
         director.runningScene()->addChild(makeBestRankPicture({120, 57, 300}));
     }},
};

}  // namespace

TEST(Profile, Gallery) {
    const char* gallery = std::getenv("GALLERY");
    if (!gallery) GTEST_SKIP() << "GALLERY names no folder";
    const DriverOptions displays[] = {{.edition = "IOS_ORVEL_XM_EN"},
                                      {.edition = "IOS_ORVEL_XM_ZH"},
                                      {.edition = "IOS_ORVEL_TW_TC"},
                                      {.edition = "IOS_ORVEL_VN_VN"},
                                      {.edition = "ANDROID_ORVEL_XM_EN", .width = 1920, .height = 1080},
                                      {.edition = "ANDROID_ORVEL_VN_VN", .width = 800, .height = 480}};
    const Belongings has{
        .profile = Value::table({{"diamond", 5000}, {"vipScore", 3000}, {"expAll", 60000}, {"name", "Mira"}}),
        .heros = Value::table(
            {{"hero_1001", Value::table({{"rankLevel", 7}})}, {"hero_1003", Value::table({{"rankLevel", 8}})}})};
    for (const DriverOptions& display : displays) {
        TownDriver play(display, has);
        play.seconds(4);
        const auto save = [&](const char* name) {
            const std::string file = formatText("/profile-%s-%s.png", name, display.edition);
            EXPECT_TRUE(play.savePicture(gallery + file));
        };
        save("hub");
        for (const Scenery& scenery : sceneries) {
            // The number of children marks what belongs to the hub. Whatever lies above it
            // afterwards was opened by the entry and is removed from the top down, so the next
            // picture starts clean even if an entry opened several windows.
            const std::size_t before = director.runningScene()->children().size();
            scenery.open();
            play.seconds(0.8);
            // These taps are not checked, so a name that is not found shows only in the picture.
            for (const char* tapped : scenery.taps) {
                play.tap(tapped);
                play.seconds(0.6);
            }
            save(scenery.name);
            while (director.runningScene()->children().size() > before)
                director.runningScene()->children().back()->remove();
            play.frames(2);
        }
    }
}

namespace {

// Wraps the data in "info" and posts it like a reply, so the town takes it in without any request
// having been sent.
void tell(const Value& info) { notifications.post(NOTI_DATA_UPDATE, Value::table({{"info", info}})); }
Belongings rich() { return {.profile = Value::table({{"diamond", 5000}, {"vipScore", 3000}, {"expAll", 60000}})}; }

// Waits for the pop-up and for its reply.
void tap(Driver& play, const char* name) {
    // A failed assertion leaves only this helper. The test itself goes on, so the message with the
    // name tells which step was first to fail.
    ASSERT_TRUE(play.waitFor(name)) << name;
    play.seconds(0.4);
    play.tap(name);
    // Waits until no request is open, so a test can compare balances directly after the tap.
    play.waitUntil([] { return http.isIdle(); });
    play.seconds(0.4);
}

}  // namespace

TEST(Profile, GoldIsBoughtOnceAndManyTimesUntilTheDayIsOver) {
    TownDriver play({}, rich());
    openScreen(Screen::AddGold);
    const double gold = playerData->getGold();
    tap(play, "useItem");
    EXPECT_GT(playerData->getGold(), gold);
    // One of the day's 18 purchases has been used.
    EXPECT_EQ(play.read("useTime"), LocalizedString("addGold.useTimesTip", 17, 18));
    tap(play, "longUseItem");
    // Read before the purchase and compared afterwards with the diamonds that are really gone, so
    // the price shown cannot differ from the price paid.
    const std::string promised = play.read("longUseCost");
    const double diamonds = playerData->getDiamond();
    tap(play, "confirmItem");
    EXPECT_EQ(promised, "X" + formatNumber(diamonds - playerData->getDiamond()));
    EXPECT_FALSE(play.isShown("longUseCost"));
    // Buys until the offer disappears. The limit of five rounds makes the test end even if it
    // never does.
    for (int i = 0; i < 5 && play.isShown("longUseItem"); ++i) {
        tap(play, "longUseItem");
        tap(play, "confirmItem");
    }
    EXPECT_FALSE(play.isShown("useItem"));
    EXPECT_TRUE(play.isShown("maxTimesTip"));
}

TEST(Profile, StaminaKnowsItsPriceAndItsLimits) {
    TownDriver play({}, rich());
    openScreen(Screen::AddStrength);
    const double strength = playerData->getStrength();
    tap(play, "confirmItem");
    EXPECT_EQ(playerData->getStrength(), strength + 120);
    EXPECT_FALSE(play.isShown("diamondCount")) << "closes when it is done";

    struct Case {
        const char* field;
        double value;
        const char* text;
    };
    // One case fails for too much stamina, the other for too few diamonds.
    const Case cases[] = {{"strength", 501, "addStrength.limit"}, {"diamond", 1, "addDiamond.useCharge"}};
    for (const Case& test : cases) {
        tell(Value::table({{"player", Value::table({{test.field, test.value}})}}));
        openScreen(Screen::AddStrength);
        // The count is compared after the tap: the refusal has to come from the client, without a
        // request.
        const int asked = play.log.count("request\tplayer_getStrengthWithDiamond");
        tap(play, "confirmItem");
        EXPECT_TRUE(play.reads(LocalizedString(test.text)));
        EXPECT_EQ(play.log.count("request\tplayer_getStrengthWithDiamond"), asked);
        // Brings stamina down again, since otherwise the second case would be stopped by the limit
        // of the first and never reach the question of diamonds.
        tell(Value::table({{"player", Value::table({{"strength", 10}})}}));
    }
}

TEST(Profile, TheFirstNameOfOnesOwnIsFreeAndTheNextOneIsNot) {
    TownDriver play({}, rich());
    play.tap("portrait");
    tap(play, "changeNameItem");
    // Looks the field up each time, because the window is closed and opened again during the test.
    // The cast has to succeed, as its result is used at once.
    const auto typed = [&] { return dynamic_cast<EditBox*>(play.find("inputBg"))->text(); };
    const std::string proposed = typed();
    EXPECT_FALSE(proposed.empty());
    tap(play, "randomItem");
    EXPECT_NE(typed(), proposed);

    // This name is turned down by the reply, so the window must stay open for another one.
    play.type("inputBg", "the official one");
    tap(play, "confirmItem");
    EXPECT_TRUE(play.isShown("inputBg")) << "refused, and open for another try";
    const double diamonds = playerData->getDiamond();
    for (const char* name : {"Proposed", "Mira"}) {
        dynamic_cast<EditBox*>(play.find("inputBg"))->setText(name);
        tap(play, "confirmItem");
        EXPECT_FALSE(play.isShown("inputBg"));
        EXPECT_EQ(play.read("heroName"), name);
        // Opens the window again for the next name, and after the last round for the attempt that
        // is no longer free.
        tap(play, "changeNameItem");
    }
    // Neither of the two names has cost anything. Only now does the window say that the next
    // change has its price.
    EXPECT_EQ(playerData->getDiamond(), diamonds);
    tap(play, "confirmItem");
    EXPECT_TRUE(play.reads(LocalizedString("changeName.costTip")));

    openScreen(Screen::UserCenter);
    play.seconds(0.5);
    EXPECT_EQ(play.read("team"), "Mira");
    EXPECT_EQ(play.read("server"), LocalizedString("server.name"));
}

TEST(Profile, AGiftCodeNeedsNoTapOnItsField) {
    TownDriver play({}, {.profile = Value::table({{"expAll", 60000}})});
    const double diamonds = playerData->getDiamond();
    // Each window is reached from the one before, so each tap waits until its button is there.
    for (const char* way : {"portrait", "sysSettingItem", "cdKeyItem"}) tapOnceThere(play, way);
    // The field has the focus as soon as the window is open. Typing and the return key are then
    // enough to send the code.
    ASSERT_TRUE(EditBox::focused());
    EditBox::focused()->typeText("Lamplight");
    EditBox::focused()->pressReturn();
    EXPECT_TRUE(play.waitUntil([&] { return playerData->getDiamond() > diamonds; }, 3));
}

TEST(Profile, WhoLeavesWithoutAFirstNameIsLedThereAgain) {
    TownDriver play;
    play.tap("portrait");
    play.seconds(0.5);
    // As after a name that was refused.
    guideData->setStep(CLICK_SURE);
    play.tap("closeItem");
    play.seconds(1);
    EXPECT_EQ(guideData->getStep(), FIRST_CREATEROLE);
    play.tap("heroNameBg");
    play.seconds(0.5);
    EXPECT_EQ(guideData->getStep(), SETNAME);
    EXPECT_TRUE(play.isShown("changeNameItem"));
}

TEST(Profile, LooksAreChosenFromWhatIsOpen) {
    TownDriver play({}, {.profile = Value::table({{"vipScore", 100}})});
    play.tap("portrait");
    tap(play, "changeIconFrameItem");
    // The finger moves upwards, which brings the lower end of the list into sight.
    play.drag({480, 200}, {480, 500}, 0.3);
    play.seconds(1);
    // The last row: the crown of the arena's first ten.
    tap(play, "sample");
    EXPECT_TRUE(play.reads(LocalizedString("headFrame.arenaRankLimitTip", 10)));
    // A frame that is still locked is explained on the spot, without asking the server.
    EXPECT_EQ(play.log.count("request\tplayer_changeHeadFrame"), 0);
    play.drag({480, 500}, {480, 100}, 0.3);
    play.seconds(1);
    // A fixed place in the upper rows, where a frame is open to this player. It depends on the
    // list having been dragged back to its beginning.
    play.tapAt({350, 440});
    play.waitUntil([] { return http.isIdle(); });
    EXPECT_EQ(play.log.count("request\tplayer_changeHeadFrame"), 1);
}

TEST(Profile, LettersAreClaimedAndNoticesAreReadByClosingThem) {
    TownDriver play;
    openScreen(Screen::Mail);
    const double gold = playerData->getGold();
    tap(play, "contentBg");
    tap(play, "receiveItem");
    // The gains are shown first; the balance and the list are compared after that.
    play.seconds(3);
    EXPECT_EQ(playerData->getGold(), gold + 10000);
    EXPECT_FALSE(play.isShown("contentBg")) << "the list follows";

    // Builds a list with this one unread letter, which takes the place of the letters shown. Only
    // the kind and the attached items differ between the cases.
    const auto letter = [](const char* kind, const char* items) {
        return Value::table({{"mails", Value::table({{"0", Value::table({{"id", "9"},
                                                                         {"title", "Notice"},
                                                                         {"mail_status", "0"},
                                                                         {"mail_type", kind},
                                                                         {"items", items}})}})}});
    };
    // The items are text that cannot be read as a table. The notice must open all the same, and
    // closing it by a tap at the side is what reports it as read.
    tell(letter("3", "not a table"));
    tap(play, "contentBg");
    play.tapAt({20, 300});
    play.seconds(1);
    EXPECT_EQ(play.log.count("request\tmail_haveRead"), 1);

    // More than the bag holds: the letter waits until the player decides.
    tell(letter("5", R"({"equip_1001": 12000})"));
    tap(play, "contentBg");
    tap(play, "receiveItem");
    // What would be lost is what exceeds the limit: the 12000 in the letter and those already
    // owned, less the most that can be held.
    EXPECT_EQ(play.read("count1"),
              formatNumWithComma(12000 + getItemNum("equip_1001") - *getItemNumLimit("equip_1001")));
    tap(play, "confirmItem");
    EXPECT_TRUE(play.isShown("receiveItem"));
    // Still the one request from the first letter. The warning comes before anything is sent, and
    // confirmItem here only goes back to the letter.
    EXPECT_EQ(play.log.count("request\tmail_getMailAwards"), 1);
    tap(play, "receiveItem");
    // Takes the letter in spite of the loss, which makes the second request.
    tap(play, "forceItem");
    EXPECT_EQ(play.log.count("request\tmail_getMailAwards"), 2);
}

TEST(Profile, ANewLevelIsCelebratedWithWhatItOpens) {
    TownDriver play({}, {.profile = Value::table({{"expAll", 0}})});
    // The points of the first nine levels together, which is just enough to stand at level 10.
    const double needed = configureStorage->teamLevels().upTo(9);
    // One reply raises both the team's level and the VIP level, so two celebrations are due at
    // once and one has to lie below the other.
    tell(Value::table({{"gain", Value::table({{"expAll", needed}, {"vipScore", 100}})}}));
    play.seconds(1);
    EXPECT_EQ(play.read("nowLevel"), "10");
    EXPECT_TRUE(play.reads(LocalizedString("vip.levelUpTitle"))) << "below it";
    EXPECT_TRUE(play.isShown("unlockFunName"));
    // The number waits, fully transparent, while the news of what has been unlocked covers it. It
    // appears after the last of these has been tapped away.
    EXPECT_EQ(play.find("nowLevel")->opacity(), 0) << "lands when it can be seen";
    while (play.isShown("unlockBg")) tap(play, "unlockBg");
    play.seconds(1);
    EXPECT_EQ(play.find("nowLevel")->opacity(), 255);
    tap(play, "closeItem");
    EXPECT_FALSE(play.isShown("nowLevel"));
}

TEST(Profile, ANewLevelLeavesTheResultOfAFightInSight) {
    TownDriver play;
    openWindow<LevelUpLayer>(LevelChange{4, 5});
    EXPECT_TRUE(play.isShown("ground"));
    // An empty scene on top stands for the end of a fight. The same window is then opened without
    // its ground, so that what lies behind it can still be seen.
    director.pushScene(std::make_shared<Scene>());
    openWindow<LevelUpLayer>(LevelChange{4, 5});
    EXPECT_TRUE(play.isShown("nowLevel"));
    EXPECT_FALSE(play.isShown("ground"));
}

TEST(Profile, ANewLevelIsSharedAboveItsCelebration) {
    TownDriver play({}, {.profile = parseJson(R"({"expAll": 200000})")});
    notifications.post(NOTI_LEVEL_UP, {.pre = 24, .now = 25});
    ASSERT_TRUE(play.waitFor("nowLevel"));
    play.seconds(1);
    // How many functions a level opens depends on the data, so the test taps until none is left.
    while (play.isShown("unlockBg")) {
        play.tap("unlockBg");
        play.seconds(0.5);
    }
    play.tap("shareItem");
    ASSERT_TRUE(play.waitFor("declineItem"));
    play.seconds(0.5);
    // The publisher's own button of that name lies on top.
    play.tap("shareItem");
    // The reward appears above the celebration. It has to take the touch itself, and the window
    // below must still be there when it has gone.
    ASSERT_TRUE(play.waitFor("getItem"));
    play.seconds(0.5);
    play.tap("getItem");
    EXPECT_TRUE(play.waitUntilGone("getItem")) << "the reward can be taken while the celebration stands";
    EXPECT_TRUE(play.isShown("nowLevel"));
}

TEST(Profile, DiamondsForTryingOtherGames) {
    TownDriver play({.edition = "ANDROID_HALVANE_EN_H5"});
    EXPECT_FALSE(play.reads(LocalizedString("hub.offers")));
    updateData.channelConfig = "generalize=open";
    // The configuration is not watched. The notification makes the hub look at it again, and the
    // entry appears.
    notifications.post(NOTI_ACTIVITY);
    EXPECT_TRUE(play.reads(LocalizedString("hub.offers")));
    const auto openWall = [&] {
        openScreen(Screen::DownloadOffers);
        ASSERT_TRUE(play.waitFor("getItem"));
        play.seconds(0.5);
    };
    openWall();
    // The first tap starts the offer, and it takes a second visit before the button offers the
    // reward. Only the tap after that brings diamonds.
    play.tap("getItem");
    tap(play, "closeItem");
    openWall();
    EXPECT_TRUE(play.reads(LocalizedString("offers.get")));
    const double diamonds = playerData->getDiamond();
    play.tap("getItem");
    EXPECT_TRUE(play.waitUntil([&] { return playerData->getDiamond() > diamonds; }));
}

TEST(Profile, SurvivesALostServerAndImpatientFingers) {
    TownDriver play({}, rich());
    for (const Screen screen : {Screen::Mail, Screen::AddGold, Screen::AddStrength, Screen::Rename, Screen::ChooseHead,
                                Screen::ChooseHeadFrame, Screen::GiftCode}) {
        play.stopServer();
        openScreen(screen);
        play.seconds(0.6);
        // Most windows have only some of these buttons. Names that are not there are simply not
        // tapped, so one list can serve all screens.
        for (const char* name : {"useItem", "randomItem", "sample", "contentBg", "receiveItem", "confirmItem"})
            for (int i = 0; i < 2; ++i) play.tap(name);
        play.seconds(1);
        play.startServer();
        // Each confirmItem may be a question whether to try again. It is answered until no such
        // button is left, at most 20 times.
        for (int i = 0; i < 20 && play.tap("confirmItem"); ++i) play.seconds(1);
        play.waitUntil([] { return http.isIdle(); });
        // What was in the letter flies home.
        play.seconds(3);
        // Both names are tapped twice, as a question may lie on top of the window and has to go
        // before the window can be closed.
        for (const char* name : {"cancelItem", "closeItem", "cancelItem", "closeItem"}) {
            play.tap(name);
            play.seconds(0.5);
        }
    }
    play.tap("portrait");
    EXPECT_TRUE(play.waitFor("sysSettingItem")) << "the town can be used again";
}

TEST(Profile, GoodNewsFitsOnEveryScreen) {
    const Belongings has{.heros = Value::table({{"hero_1001", Value::table({{"rankLevel", 5}})}})};
    for (const auto& [width, height] : {std::pair{480, 320}, {1136, 640}, {2048, 1536}}) {
        TownDriver play({.width = width, .height = height}, has);
        auto* rank = openWindow<HeroUpRankSuccendLayer>(heroData->getHeroByHeroId("hero_1001"), [] {});
        play.seconds(2);
        const Rect value = play.find("nextFightingNum")->worldBox(), button = play.find("closeItem")->worldBox();
        // The gap between the last value and the button is measured in heights of the button, so
        // the same bounds of 0.5 and 1.5 hold in all three windows.
        EXPECT_GT(value.y - button.top(), 0.5f * button.height) << width;
        EXPECT_LT(value.y - button.top(), 1.5f * button.height) << width << ": room for a skill that nobody has learnt";
        // Removed by hand, so that the next window is measured on a free stage.
        rank->remove();

        openWindow<LevelUpLayer>(LevelChange{4, 12});
        play.seconds(2);
        // The medal is the part that reaches highest. In the flat and the tall window alike its
        // upper edge has to stay within the design height.
        EXPECT_LE(play.find("medal")->worldBox().top(), director.designSize().height) << width;
    }
}
