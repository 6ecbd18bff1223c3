// The maps of the campaign: the land of each chapter with a road through its stages, and the signs that stand there.
// maps.txt says what lies where.

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <iterator>
#include <optional>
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
    Color road;
    std::optional<Color> river;
    std::string behind;

    double sun() const { return width * (0.14 + 0.17 * (number % 4)); }
    // Where the land begins.
    double shore() const { return horizon + (hasWater ? 34 : 0); }
    // y grows downwards here.
    Point stage(int place) const {
        const Point point = ways[(number - 1) % std::size(ways)][place];
        return {point.x, height - point.y};
    }
};

// Where somebody walks, from the left edge to the last stage.
std::vector<Point> roadThrough(const Chapter& chapter) {
    const Point first = chapter.stage(0);
    const auto at = [&](int place) {
        return place < 0 ? Point{-20, first.y + 24} : chapter.stage(std::min(place, stages - 1));
    };
    std::vector<Point> steps;
    for (int place = 0; place < stages; ++place) {
        // Smooth through all stages: at each it runs as from the one before to the one behind.
        const Point from = at(place - 1), to = at(place), leave = from + (to - at(place - 2)) * 0.2,
                    arrive = to - (at(place + 1) - from) * 0.2;
        for (int part = 0; part < 16; ++part) {
            const double t = part / 16.0, u = 1 - t;
            steps.push_back(from * (u * u * u) + leave * (3 * u * u * t) + arrive * (3 * u * t * t) + to * (t * t * t));
        }
    }
    steps.push_back(at(stages - 1));
    return steps;
}

// What is near is larger.
double nearness(double y) { return 0.62 + 0.5 * (y - horizon) / (height - horizon); }

// A band along the steps, so wide where it is nearest.
Shape band(const std::vector<Point>& steps, double wide, double (*grows)(double y) = nearness) {
    std::vector<Point> outline;
    const auto side = [&](std::size_t i, double sign) {
        const Point before = steps[i ? i - 1 : 0], after = steps[std::min(i + 1, steps.size() - 1)],
                    way = after - before;
        const double length = std::max(1e-6, std::hypot(way.x, way.y)), half = sign * wide * grows(steps[i].y) / 2;
        return steps[i] + Point{-way.y / length * half, way.x / length * half};
    };
    for (std::size_t i = 0; i < steps.size(); ++i) outline.push_back(side(i, 1));
    for (std::size_t i = steps.size(); i-- > 0;) outline.push_back(side(i, -1));
    return polygon(outline, 2);
}

double distance(Point a, Point b) { return std::hypot(a.x - b.x, a.y - b.y); }

constexpr double riverWidth = 58;

// It comes from far away.
double riverGrows(double y) { return 0.12 + 0.95 * std::pow(std::max(0.0, y - horizon) / (height - horizon), 0.7); }

// From the hills to the lower edge, as far from all stages as it can.
std::vector<Point> riverAround(const Chapter& chapter) {
    Dice dice(static_cast<std::uint32_t>(chapter.number * 13));
    constexpr double margin = 130;
    std::vector<Point> best;
    double most = -1e9;
    for (int attempt = 0; attempt < 200; ++attempt) {
        const double from = dice.between(margin, width - margin), to = dice.between(margin, width - margin),
                     swing = dice.between(20, 60), wave = dice.between(0, 6);
        std::vector<Point> steps;
        double room = 1e9;
        for (double part = 0; part <= 1.2; part += 0.02) {
            const double y = horizon + (height - horizon) * part;
            const Point step{from + (to - from) * part + std::sin(part * 7 + wave) * swing * part, y};
            for (int place = 0; place < stages; ++place)
                room = std::min(room, distance(step, chapter.stage(place)) - riverWidth * riverGrows(y) / 2);
            steps.push_back(step);
        }
        if (room > most) {
            most = room;
            best = steps;
        }
    }
    return best;
}

