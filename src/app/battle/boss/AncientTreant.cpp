// A tree that fills the right side of the field.
#include "app/battle/boss/BossIdioms.h"

namespace ed::boss {

void AncientTreant(Unit& unit) {
    makeImmobile(unit, 250);
    bool& isRooted = unit.remember<bool>();
    unit.update.override([&isRooted](auto base, Unit& boss, double dt) {
        if (!std::exchange(isRooted, true)) boss.giveBuff(201, boss);
        base(dt);
    });
    unit.isHero.override([](auto, Unit&) { return false; });

    Skill* mega = unit.skill("AncientTreant_mega");
    if (!mega) return;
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
