// A fox's tail wipes over the stage, and every track is gone. One paw print comes back.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void POM(Effect& e, Color color) {
    constexpr double wiped = 0.6, end = 1.6;
    e.act("Start", end);
    const Shape print = ellipse({0, 4}, 17, 13)
                            .add(ellipse({-18, -12}, 6, 8))
                            .add(ellipse({-6, -19}, 6, 8))
                            .add(ellipse({8, -19}, 6, 8))
                            .add(ellipse({20, -11}, 6, 8));
    const double right = 460, left = -460;
    for (int i = 0; i < 9; ++i) {
        const double x = 400 - 100.0 * i, gone = wiped * (right - x) / (right - left);
        const int paw = e.flat(print, 0x5C3926, {x, i % 2 ? 18.0 : -8.0}, -80);
        stage::show(e, paw, 0, gone + 0.1);
    }
    const int shine = e.flat(path("M-470 0 Q0 -34 470 0 Q0 34 -470 0 Z"), bone.faded(0.7), {0, 8});
    e.move(shine, "sx", {{0, 0.02}, {wiped, 1}, {1.2, 1}});
    e.move(shine, "x", {{0, right}, {wiped, 0}});
    e.move(shine, "a", {{0, 1}, {0.8, 1}, {1.2, 0}});
    const int tail = e.pin({0, 60});
    e.move(tail, "x", {{0, right + 300}, {0.06, right}, {wiped, left}, {wiped + 0.12, left - 500}});
    e.move(tail, "turn", {{0, 44}, {0.2, 30}, {0.45, -20}, {wiped, -50}});
    stage::show(e, tail, 0, wiped + 0.2);
    e.drawn(
        {-130, -530, 260, 536},
        [color, line = e.line](Canvas& c) {
            c.line = line;
            Cutout()
                .add(path("M-14 0 Q-64 -60 -104 -170 Q-150 -320 -50 -424 Q4 -478 76 -526 Q84 -440 116 -376 Q150 -270 96 -150 Q60 -60 14 0 Z"), color)
                .add(path("M-96 -362 Q-40 -452 76 -526 Q84 -440 122 -360 L84 -388 L60 -330 L18 -384 L-14 -326 L-48 -378 Z"),
                     bone)
                .draw(c);
            c.fill(path("M-10 -30 Q-120 -170 -100 -310 Q-60 -160 -10 -30 Z"), light(color));
        },
        {}, 0, tail);
    const int late = e.flat(print, 0x5C3926, {40, 8}, -80);
    stage::size(e, late, {{1.1, 0.3}, {1.16, 1.8}, {1.22, 1.5}});
    stage::show(e, late, 1.1, end);
}

}  // namespace ultimates
