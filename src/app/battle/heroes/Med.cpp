// Med plays full chords: an arrow for each foe, the strongest for the one she aims at.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr int strings = 5;
constexpr int sharpKeyBuff = 34;

}  // namespace

void Med(Unit& unit) {
    if (Skill* atk2 = unit.skill("Med_atk2")) {
        atk2->createProjectile.override([](auto base, Skill& skill) {
            // The loop below overwrites skill.target for each arrow, so the foe she really aims at
            // is kept here for the comparison.
            const Unit* aim = skill.target;
            int left = strings;
            for (Unit& foe : skill.engine.foreachAliveUnit(skill.affectedCamp())) {
                // The count is tested before it drops, so five foes get an arrow and a sixth ends
                // the loop.
                if (left-- == 0) break;
                skill.target = &foe;
                const std::shared_ptr<Projectile> arrow = base();
                if (&foe != aim) arrow->dmgModifier = skill.conf.scriptArg1 / 100;
                arrow->enableTrack(foe);
                skill.engine.addProjectile(arrow);
            }
            // The arrows are already with the engine, so the caller gets an empty pointer.
            return std::shared_ptr<Projectile>();
        });
        atk2->power.override([](auto base, Skill&, Entity& source, Unit& target) {
            const auto* arrow = dynamic_cast<const Projectile*>(&source);
            // A source that is no projectile keeps the full share of 1. With scriptArg1 at 60, a
            // side arrow turns a power of 200 into 120.
            const double share = arrow ? arrow->dmgModifier : 1;
            return Power{base(source, target).value * share, share};
        });
    }
    if (Skill* atk3 = unit.skill("Med_atk3")) {
        atk3->takeEffectAt.override([](auto base, Skill& skill, Point location, Entity* source) {
            const auto sharpKey = skill.caster.giveBuff(sharpKeyBuff, skill.caster);
            base(location, source);
            skill.caster.removeBuff(sharpKey);
        });
    }
}

}  // namespace ed::heroes
