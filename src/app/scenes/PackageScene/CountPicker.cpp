/*
 * Holds the count for a window about one item and redraws after each button step. Derived classes
 * set the limit through most() and add to the drawing through refreshUI(), which they must call
 * once themselves, as this constructor does not.
 */
#include "app/scenes/PackageScene/CountPicker.h"

#include <algorithm>

#include "app/ui/Icons.h"

CountPicker::CountPicker(std::string_view layout, ItemView item, Steps steps)
    : Window(layout), item(std::move(item)), steps_(steps) {
    closeOnTapOutside();
    registerHoldEvent(
        owner.node("subItem"), [this] { change(-1); }, steps.seconds);
    registerHoldEvent(
        owner.node("addItem"), [this] { change(1); }, steps.seconds);
    onTap("maxItem", [this] {
        count_ = std::max(most(), steps_.least);
        refreshUI();
    });
}

// The outer max keeps plus from lowering a count that is beyond highest: at 1500 owned and chosen,
// min(1501, 1500, 999) is 999, and the count stays 1500.
void CountPicker::change(int step) {
    if (step < 0)
        count_ = std::max(count_ - 1, steps_.least);
    else
        count_ = std::max(count_, std::min({count_ + 1, most(), steps_.highest}));
    refreshUI();
}

void CountPicker::refreshUI() {
    setText("currentNum", count_);
    setText("maxNum", most());
}

void CountPicker::setIcon(std::string_view place, std::string_view itemId) { put(place, createItemIcon(itemId)); }
