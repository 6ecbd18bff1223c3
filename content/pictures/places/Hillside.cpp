/*
 * Paints a hill of three terraces with gardens, paved squares, walls and stairs, and a street at
 * its foot. hillside::draw reads two tables, and each Terrace picks the rows with its number and
 * turns them into outlines that give y for an x. The painting functions join pairs of these
 * outlines into shapes, and the foot of one terrace's wall is where the garden of the next lower
 * one begins. Everything is painted from the highest terrace down, because each garden fills the
 * picture to its lower edge. The light over the whole hill comes last.
 */
#include "content/pictures/places/Hillside.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <map>
#include <vector>

#include "content/common/Columns.h"
#include "content/pictures/places/Landmarks.h"
#include "content/pictures/places/Street.h"

using namespace art;
using namespace scenery;

namespace {

constexpr double width = hillside::width, height = hillside::height;
constexpr Color paving = 0xF2D8A8;

struct Tone {
    double distance, wallHeight;
    Color wall, grass;
};
// From the lowest terrace up.
constexpr Tone tones[] = {{0, 42, 0xA97F66, 0x7CA448}, {0.13, 34, 0xBE987C, 0x8AB252}, {0.28, 28, 0xBE987C, 0x8AB252}};

struct Square {
    double x, half, depth;

    // `shade` is the width of what stands on the square, which grows with it: a width of 140 gives
    // half 104 and depth 20.7.
    Square(double x, double shade) : x(x), half(shade / 2 + 34), depth(13 + 0.055 * shade) {}
    // How far it reaches there, 1 in its middle: a box with round corners.
    double reach(double at) const {
        // Solves side^2.6 + reach^2.6 = 1. Halfway out, at 0.5, it still reaches 0.93, so the
        // front stays nearly flat and drops only close to the ends. From 1 on the root would have
        // no real value, hence the 0.
        const double side = std::abs(at - x) / half;
        return side < 1 ? std::pow(1 - std::pow(side, 2.6), 1 / 2.6) : 0;
    }
};

struct Thing {
    std::string name;
    double x, size, up;
};

struct Flight {
    double foot, head, width;
};

// y by x.
using Line = std::function<double(double x)>;

Shape between(const Line& top, const Line& bottom) {
    // Runs along the top to the right and back along the bottom. Both start and end outside the
    // picture, so the upright sides of the shape don't show when it is stroked or softened.
    constexpr double step = 3;
    Shape shape;
    shape.moveTo({-step, top(-step)});
    for (double x = 0; x <= width + step; x += step) shape.lineTo({x, top(x)});
    for (double x = width + step; x >= -step; x -= step) shape.lineTo({x, bottom(x)});
    return shape.close();
}
Shape below(const Line& top) {
    return between(top, [](double) { return height + 40; });
}

class Terrace {
public:
    Terrace(int number, const std::vector<Value>& buildings, const std::vector<Value>& others)
        : number(number), tone(tones[number]) {
        for (const Value& building : buildings) {
            if (building["terrace"].whole() != number) continue;
            // Merchants come and go: their squares stay.
            constexpr double forMerchants = 140;
            const double x = building["x"].number(), shade = building["shade"].number();
            // A width of 0 marks a place without a building of its own. It gets a square for a
            // width of 140, but no entry in shades and so no building's shadow.
            squares.emplace_back(x, shade ? shade : forMerchants);
            if (shade) shades.emplace_back(x, shade);
            // A square is level.
            for (const double side : {-0.6, 0.6})
                levels_[x + side * squares.back().half] = height - building["y"].number();
        }
        // Anchors 300 outside the picture, 24 lower than the outermost squares, give every x in
        // view a neighbour on both sides. The terrace needs at least one building for this. The
        // right side is evaluated before the new key is added, so begin() is still the first
        // building's point.
        levels_[-300] = levels_.begin()->second + 24;
        levels_[width + 300] = levels_.rbegin()->second + 24;
        for (const Value& other : others) {
            if (other["terrace"].whole() != number) continue;
            const std::string name = other["thing"].text();
            const double x = other["x"].number(), size = other["size"].number();
            if (name == "square")
                squares.emplace_back(x, size);
            else if (name == "stairs")
                stairs.push_back({x, other["to"].number(), size});
            else
                things.push_back({name, x, size, other["up"].number()});
        }
        // corners() compares neighbours and relies on this order.
        std::ranges::sort(squares, {}, &Square::x);
        std::ranges::stable_sort(things, std::greater(), &Thing::up);
    }

