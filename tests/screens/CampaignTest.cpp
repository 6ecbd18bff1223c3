// The way through the campaign, as a player goes it. With GALLERY=folder pictures of its screens are saved there,
// in all languages.

#include <cstdlib>

#include "app/battle/StageType.h"
#include "app/data/GuideData.h"
#include "app/data/HeroData.h"
#include "app/data/ItemData.h"
#include "app/data/StageData.h"
#include "app/scenes/FightScene/FightHost.h"
#include "app/scenes/Screens.h"
#include "app/scenes/StageScene/HeroSelectLayer.h"
#include "app/scenes/StageScene/StageFight.h"
#include "app/scenes/StageScene/StageSources.h"
#include "app/util/Display.h"
#include "app/util/NotifyName.h"
#include "platform/Audio.h"
#include "tests/screens/TownTest.h"

namespace {

// Chapters 1 to `chapters` won with all stars, by a team that can go on.
Belongings veteran(int chapters, double expAll) {
    Value stages = Value::table(), heros = Value::table();
    for (int chapter = 1; chapter <= chapters; ++chapter) {
        // Each chapter gets eight stages of both kinds and one stageND, its third: 17 entries, so
        // 34 for two chapters.
        for (const char* kind : {"stageN_%02d_%02d", "stageL_%02d_%02d"})
            for (int stage = 1; stage <= 8; ++stage) stages.set(formatText(kind, chapter, stage), 3);
        stages.set(formatText("stageND_%02d_03", chapter), 3);
    }
    // Seven heroes, two more than a line-up holds, so that there is always somebody left to refuse
    // or to exchange. Their experience is also the player's own.
    for (const char* id : {"hero_1001", "hero_1101", "hero_1201", "hero_1103", "hero_2003", "hero_1002", "hero_2105"})
        heros.set(id, Value::table({{"expAll", expAll}, {"starLevel", 3}, {"rankLevel", 5}}));
    return {.profile = Value::table({{"expAll", expAll}, {"gold", 123456}, {"diamond", 500}}),
            .items = Value::table({{"stuff_012", 4}}),
            .heros = heros,
            .stages = stages};
}

Vec2 middleOf(const Node* node) {
    const Rect box = node->worldBox();
    return {box.x + box.width / 2, box.y + box.height / 2};
}

// To the result. Heroes fight by themselves, and talk as long as somebody listens.
void letFight(Driver& play, bool guided = false) {
    // The engine is shared between tests, so the switch is set for every fight and not only when
    // it differs. In a guided fight the circle has to be tapped instead.
    battleEngine.auto_combat = !guided;
    int lines = 0;
    // This condition also acts: whenever it is polled and somebody talks, it counts a line and
    // taps to go on. Talk is handled before the result is looked for, and the fight must have
    // exactly two lines.
    const auto isOver = [&] {
        if (play.isShown("talkContent")) {
            ++lines;
            play.tapAt(director.center());
        }
        if (play.isShown("stageDoneItem")) return true;
        if (guided && play.isShown("circle")) play.tap("circle");
        return false;
    };
    EXPECT_TRUE(play.waitUntil(isOver, 240));
    EXPECT_EQ(lines, 2);
}

TEST(Campaign, FromTheHubIntoAFightAndOn) {
    // hero_1001 is not listed here but is picked below: the driver's player has that hero anyway.
    TownDriver play({}, {.heros = Value::table({{"hero_1101", Value::table()}, {"hero_1201", Value::table()}})});
    ASSERT_TRUE(play.tap("pveItem"));
    ASSERT_TRUE(play.waitFor("stageN_01_01"));
    EXPECT_TRUE(audio::currentMusic().ends_with("map_bgm.mp3"));
    // The tap on the closed stage may well succeed; what must not follow is the window with
    // "startItem".
    EXPECT_FALSE(play.tap("stageN_01_02") && play.isShown("startItem")) << "not open yet";
    ASSERT_TRUE(play.tap("stageN_01_01"));
    ASSERT_TRUE(play.tap("startItem"));
    // With nobody picked the button only gives a hint, and the picker stays open for the taps that
    // follow.
    play.tap("battleItem");
    EXPECT_TRUE(play.says("stage.selectHeroTip"));
    for (const char* hero : {"pick_hero_1001", "pick_hero_1101", "pick_hero_1201"}) ASSERT_TRUE(play.tap(hero));
    ASSERT_TRUE(play.tap("battleItem"));
    ASSERT_TRUE(play.waitUntilGone("battleItem")) << "three of three heroes fight without a question";

    letFight(play);
    EXPECT_TRUE(stageData->isCleared("stageN_01_01"));
    // The window for the new level lies over the result and would keep the next tap from it.
    closeLevelUp(play);
    ASSERT_TRUE(play.tap("stageDoneItem"));
    ASSERT_TRUE(play.tap("stageN_01_02"));
    EXPECT_TRUE(audio::currentMusic().ends_with("map_bgm.mp3")) << "the fight's is over";
    ASSERT_TRUE(play.tap("startItem"));
    play.seconds(0.5);
    EXPECT_TRUE(play.isShown("lineUp_hero_1101")) << "the line-up is remembered";
}

TEST(Campaign, EveryFightHasItsChances) {
    TownDriver play;
    // A seed must not be divisible by 7. If seeds were drawn without regard to that, about 143 of
    // 1000 would be, so this many tries cannot miss it by luck.
    for (int fight = 0; fight < 1000; ++fight) EXPECT_NE(makeFightAgainst({}, {}).seed.whole() % 7, 0);
}

TEST(Campaign, SourcesLeadToStagesOnceTheseAreOpen) {
    // A stage opens when both the campaign has come far enough and the player has the experience.
    // The last case has the experience of the second and fourth but stays closed, as the second
    // chapter is not won.
    struct Case {
        const char* stage;
        double expAll;
        bool isOpen;
    };
    // The first chapter is won in any case, and the campaign's next stage is the first of the second.
    for (const Case& test : {Case{"stageN_02_01", 0, false},
                             {"stageN_02_01", 30000, true},
                             {"stageL_01_01", 0, false},
                             {"stageL_01_01", 30000, true},
                             {"stageL_02_01", 30000, false}}) {
        SCOPED_TRACE(test.stage);
        TownDriver play({}, veteran(1, test.expAll));
        openStageSource(test.stage);
        play.seconds(1);
        // Exactly one of the two shows: the stage itself or the notice that it is not open.
        EXPECT_EQ(play.isShown(test.stage), test.isOpen);
        EXPECT_EQ(play.says("equip.stageNotOpen"), !test.isOpen);
    }
}

TEST(Campaign, HeroesComeAndGoInTheLineUp) {
    TownDriver play({}, veteran(1, 30000));
    // Opened directly, without a stage, and with a handler that ignores the result, as only the
    // picker matters here.
    openWindow<HeroSelectLayer>("FORMAT_STAGE", HeroSelectLimits(), [](const HeroIds&, const Value&) {});
    const std::string power = play.read("fPoint");
    for (const char* id : {"1001", "1101", "1201", "1103", "2003"})
        ASSERT_TRUE(play.tap("pick_hero_" + std::string(id)));
    play.seconds(0.5);
    // The sixth hero's portrait can be tapped but must not appear in the line-up.
    EXPECT_FALSE(play.tap("pick_hero_1002") && play.isShown("lineUp_hero_1002")) << "five are enough";
    EXPECT_NE(play.read("fPoint"), power);
    const auto xOf = [&](const char* id) { return middleOf(play.find("lineUp_hero_" + std::string(id))).x; };
    // Heroes stand in order of their attack range, the shortest at the smallest x. Comparing both
    // sides as truth values works whichever of a pair has the shorter range, so the test does not
    // depend on the heroes' numbers.
    for (const auto& [near, far] : {std::pair("1001", "1201"), std::pair("1101", "2003")})
        EXPECT_EQ(getAtkRange("hero_" + std::string(near)) <= getAtkRange("hero_" + std::string(far)),
                  xOf(near) < xOf(far));

    // A tap on somebody in the line-up sends him away, and the free place then goes to the sixth
    // hero, who was refused before.
    ASSERT_TRUE(play.tap("lineUp_hero_1101"));
    play.seconds(0.5);
    EXPECT_FALSE(play.isShown("lineUp_hero_1101"));
    ASSERT_TRUE(play.tap("pick_hero_1002"));
    play.seconds(0.5);
    EXPECT_TRUE(play.isShown("lineUp_hero_1002"));
    ASSERT_TRUE(play.tap("backItem"));
    EXPECT_FALSE(play.isShown("pick_hero_1001"));
}

TEST(Campaign, CombosCallOnlyThoseWhoMayFight) {
    TownDriver play({}, veteran(1, 30000));
    // Picks one hero, lets the combination call the partner, hero_1101, and tells whether she
    // came. The picker is removed at the end, so every call starts with an empty line-up and its
    // own limits.
    const auto callPearl = [&](const HeroSelectLimits& limits) {
        HeroSelectLayer* picker =
            openWindow<HeroSelectLayer>("FORMAT_STAGE", limits, [](const HeroIds&, const Value&) {});
        play.tap("pick_hero_1001");
        play.tap("assistItem");
        EXPECT_TRUE(play.waitFor("callItem"));
        play.tap("callItem");
        play.tap("closeItem");
        play.seconds(0.5);
        const bool stands = play.isShown("lineUp_hero_1101");
        picker->remove();
        return stands;
    };
    EXPECT_FALSE(callPearl({.sex = 0}));
    EXPECT_TRUE(play.reads("Pearl may not take part here."));
    // A condition is asked for each hero and answers with the health he has left. Only hero_1101
    // gets 0 and counts as fallen, so the refusal comes from this and not from a limit on who may
    // join.
    const auto areFallen = [](const Value& hero, bool) -> HeroSelectLimits::Condition {
        return {.hp = hero["heroId"].sameId("hero_1101") ? 0.0 : 1.0};
    };
    EXPECT_FALSE(callPearl({.condition = areFallen}));
    EXPECT_TRUE(play.says("hire.deadTip"));
    // The same steps without limits succeed, which shows that the two refusals above came from the
    // limits.
    EXPECT_TRUE(callPearl({}));
}

TEST(Campaign, TheGuildWaitsForTheLineUpOnlySoLong) {
    TownDriver play({}, veteran(1, 30000));
    openWindow<HeroSelectLayer>("FORMAT_TEAM", HeroSelectLimits{.time = 2}, [](const HeroIds&, const Value&) {});
    // The time is read half a second into each second, at 0.5, 1.5 and 2.5, well away from the
    // moments when it changes. The picker still stands while it shows 0 and is gone at 3.5.
    for (const char* left : {"2 s left", "1 s left", "0 s left"}) {
        play.seconds(0.5);
        EXPECT_TRUE(play.reads(left));
        play.seconds(0.5);
    }
    play.seconds(0.5);
    EXPECT_FALSE(play.isShown("battleItem"));
}

TEST(Campaign, TheTutorialLeadsIntoTheFirstFight) {
    TownDriver play({}, {.heros = Value::table({{"hero_1101", Value::table()}, {"hero_1201", Value::table()}})});
    openScreen(Screen::Campaign);
    // The step must be set before the notification is posted, since that is what makes the screens
    // show their guide.
    guideData->setStep(STAGE_CLICK_STAGE);
    notifications.post(NOTI_GUIDE, 0);
    // The list names the step reached after each tap, not the one shown before it: the first tap
    // answers STAGE_CLICK_STAGE and moves on to STAGE_CLICK_ENTER_STAGE.
    for (int step : {STAGE_CLICK_ENTER_STAGE, STAGE_CLICK_HERO_1, STAGE_CLICK_HERO_2, STAGE_CLICK_HERO_3,
                     STAGE_CLICK_ENTER_FIGHT, STAGE_NEXT_WAVE}) {
        ASSERT_TRUE(play.waitFor("circle")) << step;
        play.seconds(0.5);
        ASSERT_TRUE(play.tap("circle")) << step;
        ASSERT_EQ(guideData->getStep(), step);
    }
    // The fight is a scene of its own on top of the town's, so two scenes mean that it has begun.
    ASSERT_TRUE(play.waitUntil([] { return director.sceneCount() == 2; }));
    letFight(play, true);
    EXPECT_EQ(guideData->getStep(), EQUIP_FIGHT_RESULT_OK) << "on the way it led into the second wave";
}

TEST(Campaign, AMercenaryFightsForGold) {
    TownDriver play({}, veteran(1, 30000));
    // Hands the game a piece of data wrapped in "info", the form in which updates are posted.
    const auto hear = [](const char* info) {
        notifications.post(NOTI_DATA_UPDATE, Value::table({{"info", parseJson(info)}}));
    };
    // Each entry serves one answer below. Tilda's hero_1102 can be hired for 900, and her
    // hero_1001 has the id of a hero the player picks himself. Odo's id, 78, already stands under
    // "employ", and his hero is refused.
    hear(R"({"league": {"name": "Lamplighters"}, "employ": {"1": {"78": "hero_1002"}}, "allEmploy": {
        "0": {"id": 77, "name": "Tilda", "a": {"heroId": "hero_1102", "level": 20, "starLevel": 2, "rankLevel": 3,
              "employCost": 900}, "b": {"heroId": "hero_1001", "level": 20, "starLevel": 2, "rankLevel": 3, "employCost": 1}},
        "1": {"id": 78, "name": "Odo", "a": {"heroId": "hero_2001", "level": 9, "starLevel": 1, "rankLevel": 1}}}})");
    // Filled by the picker's handler, so both stay empty until the fight is really agreed to.
    HeroIds fighting;
    Value hired;
    auto* picker = openWindow<HeroSelectLayer>("FORMAT_STAGE", HeroSelectLimits{.isHireAllowed = true},
                                               [&](const HeroIds& heroes, const Value& mercenary) {
                                                   fighting = heroes;
                                                   hired = mercenary;
                                               });
    play.tap("pick_hero_1001");
    // The server has no guild to ask yet.
    picker->showMercenaries();
    play.seconds(0.5);
    // The mercenaries are shown now, so the same name finds Tilda's hero, while the player's own
    // hero_1001 already stands in the line-up.
    play.tap("pick_hero_1001");
    EXPECT_TRUE(play.says("hire.sameNameTip"));
    play.tap("pick_hero_2001");
    EXPECT_TRUE(play.says("hire.unableEmployedTip"));
    play.tap("pick_hero_1102");
    play.seconds(0.5);
    ASSERT_TRUE(play.isShown("lineUp_hero_1102"));
    // Two questions follow: first whether to go with places left free, then whether to pay. The
    // handler may run only after the second.
    play.tap("battleItem");
    play.seconds(0.5);
    play.tap("confirmItem");  // room is left
    play.seconds(0.5);
    EXPECT_EQ(play.read("hireCost"), "900");
    EXPECT_TRUE(fighting.empty()) << "not before the price was agreed to";
    play.tap("confirmItem");
    // The mercenary is not among the player's heroes but comes as the second argument, with the id
    // of the member who lends him.
    EXPECT_EQ(fighting, HeroIds{"hero_1001"});
    EXPECT_EQ(hired["id"].integer(), 77);
}

