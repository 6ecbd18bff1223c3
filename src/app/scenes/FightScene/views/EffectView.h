#pragma once

#include "scene/Armature.h"

namespace ed {

// A glow, a blow, a spell. It plays "Start" once; then it is over, or goes on with "Loop" until somebody
// removes it. Its owner steps it, so that it keeps time with the fight.
class EffectView : public Armature {
public:
    explicit EffectView(std::string_view name, bool loops = false);

    void update(double dt) { step(dt); }
    bool isOver() const { return isOver_; }
    // Plays "End", and is over.
    void leave();
    // Is no longer seen or heard, but takes its time to the end. What has only just come stays.
    void giveWay();

private:
    bool loops_, hasBegun_ = false, isOver_ = false;
};

}  // namespace ed
