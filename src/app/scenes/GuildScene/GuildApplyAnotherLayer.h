#pragma once

#include "app/ui/Window.h"

// Whether a second application shall take the place of the first.
class GuildApplyAnotherLayer : public Window {
public:
    explicit GuildApplyAnotherLayer(std::function<void()> callback) : Window("GuildApplyAnother") {
        onTap("cancelItem", &GuildApplyAnotherLayer::close);
        onTap("confirmItem", [this, callback = std::move(callback)] {
            callback();
            remove();
        });
    }
};
