// A metronome beats faster and faster, until the knife that is its hand flies off. Somebody throws it back.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Troll(Effect& e, Color color) {
    // Here `flies` is the moment when the knife leaves, not the height of that name in the stage's
    // helpers.
    constexpr double flies = 1.04, returns = 1.5, end = 2;
    e.act("Start", end);
    e.heard(flies, "Troll_ult_late");
    const int box = e.pin();
    stage::rise(e, box, 0, end);
    e.drawn(
        {-140, -366, 280, 372},
        [color](Canvas& c) {
            Cutout()
                .add(path("M-62 -332 Q0 -366 62 -332 L122 -30 H-122 Z"), color)
                .add(path("M-40 -296 Q0 -312 40 -296 L78 -76 H-78 Z"), bone)
                .add(roundRect(-134, -36, 268, 38, 8), brass)
                .draw(c);
            for (int i = 0; i < 6; ++i) c.fill(roundRect(-22, -272 + 30.0 * i, 44, 7, 3), shade(parchment));
        },
        {}, 0, box);
    const int hand = e.pin({0, -84}, 0, box);
    Effect::Keys turn{{0, -38}};
    double time = 0.14, side = 1;
    // Each beat lasts 0.76 of the one before: ticks come at 0.14, 0.48, about 0.74 and 0.93.
    // Stopping 0.05 before `flies` keeps the keys in order of time. The least step of 0.08 is not
    // reached with these numbers, but makes sure that the loop ends for a shorter first beat too.
    for (double beat = 0.34; time < flies - 0.05; beat *= 0.76, side = -side) {
        turn.push_back({time, 38 * side});
        e.heard(time, "Troll_ult_tick");
        time += beat > 0.08 ? beat : 0.08;
    }
    // The knife waits off to the side between the two equal keys. Turn, x and y share these four
    // moments, so change them together.
    turn.insert(turn.end(), {{flies, 0}, {flies + 0.18, 700}, {returns - 0.18, 700}, {returns, 1024}});
    // It quivers as it stops: -15, 12, -9, 6 and -3 degrees around 1024.
    for (int i = 0; i < 5; ++i) turn.push_back({returns + 0.05 * (i + 1), 1024 + (i % 2 ? 3.0 : -3.0) * (5 - i)});
    e.move(hand, "turn", turn);
    e.move(hand, "x", {{flies, 0}, {flies + 0.18, 700}, {returns - 0.18, 700}, {returns, 178}});
    e.move(hand, "y", {{flies, 0}, {flies + 0.18, 260}, {returns - 0.18, 260}, {returns, 176}});
    e.drawn(
        {-34, -282, 68, 320},
        [](Canvas& c) {
            Cutout()
                .add(path("M-15 -60 L-17 -210 Q-12 -254 12 -274 Q22 -180 15 -60 Z"), steel)
                .add(roundRect(-27, -66, 54, 14, 6), brass)
                .add(roundRect(-12, -54, 24, 82, 9), 0x8E2B2B)
                .draw(c);
            c.fill(path("M-8 -70 L-9 -206 Q-6 -228 2 -238 L-2 -70 Z"), bone);
        },
        {}, 0, hand);
}

}  // namespace ultimates
