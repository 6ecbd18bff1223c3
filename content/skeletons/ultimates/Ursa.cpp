// A badger's paw breaks out of the floor, feels around for somebody and slips back.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// The paw is added before the hill, so the hill covers the place where it comes out. Both stretch
// from near the floor, which makes them grow out of it.
void Ursa(Effect& e, Color color) {
    constexpr double end = 2;
    e.act("Start", end);
    e.lands(0.08);
    e.heard(1.1, "Ursa_ult_late");
    const int paw = e.pin({0, 10});
    e.move(paw, "sy", {{0, 0.02}, {0.13, 1.15}, {0.22, 0.94}, {0.3, 1}, {1.3, 1}, {1.38, 1.06}, {1.58, 0.02}});
    // Feels twice to one side and twice to the other, easing back by 6 to 8 degrees in between. It
    // is upright again at 1.2, before it starts to sink.
    e.move(paw, "turn", {{0.3, 0}, {0.45, 26}, {0.55, 20}, {0.62, 28}, {0.8, -26}, {0.9, -20}, {0.98, -28}, {1.2, 0}});
    stage::show(e, paw, 0, 1.62);
    e.drawn(
        {-130, -330, 260, 345},
        [color](Canvas& c) {
            Cutout arm;
            // Claws go in first, then the toes, then the palm, each covering the root of the one
            // before. A claw starts 24 above the middle of its toe, whose half height is 36, so
            // its foot is hidden. The outer two toes sit 24 lower.
            for (int i = 0; i < 5; ++i) {
                const double x = -76 + 38.0 * i, top = i % 4 ? -250 : -226;
                arm.add(path("M-13 0 Q-16 -46 6 -74 Q20 -34 13 0 Z").moved(x, top), bone);
            }
            arm.add(path("M-54 10 Q-50 -80 -66 -130 H66 Q50 -80 54 10 Z"), color);
            for (int i = 0; i < 5; ++i)
                arm.add(ellipse({-76 + 38.0 * i, i % 4 ? -226.0 : -202.0}, 27, 36), mix(color, ink, 0.3));
            arm.add(path("M-92 -170 Q-100 -226 0 -228 Q100 -226 92 -170 Q80 -104 0 -104 Q-80 -104 -92 -170 Z"), color);
            arm.draw(c);
            c.fill(ellipse({0, -152}, 42, 28), rose);
            for (int i = 0; i < 4; ++i) c.fill(circle({-54 + 36.0 * i, i % 3 ? -200.0 : -188.0}, 13), rose);
        },
        {}, 0, paw);
    const int hill = e.drawn(
        {-190, -84, 380, 104},
        [](Canvas& c) {
            Cutout()
                .add(path("M-180 14 Q-150 -14 -120 -18 Q-96 -64 -52 -58 Q0 -92 46 -60 Q100 -66 120 -20 Q158 -16 180 14 "
                          "Z"),
                     0x7A4F33)
                .draw(c);
            for (int i = 0; i < 11; ++i) c.fill(ellipse({-130 + 26.0 * i, -8 - 13.0 * (i % 3)}, 10, 6), 0x5C3926);
        },
        {0, 4});
    // The earth heaves at 0.1 as the paw breaks through, and once more at 1.68, just after the paw
    // has gone at 1.58. Then it sinks too.
    e.move(hill, "sy", {{0, 0.5}, {0.1, 1.3}, {0.2, 0.9}, {0.3, 1}, {1.6, 1}, {1.68, 1.2}, {1.76, 1}, {end, 0.02}});
    e.move(hill, "sx", {{0, 0.5}, {0.1, 1}, {1.5, 1}, {1.6, 0.94}, {1.7, 1}});
    for (int i = 0; i < 8; ++i) {
        // Clods fly left and right by turns, and the further they go the lower they rise: the
        // first goes 90 far and 250 up, the last 286 far and 82 up. They start 40 above the floor
        // and drop 46, so they end just below its line.
        const double side = i % 2 ? 1 : -1, far = 90 + 28.0 * i;
        const int clod = e.paper(polygon({{-19, 6}, {-10, -16}, {13, -14}, {20, 6}, {2, 17}}, 4), 0x7A4F33, {0, -40});
        e.move(clod, "x", {{0.04, 0}, {0.6, side * far}});
        e.move(clod, "y", {{0.04, 0}, {0.25, 250 - 24.0 * i}, {0.6, -46}});
        e.move(clod, "turn", {{0.04, 0}, {0.6, side * 260}});
        stage::show(e, clod, 0.02, 0.9);
    }
}

}  // namespace ultimates
