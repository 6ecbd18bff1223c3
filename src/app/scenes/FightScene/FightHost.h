#pragma once
// The client's way into a fight:
//
//     battleEngine.random.srand(seed);
//     enterFight(fight, std::make_shared<NormalStageBattleController>(battleEngine));
//
// The battle screen comes up over the running one, the end is reported to the server, its answer opens the
// result, and "continue" leads back.

#include "app/battle/Engine.h"
#include "app/network/HttpActions.h"
#include "core/Notification.h"

// The server's answer to the report of a fight.
inline constexpr Notification<Value> STAGE_BATTLE_END_SUCCESS{"STAGE_BATTLE_END_SUCCESS"};

// One for all fights; it outlives soft restarts.
extern ed::Engine& battleEngine;

// With the rules of the loaded configuration.
void enterFight(ed::Fight fight, std::shared_ptr<ed::BaseBattleController> controller = nullptr);

// The request by which the engine reports the end of a fight; nothing for an unknown name.
const HttpAction* findReport(std::string_view name);
