/*
 * Swaps images and caption colours of a group of buttons so that one of them looks selected, and
 * reports each change to a callback. Taps and calls from code take the same path through the
 * shared state.
 */
#include "app/ui/TabController.h"

#include "app/util/AudioFile.h"
#include "app/util/Touches.h"

TabController::TabController(std::vector<Button*> menuItems, TabLook look, std::function<void(Button*)> callback,
                             Button* start)
    : state_(std::make_shared<State>()) {
    state_->look = std::move(look);
    state_->callback = std::move(callback);
    for (Button* item : menuItems) {
        if (!item) continue;
        state_->show(item, false);
        registerMenuItemClickEvent(item, [state = state_, item] { state->select(item); }, 0, {});
    }
    // Goes the way of a tap, so the sound and the callback come here too.
    if (start) state_->select(start);
}

void TabController::State::select(Button* item) {
    playEffect(AudioFileTable::common_change_filter);
    if (selected.get() == item) {
        if (!look.click_selected_item) return;
        show(item, false);
        selected = nullptr;
    } else {
        if (selected) show(selected.get(), false);
        show(item, true);
        selected = item;
    }
    // Also after a deselection, when `selected` is already empty.
    if (callback) callback(item);
}

void TabController::State::show(Button* item, bool isSelected) const {
    const std::string& image = isSelected ? look.selected : look.normal;
    item->setImages(image, image, image);
    if (Label* caption = item->title()) caption->setColor(isSelected ? look.selectedColor : look.normalColor);
}
