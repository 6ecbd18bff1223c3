#include "content/skeletons/Life.h"

#include <algorithm>
#include <cmath>
#include <fstream>
#include <sstream>
#include <stdexcept>

#include "content/pictures/places/Landmarks.h"
#include "content/skeletons/Effect.h"
#include "content/skeletons/Wind.h"

using namespace art;

namespace {

// Everything happens once or twice in this time and rests in between, so that whole pictures stay as they are.
constexpr double seconds = 12;

using Keys = Effect::Keys;

struct Thing {
    Effect& e;
    Point at;
    double size;
    // What only this kind of thing needs, in the order of life.txt.
    std::vector<double> more;

    double value(std::size_t i, double otherwise) const { return i < more.size() ? more[i] : otherwise; }
    int count(std::size_t i, int otherwise) const { return static_cast<int>(value(i, otherwise)); }
    Color color(std::size_t i, Color otherwise) const {
        return i < more.size() ? Color(static_cast<unsigned>(more[i])) : otherwise;
    }
    // Somewhere in a box whose upper left corner is the thing's place.
    Point within(int i, double width, double height) const {
        return at + Point{width * chance(i, 1), height * chance(i, 2)};
    }

    // The same number from 0 to 1 at each build.
    static double chance(int i, int purpose) {
        const double number = std::sin(12.9898 * i + 78.233 * purpose) * 43758.5453;
        return number - std::floor(number);
    }
};

// Up to full strength, and gone again.
Keys flare(double begin, double rise, double fall, double least = 0, double most = 1) {
    return {{begin, least}, {begin + rise, most}, {begin + rise + fall, least}};
}

Keys joined(Keys some, const Keys& others) {
    some.insert(some.end(), others.begin(), others.end());
    return some;
}

// A cloth turns in each gust, and hangs still until the next.
void blow(Effect& e, int cloth, double x, double part, int i) {
    const Keys turn = swayInWind(seconds, x, part * (0.75 + 0.5 * Thing::chance(i, 3)));
    Keys length;
    for (const auto& [time, degrees] : turn) length.push_back({time, 1 - 0.16 * std::min(1.0, std::abs(degrees) / 26)});
    e.move(cloth, "turn", turn);
    e.move(cloth, "sy", length);
}

// Small flags on a painted rope: its right end, how far it hangs through, how many.
void bunting(const Thing& t) {
    constexpr Color colors[] = {ember, gold, teal, rose, bone};
    const scenery::Rope rope{t.at, {t.value(0, t.at.x + 300), t.value(1, t.at.y)}, t.value(2, 20)};
    const double half = t.size * 0.45;
    const int count = t.count(3, 10);
    for (int i = 0; i < count; ++i) {
        const Point place = rope.at((i + 0.5) / count);
        const int flag = t.e.flat(polygon({{-half, 0}, {half, 0}, {0, t.size}}, 1), colors[i % 5], place);
        blow(t.e, flag, place.x, 1, i);
    }
}

// On the right of its mast; its height, its colour.
void flag(const Thing& t) {
    const double high = t.value(0, t.size * 0.6), wide = t.size;
    const Shape cloth = polygon({{0, 0}, {wide, 0}, {wide * 0.8, high / 2}, {wide, high}, {0, high}}, 1);
    const int piece = t.e.flat(cloth, t.color(1, ember), t.at);
    t.e.move(piece, "turn", swayInWind(seconds, t.at.x, -0.35));
    Keys width;
    for (const auto& [time, degrees] : swayInWind(seconds, t.at.x, 1))
        width.push_back({time, 1 - std::abs(degrees) / 150});
    t.e.move(piece, "sx", width);
}

// In a box: its width and height, how many.
void fireflies(const Thing& t) {
    for (int i = 0; i < t.count(2, 9); ++i) {
        const int light = t.e.glow(t.size, t.color(3, 0xD6F56A), t.within(i, t.value(0, 260), t.value(1, 300)));
        const double begin = 7.6 * t.chance(i, 4), again = begin + 2.6;
        t.e.move(light, "a", joined(flare(begin, 0.7, 1.5), flare(again, 0.4, 0.7)));
        t.e.move(light, "x", {{begin, 0}, {again + 1.1, 26 * (t.chance(i, 5) < 0.5 ? -1.0 : 1.0)}});
        t.e.move(light, "y", {{begin, 0}, {again + 1.1, 40 * t.chance(i, 6) - 20}});
    }
}

// The glow around a painted one; its colour.
void lamp(const Thing& t) {
    const int light = t.e.glow(t.size, t.color(0, 0xFFC860), t.at);
    const double begin = 1 + 3 * t.chance(static_cast<int>(t.at.x), 1);
    t.e.move(light, "a", joined(flare(begin, 0.7, 0.9, 0.45), flare(begin + 5.5, 0.7, 0.9, 0.45)));
}

// Three puffs that lean with the wind.
void smoke(const Thing& t) {
    for (int i = 0; i < 3; ++i) {
        const int puff = t.e.flat(circle({0, 0}, t.size / 2), t.color(0, Color(0xB4A8BC).faded(0.75)), t.at);
        const double begin = 0.4 + 1.1 * i, end = begin + 3.4;
        t.e.move(puff, "y", {{begin, 0}, {end, 3.4 * t.size}});
        t.e.move(puff, "x", {{begin, 0}, {end, 1.1 * t.size}});
        t.e.move(puff, "a", {{begin, 0}, {begin + 0.5, 1}, {end, 0}});
        t.e.size(puff, {{begin, 0.4}, {end, 1.3}});
    }
}

// Paper flames on fixed feet, as wide as its size; their height.
void fire(const Thing& t) {
    struct Tongue {
        double x, width, height;
        Color color;
    };
    constexpr Tongue tongues[] = {{-0.3, 0.42, 0.7, 0xF07A2A},  {0.28, 0.44, 0.78, 0xF07A2A}, {0, 0.5, 1, 0xF07A2A},
                                  {-0.16, 0.32, 0.6, 0xFFC53D}, {0.15, 0.34, 0.64, 0xFFC53D}, {0, 0.2, 0.46, 0xFFF2B0}};
    constexpr int values = 36;
    int i = 0;
    for (const Tongue& tongue : tongues) {
        const double half = tongue.width * t.size / 2, high = tongue.height * t.value(0, t.size);
        const Shape flame = Shape()
                                .moveTo({-half, 0})
                                .curveTo({-half, -high * 0.5}, {-half * 0.2, -high * 0.6}, {0, -high})
                                .curveTo({half * 0.3, -high * 0.6}, {half, -high * 0.5}, {half, 0})
                                .close();
        const int piece = t.e.flat(flame, tongue.color, t.at + Point{tongue.x * t.size, 0});
        Keys high2, wide, turn;
        for (int step = 0; step <= values; ++step) {
            const int number = step % values * 7 + 13 * i;
            const double time = seconds * step / values;
            high2.push_back({time, 0.74 + 0.42 * t.chance(number, 1)});
            wide.push_back({time, 0.9 + 0.18 * t.chance(number, 2)});
            turn.push_back({time, 10 * t.chance(number, 3) - 5});
        }
        t.e.move(piece, "sy", high2);
        t.e.move(piece, "sx", wide);
        t.e.move(piece, "turn", turn);
        ++i;
    }
}

// They rise as high as its size; how wide the fire is, how many.
void sparks(const Thing& t) {
    const int count = t.count(1, 10);
    for (int i = 0; i < count; ++i) {
        const double x = t.value(0, 60) * (t.chance(i, 1) - 0.5), begin = 10 * t.chance(i, 2),
                     life = 1.2 + 0.8 * t.chance(i, 3);
        const int spark = t.e.flat(circle({0, 0}, 2.4), i % 2 ? 0xFFC53D : 0xFFE9A0, t.at + Point{x, 0});
        t.e.move(spark, "y", {{begin, 0}, {begin + life, t.size * (0.6 + 0.4 * t.chance(i, 4))}});
        t.e.move(spark, "x", {{begin, 0}, {begin + life, 50 * t.chance(i, 5) - 25}});
        t.e.move(spark, "a", {{begin, 0}, {begin + 0.1, 1}, {begin + life * 0.7, 1}, {begin + life, 0}});
    }
}

// Dashes on water in a box: its width and height, how many.
void glints(const Thing& t) {
    for (int i = 0; i < t.count(2, 8); ++i) {
        const double length = t.size * (0.6 + 0.4 * t.chance(i, 3)), begin = 9.6 * t.chance(i, 4);
        const int dash = t.e.flat(roundRect(-length / 2, -1.3, length, 2.6, 1.3), t.color(3, bone),
                                  t.within(i, t.value(0, 200), t.value(1, 60)));
        t.e.move(dash, "x", {{begin, 0}, {begin + 2.3, length / 2}});
        t.e.move(dash, "a", flare(begin, 0.6, 1.7, 0, 0.9));
    }
}

// Falls as deep as its size onto a heap, and rolls down its sides: how wide and high the heap is.
void sand(const Thing& t) {
    constexpr double gap = 12, speed = 24;
    const Color grain = t.color(2, 0xFFF0A8);
    const int stripe = t.e.drawn(
        {-2, 0, 4, t.size},
        [=, size = t.size](Canvas& canvas) {
            for (double y = gap; y + 7 <= size; y += gap) canvas.fill(roundRect(-1.6, y, 3.2, 7, 1.6), grain);
        },
        t.at);
    Keys fall;
    for (double time = 0; time < seconds - 0.01; time += gap / speed)
        fall.insert(fall.end(), {{time, gap}, {time + gap / speed - 0.01, 0}});
    t.e.move(stripe, "y", fall);
    for (int i = 0; i < 4; ++i) {
        const int rolling = t.e.flat(circle({0, 0}, 2.2), grain, t.at + Point{0, t.size});
        const double begin = 0.8 + 3 * i, side = i % 2 ? 1 : -1;
        t.e.move(rolling, "x", {{begin, 0}, {begin + 1.6, side * t.value(0, 90) / 2}});
        t.e.move(rolling, "y", {{begin, 0}, {begin + 1.6, -t.value(1, 50)}});
        t.e.move(rolling, "a", {{begin, 0}, {begin + 0.05, 1}, {begin + 1.4, 1}, {begin + 1.6, 0}});
    }
}

// The red hand of a painted one, as long as its size: where it begins, in degrees.
void clock(const Thing& t) {
    const int hand = t.e.flat(roundRect(-1.2, -t.size, 2.4, t.size * 1.2, 1.2), damageRed, t.at, t.value(0, 0));
    Keys turn;
    for (int second = 0; second < 12; ++second) {
        const double from = 30 * second, to = from + 30;
        turn.insert(turn.end(), {{second, from}, {second + 0.12, to + 4}, {second + 0.25, to}});
    }
    t.e.move(hand, "turn", turn);
}

// Two that cross once: how far, their colour. Gulls are pale.
void birds(const Thing& t) {
    const double way = t.value(0, 250);
    for (int i = 0; i < 2; ++i) {
        const Shape wings = path("M-10 -5 C-6 -7 -2 -5 0 0 C2 -5 6 -7 10 -5 C6 -4 2 -1 0 3 C-2 -1 -6 -4 -10 -5 Z");
        const int bird =
            t.e.flat(wings.scaled(t.size / 20, {0, 0}), t.color(1, 0x5A6478), t.at + Point{-22.0 * i, 12.0 * i});
        const double begin = 3 + 0.4 * i, end = begin + 4.4;
        Keys flap;
        for (int beat = 0; beat < 11; ++beat) flap.push_back({begin + 0.4 * beat, beat % 2 ? -0.5 : 1});
        t.e.move(bird, "x", {{begin, 0}, {end, way}});
        t.e.move(bird, "y", {{begin, 0}, {begin + 2, way * 0.07}, {end, way * 0.05}});
        t.e.move(bird, "sy", flap);
        t.e.move(bird, "a", {{begin, 0}, {begin + 0.3, 1}, {end - 0.3, 1}, {end, 0}});
    }
}

// Of a windmill, as wide as its size. Each gust turns them by one of their four.
void sails(const Thing& t) {
    const double reach = 0.42 * t.size;
    const int cross = t.e.drawn(
        {-reach, -reach, 2 * reach, 2 * reach},
        [size = t.size](Canvas& canvas) {
            // They hang so far above the mill's foot.
            scenery::landmark(canvas, "sails", {0, 0.64 * size}, size, {scenery::noon, 0.18});
        },
        t.at);
    const double first = gustAt(0, t.at.x), second = gustAt(1, t.at.x);
    t.e.move(cross, "turn",
             {{first, 0},
              {first + 0.8, 14},
              {first + 3.6, 84},
              {first + 4.4, 90},
              {second, 90},
              {second + 0.8, 104},
              {second + 3.6, 174},
              {second + 4.4, 180},
              {seconds - 0.02, 180}});
}

// Sits with its back to us, as high as its size, and moves its tail three times; its colour.
void cat(const Thing& t) {
    const Color fur = t.color(0, 0x4A3A44);
    const double unit = t.size / 30;
    const Shape body = path("M-8 0 C-10 -10 -6 -16 -5 -19 L-7 -28 L-2 -25 H2 L7 -28 L5 -19 C6 -16 10 -10 8 0 Z");
    const Shape tail = strand({{0, 0}, {8, 2}, {13, 8}, {10, 14}}, 4, 2.6);
    const int moving = t.e.flat(tail.scaled(unit, {0, 0}), fur, t.at + Point{5 * unit, -2 * unit});
    t.e.flat(body.scaled(unit, {0, 0}), fur, t.at);
    Keys turn{{4, 0}};
    for (int i = 0; i < 3; ++i) turn.insert(turn.end(), {{4.4 + i, -34}, {4.9 + i, 0}});
    t.e.move(moving, "turn", turn);
}

// Asleep, a paw over the nose, as wide as its size; its tail twitches three times.
void sleepingCat(const Thing& t) {
    constexpr Color fur = 0xE09A4C;
    const double unit = t.size / 42;
    const int tail = t.e.flat(strand({{0, 0}, {9, 1}, {13, -4}, {11, -9}}, 5, 3.4).scaled(unit, {0, 0}), shade(fur),
                              t.at + Point{14, -4} * unit);
    t.e.drawn(
        {-26 * unit, -22 * unit, 48 * unit, 26 * unit},
        [=](Canvas& canvas) {
            canvas.at({0, 0}, unit, [&] {
                const Shape back = path("M-19 0 C-24 -14 -8 -21 4 -18 C16 -16 21 -6 18 0 Z");
                scenery::prop(canvas, back, fur, 1.5);
                canvas.inside(back, [&] {
                    for (const double x : {-8.0, -1.0, 6.0})
                        canvas.stroke(path("M0 0 Q2 4 0 8").moved(x, -18), shade(shade(fur)), 2);
                });
                scenery::prop(canvas, path("M-22 -14 L-20 -7 Q-25 0 -14 1 Q-4 1 -7 -8 L-7 -15 L-12 -11 H-17 Z"),
                              light(fur), 1.5);
                canvas.stroke(path("M-19 -6 Q-17 -4 -15.5 -6 M-12 -6 Q-10 -4 -8.5 -6"), ink, 1.2);
                canvas.fill(ellipse({-13.8, -3.4}, 1.3, 0.9), 0xC8606A);
            });
        },
        t.at);
    Keys turn{{5, 0}};
    for (int i = 0; i < 3; ++i) turn.insert(turn.end(), {{5.4 + i, -26}, {5.9 + i, 0}});
    t.e.move(tail, "turn", turn);
}

// On a rope from wall to wall: its right end.
void washing(const Thing& t) {
    constexpr Color colors[] = {0xFBF3E0, 0x6FA8C8, 0xE08A7C, 0xF0C878};
    constexpr const char* cuts[] = {"M-5 0 H5 V14 H-5 Z", "M-9 1 L-4 0 H4 L9 1 L8 6 L5 5 V14 H-5 V5 L-8 6 Z",
                                    "M-4 0 H4 L5 15 H1 L0 5 L-1 15 H-5 Z"};
    const Point way{t.value(0, t.at.x + 60) - t.at.x, t.value(1, t.at.y) - t.at.y};
    t.e.drawn(
        {0, -10, way.x, 22},
        [=](Canvas& canvas) {
            canvas.stroke(Shape().moveTo({0, 0}).curveTo(way * 0.3 + Point{0, 6}, way * 0.7 + Point{0, 6}, way),
                          leather, 1.2);
        },
        t.at);
    const int count = static_cast<int>(way.x / (1.5 * t.size));
    for (int i = 0; i < count; ++i) {
        const double part = (i + 0.5) / count;
        const Point place = t.at + way * part + Point{0, 18 * part * (1 - part)};
        const Shape cut = path(cuts[(i + 1) % 3]).scaled(t.size / 14, {0, 0});
        blow(t.e, t.e.flat(cut, colors[(i + static_cast<int>(t.at.x)) % 4], place), place.x, 0.6, i);
    }
}

// Shifts from foot to foot in the gusts, as high as the size; 1 for somebody seen from behind.
void townsman(const Thing& t) {
    const double half = 0.34 * t.size;
    const int who = t.e.drawn(
        {-half, -1.12 * t.size, 2 * half, 1.16 * t.size},
        [size = t.size, kind = t.value(0, 0) > 0 ? "climber" : "townsman", x = t.at.x](Canvas& canvas) {
            scenery::landmark(canvas, kind, {0, 0}, size, {scenery::noon}, static_cast<std::uint32_t>(x));
        },
        t.at);
    t.e.move(who, "turn", swayInWind(seconds, t.at.x, 0.22));
}

// Of snow, in a box: its width and height, how many.
void flakes(const Thing& t) {
    for (int i = 0; i < t.count(2, 7); ++i) {
        const double height = t.value(1, 400), begin = 6 * t.chance(i, 4), end = begin + 5 + t.chance(i, 5);
        const int flake =
            t.e.flat(circle({0, 0}, t.size / 2), bone, {t.at.x + t.value(0, 260) * t.chance(i, 1), t.at.y});
        t.e.move(flake, "y", {{begin, 0}, {end, -height}});
        t.e.move(flake, "x", {{begin, 0}, {begin + 1.6, 14}, {begin + 3.2, 4}, {end, 26}});
        t.e.move(flake, "a", {{begin, 0}, {begin + 0.5, 1}, {end - 0.5, 1}, {end, 0}});
    }
}

void ripple(const Thing& t, Point at, double radius, double begin) {
    const Shape wave = ring({0, 0}, radius, radius * 0.88).scaled(1, 0.34, {0, 0});
    const int circle = t.e.flat(wave, bone, at);
    t.e.size(circle, {{begin, 0.15}, {begin + 1.8, 1}});
    t.e.move(circle, "a", {{begin, 0}, {begin + 0.1, 0.8}, {begin + 1.8, 0}});
}

// Swells at a ceiling, and falls as deep as its size into water, twice.
void drop(const Thing& t) {
    const int water = t.e.flat(path("M0 -7 C1 -3 4 -1 4 2 C4 7.3 -4 7.3 -4 2 C-4 -1 -1 -3 0 -7 Z"), 0xBFE6F2, t.at);
    Keys way, opacity, swelling;
    for (const double begin : {2.0, 8.0}) {
        const double falls = begin + 0.8, lands = falls + std::sqrt(t.size / 600);
        way.insert(way.end(), {{falls, 0}, {(falls + lands) / 2, -t.size / 4}, {lands, -t.size}, {lands + 0.1, 0}});
        opacity.insert(opacity.end(), {{begin, 0}, {begin + 0.1, 1}, {lands, 1}, {lands + 0.01, 0}});
        swelling.insert(swelling.end(), {{begin, 0.2}, {falls, 1}, {lands + 0.1, 1}});
        ripple(t, t.at + Point{0, t.size}, 16, lands);
    }
    t.e.move(water, "y", way);
    t.e.move(water, "a", opacity);
    t.e.size(water, swelling);
}

// Rings on water, one after the other; how many.
void rings(const Thing& t) {
    for (int i = 0; i < t.count(0, 3); ++i) ripple(t, t.at, t.size, 2 + 0.7 * i);
}

// One of the crowd who waves a cloth, as high as his size; the colour of the cloth.
void fan(const Thing& t) {
    const double unit = t.size / 40;
    const auto part = [&](const Shape& shape, Color color, Point at) {
        return t.e.flat(shape.scaled(unit, {0, 0}), color, t.at + at * unit);
    };
    const int arm = part(limb({0, 0}, {0, -18}, 4, 3).add(path("M0 -18 L12 -22 L10 -15 L13 -9 L0 -11 Z")),
                         t.color(0, rose), {7, -20});
    part(path("M-9 0 C-10 -14 -7 -22 0 -22 C7 -22 10 -14 9 0 Z"), 0x5D5A78, {});
    part(circle({0, -30}, 8), 0x8A6A5C, {});
    Keys turn{{1, 60}, {5, 60}};
    for (int i = 0; i < 3; ++i) turn.insert(turn.end(), {{5.5 + 0.8 * i, -24}, {5.9 + 0.8 * i, 22}});
    turn.push_back({8.4, 60});
    t.e.move(arm, "turn", turn);
}

// Fly with each gust: how far to the right and down, how many, their colour.
void leaves(const Thing& t) {
    const Shape leaf = path("M0 -6 C5 -4 5 3 0 6 C-5 3 -5 -4 0 -6 Z").scaled(t.size / 12, {0, 0});
    for (int i = 0; i < t.count(2, 6); ++i) {
        const int piece = t.e.flat(leaf, t.color(3, i % 2 ? 0xD98A3A : 0xC8603A), t.within(i, 60, 70));
        Keys x, y, opacity, turn;
        for (const double gust : {gustAt(0, t.at.x), gustAt(1, t.at.x)}) {
            const double begin = gust + 0.9 * t.chance(i, 4), end = begin + 2.6;
            x.insert(x.end(), {{begin, 0}, {end, t.value(0, 320)}});
            y.insert(y.end(), {{begin, 0}, {begin + 0.9, 16}, {end, -t.value(1, 90)}});
            opacity.insert(opacity.end(), {{begin, 0}, {begin + 0.2, 1}, {end - 0.3, 1}, {end, 0}});
            turn.insert(turn.end(), {{begin, 0}, {end, 300 + 120 * t.chance(i, 5)}});
            for (Keys* keys : {&x, &y, &turn}) keys->push_back({end + 0.05, 0});
        }
        t.e.move(piece, "x", x);
        t.e.move(piece, "y", y);
        t.e.move(piece, "a", opacity);
        t.e.move(piece, "turn", turn);
    }
}

constexpr std::pair<std::string_view, void (*)(const Thing&)> things[] = {
    {"bunting", bunting}, {"flag", flag}, {"fireflies", fireflies}, {"lamp", lamp}, {"smoke", smoke}, {"fire", fire},
    {"sparks", sparks}, {"glints", glints}, {"sand", sand}, {"clock", clock}, {"birds", birds}, {"cat", cat},
    {"flakes", flakes}, {"drop", drop}, {"rings", rings}, {"fan", fan}, {"leaves", leaves}, {"sails", sails},
    {"sleepingCat", sleepingCat}, {"washing", washing}, {"townsman", townsman}};

void add(Effect& e, const std::string& line) {
    std::istringstream words(line);
    std::string picture, kind;
    double pace = 0;
    Thing thing{e, {}, 0, {}};
    words >> picture >> pace >> kind >> thing.at.x >> thing.at.y >> thing.size;
    const auto known = std::ranges::find(things, kind, &std::pair<std::string_view, void (*)(const Thing&)>::first);
    if (!words || known == std::end(things) || thing.size <= 0)
        throw std::runtime_error("life.txt does not say what moves: " + line);
    for (std::string word; words >> word;) thing.more.push_back(std::stod(word));
    e.pace = pace;
    known->second(thing);
}

}  // namespace

std::vector<Skeleton> lifeOfPlaces(const std::string& folder) {
    std::vector<std::pair<std::string, Effect>> places;
    std::ifstream file(folder + "/life.txt");
    for (std::string line; std::getline(file, line);) {
        const std::string picture = line.substr(0, line.find(' '));
        if (picture.empty() || picture.starts_with('#')) continue;
        auto place = std::ranges::find(places, picture, &std::pair<std::string, Effect>::first);
        if (place == places.end()) {
            place = places.insert(place, {picture, Effect(picture)});
            place->second.act("Start", seconds, true).keepInStep();
        }
        add(place->second, line);
    }
    std::vector<Skeleton> all;
    for (const auto& [name, effect] : places) all.push_back(effect.finished());
    return all;
}
