// One cut like a red ribbon through the whole stage; then he is gone with somebody's purse.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Raider(Effect& e, Color color) {
    constexpr double end = 1.6;
    e.act("Start", end);
    // Each half is drawn from x 0 outwards, and a side of -1 mirrors it. Growing sx from 0.02
    // therefore shoots both halves out from the middle.
    for (const double side : {-1.0, 1.0}) {
        // Cut where he stands; both ends fall.
        const int ribbon =
            e.paper(path("M0 -15 Q160 -40 300 -12 Q420 14 640 -22 L622 0 L640 24 Q420 46 300 20 Q160 -6 0 17 L14 0 Z")
                        .scaled(side, 1, {0, 0}),
                    side > 0 ? color : shade(color), {0, -76});
        e.move(ribbon, "sx", {{0, 0.02}, {0.12, 1.08}, {0.2, 1}, {1, 0.9}, {end, 0.8}});
        e.move(ribbon, "x", {{0.2, 0}, {0.32, side * 26}, {end, side * 60}});
        // Until 0.3 both halves keep the same -9, so they read as one straight, slanting cut. At
        // 0.7 the right one has 0 and the left one -18, and only then do they look like two
        // pieces.
        e.move(ribbon, "turn", {{0, -9}, {0.3, -9}, {0.7, side * 9 - 9}, {1.1, side * 3}, {end, 0}});
        // From a height of -76 a fall of 84 ends just below the floor line.
        e.move(ribbon, "y", {{0.3, 0}, {0.6, -20}, {1.05, -84}});
        stage::show(e, ribbon, 0, end);
    }
    const int purse = e.pin({20, -60});
    e.move(purse, "x", {{0.1, 0}, {0.5, 120}, {1, 190}});
    // It is flung up by 200, drops to 44 below its start, and bounces once to -10.
    e.move(purse, "y", {{0.1, 0}, {0.35, 200}, {0.75, -44}, {0.85, -10}, {0.95, -44}});
    // A full 360 by the second landing leaves the purse upright.
    e.move(purse, "turn", {{0.1, 0}, {0.75, 330}, {0.95, 360}});
    stage::show(e, purse, 0.1, end);
    e.drawn(
        {-44, -66, 88, 100},
        [](Canvas& c) {
            Cutout()
                .add(path("M-14 -34 Q-36 -52 -22 -58 L0 -50 L22 -58 Q36 -52 14 -34 Z"), leather)
                .add(path("M-14 -34 H14 Q46 0 34 26 Q0 38 -34 26 Q-46 0 -14 -34 Z"), leather)
                .add(rect(-18, -38, 36, 9), gold)
                .draw(c);
        },
        {}, 0, purse);
}

}  // namespace ultimates
