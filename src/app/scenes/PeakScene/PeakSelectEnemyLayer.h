#pragma once

#include "app/scenes/PeakScene/PeakHeroSelector.h"
#include "app/ui/Window.h"

// The three rivals whom the player may challenge in the peak arena. Who is chosen meets the player's three line-ups.
class PeakSelectEnemyLayer : public Window {
public:
    PeakSelectEnemyLayer();

private:
    void refreshUI();
    void showEnemy(const std::string& card, const Value& enemy);
    void changeItemHandler();
    void challengeEnemy(const Value& enemy);
    void sendChallenge(const PeakTeams& teams, const Value& enemy);

    Weak<PeakHeroSelector> selector_;
    Weak<Node> infoLayer_;
};
