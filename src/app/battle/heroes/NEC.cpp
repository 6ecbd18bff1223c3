// NEC's ultimate counts for more, the more health its target has lost. His second attack heals the friends
// around him and makes the foes ill.
#include <algorithm>

#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr double steamRadius = 220;

// Serves the caster at once and without a cloud, then sends a tracking cloud to each living unit
// of the affected camp nearer than steamRadius. Squares are compared to spare the root, and a unit
// at exactly 220 gets none.
void steam(Skill& atk2, const auto& createProjectile) {
    Unit& caster = atk2.caster;
    atk2.takeEffectOn(caster, nullptr);
    for (Unit& unit : atk2.engine.foreachAliveUnit(atk2.affectedCamp())) {
        if (&unit == &caster || distanceSQ(unit.position, caster.position) >= steamRadius * steamRadius) continue;
        const std::shared_ptr<Projectile> cloud = createProjectile();
        if (!cloud) return;
        cloud->enableTrack(unit);
        atk2.engine.addProjectile(cloud);
    }
}

}  // namespace

void NEC(Unit& unit) {
    if (Skill* ult = unit.skill("NEC_ult")) {
        // The proposed target is dropped, so base starts with none.
        ult->start.override([](auto base, Skill&, Unit*) { base(nullptr); });
        ult->takeEffectOn.override([](auto base, Skill& skill, Unit& target, Entity* source) {
            SkillRow& row = skill.conf;
            const double lost = target.attribs.totalhp - target.getHp();
            // Worked out anew for each target before base reads the row. With scriptArg1 0.5, a
            // floor of 200 and a cap of 400, a loss of 1000 gives 500, cut to 400; a loss of 100
            // gives 50, raised to 200.
            row.add = std::min(std::max(lost * row.scriptArg1, row.scriptArg3), row.scriptArg2);
            return base(target, source);
        });
    }
    if (Skill* atk2 = unit.skill("NEC_atk2")) {
        atk2->createProjectile.override([](auto base, Skill& skill) {
            steam(skill, base);
            return std::shared_ptr<Projectile>();
        });
        atk2->takeEffectOn.override([](auto base, Skill& skill, Unit& target, Entity* source) {
            // Friends and foes share one row, so both fields are set on each hit, and nothing
            // stays over from the unit before.
            const bool isFriend = target.camp == skill.caster.camp;
            skill.conf.dmgType = isFriend ? DamageType::heal : DamageType::sp;
            skill.conf.impactEffect = isFriend ? "eff_impact_heal" : "eff_impact_slash";
            return base(target, source);
        });
    }
}

}  // namespace ed::heroes
