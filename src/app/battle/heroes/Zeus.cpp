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
    // The curtain falls behind everybody, unlike the lightning.
    ult->takeEffectAt.override([](auto base, Skill& skill, Point location, Entity* source) {
        RowPatch curtain(skill);
        curtain->pointZOrder = UnderUnits;
        skill.playPointEffect(location);
        curtain->pointZOrder = 0;
        curtain->pointEffect = {};
        base(location, source);
    });
}

}  // namespace ed::heroes
