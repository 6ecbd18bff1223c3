#pragma once
// Keeps the player's clock while somebody is logged in: it moves the client's copy of the server time on,
// lets stamina and skill points recover, and asks the server now and then for what changed without us. When the
// clock shows another day of the game, however it got there, the player's data are asked for anew.

#include <cstdint>

#include "core/Notification.h"

class PlayerManager {
public:
    PlayerManager();

private:
    void timeTick();
    void timeTick40();
    void timeTick300();
    void refreshActivities();
    void refreshDay();

    Subscription ticks_, hours_, ticks40_, ticks300_;
    // Until the new day is asked for once more, when no answer came.
    int secondsToRetry_ = 0;
    std::int64_t activitiesAskedAt_ = 0;
};
