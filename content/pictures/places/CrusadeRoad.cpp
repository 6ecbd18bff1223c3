// The land of the crusade: one wide picture in six pieces, from the orchards before the town to the burning mountain,
// and the fog that lies over whatever has not been reached.
//
// The road runs through the stages where content/layouts/crusade/CrusadeBgLayer.ccbi has them.

#include <algorithm>
#include <cmath>
#include <functional>
#include <iterator>
#include <numbers>
#include <vector>

#include "content/pictures/Pictures.h"
#include "content/pictures/places/Settlements.h"

using namespace art;
using namespace scenery;

namespace {

// Six pieces of 480 make a picture 2880 wide. Everything below is placed in coordinates of this
// whole picture, whichever piece is being drawn, and addCrusadeRoad shifts the canvas to the
// piece.
constexpr int piece = 480, pieces = 6, width = piece * pieces, height = 768;
constexpr double horizon = 214;
constexpr View view{horizon, height};
constexpr double firstStage = 90, stageStep = 188;
// From the lower edge of the layout, which is 64 points above that of the picture.
constexpr double heights[] = {240, 330, 220, 320, 400, 290, 210, 310, 400, 290, 210, 330, 400, 290, 250};
// Fifteen heights make fifteen stages, three for each entry of the countries. riverAfter, drawFog
// and the borders count on that three, so heights and countries have to grow together.
constexpr int stages = std::size(heights);
// A stage's sign and its chest stand on one square.
constexpr double squareWidth = 98, squareHeight = 31;

// Turns a height measured upwards into a y that grows downwards. Stage 0 lies at x = 90 and y =
// 768 - 64 - 240 = 464, and its square, 36 further right and down, at 126, 500.
Point stageAt(int number) { return {firstStage + stageStep * number, height - 64 - heights[number]}; }
Point squareAt(int number) { return stageAt(number) + Point{36, 36}; }
std::vector<Point> allSquares() {
    std::vector<Point> all;
    for (int number = 0; number < stages; ++number) all.push_back(squareAt(number));
    return all;
}

const Light fiery{{0x3A2248, 0x8A3A48, 0xE8703C}, 0x9A5A58, 0xFFC070, 0x8A4A58, 0x4A1E3A, 0xFFB070, true};

struct Country {
    // Kept as a reference, and landOf tells nightfall by its address, so an equal copy of a light
    // would not be recognised there.
    const Light& light;
    Floor floor;
    Color near, far, hills, water;
    Settlement settlement;
    // Against the sky.
    Standing landmark;
    // What shows through the fog.
    std::vector<Thing> afar;
};
// Three stages each, and one day from the first to the last.
constexpr double firstBorder = firstStage + 2.5 * stageStep + 36, countryWidth = 3 * stageStep;
// In the order of the road from left to right. The index also selects the border, the rivers and
// the seed of a country.
const Country countries[] = {
    {morning,
     Floor::Grass,
     0x84B84C,
     0xBCD880,
     0x9CC0B4,
     0x4A9CD0,
     {{{"tree", 74}, {"blossomTree", 74}},
      {{"house", 88}},
      {{"haystack", 46}, {"well", 52}, {"beehives", 40}},
      {0, 0},
      5},
     {"windmill", {236, 238}, 176},
     {{"house", 88}}},
    {noon,
     Floor::Sand,
     0xDDAC62,
     0xF2D89A,
     0xD8B8A0,
     0x3FA4C8,
     {{{"cliff", 104}}, {{"tent", 78}}, {{"pots", 36}, {"crates", 44}, {"kiln", 80}}, {0, 0}, 4},
     {"pavilion", {930, 232}, 120},
     {{"tent", 84}, {"pavilion", 96}, {"tent", 66}}},
    {evening,
     Floor::Grass,
     0x4E8452,
     0x9CB070,
     0x8A7AA0,
     0x5A6CC0,
     {{{"pine", 96}, {"willow", 84}}, {{"stiltHut", 74}}, {{"mushrooms", 30}, {"well", 52}}},
     {"stiltHut", {1500, 232}, 130},
     {{"pine", 96}, {"stiltHut", 74}, {"pine", 84}}},
    {nightfall,
     Floor::Cobbles,
     0x5A5A98,
     0x9090C4,
     0x4E4C8C,
     0x3442A0,
     {{{"pine", 96}},
      {{"column", 90}, {"statue", 84}, {"grave", 46}},
      {{"lampPost", 76}, {"graveyard", 40}},
      {0x2FB090, 0.2},
      5},
     {"clockTower", {2090, 236}, 170},
     {{"column", 90}, {"pine", 96}, {"column", 76}, {"pine", 84}, {"clockTower", 110}}},
    {fiery,
     Floor::Earth,
     0x8A4440,
     0xC07458,
     0x6A3A54,
     0xF58A34,
     {{{"boulder", 62}}, {{"tower", 104}}, {{"catapult", 62}, {"camp", 60}}, {0x4A2A50, 0.45}, 3},
     {"volcano", {2640, 219}, 176},
     {{"tower", 104}, {"boulder", 70}}},
};
constexpr int count = std::size(countries);

// Borders lie midway between two squares: the third is at x = 502, the fourth at 690, the border
// at 596, and the next ones follow every 564. Country -1 and the last one get borders 220 outside
// the picture, so that the outer lands run past its edges.
double borderAfter(int country) {
    return country < 0 ? -220 : country == count - 1 ? width + 220 : firstBorder + countryWidth * country;
}

// The water between two countries, from the hills to the near edge. It winds through between two squares.
std::vector<Point> riverAfter(int country) {
    // The clamp keeps both last and last + 1 valid for the outer borders: country -1 takes stages
    // 0 and 1, the last country 13 and 14.
    const int last = std::clamp(3 * country + 2, 0, stages - 2);
    const double before = squareAt(last).y, behind = squareAt(last + 1).y, middle = (before + behind) / 2;
    std::vector<Point> river;
    for (double y = horizon - 10; y <= height + 40; y += 8) {
        // One full sine wave within 110 above and below the middle, straight beyond. After the
        // first country the squares are at y = 520 and 420, so the middle is 470. At y = 525 the
        // river swings almost 58 to the right, away from the left square, and at 415 as far to the
        // left, away from the right one.
        const double turn = std::clamp((y - middle) / 110, -1.0, 1.0) * std::numbers::pi;
        river.push_back({borderAfter(country) + (behind < before ? 58 : -58) * std::sin(turn), y});
    }
    return river;
}

// A colour of the countries, each running into the next.
template <class ColorOf>
Color along(double x, ColorOf colorOf) {
    // A country has its pure colour in its middle and half of its neighbour's at the border: x =
    // 314 gives 0, x = 596 gives 0.5. Beyond the middle of the first and last country the colour
    // stays the same.
    const double place = std::clamp((x - firstBorder) / countryWidth + 0.5, 0.0, count - 1.0);
    // At place 4 this stays at 3, so that here + 1 is still a country and the mix runs fully to
    // it.
    const int here = std::min(static_cast<int>(place), count - 2);
    return mix(colorOf(countries[here]), colorOf(countries[here + 1]), place - here);
}

void fillAlong(Canvas& c, const Shape& shape, const std::function<Color(double x)>& colorAt) {
    constexpr double strip = 40;
    c.inside(shape, [&] {
        // Each strip ends in the colour with which the next begins, so no steps show, and the one
        // extra unit of width covers the seam. Strips start at 0 for every piece, which makes the
        // colours agree at the cuts. Nothing left of 0 or right of the picture is painted, even if
        // the shape reaches there.
        for (double x = 0; x < width; x += strip)
            c.fill(rect(x, 0, strip + 1, height), {x, 0}, colorAt(x), {x + strip, 0}, colorAt(x + strip));
    });
}

Color skyAlong(double x, int band) {
    return along(x, [band](const Country& country) { return country.light.sky[band]; });
}

// One country with everything on it.
struct Land {
    const Country& country;
    Shape border;
    Relief relief;
    std::vector<Standing> standing;
};

Way wholeRoad() {
    std::vector<Point> points = allSquares();
    // The road enters from outside the left edge, passes all the squares and then climbs to the
    // foot of the volcano at 2640, 219.
    points.insert(points.begin(), {-80, points.front().y + 20});
    for (const Point up : {Point{2836, 424}, {2790, 340}, {2700, 296}, {2650, 226}}) points.push_back(up);
    return wayThrough(points, view, 46);
}

// Builds the ground first and settles it afterwards, since the clearing judges places by the
// finished relief. The road is handed in because all the lands share it.
Land landOf(int number, const Way& road) {
    const Country& country = countries[number];
    std::vector<Point> left = riverAfter(number - 1), right = riverAfter(number);
    std::vector<Relief::Pull> ways, rivers, squares;
    for (const Step& step : road) ways.push_back({step.at, 30, 20, view.level(step.at.y)});
    for (const std::vector<Point>* river : {&left, &right})
        for (const Point drop : *river) {
            // The river widens towards the viewer. Its points begin 10 above the horizon, and the
            // maximum keeps the half width from falling below 11 there.
            const double half = 11 + 20 * std::max(0.0, view.depth(drop.y));
            rivers.push_back({drop, half, half, 0});
        }
    for (const Point square : allSquares())
        squares.push_back({square, squareWidth + 4, squareHeight + 8, view.level(square.y)});

    const double from = borderAfter(number - 1) - 30, to = borderAfter(number) + 30;
    // The noise is read at places of the whole picture and with the same seeds for each land, so
    // the hills run on across a border. The sky side of the wavy horizon gets -1, below all
    // ground.
    Relief relief({from, horizon - 20, to - from, height - horizon + 40}, [&](Point at) {
        if (at.y < horizon + 6 * noise(at.x / 80, 0, 71)) return -1.0;
        const double hills = 2.9 + 1.5 * (0.4 - view.depth(at.y)) + 2.9 * noise(at.x / 190, at.y / 104, 72) +
                             0.35 * noise(at.x / 66, at.y / 40, 73);
        // No ponds where water turns into fire.
        return std::clamp(hills, &country.light == &nightfall ? 1.4 : 0.0, 5.4);
    });
    relief.pull(ways);
    relief.pull(squares);
    relief.pull(rivers);

    const Clearing clearing{relief, allSquares(), {squareWidth, 110, 34}, road, {18, 20, 2}};
    // The landmark goes in first, so that settle receives a list in which it already stands.
    std::vector<Standing> standing{country.landmark};
    // Takes the 30 of overlap off again: things are settled from border to border, for the first
    // country from -220 to 596.
    const Box area{from + 30, horizon + 16, to - from - 60, height - horizon - 10};
    settle(standing, country.settlement, area, view, clearing, static_cast<std::uint32_t>(number + 31));

    // The outline goes down the left river and back up the right one. Without the reversal it
    // would cross itself.
    std::reverse(right.begin(), right.end());
    left.insert(left.end(), right.begin(), right.end());
    return {country, polygon(left), std::move(relief), std::move(standing)};
}

void drawSky(Canvas& c) {
    for (int band = 0; band < 3; ++band) {
        const double top = horizon * (band == 0 ? -1 : band == 1 ? 0.36 : 0.68);
        // The first band fills the whole sky. The other two are ridges laid over it from about y =
        // 77 and y = 146 down, so their order matters.
        const Shape edge = band ? ridge(width, horizon + 60, top, 11, 380, static_cast<std::uint32_t>(band))
                                : rect(0, 0, width, horizon);
        fillAlong(c, edge, [&](double x) { return skyAlong(x, band); });
    }
    sunOrMoon(c, {108, 112}, 34, morning);
    for (const auto& [x, y, size] : {std::tuple{560.0, 70.0, 190.0}, {760.0, 108.0, 130.0}, {1190.0, 64.0, 200.0}})
        cloud(c, {x, y}, size, bone.faded(0.85));
    stars(c, {1780, 4, 720, horizon - 64}, 70, 5);
    sunOrMoon(c, {1850, 74}, 30, nightfall);
    c.glow({2640, 60}, 300, Color(0xFF8A3C).faded(0.5));
    // The larger the part, the more a hill takes on the lowest colour of the sky. The farther
    // ridge gets 0.45 and the nearer one 0.1, which sets them apart in depth.
    const auto hillsAt = [](double part) {
        return [part](double x) {
            return mix(along(x, [](const Country& country) { return country.hills; }), skyAlong(x, 2), part);
        };
    };
    fillAlong(c, ridge(width, horizon + 60, horizon - 56, 30, 300, 5), hillsAt(0.45));
    fillAlong(c, ridge(width, horizon + 60, horizon - 22, 16, 220, 6), hillsAt(0.1));
}

// What can be seen between these two places.
void drawRoad(Canvas& c, double from, double to) {
    // Made once for all pieces.
    static const Way road = wholeRoad();
    // Uses the road above, which therefore has to be initialised first.
    static const std::vector<Land> lands = [] {
        std::vector<Land> all;
        for (int number = 0; number < count; ++number) all.push_back(landOf(number, road));
        return all;
    }();
    drawSky(c);
    const Box visible{from, horizon + 4, to - from, height - horizon - 4};
    // Half a country of shift gives a river the water of the country behind it. At the last
    // border, x = 2288, the place becomes exactly 4, and the water there has the orange of the
    // burning land.
    fillAlong(c, rect(visible.x, visible.y, visible.width, visible.height), [](double x) {
        return along(x + countryWidth / 2, [](const Country& country) { return country.water; });
    });
    drawWaves(c, view, {0, visible.y, width, visible.height}, bone.faded(0.8), 9);

    // The first piece, 0 to 480, needs one land. The second needs two, as the first land reaches
    // to about 654 where its river swings out.
    std::vector<const Land*> seen;
    for (const Land& land : lands) {
        const Box box = land.border.box();
        if (box.x < to && box.x + box.width > from) seen.push_back(&land);
    }
    // Ground, fire, roads and standing things are separate passes over the lands, so that no later
    // ground covers what stands near a border.
    for (const Land* land : seen) {
        const Country& country = land->country;
        const Box box = land->border.box();
        c.inside(land->border, [&] {
            laySheets(c, land->relief, view, {country.floor, country.near, country.far, country.light, 8});
            c.inside(land->relief.above(1), [&] { lightLand(c, view, box, country.light, 10); });
        });
    }
    // Fire lights its banks.
    Shape fire;
    // The river of fire is followed once more as a wide soft stroke. The clip keeps its glow off
    // the sky, because the points begin above the horizon.
    for (const Point drop : riverAfter(count - 2)) fire.isEmpty() ? fire.moveTo(drop) : fire.lineTo(drop);
    c.inside(rect(0, horizon + 4, width, height),
             [&] { c.soft(14, Blend::Screen, 0.8, [&] { c.stroke(fire, 0xD8602C, 40); }); });
    for (const Land* land : seen) {
        const Country& country = land->country;
        const Color stone = mix(country.far, bone, 0.66);
        c.inside(land->border, [&] {
            // The whole road and all squares are drawn for each land, and the border cuts out its
            // share in its own stone and light.
            layRoad(c, road, land->relief, stone, country.light);
            laySquares(c, allSquares(), squareWidth, squareHeight, stone, country.light);
        });
    }
    for (const Land* land : seen) {
        std::vector<Standing> near;
        // Whatever reaches over a cut has to be drawn in both pieces. The clock tower at x = 2090
        // with a height of 170 counts up to 204 away, so it is also drawn for the piece that ends
        // at 1920. Nothing is clipped to the border here.
        std::copy_if(land->standing.begin(), land->standing.end(), std::back_inserter(near), [&](const Standing& one) {
            return one.foot.x > from - 1.2 * one.height && one.foot.x < to + 1.2 * one.height;
        });
        putUp(c, near, view, land->country.light);
    }
    // The band is 100 wider than the piece on both sides, so that its blurred ends fall outside
    // the cuts.
    c.soft(60, Blend::Multiply, 0.62, [&] {
        fillAlong(c, rect(from - 100, height - 34, to - from + 200, 200),
                  [](double x) { return along(x, [](const Country& country) { return country.light.dusk; }); });
    });
}

// Behind the last stage of a group and its chest: two curtains of cloud, and the next country as a pale shape in mist.
void drawFog(Canvas& c, int group) {
    // The group counts from 1. For the first, stage 2 at x = 466 gives 600, just behind the border
    // at 596.
    const double edge = stageAt(3 * group - 1).x + 134;
    constexpr Color veil = 0xF3ECF6, dark = 0xB4A6D0;
    const auto curtain = [&](double inset, std::uint32_t seed) {
        Dice dice(seed);
        // A plain sheet to the right with puffs along its left edge. They follow every 54 and are
        // at least 72 high, so they leave no gaps.
        Shape fog = rect(edge + inset + 50, -20, width, height + 40);
        for (double y = -10; y < height + 40; y += 54)
            fog.add(ellipse({edge + inset + 56 + dice.between(-8, 16), y}, dice.between(46, 62), dice.between(36, 50)));
        return fog;
    };
    const auto seed = static_cast<std::uint32_t>(group);
    // Each curtain starts further right than the one before and is paler. The third, at 80, also
    // clips everything seen in the mist.
    for (const auto& [inset, part] : {std::pair{0.0, 0.1}, {38.0, 0.5}})
        sheet(c, curtain(inset, seed + static_cast<std::uint32_t>(inset)), mix(dark, veil, part), 16);
    const Shape behind = curtain(80, seed + 5);
    c.fill(behind, {0, 0}, mix(veil, dark, 0.2), {0, height}, veil);
    c.inside(behind, [&] {
        constexpr int rows = 5;
        for (int row = 0; row < rows; ++row) {
            // Rows go from far to near: the foot sinks from 260 to 740, the size grows from 1.5 to
            // 2.4 and the tone darkens.
            const double part = row / (rows - 1.0), foot = 260 + 120 * row, size = 1.5 + 0.9 * part;
            const Color tone = mix(mix(dark, veil, 0.5), mix(dark, veil, 0.16), part);
            Dice dice(seed * 10 + static_cast<std::uint32_t>(row));
            const auto hills = [&](double below) {
                return ridge(width, height + 200, foot + below, 16, 300, seed * 7 + static_cast<std::uint32_t>(row));
            };
            c.fill(hills(0), tone);
            for (double x = edge + 90 + dice.between(0, 60); x < width + 100;) {
                // Finds the country in which x lies, so the shapes foretell what is really there:
                // x = 700 gives 1, the second country. The clamp holds the last one for x beyond
                // the picture. Its list afar must not be empty.
                const auto ahead = static_cast<int>((x - firstBorder) / countryWidth) + 1;
                const Country& country = countries[std::clamp(ahead, 0, count - 1)];
                const auto kinds = static_cast<double>(country.afar.size());
                const Thing& thing = country.afar[static_cast<std::size_t>(dice.between(0, kinds))];
                const double tall = thing.height * size * dice.between(0.85, 1.15);
                landmark(c, thing.name, {x, foot + 30}, tall, {noon, 0, tone}, static_cast<std::uint32_t>(x));
                // The step depends on the width of the thing just drawn. Below 1 neighbours
                // overlap, above 1 a gap stays.
                x += landmarkWidth(thing.name, tall) * dice.between(0.8, 2);
            }
            // The same ridge 18 lower, in the colour of the veil, hides the feet, which stand 30
            // below the row's line.
            c.soft(24, Blend::Over, 0.9, [&] { c.fill(hills(18), veil); });
        }
        Dice dice(seed + 40);
        for (double x = edge + 100; x < width + 200; x += dice.between(190, 280)) {
            cloud(c, {x, height - dice.between(10, 60)}, dice.between(260, 380), 0xFFFCFA);
            cloud(c, {x + 90, dice.between(40, 130)}, dice.between(160, 260), Color(0xFFFCFA).faded(0.9));
        }
    });
}

}  // namespace

void addCrusadeRoad(Stock& stock) {
    for (int number = 0; number < pieces; ++number)
        stock.add("crusade/crusade_bg_" + std::to_string(number + 1) + ".jpg", piece, height, [number](Canvas& c) {
            c.at({-1.0 * piece * number, 0}, 1, [&] { drawRoad(c, piece * number, piece * (number + 1)); });
        });
    // Four fogs for five countries, as nothing follows the last. The group is captured by value
    // because the drawing outlives this loop, and the scale of 0.5 lets drawFog work in full-size
    // coordinates.
    for (int group = 1; group <= 4; ++group) {
        const auto draw = [group](Canvas& c) { c.at({0, 0}, 0.5, [&] { drawFog(c, group); }); };
        // Nobody looks for edges in mist, and one picture covers the whole way.
        stock.add("crusade_fog_" + std::to_string(group) + "_new.png", width / 2, height / 2, draw, 1);
    }
}
