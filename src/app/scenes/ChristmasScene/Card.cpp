/*
 * Keeps a prize with the slot it came from and shows it on a card with two sides. A swap exchanges
 * slot and prize together and redraws both faces, while the tick, the side that lies up and the
 * position stay with the card.
 */
#include "app/scenes/ChristmasScene/Card.h"

#include <utility>

#include "app/data/Currency.h"
#include "app/ui/Icons.h"
#include "app/ui/StageItemDespLayer.h"
#include "app/util/Localizable.h"

Card::Card(int slot, const Value& prize, bool isDrawn) : Panel("ChristmasCard"), slot_(slot), prize_(prize) {
    setAnchor({0.5f, 0.5f});
    setSelected(isDrawn);
    showPrize();
}

void Card::showPrize() {
    const std::string id = prize_["itemId"].text();
    Node* icon = put("itemIcon", createItemIcon(id));
    showAmount(*icon, prize_["amount"].number());
    registerItemTip(icon, id);
}

void Card::setSelected(bool isDrawn) {
    isDrawn_ = isDrawn;
    setShown("tick", isDrawn);
}

void Card::setPrice(const ChristmasData::Price& price) {
    if (const Currency* currency = findCurrency(price.type)) setImage("priceIcon", currency->priceIcon);
    setShown("priceIcon", price.price > 0);
    setText("price", price.price > 0 ? formatNumber(price.price) : LocalizedString("box.free"));
}

void Card::swapPrize(Card& other) {
    if (&other == this) return;
    std::swap(slot_, other.slot_);
    std::swap(prize_, other.prize_);
    showPrize();
    other.showPrize();
}

void Card::turn(bool isOpen) {
    if (isOpen == isOpen_) return;
    isOpen_ = isOpen;
    // Read from the height, because the width may be part-way through an earlier turn.
    const float scale = scaleY();
    // The sides change places at width 0, halfway through, where neither can be seen; with 0.5
    // seconds for a turn that is after 0.25.
    run(sequence(scaleTo(turnSeconds / 2, 0, scale), call([this, isOpen] {
                     setShown("front", isOpen);
                     setShown("back", !isOpen);
                 }),
                 scaleTo(turnSeconds / 2, scale, scale)));
}
