#pragma once

#include <string>

#include "app/battle/Battle.h"
#include "scene/Sprite.h"

namespace ed {

// A chest that an enemy drops. Opened by a tap or collected at the end, its item flies to the counter.
class Loot : public Node {
public:
    // `index` counts the chests of one enemy from 1.
    Loot(std::string itemId, Point from, int index);

    // What the player taps.
    Sprite* chest() const { return chest_; }
    // Also while the fight is paused.
    void update(double dt);
    // What flies away ends at this point of the layer, and then calls.
    void collect(Vec2 counter, std::function<void()> arrived);
    void open(Vec2 counter, std::function<void()> arrived);

private:
    std::string itemId_;
    Sprite* chest_;
    Point ground_, velocity_;
    double height_ = 0, rise_ = 300, flight_ = 0.6;
};

}  // namespace ed
