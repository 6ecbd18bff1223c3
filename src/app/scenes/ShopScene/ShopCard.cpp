#include "app/scenes/ShopScene/ShopCard.h"

#include "app/data/Currency.h"
#include "app/data/ItemData.h"
#include "app/data/ShopKinds.h"
#include "app/ui/Icons.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "scene/Label.h"
#include "scene/Layout.h"

namespace {

constexpr Color tooDear{255, 110, 90};
// No line breaks within it.
constexpr const char* amountBehindName = " x\u00a0";

}  // namespace

bool canPay(const Value& goods) {
    const Currency* currency = findCurrency(currencyOf(goods));
    return !currency || currency->balance() >= payPrice(goods);
}

std::shared_ptr<Node> createShopCard(const Value& goods, std::string_view ground) {
    Layout card = readLayout("ShopTableViewCell");
    const Owner& owner = card.owner;
    const std::string id = goods["items"].text(), amount = goods["amount"].text();
    const std::string_view currency = currencyOf(goods);
    owner.get<NineSlice>("contentBg")->setImage(currency == "goldTOR" ? "crusade_cell_bg.png" : ground);
    replaceNode(owner.node("itemIcon"), createItemIcon(id));
    owner.get<Label>("itemName")->setText(getItemName(id) + amountBehindName + amount);
    Label* number = owner.get<Label>("itemNum");
    number->setText(amount);
    number->setVisible(goods["amount"].number() > 1);
    owner.node("soldOutTag")->setVisible(goods["status"].number() == 1);

    if (const Currency* known = findCurrency(currency)) owner.get<Sprite>("costIcon")->setImage(known->priceIcon);
    Label* price = owner.get<Label>("cost");
    price->setText(payPrice(goods));
    if (!canPay(goods)) price->setColor(tooDear);
    const bool isReduced = discountOf(goods) != noDiscount;
    owner.node("discountBg")->setVisible(isReduced);
    if (isReduced) replaceNode(owner.node("discountPos"), createDiscountBadge(discountOf(goods)));
    return card.root;
}
