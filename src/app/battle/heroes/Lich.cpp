// Lich's globe jumps to whoever stands nearest to the one it has just hit, even back again.
#include <limits>

#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr int flights = 4;

// Range is measured from the unit just hit, not from the caster, and in squares, which need no
// root.
Unit* nearestTo(const Unit& source, const Skill& skill) {
    Unit* nearest = nullptr;
    double shortest = std::numeric_limits<double>::infinity();
    for (Unit& unit : skill.engine.foreachAliveUnit(skill.targetCamp())) {
        if (&unit == &source || unit.buff_effects.has(ControlEffect::untargetable)) continue;
        const double distance = distanceSQ(unit.position, source.position);
        // A unit exactly at either range limit is left out. Of two equally near, the later one in
        // the list wins, since only a greater distance is passed over.
        if (distance > shortest || distance <= skill.min_range_sq || distance >= skill.max_range_sq) continue;
        nearest = &unit;
        shortest = distance;
    }
    return nearest;
}

}  // namespace

void Lich(Unit& unit) {
    Skill* ult = unit.skill("Lich_ult");
    if (!ult) return;
    ult->createProjectile.override([](auto base, Skill& skill) {
        std::shared_ptr<Projectile> globe = base();
        // `base` may give no projectile, and then there is nothing to set up.
        if (!globe) return globe;
        globe->enableJump(flights);
        globe->enableTrack(*skill.target);
        globe->hit.override([](auto base, Projectile& globe, Unit& target) {
            playEffectAt(globe.skill, "eff_point_Lich_ult", target.position, UnderUnits);
            base(target);
        });
        // Replaces the usual choice altogether. Without a source there is nothing to measure from,
        // so no next target is named.
        globe->findNextTarget.override(
            [](auto, Projectile& globe) { return globe.source ? nearestTo(*globe.source, globe.skill) : nullptr; });
        return globe;
    });
}

}  // namespace ed::heroes
