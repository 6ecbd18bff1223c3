// He owes the water. Each leap costs him a quarter of his health, but never the last of it.
#include <algorithm>
#include <cmath>

#include "app/battle/boss/BossIdioms.h"
#include "core/Format.h"

namespace ed::prophecy {

namespace {

constexpr double price = 0.24;

void pay(Skill& ult) {
    Unit& boss = ult.caster;
    const double cost = std::max(price * boss.attribs.totalhp, 1.0);
    if (boss.engine.scene) boss.engine.scene->popup("-" + formatNumber(std::floor(cost)), "orange", boss);
    boss.setHp(std::max(boss.getHp() - cost, 1.0));
}

}  // namespace

void Huskar(Unit& unit) {
    atFirstUpdate(unit, [](Unit& boss) {
        showMega(boss);
        boss.giveBuff(201, boss);
        boss.giveBuff(210, boss);
    });

    castFreely(unit, "Huskar_ult");
    setPace(unit, {{"Huskar_ult", 18, 12, 0, 4},
                   {"Huskar_atk2", 1, 2, 0},
                   {"Huskar_atk4", 11, 6, 0, 1.5},
                   {"Huskar_atk", 1, 2, 0}});
    if (Skill* atk = unit.skill("Huskar_atk")) atk->conf.tileArt = "eff_tile_Huskar_atk_2";
    Skill* ult = unit.skill("Huskar_ult");
    if (!ult) return;
    ult->conf.buff_info = nullptr;
    leapAndPay(*ult, pay);
}

}  // namespace ed::prophecy
