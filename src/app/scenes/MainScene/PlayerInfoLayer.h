#pragma once
// The card of the player's team, and the way to its name, its looks and the settings.

#include "app/ui/Window.h"

class PlayerInfoLayer : public Window {
public:
    PlayerInfoLayer();

private:
    void refresh();

    Weak<Node> portrait_;
};
