/*
 * Checks when features open, how the guide takes its step from the server's replies, and how newly
 * opened features are introduced. The fixture replaces the level and opening tables, and reach()
 * then moves the player by sending a reply. The model keeps state between replies, so the order of
 * calls within a test is part of what it checks. A restart inside a test stands for a new start of
 * the game and needs the tables loaded again.
 */
#include "app/data/GuideData.h"

#include "app/data/LevelGuideData.h"
#include "app/data/PlayerData.h"
#include "platform/Settings.h"
#include "tests/app/ModelsTest.h"

namespace {

// Team level n takes n - 1 points of experience.
class GuideDataTest : public ModelsTest {
protected:
    GuideDataTest() {
        // Each of the 40 levels costs one point, which makes experience easy to count. Of the
        // rules below, MAIL answers to the one with both a level and a stage, and creamBattle
        // names a stage alone.
        Value levels = Value::table();
        for (int level = 1; level <= 40; ++level) levels.set(std::to_string(level), Value::table({{"upExp", 1}}));
        changeTables(R"({"levelGuide_levelGuide": )" + toJson(levels) + R"(, "levelGuide_open": {
            "skillCount": {"condition": {"level": 10}}, "arena": {"condition": {"level": 10}},
            "creamBattle": {"condition": {"stage": "stageN_01_06"}},
            "timeCave": {"condition": {"level": 11}}, "union": {"condition": {"level": 12}},
            "post": {"condition": {"level": 3, "stage": "stageN_01_02"}}}})");
    }
    // The step is pasted into the reply as JSON text, so the default sends null and "0" sends a
    // number. reach(10) sends 9 points.
    static void reach(int level, const char* step = "null") {
        tell(R"({"player": {"expAll": )" + std::to_string(level - 1) + R"(, "step": )" + step + "}}");
    }
};

TEST_F(GuideDataTest, FeaturesOpenByLevelAndStage) {
    const auto open = [](const char* stages) {
        tell(R"({"stage": )" + std::string(stages) + "}");
        return isFuncOpen(MAIL);
    };
    reach(3);
    // At level 3 only the stage is open to question: a record with result 0 doesn't fulfil it, and
    // one with result 1 does, even among the elite records.
    EXPECT_FALSE(open(R"({"normalRecord": {"stageN_01_02": {"result": 0}}})"));
    EXPECT_TRUE(open(R"({"eliteRecord": {"stageN_01_02": {"result": 1}}})"));
    // The stage result still stands, so the level alone closes the feature again.
    reach(2);
    EXPECT_FALSE(isFuncOpen(MAIL));
    EXPECT_EQ(getOpenLevel(ARENA), 10);
    // A rule without a level gives no number, while a feature without a rule gives 0. That 0
    // doesn't mean open, as the next check shows.
    EXPECT_EQ(getOpenLevel(ELITEBATTLE), std::nullopt) << "a stage opens it";
    EXPECT_EQ(getOpenLevel(SHOP), 0);
    EXPECT_FALSE(isFuncOpen(SHOP)) << "without a rule";
    changeTables(R"({"levelGuide_open": null})");
    EXPECT_TRUE(isFuncOpen(SHOP)) << "without any rules";
}

TEST_F(GuideDataTest, TakesTheServersStepOnceAStart) {
    struct {
        int level;
        const char* step;
        int taken;
    } const cases[] = {{3, "10402", 10402},
                       {4, "0", GUIDE_END},
                       {4, "10402", GUIDE_END},
                       {5, "10513", GUIDE_END},
                       {5, "10601", 10601}};
    for (const auto& [level, step, taken] : cases) {
        // The step is taken once a start, so every case needs a fresh one.
        MyApp::restart();
        configureStorage->fromDic(gameData());
        changeTables(R"({"levelGuide_levelGuide": {"1": {"upExp": 1}, "2": {"upExp": 1}, "3": {"upExp": 1},
                                                   "4": {"upExp": 1}, "5": {"upExp": 1}}})");
        // A step of 0 at level 3 stays 0 and doesn't use up the one taking: the next reply still
        // sets the step. At level 4 the same 0 ends the guide.
        reach(3, "0");
        EXPECT_EQ(guideData->getStep(), 0);
        reach(level, step);
        EXPECT_EQ(guideData->getStep(), taken) << step;
        reach(level, "12501");
        EXPECT_EQ(guideData->getStep(), taken) << "the screens move it from now on";
    }
}

TEST_F(GuideDataTest, AnOpenedFeatureGetsOneGuide) {
    // The hook's lambda captures nothing, so what it writes to has to be static.
    static std::string announced;
    showUnlockedFeature = [](std::string_view feature) { announced += std::string(feature) + " "; };
    guideData->checkOpenFunctionGuide();
    reach(9);
    guideData->checkOpenFunctionGuide();
    EXPECT_EQ(guideData->getStep(), 0);

    // Level 10 opens both the skills and the arena. The skills get their guide first and the arena
    // waits for the next check, by when level 11 has opened the time cave, which is then passed
    // over.
    reach(10);
    guideData->checkOpenFunctionGuide();
    EXPECT_EQ(guideData->getStep(), SKILL_CLICK_HERO);
    EXPECT_EQ(announced, "") << "one guide at a time";
    reach(11);
    guideData->checkOpenFunctionGuide();
    EXPECT_EQ(announced, "ARENA ") << "it waited, and the time cave missed its level";
    EXPECT_TRUE(settings.get(getArenaGuideKey()).flag());
    reach(12);
    // Repeated checks at the same level announce the guild once.
    for (int i = 0; i < 3; ++i) guideData->checkOpenFunctionGuide();
    EXPECT_EQ(announced, "ARENA GUILD ");

    // Who returns knows what was open.
    MyApp::restart();
    EXPECT_FALSE(guideData->canUpRankGuide());
    configureStorage->fromDic(gameData());
    // This much experience opens every rule that asks for a level, yet the first check after a
    // start announces none of it.
    tell(R"({"player": {"expAll": 1000000}, "heros": {"hero_1001": {"rankLevel": 2}}})");
    guideData->checkOpenFunctionGuide();
    EXPECT_EQ(announced, "ARENA GUILD ");
    EXPECT_FALSE(guideData->canUpRankGuide());
    // The hook outlives the test, so it is cleared for those that follow.
    showUnlockedFeature = nullptr;
}

}  // namespace
