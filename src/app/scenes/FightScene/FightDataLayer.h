#pragma once

#include "app/ui/Window.h"

// Who did how much damage, on both sides.
class FightDataLayer : public Window {
public:
    // From "0" (the player's side) and "1" to a list of units.
    explicit FightDataLayer(const Value& damageData);

private:
    struct Rows {
        const char *row, *icon, *damage, *bar;
    };
    void showSide(const Value& units, const Rows& rows, double most);
};
