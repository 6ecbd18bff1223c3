// Steam rolls in over the whole field. When it has cleared, it was for one cup of tea.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Mtw(Effect& e, Color color) {
    constexpr double clears = 2.3, end = 2.9;
    e.act("Start", end);
    // The cloud stands on y = 0 and its feet are 200 apart, which is the 200 that goes to
    // stage::rows with it. The heart lies inside the cloud.
    const Shape cloud = path("M0 0 Q-14 -66 36 -84 Q50 -150 108 -138 Q158 -150 172 -92 Q222 -70 200 0 Z");
    const Shape heart = path("M18 -40 Q20 -68 52 -70 Q62 -122 106 -120 Q86 -96 92 -66 Q56 -62 50 -36 Q30 -30 18 -40 Z");
    stage::rows(e, {cloud, heart, 200}, color, bone, clears);
    const int cup = e.pin();
    // The cup arrives at 1.9, before the time of 2.3 that the rows get, so that it already stands
    // there when the steam goes.
    stage::pop(e, cup, clears - 0.4, end);
    e.drawn(
        {-80, -110, 170, 116},
        [](Canvas& c) {
            // The ring of the handle comes first, and the cup covers its inner half.
            Cutout()
                .add(ring({56, -56}, 27, 14), bone)
                .add(path("M-58 -92 H58 Q58 -22 22 -14 H-22 Q-58 -22 -58 -92 Z"), bone)
                .add(ellipse({0, -8}, 74, 11), 0x9FD4F2)
                .draw(c);
            c.fill(ellipse({0, -90}, 48, 7), 0xA9602F);
            // At this height the cup is only a little more than 54 wide to each side. A wider
            // stripe would stick out.
            c.fill(rect(-54, -62, 108, 10), 0x3F7FB0);
        },
        {}, 0, cup);
    // Not bound to the cup, so that the cup's pop leaves it alone. It begins 0.3 after the cup and
    // rises by 90.
    const int wisp = e.paper(circle({0, 0}, 15).add(circle({13, -9}, 12)).add(circle({-11, -9}, 10)), bone, {0, -120});
    e.move(wisp, "y", {{clears - 0.1, 0}, {end, 90}});
    e.size(wisp, {{clears - 0.1, 0.2}, {clears + 0.1, 1}, {end, 0.7}});
    stage::show(e, wisp, clears - 0.1, end);
}

}  // namespace ultimates
