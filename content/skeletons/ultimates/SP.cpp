// One sheet becomes a crane as large as the stage. It beats its wings before the sun, its flock goes by, and it loses
// an egg. What hatches hurries after them, half of the shell still on its head.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

// These times are shared by the helpers below. The egg falls 0.1 before the crane leaves and rocks
// until 1.22, so the hatching must stay later than that for the keys to remain in order.
constexpr double leaves = 0.95, hatches = 1.25, end = 2;
// Over the friends, who stand before her.
constexpr Point middle{300, -190};

// The lower edge lies near the joint, so sy beats the wing about its root, and a negative value
// throws the tip below the body.
const Shape wing = polygon({{-100, 10}, {-136, -196}, {72, 10}});

void drawBody(Canvas& c, Color color) {
    Cutout()
        .add(polygon({{-30, 36}, {-300, -104}, {-40, -26}}), shade(color))
        .add(polygon({{30, 36}, {240, -126}, {116, 0}}), color)
        .add(polygon({{232, -142}, {330, -74}, {214, -96}}), damageRed)
        .add(polygon({{-118, 0}, {0, -40}, {130, 0}, {10, 78}}), mix(color, rose, 0.3))
        .draw(c);
}

// The far wing, the body and the near wing are made in this order, from back to front. Both wings
// follow the same beats. The pin that comes back has no place and no visibility of its own, so
// each caller gives it x, y and a time to be shown.
int crane(Effect& e, Color color, double size, const Effect::Keys& beats) {
    const int bird = e.pin();
    const auto addWing = [&](Point at, Color tone, double way) {
        const int joint = e.paper(wing.scaled(way * size, size, {0, 0}), tone, at * size, 0, bird);
        e.move(joint, "sy", beats);
    };
    addWing({30, 0}, shade(color), -0.8);
    e.drawn(
        Box{-320 * size, -160 * size, 670 * size, 260 * size},
        [=](Canvas& c) {
            c.at({0, 0}, size, [&] { drawBody(c, color); });
        },
        {}, 0, bird);
    addWing({-4, 14}, color, 1);
    return bird;
}

void drawFlock(Canvas& c, Color color) {
    for (const Point place : {Point{120, 0}, {10, -84}, {-20, 70}, {-130, -20}})
        c.at(place, 0.24, [&] {
            // At a scale of 0.24 a line of 14 comes out about 3.4 wide. A usual line would almost
            // vanish on birds this small.
            c.line = 14;
            drawBody(c, color);
            c.cut(wing.moved(0, 14), color);
        });
}

void raiseSun(Effect& e) {
    const int sun = e.coarsely(0.4, [&] { return e.paper(circle({0, 0}, 180), 0xE8483C, middle); });
    stage::pop(e, sun, 0, 1.35);
}

void sendFlock(Effect& e, Color color, double begin, double height) {
    const int flock = e.drawn(
        {-220, -150, 430, 290}, [color](Canvas& c) { drawFlock(c, color); }, middle - Point{0, height});
    // One pass takes a second and runs from 700 left of the middle to 1000 right of it.
    e.move(flock, "x", {{begin, -700}, {begin + 1, 1000}});
    e.move(flock, "y", {{begin, -30}, {begin + 0.25, 20}, {begin + 0.5, -20}, {begin + 0.75, 30}, {begin + 1, 60}});
    stage::show(e, flock, begin, begin + 1);
}

