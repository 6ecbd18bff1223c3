/*
 * Turns the window's events into touches, keys and typed text for the stage, and runs one frame
 * after another until handleEvents returns false. In each round events come first, then the host's
 * hook, the stage's time, the picture and at last a sleep until the next frame is due. Two clocks
 * are kept: the steady one measures frames, the wall clock notices that the process has stood
 * still.
 */
#include "scene/GameLoop.h"

#include <algorithm>
#include <chrono>
#include <thread>

#include "core/Guard.h"
#include "platform/NativeWindow.h"
#include "scene/Director.h"
#include "scene/Texture.h"
#include "scene/Widgets.h"

namespace {

using Clock = std::chrono::steady_clock;
// Goes on while the machine sleeps.
using WallClock = std::chrono::system_clock;

constexpr std::chrono::duration<double> frameLength{1.0 / 60};
// A frame that took longer than this was a load; the stage goes on as if it had not happened.
constexpr double longestStageStep = 0.1;
// After this the machine has slept, the game was stopped or the clock was set; a window that was put away is the same.
constexpr std::chrono::seconds longestFrame{30};

// A focused box takes all keys, so Back first ends the typing and only the next press reaches the
// scene.
void pressKey(Key key) {
    EditBox* box = EditBox::focused();
    if (!box) {
        if (key == Key::Back && director.runningScene()) director.runningScene()->onBackKey();
        return;
    }
    if (key == Key::Backspace) box->eraseBackwards();
    if (key == Key::Return) box->pressReturn();
    if (key == Key::Back) box->blur();
}

NativeWindow::Events eventsOfStage() {
    NativeWindow::Events events;
    events.touchBegan = [](int finger, float x, float y) { director.touchBegan(finger, director.pointAt(x, y)); };
    events.touchMoved = [](int finger, float x, float y) { director.touchMoved(finger, director.pointAt(x, y)); };
    events.touchEnded = [](int finger, float x, float y) { director.touchEnded(finger, director.pointAt(x, y)); };
    events.touchCancelled = [](int finger) { director.touchCancelled(finger); };
    events.keyPressed = [](Key key) { guarded(pressKey, key); };
    events.textTyped = [](std::string_view text) {
        if (EditBox* box = EditBox::focused()) guarded([&] { box->typeText(text); });
    };
    events.textComposed = [](std::string_view text) {
        if (EditBox* box = EditBox::focused()) guarded([&] { box->composeText(text); });
    };
    return events;
}

}  // namespace

void runGame(NativeWindow& window, const GameHooks& hooks) {
    Clock::time_point last = Clock::now(), next = last;
    WallClock::time_point lastSeen = WallClock::now();
    bool pictureLost = true;
    NativeWindow::Events events = eventsOfStage();
    events.resized = [&](int width, int height) {
        director.setFrameSize(width, height);
        fitTexturesToWindow();
        pictureLost = true;
    };
    events.enteredBackground = hooks.enteredBackground;
    events.waitedInBackground = hooks.waitedInBackground;
    // Restarting both clocks keeps the time away out of the next frame. As `lastSeen` is set here
    // too, the check in the loop does not call the hook a second time.
    events.enteredForeground = [&] {
        last = Clock::now();
        lastSeen = WallClock::now();
        if (hooks.enteredForeground) hooks.enteredForeground();
    };
    while (window.handleEvents(events)) {
        // The difference is taken without its sign because the wall clock can also be set back.
        if (std::chrono::abs(WallClock::now() - lastSeen) > longestFrame) events.enteredForeground();
        lastSeen = WallClock::now();
        if (hooks.eachFrame) guarded(hooks.eachFrame);
        const Clock::time_point now = Clock::now();
        const double seconds = std::chrono::duration<double>(now - last).count();
        last = now;
        // A load of 0.4 seconds gives 0.4 to the global timers and 0.1 to the stage.
        director.advance(seconds, std::min(seconds, longestStageStep));
        // The exchange asks for a picture in any case just once, on the first frame and after a
        // resize.
        if (director.render(std::exchange(pictureLost, false))) window.present();
        window.setTextInput(EditBox::focused() != nullptr);

        // Counting on from the last due time keeps the pace even when sleeps run a little long.
        // After a late frame `now` wins, so lost frames are not made up in a rush.
        next = std::max(next + std::chrono::duration_cast<Clock::duration>(frameLength), now);
        std::this_thread::sleep_until(next);
    }
}
