/*
 * Keeps the tree of nodes and carries each node through entering, leaving and removal. adopt and
 * detach change the tree and call enter and exit on the way; remove adds end, which marks the
 * whole subtree as gone for good. Handlers may change the tree or remove the node while this goes
 * on, so the loops that call them walk over copies. Setters of geometry only mark the transform as
 * stale, and transform() works it out when next asked; the drawing order of children waits in the
 * same way until children() needs it.
 */
#include "scene/Node.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "core/Guard.h"
#include "core/Log.h"
#include "scene/Director.h"
#include "scene/Renderer.h"
#include "scene/StartedAction.h"

struct Node::Life {
    struct Observation {
        std::function<Subscription()> subscribe;
        Subscription subscription;
    };
    std::vector<std::function<void()>> enterCalls, exitCalls;
    std::vector<Observation> observations;
    std::vector<std::shared_ptr<StartedAction>> actions;
};

Node::Node() = default;

Node::~Node() {
    stopActions();
    if (present_) *present_ = false;
    // A child that somebody else still holds lives on, and must not point to a freed parent.
    for (const auto& child : children_) child->parent_ = nullptr;
}

std::shared_ptr<const bool> Node::presence() {
    if (!present_) present_ = std::make_shared<bool>(!removed_);
    return present_;
}

Node::Life& Node::life() {
    if (!life_) life_ = std::make_unique<Life>();
    return *life_;
}

// --- the tree

void Node::adopt(std::shared_ptr<Node> child, int zOrder, int tag) {
    if (child->removed_ || removed_) {
        // Whoever added it may still use it until the event is over.
        if (child->removed_) reportFault("a removed node was added again", child->name());
        child->end();
        director.keepUntilEventEnds(std::move(child));
        return;
    }
    if (child->parent_) child->detach();
    Node& added = *child;
    added.parent_ = this;
    added.zOrder_ = zOrder;
    if (tag != noTag) added.tag_ = tag;
    // Numbers are not given again: after 0, 1, 2 and the removal of 1 the next child gets 3, so
    // the order of adding survives gaps.
    added.addedAs_ = childrenAdded_++;
    // A look at the last child is enough while the list is sorted: behind 0 and 5 another 5 keeps
    // the order, a 2 breaks it.
    if (!children_.empty() && children_.back()->zOrder_ > zOrder) childrenSorted_ = false;
    children_.push_back(std::move(child));
    if (running_) added.enter();
}

std::shared_ptr<Node> Node::detach() {
    if (!parent_) return nullptr;
    // Before the link to the parent is cut, so that exit handlers still find the node in its tree.
    exit();
    // A handler of the exit may have been quicker.
    if (!parent_) return nullptr;
    auto& siblings = parent_->children_;
    const auto place = std::ranges::find(siblings, this, &std::shared_ptr<Node>::get);
    // Taken over from the list, which may hold the only share; otherwise the erase could free the
    // node in the middle of its own method.
    const std::shared_ptr<Node> self = std::move(*place);
    siblings.erase(place);
    parent_ = nullptr;
    director.keepUntilEventEnds(self);
    return self;
}

void Node::remove() {
    if (const std::shared_ptr<Node> self = detach()) self->end();
}

void Node::removeAllChildren() {
    for (const auto& child : childrenAsAdded()) child->remove();
}

void Node::end() {
    // Comes first, because run, setListener and enter refuse a removed node: what is stopped below
    // cannot be started again.
    removed_ = true;
    if (present_) *present_ = false;
    stopActions();
    removeListener();
    if (life_) life_->observations.clear();
    for (const auto& child : children_) child->end();
}

const std::vector<std::shared_ptr<Node>>& Node::children() const {
    if (!childrenSorted_) {
        // The sort is not stable, so addedAs_ settles equal z-orders.
        std::ranges::sort(children_, [](const auto& one, const auto& other) {
            return one->zOrder_ != other->zOrder_ ? one->zOrder_ < other->zOrder_ : one->addedAs_ < other->addedAs_;
        });
        childrenSorted_ = true;
    }
    return children_;
}

// A copy, so that handlers may add or remove children while a caller walks through it; its shares
// also keep each child alive until the walk ends.
std::vector<std::shared_ptr<Node>> Node::childrenAsAdded() const {
    auto children = children_;
    std::ranges::sort(children, {}, [](const auto& child) { return child->addedAs_; });
    return children;
}

