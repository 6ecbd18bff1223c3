// Ships, and what shows them the way.

#include "content/pictures/places/landmarks/Drawing.h"

using namespace art;

namespace scenery {

namespace {

// Paints harbour things, from a boat and a ship to a hill with a lighthouse on it, as layers of
// shapes on the Drawing it is handed. Up is negative y and things stand near y 0, so within a
// painter the order of calls decides what covers what. The table at the end gives the painters
// their names, and headland uses such names to set smaller landmarks into its own picture through
// landmark().
void boat(const Drawing& d) {
    d.line(Shape().moveTo({0, -16}).lineTo({0, -100}), walnut, 3);
    d.put(path("M4 -24 V-96 C34 -80 46 -48 44 -24 Z"), parchment);
    d.put(path("M-4 -28 V-84 C-28 -66 -38 -46 -40 -28 Z"), d.any(2) ? ember : teal);
    d.put(path("M-62 -20 H62 C56 -4 42 2 30 2 H-34 C-46 2 -58 -6 -62 -20 Z"), leather);
    d.fill(path("M-62 -20 H62 L60 -15 H-59 Z"), gold);
}

// Its bow towards the middle of the harbour.
void ship(const Drawing& d) {
    const Color planks = 0x2E7F8A;
    // Masts go first, so the hull painted later meets their feet at y -24.
    for (const auto& [x, top] : {std::pair{-18.0, -100.0}, {46.0, -92.0}}) {
        d.put(polygon({{x - 1.4, -24}, {x - 0.8, top}, {x + 0.8, top}, {x + 1.4, -24}}), wood, 0.5);
        for (const double side : {-26.0, 26.0})
            d.line(Shape().moveTo({x, top + 6}).lineTo({x + side, -26}), walnut, 0.5);
        for (const auto& [y, half] : {std::pair{top + 12, 17.0}, {top + 38, 23.0}}) {
            d.put(roundRect(x - half, y, 2 * half, 1.8, 0.9), wood, 0.3);
            // Steps a quarter of the half width, and each panel is 0.6 wider than the step so no
            // gap shows. With half 17 the panels start at x - 16 and end with the one at x +
            // 13.75, eight in all.
            for (double at = x - half + 1; at < x + half - 3; at += half / 4)
                d.put(roundRect(at, y + 1, half / 4 + 0.6, 6, 2.6), parchment, 0.3);
        }
    }
    d.put(path("M-74 -38 H-46 V-24 H90 V4 H-60 Z"), planks, 2);
    // The bands are not clipped: their left ends move in from -72 to -60 by hand to follow the
    // slanting bow, and must change with the hull above.
    d.fill(path("M-72 -33 L-46 -33 L-46 -18 H90 V-15 H-67 Z"), light(planks));
    d.fill(path("M-67.5 -16 H90 V-13 H-66.4 Z"), gold);
    d.fill(path("M-62.4 -4 H90 V4 H-60 Z"), shade(planks));
    d.put(roundRect(-77, -41, 34, 4, 2), wood, 0.5);
    for (const double x : {-66.0, -58.0, -50.0}) d.window(x, -33, 5, 8);
    for (double x = -44; x < 90; x += 16) d.window(x, -11, 6, 5);
}

void lighthouse(const Drawing& d) {
    d.c.glow({0, -90}, 70, d.air.light.lamp.faded(0.5));
    const Shape shaft = polygon({{-17, 2}, {-10, -78}, {10, -78}, {17, 2}}, 1);
    d.put(shaft, parchment);
    // The stripes are 40 wide, more than the shaft anywhere, and the clip trims them to its taper.
    d.c.inside(shaft, [&] {
        for (const double y : {-66.0, -40.0, -14.0}) d.fill(rect(-20, y, 40, 12), ember);
    });
    // It burns by day, too.
    d.c.fill(rect(-8, -95, 16, 14), mix(d.air.light.lamp, gold, 0.3));
    d.c.glow({0, -88}, 24, bone);
    d.lamp({0, -88}, 4);
    for (const double x : {-8.0, -2.7, 2.7, 8.0}) d.fill(rect(x - 0.7, -95, 1.4, 14), walnut);
    d.put(rect(-14, -82, 28, 4), walnut, 1);
    d.put(path("M-12 -94 C-10 -101 -5 -106 0 -110 C5 -106 10 -101 12 -94 Z"), ember, 1);
}

// A lighthouse on its hill, with the houses that climb it.
void headland(const Drawing& d) {
    d.put(path("M-92 4 C-62 0 -40 -26 -14 -33 C4 -37 18 -34 34 -24 C56 -10 74 0 94 4 Z"), 0x9ABB74, 3);
    d.c.at({2, -31}, 0.7, [&] { landmark(d.c, "lighthouse", {0, 0}, 100, d.air, d.seed); });
    Dice dice(d.seed);
    // Rows run from the top of the hill down, with growing sizes, so nearer houses cover the feet
    // of those behind. The lowest x is -70, so x + 200 is positive before it becomes part of the
    // seed.
    for (const auto& [y, from, to, size] :
         {std::tuple{-24.0, -24.0, 36.0, 17.0}, {-12.0, -46.0, 56.0, 20.0}, {2.0, -70.0, 76.0, 22.0}})
        for (double x = from + dice.between(0, 8); x < to; x += size * dice.between(0.72, 1.15))
            landmark(d.c, dice.chance(0.8) ? "house" : "tree", {x, y}, size * dice.between(0.85, 1.15), d.air,
                     d.seed + static_cast<std::uint32_t>(x + 200));
}

void coil(const Drawing& d) {
    const Color rope = 0xC8A878;
    for (int turn = 0; turn < 4; ++turn) {
        // Centres swing between -2 and 2 and rise by 18: turn 2 lies at (-2, -52) with radius 62.
        const Point at{turn % 2 ? 2.0 : -2.0, -16 - 18.0 * turn};
        d.put(ellipse(at, 70 - 4.0 * turn, 22), turn % 2 ? rope : mix(rope, shade(rope), 0.3), 2);
    }
    d.fill(ellipse({-2, -76}, 36, 10), shade(shade(rope)));
}

void anchor(const Drawing& d) {
    d.line(ring({0, -90}, 9, 5), iron, 1);
    d.put(ring({0, -90}, 10, 5), iron, 1);
    d.put(rect(-4.5, -82, 9, 76), iron, 2);
    d.put(roundRect(-26, -74, 52, 8, 4), wood, 2);
    d.put(path("M-48 -36 L-34 -44 L-34 -34 C-28 -16 -14 -10 0 -9 C14 -10 28 -16 34 -34 V-44 L48 -36 L40 -26 C34 -6 16 "
               "4 0 4 C-16 4 -34 -6 -40 -26 Z"),
          iron, 3);
    d.put(strand({{4, -90}, {30, -76}, {20, -40}, {46, -8}, {70, 0}}, 5, 5), 0xC8A878, 1);
}

}  // namespace

// The painters are local to this file, so other code reaches them by these keys. The headland asks
// for "lighthouse" by name.
const Kinds harbourThings = {
    {"boat", {boat, 124}}, {"lighthouse", {lighthouse, 34}}, {"ship", {ship, 160}}, {"headland", {headland, 180}},
    {"coil", {coil, 140}}, {"anchor", {anchor, 104}},
};

}  // namespace scenery
