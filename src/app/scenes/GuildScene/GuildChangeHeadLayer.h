#pragma once

#include <string>

#include "app/ui/Window.h"

// The emblems that a guild can carry.
class GuildChangeHeadLayer : public Window {
public:
    explicit GuildChangeHeadLayer(std::function<void(const std::string& icon)> callback);
};
