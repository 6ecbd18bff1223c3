// The hill town in four layers, which the player drags sideways at different speeds. The buildings with a
// purpose are not in these pictures: they move, and stand where hub.txt says.

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>

#include "content/pictures/Pictures.h"
#include "content/pictures/places/Hillside.h"
#include "content/pictures/places/Landmarks.h"
#include "content/pictures/places/MovingPicture.h"

using namespace art;
using namespace scenery;

namespace {

// The front layer travels 1291 points, the back layer half and the sky a third of that. None is higher than what is
// seen.
constexpr int backWidth = 1800, backHeight = 320, skyWidth = 1800, skyHeight = 768, mountainsWidth = 1366,
              mountainsHeight = 420;

void skyLayer(Canvas& c) {
    sky(c, clearMorning, 290, 3);
    // From the lamp, which the back layer shows in front of it.
    c.glow({1262, 130}, 420, 0xFFE6C4);
    struct Cloud {
        double x, y, width;
    };
    // Only high screens show the last six.
    constexpr Cloud clouds[] = {{90, 150, 240},  {330, 90, 170},   {590, 130, 270},  {800, 80, 130},  {1010, 170, 250},
                                {1420, 90, 170}, {1580, 150, 270}, {1740, 80, 150},  {200, 232, 150}, {450, 212, 190},
                                {720, 240, 130}, {1120, 232, 170}, {1360, 226, 190}, {1660, 236, 160}};
    for (const Cloud& one : clouds) cloud(c, {one.x, one.y}, one.width, bone.faded(0.8));
    c.grain(0.02);
}

// One that is remembered, and pale ones beside it.
void mountainsLayer(Canvas& c) {
    constexpr Color rock = 0x93B2D0, snow = 0xE4EEF8;
    constexpr double foot = mountainsHeight - 130;
    Dice dice(5);
    struct Peak {
        double x, height;
    };
    for (const Peak& peak : {Peak{40, 110}, {700, 128}, {960, 96}, {1130, 146}, {1330, 118}})
        mountain(c, {peak.x, foot}, peak.height, 1.7, 1.6, mix(rock, clearMorning.haze, 0.6), mix(snow, rock, 0.1),
                 dice);
    mountain(c, {330, foot}, 216, 300 / 216.0, 280 / 216.0, rock, snow, dice);
    c.soft(60, Blend::Over, 0.9,
           [&] { c.fill(rect(-100, foot - 50, mountainsWidth + 200, 400), mix(clearMorning.haze, bone, 0.45)); });
}

// Two to four houses that lean on each other, and a tree that ends their row.
double neighbours(Canvas& c, double x, const std::function<double(double x)>& ground, double size, double distance,
                  Dice& dice) {
    constexpr double heights[] = {0.92, 0.7, 1.12, 0.64, 0.84};
    const Air air{clearMorning, distance};
    const auto put = [&](const char* thing, double height) {
        const double half = landmarkWidth(thing, height) * 0.46;
        landmark(c, thing, {x + half, ground(x + half)}, height, air, static_cast<std::uint32_t>(x) + 9);
        x += 2 * half;
    };
    const int count = static_cast<int>(dice.between(2, 4.99)), first = static_cast<int>(dice.between(0, 5));
    for (int i = 0; i < count; ++i) put("house", size * heights[(first + i) % 5]);
    put(dice.chance(0.4) ? "poplar" : dice.chance(0.5) ? "blossomTree" : "tree", size * dice.between(0.7, 1));
    return x;
}

// The upper town, pale with distance, around the lamp.
void backLayer(Canvas& c) {
    constexpr Point lamp{1244, 206};
    // The front layer hides what lies below.
    const auto hill = [&](double x) { return 208 - 14 * std::exp(-std::pow((x - lamp.x) / 300, 2)); };
    Shape ground;
    ground.moveTo({-20, backHeight + 20.0});
    for (double x = -20; x <= backWidth + 20; x += 20) ground.lineTo({x, hill(x) - 12});
    sheet(c, ground.lineTo({backWidth + 20.0, backHeight + 20.0}).close(), mix(0x8EBB5C, clearMorning.haze, 0.46), 6);
    landmark(c, "lighthouse", lamp, 150, {clearMorning, 0.1});
    for (const double side : {-1.0, 1.0}) {
        const Rope rope{lamp + Point{side * 17, -118}, lamp + Point{side * 180, -40}, 16};
        rope.draw(c, leather.faded(0.6), 1.2);
        pennants(c, rope, 10, [](Color color) { return mix(color, clearMorning.haze, 0.2); });
    }
    struct Row {
        double below, size, distance, gap;
    };
    Dice dice(31);
    for (const Row& row : {Row{-8, 46, 0.54, 14}, {6, 64, 0.42, 120}})
        for (double x = dice.between(-60, 0); x < backWidth; x += row.gap * dice.between(0.6, 1.6))
            x = neighbours(
                c, x, [&](double at) { return hill(at) + row.below; }, row.size, row.distance, dice);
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
    stock.add("hub/front.png", hillside::width, hillside::height,
              [folder = sources + "/places"](Canvas& c) { hillside::draw(c, folder); });
}
