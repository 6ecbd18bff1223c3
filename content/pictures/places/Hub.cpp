// The hill town in four layers, which the player drags sideways at different speeds. The buildings with a
// purpose are not in these pictures: they move, and stand where hub.txt says.

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>

#include "content/common/Columns.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/Landmarks.h"
#include "content/pictures/places/MovingPicture.h"
#include "content/pictures/places/Scenery.h"
#include "content/pictures/places/Street.h"

using namespace art;
using namespace scenery;

namespace {

// The front layer travels 1291 points, the back layer half and the sky a third of that.
constexpr int frontWidth = 2460, frontHeight = 640, backWidth = 1800, backHeight = 620, skyWidth = 1800,
              skyHeight = 768, mountainsWidth = 1366, mountainsHeight = 420;
constexpr Color grassTop = 0x8DB455, stone = 0xC2A98C, paving = 0xEBD3A8, haze = 0xC4DCE6;

// Neighbours have clothes, hats and tempers of their own.
House neighbour(Dice& dice, double distance) {
    constexpr Color walls[] = {0xF7E6C4, 0xF0C98A, 0xEDB49C, 0xFBF3E0, 0xC9DAD2, 0xE6C2B4},
                    roofs[] = {0xC9583C, 0xA8485A, 0x3F8F8C, 0xC08040, 0x6F6A9C, 0xD0704A};
    const auto any = [&](const Color(&colors)[6]) { return colors[static_cast<int>(dice.between(0, 5.99))]; };
    return {mix(any(walls), haze, distance), mix(any(roofs), haze, distance), mix(0x4A5A78, haze, distance)};
}

Color foliage(Dice& dice, double distance) {
    constexpr Color leaves[] = {0x6FA043, 0x5F9148, 0x93B04A, 0xE79AA8};
    return mix(leaves[static_cast<int>(dice.between(0, 3.99))], haze, distance);
}

// Houses and trees shoulder to shoulder on a line.
void row(Canvas& c, double from, double to, double size, double distance, double treesPart, std::uint32_t seed,
         const std::function<double(double x)>& ground) {
    Dice dice(seed);
    for (double x = from; x < to;) {
        const Point foot{x, ground(x)};
        const auto own = seed + static_cast<std::uint32_t>(x);
        if (dice.chance(treesPart)) {
            tree(c, foot, size * dice.between(0.8, 1.2), foliage(dice, distance), own);
            x += size * dice.between(0.3, 0.5);
        } else {
            house(c, foot, size * dice.between(0.72, 1), size * dice.between(1, 1.4), neighbour(dice, distance), own);
            x += size * dice.between(0.6, 0.86);
        }
    }
}

void skyLayer(Canvas& c) {
    sky(c, morning, 290, 3);
    sunOrMoon(c, {1206, 140}, 46, morning);
    struct Cloud {
        double x, y, width;
    };
    // Only high screens show the last six.
    constexpr Cloud clouds[] = {{90, 150, 240},  {330, 90, 170},   {560, 130, 250},  {760, 80, 130},  {950, 110, 210},
                                {1400, 90, 170}, {1560, 150, 250}, {1740, 80, 150},  {200, 232, 150}, {450, 212, 190},
                                {690, 240, 130}, {1020, 222, 170}, {1360, 226, 190}, {1660, 236, 160}};
    for (const Cloud& one : clouds) cloud(c, {one.x, one.y}, one.width, bone.faded(0.86));
    c.grain(0.025);
}

void mountainsLayer(Canvas& c) {
    mountains(c, mountainsHeight - 130, 250, 340, 0x9FC4DC, 5, bone);
    sheet(c, ridge(mountainsWidth, mountainsHeight, mountainsHeight - 150, 30, 320, 8), 0xA8D0C4, 8);
}

void lighthouse(Canvas& c, Point foot) {
    c.glow(foot - Point{0, 146}, 150, 0xFFE9A8);
    const Shape shaft = polygon(
        {{foot.x - 27, foot.y}, {foot.x - 15, foot.y - 130}, {foot.x + 15, foot.y - 130}, {foot.x + 27, foot.y}}, 1);
    prop(c, shaft, 0xFBEFDC, 6);
    c.inside(shaft, [&] {
        for (const double y : {30.0, 70.0, 110.0}) prop(c, rect(foot.x - 40, foot.y - y, 80, 20), 0xDB6A4C, 0);
        c.fill(rect(foot.x + 5, foot.y - 140, 40, 150), shade(0xDB8468).faded(0.22));
    });
    c.fill(rect(foot.x - 12, foot.y - 158, 24, 28), 0xFFF3C0);
    for (const double x : {-12.0, -1.0, 10.0}) c.fill(rect(foot.x + x, foot.y - 158, 2, 28), 0x8A6A62);
    prop(c, path("M-20 0 C-16 -18 -6 -24 0 -30 C6 -24 16 -18 20 0 Z").moved(foot.x, foot.y - 157), 0xDB6A4C, 2);
    c.fill(rect(foot.x - 22, foot.y - 133, 44, 6), 0x8A6A62);
}

// Pennants on a rope that sags.
void bunting(Canvas& c, Point from, Point to, double sag) {
    const auto at = [&](double part) { return from + (to - from) * part + Point{0, 4 * sag * part * (1 - part)}; };
    Shape rope;
    rope.moveTo(from);
    for (double part = 0.05; part <= 1.01; part += 0.05) rope.lineTo(at(part));
    c.stroke(rope, leather.faded(0.6), 1.2);
    constexpr Color cloths[] = {0xDB6A4C, 0xF0C660, 0x5FA8A4, 0xFBF3E0};
    const int count = static_cast<int>(std::hypot(to.x - from.x, to.y - from.y) / 13);
    for (int i = 1; i < count; ++i) {
        const Point top = at(static_cast<double>(i) / count);
        c.fill(polygon({top - Point{4.5, 0}, top + Point{4.5, 0}, top + Point{0, 11}}), cloths[i % 4]);
    }
}

// The upper town, pale with distance, climbs to the lamp.
void backLayer(Canvas& c) {
    constexpr Point lamp{1244, 252};
    constexpr Air air{morning, 0.3};
    sheet(
        c,
        path(
            "M-500 600 V370 C-340 350 -180 330 -20 300 C160 260 300 200 410 194 C540 188 640 236 760 286 C920 340 1100 "
            "340 1400 370 V600 Z")
            .moved(lamp.x - 410, 0),
        mix(0x86B06C, haze, 0.5), 10);
    landmark(c, "clockTower", {lamp.x - 390, 290}, 160, air);
    landmark(c, "windmill", {lamp.x + 330, 292}, 130, air);
    lighthouse(c, lamp);
    struct Row {
        double reach, foot, size, distance;
    };
    for (const Row& one : {Row{260, 240, 44, 0.46}, {440, 284, 56, 0.4}, {760, 344, 70, 0.34}, {1300, 410, 84, 0.28}}) {
        row(c, std::max(0.0, lamp.x - one.reach), lamp.x + one.reach, one.size, one.distance, 0.3,
            static_cast<std::uint32_t>(one.foot), [=](double x) {
                const double part = (x - lamp.x) / one.reach;
                return one.foot + 40 * part * part;
            });
    }
    for (const double side : {-1.0, 1.0}) bunting(c, lamp + Point{side * 21, -130}, lamp + Point{side * 170, -50}, 14);
    sheet(c, ridge(backWidth, backHeight, 440, 16, 300, 4), mix(0x86B06C, haze, 0.32), 10);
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

// Signs hang on it, below the feet of their buildings.
constexpr double wallTop = 9, wallFoot = 54;

void ivy(Canvas& c, Point from, double length, Dice& dice) {
    constexpr Color leaves = 0x6A9A48;
    for (double y = 0; y < length; y += 3) {
        const double reach = 17 * std::pow(1 - y / length, 0.7) + 2;
        for (int i = 0; i < 3; ++i) {
            const Point at = from + Point{dice.between(-reach, reach), y};
            c.fill(ellipse(at, dice.between(3, 4.6), dice.between(2.4, 3.4)),
                   mix(dice.chance(0.5) ? light(leaves) : shade(leaves), leaves, dice.between(0.2, 0.9)));
        }
    }
}

void terraceWall(Canvas& c, const Terraces& ground, int number) {
    const Shape wall = ground.under(number, wallTop);
    c.fill(ground.under(number, wallTop - 5), light(paving));
    sheet(c, wall, stone, 6);
    Dice dice(70 + number);
    c.inside(wall, [&] {
        for (int layer = 0; layer < 9; ++layer) {
            for (double x = -20 + dice.between(0, 20); x < frontWidth;) {
                const double w = dice.between(20, 44), y = ground.at(number, x) + wallTop + 7 + layer * 12;
                const Color tone = mix(dice.chance(0.5) ? light(stone) : shade(stone), stone, dice.between(0.3, 0.8));
                c.fill(roundRect(x, y, w - 3, 9.5, 3), tone);
                x += w;
            }
        }
    });
    for (double x = dice.between(0, 90); x < frontWidth; x += dice.between(70, 210))
        ivy(c, {x, ground.at(number, x) + wallTop}, dice.between(16, 40), dice);
}

void pavement(Canvas& c, const Terraces& ground, int number, const std::vector<Value>& places) {
    c.fill(ground.under(number, -15), mix(paving, haze, 0.06 * number));
    Dice dice(90 + number);
    for (double x = 0; x < frontWidth; x += dice.between(16, 34)) {
        const double y = ground.at(number, x) - 15 + 7 * dice.between(0, 2.9);
        c.fill(roundRect(x, y, dice.between(14, 28), 5, 2), shade(paving).faded(0.3));
    }
    for (const Value& place : places) {
        if (place["terrace"].whole() != number) continue;
        const double x = place["x"].number();
        groundShade(c, {x, ground.at(number, x)}, place["shade"].number());
    }
}

// Where no building stands.
struct Sight {
    const char* name;
    int terrace;
    double x, height;
};
constexpr Sight sights[] = {
    {"windmill", 1, 130, 170}, {"tent", 2, 2280, 92},      {"clockTower", 1, 2350, 190},
    {"pavilion", 0, 440, 76},  {"flowerTub", 0, 1838, 34}, {"bench", 0, 1876, 34},
    {"fountain", 0, 1945, 76}, {"handcart", 0, 2230, 46},  {"pavilion", 0, 2330, 108},
};

void drawTerrace(Canvas& c, const Terraces& ground, int number, const std::vector<Value>& places) {
    const double distance = 0.2 + 0.08 * number;
    const Color grassy = mix(grassTop, haze, 0.12 * number);
    const auto above = [&](double by) { return [&, by](double x) { return ground.at(number, x) - by; }; };
    row(c, -20, frontWidth, 62, distance + 0.12, 0.5, 40 + number, above(34));
    row(c, -50, frontWidth, 74, distance, 0.5, 50 + number, above(16));
    // Morning mist in the streets, so that what stands before them comes forward.
    for (double height = 100; height > 24; height -= 6)
        c.fill(ground.under(number, -height), mix(haze, bone, 0.5).faded(0.07));
    sheet(c, ground.under(number, -24), grassy, 8);
    Dice dice(60 + number);
    for (double x = 0; x < frontWidth; x += dice.between(18, 70))
        c.fill(grass({x, ground.at(number, x) - 14}, 18, 13, static_cast<std::uint32_t>(x)), shade(grassy));
    pavement(c, ground, number, places);
    for (const auto& [name, terrace, x, height] : sights) {
        if (terrace != number) continue;
        const Point foot{x, ground.at(number, x) - 6};
        c.fill(ellipse(foot + Point{height * 0.06, 0}, height * 0.45, 5), night.faded(0.24));
        landmark(c, name, foot, height, {morning, distance * 0.7}, static_cast<std::uint32_t>(x));
    }
    terraceWall(c, ground, number);
}

void frontLayer(Canvas& c, const std::vector<Value>& places) {
    const Terraces ground(places);
    const std::vector<double> stairs[] = {{}, {270, 1230, 2160}, {580, 1530, 1930}};
    for (int number = 2; number >= 0; --number) {
        drawTerrace(c, ground, number, places);
        for (const double x : stairs[number]) steps(c, x, ground.at(number, x) + 4, ground.at(number - 1, x) - 16, 54);
    }
    c.at({0, frontHeight}, 1, [&] { drawStreet(c, frontWidth, ground.under(0, wallFoot).moved(0, -frontHeight)); });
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
    // The notice of a new feature shows its building: UI_Main_Pvp.png for the animation eff_UI_Main_Pvp. Elite stages
    // lie behind the campaign's gate, but their notice has the name of the hero trial, whose own has that of the gate.
    const std::map<std::string, std::string> exchanged{{"UI_Main_Pve", "UI_Main_Exercise"},
                                                       {"UI_Main_Exercise", "UI_Main_Pve"}};
    for (const MovingPicture& building : hubBuildings()) {
        if (!building.name.starts_with("eff_")) continue;
        const std::string name = building.name.substr(4);
        addPortrait(stock, building, (exchanged.contains(name) ? exchanged.at(name) : name) + ".png");
    }
    stock.add("hub/sky.jpg", skyWidth, skyHeight, skyLayer);
    stock.add("hub/mountains.png", mountainsWidth, mountainsHeight, mountainsLayer);
    stock.add("hub/back.png", backWidth, backHeight, [](Canvas& c) { c.at({0, 60}, 1, [&] { backLayer(c); }); });
    const std::vector<Value> places = readColumns(sources + "/places/hub.txt");
    stock.add("hub/front.png", frontWidth, frontHeight, [places](Canvas& c) { frontLayer(c, places); });
}
