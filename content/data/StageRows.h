#pragma once
// What all kinds of stages have in common: three waves of enemies, what the fight costs and what it gives.

#include <string>
#include <utility>
#include <vector>

#include "app/battle/FightTables.h"
#include "content/data/Game.h"

constexpr int stagesInChapter = 8;

// "stageN_" with chapter 1 and position 2 is "stageN_01_02".
std::string stageId(std::string_view kind, int chapter, int position);
std::string chapterId(int chapter);

struct Enemies {
    // Between two levels they are already a little stronger.
    double level = 1;
    int size = 1;  // of the first wave; the later ones are larger
    std::vector<std::string> mobs;
    std::string boss;
    // Strength, as factors on heroes of the same level.
    double mobFactor = 1, bossFactor = 1;
};

class StageRows {
public:
    explicit StageRows(const Game& game)
        : game_(game), gear_(game.rows("gear.txt")), tiers_(readTiers(game)), fights_(game.tables) {}

    void setEnemies(Value& row, const Enemies& enemies) const;
    // In stamina. Needs the enemies: heroes who fight every time shall keep up with their team.
    static void setCost(Value& row, int enter, int win);
    // Each item with its chance for one clear. The client shows what may drop, the server draws from it.
    static void setLoot(Value& row, const std::vector<std::pair<std::string, double>>& drops);

    // The ids of a "monsters" column.
    std::vector<std::string> mobsOf(const Value& source) const;
    // What is collected for equipment of a tier, by the place of its kind in gear.txt or by its name.
    std::string part(int tier, std::size_t kind) const;
    std::string part(int tier, std::string_view kind) const;
    std::size_t kinds() const { return gear_.size(); }

private:
    struct Vigour {
        double health = 0, blows = 0;
    };
    Vigour vigourOf(const std::vector<std::string>& fighters, int level, const Tier& tier) const;
    Value strengthOf(const std::vector<std::string>& fighters, double level, const Tier& tier, double factor) const;

    const Game& game_;
    std::vector<Value> gear_;
    std::vector<Tier> tiers_;
    ed::FightTables fights_;
};
