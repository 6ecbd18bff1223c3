/*
 * Builds the game's configuration from content/data and tests it in two ways. Some tests walk the
 * finished tables and check one rule each, such as drops, texts, leaders, effects and sounds.
 * Others turn to findFaults: it must find nothing in the shipped tables, and must name the exact
 * fault once one is planted. The English tables are shared by the tests through shipped(), so a
 * test that wants to change something works on a copy.
 */
#include <gtest/gtest.h>

#include <algorithm>
#include <filesystem>
#include <functional>
#include <set>

#include "content/common/Columns.h"
#include "content/data/Check.h"
#include "content/data/Game.h"

namespace {

// Built at the first call and kept for the whole run, as the tests ask for it again and again,
// even inside loops.
const Value& shipped() {
    static const Value tables = makeConfiguration("content/data", "en");
    return tables;
}

}  // namespace

TEST(Configuration, HangsTogether) {
    const auto faults = findFaults(shipped(), makeServerTables("content/data"));
    // The message is put together only when the check fails, so front() is not called on an empty
    // list.
    EXPECT_TRUE(faults.empty()) << faults.size() << " faults, first: " << faults.front();
}

TEST(Configuration, EveryStageThatCanBeRepeatedDropsADoubledThing) {
    const std::vector<Value> doubled = shipped()["calendar"]["itemsDouble"]["config"]["items"].rows();
    for (const auto& [id, stage] : shipped()["stageConfig_stage"].entries()) {
        const auto isDropped = [&](const Value& item) { return stage["drops"].has(item.text()); };
        // One doubled item among the drops is enough. Stages whose id starts with stageND are
        // exempt.
        EXPECT_TRUE(id.starts_with("stageND") || std::ranges::any_of(doubled, isDropped)) << id;
    }
}

// Whoever runs out of something is sent there to see which level has more.
TEST(Configuration, VipPagesNameAllThatALevelBrings) {
    const std::vector<Value> levels = shipped()["vip_config"].rows();
    // Starts at 1 because each level is compared with the one before it.
    for (std::size_t level = 1; level < levels.size(); ++level) {
        std::size_t brought = 0;
        for (const auto& [column, value] : levels[level].entries()) {
            const bool isToldOnce = column.ends_with("_02") || column.ends_with("_03") || column == "soulBoxdisplay";
            // Adds 1 for a counted column whose value differs from the level before. Four such
            // changes ask for five texts, the empty one included.
            brought += !isToldOnce && value != levels[level - 1][column];
        }
        // The first text is empty, the second names the score.
        EXPECT_EQ(shipped()["vip_desp"][std::to_string(level)].size(), 1 + brought) << level;
    }
}

TEST(Configuration, SpeaksFourLanguages) {
    // A text without a translation throws.
    for (const char* language : {"sc", "tc", "vn"}) {
        // Building the tables is already half of the test. The comparisons below then tell that
        // the language was really used and the English not just handed through.
        const Value tables = makeConfiguration("content/data", language);
        EXPECT_NE(tables["item_equip"]["equip_1001"]["name"].text(),
                  shipped()["item_equip"]["equip_1001"]["name"].text());
        EXPECT_NE(tables["settingVersion"].text(), shipped()["settingVersion"].text());
    }
}

