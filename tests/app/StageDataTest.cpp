/*
 * Checks what the models of stages and of the guild raid make of replies: what is open, which
 * stars, enemies, coins and loot there are, and how raid wounds, times and locks are reckoned.
 * Where a test needs a reply, it posts one through hear() and then asks `stageData`, `teamStages`
 * or `guideData`. Replies build on one another within a test, a later one naming just what
 * changes, so the order of the calls is part of each case. The tables come from the settings file
 * that the fixture loads.
 */
#include "app/data/StageData.h"

#include "app/battle/StageType.h"
#include "app/data/ConfigFile.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/GuideData.h"
#include "app/data/StageNpc.h"
#include "app/data/TeamStages.h"
#include "app/util/Common.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "core/Json.h"
#include "tests/app/RunningGame.h"

namespace {

class StageDataTest : public RunningGame {
protected:
    StageDataTest() {
        saveConfig(readJsonFile("server/settings.en.json"));
        loadConfig();
    }
    // A reply in JSON.
    static void hear(const std::string& info) {
        notifications.post(NOTI_DATA_UPDATE, Value::table({{"code", 200}, {"info", parseJson(info)}}));
    }
    // The team's level isn't sent but follows from the total experience, so tests set it this way.
    static void reachExperience(double expAll) { hear(R"({"player": {"expAll": )" + formatNumber(expAll) + "}}"); }
};

TEST_F(StageDataTest, OnlyAVictoryOpensANewStage) {
    hear(R"({"stage": {"currentNormal": "stageN_01_01"}})");
    EXPECT_FALSE(stageData->isNewNormalStageOpend()) << "the log-in is no victory";
    // The current stage moves on and the stage before it has a result, which together make a
    // victory.
    hear(R"({"stage": {"currentNormal": "stageN_01_02", "normalRecord": {"stageN_01_01": {"result": 2}}}})");
    EXPECT_TRUE(stageData->isNewNormalStageOpend());
    // The question above used up the news, so asking has a side effect and the order of these two
    // lines matters.
    EXPECT_FALSE(stageData->isNewNormalStageOpend()) << "asked once";

    // The record comes first, so the stage is already known when the next reply makes it the
    // current one.
    hear(R"({"stage": {"normalRecord": {"stageND_01_03": {"times": 1}}}})");
    hear(R"({"stage": {"currentNormal": "stageND_01_03"}})");
    EXPECT_FALSE(stageData->isNewNormalStageOpend()) << "that stage was open before";
    hear(R"({"stage": {"currentNormal": "stageN_01_03"}})");
    EXPECT_TRUE(settings.get(getTaskGuideKey()).flag()) << "the tasks explain themselves from here on";

    // The current stage can be played, the one after it can't, and a raid stage can't while no
    // raid chapter is open.
    EXPECT_TRUE(stageData->canChallengeStage("stageN_01_03"));
    EXPECT_FALSE(stageData->canChallengeStage("stageN_01_04"));
    EXPECT_FALSE(stageData->canChallengeStage("stageR_07_01"));
}

TEST_F(StageDataTest, TheTeamsLevelHoldsTheMapBack) {
    EXPECT_EQ(stageData->getNormalUnlockChapterIndex(), 1) << "no stage yet";
    hear(R"({"stage": {"currentNormal": "stageN_03_02"}})");
    // The stage is in chapter 3, but a team without experience is held at chapter 1. The lower of
    // the two limits counts.
    EXPECT_EQ(stageData->getNormalUnlockChapterIndex(), 1);
    reachExperience(configureStorage->teamLevels().upTo(4));
    EXPECT_EQ(stageData->getNormalUnlockChapterIndex(), 2) << "the chapter opens at this very level";
    // Now the level allows more than the stage does, so the stage sets the limit.
    reachExperience(configureStorage->teamLevels().upTo(39));
    EXPECT_EQ(stageData->getNormalUnlockChapterIndex(), 3);
    // Chapter 99 has no map. The index must fall back to a chapter that has a configuration, or
    // whoever looks it up finds nothing.
    hear(R"({"stage": {"currentNormal": "stageN_99_01"}})");
    EXPECT_TRUE(getChapterConf(stageData->getNormalUnlockChapterIndex())) << "a newer server is ahead of the maps";
}

TEST_F(StageDataTest, StarsOpenBoxes) {
    hear(R"({"stage": {"normalRecord": {"stageN_01_01": {"result": 3}, "stageN_01_02": {"result": 2},
             "stageND_01_03": {"result": 3}, "stageN_01_03": {"times": 1}, "stageN_02_01": {"result": 3}}}})");
    // Only 3 and 2 are added: `stageND_01_03` is left out, `stageN_01_03` has no result yet and
    // `stageN_02_01` belongs to another chapter.
    EXPECT_EQ(stageData->getChapterStageStar(1, STAGE_TYPE_NORMAL), 5) << "stages won once have no stars";
    EXPECT_EQ(stageData->getChapterStageStar(1, STAGE_TYPE_ELITE), 0);

    const StageData::StarBox first = stageData->getNextLevelStageStar(1, STAGE_TYPE_NORMAL);
    EXPECT_EQ(first.level, 1);
    EXPECT_EQ(first.star, 8);
    EXPECT_EQ(guideData->getStep(), 0);
    // These 3 stars make 5 into 8, exactly what the first box asks for.
    hear(R"({"stage": {"normalRecord": {"stageN_01_03": {"result": 3}}}})");
    EXPECT_EQ(guideData->getStep(), STAGESTAR_ENTER_STAGE) << "the first box explains itself";

    // Once all boxes are claimed the last one is returned, with its 24 stars, but with the rewards
    // of all three added up.
    hear(R"({"stage": {"getStatus": {"normal": {"stage_01": {"1": 1, "2": 1, "3": 1}}}}})");
    const StageData::StarBox all = stageData->getNextLevelStageStar(1, STAGE_TYPE_NORMAL);
    EXPECT_TRUE(all.isAllClaimed);
    EXPECT_EQ(all.level, 3);
    EXPECT_EQ(all.star, 24);
    EXPECT_EQ(all.reward["diamond"].number(), 20 + 40 + 60);
    EXPECT_EQ(stageData->getNextLevelStageStar(99, STAGE_TYPE_NORMAL).star, 0) << "a chapter without boxes";
}

