/*
 * Turns the raw touches of a node into taps, holds and tips. Most of the register functions build
 * one TouchListener whose callbacks share what they remember through a shared_ptr, and hand it to
 * the node. Clicks, button taps and window taps must pass takeTap, which compares them with
 * lastTap, the one record shared by the nodes of all screens. LongClick keeps its own state and
 * does not ask it.
 */
#include "app/util/Touches.h"

#include <algorithm>
#include <cmath>
#include <memory>
#include <utility>

#include "app/util/AudioFile.h"
#include "app/util/Display.h"
#include "app/util/Places.h"
#include "core/Log.h"
#include "scene/Director.h"

// constinit has the text ready before any start-up code runs, so the default of ClickOptions can
// be used there too.
constinit const std::string_view usualClickSound = AudioFileTable::common_click_feedback;

namespace {

// A second click on the same node within this time is the shiver of a finger.
constexpr double clickPause = 0.05;
// A finger that scrolls a list presses nothing in it.
constexpr double waitInLists = 0.05;
// Two taps within this time are one intention. Whoever goes back through several rooms taps more slowly.
constexpr double secondTap = 0.45;

// The last one that counted.
struct {
    Weak<Node> part;
    std::string name;
    Vec2 point;
    // So far back that the first tap never counts as a second one.
    double time = -1e9;
} lastTap;

// Also when it was drawn anew. What is no button may have moved up in its row: taps clear a line-up one after another.
bool isSameAgain(Node& control) {
    if (&partOfScene(control) != lastTap.part.get()) return false;
    return control.name() == lastTap.name || !dynamic_cast<Button*>(&control);
}

// False for what is no tap of its own.
bool takeTap(Node& control, double pauseSeconds = 0) {
    const Vec2 point = director.touchPoint();
    // Must come before the record is replaced, since it compares with the previous tap.
    if (isSecondTap(control, point, pauseSeconds)) return false;
    // One touch may be heard by several; the topmost is meant.
    if (lastTap.time < director.now()) lastTap = {&partOfScene(control), control.name(), point, director.now()};
    return true;
}

// Callbacks are optional, and calling an empty std::function would throw.
void call(const TouchCall& function, Vec2 point) {
    if (function) function(point);
}

// Common ground of the click and cell functions. Touches are refused, accepted and judged here;
// the callers differ only in their options and in whether the touch is swallowed.
void registerTouchSprite(Node* node, TouchCall click, ClickOptions options, bool swallows) {
    struct State {
        Vec2 start;
        // Of this node alone, while lastTap is shared by all.
        double clickTime = -1e9;
        // A copy, because options.sound is only a view and the click may come long after the
        // caller's text is gone.
        std::string sound;
        NodePress press;
    };
    // A node with a look of its own, or with nothing to click, does not get the common one on top.
    const bool answers = click && !options.began;
    const auto state = std::make_shared<State>();
    state->sound = options.sound;
    const Weak<Node> self(node);
    TouchListener listener;
    listener.swallows = swallows;
    listener.began = [=](Vec2 point) {
        if (director.now() - state->clickTime < clickPause || !checkCollision(self.get(), point)) return false;
        state->start = point;
        if (answers) state->press.begin(self.get(), NodePress::Around::Middle, swallows ? 0 : waitInLists);
        call(options.began, point);
        return true;
    };
    listener.moved = [self, state](Vec2 point) {
        // Further moves do nothing more, because the first end clears the press.
        if (!checkMoveOffset(state->start, point, clickRadius())) state->press.end(self.get(), false);
    };
    listener.ended = [self, state, click, options](Vec2 point) {
        // The look of being pressed is undone before any check, so a touch that turns out to be no
        // click leaves nothing behind.
        state->press.end(self.get());
        call(options.ended, point);
        // Asked after options.ended, which may have removed the node; from here on self is known
        // to exist.
        if (!checkCollision(self.get(), point) || !checkMoveOffset(state->start, point, clickRadius())) return;
        if (director.now() - state->clickTime < options.pauseSeconds) return;
        if (!takeTap(*self.get(), options.pauseSeconds)) return;
        state->clickTime = director.now();
        // Without a click the tap was still recorded, so it counts against a quick second one, but
        // it stays silent.
        if (!click) return;
        playEffect(state->sound);
        click(point);
    };
    // Undoes the look of being pressed.
    listener.cancelled = [self, state, options](Vec2 point) {
        state->press.end(self.get(), false);
        call(options.ended, point);
    };
    node->setListener(std::move(listener));
}

// The scale is read now, not at the press: whatever scale the node gets later is replaced by this
// one on release. Set it before registering.
ClickOptions shrinkWhilePressed(Node* node) {
    const float scale = node->scaleX();
    ClickOptions options;
    // Needs no check of the node, since began is called only after checkCollision has found it.
    // The release below may come when it is gone.
    options.began = [node = Weak<Node>(node), scale](Vec2) { node->setScale(0.95f * scale); };
    options.ended = [node = Weak<Node>(node), scale](Vec2) {
        if (node) node->setScale(scale);
    };
    return options;
}

}  // namespace

