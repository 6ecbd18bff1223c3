// Where fights take place. Units stand on a band in the middle, so it stays calm: what a place is shows
// behind them and in the corners.
//
// The picture is larger than any screen and shown from its middle. Fighters' feet are 265 points above
// the lower edge of a screen 650 high, which is at 444 from the top of the picture.

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

#include "content/common/Columns.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/Scenery.h"

using namespace art;
using namespace scenery;

namespace {

constexpr int width = 1366, height = 768;
constexpr double horizon = 370;

struct Field {
    const Light& light;
    Color ground;
    std::uint32_t seed;

    bool isDark() const { return &light == &nightfall || &light == &storm; }
    // A tone as far away as the part says; 1 is the horizon.
    Color at(double distance, Color color) const {
        return mix(isDark() ? mix(color, night, 0.4) : color, light.haze, distance);
    }
};

void farHills(Canvas& c, const Field& f) {
    mountains(c, horizon - 40, 150, 300, f.at(0.72, 0x5A7FA0), f.seed);
    sheet(c, ridge(width, height, horizon - 62, 26, 330, f.seed + 1), f.at(0.58, 0x5F8F86), 10);
}

// ---- What stands behind the fighters

void town(Canvas& c, const Field& f) {
    farHills(c, f);
    sheet(c, skyline(-40, width + 60, horizon, 84, f.seed + 3), f.at(0.5, 0x9A6E74), 8);
    const Color roofs[] = {ember, 0x8E4A5A, teal, 0xA8683C};
    Dice dice(f.seed + 4);
    const bool isLit = &f.light == &evening || f.light.isNight;
    for (double x = -10, i = 0; x < width + 60; ++i) {
        const double w = dice.between(78, 118);
        // The middle stays open.
        if (x > 390 && x < 960) x = 960;
        house(c, {x + w / 2, horizon + 6}, w, dice.between(140, 196),
              {f.at(0.16, parchment), f.at(0.16, roofs[static_cast<int>(i) % 4]),
               isLit ? f.light.lamp : f.at(0.2, night), isLit},
              f.seed + static_cast<std::uint32_t>(i));
        x += w * 1.02;
    }
}

void hedge(Canvas& c, const Field& f) {
    farHills(c, f);
    Dice dice(f.seed + 9);
    for (double x = -30; x < width + 60; x += dice.between(44, 84))
        tree(c, {x, horizon - 8}, dice.between(88, 130), f.at(0.42, 0x5F8A4A), static_cast<std::uint32_t>(x + 99));
    // Clipped into battlements.
    Shape clipped = rect(-10, horizon - 34, width + 20, 90);
    for (double x = 12; x < width; x += 84) clipped.add(roundRect(x, horizon - 62, 48, 40, 12));
    prop(c, clipped, f.at(0.14, 0x55863C), 12);
}

void quarry(Canvas& c, const Field& f) {
    mountains(c, horizon - 40, 190, 330, f.at(0.58, 0x9C7A70), f.seed);
    for (int step = 0; step < 3; ++step) {
        const double top = horizon - 74 + 30 * step;
        const Shape terrace = polygon({{-20, height},
                                       {-20, top - 40},
                                       {260 - 50.0 * step, top - 34},
                                       {330 - 50.0 * step, top + 18},
                                       {width - 340 + 60.0 * step, top + 18},
                                       {width - 280 + 60.0 * step, top - 30},
                                       {width + 20, top - 44},
                                       {width + 20, height}},
                                      8);
        sheet(c, terrace, f.at(0.42 - 0.12 * step, 0xB07A50), 12);
    }
}

void harbour(Canvas& c, const Field& f) {
    sheet(c, ridge(width, height, horizon - 92, 16, 460, f.seed + 1), f.at(0.7, 0x5F8F9A), 8);
    c.fill(rect(0, horizon - 64, width, 90), {0, horizon - 64}, f.at(0.5, 0x4FA0B8), {0, horizon + 20},
           f.at(0.2, 0x2E7C98));
    Dice dice(f.seed);
    for (int i = 0; i < 40; ++i)
        c.fill(
            roundRect(dice.between(0, width), dice.between(horizon - 58, horizon - 6), dice.between(20, 80), 2.4, 1.2),
            bone.faded(0.35));
    for (const double x : {170.0, 470.0, 1010.0, 1230.0}) {
        const double scale = 0.8 + (x > 600 ? 0.35 : 0.2);
        const Shape hull = path("M-70 0 H70 L52 26 H-50 Z").scaled(scale, {0, 0}).moved(x, horizon - 34);
        const Shape sail = path("M-4 -8 V-112 C30 -96 44 -50 42 -10 Z M-10 -8 V-92 C-34 -70 -44 -40 -46 -10 Z")
                               .scaled(scale, {0, 0})
                               .moved(x, horizon - 34);
        prop(c, sail, f.at(0.2, x > 1100 ? ember : parchment));
        prop(c, hull, f.at(0.1, leather));
    }
    sheet(c, rect(-10, horizon - 8, width + 20, height), f.at(0.12, 0x9A6B44), 12);
}

void wall(Canvas& c, const Field& f) {
    farHills(c, f);
    const double top = horizon - 96;
    Shape ramparts = rect(-20, top, width + 40, height);
    for (double x = -10; x < width; x += 54) ramparts.add(rect(x, top - 22, 32, 30));
    for (const double x : {120.0, width - 120.0}) {
        ramparts.add(rect(x - 62, top - 76, 124, 400));
        for (int i = 0; i < 4; ++i) ramparts.add(rect(x - 70 + 38.0 * i, top - 98, 26, 40));
    }
    sheet(c, ramparts, f.at(0.3, 0x9A8C84), 14);
    Dice dice(f.seed);
    c.inside(ramparts, [&] {
        for (int i = 0; i < 90; ++i)
            c.fill(roundRect(dice.between(0, width), top + 10 + 18 * std::floor(dice.between(-5, 6)),
                             dice.between(24, 46), 12, 3),
                   ink.faded(0.07));
    });
    for (const double x : {120.0, width - 120.0}) {
        sheet(c, path("M-20 0 H20 V74 L0 58 L-20 74 Z").moved(x, top - 40), f.at(0.1, ember), 5);
        c.fill(star({x, top - 12}, 5, 11, 5), gold);
    }
}

void marsh(Canvas& c, const Field& f) {
    farHills(c, f);
    c.fill(rect(0, horizon - 40, width, 60), f.at(0.45, 0x5FA3A0));
    Dice dice(f.seed + 4);
    Shape back, front;
    for (double x = 0; x < width; x += dice.between(18, 44))
        back.add(reeds({x, horizon + 8}, 34, dice.between(50, 96), static_cast<std::uint32_t>(x + 5)));
    for (double x = 0; x < width; x += dice.between(30, 70)) {
        if (x < 330 || x > 1020)
            front.add(reeds({x, horizon + 16}, 46, dice.between(100, 160), static_cast<std::uint32_t>(x + 77)));
    }
    sheet(c, back, f.at(0.4, 0x7A9A5A), 6);
    sheet(c, front, f.at(0.14, 0x5C7A3C), 8);
}

void library(Canvas& c, const Field& f) {
    c.fill(rect(0, 0, width, horizon + 10), {0, 0}, f.at(0.15, 0x4A3240), {0, horizon}, f.at(0.3, 0x7A5648));
    Dice dice(f.seed);
    const Color spines[] = {0xA8503C, 0x4F7A78, 0xC49A4A, 0x6B4E7E, 0x5F7A3F, 0x8A4458, 0x40557E};
    for (double shelf = -20; shelf < 8; shelf += 1) {
        const double bottom = horizon - 10 - (shelf < 0 ? 0 : shelf * 86);
        if (shelf < 0 || bottom < -60) continue;
        for (double x = -10; x < width;) {
            const double w = dice.between(9, 24), h = dice.between(46, 70);
            if (dice.chance(0.93))
                c.fill(roundRect(x, bottom - h, w - 1.5, h, 2),
                       f.at(0.3, spines[static_cast<int>(dice.between(0, 6.99))]));
            x += w;
        }
        c.fill(rect(0, bottom, width, 11), f.at(0.12, 0x5A3A2E));
        c.fill(rect(0, bottom, width, 2), f.at(0.1, 0x9A6B4A));
    }
    for (double x = 0; x < width + 200; x += 273)
        sheet(c, rect(x - 14, -10, 28, horizon + 20), f.at(0.1, 0x4A2F27), 12);
    for (const double x : {136.0, 682.0, 1230.0}) {
        c.glow({x, 190}, 240, f.light.lamp.faded(0.55));
        c.fill(rect(x - 1.5, 0, 3, 160), ink);
        sheet(c, path("M-26 0 H26 L16 -24 H-16 Z").moved(x, 182), brass, 4);
        c.fill(ellipse({x, 184}, 20, 8), bone);
    }
}

void cavern(Canvas& c, const Field& f) {
    c.fill(rect(0, 0, width, horizon + 10), {0, 0}, 0x1E1828, {0, horizon}, f.light.haze);
    Dice dice(f.seed);
    for (int layer = 0; layer < 3; ++layer) {
        std::vector<Point> roof{{-40, -40}, {-40, 120}};
        bool isTip = false;
        for (double x = 0; x < width + 60; x += dice.between(34, 92)) {
            roof.push_back({x, isTip ? dice.between(70, 190) - 34 * layer : dice.between(10, 60)});
            isTip = !isTip;
        }
        roof.push_back({width + 60.0, -40});
        sheet(c, polygon(roof, 7), mix(f.light.haze, 0x2A2030, 0.3 + 0.3 * layer), 12);
        mountains(c, horizon - 30 + 22 * layer, 90, 210, mix(f.light.haze, 0x3A2C3C, 0.1 + 0.28 * layer),
                  f.seed + 11 + layer);
    }
    for (const auto& [x, color] :
         {std::pair{150.0, rankBlue}, {330.0, teal}, {1050.0, rankPurple}, {1240.0, rankBlue}}) {
        c.glow({x, horizon - 20}, 130, color.faded(0.5));
        for (const double lean : {-22.0, 0.0, 20.0})
            sheet(c,
                  polygon({{x - 10, horizon + 6},
                           {x - 8, horizon - 40},
                           {x, horizon - 70},
                           {x + 9, horizon - 42},
                           {x + 11, horizon + 6}},
                          1)
                      .turned(lean, {x, horizon + 6}),
                  mix(color, bone, 0.35), 4);
    }
}

void theatre(Canvas& c, const Field& f) {
    c.fill(rect(0, 0, width, horizon + 10), {0, 0}, 0x2A1B2E, {0, horizon}, 0x6E3040);
    c.glow({683, horizon - 90}, 520, f.light.lamp.faded(0.5));
    for (int fold = 0; fold < 22; ++fold) {
        const double x = fold * 66 - 40;
        sheet(c, roundRect(x, -20, 68, horizon + 6 + (fold % 2 ? 0 : 10), 30),
              fold % 2 ? Color(0x8E2F44) : Color(0xA53B50), 8);
    }
    c.glow({683, horizon - 60}, 480, f.light.lamp.faded(0.4));
    for (const double side : {0.0, 1.0}) {
        const Shape curtain = path("M-40 -20 H250 C240 120 200 210 90 262 C130 300 150 350 156 420 H-40 Z");
        sheet(c, side ? curtain.mirrored(width / 2.0) : curtain, 0xC8456B, 18);
        const Shape cord = path("M84 250 Q110 268 132 292 L118 306 Q96 278 74 262 Z");
        sheet(c, side ? cord.mirrored(width / 2.0) : cord, gold, 4);
    }
    Shape valance = rect(-10, -10, width + 20, 46);
    for (double x = 0; x < width + 90; x += 91) valance.add(circle({x, 36}, 46));
    sheet(c, valance, 0xB53A5A, 16);
    for (double x = 45.5; x < width; x += 91) c.fill(star({x, 26}, 5, 10, 4.5), gold);
}

void arena(Canvas& c, const Field& f) {
    farHills(c, f);
    Dice dice(f.seed);
    for (int row = 0; row < 4; ++row) {
        const double top = horizon - 150 + 34 * row;

        sheet(c,
              Shape()
                  .moveTo({-20, height})
                  .lineTo({-20, top - 30})
                  .curveTo({300, top + 26}, {width - 300.0, top + 26}, {width + 20.0, top - 30})
                  .lineTo({width + 20.0, height})
                  .close(),
              f.at(0.44 - 0.08 * row, row % 2 ? 0xBFA084 : 0xAD8C74), 9);
        for (double x = 10 + dice.between(0, 20); x < width; x += dice.between(17, 30)) {
            const double sag = 56 * (1 - std::pow(2 * x / width - 1, 2)) - 30, y = top + sag * 0.82 + 14;
            const Color coats[] = {0xB5563C, 0x4F7A88, 0xC9A04A, 0x7A5A8E, 0x5F8A4A};
            c.fill(circle({x, y - 13}, 5.4), f.at(0.4, 0xE0AE86));
            c.fill(roundRect(x - 8, y - 8, 16, 22, 6), f.at(0.42, coats[static_cast<int>(dice.between(0, 4.99))]));
        }
    }
    sheet(c, rect(-10, horizon - 18, width + 20, height), f.at(0.16, 0x8A5A44), 10);
    for (double x = 60; x < width; x += 156)
        sheet(c, path("M-18 0 H18 V46 L0 34 L-18 46 Z").moved(x, horizon - 20),
              f.at(0.1, static_cast<int>(x / 156) % 2 ? 0x3F6FA0 : 0xC8452E), 4);
}

void cinders(Canvas& c, const Field& f) {
    const Point top{683, 112};
    const Shape cone =
        path("M-330 400 C-190 250 -110 130 -66 0 Q0 26 66 0 C110 130 190 250 330 400 Z").moved(top.x, top.y);
    c.glow(top, 300, ember.faded(0.85));
    for (const auto& [x, y, size] : {std::tuple{-30.0, -30.0, 120.0}, {46.0, -60.0, 170.0}, {-16.0, -98.0, 210.0}})
        cloud(c, top + Point{x, y}, size, 0x6A4858);
    sheet(c, cone, f.at(0.3, 0x5E4050), 10);
    c.inside(cone, [&] {
        c.fill(path("M0 -20 C150 100 120 260 340 420 H120 C60 260 60 120 0 -20 Z").moved(top.x, top.y),
               ink.faded(0.18));
        const Shape lava =
            path(
                "M-66 0 Q0 26 66 0 C60 34 40 40 44 84 C48 110 34 118 30 92 C26 66 10 60 6 96 C0 170 22 190 8 226 C-6 "
                "240 -14 214 -10 180 C-8 130 -16 96 -26 66 C-32 52 -40 88 -48 78 C-56 60 -52 30 -66 0 Z")
                .moved(top.x, top.y);
        c.stroke(lava, ember, 8);
        c.fill(lava, 0xFFB84A);
    });
    mountains(c, horizon - 14, 84, 190, f.at(0.25, 0x5A3A44), f.seed + 2);
    Dice dice(f.seed);
    for (int i = 0; i < 60; ++i)
        c.fill(circle({dice.between(0, width), dice.between(30, horizon)}, dice.between(1, 3.2)),
               mix(ember, energyYellow, dice.between(0, 1)).faded(0.8));
}

// Lamps on a rope between two points.
void lampString(Canvas& c, Point from, Point to, double sag, int count, const Field& f) {
    const auto at = [&](double part) { return from + (to - from) * part + Point{0, 4 * sag * part * (1 - part)}; };
    Shape rope;
    rope.moveTo(from);
    for (int i = 1; i <= 24; ++i) rope.lineTo(at(i / 24.0));
    c.stroke(rope, ink.faded(0.7), 2);
    const Color colors[] = {ember, gold, teal, rose};
    for (int i = 1; i <= count; ++i) {
        const Point lamp = at(double(i) / (count + 1)) + Point{0, 13};
        c.glow(lamp, 40, f.light.lamp.faded(0.5));
        prop(c, ellipse(lamp, 10, 12), mix(colors[i % 4], bone, 0.2), 2);
        c.fill(rect(lamp.x - 5, lamp.y - 14, 10, 4), ink);
    }
}

void teahouse(Canvas& c, const Field& f) {
    farHills(c, f);
    Dice dice(f.seed);
    for (double x = -20; x < width + 40; x += dice.between(50, 110))
        tree(c, {x, horizon}, dice.between(80, 130), f.at(0.4, static_cast<int>(x) % 2 ? 0xC97A6A : 0xB9A04A),
             static_cast<std::uint32_t>(x + 40));
    for (const double x : {250.0, 1110.0}) {
        for (int storey = 0; storey < 2; ++storey) {
            const double w = 250 - 80 * storey, foot = horizon + 6 - 92 * storey;
            prop(c, rect(x - w * 0.38, foot - 74, w * 0.76, 76), f.at(0.12, parchment), 6);
            for (double window = -0.3; window < 0.31; window += 0.15) {
                c.glow({x + w * window, foot - 34}, 26, f.light.lamp.faded(0.4));
                c.fill(roundRect(x + w * window - 8, foot - 54, 16, 36, 3), f.light.lamp);
            }
            const Shape roof =
                path("M-100 4 C-70 -2 -52 -18 -38 -40 H38 C52 -18 70 -2 100 4 Q104 10 96 12 H-96 Q-104 10 -100 4 Z")
                    .scaled(w / 200, {0, 0})
                    .moved(x, foot - 72);
            prop(c, roof, f.at(0.08, storey ? teal : ember), 8);
        }
    }
    lampString(c, {330, horizon - 150}, {1030, horizon - 150}, 46, 9, f);
}

void clocktower(Canvas& c, const Field& f) {
    farHills(c, f);
    sheet(c, skyline(-40, width + 60, horizon, 96, f.seed + 3), f.at(0.45, 0x9A6E74), 8);
    const double x = 300;
    prop(c, rect(x - 84, 70, 168, horizon - 60), f.at(0.14, 0xB99A80), 16);
    for (const double side : {-84.0, 66.0}) prop(c, rect(x + side, 60, 18, horizon - 50), f.at(0.12, 0x9A7A66), 2);
    prop(c, polygon({{x - 108, 76}, {x, -70}, {x + 108, 76}}, 4), f.at(0.1, teal), 10);
    c.glow({x, 160}, 150, f.light.lamp.faded(0.5));
    prop(c, circle({x, 160}, 64), gold, 6);
    c.fill(circle({x, 160}, 53), bone);
    for (int hour = 0; hour < 12; ++hour)
        c.fill(rect(x - 2.5, 112, 5, hour % 3 ? 7 : 13).turned(30 * hour, {x, 160}), leather);
    c.stroke(Shape().moveTo({x, 160}).lineTo({x + 2, 122}).moveTo({x, 160}).lineTo({x + 26, 176}), ink, 6);
    c.fill(circle({x, 160}, 6), ember);
    prop(c, path("M-26 0 V-52 C-26 -84 26 -84 26 -52 V0 Z").moved(x, horizon + 6), f.at(0.1, walnut), 0);
    const Color roofs[] = {ember, 0x8E4A5A, 0xA8683C};
    for (int i = 0; i < 4; ++i)
        house(c, {960.0 + 108 * i, horizon + 6}, 100, 150 + 18.0 * (i % 2),
              {f.at(0.14, parchment), f.at(0.14, roofs[i % 3]), f.light.lamp, true}, f.seed + i);
}

void lastLamp(Canvas& c, const Field& f) {
    const Point lamp{960, 96};
    const double far = 1500;
    c.glow(lamp, 420, f.light.lamp.faded(0.6));
    for (const double turn : {-98.0, 82.0})
        c.fill(sector(lamp, far, turn - 7, turn + 7), lamp, f.light.lamp.faded(0.5),
               lamp + Point{turn > 0 ? 700.0 : -900.0, 60}, f.light.lamp.faded(0));
    sheet(c, ridge(width, height, horizon - 80, 24, 300, f.seed + 1), f.at(0.5, 0x4A5A88), 10);
    sheet(c, path("M600 420 C700 330 800 250 900 232 H1020 C1130 250 1230 330 1330 420 Z"), f.at(0.2, 0x4F5A80), 12);
    const Shape roofs = skyline(660, 890, 348, 64, f.seed).add(skyline(1030, 1250, 348, 64, f.seed + 2));
    sheet(c, roofs, f.at(0.12, 0x5A4668), 8);
    c.inside(roofs, [&] {
        Dice dice(f.seed);
        for (int i = 0; i < 40; ++i)
            c.fill(roundRect(dice.between(660, 1250), dice.between(312, 346), 5, 7, 1), f.light.lamp);
    });
    prop(c, polygon({{lamp.x - 34, 240}, {lamp.x - 22, 122}, {lamp.x + 22, 122}, {lamp.x + 34, 240}}, 1),
         f.at(0.05, 0xD8C8B8), 10);
    for (const double y : {150.0, 196.0})
        c.fill(polygon({{lamp.x - 24 - (y - 122) * 0.1, y},
                        {lamp.x + 24 + (y - 122) * 0.1, y},
                        {lamp.x + 26 + (y - 122) * 0.1, y + 20},
                        {lamp.x - 26 - (y - 122) * 0.1, y + 20}}),
               ember);
    c.fill(rect(lamp.x - 18, 78, 36, 42), bone);
    c.glow(lamp, 70, bone);
    prop(c, polygon({{lamp.x - 32, 80}, {lamp.x, 44}, {lamp.x + 32, 80}}, 3), ember, 4);
    c.fill(rect(lamp.x - 34, 116, 68, 8), walnut);
    // Fog lies between the town and whoever stands here.
    for (int i = 0; i < 3; ++i)
        c.fill(ridge(width, height, horizon - 34 + 14 * i, 9, 240, f.seed + 7 + i), f.light.haze.faded(0.4));
}

void snow(Canvas& c, const Field& f) {
    mountains(c, horizon - 50, 210, 330, f.at(0.5, 0x7A9AB8), f.seed, bone);
    sheet(c, ridge(width, height, horizon - 60, 30, 300, f.seed + 1), f.at(0.5, 0xDCEAF2), 10);
    Dice dice(f.seed + 4);
    for (double x = 0; x < width; x += dice.between(30, 74))
        prop(c, pine({x, horizon + 6}, dice.between(70, 150)), f.at(0.3, 0x3F7A7E), 4);
    for (int i = 0; i < 120; ++i)
        c.fill(circle({dice.between(0, width), dice.between(0, horizon)}, dice.between(1, 3)), bone.faded(0.7));
}

using Draw = void (*)(Canvas&, const Field&);
const std::map<std::string, Draw> backdrops = {
    {"town", town},         {"hedge", hedge},           {"quarry", quarry},     {"harbour", harbour},
    {"wall", wall},         {"marsh", marsh},           {"library", library},   {"cavern", cavern},
    {"theatre", theatre},   {"arena", arena},           {"cinders", cinders},   {"snow", snow},
    {"teahouse", teahouse}, {"clocktower", clocktower}, {"lastLamp", lastLamp},
};
const std::map<std::string, const Light*> lights = {{"morning", &morning}, {"noon", &noon},
                                                    {"evening", &evening}, {"night", &nightfall},
                                                    {"storm", &storm},     {"underground", &underground}};
const std::map<std::string, Floor> floors = {{"earth", Floor::Earth},     {"grass", Floor::Grass},
                                             {"sand", Floor::Sand},       {"snow", Floor::Snow},
                                             {"cobbles", Floor::Cobbles}, {"planks", Floor::Planks}};

template <class Map>
typename Map::mapped_type named(const Map& map, const Value& row, const char* column) {
    const auto found = map.find(row[column].text());
    if (found == map.end())
        throw std::runtime_error("battlefields.txt: unknown " + std::string(column) + " of " + row["name"].text());
    return found->second;
}

void drawField(Canvas& c, const Field& f, Draw backdrop, Floor kind) {
    sky(c, f.light, horizon, f.seed);
    if (f.light.isNight) stars(c, horizon * 0.7, 90, f.seed);
    if (backdrop != lastLamp && backdrop != cinders) sunOrMoon(c, {f.seed % 2 ? 330.0 : 1020.0, 118}, 40, f.light);
    Dice dice(f.seed + 30);
    for (int i = 0; i < 5; ++i)
        cloud(c, {dice.between(0, width), dice.between(60, 190)}, dice.between(110, 240),
              mix(f.light.sky[2], bone, 0.4).faded(f.light.isNight ? 0.25 : 0.75));
    backdrop(c, f);
    const Color near = f.at(0, f.ground), far = f.at(0.2, mix(f.ground, light(f.ground), 0.5));
    sheet(c, ridge(width, height, horizon + 4, 3, 300, f.seed + 20), far, 8);
    floor(c, kind, horizon + 9, near, far, f.seed);
    // The corners close the picture like the wings of a stage.
    for (const double side : {0.0, 1.0}) {
        if (kind == Floor::Planks) break;
        const Shape mound = Shape()
                                .moveTo({-20, height + 20.0})
                                .lineTo({-20, 590})
                                .curveTo({60, 570}, {150, 640}, {210, 700})
                                .curveTo({240, 730}, {280, 750}, {330, height + 20.0})
                                .close();
        const Shape tufts = grass({30, 596}, 60, 54, f.seed + 41)
                                .add(grass({112, 628}, 50, 42, f.seed + 42))
                                .add(grass({214, 708}, 54, 40, f.seed + 43));
        const Color tone = mix(shade(near), ink, 0.35);
        for (const Shape& part : {tufts, mound}) sheet(c, side ? part.mirrored(width / 2.0) : part, tone, 10);
    }
    c.grain(0.03, f.seed);
}

}  // namespace

void addBattlefields(Stock& stock, const std::string& sources) {
    for (const Value& row : readColumns(sources + "/places/battlefields.txt")) {
        const Field field{*named(lights, row, "light"), colorNamed(row["ground"].text()),
                          static_cast<std::uint32_t>(row["seed"].integer())};
        const auto draw = [field, backdrop = named(backdrops, row, "backdrop"),
                           kind = named(floors, row, "floor")](Canvas& c) { drawField(c, field, backdrop, kind); };
        stock.add("battle_bg/" + row["name"].text() + ".jpg", width, height, draw, 2);
    }
}
