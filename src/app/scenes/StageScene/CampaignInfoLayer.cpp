/*
 * Adds stars and sweeps to the window of a stage. displayInfo decides whether sweeps are offered
 * at all; sweepStage then checks VIP level, strength and tickets, in that order, before sweep
 * sends the request and shows the result. Derived classes supply the request's action and the
 * number of sweeps behind the second button.
 */
#include "app/scenes/StageScene/CampaignInfoLayer.h"

#include "app/data/ItemData.h"
#include "app/data/PlayerData.h"
#include "app/data/StageData.h"
#include "app/data/VipData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/FightScene/RaidResultLayer.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

constexpr const char* sweepTicket = "stuff_012";
constexpr int allStars = 3;

}  // namespace

CampaignInfoLayer::CampaignInfoLayer(std::string_view stageId, int stageType, bool isPoint)
    : StageInfoLayer(stageId, stageType, isPoint) {
    onTap("raidItem", [this] { sweepStage(false); });
    onTap("raidTenItem", [this] { sweepStage(true); });
    put("sweepCard", createItemIcon(sweepTicket));
}

void CampaignInfoLayer::setStageTitle() {
    setText("stageName", getChapterName(chapter) + " · " + stageConfig["name"].text());
}

void CampaignInfoLayer::displayResult() {
    const int stars = record()["result"].whole();
    setShown("stars", true);
    // Greys the stars that were not won: with a result of 1 these are stars 2 and 3, with 3 there
    // are none.
    for (int i = stars + 1; i <= allStars; ++i) owner.get<Sprite>("star" + std::to_string(i))->setGrey(true);
}

void CampaignInfoLayer::displayInfo() {
    const double tickets = itemData->getSweepCardNum();
    // If no level is set for sweeps, one above the highest stands in. No player reaches it, so
    // only tickets open the sweeps then.
    const bool mayPay = playerData->getVipLevel() >= vipData->sweepLevel().value_or(getMaxVipLevel() + 1);
    setShown("sweepLayer", record()["result"].whole() == allStars && (mayPay || tickets > 0));
    setText("sweepCardNum", countText(tickets));
}

void CampaignInfoLayer::sweepStage(bool isMultiSweep) {
    const int openLevel = vipData->oneKeySweepLevel().value_or(getMaxVipLevel() + 1);
    if (isMultiSweep && playerData->getVipLevel() < openLevel) {
        co::newConfirmDialog(LocalizedString("raid.raidOpenTip", openLevel), [] { openScreen(Screen::Recharge); }, {},
                             {.confirmText = LocalizedString("vip.recharge")});
        return;
    }
    const int times = isMultiSweep ? getSweepableTimes() : 1;
    // Strength has to last for all sweeps together: ten at 6 each need 60.
    if (!checkStrength(getStrengthCost() * times)) return;
    // Tickets cover all the sweeps or none. With 4 tickets for 10 sweeps, the dialog asks for 10
    // diamonds and not for the 6 that are lacking.
    if (times <= itemData->getSweepCardNum()) return sweep(times, isMultiSweep);
    openWindow<CostTipDialog>(LocalizedString("raid.raidWithDiamondTip"), times, "diamond",
                              bind([this, times, isMultiSweep] { sweep(times, isMultiSweep); }),
                              [] { openScreen(Screen::Recharge); });
}

void CampaignInfoLayer::sweep(int times, bool isMultiSweep) {
    dispatcher.doAction(
        getSweepAction(), {stageId, times, isMultiSweep},
        [](const Value& reply) { openWindow<RaidResultLayer>(reply["info"]); },
        [] {
            // Lowered before the notification, so that whoever hears it already finds the sweep
            // over.
            globle->runtimeCache.inRaid = false;
            notifications.post(NOTI_RAID_FINISH_THEN_LEVEL_UP);
        });
    // A new level is celebrated after the sweep's result.
    globle->runtimeCache.inRaid = true;
}
