#pragma once

#include "app/ui/Window.h"
#include "core/Value.h"

// The players of the arena by their places. A tap on one shows his card.
class ArenaRankLayer : public Window {
public:
    // {"0"..: {`id`, `level`, `name`, `headIcon`, `headFrame`}}; the last entry is not listed.
    explicit ArenaRankLayer(const Value& rankData);

private:
    void askFor(const Value& playerId);

    Weak<Node> card_;
};
