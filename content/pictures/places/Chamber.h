#pragma once
// A room as a box: its lines run to one point behind the back wall. Side walls, floor and ceiling come towards the
// viewer.

#include <cstdint>
#include <vector>

#include "content/pictures/places/Scenery.h"

namespace scenery {

struct Chamber {
    art::Color walls, floor;
    // Otherwise of boards.
    bool isStone = false;
    std::uint32_t seed = 1;

    // The back wall of a picture of 1366 by 768.
    static constexpr art::Box back{300, 122, 766, 377};
    // A place in front of this one of the back wall: 1 is the wall itself, 0.43 the near edge of the picture.
    static art::Point before(art::Point onWall, double away);

    void draw(art::Canvas& canvas) const;
};

// Dusk where the walls meet and a slanting band of day. Flames are painted behind it, or they turn milky.
void lightChamber(art::Canvas& canvas);
// Warm pools around flames.
void lightFlames(art::Canvas& canvas, const std::vector<art::Point>& flames, double radius = 150);

// Rock over the whole picture with an arched opening, whose foot has this middle.
void caveWall(art::Canvas& canvas, art::Point foot, double halfWidth, double height, art::Color stone,
              std::uint32_t seed);

}  // namespace scenery
