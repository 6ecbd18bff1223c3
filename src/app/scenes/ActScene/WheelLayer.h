#pragma once

#include <vector>

#include "app/scenes/ActScene/ActivityPage.h"

// Seven prizes on a wheel, one draw a day; what was drawn is not drawn again.
class WheelLayer : public ActivityPage {
public:
    WheelLayer();

private:
    bool canDraw() const override { return true; }
    void refreshUI() override;
    bool isBusy() const override { return isTurning_; }
    void showPrize(int place);
    bool isDrawn(int place) const { return state()["record"].has(std::to_string(place)); }
    bool canTurn() const;
    void turn();
    void getAwardSuccHandler(const Value& reply);

    // The light runs round, hops between the prizes that are left, and stops on the one that was drawn.
    void addExtractAnimation(int prize, const Value& reply);
    void light(int place);
    int anyOther() const;
    void stamp(int prize);

    // Before this draw.
    std::vector<int> left_;
    int lit_ = 0;
    bool isTurning_ = false;
};
