// The maps of the campaign: a sheet of parchment with the land of a chapter on it and a dotted way through its
// stages. maps.txt says what lies where.

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <sstream>
#include <stdexcept>

#include "content/common/Columns.h"
#include "content/pictures/Objects.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/MovingPicture.h"
#include "content/pictures/places/Scenery.h"

using namespace art;
using namespace scenery;

namespace {

constexpr int width = 900, height = 500;
const std::vector<Point> ways[] = {
    {{90, 360}, {190, 230}, {310, 340}, {420, 200}, {540, 310}, {650, 170}, {750, 290}, {810, 150}},
    {{90, 120}, {200, 250}, {330, 160}, {430, 300}, {550, 190}, {640, 330}, {740, 230}, {800, 350}},
};

struct Chapter {
    int number;
    Color land, water;
    bool hasWater;
    std::vector<std::pair<std::string, int>> scattered;
    std::string landmark;

    // y grows downwards here.
    std::vector<Point> way() const {
        std::vector<Point> points = ways[number % 2];
        for (Point& point : points) point.y = height - point.y;
        return points;
    }
};

void drawThing(Canvas& c, const std::string& thing, Point foot, Color land, std::uint32_t seed) {
    const Color roofs[] = {ember, 0x8E4A5A, teal, 0xA8683C};
    Dice dice(seed);
    if (thing == "house") return house(c, foot, 34, 46, {parchment, roofs[seed % 4], night}, seed);
    if (thing == "tree") return tree(c, foot, dice.between(40, 58), mix(moss, land, 0.15), seed);
    if (thing == "pine") return prop(c, pine(foot, dice.between(44, 66)), 0x4F7A78, 3);
    if (thing == "rock")
        return prop(c, rock(foot, dice.between(26, 48), dice.between(18, 36), seed), mix(0x9A9088, land, 0.3), 3);
    if (thing == "bush") return prop(c, ellipse(foot - Point{0, 7}, 17, 10), shade(moss), 3);
    if (thing == "reeds") return prop(c, reeds(foot, 24, dice.between(30, 46), seed), 0x6F8A48, 2);
    throw std::runtime_error("maps.txt: nobody can scatter " + thing);
}

void drawWay(Canvas& c, const std::vector<Point>& way) {
    for (std::size_t i = 0; i + 1 < way.size(); ++i) {
        const Point from = way[i], to = way[i + 1],
                    bend = (from + to) * 0.5 + Point{(to.y - from.y) * 0.16, -std::abs(to.x - from.x) * 0.16};
        for (double part = 0.14; part < 0.9; part += 0.09) {
            const Point at = from * ((1 - part) * (1 - part)) + bend * (2 * part * (1 - part)) + to * (part * part);
            c.fill(ellipse(at, 6, 4.4), 0x8A4A34);
        }
    }
    for (const Point& stage : way) {
        c.fill(ellipse(stage, 30, 15), bone.faded(0.45));
        c.stroke(ellipse(stage, 30, 15), Color(0x8A4A34).faded(0.7), 2.5);
    }
}

void drawLandmark(Canvas& c, const std::string& name, Point foot) {
    for (const MovingPicture& building : hubBuildings()) {
        if (building.name == name) return c.at(foot, 0.5, [&] { building.draw(c); });
    }
    // Beside the last stage, which would hide it.
    c.in({foot.x - 132, foot.y - 66, 88, 88}, [&] {
        c.line = 3;
        drawObject(c, name);
    });
}

void drawMap(Canvas& c, const Chapter& chapter) {
    const std::vector<Point> way = chapter.way();
    const auto seed = static_cast<std::uint32_t>(chapter.number * 31);
    Dice dice(seed);
    c.fill(rect(0, 0, width, height), parchment);
    if (chapter.hasWater) {
        c.fill(rect(0, 0, width, height), mix(chapter.water, parchment, 0.25));
        for (int i = 0; i < 60; ++i)
            c.fill(roundRect(dice.between(0, width), dice.between(0, height), dice.between(16, 46), 2.4, 1.2),
                   bone.faded(0.4));
    }
    std::vector<Point> coast;
    for (int i = 0; i < 22; ++i) {
        const double angle = 6.2832 * i / 22;
        // Between an oval and a box.
        const auto wide = [](double part) { return std::copysign(std::pow(std::abs(part), 0.55), part); };
        coast.push_back({width / 2.0 + wide(std::cos(angle)) * width * dice.between(0.45, 0.48),
                         height / 2.0 + wide(std::sin(angle)) * height * dice.between(0.43, 0.47)});
    }
    sheet(c, blob(coast), chapter.land, 10);
    c.inside(blob(coast), [&] {
        for (int i = 0; i < 26; ++i)
            c.fill(
                ellipse({dice.between(0, width), dice.between(0, height)}, dice.between(40, 120), dice.between(12, 30)),
                (dice.chance(0.5) ? light(chapter.land) : shade(chapter.land)).faded(0.14));
    });
    drawWay(c, way);
    // From back to front, and never on the way.
    std::vector<std::pair<Point, std::string>> things;
    for (const auto& [thing, count] : chapter.scattered) {
        for (int i = 0, tries = 0; i < count && tries < 400; ++tries) {
            const Point foot{dice.between(60, width - 60), dice.between(80, height - 30)};
            const auto isClose = [&](Point other) {
                return std::hypot(other.x - foot.x, (other.y - foot.y) * 1.3 + 14) < 62;
            };
            bool isFree = std::none_of(way.begin(), way.end(), isClose);
            for (std::size_t k = 0; k + 1 < way.size(); ++k)
                isFree = isFree && !isClose((way[k] + way[k + 1]) * 0.5) &&
                         !isClose(way[k] * 0.75 + way[k + 1] * 0.25) && !isClose(way[k] * 0.25 + way[k + 1] * 0.75);
            if (!isFree) continue;
            things.push_back({foot, thing});
            ++i;
        }
    }
    std::stable_sort(things.begin(), things.end(), [](const auto& a, const auto& b) { return a.first.y < b.first.y; });
    for (std::size_t i = 0; i < things.size(); ++i)
        drawThing(c, things[i].second, things[i].first, chapter.land, seed + static_cast<std::uint32_t>(i));
    drawLandmark(c, chapter.landmark, {std::min(way.back().x + 10, width - 80.0), way.back().y - 18});
    // Worn edges.
    const Shape page = rect(0, 0, width, height);
    c.inside(page, [&] {
        for (int i = 20; i > 0; --i) c.stroke(page, Color(0x7A4B32).faded(0.022), 4 * i);
    });
    c.grain(0.05, seed);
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
        Chapter chapter{row["chapter"].whole(), colorNamed(row["land"].text()), {}, row.has("water"), {},
                        row["landmark"].text()};
        if (chapter.hasWater) chapter.water = colorNamed(row["water"].text());
        std::istringstream words(row["scattered"].text());
        for (std::string word; words >> word;) {
            const std::size_t equals = word.find('=');
            if (equals == std::string::npos)
                throw std::runtime_error("maps.txt: thing=count expected instead of " + word);
            chapter.scattered.push_back({word.substr(0, equals), std::atoi(word.c_str() + equals + 1)});
        }
        stock.add(
            "map" + std::to_string(chapter.number) + ".png", width, height,
            [chapter](Canvas& c) { drawMap(c, chapter); }, 2);
    }
    stock.add(
        "bg.jpg", 480, 320, [](Canvas& c) { table(c, 480, 320); }, 2);
}
