/*
 * Shows the things that are only there to be sold in a grid, with the gold they bring together,
 * and sells all of them with one request. offerSaleOfItems opens the window only if there is
 * something to sell. The ids are fixed from then on, while the amounts are looked up again for
 * drawing and for the request.
 */
#include "app/scenes/ShopScene/SaleItemLayer.h"

#include "app/data/ItemData.h"
#include "app/network/EventDispatcher.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/util/AudioFile.h"

namespace {

constexpr int columns = 2, mostRowsInView = 3;
constexpr Size cellSize{230, 90};

}  // namespace

SaleItemLayer::SaleItemLayer(std::vector<std::string> items) : Window("SaleItemLayer"), items_(std::move(items)) {
    double worth = 0;
    for (const std::string& id : items_) worth += getItemNum(id) * getItemPrice(id);
    setText("gainGold", worth);

    // The window is as high as its list.
    const int rows = std::min((static_cast<int>(items_.size()) + columns - 1) / columns, mostRowsInView);
    // One or two items fill a single row, so both nodes lose 2 * 90 = 180 in height. Five take (5
    // + 1) / 2 = 3 rows and nothing is cut; from seven on the height stays at three rows.
    shorten(static_cast<float>(mostRowsInView - rows) * cellSize.height, {"saleItemBg", "tableViewRect"});

    showCells(
        owner.node("tableViewRect"), "SaleItemCell", [this] { return static_cast<int>(items_.size()); },
        [this](int index, Panel& cell) {
            const std::string& id = items_[static_cast<std::size_t>(index)];
            cell.put("icon", createItemIcon(id));
            cell.setText("name", getItemName(id) + " " + countText(getItemNum(id)));
        });
    onTap("getItem", &SaleItemLayer::getItemHandler);
}

void SaleItemLayer::getItemHandler() {
    // Disabled before the request goes out, so that a second tap cannot send the same sale again.
    owner.get<Button>("getItem")->setEnabled(false);
    Value counts = Value::table();
    for (const std::string& id : items_) counts.set(id, getItemNum(id));
    dispatcher.doAction(request::SALE_ITEM, {counts}, bind([this] {
                            playEffect(AudioFileTable::common_coin_change);
                            remove();
                        }));
}

void offerSaleOfItems() {
    if (std::vector<std::string> items = itemData->getSaleItems(); !items.empty())
        openWindow<SaleItemLayer>(std::move(items));
}
