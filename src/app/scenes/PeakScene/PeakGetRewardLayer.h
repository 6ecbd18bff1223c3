#pragma once

#include "app/ui/Window.h"
#include "core/Value.h"

// Tells how many peak coins the player has just gained.
class PeakGetRewardLayer : public Window {
public:
    // The layout keeps its own amount when none is given.
    explicit PeakGetRewardLayer(const Value& gainGoldPeak) : Window("PeakGetRewardLayer") {
        if (gainGoldPeak) setText("goldPeak", gainGoldPeak.number());
        onTap("getItem", [this] { close(); });
        closeOnClear();
    }
};
