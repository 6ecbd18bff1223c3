/*
 * Runs a card game for prizes: cards lie open, are covered and shuffled, and one is tapped to
 * draw. status_ holds the phase, and refresh shows the buttons that belong to it, so handlers set
 * status_ before they call refresh. Prizes, prices and the slot that was drawn are read from
 * christmasData after the server has replied. The shuffle moves the cards for the eye alone, since
 * reveal gives the tapped card whatever prize the server chose.
 */
#include "app/scenes/ChristmasScene/ChristmasLayer.h"

#include <algorithm>
#include <numeric>

#include "app/data/Currency.h"
#include "app/network/EventDispatcher.h"
#include "app/scenes/Screens.h"
#include "app/ui/GameCommon.h"
#include "app/ui/Skeletons.h"
#include "app/util/AudioFile.h"
#include "app/util/DateUtil.h"
#include "app/util/Display.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/RandomManager.h"

namespace {

constexpr std::size_t slots = 6, slotsInRow = 3;

// Slots count from 0 and the nodes from 1: slot 0 lies at card1, slot 5 at card6.
std::string nameOf(std::size_t slot) { return "card" + std::to_string(slot + 1); }

}  // namespace

ChristmasLayer::ChristmasLayer() : Window("ChristmasLayer") {
    onTap("startItem", &ChristmasLayer::startItemHandler);
    onTap("backItem", &ChristmasLayer::backItemHandler);
    onTap("refreshItem", &ChristmasLayer::refreshItemHandler);
    // The free refresh goes straight to the request, while refreshItem asks about the cost first.
    onTap("refreshFreeItem", &ChristmasLayer::layOutNewCards, 1);
    observe(NOTI_TIMER, &ChristmasLayer::countDown);
    // A new day brings free draws.
    observe(NOTI_INTEGRAL_POINT, [this] {
        dispatcher.doNoloadingAction(request::ACTIVITY_REVERSALCARD_GETMAININFO, {}, bind([this] { refresh(); }));
    });
    refresh();
}

void ChristmasLayer::visit() {
    dispatcher.doAction(request::ACTIVITY_REVERSALCARD_GETMAININFO, {}, [] {
        // Checked after the reply, so the window opens on fresh data, or the player is told that
        // the event is closed.
        if (christmasData->isActOpen()) return (void)openWindow<ChristmasLayer>();
        co::newTipDialog(LocalizedString("christmasCard.closeTip"), [] { notifications.post(NOTI_ACTIVITY); });
    });
}

void ChristmasLayer::refresh() {
    countDown();
    addCards();
    // Cards that already lie there keep the price they were made with, so it is set anew for the
    // phase in which their backs are seen.
    if (status_ == Status::Start)
        for (Card* card : cards_) card->setPrice(christmasData->getCardPrice());
    setShown("normalLayer", status_ == Status::Normal);
    setShown("startLayer", status_ == Status::Start);
    setShown("refreshLayer", status_ == Status::Refresh);
    showPrice("norRefreshCostType", "norRefreshPriceLabel", christmasData->getRefreshCost());
    showPrice("norStartCostType", "norstartPriceLabel", christmasData->getCardPrice());
    const int free = christmasData->getFreeTimes();
    setShown("freeTimesLabel", free > 0);
    setText("freeTimesLabel", formatText("%s:%d", LocalizedString("christmasCard.freeTimesTip"), free));
}

void ChristmasLayer::addCards() {
    // Cards on the table are kept; to lay out others, cards_ has to be emptied first, as
    // layOutNewCards does.
    if (!cards_.empty()) return;
    const Value flop = christmasData->getFlops();
    for (std::size_t slot = 0; slot < slots; ++slot) {
        const Value prize = flop[std::to_string(slot)];
        const int key = static_cast<int>(slot);
        // A slot without a prize gets no card, so cards_ can hold fewer than six.
        if (!prize) continue;
        Card* card = put(nameOf(slot), std::make_shared<Card>(key, prize, christmasData->isCardReversed(key)));
        if (!card) continue;
        card->setPrice(christmasData->getCardPrice());
        card->onTap([this, card] { drawCard(*card); });
        cards_.push_back(card);
    }
}

void ChristmasLayer::showPrice(const char* icon, const char* label, const ChristmasData::Price& price) {
    if (const Currency* currency = findCurrency(price.type)) setImage(icon, currency->priceIcon);
    setText(label, price.price > 0 ? formatNumber(price.price) : LocalizedString("box.free"));
}

void ChristmasLayer::countDown() {
    if (isOver_) return;
    const std::int64_t left = christmasData->getActEndTime() - globle->loginTime;
    // With exactly 0 left the event still counts as running; the first negative value ends it.
    if (left >= 0) return setText("leftTimeText", DateUtil::timeLeft(left));
    // Set before the dialog opens, because the timer goes on calling and would open another one
    // with the next tick.
    isOver_ = true;
    // The town takes the tree away when the server says so.
    co::newTipDialog(LocalizedString("christmasCard.closeTip"), bind([this] {
                         dispatcher.doAction(request::ACTIVITY_REVERSALCARD_GETMAININFO, {}, bind([this] {
                                                 remove();
                                                 notifications.post(NOTI_ACTIVITY);
                                             }));
                     }));
}

// --- covering and shuffling

void ChristmasLayer::turnOthers(bool isOpen) {
    playEffect(AudioFileTable::flip_book_page);
    // Drawn cards are passed over, so they stay face up while the others are covered and
    // uncovered.
    for (Card* card : cards_)
        if (!card->isDrawn()) card->turn(isOpen);
}

