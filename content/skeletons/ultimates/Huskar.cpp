// A stamp comes down with his blow and leaves its mark on the scenery: settled.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

const Shape tick = path("M-62 2 L-40 -18 L-12 14 L44 -52 L64 -34 L-10 50 Z");

}  // namespace

void Huskar(Effect& e, Color color) {
    constexpr double blow = 0.3;
    e.act("Start", 1.75);
    stage::stamp(e, ring({0, 0}, 150, 134).add(ring({0, 0}, 122, 112)).add(tick.scaled(1.2, {0, 0})), color, blow,
                 1.75);
    stage::dust(e, {0, 0}, blow, 420);
    // Small change.
    e.heard(blow + 0.5, "Huskar_ult_late");
    for (int i = 0; i < 6; ++i) {
        const double side = i % 2 ? 1 : -1, lands = blow + 0.5 + 0.04 * i;
        const int coin = e.paper(ellipse({0, 0}, 19, 15), gold, {side * 40, 0});
        e.move(coin, "x", {{blow, 0}, {lands, side * (90 + 24.0 * i)}, {lands + 0.3, side * (130 + 30.0 * i)}});
        e.move(coin, "y",
               {{blow, 20},
                {(blow + lands) / 2, 150 + 20.0 * (i % 3)},
                {lands, 0},
                {lands + 0.08, 22},
                {lands + 0.16, 0}});
        e.move(coin, "sx", {{blow, 1}, {blow + 0.12, 0.2}, {blow + 0.24, 1}, {blow + 0.36, 0.2}, {lands, 1}});
        stage::show(e, coin, blow, 1.7);
    }
}

// Paper strips cross the stage, and a seal holds them: all of this is his now. They hang further back than any of the
// fighters, but in the light.
void HuskarSeal(Effect& e, Color color) {
    constexpr double sealed = 0.34, end = 1.9;
    e.act("Start", end);
    const int notice = e.pin({300, -100});
    e.move(notice, "y", {{sealed, 0}, {sealed + 0.05, -16}, {sealed + 0.14, 0}, {1.5, 0}, {end, -500}});
    e.move(notice, "turn", {{1.4, 0}, {1.5, 9}, {end, 34}});
    for (const double side : {-1.0, 1.0}) {
        const double begin = side < 0 ? 0 : 0.12;
        const int strip = e.pin({}, side * 21, notice);
        e.move(strip, "x", {{begin, -side * 1300}, {begin + 0.14, 0}});
        e.drawn(
            {-460, -46, 920, 92},
            [](Canvas& c) {
                c.cut(rect(-450, -38, 900, 76), parchment);
                c.fill(rect(-450, -28, 900, 8), damageRed);
                c.fill(rect(-450, 20, 900, 8), damageRed);
            },
            {}, 0, strip);
    }
    const int seal = e.drawn(
        {-96, -96, 192, 270},
        [color](Canvas& c) {
            Cutout()
                .add(polygon({{-40, 40}, {-62, 160}, {-34, 140}, {-10, 164}, {0, 50}}, 2), shade(color))
                .add(polygon({{40, 40}, {62, 160}, {34, 140}, {10, 164}, {0, 50}}, 2), shade(color))
                .add(star({0, 0}, 16, 90, 74, 8), color)
                .add(circle({0, 0}, 52), light(color))
                .draw(c);
            c.fill(tick.scaled(0.55, {0, 0}), bone);
        },
        {}, 0, notice);
    e.size(seal, {{sealed - 0.1, 3}, {sealed, 1}, {sealed + 0.06, 1.15}, {sealed + 0.14, 1}});
    stage::show(e, seal, sealed - 0.1, end);
}

// The water that he owes comes to fetch him. His coin swims on it.
void HuskarWater(Effect& e, Color color) {
    constexpr double end = 2;
    e.act("Start", end);
    const Shape wave = path("M0 0 V-76 Q50 -150 100 -112 Q150 -72 200 -76 V0 Z");
    const Shape gleam = path("M30 -92 Q64 -126 98 -102 Q66 -108 30 -92 Z");
    stage::rows(e, {wave, gleam, 200}, color, 0x4C6A9A, end);
    const int coin = e.drawn({-56, -56, 112, 112},
                             [](Canvas& c) {
                                 Cutout().add(circle({0, 0}, 48), gold).add(circle({0, 0}, 34), energyYellow).draw(c);
                                 c.fill(star({0, 0}, 5, 22, 10, 1), brass);
                             },
                             {-60, -120});
    e.move(coin, "x", {{0.3, 0}, {end, 230}});
    e.move(coin, "y", {{0.3, -150}, {0.5, 30}, {0.8, -10}, {1.1, 26}, {1.45, -8}, {end, -170}});
    e.move(coin, "turn", {{0.3, -20}, {0.8, 18}, {1.3, -18}, {end, 14}});
    stage::show(e, coin, 0.3, end - 0.05);
}

}  // namespace ultimates
