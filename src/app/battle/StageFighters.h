#pragma once
// The enemies of stages, as the stages' rows describe them, and the health that a guild has to bring down in a raid.

#include <string_view>

#include "app/battle/FightTables.h"

namespace ed {

// A fighter with the level, rank and strength that the stage's row gives its bosses or the others.
HeroFightInfo stageFighter(const FightTables& tables, const Value& stage, std::string_view heroId, bool isBoss,
                           std::string_view key = {});

// Of an enemy in one of the three waves of a raid stage.
double getTeamStageHeroHp(const FightTables& tables, std::string_view stageId, std::string_view wave,
                          std::string_view enemy);
// A final boss has many lives.
double getTeamBossPerLife(const FightTables& tables, std::string_view bossId);
double getFinalBossHp(const FightTables& tables, std::string_view bossId);

}  // namespace ed
