// What stands behind the pages of events that have a place of their own.

#include <algorithm>
#include <cmath>

#include "content/pictures/Pictures.h"
#include "content/pictures/places/RoomParts.h"
#include "content/pictures/places/Settlements.h"

using namespace art;
using namespace scenery;

namespace {

constexpr double width = 676, height = 478;

// A gallery under the mountain: the miner stands under the timbers on the left, and the lode shines on the right.
void mine(Canvas& c) {
    constexpr double ground = 300;
    const Light& light = underground;
    // Painted from back to front: three walls of rock share one foot, and their openings widen
    // from 150 to 232 to 314 while the stone darkens. The large crystals come between the first
    // and the second wall, so the nearer ones frame them.
    c.fill(rect(0, 0, width, height), {0, 0}, 0x2C2450, {0, ground}, 0x54407C);
    c.soft(70, Blend::Over, 0.8, [&] { c.fill(ellipse({452, 214}, 130, 96), 0x58B8D8); });
    caveWall(c, {430, ground}, 150, 204, 0x6A5498, 4);
    landmark(c, "crystals", {470, ground - 8}, 128, {light});
    landmark(c, "crystals", {372, ground - 6}, 62, {light}, 2);
    caveWall(c, {430, ground}, 232, 250, 0x54427E, 5);
    caveWall(c, {430, ground}, 314, 296, 0x3C3060, 6);
    sheet(c, path("M0 300 C120 282 240 294 380 288 C500 284 600 298 676 286 V478 H0 Z"), 0x7A6078, 10);
    sheet(c, path("M0 356 C160 338 360 362 676 344 V478 H0 Z"), 0x5A4662, 10);
    // Sleepers first, then the two rails across them. Both run out at the right edge.
    for (double x = 310; x < width; x += 22) c.fill(roundRect(x, 312, 12, 12, 2), 0x4A3040);
    for (const double y : {313.0, 320.0}) c.fill(rect(300, y, width, 2.4), 0xA8A0BC);
    for (const auto& [x, y, size, seed] :
         {std::tuple{622.0, 304.0, 104.0, 3u}, {556.0, 318.0, 56.0, 4u}, {28.0, 316.0, 78.0, 5u}})
        landmark(c, "crystals", {x, y}, size, {light}, seed);
    landmark(c, "oreCart", {352, 318}, 62, {light});
    // The posts stand centred on 84 and 300, and the beam is laid over them afterwards. The bolts
    // sit at y = 47, the middle of the beam from 34 to 60.
    for (const double x : {84.0, 300.0}) prop(c, rect(x - 12, 22, 24, ground - 4), 0x9A643C, 8);
    prop(c, rect(56, 34, 272, 26), 0xB07846, 8);
    for (const double x : {84.0, 300.0}) c.fill(circle({x, 47}, 4), ink.faded(0.6));
    // The light is laid on before the lantern and its cord, which therefore keep their own
    // colours. The cord starts at the beam's lower edge.
    c.soft(80, Blend::SoftLight, 0.8, [&] { c.fill(ellipse({192, 190}, 130, 140), light.sun); });
    c.fill(rect(190.5, 60, 3, 20), ink);
    lantern(c, {192, 100}, 56);
}

// The hill outside the gates: whatever an event is about stands on the round square, and the news hangs on the right.
void hill(Canvas& c) {
    constexpr double horizon = 214;
    constexpr View view{horizon, height};
    constexpr Point square{125, 346};
    const Light& light = noon;
    sky(c, light, horizon, 61);
    sunOrMoon(c, {40, 100}, 24, light);
    for (const auto& [x, y, size] : {std::tuple{168.0, 124.0, 110.0}, {640.0, 96.0, 120.0}})
        cloud(c, {x, y}, size, bone.faded(0.9));
    mountains(c, horizon + 6, 84, 150, mix(light.haze, light.shadow, 0.45), 62, bone);

    // Begins on the round square and leaves the picture on the right, so no end of the way is
    // seen.
    const Way way = wayThrough({{150, 360}, {236, 424}, {390, 446}, {560, 428}, {720, 440}}, view, 34);
    Relief relief({0, horizon - 20, width, height - horizon + 40}, [&](Point at) {
        if (at.y < horizon + 4 * noise(at.x / 60, 0, 63)) return -1.0;
        // The lower limit of 1.1 stays above the level 0 used for rivers on the crusade road, so
        // the noise cannot make ponds here.
        return std::clamp(3.4 - 1.6 * view.depth(at.y) + 1.7 * noise(at.x / 120, at.y / 60, 64), 1.1, 5.4);
    });
    std::vector<Relief::Pull> pulls;
    for (const Step& step : way) pulls.push_back({step.at, 24, 14, 1.5});
    relief.pull(pulls);
    // Levels the ground under the square and raises a mound at 232, 250 for the houses and the
    // lighthouse. Both have to happen before the sheets are laid.
    relief.pull({{square, 122, 36, 2.5}, {{232, 250}, 60, 18, 4.5}});
    c.fill(rect(0, horizon + 6, width, height), 0x7FAE4C);
    laySheets(c, relief, view, {Floor::Grass, 0x84B84C, 0xBCD880, light, 65});
    lightLand(c, view, {0, horizon, width, height - horizon}, light, 66);
    constexpr Color stone = 0xF2E6C4;
    layRoad(c, way, relief, stone, light);
    laySquares(c, {square}, 114, 28, stone, light);

    // Placed by hand before settle adds trees to the same list.
    std::vector<Standing> things{
        {"house", {196, 244}, 44},   {"house", {222, 240}, 52},     {"lighthouse", {246, 238}, 92},
        {"house", {240, 252}, 46},   {"house", {268, 248}, 50},     {"house", {294, 244}, 46},
        {"lampPost", {12, 372}, 78}, {"lampPost", {244, 372}, 78},  {"stall", {322, 414}, 62},
        {"stall", {396, 410}, 62},   {"flowerTub", {452, 412}, 30}, {"handcart", {506, 410}, 40},
        {"tent", {590, 416}, 82},    {"beehives", {654, 420}, 34},  {"flowerTub", {212, 462}, 34},
        {"bench", {286, 470}, 22}};
    // A tree may not hide the square, stand among the houses or come down to the stalls. A foot at
    // 230, 260 fails, being neither left of 180 nor below 268, while 230, 300 passes this test.
    const auto isFree = [&](Point foot, double tall) {
        return !covers(foot, tall * 0.7, tall, square, {104, 24, 60}) && (foot.x < 180 || foot.y > 268) && foot.y < 398;
    };
    settle(things, {{{"tree", 62}, {"blossomTree", 62}}, {}, {}}, {0, horizon + 26, width, 150}, view, isFree, 67);
    putUp(c, things, view, light);
    layDusk(c, view, {0, 0, width, height}, light);
    // Hung after the dusk has been laid, so the rope and its pennants are not dimmed by it.
    const Rope rope{{-6, 58}, {262, 60}, 21};
    rope.draw(c, walnut, 1.6);
    pennants(c, rope, 18, [](Color color) { return color; });
}

}  // namespace

void addEventGrounds(Stock& stock) {
    stock.add("act_mine.png", width, height, mine);
    stock.add("act_hill.png", width, height, hill);
}
