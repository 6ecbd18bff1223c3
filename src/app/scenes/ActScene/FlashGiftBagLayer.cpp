/*
 * Lists the bundles of one sale event and sells them. The text of the row number is the key both
 * of a bundle in the settings and of its purchase record in the state, so the two have to stay in
 * step. Drawing decides whether a row can still be bought; a tap then leads either to a
 * confirmation and the request, or to a tip with the reason for the refusal.
 */
#include "app/scenes/ActScene/FlashGiftBagLayer.h"

#include "app/ui/ClaimButton.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/OldPrice.h"
#include "app/util/Localizable.h"

namespace {

// The numbers are those of the data, which limitOf casts unchecked. Unlimited doubles as the
// fallback for a bundle without a type.
enum Limit { Unlimited = -1, InAll = 1, EachDay = 2 };

Limit limitOf(const Value& bag) { return static_cast<Limit>(bag["limit"]["type"].whole(Unlimited)); }
bool isForDiamonds(const Value& bag) { return bag["price"]["type"].sameId(1); }

}  // namespace

FlashGiftBagLayer::FlashGiftBagLayer(const std::string& key)
    : ActivityPage("ActivityFlashGiftBagLayer", key, request::ACTIVITY_TIMEGIFT_GET_MAININFO, {key}) {}

void FlashGiftBagLayer::refreshUI() {
    showRewardRows(
        "ActFlashGiftBagTableCell", [this] { return static_cast<int>(settings()["awards"].size()); }, {},
        [this](int row, Panel& cell) { fill(row, cell); });
}

// Nothing is written down before the first purchase.
int FlashGiftBagLayer::timesLeft(int row) const {
    const Value record = state()["record"][std::to_string(row)];
    // Both hold what is left, not what was bought: with a limit of 3 and no record this gives 3,
    // and a record of 2 gives 2.
    return (record ? record : bag(row)["limit"])["times"].whole();
}

void FlashGiftBagLayer::fill(int row, Panel& cell) {
    const Value shown = bag(row), price = shown["price"];
    const Limit limit = limitOf(shown);
    cell.setText("bagName", shown["name"].text());
    if (limit == InAll || limit == EachDay)
        cell.setText("canBuyTimesLabel", LocalizedString(limit == InAll ? "act.timesCanBuy" : "act.todayCanBuy") +
                                             formatText(" %d / %d ", timesLeft(row), shown["limit"]["times"].whole()) +
                                             LocalizedString("act.times"));
    fillRewards(cell, readItems(shown["items"]));
    for (const char* icon : {"originalPriceIcon", "presentPriceIcon"})
        cell.setImage(icon, isForDiamonds(shown) ? "rmbicon.png" : "goldicon_small.png");
    showOldPrice(cell, price["valOld"].number());
    cell.setText("presentPrice", price["valNew"].number());
    // The limit is tested first because an unlimited bundle has no count worth reading; a count of
    // 0 must not close it.
    const bool isOnSale = limit == Unlimited || timesLeft(row) > 0;
    showClaim(cell, "buyItem", isOnSale ? Claim::Ready : Claim::Later,
              [this, row, isOnSale] { isOnSale ? buyTimeGiftBag(row) : refuse(row); });
}

void FlashGiftBagLayer::refuse(int row) const {
    // The order matters: a limit for the whole event does not come back tomorrow, and a daily one
    // does not either on the last day.
    const char* reason = limitOf(bag(row)) == InAll ? "act.noHaveActivityBuyTimes"
                         : isLastDay()              ? "act.noHaveBuyTimesToday"
                                                    : "act.tomorrowBuy";
    co::showTipText(LocalizedString(reason));
}

void FlashGiftBagLayer::buyTimeGiftBag(int row) {
    const Value wanted = bag(row);
    const std::string currency = LocalizedString(isForDiamonds(wanted) ? "public.diamond" : "public.gold");
    // The request goes out from the dialog's callback, so nothing is bought by the first tap
    // alone.
    co::newConfirmDialog(LocalizedString("act.buyTimeGiftBag", wanted["name"].text(),
                                         formatNumWithComma(wanted["price"]["valNew"].number()), currency),
                         bind([this, row] { claimRow(request::ACTIVITY_TIMEGIFT_BUY_GIFTBAG, row); }));
}
