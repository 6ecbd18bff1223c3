/*
 * Hands cost, points and both callbacks to the base layer and adds the progress with two decimals:
 * 37.5 reads "37.50%".
 */
#include "app/scenes/GuildScene/GuildRaidResetTipLayer.h"

#include "core/Format.h"

GuildRaidResetTipLayer::GuildRaidResetTipLayer(double progress, double cost, double points,
                                               std::function<void()> confirm, std::function<void()> error)
    : GuildOpenRaidTipLayer("GuildResetRaidConfirmTip", cost, points, std::move(confirm), std::move(error)) {
    setText("progress", formatText("%0.2f%%", progress));
}
