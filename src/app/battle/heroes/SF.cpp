// SF's ultimate goes off once more when he falls.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr double fuse = 0.8;

}  // namespace

void SF(Unit& unit) {
    Skill* ult = unit.skill("SF_ult");
    if (!ult) return;
    double& dyingTimer = unit.remember<double>(fuse);
    unit.update.override([&dyingTimer, ult](auto base, Unit& unit, double dt) {
        if (unit.state != emUnitState_Dying) {
            dyingTimer = fuse;
        } else if (dyingTimer > 0) {
            dyingTimer -= dt;
            if (dyingTimer <= 0) ult->takeEffectAt(unit.position, nullptr);
        }
        base(dt);
    });
}

}  // namespace ed::heroes
