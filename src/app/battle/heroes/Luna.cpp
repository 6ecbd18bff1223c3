// Luna brings the night; her lamp skips from foe to foe and dims a little each time.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

// Share of the power in the last, third and second flight.
constexpr double dimmed[] = {0.65, 0.75, 0.85};
constexpr int flights = 4;

void bringNight(const Skill& ult) {
    if (!ult.engine.scene) return;
    ult.engine.scene->playEffectOnScene("eff_point_Luna_moon", ult.caster.position, {ult.caster.direction, 1});
    ult.engine.scene->playEffectOnScene("eff_point_Luna_night", {ult.engine.stage_rect.maxX - 560, 0});
}

}  // namespace

void Luna(Unit& unit) {
    if (Skill* ult = unit.skill("Luna_ult")) {
        ult->start.override([](auto base, Skill& skill, Unit* proposed) {
            base(proposed);
            bringNight(skill);
        });
    }
    Skill* atk2 = unit.skill("Luna_atk2");
    if (!atk2) return;
    atk2->createProjectile.override([](auto base, Skill& skill) {
        std::shared_ptr<Projectile> lamp = base();
        if (!lamp) return lamp;
        lamp->enableJump(flights);
        lamp->enableTrack(*skill.target);
        return lamp;
    });
    atk2->power.override([](auto base, Skill&, Entity& source, Unit& target) {
        const auto* lamp = dynamic_cast<const Projectile*>(&source);
        const bool isDimmed = lamp && lamp->jumps > 0 && lamp->jumps < flights;
        return Power{base(source, target).value * (isDimmed ? dimmed[lamp->jumps - 1] : 1)};
    });
}

}  // namespace ed::heroes
