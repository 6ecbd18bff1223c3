#pragma once
// What the chests for stars hold: before, when and after they were opened. Rewards are tables from id to amount.

#include "app/ui/Window.h"
#include "core/Value.h"

class StageStarShowRewardLayer : public Window {
public:
    StageStarShowRewardLayer(int stars, const Value& reward);
};

// Only its button closes it, and lets the rewards fly.
class StageStarRewardedLayer : public Window {
public:
    explicit StageStarRewardedLayer(const Value& reward);

private:
    void guide();
};

// All levels of a chapter together.
class StageStarAllRewardLayer : public Window {
public:
    explicit StageStarAllRewardLayer(const Value& reward);
};
