// SP's charm takes the part of a blow that would kill, and nothing else.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

double takeDeadlyPart(Buff& charm, double damage) {
    // What must go for the owner to keep 1 hp. At 100 hp a blow of 130 has a deadly part of 31; a
    // shield of 50 drops to 19, and 99 comes through.
    const double deadly = damage - (charm.owner.getHp() - 1);
    if (deadly <= 0) return damage;
    if (deadly < charm.shield) {
        charm.shield -= deadly;
        charm.owner.popupWord("funeral");
        return damage - deadly;
    }
    // A shield no larger than the deadly part is spent whole and the charm ends. With a shield of
    // 20, the same blow still does 110.
    const double taken = std::exchange(charm.shield, 0);
    charm.owner.removeBuff(charm);
    return damage - taken;
}

}  // namespace

void SP(Unit& unit) {
    Skill* atk3 = unit.skill("SP_atk3");
    if (!atk3) return;
    atk3->createBuff.override([](auto base, Skill&, Unit& target) {
        std::shared_ptr<Buff> charm = base(target);
        charm->onDamaged.override(
            [](auto, Buff& charm, double damage, DamageType) { return takeDeadlyPart(charm, damage); });
        return charm;
    });
}

}  // namespace ed::heroes
