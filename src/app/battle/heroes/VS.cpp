// VS changes places with her foe, and a wall that is not there flies after it.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

// A level check like that of buffs.
bool opensUnder(Skill& ult, const Unit& target) {
    static const BuffRow check{.LevelCheckDice = 20};
    return ult.checkAddBuff(check, target.info.level);
}

void follow(Skill& atk2, Unit& target) {
    atk2.target = &target;
    const std::shared_ptr<Projectile> wall = atk2.createProjectile();
    if (!wall) return;
    wall->enableTrack(target);
    atk2.engine.addProjectile(wall);
}

}  // namespace

void VS(Unit& unit) {
    Skill* ult = unit.skill("VS_ult");
    if (!ult) return;
    markTarget(unit, *ult, 403);
    ult->takeEffectOn.override([atk2 = unit.skill("VS_atk2")](auto base, Skill& skill, Unit& target, Entity* source) {
        const Effect effect = base(target, source);
        if (target.buff_effects.has(ControlEffect::uncontrollable)) {
            // Some never leave their place.
            target.popupWord("immune");
        } else if (opensUnder(skill, target)) {
            std::swap(skill.caster.position, target.position);
            for (const Unit* unit : {&skill.caster, &target})
                playEffectAt(skill, "eff_point_VS_ult", unit->position - Point{0, 1});
            if (atk2) follow(*atk2, target);
        } else {
            target.popupWord("miss");
        }
        return effect;
    });
}

}  // namespace ed::heroes