    // Where buildings stand.
    double level(double x) const {
        // x must lie between the two outer anchors, or there is no point on one side. The easing
        // is flat at both ends, so slopes run into the level squares without a kink. Between 300
        // at x 100 and 340 at x 200, x 125 gives 300 + 40 * 0.156, about 306.
        const auto right = levels_.upper_bound(x), left = std::prev(right);
        const double part = (x - left->first) / (right->first - left->first);
        return left->second + (right->second - left->second) * part * part * (3 - 2 * part);
    }
    double bulge(double x) const {
        double most = 0;
        // The largest counts, not the sum, so squares that overlap don't push the edge out twice.
        for (const Square& square : squares) most = std::max(most, square.depth * square.reach(x));
        return most;
    }
    double back(double x) const { return level(x) - 10 - 0.9 * bulge(x); }
    double edge(double x) const { return level(x) + 8 + bulge(x); }
    double wallFoot(double x) const { return edge(x) + tone.wallHeight; }
    Line line(double (Terrace::*height)(double) const, double lower = 0) const {
        // Holds a pointer to this terrace, so the terrace must stay in place for as long as the
        // line is used. `lower` moves the line down, as y grows downwards.
        return [this, height, lower](double x) { return (this->*height)(x) + lower; };
    }

    // Through the air between us and it.
    Color seen(Color color) const { return mix(color, clearMorning.haze, tone.distance); }
    bool isHighest() const { return number == std::size(tones) - 1; }

