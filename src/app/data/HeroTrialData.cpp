/*
 * Hands the constants of one kind of dungeon to the shared DungeonData code, which does the work.
 */
#include "app/data/HeroTrialData.h"

Module<HeroTrialData> heroTrialData{"app/data/HeroTrialData"};

namespace {

// Being constexpr, the table is ready even if the constructor runs during static initialisation.
constexpr DungeonTables tables{.reply = "practise",
                               .prefix = "DEstage",
                               .stages = 3,
                               .pages = "dungeon_DEpage",
                               .difficulties = "dungeon_equip",
                               .dailyTimes = 5,
                               .formatKey = "FORMAT_TRIAL"};

}  // namespace

HeroTrialData::HeroTrialData() : DungeonData(tables) {}
