// A firework opens like a flower of paper and turns with each rocket. One dud falls out of it.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// Three rings of petals hang on one turning flower, the largest first so that the smaller ones lie
// on top.
void TK(Effect& e, Color color) {
    constexpr double fades = 1.5, end = 2.2;
    e.act("Start", end);
    const Point middle{0, -190};
    const int flower = e.pin(middle);
    // Each step is 15 degrees, exactly the distance between two of the outer ring's 24 petals. As
    // their colours alternate, every step makes the colours there change places. Between steps the
    // flower rests for 0.2.
    e.move(flower, "turn",
           {{0, -20}, {0.2, 0}, {0.35, 15}, {0.55, 15}, {0.65, 30}, {0.85, 30}, {0.95, 45}, {1.15, 45}, {1.25, 60}});
    stage::show(e, flower, 0, fades + 0.1);
    constexpr struct {
        double far;
        std::uint32_t tone;
    } layers[] = {{250, 0xC8456B}, {178, 0xF28C2E}, {108, 0xFFE27A}};
    for (int layer = 0; const auto& [far, tone] : layers) {
        const double begin = 0.05 * layer;
        const int ring = e.pin({}, 0, flower), count = layer ? 16 : 24;
        // The drawn petal is 100 long, so far / 100 makes it reach exactly `far`. Its width grows
        // by its own factor: for 250 it becomes 2.5 times as long but only 1.15 times as wide.
        const Shape petal =
            path("M0 0 Q-34 -64 -20 -88 Q0 -112 20 -88 Q34 -64 0 0 Z").scaled(1.15 * far / 250, far / 100, {0, 0});
        for (int i = 0; i < count; ++i) {
            const Color lit = layer ? light(tone) : color;
            e.paper(petal, i % 2 ? Color(tone) : lit, {}, i * 360.0 / count, ring);
        }
        // The rings open one after the other, 0.05 apart, but close together, because the last
        // keys count from `fades` and not from `begin`.
        e.size(ring, {{begin, 0.04},
                      {begin + 0.12, 1.15},
                      {begin + 0.22, 0.95},
                      {begin + 0.3, 1},
                      {fades - 0.25, 1},
                      {fades - 0.2, 1.06},
                      {fades, 0.01}});
        ++layer;
    }
    for (int i = 0; i < 14; ++i) {
        // 5 and 14 share no factor, so each spark gets a moment of its own, from 0.9 to 1.55 in
        // steps of 0.05.
        const double x = (i - 6.5) * 44, begin = 0.9 + 0.05 * ((i * 5) % 14);
        const int spark = e.paper(star({0, 0}, 4, 21, 8, 1), gold, {x, middle.y});
        e.move(spark, "y", {{begin, 40.0 * ((i * 3) % 4)}, {end - 0.1, -195}});
        e.move(spark, "turn", {{begin, 0}, {end, 300}});
        stage::show(e, spark, begin, end);
    }
    const int dud = e.drawn({-24, -74, 48, 130},
                            [](Canvas& c) {
                                Cutout()
                                    .add(rect(-3, 20, 6, 34), wood)
                                    .add(rect(-17, -34, 34, 62), teal)
                                    .add(polygon({{-21, -32}, {0, -68}, {21, -32}}), damageRed)
                                    .draw(c);
                            },
                            {150, -40});
    e.move(dud, "y", {{1.2, 520}, {1.5, 0}, {1.58, 34}, {1.66, 0}});
    // The dud is drawn nose up, so 180 degrees at 1.5 brings it down on its nose. Then it hops and
    // tips over to 262, nearly flat, and lies still from 1.66 until its little puff at 1.9.
    e.move(dud, "turn", {{1.2, 150}, {1.5, 180}, {1.58, 200}, {1.66, 262}});
    stage::show(e, dud, 1.2, end);
    const int pop = e.paper(circle({0, 0}, 20).add(circle({22, -8}, 14)).add(circle({-20, -6}, 13)), bone, {186, -40});
    e.size(pop, {{1.9, 0.2}, {1.98, 1.2}, {end, 0.6}});
    stage::show(e, pop, 1.9, end);
}

}  // namespace ultimates
