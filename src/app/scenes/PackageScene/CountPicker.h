#pragma once
// A window that asks how many of an item. Minus and plus go on as long as they are held.

#include "app/data/ItemData.h"
#include "app/ui/Window.h"

class CountPicker : public Window {
protected:
    CountPicker(std::string_view layout, ItemView item, double least = 1, double repeatSeconds = 0.15);

    // Draws everything that depends on the number.
    virtual void refreshUI();
    virtual double most() const { return getItemNum(item.key); }
    // The items may have gone elsewhere while the window was open.
    bool isPossible() const { return count_ >= 1 && count_ <= most(); }
    double count() const { return count_; }
    void setIcon(std::string_view place, std::string_view itemId);

    const ItemView item;

private:
    void change(int step);

    const double least_;
    double count_ = 1;
};
