// Glows, rays and veils that lie behind or over other pictures, and what turns while the player waits.

#include "content/pictures/Pictures.h"

using namespace art;

namespace {

// The names become parts of file names in addLights, so a changed name renames five pictures.
// White has no entry and so gets none of these lights.
const std::pair<const char*, Color> rankColors[] = {
    {"green", rankGreen}, {"blue", rankBlue}, {"purple", rankPurple}, {"orange", rankGold}};

// Two rounds of rays share the middle and the count; the lighter ones are shorter and come second,
// so they lie over the core of the longer ones. At size 360 the radii are 180 and 151.2, and the
// glow on top reaches 108. The lambda copies its values, as the parameters are gone once this
// function returns.
void addRays(Stock& stock, const std::string& name, int size, Color color, int count = 12) {
    stock.add(name, size, size, [=](Canvas& c) {
        const Point middle{size / 2.0, size / 2.0};
        c.rays(middle, size / 2.0, count, color);
        c.rays(middle, size * 0.42, count, light(color));
        c.glow(middle, size * 0.3, light(color));
    });
}

void addGlow(Stock& stock, const std::string& name, int size, Color color) {
    stock.add(name, size, size, [=](Canvas& c) { c.glow({size / 2.0, size / 2.0}, size / 2.0, color); });
}

// What lies behind a great moment: dark at the edges, bright where it happens. Shown as large as the screen.
struct Ground {
    const char* name;
    Color edge, middle, heart;
    // Where the light sits, as a share of the height from the top. The 0.36 of "chest" puts it at
    // 57.6 in a picture 160 high.
    double height = 0.5;
};
const Ground grounds[] = {
    {"hero", 0x5A1F4A, 0xE8603A, 0xFFC84A},  {"chest", 0x3E1846, 0xB8446A, 0xFFB24A, 0.36},
    {"rank", 0x2E1E5C, 0x7438B8, 0xE8A8FF},  {"star", 0x182458, 0x2260B8, 0x9ADCFF},
    {"level", 0x0E344C, 0x1E8C88, 0xB8F8D0}, {"arena", 0x5A1F3A, 0xD84A34, 0xFFC04A},
};

void drawGround(Canvas& c, const Ground& ground) {
    const double width = c.width(), height = c.height();
    const Point light{width / 2, height * ground.height};
    // The order matters: edge colour first, the wide glow over it, the small one over both. Both
    // radii follow the width, 216 and 129.6 at 240, so the height of the light moves it without
    // resizing it.
    c.fill(rect(0, 0, width, height), ground.edge);
    c.glow(light, width * 0.9, ground.middle);
    c.glow(light, width * 0.54, ground.heart);
}

// A lit border that fades inwards.
void lightEdge(Canvas& c, double width, double height, double radius, Color color, double depth) {
    const Shape outline = roundRect(0, 0, width, height, radius);
    c.inside(outline, [&] {
        // A stroke lies on both sides of the outline and the clip drops the outer half, hence
        // twice the reach. Depth 10 gives seven strokes, reaching 10, 8.5 and so on down to 1: the
        // very edge gets all seven layers, a point 9 inside just the first. A greater depth
        // therefore also makes the edge stronger; 26 gives eighteen strokes.
        for (double reach = depth; reach > 0; reach -= 1.5) c.stroke(outline, color.faded(0.12), 2 * reach);
    });
}

// A pinwheel of paper. A quarter turn brings it back to where it began.
void pinwheel(Canvas& c, double degrees) {
    Cutout sails;
    // The four sails must stay alike in shape and colour, or a quarter turn would no longer give
    // the same picture.
    for (int i = 0; i < 4; ++i) {
        const Shape back = path("M50 50 L50 6 C66 8 78 16 84 28 Z").turned(90 * i + degrees);
        const Shape fold = path("M50 50 L50 6 L72 28 Z").turned(90 * i + degrees);
        sails.add(back, ember, {0.1, 0.03, 0.5}).add(fold, parchment, {0.1, 0.03, 0.5});
    }
    sails.add(circle({50, 50}, 6), gold, polished).draw(c);
}

// Seven fields around a hub, for the wheel of daily prizes.
void prizeWheel(Canvas& c, double size) {
    const double middle = size / 2;
    c.line = 3;
    c.cut(circle({middle, middle}, middle - 3), walnut, {0.02, 0.01, 1});
    constexpr double width = 360.0 / 7;
    for (int field = 0; field < 7; ++field) {
        // Half a field is taken off at the start, so field 0 is centred on angle 0 and runs from
        // about -25.7 to 25.7 degrees.
        const Shape slice = sector({middle, middle}, middle - 16, (field - 0.5) * width, (field + 0.5) * width);
        c.fill(slice, field % 2 ? parchment : mix(parchment, leather, 0.25));
        c.stroke(slice, walnut, 2);
    }
    c.cut(circle({middle, middle}, 46), brass, {0.05, 0.03, 1});
    c.stroke(circle({middle, middle}, middle - 9), brass, 3);
}

// The bed of a hero's card in battle: the picture above, room for two bars below.
void heroCard(Canvas& c) {
    c.line = 3;
    c.cut(roundRect(2, 2, 122, 154, 16), walnut, {0.03, 0.015, 1});
    c.stroke(roundRect(6, 6, 114, 146, 12), brass, 2);
    c.fill(roundRect(8, 116, 110, 34, 8), mix(walnut, ink, 0.5));
}

// The front of the stage that the heroes fight on, with its footlights.
void stageFront(Canvas& c, double width, double height) {
    c.fill(rect(0, 0, width, height), {0, 0}, mix(walnut, ink, 0.2), {0, height}, ink);
    // Seams every 71 divide the width of 1136 into sixteen equal boards. The lamps further down
    // use the same step but start at 35.5, which puts each midway between two seams; change both
    // loops together.
    for (double x = 0; x < width; x += 71) c.fill(rect(x, 14, 2, height), ink.faded(0.7));
    c.fill(rect(0, 0, width, 14), leather);
    c.fill(rect(0, 0, width, 3), light(leather));
    c.fill(rect(0, 11, width, 3), ink);
    c.line = 2;
    for (double x = 35.5; x < width; x += 71) {
        c.glow({x, 14}, 30, energyYellow.faded(0.5));
        c.cut(sector({x, 22}, 12, -90, 90), brass, polished);
    }
}

}  // namespace

