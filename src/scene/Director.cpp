/*
 * Keeps the stack of scenes and drives them: advance moves timers, actions and fades on, render
 * draws the scene to be seen, and the touch methods pass fingers to the top scene. All of them
 * share one Stage. Callbacks may change scenes, timers and nodes at any moment, so the entry
 * points that run them hold an Event, which keeps removed nodes alive until the outermost one
 * ends. Timers and actions that are over are only marked during a pass and erased after it.
 */
#include "scene/Director.h"

#include <algorithm>
#include <cmath>

#include "core/Guard.h"
#include "core/Log.h"
#include "scene/Renderer.h"
#include "scene/StartedAction.h"
#include "scene/TouchDispatcher.h"

namespace {

// Sums of frame times miss the exact end by a rounding error, which must not cost a whole frame.
constexpr double instant = 1e-6;

constexpr double beatsASecond = 12;

struct Timer {
    std::shared_ptr<bool> active;
    double interval;
    bool repeats;
    std::function<void(double)> call;
    double elapsed = 0;

    void advance(double seconds) {
        // A repeating timer without an interval comes once a frame, with the length of that frame.
        if (interval <= 0 && repeats) return guarded(call, seconds);
        elapsed += seconds;
        // Catches up on missed rounds and keeps the rest: with an interval of 0.5, a frame of 1.2
        // s calls twice and leaves 0.2. Each round looks at active again, so a call can stop its
        // own timer.
        while (*active && elapsed + instant >= interval) {
            elapsed -= interval;
            *active = repeats;
            guarded(call, interval);
        }
    }
};

// Calls for each entry that was there at the start; entries may be added and ended meanwhile.
template <class Entry, class Call>
void forEachActive(std::vector<std::shared_ptr<Entry>>& entries, const Call& call) {
    // Entries added by a call wait for the next pass. The index stays valid when the vector grows,
    // which an iterator would not, and the callers take the pointer by value to hold the entry
    // through its call.
    const std::size_t count = entries.size();
    for (std::size_t i = 0; i < count; ++i) call(entries[i]);
}

}  // namespace

Director director;

struct Director::Stage {
    std::vector<std::shared_ptr<Scene>> scenes;
    std::vector<std::shared_ptr<StartedAction>> actions;
    std::vector<std::shared_ptr<Timer>> timers;
    std::vector<std::shared_ptr<Node>> kept;
    int eventsRunning = 0;

    // The scene that fades away under the top one.
    std::shared_ptr<Scene> leaving;
    double fadeSeconds = 0, fadeElapsed = 0;

    TouchDispatcher touches;
    Renderer renderer;
    gpu::Viewport viewport;
};

// While one lives, removed nodes are kept.
class Director::Event {
public:
    explicit Event(Stage& stage) : stage_(stage) { ++stage_.eventsRunning; }
    ~Event() {
        // Events nest, and only the outermost one frees. Each batch is moved out of kept first, so
        // that destructors may add to kept while the batch is being cleared.
        if (--stage_.eventsRunning > 0) return;
        // What is freed may itself let go of more.
        while (!stage_.kept.empty()) std::exchange(stage_.kept, {}).clear();
    }
    Event(const Event&) = delete;

private:
    Stage& stage_;
};

Scene::Scene() { setContentSize(director.designSize()); }

Director::Director() : stage_(std::make_unique<Stage>()) { setFrameSize(960, 650); }

Director::~Director() {
    // Nodes may still ask for this object when they go.
    const Event event(*stage_);
    // The event ends with this body, before stage_ is destroyed, so the nodes it kept still find a
    // whole stage.
    stage_->leaving.reset();
    stage_->scenes.clear();
}

// Outside of any event, the node stays until the next one ends.
void Director::keepUntilEventEnds(std::shared_ptr<Node> node) { stage_->kept.push_back(std::move(node)); }

// --- the scene stack

Scene* Director::runningScene() const { return stage_->scenes.empty() ? nullptr : stage_->scenes.back().get(); }
std::size_t Director::sceneCount() const { return stage_->scenes.size(); }

void Director::dismiss(const std::shared_ptr<Scene>& scene) {
    // The scene may be the one whose own callback asked for this, so it is kept rather than freed
    // here.
    scene->exit();
    scene->end();
    keepUntilEventEnds(scene);
}

void Director::endFade() {
    // Emptied before the scene is dismissed, so that a scene change made from its exit or end
    // finds no fade to finish again.
    if (const auto leaving = std::exchange(stage_->leaving, nullptr)) dismiss(leaving);
}

