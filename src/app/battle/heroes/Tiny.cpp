// Tiny throws a foe into the air, and everybody feels it where it comes down.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

struct Throw {
    const Unit* thrownUnit = nullptr;
    bool startThrow = false;  // it has left the ground
};

// Strikes once around the point where the thrown unit came down. The patched row swaps in the
// ultimate's second set of numbers, scriptArg1 and scriptArg2, and drops knock-up, knock-back and
// buff, so that the landing does not throw or mark anybody again.
void land(Skill& ult, Point ground) {
    RowPatch patch(ult);
    patch->dmgType = DamageType::sp;
    patch->add = ult.conf.scriptArg1;
    patch->coe = ult.conf.scriptArg2;
    patch->aoeOrigin = AoeOrigin::target;
    patch->knockUp = patch->knockBack = 0;
    patch->buff_info = nullptr;
    ult.takeEffectAt(ground, nullptr);
}

}  // namespace

void Tiny(Unit& unit) {
    Skill* ult = unit.skill("Tiny_ult");
    if (!ult) return;
    Throw& thrown = unit.remember<Throw>();
    throwAtGround(*ult, 200);
    ult->onAttackFrame.override([&thrown](auto base, Skill& skill) {
        base();
        thrown.thrownUnit = skill.target;
    });
    ult->update.override([&thrown](auto base, Skill& skill, double dt_action, double dt_cd) {
        base(dt_action, dt_cd);
        if (!thrown.thrownUnit) return;
        const bool isInTheAir = thrown.thrownUnit->knockup_time > 0;
        const bool hasLanded = thrown.startThrow && !isInTheAir;
        // startThrow holds the last step's answer, so a landing is the change from in the air to
        // not. With knockup_time 0.1 and then 0, the second step lands.
        thrown.startThrow = isInTheAir;
        if (hasLanded) land(skill, std::exchange(thrown.thrownUnit, nullptr)->position);
    });
}

}  // namespace ed::heroes
