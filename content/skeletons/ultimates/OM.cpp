// Three ladles of soup, each larger than the one before, come down on somebody's head. The noodles fly up, and
// chopsticks catch them.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

constexpr Color soup = 0xE8582C, noodles = 0xFFDE7A;
// Above the heads, so that faces stay free.
constexpr double head = -128;

// It rests on y = 0 with its bowl; the handle leaves to the upper left.
void drawLadle(Canvas& c, Color color) {
    // The bowl comes last and covers the front half of the soup, whose ellipse is as wide as the
    // rim, 98 to each side. The handle goes behind both.
    Cutout()
        .add(path("M-60 -62 L-236 -266 Q-262 -300 -232 -318 Q-206 -330 -196 -300 L-214 -294 L-30 -82 Z"), shade(color))
        .add(ellipse({0, -70}, 98, 24), soup)
        .add(path("M-98 -70 Q0 -32 98 -70 Q92 0 0 0 Q-92 0 -98 -70 Z"), color)
        .draw(c);
    c.fill(path("M-76 -44 Q-58 -12 -20 -7 Q-60 -4 -76 -44 Z"), bone);
}

void drawNoodles(Canvas& c) {
    Cutout bundle;
    for (int i = 0; i < 5; ++i) {
        // The strands lie at x = -48, -24, 0, 24 and 48, long and short in turn. At the top they
        // are drawn together to half of that, so that the knot, which is added last and reaches 50
        // to each side, hides their ends.
        const double x = 24.0 * (i - 2), length = i % 2 ? 84 : 116;
        bundle.add(strand({{x * 0.5, -14}, {x * 1.2, 24}, {x + 8, length * 0.6}, {x - 6, length}}, 24, 20),
                   i % 2 ? mix(noodles, soup, 0.25) : noodles);
    }
    bundle.add(ellipse({0, -8}, 50, 30), noodles).draw(c);
    c.stroke(path("M-34 -10 Q0 -34 34 -8 M-30 4 Q0 -14 30 6"), mix(noodles, soup, 0.45), 6);
}

// A crown of soup that stands around the blow.
void splash(Effect& e, double when, double size) {
    // A larger splash stays longer: 0.12 + 0.12 * 0.62 is about 0.19 for the first helping, and
    // about 0.28 for the last with its 1.3.
    const double gone = when + 0.12 + 0.12 * size;
    const int crown =
        e.paper(path("M-70 0 Q-120 -40 -190 -46 Q-130 -74 -96 -56 Q-112 -120 -158 -170 Q-84 -140 -56 -78 "
                     "Q-40 -150 0 -214 Q36 -150 54 -78 Q88 -140 160 -168 Q112 -120 98 -56 Q134 -74 192 -44 "
                     "Q120 -40 70 0 Q0 22 -70 0 Z"),
                soup, {0, head - 16 * size});
    e.move(crown, "sx", {{when, 0.3 * size}, {when + 0.08, size}, {gone, 1.25 * size}});
    e.move(crown, "sy", {{when, 0.2 * size}, {when + 0.08, 1.1 * size}, {gone, 0.5 * size}});
    stage::show(e, crown, when, gone + 0.02);
}

}  // namespace

void OM(Effect& e, Color color) {
    constexpr double caught = 1.2, slurped = 1.6, end = 1.9, caughtAt = head - 120;
    constexpr struct {
        // Each ladle stays for 0.16 after its blow before it is lifted.
        double when, size, until;
    } helpings[] = {{0.1, 0.62, 0.26}, {0.38, 0.85, 0.54}, {0.8, 1.3, 0.96}};
    e.act("Start", end);
    for (int i = 0; i < 3; ++i) {
        const auto& [when, size, until] = helpings[i];
        // The second ladle comes from the other side. The last one is drawn back for longer, 0.22
        // instead of 0.1. For the first this gives 0.1 - 0.1 = 0, the very start of the act, so
        // its blow cannot come earlier without a shorter swing.
        const double side = i % 2 ? -1 : 1, drawnBack = i < 2 ? when - 0.1 : when - 0.22;
        splash(e, when, size);
        e.lands(when);
        // The first one comes with the blow.
        if (i > 0) e.heard(when, "OM_ult_late");
        // Every ladle hits 6 higher than the one before, at -128, -134 and -140.
        const int ladle = e.pin({0, head - 6.0 * i});
        e.move(ladle, "turn", {{drawnBack, side * -50}, {when - 0.06, side * -62}, {when, 0}});
        e.move(ladle, "y",
               {{drawnBack, 120}, {when - 0.06, 150}, {when, -10}, {when + 0.08, 4}, {until, 0}, {until + 0.14, 460}});
        // The sign of side mirrors the ladle, handle and all. It is set from 0 on and is the same
        // in every key, since a change of sign on the way would fold the ladle through zero width.
        // At the blow it gets wider by 1.2 and lower by 0.75.
        e.move(ladle, "sx",
               {{0, side * size},
                {when - 0.01, side * size},
                {when + 0.03, side * size * 1.2},
                {when + 0.12, side * size}});
        e.move(ladle, "sy", {{0, size}, {when - 0.01, size}, {when + 0.03, size * 0.75}, {when + 0.12, size}});
        stage::show(e, ladle, drawnBack, until + 0.16);
        e.drawn(
            {-270, -340, 380, 350}, [color](Canvas& c) { drawLadle(c, color); }, {}, 0, ladle);
    }
    e.heard(slurped, "OM_ult_slurp");
    // Chopsticks and noodles go the same way, once they have met.
    const auto then = [&](Effect::Keys keys) {
        // The keys come in by value and get the common end added, so those of the caller must all
        // lie before caught at 1.2. Noodles and hand are both placed at caughtAt, which is why 0
        // is the place where they meet. From slurped on both go up by 420.
        keys.insert(keys.end(), {{caught, 0}, {caught + 0.06, -16}, {caught + 0.14, 0}, {slurped, 0}, {end, 420}});
        return keys;
    };
    const int tangle = e.drawn({-90, -60, 180, 200}, drawNoodles, {0, caughtAt});
    e.move(tangle, "y", then({{0.82, -90}, {1, 110}}));
    // The tumbling ends exactly at the catch, and what follows is only the jerk of it.
    e.move(tangle, "turn", {{0.82, -200}, {caught, 0}, {caught + 0.1, 16}, {caught + 0.22, -12}, {slurped, 0}});
    // The noodles are drawn out to twice their length while they are slurped up.
    e.move(tangle, "sy", {{caught, 0.8}, {caught + 0.08, 1.2}, {caught + 0.18, 1}, {slurped, 1}, {end, 2}});
    stage::show(e, tangle, 0.82, end);
    const int hand = e.pin({0, caughtAt}, 52);
    // The hand comes in from the upper right and arrives at caught, not earlier, or it would wait
    // for the noodles in the open.
    e.move(hand, "x", {{caught - 0.14, 420}, {caught, 0}});
    e.move(hand, "y", then({{caught - 0.14, 330}}));
    stage::show(e, hand, caught - 0.14, end);
    for (const double side : {-1.0, 1.0}) {
        const int stick =
            e.paper(polygon({{-8, 40}, {8, 40}, {15, -420}, {-15, -420}}, 4), damageRed, {side * 22, 0}, 0, hand);
        // The sticks turn around a point 40 above their lower ends. The angle between them closes
        // from 40 to 10 degrees around the moment of the catch.
        e.move(stick, "turn", {{caught - 0.04, side * 20}, {caught + 0.02, side * 5}});
    }
}

}  // namespace ultimates
