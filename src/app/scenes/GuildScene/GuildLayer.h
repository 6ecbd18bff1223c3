#pragma once
// The guild's hall: what the guild is, who belongs to it, and the doors to everything that members do together.

#include "app/ui/Window.h"

class TableView;

class GuildLayer : public Window {
public:
    GuildLayer();

private:
    void refresh();
    void showMembers(std::size_t count);
    void leave();
    void fill(int index, Panel& row);

    void hireItemHandler();
    void raidItemHandler();
    void logItemHandler();
    template <class Screen, class... Arguments>
    void show(Arguments&&... arguments);

    TableView* members_;
    Weak<Node> opened_;
};

// The tip says why when the player may not bow to this member now; otherwise he is asked how, in this window.
void askForWorship(Window& window, const Value& member);
// "President" or "Elder"; empty for all others.
std::string dutyName(const Value& member);
