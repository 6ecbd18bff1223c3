#pragma once
// Turns diamonds into gold, once or many times in a row. Luck may multiply what comes out.

#include <vector>

#include "app/ui/Window.h"
#include "core/Value.h"
#include "scene/TableView.h"

class AddGoldWithDiamondLayer : public Window {
public:
    AddGoldWithDiamondLayer();

private:
    void refreshUI();
    void showLimit();
    void showRecords();
    void longUseItemHandler();
    void vipItemHandler();
    void buy(bool manyTimes);
    void buyGoldSuccHandler(const Value& reply);
    void popUpGetMoney(const Value& purchase);
    void checkGuide();

    // What was bought while the window is open.
    std::vector<Value> records_;
    TableView* recordList_ = nullptr;
};
