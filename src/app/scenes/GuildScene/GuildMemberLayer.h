#pragma once

#include "app/ui/Window.h"

// One member, and what the player may do about him. Goes when he leaves the guild.
class GuildMemberLayer : public Window {
public:
    explicit GuildMemberLayer(Value member);

private:
    void refresh();
    void setDuty(int duty);
    void makePresident();
    void sendAway();

    const Value member_;
};
