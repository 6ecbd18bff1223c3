// A pipette lets one drop fall, after a moment that is too long; then a tiny second one.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void NEC(Effect& e, Color color) {
    constexpr double falls = 0.3, hits = falls + 0.1, end = 1.9;
    e.act("Start", end);
    e.lands(hits);
    const int splash = e.paper(
        path("M-150 20 Q-190 0 -150 -20 Q-196 -50 -160 -72 Q-126 -84 -112 -48 Q-104 -110 -74 -164 Q-42 -180 -44 -130 "
             "Q-30 -96 -6 -104 Q4 -206 36 -222 Q66 -210 50 -150 Q52 -100 86 -110 Q118 -160 140 -140 Q152 -112 122 -70 "
             "Q170 -70 "
             "168 -40 Q150 -14 150 -10 Q190 6 150 22 Q0 46 -150 20 Z"),
        color);
    // Width and height go against each other: the splash shoots up, then spreads to 1.2 while its
    // height sinks to 0.05 at 1.8, and a flat puddle is left.
    e.move(splash, "sx", {{hits, 0.3}, {hits + 0.1, 1.2}, {hits + 0.2, 1}, {1.1, 1.06}, {end, 1.2}});
    e.move(splash, "sy", {{hits, 0.2}, {hits + 0.1, 1.25}, {hits + 0.22, 0.95}, {0.8, 0.8}, {end - 0.1, 0.05}});
    stage::show(e, splash, hits, end);
    for (int i = 0; i < 8; ++i) {
        // Even bits fly to the left, odd ones to the right, and each flies 26 farther than the one
        // before: the last goes 242 from its start at 50 and ends at x = 292.
        const double side = i % 2 ? 1 : -1, far = 60 + 26.0 * i;
        const int bit = e.paper(circle({0, 0}, 17 - 4.0 * (i % 3)), i % 3 ? color : light(color), {side * 50, -90});
        e.move(bit, "x", {{hits, 0}, {hits + 0.5, side * far}});
        // Upwards is positive here. A bit starts 90 above the floor, so -80 leaves it 10 above. It
        // is hidden 0.02 after that.
        e.move(bit, "y", {{hits, 0}, {hits + 0.2, 110 + 22.0 * (i % 3)}, {hits + 0.5, -80}});
        stage::show(e, bit, hits, hits + 0.52);
    }
    const int pipette = e.pin({0, -262});
    // The pipette waits until 1.35, just after the second drop has landed at 1.32.
    e.move(pipette, "y", {{0, 60}, {0.08, 0}, {1.35, 0}, {1.45, -14}, {end, stage::flies}});
    const int rubber =
        e.paper(path("M-30 0 Q-44 -60 -26 -96 Q0 -122 26 -96 Q44 -60 30 0 Z"), 0xB8473C, {0, -110}, 0, pipette);
    // The rubber is squeezed while the first drop grows and springs back once it has let go at
    // 0.3. The short second squeeze at 1.12 belongs to the drop that falls at 1.15. These times
    // are not derived from the calls of fall below and must be kept in step by hand.
    e.move(rubber, "sx",
           {{0, 1}, {0.08, 0.55}, {falls, 0.6}, {falls + 0.12, 1.1}, {0.6, 1}, {1.05, 1}, {1.12, 0.7}, {1.2, 1}});
    e.drawn(
        {-46, -124, 92, 190},
        [color](Canvas& c) {
            const Shape glass = path("M-24 -108 H24 V10 Q22 26 9 38 V60 H-9 V38 Q-22 26 -24 10 Z");
            Cutout().add(glass, 0xDDF0F4).add(roundRect(-38, -122, 76, 22, 8), brass).draw(c);
            // The liquid has the outline of the glass, drawn in by a few units, so that a wall of
            // glass remains all around.
            c.fill(path("M-18 -50 H18 V8 Q16 22 5 34 V56 H-5 V34 Q-16 22 -18 8 Z"), color);
            c.fill(rect(-14, -92, 6, 90), bone);
        },
        {}, 0, pipette);
    // The tip lies close to the origin, so a drop that is scaled swells downwards out of the
    // pipette. The glass ends at -262 + 60 = -202 and the drop hangs at -206, a little inside it.
    const Shape drop = path("M0 -8 Q10 26 44 58 Q66 92 44 116 Q0 146 -44 116 Q-66 92 -44 58 Q-10 26 0 -8 Z");
    // A drop grows from begin until shortly before lets, stretches, and then falls by 130 until it
    // lands. The times must rise in this order, with begin more than 0.06 before lets. The sound
    // comes with every landing, so it is heard twice.
    const auto fall = [&](double size, double begin, double lets, double until) {
        const int joint = e.paper(drop.scaled(size, {0, 0}), color, {0, -206});
        e.move(joint, "sx", {{begin, 0.1}, {lets - 0.06, 1}, {lets, 0.94}, {until, 0.75}});
        e.move(joint, "sy", {{begin, 0.1}, {lets - 0.06, 1}, {lets, 1.1}, {until, 1.3}});
        e.move(joint, "y", {{lets, 0}, {until, -130}});
        stage::show(e, joint, begin, until + 0.02);
        e.heard(until, "NEC_ult_late");
    };
    // The large drop lands at hits, where the splash begins. The small one needs 0.17 instead of
    // 0.1 for the same way and gets no splash.
    fall(1, 0, falls, hits);
    fall(0.26, 0.95, 1.15, 1.32);
}

}  // namespace ultimates
