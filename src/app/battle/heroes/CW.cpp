// CW charges in from her own edge of the field.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void CW(Unit& unit) {
    Skill* atk3 = unit.skill("CW_atk3");
    if (!atk3) return;
    atk3->start.override([](auto base, Skill& skill, Unit* proposed) {
        base(proposed);
        runInFromEdge(skill, 575, 460, skill.current_phase.duration);
    });
    atk3->onAttackFrame.override([](auto base, Skill& skill) {
        skill.caster.walk_v = {};
        base();
    });
}

}  // namespace ed::heroes
