/*
 * Builds the enemies of a stage from its configuration row and spreads the coins and the server's
 * loot among them. stageNpc reads up to three waves of six slots, gives each fighter the starting
 * mp of its wave, and then calls giveBooty. That must happen once all waves are added, because the
 * weights of all enemies together decide who carries what.
 */
#include "app/data/StageNpc.h"

#include "app/battle/FightTables.h"
#include "app/battle/StageFighters.h"
#include "app/battle/StageType.h"
#include "app/data/ActivityData.h"
#include "app/data/BattleData.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/ItemData.h"
#include "app/data/Stages.h"
#include "app/util/RandomManager.h"

namespace {

constexpr std::string_view bossSlot = "1";

struct Bearer {
    ed::HeroFightInfo* enemy;
    std::int64_t weight;
};

std::int64_t lootWeight(const ed::HeroFightInfo& enemy) {
    // A configured weight of 5 becomes 50, or 150 for the stage's boss, who therefore tends to
    // carry more.
    const std::int64_t weight = config("heroConfig_hero")[enemy.id]["weight"]["loot"].integer() * 10;
    return enemy.boss == BOSS_TYPE_STAGE ? weight * 3 : weight;
}

// Takes a number below the total and walks along the weights: with 30, 10 and 20, a draw of 35
// passes the first, leaves 5 and falls to the second. The list must not be empty; its last entry
// answers when no weight covers the draw.
ed::HeroFightInfo& drawBearer(const std::vector<Bearer>& bearers, std::int64_t total) {
    std::int64_t drawn = randomManager->randomRange(0, total - 1);
    for (const Bearer& bearer : bearers) {
        if (drawn < bearer.weight) return *bearer.enemy;
        drawn -= bearer.weight;
    }
    return *bearers.back().enemy;
}

// Soul stones fall from the boss of the last wave, everything else from anybody.
void giveBooty(StageEnemies& enemies, std::int64_t gold, const Value& loot, bool hasLastBoss) {
    // These point into the waves, so no wave or fighter may be added or removed while they are in
    // use.
    std::vector<Bearer> bearers;
    std::int64_t total = 0;
    for (auto& wave : enemies.waves) {
        for (ed::HeroFightInfo& enemy : wave) total += bearers.emplace_back(&enemy, lootWeight(enemy)).weight;
    }
    if (bearers.empty()) return;
    // Each takes its part of what is left, so the last one gets the rest.
    for (const Bearer& bearer : bearers) {
        const bool isLast = &bearer == &bearers.back();
        // Division cuts off fractions, and since the last one takes the remainder, the shares add
        // up to exactly the gold given. If all weights are 0, the first enemy takes everything.
        const std::int64_t share = isLast || total == 0 ? gold : bearer.weight * gold / total;
        bearer.enemy->gold = static_cast<double>(share);
        gold -= share;
    }
    for (const Value& item : loot.rows()) {
        // The boss is at the front of its wave because slot 1 is read first.
        const bool fallsFromBoss = hasLastBoss && isItemSoul(item.text());
        (fallsFromBoss ? enemies.waves.back().front() : drawBearer(bearers, total)).loot.append(item);
    }
}

}  // namespace

void StageEnemies::add(std::vector<ed::HeroFightInfo> wave, std::vector<ed::ExtraData> start) {
    // Skipping an empty wave in both lists keeps their indexes in step. With only waves 1 and 3
    // filled, wave 3 is at index 1.
    if (wave.empty()) return;
    waves.push_back(std::move(wave));
    starts.push_back(std::move(start));
}

ed::HeroFightInfo stageFighter(const Value& stage, std::string_view heroId, bool isBoss, std::string_view key) {
    return ed::stageFighter(fightTables(), stage, heroId, isBoss, key);
}

StageEnemies stageNpc(std::string_view stageId, const Value& loot) {
    const Value stage = getStageConfByStageId(stageId);
    StageEnemies enemies;
    bool hasLastBoss = false;
    for (const char* wave : {"1", "2", "3"}) {
        std::vector<ed::HeroFightInfo> fighters;
        for (const char* slot : {"1", "2", "3", "4", "5", "6"}) {
            const Value heroId = stage["npc"][wave][slot];
            if (heroId) fighters.push_back(stageFighter(stage, heroId.text(), slot == bossSlot));
        }
        hasLastBoss = stage["npc"][wave].has(bossSlot);
        const std::vector<ed::ExtraData> starts(fighters.size(), {.mp = stage["mp"][wave].number()});
        enemies.add(std::move(fighters), starts);
    }

    double gold = stage["gold"].number();
    // The activity's factor counts for campaign and elite stages only, and before the coins are
    // cut to whole numbers and shared out.
    if (isNormalStage(stageId) || isEliteStage(stageId)) gold *= activityData->getWelfareMultiple("goldDouble");
    giveBooty(enemies, static_cast<std::int64_t>(gold), loot, hasLastBoss);
    return enemies;
}
