#pragma once

#include "app/ui/Window.h"

// What officers can do for the guild. A touch beside the buttons closes it.
class GuildManageLayer : public Window {
public:
    GuildManageLayer();

private:
    void refresh();
    void distribute();
    void quitItemHandler();
    void dismissed(const Value& reply);
};
