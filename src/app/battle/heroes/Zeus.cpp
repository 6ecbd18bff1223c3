// Zeus's lightning is seen on everybody, even on those it misses.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void Zeus(Unit& unit) {
    Skill* ult = unit.skill("Zeus_ult");
    if (!ult) return;
    ult->takeEffectOn.override([](auto base, Skill& skill, Unit& target, Entity* source) {
        const Effect effect = base(target, source);
        playEffectAt(skill, "eff_impact_Zeus_ult", target.position, OverInterface);
        return effect;
    });
    // The row's layer is that of the lightning; the curtain falls behind everybody, and as it comes once a cast, it
    // does not fall again in front.
    ult->takeEffectAt.override([](auto base, Skill& skill, Point location, Entity* source) {
        skill.conf.pointZOrder = UnderUnits;
        skill.playPointEffect(location);
        skill.conf.pointZOrder = AmongUnits;
        base(location, source);
    });
}

}  // namespace ed::heroes