void NodePress::begin(Node* node, Around around, double wait) {
    constexpr float points = 7, mostOfIt = 0.08f;
    const Rect box = node->worldBox();
    // The ground of a whole screen stays where it is.
    if (box.isEmpty() || box.width >= director.designSize().width) return;
    // The longer side gives way by 7 points, but never by more than 8%. With a retina of 1, a side
    // of 200 gives 7 / 200 = 0.035, and a side of 50 would give 0.14 and is held at 0.08.
    const float give = std::min(mostOfIt, points * retina / std::max(box.width, box.height));
    const Vec2 place{box.x + box.width / 2, around == Around::Feet ? box.y : box.y + box.height / 2};
    // Set only past the early return, so that end does not finish a press that never started.
    isDown_ = true;
    press_.begin(*node, {1 - give, 1 + give / 2, 0.04, 0.16}, node->toOwn(place), wait);
}

void NodePress::end(Node* node, bool isTap) {
    // The exchange lets end be called repeatedly, by a move and then by the release; only the
    // first call after a begin has an effect.
    if (std::exchange(isDown_, false) && node) press_.end(*node, isTap);
}

bool checkCollision(const Node* node, Vec2 point) { return node && node->worldBox().contains(point); }

bool isSecondTap(Node& control, Vec2 point, double pauseSeconds) {
    const double since = director.now() - lastTap.time;
    // No time has passed when several listeners hear the same touch; they must not block each
    // other.
    if (since <= 0 || !checkMoveOffset(lastTap.point, point, 2 * clickRadius())) return false;
    // The same control waits only for its own pause, anything else at least 0.45 seconds. With a
    // pause of 0.3, a tap after 0.4 seconds counts on the same button but not on another that has
    // taken its place.
    return since < (isSameAgain(control) ? pauseSeconds : std::max(pauseSeconds, secondTap));
}

float clickRadius() { return 20 * retina; }

bool checkMoveOffset(Vec2 start, Vec2 end, float limit) {
    // A square, not a circle, and the limit itself is already too far.
    return std::fabs(start.x - end.x) < limit && std::fabs(start.y - end.y) < limit;
}

void registerClickEvent(Node* node, TouchCall click, ClickOptions options) {
    registerTouchSprite(node, std::move(click), std::move(options), true);
}

void registerCellTouchedEvent(Node* node, TouchCall click, ClickOptions options) {
    registerTouchSprite(node, std::move(click), std::move(options), false);
}

void registerCellTouchedWithScaleEvent(Node* node, TouchCall click, double pauseSeconds) {
    ClickOptions options = shrinkWhilePressed(node);
    options.pauseSeconds = pauseSeconds;
    registerTouchSprite(node, std::move(click), std::move(options), false);
}

// Inside this function `call` is the caller's function, not the helper above.
void registerHoldEvent(Node* node, std::function<void()> call, double repeatSeconds) {
    ClickOptions options = shrinkWhilePressed(node);
    // Shared, because the press starts the action and the release must stop that same one.
    const auto repeating = std::make_shared<RunningAction>();
    options.began = [=, shrink = std::move(options.began)](Vec2 point) {
        shrink(point);
        // A press that follows another without a release would otherwise leave two repeats
        // running.
        repeating->stop();
        *repeating = node->every(repeatSeconds, call);
        call();
    };
    // Also reached when the touch is cancelled, so the repeating ends in either case.
    options.ended = [=, grow = std::move(options.ended)](Vec2 point) {
        repeating->stop();
        grow(point);
    };
    // The empty click is there for its sound, which plays on release if the touch was a tap.
    registerClickEvent(
        node, [](Vec2) {}, std::move(options));
}

void registerTouchTipEvent(Node* node, TouchCall began, TouchCall ended) {
    TouchListener listener;
    listener.swallows = true;
    listener.began = [node = Weak<Node>(node), began = std::move(began)](Vec2 point) {
        if (!checkCollision(node.get(), point)) return false;
        call(began, point);
        return true;
    };
    listener.ended = [ended](Vec2 point) { call(ended, point); };
    // A cancelled touch must take the tip away as well.
    listener.cancelled = listener.ended;
    node->setListener(std::move(listener));
}

void registerTouchLayerEvent(Node* node, bool swallows, LayerTouch touch) {
    if (!node) return;
    TouchListener listener;
    listener.swallows = swallows;
    // Accepts every touch without asking where it lies; that is what makes a swallowing window
    // modal.
    listener.began = [began = std::move(touch.began)](Vec2 point) {
        call(began, point);
        return true;
    };
    listener.moved = std::move(touch.moved);
    listener.ended = std::move(touch.ended);
    node->setListener(std::move(listener));
}