void ChristmasLayer::startItemHandler() {
    status_ = Status::Start;
    refresh();
    turnOthers(false);
    // Waits for the length of a whole turn, so that the cards are face down before they change
    // places.
    pause(Card::turnSeconds, [this] { shuffle(); });
}

Vec2 ChristmasLayer::placeOf(std::size_t slot) const { return owner.node(nameOf(slot))->position(); }

// Once around their rows, together in the middle, and out again.
void ChristmasLayer::shuffle() {
    constexpr double step = 1.0 / 6, gather = 0.5;
    std::vector<std::size_t> targets(cards_.size());
    std::iota(targets.begin(), targets.end(), 0);
    // Takes a random entry out and puts it at the end, once for each card: from 0 1 2 3 4 5 with
    // the third taken comes 0 1 3 4 5 2. The entries are only reordered, so no two cards get the
    // same target.
    for (std::size_t i = 0; i < targets.size(); ++i) {
        const auto taken = targets.begin() + randomBetween(0, static_cast<int>(targets.size()) - 1);
        std::rotate(taken, taken + 1, targets.end());
    }
    // Slots 2 and 3 end the first row and begin the second, so halfway between these opposite
    // corners lies the centre.
    const Vec2 middle = (placeOf(slotsInRow - 1) + placeOf(slotsInRow)) * 0.5f;
    for (std::size_t i = 0; i < cards_.size(); ++i) {
        // Whole-number division gives the first slot of the row: for card 4 it is 4 / 3 * 3 = 3.
        const std::size_t row = i / slotsInRow * slotsInRow;
        std::vector<Action> moves;
        // Steps back through the row and around its end: card 4 visits slots 3, 5 and 4. Adding
        // slotsInRow keeps the unsigned difference from falling below 0.
        for (std::size_t j = 1; j <= slotsInRow; ++j)
            moves.push_back(moveTo(step, placeOf(row + (i - row + slotsInRow - j) % slotsInRow)));
        moves.push_back(moveTo(gather, middle));
        moves.push_back(moveTo(gather, placeOf(targets[i])));
        cards_[i]->run(sequence(std::move(moves)));
    }
    // 3 steps of 1/6 and twice 0.5 make 1.5 seconds, the length of the movement above.
    pause(slotsInRow * step + 2 * gather, [] {});
}

void ChristmasLayer::backItemHandler() {
    status_ = Status::Normal;
    refresh();
    turnOthers(true);
    pause(Card::turnSeconds, [] {});
}

// --- drawing

void ChristmasLayer::drawCard(Card& tapped) {
    // Outside the Start phase the cards lie open, and a drawn card has given its prize already;
    // such taps do nothing.
    if (status_ != Status::Start || tapped.isDrawn()) return;
    // Drops the key of an earlier draw before asking, so that the one reveal reads belongs to this
    // draw.
    christmasData->forgetNewItem();
    dispatcher.doAction(request::ACTIVITY_REVERSALCARD, {}, bind([this, card = &tapped] { reveal(*card); }));
}

// The server chose the prize; the card that was tapped turns out to hold it.
void ChristmasLayer::reveal(Card& tapped) {
    // Searched by slot and not by index, because slots move between cards with each swap.
    const auto chosen =
        std::ranges::find_if(cards_, [](const Card* card) { return card->slot() == christmasData->newItemKey(); });
    // Done while the tapped card is still face down, so the exchange of its prize is not seen.
    if (chosen != cards_.end()) tapped.swapPrize(**chosen);
    tapped.turn(true);
    playEffect(AudioFileTable::tavern_pop_item);
    tapped.setSelected(true);
    // One second covers the half-second turn and leaves time to look at the prize before the other
    // cards open.
    pause(1, [this] {
        status_ = statusNow();
        refresh();
        turnOthers(true);
    });
}

// --- new prizes

void ChristmasLayer::refreshItemHandler() {
    const ChristmasData::Price cost = christmasData->getRefreshCost();
    // Copies the currency's name, since the dialog uses this after cost is gone.
    const auto cannotPay = [type = cost.type] { type == "gold" ? showAddGoldTip() : showAddDiamondTip(); };
    openWindow<CostTipDialog>(LocalizedString("christmasCard.refreshCostTip"), cost.price, cost.type,
                              bind([this] { layOutNewCards(); }), cannotPay,
                              CostTipDialog::Extra{.bg = "christmasCard_dialog_bg.png"});
}

void ChristmasLayer::layOutNewCards() {
    dispatcher.doAction(request::ACTIVITY_REVERSALCARD_REFRESH, {}, bind([this] {
                            // New cards are made face up, which belongs to the Normal phase.
                            status_ = Status::Normal;
                            playEffect(AudioFileTable::common_shop_refresh_success);
                            Node* table = owner.node(nameOf(0))->parent();
                            for (std::size_t slot = 0; slot < slots; ++slot) {
                                Armature* sparkle = playOnce(*table, "cardReset", "Start", placeOf(slot));
                                sparkle->setScale(retina);
                                sparkle->setZOrder(2);
                            }
                            // cards_ is empty at once, while the cards themselves go after 0.1
                            // seconds. The refresh at 0.11 then finds no cards and lays out the
                            // new ones where the old have just left.
                            for (Card* card : std::exchange(cards_, {})) card->after(0.1, [card] { card->remove(); });
                            after(0.11, [this] { refresh(); });
                        }));
}
