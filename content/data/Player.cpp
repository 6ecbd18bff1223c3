// Curves of the player: team and hero levels, what gold, stamina and skills cost, and VIP levels.

#include <algorithm>
#include <array>
#include <cmath>

#include "content/data/Game.h"
#include "core/Format.h"

namespace {

// The last level that gets a row in the level tables and a gold column in each purchase row.
// teamExp and heroExp do not stop there themselves.
constexpr int topLevel = 90;

// Rounds to the nearest multiple of unit but never gives less than one unit, so no price or
// experience step becomes zero. With unit 50, 146 becomes 150 and 10 becomes 50 instead of 0. The
// unit must be positive.
double roundTo(double unit, double number) { return std::max(unit, std::round(number / unit) * unit); }

// Needs levelGuide_open to be filled beforehand, because each level looks up there which features
// it opens.
void addLevels(Game& game) {
    for (int level = 1; level <= topLevel; ++level) {
        const std::string key = std::to_string(level);
        Value features = Value::list();
        // The whole table is searched again for each level. A feature whose level lies outside 1
        // to topLevel ends up in no list.
        game.table("levelGuide_open").eachEntry([&](std::string_view feature, const Value& row) {
            if (row["condition"]["level"].integer() == level) features.append(feature);
        });
        // Halving is whole-number division: levels 10 and 11 both have an addEnergy of 25, while
        // upEnergy goes from 70 to 71.
        game.table("levelGuide_levelGuide")
            .set(key, Value::table({{"upExp", teamExp(level)},
                                    {"unLevel", level},
                                    {"upEnergy", 60 + level},
                                    {"addEnergy", 20 + level / 2},
                                    {"newFunction", features}}));
        game.table("heroExp_exp").set(key, Value::table({{"exp", heroExp(level)}}));
        // The first skill is the dearest, the third and fourth catch up fast.
        const double price = roundTo(50, 100 + 40 * level + 6 * level * level);
        // Columns 3 and 4 start from the price already rounded. Level 1 gives 146, rounded to 150;
        // from that come 180, rounded to 200, and 225, rounded to 250.
        game.table("skillConfig_lvPay")
            .set(key,
                 Value::table(
                     {{"1", price}, {"2", price}, {"3", roundTo(50, price * 1.2)}, {"4", roundTo(50, price * 1.5)}}));
        // The amount is 3 up to level 19, 6 from 20 to 49 and 10 from 50 on. Reward 1 stays at 20
        // diamonds, the gold of the others grows with the level: 2000 to 5000 at level 10.
        game.table("share_rewardFB")
            .set(key, Value::table({{"amount", level < 20   ? 3
                                               : level < 50 ? 6
                                                            : 10},
                                    {"rewardFB", Value::table({{"1", Value::table({{"diamond", 20}})},
                                                               {"2", Value::table({{"gold", 200 * level}})},
                                                               {"3", Value::table({{"gold", 300 * level}})},
                                                               {"4", Value::table({{"gold", 400 * level}})},
                                                               {"5", Value::table({{"gold", 500 * level}})}})}}));
    }
}

// Both counts are the most that any player may buy in a day, and each of those purchases needs its
// own row. The rows for critical gold, the closed mint and skill points do not depend on them.
void addPurchases(Game& game, int goldPurchases, int staminaPurchases) {
    constexpr std::array steps{10, 20, 30, 40, 50, 60, 80, 100};
    for (int bought = 1; bought <= goldPurchases; ++bought) {
        // The price climbs one step at every fifth purchase: 1 to 4 cost 10, 5 to 9 cost 20, and
        // from 35 on it stays at 100. The cap on the index keeps later purchases inside the array.
        Value row = Value::table({{"price", steps[std::min<std::size_t>(bought / 5, steps.size() - 1)]}});
        for (int level = 1; level <= topLevel; ++level) {
            // Each purchase adds a twentieth of the base amount. At level 10 the fourth gives
            // 11500 * 1.2 = 13800. Dividing by 20.0 matters, as whole numbers would lose the
            // fraction.
            row.set(std::to_string(level), roundTo(100, (8000 + 350 * level) * (1 + bought / 20.0)));
        }
        game.table("getMoney_getMoney").set(std::to_string(bought), row);
    }
    // Repeated purchases go by stages of one, five, ten and so on.
    for (int reached = 0, stage = 1; reached < goldPurchases; ++stage) {
        // Stages are added until they cover goldPurchases, and the last may go beyond it: 30
        // purchases need 1, 5, 10, 10 and 10, which makes 36.
        const int amount = stage == 1 ? 1 : stage == 2 ? 5 : 10;
        game.table("getMoney_longUse").set(std::to_string(stage), Value::table({{"amount", amount}}));
        reached += amount;
    }
    game.table("getMoney_criMoney").set("1", Value::table({{"multiple", 2}, {"chance", 0.15}}));
    game.table("getMoney_criMoney").set("2", Value::table({{"multiple", 5}, {"chance", 0.03}}));
    game.table("getMoney_Content")
        .set("1",
             Value::table({{"content", game.say("The mint is closed for today. A higher VIP level mints more.")}}));
    game.table("getMoney_Content")
        .set("2", Value::table({{"content", game.say("The mint is closed for today. It opens again at 5 o'clock.")}}));

    // Prices rise with every second purchase: 1 and 2 cost 50 diamonds, 3 and 4 cost 100, and from
    // 11 on each costs 300.
    for (int bought = 1; bought <= staminaPurchases; ++bought) {
        game.table("buyEnergy_config")
            .set(std::to_string(bought),
                 Value::table({{"diamond", std::min(50 * ((bought + 1) / 2), 300)}, {"number", 120}}));
    }
    // Always 20 rows, whatever the VIP table says; the price reaches its top of 200 with the
    // tenth.
    for (int bought = 1; bought <= 20; ++bought) {
        const Value price = Value::table({{"type", 1}, {"value", std::min(20 * bought, 200)}});
        game.table("skillConfig_skillPoint")
            .set(std::to_string(bought), Value::table({{"price", price}, {"skillpoint", 10}}));
    }
}

// Ties a column of a finished VIP row to the English sentence that announces it. The views point
// at literals, so they stay valid.
struct Privilege {
    std::string_view column, text;
};
// The order here is the order in which players read the lines. DEstage_01 and DSstage_01 speak for
// their numbered siblings too, since addVip gives those the same value.
constexpr std::array privileges{
    Privilege{"buyMoney", "Gold purchases per day: %d"},
    Privilege{"physicalBuy", "AP purchases per day: %d"},
    Privilege{"skillPoint", "Up to %d skill points"},
    Privilege{"sweepNum", "Broom tickets per day: %d"},
    Privilege{"eliteReset", "Daily purchases of tries per elite stage: %d"},
    Privilege{"worship", "Bows to guild friends per day: %d"},
    Privilege{"mercenary", "Mercenaries in the camp: %d"},
    Privilege{"buyPK", "Arena tickets for sale per day: %d"},
    Privilege{"buyPeak", "Peak arena tickets for sale per day: %d"},
    Privilege{"DEstage_01", "Tries for sale in each hero trial per day: %d"},
    Privilege{"DSstage_01", "Tries for sale in each time cave per day: %d"},
    Privilege{"buySkill", "Skill points for sale"},
    Privilege{"sweep", "Sweep without tickets"},
    Privilege{"oneKeySweep", "Sweep ten times at once"},
    Privilege{"resetPKCD", "Skip the waiting time of the arena"},
    Privilege{"resetPeakCD", "Skip the waiting time of the peak arena"},
    Privilege{"soulBox", "The soul chest"},
    Privilege{"goblin", "Invite the goblin merchant for good"},
    Privilege{"blackmarket", "Invite the night merchant for good"},
    Privilege{"luxuryWorship", "Bow with diamonds"},
    Privilege{"oneKeyEnchant", "Enchant to the top at once"},
};

}  // namespace

