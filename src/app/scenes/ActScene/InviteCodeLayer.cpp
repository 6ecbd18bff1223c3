/*
 * Shows two tabs over one list of missions: those for inviting friends and those for having
 * accepted a friend's code. The flag isInvitedTab_ and activityData->noAcceptInvited() together
 * decide which list is read, where it is placed and whether the field for a code appears. Taps and
 * replies change the state and then call redraw, which comes back through refreshUI and rebuilds
 * the list. A second window lists the players who were invited.
 */
#include "app/scenes/ActScene/InviteCodeLayer.h"

#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Players.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/PlatformUtil.h"
#include "app/util/TextStyles.h"
#include "scene/Widgets.h"

InviteCodeLayer::InviteCodeLayer()
    : ActivityPage("ActivityInviteCodeLayer", "inviteCode", request::ACTIVITY_INVITECODE_GET_MAININFO) {
    // Both tabs go through here so that the flag is set before the redraw that reads it.
    const auto choose = [this](bool isInvitedTab) {
        isInvitedTab_ = isInvitedTab;
        redraw();
    };
    onTap("myInvitationTap", [choose] { choose(false); });
    onTap("invitedRewardTap", [choose] { choose(true); });
    onTap("copyItem", &InviteCodeLayer::copyItemHandler);
    onTap("invitedItem", &InviteCodeLayer::invitedItemHandler, 0.3);
    onTap("okItem", &InviteCodeLayer::okItemHandler, 1);
    observe(NOTI_INVITECODE, [this] { redraw(); });
}

void InviteCodeLayer::refreshUI() {
    const bool canAccept = isInvitedTab_ && activityData->noAcceptInvited();
    showTab("myInvitationTap", !isInvitedTab_);
    showTab("invitedRewardTap", isInvitedTab_);
    setShown("myInvitationLayer", !isInvitedTab_);
    setShown("invitedRewardLayer", canAccept);
    // canDraw lets this page draw without its settings, so they are tested before the code is
    // read.
    if (settings()) setText("inviteCode", settings()["code"].text());
    // The field is emptied on each redraw that shows it, so text typed but not yet sent is lost
    // then.
    if (canAccept) owner.get<EditBox>("friendCode")->setText("");
    showMissions();
    // The first mission alone decides the red point, so it depends on the order in which
    // getInviteMissions lists them.
    const auto hasReward = [](std::string_view kind) {
        const std::vector<ActivityData::Mission> missions = activityData->getInviteMissions(kind);
        return !missions.empty() && missions.front().isFinished();
    };
    setShown("myRedPoint", hasReward("inviterAwards"));
    setShown("invitedRedPoint", hasReward("invitedAwards"));
}

void InviteCodeLayer::showTab(const char* tap, bool isSelected) {
    setImage(tap, isSelected ? "act_inviteCode_tapSelected.png" : "act_inviteCode_tap.png");
}

void InviteCodeLayer::showMissions() {
    const std::vector<ActivityData::Mission> missions =
        activityData->getInviteMissions(isInvitedTab_ ? "invitedAwards" : "inviterAwards");
    const bool canAccept = isInvitedTab_ && activityData->noAcceptInvited();
    setShown("noRewardLabel", missions.empty());
    // Without the field for a code there is room for more.
    const bool isTall = isInvitedTab_ && !canAccept;
    Node* place = owner.node(isTall ? "tableViewRectAll" : "tableViewRect");
    // The list can move from one place to the other once a code is accepted; without this the old
    // list would stay beside the new one.
    clear(isTall ? "tableViewRect" : "tableViewRectAll");

    std::vector<ListRow> rows;
    for (std::size_t i = 0; i < missions.size(); ++i) {
        // The first one is accepting a code; what follows waits for that.
        if (canAccept && i == 1)
            rows.push_back({34, [](Node& row) {
                                const auto text =
                                    std::make_shared<Label>(LocalizedString("act.acceptInviteWillGet"), plainText(22));
                                text->setColor(ink);
                                text->setPosition(row.contentSize().width / 2, row.contentSize().height / 2);
                                row.addChild(text);
                            }});
        // The mission is captured by value because the row is built by a callback, which may run
        // after the local vector is gone.
        rows.push_back({104, [this, mission = missions[i], i](Node& row) {
                            fill(mission, static_cast<int>(i), *addCell(row, "ActInviteCodeTableCell"));
                        }});
    }
    // Counted before the move below, which gives the rows away.
    const int count = static_cast<int>(rows.size());
    TableView* list = showRows(place, std::move(rows));
    generateCellAction(*list, count, place->contentSize().width);
}

