/*
 * Scrolls three layers sideways together, the two farther ones by a half and a third of the front
 * layer's way. A touch goes through begin, which halts any glide, move, which drags, and end,
 * which glides on after a flick; moveTo glides to a given node instead. Only the front layer's
 * position is held to the limits, and the others follow from it.
 */
#include "app/scenes/MainScene/Landscape.h"

#include <algorithm>
#include <cmath>
#include <utility>

#include "app/util/Display.h"
#include "scene/Director.h"

namespace {

// Where the front layer can stand.
constexpr float leftmost = -551, rightmost = 740;
constexpr float smallestDrag = 10;
constexpr double longestFlick = 0.3, glideSeconds = 0.5;

float held(float x) { return std::clamp(x, leftmost * retina, rightmost * retina); }

Action slowingDown(Action action) { return easeOut(std::move(action), 2.5f); }
Action steady(Action action) { return action; }

}  // namespace

Landscape::Landscape(Panel& layout)
    : layers_{{layout.owner.node("frontTouchLayer"), 1},
              {layout.owner.node("backBgLayer"), 1.0f / 2},
              {layout.owner.node("skyLayer"), 1.0f / 3}} {
    // Lies over the buildings and takes no touch from them: a short drag may end as a tap on one.
    TouchListener drag;
    drag.began = [this](Vec2 finger) { return begin(finger); };
    drag.moved = [this](Vec2 finger) { move(finger); };
    drag.ended = drag.cancelled = [this](Vec2 finger) { end(finger); };
    layout.owner.node("dragArea")->setListener(std::move(drag));
}

void Landscape::moveTo(const Node* place) {
    const Node* town = place;
    while (town && town != layers_[0].node) town = town->parent();
    if (!town) return;
    // The glide is relative, so one still running would add to it; x must also be read at rest.
    stop();
    const Rect box = place->worldBox();
    const float x = frontX(), way = director.center().x - (box.x + box.width / 2);
    // The target is held, not the way: with retina 1, a front layer at 700 that should go 100
    // stops at 740 and moves 40.
    shift(held(x + way) - x, glideSeconds, steady);
}

bool Landscape::begin(Vec2 finger) {
    // Two fingers would pull the town to and fro.
    if (std::exchange(isHeld_, true)) return false;
    stop();
    touchX_ = lastX_ = flickX_ = finger.x;
    flickTime_ = director.now();
    return true;
}

void Landscape::move(Vec2 finger) {
    // Small movements leave room for a tap. lastX_ waits as well, so the first step beyond the
    // threshold covers the whole distance from the touch.
    if (std::fabs(finger.x - touchX_) <= smallestDrag) return;
    const float step = finger.x - lastX_;
    // Steps of opposite sign give a negative product: the finger has turned, and the flick is
    // measured anew from here.
    if (step * lastStep_ < 0) {
        flickX_ = finger.x;
        flickTime_ = director.now();
    }
    lastX_ = finger.x;
    lastStep_ = step;
    // A step beyond the limit is dropped whole. lastX_ has followed the finger all the same, so
    // the next step counts from its present place.
    if (const float next = frontX() + step; held(next) != next) return;
    for (const Layer& layer : layers_) {
        const Vec2 place = layer.node->position();
        layer.node->setPosition(place.x + step * layer.part, place.y);
    }
}

void Landscape::end(Vec2 finger) {
    isHeld_ = false;
    if (std::fabs(finger.x - touchX_) < smallestDrag || director.now() - flickTime_ >= longestFlick) return;
    stop();
    // Twice the way since the last turn: a finger that went from 100 to 160 sends the town 120
    // further, or to the limit.
    const float x = frontX(), target = x + (finger.x - flickX_) * 2;
    shift(held(target) - x, glideSeconds, slowingDown);
}

void Landscape::stop() {
    for (const Layer& layer : layers_) layer.node->stopActions();
}

void Landscape::shift(float way, double seconds, Action (*bend)(Action)) {
    for (const Layer& layer : layers_) layer.node->run(bend(moveBy(seconds, {way * layer.part, 0})));
}
