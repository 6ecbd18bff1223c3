/*
 * Names the server requests and display steps in which a normal stage differs from the campaign
 * window it derives from; the base class calls these overrides, which is why they can be private.
 */
#pragma once

#include "app/scenes/StageScene/CampaignInfoLayer.h"

class StageNormalInfoLayer : public CampaignInfoLayer {
public:
    explicit StageNormalInfoLayer(std::string_view stageId, bool isPoint = false);

private:
    void displayStageFrame() override;
    void displayInfo() override;
    void checkGuide() override;
    int getSweepableTimes() const override;
    HttpAction getSweepAction() const override { return request::STAGE_SWEEP_NORMAL; }
    HttpAction getBattleAction() const override { return request::STAGE_NORMAL_GET_AWARD; }
    Value getBattleParameters(const HeroIds& heroes, const Value& mercenary) const override;
};
