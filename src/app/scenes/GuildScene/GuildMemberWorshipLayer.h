#pragma once

#include "app/ui/Window.h"

// A member of the hall's list: the player can bow to him, or write. Goes when he leaves the guild.
class GuildMemberWorshipLayer : public Window {
public:
    explicit GuildMemberWorshipLayer(Value memberId);

private:
    void refresh();
    void worshipItemHandler();
    void chatItemHandler();

    const Value memberId_;
    Value member_;
};
