#pragma once
// A skeleton on the stage: joints, pictures on them and named movements from "<name>.ExportJson" with its
// sheets (see SkeletonData.h).
//
// Two drives: advanced by the engine every frame, or stepped by its owner, with the events raised
// inside the step. Data may be unloaded while it is on the stage; the armature goes on.

#include <functional>
#include <memory>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "scene/Node.h"
#include "scene/SkeletonData.h"

// Start comes with the first step of a movement, Complete once when it stays on its last frame.
enum class MovementEvent { Start, LoopComplete, Complete };
enum class Loop { AsAuthored, Once, Forever };

class Armature : public Node {
public:
    // By the name under which the data was loaded; missing data reports a fault and shows nothing.
    explicit Armature(std::string_view name);

    bool has(std::string_view movement) const;
    // Replaces the running movement at once. One that the data lacks reports a fault and is over with
    // the next step, so that nobody waits for its end.
    void play(std::string_view movement, Loop loop = Loop::AsAuthored);
    const std::string& movement() const { return name_; }
    // One callback, replaced by the next. It may start another movement.
    void onMovement(std::function<void(MovementEvent event, const std::string& movement)> call);
    // Named frame events of the data: "strike" when a blow lands, "fall" when somebody does; others name a sound.
    void onFrameEvent(std::function<void(const std::string& event)> call);

    float speed() const { return speed_; }
    void setSpeed(float factor) { speed_ = factor; }
    // Off: only `step` moves it. On, endless movements keep the common beat and rest behind a window (see Director.h),
    // unless somebody listens to them.
    void setSelfAdvancing(bool self);
    void step(double seconds);
    // Jumps to this moment of the movement without any event.
    void setElapsed(double seconds);
    // Another set of pictures on the same joints; the common one when there is none of this name.
    void setSkin(std::string_view suffix);
    // That of what it shows.
    Color light() const { return skin_ ? skin_->light : Color{}; }
    // "shader/<name>"; empty for the common one.
    void setShader(std::string_view name);

protected:
    void draw(Renderer& renderer) override;
    Rect ownBox() const override;

private:
    using Pose = SkeletonData::Pose;

    void advance(double seconds);
    // False when the call started another movement or removed this armature.
    bool raise(MovementEvent event);
    bool raiseFrameEvents(float from, float to);
    // Only when somebody looks: several steps may pass between two pictures.
    void showPose() const;

    std::shared_ptr<const SkeletonData> data_;
    const SkeletonData::Movement* movement_ = nullptr;
    const SkeletonData::Skin* skin_ = nullptr;
    std::string name_;
    std::function<void(MovementEvent, const std::string&)> onMovement_;
    std::function<void(const std::string&)> onFrameEvent_;
    RunningAction advancing_;

    double sinceBeat_ = 0;
    float elapsed_ = 0, sincePlay_ = 0, speed_ = 1;
    unsigned shader_ = 0, plays_ = 0;
    bool loops_ = false, started_ = false, complete_ = false;

    // One a joint: as it was when the movement began, as it is, and where that puts it.
    std::vector<Pose> before_;
    mutable std::vector<Pose> pose_;
    mutable std::vector<Transform> places_;
    mutable std::vector<std::uint8_t> opacities_;
    mutable bool isPosed_ = false;
};

// The first movement once, then the next one as it is authored, again and again.
void playThen(Armature& view, std::string_view movement, std::string_view next);

// Loaded data, by the path of its ".ExportJson" file. Loading what is loaded is cheap, and an armature whose
// data was unloaded meanwhile loads it again.
namespace skeletons {

// Of a skeleton that lies in a folder of its own name.
std::string pathOf(std::string_view name, std::string_view folder = "bones/Effects/UI");

bool load(std::string_view jsonPath);
// Reads on another thread; the completion comes on this one, also after a failure, and at once for what is
// loaded. Asked for twice, it is read once.
void loadAsync(std::string_view jsonPath, std::function<void(bool loaded)> done);
// The names that may come from what is loaded.
std::set<std::string> frameEvents(std::string_view name);
void unload(std::string_view jsonPath);
void unloadAll();

}  // namespace skeletons