// A point of stamina gives a point of experience, and a campaign fight costs 6. With all stamina spent a player
// reaches level 11 on the first day, 25 after a week, 47 after a month.
double teamExp(int level) { return roundTo(6, 170 * std::pow(level / 15.0, 1.3)); }

// Grows with the square of the level: level 10 needs 20 + 90 + 90 = 200. The prophecy pool derives
// its hero experience from this curve as well.
double heroExp(int level) { return roundTo(10, 20 + 9 * level + 0.9 * level * level); }

void addPlayerProgress(Game& game) {
    addLevels(game);
    // The last row of vip.txt has to carry the highest limits, or the purchase tables end too
    // early for other levels. The file must not be empty.
    const Value top = game.rows("vip.txt").back();
    addPurchases(game, top["buyMoney"].whole(), top["physicalBuy"].whole());
}

// Builds one entry per row of vip.txt. The config and both bags are plain lists without a level in
// them, so the file must be sorted by level; descriptions and guild missions are keyed by level
// instead.
void addVip(Game& game) {
    Value config = Value::list(), bags = Value::list(), weekBags = Value::list(), before;
    for (const Value& source : game.rows("vip.txt")) {
        const int level = source["level"].whole();
        Value row = Value::table();
        source.eachEntry([&](std::string_view name, const Value& value) {
            if (name == "level") return;
            // A column ending in "stage" is spread over numbered columns with the same value:
            // DEstage becomes DEstage_01 to _03, DSstage only _01 and _02, one for each dungeon
            // page.
            if (!name.ends_with("stage")) return row.set(name, value.number());
            for (const char* number : {"_01", "_02", "_03"}) {
                if (name == "DSstage" && std::string_view(number) == "_03") continue;
                row.set(std::string(name) + number, value.number());
            }
        });
        config.append(row);

        // Players read what the level brings beyond the one before it.
        Value texts = Value::table(
            {{"desp1", "noDesp"}, {"desp2", formatText(game.say("%d diamonds bought in all"), row["score"])}});
        for (const Privilege& privilege : privileges) {
            const Value now = row[privilege.column];
            // Only a changed value other than zero gets a line: going from 5 gold purchases to 8
            // is told, staying at 8 is not.
            if (now.number() == 0 || now == before[privilege.column]) continue;
            // Keys must run on without gaps. With desp1 and desp2 already there, the first
            // privilege becomes desp3.
            texts.set("desp" + std::to_string(texts.size() + 1), formatText(game.say(privilege.text), now));
        }
        game.table("vip_desp").set(std::to_string(level), texts);
        before = row;

        // Counting from one gives level 0 a bag too. At level 4 everything is fivefold: 100000
        // gold among the rest, for 300 diamonds instead of 1500.
        const int worth = 1 + level;
        bags.append(Value::table({{"reward", Value::table({{"stuff_011", 10 * worth},
                                                           {"stuff_007", 10 * worth},
                                                           {"stuff_012", 5 * worth},
                                                           {"gold", 20000 * worth}})},
                                  {"originalPrice", Value::table({{"diamond", 300 * worth}})},
                                  {"presentPrice", Value::table({{"diamond", 60 * worth}})}}));
        weekBags.append(Value::table({{"reward", Value::table({{"1", Value::table({{"stuff_010", 20 * worth}})},
                                                               {"2", Value::table({{"stuff_006", 15 * worth}})},
                                                               {"3", Value::table({{"gold", 45000 * worth}})},
                                                               {"4", Value::table({{"stuff_018", 1 + level / 4}})}})},
                                      {"originalPrice", Value::table({{"diamond", 200 * worth}})},
                                      {"presentPrice", Value::table({{"diamond", 48 * worth}})}}));
        // Copied because a Value shares its content: changing the original would alter mission_box
        // in missionDaily_else, which has to exist by now.
        Value mission = game.table("missionDaily_else")["mission_box"].copy();
        mission.set("reward", Value::table({{"goldRaid", 20 + 5 * level}, {"expAll", 20}}));
        mission.set("opens", "union");
        mission.set("goto", Value::table({{"comp", "union"}}));
        mission.set("name", game.say("Guild Favour"));
        mission.set("desp", game.say("Bow to a member of your guild"));
        mission.set("icon", "task_union_icon");
        game.table("missionDaily_unionReward").set(std::to_string(level), mission);
    }
    game.tables.set("vip_config", config);
    game.tables.set("vipBag", bags);
    game.tables.set("vipBag_weekBag", weekBags);
}
