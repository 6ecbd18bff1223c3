/*
 * Steps a token by hand, once per frame with the time passed. It falls and bounces until the third
 * touch of the floor, which turns its speed towards the target; update returns true in that step
 * only, so a caller can react once.
 */
#include "app/ui/ParticleToken.h"

#include <algorithm>

void Particle::update(float seconds) {
    life -= seconds;
    if (life <= 0) return die();
    place = place + speed * seconds;
    speed = speed + Vec2{acceleration, gravity} * seconds;
    if (node) node->setPosition(place);
}

void Particle::die() {
    if (node) node->remove();
}

bool ParticleToken::update(float seconds) {
    const bool leaves = place.y <= endY && touchFloor();
    Particle::update(seconds);
    if (node) {
        node->setOpacity(static_cast<int>(opacity));
        node->setRotation(rotation);
    }
    opacity = std::clamp(opacity + speedOpacity * seconds, 0.0f, 255.0f);
    rotation += speedRotation * seconds;
    return leaves;
}

bool ParticleToken::touchFloor() {
    // After the third touch the floor no longer counts, or it would stop a token whose target lies
    // below it.
    if (bounces == 3) return false;
    if (++bounces == 3) {
        // This speed alone would cover the way in homingTime; a third of it per second is added as
        // acceleration. Opacity falls at a rate that takes 255 to 100 in the same time.
        speed = (target - place) * (1 / homingTime);
        acceleration = speed.x / 3;
        gravity = speed.y / 3;
        speedOpacity = (100 - 255) / homingTime;
        return true;
    }
    rotation = 360;
    speedRotation = 0;
    speed = {0, -speed.y / 2};
    // Lifted just above the floor, so that the same touch is not counted again in the next step.
    place.y = endY + 1;
    return false;
}
