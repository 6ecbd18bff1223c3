#include "app/scenes/VipScene/VipMainLayer.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/data/TaskData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/VipScene/Recharge.h"
#include "app/scenes/VipScene/VaskRechargeLayer.h"
#include "app/ui/Column.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Lists.h"
#include "app/ui/Skeletons.h"
#include "app/util/Common.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/PlatformUtil.h"
#include "app/util/TextStyles.h"

namespace {

constexpr int columns = 2;
constexpr Size cellSize{352, 125};
constexpr double lockSeconds = 1, secondsUntilQuestion = 0.3;

std::string badgeOf(const CashProduct& product) {
    const Value times = product.config[cashShopData->isFirstCharge(product.key) ? "firstSendMul" : "sendMul"];
    return times ? formatText("recharge_%dtimes.png", times) : "recharge_recommended.png";
}

std::string describe(const CashProduct& product) {
    if (product.type() == CashProduct::MonthCard) return describeMonthCard(product);
    const double usual = product.config["sendAmount"].number(), first = product.config["sendAmountForFirst"].number();
    const bool isFirst = cashShopData->isFirstCharge(product.key);
    const double bonus = isFirst ? first : usual;
    if (bonus == 0) return {};
    return LocalizedString(isFirst && first > usual ? "vip.oncePresent" : "vip.present", bonus);
}

}  // namespace

VipMainLayer::VipMainLayer(View view)
    : Window("VipMainLayer"),
      view_(view),
      hasMyCard_(PLATFORM.find("_QZ_") != PLATFORM.npos && PlayerData::getPayInfo()["mycard"].text() == "visible") {
    playOver(owner.node("privilegeItem"), "rechargeEffect2", 1.25f);
    onTap("privilegeItem", &VipMainLayer::privilegeItemHandler);
    onTap("lastLevelItem", [this] { turnTo(page_ - 1); });
    onTap("nextLevelItem", [this] { turnTo(page_ + 1); });
    observe(NOTI_VIPSCORE, [this](const LevelChange&) { refreshUI(); });
    observe(NOTI_CHARHE, &VipMainLayer::refreshUI);
    observe(NOTI_TASK, &VipMainLayer::refreshUI);
    observe(NOTI_PAY_SUCCESS, [this](const PaySuccess&) { payed(); });
    observe(NOTI_PAY_FAILED, [](const PayFailure&) { co::showTipText(LocalizedString("vip.chargeUnSucc")); });
    page_ = std::max(1, playerData->getVipLevel());
    refreshUI();
}

void VipMainLayer::refreshUI() {
    showVipHeader(owner);
    setText("privilegeLabel", LocalizedString(view_ == Products ? "vip.vipRights" : "vip.recharge"));
    setShown("privilegePage", view_ == Privileges);
    view_ == Products ? showProducts() : showPrivileges();
}

void VipMainLayer::privilegeItemHandler() {
    if (view_ == Privileges && hasPublishersShop()) {
        openTreasury();
        return remove();
    }
    view_ = view_ == Products ? Privileges : Products;
    page_ = std::max(1, playerData->getVipLevel());
    if (list_) list_->remove();
    list_ = nullptr;
    refreshUI();
}

// --- privileges

void VipMainLayer::turnTo(int vipLevel) {
    page_ = vipLevel;
    refreshUI();
}

void VipMainLayer::showPrivileges() {
    setText("vipLevelLabel", std::to_string(page_));
    setText("lastLevelLabel", std::to_string(page_ - 1));
    setText("nextLevelLabel", std::to_string(page_ + 1));
    setShown("lastLevelItem", page_ > 1);
    setShown("nextLevelItem", page_ < getMaxVipLevel());

    Node* place = owner.node("despRect");
    const auto texts = std::make_shared<Column>(place->contentSize().width);
    const Value row = config("vip_desp")[std::to_string(page_)];
    for (std::size_t i = 1; i <= row.size(); ++i) {
        const Value text = row["desp" + std::to_string(i)];
        if (text.isText() && text.text() != "noDesp") texts->putText(text.text(), plainText(22), ink);
    }
    if (privileges_) privileges_->remove();
    privileges_ = showColumn(place, texts);
}

// --- products

