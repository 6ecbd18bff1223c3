#pragma once

#include "app/scenes/ActScene/ActivityPage.h"
#include "app/ui/Window.h"

// Who spends the most diamonds on the tavern's chests. After the end everybody listed takes the prize of his place.
class CapRankLayer : public ActivityPage {
public:
    CapRankLayer();

private:
    enum class Period { Running, Claiming, Outside };

    void refreshUI() override;
    Period period() const;
    // Why a tap on the claim button brings nothing; empty when there is something to take.
    std::string reasonAgainstClaim() const;
    void receiveItemHandler();
    void fill(int row, Panel& cell);

    TableView* prizes_ = nullptr;
};

// The whole list.
class ActivityRankLayer : public Window {
public:
    ActivityRankLayer();

private:
    void addTableView(const Value& ranking);
};
