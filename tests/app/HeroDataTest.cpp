/*
 * Checks the hero model from experience and stored records up to fight power, fighters and battle
 * speeds. The tests replace the game's tables by small ones where the sums are to be followed by
 * hand, and send records as server replies where the model has to store them. Power and fighter
 * functions also take a bare record, so those tests need no owned hero. The bonuses for company
 * depend on the ids of the heroes who fight along.
 */
#include "app/data/HeroData.h"

#include "app/battle/FightTables.h"
#include "app/data/BattleData.h"
#include "app/util/Globle.h"
#include "tests/app/ModelsTest.h"

namespace {

class HeroDataTest : public ModelsTest {
protected:
    static std::string ids(const std::vector<Value>& heroes) {
        std::string all;
        for (const Value& hero : heroes) all += hero["heroId"].text().substr(5) + " ";
        return all;
    }
    static Value hero(const char* record) { return parseJson(record); }
};

// A level rises only when its experience is exceeded: at 10 the hero is still level 1, full, with
// 0 missing, and 11 makes him level 2 with 1 of 20. The sum of all three levels is 60, and
// anything above it stays at 30 of 30.
TEST_F(HeroDataTest, LevelsFollowFromExperience) {
    changeTables(R"({"heroExp_exp": {"1": {"exp": 10}, "2": {"exp": 20}, "3": {"exp": 30}}})");
    struct {
        double total;
        int level;
        double exp, missing;
    } const cases[] = {{0, 1, 0, 10}, {10, 1, 10, 0}, {11, 2, 1, 19}, {60, 3, 30, 0}, {99, 3, 30, 0}};
    for (const auto& [total, level, exp, missing] : cases) {
        const HeroLevel found = getHeroLevelByExp(total);
        EXPECT_EQ(found.level, level) << total;
        EXPECT_EQ(found.exp, exp) << total;
        EXPECT_EQ(found.missing, missing) << total;
    }
}

// Records come in three places of a reply, and each of them posts HERO once.
TEST_F(HeroDataTest, RecordsAreReplacedWholeAndStandStrongestFirst) {
    EXPECT_EQ(posts(R"({"heros": {"hero_1101": {"rankLevel": 2, "starLevel": 1, "expAll": 0}},
                        "heroInfo": {"hero_1001": {"rankLevel": 2, "starLevel": 1, "expAll": 0}},
                        "gain": {"heros": {"hero_1201": {"rankLevel": 1, "starLevel": 1, "expAll": 90000}}}})"),
              "HERO HERO HERO");
    // 1201 leads by experience in spite of his lower rank. 1001 and 1101 are equal, and the
    // smaller id comes first.
    EXPECT_EQ(ids(heroData->getOwnedHeros()), "1201 1001 1101 ");
    EXPECT_EQ(ids(heroData->getOwnedHerosWithLimit({.level = 2})), "1201 ");
    // Nothing of the old record survives a new one, neither rank nor experience. The id is added
    // from the key, as the reply doesn't repeat it inside.
    tell(R"({"heroInfo": {"hero_1201": {"starLevel": 3}}})");
    EXPECT_EQ(toJson(heroData->getHeroByHeroId("hero_1201")), R"({"starLevel":3,"heroId":"hero_1201"})");
}

TEST_F(HeroDataTest, TheRosterShowsPlayableHeroesOnly) {
    // Ten souls summon 1103, while 1101 lacks one and stays among the others. 1001 is owned, so
    // his 99 souls don't list him a second time.
    tell(R"({"heros": {"hero_1001": {"rankLevel": 1}}, "items": {"soul_1103": 10, "soul_1101": 9, "soul_1001": 99}})");
    const Roster roster = getAllHerosWithLimit(-1);
    EXPECT_EQ(ids(roster.owned), "1001 ");
    EXPECT_EQ(ids(roster.summonable), "1103 ");
    EXPECT_EQ(roster.others.front()["heroId"].text(), "hero_1101");
    EXPECT_EQ(roster.others.front()["soulsToSummon"].number(), 10);
    for (const Value& other : roster.others) EXPECT_TRUE(other["summonStar"]) << other["heroId"].text();
}

