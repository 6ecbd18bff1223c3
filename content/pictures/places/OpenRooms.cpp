// Rooms without a roof: the arena, the peak, the market ... See Rooms.cpp.

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string_view>

#include "content/pictures/Objects.h"
#include "content/pictures/places/RoomParts.h"
#include "content/pictures/places/Settlements.h"

using namespace art;
using namespace scenery;

namespace {

constexpr int width = roomWidth, height = roomHeight;

// Lines drawn into the sand around one place.
void rakeSand(Canvas& c, Point middle, Color sand, int rings) {
    // Each ring adds 88 to the half width and 19 to the half height, circles seen at a slant. The
    // ninth is 792 by 171.
    for (int ring = 1; ring <= rings; ++ring) {
        const Shape line = ellipse(middle, 88.0 * ring, 19.0 * ring);
        c.stroke(line, shade(sand).faded(0.45), 2.2);
        // A pale line just under the dark one makes a furrow of it, with a lit lower edge.
        c.stroke(line.moved(0, 2), light(sand).faded(0.6), 1.6);
    }
}

// life.txt hangs small flags on it.
void hangRope(Canvas& c, const Rope& rope) { rope.draw(c, walnut, 2); }

// A stall's awning above, and the square with the other stalls behind it.
void market(Canvas& c) {
    constexpr double horizon = 330;
    const View view{horizon, height};
    sky(c, noon, horizon + 30, 21);
    for (const auto& [x, y, size] : {std::tuple{270.0, 190.0, 130.0}, {610.0, 214.0, 170.0}, {1010.0, 184.0, 190.0}})
        cloud(c, {x, y}, size, bone.faded(0.9));
    c.fill(ridge(width, height, 296, 26, 320, 22), mix(0x8FB0A8, noon.haze, 0.5));
    sheet(c, ridge(width, height, 334, 16, 260, 23), 0xA4C878, 6);
    // The lighthouse is placed by hand, and the houses around it at random. They leave out 36
    // pixels to each side of x = 448 so that its tower stays free.
    std::vector<Standing> town{{"lighthouse", {448, 334}, 186}};
    Dice dice(24);
    // Three rows at y = 352, 376 and 400. Each starts 26 further right than the one behind, so
    // houses tend to stand before gaps.
    for (int row = 0; row < 3; ++row)
        for (double x = 150 + 26 * row; x < 1300; x += dice.between(46, 66))
            if (std::abs(x - 448) > 36)
                town.push_back({dice.chance(0.2) ? "tree" : "house", {x, 352.0 + 24 * row}, dice.between(62, 84)});
    putUp(c, town, view, noon);
    sheet(c, path("M0 420 C260 398 520 410 760 404 C1000 398 1200 412 1366 402 V768 H0 Z"), 0xE4CFA4, 8);
    Dice stones(25);
    for (int i = 0; i < 260; ++i) {
        // One random number sets both the place and the size: at y = 420 a stone is 10, at 760 it
        // is 36. This is what makes the square look flat and not like a wall.
        const double part = stones.between(0, 1), y = 420 + 340 * part, size = 10 + 26 * part;
        c.fill(roundRect(stones.between(0, width), y, size * 1.3, size * 0.36, size * 0.18),
               (i % 2 ? light(0xE4CFA4) : shade(0xE4CFA4)).faded(0.35));
    }
    // Sizes are given for each thing by hand. They all go up in one call, with the same view as
    // the town, so that haze and scale can agree.
    putUp(c,
          {{"stall", {262, 470}, 104},
           {"fountain", {520, 474}, 84},
           {"stall", {392, 458}, 96},
           {"flowerTub", {330, 486}, 34},
           {"stall", {640, 466}, 100},
           {"stall", {780, 470}, 104},
           {"handcart", {900, 480}, 60},
           {"stall", {1020, 470}, 104},
           {"stall", {1160, 474}, 108}},
          view, noon);
    hangRope(c, {{165, 226}, {700, 214}, 26});
    // The stall in which one stands.
    for (const double x : {150.0, 1216.0}) prop(c, rect(x - 15, -10, 30, height), 0x9A643C, 12);
    // The awning's shade comes before the awning, so it darkens the square and the posts but not
    // the cloth.
    c.soft(20, Blend::Multiply, 0.6, [&] { c.fill(rect(0, 60, width, 120), noon.shadow); });
    constexpr double stripe = 84, valance = 128;
    // Seventeen stripes of 84 from -31 on reach to 1397 and cover the whole width. An odd count
    // makes the first and the last one red.
    for (int i = 0; i < 17; ++i) {
        const Color cloth = i % 2 == 0 ? Color(0xE0563A) : bone;
        const double x = i * stripe - 31;
        // The stripe begins 30 above the picture, where its round upper corners are out of sight;
        // just the lower ones, at y = 158, form the scalloped edge.
        sheet(c, roundRect(x, -30, stripe, valance + 60, 34), cloth, 5);
        // Full shade at the top that runs out to nothing at the valance, so the cloth seems to
        // come forward.
        c.fill(rect(x, 0, stripe, valance), {0, 0}, shade(cloth).faded(0.9), {0, valance}, shade(cloth).faded(0));
    }
    constexpr double board = 114;
    for (double x = 0; x < width; x += board) {
        // The dark board is laid first, and the bright one on it is 1 narrower on each side. What
        // remains between two boards is a joint of 2 pixels.
        c.fill(rect(x, 640, board, 130), 0x6E4430);
        c.fill(roundRect(x + 1, 640, board - 2, 130, 3), {0, 650}, 0x86543A, {0, 700}, 0xA26C42);
    }
    prop(c, rect(-10, 636, width + 20, 20), 0xC48C58, 8);
    // The boxes end at y = 646, in the middle of the counter's front edge at 636 to 656, so the
    // things stand on the counter and don't float behind it.
    for (const auto& [what, x] : {std::pair{"basket", 470.0},
                                  {"jar", 545.0},
                                  {"barrel", 1130.0},
                                  {"basket", 1050.0},
                                  {"chest", 130.0},
                                  {"barrel", 1250.0}})
        c.in({x - 42, 562, 84, 84}, [&] { drawObject(c, what); });
}

// The champion's cloth hangs in the stands; what he has to know is written on it.
void arena(Canvas& c) {
    // The floor of the sand begins 46 below this, at y = 376. Stands, sand and the shadow between
    // them are all placed from this value.
    constexpr double wall = 330;
    constexpr Color sand = 0xE8C488;
    sky(c, noon, wall, 17);
    for (const auto& [x, y, size] : {std::tuple{110.0, 92.0, 150.0}, {640.0, 84.0, 190.0}, {1010.0, 110.0, 230.0}})
        cloud(c, {x, y}, size, bone.faded(0.9));
    // The stands ask this function for the colour at each distance. The further away, the more
    // haze, up to 0.62 of it at distance 1.
    stands(
        c, width, wall + 46, 0, [](double distance, Color color) { return mix(color, noon.haze, distance * 0.62); },
        18);
    c.fill(rect(0, wall + 46, width, height), {0, wall + 46}, mix(sand, light(sand), 0.5), {0, height}, 0xD09A5C);
    rakeSand(c, {760, 560}, 0xD8AC6C, 9);
    // The blurred strip runs from 360 to 394 across the seam at 376, so the stands seem to rest on
    // the sand.
    c.soft(24, Blend::Multiply, 0.5, [&] { c.fill(rect(-60, wall + 30, width + 120, 34), noon.shadow); });
    // The sunbeam widens downwards and ends below the picture, so its blurred lower edge is never
    // seen.
    c.soft(70, Blend::SoftLight, 0.5, [&] {
        c.fill(polygon({{500, 340}, {820, 340}, {1250, 820}, {640, 820}}), noon.sun);
    });
    c.soft(50, Blend::Multiply, 0.5, [&] { c.fill(rect(-80, height - 40, width + 160, 160), noon.dusk); });
    // The ropes are drawn first and end at y = 150, behind the cloth that starts at 138. They hang
    // 27 inside its two edges, 213 and 517; a cloth that is moved needs them moved too.
    for (const double x : {240.0, 490.0}) c.fill(rect(x - 2.5, -10, 5, 160), walnut);
    hangCloth(c, {213, 138, 304, 490}, 0xA82E48, "");
    putBesideWindow(c, Side::Left, "drum");
}

// Flat enough on top for a temple.
void summit(Canvas& c, Color rock, Color lit) {
    // Turns shares of the mountain into pixels: side -1 to 1 covers 440 to each side of x = 365,
    // down 0 to 1 goes from the top at 142 to the foot at 600. at(0.1, 0) is {409, 142}.
    const auto at = [](double side, double down) { return Point{365 + side * 440, 142 + down * 458}; };
    // The two points at down 0 leave a top 88 wide, which carries the pavilion. The foot lies 10
    // below the edge of the terrace that peak draws later, so the lower end is hidden.
    const Shape whole = polygon({at(-1, 1), at(-0.62, 0.6), at(-0.5, 0.52), at(-0.3, 0.24), at(-0.1, 0), at(0.1, 0),
                                 at(0.26, 0.2), at(0.36, 0.36), at(0.6, 0.56), at(1, 1)},
                                3);
    sheet(c, whole, rock, 8);
    // Light on the left flank, shade on the right one. Both shapes reach beyond the mountain on
    // purpose and are cut to its outline here.
    c.inside(whole, [&] {
        c.fill(polygon({at(-1.1, 1), at(-0.7, 0.5), at(-0.1, -0.1), at(-0.04, 0.12), at(-0.2, 0.3), at(-0.26, 0.48),
                        at(-0.46, 0.7), at(-0.5, 1)},
                       2),
               lit);
        c.fill(
            polygon({at(0.06, 0), at(0.14, 0.22), at(0.3, 0.44), at(0.36, 0.7), at(0.54, 1), at(1.2, 1), at(0.5, -0.1)},
                    2),
            mix(rock, shade(rock), 0.5));
    });
}

// Above the clouds, where only the best come to fight: one mountain against the rising sun.
void peak(Canvas& c) {
    constexpr Color rock = 0x5E649C, lit = 0x9A94C4;
    c.fill(rect(0, 0, width, height), {0, 0}, 0x3A64B8, {0, 560}, 0xFFD8A0);
    // The glow and the sun lie before the mountain in drawing order, so the summit stands dark
    // against them. The sun's disc reaches 64 above the top at y = 142.
    c.soft(120, Blend::Over, 0.85, [&] { c.fill(ellipse({365, 250}, 420, 280), 0xFFB870); });
    sunOrMoon(c, {365, 170}, 92, morning);
    for (const auto& [x, y, size] :
         {std::tuple{80.0, 120.0, 150.0}, {700.0, 110.0, 190.0}, {1010.0, 96.0, 240.0}, {1270.0, 170.0, 150.0}})
        cloud(c, {x, y}, size, bone.faded(0.92));
    mountains(c, 560, 330, 260, mix(rock, 0xC8B8DC, 0.45), 59, bone);
    summit(c, rock, lit);
    // The way up, lit at each turn.
    const std::vector<Point> way{{650, 485}, {535, 440}, {585, 395}, {490, 350}, {500, 305},
                                 {456, 262}, {464, 222}, {416, 185}, {398, 158}};
    // The path is drawn as one line below the lamps, from the foot upwards. The points run to and
    // fro, and come closer together towards the top, as a winding way far off does.
    Shape climb;
    climb.moveTo(way.front());
    for (const Point step : way) climb.lineTo(step);
    c.stroke(climb, 0xF2D8A0, 5);
    for (const Point step : way) {
        // The glow sits 10 above the foot, around the middle of a lamp of height 22, and is drawn
        // before the post.
        c.glow(step - Point{0, 10}, 22, Color(0xFFC860).faded(0.9));
        landmark(c, "lampPost", step, 22, {evening});
    }
    // Its foot is 6 below the edge of the summit, so it stands on the rock and not on its outline.
    // It comes after the way, which ends in front of it.
    landmark(c, "pavilion", {365, 148}, 84, {morning});
    Dice dice(55);
    // Clouds cover the foot of the mountain and the start of the way. Lower rows are drawn later
    // and paler, and every second row is shifted by 70.
    for (int row = 0; row < 4; ++row)
        for (double x = -40 + 70 * (row % 2); x < width + 100; x += dice.between(150, 230))
            cloud(c, {x, 476.0 + 30 * row + dice.between(-8, 8)}, dice.between(230, 330),
                  mix(0xE4CCE0, 0xFFF8F4, row / 3.0));
    // The terrace.
    constexpr double edge = 590;
    c.fill(rect(0, edge, width, height), {0, edge}, 0xC4BEE0, {0, height}, 0x8E8CC0);
    // The joints are 62 apart at the far edge and 118 at the bottom, all spread from x = 683, so
    // they seem to meet far behind the terrace. With 14 to each side they fill the corners too.
    for (int i = -14; i <= 14; ++i) {
        const double far = 683 + i * 62, near = 683 + i * 118;
        c.stroke(Shape().moveTo({far, edge}).lineTo({near, height}), Color(0x6A6AA4).faded(0.5), 2);
    }
    // The gaps grow from 30 to 42 to 56 towards the viewer, to match the fan of lines above.
    for (const double y : {612.0, 642.0, 684.0, 740.0}) c.fill(rect(0, y, width, 2), Color(0x6A6AA4).faded(0.5));
    for (double x = 10; x < width + 20; x += 46) prop(c, roundRect(x - 8, edge - 34, 16, 38, 6), 0xD8D2EC, 3);
    // The rail comes after the posts and covers their round tops, which reach 4 into it.
    prop(c, rect(-10, edge - 42, width + 20, 12), 0xECE6F8, 4);
    c.soft(60, Blend::SoftLight, 0.6, [&] {
        c.fill(polygon({{240, edge}, {560, edge}, {900, 800}, {300, 800}}), morning.sun);
    });
    // The poles end at y = 610, below the terrace's edge at 590, so they stand on the floor in
    // front of the railing. The ball hides the upper end.
    for (const double x : {110.0, 1200.0}) {
        prop(c, rect(x - 4, 210, 8, 400), 0x6A6494, 6);
        prop(c, circle({x, 206}, 8), gold, 3);
    }
}

// A target on its post, with a few hits in it.
void target(Canvas& c, Point foot, double size) {
    // The size is the height of the disc's middle above the foot and also the disc's diameter.
    // With 76 the disc reaches from 38 to 114 above the ground.
    c.soft(14, Blend::Multiply, 0.5, [&] { c.fill(ellipse(foot + Point{26, 2}, size * 0.6, 12), morning.shadow); });
    // The post is 0.7 of the size high and the disc begins at 0.5, so its upper end disappears
    // behind the disc, which is drawn later.
    prop(c, rect(foot.x - 8, foot.y - size * 0.7, 16, size * 0.7), 0x8A5A3C, 6);
    const Point middle{foot.x, foot.y - size};
    prop(c, circle(middle, size * 0.5), 0xE8D3A6, 8);
    // From the largest to the smallest, as each circle covers the middle of the one before and
    // leaves a ring.
    for (const auto& [part, color] :
         {std::pair{0.44, Color(ember)}, {0.31, Color(bone)}, {0.18, Color(ember)}, {0.07, Color(gold)}})
        c.fill(circle(middle, size * part), color);
    // Places of the hits as shares of the size, so they keep their rings when a target is scaled.
    // The furthest is about 0.2 from the middle.
    for (const auto& [x, y] : {std::pair{-0.1, -0.06}, {0.12, 0.1}, {0.02, 0.2}}) {
        const Point hit = middle + Point{x, y} * size;
        // Each arrow sticks out to the upper left, and the feather sits shortly before the shaft's
        // end. The feather itself isn't scaled with the target.
        c.stroke(Shape().moveTo(hit).lineTo(hit + Point{-size * 0.2, -size * 0.1}), walnut, 3);
        c.fill(polygon({{0, 0}, {-14, -2}, {-10, -12}}).moved(hit.x - size * 0.18, hit.y - size * 0.08), teal);
    }
}

// Of staves, for a card of a trial to stand on.
void plinth(Canvas& c, Point top) {
    constexpr double half = 132, deep = 17, high = 50;
    constexpr Color tone = 0xB88050;
    c.soft(16, Blend::Multiply, 0.6, [&] {
        c.fill(ellipse(top + Point{14, high + 6}, half + 18, deep + 8), morning.dusk);
    });
    // The ellipse at the foot rounds the lower edge. The upper edge may stay straight, because the
    // lid covers it.
    const Shape body = rect(top.x - half, top.y, 2 * half, high).add(ellipse(top + Point{0, high}, half, deep));
    c.fill(body, {top.x - half, 0}, tone, {top.x + half, 0}, mix(tone, shade(tone), 0.9));
    c.inside(body, [&] {
        // Staves of equal width around a drum: their joints lie at equal angles, so they crowd at
        // the sides. The outermost stave appears about 2.5 wide, the ones in the middle almost 26.
        for (int i = 1; i < 16; ++i)
            c.fill(rect(top.x - half * std::cos(i * std::numbers::pi / 16), top.y, 2, 100),
                   shade(shade(tone)).faded(0.5));
        // A curve with both control points moved by d reaches only three quarters of d. With 4/3
        // of the depth the hoop sags by exactly the 17 of the foot and runs parallel to it.
        const Point left = top + Point{-half, high - 10}, right = top + Point{half, high - 10}, bow{0, deep * 4 / 3};
        c.stroke(Shape().moveTo(left).curveTo(left + bow, right + bow, right), brass, 7);
    });
    // Two ellipses 6 apart make the thickness of the lid. The lighter one then covers the upper of
    // them, and a darker rim is left in front.
    c.fill(ellipse(top, half + 5, deep + 3).add(ellipse(top + Point{0, 6}, half + 5, deep + 3)), shade(tone));
    c.fill(ellipse(top, half + 5, deep + 3), mix(tone, light(tone), 0.8));
    c.fill(ellipse(top, half - 8, deep - 3), mix(tone, light(tone), 0.3));
}

// The yard behind the arena.
void trainingGround(Canvas& c) {
    // The palisade, the edge of the sand and its shadow are measured from here; the trees and
    // tents have fixed places that must fit to it.
    constexpr double wall = 330;
    const View view{wall, height};
    sky(c, morning, wall, 31);
    for (const auto& [x, y, size] :
         {std::tuple{180.0, 150.0, 150.0}, {420.0, 104.0, 180.0}, {770.0, 140.0, 160.0}, {1130.0, 100.0, 220.0}})
        cloud(c, {x, y}, size, bone.faded(0.9));
    mountains(c, 330, 110, 260, mix(0x8FA8D0, morning.haze, 0.3), 32, bone);
    sheet(c, ridge(width, height, 318, 14, 240, 33), 0x9CC470, 6);
    std::vector<Standing> wood;
    Dice dice(34);
    // The feet swing by 12 around y = 366, so the trees form no straight row. The palisade, drawn
    // later, hides their lower parts.
    for (double x = 30; x < width; x += dice.between(26, 44))
        wood.push_back(
            {dice.chance(0.12) ? "blossomTree" : "tree", {x, 366 + dice.between(-12, 12)}, dice.between(70, 96)});
    putUp(c, wood, view, morning);
    putUp(
        c,
        {{"tent", {120, 400}, 176}, {"tent", {250, 392}, 120}, {"tent", {1116, 392}, 120}, {"tent", {1246, 400}, 176}},
        view, morning);
    // The stakes are 30 wide and 34 apart, which leaves gaps of 4. They stand at y = 426 and their
    // points reach up to 346.
    for (double x = 6; x < width; x += 34)
        prop(c, path("M-15 0 V-66 L0 -80 L15 -66 V0 Z").moved(x, wall + 96), dice.chance(0.5) ? 0xB07A4E : 0xA26E46, 3);
    for (const double y : {370.0, 402.0}) prop(c, rect(-10, y, width + 20, 9), 0x8A5A3C, 3);
    constexpr Color sand = 0xEBC88C;
    // The sand begins at y = 422 and covers the last 4 pixels of the stakes, so they look driven
    // into the ground.
    c.fill(rect(0, wall + 92, width, height), {0, wall + 92}, mix(sand, light(sand), 0.5), {0, height}, 0xD8A868);
    rakeSand(c, {683, 610}, 0xD8AC6C, 9);
    c.soft(18, Blend::Multiply, 0.5, [&] { c.fill(rect(-60, wall + 84, width + 120, 22), morning.shadow); });
    c.soft(70, Blend::SoftLight, 0.5, [&] {
        c.fill(polygon({{420, 400}, {760, 400}, {1190, 820}, {560, 820}}), morning.sun);
    });
    // This rope and the next mirror each other: 60 and 1306, 560 and 806 each add up to the width
    // of 1366. The gap between them stays open in the middle.
    hangRope(c, {{60, 250}, {560, 236}, 30});
    hangRope(c, {{806, 236}, {1306, 250}, 30});
    for (const double x : {133.0, width - 133.0}) target(c, {x, 540}, 76);
    // The plinths are 290 apart, with the second in the middle. Each is 274 wide with its rim, so
    // 16 remain between two; a wider plinth would touch its neighbour.
    for (const double x : {393.0, 683.0, 973.0}) plinth(c, {x, 576});
    putBesideWindow(c, Side::Left, "barrel");
}

// Somebody has hung clocks in the cave. None of them agree.
void clockFace(Canvas& c, Point middle, double radius, double hour, double minute) {
    // Both hands are given as figures on the dial, so a minute of 2 means ten past. The hour hand
    // points exactly at its figure and doesn't move on with the minutes.
    c.glow(middle, radius * 1.9, Color(0xFFC46A).faded(0.4));
    prop(c, circle(middle, radius), 0xB8834E, 6);
    c.fill(circle(middle, radius * 0.84), 0xFFF2D0);
    for (int i = 0; i < 12; ++i) {
        const double angle = i * 6.2832 / 12;
        // Angle 0 points upwards and grows clockwise, as y grows downwards: figure 3 gives {1, 0},
        // to the right.
        const Point way{std::sin(angle), -std::cos(angle)};
        c.stroke(Shape().moveTo(middle + way * (radius * 0.66)).lineTo(middle + way * (radius * 0.76)), walnut,
                 i % 3 ? 1.6 : 3);
    }
    // The hour hand is 0.38 of the radius long, the minute hand 0.58. Both stop short of the
    // marks, which start at 0.66.
    for (const auto& [turn, part] : {std::pair{hour, 0.38}, {minute, 0.58}}) {
        const double angle = turn * 6.2832 / 12;
        c.stroke(Shape().moveTo(middle).lineTo(middle + Point{std::sin(angle), -std::cos(angle)} * (radius * part)),
                 ink, radius * 0.09);
    }
    c.fill(circle(middle, radius * 0.08), ink);
}

// Sand as high as a house runs between the two ways.
void timeCave(Canvas& c) {
    c.fill(rect(0, 0, width, height), {0, 0}, 0xE8C48C, {0, 560}, 0xF8E4B4);
    c.soft(110, Blend::Over, 0.9, [&] { c.fill(ellipse({683, 330}, 190, 260), 0xFFF6D8); });
    // Three walls with the same middle, from pale and narrow to dark and wide. The larger opening
    // of each nearer wall lets the ones behind show as rims, which gives the cave its depth.
    caveWall(c, {683, 560}, 300, 490, 0x9A86C0, 41);
    caveWall(c, {683, 560}, 400, 540, 0x7A64A8, 42);
    caveWall(c, {683, 560}, 540, 620, 0x564684, 43);
    // The hourglass.
    constexpr double top = 176, bottom = 604, half = 128;
    // Glass and sand are written in a space 356 high with x = 0 in the middle, then stretched
    // upright to 389 and moved. They run from y = 193 to 582. Going through the same function
    // keeps the sand fitted to the glass.
    const auto between = [&](std::string_view steps) {
        return path(steps).scaled(1, (bottom - top - 39) / 356, {0, 0}).moved(683, top + 17);
    };
    const Shape glass = between(
        "M-104 0 C-104 110 -14 140 -12 178 C-14 216 -104 246 -104 356 H104 C104 246 14 216 12 178 C14 140 104 110 104 "
        "0 Z");
    c.glow({683, 410}, 330, Color(0xFFE08A).faded(0.6));
    c.fill(glass, Color(0xFFF8E0).faded(0.7));
    // The sand is drawn wider than the glass and cut to it, so its edges need not follow the curve
    // of the wall. The upper heap sinks in the middle, the lower one rises there.
    c.inside(glass, [&] {
        constexpr Color pale = 0xFFD45C, deep = 0xE89A34;
        c.fill(between("M-110 66 Q0 84 110 66 V178 H-110 Z"), {0, top + 60}, pale, {0, top + 200}, deep);
        c.fill(between("M-120 356 Q-60 330 0 262 Q60 330 120 356 Z"), {0, bottom - 120}, pale, {0, bottom}, deep);
        c.fill(between("M-92 10 C-92 96 -30 130 -20 160 L-34 160 C-60 130 -104 90 -104 10 Z"), bone.faded(0.7));
    });
    c.stroke(glass, 0xC89048, 4);
    // The posts stand at 567 and 799, the glass reaches from 579 to 787, so 4 pixels of air stay
    // on each side.
    for (const double x : {683 - half + 12, 683 + half - 12})
        prop(c, roundRect(x - 8, top + 10, 16, bottom - top - 20, 6), 0xB8763C, 6);
    // The plates come last and cover the ends of the posts as well as the upper rim of the glass,
    // which reaches 5 under the first of them.
    for (const double y : {top - 8, bottom - 22})
        prop(c, roundRect(683 - half - 12, y, 2 * half + 24, 30, 9), 0xD9983E, 8);
    // Dunes, and clocks that they have buried.
    sheet(c, path("M0 606 C200 572 460 596 683 586 C920 576 1160 600 1366 570 V768 H0 Z"), 0xE4B878, 14);
    // The nearer dune is darker and lies over the further one. Both come after the hourglass,
    // whose lower plate stands in the sand.
    sheet(c, path("M0 684 C260 650 520 692 820 674 C1080 660 1240 684 1366 664 V768 H0 Z"), 0xC89660, 12);
    // The last value is the colour of the dune in which the clock lies: the two further ones take
    // that of the upper dune, the two nearer ones that of the lower. It has to change together
    // with the dune.
    const struct {
        Point foot;
        double size, hour, minute;
        Color sand;
    } buried[] = {{{500, 654}, 48, 9, 2, 0xE4B878},
                  {{862, 650}, 40, 3, 10, 0xE4B878},
                  {{310, 696}, 78, 11, 2, 0xC89660},
                  {{1000, 698}, 66, 1, 9, 0xC89660}};
    for (const auto& [foot, size, hour, minute, sand] : buried) {
        // Everything below the foot is cut away. The middle lies 0.22 of the size above it, so
        // about three fifths of the clock's height look out.
        c.inside(rect(foot.x - 2 * size, foot.y - 2 * size, 4 * size, 2 * size), [&] {
            clockFace(c, foot - Point{0, size * 0.22}, size, hour, minute);
        });
        // A flat heap in the dune's colour hides the straight cut.
        c.fill(ellipse(foot + Point{0, size * 0.05}, size * 1.3, size * 0.17), sand);
    }
    // Darkens both sides and the floor, with shapes that reach far beyond the edges so that the
    // blur doesn't brighten the corners.
    c.soft(70, Blend::Multiply, 0.6, [&] {
        c.fill(rect(-80, -80, 200, height + 160)
                   .add(rect(width - 120, -80, 200, height + 160))
                   .add(rect(-80, height - 40, width + 160, 120)),
               underground.dusk);
    });
    // These clocks hang in front of the darkening and keep their full light, unlike the buried
    // ones.
    const struct {
        Point place;
        double size, hour, minute;
    } clocks[] = {{{250, 258}, 50, 2, 12}, {{390, 132}, 36, 10, 2}, {{976, 132}, 36, 4, 11}, {{1116, 258}, 50, 7, 12},
                  {{96, 200}, 44, 8, 4},   {{1270, 200}, 44, 1, 8}, {{140, 470}, 40, 5, 1},  {{1226, 470}, 40, 11, 6}};
    for (const auto& [place, size, hour, minute] : clocks) clockFace(c, place, size, hour, minute);
}

// A basin under the open night. What looks up from the water is not the one who looks down.
void propheticPool(Canvas& c) {
    // Water starts at this y. The trees stand 14 lower, and the water laid afterwards covers their
    // feet.
    constexpr double shore = 380;
    const View view{shore, height};
    sky(c, nightfall, 360, 51);
    stars(c, {0, 0, width, 330}, 110, 52);
    c.soft(90, Blend::Over, 0.4, [&] { c.fill(circle({1060, 178}, 150), 0xA8C0F0); });
    sunOrMoon(c, {1060, 178}, 50, nightfall);
    mountains(c, shore, 140, 240, 0x3A4A80, 53, Color(0x9AAEDC));
    // The heights come from noise along x and not from dice, so neighbouring trees differ little
    // and the wood gets a waving edge.
    for (double x = 180; x < 1200; x += 27) c.fill(pine({x, shore + 14}, 60 + 26 * noise(x / 60, 0, 4)), 0x26406E);
    c.fill(rect(0, shore, width, height), {0, shore}, 0x2C6684, {0, height}, 0x1C3458);
    Dice dice(54);
    for (int i = 0; i < 130; ++i) {
        // The first tufts start 16 below the shore. Each has its number for a seed, so their
        // blades differ.
        const Point at{dice.between(0, width), dice.between(shore + 16, height)};
        c.fill(grass(at, 26, 16, static_cast<std::uint32_t>(i)), Color(0x1A4A66).faded(0.8));
    }
    const Point middle{683, 590};
    c.soft(80, Blend::Screen, 0.7, [&] { c.fill(ellipse(middle, 600, 170), 0x3AA8C0); });
    // Stones with open eyes.
    for (const double x : {270.0, 410.0, 550.0, 816.0, 956.0, 1096.0}) {
        // The distance from the middle is 0 at the centre and 1 for the outermost stones. Those
        // stand 30 lower and are 30 taller than a stone in the middle would be, which bends the
        // row around the basin's far side.
        const double away = std::abs(x - 683) / 413, foot = 476 + 30 * away, tall = 74 + 30 * away;
        prop(c, path("M-24 4 V-72 C-22 -106 22 -106 24 -72 V4 Z").scaled(tall / 100, {0, 0}).moved(x, foot), 0x6A7CB0,
             8);
        // The light and the eye share a centre at about 0.6 of the stone's height, and both scale
        // with the stone.
        c.glow({x, foot - tall * 0.6}, tall * 0.7, Color(0x7FF0E8).faded(0.7));
        c.in({x - tall * 0.17, foot - tall * 0.78, tall * 0.34, tall * 0.34}, [&] { drawObject(c, "eye"); });
    }
    // Rims, water and ripples are all this ellipse at some share, so they stay concentric.
    const auto ring = [&](double part) { return ellipse(middle, 500 * part, 126 * part); };
    // The same ring moved down by 22 is the basin's outer wall; the rim drawn next covers all but
    // its lower edge.
    c.fill(ring(1).moved(0, 22), 0x4A5A94);
    prop(c, ring(1), 0x8296CC, 12);
    // Forty joints run from the middle to beyond the rim and are cut off there. The water covers
    // them up to 0.9 of the ring, so they are seen on the rim alone and must come before it.
    c.inside(ring(1), [&] {
        constexpr int stones = 40;
        for (int i = 0; i < stones; ++i) {
            const double turn = 2 * std::numbers::pi * i / stones;
            c.stroke(Shape().moveTo(middle).lineTo(middle + Point{520 * std::cos(turn), 132 * std::sin(turn)}),
                     Color(0x3A4A84).faded(0.7), 3);
        }
    });
    c.fill(ring(0.9), 0x1E6A88);
    // Slightly smaller and 5 lower than the dark ring, so a dark band is left under the far rim,
    // where the basin's wall goes down to the water.
    c.fill(ring(0.89).moved(0, 5), {0, 480}, 0x2A8AA8, {0, 700}, 0x5ADCDC);
    // Light, ripples and stars are clipped to the water; some of the stars would otherwise fall
    // onto the stone.
    c.inside(ring(0.89), [&] {
        c.soft(50, Blend::Screen, 0.8, [&] { c.fill(ellipse(middle + Point{0, 14}, 300, 66), 0x8AF0E8); });
        for (const double part : {0.76, 0.56, 0.37, 0.19})
            c.stroke(ring(part).moved(0, 6), Color(0xDCFFF8).faded(0.65), 2.6);
        for (int i = 0; i < 60; ++i)
            c.fill(star(middle + Point{dice.between(-430, 430), dice.between(-80, 100)}, 4, dice.between(2, 5), 1.2),
                   bone.faded(dice.between(0.4, 0.9)));
    });
    // Willows as wings.
    for (const auto& [x, y, tall] :
         {std::tuple{208.0, 548.0, 270.0}, {1158.0, 548.0, 270.0}, {52.0, 640.0, 420.0}, {1314.0, 640.0, 420.0}})
        landmark(c, "willow", {x, y}, tall, {nightfall, 0, Color(0x1E7A5A).faded(0.5)}, static_cast<std::uint32_t>(x));
    // The dusk comes last and lies over the willows and the pool as well.
    layDusk(c, view, {0, 0, width, height}, nightfall);
}

// Rows of lit tents, where heroes wait to be hired.
void camp(Canvas& c) {
    // The camp's ground begins here. Mountains and pines stand on this line, and the tents below
    // measure their feet from it.
    constexpr double meadow = 400;
    const View view{meadow, height};
    sky(c, evening, meadow, 23);
    stars(c, {0, 0, width, 180}, 40, 24);
    for (const auto& [x, y, size] : {std::tuple{300.0, 130.0, 190.0}, {760.0, 100.0, 170.0}, {1120.0, 150.0, 200.0}})
        cloud(c, {x, y}, size, Color(0xE88A90).faded(0.9));
    mountains(c, meadow, 190, 320, 0x7A5A98, 25, Color(0xFFD0B0));
    for (double x = 10; x < width; x += 23) c.fill(pine({x, meadow + 12}, 52 + 24 * noise(x / 50, 0, 6)), 0x584A80);
    c.fill(rect(0, meadow, width, height), {0, meadow}, 0xB8A058, {0, height}, 0x5C6A40);
    Dice dice(26);
    for (int i = 0; i < 150; ++i) {
        const Point at{dice.between(0, width), dice.between(meadow + 12, height)};
        // The nearness at the foot scales the tuft, so grass by the wood is small and grass at the
        // front large.
        const double size = view.nearness(at.y);
        c.fill(grass(at, 22 * size, 13 * size, static_cast<std::uint32_t>(i)), Color(0x6A7038).faded(0.7));
    }
    std::vector<Standing> tents;
    // Two rows of four that mirror each other about x = 683. For each tent a lamp stands nearer to
    // the middle, so the lamps line the way between the rows.
    for (const double side : {-1.0, 1.0})
        for (const double away : {1.0, 0.74, 0.56, 0.43}) {
            // The square makes size and height on the ground shrink together: a share of 1 gives a
            // tent of 330 at y = 606, a share of 0.43 one of 61 at about y = 451.
            const double tall = 330 * away * away;
            tents.push_back({"tent", {683 + side * (70 + 560 * away), meadow + 16 + 190 * away * away}, tall});
            tents.push_back(
                {"lampPost", {683 + side * (20 + 470 * away), meadow + 26 + 200 * away * away}, tall * 0.56});
        }
    // Both ropes begin outside the picture and meet at {683, 104}. A change of this point has to
    // be made in both.
    hangRope(c, {{-10, 96}, {683, 104}, 26});
    hangRope(c, {{683, 104}, {1376, 96}, 26});
    // Laid on the meadow before the tents go up, so the fire's light doesn't wash over their
    // cloth.
    c.soft(90, Blend::SoftLight, 0.8, [&] { c.fill(ellipse({683, 690}, 480, 150), 0xFFC060); });
    // A view of its own, with the horizon at y = 0 and not at the meadow; grass and dusk keep the
    // other one.
    putUp(c, tents, {meadow - 400, height}, evening);
    layDusk(c, view, {0, 0, width, height}, evening);
    // Two crossed logs, turned about their own middle and then moved into place. They come after
    // the dusk and aren't darkened by it.
    for (const double turn : {-16.0, 14.0})
        prop(c, roundRect(-56, -9, 112, 18, 8).turned(turn, {0, 0}).moved(683, 722), 0x6A4434, 5);
}

}  // namespace

// The functions above are local to this place, so the rooms can be reached through this table
// alone. A new room needs an entry here.
const Rooms scenery::openRooms = {
    {"market", market},      {"arena", arena},
    {"peak", peak},          {"training_ground", trainingGround},
    {"time_cave", timeCave}, {"prophetic_pool", propheticPool},
    {"camp", camp},
};
