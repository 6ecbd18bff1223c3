// Under THD's glaze waits a second coat: it burns whoever wears the first one to the end.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

void THD(Unit& unit) {
    Skill* ult = unit.skill("THD_ult");
    if (!ult) return;
    ult->createBuff.override([](auto base, Skill&, Unit& target) {
        std::shared_ptr<Buff> glaze = base(target);
        glaze->onRemoved.override([](auto base, Buff& glaze) {
            const bool isWornOut = glaze.time < 0;
            if (isWornOut) glaze.owner.giveBuff(70, *glaze.caster);
            base();
        });
        return glaze;
    });
}

}  // namespace ed::heroes
