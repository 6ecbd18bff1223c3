#pragma once
// What stands in landscapes, on battlefields and maps: wells, cranes, kilns, gates ... A new one is a function and a
// line in the list at the end of Landmarks.cpp.

#include <cstdint>
#include <string_view>

#include "content/pictures/places/Scenery.h"

namespace scenery {

// The air between the viewer and a thing.
struct Air {
    const Light& light;
    // 1 is the horizon.
    double distance = 0;

    bool isDark() const { return &light == &nightfall || &light == &storm; }
    bool hasLamps() const { return light.isNight || &light == &evening || &light == &underground; }
    art::Color operator()(art::Color color) const;
};

// On its foot, so high. Throws for an unknown name.
void landmark(art::Canvas& canvas, std::string_view name, art::Point foot, double height, const Air& air,
              std::uint32_t seed = 1);

// Its shade on the ground, towards the viewer, as the sun stands behind it. For each point down it goes `lean` to the
// right.
void castShade(art::Canvas& canvas, std::string_view name, art::Point foot, double height, double lean,
               std::uint32_t seed = 1);

// The outline of something that lies near the viewer, before the light: "crates", "barrel", "grass" ...
art::Shape foreground(std::string_view name, art::Point foot, double height, std::uint32_t seed);

}  // namespace scenery
