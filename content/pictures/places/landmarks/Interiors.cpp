// Libraries and the stage.

#include <algorithm>
#include <cmath>

#include "content/pictures/places/landmarks/Drawing.h"

using namespace art;

namespace scenery {

namespace {

// Paints what stands indoors or on a stage: books and their furniture, a globe, and scenery with
// its ropes and lamp. Each painter builds its picture from back to front on the given Drawing,
// with the floor near y 0 and height as negative y. The book painters either roll sizes from dice
// seeded by the drawing or walk a fixed list, stacking by moving a running edge. Hanging pieces
// run their cloth or ropes far above their own height. The table at the end ties names to
// painters.
void bookcase(const Drawing& d) {
    d.put(rect(-34, -101, 68, 104), 0x6E4838, 5);
    Dice dice(d.seed);
    constexpr Color spines[] = {0xB8604A, 0x4F8886, 0xCCA45A, 0x7E6294, 0x76904E, 0x9A5468, 0x56709A};
    constexpr int shelves = 7;
    // Seven shelves share 97 units, about 13.86 each. The lowest starts at -2, and the back of the
    // highest ends at -97, below the top of the case at -101.
    constexpr double each = 97.0 / shelves;
    for (int shelf = 0; shelf < shelves; ++shelf) {
        const double bottom = -2 - each * shelf;
        d.fill(rect(-30, bottom - each + 2, 60, each - 2), 0x44302E);
        for (double x = -29.5; x < 28;) {
            // The width is cut off at 29.5 so the last book stays on the shelf: at x 27 a roll of
            // 4.4 becomes 2.5. Since the loop stops at 28, at least 1.5 is left for a book.
            // Heights up to 11.3 fit the 11.86 between shelves.
            const double w = std::min(dice.between(2, 4.4), 29.5 - x), h = dice.between(8, 11.3);
            // A miss leaves a gap where the dark back shows, but x moves on all the same.
            if (dice.chance(0.93)) {
                // Cutting off the fraction turns a roll into an index, so 6.9 picks the last of
                // the seven colours. The 7 has to follow the length of the list.
                const Color spine = spines[static_cast<std::size_t>(dice.between(0, 7))];
                d.fill(rect(x, bottom - h, w, h), spine);
                d.fill(rect(x, bottom - h * 0.8, w, 0.7), light(spine));
            }
            x += w + 0.25;
        }
        d.fill(rect(-30, bottom, 60, 1.3), 0xA0714F);
    }
    d.put(rect(-37, -103, 74, 4), 0x8A5C44, 1);
}

void bookTower(const Drawing& d) {
    const Color covers[] = {ember, teal, brass, dusk, moss, rose};
    double foot = 2;
    Dice dice(d.seed);
    // Stacks upwards from 2 until the foot has reached -92. With heights of 11 to 17 that takes
    // six to nine books, and the top stays at or below a height of 109.
    for (int i = 0; foot > -92; ++i) {
        const double h = dice.between(11, 17), w = dice.between(52, 78), x = dice.between(-8, 8) - w / 2;
        // Counting on from the seed keeps neighbours in different colours: seed 10 gives moss,
        // then rose, then ember.
        d.put(roundRect(x, foot - h, w, h, 3), covers[(d.seed + static_cast<std::uint32_t>(i)) % 6], 1.5);
        d.fill(rect(x + w - 9, foot - h + 2.4, 9, h - 4.8), parchment);
        foot -= h;
    }
}

void books(const Drawing& d) {
    // The foot is the lower edge of the next book. The four heights add up to 98, so the pile ends
    // at -96.
    double foot = 2;
    for (const auto& [x, w, h, cover] : {std::tuple{-54.0, 104.0, 27.0, Color(0x9A4A58)},
                                         {-42.0, 84.0, 24.0, Color(0x3F7A78)},
                                         {-50.0, 88.0, 26.0, Color(0xC0944A)},
                                         {-26.0, 62.0, 21.0, Color(0x6B5A92)}}) {
        d.put(roundRect(x, foot - h, w, h, 4), cover, 2);
        d.fill(rect(x + 8, foot - h + 4, w - 8, h - 8), parchment);
        // The spine comes after the pages because it covers their first 6 units, from x + 8 to x +
        // 14.
        d.fill(roundRect(x, foot - h, 14, h, 3), mix(cover, shade(cover), 0.4));
        d.fill(rect(x + 12, foot - h * 0.6, w - 13, 1.4).add(rect(x + 12, foot - h * 0.4, w - 13, 1.4)),
               mix(parchment, leather, 0.35));
        foot -= h;
    }
}

void globe(const Drawing& d) {
    d.put(path("M-24 2 L-10 -12 H10 L24 2 Z"), walnut, 1);
    d.post(0, -22, 6);
    d.put(ring({0, -60}, 40, 35), brass, 1);
    d.put(circle({0, -60}, 33), 0x5FA0B8);
    // The clip keeps land on the ball: the point (30, -46) is about 33.1 from the centre, just
    // beyond the radius of 33.
    d.c.inside(circle({0, -60}, 33), [&] {
        d.fill(blob({{-26, -78}, {-4, -84}, {2, -66}, {-12, -56}, {-28, -62}}), 0x8FB05A);
        d.fill(blob({{4, -56}, {22, -62}, {30, -46}, {14, -32}, {6, -40}}), 0x8FB05A);
    });
}

// Hangs from somewhere above the picture.
void curtain(const Drawing& d) {
    constexpr double top = -420;
    const Color cloth = 0xC0485E;
    // The lower edge of the cloth waves between 1.4 and 4.6. The outline and the gold hem both use
    // it, so they stay parallel.
    const auto edge = [](double x) { return 3 + 1.6 * std::sin(x * 0.5); };
    std::vector<Point> outline{{-30, top}, {30, top}};
    // Runs from right to left, carrying on from the upper right corner; the other way round the
    // outline would cross itself.
    for (double x = 30; x >= -30; x -= 2) outline.push_back({x, edge(x)});
    const Shape body = polygon(outline);
    d.put(body, cloth, 5);
    d.c.inside(body, [&] {
        // Folds reach down to 6, below the lowest point of the wave, and the clip cuts them along
        // the edge.
        for (double x = -33; x < 32; x += 12) {
            d.fill(polygon({{x + 6, top}, {x + 12, top}, {x + 11.5, 6}, {x + 5, 6}}), mix(cloth, shade(cloth), 0.75));
            d.fill(polygon({{x + 1.4, top}, {x + 3.4, top}, {x + 3, 6}, {x + 1.4, 6}}), mix(cloth, light(cloth), 0.5));
        }
        std::vector<Point> hem;
        for (double x = -31; x <= 31; x += 2) hem.push_back({x, edge(x) - 6});
        d.line(
            [&] {
                Shape line;
                // There is always a first point, as the loop above starts at -31. The hem runs one
                // unit past the cloth on both sides, so the clip ends it flush.
                line.moveTo(hem[0]);
                for (const Point& at : hem) line.lineTo(at);
                return line;
            }(),
            gold, 2.4);
    });
}

// Painted boards that lean on beams: the stage shows its back.
void stageTree(const Drawing& d) {
    d.put(limb({30, 0}, {4, -60}, 4, 4), wood, 1);
    d.put(rect(-4, -30, 8, 32), leather);
    // Each storey starts below the tip of the one before and is painted over it: the second spans
    // -46 to -83, the first reaches up to -66.
    for (int storey = 0; storey < 3; ++storey)
        d.put(pointed(0, -22 - 24.0 * storey, -66 - 17.0 * storey, 32 - 7.0 * storey),
              storey % 2 ? 0x4F8A5A : 0x5F9A64);
    d.line(pointed(0, -30, -62, 22), bone, 1);
}

void stageCastle(const Drawing& d) {
    for (const double x : {-56.0, 58.0}) d.put(limb({x, 2}, {x * 0.5, -56}, 4, 4), wood, 1);
    const Color wall = 0xE8CFA8;
    // The towers come before the front wall, which hides their lower parts. The middle one is last
    // and stands before the other two. Height is 4 - top, so they all end at y 4.
    for (const auto& [x, half, top, roof] : {std::tuple{-32.0, 13.0, -58.0, Color(0x5A7FB0)},
                                             {34.0, 12.0, -50.0, Color(0x5A7FB0)},
                                             {2.0, 17.0, -72.0, Color(0xC8506A)}}) {
        d.put(rect(x - half, top, 2 * half, 4 - top), wall, 3);
        d.put(pointed(x, top + 2, top - half * 1.9, half * 1.3), roof, 2);
        d.put(path("M0 0 L10 4 L0 8 Z").moved(x, top - half * 1.9 - 5), gold, 0.5);
        d.window(x - 3, top + 10, 6, 10);
    }
    d.put(rect(-48, -32, 98, 36).add(battlements(-48, 50, -31, 7)), mix(wall, shade(wall), 0.2), 2);
    d.fill(path("M-11 4 V-12 C-11 -26 15 -26 15 -12 V4 Z"), 0x6A4A5A);
    d.line(Shape().moveTo({-44, -8}).lineTo({-16, -8}).moveTo({20, -8}).lineTo({46, -8}), bone, 1);
}

// A seat for whoever sings at the end of the second act.
void stageMoon(const Drawing& d) {
    for (const double x : {-14.0, 24.0}) d.line(Shape().moveTo({x, -86}).lineTo({x, -420}), bone, 1);
    d.c.glow({0, -56}, 90, Color(0xFFE9A8).faded(0.5));
    d.put(
        path(
            "M18 -98 C-22 -100 -46 -76 -44 -48 C-42 -20 -16 -4 14 -12 C-8 -24 -18 -38 -16 -56 C-14 -76 0 -90 18 -98 Z"),
        0xFFE08A, 3);
    d.line(Shape().moveTo({-36, -52}).curveTo({-32, -57}, {-28, -57}, {-25, -52}), 0xB07A3A, 2);
    d.line(Shape().moveTo({-32, -34}).curveTo({-28, -28}, {-22, -28}, {-17, -32}), 0xB07A3A, 2);
    // The cord runs to the middle of the star, which is then painted over its end.
    for (const auto& [x, y, size] : {std::tuple{34.0, -72.0, 11.0}, {52.0, -42.0, 8.0}}) {
        d.line(Shape().moveTo({x, y}).lineTo({x, -420}), bone, 0.8);
        d.put(star({x, y}, 5, size, size * 0.48, 1), gold, 1);
    }
}

void stageCloud(const Drawing& d) {
    for (const double x : {-28.0, 28.0}) d.line(Shape().moveTo({x, -60}).lineTo({x, -240}), bone.faded(0.6), 1.2);
    // This goes to the canvas directly, so the colours are passed through d.air here.
    cloud(d.c, {0, -50}, 110, d.air(bone));
    d.c.stroke(ellipse({-12, -56}, 16, 9), d.air(0xC9D8E0), 2);
}

void spotlight(const Drawing& d) {
    // The beam is painted first, under the stand and the lamp housing, and fades out on the way
    // from the lamp to (110, 40).
    d.c.fill(path("M8 -84 L150 30 L60 40 Z"), {10, -84}, d.air.light.lamp.faded(0.55), {110, 40},
             d.air.light.lamp.faded(0));
    d.line(
        Shape().moveTo({-4, -78}).lineTo({-4, 0}).moveTo({-4, -20}).lineTo({-22, 2}).moveTo({-4, -20}).lineTo({14, 2}),
        walnut, 4);
    d.put(polygon({{-20, -94}, {8, -98}, {14, -72}, {-14, -70}}, 4), iron, 2);
    d.lamp({13, -85}, 7);
}

}  // namespace

// The keys are what a caller asks for; the functions themselves cannot be named outside this file.
const Kinds indoorThings = {
    {"bookTower", {bookTower, 78}},      {"globe", {globe, 80}},
    {"stageTree", {stageTree, 64}},      {"stageCloud", {stageCloud, 110}},
    {"stageCastle", {stageCastle, 124}}, {"stageMoon", {stageMoon, 100}},
    {"spotlight", {spotlight, 60}},      {"bookcase", {bookcase, 74}},
    {"curtain", {curtain, 60}},          {"books", {books, 104}},
};

}  // namespace scenery
