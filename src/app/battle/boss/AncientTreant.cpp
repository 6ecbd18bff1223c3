// A tree that fills the right side of the field.
#include "app/battle/boss/BossIdioms.h"

namespace ed::boss {

void AncientTreant(Unit& unit) {
    makeImmobile(unit, 250);
    atFirstUpdate(unit, [](Unit& boss) { boss.giveBuff(201, boss); });
    unit.isHero.override([](auto, Unit&) { return false; });

    // What is set above holds even for a treant without this skill; only the rest needs it.
    Skill* mega = unit.skill("AncientTreant_mega");
    if (!mega) return;
    // The new shape shows as soon as the cast begins, so finish has nothing left but the thaw.
    mega->start.override([](auto base, Skill& skill, Unit* target) {
        base(target);
        showMega(skill.caster);
        freezeAllBut(skill.caster);
    });
    mega->finish.override([](auto base, Skill& skill) {
        skill.engine.unfreeze();
        base();
    });
}

}  // namespace ed::boss
