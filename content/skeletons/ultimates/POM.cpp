// A fox's tail wipes over the stage, and every track is gone. One paw print comes back.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void POM(Effect& e, Color color) {
    constexpr double wiped = 0.6, end = 1.6;
    e.act("Start", end);
    const Shape print = ellipse({0, 4}, 17, 13)
                            .add(ellipse({-18, -12}, 6, 8))
                            .add(ellipse({-6, -19}, 6, 8))
                            .add(ellipse({8, -19}, 6, 8))
                            .add(ellipse({20, -11}, 6, 8));
    const double right = 460, left = -460;
    for (int i = 0; i < 9; ++i) {
        // The time at which the tail passes this print, taken as an even sweep from right to left:
        // about 0.04 for x = 400 and 0.56 for x = -400. The 0.1 added below keeps the print until
        // the tail is over it, since the tail only starts its sweep at 0.06.
        const double x = 400 - 100.0 * i, gone = wiped * (right - x) / (right - left);
        // Odd prints lie 26 lower than even ones, which makes the two lines of a walk.
        const int paw = e.flat(print, 0x5C3926, {x, i % 2 ? 18.0 : -8.0}, -80);
        stage::show(e, paw, 0, gone + 0.1);
    }
    const int shine = e.flat(path("M-470 0 Q0 -34 470 0 Q0 34 -470 0 Z"), bone.faded(0.7), {0, 8});
    // Width and place change together, so that the right end stays near 470 while the left end
    // runs along with the tail. At the start the shine is about 9 wide to each side of 460, at 0.6
    // it is 470 wide to each side of 0. Different times for the two would tear it off the right
    // edge.
    e.move(shine, "sx", {{0, 0.02}, {wiped, 1}, {1.2, 1}});
    e.move(shine, "x", {{0, right}, {wiped, 0}});
    e.move(shine, "a", {{0, 1}, {0.8, 1}, {1.2, 0}});
    const int tail = e.pin({0, 60});
    // A quick entry, one even sweep until wiped and a quick exit. The turn goes from 44 to -50
    // degrees meanwhile, so that the tip swings over to the other side.
    e.move(tail, "x", {{0, right + 300}, {0.06, right}, {wiped, left}, {wiped + 0.12, left - 500}});
    e.move(tail, "turn", {{0, 44}, {0.2, 30}, {0.45, -20}, {wiped, -50}});
    stage::show(e, tail, 0, wiped + 0.2);
    e.drawn(
        {-156, -534, 324, 540},
        [color](Canvas& c) {
            // The tip comes second and follows the outline of the tail at the top, while its lower
            // edge is cut in zigzags. A change to the upper outline has to be made in both paths.
            Cutout()
                .add(path("M-14 0 Q-56 -50 -78 -116 Q-100 -128 -122 -132 Q-104 -152 -108 -214 Q-128 -232 -150 -240 "
                          "Q-124 -258 -116 -310 Q-100 -370 -52 -420 Q4 -480 84 -528 Q84 -440 118 -372 Q148 -300 126 "
                          "-216 Q140 -206 160 -204 Q132 -180 108 -140 Q62 -56 14 0 Z"),
                     color)
                .add(path("M-98 -366 Q-76 -396 -52 -420 Q4 -480 84 -528 Q84 -440 122 -362 L86 -390 L60 -334 L18 -386 "
                          "L-14 -330 L-50 -384 Z"),
                     bone)
                .draw(c);
            c.fill(path("M-10 -30 Q-92 -150 -88 -290 Q-46 -160 -10 -30 Z"), light(color));
        },
        {}, 0, tail);
    const int late = e.flat(print, 0x5C3926, {40, 8}, -80);
    // It is pressed on at 1.1, long after the tail has left at 0.72, and ends up at one and a half
    // times the size of the old prints.
    e.size(late, {{1.1, 0.3}, {1.16, 1.8}, {1.22, 1.5}});
    stage::show(e, late, 1.1, end);
}

}  // namespace ultimates
