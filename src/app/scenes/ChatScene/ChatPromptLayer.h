#pragma once
// A banner that drops in at the top of the hub for a moment: somebody has written to the player.

#include "app/ui/Panel.h"
#include "core/Value.h"

class ChatPromptLayer : public Panel {
public:
    explicit ChatPromptLayer(const Value& letter);

private:
    void placeTexts();
};
