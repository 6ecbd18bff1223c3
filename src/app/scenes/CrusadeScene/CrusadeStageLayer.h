#pragma once
// Who holds a stage of the crusade, with all wounds, and the way into the fight.

#include "app/scenes/StageScene/FightStart.h"

class CrusadeStageLayer : public FightStart {
public:
    CrusadeStageLayer(int stage, bool canFight);

private:
    void showDefenders();

    std::string getFormatZoneId() const override;
    HeroSelectLimits getHeroSelectLimits() const override;
    void saveLineUp(const StageLineUp& lineUp) const override;
    std::string getBattleground() const override;
    HttpAction getBattleAction() const override;
    Value getBattleParameters(const HeroIds& heroes, const Value& mercenary) const override;
    ed::Fight makeFight(const StageLineUp& lineUp, const Value& info) const override;

    const int stage_;
};

// Everybody goes in as the last fight has left him.
ed::Fight makeCrusadeFight(int stage, const StageLineUp& lineUp);
