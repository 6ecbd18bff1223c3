// Coco's wave of light is one effect on the scene; what hits along its way is not seen.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Coco(Unit& unit) {
    Skill* ult = unit.skill("Coco_ult");
    if (!ult) return;
    ult->onAttackFrame.override([](auto base, Skill& skill) {
        base();
        if (skill.attack_counter == 1) playEffectAt(skill, "eff_point_Coco_ult", skill.caster.position);
    });
    ult->createProjectile.override([](auto base, Skill& skill) {
        skill.engine.addProjectile(base(), false);
        return std::shared_ptr<Projectile>();
    });
}

}  // namespace ed::heroes
