// A golden bell sinks behind the friends and swings once to each side. Its last stroke is heard late.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void LOA(Effect& e, Color color) {
    constexpr double end = 2;
    e.act("Start", end);
    for (int i = 0; i < 2; ++i) {
        const double begin = 0.32 + 0.4 * i;
        const int sound = e.ring(300, 40, 0.6, color, {0, -110});
        e.size(sound, {{begin, 0.3}, {begin + 0.5, 1.25}});
        e.move(sound, "a", {{0, 0}, {begin, 0}, {begin + 0.05, 1}, {begin + 0.5, 0}});
    }
    const int hanging = e.pin({0, -370});
    stage::lower(e, hanging, 0, end);
    stage::rope(e, hanging, 0, -14);
    const int bell = e.pin({}, 0, hanging);
    e.move(bell, "turn", {{0.14, 0}, {0.34, 24}, {0.74, -24}, {1.1, 16}, {1.4, -6}, {1.6, 0}});
    const int clapper = e.paper(limb({0, 0}, {0, 84}, 13, 13).add(circle({0, 92}, 27)), walnut, {0, 250}, 0, bell);
    e.move(clapper, "turn", {{0.14, 0}, {0.3, -22}, {0.4, 30}, {0.7, 26}, {0.8, -30}, {1.1, -20}, {1.2, 24}, {1.5, 0}});
    e.drawn(
        {-180, -4, 360, 356},
        [color](Canvas& c) {
            Cutout()
                .add(stage::bell(318).moved(0, 330), color)
                .add(path("M-128 262 Q0 292 128 262 L138 282 Q0 314 -138 282 Z"), mix(color, ember, 0.4))
                .add(roundRect(-30, 0, 60, 24, 8), walnut)
                .draw(c);
            c.fill(path("M-72 84 Q-92 150 -100 236 L-74 242 Q-66 150 -50 92 Z"), mix(color, bone, 0.7));
            // A candle burns on the metal.
            c.fill(roundRect(-10, 170, 20, 52, 4), bone);
            c.fill(path("M0 116 Q24 146 14 160 Q0 172 -14 160 Q-24 146 0 116 Z"), ember);
        },
        {}, 0, bell);
}

}  // namespace ultimates
