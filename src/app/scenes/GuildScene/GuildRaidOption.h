#pragma once

#include "app/ui/Window.h"

// What an officer may do with an open chapter of the raid.
class GuildRaidOption : public Window {
public:
    GuildRaidOption(std::function<void()> enterStage, std::function<void()> resetStage);
};
