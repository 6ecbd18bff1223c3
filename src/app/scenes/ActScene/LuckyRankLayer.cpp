/*
 * Shows the ranking that belongs to a lucky wheel, the prizes for each range of places, and the
 * player's own standing. refreshUI first copies the list and finds the player's place in it,
 * because the claim button, the notice and both tables depend on these. The tables are built once
 * and afterwards reloaded, reading the members afresh through their callbacks. The notice runs
 * apart from this, starting itself again whenever it has scrolled through.
 */
#include "app/scenes/ActScene/LuckyRankLayer.h"

#include <algorithm>
#include <cmath>

#include "app/data/PlayerData.h"
#include "app/ui/GetItemLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/Players.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/TextStyles.h"

LuckyRankLayer::LuckyRankLayer(const std::string& key, ActivityBgLayer& window)
    : ActivityPage("ActivityLuckyRankLayer", key, findWheel(key).rankList, {activityData->getData(key)["uid"]}),
      wheel_(findWheel(key)) {
    onTap("luckyItem", [this, &window] { window.setSelectActivityByKey(wheel_.key); });
    onTap(
        "rewardItem", [this] { claim(wheel_.rankPrize, {state()["uid"]}); }, 1);
}

void LuckyRankLayer::refreshUI() {
    rankListData_ = activityData->getWheelRankList(key());
    const auto own =
        std::ranges::find_if(rankListData_, [](const Value& one) { return one["id"].number() == playerData->getId(); });
    // Places count from 1 and 0 means not on the list: the player at index 4 is ranked 5.
    myRanking_ = own == rankListData_.end() ? 0 : static_cast<int>(own - rankListData_.begin()) + 1;

    if (const Value title = state()["content"]["rankTitle"]) setText("titleLabel", title.text());
    if (const Value score = state()["myScore"]) setText("activeValue", score.number());
    setText("rankLabel",
            myRanking_ ? LocalizedString("lucky.theRanking", myRanking_) : LocalizedString("lucky.notOnTheList"));
    // The way back to the wheel is offered only while its own timer still has time left; no timer
    // counts as none left.
    const bool hasWheel = activityData->getTimer(wheel_.key).value_or(0) > 0;
    for (const char* node : {"luckyItem", "luckyLabel"}) setShown(node, hasWheel);
    for (const char* node : {"rewardItem", "rewardLabel", "rewardRedPoint"}) setShown(node, canClaim());
    addShowInfo();
    addActiveTableView();
    addRewardTableView();
}

bool LuckyRankLayer::canClaim() const {
    // Prizes wait until the wheel has stopped for good, and need both a place on the list and the
    // server's mark that one is ready.
    return !isWheelTurning() && myRanking_ > 0 && state()["awardsPointer"].number() == 1;
}

void LuckyRankLayer::countDown() {
    const std::optional<std::int64_t> left = activityData->getTimer(key());
    // isEnding_ makes sure that end() is scheduled once, however often the countdown is called
    // during that last second.
    if (!left || isEnding_) return;
    if (*left == 0) {
        isEnding_ = true;
        after(1, [this] { end(); });
        return;
    }
    // Zero has returned above, so it is a negative time that hides the labels here, without ending
    // the page.
    for (const char* node : {"time", "timeLabel", "timeBg"}) setShown(node, *left > 0);
    if (*left > 0) setText("time", DateUtil::timeInWords(*left));
}

void LuckyRankLayer::addShowInfo() {
    // The order counts: the last text is reached only by a ranked player with nothing to claim
    // after the wheel has closed.
    const char* text = isWheelTurning()  ? "lucky.afterWheelDistributeReward"
                       : myRanking_ == 0 ? "lucky.activityClose"
                       : canClaim()      ? "lucky.pleaseGetRewards"
                                         : "lucky.rewardHasToReceive";
    Node* window = owner.node("clipRect");
    // This also drops a notice that is still scrolling, so a redraw in the middle of its run does
    // not leave two.
    window->removeAllChildren();
    Label* notice = window->addChild(std::make_shared<Label>(LocalizedString(text), bodyText(18)));
    const Size room = window->contentSize();
    const float width = notice->contentSize().width;
    if (width <= room.width) return notice->setPosition(room.width / 2, room.height / 2);

    // Four steps more than it takes to leave the window.
    constexpr float step = 30, secondsAStep = 0.5f;
    // With a window 300 wide and a text of 450, 750 / 30 + 5 makes 30 steps: 900 to the left in 15
    // seconds.
    const float steps = std::floor((room.width + width) / step) + 5;
    notice->setAnchor({0, 0.5f});
    notice->setPosition(room.width, room.height / 2);
    // Starting over through addShowInfo picks the text again, so a change of state shows at the
    // latest with the next run.
    notice->run(sequence(moveBy(steps * secondsAStep, {-steps * step, 0}), call([this] { addShowInfo(); })));
}

void LuckyRankLayer::addActiveTableView() {
    if (ranking_) return ranking_->reloadInPlace();
    ranking_ = showCells(
        owner.node("tableViewRect3"), "ActLuckyActiveValueTableCell",
        [this] { return static_cast<int>(rankListData_.size()); },
        [this](int index, Panel& cell) {
            const Value one = rankListData_[static_cast<std::size_t>(index)];
            // The bars are measured against the first player on the list: a score of 50 against
            // 200 fills 25 percent. A best score of 0 gives empty bars instead of a division by
            // zero.
            const double best = rankListData_.front()["score"].number(), score = one["score"].number();
            showPlayer(cell, one);
            showVip(cell, one);
            cell.put("rankIcon", createRankIcon(index + 1));
            cell.setText("activeValue", score);
            // The cell has two bars in different looks, and only the one that is shown gets its
            // value.
            const bool isOwn = index + 1 == myRanking_;
            cell.setShown("progress_own", isOwn);
            cell.setShown("progress_content", !isOwn);
            cell.owner.get<ProgressBar>(isOwn ? "progress_own" : "progress_content")
                ->setPercent(best > 0 ? static_cast<float>(100 * score / best) : 0);
        });
}

void LuckyRankLayer::addRewardTableView() {
    // Reloading keeps the table and its callbacks, which read state() anew.
    if (prizes_) return prizes_->reloadInPlace();
    prizes_ = showCells(
        owner.node("tableViewRect2"), "ActLuckyRewardTableCell",
        [this] { return static_cast<int>(state()["rankAward"].size()); },
        [this](int index, Panel& cell) {
            const Value tier = entryAt(state()["rankAward"], index);
            const int start = tier["start"].whole(), end = tier["end"].whole();
            // A tier from 1 to 1 is titled with a single place, one from 4 to 10 with both ends.
            cell.setText("timeTitle", start == end ? LocalizedString("lucky.activeRankingTitle1", start)
                                                   : LocalizedString("lucky.activeRankingTitle2", start, end));
            fillRewards(cell, readItems(tier["items"]));
        });
}
