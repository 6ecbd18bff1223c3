/*
 * Keeps the state of one raid chapter in its record: the current stage and the health left to each
 * enemy. `begin` and `moveOn` lay out a stage with all enemies unhurt, `enemies` joins that state
 * with the health from the tables, and `wound` writes back through the handle each Enemy carries.
 * Moving on does not check isStageDone; that is up to the caller.
 */
#include "server/RaidChapter.h"

#include <algorithm>
#include <cmath>

#include "app/battle/StageFighters.h"

namespace {

constexpr const char* finalWave = "final";
constexpr int cleared = 2;

// -1 stands for full health, which enemiesOf looks up in the tables; 0 would mean dead.
Value untouched() { return Value::table({{"singleHP", -1}}); }

// {wave: {enemy: {singleHP}}, "final": {singleHP}}
Value unhurt(const Value& stageRow) {
    Value waves = Value::table();
    for (const auto& [wave, slots] : stageRow["npc"].entries()) {
        if (wave == finalWave) {
            waves.set(wave, untouched());
            continue;
        }
        Value enemies = Value::table();
        for (const auto& [key, hero] : slots.entries()) enemies.set(key, untouched());
        waves.set(wave, enemies);
    }
    return waves;
}

// "stageR_07_02" -> "stageR_07_03", whether there is one or not.
std::string stageBehind(std::string_view stage) {
    const std::size_t digits = stage.rfind('_') + 1;
    const std::string number = std::to_string(std::stoi(std::string(stage.substr(digits))) + 1);
    // Pads to two digits: 2 becomes "03", 9 becomes "10".
    return std::string(stage.substr(0, digits)) + (number.size() < 2 ? "0" : "") + number;
}

}  // namespace

RaidChapter::RaidChapter(const Tables& tables, std::string id, Value record)
    : id(std::move(id)), record(std::move(record)), tables_(tables) {}

void RaidChapter::begin(std::int64_t now) {
    const std::string first = firstRaidStage(id);
    record.set("startTime", now);
    record.set("endTime", 0);
    // Has to be set before the next line, as stageRow() reads the current stage. The same order
    // holds in moveOn.
    record.set("currentStage", first);
    record.set("recordInternal", Value::table({{first, unhurt(stageRow())}}));
    record.set("damage", Value::table());
    record.erase("lock");
}

// --- enemies

std::vector<RaidChapter::Enemy> RaidChapter::enemiesOf(const std::string& stage) const {
    std::vector<Enemy> enemies;
    const auto add = [&](const std::string& wave, const std::string& key, const Value& state, double health) {
        const double left = state["singleHP"].number();
        // Kept health is capped by the tables: if 500 is kept and the enemy now has only 400, 400
        // are left.
        enemies.push_back({wave, key, state, health, left < 0 ? health : std::min(left, health)});
    };
    for (const auto& [wave, states] : record["recordInternal"][stage].entries()) {
        if (wave == finalWave) {
            const std::string boss = tables_["raid_stage"][stage]["npc"][finalWave].text();
            add(wave, "", states, ed::getFinalBossHp(*tables_.fights, boss));
            continue;
        }
        for (const auto& [key, state] : states.entries())
            add(wave, key, state, ed::getTeamStageHeroHp(*tables_.fights, stage, wave, key));
    }
    return enemies;
}

std::vector<RaidChapter::Enemy> RaidChapter::enemies() const { return enemiesOf(stage()); }

double RaidChapter::wound(const Enemy& enemy, double left) {
    // Rounded up, so an enemy with 0.3 left keeps 1 and is not dead. Of 400, a blow that leaves
    // 250.3 stores 251 and returns 149. `enemy.left` itself stays as it was, so the enemies have
    // to be fetched again afterwards.
    left = std::ceil(std::max(left, 0.0));
    if (!(left < enemy.left)) return 0;
    Value(enemy.state).set("singleHP", left);
    return enemy.left - left;
}

bool RaidChapter::isStageDone() const {
    return std::ranges::all_of(enemies(), [](const Enemy& enemy) { return enemy.left <= 0; });
}

void RaidChapter::moveOn(std::int64_t now) {
    const std::string next = stageBehind(stage());
    if (!tables_["raid_stage"].has(next)) {
        // The current stage stays at the last one; isCleared goes by `endTime` alone, which is why
        // `now` must be above 0.
        record.set("endTime", now);
        record.set("isThrough", record["isThrough"].integer() + 1);
        return;
    }
    record.set("currentStage", next);
    record["recordInternal"].set(next, unhurt(stageRow()));
}

double RaidChapter::wholeHealth() const {
    RaidChapter fresh(tables_, id, Value::table());
    double health = 0;
    // Plays through a chapter with a record of its own, so the guild's stays untouched. moveOn
    // gets 1 because with 0 the chapter would never count as cleared and the loop would not end.
    for (fresh.begin(0); !fresh.isCleared(); fresh.moveOn(1))
        for (const Enemy& enemy : fresh.enemies()) health += enemy.health;
    return health;
}

// --- what clients know

Value RaidChapter::told() const {
    // The wave of the first enemy still alive; "final" also when none is left.
    Value wave = finalWave;
    for (const Enemy& enemy : enemies()) {
        if (enemy.left <= 0) continue;
        if (!enemy.isFinal()) wave = Value(enemy.wave).whole();
        break;
    }
    return Value::table({{"startTime", record["startTime"]},
                         {"endTime", record["endTime"]},
                         {"stageFlag", isCleared() ? cleared : 1},
                         {"isThrough", record["isThrough"].integer()},
                         // Of a cleared chapter every stage lies behind the guild.
                         {"currentStage", isCleared() ? stageBehind(stage()) : stage()},
                         {"currentWave", wave},
                         {"recordInternal", record["recordInternal"]}});
}

std::string firstRaidStage(std::string_view chapter) {
    return "stageR_" + std::string(chapter.substr(chapter.rfind('_') + 1)) + "_01";
}
