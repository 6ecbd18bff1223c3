// What an old tree does to those who came with axes.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

// Roots run along under the floor, as waves do.
void TreantRoots(Effect& e, Color color) {
    constexpr double end = 1.9;
    e.act("Start", end);
    const Shape root = path(
        "M0 0 Q34 -10 44 -70 Q56 -158 120 -146 Q178 -130 160 -74 Q150 -40 124 -56 Q136 -92 112 -98 Q88 -96 92 -50 Q98 "
        "-8 200 0 Z");
    const Shape bark =
        path("M66 -96 Q82 -134 120 -126 Q142 -118 144 -96 Q122 -116 102 -108 Q84 -98 78 -60 Q66 -70 66 -96 Z");
    // The 200 matches the outline, which begins at 0 0 and ends at 200 0. Copies set that far
    // apart meet on the floor line, so a wider root needs a larger number here.
    stage::rows(e, {root, bark, 200}, color, light(color), end);
}

// His crown is shaken out over everybody.
void TreantCrown(Effect& e, Color color) {
    constexpr double end = 1.9;
    e.act("Start", end);
    // These three times have partners below: the branches fall in three groups that are timed to
    // go with them.
    const int crown = stage::tipOut(e, {0, -400}, 420, {0.14, 0.5, 0.9}, end);
    e.drawn(
        {-360, -60, 720, 240},
        [color](Canvas& c) {
            Cutout leaves;
            constexpr struct {
                double x, y, radius;
            } balls[] = {{-262, 30, 84}, {262, 30, 84}, {-150, 10, 96}, {150, 10, 96}, {0, -4, 0},
                         {-206, 96, 68}, {206, 96, 68}, {-80, 100, 78}, {80, 100, 78}, {0, 54, 100}};
            for (int i = 0; const auto& [x, y, radius] : balls)
                leaves.add(circle({x, y}, radius), i++ % 3 ? color : mix(color, light(color), 0.4));
            leaves.draw(c);
            // (i * 3) % 4 runs through 0, 3, 2, 1, which puts neighbouring flecks at heights 10,
            // 112, 78 and 44 instead of in a row.
            for (int i = 0; i < 16; ++i)
                c.fill(ellipse({-290 + 38.0 * i, 40 + 34.0 * ((i * 3) % 4) - 30}, 12, 6), light(light(color)));
        },
        {}, 0, crown);
    const Shape branch = path(
        "M-74 6 Q-20 -14 10 -10 L34 -44 L44 -38 L30 -8 Q60 -6 82 -16 L84 -2 Q40 14 4 10 L-20 34 L-30 28 L-16 8 Q-50 12 "
        "-74 18 Z");
    for (int i = 0; i < 9; ++i) {
        // 4 and 9 share no factor, so the nine branches take nine different places, but out of
        // order: -320, 0, 320, -80 and so on.
        const double x = -320 + 80.0 * ((i * 4) % 9);
        // i / 3 is whole-number division and gives the group, i % 3 the place within it. Branches
        // 0 to 2 start at 0.14, 0.18 and 0.22, the next three from 0.5, the last three from 0.86.
        stage::spill(e, branch, i % 2 ? wood : leather, {x * 0.7, -250}, {x, 6.0 * (i % 3)},
                     0.14 + 0.36 * (i / 3) + 0.04 * (i % 3), end);
    }
    // At 1.15 the nest comes after the last branch, which starts at 0.94. Its joint is kept
    // because the eggs hang on it and have no keys of their own.
    const int nest = stage::spill(e, path("M-50 -18 Q0 0 50 -18 Q48 20 0 22 Q-48 20 -50 -18 Z"), 0xA9793F, {0, -250},
                                  {30, -4}, 1.15, end);
    e.paper(ellipse({-16, -20}, 13, 16).add(ellipse({14, -20}, 13, 16)), 0xBFE6F2, {}, 0, nest);
}

// All the axes that ever hit him come back, and stick in the scenery. They fly while everything else is dark, so they
// are among the fighters, further back than any of them.
void TreantAxes(Effect& e, Color color) {
    constexpr double end = 1.9;
    e.act("Start", end);
    for (int i = 0; i < 12; ++i) {
        // 5 and 12 share no factor, so twelve axes get twelve different columns from 120 to 956,
        // while the rows go round 30, -198, -122, -46. They strike one after another, from 0.1 to
        // 0.485.
        const double x = 120 + 76.0 * ((i * 5) % 12), y = 30 - 76.0 * ((i * 7) % 4), hits = 0.1 + 0.035 * i;
        const int axe =
            e.drawn({-60, -26, 170, 180},
                    [color](Canvas& c) {
                        Cutout()
                            .add(limb({0, 0}, {88, 134}, 17, 15), wood)
                            .add(path("M-18 26 Q-60 -6 -48 -20 Q-8 -30 34 -20 Q30 6 24 12 Q2 10 -18 26 Z"), color)
                            .draw(c);
                    },
                    {x, y});
        e.move(axe, "x", {{hits - 0.1, -500}, {hits, 0}});
        // Nearly a full turn and more in flight, then a quiver that dies away: 15, -12, 9, -6, 0.
        // The last strike has come to rest at 0.785, long before the shared key at 1.45 where the
        // axes work loose.
        e.move(axe, "turn",
               {{hits - 0.1, 400},
                {hits, 0},
                {hits + 0.05, 15},
                {hits + 0.1, -12},
                {hits + 0.16, 9},
                {hits + 0.22, -6},
                {hits + 0.3, 0},
                {1.45, 0},
                {1.6, 60}});
        // In these keys y counts upwards, though in the shapes it counts downwards, so -700 lets
        // the axe drop. Each lets go 0.01 after the one before it.
        e.move(axe, "y", {{1.45 + 0.01 * i, 0}, {end, -700}});
        stage::show(e, axe, hits - 0.1, end);
    }
}

}  // namespace ultimates
