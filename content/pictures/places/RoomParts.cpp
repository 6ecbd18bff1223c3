/*
 * Paints rooms in one-point perspective, along with the things that hang, stand or lie in them.
 * Chamber::before carries a point of the back wall towards the viewer; Face covers the ceiling,
 * floor and side walls through it, and carpet follows the same lines. A room draws its Chamber
 * first, because that fills the whole picture, then whatever the dusk should tint, then
 * lightChamber, and last the pools of lightFlames and the lamps. Shelves, hangings and things on
 * the floor take plain picture coordinates, so the caller chooses a size that suits their depth.
 * Irregularities come from seeded Dice, and an extra draw shifts those that follow.
 */
#include "content/pictures/places/RoomParts.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>

#include "content/pictures/Objects.h"

using namespace art;

namespace scenery {

namespace {

// Halfway across the back wall (300 + 766 / 2), but above its middle height of 310.5, so more
// floor shows than ceiling. It has to move together with Chamber::back, or the side walls become
// uneven.
constexpr Point vanishing{683, 292};
// Far enough forward for the faces to run out of the picture: the floor ends at 292 + 207 / 0.4 =
// 809.5, the left wall at 683 - 383 / 0.4 = -274.5. Above about 0.43 a strip at the bottom would
// stay bare.
constexpr double nearest = 0.4;

// As the across of a Face it may run backwards; as its along it has to rise, or nothing is drawn.
struct Range {
    double from, to;
};

// One side of the box, covered with boards or stones that lie along it, so long and wide.
struct Face {
    // Turns a place on the face into a point of the picture. Length is measured in the units of
    // along and width in those of across: pixels of the back wall, or shares of distance.
    std::function<Point(double along, double across)> at;
    Range along, across;
    double length, width;
    Color tone;