void VipMainLayer::showProducts() {
    products_ = cashShopData->getCashShopData();
    if (list_) return list_->reloadInPlace();
    const auto count = [this] { return static_cast<int>(products_.size()) + (hasMyCard_ ? 1 : 0); };
    list_ = showList(owner.node("tableViewRect"),
                     gridSource(columns, cellSize, count, [this](int index, Node& place) { fillCell(index, place); }));
}

void VipMainLayer::fillCell(int index, Node& place) {
    Layout cell = readLayout("ChargeTableCell");
    const auto setText = [&](const char* label, const std::string& text) {
        cell.owner.get<Label>(label)->setText(text);
    };
    cell.root->setAnchor({0.5f, 0.5f});
    cell.root->setPosition(cellSize.width / 2, cellSize.height / 2);
    place.addChild(cell.root);
    const int number = index - (hasMyCard_ ? 1 : 0);
    if (number < 0) {
        cell.owner.get<Sprite>("chargeIcon")->setImage("recharge_mycard.png");
        setText("chargeName", LocalizedString("vip.myCard"));
        setText("taskDesp", LocalizedString("vip.myCardDesp"));
        registerCellTouchedWithScaleEvent(cell.root.get(), [this](Vec2) {
            if (locked_.isRunning()) return;
            locked_ = after(lockSeconds, [] {});
            openMyCard();
        });
        return;
    }
    const CashProduct product = products_[static_cast<std::size_t>(number)];
    if (const std::string icon = product.config["icon"].text(); !icon.empty())
        cell.owner.get<Sprite>("chargeIcon")->setImage(icon + ".png");
    setText("chargeName", product.config["name"].text());
    setText("taskDesp", describe(product));
    setText("payNumLabel", product.config["priceShow"].text());
    auto* badge = cell.owner.get<Sprite>("recommendIcon");
    badge->setVisible(cashShopData->isRecommended(product));
    if (badge->isVisible()) badge->setImage(badgeOf(product));
    cell.root->setName("product" + product.key);
    registerCellTouchedWithScaleEvent(cell.root.get(), [this, product](Vec2) { tap(product); });
}

void VipMainLayer::tap(const CashProduct& product) {
    if (product.type() != CashProduct::MonthCard) return buy(product);
    if (!isMonthCardFresh()) return offerMonthCard(product);
    co::showTipText(taskData->getIsHadBuyMonthCard(product.key) ? LocalizedString("vip.lessThreeDaysBuy")
                                                                : describeMonthCard(product));
}

// There may be a better one.
void VipMainLayer::offerMonthCard(const CashProduct& card) {
    const std::optional<CashProduct> better = cashShopData->getRecommendedYueKa(card.config["price"].number());
    if (locked_.isRunning() || !better) return buy(card);
    const auto worth = [days = better->config["effectDays"].number()](const CashProduct& each) {
        return each.config["dayAward"].number() * days + each.config["baseAmount"].number();
    };
    co::newConfirmDialog(LocalizedString("vip.buyRecommendInfo", better->config["name"], worth(*better) - worth(card)),
                         bind([this, card] { buy(card); }), bind([this, better] { buy(*better); }),
                         {.close = true,
                          .confirmText = LocalizedString("vip.continueBuy"),
                          .cancelText = LocalizedString("vip.buyRecommendationsCard"),
                          .cancelNormalImg = "darkBlue_button.png",
                          .cancelPressedImg = "darkBlue_button_pressed.png"});
}

void VipMainLayer::buy(const CashProduct& product) {
    if (locked_.isRunning()) return;
    locked_ = after(lockSeconds, [] {});
    buyProduct(product, bind([this] { payed(); }), bind([] { co::showTipText(LocalizedString("vip.chargeUnSucc")); }));
}

// The server hears of it from the publisher, which may take a while.
void VipMainLayer::payed() {
    after(secondsUntilQuestion, [] {
        co::newConfirmDialog(LocalizedString("pay.notgetdiamond"),
                             [] { dispatcher.doAction(request::PLAYER_FLUSHDATA); });
    });
}

Node* openTreasury() {
    if (hasPublishersShop()) return openWindow<VaskRechargeLayer>();
    return openWindow<VipMainLayer>(VipMainLayer::Products);
}
