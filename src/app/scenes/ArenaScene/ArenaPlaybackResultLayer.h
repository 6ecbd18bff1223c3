#pragma once

#include "app/ui/Window.h"
#include "core/Value.h"

// Stands over the battle when the replay of an arena fight has ended.
class ArenaPlaybackResultLayer : public Window {
public:
    // {`leftPlayer`, `rightPlayer`, `damageData`, `result`}
    explicit ArenaPlaybackResultLayer(const Value& outcome, std::string_view layout = "ArenaPlaybackResultLayer");

private:
    void againItemHandler();
    void fightDataItemHandler();
    void closeItemHandler() override;

    const Value damageData_;
    // In the order of the damage.
    std::string names_[2];
    Weak<Node> fightData_;
};
