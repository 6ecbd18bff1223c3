// SNK rises again after the first deadly blow: once in a battle, and in a crusade once on the whole way.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr double restTime = 2.5;
// What the unit's custom_data says once he has risen; the crusade carries it from fight to fight.
constexpr double hasRisen = 1;

struct Rebirth {
    double timer = 0;  // until he stands up; 0 when he is not lying down
};

bool mayRise(const Unit& unit) {
    const bool isRaidEnemy = unit.engine.team_mode && unit.camp == emCampEnemy;
    return unit.custom_data != hasRisen && !isRaidEnemy;
}

void lieDown(Unit& unit, Rebirth& rebirth, const BuffInfo& rest) {
    unit.custom_data = hasRisen;
    // The field is frozen for his ultimate, and somebody has to thaw it. Any other blow still falls.
    if (unit.manually_casting && unit.current_skill) unit.current_skill->interrupt();
    rebirth.timer = restTime;
    unit.state = emUnitState_Birth;
    // What ends here may strike him, and this time for good.
    unit.removeAllBuffs();
    if (!unit.isAlive()) return;
    unit.can_cast_manual = false;
    unit.walk_v = {};
    unit.setHp(0);
    unit.setMp(0);
    unit.giveBuff(rest, &unit);
    unit.setAction("Death", false);
}

void standUp(Unit& unit, Rebirth& rebirth, double hp) {
    rebirth.timer = 0;
    unit.setHp(hp * unit.info.fix.factor(&Attributes::hp));
    // The movement of this cast ended with the fall, and he would wait for its end before he strikes again.
    if (unit.current_skill) unit.current_skill->interrupt();
    unit.summon();
}

}  // namespace

void SNK(Unit& unit) {
    Skill* pasv2 = unit.skill("SNK_pasv2");
    if (!pasv2) return;
    Rebirth& rebirth = unit.remember<Rebirth>();
    unit.die.override([&rebirth, pasv2](auto base, Unit& unit, Unit* killer) {
        if (!unit.isAlive()) return;
        if (mayRise(unit)) return lieDown(unit, rebirth, pasv2->conf.buff_info);
        rebirth.timer = 0;
        base(killer);
    });
    // The next wave finds him on his feet.
    unit.nextBattle.override([&rebirth, pasv2](auto base, Unit& unit) {
        if (rebirth.timer > 0) standUp(unit, rebirth, pasv2->conf.add);
        base();
    });
    unit.onActionFinished.override([&rebirth](auto base, Unit&) {
        if (rebirth.timer <= 0) base();
    });
    unit.update.override([&rebirth, pasv2](auto base, Unit& unit, double dt) {
        base(dt);
        if (rebirth.timer <= 0) return;
        rebirth.timer -= dt;
        if (rebirth.timer <= 0) standUp(unit, rebirth, pasv2->conf.add);
    });
}

}  // namespace ed::heroes
