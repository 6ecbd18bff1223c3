// The hill town in four layers, which the player drags sideways at different speeds. The buildings with a
// purpose are not in these pictures: they move, and stand where hub.txt says.

#include <algorithm>
#include <cmath>
#include <map>

#include "content/common/Columns.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/MovingPicture.h"
#include "content/pictures/places/Scenery.h"

using namespace art;
using namespace scenery;

namespace {

// The front layer travels 1291 points, the back layer half and the sky a third of that.
constexpr int frontWidth = 2460, frontHeight = 640, backWidth = 1800, backHeight = 620, skyWidth = 1800,
              skyHeight = 768, mountainsWidth = 1366, mountainsHeight = 420;
constexpr Color grassTop = 0x8DB455, stone = 0xB8A48E;

void mountainsLayer(Canvas& c) {
    mountains(c, mountainsHeight - 130, 250, 340, 0x9FC0D2, 5, bone);
    sheet(c, ridge(mountainsWidth, mountainsHeight, mountainsHeight - 150, 30, 320, 8), 0xA3CDBE, 8);
}

void lighthouse(Canvas& c, Point foot) {
    c.glow(foot - Point{0, 150}, 120, 0xFFE9A8);
    prop(c,
         polygon(
             {{foot.x - 24, foot.y}, {foot.x - 15, foot.y - 130}, {foot.x + 15, foot.y - 130}, {foot.x + 24, foot.y}},
             1),
         0xEFE0CC, 6);
    for (const double y : {40.0, 88.0})
        c.fill(polygon({{foot.x - 21 + y * 0.05, foot.y - y},
                        {foot.x + 21 - y * 0.05, foot.y - y},
                        {foot.x + 20 - y * 0.05, foot.y - y - 18},
                        {foot.x - 20 + y * 0.05, foot.y - y - 18}}),
               0xDB8468);
    c.fill(rect(foot.x - 12, foot.y - 160, 24, 30), 0xFFF3C0);
    prop(c, polygon({{foot.x - 22, foot.y - 158}, {foot.x, foot.y - 186}, {foot.x + 22, foot.y - 158}}, 2), 0xDB8468,
         2);
    c.fill(rect(foot.x - 20, foot.y - 134, 40, 6), 0x8A6A62);
}

// The upper town, pale with distance.
void backLayer(Canvas& c) {
    const Color haze = 0xC9DEDC;
    sheet(c,
          path("M-40 600 V360 C160 330 260 300 420 250 C560 200 640 170 760 168 C900 168 980 220 1100 260 C1300 320 "
               "1500 300 1840 350 V600 Z"),
          mix(0x86B06C, haze, 0.5), 10);
    c.at({770, 176}, 0.74, [&] { lighthouse(c, {0, 0}); });
    const Color roofs[] = {0xC4603F, 0x9A5468, 0x3F8F8C, 0xB4784A};
    int number = 0;
    for (const auto& [from, to, foot, size] :
         {std::tuple{560.0, 1000.0, 236.0, 62.0}, {380.0, 1230.0, 306.0, 76.0}, {120.0, 1720.0, 392.0, 92.0}}) {
        Dice dice(static_cast<std::uint32_t>(foot));
        for (double x = from; x < to; x += size * dice.between(0.7, 1.25)) {
            const double part = (x - from) / (to - from), y = foot + 34 * std::abs(2 * part - 1);
            if (dice.chance(0.24)) {
                tree(c, {x, y + 4}, size * dice.between(0.9, 1.2), mix(0x6F9A4D, haze, 0.42),
                     static_cast<std::uint32_t>(x));
            } else {
                house(c, {x, y}, size * 0.78, size * dice.between(1.1, 1.5),
                      {mix(parchment, haze, 0.4), mix(roofs[number++ % 4], haze, 0.42), mix(night, haze, 0.45)},
                      static_cast<std::uint32_t>(x));
            }
        }
    }
    sheet(c, ridge(backWidth, backHeight, 440, 16, 300, 4), mix(0x86B06C, haze, 0.32), 10);
}

// Stones between a grassy edge and the next terrace below.
void terraceWall(Canvas& c, const Shape& wall, double top, std::uint32_t seed) {
    sheet(c, wall, stone, 8);
    c.inside(wall, [&] {
        Dice dice(seed);
        for (int row = 0; row < 14; ++row) {
            for (double x = -20 + (row % 2) * 18; x < frontWidth; x += dice.between(34, 62)) {
                if (dice.chance(0.5))
                    c.fill(roundRect(x, top + row * 17, dice.between(26, 44), 12, 4),
                           (dice.chance(0.5) ? light(stone) : shade(stone)).faded(0.35));
            }
        }
    });
}

void steps(Canvas& c, double x, double top, double bottom, double width) {
    const int count = static_cast<int>((bottom - top) / 9);
    for (int i = 0; i < count; ++i) {
        const double y = top + 9 * i, w = width * (1 + 0.35 * i / count);
        c.fill(rect(x - w / 2, y, w, 9.5), i % 2 ? Color(0xE6D3B4) : Color(0xD2BC9C));
        c.fill(rect(x - w / 2, y, w, 2), bone.faded(0.6));
    }
    for (const double side : {-1.0, 1.0}) {
        prop(c,
             polygon({{x + side * width * 0.5, top - 12},
                      {x + side * width * 0.6, top - 12},
                      {x + side * width * 0.8, bottom + 2},
                      {x + side * width * 0.68, bottom + 2}},
                     2),
             0xA08A78, 3);
    }
}

void streetLamp(Canvas& c, Point foot) {
    prop(c, rect(foot.x - 2.5, foot.y - 66, 5, 68), 0x4A3A3A, 2);
    c.glow(foot - Point{0, 74}, 34, energyYellow.faded(0.55));
    prop(c,
         polygon({{foot.x - 8, foot.y - 66},
                  {foot.x - 10, foot.y - 84},
                  {foot.x + 10, foot.y - 84},
                  {foot.x + 8, foot.y - 66}},
                 1),
         0xFFE9A8, 2);
    c.fill(polygon({{foot.x - 13, foot.y - 83}, {foot.x, foot.y - 94}, {foot.x + 13, foot.y - 83}}, 1), 0x4A3A3A);
}

// The ground of the three terraces, which runs softly from building to building.
class Terraces {
public:
    explicit Terraces(const std::vector<Value>& places) {
        for (const Value& place : places) {
            heights_[place["terrace"].integer()][place["x"].number()] = frontHeight - place["y"].number();
        }
        for (auto& heights : heights_) {
            heights[-300] = heights.begin()->second + 24;
            heights[frontWidth + 300] = heights.rbegin()->second + 24;
        }
    }

