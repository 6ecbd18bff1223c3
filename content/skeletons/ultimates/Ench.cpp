// A clock jumps with each stroke until both hands stand at the top. With the last one its cuckoo falls out.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Ench(Effect& e, Color color) {
    const std::vector<double> strokes{0, 0.4, 0.8, 1.2, 1.6, 2};
    constexpr double last = 2, end = 2.9, radius = 145;
    e.act("Start", end);
    e.heard(last, "Ench_ult_late");
    const int clock = e.pin({0, -165});
    stage::pop(e, clock, 0, end);
    const int jumping = e.pin({}, 0, clock);
    stage::shake(e, jumping, strokes, 18);
    e.drawn(
        {-150, -262, 300, 200},
        [color](Canvas& c) {
            Cutout()
                .add(rect(-62, -190, 124, 100), color)
                .add(polygon({{-100, -178}, {0, -256}, {100, -178}}, 3), ember)
                .draw(c);
            c.fill(path("M-26 -150 V-176 Q0 -204 26 -176 V-150 Z"), ink);
        },
        {0, 26}, 0, jumping);
    stage::dial(e, {}, radius, bone, color, jumping);
    Effect::Keys minute{{0, -360}}, hour{{0, -60}};
    for (std::size_t i = 1; i < strokes.size(); ++i) {
        const double left = last - strokes[i];
        for (auto* hand : {&minute, &hour}) hand->push_back({strokes[i] - 0.08, hand->back().second});
        minute.insert(minute.end(), {{strokes[i], -180 * left + 9}, {strokes[i] + 0.07, -180 * left}});
        hour.insert(hour.end(), {{strokes[i], -30 * left + 5}, {strokes[i] + 0.07, -30 * left}});
    }
    const int small = e.paper(polygon({{-11, 18}, {-8, -64}, {0, -82}, {8, -64}, {11, 18}}, 2), color, {}, 0, jumping);
    const int large = e.paper(polygon({{-8, 22}, {-5, -108}, {0, -122}, {5, -108}, {8, 22}}, 2), ink, {}, 0, jumping);
    e.move(small, "turn", hour);
    e.move(large, "turn", minute);
    e.paper(circle({0, 0}, 14), brass, {}, 0, jumping);
    const int cuckoo = e.pin({0, -134}, 0, clock);
    stage::show(e, cuckoo, last, end);
    e.move(cuckoo, "turn", {{last, -60}, {last + 0.2, 24}, {last + 0.35, -18}, {last + 0.5, 10}, {last + 0.65, 0}});
    const int spring = e.drawn(
        {-22, -6, 44, 160},
        [](Canvas& c) {
            Shape coil = path("M0 0 L16 10 L-16 28 L16 46 L-16 64 L16 82 L-16 100 L16 118 L0 134");
            c.stroke(coil, ink, 5 + c.line);
            c.stroke(coil, steel, 5);
        },
        {}, 0, cuckoo);
    e.move(spring, "sy", {{last, 0.2}, {last + 0.14, 1.5}, {last + 0.28, 0.8}, {last + 0.42, 1.15}, {last + 0.56, 1}});
    // Upside down.
    const int bird = e.drawn(
        {-54, -14, 108, 110},
        [](Canvas& c) {
            Cutout()
                .add(polygon({{-14, 66}, {14, 66}, {0, 92}}, 2), energyYellow)
                .add(ellipse({0, 34}, 38, 40), ember)
                .add(path("M-36 14 Q-64 36 -30 52 Z"), 0x8E2B2B)
                .add(path("M36 14 Q64 36 30 52 Z"), 0x8E2B2B)
                .draw(c);
            for (const double x : {-13.0, 13.0}) {
                c.fill(circle({x, 46}, 10), bone);
                c.fill(circle({x, 49}, 5), ink);
            }
        },
        {0, 126}, 0, cuckoo);
    e.move(bird, "y", {{last, 110}, {last + 0.14, -62}, {last + 0.28, 26}, {last + 0.42, -18}, {last + 0.56, 0}});
}

}  // namespace ultimates
