#pragma once
// Who plays: portrait, name, team level and VIP level in the corner of the hub. A part is built anew only when
// what it shows has changed.

#include <optional>

#include "app/ui/Panel.h"
#include "scene/Label.h"

class PlayerPlate {
public:
    // Of the hub's layout. Both live as long as the scene.
    explicit PlayerPlate(Panel& layout) : layout_(layout) {}

    void refresh();
    // The card of the player's team, once.
    void openInfo();

private:
    void showPortrait();

    Panel& layout_;
    std::string headIcon_, headFrame_, playerName_;
    std::optional<int> level_, vipLevel_;
    Weak<Node> portrait_, info_;
};
