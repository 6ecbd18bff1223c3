/*
 * Sells one portion of stamina for diamonds, or explains that the purchases are used up. The
 * constructor chooses between showOffer() and showLimit() once, from hasPurchasesLeft().
 * confirmItemHandler() asks about purchases, stamina and diamonds again at the tap, because the
 * player's data may have changed while the window was open.
 */
#include "app/scenes/MainScene/AddStrengthWithDiamondLayer.h"

#include "app/data/ActivityData.h"
#include "app/data/PlayerData.h"
#include "app/data/VipData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"

namespace {

constexpr std::string_view halfPriceDay = "buyStrengthHalf";
constexpr Color tooDear{255, 0, 0};

bool hasPurchasesLeft() { return playerData->getBuyStrengthTimes() < getBuyStrengthMaxTimes(); }
// Worked out anew on each call, so the label, its red colour and the check before buying follow
// one rule. A base price of 50 with a multiple of 0.5 gives 25.
double price() { return getBuyStrengthConf().price * activityData->getWelfareMultiple(halfPriceDay); }

}  // namespace

AddStrengthWithDiamondLayer::AddStrengthWithDiamondLayer() : Window("GetStrengthWithGoldLayer") {
    onTap("confirmItem", &AddStrengthWithDiamondLayer::confirmItemHandler);
    for (const char* button : {"cancelItem", "maxTimesConfirmItem"}) onTap(button, [this] { close(); });
    const bool hasOffer = hasPurchasesLeft();
    for (const char* name : {"offer", "buyTimes", "diamondIcon", "diamondCount"}) setShown(name, hasOffer);
    for (const char* name : {"desp", "confirmLabel"}) setShown(name, !hasOffer);
    hasOffer ? showOffer() : showLimit();
}

void AddStrengthWithDiamondLayer::showOffer() {
    setText("buyDesp", formatText("+%s", formatNumber(getBuyStrengthConf().amount)));
    setText("buyTimes", LocalizedString("strength.buyTimes", playerData->getBuyStrengthTimes()));
    setText("diamondCount", price());
    // Red is only a warning. The button still works and leads to the tip about getting diamonds.
    if (price() > playerData->getDiamond()) setColor("diamondCount", tooDear);
    if (!activityData->getNewWelfareStatusByKey(halfPriceDay)) return;
    setShown("extraDesp", true);
    setText("extraDesp", activityData->getWelfare()["tip"].text());
    setShown("extraLayer", true);
}

void AddStrengthWithDiamondLayer::showLimit() {
    const bool isTop = playerData->getVipLevel() >= getMaxVipLevel();
    setText("desp", isTop ? LocalizedString("addStrength.timesUp", getBuyStrengthMaxTimes())
                          : LocalizedString("addStrength.buyMaxTimes", playerData->getBuyStrengthTimes()));
    // Below the top level the confirm button stays and leads to the privileges. At the top it
    // gives way to a button that only closes the window.
    setShown("confirmItem", !isTop);
    setShown("maxTimesConfirmItem", isTop);
}

void AddStrengthWithDiamondLayer::confirmItemHandler() {
    if (!hasPurchasesLeft()) {
        openScreen(Screen::Privileges);
        return close();
    }
    // The comparison is strict: a player exactly at the limit passes, one above it is turned away.
    if (playerData->getStrength() > PlayerData::getMaxStrengthLimit()) {
        co::showTipText(LocalizedString("addStrength.limit"));
        return close();
    }
    if (price() > playerData->getDiamond()) {
        close();
        return showAddDiamondTip();
    }
    // The window stays open until the callback closes it, so the sound and the closing come
    // together after the request.
    dispatcher.doAction(request::GET_STRENGTH_WITH_DIAMOND, {}, bind([this] {
                            playEffect(AudioFileTable::common_coin_change);
                            close();
                        }));
}
