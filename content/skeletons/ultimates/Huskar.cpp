// A stamp comes down with his blow and leaves its mark on the scenery: settled.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Huskar(Effect& e, Color color) {
    constexpr double blow = 0.3;
    e.act("Start", 1.75);
    const Shape tick = path("M-62 2 L-40 -18 L-12 14 L44 -52 L64 -34 L-10 50 Z");
    stage::stamp(e, ring({0, 0}, 150, 134).add(ring({0, 0}, 122, 112)).add(tick.scaled(1.2, {0, 0})), color, blow,
                 1.75);
    stage::dust(e, {0, 0}, blow, 420);
    // Small change.
    for (int i = 0; i < 6; ++i) {
        const double side = i % 2 ? 1 : -1, lands = blow + 0.5 + 0.04 * i;
        const int coin = e.paper(ellipse({0, 0}, 19, 15), gold, {side * 40, 0});
        e.move(coin, "x", {{blow, 0}, {lands, side * (90 + 24.0 * i)}, {lands + 0.3, side * (130 + 30.0 * i)}});
        e.move(coin, "y",
               {{blow, 20},
                {(blow + lands) / 2, 150 + 20.0 * (i % 3)},
                {lands, 0},
                {lands + 0.08, 22},
                {lands + 0.16, 0}});
        e.move(coin, "sx", {{blow, 1}, {blow + 0.12, 0.2}, {blow + 0.24, 1}, {blow + 0.36, 0.2}, {lands, 1}});
        stage::show(e, coin, blow, 1.7);
    }
}

}  // namespace ultimates
