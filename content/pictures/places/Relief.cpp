/*
 * Builds land from heights on a square grid and paints it as stacked cut-out sheets; water, roads,
 * squares and light are separate passes. A height function fills the grid, pull levels it around
 * given points, and above cuts an outline at one height. laySheets takes such an outline at each
 * whole height, lowest first. wayThrough turns a few points into a dense line of places with
 * widths, and outline makes a surface of it. layRoad reads the same heights as laySheets, so the
 * relief must not change between the two, or stairs and bridges no longer fit the sheets.
 */
#include "content/pictures/places/Relief.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

using namespace art;

namespace scenery {

namespace {

// Between the points at which the height of the land is known.
constexpr double grid = 5;
// The sheets are cut at heights 1 to 5. The table of weaves has one colour for each, and the blend
// from near to far divides by one less than this, so it must stay above 1.
constexpr int sheets = 5;

// Eases from 0 to 1 with no slope at either end, so blends join without a crease: 0.25 gives about
// 0.16, and 0.5 stays 0.5. Input outside 0 to 1 is clamped first.
double smoothly(double part) {
    const double t = std::clamp(part, 0.0, 1.0);
    return t * t * (3 - 2 * t);
}

}  // namespace

// Hashes the four whole-number corners around the place and blends them with eased parts.
// Neighbouring cells hash their common corners alike, so the surface has no seams, and the same
// seed gives the same land.
double noise(double x, double y, std::uint32_t seed) {
    const auto corner = [&](double column, double row) {
        // The cast goes through int because turning a negative double straight into an unsigned
        // number is undefined. From there the arithmetic wraps, which is what the hash wants.
        std::uint32_t hash = static_cast<std::uint32_t>(static_cast<int>(column)) * 374761393u +
                             static_cast<std::uint32_t>(static_cast<int>(row)) * 668265263u + seed * 2246822519u;
        hash = (hash ^ hash >> 13) * 1274126177u;
        hash = (hash ^ hash >> 16) * 2654435761u;
        // The upper 24 bits, divided by 2 to the power of 23, give 0 to just under 2, so the
        // result runs from -1 to just under 1.
        return (hash >> 8) / 8388608.0 - 1;
    };
    const double column = std::floor(x), row = std::floor(y), across = smoothly(x - column), down = smoothly(y - row);
    const auto between = [&](double line) { return std::lerp(corner(column, line), corner(column + 1, line), across); };
    return std::lerp(between(row), between(row + 1), down);
}

// The added half keeps the result between two cuts, which lie at whole heights, so small bumps do
// not carry land set to it across an edge. Depth 0 gives 4.5, depth 1 gives 1.5.
double View::level(double y) const { return std::round(3.6 - 2.6 * depth(y)) + 0.5; }

// Two nodes more than the whole steps that fit put the last node past the far edge: a width of 12
// gives 4 columns, at 0, 5, 10 and 15.
Relief::Relief(const Box& box, const std::function<double(Point)>& height)
    : box_(box), columns_(static_cast<int>(box.width / grid) + 2), rows_(static_cast<int>(box.height / grid) + 2) {
    heights_.resize(static_cast<std::size_t>(columns_ * rows_));
    for (int row = 0; row < rows_; ++row)
        for (int column = 0; column < columns_; ++column) node(column, row) = height(place(column, row));
}

// Takes fractions too, since outlines cross between the nodes.
Point Relief::place(double column, double row) const { return {box_.x + column * grid, box_.y + row * grid}; }

// Draws the land toward the height of the nearest pull, with distance measured in that pull's own
// reaches. Up to 1 reach the land takes the height fully, at 1.5 it is halfway, and from 2 on it
// stays as it was. Pulls do not add up: where two overlap, the nearer one wins, and at equal
// distance the earlier one. A second call works on the land the first one left.
void Relief::pull(const std::vector<Pull>& pulls) {
    for (int row = 0; row < rows_; ++row) {
        for (int column = 0; column < columns_; ++column) {
            const Point here = place(column, row);
            // Starting at 2 makes the blend below zero when no pull is near, so the height of 0
            // never reaches the land.
            double nearest = 2, height = 0;
            for (const Pull& one : pulls) {
                const double distance = std::hypot((here.x - one.at.x) / one.reachX, (here.y - one.at.y) / one.reachY);
                if (distance < nearest) {
                    nearest = distance;
                    height = one.height;
                }
            }
            node(column, row) = std::lerp(node(column, row), height, smoothly(2 - nearest));
        }
    }
}

// Blends the four nodes around the place. Places outside the grid get the height at its edge.
double Relief::at(Point place) const {
    // Stopping just short of the last node keeps column + 1 and row + 1 inside the grid: with 4
    // columns, x ends at 2.999 and column at 2.
    const double x = std::clamp((place.x - box_.x) / grid, 0.0, columns_ - 1.001),
                 y = std::clamp((place.y - box_.y) / grid, 0.0, rows_ - 1.001);
    const int column = static_cast<int>(x), row = static_cast<int>(y);
    const auto between = [&](int line) { return std::lerp(node(column, line), node(column + 1, line), x - column); };
    return std::lerp(between(row), between(row + 1), y - row);
}

// Walks over the cells between the nodes, notes where the outline crosses their sides, then
// threads the crossings into closed lines. High land always lies on the same hand, so the edge of
// a hollow runs the other way round than that of a hill.
Shape Relief::above(double level) const {
    // Around the grid lies nothing, so that each outline closes.
    const auto height = [&](int column, int row) {
        const bool isInside = column >= 0 && row >= 0 && column < columns_ && row < rows_;
        // The -1 is already measured from the level, whatever the level is. Land that is high at
        // the edge of the grid is therefore closed off up to one cell beyond it.
        return isInside ? node(column, row) - level : -1;
    };
    struct Corner {
        int column, row;
    };
    // Each cell joins the places where the outline enters and leaves it; the next cell goes on from there.
    std::map<int, int> next;
    // Keyed by the number of the cell side, as next is. Both cells at a side write the same point
    // here.
    std::map<int, Point> crossings;
    // Begins at -1 so that the cells between the surrounding nothing and the first nodes are
    // walked as well.
    for (int row = -1; row < rows_; ++row) {
        for (int column = -1; column < columns_; ++column) {
            // In order around the cell, so that side i runs from corner i to corner i + 1. The
            // remainder by 4 lets the indices run on past the last corner.
            const std::array<Corner, 4> corners{
                {{column, row}, {column + 1, row}, {column + 1, row + 1}, {column, row + 1}}};
            const auto isHigh = [&](int i) {
                const Corner corner = corners[static_cast<std::size_t>(i % 4)];
                return height(corner.column, corner.row) > 0;
            };
            const auto cross = [&](int i) {
                Corner from = corners[static_cast<std::size_t>(i % 4)],
                       to = corners[static_cast<std::size_t>((i + 1) % 4)];
                // The two cells at a side see its ends in opposite order. Sorting them gives both
                // the same number and the same point; without it the chain would break at the
                // cell's edge.
                if (to.column < from.column || to.row < from.row) std::swap(from, to);
                // One end is above zero and the other is not, so the divisor is never 0. With low
                // -1 and high 3 the crossing lies at 0.25 of the side.
                const double low = height(from.column, from.row), high = height(to.column, to.row),
                             part = low / (low - high);
                // Each node owns two numbers, an even one for the side to its right and an odd one
                // for the side below. Columns run from -1 to columns_, which makes columns_ + 2
                // places in a row, so no two sides share a number.
                const int side = 2 * ((from.row + 1) * (columns_ + 2) + from.column + 1) + (from.row != to.row);
                crossings[side] = place(std::lerp(from.column, to.column, part), std::lerp(from.row, to.row, part));
                return side;
            };
            for (int leaves = 0; leaves < 4; ++leaves) {
                // Goes on where a high corner is followed by a low one. Cells that are wholly high
                // or wholly low have no such side and add nothing.
                if (!isHigh(leaves) || isHigh(leaves + 1)) continue;
                // Looks onward past the low corners to the side that climbs again; one must exist,
                // as the corners go round. If two opposite corners are high, each low corner is
                // cut off by itself and the high ones stay joined.
                int enters = leaves + 1;
                while (isHigh(enters) || !isHigh(enters + 1)) ++enters;
                // The side where the line leaves this cell is where it enters the neighbour, so
                // every value stored here is also a key, and following them leads back to the
                // start.
                next[cross(leaves)] = cross(enters);
            }
        }
    }
    Shape shape;
    // Each pass takes one closed line out of the map, starting anywhere on it.
    while (!next.empty()) {
        std::vector<Point> line;
        for (auto step = next.begin(); step != next.end();) {
            line.push_back(crossings[step->first]);
            // Has to be read before the erase, which makes step invalid. As the first side is gone
            // too, the search fails once the line has come round, and that ends the loop.
            const int following = step->second;
            next.erase(step);
            step = next.find(following);
        }
        // Scraps of paper.
        if (line.size() < 9) continue;
        std::vector<Point> soft;
        const std::size_t count = line.size();
        // Keeps every second point, averaged with its neighbours at weights 1, 2, 1, which takes
        // the stairs of the grid out of the line. The shortest line let through, 9 points, still
        // leaves 5.
        for (std::size_t i = 0; i < count; i += 2)
            soft.push_back((line[(i + count - 1) % count] + line[i] * 2 + line[(i + 1) % count]) * 0.25);
        shape.add(blob(soft));
    }
    return shape;
}

namespace {

// Paints beyond the box and relies on the caller to keep the boards within the sheet.
void layBoards(Canvas& c, const Box& box, Color tone, int sheet, Dice& dice) {
    // Each sheet was sawn from another trunk.
    const double slope = std::array{0.06, -0.1, 0.16, -0.04, 0.1}[static_cast<std::size_t>(sheet % 5)];
    const auto line = [&](double y) {
        return Shape().moveTo({box.x, y}).lineTo({box.x + box.width, y + slope * box.width});
    };
    // A fifth of the width extra above and below outweighs the steepest slope, 0.16, so no corner
    // of the box stays bare.
    for (double y = box.y - 0.2 * box.width; y < box.y + box.height + 0.2 * box.width;) {
        const double wide = dice.between(12, 17);
        c.stroke(line(y + wide / 2), (dice.chance(0.5) ? light(tone) : shade(tone)).faded(dice.between(0.05, 0.3)),
                 wide);
        // Comes after the board, whose upper edge would otherwise cover half of the joint.
        c.stroke(line(y), shade(shade(tone)).faded(0.5), 1.1);
        y += wide;
    }
}

// From the lowest sheet up: what is low lies in blue dusk.
constexpr std::array<Color, sheets> weaves{0x2E3A74, 0x46508C, 0x3C7C88, 0x8C4A6A, 0xB88858};

// Lozenges in rows, and a golden hem that follows the outline.
void weaveCarpet(Canvas& c, const Shape& shape, Color tone) {
    constexpr double across = 46, down = 22;
    const Box box = shape.box();
    const Color thread = light(tone).faded(0.5);
    int row = 0;
    for (double y = box.y; y < box.y + box.height + down; y += down, ++row)
        for (double x = box.x + (row % 2) * across / 2; x < box.x + box.width + across; x += across) {
            c.stroke(polygon({{x - 13, y}, {x, y - 6}, {x + 13, y}, {x, y + 6}}), thread, 1.2);
            c.fill(ellipse({x, y}, 3, 1.5), thread);
        }
    // Three strokes of falling width over each other: 20 dark, 13 golden, 9.4 in the carpet's
    // tone. That leaves 1.8 of gold and 3.5 of dark on each side of the middle, and kept inside
    // the shape, the inner half of it shows.
    c.stroke(shape, mix(tone, shade(tone), 0.6), 20);
    c.stroke(shape, mix(tone, gold, 0.6), 13);
    c.stroke(shape, tone, 9.4);
}

// Sparse: signs and woods stand on it.
void drawMarks(Canvas& c, const View& view, const Box& box, const Soil& soil, Color tone, Dice& dice) {
    constexpr Color petals[] = {bone, gold, 0xE58AA0};
    // One mark for every 2600 units of area, so a box of 520 by 100 gets 20, and a very small one
    // gets none. They are strewn over the box, not the outline.
    const int count = static_cast<int>(box.width * box.height / 2600);
    for (int i = 0; i < count; ++i) {
        const Point at{dice.between(box.x, box.x + box.width), dice.between(box.y, box.y + box.height)};
        const double size = view.nearness(at.y);
        const auto seed = static_cast<std::uint32_t>(i);
        if (soil.kind == Floor::Grass) {
            c.fill(grass(at, 11 * size, 7 * size, seed), mix(tone, shade(tone), 0.5));
            // At night the dice are not rolled here at all, so everything drawn from them
            // afterwards differs from the same land by day.
            if (soil.light.isNight || !dice.chance(0.35)) continue;
            for (int flower = 0; flower < 5; ++flower)
                c.fill(circle(at + Point{dice.between(-10, 10), dice.between(-4, 5)}, 1.5 * size), petals[i % 3]);
        } else if (soil.kind == Floor::Sand || soil.kind == Floor::Snow) {
            const double half = dice.between(12, 26) * size;
            const Shape ripple =
                Shape()
                    .moveTo(at - Point{half, 0})
                    .curveTo(at + Point{-half * 0.4, -4 * size}, at + Point{half * 0.3, 4 * size}, at + Point{half, 0});
            c.stroke(ripple, mix(tone, shade(tone), 0.45).faded(0.7), 1.3 * size);
            c.stroke(ripple.moved(0, 1.4 * size), light(tone).faded(0.7), 1 * size);
        } else if (soil.kind == Floor::Cobbles) {
            for (int stone = 0; stone < 4; ++stone) {
                // Stones 0 to 3 make two rows of two, the lower one shifted by 5. The whole-number
                // division picks the row.
                const Point corner =
                    at + Point{(stone % 2) * 11 * size + (stone / 2) * 5 * size, (stone / 2) * 5.4 * size};
                c.fill(roundRect(corner.x, corner.y, 9.6 * size, 4.2 * size, 2 * size),
                       (dice.chance(0.5) ? light(tone) : shade(tone)).faded(0.4));
            }
        } else {
            c.fill(rock(at, 7 * size, 5 * size, seed), mix(tone, shade(tone), 0.5));
            c.fill(ellipse(at + Point{9, 2} * size, 2 * size, 1.2 * size), mix(tone, shade(tone), 0.4));
        }
    }
}

}  // namespace

// One set of dice serves all the sheets in turn, so one more roll on a low sheet changes the marks
// on those above it.
void laySheets(Canvas& c, const Relief& relief, const View& view, const Soil& soil) {
    Dice dice(soil.seed);
    for (int sheet = 0; sheet < sheets; ++sheet) {
        const Shape shape = relief.above(sheet + 1);
        if (shape.isEmpty()) continue;
        const Box box = shape.box();
        const double part = sheet / (sheets - 1.0), thickness = sheet ? 7 : 2.5;
        const Color land = mix(mix(soil.near, shade(soil.near), 0.35), mix(soil.far, light(soil.far), 0.25), part),
                    tone = soil.kind == Floor::Carpets ? mix(land, weaves[static_cast<std::size_t>(sheet)], 0.8) : land,
                    side = shade(tone);
        // Laid before its own sheet, so the shadow falls on the sheets already painted below.
        c.soft(10, Blend::Multiply, 0.62, [&] { c.fill(shape.moved(6, 13), soil.light.shadow); });
        c.fill(shape.moved(0, thickness), mix(side, ink, 0.12));
        c.fill(shape.moved(0, thickness / 2), side);
        c.fill(shape, mix(light(tone), soil.light.sun, soil.light.isNight ? 0.12 : 0.3));
        c.inside(shape, [&] {
            const double haze = 0.24;
            // Shifted a little right and down within the outline, the fill leaves a thin strip of
            // the lighter colour beneath showing along the upper left edges, like cut paper.
            c.fill(shape.moved(1.1, 1.6), {0, view.horizon}, mix(tone, soil.light.haze, haze),
                   {0, view.horizon + 0.6 * (view.bottom - view.horizon)}, tone);
            if (soil.kind == Floor::Planks)
                layBoards(c, box, tone, sheet, dice);
            else if (soil.kind == Floor::Carpets)
                weaveCarpet(c, shape, tone);
            else
                drawMarks(c, view, box, soil, tone, dice);
        });
    }
}

void layWater(Canvas& c, const View& view, const Box& box, Color water, const Light& light) {
    c.fill(rect(box.x, box.y, box.width, box.height), {0, view.horizon}, mix(water, light.haze, 0.35), {0, view.bottom},
           mix(water, shade(water), 0.5));
}

void drawWaves(Canvas& c, const View& view, const Box& box, Color foam, std::uint32_t seed) {
    Dice dice(seed);
    // One wave for every 420 units of area.
    const int count = static_cast<int>(box.width * box.height / 420);
    for (int i = 0; i < count; ++i) {
        const Point at{dice.between(box.x, box.x + box.width), dice.between(box.y, box.y + box.height)};
        const double size = view.nearness(at.y), half = dice.between(3, 11) * size;
        c.fill(ellipse(at, half, 0.9 * size), foam.faded(dice.between(0.25, 0.75)));
    }
}

// Draws a cubic curve between each two points and gives every step a width by its nearness. Needs
// at least one point. Three points give 2 * 16 + 1 = 33 steps.
Way wayThrough(const std::vector<Point>& points, const View& view, double width) {
    // So far it swings between two points, in parts of the way between their neighbours.
    constexpr double swing = 0.28;
    constexpr int parts = 16;
    Way way;
    // Past the end the last point stands in for the missing neighbour; at the start the first one
    // does the same.
    const auto at = [&](std::size_t i) { return points[std::min(i, points.size() - 1)]; };
    const auto add = [&](Point point) { way.push_back({point, width * view.nearness(point.y)}); };
    for (std::size_t i = 0; i + 1 < points.size(); ++i) {
        // At an inner point, both the arriving and the leaving curve aim along the line between
        // its two neighbours, so the way passes through without a kink.
        const Point from = at(i), to = at(i + 1), leave = from + (to - at(i ? i - 1 : 0)) * swing,
                    arrive = to - (at(i + 2) - from) * swing;
        // Stops before t reaches 1, because the next stretch begins with that very point. The last
        // one is added after the loop.
        for (int part = 0; part < parts; ++part) {
            const double t = part / double(parts), u = 1 - t;
            add(from * (u * u * u) + leave * (3 * u * u * t) + arrive * (3 * u * t * t) + to * (t * t * t));
        }
    }
    add(points.back());
    return way;
}

namespace {

// Half of the way's width, across it.
Point aside(const Way& way, std::size_t i, double wider = 0) {
    // Direction from the step before to the step after; at the ends, the step itself takes the
    // missing place.
    const Point along = way[std::min(i + 1, way.size() - 1)].at - way[i ? i - 1 : 0].at;
    // The extra width is shared by both sides: 4 more moves each edge by 2, and a negative value
    // narrows the way. The lower bound keeps coinciding steps from dividing by zero.
    const double part = (way[i].width + wider) / 2 / std::max(1e-6, std::hypot(along.x, along.y));
    return Point{-along.y, along.x} * part;
}

// Follows one edge of the way, chosen by a side of 1 or -1, lifted by the given height.
Shape rail(const Way& way, double side, double above) {
    Shape line;
    for (std::size_t i = 0; i < way.size(); ++i) {
        const Point at = way[i].at + aside(way, i) * side - Point{0, above};
        i ? line.lineTo(at) : line.moveTo(at);
    }
    return line;
}

void buildBridge(Canvas& c, const Way& way, const Light& light) {
    const Color plank = mix(wood, 0xD9B078, 0.4), post = mix(wood, leather, 0.4);
    const Shape deck = outline(way, 4);
    c.soft(7, Blend::Multiply, 0.7, [&] { c.fill(deck.moved(7, 17), light.dusk); });
    c.fill(deck.moved(0, 6), shade(post));
    c.fill(deck, plank);
    c.inside(deck, [&] {
        for (std::size_t i = 1; i < way.size(); ++i)
            for (const double part : {0.0, 0.5}) {
                // Wider than the deck's own 4, so the joints run past its edges and are trimmed
                // there instead of ending short.
                const Point middle = way[i - 1].at + (way[i].at - way[i - 1].at) * part, half = aside(way, i, 6);
                c.stroke(Shape().moveTo(middle - half).lineTo(middle + half), post.faded(0.8), 1.2);
            }
    });
    // The far rail first.
    const double far = aside(way, way.size() / 2).y > 0 ? -1 : 1, size = way[way.size() / 2].width / 31;
    for (const double side : {far, -far}) {
        for (std::size_t i = 0; i < way.size(); i += 2) {
            const Point foot = way[i].at + aside(way, i) * side;
            c.stroke(Shape().moveTo(foot + Point{0, 2}).lineTo(foot - Point{0, 11 * size}), shade(post), 2.8 * size);
        }
        c.stroke(rail(way, side, 9 * size), shade(post), 3.4 * size);
        // The parameter hides the colour function of the same name, hence the art:: in front.
        c.stroke(rail(way, side, 9.8 * size), art::light(plank), 1.6 * size);
    }
}

}  // namespace

// Goes along one edge and back along the other, so the points run round the way without crossing
// over.
Shape outline(const Way& way, double wider) {
    std::vector<Point> edge;
    for (std::size_t i = 0; i < way.size(); ++i) edge.push_back(way[i].at + aside(way, i, wider));
    // The test comes before the decrement takes effect, so the unsigned index reaches 0 and stops
    // there.
    for (std::size_t i = way.size(); i-- > 0;) edge.push_back(way[i].at - aside(way, i, wider));
    return polygon(edge, 2);
}

void layRoad(Canvas& c, const Way& way, const Relief& relief, Color stone, const Light& light) {
    const Shape kerb = outline(way, 3), paved = outline(way, -3);
    c.soft(7, Blend::Multiply, 0.5, [&] { c.fill(kerb.moved(3, 6), light.shadow); });
    c.fill(kerb.moved(0, 2.5), shade(stone));
    c.fill(kerb, mix(stone, shade(stone), 0.4));
    c.fill(paved, stone);
    Dice dice(static_cast<std::uint32_t>(way.size()));
    c.inside(paved, [&] {
        for (std::size_t i = 0; i < way.size(); ++i) {
            const Point half = aside(way, i);
            const double rises =
                std::abs(relief.at(way[std::min(i + 1, way.size() - 1)].at) - relief.at(way[i ? i - 1 : 0].at));
            // The change in height is taken across the steps on both sides. Where it is steep, the
            // road gets stairs, two treads to a step; elsewhere it gets pebbles.
            if (rises > 0.12) {
                for (const double part : {0.0, 0.5}) {
                    const Point middle = way[i].at + (way[std::min(i + 1, way.size() - 1)].at - way[i].at) * part;
                    c.stroke(Shape().moveTo(middle - half).lineTo(middle + half), shade(stone).faded(0.4), 1.5);
                }
                continue;
            }
            for (int pebble = 0; pebble < 2; ++pebble)
                c.fill(ellipse(way[i].at + half * dice.between(-0.7, 0.7), dice.between(1, 2.4), 0.9),
                       shade(stone).faded(0.6));
        }
    });
    Way bridge;
    for (const Step& step : way) {
        // The lowest sheet ends at height 1, so the slightly higher limit lets a bridge begin a
        // little way onto the land.
        if (relief.at(step.at) < 1.1) {
            bridge.push_back(step);
            continue;
        }
        // Reached at a step on land, which ends the run of low ones. Runs of one or two steps stay
        // plain road.
        if (bridge.size() > 2) buildBridge(c, bridge, light);
        bridge.clear();
    }
}

namespace {

void paveSquare(Canvas& c, Point middle, double halfWidth, double halfHeight, Color stone) {
    const Shape edge = ellipse(middle, halfWidth, halfHeight);
    c.fill(edge.moved(0, 4), shade(stone));
    c.fill(edge, mix(stone, shade(stone), 0.25));
    c.fill(ellipse(middle - Point{0, 0.5}, halfWidth - 2, halfHeight - 1.4), art::light(stone));
    const auto joints = [&](double inner, double outer, int count) {
        c.stroke(ellipse(middle, halfWidth * inner, halfHeight * inner), shade(stone).faded(0.4), 1);
        for (int i = 0; i < count; ++i) {
            const double angle = 6.2832 * i / count;
            // Scaled by both half sizes, so the spokes end on the flattened rings and not on a
            // circle.
            const Point way{std::cos(angle) * halfWidth, std::sin(angle) * halfHeight};
            c.stroke(Shape().moveTo(middle + way * inner).lineTo(middle + way * outer), shade(stone).faded(0.4), 1);
        }
    };
    joints(0.78, 0.96, 26);
    // Ends at 0.78, where the outer ring begins, so the two courses meet.
    joints(0.48, 0.78, 16);
}

}  // namespace

void laySquares(Canvas& c, const std::vector<Point>& middles, double halfWidth, double halfHeight, Color stone,
                const Light& light) {
    // All shadows come before the first square, so none falls on a neighbour's paving.
    c.soft(7, Blend::Multiply, 0.55, [&] {
        for (const Point middle : middles) c.fill(ellipse(middle + Point{4, 9}, halfWidth, halfHeight), light.shadow);
    });
    for (const Point middle : middles) paveSquare(c, middle, halfWidth, halfHeight, stone);
}

void lightLand(Canvas& c, const View& view, const Box& box, const Light& light, std::uint32_t seed) {
    const double deep = view.bottom - view.horizon;
    c.inside(rect(box.x, view.horizon, box.width, deep), [&] {
        c.soft(60, Blend::SoftLight, 0.6, [&] {
            c.fill(polygon({{box.x - 60, view.horizon - 40},
                            {box.x + box.width * 0.34, view.horizon - 40},
                            {box.x + box.width * 0.86, view.bottom + 40},
                            {box.x + box.width * 0.4, view.bottom + 40}}),
                   light.sun);
        });
        Dice dice(seed);
        c.soft(34, Blend::Multiply, 0.3, [&] {
            for (const double x : {0.16, 0.56, 0.9}) {
                // Places across are fixed and only the depth is rolled, which keeps the three
                // shadows spread over the width.
                const Point middle{box.x + box.width * x, view.horizon + deep * dice.between(0.2, 0.8)};
                c.fill(ellipse(middle, 96, 26).add(ellipse(middle + Point{54, 14}, 70, 20)), light.shadow);
            }
        });
    });
}

// The strip starts 6 hundredths of the depth above the bottom and reaches far below and to both
// sides, so of its blurred edges just the upper one shows in the picture.
void layDusk(Canvas& c, const View& view, const Box& box, const Light& light) {
    const double deep = view.bottom - view.horizon;
    c.soft(60, Blend::Multiply, 0.62,
           [&] { c.fill(rect(box.x - 100, view.bottom - deep * 0.06, box.width + 200, deep * 0.4), light.dusk); });
}

}  // namespace scenery