// Of nothing but round numbers.
constexpr const char* smallTables = R"({
    "heroConfig_hero": {"hero_1": {"type": 0, "attr": {"hp": 1000, "str": 10, "ap": 10}, "grow": {"1": {}},
                                   "skill": ["s1", "s2", "s3", "s4", "s5"]}},
    "skillConfignew_skill": {"s1": {"unlock": 1}, "s2": {"unlock": 1}, "s3": {"unlock": 4}, "s4": {"unlock": 7},
                             "s5": {"unlock": 1, "cast": {"type": "dft"}}},
    "heroRank_equip": {"hero_1": {"rank1": ["e1"], "rank2": ["e1"], "rank3": ["e1", "e2"]}},
    "heroRank_attr": {}, "heroRank_dft": {},
    "item_equip": {"e1": {"rank": 1, "att": {"ap": 10}}, "e2": {"rank": 1, "att": {"ap": 1}}},
    "enchant_enchant": {"e2": {"attr_enchant": {"ap": 5}}},
    "enchant_rank": {"1": {"stageValue": {"1": 10, "2": 10}}},
    "fightPower_hero": {"hero_1": {"initial": 100, "WtoG": 20, "GtoB": 30, "BtoP": 40}},
    "fightPower_evo": {"1": 2, "2": 2.22}, "fightPower_rank": {"2": 40, "3": 50},
    "fightPower_attr": {"ap": {"coefficient": 2}, "str": {"coefficient": 1}},
    "assist_priority": {"str": {"set": 2}, "ap": {"set": "1"}, "hp": {"set": "1"}},
    "assist_assist": {"hero_1": {"assist": {
        "twins": {"name": "Twins", "hero": ["hero_2"], "attr": {"1": {"attr": "str", "type": "1", "value": 10},
                                                           "2": {"attr": "ap", "type": "2", "value": 0.5}}},
        "trio": {"name": "Trio", "hero": ["hero_2", "hero_3"], "attr": {"1": {"attr": "ap", "type": 1, "value": 7},
                                                                    "2": {"attr": "str", "type": 1, "value": 1}}}}}},
    "pvp_pvp": {"fix": {"hp": 2}}, "expedition_attackAttrFix": {"3": {"fix": {"ap": 3}}}})";

// The first case is 100 to begin with and 2 for each of 5 levels. The second is 100 + 150 * 2.22 =
// 433, where a rounding error must not lift the result to 434. Earlier ranks consumed e1 twice,
// which is 20 attack at coefficient 2, or 40. The 12 belongs to the skills and is gone in the last
// case, which has none. The third skill, for all its level 50, adds nothing: it unlocks at 4,
// beyond rank 3. In the last case e2 brings 1 * 2, and its two enchant levels 2 * 5 * 2 = 20.
TEST_F(HeroDataTest, FightPowerAddsUp) {
    changeTables(smallTables);
    struct {
        const char *what, *record;
        double power;
    } const cases[] = {
        {"base and level", R"({"heroId": "hero_1", "level": 5, "starLevel": 1, "rankLevel": 1})", 110},
        {"no more than the exact sum", R"({"heroId": "hero_1", "level": 150, "starLevel": 2, "rankLevel": 1})", 433},
        {"rank 3: ranks, a second skill, what earlier ranks consumed",
         R"({"heroId": "hero_1", "level": 5, "starLevel": 1, "rankLevel": 3, "skills": {"0": 1, "1": 2, "2": 50}})",
         110 + 243 + 12 + 20 + 40},
        {"a worn piece, enchanted twice",
         R"({"heroId": "hero_1", "level": 5, "starLevel": 1, "rankLevel": 3,
             "equip": {"0": "", "1": {"enchantExp": {"expAll": 20}}}})",
         110 + 243 + 20 + 40 + 2 + 20},
    };
    for (const auto& [what, record, power] : cases) EXPECT_EQ(getHeroFP(hero(record)), power) << what;

    const Value weakling = hero(cases[0].record);
    // hero_3 alone completes neither pair nor trio, as both need hero_2.
    EXPECT_EQ(getHeroFP(weakling, {"hero_3"}), 110) << "no assist without its whole company";
    tell(R"({"heros": {"hero_1": {"level": 5, "starLevel": 1, "rankLevel": 1}}})");
    EXPECT_EQ(getHeroFP("hero_1"), 110) << "an owned one by his id";
    // Each point of strength is worth 18 health: 1000 + 180.
    EXPECT_EQ(getMaxHeroHp("hero_1"), 1000 + 10 * 18);
    // 10 strength; then half of 10 + 20 + 0.4 * 0 attack.
    EXPECT_EQ(getHeroFP(weakling, {"hero_2"}), 110 + 10 + 2 * 15);
}

