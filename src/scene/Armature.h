#pragma once
// A skeleton on the stage: bones, slots and named movements from "<name>.ExportJson" with its sheets.
//
// Two drives: advanced by the engine every frame, or stepped by its owner, with the events raised
// inside the step. Data may be unloaded while it is on the stage; the armature goes on.

#include <functional>
#include <memory>
#include <string>
#include <string_view>

#include "scene/Node.h"

class SkeletonData;

enum class MovementEvent { Start, LoopComplete, Complete };
enum class Loop { AsAuthored, Once, Forever };

class Armature : public Node {
public:
    // By the name under which the data was loaded; missing data reports a fault and shows nothing.
    explicit Armature(std::string_view name);
    ~Armature() override;

    bool has(std::string_view movement) const;
    void play(std::string_view movement, Loop loop = Loop::AsAuthored);
    const std::string& movement() const;
    // One callback, replaced by the next. It may start another movement.
    void onMovement(std::function<void(MovementEvent event, const std::string& movement)> call);
    // Named frame events of the data.
    void onFrameEvent(std::function<void(const std::string& event)> call);

    float speed() const;
    void setSpeed(float factor);
    // Off: only `step` moves it.
    void setSelfAdvancing(bool self);
    void step(double seconds);
    void setElapsed(double seconds);
    // Another set of pictures with the same bones.
    void setSkin(std::string_view suffix);
    // "shader/<name>"; empty for the common one.
    void setShader(std::string_view name);

protected:
    void draw(Renderer& renderer) override;
    Rect ownBox() const override;

private:
    struct Pose;
    std::shared_ptr<const SkeletonData> data_;
    std::unique_ptr<Pose> pose_;
};

// Loaded data, by the path of its ".ExportJson" file. Loading what is loaded is cheap.
namespace skeletons {

bool load(std::string_view jsonPath);
// Reads on another thread; the completion comes on this one, also after a failure.
void loadAsync(std::string_view jsonPath, std::function<void(bool loaded)> done);
void unload(std::string_view jsonPath);
void unloadAll();

}  // namespace skeletons
