/*
 * Chooses for one unit whom to fight, what to cast and where to go. The update() method searches
 * afresh for the nearest foe, lets findSkillToCast pick from the owner's skill list and hands the
 * choice to the owner; with no skill ready it walks towards the foe instead. The foe stays in
 * `target`, which aim() reads later and replaces only once that unit has fallen.
 */
#include "app/battle/DecisionMaker.h"

#include <limits>

#include "app/battle/Engine.h"

namespace ed {

Destination::Destination(Unit& unit) : position(unit.position), unit(&unit) {}

DecisionMaker::Foe DecisionMaker::searchTarget() const {
    Foe nearest{nullptr, std::numeric_limits<double>::infinity()};
    for (Unit& unit : owner.engine.foreachAliveUnit(owner.foecamp)) {
        if (&unit == &owner || unit.buff_effects.has(ControlEffect::untargetable)) continue;
        const double distance = distanceSQ(owner.position, unit.position);
        // At equal distance the foe met first stays, and the walk begins with the one added last.
        if (distance < nearest.distanceSQ) nearest = {&unit, distance};
    }
    return nearest;
}

Unit* DecisionMaker::aim() {
    Unit* next = target && !target->isAlive() ? searchTarget().unit : nullptr;
    return next ? target = next : target;
}

void DecisionMaker::update() {
    Unit* foe = searchTarget().unit;
    if (!foe) return destination ? walkTo(*destination) : owner.idle();

    target = foe;
    Skill* skill = findSkillToCast();
    if (!skill) return walkTo(*foe);
    const Engine& engine = owner.engine;
    const bool isByHand = skill->conf.cast.type == CastType::act && (engine.arena_mode || engine.auto_combat);
    if (isByHand)
        owner.castManualSkill();
    else
        owner.castSkill(*skill, foe);
}

void DecisionMaker::walkToBase(Destination destination) {
    const double reach = owner.attack_range;
    const Point position = owner.position, goal = destination.position;
    // Squares are compared, so no root is needed: with a reach of 100, a goal 80 away gives 6400
    // against 10000 and the owner stays.
    if (distanceSQ(position, goal) > reach * reach) {
        // A foe beyond the edge is reached from right beside it.
        owner.walkTowards({owner.isHeldByEdge(goal.x - position.x) ? position.x : goal.x, goal.y});
    } else if (owner.isOutOfStage()) {
        // Nobody strikes from beyond the edge, and the foe may stand out there itself.
        owner.walkTowards(owner.engine.stage_rect.clamp(goal));
    } else {
        owner.idle();
    }
}

bool DecisionMaker::mayCast(const Skill& skill) const {
    const Engine& engine = owner.engine;
    // The flag will_cast_manual_skill counts only for `act` skills outside the arena and the peak
    // arena.
    return skill.conf.cast.type != CastType::act || engine.arena_mode || engine.peak_mode || will_cast_manual_skill;
}

Skill* DecisionMaker::findSkillToCastBase() {
    if (owner.global_cd > 0) return nullptr;
    // The first skill to pass all tests wins, so the order of skill_list is a priority.
    for (const auto& skill : owner.skill_list)
        if (mayCast(*skill) && skill->canCastWithTarget(target) && skill->willCast()) return skill.get();
    return nullptr;
}

}  // namespace ed
