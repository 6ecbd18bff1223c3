#pragma once

#include "app/scenes/StageScene/StageInfoLayer.h"

// A stage of the guild's raid. Its enemies keep their wounds, and only one member at a time chooses heroes and fights
// in a chapter: who wants to start asks the server for the place first.
class TeamInfoLayer : public StageInfoLayer {
public:
    explicit TeamInfoLayer(std::string_view stageId, bool isPoint = false);

private:
    void setStageTitle() override;
    void displayStageFrame() override;
    void displayEnemyFormat() override;
    void displayInfo() override;
    void dateUpdate();
    void displayTeamStageStatus();

    void startItemHandler() override;
    void chooseHeroes();
    std::string getFormatZoneId() const override;
    HeroSelectLimits getHeroSelectLimits() const override;
    HttpAction getBattleAction() const override { return request::LEAGUE_GET_AWARD; }
    ed::Fight makeFight(const StageLineUp& lineUp, const Value& info) const override;
    std::shared_ptr<ed::BaseBattleController> makeController() const override { return nullptr; }

    void serverRankItemHandler();

    bool isCurrent() const;
    // That of a stage that is not the present one is the first.
    int wave() const;
    bool isFinalWave() const;
    void addWounded(std::string_view heroId, Vec2 place, bool isBoss, double left, double health);

    std::vector<Weak<Node>> enemies_;
    bool isAnyAlive_ = false;
    Weak<Panel> status_;
};

// Against those who are left of the chapter's present wave. `loot` is what the server lets them carry.
ed::Fight makeTeamFight(std::string_view stageId, const StageLineUp& lineUp, const Value& loot);
