// What stands in streets and lies about there.

#include "content/pictures/places/landmarks/Drawing.h"

using namespace art;

namespace scenery {

namespace {

// Takes both colours from its own dice, thrown with the seed plus 5. The upper bounds 4 and 6 are
// the lengths of the two arrays, so a colour added to either needs its bound raised too. The
// braces are evaluated from left to right: the wall gets the first throw and the roof the second,
// and swapping them would repaint the houses.
void townHouse(const Drawing& d) {
    constexpr Color roofs[] = {0xD8603C, 0x4F6FA8, 0x2E8C8C, 0x9A5048, 0x7A5A96, 0xC07A44};
    constexpr Color walls[] = {0xF4E6C8, 0xF0D8C4, 0xE6E2D4, 0xF6DFAE};
    Dice dice(d.seed + 5);
    // With lamps in the air the windows take the lamp's own colour as it is; without them a dull
    // blue goes through the air like the wall and the roof.
    house(d.c, {0, 1}, 78, 100,
          {d.air(walls[static_cast<std::size_t>(dice.between(0, 4))]),
           d.air(roofs[static_cast<std::size_t>(dice.between(0, 6))]),
           d.air.hasLamps() ? d.air.light.lamp : d.air(0x4A6488), d.air.hasLamps()},
          d.seed);
}

// Heights are negative because y grows downwards, with the ground near 0. Later calls paint over
// earlier ones, here as in the drawings below, so the order of the calls is the order of depth.
void lampPost(const Drawing& d) {
    d.put(path("M-8 1 H8 L4 -7 H-4 Z"), walnut, 1);
    d.put(polygon({{-2.4, 0}, {-1.5, -76}, {1.5, -76}, {2.4, 0}}), walnut, 1);
    d.lamp({0, -85}, 5.5);
    // The frame reaches from -93 to -77 and so has the lamp at -85 in its middle. It comes after
    // the lamp, so that its bars lie across the light.
    d.line(polygon({{-7, -93}, {7, -93}, {5, -77}, {-5, -77}}, 1), walnut, 1.6);
    d.put(polygon({{-9, -92}, {0, -101}, {9, -92}}, 1), walnut, 1);
}

// One of those who live here; neighbours wear other clothes.
void townsman(const Drawing& d, bool looksAway) {
    struct Clothes {
        Color coat, hair;
    };
    constexpr Clothes wardrobe[] = {{0x4A86B4, 0x5A4034}, {0xB8504A, 0x9A5A34}, {0x7A5AA8, 0x3A2C30},
                                    {0x5C9A6A, 0x6A4434}, {0xE0A040, 0x4A3430}, {0xC86A84, 0xC08A44}};
    // One number decides both clothes and hat, and has to stay within 0 to 11. Halved it picks one
    // of the six entries; divisible by three it brings a hat. So 9 gives entry 4 with a hat, while
    // entries 2 (from 4 and 5) and 5 (from 10 and 11) go bareheaded.
    const int number = d.any(12);
    const Clothes& clothes = wardrobe[number / 2];
    for (const double x : {-10.0, 10.0}) d.fill(roundRect(x - 6, -14, 12, 15, 5), shade(shade(clothes.hair)));
    d.put(path("M-12 -60 C-20 -54 -27 -26 -28 -10 C-14 -4 14 -4 28 -10 C27 -26 20 -54 12 -60 Z"), clothes.coat, 4);
    for (const double side : {-1.0, 1.0})
        d.fill(limb({side * 14, -52}, {side * 26, -28}, 12, 10), mix(clothes.coat, shade(clothes.coat), 0.6));
    // Seen from behind, the same circle is simply filled with hair, and the face and fringe below
    // are left out.
    d.put(circle({0, -76}, 20), looksAway ? clothes.hair : skin, 3);
    if (!looksAway) {
        d.fill(path("M-21 -72 C-24 -106 24 -106 21 -72 C16 -84 6 -88 -4 -87 C-12 -86 -18 -80 -21 -72 Z"), clothes.hair);
        d.fill(circle({-7, -72}, 2.6).add(circle({7, -72}, 2.6)), ink);
    }
    // Whatever is added after this line appears only on those who wear a hat.
    if (number % 3) return;
    d.put(path("M-13 -90 C-12 -108 12 -108 13 -90 Z"), 0xE8C070, 2);
    d.put(ellipse({0, -89}, 27, 6), 0xF0CC80, 2);
}
// The table at the end holds functions that take nothing but the drawing, so these two settle the
// direction for it.
void facingTownsman(const Drawing& d) { townsman(d, false); }
void climbingTownsman(const Drawing& d) { townsman(d, true); }

void well(const Drawing& d) {
    // Posts, rope and bucket come first, so that the stones hide the feet of the posts and the
    // rim, which begins at -42, hides all but the top 4 units of the bucket. The roof comes last
    // and covers the upper ends of the posts.
    for (const double x : {-27.0, 27.0}) d.post(x, -78, 5);
    d.line(Shape().moveTo({0, -70}).lineTo({0, -44}), walnut, 1.4);
    d.put(roundRect(-6, -46, 12, 12, 2), leather, 1);
    const Shape stones = roundRect(-35, -38, 70, 40, 7);
    d.put(stones, 0xA9A096);
    masonry(d, stones, {-35, -36, 70, 36});
    d.put(roundRect(-38, -42, 76, 8, 4), 0xBDB4A8, 2);
    d.put(polygon({{-46, -74}, {0, -101}, {46, -74}}, 2), ember);
}

void stall(const Drawing& d) {
    for (const double x : {-42.0, 42.0}) d.post(x, -74, 4);
    d.put(roundRect(-46, -38, 92, 39, 3), leather);
    d.fill(rect(-46, -38, 92, 5), wood);
    const Color goods[] = {ember, gold, moss, rose};
    // Neighbouring pieces share a colour in pairs, and the seed shifts which pair comes first.
    // With seed 1 the pieces 0 and 1 are gold, 2 and 3 moss, 4 and 5 rose, 6 and 7 ember.
    for (int i = 0; i < 8; ++i) d.put(circle({-36 + 10.3 * i, -42}, 5), goods[(i / 2 + d.seed) % 4], 0.5);
    // Eight stripes of 13 units fill the awning from -52 to 52. The upper corners are drawn in by
    // 0.86, to about 44.7 on either side, and neighbours compute the same shared edge, so no gap
    // opens between them.
    for (int stripe = 0; stripe < 8; ++stripe) {
        const double x = -52 + 13.0 * stripe;
        const Shape cloth = Shape()
                                .moveTo({x * 0.86, -98})
                                .lineTo({(x + 13) * 0.86, -98})
                                .lineTo({x + 13, -72})
                                .curveTo({x + 11, -64}, {x + 2, -64}, {x, -72})
                                .close();
        d.put(cloth, stripe % 2 ? parchment : (d.any(2) ? ember : teal), 1);
    }
}

void fountain(const Drawing& d) {
    d.put(path("M-58 -16 H58 L50 2 H-50 Z"), 0xA9A096);
    d.fill(ellipse({0, -16}, 56, 7), 0x6FC0D0);
    d.put(path("M-6 -12 L-4 -52 H4 L6 -12 Z"), 0xBDB4A8, 1);
    d.put(path("M-28 -56 H28 C24 -44 12 -40 0 -40 C-12 -40 -24 -44 -28 -56 Z"), 0xA9A096, 2);
    // Two jets to each side leave the spout at -88 and end at -20, which still lies on the water.
    // With a reach of 34 a jet comes down at 34 * 1.15 = 39.1, well within the half width of 56.
    for (const double side : {-1.0, 1.0})
        for (const double reach : {20.0, 34.0})
            d.line(Shape().moveTo({0, -88}).curveTo({side * reach * 0.6, -104}, {side * reach, -80},
                                                    {side * reach * 1.15, -20}),
                   0xDFF4F4, 2);
    d.put(path("M-3 -54 L-1.6 -88 H1.6 L3 -54 Z"), 0xBDB4A8, 1);
    d.put(circle({0, -66}, 6), brass, 1);
}

void clockTower(const Drawing& d) {
    const Shape shaft = polygon({{-19, 2}, {-17, -70}, {17, -70}, {19, 2}});
    d.put(shaft, 0xC0A488);
    // The box for the masonry begins at -38, just under the dial, whose lower edge is at -53 +
    // 13.5 = -39.5.
    masonry(d, shaft, {-18, -38, 36, 40});
    d.put(path("M-6 2 V-12 C-6 -20 6 -20 6 -12 V2 Z"), walnut, 0);
    d.put(rect(-21, -73, 42, 5), 0x9A7A66, 1);
    d.put(polygon({{-24, -72}, {0, -104}, {24, -72}}, 1), teal);
    // The glow has to come before the dial: its radius of 30 then shows as a halo around the 13.5
    // of the dial and does not wash out the face.
    d.c.glow({0, -53}, 30, d.air.light.lamp.faded(0.45));
    d.put(circle({0, -53}, 13.5), gold, 1);
    d.fill(circle({0, -53}, 11.2), bone);
    // Each mark is made at twelve o'clock and turned about the middle of the dial by 30 degrees an
    // hour. Hours 0, 3, 6 and 9 leave no remainder and get the longer mark.
    for (int hour = 0; hour < 12; ++hour)
        d.fill(rect(-0.6, -63.4, 1.2, hour % 3 ? 1.6 : 3).turned(30 * hour, {0, -53}), leather);
    // The long hand points almost straight up and the short one about 119 degrees clockwise from
    // there, so the clock shows roughly four.
    d.line(Shape().moveTo({0, -53}).lineTo({0.5, -61}).moveTo({0, -53}).lineTo({5.5, -50}), ink, 1.5);
}

void statue(const Drawing& d) {
    d.put(path("M-26 2 L-22 -12 H22 L26 2 Z"), 0xA9A096);
    d.put(rect(-17, -36, 34, 25), 0xBDB4A8);
    d.fill(roundRect(-10, -30, 20, 9, 1), brass);
    const Color bronze = 0x7FA08A;
    // A lamplighter with his pole.
    d.put(path("M-11 -36 C-12 -56 -8 -66 0 -67 C8 -66 12 -56 11 -36 Z"), bronze, 1);
    d.put(circle({0, -73}, 7), bronze, 1);
    d.put(path("M-11 -77 H11 L6 -80 C5 -86 -5 -86 -6 -80 Z"), shade(bronze), 1);
    // One line holds two strokes: the second moveTo lifts the pen between arm and pole. The arm
    // ends at x = 18, where the pole stands, and the lamp sits just above the pole's upper end at
    // -92.
    d.line(Shape().moveTo({9, -52}).lineTo({18, -62}).moveTo({18, -36}).lineTo({18, -92}), bronze, 3);
    d.lamp({18, -96}, 4);
}

void handcart(const Drawing& d) {
    d.put(limb({44, -40}, {92, -58}, 5, 4), leather, 1);
    d.post(58, -40, 4, leather);
    const Color goods[] = {0xE08A3A, 0x7FA84A, 0xC8502E, 0xE3B84A};
    // Only the first entry names the tuple. The type of the list is deduced from it, and the other
    // braces are converted to that type.
    for (const auto& [x, y, r] : {std::tuple{-38.0, -60.0, 15.0},
                                  {-12.0, -64.0, 18.0},
                                  {18.0, -60.0, 14.0},
                                  {38.0, -58.0, 10.0},
                                  {4.0, -80.0, 14.0},
                                  {-24.0, -82.0, 12.0}}) {
        // Mixes the lowest two bits of the radius into the choice, so that sizes differ in colour.
        // Both sides are below 4, and so is their exclusive or, which keeps the index in range as
        // long as there are four colours. If any gives 1, radius 15 (bits 3) takes colour 2,
        // radius 18 (bits 2) colour 3 and radius 12 (bits 0) colour 1.
        d.put(ellipse({x, y}, r, r * 0.86), goods[d.any(4) ^ (static_cast<int>(r) & 3)], 1);
        d.line(Shape().moveTo({x, y - r * 0.8}).lineTo({x + 2, y - r * 1.2}), moss, 3);
    }
    // The box follows its load and hides the lower part of it; the wheel in turn has to come after
    // the box.
    d.put(polygon({{-62, -56}, {54, -56}, {44, -24}, {-52, -24}}, 2), wood);
    d.fill(rect(-60, -52, 112, 4).add(rect(-54, -32, 100, 4)), leather);
    d.put(ring({-8, -20}, 22, 16), walnut, 1);
    // Each bar is centred on the hub and runs right through it, so four turns make eight spokes.
    // They reach 18 units out and end inside the rim, which lies between 16 and 22.
    for (const double turn : {0.0, 45.0, 90.0, 135.0}) d.fill(rect(-9.5, -38, 3, 36).turned(turn, {-8, -20}), walnut);
    d.put(circle({-8, -20}, 5), brass, 0);
}

void bench(const Drawing& d) {
    for (const double x : {-64.0, 64.0}) {
        d.put(limb({x, 0}, {x, -92}, 7, 6), 0x4A4A52, 1);
        d.put(limb({x * 0.92, 0}, {x * 0.92, -42}, 7, 7), 0x4A4A52, 1);
    }
    for (const double y : {-90.0, -70.0}) d.put(roundRect(-74, y, 148, 13, 4), wood, 2);
    // The seat comes last and covers the upper ends of the shorter front legs, which stop at -42.
    d.put(roundRect(-78, -48, 156, 13, 4), light(wood), 4);
}

void flowerTub(const Drawing& d) {
    Dice dice(d.seed);
    const Color flowers[] = {rose, gold, bone, 0x9A6AC0};
    d.put(blob({{-46, -48}, {-40, -78}, {-14, -96}, {14, -94}, {42, -76}, {46, -48}, {0, -36}}), 0x5F9148, 2);
    const int kind = d.any(4);
    // Every third flower, beginning with the first, takes the next colour: 6 of the 16. The
    // remainder wraps the last kind, 3, round to rose. The place is thrown x first, then y, so
    // another throw in between would move the flowers that follow.
    for (int i = 0; i < 16; ++i) {
        const Point at{dice.between(-38, 38), dice.between(-88, -48)};
        d.put(circle(at, 7), flowers[i % 3 ? kind : (kind + 1) % 4], 0);
        d.fill(circle(at, 2.4), gold);
    }
    // The tub is painted over the lowest flowers. One centred at -48 reaches down to -41, past the
    // tub's edge at -46.
    d.put(polygon({{-44, -46}, {44, -46}, {34, 2}, {-34, 2}}, 3), wood);
    d.fill(rect(-42, -38, 84, 6).add(rect(-36, -12, 72, 6)), iron);
}

// Two cabins in the snow, with light behind their windows.
void cabins(const Drawing& d) {
    // Here x is the middle of the cabin, and nearly all other measures are shares of width and
    // height, with the ridge at -h. A new size therefore keeps its proportions.
    const auto cabin = [&](double x, double w, double h, Color wall) {
        d.put(rect(x - w / 2, -h * 0.56, w, h * 0.56 + 3), wall, 3);
        // The boards stay 8 units apart whatever the size, so a higher cabin has more of them:
        // five lines at a height of 76, seven at 98.
        for (double y = -h * 0.5; y < 0; y += 8) d.fill(rect(x - w / 2, y, w, 1.2), mix(wall, shade(wall), 0.7));
        const double pane = w * 0.16;
        for (const double side : {-0.3, 0.3}) {
            const Shape glass = roundRect(x + side * w - pane / 2, -h * 0.44, pane, pane * 1.25, 1.5);
            // The glow lies under the window, and the glass is filled after its contour and covers
            // what of it falls inside the pane. The colour of the glass is handed to the canvas as
            // it is, without passing through the air as the frame does.
            d.c.glow({x + side * w, -h * 0.36}, pane * 2.6, Color(0xFFD070).faded(0.6));
            d.c.stroke(glass, d.air(walnut), 2);
            d.c.fill(glass, 0xFFE49A);
        }
        d.fill(roundRect(x - w * 0.08, -h * 0.36, w * 0.16, h * 0.4, 2), walnut);
        // The chimney's foot at -0.74 of the height is below the slope of the roof there, so it
        // must be painted before the roof to seem to come out of it.
        d.put(rect(x + w * 0.2, -h * 1.04, w * 0.11, h * 0.3), 0xA8685A, 1);
        const Shape roof =
            polygon({{x - w * 0.64, -h * 0.5}, {x - w * 0.12, -h}, {x + w * 0.12, -h}, {x + w * 0.64, -h * 0.5}}, 3);
        d.put(roof, 0xF4F8FF, 3);
        d.fill(polygon({{x - w * 0.64, -h * 0.5},
                        {x - w * 0.6, -h * 0.55},
                        {x + w * 0.6, -h * 0.55},
                        {x + w * 0.64, -h * 0.5}},
                       1),
               0xA8BCE0);
    };
    // The roofs overlap, the left one reaching to about -4 and the right one beginning at about
    // -24. So the order of these calls puts the larger cabin in front.
    cabin(-46, 66, 76, 0xB07A50);
    cabin(30, 84, 98, 0xC08A58);
}

void crates(const Drawing& d) {
    const auto crate = [&](double x, double foot, double size, Color color) {
        d.put(roundRect(x, foot - size, size, size, 2), color);
        d.line(rect(x + 3, foot - size + 3, size - 6, size - 6), leather, 2.4);
        d.line(Shape().moveTo({x + 4, foot - size + 4}).lineTo({x + size - 4, foot - 4}), leather, 2.4);
    };
    crate(-54, 2, 50, 0xB98250);
    crate(0, 2, 46, 0xA8743F);
    // Stands on the first crate, whose upper edge is at 2 - 50 = -48. Whoever changes that size
    // has to change this foot as well.
    crate(-34, -48, 48, 0xC9955E);
}

void barrels(const Drawing& d) {
    const auto barrel = [&](double x, double foot, double size) {
        // Drawn with its foot at the origin, scaled there and only then moved. The other way
        // round, the scale would shrink the position along with the barrel.
        const Shape body = path("M-25 -98 H25 C37 -66 37 -30 25 2 H-25 C-37 -30 -37 -66 -25 -98 Z")
                               .scaled(size, {0, 0})
                               .moved(x, foot);
        d.put(body, wood, 3);
        // The boards and hoops are plain rectangles, and the hoops are 80 units wide where the
        // body has 68 at most. Kept inside the body, they end at its curved sides. They do not go
        // through the scaling above, so each measure is multiplied by the size here.
        d.c.inside(body, [&] {
            for (const double board : {-17.0, -6.0, 6.0, 17.0})
                d.fill(rect(x + board * size, foot - 98 * size, 1.2, 100 * size), leather);
            for (const double y : {-84.0, -22.0})
                d.fill(rect(x - 40 * size, foot + y * size, 80 * size, 9 * size), iron);
        });
        d.fill(ellipse({x, foot - 97 * size}, 25 * size, 5 * size), light(wood));
    };
    barrel(22, 0, 1);
    barrel(-34, 2, 0.76);
}

void sacks(const Drawing& d) {
    const auto sack = [&](double x, double size, Color cloth) {
        // Scales about the origin before moving, so that the foot of each sack comes to rest at 2
        // whatever its size.
        const auto own = [&](const Shape& shape) { return shape.scaled(size, {0, 0}).moved(x, 2); };
        d.put(own(path("M-32 0 C-46 -30 -34 -66 -12 -76 L-18 -98 C-6 -92 6 -92 18 -98 L12 -76 C34 -66 46 -30 32 0 Z")),
              cloth, 3);
        // The width of a line is not part of the shape and so has to be scaled by itself: 4 * 0.74
        // = 2.96 for the small sack.
        d.line(own(Shape().moveTo({-13, -77}).lineTo({13, -77})), leather, 4 * size);
    };
    sack(-38, 0.74, 0xD8BE90);
    sack(20, 1, 0xE6CFA2);
}

void pots(const Drawing& d) {
    const Color clay[] = {0xC87A4A, 0xB5633A, 0xD9965A, 0x9A5A40};
    const auto pot = [&](double x, double foot, double size, int look) {
        const Shape jar = path("M-16 0 C-30 -16 -26 -40 -12 -48 V-56 H12 V-48 C26 -40 30 -16 16 0 Z");
        d.put(jar.scaled(size, {0, 0}).moved(x, foot), clay[look % 4], 1.5);
        d.fill(rect(-22, -32, 44, 4).scaled(size, {0, 0}).moved(x, foot), bone.faded(0.6));
    };
    pot(-34, 2, 0.9, 0);
    pot(2, 2, 1.05, 1);
    pot(38, 2, 0.85, 2);
    // The upper two stand midway between their neighbours, -16 between -34 and 2, and 20 between 2
    // and 38. They are painted last, in front of the necks below.
    pot(-16, -46, 0.8, 3);
    pot(20, -48, 0.9, 0);
}

void chest(const Drawing& d) {
    d.put(path("M-60 -54 C-60 -104 60 -104 60 -54 Z"), 0xA8683C, 3);
    d.put(roundRect(-62, -56, 124, 58, 4), wood, 3);
    for (const double x : {-44.0, 32.0}) d.fill(path("M0 0 V-92 H12 V0 Z").moved(x, 0), brass);
    // Covers the seam where the box, beginning at -56, overlaps the lid, which ends at -54.
    d.fill(rect(-62, -58, 124, 7), brass);
    d.put(roundRect(-11, -62, 22, 26, 4), gold, 1);
    d.fill(circle({0, -50}, 4), ink);
}

void lantern(const Drawing& d) {
    d.put(ring({0, -92}, 9, 6), walnut, 0.5);
    d.put(roundRect(-24, -8, 48, 10, 2), walnut, 1);
    d.fill(polygon({{-16, -8}, {-20, -62}, {20, -62}, {16, -8}}, 2), 0xC8D8D8);
    for (const double side : {-1.0, 1.0})
        d.put(polygon({{side * 14, -6}, {side * 18, -62}, {side * 22, -62}, {side * 18, -6}}), walnut, 0);
    d.put(polygon({{-28, -60}, {-5, -84}, {5, -84}, {28, -60}}, 2), walnut, 1);
}

// A separate drawing, entered beside the lantern in the table below. Its pane repeats the
// lantern's glass a little narrower, 12.6 against 14 at the foot of the bars, so that the bars
// stay free. Change the measures of both together.
void lanternGlow(const Drawing& d) {
    const Color lamp = d.air.light.lamp;
    d.c.fill(polygon({{-12.6, -9}, {-15.4, -59}, {15.4, -59}, {12.6, -9}}, 2), mix(lamp, bone, 0.35));
    d.c.fill(path("M0 -48 C8 -34 10 -26 6 -18 C3 -12 -3 -12 -6 -18 C-10 -26 -4 -32 0 -48 Z"), 0xFF9A3C);
    d.c.glow({0, -36}, 150, lamp.faded(0.5));
}

void pavilion(const Drawing& d) {
    for (const double x : {-36.0, -13.0, 13.0, 36.0}) d.post(x, -46, 4, 0x9A4A3A);
    d.put(rect(-46, -6, 92, 8), leather, 1);
    const Shape roof =
        path("M-62 -42 C-44 -46 -34 -56 -24 -70 H24 C34 -56 44 -46 62 -42 Q64 -38 60 -37 H-60 Q-64 -38 -62 -42 Z");
    d.put(roof, d.any(2) ? teal : ember);
    // The upper roof is the lower one at 0.52 of its size, drawn towards a point at -100. Its
    // lower edge goes from -37 to -67.2 and, moved by -2, to -69.2, so it rests on the lower
    // roof's top at -70. The colours are asked for in reverse, so that the same answer gives two
    // different roofs.
    d.put(roof.scaled(0.52, {0, -100}).moved(0, -2), d.any(2) ? ember : teal, 2);
    d.put(circle({0, -100}, 3), gold, 0);
    for (const double x : {-24.0, 24.0}) d.lamp({x, -32}, 4.5);
}

void lanternGate(const Drawing& d) {
    for (const double x : {-38.0, 38.0}) d.put(polygon({{x - 5, 2}, {x - 4, -78}, {x + 4, -78}, {x + 5, 2}}), 0xB5523A);
    d.put(rect(-48, -66, 96, 6), 0xB5523A, 1);
    d.put(path("M-64 -92 C-40 -84 40 -84 64 -92 L60 -78 C40 -74 -40 -74 -60 -78 Z"), 0x8A3A34);
    for (const double x : {-22.0, 0.0, 22.0}) {
        // The strings hang from the underside of the beam, -66 + 6 = -60.
        d.line(Shape().moveTo({x, -60}).lineTo({x, -52}), ink, 1.2);
        d.lamp({x, -45}, 6);
    }
}

void bridge(const Drawing& d) {
    d.put(path("M-100 2 C-60 -50 60 -50 100 2 H72 C44 -22 -44 -22 -72 2 Z"), 0xA85A40);
    for (double x = -80; x <= 80; x += 20) {
        // This parabola follows the arch by hand: -38 in the middle, where the arch has its crown
        // at -37, and about -0.9 at 80 to either side. If the path above changes, the factor must
        // too, or the nine posts leave the deck.
        const double y = -38 + 0.0058 * x * x;
        d.put(rect(x - 2, y - 30, 4, 32), 0x8A3A34, 1);
    }
    d.line(Shape().moveTo({-86, -22}).curveTo({-50, -78}, {50, -78}, {86, -22}), 0x8A3A34, 4);
}

void stiltHut(const Drawing& d) {
    for (const double x : {-30.0, -10.0, 12.0, 32.0}) d.post(x, -34, 4, walnut);
    d.put(rect(-46, -38, 92, 6), wood);
    d.put(rect(-32, -66, 64, 30), leather);
    d.window(-20, -58, 11, 13);
    d.put(path("M6 -38 V-58 H20 V-38 Z"), walnut, 0);
    d.put(path("M-48 -62 L-22 -100 H24 L48 -62 C30 -66 -30 -66 -48 -62 Z"), 0xB89A5A);
    d.line(Shape().moveTo({-44, -36}).lineTo({-58, 2}).moveTo({-52, -20}).lineTo({-40, -20}), wood, 2.4);
}

// A low table with a pot and three bowls.
void teaTable(const Drawing& d) {
    for (const double x : {-56.0, 50.0}) d.put(rect(x, -36, 10, 38), 0x8A4A3A, 1);
    d.put(roundRect(-72, -44, 144, 12, 5), 0xA8583F, 3);
    d.put(path("M-34 -46 C-52 -60 -46 -86 -22 -88 H6 C28 -86 36 -60 18 -46 Z"), 0x3F8A86, 3);
    d.put(path("M18 -60 C36 -62 34 -78 46 -82 L50 -76 C42 -70 44 -52 18 -50 Z"), 0x3F8A86, 1);
    d.line(Shape().moveTo({-26, -88}).curveTo({-22, -112}, {8, -112}, {10, -88}), walnut, 4);
    d.put(roundRect(-26, -92, 36, 7, 3), 0x2E6E70, 1);
    d.put(circle({-8, -95}, 4), gold, 0);
    // The bowls are 12 high, so moved to -56 they stand on the table's edge at -44.
    for (const double x : {-58.0, 44.0, 60.0}) d.put(path("M-9 0 H9 L6 12 H-6 Z").moved(x, -56), parchment, 1);
}

void carousel(const Drawing& d) {
    constexpr Color coats[] = {0xF0E4D0, 0x8A5A4A, 0xD8A05A, 0xB8C4D0};
    d.put(rect(-62, -8, 124, 11), 0xB8506A, 3);
    d.put(rect(-60, -12, 120, 5), gold, 1);
    d.put(rect(-11, -62, 22, 52), 0xF0D8A8, 2);
    for (const double y : {-52.0, -36.0, -20.0}) d.lamp({0, y}, 3);
    for (int i = 0; i < 4; ++i) {
        // The horses stand 30.6 apart from -46 to 45.8, the odd ones 7 units lower, as if in
        // mid-ride. There must be as many coats as rounds of this loop.
        const double x = -46 + 30.6 * i, y = i % 2 ? -25 : -32;
        const auto own = [&](const Shape& shape) { return shape.moved(x, y); };
        d.put(rect(x - 0.9, -62, 1.8, 52), gold, 0.5);
        d.put(own(path("M-11 2 C-12 -6 -4 -8 3 -7 L7 -17 L10 -20 L11 -16 L17 -12 L15 -8 L11 -9 L9 0 C11 3 13 6 17 7 "
                       "L14 10 C8 8 5 6 3 5 L-6 5 L-11 13 L-14 12 L-10 4 Z")),
              coats[i], 1);
        d.fill(own(path("M-4 -7 H3 L3 -1 H-5 Z")), i % 2 ? 0x3F86A0 : 0xC8506A);
        d.fill(own(path("M6 -17 L1 -8 L4 -7 L9 -17 Z").add(path("M-11 0 C-18 2 -18 8 -15 11 C-15 6 -12 5 -10 3 Z"))),
               mix(coats[i], shade(coats[i]), 0.8));
    }
    // Eight wedges of 17 units run from -68 to 68 and meet in one tip. The flap under each wedge
    // has the other colour.
    for (int i = 0; i < 8; ++i) {
        const double left = -68 + 17.0 * i;
        d.put(polygon({{0, -97}, {left, -64}, {left + 17, -64}}), i % 2 ? 0xF4E6C8 : 0xC8506A, 0.5);
        d.put(path("M0 0 H17 V5 C17 13 0 13 0 5 Z").moved(left, -65), i % 2 ? 0xC8506A : 0xF4E6C8, 1);
    }
    // A lamp for the middle of each flap, from -68 + 8.5 = -59.5 to 59.5. The limit of 64 lies
    // clear of both the last lamp and the next step at 76.5.
    for (double x = -59.5; x < 64; x += 17) d.lamp({x, -64}, 2);
    d.line(Shape().moveTo({0, -96}).lineTo({0, -106}), walnut, 1.4);
    d.put(path("M0 -107 L14 -102 L0 -98 Z"), gold, 0.5);
}

// It waits on its ropes for whoever dares.
void balloon(const Drawing& d) {
    const Point middle{0, -66};
    for (const double side : {-1.0, 1.0}) {
        d.line(Shape().moveTo({side * 20, -42}).lineTo({side * 8, -17}), walnut, 0.9);
        d.line(Shape().moveTo({side * 8, -8}).lineTo({side * 34, 2}), walnut, 0.9);
    }
    const Shape silk = path(
        "M0 -102 C26 -102 38 -84 37 -68 C36 -52 18 -40 10 -34 H-10 C-18 -40 -36 -52 -37 -68 C-38 -84 -26 -102 0 -102 "
        "Z");
    d.put(silk, 0xE4604A, 4);
    d.c.inside(silk, [&] {
        // Two panels, one over the other, make five stripes: the wide one is pale, and the narrow
        // one on top has the colour of the silk again. Only the width is scaled, by 26 / 18 and 9
        // / 18 about the middle. The shade and the belt follow, and the belt stays unshaded
        // because it is last.
        for (const double half : {26.0, 9.0})
            d.fill(path("M0 -104 C13 -98 18 -84 18 -68 C18 -52 8 -40 5 -33 H-5 C-8 -40 -18 -52 -18 -68 C-18 -84 -13 "
                        "-98 0 -104 Z")
                       .scaled(half / 18, 1, middle),
                   half > 20 ? 0xF6E2B4 : 0xE4604A);
        d.fill(path("M14 -106 C44 -90 40 -52 6 -32 H50 V-106 Z"), shade(0xE4604A).faded(0.28));
        d.fill(rect(-40, -64, 80, 6), 0x3F86A0);
    });
    d.put(roundRect(-10, -18, 20, 14, 3), 0xB07A44, 1.5);
    d.fill(rect(-11, -18, 22, 3.5), 0x8A5638);
}

}  // namespace

// Ties the names to the functions above. The number goes with the width of the drawing: the well's
// roof reaches from -46 to 46 and is entered as 92, the bridge from -100 to 100 as 200. Adjust it
// when a drawing grows wider. The lantern alone adds a second drawing, for its light.
const Kinds streetThings = {
    {"townsman", {facingTownsman, 60}},
    {"climber", {climbingTownsman, 60}},
    {"carousel", {carousel, 136}},
    {"balloon", {balloon, 78}},
    {"lampPost", {lampPost, 18}},
    {"well", {well, 92}},
    {"stall", {stall, 104}},
    {"fountain", {fountain, 116}},
    {"clockTower", {clockTower, 48}},
    {"statue", {statue, 52}},
    {"handcart", {handcart, 150}},
    {"bench", {bench, 156}},
    {"flowerTub", {flowerTub, 92}},
    {"pots", {pots, 100}},
    {"crates", {crates, 108}},
    {"pavilion", {pavilion, 124}},
    {"lanternGate", {lanternGate, 128}},
    {"bridge", {bridge, 200}},
    {"stiltHut", {stiltHut, 104}},
    {"house", {townHouse, 84}},
    {"cabins", {cabins, 170}},
    {"barrels", {barrels, 120}},
    {"lantern", {lantern, 56, lanternGlow}},
    {"chest", {chest, 124}},
    {"teaTable", {teaTable, 146}},
    {"sacks", {sacks, 110}},
};

}  // namespace scenery
