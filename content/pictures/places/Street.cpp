/*
 * Paints a street from back to front: paving cut to the given ground, then the shadows of
 * everything that stands there, then the things themselves, and last a hedge along the lower edge.
 * The things come from a fixed table and are drawn in its order. Their y counts upwards from the
 * lower edge while the canvas counts downwards, so it is negated wherever it is used. Fixed seeds
 * make paving and hedge the same each time.
 */
#include "content/pictures/places/Street.h"

#include <cmath>

#include "content/pictures/places/Landmarks.h"

using namespace art;
using namespace scenery;

namespace {

// Flat stones as one sees them from above, larger towards the viewer.
void cobbles(Canvas& c, double width, double top, double bottom, Color color) {
    Dice dice(12);
    c.fill(rect(-20, top, width + 40, bottom - top), mix(color, shade(color), 0.55));
    int row = 0;
    for (double y = top; y < bottom; ++row) {
        // Stones grow from 3 high and 10.2 long at the top to 14 high and 28 long at the bottom.
        // The height also sets the step to the next row, so it must stay above zero.
        const double depth = (y - top) / (bottom - top), high = 3 + 11 * depth, length = high * (3.4 - 1.4 * depth);
        // Odd rows start half a stone to the left and the others a whole one, so that joints do
        // not line up and no gap shows at the left edge.
        for (double x = -length * (row % 2 ? 0.5 : 1); x < width;) {
            const double w = length * dice.between(0.85, 1.15);
            const Color tone =
                mix(mix(color, dice.chance(0.5) ? Color(0xFBE6C0) : Color(0xB0846C), dice.between(0, 0.3)),
                    shade(color), 0.5 * depth * depth);
            c.fill(roundRect(x + 0.5, y + 0.4, w - 1, high - 0.8, high * 0.24), tone);
            x += w;
        }
        y += high;
    }
}

struct Thing {
    const char* name;
    // From the lower left corner.
    double x, y, height;
};
// In groups of three sizes, between the signs of the buildings above or low enough to stay below them.
constexpr Thing things[] = {
    {"lampPost", 46, 70, 100},  {"flowerTub", 78, 66, 34},   {"oldTree", 304, 66, 142},   {"stall", 412, 58, 92},
    {"crates", 484, 54, 46},    {"handcart", 538, 44, 50},   {"lampPost", 766, 70, 100},  {"flowerTub", 796, 64, 34},
    {"flowerTub", 946, 56, 38}, {"flowerTub", 1080, 56, 38}, {"flowerTub", 1424, 62, 38}, {"fountain", 1496, 42, 104},
    {"bench", 1586, 50, 40},    {"lampPost", 1812, 70, 100}, {"bench", 1856, 52, 40},     {"oldTree", 1932, 64, 146},
    {"stall", 2236, 58, 92},    {"crates", 2304, 54, 46},    {"lampPost", 2376, 70, 100}, {"flowerTub", 2408, 64, 34}};

// Nearest to the viewer, in the shade.
void hedge(Canvas& c, double width) {
    constexpr Color leaves = 0x47743C;
    Dice dice(8);
    // The upper edge swings between -27 and -11. Outline, leaves and blossoms all ask this
    // function, which keeps them together.
    const auto top = [](double x) { return -19 - 5 * std::sin(x / 47) - 3 * std::sin(x / 19); };
    Shape bushes;
    bushes.moveTo({-20, 20});
    for (double x = -20; x < width + 20; x += 13)
        bushes.lineTo({x, top(x)}).curveTo({x + 1, top(x) - 7}, {x + 12, top(x) - 7}, {x + 13, top(x + 13)});
    sheet(c, bushes.lineTo({width + 20, 20}).close(), leaves, 9);
    // Leaves are strewn up to 22 below the edge. The chance of a light one falls from 0.6 at the
    // edge to 0.16 at the bottom, so the hedge looks lit from above.
    for (double x = 0; x < width; x += dice.between(2, 6)) {
        const double low = dice.between(0, 22);
        c.fill(ellipse({x, top(x) + low}, dice.between(3, 5), dice.between(2, 3.4)),
               mix(leaves, dice.chance(0.6 - low * 0.02) ? Color(0x9CC060) : night, dice.between(0.15, 0.5)));
        if (dice.chance(0.09))
            c.fill(star({x, top(x) + low * 0.7}, 5, 4.6, 2.6, 1), dice.chance(0.5) ? Color(0xF08CA0) : Color(0xFBE08A));
    }
}

}  // namespace

void drawStreet(Canvas& c, double width, const Shape& ground) {
    c.inside(ground, [&] { cobbles(c, width, -112, 0, 0xDDB48C); });
    // The shadows need a pass of their own before the things, or one thing's shadow would lie on
    // its neighbour.
    c.soft(12, Blend::Multiply, 0.6, [&] {
        for (const Thing& thing : things) {
            const double wide = landmarkWidth(thing.name, thing.height);
            c.fill(ellipse({thing.x + wide * 0.3, -thing.y}, wide * 0.7, 4 + wide * 0.04), clearMorning.shadow);
        }
    });
    for (const Thing& thing : things)
        landmark(c, thing.name, {thing.x, -thing.y}, thing.height, {evening, 0}, static_cast<std::uint32_t>(thing.x));
    hedge(c, width);
}