void Director::pushScene(std::shared_ptr<Scene> scene) {
    const Event event(*stage_);
    endFade();
    if (Scene* covered = runningScene()) covered->exit();
    stage_->scenes.push_back(scene);
    // Comes last, when the new scene is already the running one and the covered one has left.
    scene->enter();
}

void Director::popScene() {
    // The last scene cannot be popped; only replacing it takes it away.
    if (sceneCount() < 2) return;
    const Event event(*stage_);
    endFade();
    const auto top = std::move(stage_->scenes.back());
    stage_->scenes.pop_back();
    // Held by its own pointer, because dismissing the top may change the stack.
    const auto below = stage_->scenes.back();
    dismiss(top);
    below->enter();
}

void Director::replaceScene(std::shared_ptr<Scene> scene, double fadeSeconds) {
    const Event event(*stage_);
    endFade();
    std::shared_ptr<Scene> old;
    if (!stage_->scenes.empty()) {
        old = std::move(stage_->scenes.back());
        stage_->scenes.pop_back();
    }
    stage_->scenes.push_back(scene);
    if (old && fadeSeconds > 0) {
        // With a fade the old scene has not left yet: it exits in endFade, after the new one has
        // entered. Without a fade it exits first.
        stage_->leaving = std::move(old);
        stage_->fadeSeconds = fadeSeconds;
        stage_->fadeElapsed = 0;
    } else if (old) {
        dismiss(old);
    }
    scene->enter();
}

void Director::replaceAllScenes(std::shared_ptr<Scene> scene, double fadeSeconds) {
    const Event event(*stage_);
    // Removes the covered scenes from the bottom up, each taken off the stack before it is
    // dismissed. The top one is left for replaceScene, which can fade it.
    while (sceneCount() > 1) {
        const auto covered = std::move(stage_->scenes.front());
        stage_->scenes.erase(stage_->scenes.begin());
        dismiss(covered);
    }
    replaceScene(std::move(scene), fadeSeconds);
}

// --- time

void Director::startAction(std::shared_ptr<StartedAction> action) { stage_->actions.push_back(std::move(action)); }

GlobalTimer Director::startTimer(double interval, bool repeats, std::function<void(double)> call) {
    auto active = std::make_shared<bool>(true);
    stage_->timers.push_back(std::make_shared<Timer>(Timer{active, interval, repeats, std::move(call)}));
    return GlobalTimer(std::move(active));
}

GlobalTimer Director::everyFrame(std::function<void(double seconds)> call) {
    return startTimer(0, true, std::move(call));
}

// The first call comes after a full interval; with 0 seconds it comes every frame.
GlobalTimer Director::every(double seconds, std::function<void()> call) {
    return startTimer(seconds, true, [call = std::move(call)](double) { call(); });
}

GlobalTimer Director::after(double seconds, std::function<void()> call) {
    return startTimer(seconds, false, [call = std::move(call)](double) { call(); });
}

bool Director::isResting(const Node& node) const {
    return front_ && front_->isRunning() && node.isBehind(*front_.get());
}

void Director::advance(double seconds) { advance(seconds, seconds); }

void Director::advance(double seconds, double stageSeconds) {
    now_ += seconds;
    // Counts whole beats on the stage clock. From 0.08 s to 0.1 s the count goes from 0 to 1 and
    // the beat strikes; a long frame that passes several beats still strikes once.
    const auto beats = [this] { return std::floor((stageTime_ + instant) * beatsASecond); };
    const double beatsBefore = beats();
    stageTime_ += stageSeconds;
    strikes_ = beats() != beatsBefore;
    const Event event(*stage_);
    // Timers go by `seconds`, while actions and fades go by `stageSeconds`, so a slowed or halted
    // stage does not hold up the timers.
    forEachActive(stage_->timers, [&](const std::shared_ptr<Timer> timer) {
        if (*timer->active) timer->advance(seconds);
    });
    std::erase_if(stage_->timers, [](const auto& timer) { return !*timer->active; });

    forEachActive(stage_->actions, [&](const std::shared_ptr<StartedAction> action) {
        // An action whose node is not running waits here without losing its place. It begins at
        // its first advance, not when it was added.
        if (!action->active || !action->node.isRunning()) return;
        if (!std::exchange(action->begun, true)) action->run->begin(action->node);
        if (action->run->advance(stageSeconds, action->active) >= 0) action->active = false;
    });
    std::erase_if(stage_->actions, [](const auto& action) { return !action->active; });

    if (!stage_->leaving) return;
    stage_->fadeElapsed += stageSeconds;
    if (stage_->fadeElapsed + instant >= stage_->fadeSeconds) endFade();
}

