#pragma once

#include "app/scenes/ActScene/ActivityPage.h"

// One bag for each VIP level, at a fraction of its price.
class ActivityVipBagLayer : public ActivityPage {
public:
    ActivityVipBagLayer();

private:
    bool canDraw() const override { return true; }
    void refreshUI() override;
    Value gainsOf(const Value& reply) const override { return ActivityData::told(reply, key())["awards"]; }
    void fill(int vipLevel, Panel& cell);
    void buyVipBag(int vipLevel);
    bool isBought(int vipLevel) const { return state()["record"].has(std::to_string(vipLevel)); }
};