void registerAnyTouchEvent(Node* window, std::function<void()> call) {
    registerTouchLayerEvent(window, true, {.ended = [window, call = std::move(call)](Vec2) {
                                // Keeps a quick second tap on what opened the window from closing
                                // it at once.
                                if (!takeTap(*window)) return;
                                playEffect(usualClickSound);
                                call();
                            }});
}

void registerNotClickEvent(Node* window, Node* frame, std::function<void()> call) {
    const auto beganInside = std::make_shared<bool>(false);
    LayerTouch touch;
    touch.began = [frame = Weak<Node>(frame), beganInside](Vec2 point) {
        *beganInside = checkCollision(frame.get(), point);
    };
    touch.ended = [window, frame = Weak<Node>(frame), beganInside, call = std::move(call)](Vec2 point) {
        // takeTap stands last because it records the tap: a touch on the frame must leave lastTap
        // alone. A frame that is gone counts as not hit.
        if (*beganInside || checkCollision(frame.get(), point) || !takeTap(*window)) return;
        playEffect(usualClickSound);
        call();
    };
    registerTouchLayerEvent(window, true, std::move(touch));
}

void registerMenuItemClickEvent(Button* button, std::function<void()> call, double pauseSeconds,
                                std::string_view sound) {
    if (!button) return trace("error: menuItem is nil");
    const auto tapTime = std::make_shared<double>(-1e9);
    button->onTap([button, call = std::move(call), sound = std::string(sound), pauseSeconds, tapTime] {
        // A tap within the button's own pause is dropped before takeTap can record it.
        if (director.now() - *tapTime < pauseSeconds || !takeTap(*button, pauseSeconds)) return;
        *tapTime = director.now();
        playEffect(sound);
        call();
    });
}

void unableTouchEvent(Node* node) {
    if (node) node->removeListener();
}

// Shared by the listener and the LongClick that the caller holds, so either can stop the calls.
struct LongClick::State {
    Weak<Node> node;
    std::function<void()> call;
    Vec2 start;
    // `held` tells the release that the repeating has begun, so that it does not add the single
    // call of a tap.
    bool moved = false, held = false;
    double heldFor = 0, sinceCall = 0;
    RunningAction waiting, repeating;

    void stop() {
        waiting.stop();
        repeating.stop();
        heldFor = sinceCall = 0;
    }

    // At most once a frame. Another finger may have put the node away.
    void repeat(double seconds) {
        if (!node->isShown()) return stop();
        heldFor += seconds;
        sinceCall += seconds;
        // Up to 33 calls a second at first, 66 after five seconds, 99 after ten. At 60 frames a
        // second a frame lasts 0.0167, longer than both shorter intervals, so from five seconds on
        // there is one call a frame.
        const double interval = heldFor < 5 ? 1.0 / 33 : heldFor < 10 ? 1.0 / 66 : 1.0 / 99;
        if (sinceCall <= interval) return;
        // The rest is carried over, not dropped, which keeps the average rate: two frames of
        // 0.0167 pass 0.0303 and leave 0.003.
        sinceCall -= interval;
        call();
    }
};

void LongClick::stop() const {
    // A LongClick that createLongClickAction did not make has no state, and stopping it does
    // nothing.
    if (state_) state_->stop();
}

LongClick createLongClickAction(Node* node, std::function<void()> call) {
    constexpr float stillness = 5;
    LongClick click;
    const auto state = click.state_ = std::make_shared<LongClick::State>();
    state->node = node;
    state->call = std::move(call);
    TouchListener listener;
    listener.began = [state](Vec2 point) {
        if (!checkCollision(state->node.get(), point)) return false;
        state->start = point;
        state->moved = state->held = false;
        state->waiting = state->node->after(1, [state] {
            if (state->moved) return;
            state->held = true;
            playEffect(usualClickSound);
            state->repeating = state->node->everyFrame([state](double seconds) { state->repeat(seconds); });
        });
        return true;
    };
    listener.moved = [state](Vec2 point) {
        // Once set it stays until the next press, even if the finger comes back.
        state->moved = state->moved || std::fabs(point.x - state->start.x) > stillness ||
                       std::fabs(point.y - state->start.y) > stillness;
    };
    listener.ended = [state](Vec2 point) {
        // Comes first, so that a short tap also cancels the waiting second.
        state->stop();
        if (state->moved || state->held || !checkCollision(state->node.get(), point)) return;
        playEffect(usualClickSound);
        state->call();
    };
    listener.cancelled = [state](Vec2) { state->stop(); };
    node->setListener(std::move(listener));
    return click;
}
