// A thick glaze runs down the scenery, hardens, cracks and falls off in plates.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// Five plates hang side by side from the flies. Each carries the same coat twice, wet and baked,
// so that hardening is a change of opacity while running, cracking and falling move the one joint
// below both.
void THD(Effect& e, Color color) {
    constexpr double hard = 0.65, cracks = 1.05, end = 1.9;
    e.act("Start", end);
    e.heard(cracks, "THD_ult_late");
    const Color burnt = mix(color, walnut, 0.7);
    for (int i = 0; i < 5; ++i) {
        const double drips[] = {300 + 70.0 * ((i * 3) % 4), 230 + 60.0 * ((i * 2) % 3), 380 + 40.0 * ((i * 4) % 3)};
        const auto draw = [=](Color tone, bool isWet) {
            // The painter is used after `draw` has returned, so it must hold copies of the tone,
            // the flag and the drips.
            return [=](Canvas& c) {
                Shape coat = path("M0 0 H150");
                // The top edge was drawn to the right, so the drips go from right to left to close
                // the outline without crossing it. Between them it climbs back to 200, which every
                // drip must exceed; the shortest is 230.
                for (int k = 2; k >= 0; --k) {
                    const double x = 50.0 * k, low = drips[k];
                    coat.lineTo({x + 48, low - 24})
                        .curveTo({x + 48, low + 8}, {x + 6, low + 8}, {x + 6, low - 24})
                        .lineTo({x + 2, 200});
                }
                c.cut(coat.close(), tone);
                for (int k = 0; isWet && k < 3; ++k)
                    c.fill(limb({50.0 * k + 18, drips[k] - 110}, {50.0 * k + 18, drips[k] - 34}, 9, 9), bone);
            };
        };
        const int plate = e.pin({-40 + 150.0 * i, -stage::flies});
        // The factors mix the order: plates start after 0, 0.06, 0.12, 0.03 and 0.09. The last one
        // falls at 1.42 and needs 0.45 more, so it is gone at 1.87, just before `end` hides it.
        const double begin = 0.03 * ((i * 2) % 5), falls = cracks + 0.05 + 0.08 * ((i * 3) % 5);
        e.move(plate, "sy", {{begin, 0.1}, {begin + 0.14, 0.8}, {begin + 0.4, 1.08}, {begin + 0.5, 1}});
        e.move(plate, "turn",
               {{cracks - 0.1, 0},
                {cracks, i % 2 ? 1.5 : -1.5},
                {falls, i % 2 ? 3 : -3},
                {falls + 0.45, i % 2 ? 24 : -24}});
        e.move(plate, "y", {{falls, 0}, {falls + 0.2, -130}, {falls + 0.45, -760}});
        stage::show(e, plate, 0, end);
        const int wet = e.drawn({-4, -4, 158, 480}, draw(color, true), {}, 0, plate),
                  baked = e.drawn({-4, -4, 158, 480}, draw(burnt, false), {}, 0, plate);
        // The wet coat stays whole until the baked one above it is opaque at 0.8, and only then
        // fades. Fading both at once would let the background shine through.
        e.move(wet, "a", {{hard + 0.15, 1}, {hard + 0.2, 0}});
        e.move(baked, "a", {{hard, 0}, {hard + 0.15, 1}});
    }
}

}  // namespace ultimates