    const int number;
    const Tone& tone;
    std::vector<Square> squares;
    // x and width of what stands on it.
    std::vector<std::pair<double, double>> shades;
    // The farthest first.
    std::vector<Thing> things;
    // They lead up to it.
    std::vector<Flight> stairs;

private:
    std::map<double, double> levels_;
};

// ---- Gardens

void flowers(Canvas& c, Point middle, Color color, Dice& dice) {
    for (int i = 0; i < 16; ++i) {
        // The root spreads the flowers evenly over the patch; without it they would crowd in the
        // middle.
        const double turn = dice.between(0, 6.28), reach = std::sqrt(dice.between(0, 1));
        c.fill(circle(middle + Point{std::cos(turn) * 20, std::sin(turn) * 5} * reach, dice.between(1.2, 2)), color);
    }
}

void floweringBush(Canvas& c, Point foot, double size, const Terrace& terrace, Dice& dice) {
    bush(c, foot, size, terrace.seen(0x7FAE46), static_cast<std::uint32_t>(foot.x));
    constexpr Color blossoms[] = {0xF08CA0, 0xFFF0D0, 0xF8C850};
    const Color blossom = terrace.seen(blossoms[static_cast<std::size_t>(dice.between(0, 3))]);
    for (int i = 0; i < 7; ++i)
        c.fill(circle(foot + Point{dice.between(-0.8, 0.8) * size, -dice.between(0.3, 0.85) * size}, size * 0.11),
               blossom);
}

// From the wall above, or the crest of the hill, down to the paving.
void garden(Canvas& c, const Terrace& terrace, const Line& top) {
    const Color grass = terrace.seen(terrace.tone.grass);
    sheet(c, below(top), grass, terrace.isHighest() ? 6 : 0);
    // Each band fills everything below its hem, so they must go from top to bottom, or a higher
    // one would cover the lower ones.
    for (int band = 1; band <= 4; ++band) {
        const auto hem = [&, band](double x) {
            const double part = band / 4.8 + 0.12 * std::sin(x / 140 + 1.7 * band) + 0.05 * std::sin(x / 57 + band);
            return top(x) + (terrace.back(x) - top(x)) * part;
        };
        c.fill(below(hem), mix(grass, band % 2 ? light(grass) : shade(grass), band % 2 ? 0.2 : 0.12));
    }
    // Gardens, walls, corners and paving each start dice of their own, from 60, 70, 80 and 90 plus
    // the number, so a change to one leaves the others' draws alone.
    Dice dice(60 + terrace.number);
    constexpr Color colors[] = {0xFFF6E0, 0xF8D878, 0xFFF6E0, 0xF4A8B8};
    int patch = 0;
    for (double x = dice.between(10, 60); x < width; x += dice.between(50, 130)) {
        const double y = top(x) + (terrace.back(x) - top(x)) * dice.between(0.35, 0.85);
        flowers(c, {x, y}, terrace.seen(colors[patch++ % 4]), dice);
    }
    if (terrace.isHighest()) return;
    for (double x = dice.between(10, 60); x < width; x += dice.between(40, 120)) {
        // A group of shrinking bushes that also moves the outer x along. Size is cut before x
        // moves: from 10 come bushes of 10, 7.2 and 5.2, with steps of 13.7 and 9.8 between them.
        for (double size = dice.between(7, 12); size > 5; size *= 0.72, x += size * 1.9)
            bush(c, {x, top(x) + 4}, size, terrace.seen(0x7FB048), static_cast<std::uint32_t>(x));
    }
}

// ---- Squares and walls

Shape plate(const Terrace& terrace, const Square& square, double size) {
    constexpr int corners = 72;
    Shape shape;
    for (int i = 0; i < corners; ++i) {
        const double turn = 6.28318 * i / corners, x = std::cos(turn), y = std::sin(turn);
        // The power 2 / 2.6 turns the circle into the same rounded box as Square::reach. It is
        // taken of the absolute value and the sign put back, since a negative number has no real
        // power of that kind.
        const auto round = [](double part) { return std::copysign(std::pow(std::abs(part), 2 / 2.6), part); };
        const Point at{square.x + round(x) * square.half * size,
                       terrace.level(square.x) + round(y) * (square.depth + 8) * size};
        i ? shape.lineTo(at) : shape.moveTo(at);
    }
    return shape.close();
}

void pave(Canvas& c, const Terrace& terrace) {
    const Shape ground = between(terrace.line(&Terrace::back), terrace.line(&Terrace::edge, 2));
    const Color stone = terrace.seen(paving), joint = mix(stone, terrace.seen(0x8A6A5C), 0.42);
    sheet(c, ground, stone, 3);
    c.inside(ground, [&] {
        Dice dice(90 + terrace.number);
        for (double x = 0; x < width; x += dice.between(20, 46))
            c.fill(roundRect(x, terrace.level(x) + dice.between(-7, 5), dice.between(12, 24), 3.4, 1.6),
                   mix(stone, joint, 0.3));
        for (const Square& square : terrace.squares) {
            c.fill(plate(terrace, square, 0.98), light(stone));
            c.fill(plate(terrace, square, 0.8), mix(stone, light(stone), 0.4));
            c.fill(plate(terrace, square, 0.62), light(stone));
            // Stroked after all three fills, which would otherwise cover the inner half of the
            // larger outlines.
            for (const double size : {0.62, 0.8, 0.98}) c.stroke(plate(terrace, square, size), joint, 1.1);
            const Point middle{square.x, terrace.level(square.x)};
            const int stones = static_cast<int>(square.half / 5);
            for (int i = 0; i < 2 * stones; ++i) {
                // Joints all the way round, by turns in the outer and the inner ring, like
                // staggered courses. A half width of 104 gives 20 stones to a ring and 40 joints,
                // 9 degrees apart.
                const double turn = 3.14159 * (i + 0.5) / stones;
                const Point out{std::cos(turn) * square.half, std::sin(turn) * (square.depth + 8)};
                const auto [from, to] = i % 2 ? std::pair{0.66, 0.84} : std::pair{0.84, 1.02};
                c.stroke(Shape().moveTo(middle + out * from).lineTo(middle + out * to), joint, 1);
            }
        }
    });
}

// Where the wall turns to the light it is warm, where it turns away dusky: that makes it round.
void shapeWall(Canvas& c, const Terrace& terrace) {
    constexpr double step = 4;
    c.soft(5, Blend::Over, 1, [&] {
        for (double x = 0; x < width; x += step) {
            // The slope is measured across 8 units and squeezed to between -1 and 1: a slope of
            // 0.22 gives 0.5. Where the edge drops to the right the wall faces left and turns
            // warm.
            const double slope = (terrace.edge(x + step) - terrace.edge(x - step)) / (2 * step),
                         part = slope / (std::abs(slope) + 0.22);
            const Color tone = part > 0 ? Color(0xFFE9BC, 0.6 * part) : Color(0x7E6C88, -0.75 * part);
            c.fill(rect(x, terrace.edge(x) - 12, step, terrace.wallFoot(x) - terrace.edge(x) + 24), tone);
        }
    });
}

void wall(Canvas& c, const Terrace& terrace) {
    const Shape whole = between(terrace.line(&Terrace::edge), terrace.line(&Terrace::wallFoot));
    const Color stone = terrace.seen(terrace.tone.wall);
    c.fill(whole, stone);
    c.inside(whole, [&] {
        Dice dice(70 + terrace.number);
        // Courses follow the edge above them. The number depends on the wall's height: 42 has room
        // for four, 34 for three and 28 for two. Each starts a little left of the picture, so the
        // joints don't line up.
        for (double down = 10; down < terrace.tone.wallHeight; down += 9.5) {
            for (double x = -dice.between(0, 20); x < width; x += dice.between(26, 74)) {
                const double w = dice.between(15, 30);
                const Color tone = dice.chance(0.5) ? light(stone) : shade(stone);
                c.fill(roundRect(x, terrace.edge(x + w / 2) + down, w, 7, 2.4), mix(stone, tone, 0.4));
            }
        }
        // Comes after the stones and inside the clip, so it tints them and its soft margin stays
        // on the wall.
        shapeWall(c, terrace);
    });
    c.fill(between(terrace.line(&Terrace::edge), terrace.line(&Terrace::edge, 6)), shade(shade(stone)).faded(0.5));
    c.fill(between(terrace.line(&Terrace::edge), terrace.line(&Terrace::edge, 3.4)),
           light(light(terrace.seen(paving))));
}

void ivy(Canvas& c, Point from, double length, const Terrace& terrace, Dice& dice) {
    const Color leaves = terrace.seen(0x6A9A48);
    for (double y = 0; y < length; y += 3) {
        const double reach = 17 * std::pow(1 - y / length, 0.7) + 2;
        for (int i = 0; i < 3; ++i) {
            const Point at = from + Point{dice.between(-reach, reach), y};
            c.fill(ellipse(at, dice.between(3, 4.6), dice.between(2.4, 3.4)),
                   mix(dice.chance(0.5) ? light(leaves) : shade(leaves), leaves, dice.between(0.2, 0.9)));
        }
    }
}

// Green where two squares meet.
void corners(Canvas& c, const Terrace& terrace) {
    Dice dice(80 + terrace.number);
    for (std::size_t i = 1; i < terrace.squares.size(); ++i) {
        const Square &left = terrace.squares[i - 1], &right = terrace.squares[i];
        // Squares that overlap give a negative gap, and the middle of the overlap is used. Gaps
        // wider than 90 are no corner and stay bare.
        const double from = left.x + left.half, to = right.x - right.half;
        if (to - from > 90) continue;
        const double x = (from + to) / 2;
        ivy(c, {x + dice.between(-8, 8), terrace.edge(x) + 4}, terrace.tone.wallHeight * dice.between(0.6, 0.95),
            terrace, dice);
        floweringBush(c, {x, terrace.edge(x) + 3}, 10 - terrace.number, terrace, dice);
    }
}

// ---- Light

void lightTerrace(Canvas& c, const Terrace& terrace) {
    c.soft(9, Blend::Multiply, 0.72, [&] {
        constexpr double length = 54;
        for (const auto& [x, wide] : terrace.shades) {
            const double y = terrace.level(x);
            // Starts at the building's left side and ends 54 past its right side, as the light
            // comes from the left.
            c.fill(ellipse({x + length / 2, y + 2}, wide / 2 + length / 2, 6 + wide * 0.02), clearMorning.shadow);
        }
        for (const Thing& thing : terrace.things) {
            if (thing.up > 0) continue;
            const double wide = landmarkWidth(thing.name, thing.size);
            c.fill(ellipse({thing.x + wide * 0.2, terrace.level(thing.x)}, wide * 0.62, 4 + wide * 0.03),
                   clearMorning.shadow);
        }
    });
    c.soft(14, Blend::SoftLight, 0.6, [&] {
        for (const Square& square : terrace.squares)
            c.fill(ellipse({square.x - square.half * 0.2, terrace.level(square.x) + square.depth * 0.6},
                           square.half * 0.7, square.depth * 0.7),
                   clearMorning.sun);
    });
    c.soft(8, Blend::Multiply, 0.55, [&] {
        c.fill(between(terrace.line(&Terrace::wallFoot), terrace.line(&Terrace::wallFoot, 15 - 3 * terrace.number)),
               clearMorning.shadow);
    });
}

// Broad slanting bands of morning light, dusk between them.
void lightHill(Canvas& c) {
    constexpr int bands = 6;
    constexpr double apart = width / bands, lean = 260;
    c.soft(70, Blend::SoftLight, 0.7, [&] {
        for (int i = -1; i <= 2 * bands; ++i) {
            const double x = i * apart / 2;
            // Even bands are warm, odd ones dusky. -1 % 2 is -1, not 0, so the band left of the
            // picture is dusky as well.
            c.fill(polygon({{x, 0}, {x + apart / 2, 0}, {x + apart / 2 + lean, height}, {x + lean, height}}),
                   i % 2 ? Color(0x4A4088, 0.5) : Color(0xFFE49A));
        }
    });
}

// ---- Together

void drawThings(Canvas& c, const Terrace& terrace, bool areInGarden) {
    const Air air{clearMorning, terrace.tone.distance + (areInGarden ? 0.06 : 0)};
    for (const Thing& thing : terrace.things) {
        if ((thing.up > 0) != areInGarden) continue;
        const Point foot{thing.x, areInGarden ? terrace.back(thing.x) + 3 - thing.up : terrace.level(thing.x)};
        landmark(c, thing.name, foot, thing.size, air, static_cast<std::uint32_t>(thing.x));
    }
}

void climb(Canvas& c, const Flight& flight, double footY, const Terrace& upper) {
    stairs(c, {{flight.foot, footY},
               {flight.head, upper.edge(flight.head) + 2},
               flight.width,
               flight.width * 0.62,
               upper.seen(0xF0DCB8),
               flight.width * 0.07,
               upper.seen(0x6FA83C)});
}

// top: where its garden begins.
void drawTerrace(Canvas& c, const Terrace& terrace, const Line& top) {
    garden(c, terrace, top);
    drawThings(c, terrace, true);
    pave(c, terrace);
    wall(c, terrace);
    corners(c, terrace);
    // Shadows go on before the things on the paving, which then stand over them, and after wall
    // and paving, on which they fall.
    lightTerrace(c, terrace);
    drawThings(c, terrace, false);
}

}  // namespace

