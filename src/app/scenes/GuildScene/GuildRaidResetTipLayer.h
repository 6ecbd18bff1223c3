#pragma once

#include "app/scenes/GuildScene/GuildOpenRaidTipLayer.h"

// The same for a chapter that begins anew. What the guild has reached in it, in percent, is lost.
class GuildRaidResetTipLayer : public GuildOpenRaidTipLayer {
public:
    GuildRaidResetTipLayer(double progress, double cost, double points, std::function<void()> confirm,
                           std::function<void()> error);
};