TEST(Campaign, AServerThatComesBackLetsTheFightBegin) {
    TownDriver play;
    openScreen(Screen::Campaign);
    play.seconds(0.5);
    ASSERT_TRUE(play.tap("stageN_01_01"));
    ASSERT_TRUE(play.tap("startItem"));
    ASSERT_TRUE(play.tap("pick_hero_1001"));
    // The server stops only after the picker is open and a hero stands in it, so the request to
    // begin the fight is the one that fails. No second scene may open until it is answered.
    play.stopServer();
    play.tap("battleItem");
    ASSERT_TRUE(play.waitFor("confirmItem")) << "try again?";
    EXPECT_EQ(director.sceneCount(), 1u);
    play.startServer();
    play.seconds(0.5);
    // Confirming repeats the request with the same line-up; nothing has to be picked again, and
    // the stage's window is closed.
    play.tap("confirmItem");
    EXPECT_TRUE(play.waitUntil([] { return director.sceneCount() == 2; }));
    EXPECT_FALSE(play.isShown("startItem"));
}

void reachThirdChapter() {
    // Moves the campaign on by an update while the game runs. The player's belongings hold only
    // the first chapter, so the third is new to him when the map opens.
    const Value stage = Value::table({{"currentNormal", "stageN_03_01"}});
    notifications.post(NOTI_DATA_UPDATE, Value::table({{"info", Value::table({{"stage", stage}})}}));
}

