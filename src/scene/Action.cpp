#include "scene/Action.h"

#include <algorithm>
#include <cmath>
#include <limits>
#include <numbers>
#include <optional>
#include <utility>

#include "core/Guard.h"
#include "scene/Director.h"
#include "scene/Node.h"

namespace {

// Sums of frame times miss the exact end by a rounding error, which must not cost a whole frame.
constexpr double instant = 1e-6;

// A change over time. `begin` looks at the node and gives the function that shows a part of the change.
template <class Begin>
class Change : public ActionRun {
public:
    Change(double duration, const Begin& begin) : duration_(duration), begin_(begin) {}

    void begin(Node& node) override {
        elapsed_ = 0;
        step_.emplace(begin_(node));
    }
    double advance(double seconds, const bool&) override {
        elapsed_ += seconds;
        if (elapsed_ + instant < duration_) {
            const float part = static_cast<float>(elapsed_ / duration_);
            (*step_)(easing_ ? easing_(part) : part);
            return -1;
        }
        (*step_)(1);
        return std::max(0.0, elapsed_ - duration_);
    }
    void ease(const Easing& easing) override { easing_ = easing; }

private:
    double duration_, elapsed_ = 0;
    Begin begin_;
    std::optional<std::invoke_result_t<const Begin&, Node&>> step_;
    Easing easing_;
};

template <class Begin>
Action change(double seconds, const Begin& begin, bool isMovement = true) {
    return {seconds, [seconds, begin] { return std::make_unique<Change<Begin>>(seconds, begin); }, isMovement};
}

template <class Do>
Action atOnce(const Do& act, bool isMovement = true) {
    return change(
        0, [act](Node& node) { return [&node, &act](float) { act(node); }; }, isMovement);
}

bool areMovements(const std::vector<Action>& actions) { return std::ranges::all_of(actions, &Action::isMovement); }

std::vector<std::unique_ptr<ActionRun>> startAll(const std::vector<Action>& actions) {
    std::vector<std::unique_ptr<ActionRun>> runs;
    runs.reserve(actions.size());
    for (const Action& action : actions) runs.push_back(action.start());
    return runs;
}

class SequenceRun : public ActionRun {
public:
    explicit SequenceRun(const std::vector<Action>& steps) : steps_(startAll(steps)) {}

    void begin(Node& node) override {
        node_ = &node;
        current_ = 0;
        if (!steps_.empty()) steps_[0]->begin(node);
    }
    double advance(double seconds, const bool& active) override {
        while (current_ < steps_.size()) {
            seconds = steps_[current_]->advance(seconds, active);
            if (seconds < 0 || !active) return -1;
            if (++current_ < steps_.size()) steps_[current_]->begin(*node_);
        }
        return seconds;
    }
    void ease(const Easing& easing) override {
        for (const auto& step : steps_) step->ease(easing);
    }

private:
    std::vector<std::unique_ptr<ActionRun>> steps_;
    std::size_t current_ = 0;
    Node* node_ = nullptr;
};

class TogetherRun : public ActionRun {
public:
    explicit TogetherRun(const std::vector<Action>& parts) : parts_(startAll(parts)), left_(parts.size()) {}

    void begin(Node& node) override {
        std::ranges::fill(left_, -1);
        for (const auto& part : parts_) part->begin(node);
    }
    double advance(double seconds, const bool& active) override {
        double least = seconds;
        for (std::size_t i = 0; i < parts_.size() && active; ++i) {
            left_[i] = left_[i] < 0 ? parts_[i]->advance(seconds, active) : seconds;
            least = std::min(least, left_[i]);
        }
        return active ? least : -1;
    }
    void ease(const Easing& easing) override {
        for (const auto& part : parts_) part->ease(easing);
    }

private:
    std::vector<std::unique_ptr<ActionRun>> parts_;
    // Of each part, what it left over when it ended; negative while it goes on.
    std::vector<double> left_;
};

class RepeatRun : public ActionRun {
public:
    RepeatRun(const Action& action, int times) : repeated_(action.start()), times_(times) {}

    void begin(Node& node) override {
        node_ = &node;
        done_ = 0;
        repeated_->begin(node);
    }
    double advance(double seconds, const bool& active) override {
        while (done_ != times_) {
            const double left = repeated_->advance(seconds, active);
            if (left < 0 || !active) return -1;
            if (times_ != forever && ++done_ == times_) return left;
            repeated_->begin(*node_);
            // What takes no time happens once a frame.
            if (left == seconds) return -1;
            seconds = left;
        }
        return seconds;
    }
    void ease(const Easing& easing) override { repeated_->ease(easing); }

