// Five golden strings over the whole stage are plucked, freeze in the middle of their swing, and droop at last.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Med(Effect& e, Color color) {
    constexpr double frozen = 0.3, droops = 1.45, end = 2;
    e.act("Start", end);
    for (int i = 0; i < 5; ++i) {
        const double y = -100 - 45.0 * i, begin = 0.03 * i;
        const auto string = [&](double bulge) {
            Shape band;
            band.moveTo({-1000, -3});
            for (int k = 0; k < 4; ++k)
                band.curveTo({-840 + 500.0 * k, -bulge}, {-660 + 500.0 * k, -bulge}, {-500 + 500.0 * k, -3});
            for (int k = 3; k >= 0; --k)
                band.curveTo({-660 + 500.0 * k, bulge}, {-840 + 500.0 * k, bulge}, {-1000 + 500.0 * k, 3});
            return band.close();
        };
        const int swing = e.flat(string(24), color.faded(0.6), {0, y});
        e.move(swing, "sy",
               {{begin, 0.1},
                {begin + 0.06, 1.6},
                {begin + 0.14, -1.3},
                {frozen - 0.03, 1.2},
                {frozen, 1},
                {droops, 1},
                {droops + 0.1, 0.1}});
        stage::show(e, swing, begin, droops + 0.12);
        const int wire = e.paper(rect(-1000, -4, 2000, 8), color, {0, y});
        e.move(wire, "turn", {{droops + 0.05 * i, 0}, {droops + 0.05 * i + 0.3, i % 2 ? 14 : -14}});
        e.move(wire, "y", {{droops + 0.05 * i, 0}, {end, -560}});
        stage::show(e, wire, 0, end);
    }
    const int note = e.pin({10, -130});
    stage::pop(e, note, 0.04, droops + 0.3);
    e.drawn(
        {-100, -250, 220, 300},
        [color](Canvas& c) {
            const Shape head = ellipse({0, 0}, 78, 52).turned(-18, {0, 0});
            Cutout().add(rect(58, -240, 18, 226), color).add(head, color).draw(c);
            const Shape hole = ellipse({0, 0}, 46, 24).turned(-34, {0, 0});
            c.stroke(hole, ink, 8);
            c.fill(hole, 0xBFE6F2);
        },
        {}, 0, note);
}

}  // namespace ultimates
