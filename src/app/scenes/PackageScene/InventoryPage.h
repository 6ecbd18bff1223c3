#pragma once
// What the bag and the shards have in common: icons under tabs, and a panel about the one that was tapped.

#include <optional>
#include <span>

#include "app/scenes/MainScene/MenuPage.h"
#include "app/scenes/PackageScene/ItemPanel.h"
#include "scene/TableView.h"

struct InventoryTab {
    const char* button;
    std::vector<ItemView> (ItemData::*items)() const;
};

class InventoryPage : public MenuPage {
public:
    void onEnter() override;
    void onExit() override;

protected:
    // The tabs must stay where they are.
    InventoryPage(std::string_view layout, std::span<const InventoryTab> tabs);
    // Once the page is able to draw its items.
    void showFirstTab();

    // The tab's items as they are now. As long as the list has the length it was opened with, it stays where the
    // player has scrolled it.
    void refreshItems();
    // For the tutorial.
    Node* scrollTo(std::size_t index);

    void select(const ItemView& item);
    void refreshPanel();
    // The rest of the panel, beyond name, number and price.
    virtual void describe(const ItemView& item) = 0;
    virtual void use(const ItemView& item) = 0;
    // What lies on an icon of the list.
    virtual void mark(Node& icon, const ItemView& item) const { (void)icon, (void)item; }

    const std::vector<ItemView>& items() const { return items_; }
    ItemPanel* panel() const { return panel_; }

private:
    void loadItems();
    int rowCount() const;
    void fill(int index, Node& cell);

    std::span<const InventoryTab> tabs_;
    std::optional<TabController> tabController_;
    std::vector<ItemView> items_;
    int rowsAtFirst_ = 0;
    // A fight may have covered the page and brought something.
    bool wasCovered_ = false;
    TableView* list_ = nullptr;
    ItemPanel* panel_ = nullptr;
    std::optional<ItemView> selected_;
};