TEST(Check, FindsPlantedHoles) {
    struct Hole {
        // The full wording that findFaults reports, so a message changed there has to be changed
        // here as well.
        const char* what;
        std::function<void(Value&)> plant;
    };
    const Hole holes[] = {
        {"heroConfig_hero/hero_1001/skill: there is no skill \"skill_9\"",
         [](Value& t) { t["heroConfig_hero"]["hero_1001"]["skill"].setAt(0, "skill_9"); }},
        {"stageConfig_stage/stageN_01_01/npc/1/2: there is no hero \"hero_9999\"",
         [](Value& t) { t["stageConfig_stage"]["stageN_01_01"]["npc"]["1"].set("2", "hero_9999"); }},
        {"missionConfig_once/once_level10/reward: there is no reward \"stuff_999\"",
         [](Value& t) { t["missionConfig_once"]["once_level10"]["reward"].set("stuff_999", 1); }},
        {"SignIn_reward_1/1/reward: there is no reward \"golt\"",
         [](Value& t) { t["SignIn_reward_1"]["1"].set("reward", "golt"); }},
        {"tag_hero: there is no reward \"hero_999\"", [](Value& t) { t["tag_hero"].set("hero_999", 1); }},
        {"heroRank_attr has no row for hero_1001", [](Value& t) { t["heroRank_attr"].erase("hero_1001"); }},
        {"buyEnergy_config ends before the physicalBuy of the best VIP level",
         [](Value& t) { t["buyEnergy_config"].erase("16"); }},
        {"the recipe of equip_1001 leads back to itself",
         [](Value& t) {
             // Closes a circle only because the shipped recipe of equip_2001 leads to equip_1001.
             // If that recipe changes, this case needs another partner.
             t["item_equip"]["equip_1001"].set("Synthesis_list", Value::table({{"equip_2001", 1}}));
         }},
        {"hero_1001: src/app/battle/Scripts.cpp has no app/battle/heroes/Cocoo",
         [](Value& t) { t["heroConfig_hero"]["hero_1001"].set("Script", "app/battle/heroes/Cocoo"); }},
        {"skillConfignew_skill/skill_1001_01: nobody reads \"knockUpp\"",
         [](Value& t) { t["skillConfignew_skill"]["skill_1001_01"].set("knockUpp", 1); }},
        {"skillConfignew_skill/skill_1001_01: nobody reads \"tpye\" in \"cast\"",
         [](Value& t) { t["skillConfignew_skill"]["skill_1001_01"]["cast"].set("tpye", "act"); }},
        {"skillConfignew_skill/skill_1001_01: Unknown target type: 'tarket'",
         [](Value& t) { t["skillConfignew_skill"]["skill_1001_01"].set("targetType", "tarket"); }},
        {"skillConfignew_skill/skill_1001_01: Unknown attribute: 'app'",
         [](Value& t) { t["skillConfignew_skill"]["skill_1001_01"].set("cType", "app"); }},
        {"skillConfignew_buff/14: Unknown Control Effect: 'stnu'",
         [](Value& t) { t["skillConfignew_buff"]["14"].set("ControlEffects", Value::list({"stnu"})); }},
        {"skillConfignew_buff/14: there is no attribute \"atkspeed\"",
         [](Value& t) {
             t["skillConfignew_buff"]["14"].set("attr", Value::table({{"atkspeed", 1}}));
         }},
        {"equip_7001 is not made of its shards equip_shard_7001",
         [](Value& t) { t["item_equip"]["equip_7001"].erase("Synthesis_list"); }},
    };
    for (const Hole& hole : holes) {
        // Each hole gets a fresh copy, so that it meets no earlier hole and the shared tables stay
        // whole.
        Value tables = shipped().copy();
        hole.plant(tables);
        const auto faults = findFaults(tables, {});
        // Looks for the one message among all, since a single hole may bring up further faults.
        EXPECT_NE(std::ranges::find(faults, hole.what), faults.end())
            << hole.what << "\nfound: " << (faults.empty() ? "nothing" : faults.front());
    }
}

TEST(Check, FindsGoodsThatNobodyCanBuy) {
    const Value good = Value::table({{"item", "stuff_999"}, {"currency", "silver"}});
    const auto faults = findFaults(shipped(), Value::table({{"goods", Value::table({{"Q", Value::list({good})}})}}));
    const std::vector<std::string> expected{"goods: there is no shop \"Q\"",
                                            "goods/Q/item: there is no reward \"stuff_999\"",
                                            "goods/Q/currency: there is no currency \"silver\""};
    // Compares the whole list, order included: one bad entry yields three faults, and the shipped
    // tables may add none of their own.
    EXPECT_EQ(faults, expected);
}