void addLights(Stock& stock) {
    addRays(stock, "getAward_lighting.png", 360, gold);
    addRays(stock, "peak_win_light.png", 420, gold, 14);
    addRays(stock, "signin_lighting.png", 150, gold);
    addRays(stock, "shine.png", 180, gold);
    addGlow(stock, "chest_holo.png", 160, energyYellow);
    addGlow(stock, "holo.png", 120, bone);
    // Each lambda keeps a reference to its entry, not a copy. That holds because the table is at
    // namespace scope and lives as long as the program runs.
    for (const Ground& ground : grounds)
        stock.add("ground_" + std::string(ground.name) + ".png", 240, 160,
                  [&ground](Canvas& c) { drawGround(c, ground); });
    // Layouts give it a colour.
    addGlow(stock, "glow.png", 160, 0xFFFFFF);
    stock.add("act_wheel_ground.png", 430, 430, [](Canvas& c) { prizeWheel(c, 430); });
    for (const auto& [name, color] : rankColors) {
        addRays(stock, "act_wheel_" + std::string(name) + "Light.png", 120, color);
        addGlow(stock, "act_wheel_" + std::string(name) + "LightBg.png", 120, color);
        stock.add("act_wheel_" + std::string(name) + "LightFrame.png", 92, 92,
                  [color = color](Canvas& c) { lightEdge(c, 92, 92, 16, light(color), 10); });
        addRays(stock, "tavern_get_item_bg_light_" + std::string(name) + ".png", 260, color);
        stock.add("eff_hero_bg_" + std::string(name) + ".png", 640, 640, [color = color](Canvas& c) {
            c.fill(rect(0, 0, 640, 640), {0, 0}, mix(shade(color), night, 0.45), {0, 640}, mix(shade(color), ink, 0.5));
            c.rays({320, 300}, 460, 14, color.faded(0.7));
            c.glow({320, 300}, 300, light(color).faded(0.8));
        });
    }
    stock.add("heropackage_available.png", 375, 145, [](Canvas& c) { lightEdge(c, 375, 145, 16, light(gold), 14); });
    stock.add("portraitredmask.png", 112, 112, [](Canvas& c) { lightEdge(c, 112, 112, 16, damageRed, 26); });
    // The pairs sit in a temporary list that is gone after the loop, so the lambda has to hold its
    // own copy of the colour.
    for (const auto& [name, color] : {std::pair{"hp_red_mask.png", damageRed}, {"mp_mana_mask.png", energyYellow}}) {
        stock.add(name, 100, 14, [color = color](Canvas& c) { c.fill(roundRect(6, 2, 88, 10, 5), color.faded(0.18)); });
    }
    // Four steps of 22.5 degrees show 0 to 67.5. A fifth would stand at 90 and equal the first, so
    // the pictures can repeat without a jump. File numbers start at 1, steps at 0.
    for (int step = 0; step < 4; ++step) {
        stock.addObject("loading/loading0" + std::to_string(step + 1) + ".png", 90,
                        [step](Canvas& c) { pinwheel(c, 22.5 * step); });
    }
    stock.add("peak_hero_bust.png", 126, 158, heroCard);
    stock.add("battle_heroes_panel.png", 1136, 130, [](Canvas& c) { stageFront(c, 1136, 130); });
    stock.add("crusade/crusade_reset_bg.png", 76, 76,
              [](Canvas& c) { c.fill(roundRect(0, 0, 76, 76, 10), ink.faded(0.6)); });
    stock.add("crusade_reset_bg.png", 76, 76, [](Canvas& c) { c.fill(roundRect(0, 0, 76, 76, 10), ink.faded(0.6)); });
}
