/*
 * Builds the battle effects as skeletons: pieces hang on joints and are moved by keys on named
 * channels. battleEffects reads two tables; a row picks shape and colour, one of the make
 * functions opens an Effect, a drawing function fills it, and finished() hands back the skeleton.
 * A drawing function opens a movement with act before it gives keys, and the keys go to that
 * movement. Marks have two movements, so they leave their keys with Lasting, which writes both at
 * the end. Drawn points count downwards, while the channel "y" counts upwards.
 */
#include "content/skeletons/Effects.h"

#include <cmath>
#include <map>
#include <stdexcept>

#include "content/common/Columns.h"
#include "content/pictures/Objects.h"
#include "content/skeletons/Effect.h"
#include "content/skeletons/ultimates/Ultimates.h"

using namespace art;

namespace {

// ---- What flies about, around its middle, its tip up, some 16 units high

const std::map<std::string, Shape, std::less<>>& bits() {
    // Made once, at the first call. The keys are theme names, and a theme without an entry makes
    // battleEffects throw. Drawings below ask for "fire", "leaf", "heal" and "shadow" by name, so
    // these four have to stay even if no theme uses them.
    static const std::map<std::string, Shape, std::less<>> all{
        {"slash", path("M0 -15 Q14 0 0 15 Q4 0 0 -15 Z")},
        {"blunt", star({0, 0}, 5, 9, 5, 1)},
        {"arrow", polygon({{-2, 9}, {-3, -4}, {0, -11}, {3, -4}, {2, 9}})},
        {"fire", path("M0 -12 Q9 -2 6 5 Q3 10 0 10 Q-7 9 -6 2 Q-5 -3 -1 -5 Z")},
        {"ice", polygon({{0, -12}, {5, -2}, {0, 11}, {-5, -2}}, 1)},
        {"water", path("M0 -11 Q8 0 6 5 Q4 10 0 10 Q-5 10 -6 5 Q-7 0 0 -11 Z")},
        {"storm", polygon({{2, -13}, {-6, 2}, {-1, 2}, {-3, 13}, {7, -3}, {1, -3}})},
        {"light", star({0, 0}, 4, 12, 4, 1)},
        {"shadow", path("M-7 7 Q-12 -6 0 -9 Q11 -8 9 3 Q6 10 1 5 Q5 2 3 -2 Q-3 -5 -4 1 Q-4 6 -7 7 Z")},
        {"leaf", path("M0 -11 Q10 -2 0 11 Q-10 -2 0 -11 Z")},
        {"sound", path("M-2 7 Q-9 5 -7 10 Q-3 13 1 8 L1 -6 L8 -3 V-9 L-2 -12 Z")},
        // Folded into a bird.
        {"paper", polygon({{-13, -5}, {-3, 1}, {-1, -12}, {6, 0}, {13, -6}, {8, 5}, {-1, 9}})},
        {"ink", path("M0 -12 Q2 -5 7 -6 Q4 -1 10 3 Q4 4 5 10 Q0 6 -4 10 Q-4 4 -10 3 Q-5 -1 -7 -6 Q-2 -5 0 -12 Z")},
        {"steam", circle({-4, 2}, 6).add(circle({4, 3}, 6)).add(circle({0, -4}, 6))},
        {"heal", polygon({{-3, -9},
                          {3, -9},
                          {3, -3},
                          {9, -3},
                          {9, 3},
                          {3, 3},
                          {3, 9},
                          {-3, 9},
                          {-3, 3},
                          {-9, 3},
                          {-9, -3},
                          {-3, -3}},
                         1)}};
    return all;
}

// Against neighbours of the same colour.
Color tone(Color color, int i) {
    return i % 3 == 0 ? light(color) : i % 3 == 1 ? color : mix(color, shade(color), 0.6);
}

// A flat ring as it lies on the ground.
Shape groundRing(double radius, double width) { return ring({0, 0}, radius, radius - width).scaled(1, 0.36, {0, 0}); }

// Flies from the middle outwards and is gone. Light and without an outline: the face behind it stays in view.
void fling(Effect& e, const Shape& bit, Color color, double degrees, double from, double to, double begin, double end) {
    // The pin is turned and the piece hangs on it, so a plain climb along "y" becomes a flight
    // along the ray, with the tip pointing outwards.
    const int ray = e.pin({0, 0}, degrees);
    const int piece = e.flat(bit.scaled(0.8, {0, 0}), mix(color, bone, 0.3).faded(0.85), {0, 0}, 0, ray);
    // Fast, then slow: with a reach of 42 the piece is at 35.7 after half its time. Appearing
    // takes 0.08 seconds and fading 0.15, so begin and end must lie more than 0.23 apart to keep
    // the keys in order.
    e.move(piece, "y", {{begin, from}, {(begin + end) / 2, to * 0.85}, {end, to}});
    e.appear(piece, begin, begin + 0.08, end - 0.15, end);
}

void burst(Effect& e, const Shape& bit, Color color, int count, double reach, double seconds) {
    for (int i = 0; i < count; ++i) {
        // Odd pieces fly the full reach, even ones 0.72 of it, and both are turned off the regular
        // star. Of 7 pieces with a reach of 42 the first goes to 30.2 at -8 degrees, the second to
        // 42 at about 63.
        fling(e, bit, tone(color, i), 360.0 * i / count + (i % 2 ? 12 : -8), 8, reach * (i % 2 ? 1 : 0.72), 0, seconds);
    }
}

void flash(Effect& e, Color color, double radius, Point at = {}) {
    const int rays = e.flat(star({0, 0}, 9, radius, radius * 0.5, 2), mix(color, bone, 0.75), at);
    e.move(rays, "sx", {{0, 0.3}, {0.08, 1.1}, {0.2, 1.25}});
    e.move(rays, "sy", {{0, 0.3}, {0.08, 1.1}, {0.2, 1.25}});
    e.move(rays, "a", {{0, 1}, {0.1, 0.9}, {0.22, 0}});
    e.move(rays, "turn", {{0, 0}, {0.22, 20}});
}

// A ring on the ground that runs outwards.
void shock(Effect& e, Color color, double radius, double begin, double end) {
    const int wave = e.ring(radius, radius * 0.2, 0.36, color);
    e.size(wave, {{begin, 0.15}, {end, 1}});
    // A ring that starts late has to be hidden at 0, or it would lie there small and waiting; one
    // that starts at once is at 0.85 from the first moment. The keys stay in order only while end
    // is more than 0.04 seconds after begin.
    e.move(wave, "a", {{0, begin > 0 ? 0.0 : 0.85}, {begin + 0.02, 0.85}, {(begin + end) / 2, 0.8}, {end, 0}});
}

// ---- The three of each theme

// Below the chin of who is struck.
void impact(Effect& e, const Shape& bit, Color color) {
    e.act("Start", 0.5);
    flash(e, color, 21, {0, 14});
    burst(e, bit, color, 7, 42, 0.48);
}

void point(Effect& e, const Shape& bit, Color color) {
    e.act("Start", 0.8);
    shock(e, color, 92, 0, 0.55);
    shock(e, light(color), 60, 0.08, 0.6);
    for (int i = 0; i < 9; ++i) {
        // As 5 and 9 share no divisor, (i * 5) % 9 gives each number from 0 to 8 once: 0, 5, 1, 6
        // and so on, so neighbours never rise right after each other. The last starts at 0.29 and
        // is gone at 0.77, within the 0.8 of the movement.
        const double x = (i - 4) * 17.0, begin = 0.05 + 0.03 * ((i * 5) % 9);
        const int piece = e.paper(bit, tone(color, i), {x, (i % 3 - 1) * 9.0}, (i * 47) % 60 - 30);
        e.move(piece, "y", {{begin, 0}, {begin + 0.25, 46 + 8.0 * (i % 3)}, {begin + 0.45, 30}});
        e.move(piece, "turn", {{begin, 0}, {begin + 0.45, i % 2 ? 90 : -90}});
        e.appear(piece, begin, begin + 0.1, begin + 0.3, begin + 0.48);
    }
}

// Flies to the right, with a tail of smaller ones.
void tile(Effect& e, const Shape& bit, Color color) {
    e.act("Loop", 0.4, true);
    for (int i = 3; i >= 1; --i) {
        const int piece =
            e.flat(bit.scaled(1 - 0.2 * i, {0, 0}), tone(color, i).faded(0.9 - 0.2 * i), {-13.0 * i, 0}, 90);
        e.move(piece, "y", {{0, 0}, {0.1, i % 2 ? 4 : -4}, {0.3, i % 2 ? -4 : 4}, {0.4, 0}});
    }
    const int head = e.paper(bit.scaled(1.4, {0, 0}), color, {0, 0}, 90);
    e.move(head, "sy", {{0, 1}, {0.2, 1.12}, {0.4, 1}});
}

// Takes a shape it does not use, since battleEffects chooses between this and tile by a pointer
// and both need the same parameters. The colour tints only the head.
void arrow(Effect& e, const Shape&, Color color) {
    e.act("Loop", 0.4, true);
    e.paper(path("M-24 -1.5 H12 V1.5 H-24 Z"), wood);
    e.paper(path("M-26 -5 L-16 -1 V1 L-26 5 L-22 0 Z"), bone);
    e.paper(path("M10 -6 L24 0 L10 6 L13 0 Z"), mix(color, steel, 0.5));
}

// ---- Marks that stay on somebody: "Start" brings them, "Loop" keeps them. Feet at the origin.

// Both movements at once: comes during the first, goes on during the second.
struct Lasting {
    // Make this first and the joints afterwards: the destructor runs when the drawing function
    // returns, and only then opens the movements. Do not copy one, or both copies would write the
    // same keys. Initialisers such as {e, 0.35, 0.6} go by the order of the fields, so start and
    // loop have to follow e.
    Effect& e;
    double start = 0.35, loop = 1.2;

