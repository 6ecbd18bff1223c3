// The thrown one lands in a crate: it falls open, and there he sits in wood wool.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// All parts hang on the crate, so its drop and squash at landing carry them along. They are added
// from back to front: rear wall, wood wool, side planks, front wall.
void Tiny(Effect& e, Color color) {
    constexpr double opens = 0.3, end = 1.9;
    constexpr double half = 125, high = 250;
    e.act("Start", end);
    stage::dust(e, {0, 0}, 0.06, 460);
    e.heard(opens, "Tiny_ult_late");
    // Shared by the rear and the front wall; the front only adds its arrow. Its foot is at y = 0,
    // so scaling it in height folds it at the floor.
    const auto wall = [=](Canvas& c) {
        Cutout boards;
        for (int i = 0; i < 4; ++i)
            boards.add(rect(-half, -high + i * high / 4, 2 * half, high / 4), i % 2 ? light(color) : color);
        boards.add(polygon({{-half, -24}, {half - 26, -high + 24}, {half, -high + 24}, {-half + 26, -24}}),
                   shade(color));
        for (const double x : {-half, half - 26}) boards.add(rect(x, -high, 26, high), shade(color));
        boards.draw(c);
    };
    const Box box{-half - 4, -high - 4, 2 * half + 8, high + 8};
    const int crate = e.pin();
    e.move(crate, "y", {{0, 150}, {0.08, 0}});
    e.move(crate, "sy", {{0.06, 1.1}, {0.12, 0.86}, {0.2, 1.05}, {0.26, 1}});
    stage::show(e, crate, 0, end);
    const int back = e.drawn(box, wall, {0, -14}, 0, crate);
    e.move(back, "sy", {{1.35, 1}, {1.45, 1.04}, {1.65, 0.02}});
    // Pressed down to 0.4 until the walls open, then it springs up past its full height.
    const int wool = e.pin({0, 4}, 0, crate);
    e.move(wool, "sy", {{opens, 0.4}, {opens + 0.14, 1.2}, {opens + 0.24, 1}, {end - 0.3, 1}, {end, 0.02}});
    for (int i = 0; i < 9; ++i) {
        const double x = (i - 4) * 27.0;
        // The odd tufts sit 18 lower and form a second row. The tilt looks random but is the same
        // each time, and stays between -20 and 19 degrees.
        e.paper(path("M-34 0 Q-44 -40 -14 -50 Q-2 -74 16 -54 Q46 -48 34 0 Z"),
                i % 2 ? Color(0xF0D48A) : Color(0xDDB662), {x, i % 2 ? 6.0 : -12.0}, (i * 37) % 40 - 20, wool);
    }
    for (const double side : {-1.0, 1.0}) {
        const int plank = e.drawn(
            {-14, -high - 4, 28, high + 8}, [=](Canvas& c) { c.cut(rect(-9, -high, 18, high), shade(color)); },
            {side * half, 0}, 0, crate);
        // Each plank turns around its foot, out to its own side: past the floor to 92, back to 84,
        // then flat at 90.
        e.move(plank, "turn",
               {{opens, 0}, {opens + 0.2, side * 92}, {opens + 0.28, side * 84}, {opens + 0.34, side * 90}});
    }
    const int front = e.drawn(
        box,
        [=](Canvas& c) {
            wall(c);
            // This side up, or so.
            c.fill(polygon({{0, -70}, {-46, -120}, {-20, -120}, {-20, -176}, {20, -176}, {20, -120}, {46, -120}}),
                   damageRed);
        },
        {0, 10}, 0, crate);
    // A negative height flips the wall over its lower edge, so it falls towards us. At -0.3 its
    // 250 lie foreshortened as 75 in front of the crate.
    e.move(front, "sy", {{opens - 0.06, 1}, {opens + 0.14, -0.34}, {opens + 0.2, -0.26}, {opens + 0.26, -0.3}});
}

}  // namespace ultimates
