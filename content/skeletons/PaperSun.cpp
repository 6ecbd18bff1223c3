/*
 * Lays three paper stars on each other, each smaller and lighter than the one below, with a glow
 * in the middle. The skeleton has this drawn once in greys and only moves it: Start throws it
 * open, Loop turns it, End swells it and fades it out.
 */
#include "content/skeletons/PaperSun.h"

#include "content/skeletons/Effect.h"

using namespace art;

Color toneOf(Color color, double tone) {
    return tone < 0.5 ? mix(ink, color, 2 * tone) : mix(color, bone, 2 * tone - 1);
}

void drawPaperSun(Canvas& canvas, Point middle, double radius, const std::function<Color(double tone)>& colorAt) {
    constexpr int tips = 16;
    constexpr double depth = 0.74;
    const auto sheet = [&](double size, double tone) {
        canvas.fill(star(middle, tips, radius * size, radius * size * depth), colorAt(tone));
    };
    sheet(1, 0.36);
    sheet(0.9, 0.5);
    sheet(0.66, 0.66);
    canvas.glow(middle, radius * 0.6, colorAt(1).faded(0.9));
}

Skeleton paperSun() {
    constexpr double radius = 160, atOnce = 0.14, atRest = 0.24, round = 16;
    Effect e("eff_paper_sun");
    const int sun = e.drawn({-radius, -radius, 2 * radius, 2 * radius}, [](Canvas& canvas) {
        drawPaperSun(canvas, {0, 0}, radius, [](double tone) {
            Color grey;
            grey.red = grey.green = grey.blue = tone;
            return grey;
        });
    });
    e.act("Start", atRest);
    e.size(sun, {{0, 0.1}, {atOnce, 1.12}, {atRest, 1}});
    e.move(sun, "turn", {{0, -24}, {atRest, 0}});
    e.act("Loop", round, true);
    // The round begins at the 0 where Start stops and ends at the same angle, so neither the
    // change of acts nor the loop shows a jump.
    e.move(sun, "turn", {{0, 0}, {round, 360}});
    // The blow has landed.
    e.act("End", 0.36);
    e.size(sun, {{0, 1}, {0.1, 1.12}, {0.36, 1.3}});
    e.move(sun, "a", {{0, 1}, {0.1, 1}, {0.36, 0}});
    Skeleton skeleton = e.finished();
    // Large and flat.
    skeleton.skins.front().drawings.front().fineness = 1.1;
    return skeleton;
}
