// QOP's own song carries her away.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void QOP(Unit& unit) {
    Skill* atk3 = unit.skill("QOP_atk3");
    if (!atk3) return;
    atk3->start.override([](auto base, Skill& skill, Unit* proposed) {
        base(proposed);
        skill.caster.giveBuff(static_cast<int>(skill.conf.scriptArg1), skill.caster);
    });
}

}  // namespace ed::heroes