    double at(int terrace, double x) const {
        const auto right = heights_[terrace].upper_bound(x), left = std::prev(right);
        const double part = (x - left->first) / (right->first - left->first);
        return left->second + (right->second - left->second) * part * part * (3 - 2 * part);
    }

    // Everything under the ground's line, moved down by so much.
    Shape under(int terrace, double below) const {
        Shape shape;
        shape.moveTo({-20, frontHeight + 40.0});
        for (double x = -20; x <= frontWidth + 20; x += 20) shape.lineTo({x, at(terrace, x) + below});
        return shape.lineTo({frontWidth + 20.0, frontHeight + 40.0}).close();
    }

private:
    std::map<double, double> heights_[3];
};

void drawTerrace(Canvas& c, const Terraces& ground, int number) {
    const Color haze = 0xC9DEDC, grassy = mix(grassTop, haze, 0.12 * number),
                roofs[] = {0xC4603F, 0x9A5468, 0x3F8F8C, 0xB4784A};
    Dice dice(40 + number);
    // Neighbours and trees stand behind the buildings of the terrace.
    for (double x = dice.between(-10, 40), i = 0; x < frontWidth; x += dice.between(66, 130), ++i) {
        const Point foot{x, ground.at(number, x) - 16};
        const auto seed = static_cast<std::uint32_t>(x + number);
        if (dice.chance(0.5)) {
            const House look{mix(parchment, haze, 0.22), mix(roofs[seed % 4], haze, 0.24), mix(night, haze, 0.25)};
            house(c, foot, dice.between(70, 92), dice.between(100, 134), look, seed);
        } else {
            tree(c, foot, dice.between(76, 128), mix(dice.chance(0.3) ? Color(0xA8A84A) : moss, haze, 0.16), seed);
        }
    }
    sheet(c, ground.under(number, -20), grassy, 10);
    c.fill(ground.under(number, 2), mix(0xE2CBA0, grassy, 0.12));
    for (double x = 0; x < frontWidth; x += dice.between(26, 90)) {
        c.fill(grass({x, ground.at(number, x) - 4}, 18, 13, static_cast<std::uint32_t>(x)), shade(grassy));
    }
    if (number == 0) return;
    terraceWall(c, ground.under(number, 56), frontHeight - 130 - 146 * number, 70 + number);
}

void frontLayer(Canvas& c, const std::vector<Value>& places) {
    const Terraces ground(places);
    const std::vector<double> stairs[] = {{}, {270, 1230, 2160}, {580, 1530, 1930}};
    for (int number = 2; number >= 0; --number) {
        drawTerrace(c, ground, number);
        for (const double x : stairs[number]) steps(c, x, ground.at(number, x) + 30, ground.at(number - 1, x) - 16, 54);
    }
    for (const double x : {250.0, 930.0, 1330.0, 2010.0, 2330.0}) streetLamp(c, {x, ground.at(0, x) - 6});
    sheet(c, ridge(frontWidth, frontHeight, frontHeight - 36, 7, 260, 3), mix(shade(grassTop), moss, 0.4), 10);
}

// A building as it stands, in the middle of a square.
void addPortrait(Stock& stock, const MovingPicture& building, const std::string& name) {
    constexpr double size = 200;
    const Box box = building.box();
    const double scale = (size - 4) / std::max(box.width, box.height);
    const Point origin{size / 2 - box.center().x * scale, size - 2 - (box.y + box.height) * scale};
    stock.add(name, size, size, [=, &building](Canvas& c) { c.at(origin, scale, [&] { building.draw(c); }); });
}

}  // namespace

