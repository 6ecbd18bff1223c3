// BB pays beatings back: when he has taken enough, spikes fly in every direction. While his ultimate lasts
// he only rolls.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr double patience = 750;

struct Shell {
    double total_damage = 0;
    bool isRolling = false;
    // Spikes that reach another BB may come back at once; then the beating only counts.
    bool isBursting = false;
};

void burst(Skill& atk3, Shell& shell) {
    shell.total_damage = 0;
    shell.isBursting = true;
    if (shell.isRolling)
        atk3.onAttackFrame();
    else
        atk3.start(nullptr);
    shell.isBursting = false;
}

}  // namespace

void BB(Unit& unit) {
    Shell& shell = unit.remember<Shell>();
    Skill* atk3 = unit.skill("BB_atk3");

    unit.restoreDmg.override([&shell, atk3](auto base, Unit&, double damage) {
        shell.total_damage += damage;
        if (atk3 && !shell.isBursting && shell.total_damage > patience) burst(*atk3, shell);
        return base(damage);
    });
    unit.setAction.override([&shell](auto base, Unit&, std::string_view name, bool loop) {
        if (!shell.isRolling) base(name, loop);
    });
    if (Skill* ult = unit.skill("BB_ult")) {
        ult->createBuff.override([&shell](auto base, Skill&, Unit& target) {
            shell.isRolling = true;
            std::shared_ptr<Buff> roll = base(target);
            roll->onRemoved.override([&shell](auto base, Buff&) {
                shell.isRolling = false;
                base();
            });
            return roll;
        });
    }
    for (std::string_view name : {"BB_atk", "BB_atk2"}) {
        Skill* attack = unit.skill(name);
        if (!attack) continue;
        attack->canCastWithTarget.override([&shell](auto base, Skill&, Unit* target) {
            return shell.isRolling ? CastCheck{false, Refusal::Script} : base(target);
        });
    }
    if (!atk3) return;
    atk3->canCastWithTarget.override([](auto, Skill&, Unit*) { return CastCheck{false, Refusal::Script}; });
    atk3->start.override([](auto base, Skill& skill, Unit* proposed) {
        base(proposed);
        skill.onAttackFrame();
    });
}

}  // namespace ed::heroes