    static constexpr int forever = -1;

protected:
    Node* node_ = nullptr;

private:
    std::unique_ptr<ActionRun> repeated_;
    int times_;
    // Stands still at 0 when there is no last time.
    int done_ = 0;
};

// An endless movement.
class DecorationRun : public RepeatRun {
public:
    explicit DecorationRun(const Action& action) : RepeatRun(action, forever) {}

    double advance(double seconds, const bool& active) override {
        sinceBeat_ += seconds;
        if (!director.strikes() && !isLargeWheel_) return -1;
        seconds = std::exchange(sinceBeat_, 0);
        if (director.isResting(*node_)) return -1;
        const float turn = node_->rotation();
        RepeatRun::advance(seconds, active);
        isLargeWheel_ = node_->rotation() != turn && node_->worldBox().width > widestOnTheBeat;
        return -1;
    }

private:
    // The rim of wide rays would jerk.
    static constexpr float widestOnTheBeat = 260;

    double sinceBeat_ = 0;
    bool isLargeWheel_ = false;
};

class EveryFrameRun : public ActionRun {
public:
    explicit EveryFrameRun(const std::function<void(double)>& call) : call_(call) {}

    void begin(Node&) override {}
    double advance(double seconds, const bool&) override {
        guarded(call_, seconds);
        return -1;
    }

private:
    std::function<void(double)> call_;
};

int mixed(int from, int to, float part) { return from + static_cast<int>(std::lround((to - from) * part)); }

std::uint8_t mixedChannel(int from, int to, float part) {
    return static_cast<std::uint8_t>(std::clamp(mixed(from, to, part), 0, 255));
}

}  // namespace

Action delay(double seconds) {
    return change(seconds, [](Node&) { return [](float) {}; });
}

Action call(std::function<void()> function) {
    return atOnce([function = std::move(function)](Node&) { guarded(function); }, false);
}

Action moveTo(double seconds, Vec2 position) {
    return change(seconds, [position](Node& node) {
        return [&node, from = node.position(), position](float part) {
            node.setPosition(from + (position - from) * part);
        };
    });
}

// Adds to whatever else moves the node meanwhile.
Action moveBy(double seconds, Vec2 offset) {
    return change(seconds, [offset](Node& node) {
        return [&node, offset, done = 0.0f](float part) mutable {
            node.setPosition(node.position() + offset * (part - done));
            done = part;
        };
    });
}

Action scaleTo(double seconds, float scale) { return scaleTo(seconds, scale, scale); }

Action scaleTo(double seconds, float scaleX, float scaleY) {
    return change(seconds, [to = Vec2{scaleX, scaleY}](Node& node) {
        return [&node, from = Vec2{node.scaleX(), node.scaleY()}, to](float part) {
            const Vec2 scale = from + (to - from) * part;
            node.setScale(scale.x, scale.y);
        };
    });
}

Action rotateBy(double seconds, float degrees) {
    return change(seconds, [degrees](Node& node) {
        return [&node, degrees, done = 0.0f](float part) mutable {
            node.setRotation(node.rotation() + degrees * (part - done));
            done = part;
        };
    });
}

Action rotateTo(double seconds, float degrees) {
    return change(seconds, [degrees](Node& node) {
        return
            [&node, from = node.rotation(), degrees](float part) { node.setRotation(from + (degrees - from) * part); };
    });
}

Action fadeTo(double seconds, int opacity) {
    return change(seconds, [opacity](Node& node) {
        return [&node, from = node.opacity(), opacity](float part) { node.setOpacity(mixed(from, opacity, part)); };
    });
}

Action fadeIn(double seconds) { return fadeTo(seconds, 255); }
Action fadeOut(double seconds) { return fadeTo(seconds, 0); }

Action tintTo(double seconds, Color color) {
    return change(seconds, [color](Node& node) {
        return [&node, from = node.color(), color](float part) {
            node.setColor({mixedChannel(from.red, color.red, part), mixedChannel(from.green, color.green, part),
                           mixedChannel(from.blue, color.blue, part), mixedChannel(from.alpha, color.alpha, part)});
        };
    });
}

Action show() {
    return atOnce([](Node& node) { node.setVisible(true); });
}

