// The boards of the first story: a shared background, the figures of each board, and what rushes past them.

#include <cstdio>
#include <stdexcept>

#include "content/common/Columns.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/Floors.h"
#include "content/pictures/places/Landmarks.h"
#include "content/skeletons/Portraits.h"

using namespace art;
using namespace scenery;

namespace {

// The canvas size of a board. Positions of actors in story.txt are percentages of it.
constexpr int width = 1136, height = 650;

// What the boards show at twice its size.
constexpr int effectWidth = 568, effectHeight = 325;

// "Coco=Move@56,90*2.7<"
void drawActor(Canvas& c, const std::vector<Skeleton>& figures, const std::string& text) {
    // The sizes are the field widths in the format below plus one for the closing zero, so change
    // both together.
    char name[32], act[16];
    double x = 0, y = 0, size = 1;
    // The example above gives "Coco", "Move", 56, 90 and 2.7. The optional '<' at the end is not
    // part of the format and is looked for further down.
    if (std::sscanf(text.c_str(), "%31[^=]=%15[^@]@%lf,%lf*%lf", name, act, &x, &y, &size) != 5) {
        throw std::runtime_error("story.txt: nickname=movement@x,y*size expected instead of " + text);
    }
    const Skeleton& figure = find(figures, name);
    const Act* movement = figure.act(act);
    if (!movement) throw std::runtime_error("story.txt: " + std::string(name) + " has no movement " + act);
    // At the height of the movement.
    const double moment = movement->strikes.empty() ? 0.3 * movement->movement.seconds : movement->strikes[0].time;
    // Percentages become canvas units: 56,90 becomes 636.16,585.
    const Point at{x * width / 100, y * height / 100};
    const auto draw = [&] { c.at(at, size, [&] { figure.draw(c, movement, moment); }); };
    // The mirror axis runs through the actor's own x, so that the figure turns round where it
    // stands.
    if (text.ends_with('<')) {
        c.mirrored(at.x, draw);
    } else {
        draw();
    }
}

// "bbg_lamp_gate@500,100*1.8": a battlefield from this corner on, so many times as large.
void drawBoardPlace(Canvas& c, const std::string& sources, const std::string& text) {
    char name[48];
    double x = 0, y = 0, size = 1;
    // All four fields have to be there; place and size have no defaults once a battlefield is
    // named.
    if (std::sscanf(text.c_str(), "%47[^@]@%lf,%lf*%lf", name, &x, &y, &size) != 4)
        throw std::runtime_error("story.txt: battlefield@x,y*size expected instead of " + text);
    // The shift is scaled as well, so that the named point lands on the top left corner: with
    // 500,100*1.8 the shift is -900,-180, and 500 * 1.8 - 900 is 0.
    c.at({-x * size, -y * size}, size, [&] { drawBattlefield(c, sources, name); });
}

// Painted from back to front: sky, skyline, far houses, fog, floor, near houses, lamps and fog
// again. What comes later covers what came before, so the order of the calls decides the depth.
void foggyStreet(Canvas& c) {
    constexpr double horizon = 452;
    sky(c, nightfall, 400, 12);
    stars(c, {0, 0, width, 240}, 70, 3);
    sunOrMoon(c, {560, 120}, 46, nightfall);
    const Air far{nightfall, 0.45}, near{nightfall, 0.12};
    sheet(c, skyline(-40, width + 40, horizon, 170, 4), 0x48507E, 8);
    // Within the loop `height` is that of a house and hides the height of the canvas. The x
    // doubles as the seed, which gives each house its own.
    for (const auto& [x, height] : {std::pair{330.0, 190.0}, {450.0, 160.0}, {700.0, 170.0}, {820.0, 200.0}})
        landmark(c, "house", {x, horizon}, height, far, static_cast<std::uint32_t>(x));
    // Fog is densest 20 above `top` and gone 130 below it. With `top` at 392 it fades between 372
    // and 522.
    const auto fog = [&](double top, std::uint32_t seed) {
        c.fill(ridge(width, height, top, 16, 260, seed), {0, top - 20}, Color(0x9AA2CC, 0.55), {0, top + 130},
               Color(0x9AA2CC, 0));
    };
    fog(horizon - 60, 20);
    // The lines of the floor meet at 568,382, which is 70 above the horizon, and the floor's first
    // measure reaches from there to the lower edge, 268.
    constexpr Point vanishing{width / 2.0, horizon - 70};
    layFloor(c, "cobbles",
             {{vanishing, height - vanishing.y}, horizon, 0, width / 2.0, 0x5E608A, 0x7A80A8, nightfall, 4});
    // The street runs between them.
    for (const auto& [x, height] : {std::pair{60.0, 380.0}, {250.0, 320.0}, {905.0, 320.0}, {1090.0, 390.0}})
        landmark(c, "house", {x, horizon + 26}, height, near, static_cast<std::uint32_t>(x + 3));
    for (const double x : {386.0, 770.0}) landmark(c, "lampPost", {x, horizon + 34}, 230, near);
    // These two banks are drawn after the near houses and the lamps and so lie in front of them.
    fog(horizon + 10, 21);
    fog(horizon + 70, 24);
    c.grain(0.03);
}

// Streaks that scroll past; none crosses the edge, so that copies can stand side by side.
void rushingStreaks(Canvas& c) {
    Dice dice(3);
    for (int i = 0; i < 34; ++i) {
        // x depends on w, so w has to be drawn first. A streak 240 wide starts at 324 at most and
        // ends at 564, four short of the edge.
        const double w = dice.between(60, 240), x = dice.between(4, effectWidth - w - 4),
                     y = dice.between(0, effectHeight), h = dice.between(1, 5);
        // Two halves that meet at an opacity of 0.4 and fade to nothing at the outer ends.
        c.fill(roundRect(x, y, w / 2, h, h / 2), {x, 0}, bone.faded(0), {x + w / 2, 0}, bone.faded(0.4));
        c.fill(rect(x + w / 2, y, w / 2, h), {x + w / 2, 0}, bone.faded(0.4), {x + w, 0}, bone.faded(0));
    }
}

// Wedges that point at the middle, another set in each frame.
void focusLines(Canvas& c, int frame, Color color) {
    Dice dice(11 * frame);
    const Point middle{effectWidth / 2.0, effectHeight / 2.0};
    // Steps of 5 to 13 degrees give between 28 and 72 wedges.
    for (double angle = 0; angle < 360; angle += dice.between(5, 13)) {
        const double inner = dice.between(130, 200);
        // Each wedge is built above the middle with its tip downwards and then turned about the
        // middle. Its base is 420 away, while a corner of the canvas is only about 327 away, so
        // the base stays out of sight at every angle.
        c.fill(polygon({{middle.x - 3, middle.y - 420}, {middle.x + 3, middle.y - 420}, {middle.x, middle.y - inner}})
                   .turned(angle, middle),
               color.faded(0.75));
    }
}

// Grows from frame to frame and falls apart.
void firework(Canvas& c, int frame) {
    const Color colors[] = {gold, rose, 0x58B7E8};
    const Point places[] = {{160, 90}, {410, 70}, {290, 150}};
    for (int i = 0; i < 3; ++i) {
        // The age is the fraction of a cycle of six frames, and each burst is a third of a cycle
        // ahead of the one before. In frame 5 the second burst has 7 / 6, so its age is 0.17 and
        // its reach about 32.
        const double age = (frame + 2.0 * i) / 6 - static_cast<int>((frame + 2.0 * i) / 6), reach = 20 + 74 * age;
        c.glow(places[i], reach * 1.3, colors[i].faded(0.6 * (1 - age)));
        for (int ray = 0; ray < 12; ++ray) {
            // Rays get thinner with age, but as the age stays below 1, the 1.1 keeps their width
            // above zero.
            c.fill(limb(places[i] + Point{0, -reach * 0.5}, places[i] + Point{0, -reach}, 2, 5 * (1.1 - age))
                       .turned(30 * ray, places[i]),
                   colors[i]);
        }
    }
}

}  // namespace

