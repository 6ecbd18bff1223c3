// What the client makes of the crusade.

#include "app/data/CrusadeData.h"
#include "tests/app/ModelsTest.h"

namespace {

class CrusadeDataTest : public ModelsTest {};

TEST_F(CrusadeDataTest, RepliesReplaceWhatTheyName) {
    // With no total known the payment is still counted, which takes the balance below zero.
    tell(R"({"pay": {"goldTOR": 30}})");
    EXPECT_EQ(crusadeData->getGoldTOR(), -30);
    // Here the total already includes the payment, so 500 stays 500. The current stage is one less
    // than curstage, and an empty text for employ means nobody is hired.
    tell(R"({"pay": {"goldTOR": 30}, "tower": {"goldTOR": 500, "curstage": 16, "employ": ""}})");
    EXPECT_EQ(crusadeData->getGoldTOR(), 500);
    EXPECT_EQ(crusadeData->getCurrentStage(), 15);
    EXPECT_FALSE(crusadeData->hasEmployedHero());
    tell(R"({"tower": {"employ": {"id": 7, "name": "Bob", "heroInfo": {"heroId": "hero_1002", "hp": 5}}}})");
    // A tower that is no table changes nothing, so the hired hero is still there. Its heroInfo is
    // laid out flat beside the id.
    tell(R"({"tower": "closed"})");
    const Value hired = crusadeData->getEmployedHeroInfo();
    EXPECT_EQ(hired["id"].integer(), 7);
    EXPECT_EQ(hired["hp"].integer(), 5);
}

TEST_F(CrusadeDataTest, TheFallenAreLeftOutAndTheOthersKeepTheirOwnWounds) {
    // Equal bounds make the starting energy certain: 50.
    changeTables(R"({"expedition_defendAttrFix": {"4": {"fix": {"hp": 1.2}}},
                     "expedition_energy": {"hero_1001": {"iniMin": 50, "iniMax": 50}}})");
    // Hero "0" has hp 0 and is left out, so "1" moves to the front and its start has to move with
    // it. A missing hp is not a fallen hero but one without wounds, who takes his energy from the
    // table. The hp of "2" is raised by the factor of stage 4, 1000 x 1.2 = 1200, and its mp of 7
    // is kept.
    tell(R"({"tower": {"towerRecord": {"4": {"defensive": {
        "0": {"heroId": "hero_1101", "level": 30, "hp": 0},
        "1": {"heroId": "hero_1001", "level": 30},
        "2": {"heroId": "hero_1002", "level": 30, "hp": 1000, "mp": 7, "times": 1}}}}}})");
    const StageEnemies enemies = crusadeData->getFightInfo(4);
    ASSERT_EQ(enemies.waves.at(0).size(), 2u);
    EXPECT_EQ(enemies.waves[0][0].id, "hero_1001");
    EXPECT_FALSE(enemies.starts[0][0].hp);
    EXPECT_EQ(enemies.starts[0][0].mp, 50);
    EXPECT_EQ(enemies.starts[0][1].hp, 1200);
    EXPECT_EQ(enemies.starts[0][1].mp, 7);
    EXPECT_EQ(enemies.starts[0][1].custom_data, 1);
    EXPECT_TRUE(crusadeData->getFightInfo(5).waves.empty());
}

}  // namespace
