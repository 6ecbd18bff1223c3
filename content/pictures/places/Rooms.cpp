// What stands behind screens that fill the display. Windows cover most of a room, so it shows best at its
// left side and near the ceiling. The picture is larger than any screen and shown from its middle.

#include <cmath>
#include <numbers>

#include "content/pictures/Objects.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/Landmarks.h"

using namespace art;
using namespace scenery;

namespace {

constexpr int width = 1366, height = 768;
constexpr double floorTop = 560;

void planks(Canvas& c, Color wood, std::uint32_t seed) {
    Dice dice(seed);
    for (double x = 0; x < width;) {
        const double w = dice.between(46, 78);
        c.fill(rect(x, 0, w - 2, floorTop), mix(wood, ink, dice.between(0, 0.12)));
        x += w;
    }
}

void ground(Canvas& c, Color wood, std::uint32_t seed) {
    sheet(c, rect(-10, floorTop - 14, width + 20, height), mix(wood, ink, 0.35), 12);
    floor(c, Floor::Planks, floorTop, wood, mix(wood, ink, 0.2), seed);
}

void lamp(Canvas& c, Point place) {
    c.glow(place + Point{0, 10}, 300, Color(0xFFC46A).faded(0.5));
    c.fill(rect(place.x - 1.5, 0, 3, place.y - 20), ink);
    c.in({place.x - 34, place.y - 34, 68, 68}, [&] { drawObject(c, "lantern"); });
}

// Things on a board, dimmed so that they stay behind the windows.
void shelf(Canvas& c, double y, const std::vector<const char*>& things, std::uint32_t seed) {
    constexpr double step = 92, size = 78;
    Dice dice(seed);
    double x = 30;
    for (std::size_t i = 0; x < width; ++i, x += step + dice.between(-6, 10))
        c.layer(0.6, [&] { c.in({x, y - size + 5, size, size}, [&] { drawObject(c, things[i % things.size()]); }); });
    prop(c, rect(-10, y, width + 20, 14), 0x7A4E36, 8);
}

void storeroom(Canvas& c) {
    planks(c, 0x5E3F36, 3);
    shelf(c, 176, {"jar", "book", "horn", "candle", "flask", "crown", "drum", "snowglobe"}, 4);
    shelf(c, 300, {"potion", "bag", "lute", "jar", "hat", "scroll", "medal", "lantern"}, 5);
    shelf(c, 424, {"chest", "barrel", "book", "bag", "trophy", "harp", "chest", "kite"}, 6);
    ground(c, 0x8E5F42, 7);
    lamp(c, {360, 92});
}

void workshop(Canvas& c) {
    c.fill(rect(0, 0, width, floorTop), {0, 0}, 0x3A2C3C, {0, floorTop}, 0x6A4A4E);
    Dice dice(8);
    for (double y = 0, row = 0; y < floorTop; y += 34, ++row)
        for (double x = row / 2 == static_cast<int>(row / 2) ? -30 : -64; x < width; x += 68)
            c.fill(roundRect(x + 1, y + 1, 66, 32, 4), Color(0x9A6E66).faded(dice.between(0.12, 0.3)));
    shelf(c, 150, {"hammer", "jar", "key", "flask", "sword", "gem", "lantern", "potion"}, 9);
    // The forge.
    const double x = 330;
    prop(c, path("M-130 0 V-170 L-70 -250 V-580 H70 V-250 L130 -170 V0 Z").moved(x, floorTop), 0x5A4650, 12);
    const Shape mouth = path("M-84 0 V-70 C-84 -140 84 -140 84 -70 V0 Z").moved(x, floorTop - 6);
    c.fill(mouth, 0x2A1420);
    c.inside(mouth, [&] {
        c.glow({x, floorTop}, 150, ember);
        c.glow({x, floorTop}, 90, 0xFFC04A);
    });
    c.glow({x, floorTop - 40}, 340, ember.faded(0.4));
    ground(c, 0x7A5648, 10);
    lamp(c, {500, 92});
}

// A stall in the open: an awning above, the town on its hill behind, and goods between the posts.
void market(Canvas& c) {
    c.fill(rect(0, 0, width, height), {0, 0}, 0x9FC6D6, {0, floorTop}, 0xF0DDB4);
    cloud(c, {190, 226}, 150, bone.faded(0.75));
    cloud(c, {1080, 226}, 200, bone.faded(0.75));
    c.fill(skyline(150, 500, 330, 84, 21), 0xA3B7A8);
    landmark(c, "lighthouse", {392, 326}, 150, {morning, 0.45});
    c.fill(path("M0 360 C160 300 420 300 640 340 C860 380 1100 380 1366 320 V768 H0 Z"), 0xB9C9A0);
    c.fill(path("M0 440 C260 360 520 440 760 410 C1000 380 1200 460 1366 420 V768 H0 Z"), 0x8FAE76);
    constexpr double posts[] = {38, 548, 1328};
    for (const double x : posts) prop(c, rect(x - 16, -10, 32, floorTop + 20), 0x7A4E36, 14);
    constexpr double stripe = 98, valance = 150;
    for (int i = 0; i < 14; ++i) {
        const Color cloth = i % 2 == 0 ? ember : bone;
        const double x = i * stripe;
        c.fill(rect(x, 0, stripe, valance), cloth);
        c.fill(ellipse({x + stripe / 2, valance}, stripe / 2, 30), cloth);
        c.fill(rect(x, 0, stripe, valance), {0, 0}, ink.faded(0.45), {0, valance}, ink.faded(0.05));
    }
    ground(c, 0xA9754C, 11);
    shelf(c, floorTop + 4, {"barrel", "chest", "bag", "jar", "barrel", "bag", "chest", "lute"}, 12);
}

void taproom(Canvas& c) {
    planks(c, 0x6B4434, 13);
    shelf(c, 196, {"mug", "jar", "flask", "mug", "candle", "potion", "mug", "horn"}, 14);
    shelf(c, 330, {"barrel", "mug", "barrel", "lute", "barrel", "mug", "barrel", "drum"}, 15);
    ground(c, 0x8E5F42, 16);
    for (const double x : {380.0, 560.0}) lamp(c, {x, 92});
}

void flag(Canvas& c, double x, Color cloth, const char* sign) {
    prop(c, rect(x - 78, 66, 156, 12), 0x7A4E36, 6);
    const Shape banner = path("M-62 0 H62 V250 L0 206 L-62 250 Z").moved(x, 76);
    prop(c, banner, cloth, 10);
    c.layer(0.75, [&] { c.in({x - 44, 122, 88, 88}, [&] { drawObject(c, sign); }); });
}

// High above the fog: where a guild looks at its map before it sets out.
void watchtower(Canvas& c) {
    c.fill(rect(0, 0, width, floorTop), {0, 0}, 0x2C3450, {0, floorTop}, 0x5B5468);
    Dice dice(17);
    for (double y = 0, row = 0; y < floorTop; y += 56, ++row)
        for (double x = static_cast<int>(row) % 2 == 0 ? -40 : -96; x < width; x += 112)
            c.fill(roundRect(x + 2, y + 2, 108, 52, 8), Color(0x8A86A0).faded(dice.between(0.1, 0.28)));
    for (const double x : {130.0, 1236.0}) {
        const Shape opening = path("M-66 0 V-190 C-66 -280 66 -280 66 -190 V0 Z").moved(x, 430);
        prop(c, opening, 0x1E2740, 10);
        c.inside(opening, [&] {
            c.fill(rect(x - 70, 120, 140, 320), {0, 120}, 0x2A3A63, {0, 430}, 0xD98B5A);
            c.fill(path("M-80 0 L-30 -60 L10 -20 L50 -80 L90 0 Z").moved(x, 430), 0x2B2A44);
        });
    }
    // The map: a way with a stop for each stage.
    prop(c, roundRect(380, 92, 606, 330, 10), 0xE8D3A6, 12);
    const Point stops[] = {{440, 350}, {548, 286}, {640, 330}, {742, 240}, {846, 270}, {920, 160}};
    for (std::size_t i = 1; i < std::size(stops); ++i)
        for (int dot = 0; dot < 9; ++dot) {
            const double part = dot / 9.0;
            const Point at{stops[i - 1].x + part * (stops[i].x - stops[i - 1].x),
                           stops[i - 1].y + part * (stops[i].y - stops[i - 1].y)};
            c.fill(ellipse(at, 3, 3), Color(0x7A4B32));
        }
    for (const Point& stop : stops) c.fill(ellipse(stop, 11, 11), ember);
    flag(c, 300, 0x2E8C8C, "swords");
    flag(c, 1066, 0xC8456B, "shield");
    ground(c, 0x6E5346, 18);
    for (const double x : {380.0, 986.0}) lamp(c, {x, 92});
}

// The fighters' gate, from which the sand and the stands can be seen. Drums wait on both sides.
void arena(Canvas& c) {
    constexpr double wall = 300;
    sky(c, noon, wall, 17);
    stands(
        c, width, wall + 46, 0, [](double distance, Color color) { return mix(color, noon.haze, distance * 0.8); }, 18);
    c.fill(rect(0, wall + 40, width, height), {0, wall + 40}, 0xE8C98C, {0, height}, 0xC08A4E);
    floor(c, Floor::Sand, wall + 46, 0xC89658, 0xE6C88E, 19);
    lightGround(c, noon, wall + 46, 0xC89658);
    // The gate: two posts and a beam, from which cloth hangs.
    const double posts[] = {128, width - 128};
    for (const double x : posts) prop(c, rect(x - 32, -10, 64, floorTop + 50), 0x6B4434, 16);
    prop(c, rect(-10, -10, width + 20, 66), 0x5E3F36, 16);
    for (double x = 30, i = 0; x < width; x += 106, ++i)
        sheet(c, path("M-40 0 H40 V50 C30 74 -30 74 -40 50 Z").moved(x, 52),
              static_cast<int>(i) % 2 ? Color(0xE8C25A) : Color(0xB83E36), 6);
    for (const double x : posts) {
        c.glow({x, 250}, 190, Color(0xFFC46A).faded(0.35));
        c.in({x - 44, 196, 88, 88}, [&] { drawObject(c, "shield"); });
        c.in({x - 70, floorTop - 40, 140, 140}, [&] { drawObject(c, "drum"); });
    }
}

// Above the clouds, where only the best come to fight. A banner for each of the three line-ups hangs from the beam.
void peak(Canvas& c) {
    constexpr double terrace = 500;
    sky(c, morning, terrace, 51);
    sunOrMoon(c, {70, 300}, 54, morning);
    mountains(c, terrace + 20, 330, 300, 0x9DB0CE, 52, bone);
    mountains(c, terrace + 60, 210, 210, 0x7288B2, 53, bone);
    for (const auto& [x, y, size] : {std::tuple{40.0, 452.0, 300.0},
                                     {380.0, 486.0, 380.0},
                                     {760.0, 470.0, 420.0},
                                     {1130.0, 488.0, 380.0},
                                     {1340.0, 446.0, 300.0}})
        cloud(c, {x, y}, size, bone.faded(0.85));
    floor(c, Floor::Cobbles, terrace + 20, 0x7E8AA6, 0xB4BFD4, 54);
    for (double x = 34; x < width + 40; x += 118) prop(c, roundRect(x - 22, terrace - 40, 44, 78, 6), 0x8E9AB6, 8);
    prop(c, rect(-10, terrace - 52, width + 20, 20), 0xA4B0CA, 8);
    for (const double x : {52.0, width - 52.0}) prop(c, rect(x - 24, -10, 48, terrace + 60), 0x5E6A86, 14);
    prop(c, rect(-10, -10, width + 20, 62), 0x4F5A76, 16);
    for (const auto& [x, cloth] : {std::pair{300.0, gold}, {683.0, Color(0xC0473C)}, {1066.0, Color(0x4A6BA8)}})
        flag(c, x, cloth, "swords");
}

// A target on its post, with a few hits in it.
void target(Canvas& c, Point foot, double size) {
    prop(c, rect(foot.x - 8, foot.y - size * 0.7, 16, size * 0.7), 0x6B4434, 6);
    const Point middle{foot.x, foot.y - size};
    prop(c, ellipse(middle, size * 0.5, size * 0.5), 0xE8D3A6, 8);
    c.fill(ellipse(middle, size * 0.37, size * 0.37), ember);
    c.fill(ellipse(middle, size * 0.24, size * 0.24), bone);
    c.fill(ellipse(middle, size * 0.11, size * 0.11), ember);
}

// The yard behind the arena: a fence, targets, and flags for the three trials.
void trainingGround(Canvas& c) {
    constexpr double wall = 330;
    sky(c, morning, wall, 31);
    c.fill(path("M0 300 C220 200 420 280 640 230 C880 180 1100 270 1366 210 V768 H0 Z"), 0xB9C9A0);
    c.fill(path("M0 360 C260 300 520 350 760 310 C1000 280 1200 340 1366 310 V768 H0 Z"), 0x8FAE76);
    for (double x = 10; x < width; x += 62)
        prop(c, path("M-24 0 V-120 L0 -146 L24 -120 V0 Z").moved(x, wall + 96), x < 700 ? 0x9A6A48 : 0x8E6142, 5);
    prop(c, rect(-10, wall + 20, width + 20, 16), 0x7A4E36, 5);
    floor(c, Floor::Sand, wall + 90, 0xC89658, 0xE6C88E, 32);
    lightGround(c, morning, wall + 90, 0xC89658);
    target(c, {110, 520}, 130);
    target(c, {1250, 520}, 130);
    for (const double x : {300.0, 1066.0}) flag(c, x, 0x4A6BA8, "medal");
    c.in({20, 600, 130, 130}, [&] { drawObject(c, "barrel"); });
    c.in({1216, 600, 130, 130}, [&] { drawObject(c, "barrel"); });
}

// Stone that hangs from the ceiling, and the same below.
void dripstones(Canvas& c, double edge, int side, Color stone, std::uint32_t seed) {
    Dice dice(seed);
    for (double x = -20; x < width + 40; x += dice.between(44, 96)) {
        // Short in the middle, where the windows stand.
        const double middle = std::abs(x - width / 2.0) / (width / 2.0);
        const double length = dice.between(40, 80) + 150 * middle * middle, half = dice.between(18, 34);
        sheet(c, polygon({{x - half, edge}, {x + half, edge}, {x + half * 0.2, edge + side * length}}), stone, 8);
    }
}

// Somebody has hung clocks in the cave. None of them agree.
void timeCave(Canvas& c) {
    c.fill(rect(0, 0, width, height), {0, 0}, 0x1B1830, {0, height}, 0x4A3A5E);
    c.glow({683, 330}, 520, Color(0x7FD4E8).faded(0.35));
    Dice dice(41);
    for (int i = 0; i < 26; ++i) {
        const double x = dice.between(0, width), y = dice.between(60, floorTop), w = dice.between(70, 170);
        c.fill(rock({x, y + w * 0.3}, w, w * 0.5, static_cast<std::uint32_t>(i + 1)), Color(0x5E4E7A).faded(0.4));
    }
    dripstones(c, 0, 1, 0x332B4C, 42);
    struct Hung {
        Point place;
        double size;
        const char* what;
    };
    for (const auto& [place, size, what] : {Hung{{250, 210}, 96, "clock"},
                                            {{420, 140}, 70, "hourglass"},
                                            {{946, 140}, 70, "clock"},
                                            {{1116, 210}, 96, "hourglass"},
                                            {{110, 330}, 84, "hourglass"},
                                            {{1256, 330}, 84, "clock"}}) {
        c.fill(rect(place.x - 1.5, 0, 3, place.y), ink);
        c.glow(place + Point{0, size / 2}, size * 1.4, Color(0xFFC46A).faded(0.35));
        c.in({place.x - size / 2, place.y, size, size}, [&] { drawObject(c, what); });
    }
    sheet(c, path("M0 580 C200 540 460 566 683 556 C920 546 1160 570 1366 540 V768 H0 Z"), 0x54466C, 14);
    sheet(c, path("M0 660 C260 630 520 664 820 650 C1080 640 1240 656 1366 640 V768 H0 Z"), 0x3E3454, 12);
    // Sand that ran out of the hourglasses, and a clock that it has buried.
    c.in({1050, 562, 74, 74}, [&] { drawObject(c, "clock"); });
    for (const auto& [x, size] : {std::pair{420.0, 190.0}, {683.0, 250.0}, {1116.0, 210.0}}) {
        c.glow({x, 640}, size, Color(0xFFC46A).faded(0.3));
        const Shape heap = path("M-100 0 C-60 -4 -30 -44 0 -46 C30 -44 60 -4 100 0 C60 12 -60 12 -100 0 Z")
                               .scaled(size / 200, {0, 0})
                               .moved(x, 650);
        sheet(c, heap, 0xC89A62, 8);
        c.inside(heap, [&] { c.fill(heap.moved(size * 0.16, 6), Color(0x8A5E5A).faded(0.5)); });
    }
    for (const double x : {60.0, 1306.0}) {
        prop(c, rock({x, 700}, 190, 120, 43), 0x6A5A84, 10);
        c.in({x - 40, 560, 80, 80}, [&] { drawObject(c, "lantern"); });
    }
}

// A well under the open night. What looks up from the water is not the one who looks down.
void propheticPool(Canvas& c) {
    sky(c, nightfall, 360, 51);
    stars(c, 330, 90, 52);
    sunOrMoon(c, {1120, 110}, 46, nightfall);
    mountains(c, 380, 150, 240, 0x3A4468, 53);
    sheet(c, path("M0 372 C260 330 560 366 760 350 C1000 334 1200 366 1366 344 V768 H0 Z"), 0x2E3B4E, 12);
    for (const double x : {60.0, 190.0, 1180.0, 1310.0}) sheet(c, pine({x, 470}, 240), 0x22304A, 10);
    sheet(c, path("M0 470 C300 440 1060 440 1366 470 V768 H0 Z"), 0x3C5058, 12);
    const Point middle{683, 590};
    c.glow(middle, 560, Color(0x4FC8D8).faded(0.45));
    const Shape rim = ellipse(middle, 500, 126);
    prop(c, rim, 0x6A7488, 14);
    // The joints between its stones.
    c.inside(rim, [&] {
        constexpr int stones = 36;
        for (int i = 0; i < stones; ++i) {
            const double turn = 2 * std::numbers::pi * i / stones;
            c.stroke(Shape().moveTo(middle).lineTo(middle + Point{520 * std::cos(turn), 132 * std::sin(turn)}),
                     ink.faded(0.3), 3);
        }
    });
    c.fill(ellipse(middle, 452, 100), 0x1E5A70);
    c.inside(ellipse(middle, 452, 100), [&] {
        c.glow(middle, 420, Color(0x9FF0F4).faded(0.8));
        for (const double part : {0.86, 0.62, 0.38})
            c.stroke(ellipse(middle, 452 * part, 100 * part), Color(0xCFF8F4).faded(0.5), 3);
    });
    // Stones around the edge, each with a sign.
    for (const double x : {150.0, 1216.0}) {
        prop(c, path("M-52 0 V-190 C-48 -244 48 -244 52 -190 V0 Z").moved(x, 640), 0x59637C, 14);
        c.glow({x, 520}, 120, Color(0x7FE8E8).faded(0.5));
        c.layer(0.8, [&] { c.in({x - 40, 470, 80, 80}, [&] { drawObject(c, "eye"); }); });
    }
}

// The hall of a guild: banners over a long table, and a fire that is never out.
void guildHall(Canvas& c) {
    planks(c, 0x523A3C, 21);
    for (double x = 0; x < width; x += 273) prop(c, rect(x - 16, -10, 32, floorTop + 10), 0x3A2830, 12);
    prop(c, rect(-10, 34, width + 20, 26), 0x3A2830, 12);
    const double hearth = width / 2.0;
    prop(c, path("M-150 0 V-230 L-110 -280 H110 L150 -230 V0 Z").moved(hearth, floorTop), 0x6E5A60, 14);
    const Shape mouth = path("M-92 0 V-96 C-92 -170 92 -170 92 -96 V0 Z").moved(hearth, floorTop - 4);
    c.fill(mouth, 0x2A1420);
    c.inside(mouth, [&] {
        c.glow({hearth, floorTop}, 170, ember);
        c.glow({hearth, floorTop}, 100, 0xFFC04A);
    });
    c.glow({hearth, floorTop - 60}, 420, Color(0xFFC46A).faded(0.4));
    flag(c, 204, 0x2E8C8C, "lantern");
    flag(c, 1162, 0xB83E36, "crown");
    ground(c, 0x7E5540, 22);
    for (const double x : {410.0, 956.0}) lamp(c, {x, 104});
}

// Tents around a fire, where heroes wait to be hired.
void camp(Canvas& c) {
    constexpr double meadow = 420;
    sky(c, evening, meadow, 23);
    mountains(c, meadow - 10, 190, 320, mix(0x7A5A78, evening.haze, 0.3), 24);
    c.fill(ridge(width, height, meadow, 16, 420, 25), 0x6E7A50);
    floor(c, Floor::Grass, meadow + 10, 0x56683E, 0x7E8A58, 26);
    const Air air{evening, 0.05};
    for (const auto& [x, size] : {std::pair{110.0, 230.0}, {330.0, 180.0}, {1040.0, 180.0}, {1262.0, 240.0}})
        landmark(c, "tent", {x, meadow + 30 + size * 0.3}, size, air, static_cast<std::uint32_t>(x));
    for (const double x : {220.0, 1150.0}) landmark(c, "lampPost", {x, meadow + 130}, 190, air);
    c.glow({width / 2.0, floorTop + 120}, 460, Color(0xFFB85A).faded(0.5));
}

// Where the town keeps the names of its best: cups on shelves, wreathed colours between pillars, and a carpet.
void hallOfFame(Canvas& c) {
    c.fill(rect(0, 0, width, floorTop), {0, 0}, 0x2E2444, {0, floorTop}, 0x6A4C66);
    shelf(c, 214, {"trophy", "medal", "crown", "trophy", "rosette", "trophy", "horn", "medal"}, 61);
    shelf(c, 372, {"medal", "trophy", "shield", "trophy", "crown", "harp", "trophy", "rosette"}, 62);
    shelf(c, 524, {"trophy", "chest", "trophy", "medal", "trophy", "openBook", "crown", "trophy"}, 63);
    ground(c, 0x7E5540, 64);
    sheet(c, path("M420 560 H946 L1080 768 H286 Z"), 0xA83E46, 10);
    for (const double x : {30.0, 300.0, 1066.0, 1336.0}) {
        prop(c, rect(x - 26, -10, 52, floorTop + 40), 0xD8C4A0, 14);
        for (const double groove : {-12.0, 0.0, 12.0})
            c.fill(rect(x + groove - 2, 40, 4, floorTop - 30), Color(0xA88C6A).faded(0.6));
        prop(c, rect(x - 38, floorTop + 14, 76, 30), 0xE8D8B4, 8);
    }
    flag(c, 164, 0xB83E36, "trophy");
    flag(c, 1202, 0x2E6C8C, "medal");
    for (const double x : {470.0, 896.0}) lamp(c, {x, 92});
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
    for (const auto& [name, draw] : rooms) stock.add("rooms/" + std::string(name) + ".jpg", width, height, draw);
}
