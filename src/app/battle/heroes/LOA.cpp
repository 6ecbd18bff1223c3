// LOA turns blows into health and health into blows: his shield heals by what it swallows, his bell hurts
// foes three times as much as it helps friends, and his mark bursts when its hour is over.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

void burst(Skill& atk3, Point ground) {
    RowPatch patch(atk3);
    patch->affectedCamp = -1;
    patch->aoeOrigin = AoeOrigin::target;
    patch->aoeShape = AoeShape::circle;
    patch->shapeArg1 = 225;
    patch->dmgType = DamageType::sp;
    patch->buff_info = nullptr;
    patch->pointEffect = "eff_point_DR_atk3";
    patch->impactEffect = "eff_impact_LOA_atk2";
    atk3.takeEffectAt(ground, nullptr);
}

}  // namespace

void LOA(Unit& unit) {
    if (Skill* ult = unit.skill("LOA_ult")) {
        ult->createBuff.override([](auto base, Skill&, Unit& target) {
            std::shared_ptr<Buff> shield = base(target);
            shield->onDamaged.override([](auto base, Buff& buff, double damage, DamageType type) {
                const double passed = base(damage, type);
                if (passed < damage) {
                    buff.owner.takeHeal(damage - passed);
                    buff.owner.addEffect("eff_impact_heal", 0, {});
                }
                return passed;
            });
            return shield;
        });
    }
    if (Skill* atk2 = unit.skill("LOA_atk2")) {
        atk2->takeEffectOn.override([](auto base, Skill& skill, Unit& target, Entity* source) {
            if (target.camp == skill.caster.camp) return base(target, source);
            RowPatch patch(skill);
            patch->dmgType = DamageType::sp;
            patch->add *= 3;
            patch->coe *= 3;
            return base(target, source);
        });
    }
    if (Skill* atk3 = unit.skill("LOA_atk3")) {
        atk3->createBuff.override([](auto base, Skill& skill, Unit& target) {
            std::shared_ptr<Buff> mark = base(target);
            mark->onRemoved.override([&skill](auto base, Buff& buff) {
                burst(skill, buff.owner.position);
                base();
            });
            return mark;
        });
    }
}

}  // namespace ed::heroes
