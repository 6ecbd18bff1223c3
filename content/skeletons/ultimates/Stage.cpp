/*
 * Builds the motions and stage properties that the ultimates share, by writing keys of time and
 * value onto the tracks of joints. The simple motions each take a joint that already exists:
 * showing and hiding sets its alpha, the entrances add scale or height, and the swaying and
 * shaking use turn and y. The larger builders make their own joints, use those motions on them,
 * and mostly hand back a joint on which the caller can draw or move further. The y track counts
 * upwards, although positions in pictures count downwards. Keys are written in order of time, so
 * spans and beats that are too short would put them out of order.
 */
#include "content/skeletons/ultimates/Stage.h"

#include <algorithm>
#include <cmath>

using namespace art;

namespace stage {

namespace {

using Keys = Effect::Keys;

// Where nobody knows how wide the field is to the left and right of the strike.
constexpr double everywhere = 2000;

}  // namespace

// The joint appears within 0.01 and fades during the last 0.1, so the span has to be longer than
// 0.11. From 0.46 until 0.66, for example, it is full from 0.47 to 0.56.
void show(Effect& e, int joint, double from, double until) {
    Keys keys;
    // Only a later start needs the zeros, which keep the joint hidden until then.
    if (from > 0) keys = {{0, 0}, {from, 0}};
    keys.insert(keys.end(), {{from + 0.01, 1}, {until - 0.1, 1}, {until, 0}});
    e.move(joint, "a", keys);
}

void pop(Effect& e, int joint, double from, double until) {
    // The extra 0.1 moves the fading behind the end. The joint stays opaque while it shrinks, and
    // fades only when it is tiny.
    show(e, joint, from, until + 0.1);
    // It swells past its size, settles, and swells once more before it goes. The entrance takes
    // 0.28 and the exit 0.2, so the span must be longer than 0.48.
    e.size(joint, {{from, 0.05},
                   {from + 0.13, 1.17},
                   {from + 0.21, 0.95},
                   {from + 0.28, 1},
                   {until - 0.2, 1},
                   {until - 0.12, 1.08},
                   {until, 0.01}});
}

void rise(Effect& e, int joint, double from, double until) {
    show(e, joint, from, until + 0.1);
    // The joint is stretched from its own height, so a picture has to stand on it with its foot at
    // y 0 to grow out of the floor. The entrance and the exit together need more than 0.52.
    e.move(joint, "sy",
           {{from, 0.02},
            {from + 0.14, 1.17},
            {from + 0.22, 0.94},
            {from + 0.3, 1},
            {until - 0.22, 1},
            {until - 0.14, 1.07},
            {until, 0.01}});
    // It is narrow while it shoots up and a little too wide as it settles, against the stretch in
    // height.
    e.move(joint, "sx", {{from, 0.6}, {from + 0.14, 0.92}, {from + 0.22, 1.05}, {from + 0.3, 1}});
}

// Nothing is hidden here. The joint waits out of sight at the height it flies in from, and returns
// there. It sinks 16 too far before it rests, and dips 14 before it leaves. The span must be
// longer than 0.62.
void lower(Effect& e, int joint, double from, double until) {
    e.move(joint, "y",
           {{from, flies},
            {from + 0.14, -16},
            {from + 0.22, 8},
            {from + 0.3, 0},
            {until - 0.32, 0},
            {until - 0.22, -14},
            {until, flies}});
}

void sway(Effect& e, int joint, double from, double degrees, double until) {
    Keys keys{{from, 0}};
    // Each swing goes the other way with four fifths of the strength: 10 degrees become -8, then
    // 6.4. The keys stop before the end, where the joint is set upright.
    for (double time = from + 0.12; time < until; time += 0.24, degrees *= -0.8) keys.push_back({time, degrees});
    keys.push_back({until, 0});
    e.move(joint, "turn", keys);
}

void shake(Effect& e, int joint, const std::vector<double>& beats, double height) {
    Keys keys;
    for (const double beat : beats)
        keys.insert(keys.end(), {{beat, 0}, {beat + 0.06, -height}, {beat + 0.16, height * 0.4}, {beat + 0.24, 0}});
    e.move(joint, "y", keys);
}

int sheet(Effect& e, Color color) {
    // A small picture, stretched.
    constexpr double side = 100, forGood = 10;
    const int joint = e.flat(rect(-side / 2, -side / 2, side, side), color);
    // A side of 100 is scaled by 40 to 4000, which reaches 2000 each way. Two equal keys hold the
    // size until 10, and the alpha is left to the caller.
    e.size(joint, {{0, 2 * everywhere / side}, {forGood, 2 * everywhere / side}});
    return joint;
}

void rope(Effect& e, int on, double x, double height) {
    // The lower end is at the given height above the joint, and the rope is as long as the joint
    // is lifted, so its upper end stays out of sight.
    e.paper(rect(x - 3, -height - flies, 6, flies), 0xC79A63, {}, 0, on);
}

void dust(Effect& e, Point at, double when, double width) {
    e.lands(when);
    for (int i = 0; i < 4; ++i) {
        // The first two puffs go the whole way, the other two 0.55 of it, one to each side.
        const double side = i % 2 ? 1 : -1, far = i < 2 ? 1 : 0.55;
        const int puff = e.flat(circle({0, 0}, 22).add(circle({-20, 7}, 14)).add(circle({21, 6}, 15)),
                                mix(parchment, bone, far).faded(0.92), at + Point{side * width * 0.2, 0});
        // With a width of 100 a far puff starts 20 from the middle and drifts 50 further.
        e.move(puff, "x", {{when, 0}, {when + 0.45, side * width * 0.5 * far}});
        // The near puffs rise higher, about 27 against 16, so the cloud is highest in the middle.
        e.move(puff, "y", {{when, 0}, {when + 0.45, 26 * (1.6 - far)}});
        e.size(puff, {{when, 0.3}, {when + 0.12, 1.1}, {when + 0.5, 0.5}});
        show(e, puff, when, when + 0.5);
    }
}

int spill(Effect& e, const Shape& bit, Color color, Point from, Point to, double when, double until) {
    // The joint is made where the piece will lie, so its flight is an offset that ends at 0.
    const int piece = e.paper(bit, color, to);
    // Callers that add a turn of their own count on this 0.16.
    const double landed = when + 0.16;
    e.move(piece, "x", {{when, from.x - to.x}, {landed, 0}});
    // The difference is reversed because the track counts upwards: from -230 to 8 starts with 238.
    e.move(piece, "y", {{when, to.y - from.y}, {landed, 0}});
    // When it lands it is 1.3 wide and 0.6 high, and then springs back. Width and height must be
    // changed together to look like soft matter.
    e.move(piece, "sx",
           {{when, 0.7}, {landed - 0.02, 0.8}, {landed + 0.06, 1.3}, {landed + 0.15, 0.94}, {landed + 0.22, 1}});
    e.move(piece, "sy",
           {{when, 1.1},
            {landed - 0.02, 1.2},
            {landed + 0.06, 0.6},
            {landed + 0.15, 1.08},
            {landed + 0.22, 1},
            {until - 0.25, 1},
            {until, 0.01}});
    show(e, piece, when, until + 0.05);
    return piece;
}

void rows(Effect& e, const Crest& crest, Color color, Color heart, double until) {
    // The box begins above the floor with a negative y, which gives the height of the crest, and
    // 10 more leave room for its edge.
    const double below = 60, top = -crest.outline.box().y + 10;
    // One wave, with what its neighbours reach over, so that they can be laid side by side.
    const auto wave = [=](Color body) {
        return [=](Canvas& c) {
            const double line = c.line;
            // What is drawn is limited to one width. The neighbours on both sides are drawn too,
            // so a tongue that leans over the border is continued in the next picture.
            c.inside(rect(0, -top, crest.width, top + below), [&] {
                for (int i = -1; i <= 1; ++i) {
                    const double x = i * crest.width;
                    // The edge is stroked at double width, and the body then covers its inner
                    // half.
                    c.stroke(crest.outline.moved(x, 0), ink, 2 * line);
                    c.fill(crest.outline.moved(x, 0), body);
                    // This covers the edge along the floor, so that the body runs on into its
                    // foot.
                    c.fill(rect(x, 0, crest.width, line), body);
                    // Its foot lies on the floor as a mirror image does, without an edge.
                    c.fill(rect(x, line, crest.width, below - line), {0, line}, body, {0, below}, body.faded(0));
                    c.fill(crest.heart.moved(x, 0), heart);
                }
            });
        };
    };
    for (int row = 0; row < 3; ++row) {
        // The rows go from back to front. Each starts 0.07 later, is lower (1.3, 1.08, 0.86) and
        // stands 26 nearer, so the front does not hide the back. Every second row swings the other
        // way.
        const double begin = 0.07 * row, high = 1.3 - 0.22 * row, way = row % 2 ? 60 : -70;
        // A shift of 0.4 of the width for each row keeps the crests from standing behind one
        // another.
        const int joint = e.pin({row * 0.4 * crest.width, -34.0 + 26 * row});
        const Color body = mix(color, shade(color), 0.9 - 0.45 * row);
        // For a width of 200 this is 5, so ten waves from -5 to 4 cover 2000 around the strike.
        const double half = everywhere / 2 / crest.width;
        for (int i = -static_cast<int>(std::ceil(half)); i < half; ++i)
            e.drawn({0, -top, crest.width, top + below}, wave(body), {i * crest.width, 0}, 0, joint);
        // The last row has its third key at 1.04, so the rows have to last longer than that.
        e.move(joint, "x", {{begin, 0}, {begin + 0.45, way}, {begin + 0.9, -way}, {until, way}});
        e.move(joint, "sy",
               {{begin, 0.02},
                {begin + 0.14, high * 1.15},
                {begin + 0.25, high * 0.93},
                {begin + 0.35, high},
                {until - 0.5 + begin, high},
                {until, 0.02}});
        show(e, joint, begin, until + 0.02);
    }
}

int beam(Effect& e, Point at, double length, double widthFrom, double widthTo, Color color, int on) {
    // Only the width depends on the part, so the inner cone keeps the full length. All cones begin
    // at x 0, and the joint can be turned to aim the beam.
    const auto cone = [=](double part) {
        return polygon({{0, -widthFrom / 2 * part},
                        {length, -widthTo / 2 * part},
                        {length, widthTo / 2 * part},
                        {0, widthFrom / 2 * part}});
    };
    const auto draw = [=](Canvas& c) {
        // The wide, pale cone comes first, and the brighter one of 0.8 lies over it.
        c.fill(cone(1), {0, 0}, color.faded(0.75), {length, 0}, color.faded(0.25));
        c.fill(cone(0.8), {0, 0}, mix(color, bone, 0.6).faded(0.9), {length, 0}, mix(color, bone, 0.4).faded(0.5));
    };
    return e.coarsely(0.3, [&] { return e.drawn(cone(1).box(), draw, at, 0, on); });
}

int tipOut(Effect& e, Point at, double width, const std::vector<double>& jolts, double until) {
    // Three joints hang on one another. The first is lowered and the second shaken, and as both
    // use the y track they cannot be one. The third tilts, and is returned for the load.
    const int hanging = e.pin(at);
    lower(e, hanging, 0, until);
    // The ropes hang on the first joint, so they stay straight while the load jolts.
    for (const double side : {-0.42, 0.42}) rope(e, hanging, side * width, 0);
    const int shaken = e.pin({}, 0, hanging);
    shake(e, shaken, jolts, 20);
    const int load = e.pin({}, 0, shaken);
    Keys tilt{{0, 0}};
    for (std::size_t i = 0; i < jolts.size(); ++i) {
        const double side = i % 2 ? -1 : 1;
        // The tilt follows each jolt by 0.08 and settles at 4 until the next one throws it to the
        // other side.
        tilt.insert(tilt.end(), {{jolts[i] + 0.08, 9 * side}, {jolts[i] + 0.2, 4 * side}});
    }
    e.move(load, "turn", tilt);
    return load;
}

// The outline is 92 high with its mouth at y 0, so the scale gives the wanted height above the
// joint: 184 doubles it.
Shape bell(double height) {
    return path(
               "M-44 0 Q-46 -10 -38 -18 Q-28 -36 -26 -62 Q-22 -90 0 -92 Q22 -90 26 -62 Q28 -36 38 -18 Q46 -10 44 0 Q0 "
               "9 -44 0 Z")
        .scaled(height / 92, {0, 0});
}

void clap(Effect& e, int left, int right, double apart, const std::vector<double>& beats) {
    for (const double beat : beats) e.lands(beat);
    for (const int half : {left, right}) {
        // The halves are told apart by their joints. If both were the same, both would come from
        // the left.
        const double side = half == left ? -1 : 1;
        Keys keys{{0, side * apart}};
        for (std::size_t i = 0; i < beats.size(); ++i) {
            keys.insert(keys.end(), {{beats[i], 0}, {beats[i] + 0.06, side * 10}, {beats[i] + 0.12, 0}});
            // Between two beats they open to 0.7 of the distance. For beats at 0.4 and 1 that is
            // at 0.76, half way between the end of the first bounce and the next beat. After the
            // last beat they stay together.
            if (i + 1 < beats.size()) keys.push_back({(beats[i] + 0.12 + beats[i + 1]) / 2, side * apart * 0.7});
        }
        e.move(half, "x", keys);
    }
}

int curtain(Effect& e, double width, double height, Color cloth, Color fringe, int on) {
    const int rail = e.pin({}, 0, on);
    constexpr double fold = 100;
    // One fold, hanging down from y 0. It is a unit wider than its step, so neighbours overlap and
    // no seam shows.
    const auto draw = [=](Canvas& c) {
        c.fill(rect(0, 0, fold + 1, height - 26), {0, 0}, mix(cloth, bone, 0.14), {fold, 0}, shade(cloth));
        c.fill(rect(fold * 0.45, 0, fold * 0.2, height - 26), cloth);
        c.fill(rect(0, height - 34, fold + 1, 34), ink);
        c.fill(rect(0, height - 34 + c.line / 2, fold + 1, 10), fringe);
        for (double x = 2; x < fold; x += 20) c.fill(roundRect(x, height - 22, 16, 20, 7), fringe);
    };
    // The number is rounded up, so the curtain may be wider than asked: 250 gives three folds,
    // from -150 to 150.
    const int folds = static_cast<int>(std::ceil(width / fold));
    for (int i = 0; i < folds; ++i) e.drawn({0, 0, fold + 1, height}, draw, {(i - folds / 2.0) * fold, 0}, 0, rail);
    return rail;
}

int whirl(Effect& e, Color color, Color other, double widthBelow, double widthAbove, double height, double until) {
    const int middle = e.pin();
    constexpr int bands = 8;
    for (int i = 0; i < bands; ++i) {
        // The part runs from 0 at the lowest band to 1 at the highest, and the width follows it.
        // Widths of 130 and 540 make a funnel, and a height of 390 gives each band 48.75.
        const double part = i / (bands - 1.0), width = widthBelow + (widthAbove - widthBelow) * part,
                     thick = height / bands, side = i % 2 ? 1 : -1;
        // It comes from behind at one end, and thins out where it goes back there.
        const Shape band = path("M-50 -14 Q-44 6 -8 10 Q30 12 54 -12 Q52 18 16 27 Q-24 34 -44 16 Q-54 4 -50 -14 Z")
                               .scaled(side * width / 100, thick / 27, {0, 0});
        const int joint = e.paper(band, i % 2 ? other : color, {0, -thick * (i + 0.6)}, 0, middle);
        Keys keys;
        const double swing = 14 + 30 * part;
        // Neighbouring bands swing against each other every 0.14, by 14 below and up to 44 at the
        // top, which looks like turning. The caller has to show or raise the joint that comes
        // back.
        for (int k = 0; 0.14 * k < until; ++k) keys.push_back({0.14 * k, k % 2 ? side * swing : -side * swing});
        e.move(joint, "x", keys);
    }
    return middle;
}

int bird(Effect& e, Color color, double span, const std::vector<double>& beats) {
    const int body = e.pin();
    // The corners below are drawn for a span of 640.
    const double size = span / 640;
    const auto folded = [&](const std::vector<Point>& corners, Color tone, Point at) {
        return e.paper(polygon(corners).scaled(size, {0, 0}), tone, at * size, 0, body);
    };
    // The far wing is made first and the near one last, so that the body lies between them. Both
    // are kept for the beats.
    const int far = folded({{-60, 0}, {60, -290}, {120, 0}}, shade(color), {10, 0});
    folded({{-40, 30}, {-320, -120}, {-30, -30}}, shade(color), {});
    folded({{30, 30}, {236, -190}, {110, 0}}, color, {});
    folded({{236, -190}, {330, -128}, {212, -160}}, mix(color, ember, 0.6), {});
    folded({{-110, 0}, {0, -44}, {130, 0}, {10, 84}}, light(color), {});
    const int near = folded({{-90, 0}, {-190, -300}, {110, 0}}, color, {0, 10});
    for (const int wing : {far, near}) {
        Keys keys{{0, 1}};
        // The wings are turned down 0.08 after a beat and up again after 0.3, so beats need more
        // than 0.22 between them.
        for (const double beat : beats) keys.insert(keys.end(), {{beat + 0.08, -0.55}, {beat + 0.3, 1}});
        e.move(wing, "sy", keys);
    }
    return body;
}

int dial(Effect& e, Point at, double radius, Color face, Color rim, int on) {
    return e.drawn(
        Box{-radius, -radius, 2 * radius, 2 * radius}.grown(e.line),
        [=](Canvas& c) {
            Cutout().add(circle({0, 0}, radius), rim).add(circle({0, 0}, radius * 0.82), face).draw(c);
            // Every third mark is longer: for a radius of 100 it measures 18 instead of 10.
            for (int i = 0; i < 12; ++i)
                c.fill(roundRect(-4, -radius * 0.76, 8, radius * (i % 3 ? 0.1 : 0.18), 3).turned(30 * i, {0, 0}), ink);
        },
        at, 0, on);
}

void stamp(Effect& e, const Shape& print, Color color, double when, double until) {
    // The print is made before the handle, which covers it until it lifts.
    const int mark = e.flat(print, color, {0, -170}, -12);
    show(e, mark, when, until);
    e.size(mark, {{when, 1.15}, {when + 0.12, 1}});
    const int handle = e.pin({0, -70});
    // The handle comes down within 0.16 before the print appears, so the time given must not be
    // earlier than that. It rests for 0.1 and flies off. No hiding is needed, as it waits out of
    // sight.
    e.move(handle, "y", {{when - 0.16, flies}, {when, 0}, {when + 0.1, 0}, {when + 0.14, 14}, {when + 0.4, flies}});
    e.drawn(
        {-130, -330, 260, 340},
        [](Canvas& c) {
            Cutout()
                .add(path("M-26 -130 Q-20 -200 -34 -230 H34 Q20 -200 26 -130 Z"), wood)
                .add(circle({0, -262}, 54), wood)
                .add(path("M-96 -70 Q-90 -136 0 -136 Q90 -136 96 -70 Z"), wood)
                .add(roundRect(-118, -74, 236, 44, 8), brass)
                .add(roundRect(-108, -32, 216, 28, 6), walnut)
                .draw(c);
        },
        {}, 0, handle);
}

}  // namespace stage