    void keep(int joint, std::string_view channel, const Effect::Keys& keys) {
        // Channel and keys are copied, since the caller's own may be gone by the time the
        // destructor reads them.
        kept.push_back({joint, std::string(channel), keys});
    }
    void comes(int joint) { coming.push_back(joint); }
    ~Lasting() {
        e.act("Start", start);
        // Fades in during the first 0.8 of "Start", which is 0.28 of 0.35 seconds. The fading out
        // is put at its end and beyond, so the mark is still fully there when "Loop" takes over.
        for (const int joint : coming) e.appear(joint, 0, start * 0.8, start, start + 1);
        e.act("Loop", loop, true);
        for (const auto& [joint, channel, keys] : kept) e.move(joint, channel, keys);
    }

    struct Kept {
        int joint;
        std::string channel;
        Effect::Keys keys;
    };
    std::vector<Kept> kept;
    std::vector<int> coming;
};

// Round the head; what is behind it is small and drawn first.
void circling(Effect& e, const Shape& bit, Color color, double height, double radius) {
    Lasting l{e};
    constexpr int count = 4, steps = 8;
    for (int i = 0; i < count; ++i) {
        const int piece = e.paper(bit, tone(color, i), {0, -height});
        Effect::Keys x, y, size;
        // One key more than steps: the ninth stands a full turn after the first, at the same
        // place, so the loop closes. After two steps, at 0.3 seconds, the first piece is a quarter
        // turn on: x is 0, it is highest, and with 0.65 smallest. Opposite, in front, it is 1.15.
        for (int k = 0; k <= steps; ++k) {
            const double angle = 2 * 3.14159265 * (static_cast<double>(k) / steps + static_cast<double>(i) / count),
                         time = l.loop * k / steps;
            x.push_back({time, radius * std::cos(angle)});
            y.push_back({time, radius * 0.26 * std::sin(angle)});
            size.push_back({time, 0.9 - 0.25 * std::sin(angle)});
        }
        l.keep(piece, "x", x);
        l.keep(piece, "y", y);
        l.keep(piece, "sx", size);
        l.keep(piece, "sy", size);
        l.comes(piece);
    }
}

// One after the other from the feet to the head, or down, to the left and right of the face.
void streaming(Effect& e, const Shape& bit, Color color, double from, double to, double turn = 0) {
    Lasting l{e};
    e.line = 1.6;
    constexpr int count = 6;
    for (int i = 0; i < count; ++i) {
        // Each is elsewhere on its way when the round begins.
        const double way = static_cast<double>(i) / count, arrival = (1 - way) * l.loop, now = from + (to - from) * way;
        // The piece stands at the height now when the loop begins and reaches the end at arrival.
        // Between 10 and 112 the fourth has way 0.5: it begins at 61, is at 112 after 0.6 seconds,
        // jumps to 10 and is back at 61 after 1.2. If from is greater than to, the same sums let
        // the pieces sink.
        const int piece = e.paper(bit, tone(color, i), {(i % 2 ? 1 : -1) * (31.0 + 6 * (i % 3)), -now}, turn);
        // This one arrives just when the loop ends, so a jump after it would lie outside. The
        // repeat itself brings it back, unseen, as its opacity is 0 at both ends.
        if (i == 0) {
            l.keep(piece, "y", {{0, 0}, {l.loop, to - now}});
            l.keep(piece, "a", {{0, 0}, {0.15, 1}, {l.loop - 0.15, 1}, {l.loop, 0}});
        } else {
            l.keep(piece, "y", {{0, 0}, {arrival, to - now}, {arrival + 0.001, from - now}, {l.loop, 0}});
            // Hides the jump. The arrivals lie 0.2 seconds apart, from 0.2 to 1.0, and the fades
            // need 0.15 on either side. A change of count or loop has to leave that room, or keys
            // fall before 0 or behind the end.
            l.keep(piece, "a", {{0, 1}, {arrival - 0.15, 1}, {arrival, 0}, {arrival + 0.15, 1}, {l.loop, 1}});
        }
        l.comes(piece);
    }
}

void flames(Effect& e, Color color) {
    Lasting l{e, 0.35, 0.6};
    for (int i = 0; i < 5; ++i) {
        const double x = (i - 2) * 14.0, size = i % 2 ? 1.5 : 2.1;
        // Moved up by 10, the shape stands with its base on the joint. So "sy" stretches it from
        // the ground and "turn" sways it around its foot; otherwise it would grow from its middle.
        const int flame = e.paper(bits().at("fire").moved(0, -10).scaled(size, {0, 0}), tone(color, i), {x, 2});
        const int heart =
            e.flat(bits().at("fire").moved(0, -10).scaled(size * 0.5, {0, 0}), energyYellow, {0, -2}, 0, flame);
        l.keep(flame, "sy", {{0, 1}, {0.15, i % 2 ? 1.25 : 0.8}, {0.45, i % 2 ? 0.8 : 1.25}, {0.6, 1}});
        l.keep(flame, "turn", {{0, 0}, {0.15, i % 2 ? 7 : -7}, {0.45, i % 2 ? -7 : 7}, {0.6, 0}});
        l.comes(flame);
        l.comes(heart);
    }
}

// To the left and right of the legs, which stay in view.
void crystals(Effect& e, Color color) {
    Lasting l{e};
    constexpr struct {
        double x, high, lean;
    } shards[] = {{-35, 30, -24}, {35, 34, 24}, {-26, 46, -10}, {27, 42, 12}, {-15, 24, -4}, {15, 22, 6}};
    for (int i = 0; const auto& [x, high, lean] : shards) {
        const int shard = e.paper(polygon({{-7, 4}, {-6, -high * 0.7}, {1, -high}, {7, -high * 0.6}, {8, 4}}),
                                  tone(color, i++), {x, 3}, lean);
        e.flat(polygon({{-3, 0}, {-3, -high * 0.62}, {0, -high * 0.8}, {0, 0}}), bone.faded(0.8), {0, 0}, 0, shard);
        l.keep(shard, "sy", {{0, 1}, {0.6, 1.05}, {1.2, 1}});
        l.keep(shard, "a", {{0, 0.85}, {1.2, 0.85}});
        l.comes(shard);
    }
}

void dome(Effect& e, Color color) {
    Lasting l{e};
    const Shape shape = ellipse({0, -62}, 52, 72);
    // The ellipse reaches from 134 above the origin to 10 below. Half of the stroke of 3 lies
    // outside it, so the box is grown to hold that. Shape and colour are captured by value, so the
    // drawing does not need this function to be still running.
    const int bubble = e.drawn(shape.box().grown(3), [shape, color](Canvas& c) {
        c.fill(shape, color.faded(0.22));
        c.stroke(shape, light(color).faded(0.9), 3);
        c.stroke(path("M-36 -88 Q-28 -116 -8 -122"), bone.faded(0.8), 5);
    });
    l.keep(bubble, "a", {{0, 0.8}, {0.6, 1}, {1.2, 0.8}});
    l.keep(bubble, "sx", {{0, 1}, {0.6, 1.03}, {1.2, 1}});
    l.comes(bubble);
}

// Plates that turn around the body.
void shell(Effect& e, Color color) {
    const Shape plate = path("M-10 -12 Q0 -17 10 -12 V2 Q9 12 0 17 Q-9 12 -10 2 Z");
    circling(e, plate, color, 56, 46);
}

void cage(Effect& e, Color color) {
    Lasting l{e};
    const int frame = e.drawn({-50, -150, 100, 160}, [color](Canvas& c) {
        Cutout bars;
        for (const double x : {-40.0, -20.0, 0.0, 20.0, 40.0})
            bars.add(path("M-2.5 0 V-100 Q0 -104 2.5 -100 V0 Z").moved(x, 0), color);
        bars.add(roundRect(-46, -8, 92, 10, 4), color)
            .add(path("M-46 -98 Q0 -150 46 -98 Q0 -120 -46 -98 Z"), color)
            .draw(c);
    });
    l.keep(frame, "turn", {{0, 0}, {0.3, 1.5}, {0.9, -1.5}, {1.2, 0}});
    l.comes(frame);
}

void target(Effect& e, Color color) {
    Lasting l{e};
    const int mark = e.drawn({-60, -26, 120, 52}, [color](Canvas& c) {
        c.fill(groundRing(56, 7), color);
        c.fill(groundRing(34, 5), color);
        for (const double side : {-1.0, 1.0}) {
            c.fill(path("M60 -3 L38 0 L60 3 Z").scaled(side, 1, {0, 0}), color);
            c.fill(path("M-5 -23 L0 -13 L5 -23 Z").scaled(1, side, {0, 0}), color);
        }
    });
    l.keep(mark, "sx", {{0, 1}, {0.6, 0.88}, {1.2, 1}});
    l.keep(mark, "sy", {{0, 1}, {0.6, 0.88}, {1.2, 1}});
    l.comes(mark);
}

void vines(Effect& e, Color color) {
    Lasting l{e};
    for (int i = 0; i < 3; ++i) {
        const double x = (i - 1) * 24.0, lean = i == 1 ? -1 : 1, high = i == 1 ? 62 : 46;
        const int stem =
            e.paper(strand({{0, 5}, {lean * 13, -high * 0.35}, {-lean * 9, -high * 0.7}, {lean * 7, -high}}, 11, 4),
                    tone(color, i), {x, 0});
        // The place repeats the last point of the strand, so change both together. The leaf is a
        // child of the stem and sways along, and moving it up by 10 puts its lower end on the
        // joint.
        const int leaf = e.paper(bits().at("leaf").moved(0, -10), light(color), {lean * 7, -high}, lean * 40, stem);
        l.keep(stem, "turn", {{0, 0}, {0.4, 4}, {0.9, -4}, {1.2, 0}});
        l.comes(stem);
        l.comes(leaf);
    }
}

void crossed(Effect& e, Color color) {
    Lasting l{e};
    // Drawn around its own middle and then set beside the head, so that "turn" rocks the bubble in
    // place and does not swing it around the feet.
    const int bubble =
        e.drawn({-24, -22, 48, 46},
                [color](Canvas& c) {
                    Cutout()
                        .add(path("M-20 -4 Q-20 -18 0 -18 Q20 -18 20 -4 Q20 8 2 9 L-8 20 L-6 9 Q-20 7 -20 -4 Z"), color)
                        .draw(c);
                    c.stroke(path("M-9 -12 L9 3 M9 -12 L-9 3"), damageRed, 4.5);
                },
                {24, -136});
    l.keep(bubble, "turn", {{0, 0}, {0.3, 8}, {0.9, -8}, {1.2, 0}});
    l.comes(bubble);
}

// ---- On the ground or in the air, once

void spikes(Effect& e, Color color) {
    e.act("Start", 0.8);
    for (int i = 0; i < 7; ++i) {
        const int spike = e.paper(polygon({{-8, 4}, {-2, -34 - 10.0 * (i % 3)}, {8, 4}}), tone(color, i),
                                  {(i - 3) * 15.0, (i % 2) * 6.0}, (i - 3) * 7.0);
        const double begin = 0.03 * std::abs(i - 3);
        e.move(spike, "sy", {{begin, 0.01}, {begin + 0.1, 1.15}, {begin + 0.18, 1}, {0.6, 1}, {0.78, 0.01}});
    }
}

void rings(Effect& e, Color color) {
    e.act("Start", 0.7);
    for (int i = 0; i < 3; ++i) shock(e, tone(color, i), 70 + 16.0 * i, 0.1 * i, 0.42 + 0.12 * i);
}

// Runs to the right over the whole field, a third of the screen high, and leaves a trail.
void wave(Effect& e, Color color) {
    e.act("Start", 0.9);
    // What travels with the front goes through here, so it all keeps one speed, 620 units in 0.6
    // seconds. A piece that starts late is hidden at 0, as in shock.
    const auto run = [&e](int piece, double begin, double strength) {
        e.move(piece, "x", {{begin, 0}, {begin + 0.6, 620}});
        e.move(piece, "sy", {{begin, 0.4}, {begin + 0.25, 1.05}});
        e.move(piece, "a",
               {{0, begin > 0 ? 0.0 : strength},
                {begin + 0.01, strength},
                {begin + 0.42, strength * 0.9},
                {begin + 0.62, 0}});
    };
    run(e.glow(150, color.faded(0.8), {40, -94}), 0, 1);
    // The copies are smaller, fainter and later the further they are behind: the fourth starts at
    // 0.18 seconds with an opacity of 0.18. The front itself comes last.
    for (int i = 4; i >= 0; --i)
        run(e.crescent(221 - 18 * i, color, {0, -205 + 9.0 * i}), 0.045 * i, i ? 0.7 - 0.13 * i : 1);
    for (int i = 0; i < 9; ++i) {
        const int spark =
            e.flat(star({0, 0}, 4, 12, 3), mix(color, bone, 0.5), {60.0 + 62 * i, -30.0 - 37 * ((i * 4) % 5)});
        // A spark lights up about when the front gets there: the last, at 556, begins at 0.52
        // seconds, when the front has gone 537.
        const double begin = 0.08 + 0.055 * i;
        e.move(spark, "y", {{begin, 0}, {begin + 0.3, 30}});
        e.appear(spark, begin, begin + 0.05, begin + 0.2, begin + 0.32);
    }
    // As a missile it is a wall, slow and cold: frost grows on its rim.
    constexpr double round = 0.8, high = 300;
    constexpr Color cold = 0x9FD4F2;
    e.act("Loop", round, true);
    for (int i = 2; i >= 0; --i) {
        const int front = e.crescent(high - 40 * i, cold, {-44.0 * i, -high + 20 * i});
        e.move(front, "x", {{0, 0}, {round / 2, 10.0 + 6 * i}, {round, 0}});
    }
    for (int i = 0; i < 7; ++i) {
        // A parabola stands in for the rim: 0 at both ends and 0.26 of the height, 78, in the
        // middle. The fourth spike has along 0.5, so it sits at x 74, y -150 and points straight
        // ahead; the first, near the top, is turned by -30 degrees.
        const double along = (i + 0.5) / 7, bulge = 4 * along * (1 - along) * high * 0.26;
        const int spike = e.paper(polygon({{-6, -17}, {52.0 + 20 * (i % 2), 0}, {-6, 17}}, 2), i % 2 ? bone : cold,
                                  {bulge - 4, -high + along * high}, 70 * (along - 0.5));
        e.move(spike, "sx", {{0, i % 2 ? 1 : 0.6}, {round / 2, i % 2 ? 0.6 : 1}, {round, i % 2 ? 1 : 0.6}});
    }
}

void gust(Effect& e, Color color) {
    e.act("Start", 0.9);
    for (int i = 0; i < 5; ++i) {
        const Shape swirl = path("M0 0 Q60 -12 90 0 Q112 10 100 20 Q88 26 84 14 Q90 18 94 14 Q94 6 84 5 Q50 -2 0 4 Z");
        const int breeze = e.flat(swirl, tone(color, i).faded(0.9), {-40.0 + 14 * i, -20.0 - 22 * i});
        const double begin = 0.06 * i;
        e.move(breeze, "x", {{begin, -30}, {begin + 0.55, 120}});
        e.move(breeze, "sx", {{begin, 0.2}, {begin + 0.25, 1.2}});
        // Opacity 0 is given twice to hold the swirl back until its turn. The second key is at
        // begin + 0.01, so that the first swirl, whose begin is 0, does not get two keys for one
        // time.
        e.move(breeze, "a", {{0, 0}, {begin + 0.01, 0}, {begin + 0.1, 1}, {begin + 0.4, 0.8}, {begin + 0.56, 0}});
    }
}

// Down from the sky onto the feet.
void bolt(Effect& e, Color color) {
    e.act("Start", 0.55);
    const Shape zigzag = polygon({{8, -300},
                                  {-20, -190},
                                  {2, -190},
                                  {-24, -90},
                                  {0, -92},
                                  {-8, 4},
                                  {30, -112},
                                  {8, -110},
                                  {32, -206},
                                  {10, -206},
                                  {30, -300}});
    const int stroke = e.paper(zigzag, color);
    e.move(stroke, "a", {{0, 1}, {0.12, 1}, {0.16, 0.2}, {0.2, 1}, {0.34, 1}, {0.5, 0}});
    // Going from 1 to -1 mirrors the bolt around the line above the feet. It is narrowest at 0.14,
    // close to the dip in opacity at 0.16, so it looks like a second bolt. The tip is only 8 from
    // that line and stays near the feet.
    e.move(stroke, "sx", {{0, 1.5}, {0.1, 1}, {0.18, -1}, {0.3, -1}});
    shock(e, color, 62, 0.04, 0.5);
    flash(e, color, 40);
}

// Between two fighters: long and level, cut to length by the view.
void chain(Effect& e, Color color) {
    e.act("Start", 0.35);
    std::vector<Point> upper, lower;
    for (int i = 0; i <= 24; ++i) {
        const double x = -480 + 40.0 * i, y = (i % 2 ? 13 : -13) * (i % 3 ? 1 : 0.5);
        upper.push_back({x, y - 4});
        // Put in at the front, so that the lower edge runs from right to left. Joined to the upper
        // one it closes a band 8 units thick; in the same order the outline would cross itself.
        lower.insert(lower.begin(), {x, y + 4});
    }
    upper.insert(upper.end(), lower.begin(), lower.end());
    const int stroke = e.paper(polygon(upper), color);
    e.move(stroke, "sy", {{0, 1}, {0.08, -1.2}, {0.16, 1}, {0.24, -0.8}, {0.35, 0.5}});
    e.move(stroke, "a", {{0, 1}, {0.25, 1}, {0.35, 0}});
}

// ---- Missiles with a shape of their own; they fly to the right

void missile(Effect& e, const Shape& shape, Color color, bool tumbles, bool burns) {
    e.act("Loop", 0.6, true);
    if (burns) {
        // Turned by -90 degrees, the tips point to the left, away from the flight. The flames get
        // smaller to the rear: 1.7, 1.3 and 0.9.
        for (int i = 0; i < 3; ++i) {
            const int flame = e.flat(bits().at("fire").scaled(1.7 - 0.4 * i, {0, 0}),
                                     i == 1 ? Color(energyYellow) : Color(ember), {-20.0 - 10 * i, 0}, -90);
            e.move(flame, "sy", {{0, 1}, {0.15, 1.4}, {0.3, 0.8}, {0.45, 1.3}, {0.6, 1}});
        }
    }
    const int body = e.paper(shape, color);
    if (tumbles) e.move(body, "turn", {{0, 0}, {0.3, 180}, {0.6, 360}});
}

void crate(Effect& e, Color color) {
    e.act("Loop", 0.6, true);
    const int box = e.drawn({-24, -24, 48, 48}, [color](Canvas& c) {
        Cutout().add(roundRect(-20, -20, 40, 40, 3), color).draw(c);
        c.stroke(path("M-18 -8 H18 M-18 8 H18 M-18 -18 L18 18"), shade(color), 3);
    });
    e.move(box, "turn", {{0, 0}, {0.3, 180}, {0.6, 360}});
}

// Something from content/pictures flies, with its shimmer behind it.
void thrown(Effect& e, std::string_view object, Color shimmer, double size, bool tumbles) {
    e.act("Loop", 0.6, true);
    for (int i = 2; i >= 1; --i) e.glow(size * (0.75 - 0.2 * i), shimmer.faded(0.6), {-0.45 * size * i, 0});
    const Box box{-size / 2, -size / 2, size, size};
    // This copies everything, but object is only a view, so its characters have to live until the
    // picture is drawn. The callers give literals, which last as long as the program.
    const int body = e.drawn(box.grown(4), [=](Canvas& c) {
        c.in(box, [&] {
            c.line = 4;
            drawObject(c, object);
        });
    });
    if (tumbles) {
        e.move(body, "turn", {{0, 0}, {0.3, 180}, {0.6, 360}});
    } else {
        e.move(body, "sy", {{0, 1}, {0.15, 0.75}, {0.3, 1}, {0.45, 0.75}, {0.6, 1}});
    }
}

void lamp(Effect& e, Color color) {
    e.act("Loop", 0.6, true);
    e.glow(34, color.faded(0.9));
    const int body = e.paper(path("M-8 -10 H8 L11 10 H-11 Z").add(path("M-12 -10 L0 -20 L12 -10 Z")), color);
    e.move(body, "turn", {{0, -20}, {0.3, 20}, {0.6, -20}});
}

void net(Effect& e, Color color) {
    e.act("Loop", 0.6, true);
    const int mesh = e.drawn({-30, -30, 60, 60}, [color](Canvas& c) {
        // The dark ring of 9 under the coloured one of 4 leaves 2.5 on either side as an outline.
        c.stroke(circle({0, 0}, 24), ink, 9);
        c.stroke(circle({0, 0}, 24), color, 4);
        c.stroke(path("M-20 -12 H20 M-24 0 H24 M-20 12 H20 M-12 -20 V20 M0 -24 V24 M12 -20 V20"), color, 2.4);
    });
    e.move(mesh, "turn", {{0, 0}, {0.3, 180}, {0.6, 360}});
}

void orb(Effect& e, Color color) {
    e.act("Loop", 0.5, true);
    e.glow(34, color.faded(0.9));
    for (int i = 2; i >= 0; --i) {
        const int ball = e.paper(circle({0, 0}, 13.0 - 3 * i), tone(color, i), {-13.0 * i, 0});
        e.move(ball, "sx", {{0, 1}, {0.25, 1.15}, {0.5, 1}});
    }
}

// What a row of effects.txt may name as its shape. Each entry takes just an effect and a colour,
// so functions that need more are wrapped in a lambda. Those run when an effect is made, not while
// the map is built.
const std::map<std::string, DrawEffect, std::less<>> shapes{
    {"lightning", [](Effect& e, Color c) { bolt(e, c); }},
    {"chain", chain},
    {"shell", shell},
    {"flames", flames},
    {"cage", cage},
    {"crystals", crystals},
    {"streaks",
     [](Effect& e, Color c) {
         streaming(e, polygon({{-3, 14}, {0, -16}, {3, 14}}), c, 10, 112);
     }},
    {"sparkles", [](Effect& e, Color c) { streaming(e, bits().at("heal"), c, 10, 118); }},
    {"target", target},
    {"rising",
     [](Effect& e, Color c) {
         streaming(e, polygon({{-9, 6}, {0, -6}, {9, 6}, {9, 12}, {0, 0}, {-9, 12}}), c, 8, 116);
     }},
    {"falling",
     [](Effect& e, Color c) {
         streaming(e, polygon({{-9, 6}, {0, -6}, {9, 6}, {9, 12}, {0, 0}, {-9, 12}}), c, 116, 8, 180);
     }},
    {"vines", vines},
    {"wisps",
     [](Effect& e, Color c) {
         circling(e, bits().at("shadow").scaled(1.2, {0, 0}), c, 60, 48);
     }},
    {"dome", dome},
    {"crossed", crossed},
    {"stars",
     [](Effect& e, Color c) {
         circling(e, star({0, 0}, 5, 9, 4, 1), c, 134, 28);
     }},
    {"ring", rings},
    {"spikes", spikes},
    {"wave", wave},
    {"gust", gust},
    {"crate", crate},
    {"crow", [](Effect& e, Color c) { thrown(e, "crow", c, 88, false); }},
    {"bomb", [](Effect& e, Color c) { thrown(e, "bomb", c, 76, true); }},
    {"blade",
     [](Effect& e, Color c) {
         missile(e, path("M-20 -4 H-6 V-7 H-2 V-4 H14 L22 0 L14 4 H-2 V7 H-6 V4 H-20 Z"), c, true, false);
     }},
    {"lamp", lamp},
    {"net", net},
    {"rock",
     [](Effect& e, Color c) {
         missile(e, polygon({{-16, -6}, {-4, -16}, {12, -13}, {17, 2}, {8, 14}, {-10, 13}}, 3), c, true, false);
     }},
    {"rocket",
     [](Effect& e, Color c) {
         missile(e, path("M-18 -7 H8 Q20 -6 26 0 Q20 6 8 7 H-18 L-26 13 L-23 0 L-26 -13 Z"), c, false, true);
     }},
    {"spear",
     [](Effect& e, Color c) { missile(e, path("M-34 -2 H18 L16 -6 L34 0 L16 6 L18 2 H-34 Z"), c, false, true); }},
    {"bullet",
     [](Effect& e, Color c) {
         missile(e, path("M-16 -3 H6 Q14 -3 16 0 Q14 3 6 3 H-16 Q-19 0 -16 -3 Z"), c, false, false);
     }},
    {"orb", orb}};

Skeleton make(const std::string& name, const std::string& shape, Color color) {
    Effect effect(name);
    // Shapes from the map above win over an ultimate of the same name. An unknown one ends the
    // whole build, since battleEffects does not catch the exception.
    if (const auto draw = shapes.find(shape); draw != shapes.end()) {
        draw->second(effect, color);
    } else if (const DrawEffect drawUltimate = findUltimate(shape)) {
        // Large and soon gone.
        effect.line = 6;
        effect.fineness = 0.68;
        drawUltimate(effect, color);
    } else {
        throw std::runtime_error("nobody can draw the effect \"" + shape + "\"");
    }
    return effect.finished();
}

Skeleton make(const std::string& name, void (*draw)(Effect&, const Shape&, Color), const Shape& bit, Color color) {
    Effect effect(name);
    draw(effect, bit, color);
    return effect.finished();
}

}  // namespace

