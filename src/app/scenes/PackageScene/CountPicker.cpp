#include "app/scenes/PackageScene/CountPicker.h"

#include <algorithm>

#include "app/ui/Icons.h"
#include "app/util/Common.h"

namespace {

// Only the button for all of them goes beyond it.
constexpr double highestStep = 999;

}  // namespace

CountPicker::CountPicker(std::string_view layout, ItemView item, double least, double repeatSeconds)
    : Window(layout), item(std::move(item)), least_(least) {
    closeOnTapOutside();
    registerHoldEvent(
        owner.node("subItem"), [this] { change(-1); }, repeatSeconds);
    registerHoldEvent(
        owner.node("addItem"), [this] { change(1); }, repeatSeconds);
    onTap("maxItem", [this] {
        count_ = std::max(most(), least_);
        refreshUI();
    });
}

void CountPicker::change(int step) {
    if (step < 0)
        count_ = std::max(count_ - 1, least_);
    else
        count_ = std::max(count_, std::min({count_ + 1, most(), highestStep}));
    refreshUI();
}

void CountPicker::refreshUI() {
    setText("currentNum", formatNumber(count_));
    setText("maxNum", formatNumber(most()));
}

void CountPicker::setIcon(std::string_view place, std::string_view itemId) { put(place, createItemIcon(itemId)); }