// --- the picture

void Director::setDesignSize(Size size, float scale) {
    designSize_ = size;
    scale_ = scale;
    fitFrame();
}

void Director::setFrameSize(int width, int height) {
    frameWidth_ = std::max(width, 1);
    frameHeight_ = std::max(height, 1);
    fitFrame();
}

// The whole design area is visible, as large as the frame allows and in its middle.
void Director::fitFrame() {
    const float width = static_cast<float>(frameWidth_), height = static_cast<float>(frameHeight_);
    // The smaller ratio lets both sides fit: a design of 960 by 640 in a frame of 1920 by 1000
    // gets 1.5625, so 1500 by 1000 pixels with 210 free on the left and right.
    const float scale = std::min(width / designSize_.width, height / designSize_.height);
    const int wide = std::max(static_cast<int>(designSize_.width * scale + 0.5f), 1);
    const int high = std::max(static_cast<int>(designSize_.height * scale + 0.5f), 1);
    stage_->viewport = {(frameWidth_ - wide) / 2, (frameHeight_ - high) / 2, wide, high, designSize_};
}

float Director::pixelsPerPoint() const {
    return scale_ * static_cast<float>(stage_->viewport.width) / designSize_.width;
}

Vec2 Director::pointAt(float frameX, float frameY) const {
    // Frame points count from the top, design points from the bottom. With 210 free at the left of
    // a 1920 by 1000 frame and 1500 pixels for 960 units, (960, 0) becomes (480, 640). Points
    // beside the picture fall outside the design area.
    const gpu::Viewport& view = stage_->viewport;
    const float scale = designSize_.width / static_cast<float>(view.width);
    return {(frameX - static_cast<float>(view.x)) * scale,
            (static_cast<float>(frameHeight_ - view.y) - frameY) * scale};
}

bool Director::render(bool evenIfUnchanged) {
    Renderer& renderer = stage_->renderer;
    renderer.begin(designSize_, static_cast<float>(stage_->viewport.width) / designSize_.width);
    float darkness = 0;
    Node* shown = runningScene();
    if (stage_->leaving) {
        // Dark in the middle, clear at both ends: a quarter through, darkness is 0.5 over the old
        // scene, and from half on the new one is shown. A leaving scene exists only with
        // fadeSeconds above 0, so the division holds.
        const auto part = static_cast<float>(stage_->fadeElapsed / stage_->fadeSeconds);
        darkness = 1 - std::abs(2 * part - 1);
        if (part < 0.5f) shown = stage_->leaving.get();
    }
    if (shown) renderer.visit(*shown);
    if (darkness > 0) {
        renderer.fill({0, 0, designSize_.width, designSize_.height},
                      {0, 0, 0, static_cast<std::uint8_t>(255 * darkness)});
    }
    return renderer.showInWindow(stage_->viewport, evenIfUnchanged);
}

const DrawList& Director::picture() const { return stage_->renderer.picture(); }

// --- touches

void Director::touchBegan(int finger, Vec2 point) {
    const Event event(*stage_);
    finger_ = finger;
    touchPoint_ = point;
    // The scene to come is not seen yet, the old one is not there any more.
    if (runningScene() && !stage_->leaving) stage_->touches.began(*runningScene(), finger, point);
}

void Director::touchMoved(int finger, Vec2 point) {
    const Event event(*stage_);
    finger_ = finger;
    stage_->touches.moved(finger, point);
}

void Director::touchEnded(int finger, Vec2 point) {
    const Event event(*stage_);
    finger_ = finger;
    touchPoint_ = point;
    // Nothing is tapped in a scene that has begun to leave under the finger.
    if (stage_->leaving) return stage_->touches.cancelled(finger);
    stage_->touches.ended(finger, point);
}

void Director::touchCancelled(int finger) {
    const Event event(*stage_);
    finger_ = finger;
    stage_->touches.cancelled(finger);
}

void Director::dropAllListeners() {
    const Event event(*stage_);
    // Covers every scene on the stack, not just the running one.
    for (const auto& scene : stage_->scenes) TouchDispatcher::dropListeners(*scene);
}
