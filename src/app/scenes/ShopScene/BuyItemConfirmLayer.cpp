/*
 * Shows one offer with its price and, on a tap, checks what can be known here and sends the
 * purchase. The window does not close on the tap but when BUY_GOODS_SUCCESS arrives, so it stays
 * open after a refusal. The price is drawn again when the gold changes.
 */
#include "app/scenes/ShopScene/BuyItemConfirmLayer.h"

#include "app/data/ActivityData.h"
#include "app/data/Currency.h"
#include "app/data/ItemData.h"
#include "app/data/ShopKinds.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/ShopScene/ShopCard.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/ui/OldPrice.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

// Equipment is described by what it gives, each in a line; its story follows where no discount is to be told.
void showItem(Panel& panel, std::string_view id, bool hasStory) {
    panel.put("itemIcon", createItemIcon(id));
    panel.setText("itemName", getItemName(id));
    panel.setText("ownedNum", getItemNum(id));
    panel.setText("desp", getItemDesp(id) + (hasStory && isItemEquip(id) ? getItemConfById(id)["desp"].text() : ""));
}

}  // namespace

// Three outcomes: an empty list for a currency without a wheel, a list with the uid for a luck
// currency, and nullopt when the wheel has no uid. "goldLuck" looks under "goldWheel". On nullopt
// the tip is already shown and the caller just stops.
std::optional<Value> wheelParameter(std::string_view currency) {
    const char* wheel = currency == "diamondLuck" ? "diamondWheel" : currency == "goldLuck" ? "goldWheel" : nullptr;
    if (!wheel) return Value::list();
    const Value uid = activityData->getData(wheel)["config"]["uid"];
    if (uid) return Value::list({uid});
    tipNotOpen();
    return {};
}

BuyItemConfirmLayer::BuyItemConfirmLayer(const Value& goods, int slot, HttpAction buyAction)
    : Window("BuyItemConfirmLayer"), goods_(goods), slot_(slot), buyAction_(buyAction) {
    showItem(*this, goods["items"].text(), !goods.has("discount"));
    setText("itemNum", goods["amount"].text());
    // Rounded up to a whole number: 99.5 is shown as 100.
    showOldPrice(*this, std::ceil(goods["price"].number()));
    setShown("originalLayer", discountOf(goods) != noDiscount);
    // For a currency that is not found, the icons of the layout stay.
    if (const Currency* currency = findCurrency(currencyOf(goods)))
        for (const char* icon : {"costIcon", "originalIcon"}) setImage(icon, currency->priceIcon);
    showPrice();

    closeOnTapOutside();
    onTap("buyItem", &BuyItemConfirmLayer::buyItemHandler);
    observe(NOTI_GOLD, [this](const GoldChange&) { showPrice(); });
    observe(BUY_GOODS_SUCCESS, [this](const Value&) {
        playEffect(AudioFileTable::common_coin_change);
        close();
    });
}

void BuyItemConfirmLayer::showPrice() {
    setText("cost", payPrice(goods_));
    setColor("cost", priceColor(canPay(goods_)));
}

void BuyItemConfirmLayer::buyItemHandler() {
    const std::string_view currency = currencyOf(goods_);
    // The one currency whose shortage is told here, and it closes the window; with others the
    // request is sent all the same.
    if (currency == "goldTOR" && !canPay(goods_)) {
        co::showTipText(LocalizedString("crusade.shopCannotBuy"));
        return close();
    }
    // One try each time the window opens: whoever was refused looks at the price again.
    owner.get<Button>("buyItem")->setEnabled(false);
    const std::string id = goods_["items"].text();
    const std::optional<int> most = getItemNumLimit(id);
    // With a limit of 99 and 95 owned, an amount of 4 still fits and 5 does not. An item without a
    // limit skips the test.
    if (most && getItemNum(id) + goods_["amount"].number() > *most)
        return (void)co::showTipText(LocalizedString("shop.notEnoughSpace"));
    const std::optional<Value> wheel = wheelParameter(currency);
    if (!wheel) return;
    // The slot comes first and the uid, if any, after it: slot 3 with uid 7 sends [3, 7], without
    // a wheel [3].
    Value parameters = Value::list({slot_});
    wheel->eachItem([&](const Value& uid) { parameters.append(uid); });
    dispatcher.doAction(buyAction_, parameters, BUY_GOODS_SUCCESS, BUY_GOODS_REFUSED);
}

// Uses the layout of the purchase with the parts about price and amount hidden. The button gets
// another caption and merely closes; the story is shown, as there is no discount to tell.
AdventureItemConfirmLayer::AdventureItemConfirmLayer(std::string_view itemId) : Window("BuyItemConfirmLayer") {
    showItem(*this, itemId, true);
    for (const char* ofSale : {"ribbon", "amountLayer", "originalLayer", "costLayer"}) setShown(ofSale, false);
    setText("craftLabel", LocalizedString("shop.ok"));
    closeOnTapOutside();
    onTap("buyItem", [this] { close(); });
}
