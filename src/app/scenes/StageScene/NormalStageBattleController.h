#pragma once

#include "app/scenes/FightScene/BattleController.h"

// What happens around the fight for a stage: heroes and boss talk before the last wave, and the tutorial points
// at the button to the next wave and at the first ultimate.
class NormalStageBattleController : public BattleController {
public:
    using BattleController::BattleController;

    void onEnterStage() override;
    void onTick() override;
    void onShowNextButton() override;
    void onSkillReady(ed::Unit& unit) override;
    void onSkillDisabled(ed::Unit& unit) override;

private:
    bool isToTalk() const;
    void talk();
    void pointAtReadyCard();

    bool enableNextWaveGuide_ = false, hasTalked_ = false;
    // In seconds of the last wave.
    double talksAt_ = enterStageTime;
    Weak<GuideClickAtPosLayer> skillGuide_;
};
