/*
 * Sets up a machine as a boss that casts freely at a set pace and takes its blows through
 * bounceOff, which replaces the unit's own takeDamage and itself takes off no health, but ends a
 * boss already down to its last point.
 */
#include "app/battle/prophecy/HardShell.h"

namespace ed {

namespace {

double bounceOff(Unit& boss, const Damage& hit) {
    std::optional<Resistance> resistance = boss.resistanceTo(hit);
    if (!boss.isAlive() || !resistance) return 0;
    thinMagicDefence(hit, *resistance);
    const double damage = boss.ward(hit, *resistance).damage;
    if (boss.engine.scene && resistance->immunity < 100) boss.engine.scene->popup("-0", "orange", boss);
    // Damage over time may leave less than a whole point.
    if (damage > 1 && boss.getHp() <= 1) boss.die(hit.source);
    // The caller is told the full damage, although the popup says "-0".
    return damage;
}

}  // namespace

void attachHardShell(Unit& boss, const Machine& machine) {
    attachMachine(boss, machine);
    castFreely(boss, machine.ult);
    setPace(boss, {{.skill = machine.ult, .cd = 24, .firstcd = 21},
                   {.skill = machine.atk2, .cd = 9},
                   {.skill = machine.atk3, .cd = 9},
                   {.skill = machine.atk4, .cd = 9}});
    boss.takeDamage.override([](auto, Unit& boss, const Damage& hit) { return bounceOff(boss, hit); });
}

}  // namespace ed
