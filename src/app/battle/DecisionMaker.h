#pragma once

#include <optional>

#include "app/battle/Battle.h"
#include "app/battle/Op.h"

namespace ed {

class Engine;
class Skill;
class Unit;

// Somewhere to walk to: a point, or a unit wherever it goes.
struct Destination {
    Point position;
    Unit* unit = nullptr;

    Destination(Point point) : position(point) {}
    Destination(Unit& unit);
};

// Decides for a standing or walking unit: whom to fight, what to cast, where to go.
class DecisionMaker {
public:
    struct Foe {
        Unit* unit = nullptr;
        double distanceSQ = 0;
    };

    explicit DecisionMaker(Unit& owner) : owner(owner) {}

    // The nearest foe, at any distance.
    Foe searchTarget() const;
    // For the ultimate, which may come while it is busy: the foe it decided to fight, or the next one if that has
    // fallen.
    Unit* aim();
    void update();

    void walkToBase(Destination destination);
    Skill* findSkillToCastBase();

    Op<&DecisionMaker::walkToBase> walkTo{this};
    Op<&DecisionMaker::findSkillToCastBase> findSkillToCast{this};

    bool mayCast(const Skill& skill) const;

    Unit& owner;
    Unit* target = nullptr;  // stays when a later search finds nobody
    // Where to go when there is no foe.
    std::optional<Destination> destination;
    // Off for the player's own heroes: their ultimates wait for the hero card.
    bool will_cast_manual_skill = true;
};

}  // namespace ed
