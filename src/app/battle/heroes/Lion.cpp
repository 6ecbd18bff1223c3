// A thorn shoots up under everybody whom Lion's second attack reaches.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Lion(Unit& unit) {
    Skill* atk2 = unit.skill("Lion_atk2");
    if (!atk2) return;
    atk2->takeEffectOn.override([](auto base, Skill& skill, Unit& target, Entity* source) {
        const Effect effect = base(target, source);
        playEffectAt(skill, "eff_launch_spike", target.position);
        return effect;
    });
}

}  // namespace ed::heroes
