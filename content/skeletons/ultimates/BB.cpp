// Two halves of a chestnut's burr snap shut, roll once around themselves and shrink to his size.
#include <cmath>

#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// Closes two half shells over a brown heart, rolls them and shrinks them. Shells and heart hang on
// one pin, and the roll, the shift and the size are given to that pin alone, so the parts can't
// come apart on the way. The clap is over before the roll starts at 0.35.
void BB(Effect& e, Color color) {
    constexpr double snaps = 0.12, end = 1.5;
    e.act("Start", end);
    const int ball = e.pin({0, -140});
    // Swings back to -24 first, overshoots to 380 and settles at 360, which looks the same as the
    // upright start.
    e.move(ball, "turn", {{0.35, 0}, {0.5, -24}, {0.95, 380}, {1.05, 360}});
    e.move(ball, "x", {{0.35, 0}, {0.5, -40}, {0.75, 50}, {0.95, 0}});
    e.move(ball, "y", {{0.9, 0}, {1.15, -80}});
    e.size(ball,
           {{snaps, 1}, {snaps + 0.07, 1.15}, {snaps + 0.15, 1}, {0.9, 1}, {1.2, 0.42}, {1.35, 0.45}, {end, 0.02}});
    stage::show(e, ball, 0, end);
    const int heart = e.paper(ellipse({0, 0}, 78, 92), 0x8A4524, {}, 0, ball);
    stage::show(e, heart, 0, snaps + 0.04);
    int halves[2];
    for (const bool isRight : {false, true}) {
        std::vector<Point> edge;
        constexpr int spikes = 11;
        for (int i = 0; i <= 2 * spikes; ++i) {
            // Even steps lie at 118, odd ones at 164, which gives eleven spikes. Both ends are
            // even, at {0, -118} and {0, 118}, and there the two halves meet without a gap.
            const double angle = 3.14159265 * i / (2 * spikes), far = i % 2 ? 164 : 118;
            edge.push_back({(isRight ? 1 : -1) * far * std::sin(angle), -far * std::cos(angle)});
        }
        const Shape shell = polygon(edge);
        halves[isRight] = e.drawn(
            shell.box().grown(e.line),
            [=](Canvas& c) {
                c.cut(shell, isRight ? color : light(color));
                for (int i = 0; i < 14; ++i) {
                    // The angle runs from 0.25 to 2.85 and stays below half a circle, so no spine
                    // crosses to the other half. Its tip is at most 85 * 1.28 = 108.8 from the
                    // centre, inside the shell's 118.
                    const double far = 34 + 17.0 * (i % 4), angle = 0.25 + 0.2 * i;
                    const Point at{(isRight ? 1 : -1) * far * std::sin(angle), -far * std::cos(angle)};
                    c.fill(polygon({at + Point{-6, 5}, at * 1.28, at + Point{6, 5}}), shade(color));
                }
            },
            {}, 0, ball);
    }
    stage::clap(e, halves[0], halves[1], 150, {snaps});
}

}  // namespace ultimates
