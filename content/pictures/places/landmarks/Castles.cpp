// Walls, and what those bring who fight for them.

#include "content/pictures/places/landmarks/Drawing.h"

using namespace art;

namespace scenery {

namespace {

// The shaft and its footing reach 2 below the ground line, so that no gap shows under the tower.
// The flag is red or teal by the seed.
void tower(const Drawing& d) {
    const Shape shaft = polygon({{-19, 2}, {-16, -66}, {16, -66}, {19, 2}});
    d.put(shaft, 0xA89C92);
    masonry(d, shaft, {-18, -62, 36, 62});
    d.put(rect(-21, -74, 42, 11).add(battlements(-21, 21, -73, 8)), 0xB8ACA0, 2);
    d.window(-3, -52, 6, 11);
    d.line(Shape().moveTo({0, -76}).lineTo({0, -102}), walnut, 1.6);
    d.put(path("M0 -101 L19 -95 L0 -87 Z"), d.any(2) ? ember : teal, 1);
}

void gate(const Drawing& d) {
    const Shape wall = rect(-60, -62, 120, 64).add(battlements(-60, 60, -61, 9));
    d.put(wall, 0x9C9086);
    masonry(d, wall, {-60, -58, 120, 58});
    // The side towers come after the wall and cover its ends. Each is built around its own x, so a
    // change here moves shaft, roof and window together.
    for (const double x : {-44.0, 44.0}) {
        const Shape shaft = rect(x - 16, -80, 32, 82).add(battlements(x - 18, x + 18, -80, 7));
        d.put(shaft, 0xAEA298);
        masonry(d, shaft, {x - 16, -76, 32, 76});
        d.put(pointed(x, -84, -104, 20), ember, 2);
        d.window(x - 3, -62, 6, 11);
    }
    // One outline serves three times: enlarged as the stone frame, as the dark opening, and as the
    // edge that cuts off the grating. Enlarging it from the ground line keeps the frame standing
    // on the ground.
    const Shape opening = path("M-22 2 V-34 C-22 -58 22 -58 22 -34 V2 Z");
    d.put(opening.scaled(1.16, {0, 2}), 0xC4B8AA, 1);
    d.fill(opening, mix(night, ink, 0.4));
    d.c.inside(opening, [&] {
        for (double x = -18; x < 22; x += 9) d.fill(rect(x, -56, 2.4, 32), iron);
        for (double y = -48; y < -26; y += 9) d.fill(rect(-24, y, 48, 2), iron);
        for (double x = -18; x < 22; x += 9) d.fill(pointed(x + 1.2, -25, -18, 2.6).scaled(1, -1, {0, -24}), iron);
    });
}

// Painted from the far parts to the near ones: beam, struts, throwing arm with its bowl and stone,
// and at last the wheels, which cover the ends of the beam.
void catapult(const Drawing& d) {
    d.put(polygon({{-46, -14}, {44, -14}, {46, -6}, {-48, -6}}, 1), wood);
    d.put(limb({-20, -14}, {4, -66}, 6, 5).add(limb({28, -14}, {4, -66}, 6, 5)), leather);
    d.put(limb({30, -18}, {-36, -88}, 6, 4), wood);
    d.put(ellipse({-40, -90}, 12, 8), leather, 1);
    d.put(circle({-40, -96}, 7), 0x9A9088, 1);
    for (const double x : {-32.0, 30.0}) {
        d.put(circle({x, -8}, 11), walnut, 1);
        d.fill(circle({x, -8}, 4), brass);
    }
}

void tent(const Drawing& d) {
    // Chosen once, so that the stripes and the darker entrance belong to the same cloth.
    const Color cloth = d.any(2) ? Color(ember) : Color(0x4F7A98);
    d.line(Shape().moveTo({0, -84}).lineTo({0, -102}), walnut, 2);
    d.put(path("M0 -101 L16 -96 L0 -90 Z"), gold, 1);
    d.put(path("M0 -88 C20 -66 36 -52 52 -46 L46 2 H-46 L-52 -46 C-36 -52 -20 -66 0 -88 Z"), parchment);
    // The stripe is drawn for the right side. A scale of -1 across the middle line mirrors it to
    // the left.
    for (const double side : {-1.0, 1.0})
        d.fill(path("M0 -88 C12 -66 20 -52 28 -44 L24 2 H12 L14 -42 Z").scaled(side, 1, {0, 0}), cloth);
    d.fill(path("M0 -46 L12 2 H-12 Z"), mix(cloth, ink, 0.6));
}

// The wall fills its whole listed width from -60 to 60, so at full height pieces set 120 apart
// meet without a gap.
void rampart(const Drawing& d) {
    const Shape wall = rect(-60, -84, 120, 88).add(battlements(-60, 62, -83, 15));
    d.put(wall, 0xA89C92, 4);
    masonry(d, wall, {-58, -74, 116, 74});
    d.fill(rect(-60, -76, 120, 3), 0x8C8078);
    d.window(-3, -52, 6, 16);
}

// The pole goes first because its lower end, from -102 to -98, has to vanish behind the tip of the
// roof.
void turretTower(const Drawing& d) {
    d.put(rect(-0.8, -118, 1.6, 20), walnut, 0.5);
    const Shape shaft = polygon({{-22, 3}, {-19, -62}, {19, -62}, {22, 3}});
    d.put(shaft, 0xB4A89C, 4);
    masonry(d, shaft, {-20, -58, 40, 58});
    d.put(rect(-24, -70, 48, 10), 0xC2B6AA, 2);
    for (double x = -21; x < 22; x += 10.5) d.fill(rect(x, -61, 5, 3), 0x8C8078);
    d.put(polygon({{-27, -69}, {0, -102}, {27, -69}}, 1), d.any(2) ? ember : Color(0x4F6FA0), 2);
    d.window(-4, -50, 8, 13);
    d.window(-3, -24, 6, 10);
}

// The order of the table is the order of painting, so the largest tent comes last and stands in
// front. The added numbers give each tent a seed of its own, and with it a chance of another
// colour.
void camp(const Drawing& d) {
    for (const auto& [x, y, size, salt] :
         {std::tuple{-52.0, -3.0, 62.0, 1u}, {50.0, -2.0, 70.0, 2u}, {0.0, 2.0, 100.0, 4u}})
        landmark(d.c, "tent", {x, y}, size, d.air, d.seed + salt);
}

void siege(const Drawing& d) {
    landmark(d.c, "turretTower", {26, -2}, 102, d.air, d.seed);
    landmark(d.c, "catapult", {-34, 3}, 66, d.air, d.seed);
}

// Built in layers: the wall with its barred door, the dark box, three guests, then the rail, which
// hides the lower 6 units of their coats, and the awning on top.
void honourBox(const Drawing& d) {
    const Color stone = 0xE0BE90;
    d.put(rect(-42, -52, 84, 55), stone, 4);
    const Shape opening = path("M-15 3 V-18 C-15 -36 15 -36 15 -18 V3 Z");
    d.put(opening.scaled(1.22, {0, 3}), light(stone), 1);
    d.fill(opening, 0x5A4668);
    for (double x = -11; x < 15; x += 5.5) d.fill(rect(x - 0.8, -32, 1.6, 35), 0xA898B4);
    d.fill(rect(-40, -82, 80, 32), 0x8A4A62);
    for (const auto& [x, coat] : {std::pair{-20.0, Color(0x4F8AB8)}, {0.0, Color(gold)}, {20.0, Color(0x74A85A)}}) {
        d.put(roundRect(x - 6.5, -62, 13, 14, 4), coat, 0.5);
        d.put(circle({x, -67}, 5.2), skin, 0.5);
    }
    d.fill(star({0, -74.6}, 5, 4, 2), gold);
    for (const double x : {-40.0, 40.0}) d.post(x, -84, 4, brass);
    d.put(rect(-46, -54, 92, 6), ember, 1);
    // Spreads a row of circles evenly over twice the half width. For 46 and 10 they stand 9.2
    // apart from -41.4 on, with a radius of about 4.8, so that neighbours just overlap.
    const auto scallops = [&](double y, double half, int count) {
        for (int i = 0; i < count; ++i)
            d.put(circle({-half + (i + 0.5) * 2 * half / count, y}, half / count * 1.04), i % 2 ? parchment : ember,
                  0.5);
    };
    scallops(-47, 46, 10);
    // Eight strips, each 9 wide at the top and 12 at the bottom, spread the awning from 72 to 96.
    // The scallops below use the same count, width and order of colours, so each one continues its
    // strip.
    for (int i = 0; i < 8; ++i)
        d.put(polygon({{-36 + 9.0 * i, -100}, {-27 + 9.0 * i, -100}, {-36 + 12.0 * i, -82}, {-48 + 12.0 * i, -82}}),
              i % 2 ? parchment : ember, 0.3);
    scallops(-82, 48, 8);
    d.put(circle({0, -102}, 3.4), gold, 0);
}

void drums(const Drawing& d) {
    const auto drum = [&](double x, double size, Color color) {
        // Shrinks a part about the middle of the foot and then moves it into place. The width of a
        // line does not shrink with the shape, so the cords multiply theirs by the size.
        const auto own = [&](const Shape& shape) { return shape.scaled(size, {0, 0}).moved(x, 2); };
        d.put(own(path("M-62 -84 H62 L54 0 H-54 Z")), color, 3);
        // Five zigzags of 21.6 each run from -54 to 54. The limit of 50 keeps a sixth from
        // starting beyond the edge.
        for (double at = -54; at < 50; at += 21.6)
            d.line(own(Shape().moveTo({at, -80}).lineTo({at + 10.8, -8}).lineTo({at + 21.6, -80})), parchment,
                   2.4 * size);
        d.put(own(roundRect(-57, -10, 114, 11, 4)), brass, 1);
        d.put(own(ellipse({0, -84}, 65, 15)), brass, 1);
        d.fill(own(ellipse({0, -87}, 60, 12)), parchment);
    };
    drum(22, 1, 0x3F6FB0);
    drum(-66, 0.66, 0xC8453A);
}

void spears(const Drawing& d) {
    // The lean moves foot and top in opposite directions. With x 30 and lean 11 the shaft runs
    // from 19 to 41, and the tip goes on to 43.2.
    for (const auto& [x, lean] : {std::pair{-34.0, -7.0}, {0.0, 4.0}, {30.0, 11.0}}) {
        d.put(limb({x - lean, 2}, {x + lean, -82}, 4.4, 4), wood, 1);
        d.put(polygon({{x + lean - 6, -80}, {x + lean * 1.2, -102}, {x + lean + 6, -78}}, 1), steel, 1);
    }
    // The rack comes last, so that the spears stand behind its bars.
    for (const double x : {-52.0, 50.0}) d.post(x, -52, 7, walnut);
    for (const double y : {-48.0, -18.0}) d.put(roundRect(-56, y, 110, 7, 2), leather, 1);
}

void shield(const Drawing& d) {
    d.put(circle({0, -49}, 51), walnut, 4);
    // Opposite quarters share a colour. The field has a radius of 44 on a disc of 51, which leaves
    // a rim of 7.
    for (int quarter = 0; quarter < 4; ++quarter)
        d.fill(sector({0, -49}, 44, 90 * quarter, 90 * quarter + 90), quarter % 2 ? parchment : ember);
    d.put(circle({0, -49}, 13), brass, 1);
}

}  // namespace

// The number is the width at a height of 100, so it has to follow when a drawing gets wider or
// narrower. The camp and the siege ask for their parts by these names, so renaming an entry means
// changing them too.
const Kinds castleThings = {
    {"tower", {tower, 42}},  {"gate", {gate, 124}},       {"catapult", {catapult, 96}},
    {"tent", {tent, 104}},   {"rampart", {rampart, 120}}, {"turretTower", {turretTower, 54}},
    {"camp", {camp, 180}},   {"siege", {siege, 140}},     {"honourBox", {honourBox, 96}},
    {"drums", {drums, 190}}, {"spears", {spears, 112}},   {"shield", {shield, 102}},
};

}  // namespace scenery