TEST_F(HeroDataTest, FightersGetWhatRankAndCompanyGive) {
    changeTables(smallTables);
    const Value record = hero(R"({"heroId": "hero_1", "level": 5, "starLevel": 1, "rankLevel": 3,
                                  "skills": {"0": 4, "1": 2, "2": 50}, "equip": {"1": {"enchantExp": {"expAll": 10}}}})");
    ed::HeroFightInfo info = getHeroFightInfo(record, {.arena = true, .hire = true, .crusade = 3});
    // The record lists three skills, but the third unlocks at 4 and the hero has rank 3.
    EXPECT_EQ(info.skills.size(), 2u);
    ASSERT_EQ(info.equips.size(), 1u);
    // 10 points of enchanting fill the first stage of 10, which is level 1.
    EXPECT_EQ(info.equips[0].level, 1);
    // In the arena only its own fix holds: health doubles, and the attack fix of crusade 3 is
    // ignored. Without the arena flag the same crusade number triples attack.
    EXPECT_EQ(info.fix.factor(&ed::Attributes::hp), 2);
    EXPECT_EQ(info.fix.factor(&ed::Attributes::ap), 1);
    EXPECT_EQ(getHeroFightInfo(record, {.crusade = 3}).fix.factor(&ed::Attributes::ap), 3);
    // Rank, worn piece and skills leave this value as it was for the plain hero.
    EXPECT_EQ(getMaxHeroHp(record), 1000 + 10 * 18);

    ed::UnitFightInfo unit = *fightTables().fightInfo(info);
    EXPECT_EQ(unit.skills.size(), 3u) << "the normal attack comes with the hero";
    // The hero himself may be among the ids. Both assists are complete here, so strength gets 10
    // from the twins and 1 from the trio.
    fixAssistHeroFightInfo(unit, {"hero_1", "hero_2", "hero_3"});
    EXPECT_EQ(unit.attr.str, 10 + 10 + 1);
    ASSERT_EQ(unit.assistAttrs.size(), 1u) << "later bonuses of the last assist only";
    // This is the trio's 7 attack. The twins' share of 0.5 doesn't appear in the list.
    EXPECT_EQ(unit.assistAttrs[0].value, 7);
}

TEST_F(HeroDataTest, SpeedsOpenWithTeamAndVipLevel) {
    changeTables(
        R"({"accelerate_accelerate": {"1": {"speed": 1}, "2": {"speed": 2}, "3": {"speed": 3, "unlock": {"vip": 4}}},
                     "levelGuide_levelGuide": {"1": {"upExp": 1}}})");
    // Does what a tap on the speed button does: takes the next speed if nothing speaks against it,
    // or else falls back to the base speed. The result is stored in globle, so every tap starts
    // from the one before.
    const auto tap = [] {
        const double next = getNextSpeedLevel();
        globle->battleSpeed = whyNotOpenSpeed(next).empty() ? next : getBaseBattleSpeed();
        return globle->battleSpeed;
    };
    // Speed 3 needs VIP level 4, so the tap after 2 leads back to 1.
    for (double speed : {2, 1, 2}) EXPECT_EQ(tap(), speed);
    tell(R"({"player": {"vipScore": 1000000}})");
    // The last tap left speed 2, and with the VIP level reached the next is 3. After the highest
    // speed it starts again at 1.
    for (double speed : {3, 1, 2}) EXPECT_EQ(tap(), speed);
}

}  // namespace
