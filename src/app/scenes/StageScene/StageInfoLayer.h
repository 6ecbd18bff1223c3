#pragma once
// What stands between a stage and its fight: the enemies, the loot, the price, and the button that leads to
// the line-up picker. Each kind of stage has a class of its own that decides what differs.

#include "app/network/HttpActions.h"
#include "app/scenes/StageScene/HeroSelectLayer.h"
#include "app/scenes/StageScene/StageFight.h"
#include "app/ui/Window.h"

class PopMenuLayer;

class StageInfoLayer : public Window {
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
    virtual void startItemHandler();
    virtual bool canStartBattle() { return checkStrength(getStrengthCost()); }
    virtual std::string getFormatZoneId() const = 0;
    virtual HeroSelectLimits getHeroSelectLimits() const;
    virtual HttpAction getBattleAction() const = 0;
    // `mercenary` is {playerId, heroId}, or empty.
    virtual Value getBattleParameters(const Value& mercenary) const { return Value::list({stageId, mercenary}); }
    // `loot` is what the server has drawn for this fight.
    virtual ed::Fight makeFight(const StageLineUp& lineUp, const Value& loot) const = 0;

    double getStrengthCost() const;
    // Offers more when there is too little.
    static bool checkStrength(double cost);
    Value record() const;
    void addEnemy(std::string_view heroId, Vec2 place, bool isBoss);

    const std::string stageId;
    const int stageType, chapter;
    const Value stageConfig;
    PopMenuLayer* const menu;

private:
    void displayLoot();
    void selectHeroCallback(const HeroIds& heroes, const Value& mercenary);
    void enterFightWith(const StageLineUp& lineUp, const Value& reply);

    bool isBuilt_ = false;
    Weak<HeroSelectLayer> picker_;
};

// Of a campaign, elite, hero-trial or time-cave stage. Nothing for a stage that does not exist.
StageInfoLayer* openStageInfo(std::string_view stageId, bool isPoint = false);
