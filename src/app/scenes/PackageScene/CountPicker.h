#pragma once
// A window that asks how many of an item. Minus and plus go on as long as they are held.

#include "app/data/ItemData.h"
#include "app/ui/Window.h"

class CountPicker : public Window {
protected:
    struct Steps {
        double least = 1;
        // Only the button for all of them goes beyond it.
        double highest = 999;
        // While a button is held.
        double seconds = 0.15;
    };
    CountPicker(std::string_view layout, ItemView item, Steps steps);
    CountPicker(std::string_view layout, ItemView item) : CountPicker(layout, std::move(item), Steps()) {}

    // Draws everything that depends on the number.
    virtual void refreshUI();
    virtual double most() const { return getItemNum(item.key); }
    // The items may have gone elsewhere while the window was open.
    bool isPossible() const { return count_ >= 1 && count_ <= most(); }
    double count() const { return count_; }
    void setCount(double count) { count_ = count; }
    void setIcon(std::string_view place, std::string_view itemId);

    const ItemView item;

private:
    void change(int step);

    const Steps steps_;
    double count_ = 1;
};
