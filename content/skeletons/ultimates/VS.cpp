// Trapdoors flap up before somebody, and when they are down somebody else stands there. Whoever works them waves.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// Both sides come from one loop: side is -1 or 1 and mirrors places, turns and slides, so a change
// to one lid or hand changes the other too.
void VS(Effect& e, Color color) {
    // The closing hangs on shut: hole, lids, dust and sound take their times from it. The hands
    // have times of their own and must be gone before 1.2.
    constexpr double shut = 1.2, end = 1.55;
    e.act("Start", end);
    const int hole = e.paper(ellipse({0, 0}, 86, 24), ink, {0, 4});
    e.move(hole, "sx", {{0, 0.4}, {0.1, 1.1}, {shut, 1}, {shut + 0.1, 0.2}});
    stage::show(e, hole, 0, shut + 0.12);
    for (const double side : {-1.0, 1.0}) {
        const int hand = e.drawn({-40, -110, 80, 116},
                                 [side, color](Canvas& c) {
                                     Cutout glove;
                                     glove.add(limb({0, 0}, {0, -46}, 26, 24), shade(color));
                                     // The fingers fan out: their roots run from x -10 to 11,
                                     // their tips from -21 to 21.
                                     for (int i = 0; i < 4; ++i)
                                         glove.add(limb({-10 + 7.0 * i, -62}, {-21 + 14.0 * i, -94}, 12, 11), bone);
                                     glove.add(limb({10 * side, -56}, {29 * side, -70}, 12, 11), bone)
                                         .add(circle({0, -58}, 19), bone)
                                         .draw(c);
                                 },
                                 {side * 56, 8});
        e.move(hand, "sy", {{0.3, 0.02}, {0.42, 1.15}, {0.5, 1}, {1.05, 1}, {1.15, 0.02}});
        e.move(hand, "turn",
               {{0.45, 0},
                {0.55, 22 * side},
                {0.65, -18 * side},
                {0.75, 22 * side},
                {0.85, -18 * side},
                {0.95, 14 * side},
                {1.05, 0}});
        stage::show(e, hand, 0.3, 1.17);
        const int lid = e.drawn({-4, -196, 100, 200},
                                [color](Canvas& c) {
                                    Cutout boards;
                                    for (int i = 0; i < 3; ++i)
                                        boards.add(rect(30.0 * i, -190, 30, 190), i % 2 ? light(color) : color);
                                    boards.add(rect(0, -160, 90, 16), iron).add(rect(0, -44, 90, 16), iron).draw(c);
                                },
                                {side > 0 ? 0.0 : -90.0, 8});
        // Below zero the boards are mirrored across their hinge, so at -0.22 they lie open as a
        // short strip on the other side of it.
        e.move(lid, "sy",
               {{0, 0.05},
                {0.07, 1.08},
                {0.18, 1},
                {0.3, -0.22},
                {shut, -0.22},
                {shut + 0.08, 0.25},
                {shut + 0.14, 0.12}});
        // An open lid also slides outwards by 84: the right one then covers x 84 to 174 and the
        // left one -174 to -84, which leaves the hole between them free.
        e.move(lid, "x", {{0.18, 0}, {0.3, side * 84}, {shut, side * 84}, {shut + 0.1, 0}});
        stage::show(e, lid, 0, end);
    }
    stage::dust(e, {0, 6}, shut + 0.06, 260);
    e.heard(shut + 0.06, "VS_ult_late");
}

}  // namespace ultimates
