// What stands behind screens that fill the display. Windows cover most of a room, so it shows best at its
// left side and near the ceiling. The picture is larger than any screen and shown from its middle.

#include <algorithm>
#include <cmath>
#include <numbers>
#include <string_view>

#include "content/pictures/Objects.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/Chamber.h"
#include "content/pictures/places/Settlements.h"

using namespace art;
using namespace scenery;

namespace {

constexpr int width = 1366, height = 768;
constexpr double floorTop = Chamber::back.y + Chamber::back.height;

// ---- What stands in rooms

void hangLamps(Canvas& c, const std::vector<Point>& places, double size = 58) {
    for (const Point place : places) {
        c.fill(rect(place.x - 1.5, 0, 3, place.y - size * 0.3), ink);
        c.glow(place + Point{0, size * 0.12}, size * 1.5, Color(0xFFC46A).faded(0.5));
        c.in({place.x - size / 2, place.y - size / 2, size, size}, [&] { drawObject(c, "lantern"); });
    }
}

// A board at the wall with things on it.
void shelf(Canvas& c, double from, double to, double y, const std::vector<const char*>& things, double size) {
    const double step = (to - from) / static_cast<double>(things.size());
    c.soft(9, Blend::Multiply, 0.6, [&] { c.fill(rect(from + 6, y + 8, to - from, 20), indoors.dusk); });
    prop(c, rect(from, y, to - from, 9), 0xA8744C, 4);
    for (std::size_t i = 0; i < things.size(); ++i) {
        const double x = from + step * (static_cast<double>(i) + 0.5);
        c.in({x - size / 2, y - size + size * 0.06, size, size}, [&] { drawObject(c, things[i]); });
    }
}

void standing(Canvas& c, const char* what, Point foot, double size) {
    c.soft(12, Blend::Multiply, 0.6, [&] {
        c.fill(ellipse(foot + Point{size * 0.1, -2}, size * 0.5, size * 0.1), indoors.dusk);
    });
    c.in({foot.x - size / 2, foot.y - size * 0.94, size, size}, [&] { drawObject(c, what); });
}

// Heavy cloth on a pole, with a golden hem and a sign woven into it.
void hanging(Canvas& c, const Box& box, Color cloth, const char* sign) {
    const double middle = box.x + box.width / 2, bottom = box.y + box.height, tail = box.width * 0.12,
                 hem = std::max(4.0, box.width * 0.026);
    const auto cut = [&](double inner) {
        return polygon({{box.x + inner, box.y},
                        {box.x + box.width - inner, box.y},
                        {box.x + box.width - inner, bottom - inner * 1.3},
                        {middle, bottom - tail - inner * 1.3},
                        {box.x + inner, bottom - inner * 1.3}},
                       2);
    };
    c.soft(16, Blend::Multiply, 0.6, [&] { c.fill(cut(0).moved(8, 14), indoors.dusk); });
    prop(c, cut(0), gold, 4);
    const Shape field = cut(hem);
    c.fill(field, {0, box.y}, mix(cloth, shade(cloth), 0.5), {0, bottom}, cloth);
    c.inside(field, [&] {
        // Folds.
        for (double x = box.x + box.width * 0.1; x < box.x + box.width; x += box.width * 0.2) {
            c.fill(rect(x, box.y, box.width * 0.06, box.height), {x, 0}, shade(cloth).faded(0.4),
                   {x + box.width * 0.06, 0}, shade(cloth).faded(0));
            c.fill(rect(x - box.width * 0.05, box.y, box.width * 0.05, box.height), {x - box.width * 0.05, 0},
                   light(cloth).faded(0), {x, 0}, light(cloth).faded(0.35));
        }
        if (*sign) {
            const double size = box.width * 0.56;
            c.layer(0.5, [&] {
                c.in({middle - size / 2, box.y + box.height * 0.5 - size / 2, size, size},
                     [&] { drawObject(c, sign); });
            });
        }
    });
    const double pole = std::max(8.0, box.width * 0.05);
    prop(c, roundRect(box.x - pole * 1.4, box.y - pole / 2, box.width + pole * 2.8, pole, pole / 2), 0xB8834E, 5);
    for (const double x : {box.x - pole * 1.4, box.x + box.width + pole * 1.4})
        prop(c, circle({x, box.y}, pole * 0.8), gold, 3);
}

// Lines drawn into the sand around one place.
void rakeSand(Canvas& c, Point middle, Color sand, int rings) {
    for (int ring = 1; ring <= rings; ++ring) {
        const Shape line = ellipse(middle, 88.0 * ring, 19.0 * ring);
        c.stroke(line, shade(sand).faded(0.45), 2.2);
        c.stroke(line.moved(0, 2), light(sand).faded(0.6), 1.6);
    }
}

// Of small flags, which life.txt hangs up.
void rope(Canvas& c, Point from, Point to, double sag) {
    const Point low = (from + to) * 0.5 + Point{0, 2 * sag};
    c.stroke(Shape().moveTo(from).curveTo(from + (low - from) * (2 / 3.0), to + (low - to) * (2 / 3.0), to), walnut, 2);
}

// ---- Rooms of boards

// Behind the bag: whatever was carried home, and a window to the sea.
void storeroom(Canvas& c) {
    Chamber{0x8A6048, 0xA9764E, false, 3}.draw(c);
    shelf(c, 560, 1050, 222, {"jar", "flask", "crown", "book", "drum", "snowglobe", "medal"}, 62);
    shelf(c, 560, 1050, 322, {"trophy", "kite", "bag", "harp", "lantern", "horn", "hat"}, 66);
    shelf(c, 560, 1050, 428, {"chest", "barrel", "lute", "treasure", "barrel", "chest", "suitcase"}, 72);
    shelf(c, 318, 540, 436, {"jar", "books", "candle", "milk"}, 54);
    const Point middle{424, 252};
    constexpr double radius = 104;
    prop(c, circle(middle, radius + 17), 0xB8834E, 14);
    const Shape pane = circle(middle, radius);
    c.inside(pane, [&] {
        c.fill(pane, {0, middle.y - radius}, morning.sky[0], {0, middle.y + 20}, morning.sky[2]);
        cloud(c, middle + Point{-52, -44}, 70, bone);
        cloud(c, middle + Point{62, -66}, 54, bone.faded(0.9));
        c.fill(rect(middle.x - radius, middle.y + 28, 2 * radius, radius), 0x3F96B8);
        for (int i = 0; i < 9; ++i)
            c.fill(ellipse(middle + Point{-80.0 + 41 * (i % 5), 40.0 + 9 * (i % 6)}, 9, 1.3), bone.faded(0.7));
        c.fill(ellipse(middle + Point{14, 62}, 72, 30), 0x7FAE56);
        landmark(c, "lighthouse", middle + Point{14, 48}, 132, {morning});
        landmark(c, "boat", middle + Point{-62, 40}, 26, {morning});
    });
    c.stroke(Shape()
                 .moveTo(middle - Point{radius, 0})
                 .lineTo(middle + Point{radius, 0})
                 .moveTo(middle - Point{0, radius})
                 .lineTo(middle + Point{0, radius}),
             0xB8834E, 8);
    lightChamber(c);
    c.soft(70, Blend::SoftLight, 0.7, [&] {
        c.fill(polygon({{330, 470}, {520, 470}, {640, 800}, {300, 800}}), 0xFFF0C0);
    });
    lightFlames(c, {{640, 120}, {980, 120}});
    standing(c, "chest", {262, 716}, 128);
    standing(c, "barrel", {1130, 716}, 128);
    hangLamps(c, {{640, 96}, {980, 96}});
}

// The forge burns behind the hero whose gear is polished; its flames are alive.
void workshop(Canvas& c) {
    Chamber{0x7E5648, 0x9A6A50, false, 8}.draw(c);
    shelf(c, 610, 1040, 214, {"flask", "jar", "gear", "spool", "belljar", "flask"}, 60);
    double x = 640;
    for (const char* tool : {"hammer", "sword", "shield", "key", "axe", "shovel"}) {
        c.fill(circle({x, 262}, 4), iron);
        c.in({x - 32, 262, 64, 64}, [&] { drawObject(c, tool); });
        x += 72;
    }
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
    for (const auto& [y, half] : {std::pair{168.0, 192.0}, {432.0, 200.0}})
        prop(c, roundRect(middle - half, y, 2 * half, 20, 5), 0x8E90A8, 8);
    const Shape mouth = path("M-134 0 V-96 C-134 -214 134 -214 134 -96 V0 Z").moved(middle, hearth - 4);
    c.stroke(mouth, 0x6E4048, 16);
    c.fill(mouth, {0, hearth - 180}, 0x2A1420, {0, hearth}, 0x5A2420);
    c.inside(mouth, [&] {
        c.glow({middle, hearth}, 190, ember.faded(0.9));
        c.glow({middle, hearth + 6}, 110, Color(0xFFB84A).faded(0.9));
        for (const double at : {-82.0, -30.0, 28.0, 80.0})
            prop(c, roundRect(at - 34, -9, 68, 17, 8).turned(at > 0 ? -7 : 8, {at, 0}).moved(middle, hearth - 14),
                 0x5A3A34, 2);
    });
    lightChamber(c);
    lightFlames(c, {{middle, hearth - 60}}, 230);
    lightFlames(c, {{690, 120}, {980, 120}});
    standing(c, "barrel", {250, 742}, 120);
    standing(c, "anvil", {1096, 724}, 140);
    hangLamps(c, {{690, 96}, {980, 96}});
}

void taproom(Canvas& c) {
    Chamber{0x8A5A42, 0xA66E48, false, 13}.draw(c);
    shelf(c, 330, 1036, 190, {"mug", "jar", "flask", "mug", "milk", "mug", "potion", "jar", "mug", "flask", "mug"}, 50);
    // Casks on their sides.
    prop(c, rect(322, 330, 722, 12), 0x7A4E36, 6);
    for (double x = 366; x < 1040; x += 79) {
        prop(c, circle({x, 292}, 38), 0x6E4634, 6);
        c.fill(circle({x - 1, 291}, 33), 0xB07C4C);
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
    const auto rug = [&](double size, Color color) { c.fill(ellipse({683, 668}, 540 * size, 84 * size), color); };
    c.soft(12, Blend::Multiply, 0.6, [&] { c.fill(ellipse({683, 678}, 546, 88), indoors.dusk); });
    rug(1, gold);
    rug(0.97, 0xA8384A);
    rug(0.74, gold);
    rug(0.71, 0xC04C50);
    rug(0.4, gold);
    rug(0.375, 0xA8384A);
    lightChamber(c);
    const std::vector<Point> lamps{{170, 110}, {300, 134}, {430, 106},  {560, 134},
                                   {806, 134}, {936, 106}, {1066, 134}, {1196, 110}};
    lightFlames(c, lamps, 90);
    Shape cord;
    cord.moveTo({40, 40});
    for (const Point lamp : lamps) cord.lineTo(lamp - Point{0, 22});
    c.stroke(cord.lineTo({1326, 40}), ink, 3);
    for (const Point lamp : lamps) {
        c.glow(lamp, 74, Color(0xFFC46A).faded(0.55));
        c.in({lamp.x - 24, lamp.y - 24, 48, 48}, [&] { drawObject(c, "lantern"); });
    }
}

// The hall of a guild: coloured glass, and cloth of all who belong to it.
void guildHall(Canvas& c) {
    Chamber{0x7C5648, 0xA0704E, false, 21}.draw(c);
    const Point middle{683, 262};
    const Shape opening = path("M-150 96 V-20 C-150 -134 150 -134 150 -20 V96 Z").moved(middle.x, middle.y);
    prop(c, opening.scaled(1.09, 1.11, middle), 0x6A4A44, 12);
    c.fill(opening, 0xF4DFA4);
    c.inside(opening, [&] {
        constexpr Color panes[] = {0xE8A05A, 0xF2D488, 0x7FB8A8, 0xE8C0A0, 0xC86A5A, 0xF2D488, 0x86A8C8};
        const Point eye = middle + Point{0, 10};
        for (int i = 0; i < 14; ++i)
            c.fill(sector(eye, 240, i * 360 / 14.0, (i + 1) * 360 / 14.0), mix(panes[i % 7], bone, 0.2));
        for (int i = 0; i < 14; ++i) {
            const double angle = i * 6.2832 / 14;
            c.stroke(Shape().moveTo(eye).lineTo(eye + Point{std::sin(angle), -std::cos(angle)} * 240), 0x5A4048, 4);
        }
        for (const double radius : {98.0, 54.0}) c.stroke(circle(eye, radius), 0x5A4048, 4);
        c.fill(circle(eye, 52), 0xFFE8A8);
        c.in({eye.x - 40, eye.y - 40, 80, 80}, [&] { drawObject(c, "lantern"); });
    });
    // From the door to the window.
    const auto runner = [](double half, double away) {
        const Point left = Chamber::before({683 - half, floorTop}, 1),
                    right = Chamber::before({683 + half, floorTop}, 1),
                    nearLeft = Chamber::before({683 - half, floorTop}, away),
                    nearRight = Chamber::before({683 + half, floorTop}, away);
        return polygon({left, right, nearRight, nearLeft});
    };
    c.fill(runner(96, 0.4), gold);
    c.fill(runner(88, 0.4), 0xA8384A);
    c.fill(runner(34, 0.4), 0xC04C50);
    lightChamber(c);
    c.soft(60, Blend::SoftLight, 0.8, [&] {
        c.fill(polygon({{560, 430}, {806, 430}, {960, 790}, {480, 790}}), 0xFFE0A0);
    });
    constexpr Color cloths[] = {0x2E8C8C, 0xB83E46, 0x4A6BA8};
    for (const double side : {-1.0, 1.0}) {
        int i = 0;
        for (const auto& [x, wide] : {std::pair{262.0, 74.0}, {380.0, 100.0}, {560.0, 150.0}}) {
            const double high = wide * 2.2;
            hanging(c, {683 + side * x - wide / 2, 168 - wide * 0.62, wide, high}, cloths[i++ % 3], "");
        }
    }
    const std::vector<Point> lamps{{310, 106}, {492, 118}, {874, 118}, {1056, 106}};
    lightFlames(c, lamps, 130);
    hangLamps(c, lamps, 54);
}

// Where the town keeps the names of its best.
void hallOfFame(Canvas& c) {
    Chamber{0x64508A, 0x8A6270, false, 61}.draw(c);
    const auto runner = [](double half) {
        return polygon({{683 - half, floorTop},
                        {683 + half, floorTop},
                        Chamber::before({683 + half, floorTop}, 0.4),
                        Chamber::before({683 - half, floorTop}, 0.4)});
    };
    c.fill(runner(120), gold);
    c.fill(runner(111), 0xB03E50);
    shelf(c, 312, 540, 212, {"trophy", "crown", "trophy"}, 78);
    shelf(c, 312, 540, 326, {"medal", "trophy", "rosette"}, 78);
    shelf(c, 312, 540, 440, {"trophy", "shield", "trophy"}, 78);
    shelf(c, 590, 1050, 212, {"trophy", "medal", "harp", "trophy", "crown", "trophy"}, 70);
    shelf(c, 590, 1050, 330, {"crown", "trophy", "medal", "openBook", "trophy", "rosette"}, 70);
    lightChamber(c);
    const std::vector<Point> lamps{{250, 110}, {560, 104}, {1110, 110}};
    lightFlames(c, lamps, 170);
    for (const double x : {228.0, 1138.0}) standing(c, "trophy", {x, 730}, 150);
    hangLamps(c, lamps);
}

// High above the clouds, where a guild looks out before it sets off.
void watchtower(Canvas& c) {
    Chamber{0x6C6890, 0x7C7298, true, 17}.draw(c);
    for (const double x : {470.0, 896.0}) {
        const Shape opening = path("M-122 0 V-190 C-122 -322 122 -322 122 -190 V0 Z").moved(x, 446);
        prop(c, opening.scaled(1.12, 1.07, {x, 446}), 0x8A86AE, 12);
        c.inside(opening, [&] {
            c.fill(opening, {0, 150}, nightfall.sky[0], {0, 440}, 0xC87A78);
            Dice dice(static_cast<std::uint32_t>(x));
            for (int i = 0; i < 26; ++i)
                c.fill(star({x + dice.between(-120, 120), dice.between(150, 300)}, 4, 3.4, 1.2),
                       bone.faded(dice.between(0.4, 1)));
            if (x < 683) sunOrMoon(c, {x + 34, 232}, 27, nightfall);
            for (const auto& [aside, high] : {std::pair{-70.0, 120.0}, {58.0, 156.0}, {8.0, 90.0}})
                c.fill(
                    polygon({{x + aside - high * 0.8, 446}, {x + aside, 446 - high}, {x + aside + high * 0.8, 446}}, 2),
                    high > 100 ? 0x3E4478 : 0x2E3460);
            cloud(c, {x - 50, 438}, 150, 0xC8B8DC);
            cloud(c, {x + 70, 444}, 170, 0xDCCCE8);
        });
        prop(c, roundRect(x - 150, 440, 300, 22, 5), 0x9A96BC, 8);
    }
    lightChamber(c);
    const std::vector<Point> lamps{{250, 104}, {683, 98}, {1116, 104}};
    lightFlames(c, lamps, 160);
    hanging(c, {196, 176, 92, 250}, 0x2E8C8C, "swords");
    hanging(c, {1078, 176, 92, 250}, 0xC8456B, "shield");
    standing(c, "telescope", {250, 716}, 150);
    standing(c, "chest", {1116, 716}, 130);
    hangLamps(c, lamps);
}

// ---- In the open

// A stall's awning above, and the square with the other stalls behind it.
void market(Canvas& c) {
    constexpr double horizon = 330;
    const View view{horizon, height};
    sky(c, noon, horizon + 30, 21);
    for (const auto& [x, y, size] : {std::tuple{270.0, 190.0, 130.0}, {610.0, 214.0, 170.0}, {1010.0, 184.0, 190.0}})
        cloud(c, {x, y}, size, bone.faded(0.9));
    c.fill(ridge(width, height, 296, 26, 320, 22), mix(0x8FB0A8, noon.haze, 0.5));
    sheet(c, ridge(width, height, 334, 16, 260, 23), 0xA4C878, 6);
    std::vector<Standing> town{{"lighthouse", {448, 334}, 186}};
    Dice dice(24);
    for (int row = 0; row < 3; ++row)
        for (double x = 150 + 26 * row; x < 1300; x += dice.between(46, 66))
            if (std::abs(x - 448) > 36)
                town.push_back({dice.chance(0.2) ? "tree" : "house", {x, 352.0 + 24 * row}, dice.between(62, 84)});
    putUp(c, town, view, noon);
    sheet(c, path("M0 420 C260 398 520 410 760 404 C1000 398 1200 412 1366 402 V768 H0 Z"), 0xE4CFA4, 8);
    Dice stones(25);
    for (int i = 0; i < 260; ++i) {
        const double part = stones.between(0, 1), y = 420 + 340 * part, size = 10 + 26 * part;
        c.fill(roundRect(stones.between(0, width), y, size * 1.3, size * 0.36, size * 0.18),
               (i % 2 ? light(0xE4CFA4) : shade(0xE4CFA4)).faded(0.35));
    }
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
    rope(c, {165, 226}, {700, 214}, 26);
    // The stall in which one stands.
    for (const double x : {150.0, 1216.0}) prop(c, rect(x - 15, -10, 30, height), 0x9A643C, 12);
    c.soft(20, Blend::Multiply, 0.6, [&] { c.fill(rect(0, 60, width, 120), noon.shadow); });
    constexpr double stripe = 84, valance = 128;
    for (int i = 0; i < 17; ++i) {
        const Color cloth = i % 2 == 0 ? Color(0xE0563A) : bone;
        const double x = i * stripe - 31;
        sheet(c, roundRect(x, -30, stripe, valance + 60, 34), cloth, 5);
        c.fill(rect(x, 0, stripe, valance), {0, 0}, shade(cloth).faded(0.9), {0, valance}, shade(cloth).faded(0));
    }
    prop(c, rect(-10, 648, width + 20, 130), 0x9A643C, 12);
    prop(c, rect(-10, 636, width + 20, 20), 0xC48C58, 8);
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
    constexpr double wall = 330;
    constexpr Color sand = 0xE8C488;
    sky(c, noon, wall, 17);
    for (const auto& [x, y, size] : {std::tuple{110.0, 92.0, 150.0}, {640.0, 84.0, 190.0}, {1010.0, 110.0, 230.0}})
        cloud(c, {x, y}, size, bone.faded(0.9));
    stands(
        c, width, wall + 46, 0, [](double distance, Color color) { return mix(color, noon.haze, distance * 0.62); },
        18);
    c.fill(rect(0, wall + 46, width, height), {0, wall + 46}, mix(sand, light(sand), 0.5), {0, height}, 0xD09A5C);
    rakeSand(c, {760, 560}, 0xD8AC6C, 9);
    c.soft(24, Blend::Multiply, 0.5, [&] { c.fill(rect(-60, wall + 30, width + 120, 34), noon.shadow); });
    c.soft(70, Blend::SoftLight, 0.5, [&] {
        c.fill(polygon({{500, 340}, {820, 340}, {1250, 820}, {640, 820}}), noon.sun);
    });
    c.soft(50, Blend::Multiply, 0.5, [&] { c.fill(rect(-80, height - 40, width + 160, 160), noon.dusk); });
    for (const double x : {240.0, 490.0}) c.fill(rect(x - 2.5, -10, 5, 160), walnut);
    hanging(c, {213, 138, 304, 490}, 0xA82E48, "");
    for (const double x : {92.0, width - 92.0}) standing(c, "drum", {x, 724}, 130);
}

// Above the clouds, where only the best come to fight: one mountain against the rising sun.
void peak(Canvas& c) {
    constexpr Color rock = 0x5E649C, lit = 0x9A94C4;
    c.fill(rect(0, 0, width, height), {0, 0}, 0x3A64B8, {0, 560}, 0xFFD8A0);
    c.soft(120, Blend::Over, 0.85, [&] { c.fill(ellipse({365, 250}, 420, 280), 0xFFB870); });
    sunOrMoon(c, {365, 170}, 92, morning);
    for (const auto& [x, y, size] :
         {std::tuple{80.0, 120.0, 150.0}, {700.0, 110.0, 190.0}, {1010.0, 96.0, 240.0}, {1270.0, 170.0, 150.0}})
        cloud(c, {x, y}, size, bone.faded(0.92));
    const auto mountain = [&](Point top, double foot, double half, Color dark, Color bright, Color snow) {
        const double high = foot - top.y;
        const auto at = [&](double side, double down) { return Point{top.x + side * half, top.y + down * high}; };
        const Shape whole = polygon({at(-1, 1), at(-0.62, 0.6), at(-0.5, 0.52), at(-0.3, 0.24), at(-0.1, 0), at(0.1, 0),
                                     at(0.26, 0.2), at(0.36, 0.36), at(0.6, 0.56), at(1, 1)},
                                    3);
        sheet(c, whole, dark, 8);
        c.inside(whole, [&] {
            c.fill(polygon({at(-1.1, 1), at(-0.7, 0.5), at(-0.1, -0.1), at(-0.04, 0.12), at(-0.2, 0.3), at(-0.26, 0.48),
                            at(-0.46, 0.7), at(-0.5, 1)},
                           2),
                   bright);
            c.fill(polygon({at(0.06, 0), at(0.14, 0.22), at(0.3, 0.44), at(0.36, 0.7), at(0.54, 1), at(1.2, 1),
                            at(0.5, -0.1)},
                           2),
                   mix(dark, shade(dark), 0.5));
            if (snow.alpha > 0)
                c.fill(polygon({at(-0.5, -0.1), at(-0.24, 0.2), at(-0.16, 0.28), at(-0.09, 0.17), at(0, 0.25),
                                at(0.07, 0.15), at(0.15, 0.24), at(0.24, 0.2), at(0.5, -0.1)},
                               1),
                       snow);
        });
    };
    for (const auto& [x, top, half] : {std::tuple{680.0, 330.0, 130.0},
                                       {1010.0, 270.0, 190.0},
                                       {840.0, 370.0, 110.0},
                                       {1230.0, 340.0, 150.0},
                                       {80.0, 350.0, 150.0}})
        mountain({x, top}, 560, half, mix(rock, 0xC8B8DC, 0.45), mix(lit, bone, 0.4), bone);
    mountain({365, 142}, 600, 440, rock, lit, {0, 0});
    // The way up, lit at each turn.
    const std::vector<Point> way{{620, 500}, {546, 450}, {598, 404}, {520, 350},
                                 {546, 302}, {470, 250}, {486, 214}, {412, 160}};
    Shape climb;
    climb.moveTo(way.front());
    for (const Point step : way) climb.lineTo(step);
    c.stroke(climb, 0xF2D8A0, 5);
    for (const Point step : way) {
        c.glow(step - Point{0, 10}, 22, Color(0xFFC860).faded(0.9));
        landmark(c, "lampPost", step, 22, {evening});
    }
    landmark(c, "pavilion", {365, 148}, 84, {morning});
    Dice dice(55);
    for (int row = 0; row < 4; ++row)
        for (double x = -40 + 70 * (row % 2); x < width + 100; x += dice.between(150, 230))
            cloud(c, {x, 476.0 + 30 * row + dice.between(-8, 8)}, dice.between(230, 330),
                  mix(0xE4CCE0, 0xFFF8F4, row / 3.0));
    // The terrace.
    constexpr double edge = 590;
    c.fill(rect(0, edge, width, height), {0, edge}, 0xC4BEE0, {0, height}, 0x8E8CC0);
    for (int i = -14; i <= 14; ++i) {
        const double far = 683 + i * 62, near = 683 + i * 118;
        c.stroke(Shape().moveTo({far, edge}).lineTo({near, height}), Color(0x6A6AA4).faded(0.5), 2);
    }
    for (const double y : {612.0, 642.0, 684.0, 740.0}) c.fill(rect(0, y, width, 2), Color(0x6A6AA4).faded(0.5));
    for (double x = 10; x < width + 20; x += 46) prop(c, roundRect(x - 8, edge - 34, 16, 38, 6), 0xD8D2EC, 3);
    prop(c, rect(-10, edge - 42, width + 20, 12), 0xECE6F8, 4);
    c.soft(60, Blend::SoftLight, 0.6, [&] {
        c.fill(polygon({{240, edge}, {560, edge}, {900, 800}, {300, 800}}), morning.sun);
    });
    for (const double x : {96.0, 1262.0}) {
        prop(c, rect(x - 4, 210, 8, 400), 0x6A6494, 6);
        prop(c, circle({x, 206}, 8), gold, 3);
    }
}

// A target on its post, with a few hits in it.
void target(Canvas& c, Point foot, double size) {
    c.soft(14, Blend::Multiply, 0.5, [&] { c.fill(ellipse(foot + Point{26, 2}, size * 0.6, 12), morning.shadow); });
    prop(c, rect(foot.x - 8, foot.y - size * 0.7, 16, size * 0.7), 0x8A5A3C, 6);
    const Point middle{foot.x, foot.y - size};
    prop(c, circle(middle, size * 0.5), 0xE8D3A6, 8);
    for (const auto& [part, color] :
         {std::pair{0.44, Color(ember)}, {0.31, Color(bone)}, {0.18, Color(ember)}, {0.07, Color(gold)}})
        c.fill(circle(middle, size * part), color);
    for (const auto& [x, y] : {std::pair{-0.1, -0.06}, {0.12, 0.1}, {0.02, 0.2}}) {
        const Point hit = middle + Point{x, y} * size;
        c.stroke(Shape().moveTo(hit).lineTo(hit + Point{-size * 0.2, -size * 0.1}), walnut, 3);
        c.fill(polygon({{0, 0}, {-14, -2}, {-10, -12}}).moved(hit.x - size * 0.18, hit.y - size * 0.08), teal);
    }
}

// The yard behind the arena.
void trainingGround(Canvas& c) {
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
    for (double x = 30; x < width; x += dice.between(26, 44))
        wood.push_back(
            {dice.chance(0.12) ? "blossomTree" : "tree", {x, 366 + dice.between(-12, 12)}, dice.between(70, 96)});
    putUp(c, wood, view, morning);
    putUp(
        c,
        {{"tent", {120, 400}, 176}, {"tent", {250, 392}, 120}, {"tent", {1116, 392}, 120}, {"tent", {1246, 400}, 176}},
        view, morning);
    for (double x = 6; x < width; x += 34)
        prop(c, path("M-15 0 V-66 L0 -80 L15 -66 V0 Z").moved(x, wall + 96), dice.chance(0.5) ? 0xB07A4E : 0xA26E46, 3);
    for (const double y : {370.0, 402.0}) prop(c, rect(-10, y, width + 20, 9), 0x8A5A3C, 3);
    constexpr Color sand = 0xEBC88C;
    c.fill(rect(0, wall + 92, width, height), {0, wall + 92}, mix(sand, light(sand), 0.5), {0, height}, 0xD8A868);
    rakeSand(c, {683, 610}, 0xD8AC6C, 9);
    c.soft(18, Blend::Multiply, 0.5, [&] { c.fill(rect(-60, wall + 84, width + 120, 22), morning.shadow); });
    c.soft(70, Blend::SoftLight, 0.5, [&] {
        c.fill(polygon({{420, 400}, {760, 400}, {1190, 820}, {560, 820}}), morning.sun);
    });
    rope(c, {60, 250}, {560, 236}, 30);
    rope(c, {806, 236}, {1306, 250}, 30);
    target(c, {108, 590}, 150);
    target(c, {1258, 590}, 150);
    for (const double x : {262.0, 1104.0}) standing(c, "barrel", {x, 742}, 110);
}

// Somebody has hung clocks in the cave. None of them agree.
void clockFace(Canvas& c, Point middle, double radius, double hour, double minute) {
    c.glow(middle, radius * 1.9, Color(0xFFC46A).faded(0.4));
    prop(c, circle(middle, radius), 0xB8834E, 6);
    c.fill(circle(middle, radius * 0.84), 0xFFF2D0);
    for (int i = 0; i < 12; ++i) {
        const double angle = i * 6.2832 / 12;
        const Point way{std::sin(angle), -std::cos(angle)};
        c.stroke(Shape().moveTo(middle + way * (radius * 0.66)).lineTo(middle + way * (radius * 0.76)), walnut,
                 i % 3 ? 1.6 : 3);
    }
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
    caveWall(c, {683, 560}, 300, 490, 0x9A86C0, 41);
    caveWall(c, {683, 560}, 400, 540, 0x7A64A8, 42);
    caveWall(c, {683, 560}, 540, 620, 0x564684, 43);
    // The hourglass.
    constexpr double top = 176, bottom = 604, half = 128;
    const auto between = [&](std::string_view steps) {
        return path(steps).scaled(1, (bottom - top - 39) / 356, {0, 0}).moved(683, top + 17);
    };
    const Shape glass = between(
        "M-104 0 C-104 110 -14 140 -12 178 C-14 216 -104 246 -104 356 H104 C104 246 14 216 12 178 C14 140 104 110 104 "
        "0 Z");
    c.glow({683, 410}, 330, Color(0xFFE08A).faded(0.6));
    c.fill(glass, Color(0xFFF8E0).faded(0.7));
    c.inside(glass, [&] {
        constexpr Color pale = 0xFFD45C, deep = 0xE89A34;
        c.fill(between("M-110 66 Q0 84 110 66 V178 H-110 Z"), {0, top + 60}, pale, {0, top + 200}, deep);
        c.fill(between("M-120 356 Q-60 330 0 262 Q60 330 120 356 Z"), {0, bottom - 120}, pale, {0, bottom}, deep);
        c.fill(between("M-92 10 C-92 96 -30 130 -20 160 L-34 160 C-60 130 -104 90 -104 10 Z"), bone.faded(0.7));
    });
    c.stroke(glass, 0xC89048, 4);
    for (const double x : {683 - half + 12, 683 + half - 12})
        prop(c, roundRect(x - 8, top + 10, 16, bottom - top - 20, 6), 0xB8763C, 6);
    for (const double y : {top - 8, bottom - 22})
        prop(c, roundRect(683 - half - 12, y, 2 * half + 24, 30, 9), 0xD9983E, 8);
    // Dunes, and clocks that they have buried.
    sheet(c, path("M0 606 C200 572 460 596 683 586 C920 576 1160 600 1366 570 V768 H0 Z"), 0xE4B878, 14);
    sheet(c, path("M0 684 C260 650 520 692 820 674 C1080 660 1240 684 1366 664 V768 H0 Z"), 0xC89660, 12);
    for (const auto& [x, y, size] : {std::tuple{430.0, 640.0, 62.0},
                                     {930.0, 636.0, 58.0},
                                     {683.0, 664.0, 46.0},
                                     {300.0, 706.0, 80.0},
                                     {1080.0, 706.0, 84.0}})
        c.inside(rect(x - 100, y - 60, 200, 66 + size * 0.16), [&] {
            prop(c, ellipse({x, y}, size, size * 0.3), 0xB8834E, 5);
            c.fill(ellipse({x, y - 1}, size * 0.84, size * 0.23), 0xFFF2D0);
            c.stroke(Shape()
                         .moveTo({x, y})
                         .lineTo({x + size * 0.5, y - size * 0.08})
                         .moveTo({x, y})
                         .lineTo({x - size * 0.1, y - size * 0.15}),
                     ink, 4);
        });
    c.soft(70, Blend::Multiply, 0.6, [&] {
        c.fill(rect(-80, -80, 200, height + 160)
                   .add(rect(width - 120, -80, 200, height + 160))
                   .add(rect(-80, height - 40, width + 160, 120)),
               underground.dusk);
    });
    const struct {
        Point place;
        double size, hour, minute;
    } clocks[] = {{{250, 258}, 50, 2, 12}, {{390, 132}, 36, 10, 2}, {{976, 132}, 36, 4, 11}, {{1116, 258}, 50, 7, 12},
                  {{96, 200}, 44, 8, 4},   {{1270, 200}, 44, 1, 8}, {{140, 470}, 40, 5, 1},  {{1226, 470}, 40, 11, 6}};
    for (const auto& [place, size, hour, minute] : clocks) clockFace(c, place, size, hour, minute);
}

// A basin under the open night. What looks up from the water is not the one who looks down.
void propheticPool(Canvas& c) {
    constexpr double shore = 380;
    const View view{shore, height};
    sky(c, nightfall, 360, 51);
    stars(c, 330, 110, 52);
    c.soft(90, Blend::Over, 0.4, [&] { c.fill(circle({1060, 178}, 150), 0xA8C0F0); });
    sunOrMoon(c, {1060, 178}, 50, nightfall);
    mountains(c, shore, 140, 240, 0x3A4A80, 53, Color(0x9AAEDC));
    for (double x = 180; x < 1200; x += 27) c.fill(pine({x, shore + 14}, 60 + 26 * noise(x / 60, 0, 4)), 0x26406E);
    c.fill(rect(0, shore, width, height), {0, shore}, 0x2C6684, {0, height}, 0x1C3458);
    Dice dice(54);
    for (int i = 0; i < 130; ++i) {
        const Point at{dice.between(0, width), dice.between(shore + 16, height)};
        c.fill(grass(at, 26, 16, static_cast<std::uint32_t>(i)), Color(0x1A4A66).faded(0.8));
    }
    const Point middle{683, 590};
    c.soft(80, Blend::Screen, 0.7, [&] { c.fill(ellipse(middle, 600, 170), 0x3AA8C0); });
    // Stones with open eyes.
    for (const double x : {270.0, 410.0, 550.0, 816.0, 956.0, 1096.0}) {
        const double away = std::abs(x - 683) / 413, foot = 476 + 30 * away, tall = 74 + 30 * away;
        prop(c, path("M-24 4 V-72 C-22 -106 22 -106 24 -72 V4 Z").scaled(tall / 100, {0, 0}).moved(x, foot), 0x6A7CB0,
             8);
        c.glow({x, foot - tall * 0.6}, tall * 0.7, Color(0x7FF0E8).faded(0.7));
        c.in({x - tall * 0.17, foot - tall * 0.78, tall * 0.34, tall * 0.34}, [&] { drawObject(c, "eye"); });
    }
    const auto ring = [&](double part) { return ellipse(middle, 500 * part, 126 * part); };
    c.fill(ring(1).moved(0, 22), 0x4A5A94);
    prop(c, ring(1), 0x8296CC, 12);
    c.inside(ring(1), [&] {
        constexpr int stones = 40;
        for (int i = 0; i < stones; ++i) {
            const double turn = 2 * std::numbers::pi * i / stones;
            c.stroke(Shape().moveTo(middle).lineTo(middle + Point{520 * std::cos(turn), 132 * std::sin(turn)}),
                     Color(0x3A4A84).faded(0.7), 3);
        }
    });
    c.fill(ring(0.9), 0x1E6A88);
    c.fill(ring(0.89).moved(0, 5), {0, 480}, 0x2A8AA8, {0, 700}, 0x5ADCDC);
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
    layDusk(c, view, {0, 0, width, height}, nightfall);
}

// Rows of lit tents, where heroes wait to be hired.
void camp(Canvas& c) {
    constexpr double meadow = 400;
    const View view{meadow, height};
    sky(c, evening, meadow, 23);
    stars(c, 180, 40, 24);
    for (const auto& [x, y, size] : {std::tuple{300.0, 130.0, 190.0}, {760.0, 100.0, 170.0}, {1120.0, 150.0, 200.0}})
        cloud(c, {x, y}, size, Color(0xE88A90).faded(0.9));
    mountains(c, meadow, 190, 320, 0x7A5A98, 25, Color(0xFFD0B0));
    for (double x = 10; x < width; x += 23) c.fill(pine({x, meadow + 12}, 52 + 24 * noise(x / 50, 0, 6)), 0x584A80);
    c.fill(rect(0, meadow, width, height), {0, meadow}, 0xB8A058, {0, height}, 0x5C6A40);
    Dice dice(26);
    for (int i = 0; i < 150; ++i) {
        const Point at{dice.between(0, width), dice.between(meadow + 12, height)};
        const double size = view.nearness(at.y);
        c.fill(grass(at, 22 * size, 13 * size, static_cast<std::uint32_t>(i)), Color(0x6A7038).faded(0.7));
    }
    std::vector<Standing> tents;
    for (const double side : {-1.0, 1.0})
        for (const double away : {1.0, 0.74, 0.56, 0.43}) {
            const double tall = 330 * away * away;
            tents.push_back({"tent", {683 + side * (70 + 560 * away), meadow + 16 + 190 * away * away}, tall});
            tents.push_back(
                {"lampPost", {683 + side * (20 + 470 * away), meadow + 26 + 200 * away * away}, tall * 0.56});
        }
    c.soft(90, Blend::SoftLight, 0.8, [&] { c.fill(ellipse({683, 690}, 480, 150), 0xFFC060); });
    putUp(c, tents, {meadow - 400, height}, evening);
    layDusk(c, view, {0, 0, width, height}, evening);
    for (const double turn : {-16.0, 14.0})
        prop(c, roundRect(-56, -9, 112, 18, 8).turned(turn, {0, 0}).moved(683, 722), 0x6A4434, 5);
}

// The groups of the handbook are its drawers.
constexpr int caseWidth = 298, caseHeight = 594;

void libraryCase(Canvas& c) {
    constexpr Color spines[] = {0xB8503E, 0x3F8886, 0xCCA04A, 0x7E5A9A, 0x76904E, 0xA84A62, 0x4A6BA8};
    constexpr Color body = 0x8A5A3E;
    c.fill(rect(0, 0, caseWidth, caseHeight), 0x4A3030);
    Dice dice(71);
    const auto row = [&](double bottom, double high) {
        for (double x = 13; x < caseWidth - 20;) {
            const double wide = dice.between(9, 18), tall = high * dice.between(0.72, 0.96);
            const Color spine = spines[static_cast<std::size_t>(dice.between(0, 7))];
            const Shape book = roundRect(x, bottom - tall, wide, tall, 2);
            prop(c, book, spine, 2);
            for (const double part : {0.16, 0.78})
                c.fill(rect(x, bottom - tall * (1 - part), wide, 2.4), mix(spine, gold, 0.7));
            x += wide + 1;
        }
    };
    row(62, 56);
    row(caseHeight - 12, 46);
    // Between the drawers.
    for (double y = 62; y < 540; y += 66) prop(c, rect(6, y, caseWidth - 12, 7), body, 4);
    c.soft(14, Blend::Multiply, 0.6, [&] { c.stroke(rect(6, 4, caseWidth - 12, caseHeight - 8), indoors.dusk, 16); });
    for (const double x : {0.0, caseWidth - 11.0}) prop(c, rect(x, 0, 11, caseHeight), body, 5);
    for (const double y : {0.0, caseHeight - 11.0}) prop(c, rect(0, y, caseWidth, 11), light(body), 5);
}

}  // namespace

void addRooms(Stock& stock) {
    constexpr std::pair<const char*, void (*)(Canvas&)> rooms[] = {
        {"storeroom", storeroom},
        {"workshop", workshop},
        {"market", market},
        {"taproom", taproom},
        {"watchtower", watchtower},
        {"arena", arena},
        {"peak", peak},
        {"training_ground", trainingGround},
        {"time_cave", timeCave},
        {"prophetic_pool", propheticPool},
        {"guildhall", guildHall},
        {"camp", camp},
        {"hall_of_fame", hallOfFame},
    };
    stock.add("rooms/library_case.jpg", caseWidth, caseHeight, libraryCase);
    for (const auto& [name, draw] : rooms) stock.add("rooms/" + std::string(name) + ".jpg", width, height, draw);
}