TEST(Configuration, EverybodysUsualAttackHurts) {
    for (const auto& [id, skill] : shipped()["skillConfignew_skill"].entries()) {
        const bool isUsual = skill["cast"]["type"].text() == "dft";
        EXPECT_TRUE(!isUsual || skill.has("dmgType")) << id;
    }
}

TEST(Configuration, NobodyLeadsWhoFallsWithHisFirstBlow) {
    const std::pair<const char*, const char*> leaders[] = {
        {"stageConfig_stage", "1"}, {"dungeon_stuff", "1"}, {"dungeon_equip", "1"}, {"raid_stage", "boss"}};
    // Looks at the leading place of every wave, which is slot 1 or, in raids, the boss. The hero
    // is told by nickname, so another id with the same name is caught too.
    for (const auto& [table, place] : leaders)
        for (const auto& [id, stage] : shipped()[table].entries())
            for (const auto& [wave, slots] : stage["npc"].entries())
                EXPECT_NE(shipped()["heroConfig_hero"][slots[place].text()]["nickname"].text(), "SuicideGoblinjr")
                    << id;
}

TEST(Configuration, NamesOnlyEffectsOfTheStock) {
    std::set<std::string> stock{"TK_atk2_tile.png"};  // a single picture
    for (const Value& effect : readColumns("content/data/effects.txt")) stock.insert(effect["effect"].text());
    for (const Value& theme : readColumns("content/data/themes.txt")) {
        // A theme brings three effects: one called x would allow eff_impact_x, eff_tile_x and
        // eff_point_x.
        for (const char* kind : {"eff_impact_", "eff_tile_", "eff_point_"}) stock.insert(kind + theme["theme"].text());
    }
    const auto expectStock = [&](std::string_view id, const Value& row, std::initializer_list<const char*> fields) {
        for (const char* field : fields) {
            // A row need not have an effect, but one that it names must exist.
            if (!row.has(field)) continue;
            EXPECT_TRUE(stock.contains(row[field].text())) << id << ": " << row[field].text();
        }
    };
    shipped()["skillConfignew_skill"].eachEntry([&](std::string_view id, const Value& skill) {
        expectStock(id, skill,
                    {"impactEffect", "pointEffect", "launchEffect", "tileArt", "chainEffect", "mirrorDieEffect"});
    });
    shipped()["skillConfignew_buff"].eachEntry(
        [&](std::string_view id, const Value& buff) { expectStock(id, buff, {"effect"}); });
}

TEST(Configuration, NamesOnlySoundsOfTheStock) {
    const std::pair<const char*, const char*> named[] = {{"skillConfignew_skill", "skillRelease"},
                                                         {"skillConfignew_skill", "onitornot"},
                                                         {"heroConfig_hero", "death"},
                                                         {"raid_bossconfig", "death"},
                                                         {"prophecyPool_Boss", "death"}};
    // These fields may be left out; only a sound that is named has to lie in the sound folder.
    for (const auto& [table, field] : named)
        for (const auto& [id, row] : shipped()[table].entries())
            if (row.has(field)) {
                EXPECT_TRUE(std::filesystem::exists(RESOURCES "/sound/" + row[field].text() + ".mp3"))
                    << id << ": " << row[field].text();
            }
    // Here death is not optional: a row without it is not skipped and fails. Its file has to be in
    // sound_effects as well as in the sound folder checked above.
    for (const char* table : {"heroConfig_hero", "raid_bossconfig", "prophecyPool_Boss"})
        for (const auto& [id, row] : shipped()[table].entries())
            EXPECT_TRUE(std::filesystem::exists(RESOURCES "/sound_effects/" + row["death"].text() + ".mp3"))
                << id << " falls without a sound";
}
