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
                .add(path("M-14 0 Q-50 -50 -66 -106 L-100 -122 Q-84 -150 -100 -194 L-138 -214 Q-112 -240 -112 -290 "
                          "L-148 -316 Q-108 -336 "
                          "-88 -378 L-108 -414 Q-30 -440 76 -526 Q84 -440 116 -376 Q146 -300 110 -212 L138 -192 Q102 "
                          "-160 80 "
                          "-116 L104 -92 Q50 -50 14 0 Z"),
                     color)
                .add(path("M-88 -378 L-108 -414 Q-30 -440 76 -526 Q84 -440 122 -360 L84 -388 L60 -330 L18 -384 L-14 "
                          "-326 L-48 -384 Z"),
                     bone)
                .draw(c);
            c.fill(path("M-10 -30 Q-96 -160 -84 -300 Q-46 -160 -10 -30 Z"), light(color));
        },
        {}, 0, tail);
    const int late = e.flat(print, 0x5C3926, {40, 8}, -80);
    stage::size(e, late, {{1.1, 0.3}, {1.16, 1.8}, {1.22, 1.5}});
    stage::show(e, late, 1.1, end);
}

}  // namespace ultimates
