// Stone, and what is dug out of it or built from it.

#include <algorithm>

#include "content/pictures/places/landmarks/Drawing.h"

using namespace art;

namespace scenery {

namespace {

// Paints rock and what people make of it, from boulders, cliffs and a volcano to mines, kilns and
// ruins. Most painters lay down an outline first and then clip to it, so that shading can be drawn
// roughly and still end at the edge. Light comes from the left, so right sides are mixed towards
// the shade colour. Variation comes from the drawing's seed or its any(), and ruinedColumn serves
// both ruin and colonnade. The table at the end joins names to painters.
void boulder(const Drawing& d) {
    const Color stone = 0xB0A69C;
    const Shape body = rock({0, 2}, 120, 100, d.seed);
    d.put(body, stone, 4);
    d.c.inside(body, [&] {
        d.fill(polygon({{8, -104}, {2, -62}, {22, -40}, {14, 4}, {70, 4}, {70, -104}}, 2),
               mix(stone, shade(stone), 0.5));
        d.fill(polygon({{2, -62}, {22, -40}, {-14, -34}, {-30, -56}}, 2), mix(stone, light(stone), 0.3));
    });
}

// A face of rock in steps, as quarrymen leave it.
void cliff(const Drawing& d) {
    const Color stone = d.any(2) ? 0xC88E66 : 0xBC8460;
    Dice dice(d.seed);
    // One step of the cliff: its upper and lower edge, and half its width.
    struct Bench {
        double top, bottom, half;
    };
    double lean = 0;
    const double upper = dice.between(-72, -58), lower = dice.between(-40, -26);
    // Each bench reaches 4 below the top of the next, which is painted over it, so no gap opens
    // between them. With upper at -60 and lower at -30 they span -100 to -56, -60 to -26 and -30
    // to 4, and grow wider on the way down.
    for (const auto& [top, bottom, half] : {Bench{-100, upper + 4, 29}, {upper, lower + 4, 42}, {lower, 4, 54}}) {
        // The lowest bench stands straight so the foot stays centred. Comparing doubles exactly
        // works here because top is a copy of lower, and the other two tops are always higher up.
        lean = top == lower ? 0 : dice.between(-11, 11);
        const double left = lean - half, right = lean + half * dice.between(0.86, 1.08);
        const Shape block = polygon({{left - 3, bottom},
                                     {left, top + 9},
                                     {left + 7, top + 1},
                                     {lean, top},
                                     {right - 8, top + 2},
                                     {right, top + 11},
                                     {right + 3, bottom}},
                                    1);
        sheet(d.c, block, d.air(stone), 4);
        d.c.inside(block, [&] {
            // Split along its faces; those on the right turn away from the light.
            for (double x = left + dice.between(6, 14); x < right + 6;) {
                // How far the face lies to the right, from 0 to 1, which deepens its shade:
                // halfway across, a roll of 1 gives 0.12 + 0.25 = 0.37. The clamp is needed
                // because faces may start beyond the full width, up to 6 past the right edge.
                const double next = x + dice.between(9, 20), away = std::clamp((x - left) / (2 * half), 0.0, 1.0);
                d.fill(polygon({{x, top - 2},
                                {next, top - 2},
                                {next + dice.between(-4, 4), bottom + 2},
                                {x + dice.between(-3, 5), bottom + 2}}),
                       mix(stone, shade(stone), 0.12 + 0.5 * away * dice.between(0.6, 1.1)));
                // A gap of up to 7 leaves bare stone between faces. Since next is at least 9
                // further on, the loop always comes to an end.
                x = next + dice.between(0, 7);
            }
            // The sunlit ledge. It goes over the faces, follows the top of the outline 3 to 4.5
            // lower down, and sticks out above and at the sides where the clip removes it.
            d.fill(polygon({{left - 4, top + 12},
                            {left + 7, top + 5},
                            {lean, top + 4.5},
                            {right - 8, top + 6},
                            {right + 4, top + 14},
                            {right + 4, top - 6},
                            {left - 4, top - 6}},
                           1),
                   light(stone));
        });
    }
}

// A side wall of a cave: it carries the roof.
void rockPillar(const Drawing& d) {
    Dice dice(d.seed);
    const Color stone = 0x8A6E7C;
    // Outline and shadow are moved by the same amount; moving only one would pull the shadow off
    // its wall.
    const double swell = dice.between(-6, 6);
    const Shape body = path(
                           "M-34 4 C-30 -20 -26 -40 -24 -62 C-24 -84 -44 -104 -80 -130 V-420 H80 V-130 C46 -106 26 -84 "
                           "25 -60 C25 -38 30 -18 36 4 Z")
                           .moved(swell, 0);
    sheet(d.c, body, d.air(stone), 6);
    d.c.inside(body, [&] {
        d.fill(path("M6 6 C10 -20 2 -44 8 -66 C14 -96 40 -110 84 -140 V6 Z").moved(swell, 0),
               mix(stone, shade(stone), 0.6));
        // Chips may fall outside the wall, where the clip cuts them. Every third one, at i 0, 3
        // and 6, catches the light and the other six are dark.
        for (int i = 0; i < 9; ++i) {
            const Point at{dice.between(-28, 24), dice.between(-110, -6)};
            d.fill(polygon({at, at + Point{dice.between(5, 13), dice.between(-5, 2)},
                            at + Point{dice.between(6, 12), dice.between(5, 11)}, at + Point{-3, 8}},
                           1),
                   i % 3 ? mix(stone, shade(stone), 0.45) : mix(stone, light(stone), 0.3));
        }
    });
}

void crystals(const Drawing& d) {
    constexpr Color lodes[] = {0x6FC4E8, 0xB98AE0, 0x6FD8C4};
    const Color lode = lodes[d.any(3)];
    // Position, height and lean, in the order of painting: the tall middle crystal covers the two
    // beside it, and the small outer ones come last.
    for (const auto& [x, height, lean] : {std::tuple{-16.0, 74.0, -16.0},
                                          {20.0, 66.0, 19.0},
                                          {2.0, 100.0, 2.0},
                                          {-30.0, 40.0, -36.0},
                                          {34.0, 36.0, 38.0}}) {
        const double half = height * 0.13;
        // Turns a shape about the foot of its crystal, so the base stays put while the tip leans
        // out. All three faces go through it and therefore keep their shared edges. The copies x =
        // x and lean = lean are there because C++17 does not let a lambda capture structured
        // bindings directly.
        const auto turned = [&, x = x, lean = lean](const Shape& shape) { return shape.turned(lean, {x * 0.5, 0}); };
        // Feet stand at half of x, so the crystals crowd together at the ground and spread as they
        // lean: -16 puts the foot at -8.
        const double at = x * 0.5;
        d.put(turned(polygon({{at - half * 0.8, 3},
                              {at - half, -height * 0.72},
                              {at, -height},
                              {at + half, -height * 0.7},
                              {at + half * 0.8, 3}})),
              lode, 2);
        d.fill(turned(polygon({{at + half * 0.1, 3},
                               {at + half * 0.2, -height * 0.66},
                               {at, -height},
                               {at + half, -height * 0.7},
                               {at + half * 0.8, 3}})),
               mix(lode, shade(lode), 0.5));
        d.fill(turned(polygon({{at - half * 0.8, 3},
                               {at - half, -height * 0.72},
                               {at - half * 0.5, -height * 0.7},
                               {at - half * 0.5, 3}})),
               light(lode));
    }
}

// The glow is a painter of its own, which the table lists beside crystals() as a third value.
void crystalGlow(const Drawing& d) { d.c.glow({0, -44}, 130, Color(0xB8DCF0).faded(0.42)); }

void volcano(const Drawing& d) {
    const Color stone = 0x7A5866;
    d.c.glow({0, -96}, 80, ember.faded(0.7));
    const Shape cone = path("M-96 4 C-54 -28 -32 -68 -19 -96 L-9 -91 L2 -95 L10 -91 L19 -96 C32 -68 54 -28 96 4 Z");
    sheet(d.c, cone, d.air(stone), 4);
    d.c.inside(cone, [&] {
        d.fill(path("M4 -98 C10 -70 4 -50 18 -30 C26 -16 24 -4 34 6 H100 V-98 Z"), mix(stone, shade(stone), 0.5));
        // The flow starts at -98, above the rim, and is a little wider than the crater, so the
        // clip gives it the jagged edge of the rim.
        const Shape lava = path(
            "M-20 -98 H20 C17 -84 10 -82 13 -66 C17 -48 8 -40 14 -24 C18 -12 26 -6 26 6 H17 C18 -4 8 -12 6 -26 C3 -44 "
            "8 -52 2 -62 C0 -48 -6 -46 -7 -34 C-8 -26 -13 -28 -12 -38 C-10 -52 -13 -60 -10 -74 C-12 -84 -16 -86 -20 "
            "-98 Z");
        // Stroked before it is filled, so the fill covers the inner half of the line and only a
        // thin border is left.
        d.c.stroke(lava, ember, 3);
        d.c.fill(lava, {0, -98}, 0xFFC860, {0, 4}, 0xF08A3A);
    });
}

void peak(const Drawing& d) {
    const Color snow = 0xE6EDF8, rock = 0xA6B8D8;
    const Shape whole = polygon(
        {{-112, 4}, {-60, -42}, {-46, -47}, {-8, -95}, {2, -101}, {13, -90}, {36, -58}, {50, -53}, {72, -30}, {116, 4}},
        1);
    d.fill(whole, snow);
    d.c.inside(whole, [&] {
        // Shadows overlap from here on, the darker one over the first, and run out to 120 where
        // the clip ends them at the slope.
        d.fill(polygon({{2, -104}, {8, -78}, {-4, -62}, {14, -46}, {8, -30}, {30, 4}, {120, 4}, {120, -104}}, 1), rock);
        d.fill(polygon({{36, -60}, {30, -40}, {44, -34}, {42, -16}, {60, 4}, {120, 4}, {120, -60}}, 1),
               mix(rock, shade(rock), 0.3));
        d.fill(polygon({{-60, -44}, {-50, -30}, {-58, -18}, {-40, 4}, {-120, 4}}, 1), mix(snow, rock, 0.6));
        d.fill(polygon({{-22, -60}, {-14, -50}, {-26, -36}, {-16, -24}, {-34, -34}}, 1), mix(snow, rock, 0.8));
    });
}

// Daylight at the end of the gallery.
void tunnel(const Drawing& d) {
    const Shape mouth = path("M-44 3 C-50 -40 -42 -86 -6 -94 C30 -98 46 -56 44 3 Z");
    // Both frames are the mouth itself, enlarged about the middle of its floor, so they widen
    // while their feet stay at y 3. The top at -94 rises to about -117 for the outer frame and
    // -104 for the inner one.
    d.put(mouth.scaled(1.24, {0, 3}), 0xA88690, 5);
    d.put(mouth.scaled(1.1, {0, 3}), 0xC4A088, 3);
    d.c.fill(mouth, 0xFFF2CE);
    d.c.glow({0, -40}, 110, Color(0xFFF0C0).faded(0.8));
    // The same props twice, the second at 0.56 to look further away: posts at 32 move in to about
    // 18, and the beam comes down from -78 to about -44.
    for (const double size : {1.0, 0.56}) {
        for (const double x : {-32.0, 32.0})
            d.put(rect(x * size - 3.6 * size, -72 * size, 7.2 * size, 74 * size), wood, 1);
        d.put(roundRect(-42 * size, -78 * size, 84 * size, 9 * size, 2), light(wood), 1.5);
    }
}

// Draws one column around x 0, complete with its capital or broken off. The flag picks the shaft
// and whether anything is laid on top of it.
void ruinedColumn(const Drawing& d, bool isWhole) {
    const Color stone = 0xCDBCB2;
    // For a whole shaft this is its flat upper end. A broken one has its edge around it, from top
    // - 16 to top + 8, that is from -90 to -66.
    const double top = isWhole ? -88 : -74;
    d.put(rect(-21, -6, 42, 9).add(rect(-18, -11, 36, 6)), mix(stone, shade(stone), 0.2), 2);
    const Shape shaft =
        isWhole
            ? polygon({{-14, -10}, {-11.5, top}, {11.5, top}, {14, -10}})
            : polygon(
                  {{-14, -10}, {-12, top - 10}, {-6, top - 16}, {-1, top - 7}, {5, top - 4}, {12, top + 8}, {14, -10}});
    d.put(shaft, stone, 4);
    d.c.inside(shaft, [&] {
        // The grooves start 20 above top and are 110 long, enough to pass both ends of either
        // shaft; the clip fits them.
        for (const double x : {-8.4, -3.2, 2.6, 8.0})
            d.fill(rect(x, top - 20, 1.5, 110), mix(stone, shade(stone), 0.5));
        for (const double y : {-34.0, -61.0}) d.fill(rect(-16, y, 32, 1.2), mix(stone, shade(stone), 0.8));
    });
    if (isWhole) {
        d.put(path("M-12 -87 H12 L17 -94 H-17 Z"), mix(stone, shade(stone), 0.3), 1);
        d.put(rect(-21, -101, 42, 8), stone, 2);
    }
}

void ruin(const Drawing& d) {
    // A 0 from any(2) gives a broken column, a 1 a whole one.
    ruinedColumn(d, d.any(2));
    d.put(rock({26, 3}, 26, 15, d.seed), 0xB0A0A0, 1);
}

void colonnade(const Drawing& d) {
    const Color stone = 0xCDBCB2;
    d.put(rect(-78, -5, 156, 9), mix(stone, shade(stone), 0.3), 2);
    // Only the column at 56 fails x < 50 and is broken. A whole one is 101 high, so at a scale of
    // 0.78 and a foot at -5 it ends near -84, just where the beam below begins. Changing the scale
    // means moving the beam.
    for (const double x : {-58.0, -20.0, 18.0, 56.0}) d.c.at({x, -5}, 0.78, [&] { ruinedColumn(d, x < 50); });
    d.put(polygon({{-74, -84}, {34, -84}, {26, -91}, {32, -99}, {-70, -101}}, 1), stone, 3);
    d.fill(rect(-72, -88, 98, 2), mix(stone, shade(stone), 0.6));
}

void kiln(const Drawing& d) {
    // The chimney starts at -80, and the dome, which reaches -84, is painted over its foot.
    d.put(path("M-9 -80 L-7 -100 H7 L9 -80 Z"), 0x9A5A40, 1);
    const Shape dome = path("M-46 2 C-48 -40 -26 -78 -10 -84 H10 C26 -78 48 -40 46 2 Z");
    d.put(dome, 0xB8704C);
    masonry(d, dome, {-44, -76, 88, 76});
    const Shape door = path("M-15 2 V-16 C-15 -36 15 -36 15 -16 V2 Z");
    d.put(door.scaled(1.2, {0, 2}), 0x8A4E38, 1);
    d.fill(door, ink);
    // The glow has to come after the dark doorway, which would otherwise cover it; the flame goes
    // on top.
    d.c.glow({0, -8}, 26, ember.faded(0.9));
    d.fill(path("M-10 2 C-12 -8 -4 -10 -4 -20 C4 -16 4 -10 8 -12 C12 -6 10 0 9 2 Z"), energyYellow);
}

void oreCart(const Drawing& d) {
    d.line(Shape().moveTo({-70, 1}).lineTo({70, 1}), iron, 3);
    // The ore ends flat at -58, and the tub, painted next from -62 down, hides that edge.
    d.put(blob({{-40, -58}, {-24, -84}, {-4, -78}, {12, -94}, {30, -76}, {42, -58}}), d.any(2) ? 0x9A9088 : 0xC98F5E);
    d.put(polygon({{-50, -62}, {50, -62}, {38, -18}, {-38, -18}}, 3), wood);
    d.fill(rect(-48, -58, 96, 5).add(rect(-40, -28, 80, 5)), iron);
    // With the centre at -11 and a radius of 12 the wheels touch the rail at y 1.
    for (const double x : {-24.0, 24.0}) {
        d.put(circle({x, -11}, 12), iron, 1);
        d.fill(circle({x, -11}, 4), steel);
    }
}

void crane(const Drawing& d) {
    d.put(path("M-26 2 L-20 -10 H8 L14 2 Z"), walnut, 1);
    d.put(limb({-6, -6}, {-6, -92}, 7, 5), wood);
    d.put(limb({-6, -88}, {52, -100}, 5, 4), wood);
    d.put(limb({-6, -54}, {22, -92}, 3, 3), leather, 1);
    // The rope hangs from near the tip of the jib and ends at -52, the upper edge of the crate.
    d.line(Shape().moveTo({50, -99}).lineTo({50, -52}), ink, 1.4);
    d.put(roundRect(38, -52, 24, 22, 2), 0xB98250, 1);
    d.line(Shape().moveTo({38, -52}).lineTo({62, -30}).moveTo({62, -52}).lineTo({38, -30}), leather, 1.6);
    d.put(circle({-6, -24}, 9), brass, 1);
}

void mine(const Drawing& d) {
    d.put(rock({0, 3}, 150, 100, d.seed), 0x8E7A72, 5);
    const Shape mouth = path("M-26 2 V-36 C-26 -56 26 -56 26 -36 V2 Z");
    d.fill(mouth, ink);
    for (const double x : {-29.0, 25.0}) d.put(rect(x, -46, 6, 48), wood, 1);
    d.put(rect(-36, -54, 72, 9), wood, 2);
    d.lamp({0, -38}, 4);
    // The rails close in from 9 to 4 on either side as they rise, which makes the floor seem to
    // run into the hill.
    d.line(Shape().moveTo({-9, 2}).lineTo({-4, -22}).moveTo({9, 2}).lineTo({4, -22}), iron, 2.4);
}

void pickaxe(const Drawing& d) {
    d.put(rock({-6, 3}, 110, 62, d.seed), 0xB8A294, 3);
    // The next seed, so the second rock does not simply repeat the first at another size.
    d.put(rock({48, 3}, 52, 34, d.seed + 1), 0xC4B0A0, 2);
    d.put(limb({-22, -18}, {20, -88}, 6, 5), wood, 1);
    d.put(path("M-26 -99 C0 -106 36 -96 56 -62 C36 -80 4 -90 -26 -99 Z"), steel, 1);
}

// The tower over an old shaft, with the wheel that once lifted the cages.
void headframe(const Drawing& d) {
    d.put(rect(22, -34, 46, 37), 0xA8806A, 3);
    d.put(polygon({{16, -32}, {30, -50}, {62, -50}, {74, -32}}, 2), 0x8A5A58, 2);
    d.window(34, -24, 9, 11);
    for (const auto& [from, to] :
         {std::pair{Point{-34, 2}, Point{-8, -84}}, {Point{16, 2}, Point{0, -84}}, {Point{62, 2}, Point{2, -82}}})
        d.put(limb(from, to, 6, 5), wood, 2);
    for (const double y : {-24.0, -50.0}) {
        // The tower narrows upwards: half is 24 at y -24 and 11 at y -50, so the crosspieces run
        // from -28 to 16 and from -15 to 3.
        const double half = 24 + (y + 24) * 0.5;
        d.put(rect(-half - 4, y, half * 2 - 4, 4.5), leather, 1);
        d.line(Shape().moveTo({-half, y}).lineTo({half - 14, y - 22}).moveTo({half - 8, y}).lineTo({-half + 8, y - 22}),
               leather, 2);
    }
    d.put(ring({-4, -84}, 17, 13.5), iron, 1);
    // Three bars turned about the hub, 60 degrees apart, look like six spokes. At 28 long they
    // reach just into the rim, whose inner width is 27.
    for (const double turn : {15.0, 75.0, 135.0}) d.fill(rect(-5, -98, 2, 28).turned(turn, {-4, -84}), iron);
    d.put(circle({-4, -84}, 3.5), brass, 0);
    d.line(Shape().moveTo({-17, -78}).lineTo({-10, 0}).moveTo({11, -92}).lineTo({44, -44}), ink, 1);
}

// Somebody of importance, up to the chin in the ground.
void stoneHead(const Drawing& d) {
    const Color stone = 0xB4A8A4;
    const Color dark = mix(stone, shade(stone), 0.8);
    const Shape head = path("M-40 4 C-48 -20 -44 -46 -40 -62 L40 -62 C46 -44 48 -20 42 4 Z");
    d.put(head, stone, 4);
    d.c.inside(head, [&] { d.fill(path("M14 -64 L22 -40 L12 -22 L26 4 H60 V-64 Z"), mix(stone, shade(stone), 0.4)); });
    // A hat with a broad brim, and a piece missing.
    d.put(path("M-30 -64 L-26 -92 C-18 -102 14 -104 24 -92 L26 -84 L34 -78 L32 -64 Z"), stone, 3);
    // The brim comes after the crown and covers its lower edge at -64.
    d.put(roundRect(-60, -68, 118, 10, 4), light(stone), 3);
    d.fill(rect(-27, -74, 56, 4), dark);
    // The eye and the lid are shifted, not mirrored, which works because both shapes are the same
    // left and right.
    for (const double side : {-1.0, 1.0}) {
        d.fill(path("M-10 0 C-6 -7 6 -7 10 0 C6 4 -6 4 -10 0 Z").moved(side * 18, -42), dark);
        d.put(path("M-12 0 H12 L10 -5 H-10 Z").moved(side * 18, -47), stone, 1);
    }
    d.put(path("M-5 -44 L-10 -20 C-8 -14 10 -14 12 -20 L5 -44 Z"), light(stone), 2);
    d.put(path("M-30 -10 C-16 -20 -4 -14 0 -11 C4 -14 16 -20 30 -10 C18 -2 6 -6 0 -7 C-6 -6 -18 -2 -30 -10 Z"),
          mix(stone, light(stone), 0.4), 2);
    d.fill(path("M-44 -58 L-30 -50 L-34 -36 L-22 -30 L-36 -28 L-40 -42 Z"), dark);
    // The salt gives the two stones beside the head different seeds, and so different outlines.
    for (const auto& [x, size, salt] : {std::tuple{-52.0, 26.0, 1u}, {54.0, 32.0, 2u}})
        d.put(rock({x, 4}, size * 1.4, size, d.seed + salt), mix(stone, 0xB08A70, 0.4), 2);
}

}  // namespace

// Keys need not match function names: "column" leads to ruin(), so a caller never asks for "ruin".
const Kinds rockThings = {
    {"headframe", {headframe, 112}},
    {"stoneHead", {stoneHead, 126}},
    {"kiln", {kiln, 100}},
    {"oreCart", {oreCart, 104}},
    {"crane", {crane, 90}},
    {"mine", {mine, 150}},
    {"volcano", {volcano, 180}},
    {"boulder", {boulder, 120}},
    {"cliff", {cliff, 108}},
    {"rockPillar", {rockPillar, 70}},
    {"crystals", {crystals, 80, crystalGlow}},
    {"column", {ruin, 44}},
    {"colonnade", {colonnade, 156}},
    {"peak", {peak, 210}},
    {"tunnel", {tunnel, 110}},
    {"pickaxe", {pickaxe, 130}},
};

}  // namespace scenery
