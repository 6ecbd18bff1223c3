#pragma once

#include "app/scenes/ActScene/ActivityBgLayer.h"
#include "app/scenes/ActScene/ActivityPage.h"
#include "app/scenes/ActScene/LuckyWheel.h"

// Who has turned a wheel most. Once the wheel stands still, everybody listed takes the prize of his place.
class LuckyRankLayer : public ActivityPage {
public:
    LuckyRankLayer(const std::string& key, ActivityBgLayer& window);

private:
    bool canDraw() const override { return true; }
    void refreshUI() override;
    void countDown() override;
    Value gainsOf(const Value& reply) const override { return ActivityData::told(reply, wheel_.key)["gainawards"]; }

    bool isWheelTurning() const { return activityData->getTimer(key()) == -1; }
    bool canClaim() const;
    // What there is to know about the prizes, in one line. One that is too long runs through.
    void addShowInfo();
    void addActiveTableView();
    void addRewardTableView();

    const LuckyWheel& wheel_;
    std::vector<Value> rankListData_;
    // 0: not on the list.
    int myRanking_ = 0;
    bool isEnding_ = false;
    TableView *ranking_ = nullptr, *prizes_ = nullptr;
};
