// The prize rose shoots out of the floor, stings once with a very long thorn, and lies down.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

// The outer petals go in first and the heart last, so that each layer covers the inner ends of the
// one before. An outer petal reaches 44 + 42 = 86 from the middle, which leaves 14 for its outline
// in the box of 100 to each side that Lion gives this drawing.
void drawBloom(Canvas& c, Color color) {
    Cutout bloom;
    for (int i = 0; i < 5; ++i) bloom.add(ellipse({0, -44}, 46, 42).turned(72 * i + 36, {0, 0}), shade(color));
    for (int i = 0; i < 4; ++i) bloom.add(ellipse({0, -26}, 38, 32).turned(90 * i, {0, 0}), color);
    bloom.add(circle({0, 0}, 32), light(color)).draw(c);
    c.stroke(path("M-14 -8 Q0 -24 15 -8 Q20 12 0 15 Q-14 12 -8 0 Q0 -8 6 1"), shade(shade(color)), 6);
}

// The two ribbons come first, so that star and disc hide where they start. Their tips reach down
// to y = 76, and the box in Lion ends at 84.
void drawRosette(Canvas& c) {
    constexpr Color blue = 0x3E78B8;
    Cutout()
        .add(polygon({{-18, 10}, {-34, 74}, {-18, 64}, {-6, 76}, {0, 14}}), shade(blue))
        .add(polygon({{18, 10}, {34, 74}, {18, 64}, {6, 76}, {0, 14}}), blue)
        .add(star({0, 0}, 12, 40, 32, 3), blue)
        .add(circle({0, 0}, 22), gold)
        .draw(c);
    c.fill(star({0, 0}, 5, 14, 6), bone);
}

}  // namespace

void Lion(Effect& e, Color color) {
    constexpr double wilts = 1.1, end = 1.9;
    e.act("Start", end);
    e.heard(wilts, "Lion_ult_late");
    const int root = e.pin({10, 8});
    stage::rise(e, root, 0, end + 0.2);
    const int stem = e.pin({}, 0, root);
    // Two small swings die out by 0.7. At 1.1 the stem first leans a little to the wrong side,
    // then falls to 84 degrees, springs back to 78 and stays down. Thorn, leaves, head and prize
    // hang on this joint and fall with it.
    e.move(stem, "turn",
           {{0.14, 0},
            {0.3, 5},
            {0.5, -3},
            {0.7, 0},
            {wilts, 0},
            {wilts + 0.2, -7},
            {end - 0.25, 84},
            {end - 0.15, 78},
            {end, 84}});
    // The thorn starts at x = 0 of its own path, so scaling "sx" shoots it out of the stem instead
    // of growing it to both sides. It has to be drawn in again by 0.9, before the stem falls.
    const int thorn = e.paper(path("M0 -17 Q120 -16 390 -30 Q160 16 0 17 Z"), 0x9DBB4A, {6, -112}, 0, stem);
    e.move(thorn, "sx", {{0, 0.02}, {0.1, 0.04}, {0.16, 1.15}, {0.24, 1}, {0.75, 1}, {0.9, 0.1}});
    stage::show(e, thorn, 0.08, 0.95);
    e.paper(strand({{0, 0}, {-14, -90}, {10, -180}, {0, -290}}, 26, 18), moss, {}, 0, stem);
    e.paper(path("M0 0 Q-40 -62 -128 -52 Q-96 12 0 0 Z"), light(moss), {-8, -90}, 0, stem);
    e.paper(path("M0 0 Q34 -50 92 -40 Q72 10 0 0 Z"), moss, {4, -176}, 0, stem);
    // The joint sits on the last point of the stem's strand. Its turn adds to that of the stem,
    // and it begins to nod at 0.9, which is 0.2 before the stem gives way.
    const int head = e.pin({0, -290}, 0, stem);
    e.move(head, "turn", {{0.3, 0}, {0.45, 10}, {0.6, 0}, {wilts - 0.2, 0}, {wilts + 0.25, 70}, {end, 60}});
    e.drawn(
        {-100, -100, 200, 200}, [color](Canvas& c) { drawBloom(c, color); }, {0, -40}, 0, head);
    const int prize = e.drawn(
        {-50, -50, 100, 134}, [](Canvas& c) { drawRosette(c); }, {-6, -200}, 0, stem);
    stage::sway(e, prize, 0.1, 18, 1.2);
}

}  // namespace ultimates
