// The beam of a lighthouse sweeps over the stage, and pushes a wave of light before it.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// Darkens the stage, then sends a beam, a spot on the floor and three fronts of light to the
// right. The light is over soon after 1, while the sheet clears between 0.85 and 1.15. The moth
// starts at 0.7, still in the dark, and is left alone on the stage when the rest is gone.
void Coco(Effect& e, Color color) {
    e.act("Start", 1.8);
    e.lands(0.05);
    // Light is bright where it is dark.
    e.move(stage::sheet(e, stage::lightsDown), "a", {{0, 0}, {0.08, 0.66}, {0.85, 0.66}, {1.15, 0}});
    const int floor = e.flat(ellipse({0, 0}, 300, 34), color.faded(0.45), {120, 6});
    e.move(floor, "x", {{0, 0}, {0.85, 760}});
    stage::show(e, floor, 0, 0.95);
    // {24, -96} is the lamp. The flash further down is put at the same point, and the two must be
    // moved together.
    const int sweep = stage::beam(e, {24, -96}, 1000, 26, 330, color);
    e.move(sweep, "turn", {{0, -34}, {0.6, 6}, {0.9, 2}});
    stage::show(e, sweep, 0, 1);
    // Counting down makes the leading front last, so that it lies over the two that follow 0.08
    // and 0.16 behind it.
    for (int i = 2; i >= 0; --i) {
        const double begin = 0.08 * i;
        const int front = e.crescent(330, color, {40, -285});
        e.move(front, "x", {{begin, 0}, {0.85 + begin, 900}});
        e.move(front, "sy", {{begin, 0.3}, {begin + 0.14, 1.1}, {begin + 0.24, 1}});
        // Each later front is paler by 0.3. The first is at full strength at once, the others come
        // up from 0, to 0.7 at 0.09 and to 0.4 at 0.17. They go out in the same order, at 0.9,
        // 0.98 and 1.06.
        e.move(front, "a", {{0, i ? 0.0 : 1.0}, {begin + 0.01, 1 - 0.3 * i}, {0.75, 1 - 0.3 * i}, {0.9 + begin, 0}});
    }
    const int flash = e.paper(star({0, 0}, 12, 190, 96, 4), mix(color, bone, 0.6), {24, -96});
    e.size(flash, {{0, 0.3}, {0.07, 1.15}, {0.16, 0.9}, {0.3, 0.05}});
    stage::show(e, flash, 0, 0.3);
    // Somebody always takes it for the moon.
    e.heard(0.7, "Coco_ult_late");
    const int moth = e.pin({60, -190});
    for (const double side : {-1.0, 1.0}) {
        const int wing =
            e.paper(path("M0 4 Q-10 -40 -44 -36 Q-52 -6 -26 4 Q-44 14 -28 30 Q-8 28 0 8 Z").scaled(side, 1, {0, 0}),
                    parchment, {}, 0, moth);
        // Both wings are drawn outwards from the body at x 0, so narrowing them to 0.3 folds them
        // towards it. Equal keys for both make them beat together, once in 0.2.
        e.move(wing, "sx",
               {{0.7, 1},
                {0.8, 0.3},
                {0.9, 1},
                {1, 0.3},
                {1.1, 1},
                {1.2, 0.3},
                {1.3, 1},
                {1.4, 0.3},
                {1.5, 1},
                {1.6, 0.3},
                {1.7, 1}});
    }
    e.paper(ellipse({0, 4}, 7, 22), leather, {}, 0, moth);
    e.move(moth, "x", {{0.7, 0}, {1.75, 620}});
    e.move(moth, "y", {{0.7, 0}, {0.9, 40}, {1.1, -20}, {1.35, 50}, {1.55, 0}, {1.75, 40}});
    stage::show(e, moth, 0.7, 1.78);
}

// When the lamp burns cold, the moth is the first to know. All else is dark then, so that this stands among the
// fighters, further back than any of them.
void CocoCold(Effect& e, Color color) {
    constexpr double freezes = 0.6, end = 1.9;
    e.act("Start", end);
    // The lamp is at 54 here and at -96 in Coco, 150 lower, and the crystals have their feet at
    // 150 to 170. Points can't be copied from one effect to the other without that shift. The turn
    // has the same angles as there.
    const int sweep = stage::beam(e, {24, 54}, 1000, 26, 330, color);
    e.move(sweep, "turn", {{0, -34}, {freezes, 6}, {0.9, 2}});
    stage::show(e, sweep, 0, 1.3);
    for (int i = 0; i < 9; ++i) {
        // The crystals spring up from left to right, from 0.12 to 0.56, so the last has begun
        // before the moth freezes at 0.6. Their heights go round 120, 154, 188 and 222.
        const double begin = 0.12 + 0.055 * i, high = 120 + 34.0 * ((i * 5) % 4);
        const int crystal =
            e.paper(polygon({{-30, 0}, {-36, -high * 0.6}, {4, -high}, {34, -high * 0.7}, {28, 0}}, 2),
                    i % 2 ? color : mix(color, bone, 0.5), {110 + 92.0 * i, 150 + 10.0 * (i % 3)}, 9.0 * (i % 3 - 1));
        e.move(crystal, "sy", {{begin, 0.02}, {begin + 0.12, 1.2}, {begin + 0.22, 1}, {1.6, 1}, {end, 0.02}});
        stage::show(e, crystal, begin, end);
    }
    // Moth and cube share this joint. It flutters about 230 above its resting place until freezes,
    // then drops to 0 by 0.9 and bounces once to 30.
    const int ice = e.pin({230, 116});
    e.move(ice, "y", {{0, 240}, {freezes, 230}, {0.9, 0}, {0.98, 30}, {1.06, 0}});
    e.move(ice, "turn", {{0, -8}, {0.2, 8}, {0.4, -8}, {freezes, 0}, {0.9, 30}, {1.06, 0}});
    stage::show(e, ice, 0, end);
    e.paper(path("M0 4 Q-10 -40 -44 -36 Q-52 -6 -26 4 Q-44 14 -28 30 Q-8 28 0 8 Z").doubled(0), parchment, {}, 0, ice);
    e.paper(ellipse({0, 4}, 7, 22), leather, {}, 0, ice);
    const int cube = e.drawn(
        {-66, -60, 132, 112},
        [color](Canvas& c) {
            c.fill(roundRect(-60, -54, 120, 100, 12), mix(color, bone, 0.4).faded(0.6));
            c.stroke(roundRect(-60, -54, 120, 100, 12), ink, c.line);
            c.stroke(path("M-44 -14 L-16 -42"), bone, 9);
        },
        {}, 0, ice);
    // The moth is seen from the start, the cube from freezes on, the moment at which the
    // fluttering ends and the fall begins.
    stage::show(e, cube, freezes, end);
}

}  // namespace ultimates
