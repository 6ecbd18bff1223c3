// The maps of the campaign: the land of each chapter with a road through its stages, and the signs that stand there.
// maps.txt says what lies where.

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <iterator>
#include <sstream>
#include <stdexcept>

#include "content/common/Columns.h"
#include "content/pictures/Objects.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/Landmarks.h"
#include "content/pictures/places/Scenery.h"

using namespace art;
using namespace scenery;

namespace {

constexpr int width = 900, height = 500, stages = 8, signSize = 120;
constexpr double horizon = 118;

// Of content/layouts/stage/maps, from the lower left corner.
constexpr Point ways[][stages] = {
    {{90, 120}, {200, 250}, {330, 160}, {430, 300}, {550, 190}, {640, 330}, {740, 230}, {800, 350}},
    {{90, 360}, {190, 230}, {310, 340}, {420, 200}, {540, 310}, {650, 170}, {750, 290}, {810, 150}},
    {{110, 120}, {250, 100}, {390, 140}, {510, 220}, {390, 300}, {530, 350}, {670, 300}, {790, 200}},
    {{100, 260}, {180, 130}, {320, 100}, {440, 190}, {330, 300}, {480, 345}, {630, 290}, {770, 200}},
    {{120, 100}, {270, 140}, {410, 95}, {560, 130}, {700, 100}, {785, 215}, {640, 270}, {480, 330}},
    {{100, 350}, {240, 330}, {360, 250}, {230, 170}, {370, 100}, {520, 130}, {650, 220}, {780, 320}},
};

struct Thing {
    std::string name;
    double height;
};

struct Chapter {
    int number;
    const Light* light;
    Floor floor;
    Color near, far, water;
    bool hasWater;
    std::vector<Thing> scattered;
    std::string end;

