/*
 * Shows the player's place in the ranking with the prizes for each range of places, and in a
 * window of its own the whole list. What the page allows follows from `period()` and
 * `reasonAgainstClaim()`, which both the look of the claim button and the tap on it consult. The
 * window asks the server by itself and shares no state with the page.
 */
#include "app/scenes/ActScene/CapRankLayer.h"

#include "app/data/PlayerData.h"
#include "app/scenes/Screens.h"
#include "app/ui/ClaimButton.h"
#include "app/ui/GameCommon.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/Players.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"

CapRankLayer::CapRankLayer() : ActivityPage("ActivityCapRankLayer", "boxRank", request::ACTIVITY_BOXRANK_GET_MAININFO) {
    onTap(
        "rankItem", [] { openWindow<ActivityRankLayer>(); }, 0.3);
    for (const char* way : {"buildingBtn", "tavernItem"})
        onTap(
            way, [] { openScreen(Screen::Tavern); }, 0.3);
}

void CapRankLayer::refreshUI() {
    const Value config = settings(), player = state()["player"], first = state()["first"];
    setText("openTimeLabel", DateUtil::formatTimeNoSecond(config["openTime"].integer()));
    setText("endTimeLabel", DateUtil::formatTimeNoSecond(config["endTime"].integer()));
    setText("rule", LocalizedString("act.capRank.rule", config["limit"].whole(), config["days"].whole()));
    // A player without a rank gets -1, which stands for "not on the list" here and in
    // `reasonAgainstClaim`.
    const int rank = player["rank"].whole(-1);
    setText("currentRank", rank == -1 ? LocalizedString("lucky.notOnTheList") : std::to_string(rank));
    setText("diamongConsum", player["diamond"].number());
    setText("state", LocalizedString(period() == Period::Claiming ? "act.capRank.state2" : "act.capRank.state1"));
    setShown("firstLayer", first.present());
    setText("firstName", first["name"].text());
    // The period has to be asked as well, because `reasonAgainstClaim` names a reason of time only
    // while the event is running.
    const bool isReady = period() == Period::Claiming && reasonAgainstClaim().empty();
    showClaim(*this, "receiveItem", isReady ? Claim::Ready : Claim::Later, [this] { receiveItemHandler(); });

    // The list is made once. Its functions read the settings at each call, so a reload is enough
    // to show new prizes and keeps the place.
    if (prizes_) return prizes_->reloadInPlace();
    prizes_ = showCells(
        owner.node("tableViewRect"), "ActCapRewardRankCell",
        [this] { return static_cast<int>(settings()["awards"].size()); },
        [this](int row, Panel& cell) { fill(row, cell); });
}

// Within this class it hides the `period()` of ActivityPage, which returns a text. Both ends
// belong to the running time; claiming starts after the end and stops just before `days` full days
// are over. With 3 days, the moment exactly three days after the end is already outside.
CapRankLayer::Period CapRankLayer::period() const {
    const std::int64_t now = globle->loginTime, end = settings()["endTime"].integer();
    const std::int64_t claimEnd = end + settings()["days"].integer() * DateUtil::secondsADay;
    if (settings()["openTime"].integer() <= now && now <= end) return Period::Running;
    return end < now && now < claimEnd ? Period::Claiming : Period::Outside;
}

// Returns the key of a text, not the text itself. The order decides what is told: while the event
// runs, even a player not on the list hears only that it is too early.
std::string CapRankLayer::reasonAgainstClaim() const {
    const Value player = state()["player"];
    if (period() == Period::Running) return "act.capRank.timeIsNot";
    if (player["acceptFlag"]) return "lucky.rewardHasToReceive";
    return player["rank"].whole(-1) == -1 ? "act.capRank.notList" : "";
}

void CapRankLayer::receiveItemHandler() {
    if (period() == Period::Outside) return;
    if (const std::string reason = reasonAgainstClaim(); !reason.empty())
        return (void)co::showTipText(LocalizedString(reason));
    // A rank of 0 gives no reason above, yet nothing is sent for it.
    if (state()["player"]["rank"].number() > 0) claim(request::ACTIVITY_BOXRANK_GET_AWARD, {});
}

void CapRankLayer::fill(int row, Panel& cell) {
    const Value tier = entryAt(settings()["awards"], row);
    cell.setVisible(tier.present());
    // A tier for one place, such as 1 to 1, gets a single icon; one from 4 to 10 shows both ends
    // and "toRank".
    const int start = tier["start"].whole(), end = tier["end"].whole();
    cell.setShown("firstCellBg", row == 0);
    cell.setShown("bowSp", row == 0);
    cell.setShown("cellBg", row != 0);
    cell.setShown("toRank", start != end);
    if (start == end) {
        cell.put("singleRank", createRankIcon(start));
    } else {
        showRank(cell, "startRank", start);
        showRank(cell, "endRank", end);
    }
    fillRewards(cell, readItems(tier["items"]));
}

// --- the whole list

ActivityRankLayer::ActivityRankLayer() : Window("ActivityRankLayer") {
    // Hidden until the reply has come, so that nobody reads of an empty list while it is still
    // being fetched.
    setShown("noPlayer", false);
    dispatcher.doAction(request::ACTIVITY_BOXRANK_GET_RANK, {},
                        bind([this](const Value& reply) { addTableView(reply["info"]["rank"]); }));
}

// Both functions given to the list hold their own copy of `players`, as they are called after this
// method has returned. The place is the position in the reply: row 0 gets the icon of rank 1.
void ActivityRankLayer::addTableView(const Value& ranking) {
    const std::vector<Value> players = ranking.rows();
    setShown("noPlayer", players.empty());
    showCells(
        owner.node("tableViewRect"), "ActRankTableCell", [players] { return static_cast<int>(players.size()); },
        [players](int row, Panel& cell) {
            const Value one = players[static_cast<std::size_t>(row)];
            const bool isOwn = one["id"].number() == playerData->getId();
            cell.setShown("currentCellBg", isOwn);
            cell.setShown("cellbg", !isOwn);
            cell.put("rankIcon", createRankIcon(row + 1));
            showPlayer(cell, one);
            showVip(cell, one);
            cell.setText("textContentNum", one["diamond"].number());
        });
}
