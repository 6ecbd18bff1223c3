// On a lit sheet two black hands grow over everybody. When it is over, they bow.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

// Reaches up from its wrist; five fingers that are too long.
int reachingHand(Effect& e, double side, Color color, Point at, const Effect::Keys& bends) {
    const int arm = e.pin(at);
    e.flat(limb({side * 14, 12}, {0, -190}, 58, 34), color, {}, 0, arm);
    e.flat(ellipse({0, -208}, 50, 50), color, {}, 0, arm);
    for (int i = 0; i < 5; ++i) {
        const double spread = (i - 1.6) * 27;
        const int finger = e.pin({(i - 2) * 17.0, i == 4 ? -196.0 : -236.0}, spread, arm);
        e.flat(limb({0, 0}, {0, -66}, 21, 16), color, {}, 0, finger);
        const int tip = e.flat(limb({0, 0}, {0, -58}, 16, 7), color, {0, -62}, 0, finger);
        Effect::Keys first, second;
        for (const auto& [time, bend] : bends) {
            first.push_back({time, -side * bend * 0.5});
            second.push_back({time, -side * bend});
        }
        e.move(finger, "turn", first);
        e.move(tip, "turn", second);
    }
    return arm;
}

}  // namespace

void DP(Effect& e, Color color) {
    constexpr double end = 2;
    e.act("Start", end);
    e.heard(0.9, "DP_ult_late");
    const int sheet = e.pin({0, -390});
    stage::lower(e, sheet, 0, end);
    const auto drawSheet = [](Canvas& c) {
        c.cut(path("M-404 0 H404 L396 370 Q200 386 0 370 Q-200 354 -396 370 Z"), parchment);
        c.inside(rect(-396, 6, 792, 350), [&] { c.glow({0, 190}, 330, bone); });
    };
    e.coarsely(0.35, [&] { return e.drawn({-420, -14, 840, 400}, drawSheet, {}, 0, sheet); });
    const Effect::Keys bends{{0.1, 0},  {0.35, -12}, {0.5, 62}, {0.75, 0}, {0.9, 62},
                             {1.1, 10}, {1.25, 0},   {1.4, 80}, {1.6, 80}};
    for (const double side : {-1.0, 1.0}) {
        const int hand = reachingHand(e, side, color, {side * 270, -8}, bends);
        e.move(hand, "turn",
               {{0.1, side * 16},
                {0.35, -side * 20},
                {0.75, -side * 8},
                {0.9, -side * 24},
                {1.25, 0},
                {1.45, -side * 46},
                {1.65, -side * 46}});
        e.move(hand, "sy", {{0.08, 0.02}, {0.26, 1.15}, {0.36, 1}, {1.62, 1}, {1.75, 0.02}});
        stage::show(e, hand, 0.08, 1.78);
    }
}

}  // namespace ultimates
