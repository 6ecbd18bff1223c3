/*
 * Lets an officer mark members and sends their ids, together with one item, to the server. The
 * constructor builds the rows once, first those who wait for the item and then the others. A tap
 * on a row goes to toggle(), which changes selected_, and refresh() draws the marks and the
 * remaining amount from that set. stock_ is read once when the window opens, and selected_ never
 * grows beyond it.
 */
#include "app/scenes/GuildScene/GuildDistributeByHandLayer.h"

#include "app/data/GuildData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Players.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/TextStyles.h"

namespace {

// Makes the heading of a group. Only the pointer to the text is kept until the row is drawn, so
// the text must live as long as the list, as the literals passed below do.
ListRow title(const char* text) {
    constexpr float height = 44;
    return {height, [text](Node& row) {
                const Vec2 middle{row.contentSize().width / 2, height / 2};
                NineSlice* ground = row.add<NineSlice>("stagedetail_raid_subtitle_bg.png");
                ground->setContentSize({row.contentSize().width, 38});
                ground->setPosition(middle);
                row.add<Label>(LocalizedString(text), titleText(20))->setPosition(middle);
            }};
}

}  // namespace

GuildDistributeByHandLayer::GuildDistributeByHandLayer(std::string itemId)
    : Window("GuildHandDistributeDetailLayer"),
      itemId_(std::move(itemId)),
      stock_(static_cast<std::size_t>(guildData->getWareHouseOwnedNum(itemId_))) {
    onTap("distributeItem", &GuildDistributeByHandLayer::distribute, 1);

    const GuildData::Candidates candidates = guildData->getWareHouseDistributeList(itemId_);
    std::vector<ListRow> rows;
    // Adds a heading and one row for each member; an empty group gets neither. The rows are filled
    // after this call is over, so each holds its own copy of the member and the place. Places
    // start at 1 again in the second group.
    const auto addMembers = [&](const char* caption, const char* layout, const std::vector<Value>& members) {
        if (!members.empty()) rows.push_back(title(caption));
        const float height = readLayout(layout).root->contentSize().height;
        for (std::size_t i = 0; i < members.size(); ++i)
            rows.push_back({height, [this, layout, place = i + 1, member = members[i]](Node& row) {
                                Panel* cell = addCell(row, layout);
                                cell->put("rankPos", createNumberText(std::to_string(place), "white"));
                                fill(member, *cell);
                            }});
    };
    addMembers("team.bonus.applyQueue", "GuildHandDistributeDetailAppliedCell", candidates.waiting);
    addMembers("team.bonus.unApplied", "GuildHandDistributeDetailMemberCell", candidates.others);
    list_ = showRows(owner.node("tableViewRect"), std::move(rows));
    follow(&GuildDistributeByHandLayer::refresh, NOTI_MEMBER);
}

void GuildDistributeByHandLayer::refresh() {
    // A member who left the guild while the window is open must not hold a piece back or be sent
    // as a receiver. With 3 in stock and 2 marked, 1 is left; when one of the marked leaves, 2 are
    // left again.
    std::erase_if(selected_, [](const std::string& id) { return !guildData->getMember(id); });
    setText("leftDesp", LocalizedString("team.bonus.leftAmount", stock_ - selected_.size()));
    list_->reloadInPlace();
}

void GuildDistributeByHandLayer::fill(const Value& member, Panel& cell) {
    const std::string id = member["id"].text();
    // The row of somebody who has left stays empty, so that no other comes under the finger.
    cell.setVisible(guildData->getMember(id).present());
    showPlayer(cell, member, {.name = "playerName"});
    cell.setShown("cellBgSelected", selected_.contains(id));
    cell.onTap([this, id] { toggle(id); });
}

void GuildDistributeByHandLayer::toggle(const std::string& id) {
    // erase() gives 1 for a marked member, whose mark is thereby taken back, and 0 for one who
    // still has to be marked. With 2 in stock and 2 marked, a third only brings the tip, but
    // either of the two can still be unmarked.
    if (selected_.erase(id) == 0) {
        if (selected_.size() >= stock_) return (void)co::showTipText(LocalizedString("team.bonus.tip"));
        selected_.insert(id);
    }
    refresh();
}

void GuildDistributeByHandLayer::distribute() {
    if (selected_.empty()) return (void)co::showTipText(LocalizedString("team.bonus.noneSelectedTip"));
    Value members = Value::list();
    for (const std::string& id : selected_) members.append(id);
    dispatcher.doAction(request::LEAGUE_SEND_ITEM, {members, itemId_}, bind([this] {
                            co::showDoneText(LocalizedString("team.bonus.disSuccTip"));
                            remove();
                        }));
}
