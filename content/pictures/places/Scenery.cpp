/*
 * Paints skies, mountains, plants, houses, stairs and a crowded arena on a Canvas, out of shapes
 * laid from back to front, so that a later fill hides what it overlaps. Some functions just return
 * an outline for the caller to fill; the others paint at once, often by clipping to a shape and
 * laying shifted or darker fills inside it, as if lit from the upper left. Variety comes from a
 * seed, which starts a Dice that helpers share by reference, so the same seed and sizes repeat the
 * same picture. The number and order of draws are therefore part of the result: one draw more
 * changes what later draws give.
 */
#include "content/pictures/places/Scenery.h"

#include <algorithm>
#include <cmath>

using namespace art;

namespace scenery {

// The three braced colours are the sky from the top down; sky() reads them as its background and
// its two lower bands.
const Light morning{{0x6FB3D6, 0xA9D5DC, 0xFBE6B8}, 0xC9DEDC, 0xFFE9A8, 0x8C82B8, 0x5C5898, 0xFFF0B4};
const Light noon{{0x4FA3D8, 0x8CCBE4, 0xD9EEE0}, 0xB9DDE2, 0xFFF3C0, 0x8C82B8, 0x5C5898, 0xFFF0B4};
const Light evening{{0x5A4A86, 0xC4677C, 0xF7B267}, 0xD9907E, 0xFFE08A, 0x8A5C90, 0x5A3A78, 0xFFD08A};
const Light nightfall{{0x1B2547, 0x33406E, 0x6A5F92}, 0x4A5080, 0xFFD873, 0x3C4C94, 0x1E2A66, 0xBFE0FF, true};
const Light storm{{0x3C4668, 0x66779C, 0xD2C8A4}, 0x8A94AC, 0xFFE6B0, 0x525E9C, 0x2E3468, 0xFFE9BC, true};
const Light underground{{0x2A2233, 0x3E3044, 0x5B4454}, 0x4A3A4C, 0xFFC870, 0x6A4A78, 0x3A2450, 0xFFC880, true};
const Light indoors{{0x6A5470, 0x9A7680, 0xC89C88}, 0xB8948C, 0xFFD890, 0x7A5A90, 0x4A3068, 0xFFD898, true};
// Blue air, as over the sea.
const Light clearMorning{{0x6FB3D6, 0xA9D5DC, 0xFBE6B8}, 0xBFD6E8, 0xFFE9A8, 0x8C82B8, 0x5C5898, 0xFFF0B4};
const Light frost{{0x6FB3D6, 0xA9D5DC, 0xFBE6B8}, 0xC9DEDC, 0xFFE9A8, 0x7C90CC, 0x46549A, 0xF4F8FF};

// A xorshift step on the state, then scaled by 2 to the 32nd, so the result starts at low and
// stays below high. Callers rely on this when they cut between(0, n) to an index. From state 1 the
// steps give 8193, 8193 and 270369, which is about 0.00006 of the span. A state of zero would stay
// zero and give low at each call.
double Dice::between(double low, double high) {
    state_ ^= state_ << 13;
    state_ ^= state_ >> 17;
    state_ ^= state_ << 5;
    return low + (high - low) * (state_ / 4294967296.0);
}

namespace {

// Four faint strokes on a copy shifted right and a little down, the widest about 1.8 times the
// reach, add up to a shadow that is darkest near the edge. Half of each stroke falls inside the
// outline, so the shape itself must be painted afterwards to cover it. A reach of 0 paints
// nothing.
void softShadow(Canvas& c, const Shape& shape, double reach) {
    const Shape cast = shape.moved(reach * 0.35, reach * 0.1);
    for (int step = 4; step > 0 && reach > 0; --step) c.stroke(cast, night.faded(0.045), reach * step / 2.2);
}

}  // namespace

// The lighter colour goes on first, and the true colour is then laid 1.2 to the right and 2 down
// within the same outline. What stays uncovered is a thin bright rim at the upper left.
void sheet(Canvas& c, const Shape& shape, Color color, double shadow) {
    softShadow(c, shape, shadow);
    c.fill(shape, mix(color, light(color), 0.45));
    c.inside(shape, [&] { c.fill(shape.moved(1.2, 2), color); });
}

// The shadow has to come before the cut shape, which hides its inner half. Parts that should cast
// none pass a shadow of 0.
void prop(Canvas& c, const Shape& shape, Color color, double shadow) {
    softShadow(c, shape, shadow);
    c.cut(shape, color, {0.15, 0.035, 0});
}

// Fills the whole canvas, so it has to be painted before anything else in a picture.
void sky(Canvas& c, const Light& light, double horizon, std::uint32_t seed) {
    const double width = c.width();
    c.fill(rect(0, 0, width, c.height()), {0, 0}, mix(light.sky[0], shade(light.sky[0]), 0.6), {0, horizon * 0.5},
           light.sky[0]);
    // With a horizon at 500 the two bands begin near 180 and 340. Each reaches below the canvas,
    // so the second must follow the first, and adding the band to the seed gives the two edges
    // different waves.
    for (int band = 1; band < 3; ++band) {
        const double top = horizon * (band == 1 ? 0.36 : 0.68);
        const Shape edge = ridge(width, c.height(), top, horizon * 0.05, width / 3.4, seed + band);
        // The colour from above is stroked along the edge to soften it; the fill that follows
        // covers the lower half of the stroke.
        c.stroke(edge, light.sky[band - 1].faded(0.35), 16);
        // Each band runs towards the colour of the next one down. The last has no next, so the
        // index is held at 2 and it mixes with itself.
        c.fill(edge, {0, top}, light.sky[band], {0, horizon},
               mix(light.sky[band], light.sky[std::min(band + 1, 2)], 0.6));
    }
}

// Glow and rays go beneath the disc. By night the rays are left out, the glow is weaker, and the
// disc has its own pale colour instead of the lamp's.
void sunOrMoon(Canvas& c, Point center, double radius, const Light& light) {
    c.glow(center, radius * 4.5, light.lamp.faded(light.isNight ? 0.35 : 0.6));
    if (!light.isNight) c.rays(center, radius * 7, 12, light.lamp.faded(0.25));
    c.fill(circle(center, radius), light.isNight ? Color(0xF6EBC4) : light.lamp);
    c.inside(circle(center, radius), [&] {
        // A darker disc is shifted to the lower right and mostly covered again by a bright one
        // shifted to the upper left, which leaves a soft crescent of shade at the lower right.
        c.fill(circle(center + Point{radius * 0.3, radius * 0.3}, radius),
               (light.isNight ? Color(0xDCCFA8) : mix(light.lamp, brass, 0.25)).faded(0.5));
        c.fill(circle(center - Point{radius * 0.12, radius * 0.12}, radius * 0.98),
               light.isNight ? Color(0xF6EBC4) : light.lamp);
        if (!light.isNight) return;
        // Spots on the moon, in parts of its radius: at radius 100 the first lies 36 left of and
        // 34 below the centre and is 17 in radius.
        for (const auto& [x, y, size] :
             {std::tuple{-0.36, 0.34, 0.17}, {0.24, 0.3, 0.27}, {0.34, -0.34, 0.14}, {-0.3, -0.42, 0.1}})
            c.fill(circle(center + Point{x, y} * radius, size * radius), 0xE4D6AE);
    });
}

// Works in hundredths of the width: a flat rounded bar carries five balls, joined into one
// outline. The lit shape repeats the balls a little smaller and shifted up and left, so shade
// remains along their lower right.
void cloud(Canvas& c, Point at, double width, Color color) {
    const double w = width / 100;
    Shape shape = roundRect(at.x - 50 * w, at.y - 4 * w, 100 * w, 16 * w, 8 * w), lit;
    for (const auto& [x, y, r] :
         {std::tuple{-24.0, -4.0, 15.0}, {0.0, -12.0, 21.0}, {24.0, -5.0, 14.0}, {-38.0, 2.0, 9.0}, {38.0, 3.0, 8.0}}) {
        shape.add(circle(at + Point{x * w, y * w}, r * w));
        lit.add(circle(at + Point{(x - 2) * w, (y - 2.4) * w}, r * w * 0.88));
    }
    // The parts are painted solid and the layer applies the opacity once to the result. Fading
    // each fill instead would let the overlaps show through.
    Color solid = color;
    solid.alpha = 1;
    const Color shaded = mix(solid, shade(solid), 0.2);
    c.layer(color.alpha, [&] {
        c.fill(shape, {at.x, at.y - 20 * w}, mix(solid, shaded, 0.3), {at.x, at.y + 12 * w}, shaded);
        c.inside(shape, [&] { c.fill(lit, {at.x, at.y - 10 * w}, solid, {at.x, at.y + 12 * w}, shaded); });
    });
}

void stars(Canvas& c, const Box& sky, int count, std::uint32_t seed) {
    Dice dice(seed);
    for (int i = 0; i < count; ++i) {
        // Braces fix the order of the two draws, x before y. As arguments in parentheses their
        // order would be up to the compiler, and the stars could differ between builds.
        const Point at{dice.between(sky.x, sky.x + sky.width), dice.between(sky.y, sky.y + sky.height)};
        const double size = dice.between(1, 3.6);
        c.fill(star(at, 4, size, size * 0.35), bone.faded(dice.between(0.35, 0.95)));
    }
}

// Two sine waves and a little noise make heights between -1.18 and 1.18, so the crest stays within
// 1.18 swings of top. The line starts one wave left of the canvas and ends beyond its right side,
// and the shape closes 40 below bottom, so its other edges stay out of sight. The wave must be
// above zero, since it is also the step of the loop.
Shape ridge(double width, double bottom, double top, double swing, double wave, std::uint32_t seed) {
    Dice dice(seed);
    const double shift = dice.between(0, 6.28), second = dice.between(0, 6.28);
    std::vector<Point> line;
    for (double x = -wave; x <= width + 2 * wave; x += wave / 3) {
        const double y = std::sin(x / wave * 2.4 + shift) * 0.7 + std::sin(x / wave * 5.3 + second) * 0.3 +
                         dice.between(-0.18, 0.18);
        line.push_back({x, top - y * swing});
    }
    Shape shape;
    shape.moveTo({line.front().x, bottom + 40}).lineTo(line.front());
    for (std::size_t i = 0; i + 1 < line.size(); ++i) {
        // A Catmull-Rom curve written as Bezier pieces: the direction at a point is that from its
        // left to its right neighbour, and a sixth of that distance gives each handle. The curve
        // passes through the points without kinks. At both ends the missing neighbour is replaced
        // by the end point itself.
        const Point before = line[i ? i - 1 : 0], after = line[std::min(i + 2, line.size() - 1)];
        shape.curveTo(line[i] + (line[i + 1] - before) * (1 / 6.0), line[i + 1] - (after - line[i]) * (1 / 6.0),
                      line[i + 1]);
    }
    return shape.lineTo({line.back().x, bottom + 40}).close();
}

void mountain(Canvas& c, Point foot, double h, double left, double right, Color color, Color snow, Dice& dice) {
    // Puts the base 60 units under the foot whatever the height, since h must be above zero and
    // cancels out: at h 300 below is 0.2, and at(side, 1.2) lies 0.2 * 300 = 60 under the foot.
    const double below = 60 / h, shoulder = dice.between(0.3, 0.44), knee = dice.between(0.26, 0.4);
    // In parts of its height, from the top.
    const auto at = [&](double side, double down) { return foot + Point{side * h, (down - 1) * h}; };
    const Shape whole = polygon(
        {at(-left, 1 + below), at(-left * 0.62, 0.66), at(-shoulder, 0.46), at(-shoulder * 0.72, 0.36), at(-0.03, 0),
         at(0.05, 0.03), at(knee * 0.8, 0.3), at(knee * 1.3, 0.37), at(right * 0.68, 0.72), at(right, 1 + below)},
        h * 0.012);
    softShadow(c, whole, 5);
    c.fill(whole, color);
    c.inside(whole, [&] {
        // The shaded face: its left edge zigzags down from the summit as the crest, while its
        // right side goes out to two heights and is trimmed by the clip. Slopes wider than 2 would
        // leave a lit strip.
        c.fill(polygon({at(0, -0.1), at(0.02, 0.14), at(-0.05, 0.27), at(0.11, 0.46), at(0.05, 0.62),
                        at(0.3, 1 + below), at(2, 1 + below), at(2, -0.1)},
                       1),
               mix(color, shade(color), 0.42));
        c.fill(polygon({at(-shoulder, 0.4), at(-shoulder * 0.7, 0.52), at(-shoulder * 0.9, 0.7), at(-0.2, 1 + below),
                        at(-left, 1 + below)},
                       1),
               mix(color, shade(color), 0.14));
        // A snow colour with no opacity means a bare peak. The cap's lower hem jumps between 0.18
        // and 0.31 of the height, and its sides are cut off by the outline.
        if (snow.alpha > 0)
            c.fill(polygon({at(-0.5, -0.1), at(-0.24, 0.22), at(-0.13, 0.3), at(-0.07, 0.2), at(0, 0.31),
                            at(0.06, 0.18), at(0.15, 0.28), at(0.26, 0.2), at(0.5, -0.1)},
                           1),
                   snow);
    });
}

// Peaks stand 0.45 to 0.75 of a wave apart while their slopes are wider than their height, so
// neighbours can overlap, the right one in front. One Dice serves the whole range, including the
// draws inside mountain(). The wave must be above zero or x would not advance.
void mountains(Canvas& c, double foot, double height, double wave, Color color, std::uint32_t seed, Color snow) {
    Dice dice(seed);
    for (double x = -wave * 0.3; x < c.width() + wave; x += wave * dice.between(0.45, 0.75)) {
        const double h = height * dice.between(0.5, 1), left = dice.between(1.1, 1.4), right = dice.between(1, 1.3);
        mountain(c, {x, foot}, h, left, right, color, snow, dice);
    }
}

// Returns one silhouette of a trunk and three overlapping triangles. At h 100 the lowest is 48
// wide and spans 10 to 55 above the foot, and the next begins at 34, so no gap opens between them.
Shape pine(Point foot, double h) {
    const double w = h * 0.24;
    Shape shape = rect(foot.x - h * 0.03, foot.y - h * 0.14, h * 0.06, h * 0.16);
    for (const auto& [low, high, part] : {std::tuple{0.1, 0.55, 1.0}, {0.34, 0.76, 0.78}, {0.58, 1.0, 0.55}}) {
        shape.add(polygon(
            {{foot.x - w * part, foot.y - h * low}, {foot.x, foot.y - h * high}, {foot.x + w * part, foot.y - h * low}},
            2));
    }
    return shape;
}

Shape grass(Point foot, double w, double h, std::uint32_t seed) {
    Dice dice(seed);
    Shape tuft;
    for (int i = 0; i < 6; ++i) {
        // Six blades lie evenly about the foot and lean away from it. At w 60 the first stands 25
        // to the left and its tip leans another 13.5 outwards, while the last mirrors it.
        const double x = foot.x + (i - 2.5) * w / 6, lean = (i - 2.5) * w * 0.09;
        tuft.add(polygon(
            {{x - w * 0.09, foot.y}, {x + lean, foot.y - h * dice.between(0.6, 1)}, {x + w * 0.09, foot.y}}, 0.5));
    }
    return tuft;
}

Shape rock(Point foot, double w, double h, std::uint32_t seed) {
    Dice dice(seed);
    // The ranges do not overlap, so the points run from left to right for each seed and the
    // outline cannot cross itself. The braced list also fixes the order of the draws. The base
    // lies 2 under the foot.
    return polygon({{foot.x - w / 2, foot.y + 2},
                    {foot.x - w * dice.between(0.38, 0.46), foot.y - h * 0.5},
                    {foot.x - w * dice.between(0.05, 0.2), foot.y - h},
                    {foot.x + w * dice.between(0.15, 0.3), foot.y - h * 0.85},
                    {foot.x + w * 0.46, foot.y - h * dice.between(0.3, 0.5)},
                    {foot.x + w / 2, foot.y + 2}},
                   std::min(w, h) * 0.12);
}

namespace {

// House body and roof in a single outline: the eaves stand out by 0.1 of the width on each side,
// and the walls go 4 below the foot so that no gap shows on uneven ground.
Shape gable(Point foot, double w, double h) {
    const double eaves = foot.y - h * 0.55;
    return polygon({{foot.x - w / 2, foot.y + 4},
                    {foot.x - w / 2, eaves},
                    {foot.x - w * 0.6, eaves},
                    {foot.x, foot.y - h},
                    {foot.x + w * 0.6, eaves},
                    {foot.x + w / 2, eaves},
                    {foot.x + w / 2, foot.y + 4}},
                   1);
}

// Built like gable(), but with the eaves higher, at 0.66 of the height, and a wider overhang of
// 0.18 of the width on each side.
Shape turret(Point foot, double w, double h) {
    const double eaves = foot.y - h * 0.66;
    return polygon({{foot.x - w / 2, foot.y + 4},
                    {foot.x - w / 2, eaves},
                    {foot.x - w * 0.68, eaves},
                    {foot.x, foot.y - h},
                    {foot.x + w * 0.68, eaves},
                    {foot.x + w / 2, eaves},
                    {foot.x + w / 2, foot.y + 4}},
                   1);
}

}  // namespace

// Sets houses side by side until x passes the right end, so the last one may stick out over it.
// The height must be above zero, because the steps are made from it. Width and height are drawn
// even when a turret is chosen and the height goes unused.
Shape skyline(double from, double to, double foot, double height, std::uint32_t seed) {
    Dice dice(seed);
    Shape shape;
    for (double x = from; x < to;) {
        const double w = height * dice.between(0.34, 0.6), h = height * dice.between(0.5, 0.85);
        if (dice.chance(0.22)) {
            // With w 100 the turret's walls span 7 to 53 and the next building starts at 55. Its
            // height of 0.9 to 1.3 lifts it above the houses, which end at 0.85.
            shape.add(turret({x + w * 0.3, foot}, w * 0.46, height * dice.between(0.9, 1.3)));
            x += w * 0.55;
        } else {
            shape.add(gable({x + w / 2, foot}, w, h));
            x += w * dice.between(0.8, 1.05);
        }
    }
    return shape;
}

namespace {

void pane(Canvas& c, Point at, double size, const House& look, Dice& dice) {
    if (look.isLit) c.glow(at, size * 2.4, look.window.faded(0.5));
    const Shape opening = roundRect(at.x - size / 2, at.y - size * 0.65, size, size * 1.3, size * 0.22);
    const Color frame = light(look.wall);
    // Stroked before the opening is filled, so just the outer half of the frame stays visible.
    c.stroke(opening, frame, size * 0.3);
    c.fill(opening, look.window);
    c.fill(rect(at.x - size * 0.06, at.y - size * 0.65, size * 0.12, size * 1.3)
               .add(rect(at.x - size / 2, at.y - size * 0.12, size, size * 0.12)),
           frame);
    // One draw decides the trimmings: shutters for 40 in 100 windows, a flower box for 22, and
    // nothing for the rest.
    const double extra = dice.between(0, 1);
    if (extra < 0.4) {
        // This one spans -0.98 to -0.62 of the size, and its copy moved by 1.6 spans 0.62 to 0.98,
        // the mirror image. The copy of the shape is needed because add() changes the shape it is
        // called on.
        const Shape shutter = rect(at.x - size * 0.98, at.y - size * 0.68, size * 0.36, size * 1.36);
        c.fill(Shape(shutter).add(shutter.moved(size * 1.6, 0)), mix(look.roof, look.wall, 0.25));
    } else if (extra < 0.62) {
        c.fill(rect(at.x - size * 0.7, at.y + size * 0.7, size * 1.4, size * 0.3), mix(look.wall, leather, 0.7));
        for (const double x : {-0.45, -0.1, 0.25, 0.5})
            c.fill(circle(at + Point{x * size, size * 0.62}, size * 0.2),
                   mix(x < 0 ? Color(rose) : Color(gold), look.wall, 0.3));
    }
}

// Windows in rows, and a door in the lowest.
void facade(Canvas& c, const Box& wall, int columns, int storeys, const House& look, Dice& dice) {
    // The tighter of column and row sets the window size. A wall of 120 by 100 with 3 columns and
    // 2 storeys has cells of 40 by 50, so the size is min(16, 21) = 16.
    const double row = wall.height / storeys, column = wall.width / columns, size = std::min(column * 0.4, row * 0.42),
                 beamWidth = size * 0.22;
    const Color beam = mix(look.wall, leather, 0.55);
    // The draw stays below columns, so the cut number is a valid column. It is made before the
    // windows take their own draws.
    const int doorColumn = static_cast<int>(dice.between(0, columns));
    const bool isTimbered = dice.chance(0.5);
    if (isTimbered) {
        // One beam more than there are columns. Taking the beam's width off the span lets the last
        // one end flush with the wall's right edge.
        for (int i = 0; i <= columns; ++i)
            c.fill(rect(wall.x + (wall.width - beamWidth) * i / columns, wall.y, beamWidth, wall.height), beam);
    }
    // On a plinth of stone.
    const double foot = wall.y + wall.height;
    c.fill(rect(wall.x, foot - size * 0.26, wall.width, size * 0.26 + 3), mix(look.wall, shade(shade(look.wall)), 0.7));
    for (int storey = 0; storey < storeys; ++storey) {
        const double top = wall.y + row * storey;
        // Storeys count from the top. The top edge gets its beam only on timbered walls, but the
        // lines between storeys get one on each wall.
        if (storey || isTimbered) c.fill(rect(wall.x, top, wall.width, beamWidth), beam);
        for (int i = 0; i < columns; ++i) {
            const double x = wall.x + column * (i + 0.5);
            if (storey < storeys - 1 || i != doorColumn) {
                pane(c, {x, top + row * 0.52}, size, look, dice);
                continue;
            }
            const double doorHeight = row * 0.76;
            // The leaf is made longer than the door and clipped at the foot, so its top is round
            // and its bottom square. With a row of 50 the door is 38 high and the leaf 53.2, of
            // which 15.2 are cut off.
            const Shape leaf = roundRect(x - size * 0.6, foot - doorHeight, size * 1.2, doorHeight * 1.4, size * 0.6);
            c.inside(rect(wall.x, top, wall.width, row), [&] {
                c.stroke(leaf, light(look.wall), size * 0.3);
                c.fill(leaf, mix(beam, look.roof, 0.5));
            });
        }
    }
    // The eaves keep the sun off.
    c.fill(rect(wall.x, wall.y, wall.width, row * 0.2), shade(shade(look.wall)).faded(0.4));
}

// Goes 3 below the box, so the house sits in the ground while facade() still measures its storeys
// from the box.
Shape upright(const Box& wall) { return rect(wall.x, wall.y, wall.width, wall.height + 3); }

// Has to be painted before the wall and the roof, which then hide its foot. Its own shadow is left
// out.
void chimney(Canvas& c, Point foot, double w, double h, const House& look) {
    prop(c, rect(foot.x - w / 2, foot.y - h, w, h), mix(look.wall, leather, 0.45), 0);
    c.fill(rect(foot.x - w * 0.7, foot.y - h, w * 1.4, h * 0.14), mix(look.wall, leather, 0.7));
}

// Rows of tiles between the ridge and the eaves.
void tiles(Canvas& c, const Shape& roof, const Color& color, double top, double bottom) {
    // The box gives the full width for straight lines, and the clip trims them to the slanted
    // roof. Four lines at fifths of the way make five rows.
    const Box box = roof.box();
    c.inside(roof, [&] {
        for (int row = 1; row < 5; ++row) {
            const double y = top + (bottom - top) * row / 5;
            c.fill(rect(box.x, y, box.width, (bottom - top) * 0.035), shade(color).faded(0.8));
        }
    });
}

// The ridge runs along the street.
void broadHouse(Canvas& c, Point foot, double w, double h, const House& look, Dice& dice) {
    const double eaves = h * dice.between(0.52, 0.62), lean = w * dice.between(-0.04, 0.04);
    const Box wall{foot.x - w / 2, foot.y - eaves, w, eaves};
    // The top comes out at 1.08 of h above the ground, while the ridge lies at 0.97, so the
    // chimney shows over the roof wherever the draw puts it.
    chimney(c, {foot.x + w * dice.between(-0.3, 0.3), wall.y}, w * 0.13, h - eaves + h * 0.08, look);
    prop(c, upright(wall), look.wall, 6);
    facade(c, wall, 3, 2, look, dice);
    const double ridge = foot.y - h * 0.97, left = wall.x - w * 0.09, right = wall.x + w * 1.09;
    // Both ends of the ridge shift by the same lean, so its length stays the same. The eaves stand
    // out by 0.09 of the width and hang slightly below the wall's top, which hides that edge.
    const Shape roof = polygon({{left, wall.y + h * 0.03},
                                {left + w * 0.2 + lean, ridge},
                                {right - w * 0.2 + lean, ridge},
                                {right, wall.y + h * 0.03}},
                               w * 0.03);
    prop(c, roof, look.roof, 4);
    tiles(c, roof, look.roof, ridge, wall.y);
    // No dormer in 40 of 100 houses. The dormer must stay the last step, since this leaves the
    // function.
    if (dice.chance(0.4)) return;
    const Point dormer{foot.x + w * dice.between(-0.16, 0.16), wall.y - h * 0.06};
    const double size = w * 0.26;
    prop(c, rect(dormer.x - size / 2, dormer.y - size * 0.7, size, size * 0.8), look.wall, 2);
    pane(c, dormer - Point{0, size * 0.3}, size * 0.34, look, dice);
    prop(c,
         polygon({{dormer.x - size * 0.72, dormer.y - size * 0.62},
                  {dormer.x, dormer.y - size * 1.25},
                  {dormer.x + size * 0.72, dormer.y - size * 0.62}},
                 1),
         light(look.roof), 2);
}

// The gable looks at the street.
void gabledHouse(Canvas& c, Point foot, double w, double h, const House& look, Dice& dice) {
    w *= 0.86;
    const double eaves = h * dice.between(0.54, 0.64), thick = w * 0.1;
    const Box wall{foot.x - w / 2, foot.y - eaves, w, eaves};
    const Point top{foot.x, foot.y - h};
    chimney(c, {foot.x + w * 0.26, wall.y}, w * 0.14, (h - eaves) * 0.8, look);
    // The wall's peak stops one roof thickness below the top, so the two slopes laid over it later
    // cover its edges.
    prop(c,
         polygon({{wall.x, foot.y + 3},
                  {wall.x, wall.y},
                  {top.x, top.y + thick},
                  {wall.x + w, wall.y},
                  {wall.x + w, foot.y + 3}}),
         look.wall, 6);
    facade(c, wall, 2, 2, look, dice);
    pane(c, {top.x, wall.y - (h - eaves) * 0.24}, w * 0.15, look, dice);
    const double reach = w * 0.64, low = wall.y + h * 0.05;
    // One side of the roof, mirrored by the sign of side. The right slope is painted first and
    // darker, and the lit left one then covers the joint at the top.
    const auto slope = [&](double side) {
        return polygon({{top.x, top.y - thick * 0.4},
                        {top.x + side * reach, low - thick * 0.2},
                        {top.x + side * reach * 0.94, low + thick},
                        {top.x, top.y + thick * 1.3}},
                       1);
    };
    prop(c, slope(1), shade(look.roof), 3);
    prop(c, slope(-1), light(look.roof), 3);
}

// Narrow, under a steep roof, with a shed at its side.
void towerHouse(Canvas& c, Point foot, double w, double h, const House& look, Dice& dice) {
    const double side = dice.chance(0.5) ? 1 : -1, narrow = w * 0.56, eaves = h * 0.76;
    const Point middle{foot.x - side * w * 0.2, foot.y};
    // Tower and shed lie on opposite sides of the foot. With w 100 and side 1 the tower spans -48
    // to 8 and the shed 0 to 52; the tower is painted later and covers the 8 they share.
    const Box shed{foot.x + side * w * 0.26 - w * 0.26, foot.y - h * 0.34, w * 0.52, h * 0.34};
    prop(c, upright(shed), mix(look.wall, leather, 0.14), 4);
    facade(c, shed, 2, 1, look, dice);
    const Shape lower = polygon({{shed.x - w * 0.04, shed.y + h * 0.02},
                                 {shed.x + w * 0.04, shed.y - h * 0.14},
                                 {shed.x + w * 0.48, shed.y - h * 0.14},
                                 {shed.x + w * 0.57, shed.y + h * 0.02}},
                                1);
    prop(c, lower, shade(look.roof), 3);
    const Box wall{middle.x - narrow / 2, foot.y - eaves, narrow, eaves};
    prop(c, upright(wall), look.wall, 6);
    facade(c, wall, 1, 3, look, dice);
    // The roof ends at 1.12 of h and the pole on it at 1.19, so this form stands taller than the
    // height asked for.
    const Shape roof = polygon({{wall.x - narrow * 0.16, wall.y + h * 0.03},
                                {middle.x, foot.y - h * 1.12},
                                {wall.x + narrow * 1.16, wall.y + h * 0.03}},
                               1);
    prop(c, roof, look.roof, 4);
    tiles(c, roof, look.roof, foot.y - h * 1.12, wall.y);
    c.fill(rect(middle.x - 0.6, foot.y - h * 1.19, 1.2, h * 0.08), mix(look.wall, ink, 0.5));
}

}  // namespace

void house(Canvas& c, Point foot, double w, double h, const House& look, std::uint32_t seed) {
    Dice dice(seed);
    // The first draw from the seed picks the form, and the same dice go on into it. Listing two
    // forms twice makes each of them twice as likely as the tower, two in five against one in
    // five. The draw is below 5, so the index stays in range.
    constexpr decltype(&broadHouse) forms[] = {broadHouse, gabledHouse, towerHouse, gabledHouse, broadHouse};
    forms[static_cast<std::size_t>(dice.between(0, std::size(forms)))](c, foot, w, h, look, dice);
}

namespace {

// Leaves are green, golden or rose by day and blue under the moon, whose light they take then.
double daylightOn(Color leaves) {
    // The lead of green over blue, or of red, decides. Green 0.6, blue 0.5 and red 0.4 give 0.1 *
    // 6 = 0.6, as the red term is negative. Leaves whose blue exceeds both others give 0.
    return std::clamp(std::max((leaves.green - leaves.blue) * 6, (leaves.red - 0.03 - leaves.blue) * 14), 0.0, 1.0);
}

// The share of leather brown grows from 0.1 for blue leaves to 0.8 for full daylight ones, so
// trunks at night keep the hue of their crown.
Color barkOf(Color leaves) { return mix(shade(shade(leaves)), leather, 0.1 + 0.7 * daylightOn(leaves)); }

// Here y counts upwards, so crown() negates it when it places a part on the canvas.
struct Part {
    // Of the tree's height, from its foot.
    double x, y, radius;
};

// A crown of soft balls, the upper left ones in the light. The parts lie on each other from the back to the front.
void crown(Canvas& c, Point foot, double h, Color leaves, std::initializer_list<Part> parts, std::uint32_t seed) {
    // Works in two passes. The first builds the balls and joins them, so that one shadow falls
    // around the whole crown and not from ball to ball; the second paints the kept balls in the
    // same order.
    Dice dice(seed);
    Shape whole;
    std::vector<Shape> balls;
    for (const Part& part : parts) {
        std::vector<Point> edge;
        for (int i = 0; i < 9; ++i) {
            // Nine points around the centre, each up to 8 in 100 nearer or farther than the
            // radius, keep a ball from looking like a true circle.
            const double angle = 6.2832 * i / 9, reach = h * part.radius * dice.between(0.92, 1.08);
            edge.push_back(foot + Point{part.x * h + std::cos(angle) * reach, std::sin(angle) * reach - part.y * h});
        }
        balls.push_back(blob(edge));
        whole.add(balls.back());
    }
    softShadow(c, whole, h * 0.03);
    // The nearer a part is to the sun, the warmer.
    const double day = daylightOn(leaves);
    const Color warm = mix(leaves, mix(0xA8C0F4, 0xFFF07A, day), 0.3), cool = mix(leaves, shade(leaves), 0.85);
    std::size_t i = 0;
    for (const Part& part : parts) {
        const Shape& ball = balls[i++];
        const Point middle = foot + Point{part.x * h, -part.y * h};
        // Parts to the left and high up count as lit. A part at -0.16, 0.69 gets 0.5 + 0.256 +
        // 0.126 = 0.88, and one at 0.17, 0.7 gets 0.5 - 0.272 + 0.144 = 0.37. The clamp keeps it a
        // valid share for mixing.
        const double reach = part.radius * h, lit = std::clamp(0.5 - part.x * 1.6 + (part.y - 0.62) * 1.8, 0.0, 1.0);
        const Color own = mix(cool, warm, lit);
        c.fill(ball, mix(own, warm, 0.8));
        c.inside(ball, [&] {
            // The shifted fill leaves the brighter colour beneath as a rim at the upper left,
            // which sets the ball off from those behind it.
            c.fill(ball.moved(h * 0.012, h * 0.016), middle - Point{reach, reach} * 0.7, mix(own, warm, 0.35),
                   middle + Point{reach, reach} * 0.8, mix(own, cool, 0.8));
        });
    }
}

}  // namespace

void tree(Canvas& c, Point foot, double h, Color leaves, std::uint32_t seed) {
    const Color bark = barkOf(leaves);
    // The path is drawn 100 units to the tree's height with its foot at the origin, so it must be
    // scaled before it is moved. Trunk and branch come before the crown, which hides their upper
    // ends.
    prop(c, path("M-6.5 1 Q-3.5 -8 -3.4 -40 L3.4 -40 Q3.5 -8 7 1 Z").scaled(h / 100, {0, 0}).moved(foot.x, foot.y),
         bark, h * 0.02);
    c.fill(limb(foot - Point{0, h * 0.3}, foot + Point{h * 0.13, -h * 0.47}, h * 0.035, h * 0.018), bark);
    crown(c, foot, h, leaves,
          {{0.22, 0.5, 0.15},
           {-0.23, 0.49, 0.16},
           {0.0, 0.45, 0.16},
           {0.17, 0.7, 0.17},
           {-0.16, 0.69, 0.18},
           {0.05, 0.82, 0.16},
           {0.0, 0.62, 0.17}},
          seed);
}

// Takes no seed, so poplars of one height and colour look alike. Inside the flame two shifted
// copies overlap: at h 100 the first moves 1.8 right and leaves a light rim, and the second moves
// 13 right and shades that side.
void poplar(Canvas& c, Point foot, double h, Color leaves) {
    const Shape trunk = rect(foot.x - h * 0.018, foot.y - h * 0.15, h * 0.036, h * 0.16);
    c.fill(trunk, barkOf(leaves));
    const Shape flame =
        path("M0 -100 C9 -78 15 -52 13 -30 C12 -14 7 -7 0 -7 C-7 -7 -12 -14 -13 -30 C-15 -52 -9 -78 0 -100 Z")
            .scaled(h / 100, {0, 0})
            .moved(foot.x, foot.y);
    softShadow(c, flame, h * 0.03);
    c.fill(flame, mix(leaves, light(leaves), 0.6));
    c.inside(flame, [&] {
        c.fill(flame.moved(h * 0.018, h * 0.02), leaves);
        c.fill(flame.moved(h * 0.13, h * 0.06), mix(leaves, shade(leaves), 0.7));
    });
}

void fir(Canvas& c, Point foot, double h, Color leaves, Color snow, std::uint32_t seed) {
    Dice dice(seed);
    c.fill(rect(foot.x - h * 0.025, foot.y - h * 0.14, h * 0.05, h * 0.15), mix(leaves, ink, 0.6));
    struct Storey {
        double low, high, half;
    };
    // From the lowest storey to the top, each starting below the tip of the one before. An upper
    // storey therefore overlaps the lower and drops its shadow on it.
    for (const auto& [low, high, half] :
         {Storey{0.07, 0.5, 0.27}, {0.27, 0.68, 0.22}, {0.47, 0.84, 0.17}, {0.66, 1, 0.11}}) {
        const double top = foot.y - h * high, hem = foot.y - h * low, wide = h * half;
        std::vector<Point> edge{{foot.x, top}};
        // Twigs hang over each other on both sides and below.
        edge.push_back({foot.x + wide * 0.5, top + (hem - top) * 0.58});
        edge.push_back({foot.x + wide * 0.42, top + (hem - top) * 0.6});
        // Seven tips from right to left with six notches between them: side goes from 1 through 0
        // to -1. The outer tips sit up to 0.042 of h higher than the middle one, so the hem sags
        // like hanging branches.
        for (int twig = 0; twig <= 6; ++twig) {
            const double side = 1 - twig / 3.0;
            edge.push_back({foot.x + wide * side, hem - h * 0.03 * std::abs(side) * 1.4 + h * dice.between(0, 0.012)});
            if (twig < 6) edge.push_back({foot.x + wide * (side - 0.17), hem - h * dice.between(0.035, 0.055)});
        }
        edge.push_back({foot.x - wide * 0.42, top + (hem - top) * 0.6});
        edge.push_back({foot.x - wide * 0.5, top + (hem - top) * 0.58});
        const Shape storey = polygon(edge, h * 0.004);
        softShadow(c, storey, h * 0.02);
        c.fill(storey, mix(leaves, light(leaves), 0.25));
        c.inside(storey, [&] {
            c.fill(polygon({{foot.x + wide * 0.06, top - 2},
                            {foot.x + wide * 0.2, hem + 4},
                            {foot.x + wide * 1.2, hem + 4},
                            {foot.x + wide, top}}),
                   mix(leaves, shade(leaves), 0.7));
            // Leaves the lambda, not the loop, so the storeys above are still painted on a tree
            // without snow.
            if (snow.alpha <= 0) return;
            c.fill(polygon({{foot.x + wide * 0.05, top - 4},
                            {foot.x + wide * 0.02, top + (hem - top) * 0.34},
                            {foot.x - wide * 0.12, top + (hem - top) * 0.3},
                            {foot.x - wide * 0.1, top + (hem - top) * 0.6},
                            {foot.x - wide * 0.32, top + (hem - top) * 0.56},
                            {foot.x - wide * 0.38, top + (hem - top) * 0.84},
                            {foot.x - wide * 0.62, top + (hem - top) * 0.8},
                            {foot.x - wide * 0.78, hem + 4},
                            {foot.x - wide * 1.3, hem + 4},
                            {foot.x - wide * 1.3, top}},
                           1),
                   snow);
        });
    }
}

// The parts reach about 0.98 of h to each side and 1.0 upwards, so a bush is nearly twice as wide
// as it is high. Some balls dip below the foot.
void bush(Canvas& c, Point foot, double h, Color leaves, std::uint32_t seed) {
    crown(c, foot, h, leaves,
          {{-0.62, 0.34, 0.36}, {0.64, 0.32, 0.34}, {0.3, 0.5, 0.4}, {-0.2, 0.56, 0.44}, {0.0, 0.26, 0.4}}, seed);
}

void stairs(Canvas& c, const Stairs& look) {
    const double step = std::clamp(look.width * 0.2, 2.4, 8.0);
    // At least three steps, each roughly a fifth of the width high. A width of 30 and a drop of
    // 100 give 100 / 6, cut to 16 steps; the rise is then worked out again as 6.25, so that the
    // steps fill the drop exactly.
    const int count = std::max(3, static_cast<int>((look.foot.y - look.head.y) / step));
    // The middle of a step, 0 below and 1 above, and half of its width.
    const auto middle = [&](double at) {
        // A full sine wave, zero at the foot, halfway and at the head, so the bend makes an S
        // without moving either end.
        const double swing = std::sin(at * 6.2832) * look.bend;
        return Point{look.foot.x + (look.head.x - look.foot.x) * at + swing,
                     look.foot.y + (look.head.y - look.foot.y) * at};
    };
    const auto half = [&](double at) { return (look.width + (look.widthAbove - look.width) * at) / 2; };
    const Color riser = mix(look.stone, shade(shade(look.stone)), 0.45),
                tread = mix(look.stone, light(look.stone), 0.4);
    const double rise = (look.foot.y - look.head.y) / count;
    // Goes from the foot upwards. Each slab is 1.4 rises tall and the next one starts at 1 rise
    // and covers the surplus, so no gap shows between steps even where they narrow or swing aside.
    for (int i = 0; i < count; ++i) {
        const double at = double(i) / count, wide = half(at), bow = wide * 0.1;
        const Point place = middle(at);
        const auto slab = [&](double from, double to) {
            return Shape()
                .moveTo(place + Point{-wide, from})
                .curveTo(place + Point{-wide * 0.4, from + bow}, place + Point{wide * 0.4, from + bow},
                         place + Point{wide, from})
                .lineTo(place + Point{wide, to})
                .lineTo(place + Point{-wide, to})
                .close();
        };
        c.fill(slab(0, -rise * 1.4), riser);
        // Leaves the lowest 0.22 of the rise in the riser's colour as the front of the step.
        // Treads lose their brightness towards the top.
        c.fill(slab(-rise * 0.22, -rise * 1.4), mix(tread, look.stone, 0.6 * at));
    }
    for (const int side : {-1, 1}) {
        std::vector<Point> wall;
        // Nine points along the same middle and half width as the steps, set 2 further out, so the
        // side walls follow each bend and taper of the stairs.
        for (int i = 0; i <= 8; ++i) wall.push_back(middle(i / 8.0) + Point{side * (half(i / 8.0) + 2), -2});
        const double thick = look.width * 0.085;
        c.fill(strand(wall, thick * 1.25, thick * 0.8).moved(1.5, 3), riser);
        c.fill(strand(wall, thick, thick * 0.6), tread);
        // The upper post comes first and the nearer one at the foot last and larger, 2.7 against
        // 1.8 wall thicknesses. Only posts at the foot carry a bush, and only if its colour has
        // some opacity.
        for (const double end : {1.0, 0.0}) {
            const Point post = middle(end) + Point{side * (half(end) + 2), 3};
            const double size = thick * (end > 0 ? 1.8 : 2.7), high = size * 1.5;
            prop(c, rect(post.x - size / 2, post.y - high, size, high), mix(look.stone, shade(look.stone), 0.8), 3);
            prop(c, rect(post.x - size * 0.64, post.y - high - size * 0.22, size * 1.28, size * 0.36), tread, 1);
            if (end == 0 && look.bushes.alpha > 0)
                bush(c, post - Point{0, high + size * 0.16}, size * 0.7, look.bushes,
                     static_cast<std::uint32_t>(post.x));
        }
    }
}

void Rope::draw(Canvas& c, Color color, double width) const {
    Shape line;
    line.moveTo(at(-0.01));
    // The bound lies above 1 because the steps of 0.02 add up rounding errors; with a bound of 1
    // the last piece of rope could go missing.
    for (double part = 0; part < 1.02; part += 0.02) line.lineTo(at(part));
    c.stroke(line, color, width);
}

void pennants(Canvas& c, const Rope& rope, double size, const std::function<Color(Color)>& tone) {
    constexpr Color colors[] = {ember, gold, teal, rose, bone};
    // One pennant for each 1.5 sizes of the straight distance, sag ignored: 300 at size 20 gives
    // 10, hung at 0.05, 0.15 and so on. If the ends are too close the count is 0, and the loop
    // with its division does not run.
    const int count = static_cast<int>(std::hypot(rope.to.x - rope.from.x, rope.to.y - rope.from.y) / (1.5 * size));
    for (int i = 0; i < count; ++i) {
        const Point top = rope.at((i + 0.5) / count);
        prop(c, polygon({top - Point{size * 0.45, 0}, top + Point{size * 0.45, 0}, top + Point{0, size}}, 1),
             tone(colors[i % 5]), size / 12);
    }
}

void stands(Canvas& c, double width, double foot, double bend, const std::function<Color(double, Color)>& tone,
            std::uint32_t seed) {
    constexpr Color coats[] = {0xB8604A, 0x4F86A0, 0xD0A850, 0x80649A, 0x6A9A54};
    // 0 in the middle and 1 at both edges, rising with the square. With foot 400 and bend 60, a
    // height of 100 lies at y 300 in the middle and at 400 + 60 - 122 = 338 at the edge.
    const auto side = [&](double x) { return std::pow(2 * x / width - 1, 2); };
    // So high above the sand; the ring comes nearer at both sides and grows.
    const auto level = [&](double x, double height) { return foot + side(x) * bend - height * (1 + 0.22 * side(x)); };
    // Reaches from the given height down past the bottom of the canvas, so each band covers what
    // lies beneath it. They must be painted from the highest to the lowest.
    const auto band = [&](double height) {
        Shape shape;
        shape.moveTo({-20, c.height() + 20.0});
        for (double x = -20; x <= width + 20; x += 40) shape.lineTo({x, level(x, height)});
        return shape.lineTo({width + 20, c.height() + 20.0}).close();
    };
    Dice dice(seed);
    // The poles go 4 below the wall's top and are painted before the wall, which hides their feet.
    // The counter is a double like x, hence the cast before taking the remainder.
    for (double x = 40, i = 0; x < width; x += 190, ++i) {
        const double top = level(x, 196);
        c.fill(rect(x - 1.2, top - 40, 2.4, 44), tone(0.4, walnut));
        c.fill(
            path("M1 -40 Q12 -46 20 -39 Q28 -33 36 -38 L30 -28 L36 -20 Q26 -16 18 -22 Q10 -28 1 -22 Z").moved(x, top),
            tone(0.25, static_cast<int>(i) % 2 ? ember : Color(0x4F86A0)));
    }
    sheet(c, band(196), tone(0.44, 0xD8C0A0), 8);
    for (double x = 30; x < width; x += 84)
        c.fill(path("M-20 0 V-12 C-20 -26 20 -26 20 -12 V0 Z").moved(x, level(x, 158)), tone(0.46, 0x8A7290));
    c.fill(band(158), tone(0.42, 0xC4AC98));
    constexpr int rows = 6;
    for (int row = 0; row < rows; ++row) {
        // Rows go from the back to the front, 17.5 apart. Bodies reach 16 below their row's height
        // and the next row's heads begin about 11 below it, so the people in front partly hide
        // those behind.
        const double height = 148 - 17.5 * row;
        c.fill(band(height - 12), tone(0.42, row % 2 ? 0xC4AC98 : 0xBAA290));
        // Blocks of one coat are 170 wide, and their borders move 34 to the left with each row:
        // the first ends at 170 in row 0 and at 136 in row 1. A start as low as -6 is still cut to
        // 0 and so stays a valid index.
        for (double x = dice.between(-6, 6); x < width; x += dice.between(12, 17)) {
            // An empty seat; the loop still draws the step to the next one.
            if (dice.chance(0.12)) continue;
            // Friends sit together in the colours of their side.
            const Color coat = dice.chance(0.7)   ? coats[static_cast<int>(x / 170 + row * 0.2) % 5]
                               : dice.chance(0.5) ? bone
                                                  : coats[static_cast<int>(dice.between(0, 5))];
            const double y = level(x, height) + dice.between(-1.5, 1.5);
            c.fill(roundRect(x - 4.6, y, 9.2, 16, 4), tone(0.46, coat));
            c.fill(circle({x, y - 2.6}, 3.9), tone(0.4, 0xEAC09A));
        }
    }
    // The barrier is painted after the crowd and covers whatever reaches below it. Its rail,
    // boards and posts go on before the banners, which hang over them.
    sheet(c, band(46), tone(0.12, 0xE4BC8C), 8);
    c.fill(band(39), tone(0.16, 0xB87E5C));
    for (double x = 22; x < width; x += 44) c.fill(rect(x, level(x, 38), 1.6, 42), tone(0.16, 0x9A6448));
    for (double x = 84, i = 0; x < width; x += 171, ++i) {
        const double y = level(x, 42);
        sheet(c, path("M-27 0 H27 V34 L0 25 L-27 34 Z").moved(x, y),
              tone(0.1, static_cast<int>(i) % 2 ? 0x4A86B4 : 0xD05A44), 4);
        c.fill(star({x, y + 14}, 5, 6.5, 3), bone);
    }
}

}  // namespace scenery