void addHub(Stock& stock, const std::string& sources) {
    // The notice of a new feature shows its building: UI_Main_Pve.png for the animation eff_UI_Main_Pve.
    for (const MovingPicture& building : hubBuildings()) {
        if (building.name.starts_with("eff_")) addPortrait(stock, building, building.name.substr(4) + ".png");
    }
    stock.add(
        "hub/sky.jpg", skyWidth, skyHeight,
        [](Canvas& c) {
            sky(c, morning, 430, 3);
            sunOrMoon(c, {1240, 150}, 46, morning);
            Dice dice(5);
            for (int i = 0; i < 10; ++i)
                cloud(c, {dice.between(0, skyWidth), dice.between(60, 330)}, dice.between(130, 300),
                      mix(0xFBE6B8, bone, 0.6).faded(0.85));
            c.grain(0.025);
        },
        2);
    stock.add("hub/mountains.png", mountainsWidth, mountainsHeight, mountainsLayer, 2);
    stock.add(
        "hub/back.png", backWidth, backHeight,
        [](Canvas& c) {
            c.at({0, 60}, 1, [&] { backLayer(c); });
        },
        2);
    const std::vector<Value> places = readColumns(sources + "/places/hub.txt");
    stock.add(
        "hub/front.png", frontWidth, frontHeight, [places](Canvas& c) { frontLayer(c, places); }, 2);
}
