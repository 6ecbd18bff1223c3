// DR's ultimate begins with a full quiver: each volley is smaller than the one before, and each arrow finds
// its own foe.
#include <cmath>

#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void DR(Unit& unit) {
    Skill* ult = unit.skill("DR_ult");
    if (!ult) return;
    pictureAtCaster(*ult);
    ult->createProjectile.override([](auto base, Skill& skill) {
        const double arrows = std::floor((skill.conf.scriptArg1 - skill.attack_counter) / 5 + 1);
        for (int i = 0; i < arrows; ++i) {
            if (i > 0) skill.selectTarget(nullptr);
            if (!skill.target) break;
            const std::shared_ptr<Projectile> arrow = base();
            arrow->enableTrack(*skill.target);
            skill.engine.addProjectile(arrow);
        }
        return std::shared_ptr<Projectile>();
    });
}

}  // namespace ed::heroes
