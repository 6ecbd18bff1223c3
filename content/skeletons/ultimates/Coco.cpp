// The beam of a lighthouse sweeps over the stage, and pushes a wave of light before it.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Coco(Effect& e, Color color) {
    e.act("Start", 1.8);
    const int floor = e.flat(ellipse({0, 0}, 300, 34), color.faded(0.45), {120, 6});
    e.move(floor, "x", {{0, 0}, {0.85, 760}});
    stage::show(e, floor, 0, 0.95);
    const int sweep = stage::beam(e, {24, -96}, 1000, 26, 330, color);
    e.move(sweep, "turn", {{0, -34}, {0.6, 6}, {0.9, 2}});
    stage::show(e, sweep, 0, 1);
    for (int i = 2; i >= 0; --i) {
        const double begin = 0.08 * i;
        const int front = e.crescent(330, color, {40, -285});
        e.move(front, "x", {{begin, 0}, {0.85 + begin, 900}});
        e.move(front, "sy", {{begin, 0.3}, {begin + 0.14, 1.1}, {begin + 0.24, 1}});
        e.move(front, "a", {{0, i ? 0.0 : 1.0}, {begin + 0.01, 1 - 0.3 * i}, {0.75, 1 - 0.3 * i}, {0.9 + begin, 0}});
    }
    // Somebody always takes it for the moon.
    const int moth = e.pin({60, -190});
    for (const double side : {-1.0, 1.0}) {
        const int wing =
            e.paper(path("M0 4 Q-10 -40 -44 -36 Q-52 -6 -26 4 Q-44 14 -28 30 Q-8 28 0 8 Z").scaled(side, 1, {0, 0}),
                    parchment, {}, 0, moth);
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

}  // namespace ultimates
