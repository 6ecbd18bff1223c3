#pragma once
// One token of a reward: thrown up, bouncing on an invisible floor, and home to its mark.
// Stepped by hand; positions move with the old speed, then the speed changes.

#include "scene/Node.h"

struct Particle {
    Weak<Node> node;
    float life = 0;
    Vec2 place, speed;
    float acceleration = 0, gravity = 0;

    void update(float seconds);
    void die();
};

struct ParticleToken : Particle {
    float endY = 0;
    float opacity = 0, speedOpacity = 0;
    float rotation = 0, speedRotation = 0;
    Vec2 target;
    int bounces = 0;

    // True at the moment it sets out for its mark.
    bool update(float seconds);

    static constexpr float homingTime = 5.0f / 24;

private:
    bool touchFloor();
};
