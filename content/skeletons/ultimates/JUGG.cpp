// Ribbons turn around him while he gathers; with the cut they fly off to both edges. The last one is a bow.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// He wears it, and it grows as long as he gathers.
void JUGGWhirl(Effect& e, Color color) {
    constexpr double full = 2.4, end = 4;
    e.act("Start", end);
    const int storm = stage::whirl(e, color, teal, 130, 340, 320, end);
    e.size(storm, {{0, 0.2}, {0.14, 0.55}, {0.22, 0.45}, {full, 1}});
}

void JUGG(Effect& e, Color color) {
    constexpr double end = 1.7;
    e.act("Start", end);
    for (int i = 0; i < 6; ++i) {
        const double side = i % 2 ? 1 : -1, high = -50.0 - 44 * (i / 2);
        const int ribbon =
            e.paper(path("M0 -12 Q110 -40 210 -10 Q300 16 420 -20 L404 2 L424 24 Q300 50 206 20 Q110 -8 0 14 Z")
                        .scaled(side, 1, {0, 0}),
                    i / 2 == 1 ? Color(teal) : color, {0, high});
        e.move(ribbon, "sx", {{0, 0.1}, {0.12, 1.3}, {0.22, 1.1}, {0.5, 1}});
        e.move(ribbon, "x", {{0.2, 0}, {0.75, side * 1000}});
        e.move(ribbon, "turn", {{0, -side * 4.0}, {0.4, side * 8.0}});
        stage::show(e, ribbon, 0, 0.8);
    }
    const int cut = e.flat(path("M-900 0 Q0 -26 900 0 Q0 26 -900 0 Z"), damageRed, {0, -84}, -5);
    e.move(cut, "sy", {{0, 0.1}, {0.1, 1.5}, {0.3, 0.7}, {0.6, 0.02}});
    stage::show(e, cut, 0, 0.62);
    const int bow = e.drawn({-126, -70, 252, 170},
                            [color](Canvas& c) {
                                Cutout()
                                    .add(path("M-4 0 Q-40 50 -70 84 L-46 78 L-34 94 Q-6 50 8 6 Z"), shade(color))
                                    .add(path("M4 0 Q40 50 70 84 L46 78 L34 94 Q6 50 -8 6 Z"), shade(color))
                                    .add(path("M0 0 Q-60 -84 -112 -50 Q-128 20 -100 34 Q-50 40 0 0 Z"), color)
                                    .add(path("M0 0 Q60 -84 112 -50 Q128 20 100 34 Q50 40 0 0 Z"), color)
                                    .add(roundRect(-22, -22, 44, 44, 12), light(color))
                                    .draw(c);
                            },
                            {0, -230});
    e.size(bow, {{0.5, 0.1}, {0.62, 1.2}, {0.72, 1}});
    e.move(bow, "y", {{0.7, 0}, {1.45, -130}});
    e.move(bow, "turn", {{0.7, 0}, {0.95, 14}, {1.2, -14}, {1.45, 0}});
    stage::show(e, bow, 0.5, end);
}

}  // namespace ultimates
