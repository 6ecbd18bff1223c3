/*
 * Adapts the stage window to stages with a limited number of fights a day. getSweepableTimes takes
 * the recorded fights from the daily number, and the display, the start of a battle and the sweep
 * all go by its result. With no tries left a battle is refused with a tip, while a sweep leads to
 * buyItemHandler, which offers more tries for diamonds until the VIP level allows no further
 * purchase.
 */
#include "app/scenes/StageScene/StageEliteInfoLayer.h"

#include <algorithm>
#include <cmath>

#include "app/battle/StageType.h"
#include "app/data/ActivityData.h"
#include "app/data/PlayerData.h"
#include "app/data/StageData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "scene/Label.h"

namespace {

constexpr const char* halfPrice = "eliteResetHalf";
constexpr Color none{200, 60, 40}, some{74, 47, 39}, discountColor{255, 228, 0};

}  // namespace

StageEliteInfoLayer::StageEliteInfoLayer(std::string_view stageId)
    : CampaignInfoLayer(stageId, STAGE_TYPE_ELITE, false), daily_(stageConfig["daily"].whole()) {
    setShown("residueLayer", true);
    onTap("buyItem", &StageEliteInfoLayer::buyItemHandler);
}

void StageEliteInfoLayer::displayStageFrame() {
    setShown("stageFrame", true);
    setShown("stageNormalFrame", false);
    setImage("eliteSign", getStageIcon(stageId));
}

// Held at 0 or above, because displayInfo tests for exactly 0: a daily number of 3 with 4 recorded
// fights gives 0 and not -1.
int StageEliteInfoLayer::getSweepableTimes() const { return std::max(0, daily_ - record()["times"].whole()); }

void StageEliteInfoLayer::displayInfo() {
    CampaignInfoLayer::displayInfo();
    const int left = getSweepableTimes();
    // With nothing left the label names the full daily number instead of 0.
    setText("sweepMulti", LocalizedString("raid.sweapMul", left > 0 ? left : daily_));
    setText("residueCount", formatText("%d/%d", left, daily_));
    setColor("residueCount", left > 0 ? some : none);
    setShown("buyItem", left == 0);
    // The sign and the buy button take turns; since left is never negative, exactly one of them is
    // shown.
    setShown("eliteSign", left > 0);
}

bool StageEliteInfoLayer::canStartBattle() {
    if (getSweepableTimes() > 0) return CampaignInfoLayer::canStartBattle();
    co::showTipText(LocalizedString("raid.challengeTimesUp"));
    return false;
}

void StageEliteInfoLayer::sweepStage(bool isMultiSweep) {
    if (getSweepableTimes() > 0)
        CampaignInfoLayer::sweepStage(isMultiSweep);
    else
        buyItemHandler();
}

void StageEliteInfoLayer::buyItemHandler() {
    const int vip = playerData->getVipLevel(), bought = record()["buyTimes"].whole();
    if (bought >= getEliteResetTimes(vip)) return tipBoughtOut("raid.vipMaxCannotBuy", "raid.vipNeeded", bought);
    CostTipDialog::Extra extra;
    if (activityData->getNewWelfareStatusByKey(halfPrice))
        extra = {.extraDesp = activityData->getWelfare()["tip"].text(),
                 .despColor = discountColor,
                 .btnImg = "skew_discount/5.png"};
    // The price depends on the purchases already made and is rounded up after the discount: 25 at
    // a multiple of 0.5 costs 13.
    const double cost = std::ceil(getStageLResetCost(bought) * activityData->getWelfareMultiple(halfPrice));
    // Keeps a copy of the id instead of this, so the purchase does not depend on this window still
    // being open.
    const auto buy = [id = stageId] { dispatcher.doAction(request::STAGE_BUY_SWEEPTIMES, {id}, NOTI_STAGE); };
    openWindow<CostTipDialog>(LocalizedString("raid.buyTip") + "\n" + LocalizedString("stage.resetTimesTip", bought),
                              cost, "diamond", buy, showAddDiamondTip, extra);
}
