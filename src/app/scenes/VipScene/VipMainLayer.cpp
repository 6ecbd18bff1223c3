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
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/PlatformUtil.h"
#include "app/util/TextStyles.h"

namespace {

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
      hasMyCard_(isChannel("_QZ_") && PlayerData::getPayInfo()["mycard"].text() == "visible") {
    playOver(owner.node("privilegeItem"), "rechargeEffect2", 1.25f);
    onTap("privilegeItem", &VipMainLayer::privilegeItemHandler);
    onTap("lastLevelItem", [this] { turnTo(page_ - 1); });
    onTap("nextLevelItem", [this] { turnTo(page_ + 1); });
    observe(NOTI_PAY_SUCCESS, [this](const PaySuccess&) { payed(); });
    observe(NOTI_PAY_FAILED, [](const PayFailure&) { co::showTipText(LocalizedString("vip.chargeUnSucc")); });
    page_ = std::max(1, playerData->getVipLevel());
    follow(&VipMainLayer::refreshUI, NOTI_VIPSCORE, NOTI_CHARHE, NOTI_TASK);
}

void VipMainLayer::refreshUI() {
    showVipHeader(*this);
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
        if (!text.isText() || text.text() == "noDesp") continue;
        const auto line = std::make_shared<Panel>("VipPrivilege");
        line->setText("text", text.text());
        texts->put(line);
    }
    showColumn(place, texts);
}

// --- products

void VipMainLayer::showProducts() {
    products_ = cashShopData->getCashShopData();
    if (list_) return list_->reloadInPlace();
    const auto count = [this] { return static_cast<int>(products_.size()) + (hasMyCard_ ? 1 : 0); };
    list_ = showCells(owner.node("tableViewRect"), "ChargeTableCell", count, [this](int index, Panel& cell) {
        const int number = index - (hasMyCard_ ? 1 : 0);
        number < 0 ? fillMyCard(cell) : fillProduct(products_[static_cast<std::size_t>(number)], cell);
    });
}

void VipMainLayer::fillMyCard(Panel& cell) {
    cell.setImage("chargeIcon", "recharge_mycard.png");
    cell.setText("chargeName", LocalizedString("vip.myCard"));
    cell.setText("taskDesp", LocalizedString("vip.myCardDesp"));
    cell.setShown("price", false);
    cell.onTap([this] {
        if (locked_.isRunning()) return;
        locked_ = after(lockSeconds, [] {});
        openMyCard();
    });
}

void VipMainLayer::fillProduct(const CashProduct& product, Panel& cell) {
    cell.setName("product" + product.key);
    if (const std::string icon = product.config["icon"].text(); !icon.empty())
        cell.setImage("chargeIcon", icon + ".png");
    cell.setText("chargeName", product.config["name"].text());
    cell.setText("taskDesp", describe(product));
    cell.setText("payNumLabel", product.config["priceShow"].text());
    cell.setShown("recommendIcon", cashShopData->isRecommended(product));
    if (cashShopData->isRecommended(product)) cell.setImage("recommendIcon", badgeOf(product));
    cell.onTap([this, product] { tap(product); });
}

void VipMainLayer::tap(const CashProduct& product) {
    if (product.type() != CashProduct::MonthCard) return buy(product);
    if (!taskData->isMonthCardFresh()) return offerMonthCard(product);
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
