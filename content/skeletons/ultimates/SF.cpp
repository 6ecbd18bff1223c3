// Large wings with eyes beat twice behind him, and their dust sinks.
#include <cmath>

#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

void drawWing(Canvas& c, double side, Color color) {
    // The paths are written for the right wing only, and a side of -1 mirrors them. Both begin at
    // x 0, the root, so scaling the joint in x folds the wing against the body.
    const auto part = [&](const char* steps) { return path(steps).scaled(side, 1, {0, 0}); };
    // The lower wing comes first, so that the upper one overlaps it.
    Cutout()
        .add(part("M0 10 Q110 8 196 60 Q214 100 176 106 Q160 132 128 108 Q60 100 0 30 Z"), shade(color))
        .add(part("M0 -10 Q80 -190 240 -220 Q330 -226 352 -190 Q334 -168 342 -140 Q316 -124 318 -92 Q284 "
                  "-84 280 -50 Q190 10 0 22 Z"),
             color)
        .draw(c);
    c.fill(part("M96 -78 Q170 -180 306 -190 Q250 -160 236 -60 Q170 -16 96 -78 Z"), mix(color, bone, 0.35));
}

}  // namespace

void SF(Effect& e, Color color) {
    constexpr double end = 1.8;
    e.act("Start", end);
    const int moth = e.pin({0, -110});
    stage::show(e, moth, 0, end);
    for (const double side : {-1.0, 1.0}) {
        const int wing = e.pin({}, 0, moth);
        // The wings are fully spread at 0.13 and 0.55 and nearly closed between them at 0.42. The
        // veils of dust below start at the same two times, so a change here has to be made there
        // too.
        e.move(wing, "sx",
               {{0, 0.1},
                {0.13, 1.12},
                {0.3, 0.95},
                {0.42, 0.35},
                {0.55, 1.15},
                {0.75, 1},
                {1.35, 1},
                {1.5, 1.08},
                {end - 0.05, 0.05}});
        // Every angle is multiplied by the side, which keeps the two wings mirror images.
        e.move(wing, "turn",
               {{0, 14 * side},
                {0.13, -8 * side},
                {0.42, 10 * side},
                {0.55, -10 * side},
                {0.8, 0},
                {1.35, 0},
                {end - 0.05, 20 * side}});
        // The right box runs from -4 to 366, the left one from -366 to 4. The 4 past the root
        // leave room for the edge there.
        e.drawn(
            Box{side > 0 ? -4.0 : -366.0, -236, 370, 370}, [=](Canvas& c) { drawWing(c, side, color); }, {}, 0, wing);
        // The eye hangs on its wing and is folded along with it. Its own sy track opens it and
        // makes the wink: from 1.08 to 1.2 the right eye is shut to 0.08 while the left one widens
        // to 1.12.
        const int eye = e.drawn(
            {-46, -46, 92, 92},
            [side](Canvas& c) {
                // The pupil is shifted towards the body and therefore mirrored.
                Cutout().add(circle({0, 0}, 40), 0xFFD84A).add(circle({4 * -side, 4}, 22), ink).draw(c);
                // The gleam is not mirrored, since the light falls on both eyes from the same
                // direction.
                c.fill(circle({-8, -8}, 8), bone);
            },
            {side * 196, -104}, 0, wing);
        // Wide open, and one of them winks.
        e.move(eye, "sy",
               {{0.2, 0.06},
                {0.32, 1.2},
                {0.42, 1},
                {1, 1},
                {1.08, side > 0 ? 0.08 : 1.12},
                {1.2, side > 0 ? 0.08 : 1.12},
                {1.28, 1},
                {end - 0.2, 1}});
    }
    // The body is made after the wings and covers the place where they meet.
    e.paper(ellipse({0, -10}, 20, 66), shade(color), {}, 0, moth);
    for (int i = 0; i < 2; ++i) {
        const double beats = i ? 0.55 : 0.13;
        const int veil = e.drawn({-340, -80, 680, 160},
                                 [tone = mix(color, bone, 0.7)](Canvas& c) {
                                     for (int k = 0; k < 46; ++k) {
                                         // The sine scatters the flakes without chance, so each
                                         // drawing gives the same picture. The 46 columns run from
                                         // -320 to 319.
                                         const double x = -320 + 14.2 * k, y = 64 * std::sin(k * 2.4);
                                         c.fill(star({x, y}, 4, 8.0 + 4 * (k % 4), 3.5), tone);
                                     }
                                 },
                                 {0, -190});
        // The veil starts at -190, so it has sunk to the floor line when it is gone.
        e.move(veil, "y", {{beats, 0}, {beats + 0.9, -190}});
        e.move(veil, "sx", {{beats, 0.4}, {beats + 0.2, 1}, {beats + 0.9, 1.15}});
        // The two zeros at the front keep the second veil unseen until its beat at 0.55.
        e.move(veil, "a", {{0, 0}, {beats, 0}, {beats + 0.08, 1}, {beats + 0.5, 0.9}, {beats + 0.9, 0}});
    }
}

}  // namespace ultimates
