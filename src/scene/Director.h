#pragma once
// Runs the stage: which scene is shown, time, touches, drawing. One a process; it outlives soft
// restarts, and so do the scenes on its stack.

#include <functional>
#include <memory>
#include <vector>

#include "scene/Node.h"

struct DrawList;
struct StartedAction;

// A screen-sized root node.
class Scene : public Node {
public:
    Scene();

    // The back key of a phone, Escape on a desktop, while nobody types.
    virtual void onBackKey() {}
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
    // Works also when no scene runs yet. With a fade, both scenes exist until it is over; the old one
    // leaves the stage when the new one has come in.
    void replaceScene(std::shared_ptr<Scene> scene, double fadeSeconds = 0);
    // Also dismisses the covered scenes, without showing them. A soft restart begins with it.
    void replaceAllScenes(std::shared_ptr<Scene> scene, double fadeSeconds = 0);
    Scene* runningScene() const;
    std::size_t sceneCount() const;

    // --- design space
    Size designSize() const { return designSize_; }
    Vec2 center() const { return {designSize_.width / 2, designSize_.height / 2}; }
    // Screens draw everything on it at this scale.
    void setDesignSize(Size size, float scale = 1);
    // The window's inside in pixels. All of the design area is shown, with bars beside it where the
    // frame has another shape.
    void setFrameSize(int width, int height);
    // How finely the window shows what screens draw.
    float pixelsPerPoint() const;
    // The design point at a pixel of the frame, counted from the upper left corner.
    Vec2 pointAt(float frameX, float frameY) const;

    // --- global time: runs on while scenes are covered and replaced, bound to no node
    // Seconds that have passed in all frames so far.
    double now() const { return now_; }
    [[nodiscard]] GlobalTimer everyFrame(std::function<void(double seconds)> call);
    [[nodiscard]] GlobalTimer every(double seconds, std::function<void()> call);
    [[nodiscard]] GlobalTimer after(double seconds, std::function<void()> call);

    // --- the common beat. What moves without an end changes only when it strikes, so that all of it shares one
    // picture, and many frames have nothing new.
    bool strikes() const { return strikes_; }
    // Of the stage, which stands still during a load.
    double stageTime() const { return stageTime_; }
    // Whatever lies behind this node is decoration now, and rests.
    void setFront(Node* front) { front_ = front; }
    bool isResting(const Node& node) const;

    // --- one frame. The host's loop calls these; tests call them themselves.
    void advance(double seconds);
    // After a long frame (a load) the stage may go on with less than the real time, so that movements
    // started before it are seen; global timers always get all of it.
    void advance(double seconds, double stageSeconds);
    // False when the picture has not changed, so that there is nothing new to show. A window that lost
    // what it showed wants it all the same.
    bool render(bool evenIfUnchanged = false);
    const DrawList& picture() const;

    // --- touches, in design points
    void touchBegan(int finger, Vec2 point);
    void touchMoved(int finger, Vec2 point);
    void touchEnded(int finger, Vec2 point);
    void touchCancelled(int finger);
    // Whose touch is being told.
    int finger() const { return finger_; }
    // Where a finger last came down or went up.
    Vec2 touchPoint() const { return touchPoint_; }
    // A soft restart drops all touch listeners at once.
    void dropAllListeners();

    // Removed nodes are kept until the event that removed them is over.
    void keepUntilEventEnds(std::shared_ptr<Node> node);

private:
    friend class Node;
    class Event;
    struct Stage;

    void startAction(std::shared_ptr<StartedAction> action);
    GlobalTimer startTimer(double interval, bool repeats, std::function<void(double)> call);
    void dismiss(const std::shared_ptr<Scene>& scene);
    void endFade();
    void fitFrame();

    double now_ = 0, stageTime_ = 0;
    bool strikes_ = false;
    Weak<Node> front_;
    int finger_ = 0;
    Vec2 touchPoint_;
    Size designSize_{960, 650};
    float scale_ = 1;
    int frameWidth_ = 960, frameHeight_ = 650;
    std::unique_ptr<Stage> stage_;
};

extern Director director;
