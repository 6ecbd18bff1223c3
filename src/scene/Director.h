#pragma once
// Runs the stage: which scene is shown, time, touches, drawing. One a process; it outlives soft
// restarts, and so do the scenes on its stack.

#include <functional>
#include <memory>
#include <vector>

#include "scene/Node.h"

// A screen-sized root node.
class Scene : public Node {
public:
    Scene();
};

// Ends a global callback when it is stopped or destroyed, whichever comes first.
class GlobalTimer {
public:
    GlobalTimer() = default;
    explicit GlobalTimer(std::shared_ptr<bool> active) : active_(std::move(active)) {}
    GlobalTimer(GlobalTimer&&) noexcept = default;
    GlobalTimer& operator=(GlobalTimer&& other) noexcept {
        stop();
        active_ = std::move(other.active_);
        return *this;
    }
    ~GlobalTimer() { stop(); }

    void stop() {
        if (active_) *active_ = false;
        active_.reset();
    }
    bool isRunning() const { return active_ && *active_; }
    // Lets the callback run on without a handle.
    void release() { active_.reset(); }

private:
    std::shared_ptr<bool> active_;
};

class Director {
public:
    Director();
    ~Director();

    // --- the scene stack
    void pushScene(std::shared_ptr<Scene> scene);
    // Shows the scene below. The last scene stays.
    void popScene();
    void popToRootScene();
    // Works also when no scene runs yet. With a fade, both scenes exist until it is over; the old one
    // leaves the stage when the new one has come in.
    void replaceScene(std::shared_ptr<Scene> scene, double fadeSeconds = 0);
    Scene* runningScene() const;
    std::size_t sceneCount() const;

    // --- design space
    Size designSize() const { return designSize_; }
    Vec2 center() const { return {designSize_.width / 2, designSize_.height / 2}; }
    // Keeps the design height in a frame of this many pixels (fit = height) or uses the pixels as
    // points (fit = width).
    void setDesignSize(Size size);

    // --- global time: runs on while scenes are covered and replaced, bound to no node
    [[nodiscard]] GlobalTimer everyFrame(std::function<void(double seconds)> call);
    [[nodiscard]] GlobalTimer every(double seconds, std::function<void()> call);
    [[nodiscard]] GlobalTimer after(double seconds, std::function<void()> call);

    // --- one frame. The host's loop calls these; tests call them themselves.
    void advance(double seconds);
    void render();

    // --- touches, in design points
    void touchBegan(int finger, Vec2 point);
    void touchMoved(int finger, Vec2 point);
    void touchEnded(int finger, Vec2 point);
    void touchCancelled(int finger);
    // A soft restart drops all touch listeners at once.
    void dropAllListeners();

    // Removed nodes are kept until the event that removed them is over.
    void keepUntilEventEnds(std::shared_ptr<Node> node);

private:
    Size designSize_{960, 650};
    struct Stage;
    std::unique_ptr<Stage> stage_;
};

extern Director director;
