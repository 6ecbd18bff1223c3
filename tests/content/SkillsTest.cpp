/*
 * Parses short descriptions of skills and checks the rows that the game will read. The fixture
 * builds new Words and Skills for each test; make() adds one section to them and returns the row,
 * while buffs land in a table beside it.
 */
#include "content/data/Skills.h"

#include <gtest/gtest.h>

namespace {

struct SkillsTest : testing::Test {
    // Must stand before skills, which is built from it.
    Words say{"content/data/translations", "en"};
    Skills skills{"content/data", say};

    Value make(std::string_view source) {
        // The sources begin with a heading, and its section is the second one, hence at(1).
        skills.add("skill_1", parseSections(source, "test").at(1), {.nickname = "Bo", .unlock = 2, .buffId = 77});
        return skills.skills["skill_1"];
    }
};

}  // namespace

TEST_F(SkillsTest, LaterWordsHoldAndPowerMultiplies) {
    // maxRange stands after shot and holds against it. In add=10+4 the 4 is the growth, and power
    // halves it just as it halves coe.
    const Value row = make("[atk2] Kick\nstrike shot power=0.5 coe=2 add=10+4 maxRange=120");
    EXPECT_EQ(row["skillName"].text(), "Bo_atk2");
    EXPECT_EQ(row["trackType"].text(), "projectile");
    EXPECT_EQ(row["maxRange"].number(), 120);
    EXPECT_DOUBLE_EQ(row["coe"].number(), 2 * 1.9 * 0.5);
    EXPECT_DOUBLE_EQ(row["growth1Value"].number(), 4 * 1.9 * 0.5);
    EXPECT_EQ(row["growth1Field"].text(), "add");
}

TEST_F(SkillsTest, ABuffBecomesARowOfItsOwnAndItsGrowthNamesItsField) {
    const Value row = make("[ult] Chill\nself buff.time=3 buff.attr.ap=-5-2 buff.ControlEffects=stun");
    EXPECT_EQ(row["buffId"].number(), 77);
    EXPECT_FALSE(row.has("buff"));
    // The value -5-2 starts at -5 and changes by -2. The growth is named after the last part, ap,
    // and not after the whole path.
    EXPECT_EQ(row["growth1Field"].text(), "ap");
    EXPECT_EQ(row["growth1Value"].number(), -2);
    const Value buff = skills.buffs["77"];
    EXPECT_EQ(buff["attr"]["ap"].number(), -5);
    EXPECT_TRUE(buff["ControlEffects"].isList());
    // Players read it as a loss.
    EXPECT_EQ(row["desp"]["lvnum"].at(0).at(0).number(), -5);
}

TEST_F(SkillsTest, WhatGrowsIsCalledWhatItIs) {
    // Adds the words under the same id again and joins the description with the popup, so one
    // comparison covers both.
    const auto told = [this](std::string_view words) {
        const Value row = make("[atk2] Kick\n" + std::string(words));
        return row["desp"]["lv"].text() + " / " + row["growth1Popup"].text();
    };
    EXPECT_EQ(told("strike"), "Extra damage per hit: %d / Damage +#");
    EXPECT_EQ(told("energy"), "Energy: %d / Energy +#");
    EXPECT_EQ(told("drain"), "Energy: -%d / Energy -#");
    EXPECT_EQ(told("self rebirth"), "Health: %d / Health +#");
    EXPECT_EQ(told("curse buff.attr.ad=-5-2"), "Armour: %d / Armour -#");
}

TEST_F(SkillsTest, AWordThatNobodyExplainsIsAFault) { EXPECT_THROW(make("[ult] Oops\nstrke"), std::runtime_error); }
