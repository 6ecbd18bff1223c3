#include "app/scenes/ShopScene/ShopAdventureLayer.h"

#include "app/data/Currency.h"
#include "app/data/ShopData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/MainScene/PopMenuLayer.h"
#include "app/scenes/MainScene/TittleMenuLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Common.h"
#include "app/util/DateUtil.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

constexpr Size cellSize{664, 142};
constexpr Color affordable{255, 216, 74}, tooDear{255, 110, 90};

struct Price {
    const Currency* currency;
    double amount = 0;
};

// In gold when both are named; without any it is free.
Price readPrice(const Value& price) {
    const char* currency = price.has("gold") ? "gold" : "diamond";
    return {findCurrency(currency), price[currency].number()};
}

Price presentPrice(int level) { return readPrice(shopData->getShopConf(level)["presentPrice"]); }

}  // namespace

ShopAdventureLayer::ShopAdventureLayer()
    : Window("ShopAdventureLayer"), keeper_(owner, "adventureShop_talk", [this] { keeper_.say("touchHead"); }) {
    add<TittleMenuLayer>();
    add<PopMenuLayer>(true, false);
    TableView::Source source;
    source.count = [this] { return static_cast<int>(levels_.size()); };
    source.sizeOf = [](int) { return cellSize; };
    source.fill = [this](int index, Node& place) { fill(levels_[static_cast<std::size_t>(index)], place); };
    list_ = showList(owner.node("tableViewRect"), std::move(source));
    refreshUI();
    keeper_.say("enterShop");
}

void ShopAdventureLayer::refreshUI() {
    levels_ = shopData->getAdventureShopData();
    setShown("noBundles", levels_.empty());
    list_->reload();
}

void ShopAdventureLayer::fill(int level, Node& place) {
    Layout cell = readLayout("ShopAdventureTableCell");
    const Owner& owner = cell.owner;
    cell.root->setPosition(0, 0);
    place.addChild(cell.root);
    owner.get<Label>("level")->setText("LV." + std::to_string(level));

    int slot = 0;
    for (const Value& good : shopData->getGoodsConf(level).rows()) {
        Node* marked = owner.node("itemIcon" + std::to_string(++slot));
        if (!marked) break;
        const std::string id = good["good"].text();
        Node* icon = replaceNode(marked, createItemIcon(id));
        showAmount(*icon, good["amount"].number());
        registerItemTip(icon, id);
    }

    const Price full = readPrice(shopData->getShopConf(level)["originalPrice"]), price = presentPrice(level);
    owner.node("originalLayer")->setVisible(full.amount > 0);
    owner.get<Sprite>("originalIcon")->setImage(full.currency->priceIcon);
    owner.get<Label>("originalPrice")->setText(full.amount);
    owner.get<Sprite>("presentIcon")->setImage(price.currency->priceIcon);
    auto* amount = owner.get<Label>("presentPrice");
    amount->setText(price.amount);
    amount->setColor(price.currency->balance() < price.amount ? tooDear : affordable);

    Node* buy = owner.node("buyItem");
    buy->setName("buy" + std::to_string(level));
    registerMenuItemClickEvent(owner.get<Button>("buyItem"), [this, level] { buyItemHandler(level); });
    auto* time = owner.get<Label>("time");
    showTime(level, *time);
    time->every(1, [this, level, time] { showTime(level, *time); });
}

void ShopAdventureLayer::showTime(int level, Label& label) {
    const std::int64_t left = shopData->getAdventureShopTimer(level);
    label.setText(DateUtil::second2hms(left));
    if (left > 0) return;
    keeper_.say("timeOut");
    // Not while the list is being filled.
    after(0, [this] { refreshUI(); });
}

void ShopAdventureLayer::buyItemHandler(int level) {
    const Price price = presentPrice(level);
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
    if (!bundles.has("shops")) {
        shopData->changeShopAdventureData();
        notifications.post(NOTI_ADVENTURESHOP);
    }
    keeper_.say("buy");
    showGains(LocalizedString("equip.giftBagGainTitle"), gained);
    refreshUI();
}
