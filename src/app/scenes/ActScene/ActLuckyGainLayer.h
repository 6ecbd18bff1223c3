#pragma once

#include "app/ui/Window.h"
#include "core/Value.h"

// Everything that the player has won on a wheel, {id: amount}.
class ActLuckyGainLayer : public Window {
public:
    explicit ActLuckyGainLayer(const Value& gain);

private:
    // Luck, money and the coins of the modes have a line each; the rest stands in a grid.
    void showLines(const Value& gain);
    void showItems(const Value& gain);

    int lines_ = 0;
};
