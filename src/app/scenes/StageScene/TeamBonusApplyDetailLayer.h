#pragma once

#include "app/ui/Window.h"

// Who stands in line for an item of the guild's raid. Goes when nobody does any more.
class TeamBonusApplyDetailLayer : public Window {
public:
    explicit TeamBonusApplyDetailLayer(std::string itemId);

private:
    void refresh();

    const std::string itemId_;
};
