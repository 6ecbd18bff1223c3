// A mossy teapot pours one broad stream over everybody. At the end comes the frog.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

// Handle and spout are added before the belly, which covers their roots, and the moss comes last
// and hangs over the clay. The clay takes 0.2 of the given color, the moss none.
void drawPot(Canvas& c, Color color) {
    const Color clay = mix(0x8C7A62, color, 0.2);
    Cutout()
        .add(ring({112, -6}, 56, 36), shade(clay))
        .add(path("M-80 34 Q-130 20 -146 -44 Q-154 -66 -176 -72 L-160 -94 Q-122 -84 -112 -50 Q-100 -20 -72 -14 "
                  "Z"),
             clay)
        .add(path("M-104 0 Q-104 -86 0 -88 Q104 -86 104 0 Q100 76 44 86 H-44 Q-100 76 -104 0 Z"), clay)
        .add(path("M-66 -78 Q0 -112 66 -78 Q0 -62 -66 -78 Z"), light(clay))
        .add(circle({0, -104}, 15), clay)
        .add(path("M-104 -4 Q-92 22 -74 4 Q-58 40 -36 10 Q-16 34 4 8 Q26 40 46 8 Q66 28 80 4 Q96 18 104 -6 "
                  "Q104 -62 56 -78 Q0 -92 -60 -76 Q-102 -58 -104 -4 Z"),
             moss)
        .draw(c);
    for (int i = 0; i < 5; ++i) c.fill(circle({-70 + 34.0 * i, -34 + 9.0 * (i % 2)}, 7), light(moss));
}

// The feet reach down to 4 below the origin, and the frog is later placed at -4, which sets it
// exactly on the floor.
void drawFrog(Canvas& c, Color color) {
    const Color green = mix(color, healingGreen, 0.5);
    Cutout()
        .add(ellipse({-34, -6}, 20, 10), shade(green))
        .add(ellipse({34, -6}, 20, 10), shade(green))
        .add(ellipse({0, -22}, 42, 24), green)
        .add(circle({-20, -46}, 14), green)
        .add(circle({20, -46}, 14), green)
        .draw(c);
    for (const double x : {-20.0, 20.0}) {
        c.fill(circle({x, -47}, 8), bone);
        c.fill(circle({x, -46}, 4), ink);
    }
    c.stroke(path("M-24 -20 Q0 -8 24 -20"), ink, 4);
}

}  // namespace

// Lowers a teapot, empties it and shakes a frog out of it. Nearly everything is timed from pours
// and stops: the stream begins and breaks off there, the pot tilts by them, and the frog's fall is
// counted from stops. Puddle, stream, pot and frog are made in this order, so the pot covers the
// top of the stream and the frog sits before the puddle.
void DOTsr(Effect& e, Color color) {
    constexpr double pours = 0.16, stops = 1.05, end = 1.9;
    e.act("Start", end);
    const int puddle = e.paper(
        path("M-170 4 Q-190 -22 -120 -26 Q-60 -46 0 -34 Q70 -48 130 -28 Q196 -20 168 6 Q90 28 0 22 Q-100 30 -170 4 Z"),
        color);
    // The puddle begins at 0.24, just before the stream has its full length at 0.26. It spreads as
    // long as water comes, and at the end sinks flat without growing narrower.
    e.move(puddle, "sx", {{0.24, 0.1}, {0.45, 0.8}, {stops, 1.15}, {end, 1.2}});
    e.move(puddle, "sy", {{0.24, 0.3}, {0.45, 1.1}, {stops, 1}, {1.5, 1}, {end - 0.05, 0.02}});
    stage::show(e, puddle, 0.24, end);
    const int stream =
        e.drawn({-60, -6, 120, 330},
                [color](Canvas& c) {
                    const Shape water = path("M-20 0 Q-36 120 -44 316 Q0 330 44 316 Q36 120 20 0 Z");
                    c.cut(water, color);
                    c.stroke(path("M-10 20 Q-18 140 -20 290 M12 10 Q16 120 20 250"), mix(color, bone, 0.5), 8);
                },
                {0, -318});
    // The stream is drawn downwards from its joint at -318, so scaling lets it grow from the spout
    // to the floor.
    e.move(stream, "sy", {{pours, 0.05}, {0.26, 1}, {stops, 1}, {stops + 0.12, 0.3}});
    e.move(stream, "sx",
           {{pours, 0.5},
            {0.3, 1.15},
            {0.45, 0.9},
            {0.6, 1.1},
            {0.75, 0.92},
            {0.9, 1.05},
            {stops, 0.4},
            {stops + 0.12, 0.1}});
    // Shortening alone would pull the water back up into the pot. The joint drops by 190 at the
    // same time, from -318 to -128, and so the last of it falls away from the spout.
    e.move(stream, "y", {{stops, 0}, {stops + 0.12, -190}});
    stage::show(e, stream, pours, stops + 0.14);
    const int pot = e.pin({150, -330});
    stage::lower(e, pot, 0, end);
    // The ropes hang on pot and the drawing on a joint of its own below it. Since the tilt is
    // given to that joint, the ropes stay upright.
    for (const double x : {-70.0, 70.0}) stage::rope(e, pot, x, 40);
    const int tilted = e.drawn(
        {-190, -130, 370, 230}, [color](Canvas& c) { drawPot(c, color); }, {}, 0, pot);
    // After stops come two jerks, to -64 at 1.17 and to -62 at 1.33. The frog starts to fall
    // between them, at 1.21.
    e.move(tilted, "turn",
           {{0, 0},
            {pours, -46},
            {0.3, -34},
            {0.8, -40},
            {stops, -34},
            {stops + 0.12, -64},
            {stops + 0.2, -50},
            {stops + 0.28, -62},
            {stops + 0.4, 0}});
    const int frog = e.drawn({-56, -66, 112, 76}, [color](Canvas& c) { drawFrog(c, color); }, {0, -4});
    // falls is 1.21 and sits is 1.37. The top of the last hop comes at 1.79, so there is 0.11 left
    // before end: move stops later by that much and the keys for y are no longer in order.
    const double falls = stops + 0.16, sits = falls + 0.16;
    e.heard(sits, "DOTsr_ult_late");
    e.move(frog, "y", {{falls, 280}, {sits, 0}, {sits + 0.3, 0}, {sits + 0.42, 90}, {end, 40}});
    e.move(frog, "x", {{falls, 20}, {sits + 0.3, 0}, {end, 250}});
    // Stretched in the fall, squashed to 0.5 on landing, and crouched to 0.7 at 0.28 after it,
    // just before the jump that starts at 0.3.
    e.move(frog, "sy",
           {{falls, 1.3}, {sits, 0.5}, {sits + 0.1, 1.2}, {sits + 0.2, 1}, {sits + 0.28, 0.7}, {sits + 0.36, 1.2}});
    stage::show(e, frog, falls, end);
}

}  // namespace ultimates
