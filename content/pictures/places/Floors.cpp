/*
 * Paints the ground of a scene in one of several named styles, in perspective towards one
 * vanishing point. layFloor finds the painter for a name, starts the dice from the ground's seed,
 * clips the canvas to the outline of the ground and lets the painter work inside it. Painters lay
 * a base first and put their pieces on top, and some begin by calling another painter. Points come
 * from Eye::at for rings, boards and plates, or from Way::at for lanes that curve to the landmark.
 * The dice are shared through Laying, so a draw added early changes the random choices after it.
 */
#include "content/pictures/places/Floors.h"

#include <algorithm>
#include <cmath>
#include <map>
#include <numbers>
#include <stdexcept>
#include <string>

using namespace art;

namespace scenery {

namespace {

constexpr double pi = std::numbers::pi;
// Below it, things on the ground are near enough to show their edges.
constexpr double nearFrom = 470;

// Passed by reference from a painter to its helpers. Canvas and ground belong to the caller, so it
// must not outlive the call; the dice are its own and move on with each draw.
struct Laying {
    Canvas& c;
    const Ground& ground;
    Dice dice;

    double width() const { return c.width(); }
    double height() const { return c.height(); }
    // 0 where the ground begins, 1 at the near edge.
    double nearness(double y) const { return (y - ground.top) / (height() - ground.top); }
    Color tone(double y) const { return mix(ground.far, ground.near, std::clamp(nearness(y), 0.0, 1.0)); }
    // One stone or board differs from the next, less so behind the fighters.
    Color any(double y, double strength = 0.1) {
        // The spread is full from y 470 down and falls to a fifth at the far end. With strength
        // 0.1 a near stone is mixed up to 0.26 towards a lighter or darker tone, a far one up to
        // 0.052. ground.top has to lie above nearFrom.
        const double part = strength * std::clamp((y - ground.top) / (nearFrom - ground.top), 0.2, 1.0);
        const Color own = tone(y);
        return dice.chance(0.5) ? mix(own, light(own), dice.between(0, 2.6 * part))
                                : mix(own, shade(own), dice.between(0, 2.6 * part));
    }
    void base(Color near, Color far) const {
        c.fill(rect(0, ground.top - 8, width(), height()), {0, ground.top}, far, {0, height()}, near);
    }
    void base() const { base(ground.near, ground.far); }

    // A piece of paving. Near ones catch the light on their upper left edge.
    void slab(const Shape& shape, Color color) const {
        const Box box = shape.box();
        // Painters may hand in pieces that are out of view: those wholly right, left or below the
        // picture are dropped here.
        if (box.x > width() || box.x + box.width < 0 || box.y > height() || box.width <= 0) return;
        if (box.y + box.height < nearFrom) return c.fill(shape, color);
        const double rim = std::min(1.8, 0.7 + (box.y - nearFrom) / 160);
        // The whole piece is first painted in the lit colour. Its own colour follows, shifted
        // right and down and clipped to the piece, so only a sliver at the upper left stays lit.
        c.fill(shape, mix(color, ground.light.sun, 0.5));
        c.inside(shape, [&] { c.fill(shape.moved(rim * 0.6, rim), color); });
    }
    // A soft step in the ground, lit along its edge.
    void step(double top, double swing, Color color, std::uint32_t salt) const {
        const Shape edge = ridge(width(), height(), top, swing, 640, ground.seed + salt);
        // The shadow goes first: the fills after it cover its lower part and leave what falls on
        // the ground behind the step.
        c.soft(9, Blend::Over, 0.3, [&] { c.stroke(edge.moved(0, -3), ground.light.shadow, 7); });
        c.fill(edge, mix(color, light(color), 0.5));
        c.fill(edge.moved(0, 2), {0, top}, color, {0, top + 190}, mix(color, ground.near, 0.5));
    }
};

// ---- Ways that swing from the near left to the landmark

struct Way {
    const Ground& ground;
    double from;

