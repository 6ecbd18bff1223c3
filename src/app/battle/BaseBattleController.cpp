/*
 * Advances the wave clock and calls onEnterStage when it crosses enterStageTime.
 */
#include "app/battle/BaseBattleController.h"

namespace ed {

void BaseBattleController::update(double dt) {
    const double before = tick;
    tick += dt;
    if (before < enterStageTime && tick >= enterStageTime) onEnterStage();
    onTick();
}

}  // namespace ed
