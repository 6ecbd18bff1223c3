// Troll walks up to those who fight in the front, and throws knives at those who do not.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Troll(Unit& unit) {
    const Skill* atk3 = unit.skill("Troll_atk3");
    if (!atk3) return;
    unit.ai.walkTo.override([reach = atk3->conf.maxRange](auto base, DecisionMaker& ai, Destination destination) {
        const bool isBehindTheFront = destination.unit && destination.unit->info.position != 0;
        if (!isBehindTheFront) return base(destination);
        walkWithReach(ai, reach, [&] { base(destination); });
    });
}

}  // namespace ed::heroes
