#pragma once

#include "app/ui/Window.h"

// Who did how much damage, on both sides.
class FightDataLayer : public Window {
public:
    // From "0" (the player's side) and "1" to a list of units.
    explicit FightDataLayer(const Value& damageData);
    // Of a fight that others may have fought: both sides by name.
    FightDataLayer(const Value& damageData, std::string_view first, std::string_view second);

private:
    struct Rows {
        const char *row, *icon, *damage, *bar;
    };
    void showSide(const Value& units, const Rows& rows, double most);
};
