#pragma once

#include "app/battle/StageType.h"
#include "app/scenes/StageScene/StageInfoLayer.h"

// A difficulty of the hero trial or the time cave. Their own screens count the tries.
class DungeonInfoLayer : public StageInfoLayer {
public:
    explicit DungeonInfoLayer(std::string_view stageId);

private:
    bool isTrial() const { return stageType == STAGE_TYPE_TRAIL; }
    void displayBg() override;
    void displayStageFrame() override;
    std::string getFormatZoneId() const override;
    HeroSelectLimits getHeroSelectLimits() const override;
    HttpAction getBattleAction() const override;
    void refused(int code) override;
};
