#pragma once

// A level before and after it rose: the team's, or the VIP level.
struct LevelChange {
    int pre = 0, now = 0;
};