TEST(Campaign, ANewChapterComesOutOfItsCloudsOnce) {
    TownDriver play({}, veteran(1, 200000));
    reachThirdChapter();
    // Counts what lies beside the land on the map. The clouds are not looked for by name, so
    // anything else that comes or goes there would change the result as well.
    const auto thingsOnTheMap = [&] {
        const Node* land = play.find("mapBg")->parent();
        return land->parent()->children().size();
    };
    openScreen(Screen::Campaign);
    play.seconds(0.4);
    // After 0.4 seconds the clouds still cover the map, and 2.5 seconds later they are gone.
    const std::size_t covered = thingsOnTheMap();
    play.seconds(2.5);
    const std::size_t clear = thingsOnTheMap();
    EXPECT_GT(covered, clear);
    play.tap("closeItem");
    ASSERT_TRUE(play.waitUntilGone("stageN_03_01"));
    openScreen(Screen::Campaign);
    play.seconds(0.4);
    // Counted at the same moment after opening as the first time, when the clouds were there:
    // equal to the clear map now, so they do not come twice.
    EXPECT_EQ(thingsOnTheMap(), clear);
}

TEST(Campaign, WhoTurnsBackFromTheCloudsReadsWhereHeIs) {
    // On a screen this large, pictures are scaled by `retina`, so a title left at some other scale
    // would be noticed.
    TownDriver play({.width = 2048, .height = 1536}, veteran(1, 200000));
    reachThirdChapter();
    openScreen(Screen::Campaign);
    play.seconds(0.4);
    const Node* title = play.find("titleRibbon");
    // The title must still be fading in, or the tap below would interrupt nothing and the test
    // would prove nothing.
    ASSERT_LT(title->opacity(), 255);
    ASSERT_TRUE(play.tap("preChapter"));
    EXPECT_EQ(title->opacity(), 255);
    // Long enough for whatever still moves the title to finish: its scale must end at the full
    // size, not where the tap caught it.
    play.seconds(2);
    EXPECT_EQ(title->scaleX(), retina) << "as large as everything else";
}

