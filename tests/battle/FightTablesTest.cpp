/*
 * Checks how table rows become fighters, from panel attributes to complete unit records. Most
 * tests read one small dictionary through tables(), whose numbers are chosen so that each source
 * of a value can be told apart in the sum. culcHeroAttr adds up a hero, convertNpcAttr fills one
 * in from a short token, and fightInfo and fight turn heroes into records for the engine. Fixing
 * attributes, assists and skill rows are tested without that dictionary.
 */
#include "app/battle/FightTables.h"

#include <gtest/gtest.h>

#include "core/Json.h"

namespace ed {
namespace {

constexpr std::string_view dictionary = R"({
    "heroConfig_hero": {"hero_1": {
        "name": "Marlo", "nickname": "Coco", "type": 0, "Script": "app/battle/heroes/Coco", "CollideRadius": 25,
        "attr": {"hp": 100, "str": 10, "sklv": 0}, "grow": {"1": {"str": 1.5}, "2": {"str": 2}},
        "skill": ["s1", "s2", "s3", "s4", "s5"]}},
    "raid_bossconfig": {"boss_1": {"type": 0, "attr": {"hp": 1000}, "grow": {"str": 3}, "skill": ["s1"]}},
    "heroRank_attr": {"hero_1": {"rankAttr": [{"hp": 1}, {"hp": 2}, {"hp": 4}]}},
    "heroRank_dft": {"3": {"attr": {"sklv": 1}}},
    "heroRank_equip": {"hero_1": {"rank4": ["e1", "e2"]}},
    "item_equip": {"e1": {"att": {"ap": 7}, "WearLv": 20, "rank": 1}, "e2": {"att": {"ap": 9}, "WearLv": 30, "rank": 1}},
    "enchant_rank": {"1": {"time": 5}},
    "enchant_enchant": {"e1": {"attr_enchant": {"ap": 2}}},
    "skillConfignew_buff": {"7": {"time": 3, "attr": {"ap": 5, "ap_x": "sp", "ap_a": 0.5}}},
    "skillConfignew_skill": {
        "s1": {"skillName": "Coco_ult", "unlock": 1, "cast": {"type": "act", "mp": 1000}, "add": 100, "buffId": 7,
               "growth1Field": "add", "growth1Value": 10, "growth2Field": "ap", "growth2Value": 2,
               "growth3Field": "time", "growth3Value": 0.5},
        "s2": {"skillName": "Coco_atk2", "unlock": 9, "cast": {"type": "ran"}},
        "s3": {"skillName": "Coco_atk3", "unlock": 1, "cast": {"type": "ran"}, "ani": ["atk2", "atk3"]},
        "s4": {"unlock": 1, "cast": {"type": "psv"}, "passiveAttr": "hp", "add": 5, "growth1Field": "add", "growth1Value": 2},
        "s5": {"skillName": "Coco_atk", "unlock": 1, "initLevel": 2, "cast": {"type": "dft"}, "maxRange": 80}},
    "skillAttr_skillAttr": {"s1": {"fire": 1}}
})";

// Parsed once and shared by the tests, so nothing may change the rows; the last check on buff 7
// further down relies on that.
const FightTables& tables() {
    static const FightTables tables(parseJson(dictionary));
    return tables;
}

TEST(FightTables, PanelAttributesAddUp) {
    HeroFightInfo hero{.id = "hero_1", .level = 7};
    // 10 + 1.5 * 7 is 20.5, and the growth of 10.5 is cut to 10.
    EXPECT_EQ(tables().culcHeroAttr(hero).str, 20) << "growth counts in whole points";
    EXPECT_EQ(tables().culcHeroAttr(hero).totalhp, 100);
    hero.rank = 4;
    hero.skills = {{"s4", 3}};
    // Rank 4 takes just the third entry of rankAttr, 4 hp, not the sum of the three. The sklv of 1
    // from heroRank_dft lifts the passive skill from 3 to 4, which makes 5 + 2 * 4 = 13 and 117 in
    // all.
    EXPECT_EQ(tables().culcHeroAttr(hero).totalhp, 100 + 4 + 5 + 2 * (3 + 1)) << "rank, and a passive skill";
    hero.equips = {{"e1", 3}};
    EXPECT_EQ(tables().culcHeroAttr(hero).ap, 7 + 3 * 2);
    EXPECT_EQ(tables().culcHeroAttr({.id = "boss_1", .level = 2, .star = 5}).str, 6) << "bosses grow alike at any star";
}

TEST(FightTables, PrimaryAttributesBecomeCombatAttributes) {
    // ap is the main attribute plus 20 for each type: str 100 + 20 for type 0, int_ 20 + 20 for
    // type 1, agi 50 + 20 for type 2. The other results do not depend on the type.
    const double ap[] = {120, 40, 70};
    for (int heroType = 0; heroType < 3; ++heroType) {
        Attributes attr;
        attr.str = 100, attr.agi = 50, attr.int_ = 20;
        fixAttr(heroType, attr);
        EXPECT_EQ(attr.ap, ap[heroType]);
        EXPECT_EQ(attr.totalhp, 1800);
        EXPECT_EQ(attr.hp, 1800);
        EXPECT_NEAR(attr.ad, 19.2308, 0.0001);
        EXPECT_EQ(attr.acri, 20);
    }
}

