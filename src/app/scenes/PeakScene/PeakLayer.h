#pragma once
// The peak arena: the player's place, the coins that it earns, and the three line-ups that defend it. The ways to a
// challenge, the rules, rankings, past fights and the coin shop begin here.

#include "app/scenes/ArenaScene/Challenges.h"
#include "app/scenes/PeakScene/PeakHeroSelector.h"
#include "app/scenes/PeakScene/TeamSwap.h"
#include "app/ui/Window.h"

class PeakLayer : public Window {
public:
    PeakLayer();

    void onEnter() override;

private:
    // One of them at a time.
    void onTapInTurn(std::string_view button, void (PeakLayer::*handler)());

    void refreshUI();
    void displayDefensiveFormat();
    void changeTeam(std::size_t team, const Value& heroes);

    void adjustItemHandler();
    void receiveItemHandler();
    void recordItemHandler();
    void rankItemHandler();
    void instructionItemHandler();
    void exchangeItemHandler();
    void changeEnemyItemHandler();
    void selectEnemy();

    Challenges challenges_;
    TeamSwap order_;
    // As the defenders stand on the screen.
    PeakTeams defensiveHeros_;
    RunningAction request_;
    Weak<PeakHeroSelector> selector_;
    Weak<Node> infoLayer_;
    bool touched_ = false;
};
