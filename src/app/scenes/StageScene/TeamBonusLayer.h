#pragma once

#include "app/ui/Window.h"

// What a fight of the raid has brought into the guild's warehouse, {"0"..: {itemId, itemAmount}}.
class TeamBonusLayer : public Window {
public:
    explicit TeamBonusLayer(const Value& dropInfo);
};
