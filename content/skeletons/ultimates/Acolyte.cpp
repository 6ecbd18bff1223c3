// A grey bell sinks out of the fog. It swings, but nobody has given it a clapper.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// Hangs a swinging bell between two banks of fog: the far one is made before it, the near one
// after it. The bell has two joints, one inside the other. The outer is lowered and holds the
// rope, the inner alone gets the turn, and so the rope stays upright while the bell swings.
void Acolyte(Effect& e, Color color) {
    constexpr double end = 1.9;
    e.act("Start", end);
    const Shape bank = path(
        "M-360 30 Q-400 -10 -330 -26 Q-320 -76 -250 -56 Q-200 -104 -140 -60 Q-70 -112 -10 -62 Q60 -116 120 -62 Q190 "
        "-100 240 -54 Q320 -72 330 -24 Q400 -8 360 30 Z");
    const auto fogBank = [&](double pale, Point at) {
        return e.coarsely(0.4, [&] { return e.flat(bank, mix(color, bone, pale).faded(0.9), at); });
    };
    const int far = fogBank(0.25, {30, -26});
    const int bell = e.pin({0, -330});
    stage::lower(e, bell, 0, end);
    const int swung = e.pin({}, 0, bell);
    e.move(swung, "turn", {{0.16, 0}, {0.4, 20}, {0.8, -20}, {1.15, 14}, {1.45, 0}});
    stage::rope(e, bell, 0, -10);
    e.drawn(
        {-156, -4, 312, 330},
        [color](Canvas& c) {
            Cutout().add(ellipse({0, 306}, 132, 18), ink).add(stage::bell(296).moved(0, 306), color).draw(c);
            c.stroke(path("M-108 236 Q0 262 108 236 M-96 210 Q0 232 96 210"), shade(color), 6);
            c.stroke(path("M26 60 L44 104 L30 132 L52 176"), ink, 5);
        },
        {}, 0, swung);
    for (int i = 0; i < 2; ++i) {
        // The rings begin at 0.36 and 0.78, just before the bell reaches its widest turns at 0.4
        // and 0.8. A change to the swing has to be repeated here.
        const double begin = 0.36 + 0.42 * i;
        const int sound = e.ring(250, 34, 0.55, mix(color, dusk, 0.5), {0, -110});
        e.size(sound, {{begin, 0.3}, {begin + 0.6, 1.3}});
        // The keys at 0 and at begin are both 0, so the ring stays unseen until its turn and
        // doesn't fade in early.
        e.move(sound, "a", {{0, 0}, {begin, 0}, {begin + 0.05, 0.8}, {begin + 0.6, 0}});
    }
    const int near = fogBank(0.55, {-40, 8});
    for (const int fog : {far, near}) {
        // The banks drift 70 in opposite directions, which sets the far one off from the near one.
        const double way = fog == far ? -70 : 70;
        e.move(fog, "x", {{0, 0}, {end, way}});
        e.move(fog, "sy", {{0, 0.1}, {0.2, 1.15}, {0.4, 1}, {1.4, 1}, {end, 0.05}});
    }
}

}  // namespace ultimates
