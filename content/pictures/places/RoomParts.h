#pragma once
// A room as a box: its lines run to one point behind the back wall. Side walls, floor and ceiling come towards the
// viewer.

#include <cstdint>
#include <string_view>
#include <utility>
#include <vector>

#include "content/pictures/places/Scenery.h"

namespace scenery {

inline constexpr int roomWidth = 1366, roomHeight = 768;
using Rooms = std::vector<std::pair<std::string_view, void (*)(art::Canvas&)>>;
extern const Rooms openRooms;

struct Chamber {
    art::Color walls, floor;
    // Otherwise of boards.
    bool isStone = false;
    std::uint32_t seed = 1;

    // The back wall.
    static constexpr art::Box back{300, 122, 766, 377};
    // A place in front of this one of the back wall: 1 is the wall itself, 0.43 the near edge of the picture.
    static art::Point before(art::Point onWall, double away);

    void draw(art::Canvas& canvas) const;
};

// Dusk where the walls meet and a slanting band of day. Flames are painted behind it, or they turn milky.
void lightChamber(art::Canvas& canvas);
// Warm pools around flames.
void lightFlames(art::Canvas& canvas, const std::vector<art::Point>& flames, double radius = 150);

void lantern(art::Canvas& canvas, art::Point place, double size);
// From the ceiling.
void hangLamps(art::Canvas& canvas, const std::vector<art::Point>& places, double size = 58);
// A board at the wall with things on it.
void shelf(art::Canvas& canvas, double from, double to, double y, const std::vector<std::string_view>& things,
           double size);
// On the floor, with its shade.
void putDown(art::Canvas& canvas, std::string_view thing, art::Point foot, double size);
// On the floor at the left or right side, where only wide screens show it. The button of the menu covers the right one.
enum class Side { Left, Right };
void putBesideWindow(art::Canvas& canvas, Side side, std::string_view thing);
// On a pole, with a golden hem; a sign may be woven into it.
void hangCloth(art::Canvas& canvas, const art::Box& box, art::Color cloth, std::string_view sign = "");
// From the near edge to the back wall.
art::Shape carpet(double halfWidth);

// Rock over the whole picture with an arched opening, whose foot has this middle.
void caveWall(art::Canvas& canvas, art::Point foot, double halfWidth, double height, art::Color stone,
              std::uint32_t seed);

}  // namespace scenery
