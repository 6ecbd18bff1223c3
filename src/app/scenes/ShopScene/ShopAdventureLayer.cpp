/*
 * Lists the bundles on offer, a cell for each level, with rewards, old and present price and a
 * countdown, and sells them through the server. refreshUI fetches the levels and redraws the list,
 * both on notifications and when a bundle's time is up. A purchase goes from the tap through a
 * dialog with the cost to the request, and its reply ends in boughtHandler.
 */
#include "app/scenes/ShopScene/ShopAdventureLayer.h"

#include "app/data/Currency.h"
#include "app/data/ShopData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Lists.h"
#include "app/ui/OldPrice.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

struct Price {
    const Currency* currency;
    double amount = 0;
};

// The currency's name is also the key to the amount: a price of 60 under "diamond" becomes the
// diamond currency with the amount 60.
Price readPrice(const Value& price) {
    const char* currency = bundleCurrency(price);
    return {findCurrency(currency), price[currency].number()};
}

Price presentPrice(int level) { return readPrice(shopData->getShopConf(level)["presentPrice"]); }

}  // namespace

ShopAdventureLayer::ShopAdventureLayer()
    : Window("ShopAdventureLayer"), keeper_(*this, "adventureShop_talk", [this] { keeper_.say("touchHead"); }) {
    addBars(*this);
    list_ = showCells(
        owner.node("tableViewRect"), "ShopAdventureTableCell", [this] { return static_cast<int>(levels_.size()); },
        [this](int index, Panel& cell) { fill(levels_[static_cast<std::size_t>(index)], cell); });
    // Balances are followed too, as the colour of a price tells whether the player can pay it.
    // refreshUI uses list_, so the list has to exist before anything is followed.
    follow(&ShopAdventureLayer::refreshUI, NOTI_ADVENTURESHOP, NOTI_GOLD, NOTI_DIAMOND);
    keeper_.say("enterShop");
}

void ShopAdventureLayer::refreshUI() {
    levels_ = shopData->getAdventureShopData();
    setShown("noBundles", levels_.empty());
    list_->reloadInPlace();
}

void ShopAdventureLayer::fill(int level, Panel& cell) {
    cell.setText("level", "LV." + std::to_string(level));
    fillRewards(cell, readItems(shopData->getGoodsConf(level)));

    const Price full = readPrice(shopData->getShopConf(level)["originalPrice"]), price = presentPrice(level);
    // An old price of 0 hides its whole layer.
    cell.setShown("originalLayer", full.amount > 0);
    cell.setImage("originalIcon", full.currency->priceIcon);
    showOldPrice(cell, full.amount);
    cell.setImage("presentIcon", price.currency->priceIcon);
    cell.setText("presentPrice", price.amount);
    cell.setColor("presentPrice", priceColor(price.currency->balance() >= price.amount));

    cell.owner.node("buyItem")->setName("buy" + std::to_string(level));
    cell.onTap("buyItem", [this, level] { buyItemHandler(level); });
    cell.follow([this, level, &cell] { showTime(level, cell); }, NOTI_TIMER);
}

void ShopAdventureLayer::showTime(int level, Panel& cell) {
    const std::int64_t left = shopData->getAdventureShopTimer(level);
    cell.setText("time", DateUtil::second2hms(left));
    // While time is left, a tick only rewrites the text. At 0 the keeper says so and the levels
    // are fetched again.
    if (left > 0) return;
    keeper_.say("timeOut");
    // Not while the list is being filled.
    after(0, [this] { refreshUI(); });
}

void ShopAdventureLayer::buyItemHandler(int level) {
    const Price price = presentPrice(level);
    // Only a lack of diamonds is caught here. With another currency the dialog opens in any case,
    // and its last callback leads to the recharge screen.
    if (price.currency->id == "diamond" && price.currency->balance() < price.amount) return showAddDiamondTip();
    const auto buy = [this, level] {
        dispatcher.doAction(request::ADVENTURESHOP_BUY_SHOP, {level},
                            bind([this](const Value& reply) { boughtHandler(reply); }));
    };
    add<CostTipDialog>(LocalizedString("shop.buyAdventureShopTitle"), price.amount, price.currency->id, buy,
                       [] { openScreen(Screen::Recharge); });
}

void ShopAdventureLayer::boughtHandler(const Value& reply) {
    const Value bundles = reply["info"]["adventureShop"], gained = bundles["gainawards"];
    // Without "shops" in the reply, ShopData changes its own data and the notification makes
    // refreshUI draw the list again.
    if (!bundles.has("shops")) {
        shopData->changeShopAdventureData();
        notifications.post(NOTI_ADVENTURESHOP);
    }
    keeper_.say("buy");
    showGains(LocalizedString("equip.giftBagGainTitle"), gained);
}