void drawRiver(Canvas& c, const std::vector<Point>& river, Color water) {
    const Shape banks = band(river, riverWidth + 12, riverGrows), stream = band(river, riverWidth, riverGrows);
    c.fill(banks.moved(2, 4), ink.faded(0.12));
    c.fill(banks, mix(water, parchment, 0.6));
    c.fill(stream, {0, horizon}, light(water), {0, height}, water);
    c.inside(stream, [&] {
        c.stroke(stream, shade(water).faded(0.35), 7);
        for (std::size_t i = 3; i + 2 < river.size(); i += 4) {
            const double size = nearness(river[i].y), x = river[i].x + (i % 8 < 4 ? -8 : 7) * size;
            c.fill(ellipse({x, river[i].y}, 9 * size, 1.3 * size), Color(0xFFFFFF).faded(0.5));
        }
    });
}

void drawRoad(Canvas& c, const Chapter& chapter, const std::vector<Point>& road, const std::vector<Point>& river) {
    const Color sand = chapter.road;
    const Shape way = band(road, 28);
    c.fill(band(road, 38).moved(1, 3), ink.faded(0.16));
    c.fill(way, shade(sand));
    c.fill(band(road, 23).moved(-0.5, -1), sand);
    Dice dice(static_cast<std::uint32_t>(chapter.number * 3));
    for (const Point step : road)
        for (int i = 0; i < 2; ++i)
            c.fill(ellipse(step + Point{dice.between(-9, 9), dice.between(-6, 6)}, dice.between(1, 2.8), 1),
                   shade(sand).faded(0.7));

    // Where it crosses the water.
    std::vector<Point> bridge;
    const auto isWet = [&](Point step) {
        return std::any_of(river.begin(), river.end(),
                           [&](Point drop) { return distance(step, drop) < riverWidth / 2 * riverGrows(drop.y) + 12; });
    };
    const auto build = [&] {
        if (bridge.size() > 2) {
            const Shape deck = band(bridge, 36);
            c.fill(deck.moved(2, 7), ink.faded(0.3));
            c.fill(deck, mix(leather, wood, 0.4));
            c.inside(deck, [&] {
                for (std::size_t i = 1; i < bridge.size(); ++i) {
                    const Point middle = (bridge[i - 1] + bridge[i]) * 0.5, along = bridge[i] - bridge[i - 1];
                    const Point across = Point{-along.y, along.x} * (30 / std::max(1.0, std::hypot(along.x, along.y)));
                    c.stroke(Shape().moveTo(middle - across).lineTo(middle + across), walnut.faded(0.55), 1.6);
                }
            });
            c.stroke(deck, walnut, 3);
        }
        bridge.clear();
    };
    for (const Point step : road) {
        if (isWet(step))
            bridge.push_back(step);
        else
            build();
    }
    build();
}

// Crests that catch the light, one behind the other.
void drawHills(Canvas& c, const Chapter& chapter, double shore) {
    constexpr double places[] = {0.06, 0.2, 0.38, 0.6, 0.82};
    std::uint32_t seed = static_cast<std::uint32_t>(chapter.number * 17);
    for (const double place : places) {
        const double top = shore + (height - shore) * place, swing = 8 + 16 * place;
        const Shape hill = ridge(width, height, top, swing, 150 + 170 * place, ++seed);
        const Color tone = mix(chapter.far, chapter.near, place);
        for (int step = 3; step > 0; --step) c.stroke(hill, shade(tone).faded(0.1), 6.0 * step);
        c.inside(hill, [&] {
            c.fill(rect(0, top - swing, width, 90), {0, top - swing}, light(light(tone)).faded(0.5), {0, top + 70},
                   tone.faded(0));
        });
    }
}

