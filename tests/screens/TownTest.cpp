// The hub, as a player uses it. With GALLERY=folder pictures of its screens are saved there, in all languages.

#include "tests/screens/TownTest.h"
#include "app/util/NotifyName.h"

#include <cmath>
#include <cstdlib>

#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/data/UpdateData.h"
#include "app/scenes/MailScene/MailLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/TipDialog.h"
#include "platform/Settings.h"
#include "scene/Armature.h"

namespace {

// Takes the place of a screen behind a door, and remembers the visits.
struct Visits {
    // The whole map is copied before one entry is replaced, so the destructor can undo it. The
    // list of visits is static and outlives each test, hence the clearing.
    explicit Visits(Screen screen) : screen(screen), before(screens) {
        told.clear();
        // The function captures nothing and reaches the list only because that is static. It opens
        // a real dialog, so a test that wants to visit twice has to close it with confirmItem
        // first.
        screens[screen] = [](const Value& with) -> Node* {
            told.push_back(with);
            return openWindow<TipDialog>(TipDialog::TYPE_CONFIRM, "the screen");
        };
    }
    // Puts back all doors, not just the replaced one. A change made to the map while this object
    // lives is lost with it.
    ~Visits() { screens = before; }

    Screen screen;
    std::map<Screen, OpenScreen> before;
    // Shared by all objects of this type, and emptied by each new one, so a test should keep only
    // one alive while it counts.
    static inline std::vector<Value> told;
};

// Plays the part of a server's answer, with the data under "info", without any request. The tests
// look at the result right after it, without a frame in between.
void tell(const Value& info) { notifications.post(NOTI_DATA_UPDATE, Value::table({{"info", info}})); }
// Changes a single field of the player: "name" and "Coco" become {"info": {"player": {"name":
// "Coco"}}}.
void tellProfile(std::string_view field, const Value& value) {
    tell(Value::table({{"player", Value::table({{field, value}})}}));
}
constexpr double experienceOfLevel30 = 60000;

// The middle of the node in world coordinates, as the director takes them for touches. The node
// must exist, since the result of the search is used unchecked.
Vec2 placeOf(const Driver& play, const char* node) {
    const Rect box = play.find(node)->worldBox();
    return {box.x + box.width / 2, box.y + box.height / 2};
}

}  // namespace

