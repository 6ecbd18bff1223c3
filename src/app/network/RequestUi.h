#pragma once
// What the request layer shows to the player; tests put their own in place.

#include <functional>
#include <string>

#include "scene/Node.h"

struct RequestUi {
    using Action = std::function<void()>;

    // Counted: two masked requests need two removals.
    std::function<void()> addLoadingMask;
    std::function<void()> removeLoadingMask;
    // Fades by itself.
    std::function<void(const std::string& text)> showTipText;
    // One button, no other way out. An empty button text means the usual tick. Gives the dialog.
    std::function<Weak<Node>(const std::string& text, const std::string& button, Action pressed)> showTipDialog;
    // The player has too little: the ways to more.
    std::function<void()> offerGold;
    std::function<void()> offerDiamonds;
};

extern RequestUi requestUi;
