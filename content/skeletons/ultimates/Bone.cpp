// A crow as wide as the stage spreads its wings, looks at us with one eye and leaves. A button falls.
#include <cmath>

#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

// Draws either wing from one set of numbers: side is 1 or -1 and mirrors each x. The feathers fan
// out from 0.62 above the horizontal to 1.06 below it and shorten from 320 to 152. The plain front
// of the wing is added last and covers their roots.
void drawWing(Canvas& c, double side, Color color, Color dark) {
    Cutout feathers;
    // The longest lie behind.
    for (int i = 0; i < 8; ++i) {
        const double angle = 0.62 - 0.24 * i, length = 320 - 24.0 * i;
        feathers.add(limb({side * (60 - 4.0 * i), -20},
                          {side * length * std::cos(angle), -20 - length * std::sin(angle)}, 66, 30),
                     i % 2 ? dark : mix(dark, color, 0.5));
    }
    feathers.add(path("M0 -60 Q80 -140 190 -138 Q210 -100 160 -50 Q110 0 60 50 Q20 60 0 40 Z").scaled(side, 1, {0, 0}),
                 color);
    feathers.draw(c);
}

}  // namespace

// Flies a crow in, lets it look and sends it off. Wings, tail, body and head hang on one pin and
// are made from back to front, while path and size are keyed on the pin. The button hangs on no
// part of the crow, so it can drop and roll while the crow flies away from leaves on.
void Bone(Effect& e, Color color) {
    constexpr double leaves = 1.35, end = 2;
    e.act("Start", end);
    const int crow = e.pin({0, -160});
    // From -500 it shoots past its place to 16 and comes back to 0. The y and size keys overshoot
    // at the same 0.14, and the three have to be retimed together.
    e.move(crow, "x", {{0, -500}, {0.14, 16}, {0.25, 0}, {leaves, 0}, {leaves + 0.1, -30}, {end - 0.15, 900}});
    e.move(crow, "y",
           {{0, 260}, {0.14, -20}, {0.25, 0}, {0.8, 14}, {leaves, 0}, {leaves + 0.1, -26}, {end - 0.15, 380}});
    e.size(crow, {{0, 0.6}, {0.14, 1.1}, {0.25, 1}});
    stage::show(e, crow, 0, end);
    const Color dark = mix(color, ink, 0.4);
    for (const double side : {-1.0, 1.0}) {
        // The area to draw in is mirrored along with the wing: -360 to 30 on one side, -30 to 360
        // on the other. The 30 beyond the joint leaves room for the root.
        const int wing = e.drawn(
            {side < 0 ? -360.0 : -30.0, -230, 390, 370}, [=](Canvas& c) { drawWing(c, side, color, dark); },
            {side * 34, -6}, 0, crow);
        // Folded while it dives, and two beats to stay where it is.
        e.move(wing, "turn",
               {{0, side * 60},
                {0.14, -side * 12},
                {0.3, 0},
                {0.5, side * 16},
                {0.66, -side * 8},
                {0.9, side * 12},
                {1.05, 0},
                {leaves, side * 24},
                {leaves + 0.12, -side * 30},
                {leaves + 0.3, side * 24}});
    }
    e.paper(path("M0 40 L-44 168 L-14 150 L0 176 L14 150 L44 168 Z"), dark, {}, 0, crow);
    e.paper(ellipse({0, 20}, 68, 88), color, {}, 0, crow);
    // A joint at the neck: crest, beak and eye ride on it, so one turn tilts the whole head.
    const int head = e.pin({0, -64}, 0, crow);
    e.move(head, "turn", {{0.35, 0}, {0.48, 24}, {0.95, 24}, {1.05, -14}, {leaves, 0}});
    e.paper(circle({0, -10}, 58).add(polygon({{-20, -60}, {-30, -92}, {0, -66}, {10, -94}, {22, -58}}, 2)), color, {},
            0, head);
    e.paper(path("M-20 2 Q0 -14 20 2 Q14 62 -4 88 Q-18 48 -20 2 Z"), energyYellow, {0, 4}, 0, head);
    const int eye = e.drawn(
        {-30, -30, 60, 60},
        [](Canvas& c) {
            c.cut(circle({0, 0}, 23), energyYellow);
            c.fill(circle({3, 2}, 10), ink);
        },
        {26, -20}, 0, head);
    // Squeezed to 0.1 the eye is shut. It springs open by 0.4, as the head begins to turn, and
    // blinks once at 0.85.
    e.move(eye, "sy", {{0.3, 0.1}, {0.4, 1.25}, {0.5, 1}, {0.8, 1}, {0.85, 0.1}, {0.92, 1}});
    const int button = e.drawn({-28, -28, 56, 56},
                               [](Canvas& c) {
                                   c.cut(circle({0, 0}, 22), damageRed);
                                   for (const double x : {-7.0, 7.0})
                                       for (const double y : {-7.0, 7.0}) c.fill(circle({x, y}, 4), ink);
                               },
                               {0, -20});
    // The button is placed where it ends up, and starts 180 above that. It reaches the floor at
    // 1.6, hops to 56 and is down again at 1.8. The x keys begin at 1.6, so it falls straight and
    // rolls away afterwards.
    e.move(button, "y", {{leaves, 180}, {1.6, 0}, {1.7, 56}, {1.8, 0}});
    e.move(button, "x", {{1.6, 0}, {end, 110}});
    e.move(button, "turn", {{leaves, 0}, {end, 500}});
    stage::show(e, button, leaves, end);
}

}  // namespace ultimates
