// A glass sings along until it bursts. The foot stays, rings, and falls over.
#include <cmath>

#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

// The drink is added after the clear glass and so lies over it.
void drawBowl(Canvas& c, Color clear, Color color) {
    Cutout()
        .add(path("M-108 -372 Q0 -396 108 -372 Q132 -200 18 -164 Q0 -148 -18 -164 Q-132 -200 -108 -372 Z"), clear)
        .add(path("M-112 -290 Q-50 -270 0 -290 Q60 -308 112 -290 Q104 -196 16 -176 Q0 -168 -16 -176 Q-104 -196 "
                  "-112 -290 Z"),
             color)
        .draw(c);
    // The gleam is filled once the cut-out is finished, so it lies on top of both.
    c.fill(path("M-88 -356 Q-100 -250 -62 -206 Q-80 -270 -66 -356 Z"), bone);
}

}  // namespace

// Two pins are nested. The outer one carries the rising and the final shrinking, the inner one the
// trembling and the fall, so neither motion disturbs the other. Foot and bowl are separate
// pictures on the inner pin, because the bowl has to vanish while the foot stays.
void QOP(Effect& e, Color color) {
    constexpr double bursts = 0.46, end = 1.9;
    e.act("Start", end);
    e.lands(bursts);
    e.heard(bursts, "QOP_ult_late");
    const int glass = e.pin();
    stage::rise(e, glass, 0, end);
    Effect::Keys trembles{{0.12, 0}};
    double time = 0.14;
    // The tremble grows with time, from 6.2 at 0.14 to about 11 at 0.446, the last key before the
    // burst. The steps shrink by a tenth each, so their sum never passes 0.5 and the time never
    // reaches 0.64. The burst must come earlier than that, or this loop would not end.
    for (double side = 1, step = 0.05; time < bursts; time += step, step *= 0.9, side = -side)
        trembles.push_back({time, side * (4 + 16 * time)});
    trembles.insert(trembles.end(), {{bursts + 0.1, 0}, {1.2, 0}});
    const int shaken = e.pin({}, 0, glass);
    e.move(shaken, "x", trembles);
    e.move(shaken, "turn",
           {{bursts, 0},
            {0.6, -7},
            {0.72, 6},
            {0.84, -5},
            {0.96, 4},
            {1.1, 0},
            {1.2, 5},
            {1.45, 92},
            {1.52, 84},
            {1.6, 90}});
    const Color clear = mix(bone, 0xBFE6F2, 0.6);
    e.drawn(
        {-96, -170, 192, 176},
        [=](Canvas& c) {
            Cutout()
                .add(path("M-84 0 Q-80 -18 -16 -24 Q-8 -80 -12 -160 H12 Q8 -80 16 -24 Q80 -18 84 0 Q0 12 -84 0 Z"),
                     clear)
                .draw(c);
        },
        {}, 0, shaken);
    const int bowl = e.drawn(
        {-130, -396, 260, 250}, [=](Canvas& c) { drawBowl(c, clear, color); }, {}, 0, shaken);
    // The bowl fades from 0.44 to 0.54, while the flash opens over it.
    stage::show(e, bowl, 0, bursts + 0.08);
    const int flash = e.paper(star({0, 0}, 13, 190, 92, 3), bone, {0, -280});
    e.size(flash, {{bursts, 0.3}, {bursts + 0.07, 1.1}, {bursts + 0.2, 0.4}});
    stage::show(e, flash, bursts, bursts + 0.2);
    for (int i = 0; i < 14; ++i) {
        // Thirteen steps of 0.45 make 5.85 radians, a little less than a full circle, so no two
        // splinters share a direction.
        const double angle = 0.45 * i, far = 240 + 30.0 * (i % 4);
        const int splinter =
            e.paper(polygon({{-34, 22}, {-8, -38}, {40, 12}, {6, 30}}), i % 3 ? clear : color, {0, -270}, 47 * i);
        e.move(splinter, "x",
               {{bursts, 0},
                {bursts + 0.5, far * (0.6 + 0.2 * (i % 3)) * std::cos(angle)},
                {1.3, 1.15 * far * std::cos(angle)}});
        // The y track counts upwards, while positions in pictures count downwards. The splinters
        // start at -270, so a last key of -270 puts them on the floor.
        e.move(splinter, "y", {{bursts, 0}, {bursts + 0.3, (90 + 50.0 * (i % 4)) * std::sin(angle) + 60}, {1.3, -270}});
        e.move(splinter, "turn", {{bursts, 0}, {1.3, i % 2 ? 420 : -420}});
        stage::show(e, splinter, bursts, 1.45);
    }
}

}  // namespace ultimates
