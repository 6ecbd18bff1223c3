// The mask that stayed on: he wears it without paying for it, and sends four illusions at once.
#include "app/battle/heroes/TB.h"
#include "app/battle/boss/BossIdioms.h"

namespace ed::boss {

namespace {

constexpr int illusionLevel = 60;
// Offsets from the target: with it at (500, 0), the illusions are summoned at (420, 80), (420,
// -80), (600, 100) and (600, -100).
constexpr Point places[] = {{-80, 80}, {-80, -80}, {100, 100}, {100, -100}};

}  // namespace

void TB(Unit& unit) {
    TBForm& form = unit.remember<TBForm>(unit);
    castFreely(unit, "TB_ult");
    setPace(unit, {{.skill = "TB_ult", .firstcd = 30, .hard = 0},
                   {.skill = "TB_atk2", .cd = 12, .firstcd = 4, .hard = 0},
                   {.skill = "TB_atk4", .hard = 0}});
    if (Skill* ult = unit.skill("TB_ult")) {
        ult->conf.buff_info = unit.engine.getBuffInfo(203);
        form.attachUltimate(*ult);
        // While the form is worn the ultimate is refused, even if the base would allow it.
        ult->canCastWithTarget.override(
            [&form](auto base, Skill&, Unit* target) { return CastCheck{base(target) && !form.isWorn()}; });
    }
    if (Skill* atk2 = unit.skill("TB_atk2")) {
        atk2->level = illusionLevel;
        // Replaces the usual hit: the target only lends its position. Without a record nobody is
        // summoned, and either way the returned effect is an empty one.
        atk2->takeEffectOn.override([&form](auto, Skill& skill, Unit& target, Entity*) {
            const std::optional<UnitFightInfo> record = form.simulacrumRecord(skill);
            if (!record) return Effect{};
            for (Point place : places) form.summonSimulacrum(skill, *record, target.position + place);
            return Effect{};
        });
    }
    // Refused whatever the target, so the unit keeps the skill but it does not pass this check.
    if (Skill* atk3 = unit.skill("TB_atk3"))
        atk3->canCastWithTarget.override([](auto, Skill&, Unit*) { return CastCheck{false, Refusal::Script}; });
}

}  // namespace ed::boss
