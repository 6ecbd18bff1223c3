/*
 * Sells a fund for diamonds and pays it back by level. refreshUI shows the terms from the config
 * and a row for each paying level; fill works out from the purchase, the claims and the player's
 * level what the row's button does. Buying and claiming both end in redraw, so the rows follow the
 * new state. Rows count from 1 and are turned into levels by levelOf.
 */
#include "app/scenes/ActScene/ActivityGrowthFundLayer.h"

#include <algorithm>
#include <cstdlib>

#include "app/data/CashShopData.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/scenes/Screens.h"
#include "app/ui/ClaimButton.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/util/AudioFile.h"
#include "app/util/Localizable.h"

namespace {

double priceOfFund() { return config("growthFund_else")["prise"]["set"]["diamond"].number(); }

// The levels that pay, from the lowest on.
std::vector<int> levelsOfFund() {
    // The keys are texts, among which 10 would stand before 9, so they are sorted as numbers.
    std::vector<int> levels;
    for (const auto& [level, row] : config("growthFund_reward").entries()) levels.push_back(std::atoi(level.c_str()));
    std::sort(levels.begin(), levels.end());
    return levels;
}

// Row 1 is the lowest level. The row is not checked, so it must lie between 1 and the number of
// levels.
int levelOf(int row) { return levelsOfFund()[static_cast<std::size_t>(row - 1)]; }

}  // namespace

ActFundDespLayer::ActFundDespLayer()
    : DespLayer("events", LocalizedString("act.actRuleDespTitle"), configTexts("growthFund_rule")) {}

ActivityGrowthFundLayer::ActivityGrowthFundLayer()
    : ActivityPage("ActivityGrowthFundLayer", "growthFund", request::ACTIVITY_GROWTHFUND_GET_MAININFO) {
    onTap("buyItem", &ActivityGrowthFundLayer::buyItemHandler, 1);
}

std::string ActivityGrowthFundLayer::gainsTittle() const { return LocalizedString("guild.gainAwardTittle"); }

void ActivityGrowthFundLayer::refreshUI() {
    const Value fund = config("growthFund_else");
    setText("totalReward", fund["returnTotal"]["set"].number());
    setText("level", LocalizedString("act.canBuyGrowthFund",
                                     fund["vip"]["set"].whole(static_cast<int>(config("vip_config").size()))));
    setText("costLabel", priceOfFund());
    setShown("buyLayer", !isBought());

    const std::vector<int> levels = levelsOfFund();
    // The list opens at the first level not yet claimed: of 10, 20 and 30 with 10 claimed, that is
    // 20, so chosen becomes 2.
    const auto open = std::find_if(levels.begin(), levels.end(), [this](int level) { return !isClaimed(level); });
    int chosen = open == levels.end() ? 1 : static_cast<int>(open - levels.begin()) + 1;
    // A 1 can mean that the first row is open or that none is. If the last level is claimed it is
    // taken for the second case, and the list opens at its end.
    if (chosen == 1 && !levels.empty() && isClaimed(levels.back())) chosen = static_cast<int>(levels.size());
    // chosen counts only when the list is first made. Later calls reload it in place, which is why
    // the count is read from the config each time.
    showRewardRows(
        "ActGrowthFundTableCell", [] { return static_cast<int>(levelsOfFund().size()); }, chosen,
        [this](int row, Panel& cell) { fill(row, cell); });
}

void ActivityGrowthFundLayer::fill(int row, Panel& cell) {
    const int level = levelOf(row);
    const Value pays = config("growthFund_reward")[std::to_string(level)]["showDiamond"];
    cell.setText("title", LocalizedString("act.growthFund.level", level));
    cell.put("diamondCount", createNumberText(pays.text(), "login"));
    if (isBought() && isClaimed(level)) return showClaim(cell, "receiveItem", Claim::Done, {});
    // The missing purchase comes first, so a player who lacks both the fund and the level is told
    // to buy. No reason means that the row can be claimed.
    const char* reason = !isBought()                      ? "act.pleaseBuyFund"
                         : playerData->getLevel() < level ? "act.levelNotEnough"
                                                          : nullptr;
    // A row that is not ready still takes taps, to tell the reason.
    showClaim(cell, "receiveItem", reason ? Claim::Later : Claim::Ready, [this, level, reason] {
        if (reason) return void(co::showTipText(LocalizedString(reason)));
        claim(request::ACTIVITY_GET_GROWTHFUND, {level});
    });
}

void ActivityGrowthFundLayer::buyItemHandler() {
    // In state 0 the player is offered the way to the recharge screen, and the purchase is not
    // reached.
    if (cashShopData->getFirstChargeState() == 0) {
        co::newConfirmDialog(LocalizedString("act.vipNotEnough"), [] { openScreen(Screen::Recharge); }, {},
                             {.confirmText = LocalizedString("vip.recharge")});
        return;
    }
    const auto bought = bind([this] {
        playEffect(AudioFileTable::common_coin_change);
        redraw();
    });
    // The request carries no price; priceOfFund serves only the texts shown to the player.
    const auto buy = [bought] { dispatcher.doAction(request::ACTIVITY_BUY_GROWTHFUND, {}, bought); };
    co::newConfirmDialog(
        LocalizedString("act.costDiamond") + formatNumWithComma(priceOfFund()) + LocalizedString("act.buyGrowthFund"),
        buy, {}, {.confirmText = LocalizedString("public.buy")});
}
