// The hero screens, as a player uses them. With GALLERY=folder pictures of them are saved there, in all languages.

#include <cstdlib>
#include <filesystem>

#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/scenes/HeroScene/HeroDetailLayer.h"
#include "app/util/NotifyName.h"
#include "platform/Files.h"
#include "platform/Settings.h"
#include "tests/screens/TownTest.h"

namespace {

// Has something to do on every screen.
Belongings grown() {
    // The tests below count on these figures: six skill points, and hero_1001 at rank 3 with two
    // stars and skill "1" at level 3. A change here moves the values they expect.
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
    // Without the variable getenv gives null, and the test is skipped, not failed.
    if (!gallery) GTEST_SKIP() << "GALLERY names no folder";
    const char* only = std::getenv("EDITION");
    // A std::string, so that the comparison with EDITION looks at the text. Two plain char
    // pointers would be compared by address.
    for (const std::string edition : {"IOS_ORVEL_XM_EN", "IOS_ORVEL_XM_ZH", "IOS_ORVEL_TW_TC", "IOS_ORVEL_VN_VN"}) {
        if (only && edition != only) continue;
        TownDriver play({.edition = edition}, grown());
        // The wait comes before the picture, so it has to cover whatever still moves. Screens that
        // take longer pass their own time.
        const auto save = [&](const char* name, double wait = 0.5) {
            play.seconds(wait);
            EXPECT_TRUE(play.savePicture(std::string(gallery) + "/heroes-" + name + "-" + edition + ".png"));
        };
        notifications.post(NOTI_GET_NEW_HERO, {.heroId = "hero_3001", .isHave = true, .canShare = true});
        save("owned", 4);
        play.tapAt({20, 300});
        play.seconds(0.5);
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
        // Two pictures of one celebration: after 0.8 seconds, and 2 seconds later when its window
        // has come.
        save("starring", 0.8);
        save("star", 2);
        play.tap("closeItem");
        play.seconds(0.5);
        play.tap("closeItem");
        play.seconds(0.5);
        play.tap("closeItem");
        // The town is wider than the screen, and the handbook has to be dragged into view first.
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

TEST(HeroScreens, ACompleteHeroIsCalledOnceAndJoinsTheOthers) {
    TownDriver play({}, grown());
    play.tap("heroItem");
    play.seconds(0.3);
    play.tap("hero_1103");
    play.seconds(0.3);
    // No time passes between the taps, so all three arrive before the server can have answered.
    // Only one may become a request.
    for (int i = 0; i < 3; ++i) play.tap("confirmItem");
    ASSERT_TRUE(play.waitFor("okItem"));
    EXPECT_EQ(play.log.count("request\titem_combineByShared"), 1);
    EXPECT_EQ(play.read("heroName"), "Yarrow");
    for (int i = 0; i < 2; ++i) play.tap("okItem");
    EXPECT_TRUE(play.waitUntilGone("okItem"));
    play.tap("hero_1103");
    play.seconds(0.5);
    // This button belongs to heroes the player owns. Before the call, the same tap led to the
    // window with the price.
    EXPECT_TRUE(play.isShown("skillPageItem")) << "one of the player's own";
}

TEST(HeroScreens, TheBoardPagesThroughTheHeroesOfTheTab) {
    TownDriver play({}, grown());
    play.tap("heroItem");
    play.seconds(0.3);
    play.tap("hero_1001");
    std::vector<std::string> powers;
    // The fourth reading comes after three steps forward, which with three heroes of his own is
    // the first hero again. Those with only souls are not among them.
    for (int i = 0; i < 4; ++i) {
        play.seconds(0.5);
        powers.push_back(play.read("fPoint"));
        play.tap("nextHero");
    }
    EXPECT_EQ(powers[3], powers[0]) << "three heroes, and around";
    EXPECT_NE(powers[1], powers[0]);
    play.tap("closeItem");
    play.seconds(0.3);
    EXPECT_TRUE(play.isShown("allItem")) << "the roster is still there";
}

namespace {

// A town that is already open at the skill page of hero_1001. The constructor goes the way a
// player would, so a test can start with learn or with a tap on "skillUpItem". Time has to pass
// after each step, because the next control belongs to what the last tap has opened.
class SkillDriver : public TownDriver {
public:
    SkillDriver() : TownDriver({}, grown()) {
        tap("heroItem");
        seconds(0.3);
        tap("hero_1001");
        seconds(0.5);
        tap("skillPageItem");
        seconds(0.5);
    }
    // The "+" of the second skill.
    void learn(int times) {
        for (int i = 0; i < times; ++i) {
            tap("skillUpItem");
            // Without this pause the next tap would come too soon and not count, as
            // SkillLevelsTravelTogether shows.
            seconds(0.25);
        }
    }
    int requests() const { return log.count("request\thero_upSkill"); }
    // Looked up anew at each call, so it can be used in waitUntil. Levels that are learnt but not
    // yet sent are missing here.
    Value skills() const { return heroData->getHeroByHeroId("hero_1001")["skills"]; }
};

}  // namespace

TEST(HeroScreens, SkillLevelsTravelTogether) {
    SkillDriver play;
    const double gold = playerData->getGold();
    play.tap("skillUpItem");
    // Follows the first tap at once and is dropped, so one of the six points is spent, not two.
    play.tap("skillUpItem");
    play.seconds(0.5);
    EXPECT_EQ(play.read("skillPoint"), "5") << "the second tap came too soon";
    play.learn(2);
    // Three levels are learnt by now, but they are only collected on the board. Neither the server
    // nor the gold in playerData knows of them.
    EXPECT_EQ(play.requests(), 0);
    EXPECT_EQ(playerData->getGold(), gold);

    // Paging sends what was collected, in one request: level 3 and three more make 6.
    play.tap("nextHero");
    EXPECT_TRUE(play.waitUntil([&] { return play.skills()["1"].whole() == 6; })) << "another hero comes";
    EXPECT_LT(playerData->getGold(), gold);
    play.seconds(0.5);
    play.tap("preHero");
    play.seconds(0.5);
    // Three points are left. Spending the last one sends the levels without any paging, and 6
    // becomes 9.
    play.learn(3);
    EXPECT_TRUE(play.waitUntil([&] { return play.skills()["1"].whole() == 9; })) << "the last point is used";
    EXPECT_EQ(play.requests(), 2);
    EXPECT_EQ(playerData->getSkillPoint(), 0);
}

TEST(HeroScreens, ALevelIsPaidBeforeTheStarThatWouldTakeItsGold) {
    SkillDriver play;
    play.learn(1);
    // The level is still unsent when the star is asked for. It has to go out first, or both would
    // count on the same gold.
    play.tap("upStarItem");
    EXPECT_TRUE(play.waitUntil([&] { return play.skills()["1"].whole() == 4; }));
}

TEST(HeroScreens, TheBoardShowsWhatAFightHasChanged) {
    SkillDriver play;
    const std::string before = play.read("exp");
    // An empty scene covers the town as a fight would, so the change arrives while the board is
    // not on top.
    director.pushScene(std::make_shared<Scene>());
    play.seconds(0.1);
    // A copy, so the record that heroData holds stays as it was until the notification brings the
    // new one.
    Value hero = heroData->getHeroByHeroId("hero_1001").copy();
    hero.set("expAll", hero["expAll"].number() + 32);
    notifications.post(NOTI_DATA_UPDATE,
                       Value::table({{"info", Value::table({{"heros", Value::table({{"hero_1001", hero}})}})}}));
    director.popScene();
    play.seconds(0.5);
    EXPECT_NE(play.read("exp"), before);
}

TEST(HeroScreens, SkillsThatNobodyAnsweredForAreNotBoughtTwice) {
    SkillDriver play;
    play.learn(1);
    // The level is still waiting on the board. Closing it sends the request to a server that is
    // gone.
    play.stopServer();
    play.tap("closeItem");
    ASSERT_TRUE(play.waitFor("confirmItem", 30));
    play.startServer();
    // Sends the same levels again, now that somebody answers.
    play.tap("confirmItem");
    EXPECT_TRUE(play.waitUntil([&] { return play.skills()["1"].whole() == 4; }));
    // One level for one point: 3 became 4, and 6 became 5. Bought twice, they would stand at 5 and
    // 4.
    EXPECT_EQ(playerData->getSkillPoint(), 5);
}

TEST(HeroScreens, WhatTheServerRefusesIsNotLearnt) {
    SkillDriver play;
    // One more than the server knows of.
    const Value profile = Value::table({{"skillPoint", 7}});
    notifications.post(NOTI_DATA_UPDATE, Value::table({{"info", Value::table({{"player", profile}})}}));
    const double gold = playerData->getGold();
    // Uses up all seven points, and the last one sends them in a single request. The server can't
    // pay for that and refuses it as a whole.
    play.learn(7);
    // The request is logged before its answer is in, so the connection has to be idle as well.
    EXPECT_TRUE(play.waitUntil([&] { return play.requests() == 1 && http.isIdle(); }));
    EXPECT_EQ(play.skills()["1"].whole(), 3);
    play.tap("closeItem");
    play.seconds(0.5);
    EXPECT_EQ(playerData->getGold(), gold);
    play.tap("hero_1001");
    play.seconds(0.5);
    play.tap("skillPageItem");
    play.seconds(0.5);
    // The board is opened anew, so the number comes from playerData and not from what was tapped
    // before.
    EXPECT_TRUE(play.read("skillPoint").starts_with("7")) << "nothing is left of it";
}

TEST(HeroScreens, SixPiecesMakeANewRankAndEnchantingComesBack) {
    Belongings has = grown();
    // A worn piece is a table and an empty place is an empty text. The piece with 60 points of
    // enchanting is the one that has something to give back.
    const Value plain = parseJson(R"({"enchantExp": {"expAll": 0}})"),
                shining = parseJson(R"({"enchantExp": {"expAll": 60}})");
    has.heros["hero_1001"].set(
        "equip", Value::table({{"0", shining}, {"1", plain}, {"2", plain}, {"3", plain}, {"4", ""}, {"5", plain}}));
    TownDriver play({}, has);
    play.tap("heroItem");
    play.seconds(0.3);
    play.tap("hero_1001");
    play.seconds(0.5);
    play.tap("upRankItem");
    EXPECT_TRUE(play.reads("All six pieces")) << "one is missing";

    // The controls count from 1 and the places from 0, so "equip5" is place "4", the one left
    // empty above.
    play.tap("equip5");
    play.seconds(0.5);
    // The second tap comes before the window can have closed. The log must still show a single
    // request.
    for (int i = 0; i < 2; ++i) play.tap("funcItem");
    EXPECT_TRUE(play.waitUntilGone("funcItem"));
    EXPECT_EQ(play.log.count("request\thero_accouterEquip"), 1);
    play.seconds(1);
    play.tap("upRankItem");
    play.seconds(0.5);
    // The question before the new rank mentions the enchanting, because the piece in place "0" has
    // some.
    EXPECT_TRUE(play.reads("comes back"));
    // Again a double tap, this time on something that uses up all six pieces. It may happen only
    // once.
    for (int i = 0; i < 2; ++i) play.tap("confirmItem");
    ASSERT_TRUE(play.waitFor("nextLife"));
    EXPECT_EQ(play.log.count("request\thero_upRank"), 1);
    EXPECT_EQ(heroData->getHeroByHeroId("hero_1001")["rankLevel"].whole(), 4);
    EXPECT_TRUE(play.reads("Safe Harbour")) << "the skill that the rank opens";
    play.seconds(0.5);
    play.tap("closeItem");
    // This window follows only when the one about the new rank has been closed.
    EXPECT_TRUE(play.waitFor("getItem")) << "the materials";
}

TEST(HeroScreens, ACardThatIsPutAwayDoesNotHoldTheScreen) {
    TownDriver play({}, grown());
    play.tap("heroItem");
    play.seconds(0.3);
    play.tap("hero_1001");
    play.seconds(0.5);
    // It opens with the card. One finger puts it away while another turns it.
    const Rect tab = play.find("cardItem")->worldBox();
    const Vec2 middle{tab.x + tab.width / 2, tab.y + tab.height / 2};
    // The second finger is down on the tab when the card is put away, and is lifted from a card
    // that is already leaving.
    director.touchBegan(1, middle);
    play.tap("heroCard");
    director.touchEnded(1, middle);
    play.seconds(0.5);
    play.tap("closeItem");
    play.seconds(0.3);
    // If the card still held the screen, the tap on closeItem would not have got through and the
    // tab would still be here.
    EXPECT_FALSE(play.isShown("cardItem"));
}

TEST(HeroScreens, PagingAwayEndsACelebration) {
    TownDriver play({}, grown());
    play.tap("heroItem");
    play.seconds(0.3);
    play.tap("hero_1001");
    play.seconds(0.5);
    play.tap("upStarItem");
    play.seconds(0.3);
    play.tap("confirmItem");
    // Two stars become three. From here on the celebration is running, and its window is still to
    // come.
    ASSERT_TRUE(play.waitUntil([] { return heroData->getHeroStar("hero_1001") == 3; }));
    play.seconds(0.5);
    // Paged while it runs, so its window must not open over another hero or, later, over the
    // roster.
    play.tap("nextHero");
    play.seconds(0.5);
    play.tap("closeItem");
    // Long enough for the window to have come, had the celebration gone on.
    play.seconds(3);
    EXPECT_FALSE(play.isShown("nextLength")) << "nobody is left to be told";
    EXPECT_TRUE(play.isShown("allItem"));
}

TEST(HeroScreens, TheFirstLessonLeadsFromTheRosterToTheBag) {
    TownDriver play;
    guideData->setStep(EQUIP_CHOOSE_HERO);
    play.tap("heroItem");
    // The step that each tap must lead to, not the one it starts from. That is why
    // EQUIP_CHOOSE_HERO, set above, is missing here.
    const int steps[] = {EQUIP_CLICK_EQUIP, EQUIP_EQUIP_ITEM, EQUIP_CLOSE_DETAIL, EXP_CLICK_MENUITEM,
                         EXP_CLICK_PACKAGE};
    for (const int next : steps) {
        ASSERT_TRUE(play.waitFor("circle")) << next;
        play.seconds(0.5);
        play.tap("circle");
        // A step may change only after the server has answered, so it is waited for and not just
        // compared.
        EXPECT_TRUE(play.waitUntil([&] { return guideData->getStep() == next; })) << next;
        play.seconds(0.1);
    }
    // The place was filled for real: an empty one holds a text and no table.
    EXPECT_TRUE(heroData->getHeroByHeroId("hero_1001")["equip"]["4"].isTable());
}

TEST(HeroScreens, SharingIsRewardedOnceAndShown) {
    TownDriver play({}, grown());
    // Makes the sharing end well, which the reward depends on.
    settings.set("HOST_SHARE", "success");
    const double diamonds = playerData->getDiamond();
    notifications.post(NOTI_GET_NEW_HERO, {.heroId = "hero_1103", .canShare = true});
    // Posted right after the first, so two reveals are there while the first one is being shared.
    notifications.post(NOTI_GET_NEW_HERO, {.heroId = "hero_1203", .canShare = true});
    ASSERT_TRUE(play.waitFor("shareItem"));
    play.seconds(1);
    EXPECT_TRUE(play.reads("20"));
    // Three taps in a row, but one request and one reward of 20 diamonds.
    for (int i = 0; i < 3; ++i) play.tap("shareItem");
    EXPECT_TRUE(play.waitUntil([&] { return playerData->getDiamond() == diamonds + 20; }));
    EXPECT_EQ(play.log.count("request\tactivity_shareSuccess"), 1);
    int boxes = 0;
    // Counts the windows of the scene that hold a getItem. Each reveal hears of the success, yet
    // only one box may open.
    for (const auto& node : director.runningScene()->children()) boxes += node->find("getItem") != nullptr;
    EXPECT_EQ(boxes, 1) << "also with two reveals on the stage";
    EXPECT_TRUE(std::filesystem::exists(files.writableDirectory() + "shareGetHero.png"));
}

TEST(HeroScreens, TheHandbookMarksWhatIsUnread) {
    TownDriver play;
    play.drag({900, 300}, {300, 300}, 1);
    play.seconds(0.5);
    EXPECT_TRUE(play.isShown("herobookRedPoint"));
    play.tap("herobookItem");
    play.seconds(0.5);
    EXPECT_EQ(play.read("pageNum"), "1 / 4");
    // The first page has nothing to its left, so the number stays.
    play.tap("leftArrowItem");
    EXPECT_EQ(play.read("pageNum"), "1 / 4");
    // A drag to the left turns one page forward, the same way back returns to the first.
    play.drag({800, 300}, {700, 300});
    EXPECT_EQ(play.read("pageNum"), "2 / 4");
    play.drag({700, 300}, {800, 300});
    EXPECT_TRUE(play.isShown("point1"));

    play.tap("hero_1001");
    play.seconds(0.5);
    const std::string first = play.read("heroName");
    // Opens the second hero without going back to the list. He counts as read as well, which the
    // points below show.
    play.tap("nextBtn");
    EXPECT_NE(play.read("heroName"), first);
    for (const char* tab : {"attrItem", "skillItem", "prefileItem"}) play.tap(tab);
    play.tap("closeItem");
    play.seconds(0.5);
    EXPECT_FALSE(play.isShown("point1"));
    EXPECT_FALSE(play.isShown("point2"));
    // The third hero was never opened. His mark stays, so reading clears marks one by one and not
    // for the page.
    EXPECT_TRUE(play.isShown("point3"));
    play.tap("healItem");
    EXPECT_EQ(play.read("titleLabel"), "Healing");
}

TEST(HeroScreens, AHiredHeroIsOnlyShown) {
    TownDriver play({}, grown());
    // The hero comes as a record of his own. The player has only four souls of hero_1203, so
    // nothing here can be taken from heroData.
    const Value hero = parseJson(R"({"heroId": "hero_1203", "expAll": 20000, "rankLevel": 5, "starLevel": 4,
        "skills": {"0": 9, "1": 8, "2": 7, "3": 1}, "equip": {"0": {"enchantExp": {"expAll": 0}}}})");
    openWindow<HeroDetailLayer>(Value::table(
        {{"heroDetail", hero}, {"headIcon", "hero_1001"}, {"headFrame", ""}, {"level", 40}, {"name", "Bob"}}));
    play.seconds(0.5);
    EXPECT_TRUE(play.reads("Bob"));
    // Nothing that would change the hero is offered, and there is no other hero to page to.
    for (const char* node : {"upStarItem", "upRankItem", "nextHero"}) EXPECT_FALSE(play.isShown(node)) << node;
    play.tap("equip1");
    play.tap("skillPageItem");
    play.seconds(0.5);
    // The piece in place "0" was tapped and is worn, yet no button to do something with it
    // appears.
    EXPECT_FALSE(play.isShown("funcItem"));
    EXPECT_FALSE(play.isShown("skillUpItem"));
    play.tap("skillName");
    play.seconds(0.3);
    play.tap("atrrDetailItem");
    // A second tap with no time between. The layer has to be open afterwards, not opened and
    // closed again.
    play.tap("atrrDetailItem");
    play.seconds(0.5);
    EXPECT_TRUE(play.isShown("attLayer"));
}
