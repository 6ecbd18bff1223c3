// The maps of the campaign: the land of each chapter with a road through its stages, and the signs that stand there.
// maps.txt says what lies where.

#include <algorithm>
#include <array>
#include <cmath>
#include <cstdlib>
#include <optional>
#include <stdexcept>

#include "content/common/Columns.h"
#include "content/pictures/Objects.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/Settlements.h"

using namespace art;
using namespace scenery;

namespace {

// The picture's own pixels, with y growing downwards. The table of ways has one column for each of
// the stages, so a change of that count needs new points in every row.
constexpr int width = 900, height = 500, stages = 8, signSize = 120;
// The sky ends here and leaves 382 of the 500 pixels to land and water. The pictures behind, the
// shore, the river and the view are all placed from this value.
constexpr double horizon = 118;
// Both the disc in the sky and its glitter in drawSea are placed by this point, so they stay above
// each other when it moves.
constexpr Point sun{171, 44};
// The arrow to the next map lies there.
constexpr Point nextMap{886, height / 2.0};

// Of content/layouts/stage/maps, from the lower left corner.
constexpr Point ways[][stages] = {
    {{90, 120}, {200, 250}, {330, 160}, {430, 300}, {550, 190}, {640, 330}, {740, 230}, {800, 350}},
    {{90, 360}, {190, 230}, {310, 340}, {420, 200}, {540, 310}, {650, 170}, {750, 290}, {810, 150}},
    {{110, 120}, {250, 100}, {390, 140}, {510, 220}, {390, 300}, {530, 350}, {670, 300}, {790, 200}},
    {{100, 260}, {180, 130}, {320, 100}, {440, 190}, {330, 300}, {480, 345}, {630, 290}, {770, 200}},
    {{120, 100}, {270, 140}, {410, 95}, {560, 130}, {700, 100}, {785, 215}, {640, 270}, {480, 330}},
    {{100, 350}, {240, 330}, {360, 250}, {230, 170}, {370, 100}, {520, 130}, {650, 220}, {780, 320}},
};

// One row of maps.txt, as chapterOf reads it. The light is kept by its address because some code
// asks whether it is this or that known light; a copy of a light would fail those comparisons. A
// missing sea or river means that the chapter has none.
struct Chapter {
    int number;
    const Light* light;
    Floor floor;
    Color near, far;
    std::optional<Color> sea, river;
    Color road;
    std::string behind;
    Settlement settlement;
    Thing end;

    // Each layer passes its own small number, so that changing one leaves the noise of the others
    // alone. The factor 31 keeps chapters apart while these numbers stay below 31: layer 5 gives
    // 36 in chapter 1 and 67 in chapter 2.
    std::uint32_t seed(int what) const { return static_cast<std::uint32_t>(number * 31 + what); }
    // Where the land begins.
    double shore() const { return horizon + (sea ? 34 : -2); }
    // y grows downwards here.
    Point stage(int place) const {
        // Chapters count from 1, places from 0 to 7. There are six ways, so chapter 7 takes the
        // first again. Its first point {90, 120} from the lower left becomes {90, 380} here.
        const Point point = ways[(number - 1) % std::size(ways)][place];
        return {point.x, height - point.y};
    }
    // The result keeps the order of the stages. The road runs through the points in this order,
    // and endOf takes the last one for the chapter's goal.
    std::vector<Point> allStages() const {
        std::vector<Point> all;
        for (int place = 0; place < stages; ++place) all.push_back(stage(place));
        return all;
    }
};

constexpr Box frame{0, 0, width, height};
// Shared by everything on the map, so that road, river and buildings shrink towards the same
// horizon.
constexpr View view{horizon, height};

double distance(Point a, Point b) { return std::hypot(a.x - b.x, a.y - b.y); }

// It comes from far away.
double riverWidth(double y) { return 58 * (0.2 + 0.87 * std::pow(std::max(0.0, view.depth(y)), 0.7)); }

// From the hills to the lower edge, as far from all stages as it can.
Way riverAround(const Chapter& chapter) {
    // The seed depends on nothing but the chapter, so signs that move choose another river among
    // the same tries.
    Dice dice(static_cast<std::uint32_t>(chapter.number * 13));
    constexpr double margin = 130;
    Way best;
    double most = -1e9;
    // Two hundred random rivers are tried and the roomiest one is kept. Since the bar starts at
    // -1e9, the first try is accepted even where its water runs over a sign and its room is
    // negative.
    for (int attempt = 0; attempt < 200; ++attempt) {
        // The four draws happen in the order written here. Swapping them, or adding one between,
        // gives every chapter another river.
        const double from = dice.between(margin, width - margin), to = dice.between(margin, width - margin),
                     swing = dice.between(20, 60), wave = dice.between(0, 6);
        Way steps;
        double room = 1e9;
        // The course runs on to 1.2 so that the river's end lies outside the picture: the last y
        // is about 576, while the picture stops at 500. A step is about 7.6 pixels down.
        for (double part = 0; part <= 1.2; part += 0.02) {
            const double y = horizon + (height - horizon) * part, wide = riverWidth(y);
            // A straight line between two random points, bent by a sine. The swing is multiplied
            // by the part, so the river leaves the hills exactly at its start and winds more
            // widely as it comes nearer.
            const Point at{from + (to - from) * part + std::sin(part * 7 + wave) * swing * part, y};
            for (int place = 0; place < stages; ++place)
                room = std::min(room, distance(at, chapter.stage(place)) - wide / 2);
            // The room measured above is that from the water's edge, not from its middle: half the
            // width at this height is taken off.
            steps.push_back({at, wide});
        }
        // The worst place of a try decides about it. On a tie the earlier try stays.
        if (room > most) {
            most = room;
            best = steps;
        }
    }
    return best;
}

// The land with everything that lies on the ground.
struct Land {
    // Only a reference, so the chapter has to outlive its land. The members below are built in the
    // order of their declaration: the road needs the signs to be there already.
    const Chapter& chapter;
    const std::vector<Point> signs;
    Way road, river;
    Relief relief;

