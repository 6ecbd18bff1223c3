/*
 * Fills the parts of a row that stages share: enemies, their strength, cost and loot. setEnemies
 * picks the highest tier that the level reaches and has strengthOf work out the factors, which
 * compares sums from vigourOf for that tier and the next. setCost reads the level that setEnemies
 * wrote, so it must come later. Ids of mobs and parts come from lookups in the game's lists.
 */
#include "content/data/StageRows.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <stdexcept>

#include "content/data/Skills.h"

namespace {

// Enemies strike harder and fall sooner than heroes do: a stage has many of them, and shall not last long.
constexpr double haste = 1.3;

// Ranks 1 to 5 give one star, 6 gives two, 9 gives three.
int starAt(const Tier& tier) { return std::max(1, tier.number / 3); }

double hundredths(double number) { return std::round(number * 100) / 100; }

}  // namespace

std::string stageId(std::string_view kind, int chapter, int position) {
    return fmt::format("{}{:02}_{:02}", kind, chapter, position);
}

std::string chapterId(int chapter) { return fmt::format("stage_{:02}", chapter); }

// Sums what the whole group can take and deal. The unit has no meaning of its own: strengthOf only
// uses quotients of two such sums.
StageRows::Vigour StageRows::vigourOf(const std::vector<std::string>& fighters, int level, const Tier& tier) const {
    Vigour sum;
    for (const std::string& id : fighters) {
        ed::NpcToken token;
        token.id = id;
        token.lv = level;
        token.rank = tier.number;
        token.star = starAt(tier);
        const ed::Attributes attributes = fights_.fightInfo(fights_.convertNpcAttr(token))->fightingAttributes();
        // Half of what hits them are blows, the other half spells.
        sum.health += attributes.totalhp * (100 + 4 * attributes.ad + 8 * attributes.sd);
        sum.blows += attributes.ap + attributes.sp;
    }
    return sum;
}

// A rank and its equipment come all at once. Enemies grow evenly from one to the next, or each would be a wall.
// Health takes the whole factor; blows follow it half-way, so that strong enemies last rather than kill.
Value StageRows::strengthOf(const std::vector<std::string>& fighters, double level, const Tier& tier,
                            double factor) const {
    // tier.number counts from 1, so as an index it points at the next tier; the last tier has none
    // and keeps 1. Half-way between tiers with health 100 and 400 the goal is 200, not 250; if the
    // fighters have 160 by themselves, the factor is 1.25.
    Vigour even{1, 1};
    if (tier.number < static_cast<int>(tiers_.size())) {
        const Tier& next = tiers_[static_cast<std::size_t>(tier.number)];
        const double way = (level - tier.level) / (next.level - tier.level);
        const Vigour from = vigourOf(fighters, tier.level, tier), to = vigourOf(fighters, next.level, next),
                     now = vigourOf(fighters, static_cast<int>(level), tier);
        even.health = from.health * std::pow(to.health / from.health, way) / now.health;
        even.blows = from.blows * std::pow(to.blows / from.blows, way) / now.blows;
    }
    const double blows = hundredths(haste * std::sqrt(factor) * even.blows);
    return Value::table({{"hp", hundredths(factor * even.health / haste)}, {"ap", blows}, {"sp", blows}});
}

void StageRows::setEnemies(Value& row, const Enemies& enemies) const {
    const std::vector<std::string>& mobs = enemies.mobs;
    Value waves = Value::table(), preview = Value::table({{"boss", enemies.boss}});
    for (int wave = 1; wave <= 3; ++wave) {
        Value slots = Value::table();
        if (wave == 3) slots.set("1", enemies.boss);
        // Size 3 gives waves of 3, 4 and 4 mobs, the last with the boss on top in slot 1, so no
        // wave exceeds five. mobs must not be empty, as its size divides.
        const int count = std::clamp(enemies.size + wave / 2, 1, wave == 3 ? 4 : 5);
        for (int i = 0; i < count; ++i) slots.set(std::to_string(i + 2), mobs[(i + wave) % mobs.size()]);
        waves.set(std::to_string(wave), slots);
    }
    for (const std::string& mob : mobs) preview.set(std::to_string(preview.size()), mob);

    // Searched from the end for the highest tier within reach. The first tier must not lie above
    // the enemies' level, or there is nothing to point at.
    const Tier& tier = *std::ranges::find_if(tiers_.rbegin(), tiers_.rend(),
                                             [&](const Tier& one) { return one.level <= enemies.level; });
    row.set("npc", waves);
    row.set("ui", preview);
    row.set("npcLv", static_cast<int>(enemies.level));
    row.set("npcRank", tier.number);
    row.set("npcStar", starAt(tier));
    row.set("attper", Value::table({{"mob", strengthOf(mobs, enemies.level, tier, enemies.mobFactor)},
                                    {"boss", strengthOf({enemies.boss}, enemies.level, tier, enemies.bossFactor)}}));
}

void StageRows::setCost(Value& row, int enter, int win) {
    const int level = row["npcLv"].whole();
    row.set("pay", Value::table({{"enter", enter}, {"win", win}}));
    row.set("heroExp", std::ceil(heroExp(level) * (enter + win) / teamExp(level)));
}

void StageRows::setLoot(Value& row, const std::vector<std::pair<std::string, double>>& drops) {
    Value display = Value::list(), chances = Value::table();
    for (const auto& [id, chance] : drops) {
        // An item named twice keeps its first chance and is shown once.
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

// Places beyond the last kind start again at the first, so callers can count on freely.
std::string StageRows::part(int tier, std::size_t kind) const {
    return partOf(tier, gear_[kind % gear_.size()]["no"].text());
}

std::string StageRows::part(int tier, std::string_view kind) const {
    for (const Value& gear : gear_) {
        if (gear["kind"].text() == kind) return partOf(tier, gear["no"].text());
    }
    throw std::runtime_error("gear.txt has no " + std::string(kind));
}
