#pragma once
// The panel that slides in from the left and tells about the item that was tapped, with two buttons: one sells,
// what the other does is the page's affair.

#include <functional>
#include <string_view>

#include "app/data/ItemData.h"
#include "app/ui/Panel.h"

class ItemPanel : public Panel {
public:
    ItemPanel(std::function<void()> sell, std::function<void()> use);

    // Slides out when none of it is left.
    void show(const ItemView& item);
    // A framed text, and what stands below it.
    void describe(std::string_view framed, std::string_view below = {});
    void setUse(std::string_view caption);
    // A line that is shown only when there is something to say.
    void setWarning(std::string_view text);
    // What a use has brought rises from the item.
    void showGrowthPopup(std::string_view text, double amount);
    // For the tutorial.
    Node* useButton() const { return owner.node("funcItem"); }

private:
    void slide(bool in);

    Vec2 home_, away_;
    bool isIn_ = false;
    RunningAction sliding_;
};