    // First the hills as nature made them, then the ground is pulled flat where people walk and
    // down where water runs. Afterwards the relief is only read.
    explicit Land(const Chapter& chapter)
        : chapter(chapter),
          signs(chapter.allStages()),
          road(roadOf(signs)),
          river(chapter.river ? riverAround(chapter) : Way()),
          relief(frame, [&](Point at) { return naturalHeight(chapter, at); }) {
        // The height to pull to comes from the view at that y, so a road or square gets the height
        // that belongs to its distance.
        const auto level = [](Point at, double reachX, double reachY) {
            return Relief::Pull{at, reachX, reachY, view.level(at.y)};
        };
        // The groups are applied one after the other: road, squares, banks. Each works on what the
        // one before has left, and the river comes last, so it also cuts through a road that
        // crosses it.
        std::vector<Relief::Pull> ways, squares, banks;
        for (const Step& step : road) ways.push_back(level(step.at, 21, 14));
        for (const Point sign : signs) squares.push_back(level(sign, 48, 24));
        // Down to 0, the lowest height that land has, across half the river's width to each side.
        // Without a river this list stays empty.
        for (const Step& step : river) banks.push_back({step.at, step.width / 2, step.width / 2, 0});
        for (const std::vector<Relief::Pull>& pulls : {ways, squares, banks}) relief.pull(pulls);
    }

    // Takes a copy because it puts a point of its own in front; the signs themselves must stay the
    // eight stages.
    static Way roadOf(std::vector<Point> points) {
        // The road enters from beyond the left edge, a little lower than the first sign. In
        // chapter 1 that sign stands at {90, 380}, so the road starts at {-20, 404}.
        points.insert(points.begin(), {-20, points.front().y + 24});
        return wayThrough(points, view, 31);
    }

    // Static, as the relief asks for it while the land is still being built.
    static double naturalHeight(const Chapter& chapter, Point at) {
        // Its far edge is torn.
        const double edge = chapter.shore() + 5 * noise(at.x / 70, 0, chapter.seed(1));
        // Below every height of real land, so that what lies beyond the shore can be told from a
        // valley at 0.
        if (at.y < edge) return -1;
        // The middle term lifts the distance and lowers the foreground: it adds 0.6 at depth 0,
        // nothing at 0.4, and takes off 0.9 at depth 1. Then come broad hills and small bumps.
        // Both noises are stretched sideways, as land seen at a slant would be.
        const double hills = 2.7 + 1.5 * (0.4 - view.depth(at.y)) +
                             2.9 * noise(at.x / 150, at.y / 84, chapter.seed(2)) +
                             0.35 * noise(at.x / 56, at.y / 34, chapter.seed(3));
        // The lower bound keeps noise from tearing holes into the land that would look like the
        // sea.
        return std::clamp(hills, 0.0, 5.4);
    }

