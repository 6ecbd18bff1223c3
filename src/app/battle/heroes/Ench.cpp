// Ench winds a friend up: it may strike again at once.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Ench(Unit& unit) {
    Skill* atk3 = unit.skill("Ench_atk3");
    if (!atk3) return;
    atk3->takeEffectOn.override([](auto base, Skill&, Unit& target, Entity* source) {
        const Effect effect = base(target, source);
        if (target.basic_skill) target.basic_skill->cd_remaining = 0;
        target.global_cd = 0;
        return effect;
    });
}

}  // namespace ed::heroes
