#pragma once
// One picture of the story. It shows its layout, plays the layout's timelines "step2", "step3" ... at a tap or
// after some seconds, lets "from2" and the like run on from their step, ends as its page says, and calls once when
// it is over.

#include <functional>
#include <string>

#include "app/ui/Panel.h"

// How a picture comes, goes on and ends.
struct StoryPage {
    // Of the layout: "1_1" stands for StoryBoard1_1.
    const char* name;
    // Otherwise it is there, or gone, at once.
    bool slidesIn = true, slidesOut = true;
    // Appears from behind a veil that vanishes in so many seconds.
    struct Veil {
        Color color;
        double seconds = 0, hold = 0;
    } reveal = {}, ending = {};
    // Written on the last veil, and read for a while.
    const char* caption = nullptr;
    // A heavy step is heard, and only the player goes on from here.
    bool shakes = false;
    // 0: goes on as soon as it is seen, but waits for a tap when the player tapped before that.
    double secondsAStep = 3;
};

class StoryBoard : public Panel {
public:
    StoryBoard(const StoryPage& page, std::function<void()> done);

    void moveOn();
    void moveOff();

private:
    void onMoveOn();
    void waitForStep();
    void onStep();
    void end();
    void showCaption();
    void finish();

    void playFrames(const char* node, double interval);
    void shake();
    Node* addVeil(const StoryPage::Veil& veil, int opacity);

    const StoryPage page_;
    std::function<void()> done_;
    int step_ = 1;
    // While a veil moves, and once everything was shown.
    bool isDeaf_ = false;
    bool wasTappedTooSoon_ = false;
    RunningAction nextStep_;
    Weak<Node> lastVeil_, caption_;
};
