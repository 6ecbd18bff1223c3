/*
 * Builds the animated skeletons for buttons, chests, rewards and battle cards. Each builder makes
 * an Effect, adds pieces whose integer joints it keeps, begins an act with its length, sets keys
 * for those joints, and returns finished(). Keys belong to the act begun last, so the shared
 * helpers burst, ringOut, columns and twinkle need an act begun before them, while buttonGlow,
 * closed, opening and open begin their own. Places and pictures count y downwards, but movements
 * along y count it upwards. The two functions at the end collect the results.
 */
#include "content/skeletons/Interface.h"

#include <cmath>
#include <functional>
#include <numbers>
#include <string>

#include "content/pictures/Objects.h"
#include "content/skeletons/Effect.h"

using namespace art;

namespace {

// Screens play these at 24/60 of their speed.
constexpr double quickly = 0.48;

// Shared by twinkle, burst, buttonGlow and magicRing, which scale it for themselves; changing it
// here changes all of these effects.
const Shape spark = star({0, 0}, 4, 11, 3, 1);

// For an act that loops, the angle must bring the picture back onto itself, or it jumps at the
// seam. Rays repeat after 360 / their number, so part of a full turn can be enough.
void turnRound(Effect& e, int joint, double seconds, double degrees = 360) {
    e.move(joint, "turn", {{0, 0}, {seconds, degrees}});
}

// Behind something precious, round and round, brightest in the middle.
int halo(Effect& e, double radius, Color color, Point at = {}) {
    // The twelve rays repeat every 30 degrees, which matters to whoever turns this in a loop.
    return e.drawn(
        {-radius, -radius, 2 * radius, 2 * radius},
        [=](Canvas& c) {
            c.rays({0, 0}, radius, 12, color.faded(0.8));
            c.glow({0, 0}, radius * 0.8, mix(color, bone, 0.6));
        },
        at);
}

// Sparkles that flare up here and there in a box, each in its turn.
void twinkle(Effect& e, double width, double height, int count, Color color, double seconds, double size = 1) {
    // The places come from the fractional parts of multiples of i, so they look scattered but are
    // the same in every build. The first spark lies at -0.5 of the width and -0.3 of the height,
    // the second at 0.118 and 0.087.
    for (int i = 0; i < count; ++i) {
        const double x = std::fmod(i * 0.618, 1.0) - 0.5, y = std::fmod(i * 0.387 + 0.2, 1.0) - 0.5;
        const int piece = e.flat(spark.scaled(size * (0.8 + 0.3 * (i % 3)), {0, 0}),
                                 i % 2 ? mix(color, bone, 0.6) : bone, {x * width, y * height});
        // The starts spread over the first 0.7 of the act and each spark lasts 0.28 of it, so the
        // last one is gone before the end and a loop closes unseen. With 8 sparks in 2.4 seconds,
        // the last runs from 1.47 to about 2.14.
        const double begin = seconds * 0.7 * i / count, middle = begin + seconds * 0.12, end = begin + seconds * 0.28;
        e.size(piece, {{begin, 0.01}, {middle, 1}, {end, 0.01}});
        e.move(piece, "turn", {{begin, 0}, {end, 90}});
        // The first spark starts at time 0, so its first key must already be visible; the others
        // start from 0.
        e.move(piece, "a", {{0, i ? 0.0 : 1.0}, {begin + 0.001, 1}, {middle, 1}, {end, 0}});
    }
}

// Around a button: a breathing edge of light, and two sparks that run along it.
void buttonGlow(Effect& e, double width, double height, Color color, double seconds = 2) {
    // Half the height is the largest radius that fits, so a low button gets round ends and a
    // higher one stops at 16.
    const double radius = std::min(height / 2, 16.0);
    const Shape edge = roundRect(-width / 2, -height / 2, width, height, radius);
    // The widest stroke is 23, which puts 11.5 outside the edge; the box grows by 14 to hold it.
    // The strokes lie over each other, so the light gets denser towards the edge.
    const int light = e.drawn(edge.box().grown(14), [=](Canvas& c) {
        for (int i = 5; i >= 0; --i) c.stroke(edge, mix(color, bone, 0.5).faded(0.16), 3 + 4.0 * i);
        c.stroke(edge, bone.faded(0.9), 2.5);
    });
    // This begins the act itself, so a caller adds nothing but the finished() call. The light is
    // as strong at the end as at the start.
    e.act("Loop", seconds, true);
    e.move(light, "a", {{0, 0.35}, {seconds / 2, 1}, {seconds, 0.35}});
    // The second spark starts half the way round, at the opposite corner.
    for (const double start : {0.0, 0.5}) {
        const int runner = e.flat(spark, bone);
        Effect::Keys x, y;
        const double around = 2 * (width + height);
        for (int i = 0; i <= 16; ++i) {
            // The way runs along the straight sides from the top left corner: right, down, left,
            // up. The remainder wraps it, so step 16 falls on step 0 again and the loop closes.
            // For 240 by 76 the way round is 632 and a step is 39.5.
            double way = std::fmod(start + i / 16.0, 1.0) * around;
            Point at;
            // Each failed test takes the length of its side off `way`, so the order of the tests
            // matters. With 240 by 76, step 7 gives 276.5; less 240 that is 36.5 on the right
            // side, at y = 38 - 36.5 = 1.5.
            if (way < width)
                at = {way - width / 2, height / 2};
            else if ((way -= width) < height)
                at = {width / 2, height / 2 - way};
            else if ((way -= height) < width)
                at = {width / 2 - way, -height / 2};
            else
                at = {-width / 2, way - width - height / 2};
            x.push_back({seconds * i / 16, at.x});
            y.push_back({seconds * i / 16, at.y});
        }
        e.move(runner, "x", x);
        e.move(runner, "y", y);
        turnRound(e, runner, seconds, 720);
    }
}

// Sparks fly out from the origin in `count` directions; the act must have begun.
void burst(Effect& e, Color color, int count, double reach, double seconds) {
    for (int i = 0; i < count; ++i) {
        // The offsets break up the even spacing: with 10 sparks the directions are -5, 45, 67, 117
        // and so on, with gaps of 50 and 22 degrees in turn.
        const int ray = e.pin({0, 0}, 360.0 * i / count + (i % 2 ? 9 : -5));
        const int piece =
            e.flat(spark.scaled(i % 2 ? 1.3 : 0.9, {0, 0}), i % 3 ? mix(color, bone, 0.3) : bone, {0, 0}, 0, ray);
        // Each spark moves only along the y axis of its own turned pin, which carries it outwards.
        // Odd ones go the full reach and have 0.9 of it behind them at half time, so they slow
        // down; even ones stop at 0.75.
        e.move(piece, "y",
               {{0, 10}, {seconds * 0.5, reach * (i % 2 ? 0.9 : 0.65)}, {seconds, reach * (i % 2 ? 1 : 0.75)}});
        e.appear(piece, 0, seconds * 0.2, seconds * 0.55, seconds);
    }
}

// `flatness` squeezes the height of the ring, so that it seems to lie on a floor. It has faded out
// at 0.85 of `seconds`, a little after it has reached its full size.
void ringOut(Effect& e, double radius, Color color, double seconds, double flatness = 1) {
    const int wave = e.flat(ring({0, 0}, radius, radius * 0.86).scaled(1, flatness, {0, 0}), color.faded(0.9));
    e.size(wave, {{0, 0.2}, {seconds * 0.8, 1}});
    e.move(wave, "a", {{0, 1}, {seconds * 0.5, 0.9}, {seconds * 0.85, 0}});
}

// Light that shoots up behind or before somebody.
void columns(Effect& e, double width, double height, Color color, int count, double seconds) {
    for (int i = 0; i < count; ++i) {
        // `part` is the middle of one of `count` equal strips, from just above -0.5 to just below
        // 0.5. No beam starts later than a quarter of the act, so even the last has grown and
        // shone before they all fade out at the end.
        const double part = (i + 0.5) / count - 0.5, begin = seconds * 0.25 * std::fmod(i * 0.618, 1.0);
        // The foot of the beam is its origin, so stretching it with "sy" makes it grow up from the
        // floor. The cosine sets the middle beams lower than the outer ones, like the near edge of
        // a round floor.
        const int beam = e.drawn({-9, -height, 18, height},
                                 [=](Canvas& c) {
                                     c.fill(roundRect(-8, -height, 16, height, 8), {0, -height}, color.faded(0), {0, 0},
                                            mix(color, bone, 0.5).faded(0.8));
                                 },
                                 {part * width, 6 * std::cos(part * 3)});
        e.move(beam, "sy", {{begin, 0.01}, {begin + seconds * 0.3, 1}, {seconds, 0.7}});
        e.move(beam, "a", {{0, 0}, {begin + 0.001, 1}, {begin + seconds * 0.4, 1}, {seconds, 0}});
    }
}

// ---- Chests: the feet at the origin

struct ChestLook {
    // Handed to drawObject for the parts of the chest, while `light` colours only the rays, glows
    // and sparkles.
    Tint tint;
    Color light;
};
const ChestLook bronzeChest{{0xA8693C, 0xD08A4E}, energyYellow}, silverChest{{0x6C7680, 0xDDE2E6}, 0xBFE6F2},
    goldChest{{0xB4572E, gold}, energyYellow}, soulChest{{dusk, 0x9EDCEE}, 0xD9A6F0};

// Joints of one Effect, of no use with another. `lid` and `openLid` are two pictures of the same
// lid, and each act has to hide the one it does not show. The box is not kept, since it moves only
// with `whole`.
struct Chest {
    int whole, lid, openLid, inside, rays;
};

// Adds the pieces but no act, so that several acts can share them. `at` is where the feet stand.
// The rays do not hang on `whole`, so they stay still when the chest shakes or is squashed.
Chest chest(Effect& e, const ChestLook& look, double size, Point at = {}) {
    Chest parts;
    parts.rays = e.light(
        90 * size,
        [=](Canvas& c) {
            c.rays({0, 0}, 88 * size, 14, look.light.faded(0.9));
            c.glow({0, 0}, 70 * size, mix(look.light, bone, 0.5));
        },
        at + Point{0, -44 * size});
    parts.whole = e.pin(at);
    // The lid turns about its hinge.
    constexpr Point feet{50, 90}, hinge{50, 47};
    // Objects are drawn in a square of 100 by 100. This shifts the square so that `joint` becomes
    // the origin the piece turns and stretches about, and then hangs the piece at that joint's
    // distance from the feet. At size 4 the lid's square begins at (-200, -188) and its hinge sits
    // 172 above the feet.
    const auto part = [&](const char* object, const Box& box, Point joint) {
        const Point corner = (Point{0, 0} - joint) * size;
        return e.drawn(
            {corner.x + box.x * size, corner.y + box.y * size, box.width * size, box.height * size},
            [=](Canvas& c) {
                c.line = 3;
                c.in({corner.x, corner.y, 100 * size, 100 * size}, [&] { drawObject(c, object, look.tint); });
            },
            (joint - feet) * size, 0, parts.whole);
    };
    parts.openLid = part("chestOpenLid", {6, 0, 88, 46}, hinge);
    parts.inside = part("treasure", {6, 0, 88, 86}, hinge);
    parts.lid = part("chestLid", {5, 7, 90, 44}, hinge);
    part("chestBox", {5, 37, 90, 56}, feet);
    return parts;
}

// With `until` at 0 the piece is invisible for the whole act, and `seconds` should be that act's
// length. Otherwise it stays hidden up to `until` and is fully there 0.02 later; `seconds` then
// plays no part.
void hide(Effect& e, int joint, double until = 0, double seconds = 1) {
    if (until <= 0) return e.move(joint, "a", {{0, 0}, {seconds, 0}});
    e.move(joint, "a", {{0, 0}, {until, 0}, {until + 0.02, 1}});
}

// Begins "Shake" or "Close", both of them loops. What belongs to the open chest is hidden in
// either. The shaking is over after 0.4 seconds, and the chest rests for the remainder so that the
// rattle comes in fits.
void closed(Effect& e, const Chest& c, double seconds, bool shakes) {
    e.act(shakes ? "Shake" : "Close", seconds, true);
    for (const int joint : {c.rays, c.openLid, c.inside}) hide(e, joint, 0, seconds);
    if (!shakes) return;
    e.move(c.whole, "turn", {{0, 0}, {0.08, 7}, {0.16, -7}, {0.24, 6}, {0.32, -6}, {0.4, 0}, {seconds, 0}});
    e.move(c.lid, "y", {{0, 0}, {0.08, 7}, {0.16, 0}, {0.24, 6}, {0.32, 0}, {seconds, 0}});
}

// The lid flies open at a moment of the movement; it was shaking before.
void opening(Effect& e, const Chest& c, const char* act, double at, double seconds) {
    // The chest rocks both ways, ducks at 0.8 of `at` and jumps up just after it. The closed lid
    // goes at the same moment as the open lid, the treasure and the rays appear, which hides the
    // change of pictures. `at` must be above 0, or hide() would take it for "the whole act".
    e.act(act, seconds);
    e.move(c.whole, "turn", {{0, 0}, {at * 0.3, 6}, {at * 0.6, -6}, {at, 0}});
    e.move(c.whole, "sy", {{0, 1}, {at * 0.8, 0.9}, {at + 0.04, 1.08}, {seconds, 1}});
    e.move(c.lid, "a", {{0, 1}, {at, 1}, {at + 0.001, 0}});
    for (const int joint : {c.openLid, c.inside, c.rays}) hide(e, joint, at);
    e.move(c.openLid, "sy", {{at, 0.1}, {at + 0.08, 1.15}, {seconds, 1}});
    e.size(c.rays, {{at, 0.1}, {seconds, 1}});
}

// The state after the burst, as a loop under the name the caller wants. The open lid gets no keys
// here and simply stays as it is.
void open(Effect& e, const Chest& c, const char* act, double seconds) {
    e.act(act, seconds, true);
    hide(e, c.lid, 0, seconds);
    // The chest has 14 rays, so two gaps, about 51.4 degrees, bring them back onto themselves.
    // Whoever changes the number of rays in chest() must change it here and in drawnChest as well.
    turnRound(e, c.rays, seconds, 360.0 / 14 * 2);
    e.move(c.inside, "a", {{0, 0.8}, {seconds / 2, 1}, {seconds, 0.8}});
}

// Four acts over one set of pieces: shut, shaking, opening and open. The chest comes first because
// each act needs its joints.
Skeleton prizeChest(const char* name, const ChestLook& look) {
    Effect e(name);
    const Chest parts = chest(e, look, 1);
    closed(e, parts, 1.2, false);
    closed(e, parts, 1.2, true);
    opening(e, parts, "Opening", 0.25, 0.6);
    open(e, parts, "Opened", 2);
    return e.finished();
}

// Large in the middle of the screen: it rattles while light breaks through the gap, and bursts open. All times are
// real ones; `pace` is the part of real time in which the screen plays it. OpenBoxLayer.cpp knows both by heart.
Skeleton drawnChest(const char* name, const ChestLook& look, double bursts, double pace) {
    // The rays end "Start" at this scale and keep it throughout "Loop", so they do not jump
    // between the two. With a radius of 90 * 4 they then reach 648.
    constexpr double size = 4, fillsScreen = 1.8;
    // The feet are at y = 144, and the gap under the lid is 172 higher, at -28, which is just
    // where chest() puts the hinge.
    constexpr Point feet{0, 36 * size}, gap = feet + Point{0, -43 * size};
    Effect e(name);
    // Real seconds become seconds of the act. A burst after 0.42 at a pace of 0.4 gives 0.168, and
    // the act ends at 0.488, which is 0.8 real seconds later.
    const double at = bursts * pace, end = at + 0.8 * pace;
    const Chest parts = chest(e, look, size, feet);

    e.act("Start", end);
    // It hangs on the chest and so rattles with it; its place is therefore counted from the feet.
    const int seam = e.flat(ellipse({0, 0}, 42 * size, 2.2 * size), bone, gap - feet, 0, parts.whole);
    // Pale light alone turns olive on violet boards.
    const int flash = e.light(
        300,
        [=](Canvas& c) {
            c.glow({0, 0}, 300, mix(look.light, ember, 0.55));
            c.glow({0, 0}, 220, mix(look.light, bone, 0.7));
        },
        gap);
    // One swing for about each 0.06 real seconds, rounded down: 1.7 gives 28. `bursts` must be at
    // least 0.06, because `part` divides by this number.
    const int steps = static_cast<int>(bursts / 0.06);
    Effect::Keys turn, lift;
    for (int i = 0; i <= steps; ++i) {
        const double part = static_cast<double>(i) / steps;
        // The swing grows from nothing to 6 degrees and changes sides at each step, while the lid
        // hops on the odd steps only, up to 16.
        turn.push_back({at * part, (i % 2 ? 6 : -6) * part});
        lift.push_back({at * part, i % 2 ? 16 * part : 0});
    }
    // Comes after the loop because the keys run in order of time; it sets the chest upright just
    // after the burst.
    turn.push_back({at + 0.05 * pace, 0});
    e.move(parts.whole, "turn", turn);
    // Width and height go against each other: at the burst the chest is wide and low, a moment
    // later narrow and tall, and then it has its own shape again.
    e.move(parts.whole, "sx", {{0, 0.7}, {0.1 * pace, 1}, {at, 1.06}, {at + 0.06 * pace, 0.9}, {at + 0.2 * pace, 1}});
    e.move(parts.whole, "sy", {{0, 0.7}, {0.1 * pace, 1}, {at, 0.9}, {at + 0.06 * pace, 1.16}, {at + 0.2 * pace, 1}});
    e.move(parts.lid, "y", lift);
    e.move(parts.lid, "a", {{0, 1}, {at, 1}, {at + 0.001, 0}});
    e.move(seam, "a", {{0, 0}, {at * 0.3, 0}, {at, 1}, {at + 0.01, 0}});
    for (const int joint : {parts.openLid, parts.inside, parts.rays}) hide(e, joint, at);
    e.move(parts.openLid, "sy", {{at, 0.1}, {at + 0.08 * pace, 1.2}, {at + 0.2 * pace, 1}});
    e.size(parts.rays, {{at, 0.2}, {at + 0.25 * pace, fillsScreen}, {end, fillsScreen}});
    e.size(flash, {{0, 0.3}, {at, 0.5}, {at + 0.12 * pace, 2}, {end, 2}});
    e.move(flash, "a", {{0, 0}, {at, 0.5}, {at + 0.06 * pace, 1}, {at + 0.25 * pace, 0}});

    e.act("Loop", 6 * pace, true);
    hide(e, parts.lid, 0, 6 * pace);
    // Three of the 14 gaps, about 77 degrees, so this loop closes too.
    turnRound(e, parts.rays, 6 * pace, 360.0 / 14 * 3);
    e.size(parts.rays, {{0, fillsScreen}});
    twinkle(e, 420, 300, 9, look.light, 6 * pace, 1.8);
    return e.finished();
}

// ---- The rest, one after the other

Skeleton redPoint() {
    // The mark hangs on the dot and so beats with it. The beats take 1.2 of the 4.8 seconds.
    Effect e("hongdian");
    e.line = 2;
    const int dot = e.paper(circle({0, 0}, 10), damageRed);
    e.flat(path("M-1.8 -6 H1.8 L1.2 2 H-1.2 Z").add(circle({0, 5}, 1.7)), bone, {0, 0}, 0, dot);
    // Two beats, then a rest; all of them together.
    e.act("Start", 4.8, true).keepInStep();
    e.size(dot, {{0, 1}, {0.3, 1.16}, {0.6, 0.97}, {0.9, 1.16}, {1.2, 1}});
    return e.finished();
}

// No act is begun here, since buttonGlow does that.
Skeleton glowingButton(const char* name, double width, double height, Color color) {
    Effect e(name);
    buttonGlow(e, width, height, color);
    return e.finished();
}

Skeleton sparkling(const char* name, double width, double height, int count, Color color, const char* act = "Loop",
                   double size = 1) {
    Effect e(name);
    // The act and the twinkle must have the same length, or the sparks would bunch up early or run
    // past the end.
    e.act(act, 2.4, true);
    twinkle(e, width, height, count, color, 2.4, size);
    return e.finished();
}

Skeleton turningHalo(const char* name, double radius, Color color, const char* act = "Loop") {
    Effect e(name);
    const int rays = halo(e, radius, color);
    e.act(act, 6, true);
    // Four gaps of the halo's 12 rays, at 30 degrees each, so the end matches the beginning.
    turnRound(e, rays, 6, 120);
    e.move(rays, "a", {{0, 0.8}, {3, 1}, {6, 0.8}});
    twinkle(e, radius * 1.5, radius * 1.5, 7, color, 6);
    return e.finished();
}

// Something went well, once.
Skeleton success(const char* name, Color color, double reach, double seconds, bool isRing = true) {
    // With `quickly` as the length, this takes 0.48 / 0.4 = 1.2 real seconds. The ring stays
    // within the reach of the sparks.
    Effect e(name);
    e.act("Start", seconds);
    if (isRing) ringOut(e, reach * 0.8, color, seconds);
    burst(e, color, 10, reach, seconds);
    return e.finished();
}

Skeleton levelUp() {
    Effect e("eff_UI_levelup");
    e.act("Start", 1);
    ringOut(e, 62, energyYellow, 0.7);
    for (int i = 0; i < 3; ++i) {
        const int mark = e.paper(polygon({{-20, 8}, {0, -12}, {20, 8}, {20, 20}, {0, 0}, {-20, 20}}, 1),
                                 i == 1 ? Color(bone) : Color(rankGold), {0, 34.0 - 16 * i});
        // The lowest mark starts first and the others follow by 0.08 each. The last has made its
        // quick rise at 0.16 + 0.45 = 0.61, just before all three begin to fade at 0.62.
        const double begin = 0.08 * i;
        e.move(mark, "y", {{begin, -30}, {begin + 0.45, 26}, {1, 40}});
        e.appear(mark, begin, begin + 0.15, 0.62, 0.9);
    }
    return e.finished();
}

// One of a pair to put behind and before somebody. The back one has a flat ring on the floor and
// more, higher beams; the front one has fewer and lower beams, with a burst of sparks.
Skeleton pillar(const char* name, Color color, bool isBehind, double seconds) {
    Effect e(name);
    e.act("Start", seconds);
    if (isBehind) ringOut(e, 130, color, seconds, 0.35);
    columns(e, isBehind ? 170 : 130, isBehind ? 260 : 190, color, isBehind ? 9 : 6, seconds);
    if (!isBehind) burst(e, color, 8, 110, seconds);
    return e.finished();
}

// A circle of signs on the floor.
Skeleton magicRing(const char* name, double radius, Color color, bool stays) {
    Effect e(name);
    const int floor = e.pin({0, 0});
    // Everything is squeezed to 0.36 of its height to lie on the floor; the box allows 0.4. The
    // eight signs stand 45 degrees apart at 0.82 of the radius, between the inner ring and the
    // outer one.
    const int sign = e.drawn(
        {-radius - 4, -radius * 0.4, 2 * radius + 8, radius * 0.8},
        [=](Canvas& c) {
            c.fill(ring({0, 0}, radius, radius * 0.93).scaled(1, 0.36, {0, 0}), color);
            c.fill(ring({0, 0}, radius * 0.72, radius * 0.68).scaled(1, 0.36, {0, 0}), light(color));
            for (int i = 0; i < 8; ++i) {
                const double angle = std::numbers::pi * i / 4;
                const Point at{radius * 0.82 * std::cos(angle), radius * 0.82 * 0.36 * std::sin(angle)};
                c.fill(spark.scaled(1, 0.5, {0, 0}).moved(at.x, at.y), bone);
            }
        },
        {0, 0}, 0, floor);
    // One that stays breathes in a loop. The other springs up a little too large, settles, and
    // fades with the beams at 1.2.
    if (stays) {
        e.act("Start", 3, true);
        e.move(sign, "a", {{0, 0.6}, {1.5, 1}, {3, 0.6}});
        e.move(sign, "sx", {{0, 1}, {1.5, 1.03}, {3, 1}});
    } else {
        e.act("Start", 1.2);
        e.size(sign, {{0, 0.1}, {0.4, 1.1}, {1.2, 1}});
        e.move(sign, "a", {{0, 1}, {0.9, 1}, {1.2, 0}});
        columns(e, radius * 1.7, 230, color, 9, 1.2);
    }
    return e.finished();
}

Skeleton bubbles() {
    Effect e("eff_UI_tavern_bubble");
    e.act("Start", 4, true);
    for (int i = 0; i < 14; ++i) {
        // The starts spread over the first two seconds and each bubble lives two, so the last ends
        // at about 3.86 of 4 and none is cut off by the loop. The sizes are 5, 9, 13 and 17 in
        // turn.
        const double x = std::fmod(i * 0.618, 1.0) * 460 - 230, size = 5.0 + 4 * (i % 4), begin = 2.0 * i / 14;
        const int bubble = e.drawn({-size - 2, -size - 2, 2 * size + 4, 2 * size + 4},
                                   [size](Canvas& c) {
                                       c.fill(circle({0, 0}, size), energyYellow.faded(0.25));
                                       c.stroke(circle({0, 0}, size), bone.faded(0.8), 1.6);
                                   },
                                   {x, 60});
        e.move(bubble, "y", {{begin, 0}, {begin + 2, 260}});
        e.move(bubble, "x", {{begin, 0}, {begin + 0.7, 10}, {begin + 1.4, -10}, {begin + 2, 0}});
        e.move(bubble, "a", {{0, 0}, {begin + 0.001, 0}, {begin + 0.3, 1}, {begin + 1.6, 1}, {begin + 2, 0}});
    }
    return e.finished();
}

// Along the full bar of stars into the box, which stands to the right.
Skeleton lightning() {
    Effect e("eff_ui_lightning");
    const int bar = e.flat(roundRect(-149, -9, 141, 17, 8), bone);
    // A joint here, which hides the star of the same name above.
    const int spark = e.glow(10, bone);
    e.act("Start", 1.2, true);
    e.move(bar, "a", {{0, 0}, {0.6, 0.5}, {1.2, 0}});
    e.move(spark, "x", {{0, -138}, {0.6, -18}, {1.2, -18}});
    e.move(spark, "sx", {{0, 2}, {1.2, 2}});
    // It is gone by the time it reaches the end at 0.6, so its jump back at the start of the next
    // round is not seen.
    e.move(spark, "a", {{0, 0}, {0.1, 1}, {0.5, 1}, {0.6, 0}, {1.2, 0}});
    return e.finished();
}

Skeleton rewardFrame() {
    Effect e("getReward");
    e.act("Start", 0.8);
    const Shape frame = roundRect(-225, -110, 450, 220, 18);
    // The widest stroke is 20, so 10 of it lies outside the frame; growing the box by 12 leaves
    // room for that.
    const int edge = e.drawn(frame.box().grown(12), [frame](Canvas& c) {
        for (int i = 4; i >= 0; --i) c.stroke(frame, energyYellow.faded(0.2), 4 + 4.0 * i);
        c.stroke(frame, bone, 3);
    });
    e.move(edge, "a", {{0, 0}, {0.15, 1}, {0.5, 1}, {0.8, 0}});
    e.move(edge, "sx", {{0, 0.9}, {0.2, 1}, {0.8, 1.03}});
    twinkle(e, 400, 180, 14, energyYellow, 0.8, 1.4);
    return e.finished();
}

// A cup that lands with a thud and shines.
Skeleton victory() {
    Effect e("win");
    // The foot of the cup is at the origin, so it is squashed against the ground on landing and
    // later sways about its foot.
    const int cup = e.drawn({-90, -175, 180, 185}, [](Canvas& c) {
        c.line = 4;
        Cutout()
            .add(ring({-52, -118}, 30, 18), shade(gold))
            .add(ring({52, -118}, 30, 18), shade(gold))
            .add(path("M-54 -160 H54 Q56 -72 12 -58 V-34 H-12 V-58 Q-56 -72 -54 -160 Z"), gold, polished)
            .add(roundRect(-62, -168, 124, 16, 8), light(gold))
            .add(path("M-40 0 L-32 -34 H32 L40 0 Z"), walnut)
            .draw(c);
        c.fill(star({0, -112}, 5, 28, 12, 3), bone);
    });
    e.act("Start", 0.8);
    // It lands at 0.3, flattened to 0.8, hops up by 22 and is still from 0.55 on.
    e.move(cup, "y", {{0, 240}, {0.3, 0}, {0.42, 22}, {0.55, 0}});
    e.move(cup, "sy", {{0, 1.1}, {0.3, 0.8}, {0.42, 1.05}, {0.8, 1}});
    e.move(cup, "a", {{0, 0}, {0.05, 1}});
    e.act("Loop", 2, true);
    e.move(cup, "turn", {{0, 0}, {0.5, 3}, {1.5, -3}, {2, 0}});
    twinkle(e, 180, 190, 8, energyYellow, 2, 1.3);
    return e.finished();
}

// A shield that drops, and breaks in two as it lands.
Skeleton defeat() {
    // Moments of "Start": the halves begin to fall, touch the ground, and the act ends. Until
    // `falls` they wait unseen, 300 above their place.
    constexpr double falls = 0.25, lands = 0.43, rests = 0.7;
    Effect e("lose");
    // The halves hang at -60 and are 134 high, so their tips meet the shadow at 74.
    const int shadow = e.flat(ellipse({0, 74}, 84, 11), ink.faded(0.45));
    std::vector<std::pair<int, double>> halves;
    for (const double side : {-1.0, 1.0}) {
        const int half =
            e.drawn({-75, -20, 150, 160},
                    [side](Canvas& c) {
                        c.line = 4;
                        const Shape rim = path("M0 0 Q34 10 62 0 V54 Q60 104 0 134 L14 96 L-8 70 L12 40 L-6 20 Z");
                        const Shape field = path("M4 14 Q32 22 50 15 V54 Q48 92 8 116 L22 94 L2 70 L20 42 L4 22 Z");
                        // The path is that of the right half; the left one is its mirror image.
                        const auto placed = [side](const Shape& shape) { return side > 0 ? shape : shape.mirrored(0); };
                        Cutout().add(placed(rim), gold, polished).add(placed(field), mix(ember, ink, 0.25)).draw(c);
                    },
                    {0, -60});
        halves.emplace_back(half, side);
    }
    e.act("Start", rests);
    e.move(shadow, "a", {{0, 0}, {falls, 0}, {lands, 1}});
    e.move(shadow, "sx", {{0, 0.3}, {falls, 0.3}, {lands, 1}});
    for (const auto& [half, side] : halves) {
        e.move(half, "y", {{0, 300}, {falls, 300}, {lands, 0}, {lands + 0.08, 16}, {lands + 0.17, 0}});
        e.move(half, "a", {{0, 0}, {falls, 0}, {falls + 0.02, 1}});
        // `side` sends the halves apart in opposite directions. They spring out too far and settle
        // at 11 degrees and 16 aside, the values with which "Loop" begins; change them in both
        // places.
        e.move(half, "turn", {{0, 0}, {lands, 0}, {lands + 0.1, side * 16}, {rests, side * 11}});
        e.move(half, "x", {{0, 0}, {lands, 0}, {lands + 0.1, side * 22}, {rests, side * 16}});
    }
    e.act("Loop", 3, true);
    for (const auto& [half, side] : halves) {
        e.move(half, "turn", {{0, side * 11}, {1.5, side * 13}, {3, side * 11}});
        e.move(half, "x", {{0, side * 16}, {3, side * 16}});
    }
    return e.finished();
}

Skeleton cardPuff() {
    Effect e("cardReset");
    e.act("Start", 0.5);
    for (int i = 0; i < 9; ++i) {
        const double angle = 2 * std::numbers::pi * i / 9;
        const int puff = e.paper(circle({0, 0}, 30), i % 2 ? Color(bone) : Color(parchment),
                                 {50 * std::cos(angle), 64 * std::sin(angle)});
        // Each puff swells to a radius of 42, so that they run into one cloud, and then shrinks
        // while it fades.
        e.size(puff, {{0, 0.4}, {0.12, 1.4}, {0.5, 0.2}});
        e.move(puff, "a", {{0, 1}, {0.25, 1}, {0.5, 0}});
    }
    return e.finished();
}

// ---- In a fight

// Around the portrait on a hero's card.
Skeleton cardReady(const char* name, Color color, bool calls) {
    Effect e(name);
    const Shape frame = roundRect(-46, -46, 92, 92, 12);
    const int edge = e.drawn(frame.box().grown(12), [=](Canvas& c) {
        for (int i = 4; i >= 0; --i) c.stroke(frame, color.faded(0.25), 4 + 4.0 * i);
        c.stroke(frame, bone, 3);
    });
    std::vector<int> flames;
    for (int i = 0; i < 5; ++i) {
        // The flames stand on the top edge of the frame, 19 apart from -38 to 38, and are smaller
        // when `calls` is false.
        flames.push_back(e.paper(path("M0 0 Q-11 -10 -4 -24 Q0 -18 3 -22 Q5 -30 2 -36 Q16 -22 10 -6 Q7 0 0 0 Z")
                                     .scaled(calls ? 1 : 0.7, {0, 0}),
                                 i % 2 ? color : light(color), {(i - 2) * 19.0, -46}));
    }
    // Neighbours burn against each other, one high while the next is low. All begin and end at 1,
    // so the loop closes.
    const auto burn = [&](double seconds) {
        for (int i = 0; i < 5; ++i) {
            e.move(flames[static_cast<std::size_t>(i)], "sy",
                   {{0, 1}, {seconds * 0.3, i % 2 ? 1.3 : 0.75}, {seconds * 0.7, i % 2 ? 0.75 : 1.3}, {seconds, 1}});
        }
    };
    e.act("Start", 0.35);
    e.size(edge, {{0, 1.5}, {0.25, 0.96}, {0.35, 1}});
    for (const int flame : flames) e.appear(flame, 0, 0.3, 0.35, 2);
    e.act("Loop", 0.8, true);
    e.move(edge, "a", {{0, 0.6}, {0.4, 1}, {0.8, 0.6}});
    burn(0.8);
    return e.finished();
}

Skeleton cardCast() {
    Effect e("eff_UI_battle_skill_cast");
    e.act("Start", 0.5);
    ringOut(e, 78, energyYellow, 0.5);
    burst(e, energyYellow, 10, 84, 0.5);
    return e.finished();
}

// Rides on the end of an energy bar.
Skeleton cardCost() {
    Effect e("eff_UI_battle_skill_cost");
    e.line = 1.6;
    // The glow gets no keys and stays steady; only the flame on it flickers.
    e.glow(14, dusk);
    const int flame = e.paper(path("M0 6 Q-7 2 -5 -5 Q-2 -3 -1 -6 Q0 -10 -1 -12 Q8 -6 6 2 Q4 6 0 6 Z"), 0xB25BE0);
    e.act("Start", 0.5, true);
    e.move(flame, "sy", {{0, 1}, {0.15, 1.3}, {0.35, 0.8}, {0.5, 1}});
    return e.finished();
}

// Behind the name of an ultimate: swipes in, waits until it is read, swipes out.
Skeleton skillBanner() {
    Effect e("skillPopup");
    // Under the lower half of the letters, with one end a little higher.
    const int ribbon = e.drawn({-270, -24, 540, 74}, [](Canvas& c) {
        const Shape strip = path("M-265 -9 L265 -16 L244 9 L265 34 L-265 41 L-244 16 Z");
        // The outline is drawn first and the fill covers its inner half, so 3.5 of it shows. The
        // brass lines run past the ends and are cut off by the strip.
        c.stroke(strip, ink, 7);
        c.fill(strip, {0, -13}, 0xE0602F, {0, 38}, 0x9E2F1C);
        c.inside(strip, [&] { c.stroke(path("M-270 -2 L270 -9 M-270 34 L270 27"), brass, 3); });
    });
    e.act("Start", 0.9);
    // It is there by 0.2, hardly moves up to 0.7, and then stretches, flattens and fades.
    e.move(ribbon, "sx", {{0, 0.02}, {0.14, 1.08}, {0.2, 1}, {0.7, 1.03}, {0.9, 1.2}});
    e.move(ribbon, "sy", {{0, 0.3}, {0.14, 1.1}, {0.2, 1}, {0.7, 1}, {0.9, 0.05}});
    e.move(ribbon, "a", {{0, 1}, {0.75, 1}, {0.9, 0}});
    return e.finished();
}

Skeleton fallingCoins() {
    Effect e("eff_UI_battle_drop_money");
    e.line = 1.8;
    e.act("Start", 0.9);
    for (int i = 0; i < 7; ++i) {
        const int coin = e.paper(circle({0, 0}, 7), i % 2 ? Color(gold) : light(gold));
        // The coins fan out from -48 to 48, each starting 0.03 after the one before. The last
        // starts at 0.18 and has finished its bounce at 0.84, inside the 0.9 of the act.
        const double begin = 0.03 * i, side = (i - 3) * 16.0;
        e.move(coin, "x", {{begin, 0}, {begin + 0.6, side}});
        e.move(
            coin, "y",
            {{begin, 20}, {begin + 0.22, 74.0 + 6 * (i % 3)}, {begin + 0.5, 2}, {begin + 0.58, 12}, {begin + 0.66, 2}});
        // Squeezing the width to a tenth and back looks like a coin turning over.
        e.move(coin, "sx", {{begin, 1}, {begin + 0.12, 0.1}, {begin + 0.24, 1}, {begin + 0.36, 0.1}, {begin + 0.5, 1}});
        e.move(coin, "a", {{0, i ? 0.0 : 1.0}, {begin + 0.001, 1}, {0.75, 1}, {0.9, 0}});
    }
    return e.finished();
}

// Behind the feet of a boss.
Skeleton bossAura() {
    Effect e("eff_buff_boss");
    const int circleOnFloor = e.drawn({-78, -30, 156, 60}, [](Canvas& c) {
        c.fill(ellipse({0, 0}, 74, 25), ember.faded(0.35));
        c.fill(ring({0, 0}, 74, 67).scaled(1, 0.34, {0, 0}), ember);
    });
    std::vector<int> tongues;
    for (int i = 0; i < 9; ++i) {
        // The angles run from 10 to 170 degrees, which with the negative sine puts the tongues on
        // the far half of the circle only.
        const double angle = std::numbers::pi * (i + 0.5) / 9;
        tongues.push_back(e.drawn({-14, -74, 28, 78},
                                  [](Canvas& c) {
                                      c.fill(path("M-12 0 Q-14 -34 0 -70 Q14 -34 12 0 Q0 6 -12 0 Z"), {0, -70},
                                             ember.faded(0), {0, 0}, energyYellow.faded(0.75));
                                  },
                                  {-70 * std::cos(angle), -22 * std::sin(angle)}));
    }
    e.act("Start", 0.4);
    for (const int tongue : tongues) e.move(tongue, "sy", {{0, 0.05}, {0.4, 1}});
    e.act("Loop", 1.2, true);
    e.move(circleOnFloor, "a", {{0, 0.7}, {0.6, 1}, {1.2, 0.7}});
    for (std::size_t i = 0; i < tongues.size(); ++i) {
        // Odd and even tongues flare in turn. They begin and end at 1, the height at which "Start"
        // leaves them.
        e.move(tongues[i], "sy", {{0, 1}, {0.3, i % 2 ? 1.35 : 0.6}, {0.9, i % 2 ? 0.6 : 1.35}, {1.2, 1}});
    }
    return e.finished();
}

}  // namespace

