/*
 * Moves what a skill sends out and decides whom it meets. A Projectile flies, strikes the units it
 * crosses and, when a flight ends, either turns to another unit or is marked terminated. A Chain
 * skips the flight and hits one unit after another on a timer, while a ProjectileEffect flies home
 * without any effect on units. Projectile and Chain share nextTarget for choosing the next unit
 * and HitCounts for remembering the earlier ones. Calls between the Projectile's own steps go
 * through its Op members, so that scripts can step in.
 */
#include "app/battle/Projectile.h"

#include <cmath>
#include <limits>

#include "app/battle/Engine.h"

namespace ed {

namespace {

constexpr double unlimited = std::numeric_limits<double>::infinity();
// Bounces and chains like their next unit about this far from the last one.
constexpr double favouriteDistanceSQ = 112 * 112;

// A unit is a band across the whole field: only x counts. The near edge of the band is what is crossed,
// unless the flight passed from one side of the unit to the other within the step.
std::optional<double> crossing(const Entity& flyer, const Unit& unit) {
    // Both places are relative to the unit, so its own movement within the step counts as well.
    // With a radius of 20, a flyer going from -30 to -10 has edge values -10 and 10 and crosses at
    // 0.5. From -30 to 10 it changes sides, the radius stays out, and it passes the centre at
    // 0.75.
    double now = flyer.position.x - unit.position.x;
    double before = flyer.previous_position.x - unit.previous_position.x;
    if (now > 0 && before > 0) {
        now -= unit.radius;
        before -= unit.radius;
    } else if (now < 0 && before < 0) {
        now += unit.radius;
        before += unit.radius;
    }
    // Without relative movement there is no crossing, and the division below would be by zero.
    if (now == before) return {};
    const double moment = -before / (now - before);
    return moment >= 0 && moment <= 1 ? std::optional(moment) : std::nullopt;
}

// The unit that was hit least, and of those the one nearest to the favourite distance.
Unit* nextTarget(Skill& skill, const Unit* source, const HitCounts& counts) {
    if (!source) return nullptr;
    Unit* best = nullptr;
    double fewestHits = unlimited, bestMiss = unlimited;
    for (Unit& unit : skill.engine.foreachAliveUnit(skill.targetCamp())) {
        if (&unit == source || unit.buff_effects.has(ControlEffect::untargetable)) continue;
        const double hits = counts.of(unit);
        const double miss = std::fabs(distanceSQ(unit.position, source->position) - favouriteDistanceSQ);
        if (hits > fewestHits || miss > bestMiss || miss <= skill.min_range_sq || miss >= skill.max_range_sq) continue;
        best = &unit;
        fewestHits = hits;
        bestMiss = miss;
    }
    return best;
}

}  // namespace

// A unit that was never added counts as hit 0 times.
int HitCounts::of(const Unit& unit) const {
    for (const auto& [hit, times] : counts_)
        if (hit == &unit) return times;
    return 0;
}

void HitCounts::add(const Unit& unit) {
    for (auto& [hit, times] : counts_) {
        if (hit != &unit) continue;
        ++times;
        return;
    }
    counts_.emplace_back(&unit, 1);
}

Missile::Missile(Skill& skill) : Entity(skill.engine), skill(skill), zSpeed(skill.conf.tileZSpeed) {
    camp = skill.caster.camp;
}

// The skill must have a target by now, since it is dereferenced below. A tileDistance of 0 means
// no limit, and previous_position starts out equal to position so that the first crossing is
// measured from the launch point.
Projectile::Projectile(Skill& skill)
    : Missile(skill),
      affect_camp(skill.affectedCamp()),
      max_distance(skill.conf.tileDistance == 0 ? unlimited : skill.conf.tileDistance),
      birthtick(engine.ticks),
      tileXYSpeed(skill.conf.tileXYSpeed),
      tileGravity(skill.conf.tileGravity),
      tileOTTHeight(skill.conf.tileOTTHeight),
      tilePiercing(skill.conf.tilePiercing),
      aoeOrigin(skill.conf.aoeOrigin) {
    direction = skill.caster.direction;
    const LaunchPoint launch = skill.launchPoint();
    position = previous_position = launch.ground;
    height = launch.height;
    // Depth and height share one axis on the screen, so this aims at the spot where the hit will show.
    const Unit& target = *skill.target;
    Point aim = target.position + Point{0, target.info.impactHeight - height};
    if (!skill.conf.aimTarget) aim.y = position.y;
    aimAt(aim);
}

void Projectile::aimAt(Point point) { velocity = directionOf(point - position, direction) * tileXYSpeed; }

// The course is set once, here. The binding only narrows down whom collideCheck lets the
// projectile hit.
void Projectile::enableTrack(Unit& unit) {
    track = true;
    track_target = &unit;
    aimAt(unit.position);
}

void Projectile::enableJump(int times) {
    jumps = times;
    // The first flight goes to the skill's target, so that unit is the one the first bounce must
    // avoid.
    source = skill.target;
}

void Projectile::updateBase(double dt) {
    // Updates within the tick of the launch are skipped, so the flight begins a tick later.
    if (birthtick == engine.ticks) return;
    const bool isLost =
        track_target && (!track_target->isAlive() || track_target->buff_effects.has(ControlEffect::untargetable));
    // A bound unit that died or became untargetable releases the projectile, which may from now on
    // hit whichever unit it crosses.
    if (isLost) track_target = nullptr;

    previous_position = position;
    move(dt);
    height += zSpeed * dt;
    zSpeed += tileGravity * dt;
    // Bounces do not reset this, so max_distance holds for all flights together.
    distance += tileXYSpeed * dt;
    if (tileOTTHeight == 0 || height < tileOTTHeight) strikeUnits();
    if (terminated) return;
    // An area effect also goes off where the projectile lands without having struck anybody.
    // Without one, a projectile at a height of exactly 0 flies on along the ground, and only below
    // that does its flight end.
    if (height <= 0 && aoeOrigin != AoeOrigin::None) {
        takeEffectAt(position);
        return terminate();
    }
    if (isOutOfStage() || height < 0 || distance > max_distance) terminate();
}

void Projectile::strikeUnits() {
    Unit* first = nullptr;
    double earliest = 1;
    for (Unit& unit : engine.foreachAliveUnit(affect_camp)) {
        // A piercing projectile hits all units it crosses, each of them once, and flies on. Any
        // other hits only the unit it crossed first in this step, and that ends the flight.
        if (tilePiercing && affect_times.of(unit) > 0) continue;
        const std::optional<double> moment = collideCheck(unit);
        if (!moment) continue;
        if (tilePiercing) {
            hit(unit);
        } else if (*moment < earliest) {
            first = &unit;
            earliest = *moment;
        }
    }
    if (!first) return;
    hit(*first);
    terminate();
}

std::optional<double> Projectile::collideCheck(const Unit& unit) const {
    if (track_target && track_target != &unit) return {};
    if (unit.buff_effects.has(ControlEffect::untargetable)) return {};
    return crossing(*this, unit);
}

void Projectile::hitBase(Unit& unit) {
    if (aoeOrigin != AoeOrigin::None)
        skill.takeEffectAt(unit.position, this);
    else
        skill.takeEffectOn(unit, this);
    // An area effect may reach many units, but only the one that was struck is counted.
    affect_times.add(unit);
}

void Projectile::takeEffectAtBase(Point location) { skill.takeEffectAt(location, this); }

void Projectile::terminate() {
    // With enableJump(3), two ends of a flight look for another unit and the third is final.
    // Without enableJump this goes from 0 to -1, and the first end is final.
    --jumps;
    Unit* next = jumps > 0 && !isOutOfStage() ? findNextTarget() : nullptr;
    if (!next) {
        terminated = true;
        return;
    }
    aimAt(next->position);
    // Asks track and not track_target, because the latter is cleared when the bound unit is lost.
    if (track) track_target = next;
    source = next;
}

Unit* Projectile::findNextTargetBase() { return nextTarget(skill, source, affect_times); }

Chain::Chain(Skill& skill)
    : Entity(skill.engine),
      skill(skill),
      source(&skill.caster),
      target(skill.target),
      jumps_remaining_(static_cast<int>(skill.conf.chainJumps)) {
    camp = skill.caster.camp;
    // The first hit happens during construction and uses up one jump, so chainJumps of 3 means 3
    // hits in all.
    jump();
}

void Chain::jump() {
    --jumps_remaining_;
    // Added and not assigned, so that an overrun is not lost: with a gap of 0.5 and the timer at
    // -0.1, the next hit comes after 0.4.
    jump_timer_ += skill.conf.chainGap;
    affect_times_.add(*target);
    position = target->position;
    skill.takeEffectOn(*target, nullptr);
    if (engine.scene && !skill.conf.chainEffect.empty()) engine.scene->addChainHop(*this);
}

void Chain::step(double dt) {
    jump_timer_ -= dt;
    if (jump_timer_ > 0) return;
    source = target;
    target = jumps_remaining_ > 0 ? nextTarget(skill, source, affect_times_) : nullptr;
    if (!target) {
        terminated = true;
        return;
    }
    jump();
}

ProjectileEffect::ProjectileEffect(Skill& skill, const Unit& from) : Missile(skill), birthtick_(engine.ticks) {
    position = previous_position = from.position;
    height = from.info.impactHeight;
}

void ProjectileEffect::step(double dt) {
    if (birthtick_ == engine.ticks) return;
    previous_position = position;
    // Aimed anew at every step, because the caster may have moved.
    velocity = directionOf(skill.caster.position - position, direction) * skill.conf.tileXYSpeed;
    move(dt);
    height += zSpeed * dt;
    zSpeed += skill.conf.tileGravity * dt;
    // Only whether there was a crossing matters here, so one at moment 0 ends the flight too.
    terminated = crossing(*this, skill.caster) || isOutOfStage();
}

}  // namespace ed
