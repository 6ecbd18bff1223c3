#pragma once
// Taps through the story that new players see, until the town is there.

#include "tests/screens/Driver.h"

inline constexpr Vec2 besideEverything{480, 20};

inline bool watchStory(Driver& play) {
    return play.waitUntil(
        [&] {
            if (play.isShown("frontTouchLayer")) return true;
            play.tapAt(besideEverything);
            return false;
        },
        300);
}