Node* Node::childByTag(int tag) const {
    for (const auto& child : children()) {
        if (child->tag_ == tag) return child.get();
    }
    return nullptr;
}

Node* Node::find(std::string_view name) {
    if (name_ == name) return this;
    for (const auto& child : children()) {
        if (Node* found = child->find(name)) return found;
    }
    return nullptr;
}

// Brings both nodes to the same depth, then climbs in step until they are siblings, and those two
// decide. For a button in panel A and a label in panel B of one scene the answer is that of A
// against B.
bool Node::isBehind(const Node& other) const {
    const auto depthOf = [](const Node* node) {
        int depth = 0;
        while ((node = node->parent_)) ++depth;
        return depth;
    };
    const Node *mine = this, *theirs = &other;
    const int depth = depthOf(mine), otherDepth = depthOf(theirs);
    for (int i = otherDepth; i < depth; ++i) mine = mine->parent_;
    for (int i = depth; i < otherDepth; ++i) theirs = theirs->parent_;
    for (; mine->parent_ != theirs->parent_; mine = mine->parent_) theirs = theirs->parent_;
    // Equal nodes mean that one holds the other or both are the same; without a parent here they
    // belong to different trees.
    if (mine == theirs || !mine->parent_) return false;
    return mine->zOrder_ != theirs->zOrder_ ? mine->zOrder_ < theirs->zOrder_ : mine->addedAs_ < theirs->addedAs_;
}

void Node::setZOrder(int zOrder) {
    if (zOrder_ == zOrder) return;
    zOrder_ = zOrder;
    if (parent_) parent_->childrenSorted_ = false;
}

// --- geometry

void Node::setPosition(Vec2 position) {
    position_ = position;
    placed_ = false;
}

void Node::setScale(float x, float y) {
    scaleX_ = x;
    scaleY_ = y;
    placed_ = false;
}

void Node::setRotation(float degrees) {
    rotation_ = degrees;
    placed_ = false;
}

void Node::setAnchor(Vec2 anchor) {
    anchor_ = anchor;
    placed_ = false;
}

void Node::setContentSize(Size size) {
    contentSize_ = size;
    placed_ = false;
}

const Transform& Node::transform() const {
    if (placed_) return transform_;
    const float angle = -rotation_ * std::numbers::pi_v<float> / 180;
    // Without rotation b and c are exactly 0, which the renderer's tests for upright pictures rely
    // on; 360 degrees would leave a tiny sine and fail them.
    const float cosine = rotation_ == 0 ? 1 : std::cos(angle), sine = rotation_ == 0 ? 0 : std::sin(angle);
    transform_ = {cosine * scaleX_, sine * scaleX_, -sine * scaleY_, cosine * scaleY_, 0, 0};
    const Vec2 anchorPoint{anchor_.x * contentSize_.width, anchor_.y * contentSize_.height};
    // tx and ty are still 0 here, so only turn and scale apply. With position (100, 50), size 40 x
    // 20, anchor (0.5, 0.5) and scale 2 the anchor point (20, 10) becomes (40, 20), and the origin
    // (60, 30).
    const Vec2 origin = position_ - transform_.apply(anchorPoint);
    transform_.tx = origin.x;
    transform_.ty = origin.y;
    placed_ = true;
    return transform_;
}

Transform Node::worldTransform() const { return parent_ ? parent_->worldTransform().after(transform()) : transform(); }

Rect Node::worldBox() const {
    const Transform world = worldTransform();
    const auto boxOf = [](const auto& self, const Node& node, const Transform& place) -> Rect {
        Rect box = place.apply(node.ownBox());
        if (node.clips()) return box;
        for (const auto& child : node.children_) {
            if (child->visible_) box = box.joined(self(self, *child, place.after(child->transform())));
        }
        return box;
    };
    return boxOf(boxOf, *this, world);
}

// --- look

void Node::setVisible(bool visible) { visible_ = visible; }
// Clamped before the cast, which would turn 300 into 44.
void Node::setOpacity(int opacity) { opacity_ = static_cast<std::uint8_t>(std::clamp(opacity, 0, 255)); }
void Node::setColor(Color color) { color_ = color; }

void Node::setSqueeze(float scale, Vec2 around) {
    squeeze_ = scale;
    squeezedAround_ = around;
}

