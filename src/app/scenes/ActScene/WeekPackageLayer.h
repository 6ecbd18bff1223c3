#pragma once

#include "app/scenes/ActScene/ActivityPage.h"

// The week's bags, one for each VIP level.
class WeekPackageLayer : public ActivityPage {
public:
    WeekPackageLayer();

private:
    bool canDraw() const override { return true; }
    void refreshUI() override;
    void fill(int vipLevel, Panel& cell);
    void buy(int vipLevel);
};
