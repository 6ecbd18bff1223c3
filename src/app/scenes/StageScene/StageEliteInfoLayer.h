#pragma once

#include "app/scenes/StageScene/CampaignInfoLayer.h"

// Elite stages can be fought some times a day; more tries cost diamonds.
class StageEliteInfoLayer : public CampaignInfoLayer {
public:
    explicit StageEliteInfoLayer(std::string_view stageId);

private:
    void displayStageFrame() override;
    void displayInfo() override;
    bool canStartBattle() override;
    void sweepStage(bool isMultiSweep) override;
    // All that are left today.
    int getSweepableTimes() const override;
    HttpAction getSweepAction() const override { return request::STAGE_SWEEP_ELITE; }
    HttpAction getBattleAction() const override { return request::STAGE_ELITE_GET_AWARD; }
    void buyItemHandler();

    const int daily_;
};