// Flowers, tilled earth: what grows in the open land.
void drawFields(Canvas& c, const Chapter& chapter, const std::vector<Point>& river) {
    constexpr Color crops[] = {0xE0B84E, 0xB9C45A, 0xC98F4A};
    Dice dice(static_cast<std::uint32_t>(chapter.number * 23));
    int sown = 0;
    for (int i = 0; i < 60 && sown < 5; ++i) {
        const Point middle{dice.between(40, width - 40), dice.between(horizon + 40, height - 30)};
        const double size = 74 * nearness(middle.y);
        if (std::any_of(river.begin(), river.end(), [&](Point drop) { return distance(drop, middle) < size * 1.5; }))
            continue;
        const Shape field = polygon({middle + Point{-size, size * 0.3}, middle + Point{-size * 0.6, -size * 0.36},
                                     middle + Point{size, -size * 0.3}, middle + Point{size * 0.75, size * 0.38}},
                                    10);
        const Color crop = mix(crops[sown++ % 3], chapter.near, 0.35);
        c.fill(field.moved(1, 3), ink.faded(0.14));
        c.fill(field, crop);
        c.inside(field, [&] {
            for (double y = -size; y < size; y += size * 0.11)
                c.stroke(
                    Shape().moveTo(middle + Point{-size, y + size * 0.12}).lineTo(middle + Point{size, y - size * 0.1}),
                    shade(crop).faded(0.6), size * 0.035);
        });
    }
    for (int i = 0; i < 46; ++i) {
        const Point bed{dice.between(0, width), dice.between(horizon + 20, height)};
        const Color petal = std::array{bone, gold, Color(0xE58AA0)}[static_cast<std::size_t>(dice.between(0, 2.99))];
        for (int flower = 0; flower < 4; ++flower)
            c.fill(circle(bed + Point{dice.between(-9, 9), dice.between(-4, 4)}, 1.7 * nearness(bed.y)),
                   petal.faded(0.9));
    }
}

struct Standing {
    Point foot;
    Thing thing;
};

// Whether it hides neither signs, their stars, the way between them nor a bridge.
bool isFree(const Chapter& chapter, const std::vector<Point>& road, const std::vector<Point>& river, Point foot,
            double size) {
    const auto covers = [&](Point at, double aside, double above, double below) {
        return std::abs(foot.x - at.x) < aside + size * 0.36 && foot.y > at.y - above && foot.y - size < at.y + below;
    };
    for (int place = 0; place < stages; ++place)
        if (covers(chapter.stage(place), 42, 72, 34)) return false;
    return std::none_of(road.begin(), road.end(), [&](Point step) { return covers(step, 12, 14, 2); }) &&
           std::none_of(river.begin(), river.end(), [&](Point drop) {
               return std::abs(foot.y - drop.y) < 12 &&
                      std::abs(foot.x - drop.x) < riverWidth / 2 * riverGrows(drop.y) + 8 + size * 0.3;
           });
}

void drawThings(Canvas& c, const Chapter& chapter, const std::vector<Point>& road, const std::vector<Point>& river) {
    Dice dice(static_cast<std::uint32_t>(chapter.number * 31));
    const Point last = chapter.stage(stages - 1);
    std::vector<Standing> standing{{{std::clamp(last.x + (last.x < width / 2.0 ? -84 : 64), 70.0, width - 60.0),
                                     std::max(last.y - 14, horizon + 40)},
                                    {chapter.end, 150}}};
    // They stand together, as houses of a hamlet and trees of a grove do.
    constexpr std::size_t enough = 46;
    const std::size_t kinds = chapter.scattered.size();
    for (int group = 0; group < 400 && standing.size() < enough; ++group) {
        const Point middle{dice.between(20, width - 20), dice.between(horizon + 22, height + 6)};
        const std::size_t usual = dice.chance(0.6) ? 0 : 1;
        for (int member = 0; member < 5; ++member) {
            Thing thing = chapter.scattered[member < 4 ? usual : 2 + static_cast<std::size_t>(group) % (kinds - 2)];
            thing.height *= nearness(middle.y) * dice.between(0.95, 1.2);
            const Point foot = middle + Point{dice.between(-1, 1) * thing.height * 1.2, dice.between(-18, 18)};
            const auto isClose = [&](const Standing& one) {
                return std::abs(one.foot.x - foot.x) < (one.thing.height + thing.height) * 0.27 &&
                       std::abs(one.foot.y - foot.y) < 30;
            };
            if (foot.y > chapter.shore() + 14 && isFree(chapter, road, river, foot, thing.height) &&
                std::none_of(standing.begin(), standing.end(), isClose))
                standing.push_back({foot, thing});
        }
    }
    std::stable_sort(standing.begin(), standing.end(),
                     [](const Standing& a, const Standing& b) { return a.foot.y < b.foot.y; });
    const auto seedOf = [](Point foot) { return static_cast<std::uint32_t>(foot.x + 1); };
    c.soft(4, Blend::Multiply, 0.5, [&] {
        for (const auto& [foot, thing] : standing)
            castShade(c, thing.name, foot, thing.height, chapter.light->shadow, seedOf(foot));
    });
    for (const auto& [foot, thing] : standing) {
        landmark(c, thing.name, foot, thing.height,
                 {*chapter.light, 0.3 * (1 - (foot.y - horizon) / (height - horizon))}, seedOf(foot));
    }
}

