// Winter from a dragon's mouth.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// Each of her six strikes makes the breath longer.
void SilverBreath(Effect& e, Color color) {
    constexpr double end = 2;
    e.act("Start", end);
    const int breath = e.pin();
    Effect::Keys length{{0, 0.05}};
    // Each strike pushes the breath out by 0.15 more and lets it shrink back by 0.06. The first
    // goes to 0.3 and back to 0.24, the sixth to 1.05 and back to 0.99.
    for (int i = 0; i < 6; ++i)
        length.insert(length.end(), {{0.09 + 0.2 * i, 0.3 + 0.15 * i}, {0.18 + 0.2 * i, 0.24 + 0.15 * i}});
    length.insert(length.end(), {{1.5, 1}, {end, 1.1}});
    // The length lies on the common pin, so the three layers grow together. The tongue begins at x
    // 0, which keeps its root at the mouth.
    e.move(breath, "sx", length);
    e.move(breath, "sy", {{0, 0.3}, {0.1, 1.1}, {0.2, 1}, {1.5, 1}, {end, 0.02}});
    stage::show(e, breath, 0, end);
    const Shape tongue = path(
        "M0 -18 Q180 -70 330 -86 Q420 -130 540 -104 Q650 -140 740 -96 Q860 -104 900 -40 Q840 -44 830 -16 Q900 10 "
        "880 50 Q800 40 760 66 Q640 112 520 74 Q420 104 320 62 Q160 50 0 18 Z");
    const auto layer = [&](Color tone, double size) {
        // The height shrinks with the square of the size. At 0.84 only about 0.71 of it is left,
        // so the darker layers show above and below.
        return e.coarsely(0.5, [&] { return e.flat(tongue.scaled(size, size * size, {0, 0}), tone, {}, 0, breath); });
    };
    layer(0x2F6FA8, 1);
    const int core = layer(color, 0.95), heart = layer(bone, 0.84);
    for (const int part : {core, heart}) {
        Effect::Keys flutter;
        // The flutter of 6 percent is small enough to keep the layers apart: the core reaches at
        // most 0.96 of the outer height, and the heart stays below 0.75.
        for (int i = 0; i <= 12; ++i) flutter.push_back({0.14 * i, i % 2 ? 1.06 : 0.94});
        e.move(part, "sy", flutter);
    }
    // What was in the way.
    for (int i = 0; i < 7; ++i) {
        // These are not hung on the breath, which would stretch them. The last one starts at 1.25
        // and is gone at 1.95.
        const double begin = 0.2 * i + 0.05;
        // The fifth is no flake of ice, but somebody's red hat.
        const int flake = i == 4 ? e.paper(path("M-40 8 Q-40 -34 0 -36 Q40 -34 40 8 L62 16 H-62 Z"), damageRed)
                                 : e.flat(star({0, 0}, 6, 40, 14, 2), mix(color, 0x2F6FA8, 0.45));
        e.move(flake, "x", {{begin, 120}, {begin + 0.7, 960}});
        e.move(flake, "y", {{begin, 0}, {begin + 0.7, 90.0 - 36 * (i % 5)}});
        e.move(flake, "turn", {{begin, 0}, {begin + 0.7, 500}});
        stage::show(e, flake, begin, begin + 0.7);
    }
}

// Everything freezes over like a window, and somebody draws on it.
void SilverMorning(Effect& e, Color color) {
    constexpr double end = 2.2;
    e.act("Start", end);
    e.move(stage::sheet(e, color), "a", {{0, 0}, {0.16, 0.8}, {1.8, 0.8}, {end, 0}});
    const Shape fern = path(
        "M0 0 L-6 -50 L-40 -74 L-8 -64 L-8 -104 L-34 -130 L-4 -116 L0 -160 L4 -116 L34 -130 L8 -104 L8 -64 L40 -74 L6 "
        "-50 Z");
    Shape flower;
    // Six ferns, turned by 60 degrees each, close the circle.
    for (int i = 0; i < 6; ++i) flower.add(fern.turned(60 * i, {0, 0}));
    for (int i = 0; i < 8; ++i) {
        const double begin = 0.02 * i, size = 0.8 + 0.3 * ((i * 5) % 3);
        // As 3 and 8 share no factor, each of the eight places from -80 to 1250 is used once,
        // while the frost spreads in a mixed order.
        const int frost = e.flat(flower, bone.faded(0.9), {-80 + 190.0 * ((i * 3) % 8), i % 2 ? -60.0 : -230});
        e.size(frost, {{begin, 0.05}, {begin + 0.14, 1.15 * size}, {begin + 0.24, size}});
        e.move(frost, "a", {{0, 1}, {1.8, 1}, {end, 0}});
    }
    const auto finger = [&](const Shape& stroke, Point at, double when) {
        // The picture takes its own copy of the stroke, because the callers pass a path that lasts
        // only for the call.
        const int line = e.drawn(
            Box{-110, -50, 220, 110}, [=](Canvas& c) { c.stroke(stroke, 0x3F7FB0, 17); }, at);
        e.move(line, "sx", {{when, 0.02}, {when + 0.16, 1}});
        // The line is hidden until its time, which has to be later than 0.01 to keep the keys in
        // order.
        e.move(line, "a", {{0, 0}, {when - 0.01, 0}, {when, 1}, {1.8, 1}, {end, 0}});
    };
    // Two short lines and a bow, 0.2 apart, make a smiling face around x 500.
    finger(path("M0 -18 V18"), {455, -250}, 0.7);
    finger(path("M0 -18 V18"), {545, -250}, 0.9);
    finger(path("M-90 -24 Q0 64 90 -24"), {500, -180}, 1.1);
}

}  // namespace ultimates
