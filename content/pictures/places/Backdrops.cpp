/*
 * Paints the scenery behind a battlefield and finds it by name. backdropNamed looks up an entry
 * that joins one painter with two lists of landmarks and their sizes. A painter works from back to
 * front, since later shapes cover earlier ones: a far layer or a wall first, then nearer ridges,
 * water or rows of landmarks set by standInRow. Heights are measured from the shared horizon, with
 * y growing downwards, and chance comes from the field's seed plus small offsets that keep the
 * layers apart.
 */
#include "content/pictures/places/Backdrops.h"

#include <cmath>
#include <map>
#include <stdexcept>
#include <string>

using namespace art;

namespace scenery {

namespace {

// Filled by position in the painters below, so the order of the fields matters. A step above 1
// usually leaves gaps between things.
struct Row {
    // Must not be empty. Repeating a name raises its odds: three houses and a poplar give a house
    // three times in four.
    std::vector<std::string_view> landmarks;
    double foot, low, high;
    // 1 is the horizon.
    double distance;
    // Between two, as a part of their width.
    double step = 0.75;
    // Between the wings, and a little behind them.
    double from = 330, to = 1110;
};

// Things side by side, of many sizes; each covers a part of the one before.
void standInRow(Canvas& c, const Field& f, const Row& row, std::uint32_t salt) {
    // The salt gives rows of the same field different sequences; with seed 7, salts 1 and 2 start
    // from 218 and 219.
    Dice dice(f.seed * 31 + salt);
    // x is the left edge of the next thing, so the last one may reach past row.to.
    for (double x = row.from; x < row.to;) {
        // Dropping the fraction turns the number into an index: with four names, 2.7 picks the
        // third. This counts on between staying below its upper end.
        const std::string_view name =
            row.landmarks[static_cast<std::size_t>(dice.between(0, double(row.landmarks.size())))];
        const double height = dice.between(row.low, row.high), wide = landmarkWidth(name, height);
        landmark(c, name, {x + wide / 2, row.foot + dice.between(-3, 2)}, height, {f.light, row.distance},
                 f.seed + static_cast<std::uint32_t>(x + salt));
        // A width of 100 and a step of 0.75 move x by 60 to 90, so neighbours overlap. Above a
        // step of about 0.83 gaps can appear. The width must be above zero, or the loop would not
        // end.
        x += wide * row.step * dice.between(0.8, 1.2);
    }
}

// Mountains first, then a nearer ridge over their feet. Painters pass their own colour for the
// ridge to suit the season or place.
void hills(Canvas& c, const Field& f, Color near = 0x6F9A70) {
    mountains(c, horizon - 46, 130, 300, f.at(0.74, 0x6A8AA8), f.seed);
    sheet(c, ridge(c.width(), c.height(), horizon - 66, 22, 330, f.seed + 1), f.at(0.62, near), 8);
}

// ---- Outside

void town(Canvas& c, const Field& f) {
    // Runs past both edges of the canvas, so no end of the skyline shows.
    sheet(c, skyline(-40, c.width() + 60, horizon - 22, 128, f.seed + 3), f.at(0.72, 0x8A7A98), 6);
    standInRow(c, f, {{"house", "house", "house", "poplar"}, horizon - 18, 74, 104, 0.56}, 1);
    // Nearer houses stand lower and are smaller, so the row behind shows over them: its tops lie
    // about 92 to 122 above the horizon, these about 60 to 90.
    standInRow(c, f, {{"house", "house", "tree"}, horizon + 2, 62, 92, 0.42}, 2);
}

void gardens(Canvas& c, const Field& f) {
    hills(c, f, 0x7FAA6A);
    sheet(c, ridge(c.width(), c.height(), horizon - 40, 10, 420, f.seed + 2), f.at(0.5, 0x8FB860), 6);
    // A step of 1.1 moves on by 0.88 to 1.32 widths, which lets the ridge show between the trees.
    standInRow(c, f, {{"poplar", "tree", "tree", "bush"}, horizon - 18, 50, 92, 0.5, 1.1}, 1);
    standInRow(c, f, {{"clippedHedge"}, horizon + 4, 38, 46, 0.34, 0.9}, 2);
}

void quarry(Canvas& c, const Field& f) {
    mountains(c, horizon - 30, 190, 330, f.at(0.68, 0xA88078), f.seed);
    // The rear cliffs are the taller ones, so they rise above the front row.
    standInRow(c, f, {{"cliff"}, horizon - 6, 90, 134, 0.56, 0.8}, 1);
    standInRow(c, f, {{"cliff"}, horizon + 6, 40, 76, 0.42, 0.9}, 2);
}

void harbour(Canvas& c, const Field& f) {
    // The water starts 76 above the horizon and is painted after the far ridge, so it cuts off the
    // ridge's foot.
    const double shore = horizon - 76, width = c.width();
    sheet(c, ridge(width, c.height(), shore - 14, 12, 460, f.seed + 1), f.at(0.72, 0x6F9AA8), 6);
    c.fill(rect(0, shore, width, 100), {0, shore}, f.at(0.42, 0x7CC4D0), {0, horizon}, f.at(0.16, 0x3F93AC));
    Dice dice(f.seed);
    for (int i = 0; i < 46; ++i) {
        // part runs from 0 at the far shore to 1 near the quay and sets both place and size: a
        // dash is 6 to 20 long far away and 18 to 60 close by. Even dashes are brighter and keep
        // to a path under the sun that widens from 45 to 135 on either side; odd ones lie
        // anywhere.
        const double part = dice.between(0, 1), y = shore + 6 + 66 * part;
        // The sun glitters on the water below it.
        const double x = i % 2 ? dice.between(0, width) : sun.x + dice.between(-90, 90) * (0.5 + part);
        c.fill(roundRect(x, y, dice.between(12, 40) * (0.5 + part), 2.2, 1.1), bone.faded(i % 2 ? 0.35 : 0.7));
    }
    standInRow(c, f, {{"boat"}, horizon - 34, 60, 96, 0.34, 1.1, 520, 780}, 1);
    // A rope on posts closes the quay.
    const double posts = 148;
    // Each rope is drawn before the post at its left end, and the next turn sets a post over its
    // right end, so the posts hide both ends. With control points 14 lower, the rope hangs 10.5
    // lower in the middle. The last span runs to the canvas edge or past it.
    for (double x = 60; x < width; x += posts) {
        c.stroke(
            Shape()
                .moveTo({x, horizon - 20})
                .curveTo({x + posts * 0.3, horizon - 6}, {x + posts * 0.7, horizon - 6}, {x + posts, horizon - 20}),
            f.at(0.06, 0xE0BE88), 3);
        prop(c, rect(x - 6, horizon - 27, 12, 34), f.at(0.06, wood), 2);
        prop(c, roundRect(x - 8, horizon - 31, 16, 7, 2), f.at(0.06, light(wood)), 1);
    }
}

void wall(Canvas& c, const Field& f) {
    hills(c, f);
    // Reaches 30 further on each side than the row of ramparts, which keeps the default from and
    // to.
    sheet(c, skyline(300, 1140, horizon - 20, 96, f.seed + 3), f.at(0.64, 0x8A7A98), 6);
    standInRow(c, f, {{"rampart", "rampart", "turretTower"}, horizon + 2, 74, 92, 0.46, 0.92}, 2);
}

void teaRoad(Canvas& c, const Field& f) {
    hills(c, f, 0xA89070);
    // At a step of 0.7 things move on by at most 0.84 of a width, so the trees always overlap.
    standInRow(c, f, {{"autumnTree", "autumnTree", "pine"}, horizon - 16, 84, 112, 0.58, 0.7}, 1);
    standInRow(c, f, {{"autumnTree", "bush", "autumnTree"}, horizon + 2, 46, 84, 0.42, 0.7}, 2);
}

void marsh(Canvas& c, const Field& f) {
    hills(c, f);
    // The willows come before the water, which starts at about the height of their feet and covers
    // what lies below it. In the other order they would stand on top of it.
    standInRow(c, f, {{"willow"}, horizon - 50, 96, 130, 0.6, 0.8}, 1);
    const double shore = horizon - 52;
    c.fill(rect(0, shore, c.width(), 70), {0, shore}, f.at(0.5, 0x8AB8C8), {0, horizon}, f.at(0.2, 0x6FA4BC));
    Dice dice(f.seed);
    for (int i = 0; i < 26; ++i)
        c.fill(roundRect(sun.x + dice.between(-110, 110), shore + dice.between(4, 46), dice.between(14, 44), 2.2, 1.1),
               bone.faded(0.6));
}

void embers(Canvas& c, const Field& f) {
    // The glow comes first, so both mountain ranges stand in front of it.
    c.soft(40, Blend::Screen, 0.6, [&] { c.glow({c.width() / 2.0 + 150, horizon}, 560, ember); });
    mountains(c, horizon - 20, 150, 230, f.at(0.6, 0x7A5462), f.seed + 1);
    // Another seed than the range behind, or both would get their outline from the same numbers.
    mountains(c, horizon - 4, 70, 170, f.at(0.42, 0x7A4E58), f.seed + 2);
    // A step of 1.3 moves on by at least 1.04 widths, so the ruins stand apart.
    standInRow(c, f, {{"column", "boulder", "column"}, horizon + 4, 40, 84, 0.36, 1.3}, 2);
}

void lampHill(Canvas& c, const Field& f) {
    mountains(c, horizon - 50, 110, 300, f.at(0.72, 0x5A6AA0), f.seed);
    // The skyline comes between the mountains and the houses, in painting order and in distance.
    sheet(c, skyline(300, 1140, horizon - 12, 92, f.seed + 3), f.at(0.6, 0x6A6A98), 6);
    standInRow(c, f, {{"house", "house", "pine"}, horizon + 3, 54, 84, 0.42, 0.8}, 2);
}

void snowland(Canvas& c, const Field& f) {
    mountains(c, horizon - 30, 190, 330, f.at(0.56, 0x8AA4C8), f.seed, f.at(0.2, bone));
    sheet(c, ridge(c.width(), c.height(), horizon - 44, 16, 380, f.seed + 1), f.at(0.4, 0xC6D6EE), 6);
    standInRow(c, f, {{"snowyPine"}, horizon - 10, 60, 100, 0.56, 0.9}, 1);
}

// Shared by the painter and its entry in the table, so the stands and whatever reads the entry use
// the same bend.
constexpr double ringBend = 46;

void ring(Canvas& c, const Field& f) {
    hills(c, f);
    // Distances from stands are scaled by 0.75, so its 1 is coloured as 0.75 is elsewhere.
    stands(
        c, c.width(), horizon, ringBend, [&](double distance, Color color) { return f.at(distance * 0.75, color); },
        f.seed);
}

// ---- Indoors

void library(Canvas& c, const Field& f) {
    const double width = c.width();
    // Ends 10 below the horizon, so no gap opens where the ground begins.
    c.fill(rect(0, 0, width, horizon + 10), {0, 0}, 0x8A6470, {0, horizon}, 0xC09A88);
    // Tall windows let the evening in.
    for (double x = 460; x < 1060; x += 140) {
        // The shape is drawn around x = 0 and then moved, which puts its foot at y = 360. Windows
        // are 80 wide and 140 apart, five in all, from 460 to 1020.
        const Shape opening = path("M-40 300 V-60 C-40 -118 40 -118 40 -60 V300 Z").moved(x, 60);
        // Stroked before it is filled: the filling covers the inner half of the line and leaves a
        // frame 6 wide.
        c.stroke(opening, 0x7A5660, 12);
        c.fill(opening, {x, 0}, 0x8AA4C8, {x, 330}, 0xFBE0B4);
        c.fill(rect(x - 2.5, -60, 5, 430).add(rect(x - 40, 100, 80, 5)).add(rect(x - 40, 200, 80, 5)), 0x8A6468);
    }
    standInRow(c, f, {{"bookcase"}, horizon + 2, 96, 150, 0.36, 0.94}, 2);
}

void stage(Canvas& c, const Field& f) {
    const double width = c.width();
    // A painted cloth: evening over paper hills.
    c.fill(rect(0, 0, width, horizon + 10), {0, 0}, 0x6A78B4, {0, horizon}, 0xF6C8A0);
    c.glow(sun, 300, Color(0xFFE8B0).faded(0.7));
    for (const auto& [x, y, size] : {std::tuple{640.0, 150.0, 150.0}, {990.0, 190.0, 170.0}}) {
        // Two strings for each cloud, a quarter of its size to either side: 602.5 and 677.5 for
        // the first. They are drawn before the cloud, which covers their lower ends.
        for (const double side : {-0.25, 0.25}) c.fill(rect(x + side * size, 0, 1.4, y), bone.faded(0.6));
        cloud(c, {x, y}, size, 0xFBE8DA);
    }
    // One colour for each turn of the loop below; change the two together.
    constexpr Color waves[] = {0xA89AC0, 0x8FA8B0, 0x86B08A};
    for (int row = 0; row < 3; ++row) {
        sheet(c, ridge(width, horizon + 20, horizon - 96 + 34 * row, 14, 210 - 30 * row, f.seed + row),
              mix(waves[row], f.light.haze, 0.14), 10);
    }
}

void cave(Canvas& c, const Field& f) {
    const double width = c.width();
    c.fill(rect(0, 0, width, horizon + 10), {0, 0}, 0x6E5468, {0, horizon}, 0xB48E88);
    Dice dice(f.seed);
    // The first layer hangs about 50 lower than the second, so a strip of it stays visible below.
    // One Dice serves both layers, which gives them different edges.
    for (int layer = 0; layer < 2; ++layer) {
        std::vector<Point> roof{{-40, -60}, {-40, 150}};
        for (double x = 0; x < width + 60; x += dice.between(60, 120)) {
            // Lifts the roof around x = 800 and lowers it towards the sides: at x = 100 side is 1,
            // which adds the full 150.
            const double side = std::abs(x - 800) / 700;
            roof.push_back({x, 60 - 50 * layer + 150 * side * side + dice.between(-26, 26)});
        }
        // Closes the outline above the canvas and beyond its right edge. The points before it all
        // lie further left, so the edge never doubles back.
        roof.push_back({width + 60.0, -60});
        sheet(c, polygon(roof, 14), mix(0x9C7A80, 0x6E5468, 0.3 + 0.5 * layer), 12);
    }
    for (int row = 0; row < 2; ++row)
        sheet(c, ridge(width, c.height(), horizon - 46 + 22 * row, 12, 190, f.seed + row), mix(0xA8868C, 0xB89488, row),
              8);
}

// Each entry holds the painter, two lists of landmarks with their sizes, a flag set for the three
// indoor painters, and a bend. A list that isn't empty ends with its largest landmark. The ring
// has no landmarks and spells out false only to reach the bend behind it.
const std::map<std::string_view, Backdrop> backdrops = {
    {"houses",
     {town,
      {{"house", 146}, {"house", 226}, {"house", 196}, {"house", 320}, {"house", 430}},
      {{"house", 180}, {"house", 264}, {"house", 330}, {"house", 430}}}},
    {"hedges",
     {gardens,
      {{"clippedHedge", 84},
       {"tree", 180},
       {"clippedHedge", 124},
       {"poplar", 250},
       {"tree", 290},
       {"clippedHedge", 190},
       {"tree", 420}},
      {{"tree", 170}, {"clippedHedge", 110}, {"poplar", 236}, {"clippedHedge", 160}, {"tree", 340}, {"tree", 430}}}},
    {"terraces",
     {quarry,
      {{"cliff", 110}, {"cliff", 176}, {"cliff", 140}, {"cliff", 260}, {"cliff", 390}},
      {{"cliff", 130}, {"cliff", 216}, {"cliff", 180}, {"cliff", 360}}}},
    {"harbour", {harbour, {{"house", 128}, {"house", 200}, {"house", 168}, {"house", 280}, {"house", 400}}, {}}},
    {"ramparts",
     {wall,
      {{"rampart", 96},
       {"turretTower", 220},
       {"rampart", 140},
       {"turretTower", 330},
       {"rampart", 230},
       {"turretTower", 440}},
      {{"turretTower", 190}, {"rampart", 124}, {"turretTower", 300}, {"rampart", 190}, {"turretTower", 430}}}},
    {"autumn",
     {teaRoad,
      {{"autumnTree", 136}, {"autumnTree", 210}, {"bush", 70}, {"autumnTree", 290}, {"autumnTree", 410}},
      {{"autumnTree", 160}, {"autumnTree", 240}, {"bush", 80}, {"autumnTree", 330}, {"autumnTree", 420}}}},
    {"marsh",
     {marsh,
      {{"willow", 170}, {"willow", 270}, {"willow", 230}, {"willow", 390}, {"willow", 500}},
      {{"willow", 210}, {"willow", 300}, {"willow", 470}}}},
    {"shelves",
     {library,
      {{"bookcase", 180}, {"bookcase", 250}, {"bookcase", 220}, {"bookcase", 340}, {"bookcase", 430}},
      {{"bookcase", 210}, {"bookcase", 280}, {"bookcase", 350}, {"bookcase", 440}},
      true}},
    {"curtains",
     {stage,
      {{"curtain", 130}, {"curtain", 170}, {"curtain", 220}, {"curtain", 300}, {"curtain", 400}},
      {{"curtain", 150}, {"curtain", 200}, {"curtain", 280}, {"curtain", 380}},
      true}},
    {"ruins",
     {embers,
      {{"column", 140}, {"column", 220}, {"boulder", 90}, {"column", 290}, {"boulder", 130}, {"column", 400}},
      {{"column", 180}, {"boulder", 84}, {"column", 270}, {"boulder", 130}, {"column", 400}}}},
    {"pines",
     {lampHill,
      {{"pine", 130}, {"pine", 190}, {"pine", 160}, {"pine", 250}, {"pine", 220}, {"pine", 330}, {"pine", 420}},
      {{"pine", 150}, {"pine", 220}, {"pine", 190}, {"pine", 300}, {"pine", 420}}}},
    {"snowyPines",
     {snowland,
      {{"snowyPine", 130},
       {"snowyPine", 190},
       {"snowyPine", 160},
       {"snowyPine", 250},
       {"snowyPine", 220},
       {"snowyPine", 330},
       {"snowyPine", 420}},
      {{"snowyPine", 150}, {"snowyPine", 220}, {"snowyPine", 190}, {"snowyPine", 300}, {"snowyPine", 420}}}},
    {"cavern",
     {cave,
      {{"rockPillar", 150}, {"crystals", 70}, {"rockPillar", 230}, {"crystals", 110}, {"rockPillar", 360}},
      {{"rockPillar", 170}, {"crystals", 90}, {"rockPillar", 270}, {"rockPillar", 380}},
      true}},
    {"ring", {ring, {}, {}, false, ringBend}},
};

}  // namespace

// The names are matched exactly, and an unknown one throws instead of falling back to some other
// scenery. The reference points into a constant table that lives as long as the program, so
// callers may keep it.
const Backdrop& backdropNamed(std::string_view name) {
    const auto found = backdrops.find(name);
    if (found == backdrops.end()) throw std::runtime_error("no battlefield has wings called " + std::string(name));
    return found->second;
}

}  // namespace scenery
