#pragma once
// What stands in landscapes, on battlefields and maps: wells, cranes, kilns, gates ... They are drawn in landmarks/.

#include <cstdint>
#include <string_view>

#include "content/pictures/places/Scenery.h"

namespace scenery {

// The air between the viewer and a thing.
struct Air {
    const Light& light;
    // 1 is the horizon.
    double distance = 0;
    // Shade or sun that lies on everything, as strong as it is opaque.
    art::Color wash{0, 0};

    bool isDark() const { return &light == &nightfall || &light == &storm; }
    bool hasLamps() const { return light.isNight || &light == &evening; }
    art::Color operator()(art::Color color) const;
};

// On its foot, so high. Throws for an unknown name, as all of these do.
void landmark(art::Canvas& canvas, std::string_view name, art::Point foot, double height, const Air& air,
              std::uint32_t seed = 1);
// How wide a thing of this height is, about.
double landmarkWidth(std::string_view name, double height);

// Its long shade on the ground, leaning away from the light. Belongs into a soft layer.
void castShade(art::Canvas& canvas, std::string_view name, art::Point foot, double height, art::Color color,
               std::uint32_t seed = 1);
// A thing close to the viewer stands before the light: dark towards its foot, with a lit upper left edge.
void nearLandmark(art::Canvas& canvas, std::string_view name, art::Point foot, double height, const Light& light,
                  std::uint32_t seed = 1);

}  // namespace scenery
