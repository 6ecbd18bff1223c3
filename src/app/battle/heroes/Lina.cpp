// Lina's ultimate goes to the strongest foe; the one before her gets its fumes.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Lina(Unit& unit) {
    Skill* ult = unit.skill("Lina_ult");
    if (!ult) return;
    keepTargetLit(unit, *ult);
    ult->start.override([](auto base, Skill& skill, Unit* proposed) {
        base(nullptr);
        if (proposed && proposed->isAlive()) proposed->giveBuff(401, skill.caster);
    });
}

}  // namespace ed::heroes
