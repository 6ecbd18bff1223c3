// While DP's ultimate lasts, shadows strike at one foe after another. At the end she gets half of the harm
// they did as health.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr double strikeGap = 0.375;

struct Shadows {
    double attack_timer = strikeGap;
    double total_dmg = 0;
};

double strikeSomebody(Skill& ult) {
    // She may be casting it again, and means herself.
    Unit* const aimed = ult.target;
    RowPatch patch(ult);
    patch->buff_info = nullptr;
    patch->dmgType = DamageType::sp;
    patch->targetCamp = patch->affectedCamp = -1;
    patch->targetType = TargetType::random;
    Unit* foe = ult.selectTarget(nullptr);
    const double damage = foe ? ult.takeEffectOn(*foe, nullptr).damage : 0;
    ult.target = aimed;
    return damage;
}

}  // namespace

void DP(Unit& unit) {
    Skill* ult = unit.skill("DP_ult");
    if (!ult) return;
    ult->createBuff.override([](auto base, Skill& skill, Unit& target) {
        std::shared_ptr<Buff> buff = base(target);
        const std::shared_ptr<Shadows> shadows = make<Shadows>();
        buff->update.override([shadows, &skill](auto base, Buff& buff, double dt) {
            shadows->attack_timer -= dt;
            if (shadows->attack_timer <= 0) {
                shadows->attack_timer += strikeGap;
                shadows->total_dmg += strikeSomebody(skill);
            }
            if (!buff.isRemoved) base(dt);
        });
        buff->onRemoved.override([shadows](auto base, Buff& buff) {
            buff.caster->takeHeal(shadows->total_dmg * 0.5);
            base();
        });
        return buff;
    });
}

}  // namespace ed::heroes
