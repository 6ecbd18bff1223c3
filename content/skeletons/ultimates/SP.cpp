// One sheet becomes a crane as large as the stage, and glides off with two echoes. A small one stays on her hat.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void SP(Effect& e, Color color) {
    constexpr double end = 2;
    e.act("Start", end);
    e.fineness = 0.5;
    for (int i = 0; i < 3; ++i) {
        const double later = 0.13 * (2 - i);
        const int crane =
            stage::bird(e, mix(rose, color, 0.4 + 0.3 * i), 540 - 50 * (2 - i), {0.25 + later, 0.7 + later});
        e.move(crane, "x", {{later, -40}, {0.5 + later, 60}, {1 + later, 260}, {1.6 + later, 1150}});
        e.move(crane, "y", {{later, 90}, {0.3 + later, 160}, {0.7 + later, 130}, {1.6 + later, 330}});
        e.move(crane, "turn", {{0.9, 0}, {1.5, -14}});
        e.size(crane, {{later, 0.1}, {later + 0.13, 1.15}, {later + 0.24, 1}});
        stage::show(e, crane, later, 1.65 + later);
    }
    const int small = stage::bird(e, color, 110, {1, 1.35});
    e.move(small, "y", {{0.9, 330}, {1.3, 165}, {1.4, 150}, {1.5, 156}});
    e.move(small, "x", {{0.9, 160}, {1.3, 0}});
    stage::show(e, small, 0.9, end);
}

}  // namespace ultimates
