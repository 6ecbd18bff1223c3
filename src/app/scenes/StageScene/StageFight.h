#pragma once
// From a chosen line-up and the enemies of a stage to a fight.

#include "app/data/LineUps.h"
#include "app/data/StageNpc.h"

struct StageLineUp {
    HeroIds heroes;
    // The hired hero's record as the server sent it; absent without one.
    Value hired;
};

ed::Fight makeStageFight(const StageLineUp& lineUp, const StageEnemies& enemies, std::string_view stageId,
                         int stageType);
