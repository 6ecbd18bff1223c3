#pragma once
// The treasury of packages whose publisher has a shop of its own: one month card, and the door to the rest.

#include "app/ui/Window.h"

class VaskRechargeLayer : public Window {
public:
    VaskRechargeLayer();

private:
    void refreshUI();
    void monthlyCardItemHandler();
    void pay(const char* state);
};
