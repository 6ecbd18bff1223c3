#pragma once

#include "app/ui/Window.h"

// What all members read in the hall.
class GuildChangeNoticeLayer : public Window {
public:
    GuildChangeNoticeLayer();

private:
    void confirm();
};
