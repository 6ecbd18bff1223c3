/*
 * Shows the difficulties of one stage and lets the player into a fight or sells another try. The
 * constructor turns the stage's rows into the list, refresh follows the timer, and choose checks
 * what stands in the way before it opens the stage's details. With no tries left, choose goes to
 * offerTimes, whose dialogs end in buy; the server's answer then redraws the window.
 */
#include "app/scenes/ActivityScene/SelectDiffLayer.h"

#include <algorithm>

#include "app/data/ItemData.h"
#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/ActivityScene/DifficultyList.h"
#include "app/scenes/Screens.h"
#include "app/scenes/StageScene/StageInfoLayer.h"
#include "app/ui/GameCommon.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"

namespace {

// The price is charged in two parts, on entering and on winning; the player must have both before
// starting.
double strengthCost(const Value& difficulty) {
    return difficulty["pay"]["enter"].number() + difficulty["pay"]["win"].number();
}

}  // namespace

// The ticket's id is counted from the first one of the look: stage 2 of the trial gives 3 + 2 - 1
// = 4, so ticket_004. The look and the data are kept by reference and must outlive the window.
SelectDiffLayer::SelectDiffLayer(const DungeonLook& look, const DungeonData& data, int number)
    : Window("HTLvChooseLayer"),
      look_(look),
      data_(data),
      stage_(data.getStageKey(number)),
      ticket_(formatText("ticket_%03d", look.firstTicket + number - 1)) {
    closeOnTapOutside();
    std::vector<Difficulty> difficulties;
    // The order of these ids sets the numbers in the list; choose finds its id by the same order.
    for (const std::string& id : data_.getPageById(stage_)) {
        const Value row = data_.getConfById(id);
        difficulties.push_back({strengthCost(row), row["lvLimit"].whole()});
    }
    showDifficulties(owner.node("tableViewRect"), std::move(difficulties), [this](int chosen) { choose(chosen); });
    onTap("buyItem", &SelectDiffLayer::offerTimes, 0.3);
    follow(&SelectDiffLayer::refresh, NOTI_TIMER);
}

void SelectDiffLayer::refresh() {
    // Its day is over.
    if (!data_.isOpenStage(stage_)) return close();
    const int left = std::max(0, data_.getLeftTimes(stage_));
    const std::int64_t wait = data_.getChallengLeftTime(stage_);
    // The countdown is hidden once a try was bought for this stage, and also when no tries are
    // left, where the buy button stands instead.
    const bool isWaiting = wait >= 0 && left > 0 && data_.getBuyTimes(stage_) < 1;
    setText("leftTimes", left);
    setShown("cdPanel", isWaiting);
    if (isWaiting) setText("cdTime", DateUtil::second2hms(wait));
    setShown("buyItem", left == 0);
}

void SelectDiffLayer::choose(int difficulty) {
    const std::string id = data_.getPageById(stage_)[static_cast<std::size_t>(difficulty - 1)];
    // The order decides what the player hears first: missing tries, then missing strength, then
    // the wait.
    if (data_.getLeftTimes(stage_) <= 0) return offerTimes();
    if (playerData->getStrength() < strengthCost(data_.getConfById(id))) return createAddStrengthLayer();
    if (data_.isInCD(stage_)) return (void)co::showTipText(LocalizedString("public.inCDTime"));
    // The weak pointer empties when the details are gone; until then a second tap opens nothing.
    if (!detail_) detail_ = openStageInfo(id);
}

void SelectDiffLayer::offerTimes() {
    const int bought = data_.getBuyTimes(stage_);
    if (bought >= data_.getMaxStageBuyTimes(stage_)) return tipBoughtOut("act.vipMaxCannotBuy", "act.upVip", bought);
    if (dialog_) return;
    // Prices go by the number of the purchase: after 2 bought tries this asks for the cost of the
    // third.
    const double price = data_.getStageBuyCost(stage_, bought + 1);
    const std::string question =
        LocalizedString("act.buyTimes", 1) + "\n" + LocalizedString("strength.buyTimes", bought);
    const auto payDiamonds = bind([this] { buy(); });
    if (getItemNum(ticket_) <= 0) {
        dialog_ = openWindow<CostTipDialog>(question, price, "diamond", payDiamonds, showAddDiamondTip);
        return;
    }
    dialog_ = openWindow<CostTicketDialog>(question, price, ticket_,
                                           CostTicketDialog::Answers{.callback = payDiamonds,
                                                                     .failCallback = showAddDiamondTip,
                                                                     .ticketCallback = bind([this] { buy(ticket_); })});
}

void SelectDiffLayer::buy(const Value& ticket) {
    // Without a ticket only the stage is sent, which is how a purchase with diamonds differs from
    // one with a ticket.
    dispatcher.doAction(look_.buyTimes, ticket ? HttpParameters{stage_, ticket} : HttpParameters{stage_},
                        bind([this] { refresh(); }));
}
