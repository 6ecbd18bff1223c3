#pragma once
// Whoever stands behind the counter, and has something to say about everything. The shop's layout names the
// figure "head" and the bubble "despSprite" with its text "despLabel".

#include <string>
#include <string_view>

#include "app/ui/Panel.h"
#include "scene/Label.h"

class ShopKeeper {
public:
    // By the name of the keeper's table. A tap on the figure calls back.
    ShopKeeper(Panel& shop, std::string_view table, std::function<void()> tapped);

    // One of the lines for a situation. It fades by itself; the next one takes its place at once.
    void say(std::string_view situation);

private:
    std::string table_;
    Node* bubble_;
    Label* words_;
    RunningAction fading_;
};
