#pragma once
// The enemies of a stage, wave by wave, with the coins and chests that fall when they die.

#include <string_view>
#include <vector>

#include "app/battle/FightInfo.h"

struct StageEnemies {
    // Waves in which nobody stands are left out.
    std::vector<std::vector<ed::HeroFightInfo>> waves;
    // How each of them begins.
    std::vector<std::vector<ed::ExtraData>> starts;

    void add(std::vector<ed::HeroFightInfo> wave, std::vector<ed::ExtraData> start);
};

// A fighter with the level, rank and strength that the stage's row gives its bosses or the others.
ed::HeroFightInfo stageFighter(const Value& stage, std::string_view heroId, bool isBoss, std::string_view key = {});

// The server has decided what the player finds; here it only gets its bearers.
StageEnemies stageNpc(std::string_view stageId, const Value& loot);
