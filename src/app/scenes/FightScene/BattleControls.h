#pragma once

#include <string_view>

#include "app/ui/Panel.h"
#include "scene/Sprite.h"

namespace ed {

class BattleScene;
class Engine;
class Unit;

// The buttons and read-outs around the field. Which of them there are depends on the kind of fight.
class BattleControls {
public:
    BattleControls(BattleScene& scene, Panel& layout);

    // Clock and boss bars, also while the fight is paused.
    void update();
    void addGold(double amount);
    void addLootMarker();
    void updatePoolBossHp();

private:
    void chooseReadOuts();
    void showPlayers();
    void showPeakSeries();
    void showBosses();

    void updateClock();
    void updateTeamBossHp();

    void autoTap();
    void showAuto();
    void speedBtnTaped();
    void showSpeed();

    void show(std::string_view node, bool isShown);
    // In the middle of the place, instead of the one before.
    Node* showNumber(std::string_view place, std::string_view number, float spacing = -2);

    BattleScene& scene_;
    Engine& engine_;
    Panel& layout_;
    int shownSecond_ = -1;
    bool isLate_ = false;
    double poolBossRest_ = 1;
};

}  // namespace ed
