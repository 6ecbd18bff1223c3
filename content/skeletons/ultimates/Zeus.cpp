// The curtain falls behind everybody, trembles under the thunder, lights up twice and is pulled up again.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Zeus(Effect& e, Color color) {
    constexpr double end = 1.9;
    e.act("Start", end);
    e.lands(0.14);
    const int hanging = e.pin({0, -stage::flies});
    stage::lower(e, hanging, 0, end);
    // A second pin within the first: the outer one carries the curtain down and up, the inner one
    // shakes it sideways, and neither has to know the other's times.
    const int trembling = e.pin({}, 0, hanging);
    e.move(trembling, "x",
           {{0.14, 0},
            {0.2, 14},
            {0.28, -12},
            {0.36, 9},
            {0.44, -7},
            {0.55, 0},
            {0.75, 0},
            {0.8, 8},
            {0.88, -6},
            {0.96, 0}});
    stage::curtain(e, 2000, stage::flies - 26, color, gold, trembling);
    // The first flash peaks at 0.14, when the effect lands and the trembling begins; the second at
    // 0.76, as it trembles again.
    e.move(stage::sheet(e, 0xFFF1B0), "a", {{0.1, 0}, {0.14, 0.75}, {0.3, 0}, {0.72, 0}, {0.76, 0.55}, {0.95, 0}});
    // Somebody looks whether it is over.
    const int feet = e.drawn({-60, -50, 130, 56},
                             [](Canvas& c) {
                                 for (const double x : {-30.0, 26.0})
                                     Cutout()
                                         .add(rect(x - 9, -46, 18, 30), damageRed)
                                         .add(path("M-15 0 V-22 H10 Q36 -18 36 0 Z").moved(x, 0), walnut)
                                         .draw(c);
                             },
                             {-190, 0});
    // The feet are 46 high, so at 46 they are wholly below the line they stand on. They are down
    // again by 1.4, just before they stop being shown.
    e.move(feet, "y", {{0.5, 46}, {0.6, 0}, {1.3, 0}, {1.4, 46}});
    e.move(feet, "x", {{0.75, 0}, {0.8, 16}, {0.9, -20}, {1, 0}});
    stage::show(e, feet, 0.5, 1.42);
}

}  // namespace ultimates
