// The guide's finger, and lessons that only some players get.

#include "app/battle/StageType.h"
#include "app/data/ConfigureStorage.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/FightScene/FightResultLayer.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GuideHelper.h"
#include "app/util/NotifyName.h"
#include "tests/screens/TownTest.h"

namespace {

// Plays the guide's finger and its lessons in a running town, with taps and passing time in place
// of a player. Each test starts a TownDriver of its own. Some then point the finger themselves
// through GuideHelper, others set a step in guideData or post a notification and let the game
// bring the lesson up. What happened is read from the node "circle", from the step in guideData
// and from the driver's log. Windows and fingers need time to come and go, so the tests let
// seconds or frames pass, or wait for a node, before they look.
constexpr GuideOptions forced{.swallowTouches = true};

// Measured between the centres of the two boxes, so a circle larger than its control still gives 0
// when it stands right.
float distance(const Node& circle, const Node& control) {
    const Rect a = circle.worldBox(), b = control.worldBox();
    return std::hypot(a.x + a.width / 2 - b.x - b.width / 2, a.y + a.height / 2 - b.y - b.height / 2);
}

}  // namespace

TEST(Guide, PointsWhereTheControlStandsAndTapsIt) {
    TownDriver play;
    std::string heard;
    TipDialog* dialog = co::newConfirmDialog("?", [&] { heard += "confirmed "; });
    GuideHelper::guideAtNode(
        dialog->owner.node("confirmItem"), {}, [&] { heard += "next "; }, forced);
    play.seconds(0.05);
    EXPECT_LT(distance(*play.find("circle"), *play.find("confirmItem")), 3) << "while the window pops in";
    play.seconds(0.5);
    // Checked again when the window is at rest: a finger placed only once would miss the button at
    // one of the two moments if the button moves.
    EXPECT_LT(distance(*play.find("circle"), *play.find("confirmItem")), 3);
    play.tap("cancelItem");
    EXPECT_EQ(heard, "") << "only what is pointed at reacts";
    const Rect button = play.find("confirmItem")->worldBox();
    // Near the corner, not in the middle, because the whole box of the button has to react.
    play.tapAt({button.x + 5, button.y + 5});
    // The order counts: the guide's own callback runs before the button's, and each runs once.
    EXPECT_EQ(heard, "next confirmed ");
    EXPECT_FALSE(play.isShown("circle"));
}

TEST(Guide, HidesWithItsControlAndGoesWithIt) {
    TownDriver play;
    TipDialog* dialog = co::newConfirmDialog("?", {});
    Node* button = dialog->owner.node("confirmItem");
    GuideHelper::guideAtNode(button, {}, {}, forced);
    // Asked for twice, so a finger left over from the first call would show up in the checks
    // below.
    GuideHelper::guideAtNode(button, {}, {}, forced);
    play.seconds(0.5);
    TipDialog* later = co::newConfirmDialog("And this?", {});
    play.frames(2);
    EXPECT_FALSE(play.isShown("circle")) << "a later window comes first";
    later->close();
    play.seconds(0.5);
    EXPECT_TRUE(play.isShown("circle"));
    // Only the button goes, its window stays open. The finger has to follow the control itself.
    button->setVisible(false);
    play.frames(2);
    EXPECT_FALSE(play.isShown("circle"));
    // The guide was a forced one, so this tap gets through only if a hidden control no longer
    // holds back other touches.
    EXPECT_TRUE(play.tap("cancelItem"));
    play.seconds(0.5);
    EXPECT_FALSE(play.isShown("circle"));
    play.tap("heroItem");
    EXPECT_TRUE(play.waitFor("allItem")) << "nothing is left over that takes the touch";
}

TEST(Guide, LeavesNoMomentBetweenTwoWindows) {
    TownDriver play;
    TipDialog* dialog = co::newConfirmDialog("?", {});
    play.seconds(0.5);
    TipDialog* later = co::newConfirmDialog("And this?", {});
    GuideHelper::guideAtNode(dialog->owner.node("confirmItem"), {}, {}, forced);
    play.seconds(0.5);
    // Taken while the later window is still open. A touch on this button would close the dialog,
    // which makes it the probe for the loop.
    const Rect cancel = dialog->owner.node("cancelItem")->worldBox();
    later->close();
    // One touch in each frame from the moment the later window closes. A single frame in which
    // nobody holds touches back is enough to fail, and the message names it.
    for (int frame = 0; frame < 30; ++frame) {
        const Vec2 middle{cancel.x + cancel.width / 2, cancel.y + cancel.height / 2};
        director.touchBegan(0, middle);
        director.touchEnded(0, middle);
        ASSERT_FALSE(dialog->isClosing()) << "in frame " << frame;
        play.frames(1);
    }
    EXPECT_TRUE(play.isShown("circle"));
}

TEST(Guide, SpeaksWhileTheKeeperOfTheRoomStepsBack) {
    TownDriver play;
    play.tap("packageItem");
    ASSERT_TRUE(play.waitFor("host"));
    GuideHelper::introduce("guide.tip43");
    play.seconds(0.2);
    EXPECT_FALSE(play.isShown("host"));
    play.tapAt({200, 400});
    play.seconds(0.2);
    EXPECT_TRUE(play.isShown("host"));
}