TEST_F(StageDataTest, IdsNameStages) {
    // The index counts from 0 for normal stages, where 2 gives the third, but from 1 for the time
    // cave, where 2 gives the second. An index outside the chapter gives an empty id.
    EXPECT_EQ(getStageId(3, STAGE_TYPE_NORMAL, 0), "stageN_03_01");
    EXPECT_EQ(getStageId(3, STAGE_TYPE_NORMAL, 2), "stageND_03_03");
    EXPECT_EQ(getStageId(3, STAGE_TYPE_NORMAL, 99), "");
    EXPECT_EQ(getStageId(3, STAGE_TYPE_ELITE, 1), "stageL_03_01");
    EXPECT_EQ(getStageId(12, STAGE_TYPE_TIMECAVE, 2), "DSstage_12_02");
    // The chapter is the first number whatever the prefix, and 0 stands for no chapter.
    EXPECT_EQ(getChapterIndexByStageId("stageR_07_02"), 7);
    EXPECT_EQ(getChapterIndexByStageId("DEstage_03_01"), 3);
    EXPECT_EQ(getChapterIndexByStageId(""), 0);
    EXPECT_EQ(getCampaignTwin("stageL_03_02"), "stageN_03_02");
    EXPECT_EQ(getStageBattleBg("DSstage_99_01", 3), "battle_bg/bbg_morningone_adventure.jpg");
}

TEST_F(StageDataTest, EnemiesCarryAllCoinsAndLoot) {
    // Two waves of three, alike in weight; see the shares below.
    config("heroConfig_hero")["hero_0102"].set("weight", parseJson(R"({"loot": 1})"));
    // The keys of `npc` are numbers with gaps: wave 3 is the second to fight, and place 5 the
    // third in its wave. `mp` refers to the number of the wave.
    config("stageConfig_stage").set("stageN_99_01", parseJson(R"({
        "gold": 100, "npcLv": 3, "npcRank": 1, "npcStar": 1, "attper": {"boss": {"hp": 2}, "mob": {"hp": 0.5}},
        "mp": {"3": 500}, "npc": {
            "1": {"1": "hero_0102", "2": "hero_0102", "5": "hero_0102"},
            "3": {"1": "hero_0102", "2": "hero_0102", "3": "hero_0102"}}})"));
    const Value loot = Value::list({"soul_1001", "equip_1001", "soul_1002", "stuff_005"});
    const StageEnemies enemies = stageNpc("stageN_99_01", loot);

    ASSERT_EQ(enemies.waves.size(), 2u);
    std::vector<double> gold;
    std::size_t carried = 0;
    for (const auto& wave : enemies.waves) {
        for (const ed::HeroFightInfo& enemy : wave) {
            gold.push_back(enemy.gold);
            carried += enemy.loot.size();
        }
    }
    // The shares differ but must add up to the 100 of the stage, so that rounding neither loses
    // nor adds a coin.
    EXPECT_EQ(gold, (std::vector<double>{30, 7, 6, 17, 4, 36}));
    EXPECT_EQ(carried, 4u);
    // The boss is the first enemy of the last wave and carries the first piece of loot.
    const ed::HeroFightInfo& boss = enemies.waves[1][0];
    EXPECT_EQ(boss.boss, BOSS_TYPE_STAGE);
    EXPECT_EQ(boss.loot.at(0).text(), "soul_1001");
    EXPECT_EQ(enemies.waves[1][1].boss, 0);
    EXPECT_EQ(enemies.starts[0][0].mp, 0);
    EXPECT_EQ(enemies.starts[1][2].mp, 500) << "by the number of the wave, not by its place";
}

