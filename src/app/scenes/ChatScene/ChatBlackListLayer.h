#pragma once
// Whom the player does not want to hear, and the way back.

#include "app/ui/Window.h"
#include "core/Value.h"

class ChatBlackListLayer : public Window {
public:
    ChatBlackListLayer();

private:
    void refresh();
    void removeItemHandler(const Value& playerId);
};
