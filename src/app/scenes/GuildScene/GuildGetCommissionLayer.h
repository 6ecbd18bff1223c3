#pragma once

#include "app/ui/Window.h"
#include "app/util/AudioFile.h"

// What a hero has earned in the camp, from those who hired him and for the time.
class GuildGetCommissionLayer : public Window {
public:
    explicit GuildGetCommissionLayer(const Value& backData) : Window("GuildGetCommissionLayer") {
        playEffect(AudioFileTable::common_craft_success);
        setText("employmentIncome", backData["employReward"]["gold"].number());
        setText("keepIncome", backData["stayReward"]["gold"].number());
        onTap("getItem", &GuildGetCommissionLayer::close);
        closeOnClear();
    }
};
