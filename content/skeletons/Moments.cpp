/*
 * Builds the skeletons for light, paper, curtains, stage and honours, which moments() returns in
 * one vector. Each builder names an Effect, makes parts that come back as numbers, opens an act
 * with its length in seconds, gives keys of time and value to those numbers, and ends with
 * finished(). Keys belong to the act opened last, so a Loop starts from the values at which its
 * Start stopped. In "y" keys a larger value is higher, while in drawings y grows downwards.
 * Curtains share hang() and Cloth, and mainCurtain() and newHero() depend on the same moment of
 * opening.
 */
#include "content/skeletons/Moments.h"

#include <algorithm>
#include <cmath>
#include <functional>
#include <numbers>
#include <random>

#include "content/pictures/Objects.h"
#include "content/skeletons/Effect.h"

using namespace art;

namespace {

// Takes one of 1000 even steps, so most itself is not reached: from 0 to 1 the highest result is
// 0.999. The sequence of std::mt19937 is fixed by the standard, so a fixed seed gives the same
// picture at each build. One more or one fewer call changes what all later calls on the same
// generator return.
double between(std::mt19937& chance, double least, double most) {
    return least + (most - least) * static_cast<double>(chance() % 1000) / 1000;
}

// ---- Light

// From the middle over the edges of every screen. After a quarter turn the pattern meets itself.
Skeleton rays() {
    // The quarter turn in 24 seconds works because the beams stand 22.5 degrees apart and their
    // widths repeat after four, which is 90 degrees. Another number of widths would make the loop
    // jump.
    constexpr double radius = 720, quarter = 24;
    constexpr double widths[] = {15, 9, 13, 8}, gap = 11.25;
    Effect e("moment_rays");
    e.fineness = 0.2;
    const int beams = e.drawn({-radius, -radius, 2 * radius, 2 * radius}, [=](Canvas& c) {
        for (int i = 0; i < 16; ++i) {
            const double middle = 2 * gap * i, half = widths[i % 4] / 2;
            // Zero degrees points up: a middle of 0 puts the end of the gradient at {0, -300}, one
            // of 90 at {300, 0}. So each beam brightens along its own direction and is fully white
            // from 300 outwards.
            const double angle = middle * std::numbers::pi / 180;
            // The light in the middle outshines them.
            c.fill(sector({0, 0}, radius, middle - half, middle + half), {0, 0}, Color(0xFFFFFF, 0.2),
                   {300 * std::sin(angle), -300 * std::cos(angle)}, 0xFFFFFF);
        }
    });
    e.act("Start", 0.45);
    // Overshoots and settles at size 1 and turn 0, where Loop begins, so the change of act is not
    // seen.
    e.size(beams, {{0, 0.3}, {0.25, 1.15}, {0.45, 1}});
    e.move(beams, "turn", {{0, -30}, {0.45, 0}});
    e.act("Loop", quarter, true);
    e.move(beams, "turn", {{0, 0}, {quarter, 90}});
    return e.finished();
}

// Everything at once: a flash, and a ring that runs out of the screen.
void strike(Effect& e, double at) {
    // Needs an open act, and one that lasts at least half a second beyond at, when the ring is
    // gone.
    const int flash = e.glow(300, bone);
    e.size(flash, {{at, 1}, {at + 0.35, 2.6}});
    // The two keys of 0 keep it hidden until the moment comes; without them it would already stand
    // there from the start of the act.
    e.move(flash, "a", {{0, 0}, {at, 0}, {at + 0.03, 0.9}, {at + 0.1, 0.9}, {at + 0.35, 0}});
    const int wave = e.light(300, [](Canvas& c) { c.fill(ring({0, 0}, 298, 262), bone); });
    // The ring's outer radius of 298 grows to about 775, well past the 600 from the middle to the
    // side of the curtains.
    e.size(wave, {{at, 0.15}, {at + 0.5, 2.6}});
    e.move(wave, "a", {{0, 0}, {at, 0}, {at + 0.02, 0.6}, {at + 0.2, 0.5}, {at + 0.5, 0}});
}

// ---- Paper

// Thrown from a point, up at once; then each piece sinks at its own pace and rocks.
void throwPaper(Effect& e, double at, Point from, double width, double height) {
    // With 5 shapes and 7 colours, 35 pieces pass before the same pair comes again. Numbers that
    // share a factor would repeat sooner.
    constexpr int count = 64;
    constexpr Color colors[] = {ember, rose, energyYellow, bone, teal, moss, dusk};
    const Shape pieces[] = {rect(-5, -11, 10, 22), rect(-9, -6, 18, 12), circle({0, 0}, 7), star({0, 0}, 5, 14, 6.5, 1),
                            rect(-4, -13, 8, 26)};
    // Seeded anew at each call, so every throw has the same pattern and only its place, time and
    // spread differ.
    std::mt19937 chance(7);
    const auto within = [&](double least, double most) { return between(chance, least, most); };
    for (int i = 0; i < count; ++i) {
        const int piece = e.flat(pieces[i % 5], colors[i % 7], from);
        // Sides alternate, and no piece goes less than 0.3 of the width outwards. The last one can
        // end up to 0.5 + 3 seconds after at, so the act has to be longer than that: burst()
        // throws at 0.44, is done by 3.94 and lasts 4.1.
        const double side = (i % 2 ? 1 : -1) * within(0.3, 1), top = at + within(0.3, 0.5), end = top + within(2, 3),
                     rise = within(0, height);
        const double x = side * width, sway = within(14, 34), turn = within(-300, 300);
        Effect::Keys across{{at, 0}, {top, x}}, flip{{at, 1}};
        // Every half second the piece swings to the other side of x and changes between lying
        // flat, at 0.3 of its height, and facing us. Because of i / 2 pieces go in pairs, one left
        // and one right, and the next pair swings the opposite way. Stopping before end keeps the
        // keys in order of time.
        for (int step = 1; top + 0.5 * step < end; ++step) {
            const bool isFlat = (step + i / 2) % 2;
            across.push_back({top + 0.5 * step, x + (isFlat ? sway : -sway)});
            flip.push_back({top + 0.5 * step, isFlat ? 0.3 : 1});
        }
        e.move(piece, "x", across);
        e.move(piece, "y", {{at, 0}, {top, rise}, {end, rise - within(260, 420)}});
        e.move(piece, "turn", {{at, 0}, {top, turn}, {end, turn * 1.6}});
        e.move(piece, "sx", {{at, 0.1}, {top, 1}});
        e.move(piece, "sy", flip);
        e.move(piece, "a", {{0, 0}, {at, 0}, {at + 0.02, 1}, {end - 0.4, 1}, {end, 0}});
    }
}

// What belongs to a window of good news: light as it opens, paper as its medal lands above it.
Skeleton burst() {
    Effect e("moment_burst");
    e.act("Start", 4.1);
    strike(e, 0.06);
    throwPaper(e, 0.44, {0, -250}, 470, 60);
    return e.finished();
}

Skeleton confetti() {
    Effect e("moment_paper");
    e.act("Start", 3.6);
    throwPaper(e, 0.02, {}, 450, 40);
    return e.finished();
}

// Out of a chest, up and then down. They belong to the stage: the chest may shrink meanwhile.
Skeleton coins() {
    constexpr int count = 42;
    constexpr double seconds = 1.3;
    Effect e("moment_coins");
    e.act("Start", seconds + 0.15);
    std::mt19937 chance(3);
    const auto within = [&](double least, double most) { return between(chance, least, most); };
    const Shape spark = star({0, 0}, 4, 22, 6, 1);
    const auto coin = [](Canvas& c) { c.in({-20, -20, 40, 40}, [&] { drawObject(c, "coin"); }); };
    e.line = 3;
    for (int i = 0; i < count; ++i) {
        // Every third piece is a spark, which makes 14 sparks among 28 coins.
        const int piece =
            i % 3 ? e.drawn({-20, -20, 40, 40}, coin) : e.flat(spark, i % 2 ? Color(bone) : Color(energyYellow));
        // The latest piece starts at 0.1 and flies for 1.3 seconds, so it is gone by 1.4, inside
        // the act of 1.45. The top comes after only 26 percent of the flight.
        const double start = within(0, 0.1), end = start + within(0.8, 1) * seconds, top = start + (end - start) * 0.26;
        const double rise = within(110, 330), side = within(-430, 430);
        // Half of the way sideways is done by the top, so pieces shoot out and then drift. Falling
        // 480 from a rise of at most 330 brings each of them below the point it came from.
        e.move(piece, "x", {{start, 0}, {top, 0.5 * side}, {end, side}});
        e.move(piece, "y", {{start, 0}, {top, rise}, {end, rise - 480}});
        e.move(piece, "turn", {{start, 0}, {end, within(-500, 500)}});
        e.size(piece, {{start, 0.3}, {top, within(0.7, 1.1)}});
        e.move(piece, "a", {{0, 0}, {start, 0}, {start + 0.02, 1}, {end - 0.25, 1}, {end, 0}});
    }
    return e.finished();
}

// ---- Cloth

struct Cloth {
    // The colour of the cloth itself, the dark of its folds, the lit strips between them, and the
    // trim, which also colours the rope of a tied curtain.
    Color color, fold, light, hem;
};
constexpr Cloth crimson{0xB0314E, 0x5E1838, 0xE25A62, gold}, slate{0x3C4A78, 0x1E2647, 0x6878AC, 0x8490B0};

// farthest is half the width that curtains cover, so 15 scallops of 80 fill the 1200 exactly. The
// outline in drawValance() is drawn 80 wide and has to change together with scallop.
constexpr double curtainHeight = 800, farthest = 600, scallop = 80;

// Between two edges, given for each height.
using Edge = std::function<double(double y)>;

// Goes down the left edge and back up the right one in straight pieces of 20. The distance from
// top to bottom has to be a multiple of 20, or the last stretch is missing; 0 to 800 is.
Shape between(const Edge& left, const Edge& right, double from, double to) {
    constexpr double step = 20;
    Shape shape;
    shape.moveTo({left(from), from});
    for (double y = from; y <= to; y += step) shape.lineTo({left(y), y});
    for (double y = to; y >= from; y -= step) shape.lineTo({right(y), y});
    return shape.close();
}

// Part 0 is the outer edge and part 1 the inner one, and every strip runs at a fixed part between
// them. So folds narrow by themselves where the cloth is gathered. The helpers hold outer and
// inner by reference and must not outlive this call.
void hang(Canvas& c, const Cloth& cloth, const Edge& outer, const Edge& inner, int folds) {
    const auto edge = [&](double part) {
        return [&outer, &inner, part](double y) { return outer(y) + (inner(y) - outer(y)) * part; };
    };
    const auto strip = [&](double from, double to) { return between(edge(from), edge(to), 0, curtainHeight); };
    const Shape whole = strip(0, 1);
    c.fill(whole, cloth.color);
    c.inside(whole, [&] {
        c.soft(9, Blend::Over, 1, [&] {
            for (int i = 0; i < folds; ++i) {
                // Each fold is dark over its first 36 percent and lit from 62 to 78 percent. With
                // 6 folds the first is dark up to 0.06 of the cloth's width and lit from about
                // 0.103 to 0.13.
                const double width = 1.0 / folds, from = i * width;
                c.fill(strip(from, from + width * 0.36), cloth.fold);
                c.fill(strip(from + width * 0.62, from + width * 0.78), cloth.light.faded(0.85));
            }
        });
        // Shadow under the valance, and below it darkness that grows towards the floor. The
        // rectangles are far wider than any cloth here, as the clip trims them.
        c.fill(rect(-farthest * 2, 0, farthest * 4, 150), {0, 20}, cloth.fold.faded(0.9), {0, 150},
               cloth.fold.faded(0));
        c.fill(rect(-farthest * 2, 420, farthest * 4, 400), {0, 420}, cloth.fold.faded(0), {0, 800},
               cloth.fold.faded(0.8));
    });
    // Follows the inner edge, moved by off. It is drawn outside the clip and may stand out over
    // the cloth, so the box of a part needs room for it: at the top of a tied curtain the widest
    // line reaches from 340 to 331, and the box starts at 330.
    const auto line = [&](double off, double width, Color color) {
        Shape hem;
        hem.moveTo({inner(0) + off, 0});
        for (double y = 10; y <= curtainHeight; y += 10) hem.lineTo({inner(y) + off, y});
        c.stroke(hem, color, width);
    };
    line(-4, 10, mix(cloth.fold, ink, 0.5));
    line(-4, 6, cloth.hem);
    line(-5.5, 2, light(cloth.hem));
}

// Pinned at the upper edge of the screen, in its middle.
void drawValance(Effect& e, const Cloth& cloth, const std::function<void(int)>& drop) {
    // Each scallop is a part of its own, and drop receives its number so that the caller can move
    // it. The 30 above the origin keep the upper edge covered when a scallop swings a little too
    // low.
    for (double x = -farthest; x < farthest; x += scallop) {
        drop(e.drawn({-2, -30, scallop + 4, 90},
                     [=](Canvas& c) {
                         const Shape piece = path("M0 -30 H80 V22 C66 60 14 60 0 22 Z");
                         c.fill(piece, {0, 0}, mix(cloth.fold, cloth.color, 0.5), {0, 50}, cloth.color);
                         c.inside(piece, [&] {
                             c.soft(5, Blend::Over, 0.9, [&] {
                                 for (const double fold : {0.0, 26.0, 54.0}) {
                                     c.fill(path("M-5 -30 L5 -30 L2 60 L-2 60 Z").moved(fold, 0), cloth.fold);
                                     c.fill(path("M-4 -30 L4 -30 L2 60 L-1 60 Z").moved(fold + 14, 0),
                                            cloth.light.faded(0.5));
                                 }
                             });
                             const Shape border = path("M0 22 C14 60 66 60 80 22").moved(0, -3);
                             c.stroke(border, mix(cloth.fold, ink, 0.5), 10);
                             c.stroke(border, cloth.hem, 5.5);
                             c.stroke(border.moved(0, -1.5), light(cloth.hem), 1.6);
                         });
                     },
                     {x, 0}));
    }
}

// Tied back on both sides.
Skeleton curtain(const char* name, const Cloth& cloth, double seconds) {
    constexpr double free = 340, tied = 545, height = 430;
    Effect e(name);
    e.fineness = 0.6;
    // Sweeps outwards slowly and then faster until the rope at 430, and falls back below it,
    // quickest right under the rope. Both formulas give 545 at that height, so the edge has no
    // step; at the bottom it is at 450.
    const Edge inner = [](double y) {
        if (y <= height) return free + (tied - free) * std::pow(y / height, 2.1);
        return tied - 95 * std::sqrt((y - height) / (curtainHeight - height));
    };
    const Edge outer = [](double) { return farthest + 80; };
    std::vector<int> sides, halves, scallops;
    for (int side = 0; side < 2; ++side) {
        sides.push_back(e.pin());
        // Both halves are drawn as the right one, each under its own pin. The edges are captured
        // by value, so the drawing does not depend on locals of this function.
        halves.push_back(e.drawn(
            {free - 10, 0, farthest + 20 - free, curtainHeight},
            [=](Canvas& c) {
                hang(c, cloth, outer, inner, 6);
                // Lies around y = 430, where the cloth is narrowest; if height or tied changes,
                // this path has to follow.
                const Shape rope = path("M500 418 Q570 446 640 424 L640 446 Q570 468 500 440 Z");
                c.line = 3;
                c.cut(rope, cloth.hem);
            },
            {0, 0}, 0, sides.back()));
    }
    drawValance(e, cloth, [&](int piece) { scallops.push_back(piece); });
    e.act("Start", 2 * seconds);
    // Mirrors the second half through its pin. Since x is counted inside the pin, one set of keys
    // moves both sides, with positive values leading outwards.
    e.move(sides[1], "sx", {{0, -1}});
    for (const int half : halves) e.move(half, "x", {{0, 270}, {seconds, -27}, {1.5 * seconds, 8}, {2 * seconds, 0}});
    // A scallop hangs down to about 50, so raising it by 60 hides it above the edge of the screen.
    for (const int piece : scallops) e.move(piece, "y", {{0, 60}, {seconds, -6}, {2 * seconds, 0}});
    // A breath of air.
    e.act("Loop", 7, true);
    // The mirroring is a key like any other, so this act has to set it again; otherwise both
    // halves would lie on the right.
    e.move(sides[1], "sx", {{0, -1}});
    for (const int half : halves) e.move(half, "x", {{0, 0}, {3.5, -7}, {7, 0}});
    return e.finished();
}

// Both halves meet in the middle, light presses through the gap, and they fly open.
Skeleton mainCurtain() {
    // newHero() has the same opens, and shows its podium only after closed. Change these times in
    // both places.
    constexpr double closed = 0.15, opens = 1.4;
    Effect e("moment_main_curtain");
    e.fineness = 0.5;
    e.act("Start", opens + 0.3);
    for (const double side : {1.0, -1.0}) {
        // The pins sit on the left and right borders, and the right one is mirrored. The cloth
        // begins at its pin, so scaling its width gathers it at the border and presses the folds
        // together.
        const int holder = e.pin({-side * farthest, 0});
        const int half = e.drawn(
            {-4, 0, farthest + 8, curtainHeight},
            [](Canvas& c) {
                // Two units wider than half the screen, so that the halves overlap in the middle.
                // At the 1.03 of closing, each reaches about 20 beyond it.
                hang(
                    c, crimson, [](double) { return 0; }, [](double) { return farthest + 2; }, 11);
            },
            {0, 0}, 0, holder);
        e.move(holder, "sx", {{0, side}});
        e.move(half, "sx",
               {{0, 0.24},
                {closed, 1.03},
                {0.22, 1},
                {opens - 0.2, 1},
                {opens - 0.05, 1.027},
                {opens, 1.02},
                {opens + 0.16, 0.1}});
        e.move(half, "a", {{0, 1}, {opens + 0.14, 1}, {opens + 0.18, 0}});
    }
    const int gap = e.drawn({-60, 0, 120, curtainHeight}, [](Canvas& c) {
        for (const double wide : {56.0, 26.0}) {
            c.fill(rect(-wide, 0, wide, curtainHeight), {-wide, 0}, energyYellow.faded(0), {0, 0},
                   energyYellow.faded(0.5));
            c.fill(rect(0, 0, wide, curtainHeight), {0, 0}, energyYellow.faded(0.5), {wide, 0}, energyYellow.faded(0));
        }
        c.fill(rect(-5, 0, 10, curtainHeight), bone);
    });
    // Three pulses, each wider than the one before: 0.5, 0.9 and 1.5. The last key spreads the
    // light to about 500 on both sides while the cloth flies away, and the opacity below takes it
    // out right after.
    e.move(gap, "sx",
           {{0, 0.2},
            {0.3, 0.2},
            {0.48, 0.5},
            {0.62, 0.3},
            {0.8, 0.9},
            {0.96, 0.5},
            {1.16, 1.5},
            {1.3, 0.4},
            {opens, 0.6},
            {opens + 0.1, 9}});
    e.move(gap, "a",
           {{0, 0},
            {0.3, 0},
            {0.48, 0.7},
            {0.62, 0.4},
            {0.8, 0.9},
            {0.96, 0.6},
            {1.16, 1},
            {opens, 1},
            {opens + 0.14, 0}});
    return e.finished();
}

// ---- The stage

// Boards that lead away from the viewer, their far edge at the origin. They only darken what lies below them.
Skeleton boards() {
    constexpr double half = 620, depth = 500;
    Effect e("moment_boards");
    e.fineness = 0.5;
    e.drawn({-half, 0, 2 * half, depth}, [](Canvas& c) {
        const Color white = 0xFFFFFF;
        // The gradient reaches 0.9 at 150, so it meets the even surface below 190 without a seam.
        c.fill(rect(-half, 0, 2 * half, 190), {0, 0}, white.faded(0.36), {0, 150}, white.faded(0.9));
        c.fill(rect(-half, 190, 2 * half, depth - 190), white.faded(0.9));
        // Far ends stand at 0.36 of the near ones, so all joints aim at one vanishing point about
        // 281 above the far edge. Near boards are 70 wide, far ones about 25. The range has to go
        // to 1960 because the far end must still pass 620: 1960 * 0.36 is about 706.
        for (double x = -1960; x <= 1960; x += 70) {
            const Shape joint = polygon({{x * 0.36 - 1.2, 0}, {x * 0.36 + 1.2, 0}, {x + 4, depth}, {x - 4, depth}});
            c.fill(joint, white.faded(0.35));
        }
        c.fill(rect(-half, 0, 2 * half, 3), white.faded(0.5));
    });
    e.act("Start", 1);
    return e.finished();
}

// Falls from above into a dark place, where it flickers on; the middle of its pool is the origin.
Skeleton spotlight() {
    constexpr double on = 0.5, high = 420;
    Effect e("moment_spotlight");
    e.fineness = 0.5;
    // The box is larger than cone and pool on the sides and below, which leaves room for their
    // soft edges.
    const int light = e.drawn({-240, -high, 480, high + 60}, [](Canvas& c) {
        const Color white = 0xFFFFFF;
        c.soft(14, Blend::Over, 1, [&] {
            c.fill(polygon({{-46, -high}, {46, -high}, {190, 0}, {-190, 0}}), {0, -high}, white.faded(0.6), {0, 0},
                   white.faded(0.22));
        });
        c.soft(10, Blend::Over, 1, [&] { c.fill(ellipse({0, 0}, 200, 34), white.faded(0.45)); });
    });
    e.act("Start", 0.9);
    // Dark until on, two short flashes with dips between them, and then steady from 0.8 seconds,
    // shortly before the act ends.
    e.move(light, "a",
           {{0, 0}, {on, 0}, {on + 0.03, 0.8}, {on + 0.08, 0.1}, {on + 0.13, 0.7}, {on + 0.19, 0.3}, {on + 0.3, 1}});
    return e.finished();
}

// Along the lower edge of the screen. They come on in pairs, from outside to the middle.
Skeleton footlights() {
    constexpr double apart = 120, first = 0.28, last = 1.15;
    constexpr int pairs = 5;
    Effect e("moment_footlights");
    std::vector<int> lights;
    // Ten places, 120 apart and symmetric around the middle, from -540 to 540. The lamps below use
    // the same formula, and their boards join into one strip from -600 to 600.
    for (int i = 0; i < 2 * pairs; ++i) lights.push_back(e.glow(95, 0xFFB23C, {apart * (i - pairs + 0.5), -14}));
    for (int i = 0; i < 2 * pairs; ++i) {
        e.drawn({-apart / 2, -28, apart, 28},
                [](Canvas& c) {
                    c.fill(rect(-apart / 2, -14, apart, 14), {0, -14}, leather, {0, 0}, walnut);
                    c.fill(rect(-apart / 2, -15, apart, 2.5), ink);
                    c.fill(rect(-apart / 2, -12.5, apart, 2), gold);
                    c.cut(path("M-18 0 C-18 -32 18 -32 18 0 Z"), gold, polished);
                    for (const double x : {-8.0, 0.0, 8.0})
                        c.stroke(Shape().moveTo({x * 0.5, 0}).lineTo({x, -20}), leather, 1.6);
                },
                {apart * (i - pairs + 0.5), 0});
    }
    // Gives the same keys to a light and its mirror image: 0 goes with 9, 4 with 5.
    const auto keep = [&](int i, const Effect::Keys& keys) {
        for (const int light : {i, 2 * pairs - 1 - i}) e.move(lights[light], "a", keys);
    };
    e.act("Start", last + 0.2);
    for (int i = 0; i < pairs; ++i) {
        // Spreads the pairs evenly from 0.28 to 1.15, about 0.22 seconds apart. It divides by
        // pairs - 1, so there must be at least two pairs.
        const double on = first + (last - first) * i / (pairs - 1);
        keep(i, {{0, 0}, {on, 0}, {on + 0.05, 1}, {on + 0.16, 0.8}});
    }
    e.act("Loop", 4, true);
    // Begins and ends at the 0.8 that Start leaves. The dip comes 0.6 seconds later for each pair,
    // from 0.7 to 3.1, so it wanders inwards; a dip must stay before 4.
    for (int i = 0; i < pairs; ++i) keep(i, {{0, 0.8}, {0.7 + 0.6 * i, 0.65}, {4, 0.8}});
    return e.finished();
}

// Shared by podium() and newHero(), which show the same drawing. It leaves room for the outline
// around the 190 to each side.
constexpr Box podiumBox{-195, -40, 390, 120};

// For whom everybody looks at; the middle of its top is the origin.
void drawPodium(Canvas& c) {
    constexpr double wide = 190, deep = 33;
    constexpr int stripes = 22;
    c.line = 4;
    // The upper curve sinks to three quarters of 44, which is 33, the same as deep. So the ellipse
    // of the top fits onto the side without a gap.
    const Shape side = path("M-190 0 C-190 44 190 44 190 0 V30 C190 74 -190 74 -190 30 Z");
    c.cut(side, rose, {0, 0, 1});
    c.inside(side, [&] {
        // Equal angles around a cylinder seen from the front: the outermost stripe is about 2
        // wide, one in the middle about 27. Even widths would make the side look flat.
        const auto edge = [](int stripe) { return -wide * std::cos(std::numbers::pi * stripe / stripes); };
        for (int i = 0; i < stripes; i += 2)
            c.fill(rect(edge(i), -10, edge(i + 1) - edge(i), 100), mix(rose, crimson.fold, 0.55));
    });
    c.cut(ellipse({0, 0}, wide, deep), gold, {0.02, 0, 1});
    c.fill(ellipse({0, 0}, wide - 20, deep - 6), mix(gold, bone, 0.75));
}

Skeleton podium() {
    Effect e("moment_podium");
    e.drawn(podiumBox, drawPodium);
    e.act("Start", 1);
    return e.finished();
}

// Everything is ready behind the curtain when it flies open. The middle of the screen is the origin.
Skeleton newHero() {
    // closed lies just after the 0.15 at which mainCurtain() has shut, so the podium appears
    // unseen.
    constexpr double opens = 1.4, closed = 0.17;
    Effect e("eff_UI_hero_a");
    const int podium = e.drawn(podiumBox, drawPodium, {0, 52});
    e.act("Start", opens + 3.6);
    e.move(podium, "a", {{0, 0}, {closed, 0}, {closed + 0.01, 1}});
    strike(e, opens);
    throwPaper(e, opens + 0.04, {0, 20}, 450, 250);
    e.act("Loop", 1, true);
    return e.finished();
}

// ---- Honours

// Unfolds to both sides from behind a ribbon, whose middle is the origin.
Skeleton leaves() {
    // Angles from upright and the size of each leaf, from the innermost to the outermost. Both
    // lists need one entry for each of the five leaves.
    constexpr double begin = 0.16;
    constexpr double turns[] = {6, 28, 50, 72, 96}, sizes[] = {0.8, 1, 1.1, 1.1, 0.95};
    Effect e("moment_leaves");
    e.line = 2.6;
    e.act("Start", 0.8);
    for (const double side : {-1.0, 1.0}) {
        const int stem = e.pin({side * 138, 6});
        for (int i = 0; i < 5; ++i) {
            // Every leaf is drawn upright with its foot near the origin, which is the point on the
            // stem around which it turns.
            const Shape leaf = path("M0 6 C-26 -18 -20 -66 2 -96 C22 -64 24 -18 0 6 Z").scaled(sizes[i], {0, 0});
            const Shape rib = path("M0 -6 C-3 -34 -1 -56 1 -76 C3 -54 3 -30 0 -6 Z").scaled(sizes[i], {0, 0});
            const int joint = e.drawn(
                leaf.box().grown(3),
                [=](Canvas& c) {
                    const Color tone = mix(bone, Color(0xB8B0B0), i % 2 ? 0.45 : 0.0);
                    Cutout().add(leaf, tone, {0.3, 0.1, 1}).draw(c);
                    c.fill(rib, Color(0x8A8088).faded(0.7));
                },
                {0, 0}, 0, stem);
            // The outermost leaf leads at 0.16 and the innermost follows at 0.28, settling by
            // 0.54. Each swings 15 percent too far first: 96 degrees go to about 110 and back.
            const double start = begin + 0.03 * (4 - i), turn = side * turns[i];
            e.move(joint, "turn", {{0, 0}, {start, 0}, {start + 0.14, turn * 1.15}, {start + 0.26, turn}});
            e.size(joint, {{0, 0.05}, {start, 0.05}, {start + 0.14, 1.08}, {start + 0.26, 1}});
        }
    }
    return e.finished();
}

// ---- A guild's banner

// Hangs from its pole, whose middle is the origin; the words of the layout lie on it.
Skeleton banner() {
    constexpr double half = 156, low = 418, tip = 470;
    constexpr Cloth green{0x4E7F3A, 0x2C5230, 0x7CAA50, gold};
    Effect e("moment_banner");
    e.fineness = 1;
    e.drawn({-half - 22, -14, 2 * half + 44, tip + 20}, [=](Canvas& c) {
        // The outline of the cloth drawn smaller, for the clip and the trim. An inset of 10 moves
        // the sides in by 10, the lower corners up to 414 and the tip up to 459.
        const auto cloth = [=](double inset) {
            return polygon({{-half + inset, 0},
                            {half - inset, 0},
                            {half - inset, low - inset * 0.4},
                            {0, tip - inset * 1.1},
                            {-half + inset, low - inset * 0.4}});
        };
        c.line = 3.5;
        c.cut(cloth(0), green.color, {0, 0, 1});
        c.inside(cloth(1), [&] {
            c.soft(24, Blend::Over, 0.6, [&] {
                for (double x = -half; x < half; x += 48) {
                    c.fill(rect(x - 9, 0, 18, tip), green.fold);
                    c.fill(rect(x + 17, 0, 9, tip), green.light.faded(0.7));
                }
                c.fill(rect(-half, 0, 2 * half, 20), green.fold);
            });
        });
        c.stroke(cloth(10), mix(green.fold, ink, 0.4), 7);
        c.stroke(cloth(10), green.hem, 4);
        c.cut(roundRect(-half - 5, -9, 2 * half + 10, 15, 7), wood, {0.25, 0.15, 1});
        for (const double end : {-half - 5, half + 5}) c.cut(circle({end, -1.5}, 9), gold, polished);
    });
    e.act("Start", 1);
    return e.finished();
}

// Around a square emblem.
Skeleton wreath() {
    Effect e("moment_wreath");
    e.drawn({-100, -100, 200, 200}, [](Canvas& c) {
        c.line = 2.6;
        const Shape leaf = path("M0 8 C-16 -6 -14 -30 0 -42 C14 -30 16 -6 0 8 Z");
        for (const double side : {-1.0, 1.0})
            for (int i = 0; i < 7; ++i) {
                // Counted from the top, so a side starts near the bottom at 172 degrees and climbs
                // to 46, which leaves the wreath open above.
                const double angle = 172 - 21 * i;
                // The order matters: the leaf first leans around its own foot, then moves out by
                // 66, and only then goes around the ring. Leaves lean by 58 and 22 degrees in
                // turn, and side mirrors both turns.
                const Shape placed =
                    leaf.turned(side * (i % 2 ? 40 : 4) - side * 62, {0, 0}).moved(0, -66).turned(side * angle, {0, 0});
                c.cut(placed, i % 2 ? moss : mix(moss, bone, 0.25), {0.16, 0.06, 1});
            }
        c.line = 3.5;
        // Drawn after the leaves to cover their feet. The smaller disc on it leaves a golden rim
        // 10 wide.
        c.cut(circle({0, 0}, 68), gold, polished);
        c.cut(circle({0, 0}, 58), crimson.fold, {0, 0, 0.7});
    });
    e.act("Start", 1);
    return e.finished();
}

}  // namespace

// Builds everything anew at each call. The two tied curtains differ in cloth and pace: the crimson
// one is in place after 0.32 seconds, the slate one after 2.2.
std::vector<Skeleton> moments() {
    return {rays(),
            burst(),
            confetti(),
            coins(),
            mainCurtain(),
            boards(),
            footlights(),
            spotlight(),
            podium(),
            newHero(),
            curtain("moment_curtain", crimson, 0.16),
            curtain("moment_curtain_slate", slate, 1.1),
            leaves(),
            banner(),
            wreath()};
}
