// Where fights take place. Units stand on a band in the middle, so it stays calm: what a place is shows
// behind them and in the corners.
//
// The picture is larger than any screen and shown from its middle; battlefields.txt says what can be seen of it.

#include <algorithm>
#include <cmath>
#include <map>
#include <sstream>
#include <stdexcept>

#include "content/common/Columns.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/Landmarks.h"

using namespace art;
using namespace scenery;

namespace {

constexpr int width = 1366, height = 768;
constexpr double horizon = 370;

struct Field {
    const Light& light;
    Color ground;
    std::uint32_t seed;

    // A tone as far away as the part says; 1 is the horizon.
    Color at(double distance, Color color) const { return Air{light, distance}(color); }
};

void farHills(Canvas& c, const Field& f) {
    mountains(c, horizon - 40, 150, 300, f.at(0.72, 0x5A7FA0), f.seed);
    sheet(c, ridge(width, height, horizon - 62, 26, 330, f.seed + 1), f.at(0.58, 0x5F8F86), 10);
}

// ---- What stands behind the fighters

void town(Canvas& c, const Field& f) {
    farHills(c, f);
    sheet(c, skyline(-40, width + 60, horizon, 110, f.seed + 3), f.at(0.5, 0x9A6E74), 8);
    sheet(c, skyline(-80, width + 60, horizon + 4, 74, f.seed + 5), f.at(0.32, 0xA87A70), 8);
}

void hedge(Canvas& c, const Field& f) {
    farHills(c, f);
    Dice dice(f.seed + 9);
    for (double x = -30; x < width + 60; x += dice.between(44, 84))
        tree(c, {x, horizon - 8}, dice.between(88, 130), f.at(0.42, 0x5F8A4A), static_cast<std::uint32_t>(x + 99));
    // Clipped into battlements.
    Shape clipped = rect(-10, horizon - 34, width + 20, 90);
    for (double x = 12; x < width; x += 84) clipped.add(roundRect(x, horizon - 62, 48, 40, 12));
    prop(c, clipped, f.at(0.14, 0x55863C), 12);
}

void quarry(Canvas& c, const Field& f) {
    mountains(c, horizon - 40, 190, 330, f.at(0.58, 0x9C7A70), f.seed);
    for (int step = 0; step < 3; ++step) {
        const double top = horizon - 74 + 30 * step;
        const Shape terrace = polygon({{-20, height},
                                       {-20, top - 40},
                                       {260 - 50.0 * step, top - 34},
                                       {330 - 50.0 * step, top + 18},
                                       {width - 340 + 60.0 * step, top + 18},
                                       {width - 280 + 60.0 * step, top - 30},
                                       {width + 20, top - 44},
                                       {width + 20, height}},
                                      8);
        sheet(c, terrace, f.at(0.42 - 0.12 * step, 0xB07A50), 12);
    }
}

void harbour(Canvas& c, const Field& f) {
    sheet(c, ridge(width, height, horizon - 92, 16, 460, f.seed + 1), f.at(0.7, 0x5F8F9A), 8);
    c.fill(rect(0, horizon - 64, width, 90), {0, horizon - 64}, f.at(0.5, 0x4FA0B8), {0, horizon + 20},
           f.at(0.2, 0x2E7C98));
    Dice dice(f.seed);
    for (int i = 0; i < 40; ++i)
        c.fill(
            roundRect(dice.between(0, width), dice.between(horizon - 58, horizon - 6), dice.between(20, 80), 2.4, 1.2),
            bone.faded(0.35));
    for (const double x : {170.0, 470.0, 1010.0, 1230.0}) {
        const double scale = 0.8 + (x > 600 ? 0.35 : 0.2);
        const Shape hull = path("M-70 0 H70 L52 26 H-50 Z").scaled(scale, {0, 0}).moved(x, horizon - 34);
        const Shape sail = path("M-4 -8 V-112 C30 -96 44 -50 42 -10 Z M-10 -8 V-92 C-34 -70 -44 -40 -46 -10 Z")
                               .scaled(scale, {0, 0})
                               .moved(x, horizon - 34);
        prop(c, sail, f.at(0.2, x > 1100 ? ember : parchment));
        prop(c, hull, f.at(0.1, leather));
    }
    sheet(c, rect(-10, horizon - 8, width + 20, height), f.at(0.12, 0x9A6B44), 12);
}

void wall(Canvas& c, const Field& f) {
    farHills(c, f);
    const double top = horizon - 96;
    Shape ramparts = rect(-20, top, width + 40, height);
    for (double x = -10; x < width; x += 54) ramparts.add(rect(x, top - 22, 32, 30));
    for (const double x : {120.0, width - 120.0}) {
        ramparts.add(rect(x - 62, top - 76, 124, 400));
        for (int i = 0; i < 4; ++i) ramparts.add(rect(x - 70 + 38.0 * i, top - 98, 26, 40));
    }
    sheet(c, ramparts, f.at(0.3, 0x9A8C84), 14);
    Dice dice(f.seed);
    c.inside(ramparts, [&] {
        for (int i = 0; i < 90; ++i)
            c.fill(roundRect(dice.between(0, width), top + 10 + 18 * std::floor(dice.between(-5, 6)),
                             dice.between(24, 46), 12, 3),
                   ink.faded(0.07));
    });
    for (const double x : {120.0, width - 120.0}) {
        sheet(c, path("M-20 0 H20 V74 L0 58 L-20 74 Z").moved(x, top - 40), f.at(0.1, ember), 5);
        c.fill(star({x, top - 12}, 5, 11, 5), gold);
    }
}

void marsh(Canvas& c, const Field& f) {
    farHills(c, f);
    c.fill(rect(0, horizon - 40, width, 60), f.at(0.45, 0x5FA3A0));
    Dice dice(f.seed + 4);
    Shape back, front;
    for (double x = 0; x < width; x += dice.between(18, 44))
        back.add(reeds({x, horizon + 8}, 34, dice.between(50, 96), static_cast<std::uint32_t>(x + 5)));
    for (double x = 0; x < width; x += dice.between(30, 70)) {
        if (x < 330 || x > 1020)
            front.add(reeds({x, horizon + 16}, 46, dice.between(100, 160), static_cast<std::uint32_t>(x + 77)));
    }
    sheet(c, back, f.at(0.4, 0x7A9A5A), 6);
    sheet(c, front, f.at(0.14, 0x5C7A3C), 8);
}

void library(Canvas& c, const Field& f) {
    c.fill(rect(0, 0, width, horizon + 10), {0, 0}, f.at(0.15, 0x4A3240), {0, horizon}, f.at(0.3, 0x7A5648));
    Dice dice(f.seed);
    const Color spines[] = {0xA8503C, 0x4F7A78, 0xC49A4A, 0x6B4E7E, 0x5F7A3F, 0x8A4458, 0x40557E};
    for (double shelf = -20; shelf < 8; shelf += 1) {
        const double bottom = horizon - 10 - (shelf < 0 ? 0 : shelf * 86);
        if (shelf < 0 || bottom < -60) continue;
        for (double x = -10; x < width;) {
            const double w = dice.between(9, 24), h = dice.between(46, 70);
            if (dice.chance(0.93))
                c.fill(roundRect(x, bottom - h, w - 1.5, h, 2),
                       f.at(0.3, spines[static_cast<int>(dice.between(0, 6.99))]));
            x += w;
        }
        c.fill(rect(0, bottom, width, 11), f.at(0.12, 0x5A3A2E));
        c.fill(rect(0, bottom, width, 2), f.at(0.1, 0x9A6B4A));
    }
    for (double x = 0; x < width + 200; x += 273)
        sheet(c, rect(x - 14, -10, 28, horizon + 20), f.at(0.1, 0x4A2F27), 12);
    for (const double x : {136.0, 682.0, 1230.0}) c.glow({x, 190}, 240, f.light.lamp.faded(0.55));
    // None in the middle: windows and the clock would leave only its cord in sight.
    for (const double x : {136.0, 1230.0}) {
        c.fill(rect(x - 1.5, 0, 3, 160), ink);
        sheet(c, path("M-26 0 H26 L16 -24 H-16 Z").moved(x, 182), brass, 4);
        c.fill(ellipse({x, 184}, 20, 8), bone);
    }
}

void cavern(Canvas& c, const Field& f) {
    c.fill(rect(0, 0, width, horizon + 10), {0, 0}, 0x1E1828, {0, horizon}, f.light.haze);
    Dice dice(f.seed);
    for (int layer = 0; layer < 3; ++layer) {
        std::vector<Point> roof{{-40, -40}, {-40, 120}};
        bool isTip = false;
        for (double x = 0; x < width + 60; x += dice.between(34, 92)) {
            roof.push_back({x, isTip ? dice.between(70, 190) - 34 * layer : dice.between(10, 60)});
            isTip = !isTip;
        }
        roof.push_back({width + 60.0, -40});
        sheet(c, polygon(roof, 7), mix(f.light.haze, 0x2A2030, 0.3 + 0.3 * layer), 12);
        mountains(c, horizon - 30 + 22 * layer, 90, 210, mix(f.light.haze, 0x3A2C3C, 0.1 + 0.28 * layer),
                  f.seed + 11 + layer);
    }
    for (const auto& [x, color] :
         {std::pair{150.0, rankBlue}, {330.0, teal}, {1050.0, rankPurple}, {1240.0, rankBlue}}) {
        c.glow({x, horizon - 20}, 130, color.faded(0.5));
        for (const double lean : {-22.0, 0.0, 20.0})
            sheet(c,
                  polygon({{x - 10, horizon + 6},
                           {x - 8, horizon - 40},
                           {x, horizon - 70},
                           {x + 9, horizon - 42},
                           {x + 11, horizon + 6}},
                          1)
                      .turned(lean, {x, horizon + 6}),
                  mix(color, bone, 0.35), 4);
    }
}

void theatre(Canvas& c, const Field& f) {
    c.fill(rect(0, 0, width, horizon + 10), {0, 0}, 0x2A1B2E, {0, horizon}, 0x6E3040);
    c.glow({683, horizon - 90}, 520, f.light.lamp.faded(0.5));
    for (int fold = 0; fold < 22; ++fold) {
        const double x = fold * 66 - 40;
        sheet(c, roundRect(x, -20, 68, horizon + 6 + (fold % 2 ? 0 : 10), 30),
              fold % 2 ? Color(0x8E2F44) : Color(0xA53B50), 8);
    }
    c.glow({683, horizon - 60}, 480, f.light.lamp.faded(0.4));
    for (const double side : {0.0, 1.0}) {
        const Shape curtain = path("M-40 -20 H250 C240 120 200 210 90 262 C130 300 150 350 156 420 H-40 Z");
        sheet(c, side ? curtain.mirrored(width / 2.0) : curtain, 0xC8456B, 18);
        const Shape cord = path("M84 250 Q110 268 132 292 L118 306 Q96 278 74 262 Z");
        sheet(c, side ? cord.mirrored(width / 2.0) : cord, gold, 4);
    }
    Shape valance = rect(-10, -10, width + 20, 146);
    for (double x = 0; x < width + 90; x += 91) valance.add(circle({x, 136}, 46));
    sheet(c, valance, 0xB53A5A, 16);
    for (double x = 0; x < width; x += 91) c.fill(star({x, 158}, 5, 10, 4.5), gold);
}

void arena(Canvas& c, const Field& f) {
    farHills(c, f);
    stands(
        c, width, horizon, [&](double distance, Color color) { return f.at(distance, color); }, f.seed);
}

void cinders(Canvas& c, const Field& f) {
    c.glow({width / 2.0, horizon}, 620, ember.faded(0.5));
    mountains(c, horizon - 14, 130, 230, f.at(0.4, 0x6A4450), f.seed + 1);
    mountains(c, horizon - 4, 84, 190, f.at(0.25, 0x5A3A44), f.seed + 2);
    Dice dice(f.seed);
    for (int i = 0; i < 60; ++i)
        c.fill(circle({dice.between(0, width), dice.between(120, horizon)}, dice.between(1, 3.2)),
               mix(ember, energyYellow, dice.between(0, 1)).faded(0.8));
}

// Lamps on a rope between two points.
void lampString(Canvas& c, Point from, Point to, double sag, int count, const Field& f) {
    const auto at = [&](double part) { return from + (to - from) * part + Point{0, 4 * sag * part * (1 - part)}; };
    Shape rope;
    rope.moveTo(from);
    for (int i = 1; i <= 24; ++i) rope.lineTo(at(i / 24.0));
    c.stroke(rope, ink.faded(0.7), 2);
    const Color colors[] = {ember, gold, teal, rose};
    for (int i = 1; i <= count; ++i) {
        const Point lamp = at(double(i) / (count + 1)) + Point{0, 13};
        c.glow(lamp, 40, f.light.lamp.faded(0.5));
        prop(c, ellipse(lamp, 10, 12), mix(colors[i % 4], bone, 0.2), 2);
        c.fill(rect(lamp.x - 5, lamp.y - 14, 10, 4), ink);
    }
}

void teahouse(Canvas& c, const Field& f) {
    farHills(c, f);
    Dice dice(f.seed);
    for (double x = -20; x < width + 40; x += dice.between(50, 110))
        tree(c, {x, horizon}, dice.between(80, 130), f.at(0.4, static_cast<int>(x) % 2 ? 0xC97A6A : 0xB9A04A),
             static_cast<std::uint32_t>(x + 40));
    lampString(c, {-60, horizon - 190}, {1430, horizon - 190}, 70, 17, f);
}

void lastLamp(Canvas& c, const Field& f) {
    const Point lamp{900, 152};
    c.glow(lamp, 420, f.light.lamp.faded(0.6));
    for (const double turn : {-98.0, 82.0})
        c.fill(sector(lamp, 1500, turn - 7, turn + 7), lamp, f.light.lamp.faded(0.5),
               lamp + Point{turn > 0 ? 700.0 : -900.0, 60}, f.light.lamp.faded(0));
    sheet(c, ridge(width, height, horizon - 80, 24, 300, f.seed + 1), f.at(0.5, 0x4A5A88), 10);
    sheet(c, path("M540 420 C640 330 740 262 840 246 H960 C1070 262 1170 330 1270 420 Z"), f.at(0.2, 0x4F5A80), 12);
    landmark(c, "lighthouse", {lamp.x, 252}, 116, {f.light, 0.08});
    const Shape roofs = skyline(600, 830, 352, 64, f.seed).add(skyline(970, 1190, 352, 64, f.seed + 2));
    sheet(c, roofs, f.at(0.12, 0x5A4668), 8);
    c.inside(roofs, [&] {
        Dice dice(f.seed);
        for (int i = 0; i < 40; ++i)
            c.fill(roundRect(dice.between(600, 1190), dice.between(316, 350), 5, 7, 1), f.light.lamp);
    });
    // Fog lies between the town and whoever stands here.
    for (int i = 0; i < 3; ++i)
        c.fill(ridge(width, height, horizon - 34 + 14 * i, 9, 240, f.seed + 7 + i), f.light.haze.faded(0.4));
}

void snow(Canvas& c, const Field& f) {
    mountains(c, horizon - 50, 210, 330, f.at(0.5, 0x7A9AB8), f.seed, bone);
    sheet(c, ridge(width, height, horizon - 60, 30, 300, f.seed + 1), f.at(0.5, 0xDCEAF2), 10);
    Dice dice(f.seed + 4);
    for (double x = 0; x < width; x += dice.between(30, 74))
        prop(c, pine({x, horizon + 6}, dice.between(70, 150)), f.at(0.3, 0x3F7A7E), 4);
    for (int i = 0; i < 120; ++i)
        c.fill(circle({dice.between(0, width), dice.between(0, horizon)}, dice.between(1, 3)), bone.faded(0.7));
}

using Draw = void (*)(Canvas&, const Field&);
const std::map<std::string, Draw> backdrops = {
    {"town", town},       {"hedge", hedge},     {"quarry", quarry},     {"harbour", harbour},   {"wall", wall},
    {"marsh", marsh},     {"library", library}, {"cavern", cavern},     {"theatre", theatre},   {"arena", arena},
    {"cinders", cinders}, {"snow", snow},       {"teahouse", teahouse}, {"lastLamp", lastLamp},
};
const std::map<std::string, const Light*> lights = {{"morning", &morning}, {"noon", &noon},
                                                    {"evening", &evening}, {"night", &nightfall},
                                                    {"storm", &storm},     {"underground", &underground}};
const std::map<std::string, Floor> floors = {{"earth", Floor::Earth},     {"grass", Floor::Grass},
                                             {"sand", Floor::Sand},       {"snow", Floor::Snow},
                                             {"cobbles", Floor::Cobbles}, {"planks", Floor::Planks}};

template <class Map>
typename Map::mapped_type named(const Map& map, const Value& row, const char* column) {
    const auto found = map.find(row[column].text());
    if (found == map.end())
        throw std::runtime_error("battlefields.txt: unknown " + std::string(column) + " of " + row["name"].text());
    return found->second;
}

// "well@560:120" for a thing, where it stands and how high it is.
struct Thing {
    std::string name;
    double x = 0, height = 0;
};

std::vector<Thing> thingsOf(const Value& row, const char* column) {
    std::vector<Thing> things;
    std::istringstream words(row[column].text());
    for (std::string word; words >> word;) {
        const std::size_t at = word.find('@'), colon = word.find(':');
        if (at == word.npos || colon == word.npos)
            throw std::runtime_error("battlefields.txt: thing@place:height expected instead of " + word);
        things.push_back({word.substr(0, at), std::stod(word.substr(at + 1)), std::stod(word.substr(colon + 1))});
    }
    return things;
}

// The near edge closes the picture like the footlights of a stage.
void drawEdge(Canvas& c, const Field& f, const std::vector<Thing>& things) {
    const Color tone = mix(shade(f.at(0, f.ground)), ink, 0.5);
    Shape edge = Shape()
                     .moveTo({-20, height + 20.0})
                     .lineTo({-20, 596})
                     .curveTo({90, 586}, {160, 636}, {230, 668})
                     .curveTo({290, 694}, {350, 700}, {440, height + 20.0})
                     .close();
    edge.add(edge.mirrored(width / 2.0));
    for (const auto& [name, x, size] : things)
        sheet(c, foreground(name, {x, 694}, size, f.seed + static_cast<std::uint32_t>(x)), mix(tone, f.ground, 0.12),
              10);
    // Light from behind the fighters grazes its rim.
    sheet(c, edge, mix(tone, f.at(0, f.ground), 0.4), 10);
    c.inside(edge, [&] { sheet(c, edge.moved(0, 20), tone, 8); });
}

struct Place {
    Field field;
    Draw backdrop;
    Floor floor;
    std::vector<Thing> things, edge;
};

Place placeOf(const Value& row) {
    return {{*named(lights, row, "light"), colorNamed(row["ground"].text()),
             static_cast<std::uint32_t>(row["seed"].integer())},
            named(backdrops, row, "backdrop"),
            named(floors, row, "floor"),
            thingsOf(row, "things"),
            thingsOf(row, "edge")};
}

void drawPlace(Canvas& c, const Place& place) {
    const Field& f = place.field;
    const double sun = f.seed % 2 ? 566 : 1010;
    sky(c, f.light, horizon, f.seed);
    if (f.light.isNight) stars(c, horizon * 0.7, 90, f.seed);
    if (place.backdrop != lastLamp && place.backdrop != cinders) sunOrMoon(c, {sun, 190}, 36, f.light);
    Dice dice(f.seed + 30);
    for (int i = 0; i < 5; ++i) {
        Point at{dice.between(0, width), dice.between(130, 230)};
        // The sun would shine through as a pale ring.
        if (std::abs(at.x - sun) < 160) at.x += at.x < sun ? -160 : 160;
        cloud(c, at, dice.between(110, 240), mix(f.light.sky[2], bone, 0.4).faded(f.light.isNight ? 0.25 : 0.75));
    }
    place.backdrop(c, f);
    // Mist lies between a landscape and the things before it.
    if (&f.light != &underground && place.backdrop != arena) {
        const Color mist = mix(f.light.haze, f.light.sky[2], 0.5);
        c.fill(rect(0, horizon - 110, width, 130), {0, horizon - 110}, mist.faded(0), {0, horizon}, mist.faded(0.4));
    }
    const auto own = [&](double x) { return f.seed + static_cast<std::uint32_t>(x); };
    // Boats lie behind the quay.
    for (const auto& [name, x, size] : place.things)
        if (name == "boat") landmark(c, name, {x, horizon + 4}, size, {f.light, 0.16}, own(x));
    const Color near = f.at(0, f.ground), far = f.at(0.2, mix(f.ground, light(f.ground), 0.5));
    sheet(c, ridge(width, height, horizon + 4, 3, 300, f.seed + 20), far, 8);
    floor(c, place.floor, horizon + 9, near, far, f.seed);
    lightGround(c, f.light, horizon + 4, f.at(0, f.ground));
    for (const auto& [name, x, size] : place.things) {
        if (name == "boat") continue;
        const Point foot{x, horizon + 12};
        castShade(c, name, foot, size, (x - sun) / 700, own(x));
        landmark(c, name, foot, size, {f.light, 0.12}, own(x));
    }
    drawEdge(c, f, place.edge);
    c.grain(0.03, f.seed);
}

}  // namespace

void drawBattlefield(Canvas& canvas, const std::string& sources, std::string_view name) {
    const std::vector<Value> rows = readColumns(sources + "/places/battlefields.txt");
    const auto found = std::ranges::find_if(rows, [&](const Value& row) { return row["name"].text() == name; });
    if (found == rows.end()) throw std::runtime_error("no battlefield is called " + std::string(name));
    drawPlace(canvas, placeOf(*found));
}

void addBattlefields(Stock& stock, const std::string& sources) {
    for (const Value& row : readColumns(sources + "/places/battlefields.txt")) {
        stock.add("battle_bg/" + row["name"].text() + ".jpg", width, height,
                  [place = placeOf(row)](Canvas& c) { drawPlace(c, place); });
    }
}
