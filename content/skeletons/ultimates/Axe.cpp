// Shears as long as the stage close around somebody. Who is badly wounded is cut out of the picture.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

// Ties the two effects to one moment: the blades of Axe meet here, and the cut and the scraps of
// AxeCut begin here. The match holds if both effects are started together.
constexpr double closed = 0.13;

// Place and tilt are shared as well, which is why the cut lies along the closed blades. Move the
// shears here and not in one of the effects.
int tiltedPin(Effect& e) { return e.pin({-150, -60}, -14); }

}  // namespace

void Axe(Effect& e, Color color) {
    e.act("Start", 1.25);
    e.lands(closed);
    const int tilted = tiltedPin(e);
    for (const double side : {1.0, -1.0}) {
        const int blade = e.pin({}, 0, tilted);
        // The snap sits in the last 0.05: the blades creep from 46 to 40 until 0.08, then fall to
        // 2 at 0.13 and spring back a little. The sign of side makes them turn against each other,
        // as it also mirrors the one outline they share.
        e.move(blade, "turn",
               {{0, 46 * side}, {closed - 0.05, 40 * side}, {closed, 2 * side}, {0.3, 6 * side}, {0.5, 3 * side}});
        e.drawn(
            {-190, -70, 600, 140},
            [=](Canvas& c) {
                Cutout half;
                half.add(path("M-20 -12 H40 Q200 -34 396 2 Q200 14 -20 14 Z").scaled(1, side, {0, 0}), steel)
                    .add(path("M60 0 Q220 -2 380 4 Q220 12 60 12 Z").scaled(1, side, {0, 0}), bone)
                    .add(limb({-90, -34 * side}, {10, 4 * side}, 22, 26), color)
                    .add(ring({-124, -36 * side}, 54, 32).scaled(1.1, 0.62, {-124, -36 * side}), color);
                half.draw(c);
            },
            {}, 0, blade);
    }
    // Made after both blades, so that the screw covers the point where they cross.
    e.paper(circle({0, 0}, 15), brass, {}, 0, tilted);
    stage::show(e, tilted, 0, 1.25);
}

void AxeCut(Effect& e, Color color) {
    e.act("Start", 1.6);
    const int cut = e.flat(path("M-900 0 L0 -5 L1200 0 L0 5 Z"), color, {}, 0, tiltedPin(e));
    stage::show(e, cut, closed, 0.7);
    e.move(cut, "sy", {{closed, 0.5}, {closed + 0.05, 5}, {0.4, 1}});
    for (int i = 0; i < 16; ++i) {
        // Half steps around 7.5 spread the sixteen scraps evenly from -195 to 195 with none in the
        // middle.
        const double side = i % 2 ? 1 : -1, far = (i - 7.5) * 26, begin = closed + 0.01 * (i % 5);
        const int scrap =
            e.paper(polygon({{-15, -8}, {12, -12}, {16, 7}, {-9, 12}}),
                    i % 3 ? (i % 3 == 1 ? Color(moss) : Color(parchment)) : color, {far, -70 - far * 0.25});
        // The scraps start on a slant, lifted by far * 0.25, and the last key takes that lift away
        // again. For i = 15, far is 195: it starts at -118.75, sinks by 108.75 and ends at -10.
        // Others end at -10, -16 or -22, so that they lie on the floor wherever they began.
        e.move(scrap, "y",
               {{begin, 0}, {begin + 0.18, 70 + 9.0 * (i % 4)}, {begin + 0.9, -60 - far * 0.25 + 6 * (i % 3)}});
        e.move(scrap, "x", {{begin, 0}, {begin + 0.9, side * 40}});
        e.move(scrap, "turn", {{begin, 0}, {begin + 0.9, side * 320}});
        stage::show(e, scrap, begin, 1.55);
    }
}

}  // namespace ultimates
