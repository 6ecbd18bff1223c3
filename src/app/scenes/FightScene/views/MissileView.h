#pragma once
// What flies between the figures.

#include <memory>

#include "app/battle/Battle.h"
#include "scene/Sprite.h"

class Armature;

namespace ed {

class Chain;
class EffectView;
class Missile;
class Unit;

// A picture or a skeleton, as the skill says, turned into its flight.
class MissileView : public Node {
public:
    explicit MissileView(std::shared_ptr<Missile> missile);

    void update(double dt);
    bool isOver() const;

private:
    void place();

    std::shared_ptr<Missile> missile_;
    Node* picture_;
    Armature* skeleton_ = nullptr;
    int tick_ = -1;
    Point ground_;
    double height_ = 0;
};

// One jump of a chain: shows its effect along the line between two units, as long as that plays.
class ChainView : public Node {
public:
    explicit ChainView(const Chain& chain);

    void update(double dt);
    bool isOver() const;
    void setSpeed(float speed);

private:
    const Unit& target_;
    Vec2 start_;
    ClipNode* window_;
    EffectView* effect_;
};

}  // namespace ed
