// The lines of a written sheet are drunk, one after the other. The last one does not agree with him.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Pugna(Effect& e, Color color) {
    constexpr double back = 1.2, end = 2;
    e.act("Start", end);
    e.heard(back, "Pugna_ult_late");
    const int hanging = e.pin({0, -325});
    stage::lower(e, hanging, 0, end);
    for (const double side : {-1.0, 1.0}) stage::rope(e, hanging, side * 130, 0);
    // The sheet unrolls from its upper edge, which lies at y = 0 of this joint. The joint is
    // separate so that rod and ropes keep their size.
    const int sheet = e.pin({}, 0, hanging);
    e.move(sheet, "sy", {{0, 0.04}, {0.14, 1.1}, {0.2, 0.96}, {0.27, 1}, {1.5, 1}, {1.56, 1.06}, {1.7, 0.03}});
    e.drawn(
        {-140, -10, 280, 350},
        [](Canvas& c) { Cutout().add(path("M-124 0 H124 V318 Q60 336 0 318 Q-60 300 -124 318 Z"), bone).draw(c); }, {},
        0, sheet);
    const Shape writing = path(
        "M-92 2 Q-84 -16 -76 0 Q-70 12 -62 -8 Q-54 -18 -48 0 Q-40 14 -32 -2 Q-26 -22 -18 0 Q-10 12 -2 -6 Q6 -16 14 0 "
        "Q22 14 30 -4 Q38 -20 44 0 Q52 12 60 -6 Q68 -14 76 0 Q84 8 92 -2");
    for (int i = 0; i < 9; ++i) {
        // The lines leave 0.085 apart. The last begins at 0.22 + 0.085 * 8 = 0.9 and is gone at
        // 1.2, which is back, the moment the blot returns. Another number of lines or another
        // delay must keep this sum.
        const double begin = 0.22 + 0.085 * i, gone = begin + 0.3;
        const Point at{0, -289.0 + 32 * i};
        // The stroke is 9 wide and reaches 4.5 over the path, so the box is grown by 6.
        const int line = e.drawn(
            writing.box().grown(6), [=](Canvas& c) { c.stroke(writing, color, 9); }, at);
        e.move(line, "x", {{begin, 0}, {gone, -270}});
        // Keys count y upwards and points count it downwards. So every line ends at at.y - (at.y +
        // 84) = -84, whatever its row: the first sinks by 205, the last rises by 51, and all meet
        // at x = -270.
        e.move(line, "y", {{begin, 0}, {gone, at.y + 84}});
        e.move(line, "sx", {{begin, 1}, {begin + 0.1, 1.35}, {gone, 0.5}});
        e.move(line, "sy", {{begin, 1}, {gone, 0.35}});
        stage::show(e, line, 0.1, gone + 0.04);
    }
    const int blot = e.paper(
        path("M-62 -8 Q-88 -40 -50 -48 Q-40 -86 -6 -62 Q26 -96 44 -54 Q86 -56 70 -18 Q98 14 58 28 Q52 70 16 52 Q-14 84 "
             "-34 46 Q-80 44 -62 -8 Z"),
        color, {0, -168});
    // The blot starts near the place where the lines went, at {-270, -68}, and hits the middle of
    // the sheet 0.16 later.
    e.move(blot, "x", {{back, -270}, {back + 0.16, 0}});
    e.move(blot, "y", {{back, -100}, {back + 0.16, 0}});
    // It stays small in flight and bursts to its full size just after it has hit. It is not bound
    // to the sheet, so it has to shrink by itself while the sheet rolls up.
    e.size(blot, {{back, 0.2}, {back + 0.14, 0.4}, {back + 0.19, 1.25}, {back + 0.25, 1}, {1.52, 1}, {1.66, 0.02}});
    stage::show(e, blot, back, 1.7);
    // The rod comes after the sheet and covers its upper edge.
    e.paper(roundRect(-156, -10, 312, 20, 9), wood, {}, 0, hanging);
}

}  // namespace ultimates
