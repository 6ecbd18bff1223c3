#pragma once

#include "app/ui/Window.h"

// A member of the hall's list: the player can bow to him, or write.
class GuildMemberWorshipLayer : public Window {
public:
    // The place in the list, counted from 0; whoever stands there now is shown.
    explicit GuildMemberWorshipLayer(int place);

private:
    Value member() const;
    void refresh();
    void worshipItemHandler();
    void chatItemHandler();

    const std::size_t place_;
};
