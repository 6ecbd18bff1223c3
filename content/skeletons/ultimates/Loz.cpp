// The needle of a gauge climbs and trembles in the red, until the glass cracks and a spring hangs out.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

void drawSpring(Canvas& c) {
    Shape coil;
    coil.moveTo({0, 0});
    // The control points change sides with each step and the curve comes down by 20, which makes
    // 160 for all eight. With both control points at 44 a bow swings out to 0.75 * 44 = 33, so
    // that the stroke still fits into the 40 to each side that Loz allows.
    for (int i = 0; i < 8; ++i)
        coil.curveTo({i % 2 ? -44.0 : 44.0, 6 + 20.0 * i}, {i % 2 ? -44.0 : 44.0, 18 + 20.0 * i}, {0, 20 + 20.0 * i});
    // The same coil is stroked twice: ink first, then steel over it, which leaves the ink as an
    // outline that follows c.line.
    c.stroke(coil, ink, 7 + 2 * c.line);
    c.stroke(coil, steel, 8);
}

}  // namespace

void Loz(Effect& e, Color color) {
    constexpr double bursts = 2.15, end = 2.9, radius = 150;
    e.act("Start", end);
    const int gauge = e.pin({0, -165});
    stage::pop(e, gauge, 0, end);
    // A joint of its own for the trembling, so that its "x" stays apart from what stage::pop does
    // to the gauge.
    const int shaken = e.pin({}, 0, gauge);
    Effect::Keys trembles{{0, 0}}, needle{{0, -120}, {0.15, -40}, {0.3, 20}, {0.45, 74}};
    for (double time = 0.5; time < bursts; time += 0.075) {
        // The side is read before the new key is added. The list starts with one key, so the first
        // side is 1, and it changes with every step. Jolt and needle share it. The jolt grows with
        // time, from 2 + 3 * 0.5 = 3.5 to more than 8 near the end, while the needle keeps between
        // 87 and 105 degrees, inside the red that runs from 50 to 130.
        const double side = trembles.size() % 2 ? 1 : -1;
        trembles.push_back({time, side * (2 + 3 * time)});
        needle.push_back({time, 96 + side * 9});
    }
    e.move(shaken, "x", trembles);
    for (const double side : {-1.0, 1.0}) {
        const int steam = e.flat(circle({-26, 0}, 24).add(circle({8, -12}, 32)).add(circle({42, 0}, 24)),
                                 mix(0xC9D3DA, bone, 0.6), {side * 120, -120}, 0, shaken);
        // Each side has one cloud that puffs three times. It jumps back to its start within 0.01
        // after 1 and after 1.5, just when "a" has come down to 0, so that nobody sees the jump.
        // The times of the three tracks must therefore be changed together.
        e.move(steam, "x", {{0.5, 0}, {1, side * 70}, {1.01, 0}, {1.5, side * 80}, {1.51, 0}, {bursts, side * 110}});
        e.move(steam, "y", {{0.5, 0}, {1, 80}, {1.01, 0}, {1.5, 90}, {1.51, 0}, {bursts, 120}});
        e.move(steam, "a", {{0, 0}, {0.5, 0}, {0.55, 1}, {1, 0}, {1.05, 1}, {1.5, 0}, {1.55, 1}, {bursts, 0}});
    }
    stage::dial(e, {}, radius, bone, color, shaken);
    e.drawn(
        Box{-radius, -radius, 2 * radius, 2 * radius},
        [](Canvas& c) {
            constexpr struct {
                double from, to;
                Color color;
            } parts[] = {{-130, -30, healingGreen}, {-30, 50, energyYellow}, {50, 130, damageRed}};
            for (const auto& [from, to, tone] : parts) {
                // The sectors are a little larger than the ring, 95 against 92, so that the ring
                // alone decides where the colours end. Each part begins at the angle where the
                // last one stopped, which leaves no gap.
                c.inside(ring({0, 0}, 92, 62), [&] { c.fill(sector({0, 0}, 95, from, to), tone); });
            }
        },
        {}, 0, shaken);
    const int hand = e.paper(polygon({{-9, 16}, {-4, -104}, {4, -104}, {9, 16}}, 2), ink, {}, 0, shaken);
    // These keys must follow the loop, whose last time lies before 2.15, to keep the times in
    // order. The needle leaves the red at 130 degrees, overshoots to 176 and comes to rest at 168.
    needle.insert(needle.end(), {{bursts + 0.05, 150}, {bursts + 0.3, 176}, {bursts + 0.4, 168}});
    e.move(hand, "turn", needle);
    e.paper(circle({0, 0}, 15), color, {}, 0, shaken);
    const int crack = e.drawn(
        {-130, -130, 260, 260},
        [](Canvas& c) {
            c.stroke(path("M20 10 L-30 -40 L-22 -70 L-62 -102 M-30 -40 L-84 -30 L-112 -48 M20 10 L62 -34 L58 -62 L92 "
                          "-88 M20 10 L48 56 L92 66 M20 10 L-16 66 L-8 118"),
                     ink, 5);
        },
        {}, 0, shaken);
    stage::show(e, crack, bursts, end);
    const int spring = e.drawn(
        {-40, -6, 80, 200}, [](Canvas& c) { drawSpring(c); }, {20, 10}, 0, shaken);
    stage::show(e, spring, bursts, end);
    // The coil begins at y = 0, so it is stretched from its upper end and bobs below the point
    // where it hangs.
    e.move(spring, "sy",
           {{bursts, 0.1}, {bursts + 0.1, 1.5}, {bursts + 0.22, 0.7}, {bursts + 0.34, 1.2}, {bursts + 0.46, 1}});
}

}  // namespace ultimates
