#include "app/network/RequestUi.h"

#include "app/ui/LoadingLayer.h"
#include "app/util/GameCommon.h"

RequestUi requestUi{
    .addLoadingMask = [] { addLoadingMask(); },
    .removeLoadingMask = [] { removeLoadingMask(); },
    .showTipText = [](const std::string& text) { co::showTipText(text); },
    .showTipDialog = [](const std::string& text, const std::string& button, RequestUi::Action pressed) -> Weak<Node> {
        return co::newTipTextDialog(text, std::move(pressed), button, 777);
    },
    .offerGold = showAddGoldTip,
    .offerDiamonds = showAddDiamondTip,
};