TEST_F(StageDataTest, GoldDoublesOnItsWelfareDay) {
    // Compares totals, so the way a stage splits its gold among the enemies doesn't matter here.
    const auto goldOf = [](const char* stage) {
        double gold = 0;
        for (const auto& wave : stageNpc(stage, {}).waves)
            for (const ed::HeroFightInfo& enemy : wave) gold += enemy.gold;
        return gold;
    };
    const double usual = goldOf("stageN_01_01"), trial = goldOf("DEstage_01_01");
    hear(R"({"activity": {"noviceWelfare": {"day": 2}}})");
    EXPECT_EQ(goldOf("stageN_01_01"), 2 * usual);
    // The bonus is for campaign stages; a trial pays the same on that day.
    EXPECT_EQ(goldOf("DEstage_01_01"), trial);
}

// --- the guild raid

TEST_F(StageDataTest, WoundsOfTheRaidStay) {
    const double boss = getFinalBossHp(7), hero = getTeamStageHeroHp(7, 1, "1", "boss");
    // The damage below is full health minus what is left, which would prove little if full health
    // were 0.
    ASSERT_GT(hero, 0);
    ASSERT_GT(boss, 0);
    EXPECT_EQ(teamStages->getTeamHeroDamageHp(7, 1, "1", "boss"), 0) << "a closed chapter";

    // `singleHP` is the health left: 100 is wounded, 0 is dead and -1 is untouched. An untouched
    // enemy therefore has a damage of 0, a dead one its full health. Enemy "4" isn't recorded and
    // gives 0 for both.
    hear(R"({"leagueStage": {"isHave": 0, "stage_07": {"currentStage": "stageR_07_01", "recordInternal": {
        "stageR_07_01": {"1": {"boss": {"singleHP": 100}, "2": {"singleHP": 0}, "3": {"singleHP": -1}}},
        "stageR_07_04": {"final": {"singleHP": 1000}}}}}})");
    EXPECT_TRUE(teamStages->isTeamStageOpen());
    struct {
        const char* enemy;
        double left, damage;
    } const cases[] = {
        {"boss", 100, hero - 100}, {"2", 0, getTeamStageHeroHp(7, 1, "1", "2")}, {"3", -1, 0}, {"4", 0, 0}};
    for (const auto& [enemy, left, damage] : cases) {
        EXPECT_EQ(teamStages->getTeamHeroLeftHp(7, 1, "1", enemy), left) << enemy;
        EXPECT_EQ(teamStages->getTeamHeroDamageHp(7, 1, "1", enemy), damage) << enemy;
    }
    EXPECT_EQ(teamStages->getTeamFinalBossDamageHp(7), boss - 1000);

    const StageEnemies first = teamStages->stageTeamNpc("stageR_07_01", parseJson(R"({"1": {"boss": {"groupLoot": {
        "0": {"itemId": "equip_1001", "itemAmount": 2}, "1": {"itemId": "stuff_005", "itemAmount": 1}}}}})"));
    ASSERT_EQ(first.waves.size(), 1u);
    ASSERT_EQ(first.waves[0].size(), 2u) << "the dead and the unknown stay away";
    // The wounded boss starts with his 100, while the untouched enemy gets no value, since -1 is a
    // mark and not a health. The loot is laid out piece by piece: amounts of 2 and 1 make 3.
    for (std::size_t i = 0; i < 2; ++i) {
        const bool isBoss = first.waves[0][i].key == "boss";
        EXPECT_EQ(first.starts[0][i].hp, isBoss ? std::optional(100.0) : std::nullopt);
        EXPECT_EQ(first.waves[0][i].loot.size(), isBoss ? 3u : 0u);
    }
    // The final boss stands alone in his wave and keeps the health that the guild has left him.
    const StageEnemies last = teamStages->stageTeamNpc("stageR_07_04", {});
    ASSERT_EQ(last.waves.size(), 1u);
    EXPECT_TRUE(last.waves[0][0].team_boss);
    EXPECT_EQ(last.starts[0][0].hp, 1000);
    EXPECT_GT(teamStages->getTeamCurChapterProgress(7), 0);
    EXPECT_LT(teamStages->getTeamCurChapterProgress(7), 1);

    // `stageFlag` 2 means that the chapter is won, so its progress is full. A null chapter is not
    // open, so 7 stays the highest.
    hear(R"({"leagueStage": {"stage_07": {"stageFlag": 2}, "stage_08": null}})");
    EXPECT_EQ(teamStages->getCurStageProgress(7), 1);
    EXPECT_EQ(teamStages->getTeamUnlockChapterIndex(), 7);
    // The flag works against its name: the raid is open at 0 and closed at 1.
    hear(R"({"leagueStage": {"isHave": 1}})");
    EXPECT_FALSE(teamStages->isTeamStageOpen());
}

