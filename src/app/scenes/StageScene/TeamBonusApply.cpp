/*
 * Fills the apply button and the time left into a panel that the caller owns. A tap leads to one
 * of three ends: leaving the line, a question before changing lines, or joining at once. Both
 * requests name APPLY_ITEM_SUCCESS, which the windows with such panels follow to draw themselves
 * again.
 */
#include "app/scenes/StageScene/TeamBonusApply.h"

#include "app/data/GuildData.h"
#include "app/data/ItemData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/GameCommon.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"

namespace {

void apply(const std::string& itemId) { dispatcher.doAction(request::LEAGUE_APPLY_ITEM, {itemId}, APPLY_ITEM_SUCCESS); }

// The server moves him from one line to the other.
void askToChange(const GuildLoot::Application& own, const std::string& itemId) {
    const std::string before = getItemName(own.itemId);
    co::newConfirmDialog(LocalizedString("team.changeQueueTip", before, own.place, before, getItemName(itemId)),
                         [itemId] { apply(itemId); });
}

}  // namespace

void showApplyButton(Panel& panel, const std::string& itemId) {
    // A snapshot shared by the label and the tap, so both agree; after a change the panel has to
    // be filled again.
    const GuildLoot::Application own = guildData->getWareHouseSelfApplyInfo();
    panel.setText("applyLabel", LocalizedString(own.isFor(itemId) ? "team.hadApply" : "team.noApply"));
    panel.onTap(
        "applyItem",
        [own, itemId] {
            if (own.isFor(itemId)) return dispatcher.doAction(request::LEAGUE_CANCEL_APPLY, {}, APPLY_ITEM_SUCCESS);
            if (own) return askToChange(own, itemId);
            apply(itemId);
        },
        0.3);
}

void showTimeToAllot(Panel& panel, std::string_view minutes) {
    const DateUtil::Duration left = DateUtil::secondGetdhms(guildData->getAllotLeftTime());
    // Days are folded into the hours: 2 days and 3 hours read as 51.
    panel.setText("hours", LocalizedString("team.bonus.hours", 24 * left.days + left.hours));
    panel.setText(minutes, static_cast<double>(left.minutes));
}
