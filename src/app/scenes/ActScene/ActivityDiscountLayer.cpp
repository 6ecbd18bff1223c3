/*
 * Shows a card for each shop on sale and leads to that shop, or tells why the player cannot go
 * there yet. The table of shops fixes which are known and in which order they stand; the event's
 * settings say which are on sale. Each card counts down by its own timer, and the first to find
 * its sale not running asks the server for all of them. isAsking_ holds the others back until the
 * answer brings refreshUI.
 */
#include "app/scenes/ActScene/ActivityDiscountLayer.h"

#include "app/data/LevelGuideData.h"
#include "app/data/PlayerData.h"
#include "app/data/ShopData.h"
#include "app/data/VipData.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"

namespace {

// keeper names the node of the card to be shown for this shop, and go runs on a tap of the card's
// button.
struct DiscountedShop {
    const char *key, *name, *keeper;
    void (*go)();
};

// Used while the shop is not on display: a player who may summon it is told so, others learn the
// level they need. A missing level reads as 0.
void tipSummon(const char* canSummon, const char* openLevel, bool isAllowed, VipLevel level) {
    co::showTipText(isAllowed ? LocalizedString(canSummon) : LocalizedString(openLevel, level.value_or(0)));
}

void goToGoblin() {
    if (shopData->isShopBDisplay()) return (void)openScreen(Screen::Shop, "B");
    tipSummon("act.permanentSummonShopB", "act.shopBOpenLv", canSummonShopB({}), getCanSummonShopB());
}

void goToNightMerchant() {
    if (shopData->isShopCDisplay()) return (void)openScreen(Screen::Shop, "C");
    tipSummon("act.permanentSummonShopC", "act.shopCOpenLv", canSummonShopC({}), getCanSummonShopC());
}

// The arena asks for a name first.
void goToArenaShop() {
    if (!isFuncOpen(ARENA)) return (void)co::showTipText(LocalizedString("act.PVPLock"));
    playerData->getName().empty() ? openScreen(Screen::Arena) : openScreen(Screen::Shop, "P");
}

void goToCrusadeShop() {
    if (!isFuncOpen(FLAMINGBATTLE)) return (void)co::showTipText(LocalizedString("act.PVPTower"));
    openScreen(Screen::Shop, "T");
}

constexpr DiscountedShop shops[] = {
    {"shopB", "act.shopB", "headB", goToGoblin},
    {"shopC", "act.shopC", "headC", goToNightMerchant},
    {"shopPVP", "act.shopPVP", "headPVP", goToArenaShop},
    {"shopTower", "act.shopTower", "headTB", goToCrusadeShop},
    {"shopRaid", "act.shopRaid", "headRaid", [] { co::showTipText(LocalizedString("act.shopLock")); }},
};

bool isOn(const Value& sale) {
    // The end is not part of the sale: one from 100 to 200 is on at 199 and over at 200, so the
    // time left is at least 1 while it is on.
    return sale["openTime"].integer() <= globle->loginTime && globle->loginTime < sale["endTime"].integer();
}

}  // namespace

ActivityDiscountLayer::ActivityDiscountLayer()
    : ActivityPage("ActivityDiscountLayer", "shopDiscount", request::ACTIVITY_DISCOUNT_GET_MAININFO) {}

void ActivityDiscountLayer::refreshUI() {
    // Lets the cards ask again once new settings are drawn.
    isAsking_ = false;
    // The pointers lead into the constant table, so the callbacks can keep them after this method
    // ends.
    std::vector<const DiscountedShop*> shown;
    for (const DiscountedShop& shop : shops)
        if (settings()["shops"].has(shop.key)) shown.push_back(&shop);
    showCells(
        owner.node("tableViewRect"), "ActDiscountTableCell", [shown] { return static_cast<int>(shown.size()); },
        [this, shown](int index, Panel& card) {
            const DiscountedShop& shop = *shown[static_cast<std::size_t>(index)];
            card.setText("shopName", LocalizedString(shop.name));
            card.setShown(shop.keeper, true);
            card.onTap("gotoButton", shop.go, 0.3);
            fill(settings()["shops"][shop.key], card);
        },
        TableView::Direction::Horizontal);
}

void ActivityDiscountLayer::fill(const Value& sale, Panel& card) {
    card.put("countPos", createDiscountBadge(sale["discount"].number()));
    // A sale that is not on waits for the timer. Asking right here would let each answer lead to
    // the next question without a pause, as refreshUI has just cleared isAsking_.
    if (isOn(sale)) showTime(sale, card);
    card.every(1, [this, sale, &card] { showTime(sale, card); });
}

void ActivityDiscountLayer::showTime(const Value& sale, Panel& card) {
    if (!isOn(sale)) {
        // std::exchange returns the old value while setting the flag: the first card gets false
        // and asks, the others get true and do nothing.
        if (!std::exchange(isAsking_, true)) ask();
        return;
    }
    card.setText("timeLabel", DateUtil::second2hms(sale["endTime"].integer() - globle->loginTime));
}
