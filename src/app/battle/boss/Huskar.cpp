// Pays for his blows with his own health, until the transformation makes them free.
#include "app/battle/boss/BossIdioms.h"

namespace ed::boss {

namespace {

void strikeFree(Unit& boss) {
    if (Skill* ult = boss.skill("Huskar_ult")) {
        // Sets the full cooldown only; one that is already running is not touched here.
        ult->cd = 75;
        SkillRow& row = ult->conf;
        row.cast = {CastType::Other, 0};
        row.time.hard = 2.2;
        row.coe = 1.5;
        row.aoeOrigin = AoeOrigin::target;
        row.aoeShape = AoeShape::halfcircle;
        row.shapeArg1 = 130;
        row.scriptArg1 = 0;
    }
    if (Skill* atk2 = boss.skill("Huskar_atk2")) atk2->cd = 45;
    if (Skill* atk4 = boss.skill("Huskar_atk4")) atk4->cd = 60;
}

}  // namespace

void Huskar(Unit& unit) {
    bool& isMega = unit.remember<bool>();
    if (Skill* ult = unit.skill("Huskar_ult")) leapAndPay(*ult, [](Skill& ult) { payForStrength(ult, 209); });
    if (Skill* atk3 = unit.skill("Huskar_atk3")) {
        // After the transformation this skill is refused for good, since nothing sets isMega back.
        atk3->canCastWithTarget.override([&isMega](auto base, Skill&, Unit* target) {
            return isMega ? CastCheck{false, Refusal::Script} : base(target);
        });
    }
    Skill* mega = unit.skill("Huskar_mega");
    if (!mega) return;
    mega->start.override([&isMega](auto base, Skill& skill, Unit* target) {
        // The old buffs go first, so that buff 204, given below, outlasts the sweep.
        skill.caster.removeAllBuffs();
        freezeAllBut(skill.caster);
        isMega = true;
        skill.caster.giveBuff(204, skill.caster);
        base(target);
    });
    // Row changes wait for the end of the cast, though isMega is up from its start. They are in
    // place before the thaw, so the first blow afterwards already uses them.
    mega->finish.override([](auto base, Skill& skill) {
        showMega(skill.caster);
        strikeFree(skill.caster);
        base();
        skill.engine.unfreeze();
    });
}

}  // namespace ed::boss
