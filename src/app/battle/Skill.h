#pragma once
// One castable ability of one unit.
//
// A cast runs through phases, one for each animation; a phase strikes at the attack events of its
// animation. Each event launches a projectile, starts a chain or takes effect at once; all three end in
// takeEffectOn for every unit that is hit.

#include <span>

#include "app/battle/AnimTimings.h"
#include "app/battle/Damage.h"
#include "app/battle/Entity.h"
#include "app/battle/FightInfo.h"
#include "app/battle/Op.h"

namespace ed {

class Buff;
class Projectile;
class Skill;
class Unit;

struct Phase {
    std::string_view action_name;
    double duration = 0;
    std::span<const AttackFrame> event_list;
};

enum class Refusal {
    None,
    mp,
    cd,
    stun,
    disarm,
    silence,
    noTarget,
    untargetable,
    targetCamp,
    tooFar,
    tooNear,
    outsideStage,
    Script
};
struct CastCheck {
    bool isPossible = false;
    Refusal refusal = Refusal::None;

    explicit operator bool() const { return isPossible; }
};

// What a hit came to. `damage` is 0 for heals and plain buffs.
struct Effect {
    bool applied = false;
    double damage = 0;
};

struct Power {
    double value = 0;
    double coefficient = 1;
};

struct LaunchPoint {
    Point ground;
    double height = 0;
};

// Scores a candidate; the highest one is chosen.
using Selector = double (*)(Skill& skill, Unit& candidate);

bool testPointInShape(Point offset, AoeShape shape, double arg1, double arg2);

class Skill {
public:
    Skill(Unit& caster, const SkillInfo& info);

    void reset();
    // For the skeleton that the caster wears now.
    void rebuildPhaseList();
    void onPhaseFinished();
    // Jumps within the phase, to the time of this attack event (from 1) with the next one to come.
    void gotoEventIdx(int idx);
    // The side that is searched for targets, and the side that is hit.
    int targetCamp() const;
    int affectedCamp() const;
    bool isInRange(const Unit& unit) const;
    // Whether the area around this point, open to where the caster looks, holds the unit.
    bool reaches(const Unit& unit, Point centre) const;
    void playPointEffect(Point location);
    // What is heard when it is let go; where it hurts, attack() is heard.
    void playHit() const;
    // For the log.
    std::string reasonOf(Refusal refusal) const;
    bool checkAddBuff(const BuffRow& row, int targetLevel);
    // What every attack event does first: the field thaws from a hand-cast ultimate, and the event counts.
    void countAttackEvent();

    // Operations that scripts may replace; each has its base behaviour in the method named after it.

    void startBase(Unit* target);
    void startPhaseBase(int idx);
    void updateBase(double dt_action, double dt_cd);
    void interruptBase();
    void finishBase();
    bool canTriggerBase() { return false; }
    void triggerBase() {}
    CastCheck canCastWithTargetBase(Unit* target);
    bool willCastBase() { return true; }
    Selector target_selectorBase();
    Unit* selectTargetBase(Unit* proposed);
    LaunchPoint launchPointBase();
    void onAttackFrameBase();
    std::shared_ptr<Projectile> createProjectileBase();
    void takeEffectAtBase(Point location, Entity* source);
    Effect takeEffectOnBase(Unit& target, Entity* source);
    Power powerBase(Entity& source, Unit& target);
    double attackBase(Unit& target, Damage damage);
    std::shared_ptr<Buff> createBuffBase(Unit& target);
    void playImpactEffectBase(Unit& target);

    Op<&Skill::startBase> start{this};
    Op<&Skill::startPhaseBase> startPhase{this};  // counted from 1
    Op<&Skill::updateBase> update{this};
    // Ends a cast early: before its first attack event half of the cooldown is given back.
    Op<&Skill::interruptBase> interrupt{this};
    Op<&Skill::finishBase> finish{this};
    // A charged ultimate waits for its release, and `trigger` releases it.
    Op<&Skill::canTriggerBase> canTrigger{this};
    Op<&Skill::triggerBase> trigger{this};
    // The answer holds for the rest of the step, whatever the target.
    Op<&Skill::canCastWithTargetBase> canCastWithTarget{this};
    // Asked before the decision maker or the hero card casts by itself.
    Op<&Skill::willCastBase> willCast{this};
    Op<&Skill::target_selectorBase> target_selector{this};
    // Stores its choice in `target`.
    Op<&Skill::selectTargetBase> selectTarget{this};
    Op<&Skill::launchPointBase> launchPoint{this};
    Op<&Skill::onAttackFrameBase> onAttackFrame{this};
    // May give nothing, when it has launched what there is to launch.
    Op<&Skill::createProjectileBase> createProjectile{this};
    // The source is the projectile that brought the effect; without one it is the caster.
    Op<&Skill::takeEffectAtBase> takeEffectAt{this};
    Op<&Skill::takeEffectOnBase> takeEffectOn{this};
    Op<&Skill::powerBase> power{this};
    // Gives what the target lost.
    Op<&Skill::attackBase> attack{this};
    Op<&Skill::createBuffBase> createBuff{this};
    Op<&Skill::playImpactEffectBase> playImpactEffect{this};

    Engine& engine;
    Unit& caster;
    std::string_view skillId;
    int level;
    SkillRow conf;
    FixedVector<std::string_view, 4> attrs;
    bool noSpeeder = false;  // the caster's movements run at speed 1 while it casts this

    FixedVector<Phase, 6> phase_list;
    double max_range_sq, min_range_sq;
    double cd_remaining, cd;
    bool casting = false;
    Unit* target = nullptr;
    int current_phase_idx = 0;
    Phase current_phase;
    double current_phase_elapsed = 0;
    int next_event_idx = 0;
    const AttackFrame* next_event = nullptr;
    int attack_counter = 0;

private:
    void setNextEvent(int idx);
    Refusal refuse(Unit* proposed);
    Refusal refuseTarget(const Unit* unit) const;
    void showLaunch() const;
    bool isDodgedBy(const Unit& unit);
    void leechLife(double damage, Field field, int targetLevel);
    void landBuff(Unit& unit);
    void knock(Unit& unit);

    bool can_cast = false;
    int can_cast_tick = -1;
    bool showsUltimate = false;
};

}  // namespace ed
