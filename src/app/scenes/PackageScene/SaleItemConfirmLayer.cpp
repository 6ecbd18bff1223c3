/*
 * Sells a chosen number of one item. The count comes from CountPicker, and refreshUI derives the
 * total from it. The window closes when the success notification arrives, not when the request is
 * sent.
 */
#include "app/scenes/PackageScene/SaleItemConfirmLayer.h"

#include "app/network/EventDispatcher.h"
#include "app/scenes/PackageScene/ItemRequests.h"
#include "app/util/AudioFile.h"

SaleItemConfirmLayer::SaleItemConfirmLayer(const ItemView& item) : CountPicker("ItemSaleConfirmLayer", item) {
    setIcon("itemIcon", item.key);
    setText("itemName", item.name);
    setText("price", getItemPrice(item.key));
    onTap("saleItem", &SaleItemConfirmLayer::saleItemHandler);
    observe(SALE_ITEM_SUCCESS, [this](const Value&) {
        playEffect(AudioFileTable::common_coin_change);
        close();
    });
    // A virtual call in the base constructor would not reach this class's refreshUI, so the first
    // fill happens here.
    refreshUI();
}

void SaleItemConfirmLayer::refreshUI() {
    CountPicker::refreshUI();
    setText("itemNum", getItemNum(item.key));
    // Three pieces at a price of 50 show 150.
    setText("totalPrice", count() * getItemPrice(item.key));
}

void SaleItemConfirmLayer::saleItemHandler() {
    // When the count cannot be sold, the display is brought up to date and nothing is sent.
    if (!isPossible()) return refreshUI();
    dispatcher.doAction(request::SALE_ITEM, {Value::table({{item.key, count()}})}, SALE_ITEM_SUCCESS);
}
