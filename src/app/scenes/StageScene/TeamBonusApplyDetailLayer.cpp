/*
 * Shows the queue for one item, with the player's own place in it and the button to join or leave.
 * One method, refresh, reads everything anew from guildData and fills the whole window; it runs on
 * APPLY_ITEM_SUCCESS, so joining or leaving by the button comes back here.
 */
#include "app/scenes/StageScene/TeamBonusApplyDetailLayer.h"

#include "app/data/GuildData.h"
#include "app/data/ItemData.h"
#include "app/scenes/StageScene/TeamBonusApply.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Players.h"
#include "app/util/Localizable.h"

TeamBonusApplyDetailLayer::TeamBonusApplyDetailLayer(std::string itemId)
    : Window("TeamBonusApplyDetailLayer"), itemId_(std::move(itemId)) {
    put("icon", createItemIcon(itemId_));
    setText("title", getItemName(itemId_));
    follow(&TeamBonusApplyDetailLayer::refresh, APPLY_ITEM_SUCCESS);
}

void TeamBonusApplyDetailLayer::refresh() {
    const std::vector<Value> queue = guildData->getWareHouseProposerInfo(itemId_);
    // Leaving as the last one in line empties the queue, and the window then removes itself before
    // anything is filled.
    if (queue.empty()) return remove();

    const bool isInStock = guildData->getWareHouseOwnedNum(itemId_) > 0;
    // Number and time of the handing out are shown only while the warehouse holds the item.
    for (const char* node : {"desp", "applyNum", "allotTime", "allotDesp"}) setShown(node, isInStock);
    setText("applyNum", static_cast<double>(queue.size()));
    showTimeToAllot(*this, "nextAllot");

    const GuildLoot::Application own = guildData->getWareHouseSelfApplyInfo();
    setShown("selfIndex", own.isFor(itemId_));
    // Set even when hidden: the place may then belong to another item's line.
    setText("selfIndex", LocalizedString("team.bonus.selfRankIndex", own.place));
    showApplyButton(*this, itemId_);

    showCells(
        owner.node("tableViewRect"), "TeamBonusApplyDetailCell", [queue] { return static_cast<int>(queue.size()); },
        [queue](int index, Panel& cell) {
            cell.put("rankPos", createNumberText(std::to_string(index + 1), "white"));
            showPlayer(cell, queue[static_cast<std::size_t>(index)]["player"], {.name = "playerName"});
        });
}
