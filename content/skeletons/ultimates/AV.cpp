// A kite sails over with its shadow; the bomb that it let go ends in a star of paper.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// Stands at the edge until she calls it.
void AVKite(Effect& e, Color color) {
    constexpr double end = 1.7;
    e.act("Start", end);
    const int shadow = e.coarsely(0.3, [&] { return e.flat(ellipse({0, 0}, 130, 22), ink.faded(0.4)); });
    const int kite = e.pin({0, -300});
    // Shadow and kite get the same x keys, which keeps one under the other. The keys for y and
    // turn go to the kite alone, and so the shadow stays on the floor.
    for (const int joint : {shadow, kite}) e.move(joint, "x", {{0, -560}, {0.5, 0}, {end, 900}});
    e.move(kite, "y", {{0, 90}, {0.5, 0}, {0.9, 34}, {end, 150}});
    e.move(kite, "turn", {{0, 12}, {0.5, -10}, {0.9, 4}, {end, -16}});
    // The tail swings behind, and at its end hangs somebody's boot.
    for (int i = 4; i >= 0; --i) {
        // Counting down makes the far end first, and nearer pieces come to lie over it. With i = 4
        // this is the boot at {-438, 84}, with i = 0 the bow next to the kite at {-190, 20}.
        const Point at{-190 - 62.0 * i, 20 + 16.0 * i};
        const int bow = i < 4 ? e.paper(path("M0 -6 L-30 -26 V26 L0 6 L30 26 V-26 Z"),
                                        i % 2 ? Color(teal) : energyYellow, at, 0, kite)
                              : e.paper(path("M-16 -40 H14 V-4 Q46 0 46 22 H-16 Z"), leather, at, 0, kite);
        // Neighbours start on opposite sides, bow 0 at -20 and bow 1 at 20, and swap at every key.
        // That makes a wave of the tail, where equal signs would lift it like a stick.
        const double swing = i % 2 ? 20 : -20;
        e.move(bow, "y", {{0, swing}, {0.4, -swing}, {0.8, swing}, {1.2, -swing}, {end, swing}});
    }
    e.drawn(
        {-216, -136, 432, 272},
        [color](Canvas& c) {
            Cutout()
                .add(polygon({{-206, 10}, {40, -126}, {70, 0}}), color)
                .add(polygon({{-206, 10}, {70, 0}, {40, 126}}), shade(color))
                .add(polygon({{40, -126}, {206, -10}, {70, 0}}), bone)
                .add(polygon({{70, 0}, {206, -10}, {40, 126}}), parchment)
                .draw(c);
        },
        {}, 0, kite);
}

// Four stars around one centre open one after another, the largest first so that the smaller ones
// show in front of it. They are gone by 1.05, while the bow starts at 0.8 from the same point {0,
// -120} and so seems to come out of the collapsing star.
void AV(Effect& e, Color color) {
    constexpr double end = 1.5;
    e.act("Start", end);
    e.lands(0.04);
    constexpr struct {
        double size;
        std::uint32_t color;
    } layers[] = {{1, 0xD8402C}, {0.74, 0xF08A2C}, {0.48, 0xFFD84A}, {0.24, 0xFFF6E0}};
    for (int i = 0; const auto& [size, tone] : layers) {
        const double begin = 0.03 * i;
        const int burst = e.paper(star({0, 0}, 16, 185 * size, 118 * size, 3), i ? Color(tone) : color, {0, -120});
        // The first four keys shift with begin, the last two are shared, so the layers open in
        // turn but shrink together. The last layer begins at 0.09 and settles at 0.37, which still
        // leaves its keys in order before 0.7.
        e.size(burst,
               {{begin, 0.1}, {begin + 0.11, 1.2}, {begin + 0.2, 0.95}, {begin + 0.28, 1}, {0.7, 1.04}, {1, 0.02}});
        e.move(burst, "turn", {{0, 0}, {1, i % 2 ? 40 : -40}});
        stage::show(e, burst, begin, 1.05);
        ++i;
    }
    // What remains of it blows away.
    e.heard(0.8, "AV_ult_late");
    const int bow = e.paper(path("M0 -8 L-44 -34 V34 L0 8 L44 34 V-34 Z"), energyYellow, {0, -120});
    e.move(bow, "y", {{0.8, 0}, {1, 60}, {1.2, 10}, {end, -60}});
    e.move(bow, "x", {{0.8, 0}, {1, 30}, {1.2, -30}, {end, 20}});
    e.move(bow, "turn", {{0.8, 0}, {1, 40}, {1.2, -40}, {end, 20}});
    stage::show(e, bow, 0.8, end);
}

}  // namespace ultimates
