// Axe finishes off the wounded: on them the ultimate counts three times, and a kill pays energy back.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr double woundedShare = 0.32;
// What a wounded target regains between the choice and the blow must not save it.
constexpr double chosenShare = 0.31;
constexpr double killEnergy = 300;

Effect execute(Skill& skill, Unit& target, const auto& strike) {
    if (skill.engine.scene) {
        const double facing = skill.caster.direction;
        skill.engine.scene->playEffectOnScene("eff_point_Axe_ult", target.position, {facing, 1}, 0,
                                              skill.conf.pointZOrder);
        skill.engine.scene->popup("culling", target.camp == emCampEnemy ? "blue" : "red", target, true, "text");
    }
    RowPatch patch(skill);
    patch->knockUp = 1;
    patch->noDodge = true;
    patch->add *= 3;
    patch->coe *= 3;
    return strike();
}

}  // namespace

void Axe(Unit& unit) {
    Skill* ult = unit.skill("Axe_ult");
    if (!ult) return;
    ult->takeEffectOn.override([](auto base, Skill& skill, Unit& target, Entity* source) {
        const auto strike = [&] { return base(target, source); };
        const Effect effect = target.hpShare() < woundedShare ? execute(skill, target, strike) : strike();
        if (effect.applied && !target.isAlive() && !target.is_summoned) skill.caster.takeHeal(killEnergy, Field::mp);
        return effect;
    });
    ult->willCast.override(
        [](auto base, Skill& skill) { return base() && (!skill.target || skill.target->hpShare() <= chosenShare); });
}

}  // namespace ed::heroes
