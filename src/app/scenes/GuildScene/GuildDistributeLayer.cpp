/*
 * Lists the items in the guild's warehouse with the amount owned, the number of applicants and the
 * time to the allotment, and opens the window in which an item is handed out by hand.
 */
#include "app/scenes/GuildScene/GuildDistributeLayer.h"

#include "app/data/GuildData.h"
#include "app/scenes/GuildScene/GuildDistributeByHandLayer.h"
#include "app/scenes/StageScene/TeamBonusApply.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/util/Localizable.h"

GuildDistributeLayer::GuildDistributeLayer() : Window("GuildHandDistributeLayer", Entrance::IsThere) {
    closeOnTapOutside();
    // Both functions below hold a copy of this list, so count and index always fit each other. The
    // amounts are read from guildData when a row is filled.
    const std::vector<std::string> items = guildData->getWareHouseList();
    showCells(
        owner.node("tableViewRect"), "GuildDistributeTableViewCell", [items] { return static_cast<int>(items.size()); },
        [this, items](int index, Panel& cell) { fill(items[static_cast<std::size_t>(index)], cell); });
}

void GuildDistributeLayer::fill(const std::string& itemId, Panel& cell) {
    showAmount(*cell.put("itemIcon", createItemIcon(itemId)), guildData->getWareHouseOwnedNum(itemId));
    cell.setText("applyCount",
                 LocalizedString("team.bonus.applyedNum", guildData->getWareHouseProposerInfo(itemId).size()));
    showTimeToAllot(cell, "timeLabel");
    cell.onTap(
        "distributeItem", [this, itemId] { add<GuildDistributeByHandLayer>(itemId); }, 0.3);
}
