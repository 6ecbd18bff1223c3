/*
 * Works out what the one button does now, shows it with the wait and the price, and carries out
 * the purchase. Caption and tap both rest on `next`, so they agree for the same state. The state
 * is read anew through `readState_` at each call and not kept here. `isPaid` offers what can be
 * bought, and `canChallenge` gives the reason when a fight is refused.
 */
#include "app/scenes/ArenaScene/Challenges.h"

#include "app/data/PlayerData.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"

namespace {

// Of one ticket.
constexpr int fightsATicket = 5;

// An absent level means that no level is enough, so the answer is false.
bool hasVip(VipLevel lowest) { return lowest && playerData->getVipLevel() >= *lowest; }

}  // namespace

Challenges::Challenges(Panel& screen, const ChallengeLook& look, std::function<Value()> readState,
                       std::function<void(const Value& info)> bought)
    : screen_(screen), look_(look), readState_(std::move(readState)), bought_(std::move(bought)) {}

bool Challenges::mayClear() const { return hasVip((*vipData.*look_.rules.clearLevel)()); }

// Tickets come before the wait: with no fights left and a wait running, the answer is still
// BuyTicket. GoAhead does not promise a fight, as it is also the answer when nothing may be
// bought; `canChallenge` has to decide that.
Challenges::Next Challenges::next(const Value& state) const {
    const ChallengeRules& rules = look_.rules;
    if (rules.getLeftTimes(state) <= 0) {
        // A player who is bought out but has the VIP level still gets BuyTicket;
        // `showBuyTicketTip` then tells him of the limit instead of selling.
        const bool mayBuy = !rules.isBoughtOut(state) || hasVip((*vipData.*rules.ticketLevel)());
        return mayBuy ? Next::BuyTicket : Next::GoAhead;
    }
    return rules.getCDTime(state) >= 0 && mayClear() ? Next::ClearCooldown : Next::GoAhead;
}

void Challenges::refresh() {
    const Value state = readState_();
    // A state without `battleTimes` leaves the screen as it is, and `isPaid` offers nothing for
    // it.
    if (!state["battleTimes"]) return;
    const ChallengeRules& rules = look_.rules;
    screen_.setText("leftTimes", formatText("%d / %d", rules.getLeftTimes(state), rules.getMaxTimes()));

    const Next does = next(state);
    // A negative wait means that there is none to show; 0 is still shown.
    const std::int64_t wait = rules.getCDTime(state);
    const bool isWaitShown = wait >= 0 && (does != Next::BuyTicket || look_.showsWaitBesideTicket);
    for (const char* name : {"nextChallengeTime", "challengeLabel"}) screen_.setShown(name, isWaitShown);
    if (isWaitShown) screen_.setText("nextChallengeTime", LocalizedString("arena.cdTime", DateUtil::second2hms(wait)));
    for (const char* name : {"clearCDBg", "diamondIcon", "clearCDCost"})
        screen_.setShown(name, wait >= 0 && mayClear() && does != Next::GoAhead);
    screen_.setText("clearCDCost", does == Next::BuyTicket ? rules.getTicketCost(state) : rules.getClearCost(state));
    screen_.setText("exchangeLabel", LocalizedString(does == Next::ClearCooldown ? "arena.resetCD"
                                                     : does == Next::BuyTicket   ? "arena.buyTicket"
                                                                                 : look_.goAhead));
}

bool Challenges::isPaid() {
    const Value state = readState_();
    if (!state["battleTimes"]) return false;
    const Next does = next(state);
    if (does == Next::ClearCooldown) showClearCDTip();
    if (does == Next::BuyTicket) showBuyTicketTip();
    return does == Next::GoAhead;
}

bool Challenges::canChallenge() const {
    const Value state = readState_();
    // Who may clear the wait is not stopped here, because `isPaid` makes him that offer. So
    // `isPaid` has to be asked first.
    if (look_.rules.getCDTime(state) > 0 && !mayClear()) {
        co::showTipText(LocalizedString(look_.cannotChallenge));
        return false;
    }
    if (look_.rules.getLeftTimes(state) > 0) return true;
    const VipLevel lowest = (*vipData.*look_.rules.ticketLevel)();
    co::newConfirmDialog(LocalizedString("arena.unlockBuyTicket", lowest.value_or(0)),
                         [] { openScreen(Screen::Recharge); }, {}, {.confirmText = LocalizedString("vip.recharge")});
    return false;
}

void Challenges::showClearCDTip() {
    // Both purchases share `dialog_`, so neither question opens over the other.
    if (dialog_) return;
    dialog_ = openWindow<CostTipDialog>(LocalizedString("arena.resetCDTip"), look_.rules.getClearCost(readState_()),
                                        "diamond", screen_.bind([this] { buy(look_.clear); }), showAddDiamondTip);
}

void Challenges::showBuyTicketTip() {
    const Value state = readState_();
    const int bought = state["buyTimes"].whole();
    if (look_.rules.isBoughtOut(state)) return tipBoughtOut("arena.buyMaxTip", "arena.buyTodayMaxTip", bought);
    if (dialog_) return;
    // The second line counts the ticket on offer: with `buyTimes` 2 it speaks of number 3.
    const std::string question = LocalizedString("arena.buyTimesTip", fightsATicket) + "\n" +
                                 LocalizedString("arena.buyTicketTimesTip", bought + 1);
    dialog_ = openWindow<CostTipDialog>(question, look_.rules.getTicketCost(state), "diamond",
                                        screen_.bind([this] { buy(look_.buyTicket); }), showAddDiamondTip);
}

void Challenges::buy(HttpAction action) {
    dispatcher.doAction(action, {}, screen_.bind([this](const Value& reply) {
        // `bought_` has to take in the reply first, since `refresh` reads the state again.
        bought_(reply["info"]);
        refresh();
    }));
}
