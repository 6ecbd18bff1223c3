#pragma once

#include "app/ui/Window.h"

// How often the player may bow today, and what others' bows have brought him.
class GuildWorshipLayer : public Window {
public:
    GuildWorshipLayer();

private:
    void refresh();
    void receiveItemHandler();
};
