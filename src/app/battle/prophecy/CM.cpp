// Winter in the well: her spells grow stronger with each second. Fire hurts her and takes that strength away;
// what does not burn hardly reaches her. Her passive skills hold the numbers.
#include <algorithm>

#include "app/battle/boss/BossIdioms.h"

namespace ed::prophecy {

namespace {

struct Winter {
    int buff = 0;
    double spellPower = 0, growth = 0, thaw = 0;  // growth for each second, thaw for each burning hit
    double map = 0, msp = 0, holy = 0;            // immunity against blows that do not burn, in percent
    double fireFactor = 1;
    bool isCounted = false;  // the spell power is in her attributes now
};

Winter readPassives(const Unit& boss) {
    Winter winter;
    for (const SkillRow& row : boss.aura_skill_list) {
        if (row.skillName == "CM_pasv2") winter.growth = row.scriptArg1;
        if (row.skillName == "CM_pasv3") winter.thaw = row.scriptArg1;
        if (row.skillName != "CM_pasv4") continue;
        winter.buff = static_cast<int>(row.script(1, 601));
        winter.map = row.script(2, 95);
        winter.msp = row.script(3, 95);
        winter.holy = row.script(4, 95);
        winter.fireFactor = row.script(5, 2);
    }
    return winter;
}

// Only what she works out in her own step knows the grown strength, not what is already flying.
void stepInWinter(Unit& boss, Winter& winter, double dt, const auto& step) {
    winter.spellPower += winter.growth * dt;
    const double plain = boss.attribs.sp;
    boss.attribs.sp += winter.spellPower;
    winter.isCounted = true;
    step();
    if (std::exchange(winter.isCounted, false)) boss.attribs.sp = plain;
}

double sufferIn(Winter& winter, Unit& boss, Damage hit) {
    std::optional<Resistance> resistance = boss.resistanceTo(hit);
    if (!boss.isAlive() || !resistance) return 0;
    const bool isFire = hit.skillAttrs.contains("fire");
    if (isFire) {
        winter.spellPower = std::max(0.0, winter.spellPower + winter.thaw);
        hit.extraDmgPer += winter.fireFactor - 1;
    }
    thinMagicDefence(hit, *resistance);
    if (hit.type == DamageType::holy)
        resistance->immunity = winter.holy;
    else if (!isFire)
        resistance->immunity = hit.type == DamageType::ap ? winter.map : winter.msp;
    return boss.suffer(hit, *resistance);
}

// Damage over time comes with the buffs of skills.
void coolDown(Buff& buff, const Winter& winter) {
    if (!buff.skill || buff.info->bonus(&Attributes::hpt) == 0) return;
    const bool isFire = buff.skill->attrs.contains("fire");
    const double factor = isFire ? winter.fireFactor - 1 : (100 - winter.msp) / 100;
    const std::shared_ptr<BuffRow> row = make<BuffRow>(*buff.info);
    for (BuffRow::Bonus& bonus : row->attr) {
        if (bonus.attribute != &Attributes::hpt) continue;
        bonus.amount *= factor;
        bonus.factor *= factor;
    }
    buff.info = row;
}

}  // namespace

void CM(Unit& unit) {
    castFreely(unit, "CM_ult");
    setPace(unit, {{.skill = "CM_ult", .cd = 15, .firstcd = 1, .coe = 0.7},
                   {.skill = "CM_atk2", .cd = 9, .firstcd = 7, .coe = 0.7, .pri = 2},
                   {.skill = "CM_atk3", .cd = 12, .firstcd = 10, .coe = 0.4, .pri = 1},
                   {.skill = "CM_atk", .cd = 9, .firstcd = 4}});

    Winter& winter = unit.remember<Winter>(readPassives(unit));
    unit.update.override(
        [&winter](auto base, Unit& boss, double dt) { stepInWinter(boss, winter, dt, [&] { base(dt); }); });
    atFirstUpdate(unit, [&winter](Unit& boss) { boss.giveBuff(winter.buff, boss); });
    unit.rebuild.override([&winter](auto base, Unit&) {
        winter.isCounted = false;
        base();
    });
    unit.takeDamage.override([&winter](auto, Unit& boss, const Damage& hit) { return sufferIn(winter, boss, hit); });
    unit.addBuff.override([&winter](auto base, Unit&, std::shared_ptr<Buff> buff) {
        coolDown(*buff, winter);
        return base(std::move(buff));
    });
}

}  // namespace ed::prophecy
