#include "content/pictures/places/Street.h"

#include <cmath>

#include "content/pictures/places/Landmarks.h"

using namespace art;
using namespace scenery;

namespace {

// Rows of stones, larger towards the viewer.
void cobbles(Canvas& c, double width, double top, double bottom, Color color) {
    Dice dice(12);
    c.fill(rect(-20, top, width + 40, bottom - top), {0, top}, light(color), {0, bottom}, shade(color));
    for (double y = top; y < bottom;) {
        const double size = 8 + 13 * (y - top) / (bottom - top);
        for (double x = -size * dice.between(0, 1); x < width; x += size * 1.9) {
            const Color tone =
                mix(color, dice.chance(0.5) ? Color(0xF4DEB4) : Color(0xA87E66), dice.between(0.05, 0.4));
            const Shape stone = roundRect(x, y, size * dice.between(1.6, 1.8), size * 0.84, size * 0.36);
            c.fill(stone.moved(0, 1.4), shade(shade(color)).faded(0.45));
            c.fill(stone, tone);
        }
        y += size;
    }
}

struct Thing {
    const char* name;
    // From the lower left corner.
    double x, y, height;
};
// Between the signs of the buildings above, or low enough to stay below them.
constexpr Thing things[] = {
    {"lampPost", 40, 74, 96},    {"flowerTub", 74, 72, 30},  {"crates", 290, 72, 44},     {"stall", 372, 56, 70},
    {"flowerTub", 440, 74, 28},  {"bench", 560, 46, 38},     {"topiary", 640, 76, 60},    {"well", 716, 56, 80},
    {"lampPost", 786, 76, 96},   {"handcart", 868, 42, 52},  {"flowerTub", 968, 74, 32},  {"fountain", 1026, 38, 88},
    {"flowerTub", 1084, 74, 32}, {"bench", 1166, 44, 38},    {"lampPost", 1243, 76, 96},  {"crates", 1330, 44, 40},
    {"topiary", 1434, 76, 62},   {"haystack", 1500, 70, 48}, {"handcart", 1590, 56, 54},  {"lampPost", 1812, 76, 96},
    {"flowerTub", 1850, 74, 30}, {"statue", 1920, 58, 96},   {"flowerTub", 1990, 74, 30}, {"bench", 2080, 46, 38},
    {"topiary", 2176, 76, 60},   {"stall", 2262, 54, 72},    {"lampPost", 2350, 76, 96},  {"crates", 2410, 66, 44}};

// Nearest to the viewer, in the shade.
void hedge(Canvas& c, double width) {
    constexpr Color leaves = 0x47743C;
    Dice dice(8);
    const auto top = [](double x) { return -19 - 5 * std::sin(x / 47) - 3 * std::sin(x / 19); };
    Shape bushes;
    bushes.moveTo({-20, 20});
    for (double x = -20; x < width + 20; x += 13)
        bushes.lineTo({x, top(x)}).curveTo({x + 1, top(x) - 7}, {x + 12, top(x) - 7}, {x + 13, top(x + 13)});
    sheet(c, bushes.lineTo({width + 20, 20}).close(), leaves, 9);
    for (double x = 0; x < width; x += dice.between(2, 6)) {
        const double low = dice.between(0, 22);
        c.fill(ellipse({x, top(x) + low}, dice.between(3, 5), dice.between(2, 3.4)),
               mix(leaves, dice.chance(0.6 - low * 0.02) ? Color(0x9CC060) : night, dice.between(0.15, 0.5)));
        if (dice.chance(0.09))
            c.fill(star({x, top(x) + low * 0.7}, 5, 4.6, 2.6, 1), dice.chance(0.5) ? Color(0xF08CA0) : Color(0xFBE08A));
    }
}

// Asleep, a paw over the nose.
void drawCat(Canvas& c, Point foot) {
    constexpr Color fur = 0xE09A4C;
    const auto put = [&](const Shape& shape, Color color) { prop(c, shape.moved(foot.x, foot.y), color, 1.5); };
    put(path("M-19 0 C-24 -14 -8 -21 4 -18 C16 -16 21 -6 18 0 Z"), fur);
    for (const double x : {-8.0, -1.0, 6.0})
        c.stroke(path("M0 0 Q2 4 0 8").moved(foot.x + x, foot.y - 18), shade(shade(fur)), 2);
    put(path("M-22 -14 L-20 -7 Q-25 0 -14 1 Q-4 1 -7 -8 L-7 -15 L-12 -11 H-17 Z"), light(fur));
    c.stroke(path("M-19 -6 Q-17 -4 -15.5 -6 M-12 -6 Q-10 -4 -8.5 -6").moved(foot.x, foot.y), ink, 1.2);
    put(strand({{17, -2}, {10, 1}, {-2, 0}, {-8, 1}}, 5, 4), shade(fur));
}

// A rope from wall to wall, and what dries on it.
void addWashing(std::vector<MovingPart>& parts, Point from, Point to) {
    constexpr Color cloths[] = {0xFBF3E0, 0x6FA8C8, 0xE08A7C, 0xF0C878};
    constexpr const char* cuts[] = {"M-5 0 H5 V14 H-5 Z", "M-9 1 L-4 0 H4 L9 1 L8 6 L5 5 V14 H-5 V5 L-8 6 Z",
                                    "M-4 0 H4 L5 15 H1 L0 5 L-1 15 H-5 Z"};
    const Box box{from.x, std::min(from.y, to.y) - 2, to.x - from.x, std::abs(to.y - from.y) + 12};
    parts.push_back({"rope", Motion::Still, {0, 0}, box, [=](Canvas& c) {
                         c.stroke(Shape().moveTo(from).curveTo(from * 0.7 + to * 0.3 + Point{0, 6},
                                                               from * 0.3 + to * 0.7 + Point{0, 6}, to),
                                  leather, 1.2);
                     }});
    const int count = static_cast<int>(box.width / 21);
    for (int i = 0; i < count; ++i) {
        const double part = (i + 0.5) / count;
        const Point top = from + (to - from) * part + Point{0, 18 * part * (1 - part)};
        parts.push_back({"cloth", Motion::Wave, top, {top.x - 12, top.y - 2, 24, 20}, [=](Canvas& c) {
                             prop(c, path(cuts[i % 3]).moved(top.x, top.y), cloths[(i + int(from.x)) % 4], 1);
                         }});
    }
}

}  // namespace