// A wall with towers and battlements.
Shape ramparts(double top) {
    constexpr double span = 180, merlon = 15;
    Shape wall = rect(-20, top, width + 40, horizon + 40 - top);
    for (double x = 0; x < width; x += 2 * merlon) wall.add(rect(x, top - 9, merlon, 12));
    for (double x = 70; x < width; x += span) {
        wall.add(rect(x, top - 34, 46, 60));
        for (const double tooth : {-4.0, 16.0, 36.0}) wall.add(rect(x + tooth, top - 46, 14, 16));
    }
    return wall;
}

// Books as high as houses. Some lean on their neighbours.
Shape books(double foot, double height, std::uint32_t seed) {
    Dice dice(seed);
    Shape row = rect(-20, foot - 4, width + 40, 50);
    for (double x = -10; x < width + 20;) {
        const double w = height * dice.between(0.16, 0.42), h = height * dice.between(0.6, 1);
        const bool leans = dice.chance(0.14);
        const Shape book = roundRect(x, foot - h, w, h + 6, 3);
        row.add(leans ? book.turned(-12, {x, foot}) : book);
        x += w + (leans ? h * 0.2 : 1.5);
    }
    return row;
}

// One side of a stage's curtain, gathered in folds.
void drapery(Canvas& c, bool isRight, Color cloth) {
    constexpr double fold = 34;
    for (int i = 5; i >= 0; --i) {
        const double x = i * fold - 10, length = horizon + 30 - 9 * i;
        const Shape strip = roundRect(x, -30, fold + 10, length + 30, 14);
        sheet(c, isRight ? strip.mirrored(width / 2.0) : strip, i % 2 ? cloth : mix(cloth, shade(cloth), 0.5), 5);
    }
}

// Against the sky.
void drawBehind(Canvas& c, const Chapter& chapter, std::uint32_t seed) {
    const Light& light = *chapter.light;
    const Color far = mix(shade(chapter.far), light.haze, 0.7), near = mix(shade(chapter.far), light.haze, 0.4);
    if (chapter.behind == "peaks") {
        mountains(c, horizon + 8, 104, 210, far, seed + 1, mix(bone, light.haze, 0.3));
        mountains(c, horizon + 12, 58, 120, near, seed + 2);
    } else if (chapter.behind == "town") {
        sheet(c, skyline(-20, width + 20, horizon - 12, 66, seed + 1).add(rect(-20, horizon - 14, width + 40, 40)), far,
              4);
        sheet(c, skyline(-30, width + 20, horizon + 6, 44, seed + 2).add(rect(-20, horizon + 4, width + 40, 30)), near,
              4);
    } else if (chapter.behind == "ramparts") {
        sheet(c, skyline(-20, width + 20, horizon - 24, 72, seed + 1), far, 4);
        sheet(c, ramparts(horizon - 30), near, 6);
    } else if (chapter.behind == "books") {
        sheet(c, books(horizon - 8, 104, seed + 1), far, 4);
        sheet(c, books(horizon + 6, 52, seed + 2), near, 4);
    } else if (chapter.behind == "curtains") {
        sheet(c, ridge(width, height, horizon - 30, 16, 190, seed + 1), far, 4);
        sheet(c, ridge(width, height, horizon - 8, 10, 120, seed + 2), near, 4);
        for (const bool isRight : {false, true}) drapery(c, isRight, mix(0xA83848, light.haze, 0.25));
    } else if (chapter.behind == "forest") {
        mountains(c, horizon + 8, 80, 260, far, seed + 1);
        Dice dice(seed);
        for (double x = -10; x < width + 20; x += dice.between(9, 20))
            c.fill(pine({x, horizon + 8}, dice.between(26, 52)), mix(near, chapter.near, dice.between(0.1, 0.4)));
    } else if (chapter.behind == "hills") {
        sheet(c, ridge(width, height, horizon - 34, 18, 210, seed + 1), far, 4);
        sheet(c, ridge(width, height, horizon - 12, 12, 160, seed + 2), near, 4);
    } else if (!chapter.behind.empty()) {
        throw std::runtime_error("maps.txt: nothing lies behind as " + chapter.behind);
    }
}

