#pragma once
// Joins a window with the stage: what the player does there, the time, and the pictures.

#include <functional>

class NativeWindow;

struct GameHooks {
    // Before the stage moves on: what has arrived from outside.
    std::function<void()> eachFrame;
    // In the background the game stands still and no time passes; only the host may have something to tell.
    std::function<void()> enteredBackground, enteredForeground, waitedInBackground;
};

// Runs the stage at 60 frames a second until the player leaves. A still screen is not drawn again.
void runGame(NativeWindow& window, const GameHooks& hooks);
