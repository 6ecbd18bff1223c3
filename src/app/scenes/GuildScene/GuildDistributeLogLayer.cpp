/*
 * Shows who received which item, when, and whether it was allotted automatically or by somebody's
 * hand. The list is a copy taken when the window opens, and a label takes its place when it is
 * empty.
 */
#include "app/scenes/GuildScene/GuildDistributeLogLayer.h"

#include "app/data/GuildData.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/util/DateUtil.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"

namespace {

void fill(const Value& entry, Panel& cell) {
    cell.put("itemIcon", createItemIcon(entry["itemId"].text()));
    cell.setText("name", entry["recivedName"].text());
    cell.setText("time", DateUtil::formatTime(entry["recivedTime"].integer(globle->loginTime)));
    // Any type but 0 counts as given by hand, and only then does the sender's name go into the
    // text.
    const bool isByHand = entry["type"].number() != 0;
    cell.setText("getBy", isByHand ? LocalizedString("team.bonus.distributeHand", entry["sendName"].text(" "))
                                   : LocalizedString("team.bonus.distributeAuto"));
}

}  // namespace

GuildDistributeLogLayer::GuildDistributeLogLayer() : Window("TeamBonusDistributeLogLayer") {
    const std::vector<Value> log = guildData->getDistributeLog();
    setShown("nothing", log.empty());
    showCells(
        owner.node("tableViewRect"), "TeamBonusDistributeLogCell", [log] { return static_cast<int>(log.size()); },
        [log](int index, Panel& cell) { fill(log[static_cast<std::size_t>(index)], cell); });
}
