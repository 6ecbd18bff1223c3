// Huskar leaps at his foe and pays for the blow with his own health.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Huskar(Unit& unit) {
    if (Skill* ult = unit.skill("Huskar_ult")) leapAndPay(*ult, [](Skill& ult) { payForStrength(ult, 65); });
}

}  // namespace ed::heroes
