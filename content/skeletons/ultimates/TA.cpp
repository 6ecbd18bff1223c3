// Who changes places does it behind a curtain.
#include <cmath>

#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// Over the whole stage, shut in the very moment of her step, and open again at once.
void TACurtain(Effect& e, Color color) {
    e.act("Start", 0.7);
    // The curtain's joint is in the middle of its upper edge, so a cloth 600 wide hung 300 further
    // out has its inner edge on `half`. Moving `half` by x opens the stage from the middle, and at
    // 1250 the inner edge is far out to the side.
    for (const double side : {-1.0, 1.0}) {
        const int half = e.pin({side * 4, -stage::flies});
        e.move(half, "x", {{0.1, 0}, {0.2, side * 60}, {0.4, side * 520}, {0.65, side * 1250}});
        const int hung = e.pin({side * 300, 0}, 0, half);
        stage::curtain(e, 600, stage::flies + 40, color, gold, hung);
    }
}

// The blow comes through the cloth. Then the floor breaks, the cloth falls, and only her boot has not left.
void TA(Effect& e, Color color) {
    constexpr double breaks = 0.75, end = 2;
    e.act("Start", end);
    const int cloth = e.pin({0, -370});
    // The cloth is 366 long and hangs from 370 above the floor, so it ends just over it. When the
    // floor breaks, its upper edge drops by 330 to a height of 40 while it shrinks to a tenth,
    // about 37: it lands as a heap and not below the floor.
    e.move(cloth, "y", {{0, stage::flies}, {0.1, -14}, {0.18, 6}, {0.25, 0}, {breaks, 0}, {breaks + 0.2, -330}});
    e.move(cloth, "sy", {{breaks, 1}, {breaks + 0.2, 0.1}});
    stage::show(e, cloth, 0, breaks + 0.25);
    stage::curtain(e, 400, 366, color, gold, cloth);
    // Cut and dagger hang on the cloth, so their places count from its upper edge and they fall
    // with it.
    const int cut = e.flat(path("M-96 -70 Q-20 -20 100 84 Q-14 30 -96 -70 Z"), ink, {0, 190}, 0, cloth);
    e.move(cut, "sx", {{0.12, 0.02}, {0.18, 1}});
    stage::show(e, cut, 0.12, breaks + 0.2);
    const int dagger = e.drawn(
        {-40, -34, 260, 68},
        [](Canvas& c) {
            Cutout()
                .add(path("M0 -15 H150 L212 0 L150 15 H0 Z"), steel)
                .add(roundRect(-10, -28, 18, 56, 6), brass)
                .draw(c);
            c.fill(path("M10 -9 H146 L190 -1 H10 Z"), bone);
        },
        {-60, 130}, 34, cloth);
    e.move(dagger, "sx", {{0.06, 0.02}, {0.13, 1.1}, {0.2, 1}, {0.42, 1}, {0.5, 0.02}});
    stage::show(e, dagger, 0.06, 0.6);
    for (int i = 0; i < 9; ++i) {
        // The break runs outwards from the middle: plank 4 starts at 0.75, planks 0 and 8 at 0.81.
        const double x = (i - 4) * 40.0, begin = breaks + 0.015 * std::abs(i - 4.0);
        const int plank =
            e.paper(rect(-17, -150.0 + 12 * ((i * 5) % 7), 34, 160), i % 2 ? wood : Color(0xB9855A), {x, 12});
        e.move(plank, "sy", {{begin, 0.02}, {begin + 0.12, 1.2}, {begin + 0.24, 0.95}, {1.3, 1}, {1.6, 0.02}});
        e.move(plank, "turn",
               {{begin, 0}, {begin + 0.12, (i - 4) * 9.0}, {1.3, (i - 4) * 11.0}, {1.6, (i - 4) * 20.0}});
        stage::show(e, plank, begin, 1.65);
    }
    const int boot = e.paper(path("M-24 -66 H20 V-22 Q66 -18 66 4 H-24 Z"), 0x5C3040, {0, -6});
    // The boot is thrown up 300 and must be down at 1.5, just when its full turn ends, so that it
    // lands upright. The small hop and the tilt to 350 come after that.
    e.move(boot, "y", {{breaks, 0}, {1.1, 300}, {1.5, 0}, {1.58, 26}, {1.66, 0}});
    e.move(boot, "turn", {{breaks, 0}, {1.5, 360}, {1.8, 360}, {1.86, 350}, {1.92, 360}});
    stage::show(e, boot, breaks, end);
}

}  // namespace ultimates
