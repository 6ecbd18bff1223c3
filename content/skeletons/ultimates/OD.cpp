// A question mark drops onto the stage and leans over everybody. Its dot comes late, bounces and rolls off.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void OD(Effect& e, Color color) {
    constexpr double end = 2;
    e.act("Start", end);
    stage::dust(e, {0, -4}, 0.1, 360);
    const int mark = e.pin({0, -4});
    e.move(mark, "y", {{0, 420}, {0.11, 0}, {1.6, 0}, {1.7, -8}, {end, stage::flies}});
    // The mark is stretched while it falls, and squashed to 0.8 right after it has landed at 0.11.
    e.move(mark, "sy", {{0.09, 1.12}, {0.15, 0.8}, {0.24, 1.07}, {0.32, 1}});
    // It stands upright again at 1.5, before it is pulled up from 1.6 on.
    e.move(mark, "turn", {{0.3, 0}, {0.6, -17}, {0.75, -13}, {1.35, -15}, {1.5, 0}});
    e.drawn(
        {-130, -350, 260, 360},
        [color](Canvas& c) {
            const std::vector<Point> way{{-84, -232}, {-70, -300}, {6, -320}, {74, -280},
                                         {70, -206},  {18, -156},  {2, -104}, {0, -34}};
            // Both strands follow the same way, and the inner one is 24 narrower. This leaves 12
            // of brass on each side, as much as the dot has with 45 against 33.
            Cutout().add(strand(way, 66, 62), brass).add(strand(way, 42, 38), color).draw(c);
        },
        {}, 0, mark);
    // The dot's radius is 45, so at this height it rests on y = 0. The bounces get lower, 110, 66
    // and 26, and after 1.3 it only rolls.
    const int dot = e.pin({0, -45});
    e.move(dot, "y", {{0.4, 460}, {0.6, 0}, {0.74, 110}, {0.88, 0}, {1, 66}, {1.12, 0}, {1.22, 26}, {1.3, 0}});
    e.move(dot, "x", {{0.6, 20}, {1.3, 250}, {end, 620}});
    stage::show(e, dot, 0.4, end);
    e.heard(0.6, "OD_ult_late");
    const int ball = e.drawn(
        {-52, -52, 104, 104},
        [color](Canvas& c) {
            Cutout().add(circle({0, 0}, 45), brass).add(circle({0, 0}, 33), color).draw(c);
            c.fill(ellipse({-12, -15}, 9, 6), bone);
        },
        {}, 0, dot);
    // The ball turns on a joint below the one that travels. The bright spot off its middle is what
    // makes the rolling visible.
    e.move(ball, "turn", {{0.6, 0}, {end, 560}});
}

}  // namespace ultimates
