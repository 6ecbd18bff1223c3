#pragma once
// The card of the player's team, and the way to its name, its looks, the settings and out of the guild.

#include "app/ui/Window.h"

class PlayerInfoLayer : public Window {
public:
    PlayerInfoLayer();

protected:
    void closeItemHandler() override;

private:
    void refresh();
    void refreshGuild();
    void leaveGuild();
    void checkGuide();

    bool isShortened_ = false;
};
