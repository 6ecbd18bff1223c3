#include "app/scenes/StageScene/TeamBonusApply.h"

#include "app/data/GuildData.h"
#include "app/data/ItemData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/GameCommon.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"

void toggleApplication(std::string_view itemId) {
    const GuildLoot::Application own = guildData->getWareHouseSelfApplyInfo();
    if (own.isFor(itemId)) return dispatcher.doAction(request::LEAGUE_CANCEL_APPLY, {}, APPLY_ITEM_SUCCESS);
    // The server moves him from one line to the other.
    const auto apply = [id = std::string(itemId)] {
        dispatcher.doAction(request::LEAGUE_APPLY_ITEM, {id}, APPLY_ITEM_SUCCESS);
    };
    if (!own) return apply();
    const std::string before = getItemName(own.itemId);
    co::newConfirmDialog(LocalizedString("team.changeQueueTip", before, own.place, before, getItemName(itemId)), apply);
}

const char* applicationLabel(std::string_view itemId) {
    return guildData->getWareHouseSelfApplyInfo().isFor(itemId) ? "team.hadApply" : "team.noApply";
}

void showTimeToAllot(Panel& panel, std::string_view minutes) {
    const DateUtil::Duration left = DateUtil::secondGetdhms(guildData->getAllotLeftTime());
    panel.setText("hours", LocalizedString("team.bonus.hours", 24 * left.days + left.hours));
    panel.setText(minutes, static_cast<double>(left.minutes));
}