void Node::setColorPassesDown(bool passes) { colorPassesDown_ = passes; }

void Node::visit(Renderer& renderer, const Transform& parent, Color inherited) {
    inherited.alpha = Color::part(inherited.alpha, opacity_);
    if (!visible_ || inherited.alpha == 0) return;
    Transform place = parent.after(transform());
    if (squeeze_ != 1) {
        // Holds the given point still: with 0.9 around (50, 20) the shift is (5, 2), and 50 * 0.9
        // + 5 is 50 again.
        const Vec2 origin = squeezedAround_ * (1 - squeeze_);
        place = place.after({squeeze_, 0, 0, squeeze_, origin.x, origin.y});
    }
    const Color passedDown = colorPassesDown_ ? inherited * Color{color_.red, color_.green, color_.blue} : inherited;

    renderer.setNode(place, inherited);
    beginSubtree(renderer);
    // The iterators below point into the node's own list, so draw and the children's visits must
    // not add or remove children here.
    const auto& children = this->children();
    auto child = children.begin();
    for (; child != children.end() && (*child)->zOrder_ < 0; ++child) (*child)->visit(renderer, place, passedDown);
    renderer.setNode(place, inherited);
    draw(renderer);
    for (; child != children.end(); ++child) (*child)->visit(renderer, place, passedDown);
    renderer.setNode(place, inherited);
    endSubtree(renderer);
}

// --- life on the stage

void Node::enter() {
    if (running_ || removed_) return;
    running_ = true;
    // Any handler may cover the scene or remove this node, which ends the entering.
    for (const auto& child : childrenAsAdded()) {
        if (running_ && child->parent_ == this) child->enter();
    }
    if (running_ && life_) {
        for (auto& observation : life_->observations) observation.subscription = observation.subscribe();
    }
    if (running_) guarded([this] { onEnter(); });
    if (!life_) return;
    const auto calls = life_->enterCalls;
    for (const auto& call : calls) {
        if (running_) guarded(call);
    }
}

void Node::exit() {
    if (!running_) return;
    // Cleared first: a handler that removes the node comes back here and returns at once, and an
    // enter under way stops.
    running_ = false;
    guarded([this] { onExit(); });
    if (life_) {
        const auto calls = life_->exitCalls;
        for (const auto& call : calls) guarded(call);
        for (auto& observation : life_->observations) observation.subscription.cancel();
    }
    for (const auto& child : childrenAsAdded()) child->exit();
}

void Node::whenEnter(std::function<void()> call) { life().enterCalls.push_back(std::move(call)); }
void Node::whenExit(std::function<void()> call) { life().exitCalls.push_back(std::move(call)); }

void Node::addObservation(std::function<Subscription()> subscribe) {
    Life::Observation observation{std::move(subscribe), {}};
    if (running_) observation.subscription = observation.subscribe();
    life().observations.push_back(std::move(observation));
}

// --- time

RunningAction Node::run(Action action) {
    if (removed_) return {};
    auto& actions = life().actions;
    std::erase_if(actions, [](const auto& started) { return !started->active; });
    const auto started = std::make_shared<StartedAction>(*this, action.start());
    actions.push_back(started);
    director.startAction(started);
    // The handle points at the flag but shares the whole StartedAction, so it stays valid after
    // the list has let go of it.
    return RunningAction(std::shared_ptr<bool>(started, &started->active));
}

void Node::stopActions() {
    // It would stay pressed.
    squeeze_ = 1;
    if (!life_) return;
    for (const auto& started : life_->actions) started->active = false;
    life_->actions.clear();
}

RunningAction Node::after(double seconds, std::function<void()> call) {
    return run(sequence(delay(seconds), ::call(std::move(call))));
}

RunningAction Node::every(double seconds, std::function<void()> call) {
    return run(repeatForever(sequence(delay(seconds), ::call(std::move(call)))));
}

RunningAction Node::everyFrame(std::function<void(double seconds)> call) { return run(::everyFrame(std::move(call))); }

// --- touch

TouchListener* Node::setListener(TouchListener listener) {
    removeListener();
    // A removed node stays without a listener, and the null comes back to the caller.
    if (!removed_) listener_ = std::make_shared<TouchListener>(std::move(listener));
    return listener_.get();
}

void Node::removeListener() { listener_.reset(); }
