/*
 * Plays an effect's skeleton and tells from its movement events when it has begun and when it is
 * over.
 */
#include "app/scenes/FightScene/views/EffectView.h"

#include <utility>

#include "app/ui/Skeletons.h"

namespace ed {

EffectView::EffectView(std::string_view name, bool loops)
    : Armature(loadSkeleton(name, "bones/Effects/effects")), loops_(loops) {
    setSelfAdvancing(false);
    onMovement([this](MovementEvent event, const std::string&) {
        hasBegun_ = true;
        if (event == MovementEvent::Start) return;
        if (loops_)
            play(has("Loop") ? "Loop" : "Start", Loop::Forever);
        else
            isOver_ = true;
    });
    play("Start", Loop::Once);
}

void EffectView::leave() {
    // With loops_ cleared, the end of "End" counts as the end of the effect. A second call, or one
    // on an effect that does not loop, changes nothing.
    if (!std::exchange(loops_, false)) return;
    play("End", Loop::Once);
}

void EffectView::giveWay() {
    if (!hasBegun_) return;
    onFrameEvent({});
    run(sequence(fadeOut(0.15), hide()));
}

}  // namespace ed
