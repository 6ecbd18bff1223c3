// A mask that laughs on one side and weeps on the other looks at the foes, then at us, and claps down on him.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// He wears it until he has changed.
void TB(Effect& e, Color color) {
    constexpr double claps = 1.45, end = 1.6;
    const int mask = e.pin({0, -225});
    e.drawn(
        {-160, -186, 320, 372},
        [color](Canvas& c) {
            const Shape face = path("M-144 -150 Q0 -200 144 -150 Q160 40 70 136 Q0 196 -70 136 Q-160 40 -144 -150 Z");
            Cutout().add(face, bone).draw(c);
            // The right half is painted over the finished face and clipped to its outline, so the
            // rectangle may be larger than the mask. The crack comes afterwards because it covers
            // the seam at x = 0.
            c.inside(face, [&] { c.fill(rect(0, -200, 200, 400), color); });
            c.stroke(path("M0 -172 L-8 -60 L8 -10 L0 166"), ink, 6);
            // Laughs and weeps.
            c.fill(path("M-104 40 Q-50 70 0 66 V116 Q-80 110 -104 40 Z"), ink);
            c.fill(path("M108 130 Q80 40 0 66 V116 Q70 82 108 130 Z"), ink);
            c.stroke(path("M-112 -104 Q-74 -138 -34 -110"), ink, 13);
            c.stroke(path("M112 -96 Q74 -112 34 -126"), ink, 13);
            c.fill(path("M76 -8 Q98 32 76 44 Q54 32 76 -8 Z"), 0x9FD4F2);
            // The inner ellipse is 8 smaller all round, which leaves an ink rim around each eye.
            for (const double x : {-72.0, 72.0}) {
                c.fill(ellipse({x, -44}, 42, 34), ink);
                c.fill(ellipse({x, -44}, 34, 26), x < 0 ? Color(energyYellow) : bone);
            }
        },
        {}, 0, mask);
    // The pupils are pieces of their own because they move while the rest of the face is still.
    // Hung on the mask, they follow its size and tilt.
    const int left = e.flat(circle({0, 0}, 13), ink, {-72, -44}, 0, mask);
    const int right = e.flat(circle({0, 0}, 13), ink, {72, -44}, 0, mask);
    e.act("Start", end);
    // After the clap the mask shrinks to 0.26 while it sinks by 160, from 225 to 65 above the
    // floor. Both tracks use the same moments from `claps`, so move them together.
    e.size(
        mask,
        {{0.1, 0.02}, {0.24, 0.8}, {0.32, 0.66}, {0.4, 0.7}, {claps - 0.1, 0.7}, {claps, 0.8}, {claps + 0.12, 0.26}});
    e.move(mask, "y", {{0.1, -130}, {0.3, 0}, {claps - 0.1, 0}, {claps, 24}, {claps + 0.12, -160}});
    e.move(mask, "turn", {{0.5, 0}, {0.65, 9}, {0.95, 9}, {1.08, -5}, {claps, 0}});
    // The eyes lead: they set off at 0.4, the mask turns after them from 0.5. The furthest look is
    // 18, and with the pupil's radius of 13 that makes 31, still inside the eye's half width of
    // 34.
    for (const int pupil : {left, right}) e.move(pupil, "x", {{0.4, -16}, {0.55, 18}, {0.95, 18}, {1.05, 0}});
}

// Two white gloves clap until the plaster falls.
void TBHands(Effect& e, Color color) {
    constexpr double end = 2;
    const std::vector<double> claps{0.12, 0.6, 1.05};
    e.act("Start", end);
    // Rising and clapping are put on different joints: `both` comes out of the floor, and each
    // hand claps on its own pin below it. Two movements on one joint could write the same channel
    // twice.
    const int both = e.pin({0, -10});
    stage::rise(e, both, 0, end);
    int hands[2];
    // False comes first, so index 0 is the left hand and 1 the right, in the order that the clap
    // expects.
    for (const bool isRight : {false, true}) {
        const double side = isRight ? 1 : -1;
        hands[isRight] = e.pin({side * 44, 0}, 0, both);
        e.drawn(
            {-110, -390, 220, 396},
            [=](Canvas& c) {
                c.at({0, 0}, 1, side * 9, [&] {
                    Cutout glove;
                    // Multiplying x by `side` mirrors one glove into the other. The fingers spread
                    // from 19 apart at the root to 25 at the tip, and the two outer ones are 24
                    // shorter. The thumb takes the opposite sign, so it points towards the other
                    // hand.
                    for (int i = 0; i < 4; ++i)
                        glove.add(limb({side * (-26 + 19.0 * i), -230},
                                       {side * (-30 + 25.0 * i), i % 3 ? -350.0 : -326}, 42, 36),
                                  bone);
                    glove.add(limb({-side * 20, -150}, {-side * 62, -226}, 44, 36), bone)
                        .add(path("M-46 -90 Q-66 -240 -40 -252 H40 Q66 -240 46 -90 Z"), bone)
                        .add(roundRect(-56, -104, 112, 34, 14), bone)
                        .add(rect(-40, -74, 80, 74), color)
                        .draw(c);
                    for (const double x : {-16.0, 2.0, 20.0})
                        c.fill(roundRect(x - 4, -222, 7, 60, 3), shade(parchment));
                });
            },
            {}, 0, hands[isRight]);
    }
    stage::clap(e, hands[0], hands[1], 190, claps);
    for (std::size_t i = 0; i < claps.size(); ++i) {
        const int noise = e.paper(star({0, 0}, 12, 130, 76, 3), energyYellow, {0, -250});
        e.size(noise, {{claps[i], 0.3}, {claps[i] + 0.07, 1.15}, {claps[i] + 0.18, 0.6}});
        stage::show(e, noise, claps[i], claps[i] + 0.2);
        for (int k = 0; k < 3; ++k) {
            // Spreads the plaster without chance: counting the pieces through all claps from 0 to
            // 8, times 4 modulo 9 gives each of nine places once. The first clap drops at -280, 0
            // and 280. A fourth clap would start again on the same places.
            const double x = -280 + 70.0 * ((3 * static_cast<int>(i) + k) * 4 % 9);
            stage::spill(e, polygon({{-30, 8}, {-20, -22}, {16, -26}, {32, 2}, {8, 12}}, 2), k % 2 ? parchment : bone,
                         {x, -500}, {x, 6.0 * k}, claps[i] + 0.08 + 0.05 * k, end);
        }
    }
}

}  // namespace ultimates
