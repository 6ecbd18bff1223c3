#include "app/util/Scheduler.h"

#include "app/util/DateUtil.h"
#include "app/util/NotifyName.h"
#include "core/Guard.h"

Module<Scheduler> scheduler{"app/util/Scheduler"};

namespace {

struct Period {
    double seconds;
    Notification<> notification;
};
constexpr Period periods[] = {
    {1, NOTI_TIMER}, {3, NOTI_TIMER_3S}, {10, NOTI_TIMER_10S}, {40, NOTI_TIMER_40S}, {300, NOTI_TIMER_300S}};

}  // namespace

void Scheduler::startTimer() {
    hour_ = DateUtil::hoursStruck();
    frames_ = director.everyFrame([this](double seconds) { tick(seconds); });
}

void Scheduler::tick(double seconds) {
    for (std::size_t i = 0; i < std::size(periods); ++i) {
        gathered_[i] += seconds;
        if (gathered_[i] <= periods[i].seconds) continue;
        gathered_[i] -= periods[i].seconds;
        // A failing observer must not stop the clocks of the others.
        guarded([&] { notifications.post(periods[i].notification); });
        // The clock has moved on by now: its keeper hears NOTI_TIMER too.
        if (i == 0) announceHour();
    }
}

void Scheduler::announceHour() {
    const std::int64_t hour = DateUtil::hoursStruck();
    // A reply may also put the clock back a little; an hour is not struck twice for that.
    if (hour == hour_ || hour == hour_ - 1) return;
    hour_ = hour;
    guarded([] { notifications.post(NOTI_INTEGRAL_POINT); });
}
