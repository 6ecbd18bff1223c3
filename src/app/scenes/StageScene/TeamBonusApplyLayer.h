#pragma once

#include "app/ui/Window.h"

// What a chapter of the guild's raid can bring, and the lines for it.
class TeamBonusApplyLayer : public Window {
public:
    explicit TeamBonusApplyLayer(int chapter);

private:
    void fill(const std::string& itemId, Panel& cell);
};
