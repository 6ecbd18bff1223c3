// What stands behind screens that fill the display. Windows cover most of a room, so it shows best at its
// left side and near the ceiling. The picture is larger than any screen and shown from its middle.

#include "content/pictures/Objects.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/Scenery.h"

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
    for (const double x : {254.0, 1010.0}) lamp(c, {x, 92});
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
    prop(c, path("M-130 0 V-170 L-70 -250 V-560 H70 V-250 L130 -170 V0 Z").moved(x, floorTop), 0x5A4650, 12);
    const Shape mouth = path("M-84 0 V-70 C-84 -140 84 -140 84 -70 V0 Z").moved(x, floorTop - 6);
    c.fill(mouth, 0x2A1420);
    c.inside(mouth, [&] {
        c.glow({x, floorTop}, 150, ember);
        c.glow({x, floorTop}, 90, 0xFFC04A);
    });
    c.glow({x, floorTop - 40}, 340, ember.faded(0.4));
    ground(c, 0x7A5648, 10);
    lamp(c, {960, 92});
}

// A stall in the open: an awning above, hills behind, crates on both sides.
void market(Canvas& c) {
    c.fill(rect(0, 0, width, height), {0, 0}, 0x9FC6D6, {0, floorTop}, 0xF0DDB4);
    c.fill(path("M0 420 C200 300 420 380 620 330 C860 270 1100 380 1366 300 V768 H0 Z"), 0xB9C9A0);
    c.fill(path("M0 500 C260 400 520 470 760 420 C1000 380 1200 460 1366 420 V768 H0 Z"), 0x8FAE76);
    for (const double x : {0.0, 1290.0}) prop(c, rect(x, -10, 76, floorTop + 20), 0x7A4E36, 14);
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
    for (const double x : {300.0, 683.0, 1066.0}) lamp(c, {x, 92});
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
        c, width, wall, [](double distance, Color color) { return mix(color, noon.haze, distance * 0.8); }, 18);
    c.fill(rect(0, wall + 40, width, height), {0, wall + 40}, 0xE8C98C, {0, height}, 0xC08A4E);
    floor(c, Floor::Sand, wall + 46, 0xC89658, 0xE6C88E, 19);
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

}  // namespace

void addRooms(Stock& stock) {
    stock.add("rooms/storeroom.jpg", width, height, storeroom, 2);
    stock.add("rooms/workshop.jpg", width, height, workshop, 2);
    stock.add("rooms/market.jpg", width, height, market, 2);
    stock.add("rooms/taproom.jpg", width, height, taproom, 2);
    stock.add("rooms/watchtower.jpg", width, height, watchtower, 2);
    stock.add("rooms/arena.jpg", width, height, arena, 2);
}
