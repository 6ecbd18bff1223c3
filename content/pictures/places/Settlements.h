#pragma once
// What stands on a piece of land: woods in masses, houses in hamlets, and a few things alone.

#include <functional>
#include <string>
#include <vector>

#include "content/pictures/places/Relief.h"

namespace scenery {

struct Thing {
    std::string name;
    // At the middle of the picture.
    double height;
};

struct Settlement {
    // In masses, the last one here and there; in hamlets, most of the first; alone.
    std::vector<Thing> grows, built, scattered;
    // As in Air, for what grows.
    art::Color wash{0, 0};
    int hamlets = 9;
    // Of the woods, from -1 for none to 1 for nothing else.
    double clearings = -0.05;
};

struct Standing {
    std::string name;
    art::Point foot;
    double height;
    art::Color wash{0, 0};
};

// What must stay free around a place.
struct Room {
    double aside, above, below;
};
// Whether something that stands there reaches into the room around a place.
bool covers(art::Point foot, double width, double height, art::Point place, const Room& room);

// Signs, their stars and the way between them stay in sight; nothing stands in water.
struct Clearing {
    const Relief& relief;
    std::vector<art::Point> signs;
    Room aroundSigns;
    const Way& way;
    Room aroundWay;

    bool operator()(art::Point foot, double height) const;
};

// Whether something of this height may stand there.
using IsFree = std::function<bool(art::Point foot, double height)>;
// Adds to what stands already, without hiding it.
void settle(std::vector<Standing>& standing, const Settlement& what, const art::Box& area, const View& view,
            const IsFree& isFree, std::uint32_t seed);
// From the back to the front, each with its shade.
void putUp(art::Canvas& canvas, std::vector<Standing> things, const View& view, const Light& light);

}  // namespace scenery
