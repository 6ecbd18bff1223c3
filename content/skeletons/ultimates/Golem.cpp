// Half a roof is tipped out: its slates slide off in one sheet, and the weathercock comes last.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Golem(Effect& e, Color color) {
    constexpr double slides = 0.16, lands = 0.42, end = 1.9;
    e.act("Start", end);
    const int roof = stage::tipOut(e, {0, -350}, 300, {0.16, 1}, end);
    e.drawn(
        {-216, -14, 432, 150},
        [](Canvas& c) {
            Cutout beams;
            beams.add(rect(-206, 0, 412, 20), wood).add(rect(-206, 104, 412, 20), wood);
            for (int i = 0; i < 7; ++i) beams.add(rect(-198 + 64.0 * i, -6, 18, 134), leather);
            beams.draw(c);
        },
        {}, 0, roof);
    const int sheet =
        e.drawn({-216, -80, 432, 150},
                [color](Canvas& c) {
                    Cutout slates;
                    for (int row = 3; row >= 0; --row) {
                        for (int i = 0; i < 8; ++i) {
                            const double x = -208 + 52.0 * i;
                            slates.add(path("M0 0 H52 V30 Q48 46 26 46 Q4 46 0 30 Z").moved(x, -74 + 30.0 * row),
                                       (i + row) % 3 ? color : (i % 2 ? light(color) : shade(color)));
                        }
                    }
                    slates.draw(c);
                },
                {0, -286});
    e.move(sheet, "y",
           {{0, stage::flies}, {0.14, -12}, {slides, 0}, {lands, -262}, {lands + 0.08, -248}, {lands + 0.16, -262}});
    e.move(sheet, "turn", {{slides, 0}, {lands - 0.1, 16}, {lands, 0}});
    e.move(sheet, "sy",
           {{lands - 0.04, 1}, {lands + 0.04, 0.55}, {lands + 0.14, 0.72}, {1.4, 0.72}, {end - 0.1, 0.02}});
    stage::show(e, sheet, 0, end - 0.05);
    stage::dust(e, {0, 6}, lands, 620);
    const int cock = e.pin({120, -16});
    e.move(cock, "y", {{0.8, 520}, {1.02, 0}});
    e.heard(1.02, "Golem_ult_late");
    e.move(cock, "turn", {{1.02, 0}, {1.08, 13}, {1.16, -10}, {1.24, 7}, {1.34, -4}, {1.44, 0}});
    stage::show(e, cock, 0.8, end);
    const int vane = e.drawn(
        {-70, -150, 140, 156},
        [](Canvas& c) {
            Cutout()
                .add(rect(-4, -70, 8, 74), iron)
                .add(path("M-60 -130 Q-30 -132 -20 -104 Q0 -96 16 -118 Q18 -144 40 -140 L62 -128 L46 -118 Q44 -76 6 "
                          "-70 Q-40 -66 -46 -96 Q-66 -100 -60 -130 Z"),
                     gold)
                .add(path("M24 -138 Q24 -152 34 -146 Q42 -154 46 -140 Z"), damageRed)
                .draw(c);
            c.fill(circle({40, -128}, 4), ink);
        },
        {}, 0, cock);
    e.move(vane, "sx", {{1.02, 1}, {1.14, -1}, {1.28, 1}, {1.46, -1}, {1.7, 1}});
}

}  // namespace ultimates