void InviteCodeLayer::fill(const ActivityData::Mission& mission, int row, Panel& cell) {
    // While no code is accepted, row 0 shows "noAcceptInvite" in place of its progress, and later
    // rows say in the progress label that they wait. After that, all rows show numbers such as "2
    // / 5".
    const bool isWaiting = isInvitedTab_ && activityData->noAcceptInvited(), isFinished = mission.isFinished();
    cell.setText("name", mission.row["desp"].text());
    if (const Value icon = mission.row["icon"].at(0)) cell.setImage("icon", icon.text() + ".png");
    cell.setText("progress", isWaiting ? LocalizedString("act.invitationAfterActivation")
                                       : formatText("%d / %d", mission.progress, mission.target));
    cell.setShown("noAcceptInvite", isWaiting && row == 0);
    cell.setShown("progress", !isWaiting || row > 0);
    cell.setShown("normalLayer", !isFinished);
    cell.setShown("finishedLayer", isFinished);
    fillRewards(cell, readItems(mission.row["reward"]));
    // The key and the finished state are those of the moment of drawing; a redraw is what brings
    // them up to date.
    cell.onTap("touchRect", [this, key = mission.key, isFinished] {
        if (isFinished) return claim(request::ACTIVITY_INVITECODE_GET_AWARDS, {key});
        co::showTipText(LocalizedString("task.notFinishedTip"));
    });
}

std::string InviteCodeLayer::gainsTittle() const { return LocalizedString("guild.gainAwardTittle"); }

void InviteCodeLayer::copyItemHandler() {
    clipBoardCopy(settings()["code"].text());
    co::showDoneText(LocalizedString("act.copyInviteCode"));
}

void InviteCodeLayer::invitedItemHandler() {
    // A reply without activity data still opens the window, with an empty list, so that the player
    // sees the label for no invited players.
    dispatcher.doAction(request::ACTIVITY_INVITECODE_GET_INVITERS, {}, bind([](const Value& reply) {
                            openWindow<InvitationListLayer>(reply["info"].has("activity")
                                                                ? activityData->getHadInvitePersonList()
                                                                : std::vector<Value>{});
                        }));
}

void InviteCodeLayer::okItemHandler() {
    const std::string code = owner.get<EditBox>("friendCode")->text();
    // The player's own code is turned down here without a request. The comparison needs the
    // settings, which may not be there yet.
    if (settings() && code == settings()["code"].text())
        return (void)co::showTipText(LocalizedString("act.cannotAcceptInviteMyself"));
    if (code.empty()) return;
    // The redraw asks noAcceptInvited again, and that decides whether the field goes away and the
    // list takes the taller place.
    dispatcher.doAction(request::ACTIVITY_INVITECODE_ACCEPTINVITED, {code}, bind([this] {
                            co::showDoneText(LocalizedString("act.acceptInviteSucc"));
                            redraw();
                        }));
}

InvitationListLayer::InvitationListLayer(const std::vector<Value>& players) : Window("InvitationListLayer") {
    setShown("noInvitePlayerLabel", players.empty());
    // Both callbacks hold their own copy of the players: the table calls them later, when the
    // constructor's reference may no longer be valid.
    showCells(
        owner.node("tableViewRect"), "InvitationListCell", [players] { return static_cast<int>(players.size()); },
        [players](int row, Panel& cell) {
            const Value player = players[static_cast<std::size_t>(row)];
            showPlayer(cell, player);
            showVip(cell, player);
            cell.setText("serverName", player["serverName"].text());
        });
}
