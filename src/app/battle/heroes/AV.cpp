// AV drops her bombs where the target stood when she called for them, and her third attack flies over the
// whole field, striking on the way, and returns.
#include "app/battle/heroes/Idioms.h"

namespace ed::heroes {

namespace {

constexpr double dropHeight = 400;
constexpr double flightSpeed = 275;
constexpr double turningPoint = 900;
constexpr int flightBuff = 73;
constexpr double rocketKick = 1200;
// The attack event that the flight jumps to when it turns; the one after it brings her home.
constexpr int lastStrike = 11;

struct Flight {
    Point home;
    double time = 0;
    bool isFlying = false;
};

// The time to the turn is the distance ahead divided by the speed: facing right from x = 350 it is
// (900 - 350) / 275 = 2 seconds. Facing left, the turn lies 900 in from maxX. If she starts beyond
// the turning point the time is negative, and the next check in update turns her at once.
void takeOff(Skill& skill, Flight& flight) {
    Unit& caster = skill.caster;
    const double facing = caster.direction;
    const double turnAt = facing > 0 ? turningPoint : caster.engine.stage_rect.maxX - turningPoint;
    flight.time = (turnAt - caster.position.x) * facing / flightSpeed;
    flight.isFlying = true;
    flight.home = caster.position;
    caster.walk_v = {facing * flightSpeed, 0};
}

// The remembered spot carries the place from the start of the cast to the bombs, so a target that
// walks on afterwards does not draw them along.
void dropBombs(Unit& unit, Skill& ult) {
    Point& spot = unit.remember<Point>();
    ult.start.override([&spot](auto base, Skill& skill, Unit* proposed) {
        // Read before selectTarget runs, so a target already chosen goes before the proposed one.
        // With neither, the bombs fall where the caster stands.
        const Unit* chosen = skill.target ? skill.target : proposed;
        spot = chosen ? chosen->position : skill.caster.position;
        skill.selectTarget(proposed);
        if (skill.engine.scene) skill.engine.scene->playEffectOnScene("eff_launch_AV_ult", spot, {1, 1}, 0, UnderUnits);
        base(proposed);
    });
    ult.createProjectile.override([&spot](auto base, Skill&) {
        std::shared_ptr<Projectile> bomb = base();
        if (bomb) {
            bomb->height = dropHeight;
            bomb->position = spot;
        }
        return bomb;
    });
}

void flyOver(Unit& unit, Skill& atk3) {
    Flight& flight = unit.remember<Flight>();
    wearWhileCasting(atk3, flightBuff);
    atk3.onAttackFrame.override([&flight](auto base, Skill& skill) {
        // The return ends the flight without a strike: the base is skipped.
        if (skill.attack_counter == lastStrike) {
            skill.caster.walk_v = {};
            skill.caster.position = flight.home;
            return;
        }
        if (skill.attack_counter == 0) takeOff(skill, flight);
        base();
    });
    atk3.update.override([&flight](auto base, Skill& skill, double dt_action, double dt_cd) {
        base(dt_action, dt_cd);
        // The jump comes once a flight, because isFlying is lowered with it, and only while this
        // skill is the current one.
        const bool turns =
            flight.isFlying && skill.caster.current_skill == &skill && skill.current_phase_elapsed > flight.time;
        if (!turns) return;
        flight.isFlying = false;
        skill.attack_counter = lastStrike;
        skill.gotoEventIdx(lastStrike);
    });
    // A cast that ends before the turn must not leave the flag up, or a later cast could jump
    // before its own take-off.
    atk3.finish.override([&flight](auto base, Skill&) {
        flight.isFlying = false;
        base();
    });
}

}  // namespace

void AV(Unit& unit) {
    Skill* atk3 = unit.skill("AV_atk3");
    if (atk3) flyOver(unit, *atk3);
    if (Skill* ult = unit.skill("AV_ult")) {
        dropBombs(unit, *ult);
        ult->willCast.override([atk3](auto base, Skill& skill) {
            // For a unit without the third attack the pointer is null, and the base alone decides.
            const bool isInTheAir = atk3 && skill.caster.current_skill == atk3;
            return base() && !isInTheAir;
        });
    }
    if (Skill* atk2 = unit.skill("AV_atk2")) {
        atk2->createProjectile.override([](auto base, Skill& skill) {
            std::shared_ptr<Projectile> rocket = base();
            if (rocket) {
                rocket->enableTrack(*skill.target);
                kick(*rocket, skill.target->position, rocketKick);
            }
            return rocket;
        });
    }
}

}  // namespace ed::heroes
