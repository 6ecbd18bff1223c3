/*
 * Shows the players that this player has blocked and lets him take them off the list. Entering the
 * window asks the server first, and the reply's callback draws the rows from chatData. A removal
 * takes the same path: request, reply, then a redraw from the model rather than a change to the
 * single row.
 */
#include "app/scenes/ChatScene/ChatBlackListLayer.h"

#include "app/data/ChatData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Lists.h"
#include "app/ui/Players.h"
#include "app/util/Localizable.h"

ChatBlackListLayer::ChatBlackListLayer() : Window("ChatBlackListLayer") {
    whenEnter([this] { dispatcher.doAction(request::PLAYER_GET_THEBLACK, {}, bind([this] { refresh(); })); });
}

void ChatBlackListLayer::refresh() {
    // Both closures below keep this copy of the rows, so the count and the indexed access agree
    // until the next refresh builds the list anew.
    const std::vector<Value> players = chatData->getBlackList().rows();
    setShown("noEntries", players.empty());
    showCells(
        owner.node("tableViewRect"), "ChatBlackListCell", [players] { return static_cast<int>(players.size()); },
        [this, players](int index, Panel& cell) {
            const Value player = players[static_cast<std::size_t>(index)];
            showPlayer(cell, player, {"heroIcon", "heroLevel", "heroName"});
            cell.onTap("removeItem", [this, id = player["id"]] { removeItemHandler(id); });
        });
}

void ChatBlackListLayer::removeItemHandler(const Value& playerId) {
    dispatcher.doAction(request::PLAYER_REMOVE_FROMBLACK, {playerId}, bind([this] {
                            refresh();
                            co::showDoneText(LocalizedString("chat.removeBlackListSucc"));
                        }));
}