Action hide() {
    return atOnce([](Node& node) { node.setVisible(false); });
}

Action removeSelf() {
    return atOnce([](Node& node) { node.remove(); }, false);
}

Action progress(double seconds, std::function<void(double part)> step) {
    return change(
        seconds, [step = std::move(step)](Node&) { return [&step](float part) { guarded(step, part); }; }, false);
}

Action everyFrame(std::function<void(double seconds)> call) {
    return {std::numeric_limits<double>::infinity(),
            [call = std::move(call)] { return std::make_unique<EveryFrameRun>(call); }};
}

Action sequence(std::vector<Action> steps) {
    double duration = 0;
    for (const Action& step : steps) duration += step.duration();
    const bool isMovement = areMovements(steps);
    return {duration, [steps = std::move(steps)] { return std::make_unique<SequenceRun>(steps); }, isMovement};
}

Action together(std::vector<Action> parts) {
    double duration = 0;
    for (const Action& part : parts) duration = std::max(duration, part.duration());
    const bool isMovement = areMovements(parts);
    return {duration, [parts = std::move(parts)] { return std::make_unique<TogetherRun>(parts); }, isMovement};
}

Action repeat(Action action, int times) {
    const double duration = action.duration() * std::max(times, 0);
    const bool isMovement = action.isMovement();
    return {
        duration,
        [action = std::move(action), times = std::max(times, 0)] { return std::make_unique<RepeatRun>(action, times); },
        isMovement};
}

Action repeatForever(Action action) {
    const bool isMovement = action.isMovement();
    return {std::numeric_limits<double>::infinity(), [action = std::move(action), isMovement] {
                return isMovement ? std::make_unique<DecorationRun>(action)
                                  : std::make_unique<RepeatRun>(action, RepeatRun::forever);
            }};
}

Action eased(Action action, Easing easing) {
    const double duration = action.duration();
    const bool isMovement = action.isMovement();
    return {duration,
            [action = std::move(action), easing = std::move(easing)] {
                auto run = action.start();
                run->ease(easing);
                return run;
            },
            isMovement};
}

Action easeIn(Action action, float rate) {
    return eased(std::move(action), [rate](float part) { return std::pow(part, rate); });
}

Action easeOut(Action action, float rate) {
    return eased(std::move(action), [rate](float part) { return std::pow(part, 1 / rate); });
}

Action easeInOut(Action action, float rate) {
    return eased(std::move(action), [rate](float part) {
        return part < 0.5f ? std::pow(2 * part, rate) / 2 : 1 - std::pow(2 - 2 * part, rate) / 2;
    });
}

namespace {

// How far a "back" easing swings beyond its ends: a tenth of the way.
constexpr float swing = 1.70158f;

float backIn(float part) { return part * part * ((swing + 1) * part - swing); }

float bounceOut(float part) {
    constexpr float strength = 7.5625f, length = 2.75f;
    if (part < 1 / length) return strength * part * part;
    const auto hop = [&](float middle, float height) {
        const float t = part - middle / length;
        return strength * t * t + height;
    };
    if (part < 2 / length) return hop(1.5f, 0.75f);
    if (part < 2.5f / length) return hop(2.25f, 0.9375f);
    return hop(2.625f, 0.984375f);
}

}  // namespace

Action easeBackIn(Action action) { return eased(std::move(action), backIn); }

Action easeBackOut(Action action) {
    return eased(std::move(action), [](float part) { return 1 - backIn(1 - part); });
}

Action easeBackInOut(Action action) {
    // Each half swings further, so that the whole keeps the reach of a single one.
    return eased(std::move(action), [](float part) {
        constexpr float wide = swing * 1.525f;
        const auto half = [](float t) { return t * t * ((wide + 1) * t - wide) / 2; };
        return part < 0.5f ? half(2 * part) : 1 - half(2 - 2 * part);
    });
}

Action easeSineOut(Action action) {
    return eased(std::move(action), [](float part) { return std::sin(part * std::numbers::pi_v<float> / 2); });
}

Action easeSineInOut(Action action) {
    return eased(std::move(action), [](float part) { return (1 - std::cos(part * std::numbers::pi_v<float>)) / 2; });
}

Action easeExponentialOut(Action action) {
    return eased(std::move(action), [](float part) { return 1 - std::pow(2.0f, -10 * part); });
}

Action easeBounceOut(Action action) { return eased(std::move(action), bounceOut); }