    // `side` in widths of the ground at that distance. `part` runs from the far end (0) to the near edge (1).
    Point at(double part, double side) const {
        // closeness is 1 / away, so heights agree with Eye::at: part 0 lands on ground.top, part 1
        // at the near edge. The swing blends an eased curve with a straight line; at part 0.25 it
        // is 0.156 * 0.45 + 0.25 * 0.55, about 0.21.
        const double last = 1 / ground.lastAway(), closeness = last + (1 - last) * part;
        const double swing = part * part * (3 - 2 * part) * 0.45 + part * 0.55;
        return {ground.eye.vanishing.x + (from - ground.eye.vanishing.x) * swing + 1000 * side * closeness,
                ground.eye.vanishing.y + ground.eye.depth * closeness};
    }
    // The part of the way that lies so far away.
    double partAt(double away) const {
        // The inverse of closeness in at(). If the ground ends 5 away, something 2 away lies at
        // (0.5 - 0.2) / 0.8 = 0.375. Distances below 1 give parts above 1.
        const double last = 1 / ground.lastAway();
        return (1 / away - last) / (1 - last);
    }
    Shape strip(double left, double right, double begin = 0, double end = 1.08) const {
        constexpr int steps = 30;
        // Down one side from far to near and back up the other, so the points go round the strip
        // in order. The default end of 1.08 lies past the near edge.
        std::vector<Point> edge;
        for (int i = 0; i <= steps; ++i) edge.push_back(at(begin + (end - begin) * i / steps, left));
        for (int i = steps; i >= 0; --i) edge.push_back(at(begin + (end - begin) * i / steps, right));
        return polygon(edge);
    }
};

// ---- Floors

// Stones in rings about the middle, a gutter, and larger slabs around it.
void cobbles(Laying& l) {
    const Eye& eye = l.ground.eye;
    const Color joint = mix(l.ground.near, shade(l.ground.near), 0.75);
    l.base(joint, mix(l.ground.far, joint, 0.3));
    constexpr double middleAway = 2.85, gutter = 1.56, gutterWidth = 0.12, gap = 0.007;
    // Eye::at turned round: the side that puts the centre of the rings at x `middle` when it is
    // 2.85 away.
    const double middleSide = (l.ground.middle - eye.vanishing.x) * middleAway / 1000;
    const auto at = [&](double radius, double angle) {
        // Angle 0 points away from the viewer. Wide rings reach behind the viewer, where away
        // would be zero or negative and the perspective would break down or flip, so 0.8 is the
        // least.
        return eye.at(middleSide + radius * std::sin(angle), std::max(0.8, middleAway + radius * std::cos(angle)));
    };
    const auto ringOfStones = [&](double inner, double outer, double length, double strength) {
        // As many stones as fit along the outer rim, but at least five. A ring with an outer
        // radius of 0.6 gets 22 stones of length 0.17; the innermost, at 0.12, would get 4.
        const int count = std::max(5, static_cast<int>(2 * pi * outer / length));
        const double turn = l.dice.between(0, 1);
        double from = 0;
        for (int i = 0; i < count; ++i) {
            // Ends shift by up to 0.16 of a stone. The last one ends exactly at count, where the
            // first began, so the ring closes evenly.
            const double to = i + 1 == count ? count : i + 1 + l.dice.between(-0.16, 0.16);
            const double begin = (from + turn) * 2 * pi / count + gap / outer,
                         end = (to + turn) * 2 * pi / count - gap / outer;
            from = to;
            const double away = middleAway + outer * std::cos((begin + end) / 2);
            if (away < 0.8 || away > l.ground.lastAway() + 0.5) continue;
            std::vector<Point> corners;
            for (int k = 0; k <= 3; ++k) corners.push_back(at(outer - gap, begin + (end - begin) * k / 3));
            for (int k = 3; k >= 0; --k) corners.push_back(at(inner + gap, begin + (end - begin) * k / 3));
            l.slab(polygon(corners, away < 2.4 ? 3 : 1), l.any(corners[1].y, strength));
        }
    };
    // Thirteen rings, from the centre to 1.56. The 0.01 taken from the limit keeps rounding in the
    // repeated addition from letting a fourteenth in. gutterWidth is the depth of each of these
    // rings; the gutter itself is the 0.07 left free before the next loop begins.
    for (double radius = 0; radius < gutter - 0.01; radius += gutterWidth)
        ringOfStones(std::max(radius, 0.01), radius + gutterWidth, 0.17, 0.1);
    // The gutter between them stays dark.
    for (double radius = gutter + 0.07; radius < 5; radius += 0.19) ringOfStones(radius, radius + 0.19, 0.25, 0.12);
}

void planks(Laying& l) {
    const Eye& eye = l.ground.eye;
    const Color joint = mix(shade(l.ground.near), shade(shade(l.ground.near)), 0.5);
    l.base(joint, mix(l.ground.far, joint, 0.5));
    constexpr double board = 0.17, gap = 0.0045;
    for (int i = -30; i < 30; ++i) {
        const double left = i * board + gap, right = left + board - 2 * gap;
        // Each row of boards begins at its own distance, so the ends don't line up across the
        // floor. Lengths grow by a factor, not by a fixed step: from 0.8, a factor of 1.5 ends the
        // board at 1.2.
        for (double away = l.dice.between(0.6, 1); away < l.ground.lastAway();) {
            const double next = away * l.dice.between(1.35, 2.1), end = std::min(next, l.ground.lastAway());
            const double close = 0.004 * away;
            const Point nearEnd = eye.at(left, away + close);
            const Shape shape =
                polygon({nearEnd, eye.at(left, end - close), eye.at(right, end - close), eye.at(right, away + close)});
            l.slab(shape, l.any(std::min(nearEnd.y, l.height()), 0.1));
            if (nearEnd.y > nearFrom && nearEnd.y < l.height())
                for (const double side : {left + board * 0.2, right - board * 0.2})
                    l.c.fill(ellipse(eye.at(side, away * 1.03), 3.4 / away, 2.4 / away), joint);
            away = next;
        }
    }
}

void carpet(Laying& l) {
    planks(l);
    const Eye& eye = l.ground.eye;
    const double last = l.ground.lastAway();
    // It swings to the calm middle.
    const double near = (l.ground.middle - eye.vanishing.x) / 1000;
    // The far end keeps only 0.6 of the sideways offset, so the carpet leans towards the vanishing
    // point more strongly than the boards do. The near end, at 0.95, lies just past the near edge.
    const auto strip = [&](double left, double right) {
        return polygon({eye.at(near + left, 0.95), eye.at(near * 0.6 + left, last), eye.at(near * 0.6 + right, last),
                        eye.at(near + right, 0.95)});
    };
    const Color cloth = mix(l.ground.far, 0xC8707C, 0.5), hem = mix(l.ground.far, gold, 0.6);
    l.c.soft(8, Blend::Multiply, 0.5, [&] { l.c.fill(strip(-0.26, 0.28), l.ground.light.shadow); });
    l.c.fill(strip(-0.26, 0.26), cloth);
    for (const double side : {-1.0, 1.0}) {
        l.c.fill(strip(side * 0.235, side * 0.215), hem);
        l.c.fill(strip(side * 0.2, side * 0.194), hem);
    }
}

// Draws nothing from the dice, so the floors built on it start their own scatter from the seed.
// Each step takes its tone from a little below its top, to stand out from the ground behind.
void earth(Laying& l) {
    l.base();
    const double top = l.ground.top, depth = l.height() - top;
    l.step(top + depth * 0.1, 7, l.tone(top + depth * 0.14), 1);
    l.step(top + depth * 0.5, 12, l.tone(top + depth * 0.62), 2);
}

// Grass and stones lie beside the fighters and below them.
void strew(Laying& l, int count, const std::function<void(Point, double)>& put) {
    for (int i = 0; i < count; ++i) {
        const double part = l.dice.between(0.08, 1);
        Point at{l.dice.between(0, l.width()), l.ground.top + (l.height() - l.ground.top) * part};
        // In the upper half x is squeezed to the sides. On a canvas 1280 wide 600 becomes 252 and
        // 1000 becomes 1162, which leaves the middle from 269 to 1011 empty.
        if (part < 0.52) at.x = at.x < l.width() / 2 ? at.x * 0.42 : l.width() - (l.width() - at.x) * 0.42;
        put(at, 0.35 + part);
    }
}

void pebbles(Laying& l, int count) {
    strew(l, count, [&](Point at, double size) {
        const Color stone = mix(l.tone(at.y), shade(l.tone(at.y)), 0.5);
        l.c.fill(ellipse(at + Point{2, 2}, 9 * size, 4 * size), stone.faded(0.5));
        prop(l.c, rock(at, 17 * size, 11 * size, l.ground.seed + static_cast<std::uint32_t>(at.x)),
             mix(l.tone(at.y), 0xB0A498, 0.4), 0);
    });
}

void tufts(Laying& l, int count) {
    strew(l, count, [&](Point at, double size) {
        const Color green = mix(shade(l.tone(at.y)), moss, 0.25);
        l.c.fill(grass(at, 30 * size, 17 * size, l.ground.seed + static_cast<std::uint32_t>(at.x)), green);
    });
}

void track(Laying& l) {
    earth(l);
    const Way way{l.ground, 330};
    const Color rut = mix(l.ground.near, shade(l.ground.near), 0.55);
    l.c.soft(10, Blend::Over, 0.34, [&] { l.c.fill(way.strip(-0.22, 0.22), light(l.ground.near)); });
    for (const double side : {-0.13, 0.13}) {
        l.c.fill(way.strip(side - 0.021, side + 0.021), rut.faded(0.62));
        l.c.fill(way.strip(side + 0.016, side + 0.024), light(l.ground.near).faded(0.6));
    }
    pebbles(l, 13);
}

void rails(Laying& l) {
    earth(l);
    const Way way{l.ground, 300};
    const Color timber = mix(l.ground.near, leather, 0.5);
    for (double away = l.ground.lastAway(); away > 0.92; away *= 0.945) {
        // `next` lies slightly nearer along the way, and its drop in y gives the thickness. The
        // step grows from 0.004 at the far end to 0.02 at the near edge.
        const double part = way.partAt(away), next = part + 0.016 * (0.25 + part);
        const Point left = way.at(part, -0.21), right = way.at(part, 0.21), under = way.at(next, -0.21);
        const double thick = (under.y - left.y) * 1.5;
        l.c.fill(polygon({left, right, right + Point{-thick * 0.5, thick}, left + Point{-thick * 0.5, thick}}, 1),
                 mix(l.tone(left.y), timber, 0.55));
    }
    for (const double side : {-0.13, 0.13}) {
        l.c.fill(way.strip(side - 0.005, side + 0.016), shade(shade(l.ground.near)));
        l.c.fill(way.strip(side - 0.012, side + 0.006), mix(l.ground.far, steel, 0.65));
    }
    pebbles(l, 12);
}

// Raked, with stones along its edge.
void rakedPath(Laying& l) {
    earth(l);
    tufts(l, 16);
    const Way way{l.ground, 380};
    const Color gravel = mix(l.ground.far, light(l.ground.far), 0.7);
    l.c.soft(7, Blend::Multiply, 0.5, [&] { l.c.fill(way.strip(-0.27, 0.29), l.ground.light.shadow); });
    l.c.fill(way.strip(-0.26, 0.26), gravel);
    // Nine lines, from -0.22 to 0.22. The limit of 0.23 leaves room for rounding, so the last one
    // isn't lost.
    for (double side = -0.22; side < 0.23; side += 0.055)
        l.c.fill(way.strip(side - 0.004, side + 0.004), mix(gravel, l.ground.near, 0.55));
    for (const double side : {-0.28, 0.28})
        for (double away = l.ground.lastAway(); away > 0.9; away *= 0.93) {
            const double part = way.partAt(away), size = 42 / away * l.dice.between(0.8, 1.15);
            const Point at = way.at(part, side);
            l.slab(ellipse(at, size, size * 0.46), mix(l.tone(at.y), 0xB8AEAA, 0.5));
        }
}

void meadow(Laying& l) {
    l.base();
    const double top = l.ground.top, depth = l.height() - top;
    for (const auto& [part, swing] : {std::pair{0.09, 5.0}, {0.26, 9.0}, {0.58, 14.0}})
        l.step(top + depth * part, swing, l.tone(top + depth * part * 1.25), static_cast<std::uint32_t>(part * 100));
}

// Stripes as the mower leaves them, towards the landmark.
void mown(Laying& l) {
    meadow(l);
    tufts(l, 34);
    const Way way{l.ground, 400};
    const Color cut = mix(l.ground.far, light(l.ground.far), 0.55);
    l.c.soft(5, Blend::Over, 0.75, [&] { l.c.fill(way.strip(-0.3, 0.3), cut); });
    // Four dark stripes 0.08 wide with gaps of the same width between them, where the cut ground
    // shows as the light stripes.
    for (const double side : {-0.24, -0.08, 0.08, 0.24})
        l.c.fill(way.strip(side - 0.04, side + 0.04), l.ground.near.faded(0.2));
    strew(l, 26, [&](Point at, double size) {
        const Color petals[] = {bone, 0xF2D25A, 0xE88AA0};
        // The whole part of x picks the petals: 251 % 3 is 2, the third colour. strew hands out no
        // negative x, so the index stays in range.
        l.c.fill(circle(at, 3.4 * size), petals[static_cast<int>(at.x) % 3]);
        l.c.fill(circle(at, 1.3 * size), brass);
    });
}

void puddle(Laying& l, Point at, double wide) {
    const Color water = mix(l.ground.light.sky[1], l.ground.light.sun, 0.3);
    const Shape shape = ellipse(at, wide, wide * 0.17);
    // Lies 2.5 higher than the water, which then covers the rest of it, so a dark line remains
    // along the far bank.
    l.c.fill(shape.moved(0, -2.5), mix(shade(l.tone(at.y)), l.ground.light.shadow, 0.4));
    l.c.fill(shape, {0, at.y - wide * 0.17}, mix(water, l.ground.light.dusk, 0.35), {0, at.y + wide * 0.17},
             mix(water, bone, 0.25));
    l.c.fill(roundRect(at.x - wide * 0.4, at.y - wide * 0.03, wide * 0.62, 2.4, 1.2)
                 .add(roundRect(at.x - wide * 0.1, at.y + wide * 0.05, wide * 0.7, 2.4, 1.2)),
             bone.faded(0.55));
}

// Slices of a trunk lead over wet ground.
void steppingStones(Laying& l) {
    meadow(l);
    for (const auto& [x, y, wide] :
         {std::tuple{196.0, 520.0, 150.0}, {1180.0, 498.0, 150.0}, {410.0, 646.0, 96.0}, {1010.0, 624.0, 128.0}})
        puddle(l, {x, y}, wide);
    tufts(l, 44);
    const Way way{l.ground, 520};
    for (double away = l.ground.lastAway() * 0.93; away > 0.95; away *= 0.84) {
        const double part = way.partAt(away), size = 78 / away;
        const Point at = way.at(part, 0.03 * std::sin(away * 9));
        const Color face = mix(l.tone(at.y), 0xC8B49C, 0.55);
        l.c.fill(ellipse(at + Point{size * 0.1, size * 0.2}, size * 1.04, size * 0.36),
                 mix(shade(l.tone(at.y)), l.ground.light.dusk, 0.4).faded(0.6));
        l.c.fill(ellipse(at + Point{0, size * 0.09}, size, size * 0.34), mix(face, shade(face), 0.8));
        l.c.fill(ellipse(at, size, size * 0.34), face);
        for (const double ring : {0.68, 0.36})
            l.c.stroke(ellipse(at, size * ring, size * ring * 0.34), mix(face, shade(face), 0.4), size * 0.03);
    }
}

// Raked in rings about the middle.
void sand(Laying& l) {
    l.base();
    const Eye& eye = l.ground.eye;
    constexpr double middleAway = 2.85;
    const double middleSide = (l.ground.middle - eye.vanishing.x) * middleAway / 1000;
    int number = 0;
    for (double radius = 0.3; radius < 4.6; radius += 0.115, ++number) {
        const auto furrow = [&](double reach) {
            std::vector<Point> line;
            for (int i = 0; i <= 90; ++i) {
                // Steps of 4 degrees. Only the sideways part wavers, by 1.2 percent in five waves,
                // and `number` shifts the waves so that neighbouring furrows differ.
                const double angle = 2 * pi * i / 90, away = middleAway + reach * std::cos(angle);
                line.push_back(eye.at(middleSide + reach * std::sin(angle) * (1 + 0.012 * std::sin(5 * angle + number)),
                                      std::max(away, 0.8)));
            }
            return polygon(line);
        };
        const double strength = number % 4 ? 0.4 : 0.8;
        const Shape line = furrow(radius);
        l.c.stroke(line.moved(0, 1.6), mix(light(l.ground.far), l.ground.light.sun, 0.4).faded(strength), 1.8);
        l.c.stroke(line, mix(l.ground.near, shade(l.ground.near), 0.8).faded(strength * 0.75), number % 4 ? 1.3 : 2);
    }
}

void snow(Laying& l) {
    l.base();
    const double top = l.ground.top, depth = l.height() - top;
    l.step(top + depth * 0.13, 10, l.tone(top + depth * 0.2), 1);
    l.step(top + depth * 0.6, 14, l.tone(top + depth * 0.75), 2);
    const Way way{l.ground, 370};
    const Color blue = mix(l.ground.near, l.ground.light.shadow, 0.3);
    l.c.soft(12, Blend::Over, 0.4, [&] { l.c.fill(way.strip(-0.2, 0.2), blue); });
    for (const double side : {-0.09, 0.09}) {
        l.c.fill(way.strip(side - 0.013, side + 0.013), mix(l.ground.near, l.ground.light.shadow, 0.42));
        l.c.fill(way.strip(side + 0.010, side + 0.018), bone.faded(0.85));
    }
    strew(l, 22, [&](Point at, double size) {
        l.c.fill(ellipse(at + Point{3, 3}, 40 * size, 3.4 * size), blue.faded(0.7));
        l.c.fill(ellipse(at, 40 * size, 3 * size), mix(l.ground.far, bone, 0.7));
    });
}

// A crust over fire. It breaks at both sides, and holds where the fighters stand.
void cracks(Laying& l) {
    earth(l);
    const Eye& eye = l.ground.eye;
    constexpr int across = 17, deep = 9;
    constexpr double plate = 0.42;
    Point corners[deep][across];
    double away = 0.86;
    // Corners of the plates, each row 1.25 times as far off as the one before. The scatter is
    // small enough that the grid can't fold over: 0.34 of a plate to either side leaves at least
    // 0.32 between neighbours, and 1.25 * 0.92 is still more than 1.08.
    for (auto& row : corners) {
        for (int i = 0; i < across; ++i)
            row[i] = eye.at((i - across / 2 + l.dice.between(-0.34, 0.34)) * plate, away * l.dice.between(0.92, 1.08));
        away *= 1.25;
    }
    Shape glowing, burnt;
    const auto crack = [&](Point from, Point to) {
        const auto thick = [&](Point at) {
            // Distance from the calm place, measured in an ellipse of 560 by 170. Up to 0.9 the
            // thickness is 0, and it stops growing with this distance at 1.6. At 1.4, halfway down
            // the ground, it is 0.5 * 17 * 0.65, about 5.5.
            const double solid = std::hypot((at.x - l.ground.middle) / 560, (at.y - 490) / 170);
            return std::clamp(solid - 0.9, 0.0, 0.7) * 17 * (0.15 + l.nearness(at.y));
        };
        if (thick(from) + thick(to) < 0.8) return;
        glowing.add(limb(from, to, thick(from), thick(to)));
        burnt.add(limb(from, to, thick(from) * 1.7, thick(to) * 1.7));
    };
    for (int row = 0; row < deep; ++row)
        for (int i = 0; i < across; ++i) {
            // Links run only to the right and to the next row, so no pair is joined twice. About
            // one in five links between rows is left out, which merges some plates into larger
            // ones.
            if (i + 1 < across) crack(corners[row][i], corners[row][i + 1]);
            if (row + 1 < deep && l.dice.chance(0.8)) crack(corners[row][i], corners[row + 1][i]);
        }
    // The cracks are collected first and painted together: glow, burnt rim, fire. Painted one by
    // one, the rim of one crack would cut across the fire of another.
    l.c.soft(14, Blend::Screen, 0.6, [&] { l.c.stroke(glowing, ember, 12); });
    l.c.fill(burnt, mix(shade(l.ground.near), ink, 0.2));
    l.c.fill(glowing, 0xFFB452);
    pebbles(l, 8);
}

struct Kind {
    void (*lay)(Laying&);
    // Begins in a straight line, where others roll a little.
    bool isPaved = false;
};
const std::map<std::string_view, Kind> floors = {
    {"cobbles", {cobbles, true}}, {"planks", {planks, true}}, {"carpet", {carpet, true}}, {"track", {track}},
    {"rails", {rails}},           {"path", {rakedPath}},      {"mown", {mown}},           {"stones", {steppingStones}},
    {"sand", {sand, true}},       {"snow", {snow}},           {"cracks", {cracks}},
};

}  // namespace

void layFloor(Canvas& canvas, std::string_view name, const Ground& ground) {
    const auto found = floors.find(name);
    if (found == floors.end()) throw std::runtime_error("no floor is called " + std::string(name));
    Laying laying{canvas, ground, Dice(ground.seed)};
    // Chosen so that the curve below passes through ground.top exactly in the middle. With top 400
    // and bend 30 the ends lie at 430 and the control points at 390, and the curve's middle at (2
    // * 430 + 6 * 390) / 8 = 400.
    const double width = canvas.width(), height = canvas.height(), side = ground.top + ground.bend,
                 middle = ground.top - ground.bend / 3;
    const Shape paved = Shape()
                            .moveTo({0, height})
                            .lineTo({0, side})
                            .curveTo({width / 3, middle}, {width * 2 / 3, middle}, {width, side})
                            .lineTo({width, height})
                            .close();
    const auto& [lay, isPaved] = found->second;
    // The clip lets painters spill past the ground's upper line without touching what is already
    // painted behind it.
    canvas.inside(isPaved ? paved : ridge(width, height, ground.top + 2, 4, 420, ground.seed), [&] { lay(laying); });
}

}  // namespace scenery