TEST(FightTables, AssistsAddAmountsBeforeShares) {
    Attributes attr;
    attr.ap = 100;
    // The flag marks an amount, otherwise the number is a share. Of the two amounts just the 100
    // counts: (100 + 100) * 1.5 = 300, where their sum would give 315. A share of an sp of 0 adds
    // nothing.
    const AssistAttr assists[] = {{&Attributes::ap, false, 0.5},
                                  {&Attributes::ap, true, 10},
                                  {&Attributes::ap, true, 100},
                                  {&Attributes::sp, false, 2}};
    const Attributes gains = culcAssistAttrs(attr, assists);
    EXPECT_EQ(attr.ap, 300);
    EXPECT_EQ(gains.ap, 200);
    EXPECT_EQ(attr.sp, 0);
}

// The amount goes to totalhp and, unless hp is still 0, to hp as well. A wounded fighter thus
// keeps the same gap: 700 missing before and after.
TEST(FightTables, AssistsWithHealthRaiseTheWholeBar) {
    struct {
        const char *what, *attributes;
        double totalhp, hp;
    } const cases[] = {
        {"before the combat attributes are derived", R"({"totalhp": 1000})", 1050, 0},
        {"at full health", R"({"totalhp": 1000, "hp": 1000})", 1050, 1050},
        {"a fighter that comes wounded", R"({"totalhp": 1000, "hp": 300})", 1050, 350},
    };
    const AssistAttr assists[] = {{&Attributes::hp, true, 50}};
    for (const auto& [what, attributes, totalhp, hp] : cases) {
        Attributes attr(parseJson(attributes));
        culcAssistAttrs(attr, assists);
        EXPECT_EQ(attr.totalhp, totalhp) << what;
        EXPECT_EQ(attr.hp, hp) << what;
    }
}

TEST(FightTables, NpcsGetSkillsAndEquipmentOfTheirLevel) {
    // Level 20 would pass the unlock value 9 of s2, but rank 4 does not. The enchant level 9 is
    // cut to the 5 that enchant_rank allows, and mp to 1000.
    const HeroFightInfo npc = tables().convertNpcAttr(
        NpcToken(parseJson(R"({"id": "hero_1", "lv": "20", "rank": 4, "star": 1, "enchant": 9, "mp": 1500})")));
    EXPECT_EQ(npc.skillLevel("s1"), 20);
    EXPECT_EQ(npc.skillLevel("s2"), std::nullopt) << "not unlocked";
    EXPECT_EQ(npc.skillLevel("s3"), 1);
    ASSERT_EQ(npc.equips.size(), 1u) << "the other one is too heavy";
    EXPECT_EQ(npc.equips[0].level, 5);
    EXPECT_EQ(npc.mp, 1000);
}

TEST(FightTables, UnitRecordHoldsItsSkillsGrown) {
    // The sklv of rank 4 raises s1 from 4 to 5, so add is 100 + 10 * 5, the buff's ap 5 + 2 * 5
    // and its time 3 + 0.5 * 5. It does not revive s3 from level 0. The basic attack s5 is there
    // without being listed.
    const auto unit = tables().fightInfo({.id = "hero_1", .level = 10, .rank = 4, .skills = {{"s1", 4}, {"s3", 0}}});
    ASSERT_TRUE(unit);
    ASSERT_EQ(unit->skills.size(), 2u) << "no locked, no passive skill, and none of level 0";
    const SkillInfo& ult = unit->skills[0];
    EXPECT_EQ(ult.level, 5);
    EXPECT_EQ(ult.conf.add, 150);
    EXPECT_EQ(ult.conf.buff_info->bonus(&Attributes::ap), 15);
    EXPECT_EQ(ult.conf.buff_info->time, 5.5);
    EXPECT_TRUE(ult.attrs.contains("fire"));
    EXPECT_EQ(unit->basicSkill()->level, 1 + 1 + 2);
    EXPECT_FALSE(tables().fightInfo({.id = "hero_9"}));
    // Growing the skill must work on a copy of the buff row, or this shared one would read 15.
    EXPECT_EQ(tables().getBuffInfo(7)->bonus(&Attributes::ap), 5) << "growth is the unit's own";
}

TEST(FightTables, ScriptsHaveNumbersOfTheirOwnForWhatARowLeavesOut) {
    const SkillRow row = readSkillRow(parseJson(R"({"scriptArg1": 0, "scriptArg3": 7})"));
    // A 0 that is written down counts as given and is not replaced by the fallback of 80.
    EXPECT_EQ(row.script(1, 80), 0);
    EXPECT_EQ(row.script(2, 5), 5);
    EXPECT_EQ(row.script(3, 1), 7);
}

TEST(FightTables, EmptyWavesAreDroppedAndPlacesAreKept) {
    // The unknown hero leaves an empty record behind, which keeps hero_1 at index 1.
    const FightInfo fight = tables().fight({{{.id = "hero_1"}}, {}, {{.id = "hero_9"}, {.id = "hero_1"}}}, {});
    ASSERT_EQ(fight[0].size(), 2u);
    ASSERT_EQ(fight[0][1].size(), 2u) << "start values go by the place";
    EXPECT_TRUE(fight[0][1][0].skills.empty()) << "nobody knows him, so the engine leaves him out";
    EXPECT_TRUE(fight[1].empty());
}

}  // namespace
}  // namespace ed
