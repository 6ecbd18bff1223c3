#pragma once
// What stands between a stage and its fight: the enemies, the loot, the price, and the button that leads to
// the line-up picker. Each kind of stage has a class of its own that decides what differs.

#include "app/scenes/StageScene/FightStart.h"
#include "app/ui/Icons.h"

class PopMenuLayer;

class StageInfoLayer : public FightStart {
public:
    void onEnter() override;
    void guideCloseSelf(std::function<void()> done) override { pointAtClose(std::move(done)); }

protected:
    // With `isPoint` the player came to see this one stage, and has no menu.
    StageInfoLayer(std::string_view stageId, int stageType, bool isPoint);

    // --- what is shown, in this order
    virtual void displayBg();
    virtual void setStageTitle();
    virtual void displayStageFrame() {}
    virtual void displayEnemyFormat();
    virtual void displayResult() {}
    // Sweeps and tries; again when records or items have changed.
    virtual void displayInfo() {}
    virtual void checkGuide() {}

    // --- the fight
    bool canStartBattle() override { return checkStrength(getStrengthCost()); }
    HeroSelectLimits getHeroSelectLimits() const override;
    std::string getBattleground() const override;
    Value getBattleParameters(const HeroIds& heroes, const Value& mercenary) const override;
    ed::Fight makeFight(const StageLineUp& lineUp, const Value& info) const override;
    std::shared_ptr<ed::BaseBattleController> makeController() const override;

    double getStrengthCost() const;
    // Offers more when there is too little.
    static bool checkStrength(double cost);
    Value record() const;
    Icon addEnemy(std::string_view heroId, Vec2 place, bool isBoss);

    const std::string stageId;
    const int stageType, chapter;
    const Value stageConfig;
    PopMenuLayer* const menu;

private:
    void displayLoot();

    bool isBuilt_ = false;
};

// Of a campaign, elite, hero-trial or time-cave stage. Nothing for a stage that does not exist. `isPoint` counts for
// the campaign only.
StageInfoLayer* openStageInfo(std::string_view stageId, bool isPoint = false);
