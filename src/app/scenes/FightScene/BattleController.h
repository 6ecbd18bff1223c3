#pragma once

#include <functional>
#include <vector>

#include "app/battle/BaseBattleController.h"
#include "app/ui/BattleTalkDialog.h"
#include "app/ui/GuideHelper.h"

// The script of a fight that speaks to the player.
class BattleController : public ed::BaseBattleController {
public:
    using BaseBattleController::BaseBattleController;

protected:
    // The fight stands still until the last line was read.
    void stopToTalk(std::vector<TalkLine> talk, std::function<void()> callback = {});
    // One pointer for the whole fight, which goes on meanwhile.
    void stopToGuideAtPos(Vec2 point, std::function<void()> clickCallback);

private:
    Weak<GuideClickAtPosLayer> clickGuide_;
    int talks_ = 0;
};