void hillside::draw(Canvas& c, const std::string& folder) {
    const std::vector<Value> buildings = readColumns(folder + "/hub.txt"),
                             others = readColumns(folder + "/hillside.txt");
    const Terrace lowest(0, buildings, others), middle(1, buildings, others), highest(2, buildings, others);
    // The highest terrace has no wall above it, so a gentle wave, 39 to 53 above its level, takes
    // the place of a wall's foot.
    const Line crest = [&](double x) { return highest.level(x) - 46 - 7 * std::sin(x / 130); };
    drawTerrace(c, highest, crest);
    drawTerrace(c, middle, highest.line(&Terrace::wallFoot));
    // These stairs stand on the middle terrace and lean against the wall of the highest, so both
    // must be painted before them.
    for (const Flight& flight : highest.stairs) climb(c, flight, middle.level(flight.foot), highest);
    drawTerrace(c, lowest, middle.line(&Terrace::wallFoot));
    for (const Flight& flight : middle.stairs) climb(c, flight, lowest.level(flight.foot), middle);
    // The street is drawn with its origin at the lower left corner. Moving the outline up by the
    // picture's height fits it to that origin.
    c.at({0, height}, 1, [&] { drawStreet(c, width, below(lowest.line(&Terrace::wallFoot)).moved(0, -height)); });
    for (const Flight& flight : lowest.stairs) climb(c, flight, height - 54, lowest);
    lightHill(c);
}
