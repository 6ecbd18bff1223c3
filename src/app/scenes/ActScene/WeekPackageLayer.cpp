/*
 * Lists the weekly bags with their old and present prices and sells them for diamonds. The bags
 * come from configuration, and the record in the event's state tells which are bought. refreshUI
 * draws a row through fill, whose button leads to buy; buy checks level and diamonds, asks for
 * confirmation and then sends the claim.
 */
#include "app/scenes/ActScene/WeekPackageLayer.h"

#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/scenes/Screens.h"
#include "app/ui/ClaimButton.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/OldPrice.h"
#include "app/util/Localizable.h"

namespace {

Value bagOf(int vipLevel) { return config("vipBag_weekBag").at(static_cast<std::size_t>(vipLevel)); }
double priceOf(int vipLevel) { return bagOf(vipLevel)["presentPrice"]["diamond"].number(); }

}  // namespace

WeekPackageLayer::WeekPackageLayer()
    : ActivityPage("ActivityWeekPackageLayer", "vipWeekBag", request::ACTIVITY_VIPWEEKBAG_GET_MAININFO) {}

void WeekPackageLayer::refreshUI() {
    if (Node* level = put("vipLevel", createNumberText(std::to_string(playerData->getVipLevel()), "golden")))
        level->setAnchor({0, 0.5f});
    // Rows count from 1 but VIP levels from 0, so the first row is the bag of VIP 0.
    showRewardRows(
        "ActWeekPackageTableCell", [] { return static_cast<int>(config("vipBag_weekBag").size()); }, 1,
        [this](int row, Panel& cell) { fill(row - 1, cell); });
}

void WeekPackageLayer::fill(int vipLevel, Panel& cell) {
    const Value bag = bagOf(vipLevel);
    cell.setText("level", formatText("VIP %d", vipLevel));
    fillRewards(cell, readItems(bag["reward"]));
    showOldPrice(cell, bag["originalPrice"]["diamond"].number());
    cell.setText("presentPrice", priceOf(vipLevel));
    // An entry is enough, whatever it holds. A bag the player cannot afford is Ready too, and buy
    // explains what is missing.
    const bool isBought = state()["record"].has(std::to_string(vipLevel));
    showClaim(cell, "buyItem", isBought ? Claim::Done : Claim::Ready, [this, vipLevel] { buy(vipLevel); });
}

void WeekPackageLayer::buy(int vipLevel) {
    // The level is checked before the price, so whoever lacks both hears of the level. Having
    // exactly the price is enough.
    const char* missing = playerData->getVipLevel() < vipLevel           ? "act.weekPackage.vipNotEnough"
                          : playerData->getDiamond() < priceOf(vipLevel) ? "act.weekPackage.diamondNotEnough"
                                                                         : nullptr;
    if (missing) {
        co::newConfirmDialog(LocalizedString(missing), [] { openScreen(Screen::Recharge); }, {},
                             {.confirmText = LocalizedString("firstCharge.toCharge")});
        return;
    }
    co::newConfirmDialog(LocalizedString("act.weekPackage.buyBag", vipLevel),
                         bind([this, vipLevel] { claim(request::ACTIVITY_VIPWEEKBAG_GET_AWARDS, {vipLevel}); }));
}
