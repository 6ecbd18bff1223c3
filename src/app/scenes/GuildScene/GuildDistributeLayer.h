#pragma once

#include "app/ui/Window.h"

// The warehouse of the guild's raid, from which officers hand out.
class GuildDistributeLayer : public Window {
public:
    GuildDistributeLayer();

private:
    void fill(const std::string& itemId, Panel& cell);
};
