/*
 * Lists the surplus items in the numbered places of the layout and lets the player close the
 * window or take everything anyway.
 */
#include "app/scenes/ShopScene/AnnounceOverLayer.h"

#include "app/ui/Icons.h"
#include "app/util/Places.h"

AnnounceOverLayer::AnnounceOverLayer(const AwardList& over, std::function<void()> takeAll)
    : Window("AnnounceOverLayer") {
    int slot = 0;
    for (const Reward& item : over) {
        const std::string count = formatText("count%d", ++slot);
        Node* place = owner.node(formatText("itemIcon%d", slot));
        // Places count from 1; items beyond the last place are not shown.
        if (!place) break;
        replaceNode(place, createItemIcon(item.itemId));
        setText(count, item.amount);
        setShown(count, true);
    }
    onTap("confirmItem", [this] { close(); });
    onTap("forceItem", [this, takeAll = std::move(takeAll)] {
        // Before remove, which may destroy this window and the function with it.
        takeAll();
        remove();
    });
}
