#include "app/scenes/FightScene/views/EffectView.h"

#include "app/ui/Skeletons.h"

namespace ed {

EffectView::EffectView(std::string_view name, bool loops) : Armature(loadSkeleton(name, "bones/Effects/effects")) {
    setSelfAdvancing(false);
    onMovement([this, loops](MovementEvent event, const std::string&) {
        if (event == MovementEvent::Start) return;
        if (loops)
            play(has("Loop") ? "Loop" : "Start", Loop::Forever);
        else
            isOver_ = true;
    });
    play("Start", Loop::Once);
}

}  // namespace ed
