#pragma once
// What a new VIP level brings.

#include "app/ui/Window.h"
#include "app/util/NotifyName.h"

class VipLevelUpLayer : public Window {
public:
    explicit VipLevelUpLayer(const LevelChange& change);
};