TEST_F(StageDataTest, AQuickVictoryIsCountedInWholeDays) {
    // The same number stands in the text of the reply below; both have to change together.
    constexpr int start = 1000000, hour = 3600;
    const auto seen = [](const std::string& fields) {
        hear(R"({"leagueStage": {"stage_07": {"startTime": 1000000, )" + fields + "}}}");
        return teamStages->getQuickVictoryText(7);
    };
    EXPECT_EQ(teamStages->getQuickVictoryText(7), "") << "a closed chapter";
    // A running raid has 72 hours: after 29 there are 43 left, which is 1 day and 19 hours. At
    // exactly 72 the text is gone.
    for (const auto& [hours, left] : {std::pair(0, "3 d 0 h"), {29, "1 d 19 h"}, {71, "0 d 1 h"}, {72, ""}}) {
        globle->loginTime = start + hours * hour;
        const std::string text = seen(R"("stageFlag": 1)");
        // An empty text is found in any other, so the search below proves nothing for the last
        // case. This line covers it.
        EXPECT_EQ(text.empty(), std::string(left).empty()) << hours;
        EXPECT_NE(text.find(left), text.npos) << text;
    }
    // Once the raid is won, the time it took counts in whole days: 95 hours are 3 days and still
    // quick, 96 are 4 and too many.
    for (const auto& [hours, isQuick] : {std::pair(95, true), {96, false}})
        EXPECT_EQ(!seen(R"("stageFlag": 2, "endTime": )" + std::to_string(start + hours * hour)).empty(), isQuick);
}

TEST_F(StageDataTest, AFightLockRunsOut) {
    hear(R"({"player": {"id": 7}, "leagueStage": {"isHave": 0, "stage_07": {"isDoublt":
             {"isEnter": "0", "type": 1, "restOfTime": 1, "player": {"id": 8, "name": "Tilda"}}}}})");
    const auto holder = teamStages->getTeamChapterState(7);
    ASSERT_TRUE(holder);
    EXPECT_TRUE(holder->isFighting);
    EXPECT_FALSE(teamStages->canBattleTeamStage(7));
    int ticks = 0;
    const Subscription heard = notifications.observe(NOTI_RAID_BATTLE_TIME, [&] { ++ticks; });
    // A lock of one second takes two steps to go, one that counts down and one that reports the
    // end. The other two calls find no lock and must stay silent.
    for (int second = 0; second < 4; ++second) teamStages->countDownLocks();
    EXPECT_EQ(ticks, 2) << "the last one tells that the lock is gone";
    EXPECT_TRUE(teamStages->canBattleTeamStage(7));

    // The holder's id comes as text and the player's as a number, and they must still be
    // recognised as the same.
    hear(R"({"leagueStage": {"stage_07": {"isDoublt": {"isEnter": 0, "player": {"id": "7"}}}}})");
    EXPECT_TRUE(teamStages->canBattleTeamStage(7)) << "the player's own";
    EXPECT_EQ(teamStages->getTeamResetTime(7), 60);
}

}  // namespace