    // How much of the way something there hides; signs count most.
    double hidden(Point foot, double wide, double tall) const {
        // One covered sign weighs as much as a hundred steps of road, so a place that hides a bit
        // of road wins against one that hides a sign.
        double count = 0;
        for (const Step& step : road) count += covers(foot, wide, tall, step.at, {10, 0, 0});
        for (const Point sign : signs) count += 100 * covers(foot, wide, tall, sign, {52, 70, 0});
        return count;
    }
};

// A gate stands behind the last sign, which then stands in its opening; anything else beside it.
Point endOf(const Land& land) {
    const auto& [name, tall] = land.chapter.end;
    const Point last = land.signs.back();
    // A smaller y is further back, so the sign is in front of the gate. No search is needed, as
    // the gate is meant to be covered there.
    if (name == "gate" || name.ends_with("Gate")) return last - Point{0, 26};
    const double wide = landmarkWidth(name, tall);
    Point best;
    double least = 1e9;
    // Every mix of a shift back and a shift aside is tried, 72 in all. On a tie the first one
    // wins, so the order of both lists is an order of preference: beside the sign before behind
    // it, and right before left.
    for (const double down : {0.0, -12.0, -24.0, -40.0, -70.0, -100.0})
        for (const double aside :
             {92.0, -92.0, 76.0, -76.0, 110.0, -110.0, 130.0, -130.0, 150.0, -150.0, 48.0, -48.0}) {
            // Never closer than 10 to the shore. With a sea the shore is at 152, so feet that
            // would lie above 162 are all set down at 162.
            const Point foot{last.x + aside, std::max(last.y + down, land.chapter.shore() + 10)};
            // It must stay 12 pixels inside the picture and on ground of at least height 1, which
            // rules out water and river beds. In chapter 1 the last sign is at x = 800: 92 to the
            // right gives 892, too near the edge at 900, while 92 to the left gives 708.
            if (foot.x < wide / 2 + 12 || foot.x + wide / 2 + 12 > width || land.relief.at(foot) < 1) continue;
            // A place under the arrow is no candidate at all, however little it hides.
            if (covers(foot, wide, tall, nextMap, {34, 34, 34})) continue;
            const double hidden = land.hidden(foot, wide, tall);
            if (hidden < least) {
                least = hidden;
                best = foot;
            }
        }
    return best;
}

// The end and the lamps go in first. The settlement is then added to this same list, so settle
// already finds them there, along with the clearing around signs and road.
std::vector<Standing> everythingOn(const Land& land) {
    const Chapter& chapter = land.chapter;
    std::vector<Standing> standing{{chapter.end.name, endOf(land), chapter.end.height}};
    // By night lamps show the way.
    if (Air{*chapter.light}.hasLamps())
        for (std::size_t i = 8; i < land.road.size(); i += 16)
            standing.push_back({"lampPost", land.road[i].at - Point{0, land.road[i].width * 0.62}, 40});
    // The settlement starts 18 below the shore, at 134 without a sea and at 170 with one, clear of
    // the torn edge that swings around the shore.
    const double shore = chapter.shore() + 18;
    settle(standing, chapter.settlement, {0, shore, width, height - shore}, view,
           Clearing{land.relief, land.signs, {52, 80, 40}, land.road, {26, 28, 14}}, chapter.seed(5));
    return standing;
}

// A wall with towers and battlements.
Shape ramparts(double top) {
    // One shape for the whole wall, so that it gets a single outline. Merlons are 15 wide and
    // stand 30 apart, which makes the gaps as wide as the teeth.
    constexpr double span = 180, merlon = 15;
    // It sticks out on both sides, so that its ends are never seen. The merlons begin 9 above its
    // top and reach 3 into it, which joins them without a seam.
    Shape wall = rect(-20, top, width + 40, horizon + 40 - top);
    for (double x = 0; x < width; x += 2 * merlon) wall.add(rect(x, top - 9, merlon, 12));
    // Five towers, at 70, 250, 430, 610 and 790. Their teeth run from -4 to 50 and so hang over
    // the 46 wide tower by 4 on each side.
    for (double x = 70; x < width; x += span) {
        wall.add(rect(x, top - 34, 46, 60));
        for (const double tooth : {-4.0, 16.0, 36.0}) wall.add(rect(x + tooth, top - 46, 14, 16));
    }
    return wall;
}

// Books as high as houses. Some lean on their neighbours.
void books(Canvas& c, double foot, double height, Color cover, Color gilt, std::uint32_t seed) {
    constexpr Color bindings[] = {0x9A4A5A, 0x4A62A0, 0x5A7A6A, 0xA87A4A};
    Dice dice(seed);
    // A strip in the plain colour behind the feet, so that no sky shows through the gaps between
    // the books.
    c.fill(rect(0, foot - 20, width, 60), cover);
    for (double x = -10; x < width + 20;) {
        const double w = height * dice.between(0.16, 0.42), h = height * dice.between(0.6, 1);
        const bool leans = dice.chance(0.14);
        // Cover and gilt lines pass through the same turn about the book's lower left corner, so
        // the lines stay on a leaning book.
        const auto stand = [&](const Shape& shape) { return leans ? shape.turned(-12, {x, foot}) : shape; };
        sheet(c, stand(roundRect(x, foot - h, w, h + 6, 3)),
              mix(cover, bindings[static_cast<int>(dice.between(0, 4))], 0.3), 4);
        c.fill(stand(rect(x, foot - h * 0.88, w, 2.4)
                         .add(rect(x, foot - h * 0.82, w, 1.2))
                         .add(rect(x, foot - h * 0.5, w, 2.4))),
               mix(cover, gilt, 0.34));
        // A leaning book moves its top aside by about sin 12°, a fifth of its height, and the next
        // one starts that much later. Upright ones stand 1.5 apart.
        x += w + (leans ? h * 0.2 : 1.5);
    }
}

// One side of a stage's curtain, tied back in folds.
void drapery(Canvas& c, bool isRight, Color cloth) {
    // Only the left side is described; the right one is its mirror image about the middle of the
    // picture.
    const auto side = [&](const Shape& shape) { return isRight ? shape.mirrored(width / 2.0) : shape; };
    constexpr double knot = 64, foot = horizon + 30;
    // The reach is the width at the top. It shrinks to the tied width at the knot and opens again
    // below: a reach of 156 gives about 55 at the knot and 81 at the foot.
    const auto fold = [&](double reach) {
        const double tied = 8 + reach * 0.3, hangs = 12 + reach * 0.44;
        return side(Shape()
                        .moveTo({-20, -20})
                        .lineTo({reach, -20})
                        .curveTo({reach, knot * 0.6}, {tied + reach * 0.2, knot * 0.7}, {tied, knot})
                        .curveTo({tied + 4, knot + 14}, {hangs, knot + 20}, {hangs, foot})
                        .lineTo({-20, foot})
                        .close());
    };
    constexpr double whole = 156;
    // The golden piece lies lowest and is 5 wider than the first fold, so a golden border remains.
    // The six folds then get narrower, from 151 down to about 25, each on top of the one before.
    sheet(c, fold(whole), gold, 8);
    for (int i = 0; i < 6; ++i)
        sheet(c, fold((whole - 5) * (1 - i / 6.0)), i % 2 ? cloth : mix(cloth, shade(cloth), 0.45), 5);
    // It begins at -10 and ends at 8 + 0.3 * 156, exactly where the widest piece is tied. Whoever
    // changes the formula in fold has to change this width too.
    prop(c, side(roundRect(-10, knot - 5, 18 + whole * 0.3, 10, 5)), gold, 4);
}

void curtains(Canvas& c, Color cloth) {
    for (const bool isRight : {false, true}) drapery(c, isRight, cloth);
    constexpr double swag = 75;
    // Twelve swags of 75 fill the 900 pixels. Each ellipse is centred on the upper edge, so just
    // its lower half hangs into view, and a half width of 40.5 makes neighbours overlap.
    for (int i = 0; i < width / swag; ++i) {
        const Shape hem = ellipse({(i + 0.5) * swag, 0}, swag * 0.54, 25);
        sheet(c, hem, gold, 5);
        // Moved up by 4, the cloth leaves a golden hem at the bottom.
        c.fill(hem.moved(0, -4), {0, 0}, mix(cloth, shade(cloth), 0.6), {0, 22}, cloth);
    }
}

// Against the sky, as blue as distance makes it.
void drawBehind(Canvas& c, const Chapter& chapter, std::uint32_t seed) {
    // The far layer gets less shadow in its haze than the near one and is drawn first. Most scenes
    // below use the pair this way, with different seeds so that the two outlines don't repeat.
    const Light& light = *chapter.light;
    const Color far = mix(light.haze, light.shadow, 0.3), near = mix(light.haze, light.shadow, 0.55);
    if (chapter.behind == "peaks") {
        mountains(c, horizon + 8, 104, 210, far, seed + 1, mix(bone, light.haze, 0.3));
        mountains(c, horizon + 12, 58, 120, near, seed + 2);
    } else if (chapter.behind == "town") {
        sheet(c, skyline(-20, width + 20, horizon - 8, 46, seed + 1).add(rect(-20, horizon - 14, width + 40, 40)), far,
              4);
        sheet(c, skyline(-30, width + 20, horizon + 6, 30, seed + 2).add(rect(-20, horizon + 4, width + 40, 30)), near,
              4);
    } else if (chapter.behind == "ramparts") {
        sheet(c, skyline(-20, width + 20, horizon - 24, 72, seed + 1), far, 4);
        sheet(c, ramparts(horizon - 30), near, 6);
    } else if (chapter.behind == "books") {
        books(c, horizon - 8, 104, far, light.lamp, seed + 1);
        books(c, horizon + 6, 52, near, light.lamp, seed + 2);
    } else if (chapter.behind == "curtains") {
        sheet(c, ridge(width, height, horizon - 30, 16, 190, seed + 1), far, 4);
        sheet(c, ridge(width, height, horizon - 8, 10, 120, seed + 2), near, 4);
        curtains(c, mix(0xB83848, light.haze, 0.16));
    } else if (chapter.behind == "forest") {
        mountains(c, horizon + 8, 80, 260, far, seed + 1);
        Dice dice(seed);
        for (double x = -10; x < width + 20; x += dice.between(9, 20))
            c.fill(pine({x, horizon + 8}, dice.between(26, 52)), mix(near, chapter.near, dice.between(0.1, 0.4)));
    } else if (chapter.behind == "hills") {
        sheet(c, ridge(width, height, horizon - 34, 18, 210, seed + 1), far, 4);
        sheet(c, ridge(width, height, horizon - 12, 12, 160, seed + 2), near, 4);
    } else if (!chapter.behind.empty()) {
        // An unknown name is noticed only when the map is drawn, since chapterOf takes the text as
        // it is. An empty one leaves the sky bare.
        throw std::runtime_error("maps.txt: nothing lies behind as " + chapter.behind);
    }
}

void drawSea(Canvas& c, const Chapter& chapter) {
    const Light& light = *chapter.light;
    Dice dice(chapter.seed(9));
    // The sun lies on the water.
    for (int i = 0; i < 40; ++i) {
        // The part goes from the horizon to the front. Strips grow from 4 to 16 in half width and
        // lie between y = 114 and 150, just short of the shore at 152.
        const double part = dice.between(0, 1), half = 4 + 12 * part;
        c.fill(ellipse({sun.x + dice.between(-44, 44), horizon - 4 + 36 * part}, half, 0.9 + part * 0.5),
               mix(bone, light.lamp, 0.4).faded(0.8));
    }
    // The boat further down is nearer and therefore bigger: 26 high at y = 126, 38 high at y =
    // 138.
    for (const auto& [x, y, size] : {std::tuple{0.36, 8.0, 26.0}, {0.57, 20.0, 38.0}})
        landmark(c, "boat", {width * x, horizon + y}, size, {light, 0.25}, static_cast<std::uint32_t>(size));
}

// Painted from back to front: sky, distance, water or bare ground, land, road, squares, things,
// dusk. Each layer covers the one before, so the order of these calls is the picture.
void drawMap(Canvas& c, const Chapter& chapter) {
    const Light& light = *chapter.light;
    const Land land(chapter);
    sky(c, light, horizon, chapter.seed(0));
    // Below the ground there is no sun. The addresses are compared, which works because lightNamed
    // hands out the known lights themselves.
    if (&light != &underground) sunOrMoon(c, sun, 22, light);
    drawBehind(c, chapter, chapter.seed(4));

    // With a sea the water starts 6 above the horizon, so no gap can open between it and the sky.
    // Inland the ground starts 8 below.
    const double shore = chapter.sea ? horizon - 6 : horizon + 8;
    const Box ground{0, shore, width, height - shore};
    // There is one water for the whole map. Where a chapter has both, the sea's colour is taken
    // for the river as well.
    const std::optional<Color> water = chapter.sea ? chapter.sea : chapter.river;
    // The water is laid under the whole ground, and the sheets of land come on top of it. Without
    // water a dark floor takes its place.
    if (water)
        layWater(c, view, ground, *water, light);
    else
        c.fill(rect(0, chapter.shore() + 12, width, height), mix(shade(chapter.near), light.dusk, 0.45));
    if (water) drawWaves(c, view, ground, mix(bone, *water, 0.25), chapter.seed(6));
    if (chapter.sea) drawSea(c, chapter);
    laySheets(c, land.relief, view, {chapter.floor, chapter.near, chapter.far, light, chapter.seed(8)});
    lightLand(c, view, ground, light, chapter.seed(10));
    layRoad(c, land.road, land.relief, chapter.road, light);
    laySquares(c, land.signs, 47, 18, chapter.road, light);
    // Built once and used twice, for the pools of light below and for the things themselves, so
    // that each pool lies at the foot of its lamp.
    const std::vector<Standing> standing = everythingOn(land);
    // Before the things are put up, so the light falls on the ground and not across the posts.
    c.soft(16, Blend::Over, 0.36, [&] {
        for (const Standing& thing : standing)
            if (thing.name == "lampPost") c.fill(ellipse(thing.foot, 50, 24), light.lamp);
    });
    putUp(c, standing, view, light);
    layDusk(c, view, ground, light);
    // After the dusk, which would otherwise dim this light too. It keeps the signs readable at
    // night.
    if (light.isNight)
        c.soft(26, Blend::SoftLight, 0.7, [&] {
            for (const Point sign : land.signs) c.fill(ellipse(sign, 64, 30), light.lamp);
        });
}

const Light& lightNamed(const std::string& name) {
    // Pointers to the known lights, not copies, because their addresses are compared later. The
    // names are matched letter by letter, and an unknown one stops the reading.
    const std::pair<const char*, const Light*> lights[] = {{"morning", &morning}, {"noon", &noon},
                                                           {"evening", &evening}, {"nightfall", &nightfall},
                                                           {"storm", &storm},     {"underground", &underground}};
    for (const auto& [known, light] : lights)
        if (name == known) return *light;
    throw std::runtime_error("maps.txt: there is no light " + name);
}

Floor floorNamed(const std::string& name) {
    // These names begin with a capital, unlike those of the lights: "grass" is refused, "Grass" is
    // found.
    const std::pair<const char*, Floor> floors[] = {
        {"Earth", Floor::Earth},     {"Grass", Floor::Grass},   {"Sand", Floor::Sand},      {"Snow", Floor::Snow},
        {"Cobbles", Floor::Cobbles}, {"Planks", Floor::Planks}, {"Carpets", Floor::Carpets}};
    for (const auto& [known, floor] : floors)
        if (name == known) return floor;
    throw std::runtime_error("maps.txt: there is no floor " + name);
}

// "tree=46 pine=60"
std::vector<Thing> thingsIn(const Value& cell) {
    // The order of the words is kept. "tree=46 pine=60" gives a tree of height 46 and then a pine
    // of height 60.
    std::vector<Thing> things;
    for (const std::string& word : wordsOf(cell.text())) {
        // Split at the first equals sign. The text behind it is read by atof, which gives 0 where
        // no number stands.
        const std::size_t equals = word.find('=');
        if (equals == std::string::npos) throw std::runtime_error("maps.txt: thing=height expected instead of " + word);
        things.push_back({word.substr(0, equals), std::atof(word.c_str() + equals + 1)});
    }
    return things;
}

// An absent value is no mistake here: for sea and river it means that there is none, for the road
// that its colour is derived.
std::optional<Color> colorIn(const Value& row, const char* column) {
    return row.has(column) ? std::optional(colorNamed(row[column].text())) : std::nullopt;
}

// The moon alone would leave them grey, and the evening sun turns them golden.
Color leavesIn(const Light& light) {
    // Darkness is asked first, so the golden wash is for an evening that doesn't count as dark. In
    // every other light the wash has strength 0.
    if (Air{light}.isDark()) return Color(0x2FB090).faded(0.26);
    return Color(0xE08A4A).faded(&light == &evening ? 0.26 : 0);
}

Chapter chapterOf(const Value& row) {
    // Read ahead of the rest because two fields need each of them: far also gives the default
    // colour of the road, and the light also the wash of the leaves.
    const Color far = colorNamed(row["far"].text());
    const Light& light = lightNamed(row["light"].text());
    // The fields have to stay in the order of their declaration, as the language demands for named
    // ones. The end takes the first thing of its cell, and an empty cell makes at(0) throw.
    return {.number = row["chapter"].whole(),
            .light = &light,
            .floor = floorNamed(row["floor"].text()),
            .near = colorNamed(row["near"].text()),
            .far = far,
            .sea = colorIn(row, "sea"),
            .river = colorIn(row, "river"),
            .road = colorIn(row, "road").value_or(mix(far, bone, 0.72)),
            .behind = row["behind"].text(),
            .settlement = {.grows = thingsIn(row["grows"]),
                           .built = thingsIn(row["built"]),
                           .scattered = thingsIn(row["scattered"]),
                           .wash = leavesIn(light),
                           // The road and the end of it are seen first.
                           .hamlets = 4,
                           .clearings = 0.08},
            .end = thingsIn(row["end"]).at(0)};
}

// The table on which the maps lie, with what one takes along. Wide screens show its sides, high ones its other edges.
constexpr int tableWidth = 683, tableHeight = 384;

void table(Canvas& c) {
    // Fifteen boards are begun, as 14 of them reach only to 378; the picture's edge cuts the last.
    constexpr double board = 27;
    Dice dice(7);
    for (double y = 0; y < tableHeight; y += board) {
        const Color tone = mix(0x6E4232, 0x84563C, dice.between(0, 1));
        c.fill(rect(0, y, tableWidth, board), tone);
        for (int line = 0; line < 4; ++line) {
            // All points of a grain line keep 3 away from the board's edges. Such a curve never
            // leaves the hull of its points, so it can't run into the next board.
            const auto at = [&](double part) { return Point{tableWidth * part, y + dice.between(3, board - 3)}; };
            c.stroke(Shape().moveTo(at(0)).curveTo(at(0.3), at(0.7), at(1)), shade(tone).faded(0.4), 0.8);
        }
        c.fill(rect(0, y + board - 1.2, tableWidth, 1.2), ink.faded(0.55));
    }
    struct Sheet {
        Point middle;
        double turn;
    };
    // Two sheets to the left and two to the right, each turned a little about its own middle.
    for (const auto& [middle, turn] : {Sheet{{84, 90}, -9}, {{596, 300}, 7}, {{610, 76}, 12}, {{92, 318}, 6}}) {
        const Shape paper = rect(middle.x - 52, middle.y - 38, 104, 76).turned(turn, middle);
        c.soft(7, Blend::Multiply, 0.6, [&] { c.fill(paper.moved(3, 5), indoors.dusk); });
        c.fill(paper, 0xD9BE92);
        c.inside(paper, [&] {
            // The writing isn't turned with the paper, only clipped to it. Lines end anywhere
            // between 10 and 44 right of the middle, like handwriting.
            for (double y = -30; y < 34; y += 8)
                c.stroke(Shape().moveTo(middle + Point{-44, y}).lineTo(middle + Point{dice.between(10, 44), y}),
                         Color(0x9A7450).faded(0.5), 0.9);
        });
    }
    struct Lying {
        const char* what;
        Box box;
    };
    // Between them the arrows lead to the next map.
    const Lying things[] = {{"lantern", {49, 108, 36, 36}},
                            {"telescope", {49, 250, 36, 36}},
                            {"openBook", {598, 108, 36, 36}},
                            {"mug", {598, 252, 36, 36}}};
    // All shadows come before all things, so none falls onto a neighbour. They are moved right and
    // down, as those of the papers are.
    c.soft(6, Blend::Multiply, 0.7, [&] {
        for (const auto& [what, box] : things)
            c.fill(ellipse(box.center() + Point{5, box.height * 0.36}, box.width * 0.5, 8), indoors.dusk);
    });
    for (const auto& [what, box] : things) c.in(box, [&] { drawObject(c, what); });
    // The map's own shadow, and the lamp above it.
    c.soft(16, Blend::Multiply, 0.7, [&] { c.fill(rect(112, 66, 468, 272), indoors.dusk); });
    c.soft(60, Blend::SoftLight, 0.5, [&] { c.fill(ellipse({240, 150}, 260, 150), indoors.sun); });
    // Mirrored about its own axis the ellipse keeps its form, but its outline runs the other way
    // round. That makes it a hole in the rectangle, so the dusk darkens the edges and spares the
    // middle.
    c.soft(50, Blend::Multiply, 0.5, [&] {
        c.fill(rect(-60, -60, tableWidth + 120, tableHeight + 120)
                   .add(ellipse({tableWidth / 2.0, tableHeight / 2.0}, 350, 210).mirrored(tableWidth / 2.0)),
               indoors.dusk);
    });
}

// Cut from two sheets, with a curl in each; 124 by 66.
void drawFogBank(Canvas& c, double line) {
    constexpr Color edge = 0x9A86BE, low = 0xD3C6E8, high = 0xFBF8FF;
    // A bank is a flat base with circles on it, joined into one shape so that they share one
    // outline.
    const auto puffs = [](std::initializer_list<std::tuple<double, double, double>> circles, const Shape& base) {
        Shape bank = base;
        for (const auto& [x, y, radius] : circles) bank.add(circle({x, y}, radius));
        return bank;
    };
    const Shape behind =
        puffs({{21, 44, 11}, {40, 50, 12}, {62, 51, 12}, {84, 50, 12}, {104, 43, 11}}, rect(20, 34, 86, 14));
    // Its highest circle reaches up to y = 3, and the lowest one behind reaches down to 63. With
    // an outline of 3 the bank fills the 66 pixels exactly; a wider line would be cut off.
    const Shape front =
        puffs({{24, 36, 13}, {43, 25, 17}, {68, 22, 19}, {91, 30, 14}, {105, 37, 9}}, rect(22, 30, 84, 16));
    // Twice the line, as the fill covers the inner half. Both outlines come before both fills, so
    // the sheet behind also hides the front one's outline where they overlap, and just the outer
    // contour stays.
    c.stroke(behind, edge, 2 * line);
    c.stroke(front, edge, 2 * line);
    c.fill(behind, low);
    c.fill(front, {0, 8}, high, {0, 50}, mix(high, low, 0.45));
    for (const char* curl : {"M74 40 C70 27 87 22 92 31 C94 38 84 43 81 36", "M33 38 C33 31 39 27 46 29"})
        c.stroke(path(curl), mix(low, edge, 0.35), 1.7);
}

}  // namespace