// Each entry is built anew on every call. The first argument is the name the skeleton gets, so two
// entries may share a look but not a name, as the two sets of prize chests show.
std::vector<Skeleton> interfaceEffects() {
    return {
        redPoint(),
        // Over the buttons of the hub, of payments and of draws.
        glowingButton("uitx", 240, 76, energyYellow),
        glowingButton("rechargeEnhance", 84, 84, energyYellow),
        glowingButton("rechargeEffect", 154, 66, energyYellow),
        glowingButton("rechargeEffect2", 154, 66, energyYellow),
        glowingButton("firthChargeEffect", 190, 70, energyYellow),
        glowingButton("soulBoxButtonEffect", 154, 66, 0xB25BE0),
        sparkling("heroLight", 70, 70, 8, energyYellow),
        sparkling("soulBoxWeekHot", 38, 38, 6, ember, "Loop", 0.5),
        sparkling("cardEffect", 130, 170, 10, 0xB25BE0),
        sparkling("getEffect", 70, 70, 9, energyYellow),
        sparkling("eff_UI_Spring_selectbg", 700, 280, 12, 0x7FD4E8),
        turningHalo("missionAvailable", 78, energyYellow),
        turningHalo("growthFoundEffect", 120, energyYellow),
        turningHalo("eff_UI_Spring_bossEffect", 210, 0x3FA0E8),
        // When something was gained.
        levelUp(),
        success("eff_UI_equipping", rankGreen, 62, quickly),
        success("eff_UI_enhance_success", rankBlue, 70, quickly),
        success("eff_UI_skilllvup", rankGold, 62, quickly),
        success("eff_UI_craft_above", energyYellow, 88, quickly),
        pillar("eff_UI_craft_below", energyYellow, true, quickly),
        pillar("eff_UI_hero_upgrade_1", energyYellow, false, quickly),
        pillar("eff_UI_herodetail_evolution_back", 0xB25BE0, true, quickly),
        pillar("eff_UI_herodetail_evolution_front", 0xB25BE0, false, quickly),
        rewardFrame(),
        victory(),
        defeat(),
        cardPuff(),
        lightning(),
        bubbles(),
        magicRing("eff_UI_hero_bgMagic", 170, energyYellow, false),
        magicRing("eff_UI_hero_magicring", 150, 0x7FD4E8, true),
        prizeChest("eff_UI_box_bronze", bronzeChest),
        prizeChest("eff_UI_box_silver", silverChest),
        prizeChest("eff_UI_box_gold", goldChest),
        prizeChest("newbox_bronze", bronzeChest),
        prizeChest("newbox_silver", silverChest),
        prizeChest("newbox_gold", goldChest),
        drawnChest("eff_UI_tarven_open_chest", bronzeChest, 0.42, 0.4),
        drawnChest("eff_UI_tarven_open_chest_silver", goldChest, 0.42, 0.4),
        drawnChest("SoulBox", soulChest, 1.7, 0.4),
        [] {
            // Only the open state is needed here, so it uses chest() and open() without the other
            // acts.
            Effect e("soulBoxIcon");
            const Chest parts = chest(e, soulChest, 1.5, {0, 44});
            open(e, parts, "Loop", 3);
            return e.finished();
        }(),
    };
}

// The first three share one builder and differ in colour; the one for switching also has the
// smaller flames.
std::vector<Skeleton> battleScreenEffects() {
    return {cardReady("eff_UI_battle_skill_will_ready", ember, true),
            cardReady("eff_UI_battle_skill_activate", 0x3FA0E8, true),
            cardReady("eff_UI_battle_skill_switch", energyYellow, false),
            cardCast(),
            cardCost(),
            skillBanner(),
            fallingCoins(),
            bossAura()};
}
