// DOTsr's second attack lifts its victim into the air, where it bobs up and down.
#include <cmath>
#include <numbers>

#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr double bobbingFrom = 2.3;

// The figure sinks by itself as soon as nobody lifts it any more.
void lift(const Buff& buff) {
    const Unit& owner = buff.owner;
    if (!owner.actor || owner.buff_effects.hasAny({ControlEffect::uncontrollable, ControlEffect::uncontrollableweak}))
        return;
    const bool isRising = buff.time > bobbingFrom;
    owner.actor->zSpeed = isRising ? 260 : 80 * std::sin(2 * std::numbers::pi * buff.time) + 50;
}

}  // namespace

void DOTsr(Unit& unit) {
    Skill* atk2 = unit.skill("DOTsr_atk2");
    if (!atk2) return;
    atk2->createBuff.override([](auto base, Skill&, Unit& target) {
        std::shared_ptr<Buff> buff = base(target);
        buff->update.override([](auto base, Buff& buff, double dt) {
            base(dt);
            lift(buff);
        });
        return buff;
    });
}

}  // namespace ed::heroes
