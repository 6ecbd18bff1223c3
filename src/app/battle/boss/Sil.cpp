// Burns the energy of those she hits, and turns the last page when her time has come.
#include "app/battle/boss/BossIdioms.h"

namespace ed::boss {

namespace {

// Her total HP is the chapter's own number: neither stage factors nor company change it.
void rebuildWithOwnHp(Unit& boss, const auto& rebuild) {
    const double factor = boss.info.fix.factor(&Attributes::hp);
    const std::vector<AssistAttr> assists = std::exchange(boss.info.assistAttrs, {});
    boss.info.fix.set(&Attributes::hp, 1);
    rebuild();
    boss.info.fix.set(&Attributes::hp, factor);
    boss.info.assistAttrs = assists;
}

void readLastPage(Unit& boss) {
    setPace(boss, {{.skill = "Sil_atk2", .cd = 6, .coe = 1.25},
                   {.skill = "Sil_atk3", .cd = 6, .coe = 0.95},
                   {.skill = "Sil_atk4", .hard = 1.6, .coe = 0.75}});
    if (Skill* atk3 = boss.skill("Sil_atk3")) atk3->conf.shapeArg1 = 260;
}

}  // namespace

void Sil(Unit& unit) {
    unit.rebuild.override([](auto base, Unit& boss) { rebuildWithOwnHp(boss, base); });
    unit.isHero.override([](auto, Unit&) { return false; });
    if (Skill* atk3 = unit.skill("Sil_atk3")) burnEnergy(*atk3);
    Skill* mega = unit.skill("Sil_mega");
    if (!mega) return;
    mega->start.override([](auto base, Skill& skill, Unit* target) {
        skill.caster.removeAllBuffs();
        skill.caster.giveBuff(208, skill.caster);
        base(target);
        freezeAllBut(skill.caster);
    });
    mega->finish.override([](auto base, Skill& skill) {
        showMega(skill.caster);
        readLastPage(skill.caster);
        skill.caster.giveBuff(202, skill.caster);
        base();
        skill.engine.unfreeze();
    });
}

}  // namespace ed::boss
