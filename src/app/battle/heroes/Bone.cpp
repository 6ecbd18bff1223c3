/*
 * Hands the ultimate, if there is one, to pictureAtFirstHit.
 */
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Bone(Unit& unit) {
    if (Skill* ult = unit.skill("Bone_ult")) pictureAtFirstHit(*ult);
}

}  // namespace ed::heroes
