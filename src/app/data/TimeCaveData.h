/*
 * Declares a `DungeonData` that adds only its own constructor.
 */
#pragma once

#include "app/data/DungeonData.h"
#include "core/Module.h"

class TimeCaveData : public DungeonData {
public:
    TimeCaveData();
};

extern Module<TimeCaveData> timeCaveData;
