#pragma once
// Rewards for diamonds: bought on one day, bought since the event began, spent since it began.

#include "app/scenes/ActScene/MilestonePages.h"

// One reward a day. A day on which too little was bought is lost.
class ContinuousChargeLayer : public MilestonePage {
public:
    ContinuousChargeLayer();

private:
    bool isToday(int row) const;
    Claim claimOf(int row) const override;
    std::string tipOf(int row) const override;
    int rowToShow() const override;
    void showTittle(Panel& cell, int row) override;
};

class CumulativeChargeLayer : public MilestonePage {
public:
    CumulativeChargeLayer();

private:
    void showTittle(Panel& cell, int row) override;
};

class ActivityConsumeLayer : public MilestonePage {
public:
    ActivityConsumeLayer();

private:
    std::string gainsTittle() const override;
};