std::vector<Skeleton> battleEffects(const std::string& folder) {
    std::vector<Skeleton> effects;
    for (const Value& row : readColumns(folder + "/../data/themes.txt")) {
        const std::string theme = row["theme"].text();
        const auto bit = bits().find(theme);
        if (bit == bits().end()) throw std::runtime_error("nothing flies about for the theme \"" + theme + "\"");
        const Color color = colorNamed(row["colour"].text());
        effects.push_back(make("eff_impact_" + theme, impact, bit->second, color));
        effects.push_back(make("eff_point_" + theme, point, bit->second, color));
        effects.push_back(make("eff_tile_" + theme, theme == "arrow" ? arrow : tile, bit->second, color));
    }
    for (const Value& row : readColumns(folder + "/../data/effects.txt")) {
        // A row takes the place of an effect already made under its name, from a theme or an
        // earlier row, so the last one wins. The old one has to go before the new is added, as
        // both would match.
        const std::string name = row["effect"].text(), shape = row["shape"].text();
        // The screen draws its own "eff_point_light", on the theme's name.
        std::erase_if(effects, [&](const Skeleton& known) { return known.name == name; });
        effects.push_back(make(name, shape, colorNamed(row["colour"].text())));
    }
    return effects;
}

void drawSmallRocket(const std::string& file) {
    Canvas canvas(44, 22);
    canvas.line = 2.2;
    // The origin moves to {24, 11}, so that the rocket, drawn from -23 to 16, lies between 1 and
    // 40 on a canvas 44 wide. The flame comes first and the body after it.
    canvas.at({24, 11}, 1, [&] {
        canvas.fill(path("M-10 0 Q-16 -7 -23 -2 L-18 0 L-23 2 Q-16 7 -10 0 Z"), energyYellow);
        Cutout().add(path("M-10 -4 H6 Q13 -3 16 0 Q13 3 6 4 H-10 L-14 8 V-8 Z"), ember).draw(canvas);
    });
    canvas.save(file);
}
