#pragma once

#include "app/ui/Window.h"

// Who was given what of the raid's loot, and by whom.
class GuildDistributeLogLayer : public Window {
public:
    GuildDistributeLogLayer();
};
