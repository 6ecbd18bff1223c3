// JUGG's ultimate gathers strength behind a wall of ribbons. His second attack appears beside one foe after
// another, a cut for each, and ends where it began.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr int bowsBuff = 48;
constexpr int lastCut = 12;

double timeBetweenEvents(const Skill& skill) {
    const auto& events = skill.phase_list[0].event_list;
    return events.size() < 2 ? 0 : events[1].Time - events[0].Time;
}

void turnBehindRibbons(Unit& unit, Skill& ult) {
    std::shared_ptr<Buff>& wall = unit.remember<std::shared_ptr<Buff>>();
    chargeUltimate(ult, timeBetweenEvents(ult), [&unit, &wall] { unit.removeBuff(std::exchange(wall, nullptr)); });
    ult.start.override([&wall](auto base, Skill& skill, Unit* proposed) {
        base(proposed);
        const SkillRow& row = skill.conf;
        wall = skill.caster.giveBuff(
            buffWith(skill.engine, static_cast<int>(row.scriptArg1), &Attributes::map, row.scriptArg2), &skill.caster);
    });
}

// Odd attack events bring him to a foe, even ones strike it.
void cutOneAfterAnother(Unit& unit, Skill& atk2) {
    std::optional<Point>& home = unit.remember<std::optional<Point>>();
    atk2.start.override([&home](auto base, Skill& skill, Unit* proposed) {
        skill.caster.giveBuff(bowsBuff, skill.caster);
        home = skill.caster.position;
        base(proposed);
    });
    atk2.onAttackFrame.override([&home](auto base, Skill& skill) {
        if (skill.attack_counter != lastCut || !home) return base();
        skill.countAttackEvent();
        skill.caster.position = *home;
    });
    atk2.takeEffectOn.override([](auto base, Skill& skill, Unit& target, Entity* source) {
        if (skill.attack_counter % 2 == 0) return base(target, source);
        skill.caster.position = target.position + Point{skill.caster.direction * 2, 70};
        return Effect{};
    });
    // A strike is for whom he stands beside, alive or not.
    atk2.selectTarget.override([](auto base, Skill& skill, Unit* proposed) -> Unit* {
        const bool isStriking = skill.attack_counter % 2 == 0 && skill.target;
        return isStriking ? nullptr : base(proposed);
    });
    atk2.canCastWithTarget.override([](auto base, Skill&, Unit*) { return base(nullptr); });
}

}  // namespace

void JUGG(Unit& unit) {
    if (Skill* ult = unit.skill("JUGG_ult")) turnBehindRibbons(unit, *ult);
    if (Skill* atk2 = unit.skill("JUGG_atk2")) cutOneAfterAnother(unit, *atk2);
}

}  // namespace ed::heroes
