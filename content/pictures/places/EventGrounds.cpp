// What stands behind the pages of events that have a place of their own.

#include "content/pictures/Objects.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/Landmarks.h"

using namespace art;
using namespace scenery;

namespace {

void crystals(Canvas& c, Point foot, double size, Color color) {
    c.glow(foot - Point{0, size * 0.5}, size * 1.5, color.faded(0.5));
    for (const auto& [x, height, lean] : {std::tuple{-0.34, 0.62, -20.0}, {0.38, 0.5, 24.0}, {0.0, 1.0, 3.0}}) {
        const double h = height * size, half = 0.15 * size, at = foot.x + x * size;
        prop(c,
             polygon({{at - half, foot.y + 4},
                      {at - half, foot.y - h * 0.7},
                      {at, foot.y - h},
                      {at + half, foot.y - h * 0.7},
                      {at + half, foot.y + 4}})
                 .turned(lean, {at, foot.y}),
             color, 4);
    }
}

constexpr double width = 676, height = 478;

// A gallery under the mountain: the miner stands on the left, and the lode shines on the right.
void mine(Canvas& c) {
    constexpr double ground = 292;
    constexpr Color lode = 0x66D4EE, rose = 0xD98AD8;
    c.fill(rect(0, 0, width, height), {0, 0}, 0x1E1A30, {0, ground}, 0x3E3458);
    Dice dice(21);
    for (int i = 0; i < 16; ++i) {
        const double x = dice.between(0, width), y = dice.between(30, ground - 40), w = dice.between(50, 120);
        c.fill(rock({x, y + w * 0.3}, w, w * 0.5, static_cast<std::uint32_t>(i + 1)), Color(0x4C4068).faded(0.5));
    }
    sheet(c, path("M0 0 H676 V86 C600 54 560 112 470 74 C400 44 330 92 240 62 C160 36 110 96 0 70 Z"), 0x2A2340, 12);
    crystals(c, {520, ground - 10}, 112, lode);
    crystals(c, {636, ground - 6}, 70, rose);
    crystals(c, {36, ground - 10}, 58, lode);
    sheet(c, path("M0 292 C120 270 240 286 380 280 C500 274 600 292 676 280 V478 H0 Z"), 0x5A4A5E, 12);
    sheet(c, path("M0 344 C160 322 360 350 676 330 V478 H0 Z"), 0x463A50, 10);
    for (const double x : {96.0, 350.0}) prop(c, rect(x - 12, 20, 24, ground - 4), 0x6B4434, 8);
    prop(c, rect(70, 36, 306, 26), 0x7A4E36, 8);
    c.glow({224, 110}, 220, Color(0xFFC46A).faded(0.45));
    c.fill(rect(222.5, 60, 3, 20), ink);
    c.in({196, 72, 56, 56}, [&] { drawObject(c, "lantern"); });
}

// The hill outside the gates: a building of the town stands on the left, and the news hangs on the right.
void hill(Canvas& c) {
    constexpr double horizon = 236;
    sky(c, noon, horizon, 61);
    sunOrMoon(c, {44, 96}, 26, noon);
    for (const auto& [x, y, size] : {std::tuple{150.0, 100.0, 130.0}, {420.0, 74.0, 170.0}, {640.0, 110.0, 120.0}})
        cloud(c, {x, y}, size, bone.faded(0.85));
    mountains(c, horizon + 6, 96, 150, 0x8FB4C4, 62, bone);
    c.fill(skyline(300, 676, horizon + 18, 70, 63), 0xA9BDB4);
    sheet(c, ridge(width, height, horizon + 14, 12, 260, 64), 0xA6C27E, 8);
    for (const auto& [x, size] : {std::pair{14.0, 92.0}, {56.0, 66.0}, {236.0, 74.0}, {274.0, 98.0}})
        tree(c, {x, 290}, size, 0x7FA356, static_cast<std::uint32_t>(x));
    sheet(c, path("M0 316 C90 270 200 268 300 292 C420 320 560 300 676 316 V478 H0 Z"), 0x8DB25C, 10);
    c.fill(path("M106 352 C96 400 40 430 20 478 H220 C190 440 176 400 166 352 Z"), 0xE6CF9A);
    const Air air{noon, 0.1};
    for (const auto& [what, x, size] : {std::tuple{"haystack", 322.0, 62.0},
                                        {"fence", 430.0, 44.0},
                                        {"fence", 520.0, 44.0},
                                        {"handcart", 616.0, 66.0}})
        landmark(c, what, {x, 440}, size, air);
    Dice dice(65);
    for (int i = 0; i < 26; ++i) {
        const Point flower{dice.between(270, 670), dice.between(446, 474)};
        c.fill(ellipse(flower, 3.6, 2.8), i % 3 == 0 ? rose : i % 3 == 1 ? bone : gold);
    }
    for (const auto& [x, y] : {std::pair{26.0, 398.0}, {246.0, 380.0}, {226.0, 452.0}, {12.0, 456.0}})
        c.fill(grass({x, y}, 34, 18, static_cast<std::uint32_t>(x)), 0x6F9A3D);
}

}  // namespace

void addEventGrounds(Stock& stock) {
    stock.add("act_mine.png", width, height, mine);
    stock.add("act_hill.png", width, height, hill);
}
