#pragma once
// Sells a portion of stamina. Each one costs more than the last, and the VIP level says how many there are.

#include "app/ui/Window.h"

class AddStrengthWithDiamondLayer : public Window {
public:
    AddStrengthWithDiamondLayer();

private:
    void showOffer();
    void showLimit();
    void confirmItemHandler();
};