void drawStreet(Canvas& c, double width, const Shape& ground) {
    c.inside(ground, [&] {
        cobbles(c, width, -112, 0, 0xD3AD82);
        // The wall keeps the sun off.
        c.fill(rect(0, -112, width, 40), {0, -100}, night.faded(0.3), {0, -74}, night.faded(0));
    });
    for (const Thing& thing : things) {
        const Point foot{thing.x, -thing.y};
        c.fill(ellipse(foot + Point{thing.height * 0.2, 0}, thing.height * 0.6, 4 + thing.height * 0.04),
               night.faded(0.28));
        landmark(c, thing.name, foot, thing.height, {evening, 0}, static_cast<std::uint32_t>(thing.x));
    }
    hedge(c, width);
}

const MovingPicture& townLife() {
    static const MovingPicture life = [] {
        std::vector<MovingPart> parts;
        for (const auto& [from, to] : {std::pair{Point{560, -218}, Point{624, -214}},
                                       {{822, -338}, {870, -340}},
                                       {{990, -206}, {1078, -202}},
                                       {{1470, -222}, {1540, -218}},
                                       {{1668, -226}, {1740, -230}},
                                       {{2200, -218}, {2270, -214}}})
            addWashing(parts, from, to);
        for (const Point chimney : {Point{384, -380}, {1140, -392}, {1760, -390}})
            parts.push_back(smoke("smoke", chimney, 12));
        parts.push_back({"cat", Motion::Breathe, {1030, -146}, {1002, -172, 56, 30}, [](Canvas& c) {
                             drawCat(c, {1030, -146});
                         }});
        for (const Thing& thing : things) {
            if (std::string_view(thing.name) == "lampPost")
                parts.push_back(glow("lamp", {thing.x, -thing.y - thing.height * 0.85}, 30));
        }
        return MovingPicture{"eff_UI_Main_Life", parts};
    }();
    return life;
}
