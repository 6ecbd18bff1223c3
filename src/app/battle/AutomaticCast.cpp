#include "app/battle/AutomaticCast.h"

#include "app/battle/Engine.h"

namespace ed {

// The step in which it has waited for more than half a second.
constexpr int patience = 9;

Readiness readinessOf(const Unit& unit) {
    if (!unit.engine.running) return Readiness::None;
    if (unit.current_skill && unit.current_skill->canTrigger()) return Readiness::Trigger;
    if (!unit.can_cast_manual) return Readiness::None;
    return unit.getMp() < mpLimit ? Readiness::Switch : Readiness::Cast;
}

bool AutomaticCast::step(const Unit& unit) {
    const Readiness readiness = readinessOf(unit);
    if (readiness != readiness_) startAnew();
    readiness_ = readiness;
    const bool isReady = readiness == Readiness::Cast || readiness == Readiness::Switch;
    // While the player casts, the count stands still.
    if (!isReady || !unit.engine.auto_combat || ++steps_ < patience || !unit.manual_skill->willCast()) return false;
    startAnew();
    return true;
}

void AutomaticCast::startAnew() {
    readiness_ = Readiness::None;
    steps_ = 0;
}

}  // namespace ed
