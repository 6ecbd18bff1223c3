#pragma once
// Makes a group of buttons behave as tabs: one at a time is selected.

#include <functional>
#include <string>
#include <vector>

#include "scene/Widgets.h"

struct TabLook {
    std::string normal, selected;
    Color normalColor, selectedColor;
    // A tap on the selected tab leaves none selected.
    bool click_selected_item = false;
};

class TabController {
public:
    // The buttons' titles are the captions. The callback gets the tab that was tapped.
    TabController(std::vector<Button*> menuItems, TabLook look, std::function<void(Button*)> callback,
                  Button* start = nullptr);

    // As a tap does.
    void setSelectedTab(Button* item) { state_->select(item); }
    Button* selected() const { return state_->selected.get(); }

private:
    struct State {
        void select(Button* item);
        void show(Button* item, bool isSelected) const;

        TabLook look;
        std::function<void(Button*)> callback;
        Weak<Button> selected;
    };
    // The buttons' handlers share it: the controller itself may move.
    std::shared_ptr<State> state_;
};
