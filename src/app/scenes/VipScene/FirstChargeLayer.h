#pragma once
// The reward for the first recharge: what it is, and then to claim it.

#include "app/ui/Window.h"
#include "core/Value.h"

class FirstChargeLayer : public Window {
public:
    FirstChargeLayer();

private:
    void showRewards();
    void refreshUI();
    void toChargeItemHandler();
    void gainAwardSuccHandler();
    void checkGuide();

    // {`itemId`, `amount`, `isHave`: a hero that the player had before}
    const Value awards_;
    RunningAction shining_;
};
