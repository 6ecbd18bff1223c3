#pragma once
// Who wrote a message: the player can write to him, or not hear him any more.

#include "app/ui/Window.h"
#include "core/Value.h"

class ChatLayer;

class ChatHeadInfoLayer : public Window {
public:
    ChatHeadInfoLayer(Value sender, ChatLayer& chat);

private:
    void refresh();
    void pullTheBlackItemHandler();

    Value sender_;
};