void drawSea(Canvas& c, const Chapter& chapter) {
    const Color water = chapter.water;
    c.fill(rect(0, horizon - 6, width, 60), {0, horizon - 6}, mix(water, chapter.light->haze, 0.5), {0, horizon + 34},
           water);
    Dice dice(static_cast<std::uint32_t>(chapter.number));
    for (int i = 0; i < 60; ++i) {
        const double part = dice.between(0, 1), length = 6 + 26 * part;
        // The sun lies on the water.
        const double x = i % 2 ? dice.between(0, width) : chapter.sun() + dice.between(-40, 40);
        c.fill(roundRect(x - length / 2, horizon - 4 + 36 * part, length, 1 + part, 0.5),
               mix(bone, chapter.light->lamp, 0.4).faded(chapter.light->isNight ? 0.3 : 0.6));
    }
    for (const auto& [x, y, size] : {std::tuple{0.36, 8.0, 26.0}, {0.57, 20.0, 38.0}})
        landmark(c, "boat", {width * x, horizon + y}, size, {*chapter.light, 0.25}, static_cast<std::uint32_t>(size));
}

void drawMap(Canvas& c, const Chapter& chapter) {
    const auto seed = static_cast<std::uint32_t>(chapter.number * 7);
    const Light& light = *chapter.light;
    sky(c, light, horizon, seed);
    if (&light != &underground) sunOrMoon(c, {chapter.sun(), 44}, 22, light);
    drawBehind(c, chapter, seed);
    if (chapter.hasWater) drawSea(c, chapter);
    const double shore = chapter.shore();
    scenery::floor(c, chapter.floor, shore, chapter.near, chapter.far, seed + 2);
    if (chapter.floor != Floor::Planks) drawHills(c, chapter, shore);
    lightGround(c, light, shore, chapter.near);
    const std::vector<Point> road = roadThrough(chapter),
                             river = chapter.river ? riverAround(chapter) : std::vector<Point>();
    if (chapter.floor == Floor::Grass && !light.isNight) drawFields(c, chapter, river);
    if (chapter.river) c.inside(rect(0, shore, width, height), [&] { drawRiver(c, river, *chapter.river); });
    drawRoad(c, chapter, road, river);
    drawThings(c, chapter, road, river);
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
                    .end = row["end"].text(),
                    .behind = row["behind"].text()};
    if (chapter.hasWater) chapter.water = colorNamed(row["water"].text());
    chapter.road = row.has("road") ? colorNamed(row["road"].text()) : mix(chapter.far, parchment, 0.65);
    if (row.has("river")) chapter.river = colorNamed(row["river"].text());
    for (const std::string& word : wordsOf(row["scattered"])) {
        const std::size_t equals = word.find('=');
        if (equals == std::string::npos) throw std::runtime_error("maps.txt: thing=height expected instead of " + word);
        chapter.scattered.push_back({word.substr(0, equals), std::atof(word.c_str() + equals + 1)});
    }
    if (chapter.scattered.size() < 3) throw std::runtime_error("maps.txt: a land takes at least three things");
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
        stock.add("map" + number + ".png", width, height, [chapter](Canvas& c) { drawMap(c, chapter); });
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
    stock.add("bg.jpg", 480, 320, [](Canvas& c) { table(c, 480, 320); });
}
