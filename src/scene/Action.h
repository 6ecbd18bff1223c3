#pragma once
// What a node does over time. An Action is a description that may be kept, copied and run on many
// nodes; running it gives a handle with which that one run can be stopped.
//
//     node->run(sequence(delay(0.5), easeBackOut(scaleTo(0.2, 1)), call([] { ... }), removeSelf()));
//
// Scales and positions are absolute unless a name says "By". A sequence is exact: what is left of a
// frame goes to the next step, so long chains keep their total time.

#include <functional>
#include <memory>
#include <vector>

#include "scene/Geometry.h"

class Node;

// Maps the part of the time that has passed, 0 to 1, to the part of the change that is shown.
using Easing = std::function<float(float part)>;

// One run of an action on one node.
class ActionRun {
public:
    virtual ~ActionRun() = default;
    // Starts from what the node looks like now; comes again for every repetition.
    virtual void begin(Node& node) = 0;
    // Gives the seconds that are left over when the run has ended, or a negative number while it goes
    // on. A run may be stopped by its own steps: then `active` turns false, and no further step follows.
    virtual double advance(double seconds, const bool& active) = 0;
    virtual void ease(const Easing& easing) { (void)easing; }
};

class Action {
public:
    using Start = std::function<std::unique_ptr<ActionRun>()>;

    Action(double duration, Start start, bool isMovement = false)
        : duration_(duration), start_(std::move(start)), isMovement_(isMovement) {}

    double duration() const { return duration_; }
    // Changes nothing but its node, so that nobody waits for any moment of it.
    bool isMovement() const { return isMovement_; }
    std::unique_ptr<ActionRun> start() const { return start_(); }

private:
    double duration_;
    Start start_;
    bool isMovement_;
};

// Stops one running action; does nothing once it is over or its node is gone.
class RunningAction {
public:
    RunningAction() = default;
    explicit RunningAction(std::weak_ptr<bool> active) : active_(std::move(active)) {}

    void stop() const {
        if (auto active = active_.lock()) *active = false;
    }
    bool isRunning() const {
        const auto active = active_.lock();
        return active && *active;
    }

private:
    std::weak_ptr<bool> active_;
};

Action delay(double seconds);
Action call(std::function<void()> function);
Action moveTo(double seconds, Vec2 position);
Action moveBy(double seconds, Vec2 offset);
Action scaleTo(double seconds, float scale);
Action scaleTo(double seconds, float scaleX, float scaleY);
Action rotateBy(double seconds, float degrees);
Action rotateTo(double seconds, float degrees);
Action fadeTo(double seconds, int opacity);
Action fadeIn(double seconds);
Action fadeOut(double seconds);
Action tintTo(double seconds, Color color);
Action show();
Action hide();
Action removeSelf();
// Calls with the part done, 0 to 1, once a frame and exactly once with 1.
Action progress(double seconds, std::function<void(double part)> step);
// Never ends.
Action everyFrame(std::function<void(double seconds)> call);

Action sequence(std::vector<Action> steps);
Action together(std::vector<Action> parts);
Action repeat(Action action, int times);
// Movements keep the common beat and rest behind a window; see Director.h. Whatever calls somebody does neither.
Action repeatForever(Action action);

template <class... Steps>
Action sequence(Action first, Steps... rest) {
    return sequence(std::vector<Action>{std::move(first), std::move(rest)...});
}
template <class... Parts>
Action together(Action first, Parts... rest) {
    return together(std::vector<Action>{std::move(first), std::move(rest)...});
}

// Bends the time of every single change within the action; delays keep theirs.
Action eased(Action action, Easing easing);
Action easeIn(Action action, float rate);
Action easeOut(Action action, float rate);
Action easeInOut(Action action, float rate);
Action easeBackIn(Action action);
Action easeBackOut(Action action);
Action easeBackInOut(Action action);
Action easeSineOut(Action action);
Action easeSineInOut(Action action);
Action easeExponentialOut(Action action);
Action easeBounceOut(Action action);
