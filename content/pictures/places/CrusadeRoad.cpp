// The land of the crusade: one wide picture in six pieces, from the meadows before the town to the burning mountain,
// and the fog that lies over whatever has not been reached.
//
// The road runs through the stages where content/layouts/crusade/CrusadeBgLayer.ccbi has them.

#include <algorithm>
#include <cmath>
#include <vector>

#include "content/pictures/Pictures.h"
#include "content/pictures/places/Landmarks.h"
#include "content/pictures/places/Scenery.h"

using namespace art;
using namespace scenery;

namespace {

constexpr int piece = 480, pieces = 6, width = piece * pieces, height = 768;
constexpr double horizon = 214;
constexpr double firstStage = 90, stageStep = 188;
// From the lower edge of the layout, which is 64 points above that of the picture.
constexpr double heights[] = {240, 330, 220, 320, 400, 290, 210, 310, 400, 290, 210, 330, 400, 290, 250};
constexpr int stages = std::size(heights);

Point stageAt(int number) { return {firstStage + stageStep * number, height - 64 - heights[number]}; }

// The colour that the land has so far along the way.
struct Land {
    double from;
    Color ground, hills, sky;
};
constexpr Land lands[] = {{0, 0xA9C077, 0x7FA070, 0x9FD0DC},
                          {620, 0xD9BC7E, 0xB8936A, 0xF2D8A8},
                          {1240, 0x7FA06A, 0x5A7E66, 0xC8B4C0},
                          {1860, 0x8E8AA8, 0x6A6488, 0x8A7AA8},
                          {2480, 0xA0705E, 0x6E4A52, 0x6A4668}};

Color along(double x, Color Land::*color) {
    const Land* next =
        std::find_if(std::begin(lands), std::end(lands), [&](const Land& land) { return land.from > x; });
    const Land& here = *(next - 1);
    if (next == std::end(lands)) return here.*color;
    // Each land runs into the next over its last third.
    const double part = (x - here.from) / (next->from - here.from);
    return mix(here.*color, next->*color, std::clamp((part - 0.67) * 3, 0.0, 1.0));
}

void fillAlong(Canvas& c, const Shape& shape, Color Land::*color) {
    constexpr double strip = 40;
    c.inside(shape, [&] {
        for (double x = 0; x < width; x += strip)
            c.fill(rect(x, 0, strip + 1, height), {x, 0}, along(x, color), {x + strip, 0}, along(x + strip, color));
    });
}

void drawRoad(Canvas& c) {
    Shape road;
    road.moveTo({-30, stageAt(0).y + 30}).lineTo(stageAt(0));
    for (int number = 1; number < stages; ++number) {
        const Point from = stageAt(number - 1), to = stageAt(number);
        const double half = stageStep / 2;
        road.curveTo(from + Point{half, 0}, to - Point{half, 0}, to);
    }
    road.curveTo(stageAt(stages - 1) + Point{90, 0}, {2860, horizon + 150}, {2740, horizon + 40});
    c.stroke(road, ink.faded(0.16), 50);
    c.stroke(road, Color(0xE8D3A6).faded(0.9), 38);
    c.stroke(road, Color(0xB08A5C).faded(0.35), 3);
}

struct Thing {
    const char* name;
    double size;
};
// One row for each land.
const std::vector<Thing> things[] = {
    {{"tree", 92}, {"windmill", 150}, {"haystack", 60}, {"fence", 40}, {"tree", 80}},
    {{"boulder", 56}, {"tent", 92}, {"kiln", 96}, {"boulder", 44}, {"pots", 40}},
    {{"pine", 120}, {"willow", 110}, {"pine", 96}, {"well", 70}, {"pine", 130}},
    {{"grave", 50}, {"column", 110}, {"statue", 110}, {"grave", 44}, {"pine", 90}},
    {{"boulder", 70}, {"tower", 150}, {"boulder", 50}, {"catapult", 80}, {"boulder", 60}},
};

bool isOnTheWay(Point foot) {
    for (int number = 0; number < stages; ++number) {
        // With its chest on the right.
        const Point way = foot - stageAt(number) - Point{34, 20};
        if (std::abs(way.x) < 124 && way.y > -66 && way.y < 150) return true;
    }
    return false;
}

void drawThings(Canvas& c) {
    Dice dice(77);
    std::vector<std::pair<Point, Thing>> standing;
    for (int i = 0; i < 260; ++i) {
        const Point foot{dice.between(20, width - 20), dice.between(horizon + 30, height - 40)};
        const auto isClose = [&](const auto& one) {
            return std::abs(one.first.x - foot.x) < 84 && std::abs(one.first.y - foot.y) < 56;
        };
        if (isOnTheWay(foot) || std::any_of(standing.begin(), standing.end(), isClose)) continue;
        const auto land = static_cast<std::size_t>(std::min(foot.x / 620, 4.0));
        standing.push_back({foot, things[land][static_cast<std::size_t>(i) % things[land].size()]});
    }
    std::stable_sort(standing.begin(), standing.end(),
                     [](const auto& a, const auto& b) { return a.first.y < b.first.y; });
    const auto depthOf = [](Point foot) { return (foot.y - horizon) / (height - horizon); };
    const auto sizeOf = [&](Point foot, const Thing& thing) { return thing.size * (0.7 + 0.5 * depthOf(foot)); };
    const auto seedOf = [](Point foot) { return static_cast<std::uint32_t>(foot.x); };
    c.soft(4, Blend::Multiply, 0.5, [&] {
        for (const auto& [foot, thing] : standing)
            castShade(c, thing.name, foot, sizeOf(foot, thing), morning.shadow, seedOf(foot));
    });
    for (const auto& [foot, thing] : standing)
        landmark(c, thing.name, foot, sizeOf(foot, thing), {morning, 0.22 * (1 - depthOf(foot))}, seedOf(foot));
}

void drawLand(Canvas& c) {
    fillAlong(c, rect(0, 0, width, horizon + 40), &Land::sky);
    c.glow({260, 90}, 300, Color(0xFFF4CE).faded(0.8));
    for (const auto& [x, y, size] : {std::tuple{180.0, 70.0, 150.0}, {760.0, 60.0, 190.0}, {1330.0, 84.0, 170.0}})
        cloud(c, {x, y}, size, bone.faded(0.8));
    landmark(c, "volcano", {2700, horizon + 30}, 230, {nightfall, 0.1});
    c.glow({2700, 40}, 260, Color(0xFF8A3C).faded(0.5));
    fillAlong(c, ridge(width, horizon + 60, horizon - 70, 40, 300, 5), &Land::hills);
    fillAlong(c, ridge(width, height, horizon - 10, 16, 420, 6), &Land::ground);
    Dice dice(12);
    for (int i = 0; i < 90; ++i) {
        const Point at{dice.between(0, width), dice.between(horizon + 40, height)};
        const Color ground = along(at.x, &Land::ground);
        c.fill(ellipse(at, dice.between(50, 130), dice.between(10, 26)),
               (dice.chance(0.5) ? light(ground) : shade(ground)).faded(0.16));
    }
    drawRoad(c);
    drawThings(c);
}

// Behind the last stage of a group and its chest.
void drawFog(Canvas& c, int group) {
    const double edge = stageAt(3 * group - 1).x + 134;
    Dice dice(static_cast<std::uint32_t>(group));
    constexpr Color layers[] = {0xB8B0C4, 0xCFC8D6, 0xE6E0EA};
    double inset = 0;
    for (const Color layer : layers) {
        Shape fog = rect(edge + inset + 50, -20, width, height + 40);
        for (double y = -10; y < height + 40; y += 54)
            fog.add(ellipse({edge + inset + 56 + dice.between(-8, 16), y}, dice.between(46, 62), dice.between(36, 50)));
        c.fill(fog, layer.faded(0.94));
        inset += 44;
    }
    // A sea of clouds, the nearest ones the largest and lightest.
    for (int row = 0; row * 54 < height + 120; ++row) {
        const double part = row * 54.0 / height, size = 220 + 150 * part;
        for (double x = edge + 220 + (row % 2) * size * 0.45; x < width + size; x += size * dice.between(0.8, 1.05)) {
            const Point at{x, row * 54 + dice.between(-16, 16)};
            const double own = size * dice.between(0.85, 1.25);
            for (const double reach : {1.09, 1.06, 1.03})
                cloud(c, at - Point{0, 150 * (reach - 1)}, own * reach, Color(0x9C90B4).faded(0.12));
            cloud(c, at, own, mix(0xCDC4DA, 0xFBF5F0, 0.8 * part + dice.between(0, 0.2)));
        }
    }
}

}  // namespace

void addCrusadeRoad(Stock& stock) {
    for (int number = 0; number < pieces; ++number)
        stock.add("crusade/crusade_bg_" + std::to_string(number + 1) + ".jpg", piece, height, [number](Canvas& c) {
            c.at({-1.0 * piece * number, 0}, 1, [&] { drawLand(c); });
        });
    for (int group = 1; group <= 4; ++group)
        stock.add("crusade_fog_" + std::to_string(group) + "_new.png", width / 2, height / 2, [group](Canvas& c) {
            c.at({0, 0}, 0.5, [&] { drawFog(c, group); });
        });
}
