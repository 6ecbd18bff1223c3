/*
 * Draws missiles and chain jumps from the state of the battle without changing it. A missile's
 * place is taken from the simulation at each new tick and carried on by its speed in the frames
 * between. A chain keeps its starting point but follows its target, cutting its effect to the
 * stretch between both. The owner calls update for each frame and asks isOver when to drop the
 * view.
 */
#include "app/scenes/FightScene/views/MissileView.h"

#include <cmath>
#include <numbers>

#include "app/battle/Engine.h"
#include "app/scenes/FightScene/views/Actor.h"
#include "app/scenes/FightScene/views/ViewPoint.h"
#include "app/ui/Skeletons.h"

namespace ed {

namespace {

constexpr float size = static_cast<float>(cha_scale);

// For pictures that point to the right.
float turnOf(double x, double y) { return static_cast<float>(-std::atan2(y, x) * 180 / std::numbers::pi); }

// 0 for a unit without a figure.
int depthOf(const Unit& unit) {
    const auto* actor = static_cast<const Actor*>(unit.actor);
    return actor ? actor->zOrder() : 0;
}

}  // namespace

MissileView::MissileView(std::shared_ptr<Missile> missile) : missile_(std::move(missile)) {
    const std::string art(missile_->skill.conf.tileArt);
    if (art.ends_with(".png")) {
        picture_ = add<Sprite>("bones/Effects/effects/" + art);
    } else {
        picture_ = skeleton_ = addChild(createUpdateSkeleton(art, "bones/Effects/effects"));
        // Stepped by hand in update, so the skeleton stands still together with a frozen missile.
        skeleton_->setSelfAdvancing(false);
        skeleton_->play(skeleton_->has("Loop") ? "Loop" : "Start", Loop::Forever);
    }
    update(0);
}

bool MissileView::isOver() const { return missile_->terminated; }

void MissileView::update(double dt) {
    picture_->setColor(missile_->frozen_actor ? darkened : Color{});
    // Leaves before place and step: a frozen missile keeps its spot and its pose.
    if (missile_->frozen_actor) return;
    const Engine& engine = missile_->engine;
    if (tick_ != engine.ticks) {
        tick_ = engine.ticks;
        // sinceStep makes up for the time that has passed since the tick, so the picture does not
        // jump back to where the step began.
        ground_ = missile_->position + missile_->velocity * engine.sinceStep();
        height_ = missile_->height + missile_->zSpeed * engine.sinceStep();
    } else {
        ground_ = ground_ + missile_->velocity * dt;
        height_ += missile_->zSpeed * dt;
    }
    place();
    if (skeleton_) skeleton_->step(dt);
    setVisible(engine.running);
}

void MissileView::place() {
    const Unit& caster = missile_->skill.caster;
    setPosition(viewPoint(ground_, height_));
    // Just in front of its caster's figure; without one, sorted by its own spot on the ground.
    setZOrder(caster.actor ? depthOf(caster) + 1 : ed::depthOf(ground_));
    const Point flight = missile_->velocity;
    // Speed over the ground and speed in height both move the picture up the screen, so they are
    // added for the angle.
    picture_->setRotation(turnOf(flight.x, flight.y + missile_->zSpeed));
    // Upright also when it flies to the left.
    picture_->setScale(size, flight.x > 0 ? size : -size);
}

ChainView::ChainView(const Chain& chain) : target_(*chain.target) {
    const Unit& source = *chain.source;
    // The first jump leaves from the skill's launch point, later ones from the body of the unit
    // hit before.
    if (&source == &chain.skill.caster) {
        const LaunchPoint launch = chain.skill.launchPoint();
        start_ = viewPoint(launch.ground, launch.height);
    } else {
        start_ = viewPoint(source.position, source.info.impactHeight + 12);
    }
    setZOrder(depthOf(source) - 1);
    window_ = add<ClipNode>(Size{});
    effect_ = window_->add<EffectView>(chain.skill.conf.chainEffect);
    effect_->setScale(size);
    update(0);
}

bool ChainView::isOver() const { return effect_->isOver(); }

void ChainView::setSpeed(float speed) { effect_->setSpeed(speed); }

void ChainView::update(double dt) {
    constexpr float margin = 50;
    const Vec2 end = viewPoint(target_.position, target_.info.impactHeight), way = end - start_;
    // The window gets its margin above and below, not at the sides, so the effect is cut off at
    // both ends. From (100, 200) to (300, 260) the corner is (100, 150), the size 200 by 160, and
    // the effect sits at (100, 80) inside.
    const Vec2 corner{std::min(start_.x, end.x), std::min(start_.y, end.y) - margin};
    window_->setPosition(corner);
    window_->setContentSize({std::fabs(way.x), std::fabs(way.y) + 2 * margin});
    effect_->setPosition((start_ + end) * 0.5f - corner);
    effect_->setRotation(turnOf(way.x, way.y));
    effect_->step(dt);
}

}  // namespace ed