// The drawings keep a reference to `figures`, so the vector has to live as long as the stock may
// still draw. Texts and numbers are copied into them.
void addStory(Stock& stock, const std::vector<Skeleton>& figures, const std::string& folder) {
    stock.add("guide_story/bg.png", width, height, foggyStreet);
    for (const Value& row : readColumns(folder + "/story.txt")) {
        const std::string board = row["board"].text(), place = row["place"].text(), actors = row["figures"].text();
        // A board without a place gets no background of its own, only its figures.
        if (!place.empty())
            stock.add("guide_story/" + board + "/" + board + "_bg.jpg", width, height,
                      [sources = folder + "/../pictures", place](Canvas& c) { drawBoardPlace(c, sources, place); });
        // Actors are drawn in the order of the row, so a later one stands in front of an earlier
        // one.
        stock.add("guide_story/" + board + "/" + board + "_body.png", width, height, [&figures, actors](Canvas& c) {
            for (const std::string& actor : wordsOf(actors)) drawActor(c, figures, actor);
        });
    }
    stock.add("guide_story/1_1/1_1_eff.png", effectWidth, effectHeight, rushingStreaks);
    for (int frame = 1; frame <= 5; ++frame) {
        const std::string end = std::to_string(frame) + ".png";
        stock.add("guide_story/1_2/1_2_eff" + end, effectWidth, effectHeight,
                  [frame](Canvas& c) { focusLines(c, frame, bone); });
        // The offset keeps the seeds apart: 1_2 uses 11 to 55, this one 110 to 154 and 3_3 231 to
        // 275.
        stock.add("guide_story/2_2/2_2_eff" + end, effectWidth, effectHeight,
                  [frame](Canvas& c) { focusLines(c, frame + 9, gold); });
        stock.add("guide_story/2_4/2_4_eff" + end, effectWidth, effectHeight,
                  [frame](Canvas& c) { firework(c, frame); });
        stock.add("guide_story/3_3/3_3_eff" + end, effectWidth, effectHeight,
                  [frame](Canvas& c) { focusLines(c, frame + 20, ember); });
    }
    for (const auto& [number, color] : {std::pair{1, teal}, {2, ember}, {3, gold}}) {
        // The 0 before the number keeps these names apart from the frames of the same board, such
        // as 2_2_eff1.png. A radius of 356 around 360 leaves a rim of four.
        stock.add("guide_story/2_2/2_2_eff0" + std::to_string(number) + ".png", 720, 720, [color = color](Canvas& c) {
            c.glow({360, 360}, 356, color.faded(0.8));
            c.rays({360, 360}, 350, 12, light(color));
            c.glow({360, 360}, 230, light(color));
        });
    }
}
