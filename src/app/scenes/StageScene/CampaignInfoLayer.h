#pragma once

#include "app/data/Stages.h"
#include "app/scenes/StageScene/StageInfoLayer.h"

// What campaign and elite stages have in common: stars, and sweeps once all three were won. A sweep takes a
// ticket or a diamond, and nobody has to fight.
class CampaignInfoLayer : public StageInfoLayer {
protected:
    CampaignInfoLayer(std::string_view stageId, int stageType, bool isPoint);

    void setStageTitle() override;
    void displayResult() override;
    void displayInfo() override;
    std::string getFormatZoneId() const override { return getStageFormatKey(); }

    virtual HttpAction getSweepAction() const = 0;
    // How many sweeps the second button makes.
    virtual int getSweepableTimes() const = 0;
    virtual void sweepStage(bool isMultiSweep);

private:
    void sweep(int times, bool isMultiSweep);
};