TEST(Guide, ANewHeroIsLedIntoTheLineUp) {
    TownDriver play({}, {.heros = parseJson(R"({"hero_1101": {}, "hero_3001": {}})")});
    guideData->getNewHero = true;
    for (const char* next : {"pveItem", "stageN_01_01", "startItem"}) {
        ASSERT_TRUE(play.waitFor(next)) << next;
        play.seconds(0.5);
        play.tap(next);
    }
    ASSERT_TRUE(play.waitFor("circle"));
    // Kept from before the first tap. Every round compares with this value, not with the round
    // before.
    const std::string before = play.read("fPoint");
    while (play.isShown("circle")) {
        play.tap("circle");
        play.seconds(0.5);
        EXPECT_NE(play.read("fPoint"), before);
    }
    play.tap("battleItem");
    EXPECT_TRUE(play.waitUntil([&] { return play.log.count("request\tstage_normalGetAward") == 1; }));
}

TEST(Guide, TheFirstStarBoxIsPointedOutWhateverWasTaughtBefore) {
    // The whole first chapter, so that the map would open at the second.
    Value stages = Value::table({{"stageND_01_03", 3}});
    for (int stage = 1; stage <= 8; ++stage) stages.set(formatText("stageN_01_%02d", stage), 1);
    TownDriver play({}, {.profile = Value::table({{"expAll", 20000}}), .stages = stages});
    // The result is made by hand, so no fight has to be played to reach the window.
    ed::BattleResult won;
    won.stageType = STAGE_TYPE_NORMAL;
    won.stars = 1;
    won.stageId = "stageN_01_08";
    openFightResult(won);
    ASSERT_TRUE(play.waitFor("circle"));
    play.tap("circle");
    EXPECT_EQ(guideData->getStep(), STAGESTAR_CLICK_BOX);
    play.seconds(0.5);
    play.tap("pveItem");
    ASSERT_TRUE(play.waitFor("circle"));
    play.tap("circle");
    EXPECT_TRUE(play.waitFor("okItem")) << "the box is opened";
}

TEST(Guide, TasksWaitOnTheMapUntilSkillsAreLearned) {
    TownDriver play;
    guideData->setStep(SKILL_CLICK_HERO);
    // Both lessons now want the finger on the map. The flag has to survive the visit, or the
    // lesson in tasks would be lost.
    settings.set(getTaskGuideKey(), true);
    play.tap("pveItem");
    ASSERT_TRUE(play.waitFor("circle"));
    play.tap("circle");
    EXPECT_EQ(guideData->getStep(), SKILL_CHOOSE_HERO);
    EXPECT_TRUE(settings.get(getTaskGuideKey()).flag()) << "at the next visit";
}

// Daily tasks alone raise the team, but no hero.
TEST(Guide, TheLessonInSkillsIsAlsoForThoseWhoHaveNotFought) {
    TownDriver play;
    play.give({.profile = Value::table({{"expAll", configureStorage->teamLevels().upTo(3)}})});
    guideData->setStep(SKILL_CLICK_HERO);
    notifications.post(NOTI_GUIDE, 0);
    for (int step = 0; step < 4; ++step) tapOnceThere(play, "circle");
    play.seconds(1);
    play.tapAt({5, 5});
    EXPECT_EQ(guideData->getStep(), GUIDE_END);
    play.tap("closeItem");
    play.seconds(1);
    // Learnt levels are sent late, at the latest when the board closes, so the log is read a
    // second after that.
    EXPECT_EQ(play.log.count("reply\thero_upSkill\t1106"), 0);
}

TEST(Guide, WhoHasHadTheFirstGiftIsNotCalledAwayForIt) {
    TownDriver play;
    notifications.post(NOTI_DATA_UPDATE, parseJson(R"({"info": {"cashLogFirst": "2"}})"));
    notifications.post(NOTI_FIRST_CHARGE);
    guideData->setStep(FIRSTCHARGE_START);
    notifications.post(NOTI_GUIDE, 0);
    play.tap("pveItem");
    ASSERT_TRUE(play.waitFor("stageN_01_01"));
    // As after every fight.
    notifications.post(NOTI_GUIDE, 0);
    // Nothing can be waited for when nothing should come, so a finger gets half a second to
    // appear.
    play.seconds(0.5);
    EXPECT_FALSE(play.isShown("circle"));
}

TEST(Guide, ANewLevelIsReadBeforeItsLesson) {
    TownDriver play;
    // One point short of the sum for the level, so whatever the sweep earns lifts the team.
    play.give({.profile = Value::table({{"expAll", configureStorage->teamLevels().upTo(3) - 1}}),
               .items = parseJson(R"({"stuff_012": 1})"),
               .stages = parseJson(R"({"stageN_01_01": 3})")});
    dispatcher.doAction(request::STAGE_SWEEP_NORMAL, {"stageN_01_01", 1, false});
    ASSERT_TRUE(play.waitFor("nowLevel"));
    play.seconds(1);
    // The step is already set while the level window is open. Only the finger is held back until
    // that window closes.
    EXPECT_EQ(guideData->getStep(), SKILL_CLICK_HERO);
    EXPECT_TRUE(play.isShown("nowLevel"));
    EXPECT_FALSE(play.isShown("circle"));
    play.tap("closeItem");
    EXPECT_TRUE(play.waitFor("circle"));
}

TEST(Guide, HerWordsStayInTheirBubbleInEveryWindow) {
    // Two shapes as well as two sizes: 480 by 320 is 3 to 2, 2048 by 1536 is 4 to 3.
    for (const DriverOptions& display : {DriverOptions{.width = 480, .height = 320}, {.width = 2048, .height = 1536}}) {
        TownDriver play(display);
        GuideHelper::introduce("guide.tip43");
        play.seconds(0.3);
        const Rect words = play.find("despLeft")->worldBox(), bubble = play.find("bubbleLeft")->worldBox();
        EXPECT_GT(words.y, bubble.y);
        EXPECT_LT(words.y + words.height, bubble.y + bubble.height);
    }
}
