/*
 * Lists the loot of a chapter, one cell per item with its stock, its queue and the apply button.
 * The item ids are read once, in the constructor; each fill asks guildData for the numbers, so
 * reloading the cells is enough after an application. The window closes when the player no longer
 * has a guild.
 */
#include "app/scenes/StageScene/TeamBonusApplyLayer.h"

#include "app/data/GuildData.h"
#include "app/data/ItemData.h"
#include "app/data/TeamStages.h"
#include "app/scenes/StageScene/TeamBonusApply.h"
#include "app/scenes/StageScene/TeamBonusApplyDetailLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

TeamBonusApplyLayer::TeamBonusApplyLayer(int chapter) : Window("TeamBonusApplyLayer") {
    const std::vector<Value> loot = getTeamChapterLoot(chapter).rows();
    TableView* list = showCells(
        owner.node("tableViewRect"), "TeamBonusApplyCell", [count = loot.size()] { return static_cast<int>(count); },
        [this, loot](int index, Panel& cell) { fill(loot[static_cast<std::size_t>(index)].text(), cell); });
    follow([list] { list->reloadInPlace(); }, APPLY_ITEM_SUCCESS);
    observe(NOTI_LEAGUE, [this] {
        if (!guildData->hasGuild()) close();
    });
}

void TeamBonusApplyLayer::fill(const std::string& itemId, Panel& cell) {
    registerItemTip(cell.put("itemIcon", createItemIcon(itemId)), itemId);
    cell.setText("name", getItemName(itemId));

    const double stock = guildData->getWareHouseOwnedNum(itemId);
    const std::size_t waiting = guildData->getWareHouseProposerInfo(itemId).size();
    const GuildLoot::Application own = guildData->getWareHouseSelfApplyInfo();
    // Either part may be missing. With 2 in stock and 3 waiting, the text is the stock, a comma
    // and the queue; with neither it stays empty. A player in this line sees his own place instead
    // of the number waiting.
    std::string desp;
    if (stock > 0) desp = LocalizedString("team.bonus.left", stock);
    if (waiting > 0) {
        if (!desp.empty()) desp += ", ";
        desp += own.isFor(itemId) ? LocalizedString("team.bonus.selfRank", own.place)
                                  : LocalizedString("team.bonus.applyedNum", waiting);
    }
    cell.setText("applyDesp", desp);
    // The detail window removes itself for an empty queue, so it is offered only when somebody
    // waits.
    cell.setShown("detailItem", waiting > 0);
    cell.onTap(
        "detailItem", [this, itemId] { add<TeamBonusApplyDetailLayer>(itemId); }, 0.3);
    showApplyButton(cell, itemId);
}
