#include "app/scenes/VipScene/VaskRechargeLayer.h"

#include "app/data/LoginData.h"
#include "app/data/PlayerData.h"
#include "app/data/TaskData.h"
#include "app/network/EventDispatcher.h"
#include "app/publisher/SSOFactory.h"
#include "app/scenes/VipScene/Recharge.h"
#include "app/scenes/VipScene/VipMainLayer.h"
#include "app/ui/GameCommon.h"
#include "app/util/GameConf.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

constexpr double lockSeconds = 1, secondsUntilCredited = 1.5;

std::string describeRunningCard() {
    const int left = taskData->getRemainDaysMonthCard();
    // Nothing was taken from it yet.
    return LocalizedString(taskData->isMonthCardFresh() ? "vip.hadBuyCannotBuy" : "vip.cannotBuy",
                           left == 0 ? TaskData::cardDays : left);
}

}  // namespace

VaskRechargeLayer::VaskRechargeLayer() : Window("VaskRechargeLayer") {
    onTap("vipRights", [this] {
        openWindow<VipMainLayer>(VipMainLayer::Privileges);
        close();
    });
    onTap("monthlyCard", &VaskRechargeLayer::monthlyCardItemHandler, lockSeconds);
    onTap(
        "rechargeItem", [this] { pay(""); }, lockSeconds);
    follow(&VaskRechargeLayer::refreshUI, NOTI_VIPSCORE, NOTI_TASK);
}

void VaskRechargeLayer::refreshUI() {
    showVipHeader(*this);
    const Value card = getMissionConfById("mission_monthcard");
    setText("monthCardName", card["missionName"].text());
    setText("monthCardDesp", taskData->isBuyYueKa() ? describeRunningCard() : card["missionDesp"].text());
}

void VaskRechargeLayer::monthlyCardItemHandler() {
    if (taskData->isMonthCardFresh()) return (void)co::showTipText(LocalizedString("vip.lessThreeDaysBuy"));
    pay("monthly");
}

void VaskRechargeLayer::pay(const char* state) {
    const Value server = loginData->getSelectedServer();
    const auto credit =
        bind([this] { after(secondsUntilCredited, [] { dispatcher.doAction(request::PLAYER_FLUSHDATA); }); });
    SSOFactory::getInstance().pay({.serverId = gameConf->PCLId + "|" + server["id"].text(),
                                   .serverName = server["serverName"].text(),
                                   .roleId = formatNumber(playerData->getId()),
                                   .roleName = playerData->getName(),
                                   .state = state},
                                  credit, bind([] { co::showTipText(LocalizedString("vip.chargeUnSucc")); }));
}
