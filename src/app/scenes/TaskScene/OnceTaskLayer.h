#pragma once
// Goals that pay once. The first of them belongs to the tutorial, and so does the way from here to the first
// hero who can be summoned.

#include "app/scenes/TaskScene/TaskLayer.h"

class OnceTaskLayer : public TaskLayer {
public:
    OnceTaskLayer();

private:
    void showOpen(Panel& cell, const MissionRow& mission) override;
    void whenClaimed() override { checkGuide(); }
    void checkGuide();
};
