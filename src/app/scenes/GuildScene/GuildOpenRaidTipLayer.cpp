/*
 * Shows a cost beside the points at hand and runs one of two callbacks on OK.
 */
#include "app/scenes/GuildScene/GuildOpenRaidTipLayer.h"

GuildOpenRaidTipLayer::GuildOpenRaidTipLayer(std::string_view layout, double cost, double points,
                                             std::function<void()> confirm, std::function<void()> error)
    : Window(layout) {
    closeOnTapOutside();
    setText("costActPoint", cost);
    setText("leftActPoint", points);
    // Chosen once, at construction. A cost of 100 with 100 points still confirms.
    onTap("okItem", [this, chosen = cost > points ? std::move(error) : std::move(confirm)] {
        if (chosen) chosen();
        close();
    });
    onTap("cancelItem", [this] { close(); });
}
