// The boards of the first story: a shared background, the figures of each board, and what rushes past them.

#include <cstdio>
#include <sstream>
#include <stdexcept>

#include "content/common/Columns.h"
#include "content/pictures/places/Scenery.h"
#include "content/skeletons/Portraits.h"

using namespace art;
using namespace scenery;

namespace {

constexpr int width = 1136, height = 650;

// What the boards show at twice its size.
constexpr int effectWidth = 568, effectHeight = 325;

// "Coco=Move@56,90*2.7<"
void drawActor(Canvas& c, const std::vector<Skeleton>& figures, const std::string& text) {
    char name[32], act[16];
    double x = 0, y = 0, size = 1;
    if (std::sscanf(text.c_str(), "%31[^=]=%15[^@]@%lf,%lf*%lf", name, act, &x, &y, &size) != 5) {
        throw std::runtime_error("story.txt: nickname=movement@x,y*size expected instead of " + text);
    }
    const Skeleton& figure = find(figures, name);
    const Act* movement = figure.act(act);
    if (!movement) throw std::runtime_error("story.txt: " + std::string(name) + " has no movement " + act);
    // At the height of the movement.
    const double moment = movement->strikes.empty() ? 0.3 * movement->movement.seconds : movement->strikes[0].time;
    const Point at{x * width / 100, y * height / 100};
    const auto draw = [&] { c.at(at, size, [&] { figure.draw(c, movement, moment); }); };
    if (text.ends_with('<')) {
        c.mirrored(at.x, draw);
    } else {
        draw();
    }
}

void foggyStreet(Canvas& c) {
    sky(c, nightfall, 400, 12);
    stars(c, 240, 70, 3);
    sunOrMoon(c, {860, 110}, 44, nightfall);
    sheet(c, skyline(-40, width + 40, 430, 120, 4), 0x48507E, 8);
    const Color roofs[] = {0x7A4458, 0x34566E, 0x6A4A44};
    for (int i = 0; i < 8; ++i) {
        const double x = i < 4 ? 30.0 + 92 * i : 830.0 + 92 * (i - 4);
        house(c, {x, 478}, 88, 150 + 16.0 * (i % 3), {0x6A6888, roofs[i % 3], nightfall.lamp, i % 3 != 1}, 40 + i);
    }
    for (int i = 0; i < 3; ++i) c.fill(ridge(width, height, 430 + 26 * i, 14, 260, 20 + i), Color(0x8088B4).faded(0.3));
    floor(c, Floor::Cobbles, 478, 0x6A6C92, 0x7A80A8, 4);
    c.grain(0.03);
}

// Streaks that scroll past; none crosses the edge, so that copies can stand side by side.
void rushingStreaks(Canvas& c) {
    Dice dice(3);
    for (int i = 0; i < 34; ++i) {
        const double w = dice.between(60, 240), x = dice.between(4, effectWidth - w - 4),
                     y = dice.between(0, effectHeight), h = dice.between(1, 5);
        c.fill(roundRect(x, y, w / 2, h, h / 2), {x, 0}, bone.faded(0), {x + w / 2, 0}, bone.faded(0.4));
        c.fill(rect(x + w / 2, y, w / 2, h), {x + w / 2, 0}, bone.faded(0.4), {x + w, 0}, bone.faded(0));
    }
}

// Wedges that point at the middle, another set in each frame.
void focusLines(Canvas& c, int frame, Color color) {
    Dice dice(11 * frame);
    const Point middle{effectWidth / 2.0, effectHeight / 2.0};
    for (double angle = 0; angle < 360; angle += dice.between(5, 13)) {
        const double inner = dice.between(130, 200);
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
        const double age = (frame + 2.0 * i) / 6 - static_cast<int>((frame + 2.0 * i) / 6), reach = 20 + 74 * age;
        c.glow(places[i], reach * 1.3, colors[i].faded(0.6 * (1 - age)));
        for (int ray = 0; ray < 12; ++ray) {
            c.fill(limb(places[i] + Point{0, -reach * 0.5}, places[i] + Point{0, -reach}, 2, 5 * (1.1 - age))
                       .turned(30 * ray, places[i]),
                   colors[i]);
        }
    }
}

}  // namespace

void addStory(Stock& stock, const std::vector<Skeleton>& figures, const std::string& folder) {
    stock.add("guide_story/bg.png", width, height, foggyStreet, 2);
    for (const Value& row : readColumns(folder + "/story.txt")) {
        const std::string board = row["board"].text(), actors = row["figures"].text();
        stock.add(
            "guide_story/" + board + "/" + board + "_body.png", width, height,
            [&figures, actors](Canvas& c) {
                std::istringstream words(actors);
                for (std::string word; words >> word;) drawActor(c, figures, word);
            },
            2);
    }
    stock.add("guide_story/1_1/1_1_eff.png", effectWidth, effectHeight, rushingStreaks);
    for (int frame = 1; frame <= 5; ++frame) {
        const std::string end = std::to_string(frame) + ".png";
        stock.add("guide_story/1_2/1_2_eff" + end, effectWidth, effectHeight,
                  [frame](Canvas& c) { focusLines(c, frame, bone); });
        stock.add("guide_story/2_2/2_2_eff" + end, effectWidth, effectHeight,
                  [frame](Canvas& c) { focusLines(c, frame + 9, gold); });
        stock.add("guide_story/2_4/2_4_eff" + end, effectWidth, effectHeight,
                  [frame](Canvas& c) { firework(c, frame); });
        stock.add("guide_story/3_3/3_3_eff" + end, effectWidth, effectHeight,
                  [frame](Canvas& c) { focusLines(c, frame + 20, ember); });
    }
    for (const auto& [number, color] : {std::pair{1, teal}, {2, ember}, {3, gold}}) {
        stock.add(
            "guide_story/2_2/2_2_eff0" + std::to_string(number) + ".png", 720, 720,
            [color = color](Canvas& c) {
                c.rays({360, 360}, 360, 12, color);
                c.glow({360, 360}, 230, light(color));
            },
            2);
    }
}
