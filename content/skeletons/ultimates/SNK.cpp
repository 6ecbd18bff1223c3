// The door of a stove flies open, and the whole field stands in flames. Then the stove coughs.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void SNK(Effect& e, Color color) {
    constexpr double coughs = 1.45, end = 2;
    e.act("Start", end);
    e.lands(0.06);
    e.heard(coughs, "SNK_ult_late");
    // The outline starts at x 0 and ends at x 200 on the floor, which is the width handed to the
    // rows. The waves join without gaps only while these agree.
    const Shape fire = path(
        "M0 0 Q-18 -56 10 -98 Q14 -66 30 -56 Q22 -120 62 -168 Q58 -112 82 -88 Q84 -120 98 -132 Q96 -84 120 -60 Q118 "
        "-112 150 -150 Q146 -104 170 -76 Q178 -92 184 -100 Q206 -50 200 0 Z");
    const Shape heart = path(
        "M34 0 Q28 -44 58 -92 Q58 -52 84 -30 Q92 -48 98 -58 Q98 -28 122 -14 Q128 -58 146 -82 Q146 -46 168 -24 Q166 -6 "
        "160 0 Z");
    // Only the height is stretched, by 1.35, because a stretched width would no longer fit the
    // 200.
    stage::rows(e, {fire.scaled(1, 1.35, {0, 0}), heart.scaled(1, 1.35, {0, 0}), 200}, color, energyYellow,
                coughs + 0.25);
    const int stove = e.pin({0, -62});
    stage::pop(e, stove, 0, end);
    e.drawn(
        {-84, -76, 168, 152},
        [](Canvas& c) {
            Cutout().add(roundRect(-74, -66, 148, 132, 14), iron).add(roundRect(-54, -48, 108, 96, 8), ember).draw(c);
            c.fill(path("M-46 44 Q-52 -4 -22 -36 Q-18 -10 0 -2 Q4 -26 18 -40 Q44 -8 44 44 Z"), energyYellow);
        },
        {}, 0, stove);
    // The door is drawn from its hinge at x 0 and hung at the left of the stove, so sx swings it
    // about the hinge. It is made after the stove and hides the fire while shut.
    const int door = e.drawn(
        {-6, -64, 132, 128},
        [](Canvas& c) {
            Cutout().add(roundRect(0, -56, 116, 112, 8), iron).add(circle({94, 0}, 11), brass).draw(c);
            for (int i = 0; i < 3; ++i) c.fill(roundRect(20, -30 + 24.0 * i, 56, 9, 4), ink);
        },
        {-60, 0}, 0, stove);
    // Below zero the door is mirrored and lies open to the left. It springs twice, and slams at
    // the very moment of the cough.
    e.move(door, "sx", {{0, 1}, {0.08, -1.15}, {0.2, -0.7}, {0.3, -0.95}, {coughs - 0.12, -0.9}, {coughs, 1}});
    const int soot =
        e.flat(circle({0, 0}, 36).add(circle({32, -14}, 27)).add(circle({-30, -10}, 25)), ink.faded(0.8), {0, -70});
    e.move(soot, "y", {{coughs, 0}, {end, 190}});
    e.size(soot, {{coughs, 0.2}, {coughs + 0.15, 1.3}, {end, 1}});
    // This also hides the soot before the cough, as it starts later than 0.
    stage::show(e, soot, coughs, end);
}

}  // namespace ultimates
