#pragma once
// From heroes to fighters: the records that a fight takes, made with the loaded configuration, and what
// the line-up adds to them.

#include <string>
#include <string_view>
#include <vector>

#include "app/battle/FightTables.h"
#include "app/data/HeroData.h"

// Fights and fighters by the rules of the loaded configuration.
ed::FightTables fightTables();

// What a mode of fighting changes about its heroes.
struct HeroFightExtra {
    bool arena = false, peakArena = false, hire = false;
    // The stage's number, 0 outside the crusade.
    int crusade = 0;
};
// From an owned hero's record, or another player's.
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

// --- assists. Some of their bonuses count before the combat attributes are derived, the others after.
std::vector<ed::AssistAttr> getAssistPreCulcAttrs(const Value& attrs);
std::vector<ed::AssistAttr> getAssistPostCulcAttrs(const Value& attrs);
// What one assist gives the hero, by attribute.
ed::Attributes getAssistAttrs(const Value& hero, const AssistInfo& assist);
// Gives a fighter the bonuses that its line-up enables. Of the later kind only the last assist's count.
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
