/*
 * Shows the price of a mercenary, coloured when the gold does not cover it, and after confirming
 * runs the callback or opens the window for more gold.
 */
#include "app/scenes/StageScene/HireCostTipLayer.h"

#include "app/data/PlayerData.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/util/Localizable.h"

namespace {

constexpr Color tooExpensive{200, 40, 30};

}  // namespace

HireCostTipLayer::HireCostTipLayer(std::string_view playerName, std::string_view heroName, double cost,
                                   std::function<void()> callback)
    : Window("HireCostTipLayer") {
    setText("hireCost", cost);
    if (cost > playerData->getGold()) setColor("hireCost", tooExpensive);
    setText("costTip", LocalizedString("hire.payTip", playerName, heroName, playerName));
    onTap("confirmItem", [this, cost, callback = std::move(callback)] {
        // Compared again at the tap, because the gold may have changed since the window opened.
        if (cost > playerData->getGold())
            closeAfter([] { createAddGoldLayer(); });
        else
            closeAfter(callback);
    });
}
