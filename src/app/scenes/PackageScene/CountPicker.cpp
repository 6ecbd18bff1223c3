#include "app/scenes/PackageScene/CountPicker.h"

#include <algorithm>

#include "app/util/Common.h"
#include "app/util/Icons.h"

namespace {

// Only the button for all of them goes beyond it.
constexpr double highestStep = 999;

}  // namespace

CountPicker::CountPicker(std::string_view layout, ItemView item, double least, double repeatSeconds)
    : Window(layout), item(std::move(item)), least_(least), repeatSeconds_(repeatSeconds) {
    closeOnTapOutside();
    onHold("subItem", -1);
    onHold("addItem", 1);
    onTap("maxItem", [this] {
        count_ = std::max(most(), least_);
        refreshUI();
    });
}

void CountPicker::onHold(const char* name, int step) {
    Node* button = owner.node(name);
    const float scale = button->scaleX();
    ClickOptions options;
    options.began = [=, this](Vec2) {
        button->setScale(0.95f * scale);
        repeating_.stop();
        change(step);
        repeating_ = every(repeatSeconds_, [this, step] { change(step); });
    };
    options.ended = [=, this](Vec2) {
        button->setScale(scale);
        repeating_.stop();
    };
    registerClickEvent(
        button, [](Vec2) {}, std::move(options));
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

void CountPicker::setIcon(std::string_view place, std::string_view itemId) {
    replaceNode(owner.node(place), createItemIcon(itemId));
}
