/*
 * Asks how many of an item to use and sends the chosen count.
 */
#include "app/scenes/PackageScene/BatchUseItemConfirmLayer.h"

BatchUseItemConfirmLayer::BatchUseItemConfirmLayer(const ItemView& item, const ItemUse& use)
    : CountPicker("ItemBatchUseConfirmLayer", item) {
    setIcon("itemIcon", item.key);
    setText("itemName", item.name);
    // Holds the ItemUse by reference, so that object must outlive the window. If the stock no
    // longer covers the count, a tap only redraws the numbers.
    onTap("useItem", [this, &use] {
        if (!isPossible()) return refreshUI();
        useItem(use, this->item.key, count());
    });
    // Whatever was used, the number here no longer holds.
    for (const auto& used :
         {USE_ITEM_SUCCESS, USE_ITEM_NEW_SUCCESS, ITEM_USE_STRENGTHITEM_SUCCESS, USE_SKILLPOINT_SUCCESS})
        observe(used, &BatchUseItemConfirmLayer::close);
    refreshUI();
}

void BatchUseItemConfirmLayer::refreshUI() {
    CountPicker::refreshUI();
    setText("itemNum", getItemNum(item.key));
}
