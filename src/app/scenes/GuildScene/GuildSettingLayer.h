#pragma once

#include <string>

#include "app/ui/Window.h"

// Emblem, who may join, and from which level on. Nothing changes before it is confirmed.
class GuildSettingLayer : public Window {
public:
    GuildSettingLayer();

private:
    void refresh();
    void changeType(int step);
    void changeLevel(int step);
    void holdToChange(const char* button, int step);
    void confirm();

    std::string icon_;
    int type_, level_;
    const Value queueType_;
};
