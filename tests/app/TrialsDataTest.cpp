// What the client makes of trials, caves and the prophecy pool.

#include "app/data/HeroTrialData.h"
#include "app/data/PoolData.h"
#include "app/data/TimeCaveData.h"
#include "app/util/Globle.h"
#include "tests/app/ModelsTest.h"

namespace {

class TrialsDataTest : public ModelsTest {
protected:
    // A fixed clock, against which the lastTime values in the replies are measured.
    TrialsDataTest() { globle->loginTime = 1'800'000'000; }
};

TEST_F(TrialsDataTest, AReplyReplacesOnlyTheStagesThatItNames) {
    tell(R"({"practise": {"DEstage_01": {"times": 1, "totalTimes": 5}, "DEstage_03": {"times": 2, "totalTimes": 5}}})");
    // The stage is replaced as a whole: the 2 tries used are forgotten, which leaves 7. Merging
    // would have left 7 - 2 = 5.
    tell(R"({"practise": {"DEstage_03": {"totalTimes": 7}}})");
    // A value that is no table changes nothing.
    tell(R"({"practise": "closed"})");
    EXPECT_EQ(heroTrialData->getLeftTimes("DEstage_01"), 4);
    EXPECT_EQ(heroTrialData->getLeftTimes("DEstage_03"), 7);
    heroTrialData->closeMissing(parseJson(R"({"timeCave": {}})"));
    EXPECT_TRUE(heroTrialData->isOpenStage("DEstage_01")) << "not asked for the trials";
    // Here the trials are part of the answer, so a stage that it does not name is closed.
    heroTrialData->closeMissing(parseJson(R"({"practise": {"DEstage_03": {}}})"));
    EXPECT_FALSE(heroTrialData->isOpenStage("DEstage_01"));
    EXPECT_TRUE(heroTrialData->isOpenStage("DEstage_03"));
}

TEST_F(TrialsDataTest, TriesAndWaits) {
    changeTables(R"({"dungeon_DEpage": {"DEstage_01": {"cd": 10}}, "dungeon_DSpage": {"DSstage_01": {"cd": 10}}})");
    EXPECT_EQ(heroTrialData->getLeftTimes("DEstage_01"), 0);
    // Without a last fight the wait lies far in the past, so nothing has to be waited for.
    EXPECT_LT(heroTrialData->getChallengLeftTime("DEstage_01"), -1'000'000);
    tell(
        R"({"practise": {"DEstage_01": {"times": 1, "lastTime": 1799999900}}, "timeCave": {"DSstage_01": {"times": 3}}})");
    // The reply gives no totalTimes, and a total of 5 applies: 5 - 1 = 4.
    EXPECT_EQ(heroTrialData->getLeftTimes("DEstage_01"), 4);
    // More tries than the total are not cut off at zero.
    EXPECT_EQ(timeCaveData->getLeftTimes("DSstage_01"), -1);
    // The table's cd is in minutes: 10 * 60 = 600 seconds, of which 1800000000 - 1799999900 = 100
    // have passed.
    EXPECT_EQ(heroTrialData->getChallengLeftTime("DEstage_01"), 500);
    EXPECT_TRUE(heroTrialData->isInCD("DEstage_01"));
    EXPECT_FALSE(timeCaveData->isInCD("DSstage_01")) << "never fought";
    tell(R"({"practise": {"DEstage_01": {"lastTime": 1799999900, "buy": {"times": 1}}}})");
    EXPECT_FALSE(heroTrialData->isInCD("DEstage_01")) << "a bought try does not wait";
}

TEST_F(TrialsDataTest, PurchasesEndWithTheVipLevelOrThePriceList) {
    const char* tables = R"({"DEstage_01Buy": {"1": {"cost": 20}, "2": {"cost": 40}, "3": {"cost": 60}},
                             "vip_config": [{"DEstage_01": %d}]})";
    changeTables(formatText(tables, 0));
    // The limit of 0 wins although the list has a price of 20; 9999999 marks a purchase that
    // cannot be made.
    EXPECT_EQ(heroTrialData->getStageBuyCost("DEstage_01", 1), 9999999);
    changeTables(formatText(tables, 5));
    // The limit is 5, but only three prices are listed, and the smaller number counts.
    EXPECT_EQ(heroTrialData->getMaxStageBuyTimes("DEstage_01"), 3);
    EXPECT_EQ(heroTrialData->getStageBuyCost("DEstage_01", 3), 60);
    EXPECT_EQ(heroTrialData->getStageBuyCost("DEstage_01", 4), 9999999);
}

TEST_F(TrialsDataTest, BossesTakeTurns) {
    // No prophecy reply has come yet.
    EXPECT_FALSE(poolData->getSeqIndexByOffset(1));
    const int last = static_cast<int>(config("prophecyPool_sequence").size());
    tell(formatText(R"({"prophecy": {"bossSeqIndex": %d, "times": 1, "data": {"1": 0, "2": 1}}})", last));
    // Indexes start at 1, so one step past the last boss leads back to 1, not to 0.
    EXPECT_EQ(poolData->getSeqIndexByOffset(1), 1);
    EXPECT_EQ(poolData->getSeqIndexByOffset(2), 2);
    // A 0 in data means that the first pass is still to come. Index 3 is not in data and does not
    // count as one.
    EXPECT_TRUE(poolData->getIsFirstPass(1));
    EXPECT_FALSE(poolData->getIsFirstPass(2) || poolData->getIsFirstPass(3));
    EXPECT_TRUE(poolData->getLootDespAtIndex(last, 1).isTable());
    EXPECT_TRUE(poolData->getLootDespAtIndex(last, 2).isList());
    tell(R"({"prophecy": {"times": 9}})");
    // Unlike a trial stage, the pool keeps what a reply leaves out: index and first passes are
    // still there.
    EXPECT_EQ(poolData->getCurSeqIndex(), last);
    EXPECT_TRUE(poolData->getIsFirstPass(1));
    // 9 tries are over the limit, and the rest stops at 0 instead of going negative.
    EXPECT_EQ(poolData->getCanChallengeTimes(last), 0);
    EXPECT_TRUE(poolData->isOfToday());
    globle->loginTime += 86400;
    EXPECT_FALSE(poolData->isOfToday());
}

TEST_F(TrialsDataTest, ABossCarriesAllOfItsLootAndTellsSkillsWithoutAGap) {
    changeTables(R"({"prophecyPool_sequence": {"1": {"bossID": "poolBoss_0001"}}, "prophecyPool_Boss": {"poolBoss_0001":
        {"skillName001": "A", "skillName002": "B", "skillName004": "D"}}, "prophecyPool_poolBoss_0001": {"1": {}}})");
    // Counting ends at the missing skillName003, so "D" is not shown.
    EXPECT_EQ(poolData->getSkillDespBySeqIndex(1).size(), 2u);
    EXPECT_EQ(poolData->getMaxChallengeTimes(1), 2);
    const auto waves = PoolData::stageProphecyInfo("poolBoss_0001", 1, parseJson(R"({"gem": 2, "key": 1})"));
    ASSERT_EQ(waves.size(), 1u);
    // Amounts are spread out: each piece of loot becomes an entry of its own, so a gem count of 2
    // gives two.
    EXPECT_EQ(toJson(waves[0][0].loot), R"(["gem","gem","key"])");
    // The boss's table has no row 7, which gives no waves rather than an error.
    EXPECT_TRUE(PoolData::stageProphecyInfo("poolBoss_0001", 7, {}).empty());
}

}  // namespace
