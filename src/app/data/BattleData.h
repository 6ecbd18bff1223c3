#pragma once
// From heroes to fighters: the records that a fight takes, made with the loaded configuration, and what
// the line-up adds to them.

#include <string>
#include <string_view>
#include <vector>

#include "app/battle/FightTables.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/HeroData.h"

using ed::HeroFightExtra;
// From the record of any hero, or from the id of an owned one.
ed::HeroFightInfo getHeroFightInfo(const Value& hero, const HeroFightExtra& extra = {});
// Fully equipped, enchanted and trained for that level and rank.
ed::HeroFightInfo getHeroFightInfoMax(std::string_view heroId, int level, int rankLevel, int star);

// What the hero screens show: a hero's numbers of its own, and with equipment and skills.
struct PanelAttributes {
    ed::Attributes own, full;
};
PanelAttributes getPanelAttributes(const ed::HeroFightInfo& hero);

double getMaxHeroHp(const Value& hero);
constexpr double getMaxHeroMp() { return 1000; }

// Gives a fighter the bonuses that its line-up enables.
void fixAssistHeroFightInfo(ed::UnitFightInfo& unit, const std::vector<std::string>& lineUp);

// --- battle speeds
double getBaseBattleSpeed();
double getMaxSpeedLevel();
double getNextSpeedLevel();
// Empty when the speed is open, otherwise what it takes.
std::string whyNotOpenSpeed(double speed);

std::string getBattleNameByStageType(int stageType);
// Words such as "fire"; what they count for.
Value getSkillAttrBySid(std::string_view skillId);
