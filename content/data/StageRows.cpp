#include "content/data/StageRows.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "content/data/Skills.h"

namespace {

// Health takes the whole factor; blows follow it half-way, so that strong enemies last rather than kill.
Value strength(double factor) {
    const double blows = std::round(std::sqrt(factor) * 100) / 100;
    return Value::table({{"hp", factor}, {"ap", blows}, {"sp", blows}});
}

}  // namespace

std::string stageId(std::string_view kind, int chapter, int position) {
    return fmt::format("{}{:02}_{:02}", kind, chapter, position);
}

std::string chapterId(int chapter) { return fmt::format("stage_{:02}", chapter); }

void StageRows::setEnemies(Value& row, const Enemies& enemies) const {
    const std::vector<std::string>& mobs = enemies.mobs;
    Value waves = Value::table(), preview = Value::table({{"boss", enemies.boss}});
    for (int wave = 1; wave <= 3; ++wave) {
        Value slots = Value::table();
        if (wave == 3) slots.set("1", enemies.boss);
        const int count = std::clamp(enemies.size + wave / 2, 1, wave == 3 ? 4 : 5);
        for (int i = 0; i < count; ++i) slots.set(std::to_string(i + 2), mobs[(i + wave) % mobs.size()]);
        waves.set(std::to_string(wave), slots);
    }
    for (const std::string& mob : mobs) preview.set(std::to_string(preview.size()), mob);

    int rank = 1;
    for (const Tier& tier : tiers_) {
        if (tier.level <= enemies.level) rank = tier.number;
    }
    row.set("npc", waves);
    row.set("ui", preview);
    row.set("npcLv", enemies.level);
    row.set("npcRank", rank);
    row.set("npcStar", std::clamp(1 + enemies.level / 22, 1, 5));
    row.set("attper", Value::table({{"mob", strength(enemies.mobFactor)}, {"boss", strength(enemies.bossFactor)}}));
}

void StageRows::setCost(Value& row, int enter, int win) {
    const int level = row["npcLv"].whole();
    row.set("pay", Value::table({{"enter", enter}, {"win", win}}));
    row.set("heroExp", std::ceil(heroExp(level) * (enter + win) / teamExp(level)));
}

void StageRows::setLoot(Value& row, const std::vector<std::pair<std::string, double>>& drops) {
    Value display = Value::list(), chances = Value::table();
    for (const auto& [id, chance] : drops) {
        if (chances.has(id)) continue;
        display.append(id);
        chances.set(id, chance);
    }
    row.set("lootDisplay", display);
    row.set("drops", chances);
}

std::vector<std::string> StageRows::mobsOf(const Value& source) const {
    std::vector<std::string> ids;
    const Value names = plainValue(source["monsters"].text());
    names.eachItem([&](const Value& name) { ids.push_back(game_.fighterId(name.text())); });
    return ids;
}

std::string StageRows::part(int tier, std::size_t kind) const {
    return partOf(tier, gear_[kind % gear_.size()]["no"].text());
}

std::string StageRows::part(int tier, std::string_view kind) const {
    for (const Value& gear : gear_) {
        if (gear["kind"].text() == kind) return partOf(tier, gear["no"].text());
    }
    throw std::runtime_error("gear.txt has no " + std::string(kind));
}
