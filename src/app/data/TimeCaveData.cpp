/*
 * Sets up a `DungeonData` for one dungeon: the constants in `tables` go to the base class, whose
 * code does the work. They are constexpr, so ready before any constructor runs.
 */
#include "app/data/TimeCaveData.h"

Module<TimeCaveData> timeCaveData{"app/data/TimeCaveData"};

namespace {

constexpr DungeonTables tables{.reply = "timeCave",
                               .prefix = "DSstage",
                               .stages = 2,
                               .pages = "dungeon_DSpage",
                               .difficulties = "dungeon_stuff",
                               .dailyTimes = 2,
                               .formatKey = "FORMAT_TIMECAVE"};

}  // namespace

TimeCaveData::TimeCaveData() : DungeonData(tables) {}
