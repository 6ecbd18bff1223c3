/*
 * Draws one unit and keeps it moving smoothly between the steps of the fight. When the tick has
 * changed, update takes ground and velocity from the unit; in the frames between it carries them
 * on by itself. Skeleton, effects and height advance next, and place turns ground and height into
 * a position on the screen. letGo cuts the tie to the unit for good; after it the figure is moved
 * by velocity_ or by actions. The skeleton can be exchanged through usePuppet, which carries over
 * what hangs on it.
 */
#include "app/scenes/FightScene/views/Actor.h"

#include <algorithm>
#include <cmath>

#include "app/battle/Engine.h"
#include "app/data/HeroData.h"
#include "app/scenes/FightScene/views/HpBar.h"
#include "app/scenes/FightScene/views/ViewPoint.h"
#include "app/ui/Skeletons.h"
#include "app/util/Display.h"
#include "core/Log.h"
#include "scene/Sprite.h"

namespace ed {

namespace {

constexpr double gravity = 1800;
constexpr int hpBarLayer = 999;

}  // namespace

Actor::Actor(Unit& unit, Node& backdrop) : unit(unit), backdrop_(backdrop) {
    // Must be known before usePuppet, which dresses the skeleton in it. The boss effect in turn
    // needs the puppet to hang on.
    skin_ = getHeroConfById(unit.info.uid)["skin"].text();
    usePuppet();
    if (unit.isBoss()) addEffect("eff_buff_boss", UnderUnits, true, {});

    // The bar hangs on the figure and not on the puppet, so it does not grow with the unit's scale
    // and has to be raised by it.
    const bool isRaised = unit.info.boss == BOSS_TYPE_STAGE || unit.info.boss == BOSS_TYPE_TEAM;
    const double top = heroData->getHeroHpBarHeight(unit.info.uid) * (isRaised ? unit.getUnitScale() : 1);
    hpBar_ = addChild(std::make_shared<HpBar>(unit, HpBar::Small), hpBarLayer);
    hpBar_->setPosition(0, static_cast<float>(top));
    moveToUnit();
}

Vec2 Actor::overHead() const { return position() + hpBar_->position(); }

// A box below the bar: with overHead at a height of 200 it reaches from 200 - 18 - 44 = 138 up to
// 182.
Rect Actor::face() const {
    constexpr float width = 52, height = 44, belowBar = 18;
    const Vec2 top = overHead() - Vec2{0, belowBar};
    return {top.x - width / 2, top.y - height, width, height};
}

// Keeps texts two steps apart. Three asked for at tick 10 wait 0, 2 and 4 steps; one more at tick
// 13 waits 14 + 2 - 13 = 3 and comes at 16.
int Actor::queuePopup(int tick) {
    constexpr int apart = 2;
    const int delay = tick > popupTick_ ? 0 : popupTick_ + apart - tick;
    popupTick_ = tick + delay;
    return delay;
}

// ---- Time ----

void Actor::update(double dt) {
    const Color light = unit.frozen_actor ? darkened : Color{};
    puppet_->setColor(light);
    if (remains_) remains_->setColor(light);
    // Stands before the return below, so that the sun goes on while the figure itself is frozen or
    // hidden.
    stepSun(dt);
    if (unit.frozen_actor || !isVisible()) return;
    if (!isOnItsOwn_ && tick_ != unit.engine.ticks)
        follow();
    else
        ground_ = ground_ + velocity_ * dt;
    // The skeleton goes first because its step can raise the "fall" event, and fly comes before
    // reachFloor, so that a landing is noticed in the same frame.
    puppet_->step(dt);
    stepEffects(dt);
    fly(dt);
    reachFloor();
    place();
    hpBar_->update(dt);
}

void Actor::follow() {
    tick_ = unit.engine.ticks;
    // A blow lights a figure up although its unit still stands in the frozen field.
    velocity_ = unit.frozen_model ? Point{} : unit.course() * unit.speeder;
    // The frame may come some time after the step. At a velocity of 200 and 0.02 seconds since the
    // step, the figure stands 4 ahead of its unit.
    ground_ = unit.position + velocity_ * unit.engine.sinceStep();
    puppet_->setSpeed(unit.buff_effects.has(ControlEffect::frozen) ? 0 : static_cast<float>(unit.speeder));
    scalePuppet(unit.getRuntimeScale());
}

void Actor::scalePuppet(Scale scale) {
    const double size = unit.getUnitScale() * cha_scale;
    puppet_->setScale(static_cast<float>(scale.x * size), static_cast<float>(scale.y * size));
}

void Actor::moveToUnit() {
    follow();
    place();
}

void Actor::fly(double dt) {
    // Both are zero only at rest. A launch starts at height 0 but with speed, and landing clears
    // both again.
    if (zSpeed == 0 && height == 0) return;
    height += zSpeed * dt;
    zSpeed -= gravity * dt;
    if (height < 0) height = zSpeed = 0;
}

// The last blow may have thrown somebody into the air, where he falls over all the same.
void Actor::reachFloor() {
    // The "fall" event only sets the flag. The sound waits until the height is back at 0, and then
    // comes once.
    if (!isFalling_ || height > 0) return;
    isFalling_ = false;
    // Bosses do not cry, but the floor is heard under everybody.
    const std::string sound = getHeroConfById(unit.info.uid)["death"].text();
    if (!sound.empty()) unit.engine.scene->playEffect(sound);
}

// Rising takes half of the time and falling the other half: 0.6 seconds give a speed of 540, a
// peak near 540 * 540 / 3600 = 81 and a landing after about 0.6.
void Actor::launch(double time) { zSpeed = time * gravity / 2; }

void Actor::place() {
    // Height moves the figure on the screen but not in depth, so a jump does not change who stands
    // before whom.
    setPosition(viewPoint(ground_, height));
    setZOrder(depthOf(ground_));
}

// ---- The skeleton ----

void Actor::usePuppet() {
    // Puts up the skeleton on top of the unit's stack. At the first call there is none before it,
    // and the scale comes later from follow.
    Armature* before = puppet_;
    puppet_ = addChild(createUpdateSkeleton(unit.puppet_stack.back(), "bones/hero"));
    puppet_->setSelfAdvancing(false);
    puppet_->setColorPassesDown(true);
    puppet_->onMovement([this](MovementEvent event, const std::string&) {
        if (event == MovementEvent::Start) return;
        // Remembered for goOnWith: a movement that has run out is followed at once, one still
        // running by way of next_.
        isAtItsEnd_ = event == MovementEvent::Complete;
        if (!next_.empty()) play(std::exchange(next_, {}), true);
    });
    puppet_->onFrameEvent([this](const std::string& event) { isFalling_ |= event == "fall"; });
    if (before) {
        puppet_->setScale(before->scaleX(), before->scaleY());
        puppet_->setSpeed(before->speed());
        // Detached before the old puppet is removed, so that the effects live on and the pointers
        // in effects_ stay good.
        for (const auto& [id, effect] : effects_) puppet_->addChild(effect->detach(), effect->zOrder());
        before->remove();
    }
    puppet_->setSkin(skin_);
    showTopShader();
    // The new skeleton joins the action where the unit stands in it, not at its start.
    if (unit.action_name.empty()) return;
    play(unit.action_name, unit.action_loop);
    puppet_->setElapsed(unit.action_elapsed);
}

void Actor::play(std::string_view movement, bool loops) {
    isAtItsEnd_ = false;
    puppet_->play(movement, loops ? Loop::Forever : Loop::Once);
}

void Actor::onStartNewAction() {
    if (isOnItsOwn_ || unit.buff_effects.has(ControlEffect::frozen)) return;
    next_.clear();
    play(unit.action_name, unit.action_loop);
}

void Actor::setImageSuffix(std::string_view suffix) {
    skin_ = suffix;
    puppet_->setSkin(suffix);
}

// ---- Effects and shaders ----

int Actor::addEffect(std::string_view name, int layer, bool loop, Point offset) {
    // Effects hang on the puppet and take over its scale, so the shrinking is divided out again.
    // At a runtime scale of 0.5 the effect gets 2; at 1.5 looking stops at 1, and the effect grows
    // along.
    EffectView* effect = puppet_->addChild(std::make_shared<EffectView>(name, loop), layer);
    effect->setPosition(static_cast<float>(offset.x), static_cast<float>(offset.y));
    // Nothing that happens to a small figure is small.
    effect->setScale(static_cast<float>(1 / looking(1).y));
    effects_[nextEffect_] = effect;
    return nextEffect_++;
}

void Actor::removeEffectWithID(int id) {
    // An effect that has played to its end is already gone from the map, so an unknown id is no
    // error.
    const auto found = effects_.find(id);
    if (found == effects_.end()) return;
    found->second->remove();
    effects_.erase(found);
}

void Actor::stepEffects(double dt) {
    std::erase_if(effects_, [dt](const auto& entry) {
        EffectView* effect = entry.second;
        effect->step(dt);
        if (effect->isOver()) effect->remove();
        return effect->isOver();
    });
}

void Actor::stepSun(double dt) {
    constexpr int behindEverybody = -10000;
    // Who gathers strength keeps it, and it grows to twice its size in the longest time that anybody takes.
    constexpr double longest = 4.5;
    const bool gathers = unit.manual_skill && unit.manual_skill->canTrigger();
    // When a wave is over, skills stand still in the middle.
    const bool shines = unit.engine.running && (unit.manually_casting || gathers);
    // While an old sun is still leaving, no second one rises.
    if (shines && !sun_) {
        const auto sun = std::make_shared<EffectView>("eff_paper_sun", true);
        sun->setShader("tones");
        sun->setColor(puppet_->light());
        sun_ = Weak<EffectView>(parent()->addChild(sun, behindEverybody));
    }
    if (!sun_) return;
    sun_->setPosition(position() + Vec2{0, hpBar_->position().y / 2});
    // Adds 1 / 4.5 a second, so a scale of 1 becomes 2 after 4.5 seconds of gathering.
    if (shines && gathers) sun_->setScale(sun_->scaleX() + static_cast<float>(dt / longest));
    // The new parent is also the mark that the sun is already leaving, so this happens once for
    // each sun.
    if (!shines && sun_->parent() != &backdrop_) {
        // What the blow brings stands before it.
        backdrop_.addChild(sun_->detach(), behindEverybody);
        sun_->leave();
    }
    sun_->step(dt);
    if (sun_->isOver()) sun_->remove();
}

// The id is the place in the stack, counted from 1.
int Actor::pushShader(std::string_view name) {
    shaders_.emplace_back(name);
    showTopShader();
    return static_cast<int>(shaders_.size());
}

void Actor::removeShader(int id) {
    if (id < 1 || id > static_cast<int>(shaders_.size())) return trace("There is no shader", id, "to remove");
    // Emptied and not erased, since erasing would shift the ids above it. With A, B and C pushed,
    // removing 2 leaves C showing; removing 3 then drops C and the gap, and A shows.
    shaders_[static_cast<std::size_t>(id) - 1].clear();
    while (!shaders_.empty() && shaders_.back().empty()) shaders_.pop_back();
    showTopShader();
}

void Actor::showTopShader() { puppet_->setShader(shaders_.empty() ? "" : shaders_.back()); }

// ---- After the fight ----

// To the right (1) or to the left (-1). Some figures are drawn smaller than their skeletons, and never mirrored.
Scale Actor::looking(double side) const {
    // With a runtime scale of 0.8 both ways and direction 1, side -1 gives {-0.8, 0.8}. Where x
    // and direction have opposite signs, side is ignored.
    const Scale now = unit.getRuntimeScale();
    const double size = std::min(1.0, now.y);
    return {now.x * unit.direction > 0 ? side * size : size, size};
}

void Actor::letGo(Scale scale) {
    isOnItsOwn_ = true;
    velocity_ = {};
    // No spell holds it any more.
    puppet_->setSpeed(1);
    scalePuppet(scale);
}

void Actor::goOnWith(std::string_view movement) {
    if (isAtItsEnd_)
        play(movement, true);
    else
        next_ = movement;
}

void Actor::waitAfterBattle() {
    letGo(unit.getRuntimeScale());
    goOnWith("Idle");
}

void Actor::cheer() {
    letGo(looking(1));
    goOnWith("Cheer");
}

void Actor::takeABow(Point place, double seconds) {
    const Point way = place - ground_;
    letGo(looking(way.x < 0 ? -1 : 1));
    // A movement still waiting would otherwise take over from "Move" when that ends.
    next_.clear();
    play("Move", true);
    // In the time of the curtain, whatever the speed of the fight was.
    run(sequence(progress(seconds, [this, from = ground_, way](double part) { ground_ = from + way * part; }),
                 call([this] {
                     letGo(looking(1));
                     play("Cheer", true);
                 })));
}

void Actor::gotoNextBattle() {
    letGo(looking(1));
    // Has to follow letGo, which sets the velocity to zero.
    velocity_ = {unit.walk_speed * next_battle_walk_speeder, 0};
    // The legs speed up less than the walk: a factor of 4 would move the figure four times as
    // fast, with steps twice as fast.
    puppet_->setSpeed(static_cast<float>(std::sqrt(next_battle_walk_speeder)));
    next_.clear();
    play("Move", true);
}

void Actor::onUnitDeath() {
    letGo(unit.getRuntimeScale());
    next_.clear();
    // Ids handed out earlier are void from here on; removeShader merely logs them.
    shaders_.clear();
    showTopShader();
    if (unit.isSimulacrum()) return setVisible(false);
    constexpr double fade = 2.5;
    // The dying movement plays out first. The second delay runs beside the fade, and both last 2.5
    // seconds.
    run(sequence(delay(unit.action_duration), call([this] { becomePicture()->run(fadeOut(fade)); }), delay(fade),
                 call([this] {
                     setVisible(false);
                     if (remains_) remains_->remove();
                 })));
}

// One picture fades as a whole; of many, each would shine through the others.
Node* Actor::becomePicture() {
    // update tints the picture as well, so a tint drawn into it would count twice.
    puppet_->setColor({});
    const Rect box = worldTransform().inverse().apply(puppet_->worldBox());
    Snapshot picture(static_cast<int>(std::ceil(box.width)), static_cast<int>(std::ceil(box.height)),
                     finestPixelsPerPoint());
    // Moves the lower left corner of the box to the origin of the picture; the sprite is then set
    // to that corner, so nothing jumps.
    puppet_->setPosition(-box.x, -box.y);
    picture.draw(*puppet_);
    puppet_->setVisible(false);
    const std::shared_ptr<Sprite> remains = picture.sprite();
    remains->setAnchor({0, 0});
    remains->setPosition(box.x, box.y);
    remains_ = Weak<Node>(remains);
    return addChild(remains);
}

}  // namespace ed
