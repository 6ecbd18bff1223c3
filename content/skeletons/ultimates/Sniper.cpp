// The shot goes on through the painted sky. Behind it is a better morning, until somebody mends the hole.
#include <cmath>

#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Sniper(Effect& e, Color color) {
    constexpr double mended = 1.1, end = 1.9;
    e.act("Start", end);
    // The light is made before the hole and falls from behind it to the floor.
    const int beams = e.flat(polygon({{-90, 0}, {90, 0}, {250, 130}, {-250, 130}}), color.faded(0.4), {-10, -110});
    stage::show(e, beams, 0.15, end);
    // The whole hole hangs on this pin, planks included, so one pop opens and closes everything
    // together.
    const int hole = e.pin({-10, -196});
    stage::pop(e, hole, 0, end);
    std::vector<Point> edge, torn;
    constexpr int corners = 17;
    for (int i = 0; i < corners; ++i) {
        // The distance of the corners goes through 150, 158.7, 167.3 and 176, which makes the edge
        // ragged but the same each time.
        const double angle = i * 2 * 3.14159265 / corners, far = 150 + 26 * ((i * 5) % 4) / 3.0;
        edge.push_back({far * std::cos(angle), far * std::sin(angle)});
        // The factor is 1.08 at least, so the torn paper reaches past the opening at every corner
        // and remains as a rim around the sky.
        torn.push_back(edge.back() * (1.08 + 0.13 * ((i * 7) % 3)));
    }
    const Shape opening = polygon(edge), paper = polygon(torn);
    e.paper(paper, parchment, {}, 0, hole);
    e.drawn(
        opening.box(),
        [opening](Canvas& c) {
            c.fill(opening, {0, -160}, 0x3F9BE0, {0, 120}, 0xCDEBFA);
            // Drawing is limited to the opening, so the cloud cannot spill over the paper.
            c.inside(opening, [&] {
                c.fill(circle({-70, -60}, 22).add(circle({-44, -66}, 28)).add(circle({-16, -58}, 20)), bone);
            });
        },
        {}, 0, hole);
    // The sun is made after the sky and before the hills, and so it comes up behind them. From 96
    // below the middle it climbs 104, to a little above it.
    const int sun = e.pin({10, 96}, 0, hole);
    e.move(sun, "y", {{0.1, 0}, {0.6, 96}, {1, 104}});
    const int rays = e.flat(star({0, 0}, 14, 88, 58), 0xFFE58A, {}, 0, sun);
    e.move(rays, "turn", {{0, 0}, {end, 60}});
    e.flat(circle({0, 0}, 50), 0xFFC93C, {}, 0, sun);
    e.drawn(
        opening.box(),
        [opening](Canvas& c) {
            c.inside(opening, [&] {
                c.fill(path("M-180 80 Q-90 20 0 70 Q90 30 180 74 V180 H-180 Z"), moss);
                c.fill(path("M-180 110 Q-40 70 180 120 V180 H-180 Z"), shade(moss));
            });
            // The edge is drawn last, to cover where sky and hills end.
            c.stroke(opening, ink, 6);
        },
        {}, 0, hole);
    for (int i = 0; i < 2; ++i) {
        const double when = mended + 0.16 * i;
        // The knock is heard 0.08 after the plank appears, when it has shrunk to 0.94 and hits the
        // wall.
        e.heard(when + 0.08, "Sniper_ult_late");
        // Turned by 30 and by -32 degrees, the two planks cross over the hole.
        const int strip = e.drawn(
            {-215, -32, 430, 64},
            [](Canvas& c) {
                Cutout()
                    .add(polygon({{-208, -24}, {200, -26}, {192, -8}, {208, 6}, {196, 26}, {-206, 24}, {-194, 4}}),
                         wood)
                    .draw(c);
                for (const double x : {-170.0, 170.0}) c.fill(circle({x, 0}, 7), steel);
            },
            {}, i ? -32 : 30, hole);
        // From double its size it shrinks onto the hole, as if it came from where the viewer
        // stands.
        e.move(strip, "sx", {{when, 2}, {when + 0.08, 0.94}, {when + 0.14, 1}});
        e.move(strip, "sy", {{when, 2}, {when + 0.08, 0.94}, {when + 0.14, 1}});
        stage::show(e, strip, when, end + 0.1);
    }
}

}  // namespace ultimates
