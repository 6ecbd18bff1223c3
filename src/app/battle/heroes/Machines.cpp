/*
 * Turns a unit into a machine by wrapping the skills that a Machine names. The ultimate rewrites
 * its own row before each shot, so bullets and missiles come from one skill. Aimed fire replaces
 * target selection and lets events pass unused once its target is dead. Both kinds of missile are
 * bent by `steer` after their base update, but only those of the ultimate end when they lose their
 * target.
 */
#include "app/battle/heroes/Machines.h"

#include <algorithm>
#include <limits>
#include <utility>

namespace ed {

namespace {

constexpr int rattledBuff = 215, boltedBuff = 217;
constexpr double followingTurn = 600;

void fire(SkillRow& row, std::string_view art, double speed, double rise) {
    row.tileArt = art;
    row.tileXYSpeed = speed;
    row.tileZSpeed = rise;
}

// Bends its flight towards its unit, and ends with it.
void steerUltimateMissile(Projectile& missile, double turn) {
    missile.update.override([turn](auto base, Projectile& missile, double dt) {
        base(dt);
        steer(missile, missile.track_target, turn, dt);
        if (!missile.track_target) missile.terminated = true;
    });
    // The buff is in the row only while a missile strikes. Bullets share that row and would
    // otherwise carry it too.
    const auto rattle = [](auto base, Projectile& missile, auto&& where) {
        SkillRow& row = missile.skill.conf;
        row.buff_info = missile.engine.getBuffInfo(rattledBuff);
        base(where);
        row.buff_info = nullptr;
    };
    missile.hit.override(rattle);
    missile.takeEffectAt.override(rattle);
}

void attachStream(Skill& ult, const Machine& machine) {
    // Each shot is let go like the first.
    ult.onAttackFrame.override([](auto base, Skill& skill) {
        std::string_view& sound = skill.conf.onitornot;
        // The release sound stands in only while `base` runs, and the old one is put back
        // afterwards. A row without a sound here stays without one.
        const std::string_view landing = std::exchange(sound, sound.empty() ? sound : skill.conf.skillRelease);
        base();
        sound = landing;
    });
    pictureAtCaster(ult);
    ult.createProjectile.override([&machine](auto base, Skill& skill) {
        SkillRow& row = skill.conf;
        // For Loz, events 3 and 4 launch missiles and event 5 a bullet. Both branches set all
        // three flight values, because the shot before has left its own in the row.
        if (std::ranges::find(machine.missileEvents, skill.attack_counter) == machine.missileEvents.end()) {
            fire(row, "eff_tile_Mtw_ult", 1400, 0);
            return base();
        }
        fire(row, machine.missileArt, machine.missileSpeed, 462);
        row.targetType = TargetType::random;
        skill.selectTarget(nullptr);
        // The bullets that follow stay with the missile's target.
        row.targetType = TargetType::target;
        std::shared_ptr<Projectile> missile = base();
        if (!missile) return missile;
        missile->enableTrack(*skill.target);
        steerUltimateMissile(*missile, machine.missileTurn);
        return missile;
    });
}

// Masks and other images do not deceive a machine.
Unit* bestTarget(Skill& skill, Selector score) {
    Unit* best = nullptr;
    double bestScore = -std::numeric_limits<double>::infinity();
    // Without a way to score there is no best target.
    if (!score) return nullptr;
    for (Unit& unit : skill.engine.foreachAliveUnit(skill.targetCamp())) {
        const bool isHidden = unit.buff_effects.has(ControlEffect::untargetable) || unit.isSimulacrum();
        if (isHidden || &unit == &skill.caster || !skill.isInRange(unit)) continue;
        const double value = score(skill, unit);
        // On equal scores the first one found stays.
        if (value <= bestScore) continue;
        best = &unit;
        bestScore = value;
    }
    return best;
}

// Negated so that nearer scores higher: distances of 100 and 200 give -10000 and -40000.
double nearness(Skill& skill, Unit& unit) { return -distanceSQ(skill.caster.position, unit.position); }

void attachAimedFire(Skill& atk2, const Machine& machine) {
    // The usual selection never runs. A machine that aims at the nearest takes a proposed unit
    // unchecked, the other kind ignores the proposal and scores everybody anew.
    atk2.selectTarget.override([&machine](auto, Skill& skill, Unit* proposed) {
        if (machine.aimsAtNearest)
            skill.target = proposed ? proposed : bestTarget(skill, nearness);
        else
            skill.target = bestTarget(skill, skill.target_selector());
        return skill.target;
    });
    // Who is shot down is not replaced within the same cast.
    atk2.onAttackFrame.override([](auto base, Skill& skill) {
        if (skill.target && skill.target->isAlive()) return base();
        // The event is still counted, so the cast keeps its rhythm without firing.
        skill.countAttackEvent();
    });
}

void attachFollowers(Skill& atk4) {
    atk4.createProjectile.override([](auto base, Skill& skill) {
        // Each missile chooses afresh, so one cast can spread over several foes.
        skill.selectTarget(nullptr);
        std::shared_ptr<Projectile> missile = base();
        if (!missile) return missile;
        missile->enableTrack(*skill.target);
        missile->update.override([](auto base, Projectile& missile, double dt) {
            base(dt);
            // When the target is gone, `steer` only cancels gravity and the missile flies straight
            // on.
            steer(missile, missile.track_target, followingTurn, dt);
        });
        return missile;
    });
}

}  // namespace

// Skills the unit lacks are passed over. The lambdas keep a reference to `machine`, so it must
// outlive the unit, as the constants in the header do.
void attachMachine(Unit& unit, const Machine& machine) {
    if (Skill* ult = unit.skill(machine.ult)) attachStream(*ult, machine);
    if (Skill* atk2 = unit.skill(machine.atk2)) attachAimedFire(*atk2, machine);
    if (Skill* atk4 = unit.skill(machine.atk4)) attachFollowers(*atk4);
}

void boltDown(Unit& unit, const Machine& machine) {
    // This wraps start and finish, which aimed fire leaves alone, so it does not matter which of
    // the two is attached first.
    if (Skill* atk2 = unit.skill(machine.atk2)) wearWhileCasting(*atk2, boltedBuff);
}

}  // namespace ed
