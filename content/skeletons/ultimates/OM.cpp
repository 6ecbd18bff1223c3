// A ladle comes down on somebody's head three times. What is left is a noodle.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void OM(Effect& e, Color color) {
    e.act("Start", 1.7);
    const int noodle =
        e.drawn({-60, -40, 120, 80},
                [](Canvas& c) {
                    Cutout()
                        .add(strand({{-46, 22}, {-44, 2}, {-14, -12}, {22, -10}, {44, 6}, {48, 30}}, 13, 11), 0xFFE08A)
                        .add(strand({{-24, 12}, {-8, -18}, {16, -20}, {28, 10}}, 12, 10), 0xF4C860)
                        .draw(c);
                },
                {0, -142});
    // On his head it stays no longer than a blink.
    e.move(noodle, "y", {{0.58, 0}, {0.64, -10}, {0.72, 4}, {0.86, 0}, {1.05, -130}});
    e.move(noodle, "x", {{0.86, 0}, {1.05, 52}});
    e.move(noodle, "sy", {{0.58, 0.4}, {0.68, 1.15}, {0.78, 1}, {1.02, 1.2}, {1.1, 0.5}, {1.2, 0.7}});
    stage::show(e, noodle, 0.58, 1.68);
    const int ladle = e.pin({0, -138});
    Effect::Keys height{{0, 0}}, turn{{0, 0}};
    for (const double bonk : {0.28, 0.56}) {
        height.insert(height.end(), {{bonk - 0.14, 150}, {bonk, -8}});
        turn.insert(turn.end(), {{bonk - 0.14, bonk < 0.4 ? 34 : -30}, {bonk, 0}});
    }
    height.push_back({0.85, stage::flies});
    turn.push_back({0.85, 60});
    e.move(ladle, "y", height);
    e.move(ladle, "turn", turn);
    stage::show(e, ladle, 0, 0.9);
    e.drawn(
        {-92, -400, 190, 410},
        [color](Canvas& c) {
            Cutout()
                .add(path("M48 -50 Q66 -190 54 -380 Q66 -398 78 -380 Q92 -190 76 -46 Z"), shade(color))
                .add(ellipse({0, -52}, 86, 20), walnut)
                .add(path("M-86 -52 Q0 -20 86 -52 Q80 4 0 4 Q-80 4 -86 -52 Z"), color)
                .draw(c);
            c.fill(path("M-66 -32 Q-50 -6 -18 -2 Q-50 0 -66 -32 Z"), bone);
        },
        {}, 0, ladle);
    for (int i = 0; i < 3; ++i) {
        const double bonk = 0.28 * i;
        const int stars = e.paper(star({0, 0}, 8, 62, 26, 2), energyYellow, {i % 2 ? 66.0 : -66.0, -160});
        stage::show(e, stars, bonk, bonk + 0.2);
        e.size(stars, {{bonk, 0.3}, {bonk + 0.07, 1.1}, {bonk + 0.18, 0.7}});
    }
}

}  // namespace ultimates
