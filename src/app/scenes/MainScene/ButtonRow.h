#pragma once
// Sign-in and recharge, and to their right the buttons that come and go with what is on offer.

#include <vector>

#include "app/scenes/Screens.h"
#include "app/ui/Panel.h"

struct OfferButton;

class ButtonRow {
public:
    // Of the hub's layout. Both live as long as the scene.
    explicit ButtonRow(Panel& layout);

    void refresh();
    // The one that leads there; nothing while it is not on offer.
    Node* button(Screen screen) const;

private:
    void build(std::vector<const OfferButton*> offers);

    Node* parent_;
    // Where the row begins, and the way from one button to the next.
    Vec2 origin_, step_;
    std::vector<const OfferButton*> offers_;
    Node* row_ = nullptr;
};
