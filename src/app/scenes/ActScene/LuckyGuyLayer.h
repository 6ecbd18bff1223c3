#pragma once

#include "app/scenes/ActScene/ActivityBgLayer.h"
#include "app/scenes/ActScene/ActivityPage.h"
#include "app/scenes/ActScene/LuckyWheel.h"
#include "app/scenes/ActScene/WinnersTicker.h"

// A wheel of fortune with twelve prizes. The server draws; a light runs round and stops where it says.
class LuckyGuyLayer : public ActivityPage {
public:
    LuckyGuyLayer(const std::string& key, ActivityBgLayer& window);

private:
    void refreshUI() override;
    bool isBusy() const override { return isTurning_; }
    std::string timeText(std::int64_t seconds) const override;
    void showCosts();
    void showCost(const char* label, double cost);
    void showWheelAwards();
    void addLuckValueIcon(Node& icon, double luck);

    // Asks something of this wheel, and draws.
    void request(HttpAction action);
    void newPrizes();
    void openWon();
    void refreshRefTimeLabel();
    void askForWinners();

    // --- a turn
    void runOneSuccHandler(const Value& reply);
    void lootAnimation(int place, const Value& gained);
    void light(int slot);
    void showPrize(const Value& gained);
    void createFlyStar(const std::string& itemId, Vec2 from);
    void runTenSuccHandler(const Value& reply);

    const LuckyWheel& wheel_;
    ActivityBgLayer& window_;
    WinnersTicker winners_;
    // Counted from 1.
    int lit_ = 1;
    bool isTurning_ = false, isRenewing_ = false;
    Weak<Node> tenTurns_;
};
