#pragma once
// The buildings of the hub. Each tells its purpose by its shape and by the thing on its roof or sign, and
// is cut into a standing part and a few small ones that move.

#include <functional>
#include <string>
#include <vector>

#include "content/common/Canvas.h"

// What a moving part does, over and over.
enum class Motion { Still, Swing, Wave, Spin, Glow, Smoke, Bob };

struct BuildingPart {
    std::string name;
    Motion motion;
    // It turns and grows around this point.
    art::Point pivot;
    // Around everything that the call draws.
    art::Box box;
    std::function<void(art::Canvas&)> draw;
};

struct Building {
    // As the hub names its animation.
    std::string name;
    // In drawing order, the first is the building itself. The ground is at y = 0, the middle at x = 0, y grows
    // downwards.
    std::vector<BuildingPart> parts;

    art::Box box() const;
    void draw(art::Canvas& canvas) const;
};

const std::vector<Building>& hubBuildings();
