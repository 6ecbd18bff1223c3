// A storm turns around him while he stands still. Somebody's umbrella goes with it, and then without it.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Razor(Effect& e, Color color) {
    constexpr double end = 2;
    e.act("Start", end);
    const int storm = stage::whirl(e, color, 0x5F93C8, 130, 540, 390, end);
    // A rising thing stays visible for 0.1 after its end, so 0.2 is taken off and the storm is
    // gone at 1.9, before the act is over.
    stage::rise(e, storm, 0, end - 0.2);
    const int umbrella = e.pin({0, -210});
    // It swings from one side to the other and back while it climbs, as if carried round. After
    // 1.45 the storm no longer holds it, and it drops from 150 above its place to 120 below.
    e.move(umbrella, "x", {{0.1, -300}, {0.4, 0}, {0.7, 290}, {0.95, 60}, {1.2, -230}, {1.4, 0}, {end, 30}});
    e.move(umbrella, "y", {{0.1, -60}, {0.7, 60}, {1.2, 130}, {1.45, 150}, {end, -120}});
    // By 1.5 it has made two whole turns, 720 degrees. The later keys only rock it around upright.
    e.move(umbrella, "turn", {{0.1, -40}, {0.7, 400}, {1.2, 690}, {1.5, 720}, {1.65, 732}, {1.8, 710}, {end, 724}});
    stage::show(e, umbrella, 0.1, end);
    e.drawn(
        {-104, -104, 208, 212},
        [](Canvas& c) {
            // The handle is not part of the cut-out, so it gets its edge by hand: a stroke in ink,
            // wider by one line on each side, and then the wood over it.
            c.stroke(path("M0 -60 V72 Q0 96 20 96 Q36 94 36 78"), ink, 7 + 2 * c.line);
            c.stroke(path("M0 -60 V72 Q0 96 20 96 Q36 94 36 78"), wood, 7);
            Cutout()
                .add(path("M-96 0 Q-88 -92 0 -96 Q-40 -60 -36 0 Q-66 -20 -96 0 Z"), damageRed)
                .add(path("M-36 0 Q-40 -60 0 -96 Q40 -60 36 0 Q0 -22 -36 0 Z"), bone)
                .add(path("M36 0 Q40 -60 0 -96 Q88 -92 96 0 Q66 -20 36 0 Z"), damageRed)
                .draw(c);
        },
        {}, 0, umbrella);
}

}  // namespace ultimates
