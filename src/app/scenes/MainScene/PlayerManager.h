#pragma once
// Keeps the player's clock while somebody is logged in: it moves the client's copy of the server time on,
// lets stamina and skill points recover, and asks the server now and then for what changed without us.

#include "core/Notification.h"

class PlayerManager {
public:
    PlayerManager();

private:
    void timeTick();
    void timeTick40();
    void timeTick300();

    Subscription ticks_, ticks40_, ticks300_;
};
