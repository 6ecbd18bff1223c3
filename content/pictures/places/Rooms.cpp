// Rooms behind screens that fill the display. Windows cover most of a room, so it shows best at its left side and near
// the ceiling. The picture is larger than any screen and shown from its middle.

#include <cmath>

#include "content/pictures/Objects.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/RoomParts.h"
#include "content/pictures/places/Settlements.h"

using namespace art;
using namespace scenery;

namespace {

// Behind the bag: whatever was carried home, and a window to the sea.
void storeroom(Canvas& c) {
    // The room itself comes first, since it paints over the whole picture; its last number seeds
    // the irregularities of boards and stones.
    Chamber{0x8A6048, 0xA9764E, false, 3}.draw(c);
    shelf(c, 560, 1050, 222, {"jar", "flask", "crown", "book", "drum", "snowglobe", "medal"}, 62);
    shelf(c, 560, 1050, 322, {"trophy", "kite", "bag", "harp", "lantern", "horn", "hat"}, 66);
    shelf(c, 560, 1050, 428, {"chest", "barrel", "lute", "treasure", "barrel", "chest", "suitcase"}, 72);
    shelf(c, 318, 540, 436, {"jar", "books", "candle", "milk"}, 54);
    // The frame reaches 121 from here, to x 545 and y 373. That leaves room for the long shelves,
    // which begin at 560, and for the things on the short one, which begin at y 382.
    const Point middle{424, 252};
    constexpr double radius = 104;
    prop(c, circle(middle, radius + 17), 0xB8834E, 14);
    const Shape pane = circle(middle, radius);
    // Sky, sea and island are larger than the pane in places and are cut to its circle.
    c.inside(pane, [&] {
        c.fill(pane, {0, middle.y - radius}, morning.sky[0], {0, middle.y + 20}, morning.sky[2]);
        cloud(c, middle + Point{-52, -44}, 70, bone);
        cloud(c, middle + Point{62, -66}, 54, bone.faded(0.9));
        c.fill(rect(middle.x - radius, middle.y + 28, 2 * radius, radius), 0x3F96B8);
        // Five columns and six rows share no factor, so the nine glints fall on nine different
        // places: the sixth is back in the first column, but in the last row.
        for (int i = 0; i < 9; ++i)
            c.fill(ellipse(middle + Point{-80.0 + 41 * (i % 5), 40.0 + 9 * (i % 6)}, 9, 1.3), bone.faded(0.7));
        c.fill(ellipse(middle + Point{14, 62}, 72, 30), 0x7FAE56);
        landmark(c, "lighthouse", middle + Point{14, 48}, 132, {morning});
        landmark(c, "boat", middle + Point{-62, 40}, 26, {morning});
    });
    // Drawn after the view and outside its clip, so that the bars lie over it and meet the frame.
    c.stroke(Shape()
                 .moveTo(middle - Point{radius, 0})
                 .lineTo(middle + Point{radius, 0})
                 .moveTo(middle - Point{0, radius})
                 .lineTo(middle + Point{0, radius}),
             0xB8834E, 8);
    lightChamber(c);
    // Daylight from the round window, widening towards the viewer. It follows lightChamber, so
    // that the dusk doesn't darken it again.
    c.soft(70, Blend::SoftLight, 0.7, [&] {
        c.fill(polygon({{330, 470}, {520, 470}, {640, 800}, {300, 800}}), 0xFFF0C0);
    });
    // The pools lie 24 below the lamps hung at the end. Whoever moves a lamp has to move its pool
    // too.
    lightFlames(c, {{640, 120}, {980, 120}});
    putDown(c, "chest", {262, 716}, 128);
    hangLamps(c, {{640, 96}, {980, 96}});
}

// The forge burns behind the hero whose gear is polished; its flames are alive.
void workshop(Canvas& c) {
    Chamber{0x7E5648, 0x9A6A50, false, 8}.draw(c);
    shelf(c, 610, 1040, 214, {"flask", "jar", "gear", "spool", "belljar", "flask"}, 60);
    // Each tool hangs with the top of its box at its nail; 72 apart with 64 wide leaves 8 between
    // them.
    double x = 640;
    for (const char* tool : {"hammer", "sword", "shield", "key", "axe", "shovel"}) {
        c.fill(circle({x, 262}, 4), iron);
        c.in({x - 32, 262, 64, 64}, [&] { drawObject(c, tool); });
        x += 72;
    }
    // Fills the wall with a dark tone that remains as mortar, then sets bricks row by row within
    // it. The box only spans the grid and has to cover the wall; what sticks out is cut off.
    const auto bricks = [&](const Shape& wall, const Box& box, Color tone, std::uint32_t seed) {
        prop(c, wall, mix(tone, ink, 0.35), 14);
        Dice dice(seed);
        c.inside(wall, [&] {
            for (double y = box.y, row = 0; y < box.y + box.height; y += 19, ++row)
                for (double x = box.x - (static_cast<int>(row) % 2) * 20; x < box.x + box.width; x += 40)
                    c.fill(roundRect(x + 1, y + 1, 38, 17, 2.5),
                           mix(tone, dice.chance(0.5) ? light(tone) : shade(tone), dice.between(0, 0.5)));
        });
    };
    constexpr double middle = 371, hearth = 436;
    constexpr Color brick = 0xA8604C;
    bricks(polygon({{middle - 118, -20}, {middle + 118, -20}, {middle + 132, 180}, {middle - 132, 180}}),
           {220, -20, 310, 220}, brick, 11);
    bricks(rect(middle - 176, 178, 352, 262), {190, 178, 360, 262}, brick, 12);
    bricks(rect(middle - 188, 446, 376, 190), {178, 446, 380, 200}, mix(brick, shade(brick), 0.4), 13);
    // The slabs hide the seams of the three brick parts: the upper one spans 168 to 188 where the
    // chimney meets the breast, the lower one the gap from 440 to 446.
    for (const auto& [y, half] : {std::pair{168.0, 192.0}, {432.0, 200.0}})
        prop(c, roundRect(middle - half, y, 2 * half, 20, 5), 0x8E90A8, 8);
    // Its foot lies at 432, exactly on the upper edge of the lower slab.
    const Shape mouth = path("M-134 0 V-96 C-134 -214 134 -214 134 -96 V0 Z").moved(middle, hearth - 4);
    c.stroke(mouth, 0x6E4048, 16);
    c.fill(mouth, {0, hearth - 180}, 0x2A1420, {0, hearth}, 0x5A2420);
    // Glow and logs stay within the mouth. The light on the bricks around it comes later from
    // lightFlames.
    c.inside(mouth, [&] {
        c.glow({middle, hearth}, 190, ember.faded(0.9));
        c.glow({middle, hearth + 6}, 110, Color(0xFFB84A).faded(0.9));
        // Each log is turned about its own middle while still near the origin and moved into the
        // hearth afterwards; the other order would swing it away. Left and right ones lean in
        // opposite directions.
        for (const double at : {-82.0, -30.0, 28.0, 80.0})
            prop(c, roundRect(at - 34, -9, 68, 17, 8).turned(at > 0 ? -7 : 8, {at, 0}).moved(middle, hearth - 14),
                 0x5A3A34, 2);
    });
    lightChamber(c);
    // The fire gets a wider pool than the lamps, 230 against the usual 150.
    lightFlames(c, {{middle, hearth - 60}}, 230);
    lightFlames(c, {{690, 120}, {980, 120}});
    putDown(c, "barrel", {250, 742}, 120);
    hangLamps(c, {{690, 96}, {980, 96}});
}

// Round, of folded paper, on a cord from the ceiling.
void paperLamp(Canvas& c, Point place, double radius, Color paper) {
    // The cord runs to the middle of the lamp; the body drawn later covers its lower part.
    c.stroke(Shape().moveTo({place.x, 0}).lineTo(place), ink, 2.4);
    c.glow(place, radius * 2.8, mix(paper, 0xFFC46A, 0.6).faded(0.6));
    const Shape body = ellipse(place, radius, radius * 0.86);
    prop(c, body, paper, 4);
    c.inside(body, [&] {
        c.glow(place + Point{0, radius * 0.2}, radius, Color(0xFFF0B0).faded(0.9));
        // The ribs are slightly taller than the body, 0.9 against 0.86 of the radius, so the clip
        // cuts off their ends and they seem to run on to the poles.
        for (const double part : {0.3, 0.7})
            c.stroke(ellipse(place, radius * part, radius * 0.9), shade(paper).faded(0.6), 1.6);
    });
    for (const double side : {-1.0, 1.0})
        prop(c, roundRect(place.x - radius * 0.4, place.y + side * radius * 0.84 - 3, radius * 0.8, 6, 2), gold, 1);
}

// Lamps of coloured paper above the bar, and the cat's carpet.
void taproom(Canvas& c) {
    Chamber{0x8A5A42, 0xA66E48, false, 13}.draw(c);
    shelf(c, 330, 1036, 228, {"mug", "jar", "flask", "mug", "milk", "mug", "potion", "jar", "mug", "flask", "mug"}, 50);
    // Casks on their sides.
    prop(c, rect(322, 330, 722, 12), 0x7A4E36, 6);
    // Nine casks, from 366 to 998. At 76 wide and 79 apart they nearly touch.
    for (double x = 366; x < 1040; x += 79) {
        prop(c, circle({x, 292}, 38), 0x6E4634, 6);
        c.fill(circle({x - 1, 291}, 33), 0xB07C4C);
        // The seams are chords of a circle of radius 32, just inside the lid of 33: 64 long in the
        // middle, about 55 at 16 to either side.
        for (const double board : {-16.0, 0.0, 16.0})
            c.fill(rect(x + board - 1, 291 - std::sqrt(32 * 32 - board * board), 1.6,
                        2 * std::sqrt(32 * 32 - board * board)),
                   Color(0x7A4E36).faded(0.8));
        c.fill(roundRect(x - 4, 300, 8, 22, 3), brass);
        c.fill(roundRect(x - 9, 300, 18, 5, 2), brass);
    }
    // The bar.
    sheet(c, rect(330, 400, 706, 112), 0x8E5C3E, 12);
    for (double x = 336; x < 1030; x += 78) prop(c, roundRect(x + 4, 424, 66, 74, 5), 0xA06A46, 2);
    prop(c, roundRect(318, 388, 730, 20, 6), 0xC48C58, 8);
    for (const auto& [what, x] : {std::pair{"mug", 412.0}, {"bell", 600.0}, {"mug", 760.0}, {"candle", 940.0}})
        c.in({x - 24, 344, 48, 48}, [&] { drawObject(c, what); });
    // Ovals are painted from large to small, each leaving a ring of the one before. Scaling both
    // axes keeps the rings in perspective: the outer border is 16 wide at the sides but only 2.5
    // above and below.
    const auto rug = [&](double size, Color color) { c.fill(ellipse({683, 668}, 540 * size, 84 * size), color); };
    c.soft(12, Blend::Multiply, 0.6, [&] { c.fill(ellipse({683, 678}, 546, 88), indoors.dusk); });
    rug(1, gold);
    rug(0.97, 0xA8384A);
    rug(0.74, gold);
    rug(0.71, 0xC04C50);
    rug(0.4, gold);
    rug(0.375, 0xA8384A);
    lightChamber(c);
    constexpr Color papers[] = {0xE2583E, 0xF0B040, 0x3FA89C, 0xD8507C};
    const std::pair<Point, double> lamps[] = {{{176, 128}, 34}, {{304, 118}, 26},  {{432, 104}, 40},
                                              {{548, 134}, 23}, {{690, 136}, 20},  {{820, 134}, 23},
                                              {{962, 136}, 20}, {{1090, 134}, 24}, {{1212, 124}, 34}};
    // The pools take their places from the same table as the lamps, so the two can't drift apart.
    // They are all laid before the first lamp is drawn.
    std::vector<Point> flames;
    for (const auto& [place, radius] : lamps) flames.push_back(place);
    lightFlames(c, flames, 100);
    int paper = 0;
    // Four papers take turns, so the first, fifth and ninth lamp match. A lamp added in between
    // shifts the colours of those after it.
    for (const auto& [place, radius] : lamps) paperLamp(c, place, radius, papers[paper++ % 4]);
}

// The hall of a guild: coloured glass, and cloth of all who belong to it. A list that is still short leaves it in sight.
void guildHall(Canvas& c) {
    Chamber{0x7C5648, 0xA0704E, false, 21}.draw(c);
    // The centre of the window, on the middle line of the room. Panes, leads, rings and lantern
    // are all set out from here.
    const Point eye{683, 366};
    constexpr Color panes[] = {0xE8843A, 0xF6CE62, 0x4FAE9C, 0xF0A890, 0xD04A4E, 0xF6CE62, 0x5A8CCC};
    const Shape opening = path("M-180 118 V-20 C-180 -216 180 -216 180 -20 V118 Z").moved(eye.x, eye.y);
    prop(c, opening.scaled(1.09, 1.07, eye), 0x6A4A44, 12);
    c.inside(opening, [&] {
        constexpr Color lead = 0x5A4048;
        // Seven colours over fourteen panes put the same colour on opposite sides. The radius of
        // 290 reaches past the farthest corner, about 215 away, so no gap remains at the edge.
        for (int i = 0; i < 14; ++i) c.fill(sector(eye, 290, i * 360 / 14.0, (i + 1) * 360 / 14.0), panes[i % 7]);
        // A second loop, so that no pane covers the lead of its neighbour. The angle runs
        // clockwise from straight up.
        for (int i = 0; i < 14; ++i) {
            const double angle = i * 6.2832 / 14;
            c.stroke(Shape().moveTo(eye).lineTo(eye + Point{std::sin(angle), -std::cos(angle)} * 290), lead, 5);
        }
        for (const double radius : {122.0, 70.0}) c.stroke(circle(eye, radius), lead, 5);
        c.glow(eye, 230, Color(0xFFF0C0).faded(0.55));
        // Ends just within the inner ring, whose lead covers the edge.
        c.fill(circle(eye, 67), 0xFFE8A8);
        c.in({eye.x - 52, eye.y - 52, 104, 104}, [&] { drawObject(c, "lantern"); });
    });
    // From the door to the window.
    c.fill(carpet(96), gold);
    c.fill(carpet(88), 0xA8384A);
    c.fill(carpet(34), 0xC04C50);
    constexpr Color cloths[] = {0x2E8C8C, 0xB83E46, 0x4A6BA8};
    lightChamber(c);
    c.soft(60, Blend::SoftLight, 0.8, [&] {
        c.fill(polygon({{520, 430}, {846, 430}, {1010, 790}, {430, 790}}), 0xFFE0A0);
    });
    // The glass paints the floor.
    c.soft(9, Blend::Screen, 0.5, [&] {
        // One strip for each entry of panes. The first runs from 508 to 553 at the wall and from
        // 319 to 413 in front; a tenth of each share stays free as a gap.
        for (int i = 0; i < 7; ++i) {
            const double left = i - 3.5, right = left + 0.9;
            c.fill(polygon({{eye.x + 50 * left, 506},
                            {eye.x + 50 * right, 506},
                            {eye.x + 104 * right, 740},
                            {eye.x + 104 * left, 740}}),
                   {0, 506}, panes[i].faded(0.75), {0, 740}, panes[i].faded(0.3));
        }
    });
    for (const double side : {-1.0, 1.0}) {
        // Starts anew for each side, so that the cloths mirror each other in colour as well as in
        // place.
        int i = 0;
        for (const auto& [x, y, wide] : {std::tuple{286.0, 190.0, 104.0}, {400.0, 106.0, 100.0}, {560.0, 75.0, 150.0}})
            hangCloth(c, {683 + side * x - wide / 2, y, wide, wide * 2.2}, cloths[i++ % 3], "");
    }
    putDown(c, "trophy", {968, 556}, 110);
    // One list for pools and lamps keeps them together.
    const std::vector<Point> lamps{{310, 106}, {492, 118}, {874, 118}, {1056, 106}};
    lightFlames(c, lamps, 130);
    hangLamps(c, lamps, 54);
}

// Where the town keeps the names of its best.
void hallOfFame(Canvas& c) {
    Chamber{0x64508A, 0x8A6270, false, 61}.draw(c);
    c.fill(carpet(120), gold);
    c.fill(carpet(111), 0xB03E50);
    // Behind the list of rankings the wall is bare.
    hangCloth(c, {222, 206, 220, 420}, 0x3456A8);
    // Two things share 124 pixels, so at a size of 62 they just touch.
    shelf(c, 262, 386, 196, {"trophy", "crown"}, 62);
    shelf(c, 590, 1050, 212, {"trophy", "medal", "harp", "trophy", "crown", "trophy"}, 70);
    shelf(c, 590, 1050, 330, {"crown", "trophy", "medal", "openBook", "trophy", "rosette"}, 70);
    lightChamber(c);
    const std::vector<Point> lamps{{250, 110}, {560, 104}, {1110, 110}};
    lightFlames(c, lamps, 170);
    for (const Side side : {Side::Left, Side::Right}) putBesideWindow(c, side, "trophy");
    // Set 70 apart, more than the largest size, with the middle one tallest.
    for (const auto& [what, x, size] :
         {std::tuple{"trophy", 262.0, 54.0}, {"trophy", 332.0, 64.0}, {"crown", 402.0, 54.0}})
        putDown(c, what, {x, 698}, size);
    hangLamps(c, lamps);
}

// High above the clouds, where a guild looks out before it sets off.
void watchtower(Canvas& c) {
    Chamber{0x6C6890, 0x7C7298, true, 17}.draw(c);
    // Both windows lie 213 from the middle line at 683.
    for (const double x : {470.0, 896.0}) {
        const Shape opening = path("M-122 0 V-190 C-122 -322 122 -322 122 -190 V0 Z").moved(x, 446);
        prop(c, opening.scaled(1.12, 1.07, {x, 446}), 0x8A86AE, 12);
        c.inside(opening, [&] {
            c.fill(opening, {0, 150}, nightfall.sky[0], {0, 440}, 0xC87A78);
            // The window's own position is the seed, so the two skies differ and yet stay the same
            // each time the room is drawn.
            stars(c, {x - 120, 150, 240, 150}, 26, static_cast<std::uint32_t>(x));
            if (x < 683) sunOrMoon(c, {x + 34, 232}, 27, nightfall);
            // The lowest peak comes last and is darker, so it stands in front of the two tall
            // ones. The clouds then hide the feet of all three.
            for (const auto& [aside, high] : {std::pair{-70.0, 120.0}, {58.0, 156.0}, {8.0, 90.0}})
                c.fill(
                    polygon({{x + aside - high * 0.8, 446}, {x + aside, 446 - high}, {x + aside + high * 0.8, 446}}, 2),
                    high > 100 ? 0x3E4478 : 0x2E3460);
            cloud(c, {x - 50, 438}, 150, 0xC8B8DC);
            cloud(c, {x + 70, 444}, 170, 0xDCCCE8);
        });
        // Outside the clip, so that the sill covers the lower edge of view and frame.
        prop(c, roundRect(x - 150, 440, 300, 22, 5), 0x9A96BC, 8);
    }
    lightChamber(c);
    const std::vector<Point> lamps{{250, 104}, {683, 98}, {1116, 104}};
    lightFlames(c, lamps, 160);
    // The two cloths mirror each other: both outer edges lie 487 from the middle line.
    hangCloth(c, {196, 176, 92, 250}, 0x2E8C8C, "swords");
    hangCloth(c, {1078, 176, 92, 250}, 0xC8456B, "shield");
    putBesideWindow(c, Side::Left, "telescope");
    putBesideWindow(c, Side::Right, "chest");
    hangLamps(c, lamps);
}

// The groups of the handbook are its drawers.
constexpr int caseWidth = 298, caseHeight = 594;

// Painted from back to front: back board, books, shelves, shadow, frame. The drawers themselves
// are left empty.
void libraryCase(Canvas& c) {
    constexpr Color spines[] = {0xB8503E, 0x3F8886, 0xCCA04A, 0x7E5A9A, 0x76904E, 0xA84A62, 0x4A6BA8};
    constexpr Color body = 0x8A5A3E;
    c.fill(rect(0, 0, caseWidth, caseHeight), 0x4A3030);
    Dice dice(71);
    const auto row = [&](double bottom, double high) {
        // The last book may begin just before 278 and end near 296; the right post, drawn later
        // from 287 on, covers what sticks out.
        for (double x = 13; x < caseWidth - 20;) {
            const double wide = dice.between(9, 18), tall = high * dice.between(0.72, 0.96);
            const Color spine = spines[static_cast<std::size_t>(dice.between(0, 7))];
            const Shape book = roundRect(x, bottom - tall, wide, tall, 2);
            prop(c, book, spine, 2);
            // Shares of the height from the top, so the gilt bands sit in proportion on tall and
            // short books.
            for (const double part : {0.16, 0.78})
                c.fill(rect(x, bottom - tall * (1 - part), wide, 2.4), mix(spine, gold, 0.7));
            x += wide + 1;
        }
    };
    row(62, 56);
    // These books are at most 44 tall and reach up to about 538, which keeps them clear of the
    // lowest shelf ending at 531.
    row(caseHeight - 12, 46);
    // Between the drawers.
    for (double y = 62; y < 540; y += 66) prop(c, rect(6, y, caseWidth - 12, 7), body, 4);
    // Comes before the frame, so that the shadow falls on books and shelves while the frame stays
    // bright.
    c.soft(14, Blend::Multiply, 0.6, [&] { c.stroke(rect(6, 4, caseWidth - 12, caseHeight - 8), indoors.dusk, 16); });
    for (const double x : {0.0, caseWidth - 11.0}) prop(c, rect(x, 0, 11, caseHeight), body, 5);
    for (const double y : {0.0, caseHeight - 11.0}) prop(c, rect(0, y, caseWidth, 11), light(body), 5);
}

// Each name becomes part of a picture's path, so changing one changes where the room is found.
const Rooms indoorRooms = {
    {"storeroom", storeroom},   {"workshop", workshop},   {"taproom", taproom},
    {"watchtower", watchtower}, {"guildhall", guildHall}, {"hall_of_fame", hallOfFame},
};

}  // namespace

// Reads two lists that are filled while the program starts, so it should be called only once main
// is running.
void addRooms(Stock& stock) {
    for (const Rooms* rooms : {&indoorRooms, &openRooms})
        for (const auto& [name, draw] : *rooms)
            stock.add("rooms/" + std::string(name) + ".jpg", roomWidth, roomHeight, draw);
    // Added on its own because it has its own size, while the lists are for pictures of a full
    // room.
    stock.add("rooms/library_case.jpg", caseWidth, caseHeight, libraryCase);
}
