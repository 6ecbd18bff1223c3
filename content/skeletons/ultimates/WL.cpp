// The fist that fell from the flies opens, and the colossus stands on its palm. The fingers applaud him.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

// Cinders with fire in their cracks.
void cinder(Canvas& c, const Shape& shape, const char* cracks) {
    c.fill(shape, mix(walnut, ink, 0.4));
    // Cracks may run past the edge, as those of the fingers do from y -240; only what lies within
    // the shape is painted.
    c.inside(shape, [&] {
        // Broad first and thin after it: the other way round the ember would cover the yellow
        // core.
        c.stroke(path(cracks), ember, 11);
        c.stroke(path(cracks), energyYellow, 4);
    });
}

}  // namespace

// Knuckles first.
void WLFist(Effect& e, Color color) {
    e.act("Loop", 0.4, true);
    for (int i = 0; i < 3; ++i) {
        const int flame = e.flat(path("M-46 0 Q-60 -90 0 -190 Q60 -90 46 0 Z"), i == 1 ? Color(energyYellow) : color,
                                 {-90, (i - 1) * 50.0}, -90);
        // Each flame starts and ends at 0.8, so the loop closes without a jump. In between they
        // take turns: at 0.1 they reach 1.2, 1.1 and 1, at 0.3 it is 1, 1.1 and 1.2.
        e.move(flame, "sy", {{0, 0.8}, {0.1, 1.2 - 0.1 * i}, {0.2, 0.8}, {0.3, 1 + 0.1 * i}, {0.4, 0.8}});
    }
    e.drawn({-130, -110, 250, 220}, [](Canvas& c) {
        Cutout fist;
        fist.add(roundRect(-116, -62, 130, 124, 26), walnut);
        for (int i = 0; i < 4; ++i) fist.add(roundRect(-10, -98 + 49.0 * i, 116, 49, 23), walnut);
        fist.draw(c);
        cinder(c, roundRect(-112, -58, 110, 116, 22), "M-112 -20 L-70 -34 L-50 0 L-10 -10 M-50 0 L-60 58");
        // One path serves four fingers: each lies 49 lower than the last and so cuts another
        // stretch out of it.
        for (int i = 0; i < 4; ++i)
            cinder(c, roundRect(-6, -94 + 49.0 * i, 108, 41, 19), "M10 -100 L40 -60 L20 -20 L64 20 L30 60 L50 100");
    });
}

void WL(Effect& e, Color color) {
    constexpr double bows = 0.9, end = 2;
    e.act("Start", end);
    e.heard(bows, "WL_ult_late");
    const int glow = e.flat(ellipse({0, 0}, 280, 34), color.faded(0.7), {0, 6});
    e.size(glow, {{0, 0.4}, {0.1, 1.2}, {0.3, 1}, {1.5, 1}, {end, 0.02}});
    stage::dust(e, {0, 0}, 0.02, 620);
    // Palm and fingers hang on this pin, so its one stretch raises and sinks the whole hand, while
    // each finger still turns by itself.
    const int hand = e.pin({0, 10});
    e.move(hand, "sy", {{0, 0.4}, {0.1, 1.15}, {0.2, 0.95}, {0.28, 1}, {1.6, 1}, {1.68, 1.05}, {end, 0.02}});
    stage::show(e, hand, 0, end);
    for (int i = 0; i < 5; ++i) {
        const bool isThumb = i == 0;
        // The thumb leans at -62; the others stand at -21, -6, 9 and 24, a little uneven about the
        // upright.
        const double spread = isThumb ? -62 : (i - 2.4) * 15, high = isThumb ? 150 : i == 4 ? 176 : 214;
        const int finger = e.drawn(
            {-46, -high - 8, 92, high + 16},
            [=](Canvas& c) {
                const Shape whole = roundRect(-34, -high, 68, high, 32);
                c.cut(whole, walnut);
                cinder(c, roundRect(-30, -high + 4, 60, high - 8, 28),
                       "M-30 -240 L10 -200 L-14 -160 L24 -120 L-10 -76 L16 -40 L0 0");
            },
            {isThumb ? -112.0 : (i - 2.5) * 66, isThumb ? -50.0 : -128}, 0, hand);
        // It opens, and then every finger takes a bow by itself.
        const double claps = bows + 0.06 * i;
        e.move(finger, "turn",
               {{0, -spread * 0.6},
                {0.13, spread * 1.25},
                {0.24, spread * 0.9},
                {0.32, spread},
                {claps, spread},
                {claps + 0.12, spread * 0.3},
                {claps + 0.24, spread},
                {claps + 0.36, spread * 0.3},
                {claps + 0.48, spread}});
    }
    e.drawn(
        {-160, -178, 320, 186},
        [](Canvas& c) {
            const Shape palm = path("M-90 0 Q-150 -70 -134 -150 Q0 -180 134 -150 Q150 -70 90 0 Z");
            c.cut(palm, walnut);
            cinder(c, palm.scaled(0.95, {0, -80}), "M-140 -130 L-80 -90 M130 -50 L90 -84");
            // Hot enough to see by who stands before it.
            c.fill(ellipse({0, -76}, 112, 82), ember);
            // Smaller than the ember painted before it, which stays visible as a rim.
            c.fill(ellipse({0, -72}, 90, 62), energyYellow);
        },
        {}, 0, hand);
}

}  // namespace ultimates
