// OD's riddle hurts everybody but the clever.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void OD(Unit& unit) {
    Skill* ult = unit.skill("OD_ult");
    if (!ult) return;
    ult->takeEffectOn.override([](auto base, Skill&, Unit& target, Entity* source) {
        const bool isClever = target.info.heroType == 1;
        if (!isClever) return base(target, source);
        target.popupWord("immune");
        return Effect{};
    });
}

}  // namespace ed::heroes
