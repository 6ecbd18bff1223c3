#pragma once

#include "app/ui/Window.h"

// Whether to spend the guild's activity points on a chapter of the raid. When there are too few, the answer calls
// `error`.
class GuildOpenRaidTipLayer : public Window {
public:
    GuildOpenRaidTipLayer(double cost, double points, std::function<void()> confirm, std::function<void()> error)
        : GuildOpenRaidTipLayer("GuildOpenRaidConfirmTip", cost, points, std::move(confirm), std::move(error)) {}

protected:
    GuildOpenRaidTipLayer(std::string_view layout, double cost, double points, std::function<void()> confirm,
                          std::function<void()> error);
};
