#pragma once
// From a chosen line-up and the enemies of a stage to a fight.

#include "app/data/BattleData.h"
#include "app/data/LineUps.h"
#include "app/data/StageNpc.h"

struct StageLineUp {
    HeroIds heroes;
    // The hired hero's record as the server sent it; absent without one.
    Value hired;
};

// The line-up against these enemies. What the engine needs to know of the mode goes into `extra_info`, where the
// line-up stands as "herolist".
ed::Fight makeFightAgainst(const StageEnemies& enemies, const StageLineUp& lineUp, const HeroFightExtra& mode = {});

// The same for a stage of three waves, with its backgrounds and what strengthens its enemies.
ed::Fight makeStageFight(const StageLineUp& lineUp, const StageEnemies& enemies, std::string_view stageId,
                         int stageType);