    // y grows downwards here.
    Point stage(int place) const {
        const Point point = ways[(number - 1) % std::size(ways)][place];
        return {point.x, height - point.y};
    }
};

void drawRoad(Canvas& c, const Chapter& chapter) {
    // Smooth through all stages: at each it runs as from the one before to the one behind.
    const auto at = [&](int place) { return chapter.stage(std::clamp(place, 0, stages - 1)); };
    Shape road;
    road.moveTo({-20, at(0).y + 30}).lineTo(at(0));
    for (int place = 1; place < stages; ++place)
        road.curveTo(at(place - 1) + (at(place) - at(place - 2)) * 0.2,
                     at(place) - (at(place + 1) - at(place - 1)) * 0.2, at(place));
    const Color sand = mix(chapter.far, parchment, 0.65);
    c.stroke(road, ink.faded(0.2), 34);
    c.stroke(road, sand, 25);
    c.stroke(road, shade(sand).faded(0.35), 2.5);
}

// Not where signs, their stars or the way between them lie.
bool isFree(const Chapter& chapter, Point foot, double size) {
    for (int place = 0; place < stages; ++place) {
        const Point stage = chapter.stage(place);
        const auto covers = [&](Point at, double reach) {
            return std::abs(foot.x - at.x) < reach + size * 0.3 && foot.y > at.y - 70 && foot.y - size < at.y + 26;
        };
        if (covers(stage, 40)) return false;
        if (place == 0) continue;
        for (const double part : {0.25, 0.5, 0.75})
            if (covers(chapter.stage(place - 1) * (1 - part) + stage * part, 18)) return false;
    }
    return true;
}

void drawThings(Canvas& c, const Chapter& chapter) {
    Dice dice(static_cast<std::uint32_t>(chapter.number * 31));
    const Point last = chapter.stage(stages - 1);
    std::vector<std::pair<Point, Thing>> standing{
        {{std::clamp(last.x + (last.x < width / 2.0 ? -84 : 64), 70.0, width - 60.0),
          std::max(last.y - 14, horizon + 40)},
         {chapter.end, 150}}};
    constexpr std::size_t most = 24;
    for (int i = 0; i < 500 && standing.size() < most; ++i) {
        Thing thing = chapter.scattered[static_cast<std::size_t>(i) % chapter.scattered.size()];
        const Point foot{dice.between(30, width - 30), dice.between(horizon + 16, height - 14)};
        thing.height *= 0.75 + 0.6 * (foot.y - horizon) / (height - horizon);
        const auto isClose = [&](const auto& one) {
            return std::abs(one.first.x - foot.x) < (one.second.height + thing.height) * 0.5 &&
                   std::abs(one.first.y - foot.y) < 40;
        };
        if (isFree(chapter, foot, thing.height) && std::none_of(standing.begin(), standing.end(), isClose))
            standing.push_back({foot, thing});
    }
    std::stable_sort(standing.begin(), standing.end(),
                     [](const auto& a, const auto& b) { return a.first.y < b.first.y; });
    for (const auto& [foot, thing] : standing)
        landmark(c, thing.name, foot, thing.height,
                 {*chapter.light, 0.3 * (1 - (foot.y - horizon) / (height - horizon))},
                 static_cast<std::uint32_t>(foot.x + 1));
}

void drawMap(Canvas& c, const Chapter& chapter) {
    const auto seed = static_cast<std::uint32_t>(chapter.number * 7);
    const Light& light = *chapter.light;
    sky(c, light, horizon, seed);
    if (&light != &underground) sunOrMoon(c, {width * 0.2, 44}, 22, light);
    mountains(c, horizon + 10, 60, 190, mix(shade(chapter.far), light.haze, 0.55), seed + 1);
    if (chapter.hasWater) c.fill(rect(0, horizon - 6, width, 60), chapter.water);
    const double shore = horizon + (chapter.hasWater ? 34 : 0);
    scenery::floor(c, chapter.floor, shore, chapter.near, chapter.far, seed + 2);
    drawRoad(c, chapter);
    drawThings(c, chapter);
    // Worn edges.
    const Shape page = rect(0, 0, width, height);
    c.inside(page, [&] {
        for (int i = 14; i > 0; --i) c.stroke(page, Color(0x7A4B32).faded(0.03), 3 * i);
    });
    c.grain(0.04, seed);
}

const Light& lightNamed(const std::string& name) {
    const std::pair<const char*, const Light*> lights[] = {{"morning", &morning}, {"noon", &noon},
                                                           {"evening", &evening}, {"nightfall", &nightfall},
                                                           {"storm", &storm},     {"underground", &underground}};
    for (const auto& [known, light] : lights)
        if (name == known) return *light;
    throw std::runtime_error("maps.txt: there is no light " + name);
}

Floor floorNamed(const std::string& name) {
    const std::pair<const char*, Floor> floors[] = {{"Earth", Floor::Earth},     {"Grass", Floor::Grass},
                                                    {"Sand", Floor::Sand},       {"Snow", Floor::Snow},
                                                    {"Cobbles", Floor::Cobbles}, {"Planks", Floor::Planks}};
    for (const auto& [known, floor] : floors)
        if (name == known) return floor;
    throw std::runtime_error("maps.txt: there is no floor " + name);
}

std::vector<std::string> wordsOf(const Value& cell) {
    std::istringstream words(cell.text());
    return {std::istream_iterator<std::string>(words), {}};
}

Chapter chapterOf(const Value& row) {
    Chapter chapter{.number = row["chapter"].whole(),
                    .light = &lightNamed(row["light"].text()),
                    .floor = floorNamed(row["floor"].text()),
                    .near = colorNamed(row["near"].text()),
                    .far = colorNamed(row["far"].text()),
                    .hasWater = row.has("water"),
                    .end = row["end"].text()};
    if (chapter.hasWater) chapter.water = colorNamed(row["water"].text());
    for (const std::string& word : wordsOf(row["scattered"])) {
        const std::size_t equals = word.find('=');
        if (equals == std::string::npos) throw std::runtime_error("maps.txt: thing=height expected instead of " + word);
        chapter.scattered.push_back({word.substr(0, equals), std::atof(word.c_str() + equals + 1)});
    }
    return chapter;
}

// The table on which the maps lie.
void table(Canvas& c, double w, double h) {
    Dice dice(7);
    for (double y = 0, i = 0; y < h; y += 40, ++i) {
        const Color board = mix(0x6A4030, 0x7E5038, dice.between(0, 1));
        c.fill(rect(0, y, w, 40), board);
        for (int line = 0; line < 5; ++line)
            c.stroke(Shape()
                         .moveTo({0, y + dice.between(4, 36)})
                         .curveTo({w * 0.3, y + dice.between(4, 36)}, {w * 0.7, y + dice.between(4, 36)},
                                  {w, y + dice.between(4, 36)}),
                     shade(board).faded(0.4), 1.2);
        c.fill(rect(0, y + 38, w, 2), ink.faded(0.6));
    }
    c.glow({w / 2, h / 2}, w * 0.6, Color(0xFFD8A0).faded(0.22));
}

}  // namespace

void addMaps(Stock& stock, const std::string& sources) {
    for (const Value& row : readColumns(sources + "/places/maps.txt")) {
        const Chapter chapter = chapterOf(row);
        const std::string number = std::to_string(chapter.number);
        stock.add(
            "map" + number + ".png", width, height, [chapter](Canvas& c) { drawMap(c, chapter); }, 2);
        int stage = 0;
        for (const std::string& object : wordsOf(row["signs"]))
            stock.add("key_stages/stage-" + number + "-" + std::to_string(++stage) + ".png", signSize, signSize,
                      [object, land = chapter.far](Canvas& c) { drawStageSign(c, signSize, object, land); });
    }
    // Before stages that have not been reached.
    stock.add("stage_fog.png", 130, 64, [](Canvas& c) {
        c.layer(0.86, [&] {
            cloud(c, {42, 44}, 80, 0xD9D2E0);
            cloud(c, {88, 40}, 76, 0xD9D2E0);
            cloud(c, {64, 50}, 104, 0xEDE8F0);
        });
    });
    stock.add(
        "bg.jpg", 480, 320, [](Canvas& c) { table(c, 480, 320); }, 2);
}
