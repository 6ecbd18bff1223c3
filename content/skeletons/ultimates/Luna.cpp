// Night falls. The moon wears a nightcap and snores, and lamps come down on chains.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Luna(Effect& e, Color color) {
    constexpr double end = 2.9;
    e.act("Start", end);
    const int moon = e.pin({0, -290});
    // In these keys y counts upwards, while in the drawings it counts downwards: the moon rises
    // from 60 below its place, and sinks by 330 at the end after a small hop.
    e.move(moon, "y", {{0, -60}, {0.14, 24}, {0.26, -8}, {0.36, 0}, {2.5, 0}, {2.6, 12}, {end, -330}});
    stage::show(e, moon, 0, end);
    const int asleep = e.pin({}, 0, moon);
    // One breath takes 0.8 seconds, in until 0.8, 1.6 and 2.4. Mouth and bubble below use the same
    // times and have to be changed with it. The breathing has its own joint, apart from the rise
    // and fall of the moon.
    e.size(asleep, {{0.4, 1}, {0.8, 1.08}, {1.2, 1}, {1.6, 1.08}, {2, 1}, {2.4, 1.08}, {end, 1}});
    e.drawn(
        {-150, -190, 300, 334},
        [color](Canvas& c) {
            Cutout()
                .add(path("M20 -136 Q-132 -120 -132 4 Q-130 134 36 136 Q-30 96 -36 44 L4 22 L-34 2 Q-34 -80 20 -136 Z"),
                     color)
                .add(
                    path("M-104 -74 Q-70 -170 60 -176 Q124 -166 128 -90 Q96 -128 62 -116 Q16 -110 6 -92 Q-54 -100 -104 "
                         "-74 Z"),
                    0x3FA0E8)
                .add(path("M-112 -66 Q-50 -104 14 -88 L8 -118 Q-60 -126 -116 -90 Z"), bone)
                .add(circle({126, -78}, 19), bone)
                .draw(c);
            c.stroke(path("M-92 -4 Q-72 16 -50 -2"), ink, 8);
            c.fill(ellipse({-84, 34}, 17, 10), mix(rose, bone, 0.4));
        },
        {}, 0, asleep);
    const int mouth = e.flat(ellipse({0, 0}, 13, 15), ink, {-42, 62}, 0, asleep);
    const int bubble = e.drawn(
        {-54, -108, 108, 114},
        [](Canvas& c) {
            // The bubble's lower edge is at y = -2, close to its own origin, so that it grows away
            // from the face instead of over it.
            c.cut(circle({0, -48}, 46), mix(0xBFE6F2, bone, 0.4));
            c.fill(ellipse({-16, -66}, 10, 7), bone);
        },
        {18, 18}, 40, asleep);
    e.size(mouth, {{0.4, 0.4}, {0.8, 1.1}, {1.2, 0.4}, {1.6, 1.1}, {2, 0.4}, {2.4, 1.1}});
    // It swells with each breath, to 0.9, 1.1 and at last 1.5. It vanishes at 2.5, right after its
    // largest size, and the moon sets off from that moment.
    e.size(bubble, {{0.4, 0.1}, {0.8, 0.9}, {1.2, 0.2}, {1.6, 1.1}, {2, 0.2}, {2.4, 1.5}});
    stage::show(e, bubble, 0.4, 2.5);
}

void LunaNight(Effect& e, Color color) {
    e.act("Start", 2.8);
    // The night is full from 0.2 to 2.3 and begins to lift before the moon leaves at 2.5. The last
    // key falls on the end of the act, so that the sheet is gone by then.
    e.move(stage::sheet(e, color), "a", {{0, 0}, {0.2, 0.62}, {2.3, 0.62}, {2.8, 0}});
}

// Each on a chain of its own, with a spot of light for whom it has found.
void LunaLamp(Effect& e, Color color) {
    constexpr double end = 0.95;
    e.act("Start", end);
    const int spot = e.flat(ellipse({0, 0}, 104, 26), color.faded(0.7));
    // The cone is 186 high and hangs at y = -186, so its foot stands on y = 0. There it is 98 wide
    // to each side, and the spot with its 104 closes it off. Change the one and the other no
    // longer fits.
    const Shape shine = polygon({{-18, 0}, {18, 0}, {98, 186}, {-98, 186}});
    const int cone = e.coarsely(0.3, [&] { return e.flat(shine, color.faded(0.35), {0, -186}); });
    for (const int light : {spot, cone}) stage::show(e, light, 0.06, end - 0.15);
    const int lamp = e.pin({0, -196});
    // The lamp drops from 300 above, swings past its place by 12 and settles. Its turning is over
    // at 0.65, before it dips at 0.76 and is pulled up. The light stays until 0.8, so it goes out
    // as the lamp starts to leave.
    e.move(lamp, "y", {{0, 300}, {0.1, -12}, {0.18, 4}, {0.25, 0}, {0.7, 0}, {0.76, -10}, {end, stage::flies}});
    e.move(lamp, "turn", {{0.1, 0}, {0.25, 5}, {0.45, -5}, {0.65, 0}});
    stage::rope(e, lamp, 0, 46);
    e.drawn(
        {-36, -56, 72, 80},
        [color](Canvas& c) {
            // This has to come before the drawing, which takes the width of its outlines from the
            // canvas.
            c.line *= 0.7;
            Cutout()
                .add(polygon({{-29, -24}, {0, -50}, {29, -24}}, 2), iron)
                .add(path("M-22 -24 H22 L16 14 H-16 Z"), color)
                .add(roundRect(-20, 10, 40, 9, 3), iron)
                .draw(c);
        },
        {}, 0, lamp);
}

}  // namespace ultimates
