/*
 * Runs a grid of items under tabs together with a panel for the tapped one. Selecting a tab loads
 * items_, from which the grid fills its cells; a tap copies the item into selected_, and the panel
 * and its two buttons work on that copy. A derived page supplies the text, the use and the marks,
 * and has to call showFirstTab before anything reloads the items, since loadItems reads the tab
 * controller created there.
 */
#include "app/scenes/PackageScene/InventoryPage.h"

#include <algorithm>

#include "app/scenes/PackageScene/SaleItemConfirmLayer.h"
#include "app/ui/Icons.h"
#include "app/ui/Lists.h"
#include "app/ui/Skeletons.h"

namespace {

constexpr int columns = 4;
constexpr Size cellSize{104, 100};

}  // namespace

InventoryPage::InventoryPage(std::string_view layout, std::span<const InventoryTab> tabs)
    : MenuPage(layout), tabs_(tabs) {
    replaceWithSkeleton(owner.node("keeper"), "guideKeeper");
    list_ = showGrid(
        owner.node("tableViewRect"), cellSize, [this] { return static_cast<int>(items_.size()); },
        [this](int index, Node& cell) { fill(index, cell); });
    // Wraps a button's action so that it does nothing before the first tap on an item, and gets
    // whatever is selected at the time of the press.
    const auto withSelected = [this](auto act) {
        return [this, act] {
            if (selected_) act(*selected_);
        };
    };
    panel_ = add<ItemPanel>(
        withSelected([this](const ItemView& item) { addChild(std::make_shared<SaleItemConfirmLayer>(item)); }),
        withSelected([this](const ItemView& item) { use(item); }));
}

void InventoryPage::onEnter() {
    MenuPage::onEnter();
    // Reads and resets the flag in one go. The first entry finds it false and skips the refresh;
    // an entry after onExit finds it true.
    if (!std::exchange(wasCovered_, false)) return;
    refreshItems();
    refreshPanel();
}

void InventoryPage::onExit() {
    wasCovered_ = true;
    MenuPage::onExit();
}

// Left to the derived constructor, because filling a cell calls mark, and a virtual call made
// while the base is being built would not reach the override.
void InventoryPage::showFirstTab() {
    std::vector<Button*> buttons;
    for (const InventoryTab& tab : tabs_) buttons.push_back(owner.get<Button>(tab.button));
    tabController_.emplace(buttons, tabLook, [this](Button*) {
        loadItems();
        list_->reload();
    });
    tabController_->setSelectedTab(buttons.front());
    rowsAtFirst_ = rowCount();
}

void InventoryPage::loadItems() {
    const Button* selected = tabController_->selected();
    const auto tab = std::find_if(tabs_.begin(), tabs_.end(),
                                  [&](const InventoryTab& each) { return owner.node(each.button) == selected; });
    // The tab holds a pointer to a member function of ItemData, which is called here on the object
    // behind itemData.
    items_ = (*itemData.*tab->items)();
    setShown("emptyTip", items_.empty());
    setShown("talk", !items_.empty());
}

void InventoryPage::refreshItems() {
    loadItems();
    // Rows are compared, not items: going from 10 items to 9 leaves 3 rows, so the list can be
    // redrawn in place.
    rowCount() == rowsAtFirst_ ? list_->reloadInPlace() : list_->reload();
}

int InventoryPage::rowCount() const { return (static_cast<int>(items_.size()) + columns - 1) / columns; }

void InventoryPage::fill(int index, Node& cell) {
    const ItemView item = items_[static_cast<std::size_t>(index)];
    const Icon icon = createItemIcon(item.key);
    icon->setName(item.key);
    icon->setPosition(cellSize.width / 2, cellSize.height / 2);
    icon->setOpacity(0);
    // The icons appear one after another: the first waits 0.05 seconds, the second 0.1, and from
    // the third on 0.15.
    icon->run(sequence(delay(std::min(0.05 * (index + 1), 0.15)), fadeIn(0.2)));

    showAmount(*icon, item.number);
    mark(*icon, item);
    registerCellTouchedWithScaleEvent(icon.get(), [this, item](Vec2) { select(item); });
    cell.addChild(icon);
}

// Index 9 lies in row 2, column 1. With a start offset of -500 the list moves to -500 + 200 =
// -300, and never past 0. The result is the icon inside the cell, or null when the list has no
// such row at hand.
Node* InventoryPage::scrollTo(std::size_t index) {
    const int row = static_cast<int>(index) / columns;
    if (const float start = list_->startOffset(); start < 0)
        list_->setOffset(std::min(start + static_cast<float>(row) * cellSize.height, 0.0f));
    const Node* cells = list_->row(row);
    return cells ? cells->children()[index % columns]->children().front().get() : nullptr;
}

void InventoryPage::select(const ItemView& item) {
    selected_ = item;
    refreshPanel();
}

void InventoryPage::refreshPanel() {
    if (!selected_) return;
    panel_->show(*selected_);
    describe(*selected_);
}
