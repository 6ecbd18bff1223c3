// A ram's head of bronze swings down on chains. A crack runs to both edges, and the floorboards stand up.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// Swings a bronze head into the floor at x = 120, where the crack, the boards and the dust are
// centred too. They take their start from hits, so moving the blow in time takes them along, but
// the 120 is written out at each of them. The crack and boards are made first and lie behind the
// head.
void CW(Effect& e, Color color) {
    constexpr double hits = 0.1, end = 1.9;
    e.act("Start", end);
    const int crack =
        e.paper(polygon({{-700, -4}, {-520, 12}, {-430, -12}, {-290, 16}, {-180, -14}, {-60, 20}, {40, -16}, {150, 18},
                         {290, -12}, {400, 14},  {520, -10},  {700, 4},   {520, 4},    {410, 30}, {290, 4},  {150, 38},
                         {40, 4},    {-60, 42},  {-180, 4},   {-290, 34}, {-430, 4},   {-520, 24}}),
                ink, {120, 4});
    // The crack runs out sideways from its middle at full height, and later closes by losing its
    // height, not its length.
    e.move(crack, "sx", {{hits, 0.05}, {hits + 0.14, 1.04}, {hits + 0.2, 1}});
    e.move(crack, "sy", {{hits, 1}, {1.4, 1}, {1.65, 0.02}});
    stage::show(e, crack, hits, 1.68);
    for (int i = 0; i < 8; ++i) {
        // i / 2 is whole-number division, so the boards come in pairs, one on each side. The pairs
        // stand 130, 192, 254 and 316 away and rise at 0.1, 0.135, 0.17 and 0.205, as if the crack
        // lifted them in passing.
        const double side = i % 2 ? 1 : -1, far = 130 + 62.0 * (i / 2), begin = hits + 0.035 * (i / 2);
        const int board = e.paper(rect(-17, -120, 34, 120), i % 3 ? wood : light(wood), {120 + side * far, 12});
        // The board is drawn from -120 to 0, with its foot at the joint. Scaling therefore raises
        // it out of the floor and leaves the foot where it is.
        e.move(board, "sy",
               {{begin, 0.05}, {begin + 0.1, 1.2}, {begin + 0.2, 0.95}, {1.1, 1}, {1.25, 1.06}, {1.45, 0.02}});
        e.move(board, "turn",
               {{begin, 0}, {begin + 0.1, side * 12}, {begin + 0.22, side * 5}, {1.1, side * 9}, {1.45, side * 50}});
        stage::show(e, board, begin, 1.48);
    }
    // The pivot lies flies + 40 above the floor, and the head is hung the same distance below it.
    // The two cancel out, so that with turn at 0 the chin is at height 0. Change one and the blow
    // misses the floor.
    const int swing = e.pin({120, -stage::flies - 40});
    // Falls from 44 to 0 at hits, then swings on by 9 and by 4 and hangs still from 0.7, before
    // the lift begins at 1.3.
    e.move(swing, "turn", {{0, 44}, {hits, 0}, {hits + 0.14, 9}, {hits + 0.28, 0}, {hits + 0.42, 4}, {0.7, 0}});
    e.move(swing, "y", {{1.3, 0}, {1.4, -12}, {end, stage::flies}});
    for (const double x : {-74.0, 74.0}) {
        e.drawn(
            {-12, 0, 24, 330},
            [](Canvas& c) {
                for (int i = 0; i < 12; ++i) {
                    const Shape link = roundRect(-8, 28.0 * i, 16, 32, 8);
                    // The same outline twice: a wider one in ink, then steel on top, which leaves
                    // a dark edge on both sides of the metal. The links are 32 high but 28 apart,
                    // so they overlap by 4.
                    c.stroke(link, ink, 5 + c.line);
                    c.stroke(link, steel, 5);
                }
            },
            {x, 0}, 0, swing);
    }
    e.drawn(
        {-170, -310, 340, 316},
        [color](Canvas& c) {
            Cutout head;
            // The horns go in before the face, which then covers their roots. One outline does for
            // both, as side mirrors it.
            for (const double side : {-1.0, 1.0})
                head.add(path("M30 -262 Q150 -320 160 -196 Q158 -96 92 -110 Q54 -126 78 -166 Q98 -168 92 -146 Q120 "
                              "-150 116 -196 Q104 -244 30 -206 Z")
                             .scaled(side, 1, {0, 0}),
                         mix(color, walnut, 0.35));
            head.add(path("M-74 -250 Q0 -292 74 -250 Q84 -150 50 -60 Q44 0 0 0 Q-44 0 -50 -60 Q-84 -150 -74 -250 Z"),
                     color)
                .add(path("M-40 -62 Q0 -84 40 -62 Q38 -6 0 -6 Q-38 -6 -40 -62 Z"), light(color));
            head.draw(c);
            for (const double side : {-1.0, 1.0}) {
                c.fill(ellipse({side * 34, -166}, 13, 17), bone);
                c.fill(circle({side * 31, -160}, 7), ink);
                c.stroke(path("M12 -180 L56 -200").scaled(side, 1, {0, 0}), ink, 9);
                c.fill(ellipse({side * 14, -44}, 5, 8), ink);
            }
            c.stroke(path("M-18 -20 Q0 -12 18 -20"), ink, 5);
        },
        {0, stage::flies + 40}, 0, swing);
    stage::dust(e, {120, 4}, hits, 520);
}

}  // namespace ultimates
