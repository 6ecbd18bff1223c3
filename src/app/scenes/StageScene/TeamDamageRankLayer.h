#pragma once

#include "app/ui/Window.h"

// What each member of the guild has dealt in a chapter of the raid.
class TeamDamageRankLayer : public Window {
public:
    explicit TeamDamageRankLayer(int chapter);

private:
    void createRankCell(int index, Panel& cell) const;

    const std::vector<Value> players_;
    const double most_;
};
