#pragma once
// The pulse of the running game: one notification a second (NOTI_TIMER), one at each full hour of the
// server's clock, also when a reply moves the clock over it, and one every 3, 10, 40 and 300 seconds. Runs
// while the hub exists, fights included.

#include "core/Module.h"
#include "scene/Director.h"

class Scheduler {
public:
    void startTimer();
    void endTimer() { frames_.stop(); }

private:
    void tick(double seconds);
    void announceHour();

    GlobalTimer frames_;
    // The last one that was announced.
    std::int64_t hour_ = 0;
    // Seconds gathered towards each period.
    double gathered_[5] = {};
};

extern Module<Scheduler> scheduler;
