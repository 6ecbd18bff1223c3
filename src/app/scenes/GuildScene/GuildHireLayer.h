#pragma once
// The camp of the guild: the player's own heroes who earn something there, and all who are for hire.

#include "app/ui/Window.h"

class GuildHireLayer : public Window {
public:
    GuildHireLayer();

private:
    void refresh();
    void showOwn();
    void showAll();
    void fillSlot(int slot, Panel& row);
    void fillMercenary(const Value& hero, Panel& cell);

    void choose(bool showsAll);
    void sendItemHandler();
    void callBack(int slot);

    bool showsAll_ = false;
    Weak<Node> opened_;
};
