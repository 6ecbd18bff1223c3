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
        const double depth = (y - top) / (bottom - top), high = 3 + 11 * depth, length = high * (3.4 - 1.4 * depth);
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

struct Townsman {
    double x, y, height;
    Color coat, hair;
    bool looksAway = false, hasHat = false;
};
// They climb the stairs, chat, and buy apples.
constexpr Townsman people[] = {{998, 62, 44, 0x4A86B4, 0x5A4034, true, true},
                               {1026, 92, 39, 0xB8504A, 0x9A5A34, true},
                               {1058, 190, 30, 0x7A5AA8, 0x3A2C30, true},
                               {454, 54, 44, 0x5C9A6A, 0x6A4434},
                               {1540, 44, 44, 0xE0A040, 0x4A3430},
                               {1604, 154, 30, 0xC0504A, 0xD09A4C},
                               {366, 150, 32, 0x4A8C94, 0x4A3430, false, true},
                               {388, 149, 30, 0xC86A84, 0xC08A44},
                               {1172, 396, 23, 0xB45A70, 0x8A5A3C},
                               {1190, 396, 22, 0x4A8CA4, 0xC89A54},
                               {772, 296, 22, 0x5A78B0, 0x6A4434, true},
                               {2188, 50, 44, 0x8A5AA0, 0xC08A44, false, true},
                               {2222, 392, 24, 0x4F9470, 0x4A3430}};

// Cut from paper like everything here, and small.
void drawTownsman(Canvas& c, const Townsman& who) {
    c.at({who.x, -who.y}, who.height / 100, [&] {
        for (const double x : {-10.0, 10.0}) c.fill(roundRect(x - 6, -14, 12, 15, 5), shade(shade(who.hair)));
        prop(c, path("M-12 -60 C-20 -54 -27 -26 -28 -10 C-14 -4 14 -4 28 -10 C27 -26 20 -54 12 -60 Z"), who.coat, 4);
        for (const double side : {-1.0, 1.0})
            c.fill(limb({side * 14, -52}, {side * 26, -28}, 12, 10), mix(who.coat, shade(who.coat), 0.6));
        prop(c, circle({0, -76}, 20), who.looksAway ? who.hair : Color(skin), 3);
        if (!who.looksAway) {
            c.fill(path("M-21 -72 C-24 -106 24 -106 21 -72 C16 -84 6 -88 -4 -87 C-12 -86 -18 -80 -21 -72 Z"), who.hair);
            c.fill(circle({-7, -72}, 2.6).add(circle({7, -72}, 2.6)), ink);
        }
        if (who.hasHat) {
            prop(c, path("M-13 -90 C-12 -108 12 -108 13 -90 Z"), 0xE8C070, 2);
            prop(c, ellipse({0, -89}, 27, 6), 0xF0CC80, 2);
        }
    });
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
    c.inside(ground, [&] { cobbles(c, width, -112, 0, 0xDDB48C); });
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

const MovingPicture& townLife() {
    static const MovingPicture life = [] {
        std::vector<MovingPart> parts;
        parts.push_back({"sails", Motion::Swing, {126, -363}, {40, -450, 172, 172}, [](Canvas& c) {
                             landmark(c, "sails", {126, -254}, 170, {clearMorning, 0.13});
                         }});
        for (const auto& [from, to] : {std::pair{Point{156, -322}, Point{208, -316}}, {{2200, -218}, {2270, -214}}})
            addWashing(parts, from, to);
        for (const Point chimney : {Point{174, -534}, {1192, -521}, {2390, -500}})
            parts.push_back(smoke("smoke", chimney, 12));
        parts.push_back({"cat", Motion::Breathe, {984, -147}, {956, -173, 56, 30}, [](Canvas& c) {
                             drawCat(c, {984, -147});
                         }});
        for (const Townsman& who : people) {
            const double half = who.height * 0.36;
            parts.push_back({"townsman",
                             Motion::Swing,
                             {who.x, -who.y},
                             {who.x - half, -who.y - who.height * 1.1, 2 * half, who.height * 1.14},
                             [&who](Canvas& c) { drawTownsman(c, who); }});
        }
        for (const Thing& thing : things) {
            if (std::string_view(thing.name) == "lampPost")
                parts.push_back(glow("lamp", {thing.x, -thing.y - thing.height * 0.85}, 30));
        }
        return MovingPicture{"eff_UI_Main_Life", parts};
    }();
    return life;
}
