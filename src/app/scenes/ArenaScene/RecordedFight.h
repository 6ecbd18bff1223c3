#pragma once
// A fight that the server has decided, shown as it was: live, from a log, or from the chat.
//
//     enterRecordedFight({.left = info["left"], .right = info["right"], .seed = info["seed"],
//                         .result = info["result"].whole(), .isReplay = true});

#include "app/battle/StageType.h"
#include "core/Value.h"

struct RecordedFight {
    // Players with the heroes they fought with as `heros` or `defensive`.
    Value left, right;
    Value seed;
    // Above 0 when the left side won.
    int result = 0;
    bool isReplay = false;
    int stageType = STAGE_TYPE_ARENA;
    // From whose side an arena fight is seen; the player's own when nobody is named.
    Value viewer = {};
    // What else the mode's screens ask for; stands above what is made here.
    Value extra = {};
};

// False when there is nothing left that could be shown; says so.
bool enterRecordedFight(const RecordedFight& recorded);
