/*
 * Plays a sound as it opens, shows the amount it was given, and closes when the button is tapped.
 */
#pragma once

#include "app/ui/Window.h"
#include "app/util/AudioFile.h"

// The stamina that a bow has brought.
class GuildWorshipGetAwardLayer : public Window {
public:
    explicit GuildWorshipGetAwardLayer(double strength) : Window("GuildWorshipGetAwardLayer") {
        playEffect(AudioFileTable::common_craft_success);
        setText("energyNum", strength);
        onTap("getItem", &GuildWorshipGetAwardLayer::close);
    }
};