// Draws nothing itself; it hands the stock a name, a size and a function for each picture.
void addMaps(Stock& stock, const std::string& sources) {
    for (const Value& row : readColumns(sources + "/places/maps.txt")) {
        const Chapter chapter = chapterOf(row);
        const std::string number = std::to_string(chapter.number);
        // The chapter is captured by value, since the variable ends with this turn of the loop.
        // The same holds for the object and the colour of a sign.
        stock.add("map" + number + ".png", width, height, [chapter](Canvas& c) { drawMap(c, chapter); });
        // Signs are numbered from 1 in the order of the row, so the first of chapter 2 becomes
        // stage-2-1.png.
        int stage = 0;
        for (const std::string& object : wordsOf(row["signs"].text()))
            stock.add("key_stages/stage-" + number + "-" + std::to_string(++stage) + ".png", signSize, signSize,
                      [object, land = chapter.far](Canvas& c) { drawStageSign(c, signSize, object, land); });
    }
    // Before stages that have not been reached, and over a whole new land.
    stock.add("stage_fog.png", 124, 66, [](Canvas& c) { drawFogBank(c, 3); });
    // The same bank at 2.2 times its size: 124 by 66 becomes 272.8 by 145.2, rounded up. The line
    // is given thinner because it is scaled too, to about 3.5.
    stock.add("map_cloud.png", 273, 146, [](Canvas& c) { c.at({0, 0}, 2.2, [&] { drawFogBank(c, 1.6); }); });
    // Shown at 2.5 times its size.
    stock.add("bg.jpg", 547, 308, [](Canvas& c) { c.at({0, 0}, 547.0 / tableWidth, [&] { table(c); }); });
}
