#pragma once
// The arena: the player's place and who defends it, three rivals to challenge, and the ways to rules, rankings, past
// fights and the coin shop. Everything shown is the model's; each visit asks the server anew.

#include "app/scenes/ArenaScene/Challenges.h"
#include "app/scenes/StageScene/HeroSelectLayer.h"
#include "app/ui/Window.h"

class ArenaLayer : public Window {
public:
    ArenaLayer();

    void onEnter() override;

private:
    void askForArena();
    void refreshUI();
    void refreshFormatInfo(const Value& defensive);
    void refreshEnemyInfo(const Value& enemys);
    void showEnemy(const std::string& place, const Value& enemy);

    void adjustItemHandler();
    void changeEnemyItemHandler();
    void rankItemHandler();
    void recordItemHandler();

    // By their places, "1" to "3".
    void challengeEnemy(const std::string& place);
    void sendChallenge(const HeroIds& heroes, const Value& rank);
    void openPicker(std::string_view zone, HeroSelectLimits limits, std::function<void(const HeroIds&)> choose);

    Challenges challenges_;
    Weak<HeroSelectLayer> selectHeroLayer_;
    Weak<Node> infoLayer_;
};