TEST(Campaign, EliteStagesCountTheirTries) {
    Belongings has = veteran(2, 30000);
    // Set on top of the veteran's profile, before the driver takes the belongings.
    has.profile.set("strength", 200);
    TownDriver play({}, has);
    openScreen(Screen::CampaignStage, "stageL_01_02");
    play.seconds(0.5);
    play.tap("stageL_01_02");
    ASSERT_TRUE(play.waitFor("residueCount"));
    EXPECT_EQ(play.read("residueCount"), "3/3");
    const double tickets = getItemNum("stuff_012");
    ASSERT_TRUE(play.tap("raidItem"));
    // The tickets going down is the sign that the raid was settled, so the record is read only
    // then. One raid counts as one try.
    ASSERT_TRUE(play.waitUntil([&] { return getItemNum("stuff_012") < tickets; }));
    EXPECT_EQ(stageData->getStageRecordInfo(STAGE_TYPE_ELITE, "stageL_01_02")["times"].whole(), 1);
}

TEST(Campaign, Gallery) {
    const char* gallery = std::getenv("GALLERY");
    if (!gallery) GTEST_SKIP() << "GALLERY names no folder";
    // The first four differ in edition, which sets the language, the last two in screen size.
    const DriverOptions looks[] = {{.edition = "IOS_ORVEL_XM_EN"}, {.edition = "IOS_ORVEL_XM_ZH"},
                                   {.edition = "IOS_ORVEL_TW_TC"}, {.edition = "IOS_ORVEL_VN_VN"},
                                   {.width = 1136, .height = 640}, {.width = 2048, .height = 1536}};
    for (const DriverOptions& look : looks) {
        TownDriver play(look, veteran(2, 30000));
        const auto save = [&](const char* name) {
            // Windows need a moment to come to rest, or the picture would show them halfway.
            // Edition and width are both part of the file's name, so that no look overwrites the
            // pictures of another.
            play.seconds(0.6);
            EXPECT_TRUE(
                play.savePicture(formatText("%s/campaign-%s-%s-%d.png", gallery, name, look.edition, look.width)));
        };
        openScreen(Screen::Campaign);
        save("map");
        // Two chapters are won, so the map opens at the third and one step back shows a finished
        // one, with a chest to open.
        play.tap("preChapter");
        save("cleared");
        ASSERT_TRUE(play.tap("boxSp"));
        play.waitFor("okItem");
        save("chest");
        play.tap("okItem");
        play.seconds(6);
        ASSERT_TRUE(play.tap("guideCircle"));
        play.tap("preChapter");
        save("elite");
        ASSERT_TRUE(play.tap("stageL_02_02"));
        save("stage");
        ASSERT_TRUE(play.tap("startItem"));
        save("picker");
        for (const char* hero : {"pick_hero_1001", "pick_hero_1101", "pick_hero_1201"}) play.tap(hero);
        save("lineUp");
        ASSERT_TRUE(play.tap("assistItem"));
        save("combinations");
    }
}

}  // namespace
