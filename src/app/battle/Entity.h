#pragma once

#include "app/battle/Battle.h"

namespace ed {

class Engine;

// A point on the battlefield that moves and can be frozen: a unit, a projectile, a chain.
class Entity {
public:
    explicit Entity(Engine& engine) : engine(engine) {}
    virtual ~Entity() = default;
    Entity(const Entity&) = delete;
    Entity& operator=(const Entity&) = delete;

    // One step of the fight.
    virtual void step(double dt) = 0;

    // Moves by the velocity and turns to where it moves.
    void move(double dt);
    bool isOutOfStage() const;
    bool collideWith(const Entity& other) const;
    void freeze();
    void unfreeze();
    void unfreezeActor() { frozen_actor = false; }

    Engine& engine;
    int camp = emCampBoth;
    double radius = 0;
    Point position, previous_position, velocity;
    double height = 0;
    double direction = 1;       // 1 faces growing x, -1 falling x
    bool frozen_model = false;  // steps are skipped
    bool frozen_actor = false;  // drawn dark
    bool terminated = false;    // leaves the fight after this step
};

}  // namespace ed
