#pragma once
// What frames a battlefield: the land behind it, and the wings, which grow towards the viewer on both sides. A new one
// is a function for the land and a line in the list at the end of Backdrops.cpp.

#include <cstdint>
#include <string_view>
#include <vector>

#include "content/pictures/places/Landmarks.h"

namespace scenery {

struct Field {
    const Light& light;
    art::Color ground;
    std::uint32_t seed;
    // Nothing will move before it, so that all of it is painted.
    bool isStill = false;

    // A tone as far away as the part says; 1 is the horizon.
    art::Color at(double distance, art::Color color) const { return Air{light, distance}(color); }
};

struct Backdrop {
    struct Piece {
        std::string_view landmark;
        double height;
    };

    void (*land)(art::Canvas&, const Field&);
    // From the gap in the middle outwards.
    std::vector<Piece> left, right;
    // Without a sky.
    bool isIndoors = false;
    // How much lower the ground begins at both sides.
    double bend = 0;
};

// Where the ground begins.
inline constexpr double horizon = 372;
// Or moon.
inline constexpr art::Point sun{510, 192};

// Throws for an unknown name.
const Backdrop& backdropNamed(std::string_view name);

}  // namespace scenery
