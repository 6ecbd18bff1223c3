// Panda's ultimate is a roll on twelve drums: a beat across the field, then one foe is drummed into the air,
// caught, and drummed down again while Panda follows step by step.
#include <algorithm>

#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

struct Beat {
    double moveForward, knockUp, knockBack;
};
// From the second attack event on; whatever comes after these is like the last one.
constexpr Beat beats[] = {{15, 0.1, 10}, {10, 0.1, 10}, {15, 0.85, 40}, {15, 0.25, 5}, {5, 0.25, 5},
                          {5, 0.5, 5},   {5, 0, 0},     {5, 0.25, 5},   {5, 0.25, 5},  {0, 0.25, 5}};
// Events, counted from 0: the one before which he catches his foe, and the one that sends it down again.
constexpr int catching = 3, smashing = 7;

void openWithWave(SkillRow& row) {
    row.aoeOrigin = AoeOrigin::self;
    row.aoeShape = AoeShape::rectangle;
    row.shapeArg1 = 1000;
    row.shapeArg2 = 400;
    row.pointEffect = "eff_point_Panda_ult";
    row.anixShift = 100;
    row.aniyShift = -20;
    row.pointZOrder = UnderUnits;
}

void strikeBeat(SkillRow& row, int event) {
    const Beat& beat = beats[std::min<std::size_t>(event, std::size(beats)) - 1];
    row.moveForward = beat.moveForward;
    if (event == smashing) return;
    row.knockUp = beat.knockUp;
    row.knockBack = beat.knockBack;
}

void catchTarget(Skill& ult) {
    if (ult.target && !ult.target->isAlive()) ult.selectTarget(nullptr);
    if (!ult.target || ult.target->buff_effects.has(ControlEffect::uncontrollable)) return;
    ult.target->position = ult.caster.position + Point{40 * ult.caster.direction, 0};
    if (ult.target->actor) ult.target->actor->moveToUnit();
}

void showSmash(const Skill& ult) {
    const Unit& panda = ult.caster;
    if (ult.target && ult.target->isAlive() && ult.target->actor && ult.target->actor->height > 0)
        ult.target->actor->zSpeed *= 3;
    if (ult.engine.scene)
        ult.engine.scene->playEffectOnScene("eff_point_Panda_ult2", panda.position - Point{0, 50}, {panda.direction, 1},
                                            0, UnderUnits);
}

}  // namespace

void Panda(Unit& unit) {
    Skill* ult = unit.skill("Panda_ult");
    if (!ult) return;
    ult->onAttackFrame.override([](auto base, Skill& skill) {
        const int event = skill.attack_counter;
        if (event == catching) catchTarget(skill);
        {
            RowPatch patch(skill);
            if (event == 0)
                openWithWave(skill.conf);
            else
                strikeBeat(skill.conf, event);
            base();
        }
        if (event == smashing) showSmash(skill);
    });
}

}  // namespace ed::heroes
