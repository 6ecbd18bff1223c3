#pragma once

#include "app/data/DungeonData.h"
#include "core/Module.h"

class HeroTrialData : public DungeonData {
public:
    HeroTrialData();

    // What counts in this trial, for the line-up picker; may be empty.
    std::string getDEPageDespById(std::string_view stage) const { return getPageConfById(stage)["desp"].text(); }
};

extern Module<HeroTrialData> heroTrialData;