void unfold(Effect& e, Color color) {
    const int sheet = e.paper(polygon({{0, -150}, {150, 0}, {0, 150}, {-150, 0}}), color, middle);
    // The sheet is folded to a twentieth of its width by 0.14. The crane is shown from 0.1, so one
    // passes into the other.
    e.move(sheet, "sx", {{0, 0.3}, {0.06, 1}, {0.14, 0.05}});
    stage::show(e, sheet, 0, 0.16);
    const int great = crane(
        e, color, 0.88,
        {{0.1, 0.1}, {0.2, 1.1}, {0.42, 1}, {0.5, -0.5}, {0.62, 1.05}, {leaves, 1}, {leaves + 0.08, -0.5}, {1.2, 1}});
    // The crane's pin stands at the origin, so the keys have to contain the middle itself, here
    // 270 at first and 320 when she leaves.
    e.move(great, "x", {{0.1, middle.x - 30}, {leaves, middle.x + 20}, {1.4, 1300}});
    e.move(great, "y", {{0.1, 150}, {0.42, 155}, {0.5, 185}, {leaves, 160}, {1.4, 420}});
    e.size(great, {{0.1, 0.2}, {0.2, 1.15}, {0.28, 1}});
    stage::show(e, great, 0.1, 1.42);
}

void dropEgg(Effect& e, Color color) {
    constexpr double falls = leaves - 0.1, lands = 1.04;
    // The egg is drawn standing on its joint. Squashing and rocking therefore happen about its
    // foot, and it does not leave the floor.
    const int egg = e.paper(ellipse({0, -50}, 40, 52), color, {middle.x, 0});
    // It starts at 150, close to the height of 160 the crane has when she leaves.
    e.move(egg, "y", {{falls, 150}, {lands, 0}, {lands + 0.06, 30}, {lands + 0.12, 0}});
    e.move(egg, "sy", {{lands - 0.02, 1.15}, {lands + 0.01, 0.65}, {lands + 0.06, 1.1}, {lands + 0.12, 1}});
    e.move(egg, "turn", {{lands + 0.12, 0}, {lands + 0.15, 12}, {lands + 0.18, -12}, {hatches, 0}});
    stage::show(e, egg, falls, hatches + 0.05);
    e.lands(lands);
    e.heard(lands, "SP_ult_late");
}

void hatch(Effect& e, Color color) {
    Effect::Keys hurry;
    // Eleven keys, 0.07 apart, end at 1.95, just before the act does.
    for (int i = 0; i < 11; ++i) hurry.push_back({hatches + 0.07 * i, i % 2 ? 0.3 : 1});
    const int small = crane(e, mix(rose, color, 0.5), 0.36, hurry);
    e.move(small, "x", {{hatches, middle.x}, {1.4, middle.x}, {end, 1100}});
    e.move(small, "y", {{hatches, 30}, {1.4, 190}, {1.52, 150}, {1.64, 230}, {1.76, 180}, {end, 280}});
    e.move(small, "turn", {{1.4, 0}, {1.46, 14}, {1.58, -16}, {1.7, 12}, {1.84, -14}});
    stage::show(e, small, hatches, end);
    // This half hangs on the small crane and moves with her. Her neck ends at 240, -126, which at
    // a size of 0.36 is about 86, -45, so the cap sits there.
    e.paper(polygon({{-26, 6}, {-13, -4}, {0, 8}, {13, -4}, {26, 6}, {20, -22}, {0, -34}, {-20, -22}}), color,
            {96, -44}, 12, small);
    // The other half has no parent and stays where the egg stood.
    const int shell =
        e.paper(polygon({{-40, -50}, {-20, -34}, {0, -54}, {20, -34}, {40, -50}, {26, -8}, {0, 2}, {-26, -8}}), color,
                {middle.x, 0});
    stage::show(e, shell, hatches, end);
}

}  // namespace

void SP(Effect& e, Color color) {
    e.act("Start", end);
    e.fineness = 0.7;
    constexpr Color dusk = 0x6A3157;
    e.move(stage::sheet(e, dusk), "a", {{0, 0}, {0.1, 0.65}, {1.1, 0.65}, {1.35, 0}});
    raiseSun(e);
    // The flocks start at 0.3, 0.52 and 0.74, each 40 higher than the one before. They come before
    // the crane, and so fly behind her.
    for (int i = 0; i < 3; ++i) sendFlock(e, mix(rose, color, 0.45 + 0.2 * i), 0.3 + 0.22 * i, 40.0 * i - 10);
    unfold(e, color);
    dropEgg(e, color);
    hatch(e, color);
}

}  // namespace ultimates
