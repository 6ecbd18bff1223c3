/*
 * Fills one card of a shop's shelf from the goods' data, and tells whether the player's balance
 * covers their price, which also decides the colour of that price.
 */
#include "app/scenes/ShopScene/ShopCard.h"

#include "app/data/Currency.h"
#include "app/data/ItemData.h"
#include "app/data/ShopKinds.h"
#include "app/ui/Icons.h"
#include "app/util/Display.h"
#include "app/util/TextStyles.h"
#include "scene/Label.h"

bool canPay(const Value& goods) {
    const Currency* currency = findCurrency(currencyOf(goods));
    // A balance equal to the price is enough: 100 pays for 100.
    return !currency || currency->balance() >= payPrice(goods);
}

void fillShopCard(const Value& goods, std::string_view ground, Panel& card) {
    const std::string id = goods["items"].text(), amount = goods["amount"].text();
    const std::string_view currency = currencyOf(goods);
    card.setImage("contentBg", currency == "goldTOR" ? "crusade_cell_bg.png" : ground);
    card.put("itemIcon", createItemIcon(id));
    card.setText("itemName", getItemName(id) + " " + countText(goods["amount"].number()));
    card.setText("itemNum", amount);
    card.setShown("itemNum", goods["amount"].number() > 1);
    card.setShown("soldOutTag", goods["status"].number() == 1);

    // For a currency that is not known the icon stays as it is, while the price is still written.
    if (const Currency* known = findCurrency(currency)) card.setImage("costIcon", known->priceIcon);
    card.setText("cost", payPrice(goods));
    if (!canPay(goods)) card.setColor("cost", priceColor(false));
    const bool isReduced = discountOf(goods) != noDiscount;
    card.setShown("discountBg", isReduced);
    // Goods at full price carry noDiscount; they get no badge, and its background is hidden.
    if (isReduced) card.put("discountPos", createDiscountBadge(discountOf(goods)));
}
