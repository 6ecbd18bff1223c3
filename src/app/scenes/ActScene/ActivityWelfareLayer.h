#pragma once

#include "app/ui/Panel.h"

// The first days of a newcomer, each with a bonus of its own. The keeper of the house says what today's is.
class ActivityWelfareLayer : public Panel {
public:
    ActivityWelfareLayer();

private:
    void showDays();
    void speak();

    // Today's, from 1 on; 0 when the last one has passed.
    int day_ = 0;
    // Of the names of other days.
    Color plain_;
};
