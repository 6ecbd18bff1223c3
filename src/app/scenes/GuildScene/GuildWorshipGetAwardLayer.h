#pragma once

#include "app/ui/Window.h"

// The stamina that a bow has brought.
class GuildWorshipGetAwardLayer : public Window {
public:
    explicit GuildWorshipGetAwardLayer(double strength) : Window("GuildWorshipGetAwardLayer") {
        setText("energyNum", strength);
        onTap("getItem", &GuildWorshipGetAwardLayer::close);
    }
};
