#pragma once

#include "app/scenes/StageScene/FightStart.h"

// One difficulty of a boss: what it does, what it leaves, who helps against it, and the way into the fight.
class PoolInfoLayer : public FightStart {
public:
    PoolInfoLayer(int seqIndex, int difficulty);

private:
    void displayTitle();
    void displayBossView();
    void displaySkillDesp();
    void displayLoot();
    void displayRecommendHeros();

    std::string getFormatZoneId() const override;
    HeroSelectLimits getHeroSelectLimits() const override;
    std::string getBattleground() const override;
    HttpAction getBattleAction() const override;
    Value getBattleParameters(const HeroIds& heroes, const Value& mercenary) const override;
    ed::Fight makeFight(const StageLineUp& lineUp, const Value& info) const override;
    void refused(int code) override;

    const int seqIndex_, idx_;
};

// `loot` is what the server has promised, {item id: count}.
ed::Fight makePoolFight(int seqIndex, int difficulty, const StageLineUp& lineUp, const Value& loot);