TEST(Town, Gallery) {
    const char* gallery = std::getenv("GALLERY");
    if (!gallery) GTEST_SKIP() << "GALLERY names no folder";
    for (const char* edition : {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"}) {
        TownDriver play({.edition = edition});
        const auto save = [&](const char* name) {
            EXPECT_TRUE(play.savePicture(std::string(gallery) + "/hub-" + name + "-" + edition + ".png"));
        };
        save("start");
        // The finger is held for one frame to show the pressed look, then cancelled instead of
        // lifted, so that the tavern does not open and cover the next pictures.
        director.touchBegan(0, placeOf(play, "tavern"));
        play.frames(1);
        save("pressed");
        director.touchCancelled(0);
        play.drag({100, 300}, {900, 300}, 1);
        save("left");
        // The start lies 740 from the left end, and one drag pulls 840. The first therefore gets
        // only about 100 past the start, and the second goes on to the right.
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
    // The first size is spelled out as a pair so that the type of the whole list can be deduced
    // from it. Pictures are named by width alone, so two sizes of the same width would overwrite
    // each other.
    for (const auto& [width, height] : {std::pair{1136, 640}, {1024, 768}, {2048, 1536}, {480, 320}}) {
        TownDriver play({.width = width, .height = height});
        EXPECT_TRUE(play.savePicture(std::string(gallery) + "/hub-" + std::to_string(width) + ".png"));
    }
}

TEST(Town, AClosedBuildingSaysWhenItOpens) {
    TownDriver play;
    const Visits arena(Screen::Arena);
    play.tap("arenaItem");
    EXPECT_TRUE(play.reads("opens at team level 8"));
    EXPECT_TRUE(Visits::told.empty());
    // This way in does not touch a building, so the level has to be checked here as well as on a
    // tap.
    notifications.post(NOTI_ENTER_FUNC_GUILD);
    EXPECT_TRUE(play.reads("from team level 11 on")) << "also for those whom a task leads there";
}

TEST(Town, ABuildingWithoutAScreenIsNotOpenYet) {
    TownDriver play;
    const auto before = screens;
    // The door itself stays in the town; only its entry in the map is missing. The check below is
    // an EXPECT, so a failure still reaches the line that puts the map back.
    screens.erase(Screen::Rankings);
    play.drag({300, 300}, {700, 300}, 1);
    play.tap("rankListItem");
    EXPECT_TRUE(play.reads("not open yet"));
    screens = before;
}

TEST(Town, AFeatureThatHasJustOpenedIsMarkedUntilTheFirstVisit) {
    TownDriver play;
    const Visits arena(Screen::Arena);
    tellProfile("expAll", experienceOfLevel30);
    settings.set(getArenaGuideKey(), true);
    // The level and the stored guide key come first, as the mark is expected in answer to this
    // notice. The second that follows leaves time for scrolling.
    notifications.post(NOTI_GUIDE, 0);
    play.seconds(1);
    EXPECT_TRUE(play.isShown("guideArena"));
    EXPECT_NEAR(placeOf(play, "arenaItem").x, director.center().x, 30) << "the town scrolls there";

    play.tap("arenaItem");
    EXPECT_FALSE(play.isShown("guideArena"));
    play.seconds(0.5);
    play.tap("confirmItem");
    play.seconds(0.5);
    play.tap("arenaItem");
    // Must hold before the two entries are read. The screen is told true on the first visit and
    // false on the next, in step with the mark.
    ASSERT_EQ(Visits::told.size(), 2u);
    EXPECT_TRUE(Visits::told[0].flag());
    EXPECT_FALSE(Visits::told[1].flag());
}

TEST(Town, OneTapOpensOneScreenAlsoWhereBuildingsOverlap) {
    TownDriver play;
    tellProfile("expAll", experienceOfLevel30);
    int opened = 0;
    // The openers below capture nothing, so they reach the local count through this static
    // pointer, which is set anew on each run.
    static int* counter;
    counter = &opened;
    const auto before = screens;
    // Goes through the values of the enum from 0 up to AddStrength, so a screen placed after that
    // one would not be counted.
    for (int screen = 0; screen <= static_cast<int>(Screen::AddStrength); ++screen) {
        // Counts and returns no window, so nothing covers the town and the next tap meets the
        // buildings again.
        screens[static_cast<Screen>(screen)] = [](const Value&) -> Node* { return ++*counter, nullptr; };
    }
    // Behind the chat's button.
    for (float x = 90; x < 960; x += 70) {
        // With 13 columns from 90 to 930 and 13 rows from 110 to 470 this makes 169 taps. Each may
        // open one screen or none.
        for (float y = 110; y < 480; y += 30) {
            const int until = opened;
            play.tapAt({x, y});
            EXPECT_LE(opened, until + 1) << x << " " << y;
            play.seconds(0.4);
        }
    }
    // Without this the test would also pass if no tap hit anything.
    EXPECT_GT(opened, 20);
    screens = before;
}

TEST(Town, TheLandscapeFollowsTheFingerAndStopsAtItsEnds) {
    TownDriver play;
    const auto x = [&](const char* layer) { return play.find(layer)->position().x; };
    // These two layers do not have to start at 0, so their movement is measured from here. For 100
    // of the finger the front moves 100, the back 50 and the sky about 33.3.
    const float back = x("backBgLayer"), sky = x("skyLayer");

    play.drag({400, 300}, {500, 300}, 0.5);
    EXPECT_NEAR(x("frontTouchLayer"), 100, 0.1);
    EXPECT_NEAR(x("backBgLayer") - back, 50, 0.1);
    EXPECT_NEAR(x("skyLayer") - sky, 100 / 3.0, 0.1);
    play.seconds(1);
    EXPECT_NEAR(x("frontTouchLayer"), 100, 0.1) << "a slow drag ends where the finger ends";

    // The same distance as before in a fifth of the time makes it a flick. The front stands at
    // 100, follows the finger by 100 and glides on by 200, which gives 400.
    play.drag({500, 300}, {600, 300}, 0.1);
    play.seconds(1);
    EXPECT_NEAR(x("frontTouchLayer"), 400, 1) << "a flick glides on twice as far as the finger went";

    // Three flicks of 800 would lead far beyond the end, so what is left is the limit of 740. The
    // slow drag afterwards must not pull past it either.
    for (int i = 0; i < 3; ++i) {
        play.drag({100, 300}, {900, 300}, 0.2);
        play.seconds(1);
    }
    EXPECT_NEAR(x("frontTouchLayer"), 740, 0.1);
    play.drag({100, 300}, {500, 300}, 0.5);
    EXPECT_NEAR(x("frontTouchLayer"), 740, 0.1);
}

TEST(Town, AFingerStopsTheGlide) {
    TownDriver play;
    play.drag({300, 300}, {500, 300}, 0.1);
    // After five frames the glide is still under way. Undisturbed it would go from 200 to about
    // 600, short of the end at 740, so it is the finger that stops it and not the edge.
    play.frames(5);
    director.touchBegan(0, {500, 300});
    const float caught = play.find("frontTouchLayer")->position().x;
    play.seconds(1);
    EXPECT_EQ(play.find("frontTouchLayer")->position().x, caught);
    director.touchBegan(1, {100, 300});
    director.touchMoved(0, {520, 300});
    // The second finger moves 200 and the first 20. Only the 20 may count.
    director.touchMoved(1, {300, 300});
    EXPECT_EQ(play.find("frontTouchLayer")->position().x, caught + 20) << "a second finger does not pull";
    director.touchEnded(0, {520, 300});
    director.touchEnded(1, {300, 300});
}

TEST(Town, AFightCoversTheHubAndGivesItBack) {
    TownDriver play;
    director.pushScene(std::make_shared<Scene>());
    play.seconds(0.5);
    // The name changes while another scene lies on top, so the hub has to show it after coming
    // back, although it was covered when the news came.
    tellProfile("name", "Coco");
    director.popScene();
    play.seconds(0.5);
    EXPECT_EQ(play.read("heroName"), "Coco");
    // Hides the one sprite that the search finds. If the return had added a second bar, its sprite
    // would still be shown.
    play.find("diamond_sprite")->setVisible(false);
    EXPECT_FALSE(play.isShown("diamond_sprite")) << "two resource bars";
}

TEST(Town, TheMailboxShowsWhatIsInIt) {
    TownDriver play;
    const auto tellMail = [](const char* status) {
        const Value mail = Value::table({{"id", "1"}, {"mail_status", status}});
        tell(Value::table({{"mails", Value::table({{"0", mail}})}}));
    };
    const auto movement = [&] { return dynamic_cast<Armature*>(play.find("mail"))->movement(); };
    EXPECT_TRUE(play.isShown("mailRedPoint")) << "the letter that greets new players";
    EXPECT_EQ(movement(), "Full");
    // Status "1" takes the red point away and empties the box, "0" brings both back.
    tellMail("1");
    EXPECT_FALSE(play.isShown("mailRedPoint"));
    EXPECT_EQ(movement(), "Empty");
    tellMail("0");
    EXPECT_TRUE(play.isShown("mailRedPoint"));
    EXPECT_EQ(movement(), "Full");
}

TEST(Town, TheMailboxGrowsWithItsLettersUntilItScrolls) {
    TownDriver play;
    const auto heightWith = [&](int letters) {
        Value mails = Value::table();
        for (int i = 0; i < letters; ++i)
            mails.set(std::to_string(i), Value::table({{"id", std::to_string(i)}, {"mail_status", "0"}}));
        tell(Value::table({{"mails", mails}}));
        const auto* window = openWindow<MailLayer>();
        play.seconds(0.5);
        // The height has to be read before the window is closed. Closing it also makes the next
        // call measure a new window.
        const float height = window->owner.node("cellBg")->contentSize().height;
        play.tap("closeItem");
        play.seconds(0.5);
        return height;
    };
    // The numbers of letters only rise, and their ids start at 0 each time, so no letter from an
    // earlier call can add to a later one.
    const float two = heightWith(2), three = heightWith(3), many = heightWith(10);
    EXPECT_GT(three, two);
    EXPECT_GT(many, three);
    // Twice as many letters give the same height, so the window had reached its limit by ten.
    EXPECT_EQ(heightWith(20), many);
}

TEST(Town, MerchantsComeForATimeAndMayBeAskedToStay) {
    TownDriver play;
    EXPECT_FALSE(play.isShown("shopBItem"));
    // Sends a visit that began at the given time. The tests below use the login itself for one
    // under way and 4000 before it for one that is over.
    const auto visit = [](std::int64_t since) {
        tell(Value::table({{"shop", Value::table({{"shopB", Value::table({{"isDsp", 1}, {"dspTime", since}})}})}}));
    };
    visit(globle->loginTime);
    EXPECT_TRUE(play.isShown("shopBItem"));
    EXPECT_TRUE(play.isShown("guideShopB"));
    EXPECT_TRUE(play.reads("opened his suitcase")) << "and is announced";
    tapOnceThere(play, "unlockBg");
    // The announcement must be gone here, or its text would still be found when the later check
    // expects none.
    ASSERT_TRUE(play.waitUntilGone("unlockBg"));

    visit(globle->loginTime - 4000);
    // Posted by hand, so the test need not wait for the timer to notice that the visit is over.
    notifications.post(NOTI_TIMER_10S);
    EXPECT_FALSE(play.isShown("shopBItem"));
    visit(globle->loginTime - 4000);
    EXPECT_FALSE(play.reads("opened his suitcase")) << "the server tells also of visits that are over";
    // With a high VIP score the merchant of the past visit is not hidden but shown half
    // transparent, and a tap offers to keep him.
    tellProfile("vipScore", 1e6);
    notifications.post(NOTI_TIMER_10S);
    EXPECT_EQ(play.find("shopB")->opacity(), 125);

    EXPECT_FALSE(play.isShown("shopBDiscount"));
    tell(parseJson(R"({"activity": {"shopDiscount": {"shops": {"shopB": {"discount": "8"}}}}})"));
    notifications.post(NOTI_ACTIVITY);
    EXPECT_TRUE(play.isShown("shopBDiscount"));
    play.drag({100, 300}, {900, 300}, 1);
    for (int i = 0; i < 2; ++i) play.tap("shopBItem");
    EXPECT_TRUE(play.reads("stay in town for good"));
}

TEST(Town, TheMenuFoldsOnceAndKeepsOnePageOpen) {
    TownDriver play;
    const Visits heroes(Screen::Heroes);
    EXPECT_TRUE(play.isShown("heroItem"));
    // The second tap comes while the menu is still folding and must not count. If it did, the menu
    // would unfold again and heroItem would be shown.
    for (int i = 0; i < 2; ++i) play.tap("popMenuItem");
    play.seconds(0.3);
    EXPECT_FALSE(play.isShown("heroItem"));
    play.tap("popMenuItem");
    play.seconds(0.3);
    EXPECT_TRUE(play.isShown("heroItem"));
    play.tap("heroItem");
    EXPECT_EQ(Visits::told.size(), 1u);
}

TEST(Town, StaminaTellsWhenItComesBackWhileTheFingerStays) {
    TownDriver play;
    director.touchBegan(0, placeOf(play, "energyIcon"));
    play.frames(2);
    EXPECT_TRUE(play.reads("Full in: 00:00:00"));
    // The finger is lifted away from the icon, and the text has to go all the same.
    director.touchEnded(0, {100, 100});
    play.frames(2);
    EXPECT_FALSE(play.reads("Full in"));
}

TEST(Town, SettingsAreSentOnceWhenSomethingHasChanged) {
    TownDriver play;
    const auto open = [&] {
        // The player's window may still be open from the last round, and then the portrait is not
        // tapped again.
        if (!play.isShown("sysSettingItem")) play.tap("portrait");
        play.seconds(0.5);
        play.tap("sysSettingItem");
        play.seconds(0.5);
        play.drag({480, 200}, {480, 400});
        play.seconds(1);
    };
    const auto close = [&] {
        play.tap("closeItem");
        play.seconds(1);
    };
    open();
    for (int i = 0; i < 2; ++i) {
        play.tap("switch");
        play.seconds(0.1);
    }
    close();
    EXPECT_EQ(play.log.count("request\tplayer_pushSwitch"), 0) << "switched there and back";

    open();
    play.tap("switch");
    play.tap("soundItem");
    close();
    EXPECT_EQ(play.log.count("request\tplayer_pushSwitch"), 1);
    open();
    // This returns the switch to where it stood at the start of the test, yet it differs from what
    // was sent last, so a second request is due. The log keeps counting, hence 2.
    play.tap("switch");
    close();
    EXPECT_EQ(play.log.count("request\tplayer_pushSwitch"), 2) << "what was sent is what is stored";
}

TEST(Town, APlayerComesBackWithWhatIsOwned) {
    TownDriver play({}, {.profile = Value::table({{"gold", 123456}}),
                         .heros = Value::table({{"hero_1003", Value::table({{"starLevel", 3}})}})});
    EXPECT_EQ(play.read("gold"), "123,456");
    EXPECT_EQ(heroData->getHeroStar("hero_1003"), 3);
}

TEST(Town, QuickChangesEndWithWhatThePlayerHas) {
    TownDriver play;
    const double gold = playerData->getGold();
    // Posts an amount and lets some frames pass, so the next call can come before a moving number
    // has arrived.
    const auto show = [&](double number, bool isMoving, int frames) {
        notifications.post(NOTI_GOLD, {number, isMoving});
        play.frames(frames);
    };
    show(gold + 1, true, 3);
    // Interrupts the count towards gold + 1 after three frames. A movement that went on would
    // overwrite the 7 within the 60 frames.
    show(7, false, 60);
    EXPECT_EQ(play.read("gold"), "7");
    show(8, true, 15);
    show(8, true, 60);
    EXPECT_EQ(play.read("gold"), "8");
    // Two movements to the same number overlapped, and the label must still end at its natural
    // size.
    EXPECT_EQ(play.find("gold")->scaleX(), 1);
}

TEST(Town, OffersStandInARowAndCloseTheirRanks) {
    TownDriver play({.edition = "IOS_QZ_EN"});
    updateData.channelConfig = "btnAct=visible;btnPlat=hidden";
    notifications.post(NOTI_ACTIVITY);
    // The step is the distance from one offer to the next, with its sign. If it were 80, the
    // button would stand 240 from rechargItem, and 160 once the first gift is gone.
    const float first = placeOf(play, "rechargItem").x, step = first - placeOf(play, "dailyRewardItem").x;
    EXPECT_TRUE(play.reads("First Gift"));
    // The last one of that name stands behind the events and the first gift.
    EXPECT_NEAR(placeOf(play, "button").x, first + 3 * step, 1);
    play.tap("button");
    EXPECT_TRUE(play.waitFor("closeItem")) << "the publisher's page";

    tell(Value::table({{"cashLogFirst", "2"}}));
    EXPECT_FALSE(play.reads("First Gift"));
    EXPECT_NEAR(placeOf(play, "button").x, first + 2 * step, 1);
}

TEST(Town, BundlesAreMarkedUntilTheFirstVisit) {
    TownDriver play;
    const Visits bundles(Screen::AdventureShop);
    tell(parseJson(formatText(R"({"adventureShop": {"shops": {"20": {"showTime": %d}}}})", globle->loginTime)));
    notifications.post(NOTI_ADVENTURESHOP);
    EXPECT_TRUE(play.isShown("new"));
    play.tap("button");
    // Checked along with the mark, so it is known that the tap opened the bundles and did not
    // merely remove the sign.
    EXPECT_EQ(Visits::told.size(), 1u);
    EXPECT_FALSE(play.isShown("new"));
}
