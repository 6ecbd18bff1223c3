#pragma once
// What the request layer shows to the player. The toolkit of the screens puts its own dialogs in place.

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
    std::function<void(const std::string& text, Action confirmed)> showConfirmDialog;
    std::function<void()> openGoldPurchase;
    std::function<void()> openRecharge;
};

extern RequestUi requestUi;
