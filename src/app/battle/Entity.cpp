/*
 * Moves an entity along its velocity and tests its position against the stage and the circles of
 * other entities.
 */
#include "app/battle/Entity.h"

#include "app/battle/Engine.h"

namespace ed {

void Entity::move(double dt) {
    position = position + velocity * dt;
    // Without sideways movement the product is 0 and the old facing stays.
    if (velocity.x * direction < 0) direction = -direction;
}

bool Entity::isOutOfStage() const { return !engine.stage_rect.contains(position); }

bool Entity::collideWith(const Entity& other) const {
    const double reach = radius + other.radius;
    return distanceSQ(position, other.position) < reach * reach;
}

void Entity::freeze() { frozen_model = frozen_actor = true; }

void Entity::unfreeze() { frozen_model = frozen_actor = false; }

}  // namespace ed
