#pragma once
// What carries a skill's effect across the field: projectiles, chains that jump from unit to unit, and
// the return effects that fly back to the caster and are only there to be seen.

#include <optional>

#include "app/battle/Entity.h"
#include "app/battle/Op.h"
#include "app/battle/Rows.h"

namespace ed {

class Skill;
class Unit;

// How often each unit was hit by one projectile or chain.
class HitCounts {
public:
    int of(const Unit& unit) const;
    void add(const Unit& unit);

private:
    List<std::pair<const Unit*, int>> counts_;
};

// What flies for a skill, with the speed at which it rises.
class Missile : public Entity {
public:
    explicit Missile(Skill& skill);

    Skill& skill;
    double zSpeed;
};

class Projectile : public Missile {
public:
    // Starts at the skill's launch point, towards the skill's target.
    explicit Projectile(Skill& skill);

    void step(double dt) override { update(dt); }
    // Binds the projectile to a unit: only that one can be hit while it lives. It flies straight on.
    void enableTrack(Unit& unit);
    // The number of flights: each hit, landing or fall ends one, and the next goes to another unit.
    void enableJump(int times);
    // Ends this flight.
    void terminate();
    void aimAt(Point point);

    void updateBase(double dt);
    void takeEffectAtBase(Point location);
    void hitBase(Unit& unit);
    Unit* findNextTargetBase();

    Op<&Projectile::updateBase> update{this};
    Op<&Projectile::takeEffectAtBase> takeEffectAt{this};
    Op<&Projectile::hitBase> hit{this};
    Op<&Projectile::findNextTargetBase> findNextTarget{this};

    int affect_camp;
    HitCounts affect_times;
    double distance = 0, max_distance;
    int birthtick;
    // As the skill's row stood at the launch: some scripts write it anew for every shot.
    double tileXYSpeed, tileGravity, tileOTTHeight;
    bool tilePiercing;
    AoeOrigin aoeOrigin;
    bool track = false;
    Unit* track_target = nullptr;
    int jumps = 0;
    Unit* source = nullptr;  // the unit last aimed at; the next bounce goes elsewhere
    // Share of the skill's power that a script gives to this one.
    double dmgModifier = 1;

private:
    void strikeUnits();
    // When within this step the projectile crossed the unit, from 0 to 1.
    std::optional<double> collideCheck(const Unit& unit) const;
};

class Chain : public Entity {
public:
    // Hits the skill's target at once.
    explicit Chain(Skill& skill);

    void step(double dt) override;

    Skill& skill;
    Unit* source;
    Unit* target;

private:
    void jump();

    HitCounts affect_times_;
    int jumps_remaining_;
    double jump_timer_ = 0;
};

class ProjectileEffect : public Missile {
public:
    // From the unit that was hit back to the caster.
    ProjectileEffect(Skill& skill, const Unit& from);

    void step(double dt) override;

private:
    int birthtick_;
};

}  // namespace ed
