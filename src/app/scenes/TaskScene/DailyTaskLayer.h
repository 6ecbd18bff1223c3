#pragma once
// The missions of the day, with the meals, the sweep tickets and the month card.

#include "app/scenes/TaskScene/TaskLayer.h"

class DailyTaskLayer : public TaskLayer {
public:
    DailyTaskLayer();

    void guideCloseSelf(std::function<void()> done) override { pointAtClose(std::move(done)); }

private:
    void showOpen(Panel& cell, const MissionRow& mission) override;
    void showMonthCard(Panel& cell);
    void tapOpen(const MissionRow& mission) override;
    void claim(const MissionRow& mission) override;
};
