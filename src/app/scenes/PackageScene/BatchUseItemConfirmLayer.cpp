#include "app/scenes/PackageScene/BatchUseItemConfirmLayer.h"

BatchUseItemConfirmLayer::BatchUseItemConfirmLayer(const ItemView& item, const ItemUse& use)
    : CountPicker("ItemBatchUseConfirmLayer", item) {
    setIcon("itemIcon", item.key);
    setText("itemName", item.name);
    onTap("useItem", [this, &use] {
        if (!isPossible()) return refreshUI();
        useItem(use, this->item.key, count());
    });
    observe(use.success, &BatchUseItemConfirmLayer::close);
    refreshUI();
}

void BatchUseItemConfirmLayer::refreshUI() {
    CountPicker::refreshUI();
    setText("itemNum", formatNumber(getItemNum(item.key)));
}
