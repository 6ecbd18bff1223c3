#pragma once
// The player's letters. A tap opens one.

#include "app/ui/Window.h"

class MailLayer : public Window {
public:
    MailLayer();

private:
    void fill(int index, Panel& cell);
};
