// A candle snuffer drops behind somebody, and it is dark. Then a thread of smoke, and the light comes back, flickering.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// Darkness, smoke and cone overlap in time: the sheet starts to flicker at 0.6 and is clear at
// 0.92, the smoke rises from lifts at 0.85, and the cone is given until 1.2. The sheet's keys are
// plain numbers, so a new value for lifts shifts the smoke, the cone and the late sound but leaves
// the flicker where it was.
void AM(Effect& e, Color color) {
    constexpr double lifts = 0.85, end = 1.8;
    e.act("Start", end);
    e.lands(0.14);
    e.heard(lifts, "AM_ult_late");
    e.move(stage::sheet(e, 0x120B14), "a",
           {{0, 0}, {0.06, 0.88}, {0.6, 0.88}, {0.64, 0.3}, {0.7, 0.8}, {0.76, 0.2}, {0.84, 0.55}, {0.92, 0}});
    const int smoke = e.flat(strand({{0, 0}, {-16, -60}, {14, -120}, {-14, -180}, {10, -250}, {-6, -320}}, 9, 20),
                             Color(0x6F6670).faded(0.85), {0, -40});
    e.move(smoke, "sy", {{lifts, 0.05}, {lifts + 0.4, 1}, {end, 1.2}});
    // Going from 1 through 0 to -1 mirrors the strand about its own origin, so that one fixed
    // outline seems to curl from side to side while sy draws it out.
    e.move(smoke, "sx", {{lifts, 1}, {lifts + 0.3, -1}, {lifts + 0.6, 1}, {end, -1}});
    stage::show(e, smoke, lifts, end);
    const int cone = e.pin({0, 10});
    stage::lower(e, cone, 0, lifts + 0.35);
    e.drawn(
        {-140, -360, 330, 366},
        [color](Canvas& c) {
            Cutout()
                .add(strand({{10, -312}, {60, -340}, {120, -300}, {180, -330}}, 18, 14), shade(color))
                .add(circle({0, -326}, 22), color)
                .add(path("M-126 -6 Q-60 -190 -24 -306 H24 Q60 -190 126 -6 Q60 10 0 10 Q-60 10 -126 -6 Z"), color)
                .add(path("M-132 -26 Q0 8 132 -26 L134 0 Q0 34 -134 0 Z"), light(color))
                .draw(c);
            c.fill(path("M-78 -60 Q-44 -170 -18 -280 L-8 -280 Q-26 -170 -50 -56 Z"), bone.faded(0.85));
        },
        {}, 0, cone);
}

}  // namespace ultimates
