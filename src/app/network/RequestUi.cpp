#include "app/network/RequestUi.h"

#include "core/Log.h"

RequestUi requestUi{
    .addLoadingMask = [] {},
    .removeLoadingMask = [] {},
    .showTipText = [](const std::string& text) { trace("tip", text); },
    .showTipDialog =
        [](const std::string& text, const std::string&, RequestUi::Action) {
            trace("dialog", text);
            return Weak<Node>();
        },
    .showConfirmDialog = [](const std::string& text, RequestUi::Action) { trace("dialog", text); },
    .openGoldPurchase = [] {},
    .openRecharge = [] {},
};
