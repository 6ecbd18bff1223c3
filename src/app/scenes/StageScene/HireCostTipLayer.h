#pragma once

#include "app/ui/Window.h"

// The price of a mercenary, before the fight.
class HireCostTipLayer : public Window {
public:
    HireCostTipLayer(std::string_view playerName, std::string_view heroName, double cost,
                     std::function<void()> callback);
};
