#pragma once
// The merchant with bundles: each is sold whole, for some hours, at a fraction of its price.

#include <vector>

#include "app/scenes/ShopScene/ShopKeeper.h"
#include "app/ui/Window.h"
#include "scene/TableView.h"

class ShopAdventureLayer : public Window {
public:
    ShopAdventureLayer();

private:
    void refreshUI();
    void fill(int level, Panel& cell);
    void showTime(int level, Panel& cell);
    void buyItemHandler(int level);
    void boughtHandler(const Value& reply);

    ShopKeeper keeper_;
    std::vector<int> levels_;
    TableView* list_ = nullptr;
};
