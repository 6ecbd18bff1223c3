#pragma once
// The ground as somebody sees it who stands before the stage: rings of stone, boards, rails, a trodden lane. All of it
// runs to one point, under the landmark. A new floor is a function and a line in the list at the end of Floors.cpp.

#include <cstdint>
#include <string_view>

#include "content/pictures/places/Scenery.h"

namespace scenery {

// Looks along the ground from above it.
struct Eye {
    // Where everything meets that runs away from the viewer.
    art::Point vanishing;
    // From there down to the near edge of the picture.
    double depth;

    // A point of the ground, so far to the side and away; the near edge is 1 away.
    art::Point at(double side, double away) const {
        return {vanishing.x + 1000 * side / away, vanishing.y + depth / away};
    }
};

struct Ground {
    Eye eye;
    // Where the ground begins in the middle, how much lower it does at both sides, and where rings have their centre.
    double top, bend, middle;
    art::Color near, far;
    const Light& light;
    std::uint32_t seed;

    double lastAway() const { return eye.depth / (top - eye.vanishing.y); }
};

// Throws for an unknown name.
void layFloor(art::Canvas& canvas, std::string_view name, const Ground& ground);

}  // namespace scenery