    // Lays strip after strip across the face and cuts each into pieces along it, varying sizes and
    // tones by dice.
    void draw(Canvas& c, Dice& dice) const {
        const double forwards = across.to > across.from ? 1 : -1;
        // The last strip is cut to what is left, so the face ends exactly at across.to. The
        // tolerance keeps rounding from adding a sliver.
        for (double side = across.from; (across.to - side) * forwards > 1e-9;) {
            const double next =
                side + forwards * std::min(width * dice.between(0.86, 1.14), (across.to - side) * forwards);
            // Starting up to one length early keeps the joints of neighbouring strips from lining
            // up.
            for (double begin = along.from - length * dice.between(0, 1); begin < along.to;) {
                const double from = std::max(begin, along.from);
                begin += length * dice.between(0.8, 1.2);
                const double to = std::min(begin, along.to);
                // After a start 0.95 lengths early, a first piece of 0.85 ends before the face
                // begins. Because begin has already moved on, skipping it can't stall the loop.
                if (to <= from) continue;
                const Shape piece = polygon({at(from, side), at(to, side), at(to, next), at(from, next)});
                c.fill(piece, mix(tone, dice.chance(0.5) ? light(tone) : shade(tone), dice.between(0, 0.32)));
                c.stroke(piece, mix(shade(shade(tone)), ink, 0.3).faded(0.75), 1.4);
            }
            side = next;
        }
    }
};

// Stands against a side wall and grows to the inner side: inwards is positive at the left wall,
// negative at the right. At 0.72 it is 15 / 0.72, about 21 wide.
void post(Canvas& c, double wall, double away, double inwards, Color color) {
    const Point top = Chamber::before({wall, Chamber::back.y}, away),
                foot = Chamber::before({wall, Chamber::back.y + Chamber::back.height}, away);
    const double wide = 15 / away;
    prop(c, rect(inwards > 0 ? top.x : top.x - wide, top.y - 4, wide, foot.y - top.y + 8), color, 8);
}

}  // namespace

// Dividing by away pushes the point outwards from the vanishing point: at 0.5 it lies twice as far
// from it as on the wall. Zero isn't allowed.
Point Chamber::before(Point onWall, double away) { return vanishing + (onWall - vanishing) * (1 / away); }

void Chamber::draw(Canvas& c) const {
    Dice dice(seed);
    const double left = back.x, right = back.x + back.width, top = back.y, bottom = back.y + back.height;
    const Color below = mix(walls, ink, 0.3), beam = isStone ? mix(walls, ink, 0.45) : mix(walls, ink, 0.28);
    const double endless = 1e6;

    // The huge length makes a joint within the face very unlikely, so these boards run through
    // from wall to viewer.
    Face{[&](double away, double x) { return before({x, top}, away); }, {nearest, 1}, {left, right}, endless, 40, below}.draw(c, dice);
    // Equal steps of away shorten by themselves in the distance: at the foot of the wall 1 to 0.9
    // covers 23 pixels, 0.5 to 0.4 covers 103.
    Face{[&](double away, double x) {
             return before({x, bottom}, away);
         },
         {nearest, 1},
         {left, right},
         isStone ? 0.1 : 0.34,
         isStone ? 58.0 : 36.0,
         floor}
        .draw(c, dice);
    for (const double side : {left, right}) {
        const Color tone = side == left ? mix(walls, shade(walls), 0.7) : mix(walls, light(walls), 0.2);
        // Stone runs in courses towards the viewer, boards stand upright. That is why the two
        // lambdas take their parameters in opposite order.
        if (isStone)
            Face{[&](double away, double y) { return before({side, y}, away); },
                 {nearest, 1},
                 {top, bottom},
                 0.12,
                 37,
                 tone}
                .draw(c, dice);
        else
            Face{[&](double y, double away) { return before({side, y}, away); },
                 {top, bottom},
                 {1, nearest},
                 endless,
                 0.045,
                 tone}
                .draw(c, dice);
    }
    // The wall lies at distance 1, where before() changes nothing, so its coordinates are used as
    // they are.
    if (isStone)
        Face{[](double x, double y) { return Point{x, y}; }, {left, right}, {top, bottom}, 84, 37, walls}.draw(c, dice);
    else
        Face{[](double y, double x) { return Point{x, y}; }, {top, bottom}, {left, right}, endless, 34, walls}.draw(c, dice);
    c.fill(rect(left, bottom - 12, back.width, 12), beam);
    c.fill(rect(left, bottom - 12, back.width, 2), light(beam));

    // Far frames come first, so that nearer ones cover them. The cross-beam thickens as it
    // approaches: 16.5 at 0.97, 22 at 0.72.
    for (const double away : {0.97, 0.72, 0.5}) {
        post(c, left, away, 1, beam);
        post(c, right, away, -1, beam);
        const Point from = before({left, top}, away), to = before({right, top}, away);
        prop(c, rect(from.x - 4, from.y, to.x - from.x + 8, 16 / away), beam, 10);
    }
}

void lightChamber(Canvas& c) {
    const Box& back = Chamber::back;
    const Point corners[] = {{back.x, back.y},
                             {back.x + back.width, back.y},
                             {back.x + back.width, back.y + back.height},
                             {back.x, back.y + back.height}};
    c.soft(60, Blend::Multiply, 0.62, [&] {
        const Color dusk = 0x6A4E8C;
        c.stroke(rect(back.x, back.y, back.width, back.height), dusk, 46);
        for (const Point corner : corners)
            c.stroke(Shape().moveTo(corner).lineTo(Chamber::before(corner, nearest)), dusk, 76);
        // The first two corners are the upper ones, so this darkens the ceiling only.
        c.fill(polygon({corners[0], corners[1], Chamber::before(corners[1], nearest),
                        Chamber::before(corners[0], nearest)}),
               dusk.faded(0.8));
    });
    c.soft(70, Blend::SoftLight, 0.5, [&] {
        c.fill(polygon({{430, -60}, {650, -60}, {1130, 830}, {700, 830}}), indoors.sun);
    });
}

void lightFlames(Canvas& c, const std::vector<Point>& flames, double radius) {
    c.soft(radius * 0.8, Blend::SoftLight, 0.8, [&] {
        for (const Point flame : flames) c.fill(circle(flame, radius), 0xFFC870);
    });
}

void lantern(Canvas& c, Point place, double size) {
    c.glow(place + Point{0, size * 0.12}, size * 1.5, Color(0xFFC46A).faded(0.5));
    c.in({place.x - size / 2, place.y - size / 2, size, size}, [&] { drawObject(c, "lantern"); });
}

// The cord stops 0.3 of the size above the middle, inside the lantern's box, and the lantern is
// drawn over its end.
void hangLamps(Canvas& c, const std::vector<Point>& places, double size) {
    for (const Point place : places) {
        c.fill(rect(place.x - 1.5, 0, 3, place.y - size * 0.3), ink);
        lantern(c, place, size);
    }
}

// Each thing gets an equal share of the board and stands in the middle of it: seven things from
// 560 to 1050 have 70 each, the first at 595. A size above that share makes them overlap.
void shelf(Canvas& c, double from, double to, double y, const std::vector<std::string_view>& things, double size) {
    const double step = (to - from) / static_cast<double>(things.size());
    c.soft(9, Blend::Multiply, 0.6, [&] { c.fill(rect(from + 6, y + 8, to - from, 20), indoors.dusk); });
    prop(c, rect(from, y, to - from, 9), 0xA8744C, 4);
    for (std::size_t i = 0; i < things.size(); ++i) {
        const double x = from + step * (static_cast<double>(i) + 0.5);
        // Sunk by 6% of the size, so that things stand on the board instead of floating above it.
        c.in({x - size / 2, y - size + size * 0.06, size, size}, [&] { drawObject(c, things[i]); });
    }
}

void putDown(Canvas& c, std::string_view what, Point foot, double size) {
    c.soft(12, Blend::Multiply, 0.6, [&] {
        c.fill(ellipse(foot + Point{size * 0.1, -2}, size * 0.5, size * 0.1), indoors.dusk);
    });
    c.in({foot.x - size / 2, foot.y - size * 0.94, size, size}, [&] { drawObject(c, what); });
}

// Mirrored about the middle of the picture: 139 at the left, 1366 - 139 = 1227 at the right.
void putBesideWindow(Canvas& c, Side side, std::string_view thing) {
    putDown(c, thing, {side == Side::Left ? 139.0 : roomWidth - 139.0, 694}, 72);
}

void hangCloth(Canvas& c, const Box& box, Color cloth, std::string_view sign) {
    const double middle = box.x + box.width / 2, bottom = box.y + box.height, tail = box.width * 0.12,
                 hem = std::max(4.0, box.width * 0.026);
    // The cloth's outline, drawn in at the sides and the bottom by inner, with a notch rising in
    // the middle of the lower edge. The top stays put because the pole covers it.
    const auto cut = [&](double inner) {
        return polygon({{box.x + inner, box.y},
                        {box.x + box.width - inner, box.y},
                        {box.x + box.width - inner, bottom - inner * 1.3},
                        {middle, bottom - tail - inner * 1.3},
                        {box.x + inner, bottom - inner * 1.3}},
                       2);
    };
    c.soft(16, Blend::Multiply, 0.6, [&] { c.fill(cut(0).moved(8, 14), indoors.dusk); });
    // The whole cloth in gold, then a smaller one over it: what stays visible is the hem.
    prop(c, cut(0), gold, 4);
    const Shape field = cut(hem);
    c.fill(field, {0, box.y}, mix(cloth, shade(cloth), 0.5), {0, bottom}, cloth);
    c.inside(field, [&] {
        // Folds.
        for (double x = box.x + box.width * 0.1; x < box.x + box.width; x += box.width * 0.2) {
            c.fill(rect(x, box.y, box.width * 0.06, box.height), {x, 0}, shade(cloth).faded(0.4),
                   {x + box.width * 0.06, 0}, shade(cloth).faded(0));
            c.fill(rect(x - box.width * 0.05, box.y, box.width * 0.05, box.height), {x - box.width * 0.05, 0},
                   light(cloth).faded(0), {x, 0}, light(cloth).faded(0.35));
        }
        if (!sign.empty()) {
            const double size = box.width * 0.56;
            // Half transparent, so that the folds show through the sign.
            c.layer(0.5, [&] {
                c.in({middle - size / 2, box.y + box.height * 0.5 - size / 2, size, size},
                     [&] { drawObject(c, sign); });
            });
        }
    });
    const double pole = std::max(8.0, box.width * 0.05);
    prop(c, roundRect(box.x - pole * 1.4, box.y - pole / 2, box.width + pole * 2.8, pole, pole / 2), 0xB8834E, 5);
    for (const double x : {box.x - pole * 1.4, box.x + box.width + pole * 1.4})
        prop(c, circle({x, box.y}, pole * 0.8), gold, 3);
}

// The width applies at the back wall; at the near end it is 2.5 times as much. Nested carpets
// therefore keep a border in perspective.
Shape carpet(double halfWidth) {
    const double floor = Chamber::back.y + Chamber::back.height;
    const Point left{vanishing.x - halfWidth, floor}, right{vanishing.x + halfWidth, floor};
    return polygon({left, right, Chamber::before(right, nearest), Chamber::before(left, nearest)});
}

void caveWall(Canvas& c, Point foot, double halfWidth, double high, Color stone, std::uint32_t seed) {
    Dice dice(seed);
    const double width = c.width(), height = c.height();
    std::vector<Point> opening{{foot.x - halfWidth, height + 40}};
    // Fifteen points from the left foot over the top to the right one, each moved in or out a
    // little. These dice fall before those of the facets, so changing the facets leaves the
    // opening as it is.
    for (int i = 0; i <= 14; ++i) {
        const double angle = std::numbers::pi * i / 14, rough = dice.between(0.93, 1.05);
        opening.push_back(foot - Point{std::cos(angle) * halfWidth, std::sin(angle) * high} * rough);
    }
    opening.push_back({foot.x + halfWidth, height + 40});
    // It runs the other way round, so that it stays open.
    const Shape wall = rect(-20, -20, width + 40, height + 80).add(polygon(opening, 7).mirrored(foot.x));
    c.soft(20, Blend::Multiply, 0.6, [&] { c.fill(wall.moved(9, 14), underground.dusk); });
    c.fill(wall, mix(light(stone), underground.sun, 0.25));
    c.inside(wall, [&] {
        // Shifted down and to the right, it leaves a thin bright rim on the edges that face the
        // upper left.
        c.fill(wall.moved(1.5, 2.5), stone);
        for (int i = 0; i < 60; ++i) {
            const Point middle{dice.between(0, width), dice.between(0, foot.y)};
            std::vector<Point> facet;
            for (int corner = 0; corner < 5; ++corner) {
                // A fifth of a turn per corner. The shift of at most 0.3 is less than half of
                // that, so the corners keep their order.
                const double angle = corner * 1.2566 + dice.between(-0.3, 0.3);
                facet.push_back(middle +
                                Point{std::cos(angle), std::sin(angle)} * (width * dice.between(0.025, 0.062)));
            }
            c.fill(polygon(facet, 2), (i % 2 ? light(stone) : shade(stone)).faded(0.24));
        }
    });
}

}  // namespace scenery
