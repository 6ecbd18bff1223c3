#pragma once

#include "app/ui/Window.h"

// What has happened in the guild, day by day.
class GuildLogLayer : public Window {
public:
    explicit GuildLogLayer(const Value& entries);
};
