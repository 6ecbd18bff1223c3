// SuicideGoblinjr strikes once.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void SuicideGoblinjr(Unit& unit) {
    Skill* atk = unit.skill("SuicideGoblinjr_atk");
    if (!atk) return;
    atk->start.override([](auto base, Skill& skill, Unit* proposed) {
        // Given before base, so the buff is already on him when the attack starts.
        skill.caster.giveBuff(56, skill.caster);
        base(proposed);
    });
    atk->takeEffectAt.override([](auto base, Skill& skill, Point location, Entity* source) {
        base(location, source);
        // He dies only after base has dealt the blow, and nullptr names no killer.
        skill.caster.die(nullptr);
    });
}

}  // namespace ed::heroes
