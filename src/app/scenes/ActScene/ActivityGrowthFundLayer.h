#pragma once

#include "app/scenes/ActScene/ActivityPage.h"
#include "app/ui/DespLayer.h"

// Bought once; from then on each level of the team pays diamonds back.
class ActivityGrowthFundLayer : public ActivityPage {
public:
    ActivityGrowthFundLayer();

private:
    bool canDraw() const override { return true; }
    void refreshUI() override;
    std::string gainsTittle() const override;
    Value gainsOf(const Value& reply) const override { return reply["info"]["growthFund"]["gainawards"]; }
    void fill(int row, Panel& cell);
    void buyItemHandler();

    bool isBought() const { return state()["buyStatus"].number() == 1; }
    bool isClaimed(int level) const { return state()["getStatus"][std::to_string(level)].number() == 1; }
};

// The rules of the fund. Nothing opens it.
class ActFundDespLayer : public DespLayer {
public:
    ActFundDespLayer();
};
