// Small pictures that say something: currencies, menu buttons, medals, tags. The table signs.txt puts
// them together from an object, what it stands on, and a little sign in its corner.

#include <cairo.h>

#include <cmath>
#include <cstdio>
#include <functional>
#include <map>
#include <numbers>
#include <stdexcept>

#include "content/pictures/Equipment.h"
#include "content/pictures/Objects.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/Table.h"

using namespace art;

namespace {

// Where on its ground the object stands, 100 being the ground's height.
struct Ground {
    // Width is the ground's whole width in hundredths of its height, as drawSign computes it; a
    // ground whose shape is fixed leaves it unnamed and draws in the square from 0 to 100.
    void (*draw)(Canvas&, double width, Color);
    // In the same units; x only counts where the ground is not centred, since drawSign works it
    // out afresh otherwise.
    Box object;
    // The board turns this off, so its object stays at the left end however wide the board is, and
    // the rest is free for words.
    bool isCentred = true;
    // Sends the object through rimmed, which lays a pale edge around it.
    bool isRimmed = false;
};

// The ground "-", which addSigns takes for a row without "on"; the object then has the full height
// to itself.
void nothing(Canvas&, double, Color) {}

// Fits drawMedal to the signature that Ground::draw asks for.
void medal(Canvas& c, double, Color field) { drawMedal(c, field); }

void disc(Canvas& c, double, Color field) { Cutout().add(circle({50, 50}, 45), field, {0.1, 0.04, 0.5}).draw(c); }

// A card with rounded corners, as menu buttons have.
void card(Canvas& c, double, Color field) {
    Cutout()
        .add(roundRect(5, 5, 90, 90, 20), brass, {0.06, 0.04, 0.5})
        .add(roundRect(12, 12, 76, 76, 14), field, {0.05, 0, 0.5})
        .draw(c);
    // Clipped to the same inner rectangle as the field, so the glow does not spill onto the brass
    // frame.
    c.inside(roundRect(12, 12, 76, 76, 14), [&] { c.glow({38, 34}, 48, light(field).faded(0.6)); });
}

// Rays behind something precious.
void rays(Canvas& c, double, Color color) {
    c.rays({50, 50}, 50, 12, color);
    c.glow({50, 50}, 42, light(color));
}

// A board on two short posts with brass knobs; the words are a label's business.
void board(Canvas& c, double width, Color paint) {
    c.line = 3;
    // The posts stand at fractions of the width, so they spread with the board. They reach from 10
    // down to 26 and come first, because the board, starting at 18, has to cover their feet.
    for (const double x : {width * 0.17, width * 0.83})
        Cutout().add(rect(x - 5, 10, 10, 16), walnut, flat).add(circle({x, 11}, 8), gold, polished).draw(c);
    c.line = 6;
    c.cut(roundRect(4, 18, width - 8, 78, 16), wood, {0.06, 0.03, 1});
    // Inset by 9 from the wood on all four sides: 4 to 13 at the left, 18 to 27 at the top, and
    // likewise right and bottom.
    c.cut(roundRect(13, 27, width - 26, 60, 9), paint, {0.05, 0.02, 0.5});
}

// The right end is notched: its middle point lies 17 further in than its corners, whatever the
// width.
void tag(Canvas& c, double width, Color color) {
    c.line = 7;
    c.cut(polygon({{5, 8}, {width - 5, 8}, {width - 22, 50}, {width - 5, 92}, {5, 92}}, 6), color, {0.08, 0.05, 1});
}

// For what stands inside it.
void ringGround(Canvas& c, double, Color color) {
    c.glow({50, 50}, 50, color.faded(0.5));
    // One circle stroked from wide to narrow. Ink 12 wide under colour 7 wide leaves 2.5 of ink
    // showing on either side, so the order must stay; the thin light line sits a little outside
    // the middle.
    c.stroke(circle({50, 50}, 40), ink, 12);
    c.stroke(circle({50, 50}, 40), color, 7);
    c.stroke(circle({50, 50}, 41.5), light(color), 2);
}

// Around something to tap, whose words stay readable.
void halo(Canvas& c, double, Color color) {
    // Only strokes, no fill, so what lies inside the circle is left as it was. The widest stroke
    // ends at 43 + 6.5 = 49.5, just inside the square.
    const Shape line = circle({50, 50}, 43);
    c.stroke(line, color.faded(0.3), 13);
    c.stroke(line, ink.faded(0.6), 6);
    c.stroke(line, light(color), 3.5);
}

// An empty place for an icon.
void slot(Canvas& c, double, Color color) {
    c.fill(roundRect(3, 3, 94, 94, 14), mix(color, ink, 0.25));
    // The inner fill is off centre on purpose of its margins: 4 of the darker colour remain at the
    // left and 6 at the top, but 2 at the right and bottom, which makes the place look sunken.
    c.fill(roundRect(7, 9, 88, 86, 11), color);
    c.stroke(roundRect(3, 3, 94, 94, 14), mix(color, ink, 0.7), 4);
}

void laurel(Canvas& c, double, Color metal) {
    // A side has six leaves, turned by 24, 48 and so on up to 144 degrees; the other side is their
    // mirror image. That leaves a gap at the top and a wider one at the bottom.
    for (int side = 0; side < 2; ++side) {
        for (int i = 0; i < 6; ++i) {
            const Shape leaf = path("M50 2 C60 8 60 20 50 26 C40 20 40 8 50 2 Z").turned(24 + 24 * i);
            const Shape placed = side ? leaf : leaf.mirrored();
            c.stroke(placed, ink, 5);
            c.cut(placed, metal, {0.2, 0.1, 0});
        }
    }
    // Drawn after the leaves, so that the round plate covers their inner ends.
    Cutout().add(circle({50, 50}, 29), metal, polished).add(circle({50, 50}, 22), shade(metal)).draw(c);
}

// The knob is given by the x of its centre. A corner radius of 42 is half the track's height of
// 84, which makes its ends round.
void switchAt(Canvas& c, double width, Color color, double knob) {
    c.line = 6;
    c.cut(roundRect(5, 8, width - 10, 84, 42), color, {0.12, 0, 1});
    c.cut(circle({knob, 50}, 36), bone, polished);
}
// Keeps the knob as far from the right end as switchOff keeps it from the left. At width 200 the
// centre is 153 and the knob ends at 189, 6 short of the track's end at 195.
void switchOn(Canvas& c, double width, Color color) { switchAt(c, width, color, width - 47); }
void switchOff(Canvas& c, double width, Color color) { switchAt(c, width, color, 47); }

// A speech bubble whose tail points down to the left.
void speech(Canvas& c, double, Color paint) {
    c.line = 2.4;
    Cutout()
        .add(path("M50 4 C82 4 96 20 96 40 C96 62 80 76 52 76 C44 76 38 75 32 73 L10 95 L16 65 C8 58 4 50 4 40 C4 20 "
                  "18 4 50 4 Z"),
             paint, {0.05, 0.03, 0.5})
        .draw(c);
}
// Flips the bubble about the middle of the width. The object is not flipped with it, because
// drawSign draws that later, outside this call.
void speechToTheRight(Canvas& c, double width, Color paint) {
    c.mirrored(width / 2, [&] { speech(c, width, paint); });
}

// A piece of lit land with a golden edge, as it lies on a map.
void spot(Canvas& c, double, Color land) {
    const Shape plate = ellipse({50, 77}, 46, 15);
    // The same ellipse 6 lower, drawn first, shows below the plate as its thickness.
    Cutout().add(plate.moved(0, 6), mix(brass, leather, 0.5), {0.2, 0, 0.5}).draw(c);
    c.cut(plate, brass, {0.1, 0.16, 0.3});
    const Shape field = ellipse({50, 76.6}, 41.5, 11.8);
    c.fill(field, {0, 65}, mix(land, bone, 0.62), {0, 89}, mix(land, bone, 0.28));
    c.stroke(field, shade(land).faded(0.5), 0.8);
    // The shadow under the object: it lies around y 79, and the object's box in the table below
    // ends at 6 + 74 = 80. Move one and the other has to follow.
    c.fill(ellipse({53, 79}, 24, 5.5), shade(shade(land)).faded(0.4));
}

// A picture on a wall, higher than wide.
void poster(Canvas& c, double width, Color color) {
    const Shape field = roundRect(3, 3, width - 6, 94, 6);
    c.line = 1.2;
    c.cut(roundRect(0.8, 0.8, width - 1.6, 98.4, 8), brass, {0.02, 0.01, 1});
    c.fill(field, {0, 0}, mix(color, night, 0.2), {0, 100}, mix(color, ink, 0.55));
    // The rays and the floor reach beyond the field, so they are clipped to it.
    c.inside(field, [&] {
        c.rays({width / 2, 42}, 80, 10, light(color).faded(0.6));
        c.fill(ellipse({width / 2, 88}, width * 0.6, 16), mix(color, ink, 0.45));
        // The shadow at 76 is where the object's box ends, 18 + 58.
        c.fill(ellipse({width / 2, 76}, width * 0.3, 4), ink.faded(0.35));
    });
    c.stroke(field, ink, 1);
}

void item(Canvas& c, double, Color color) { drawItemGround(c, color); }

// With its own frame, for what has no rank.
void framedItem(Canvas& c, double, Color color) {
    drawItemGround(c, color);
    // The ink is 13 wide around a line at 4.5, so it reaches in to 4.5 + 6.5 = 11, exactly where
    // the object's box begins.
    const Shape rim = roundRect(4.5, 4.5, 91, 91, 6);
    c.stroke(rim, ink, 13);
    c.stroke(rim, brass, 6);
    c.stroke(rim.moved(1, 1), light(brass), 1.6);
}

// The keys are what signs.txt writes in its column "on", before the colon. Signs keep pointers to
// these entries, which stay valid because the map is constant and lives as long as the program.
const std::map<std::string, Ground> grounds = {
    {"-", {nothing, {0, 0, 100, 100}}},
    {"medal", {medal, {19, 19, 62, 62}}},
    {"disc", {disc, {20, 20, 60, 60}}},
    {"card", {card, {17, 17, 66, 66}}},
    {"rays", {rays, {16, 16, 68, 68}}},
    {"board", {board, {4, 16, 82, 82}, false}},
    {"tag", {tag, {14, 16, 68, 68}}},
    {"ring", {ringGround, {20, 20, 60, 60}}},
    {"halo", {halo, {20, 20, 60, 60}}},
    {"slot", {slot, {22, 22, 56, 56}}},
    {"laurel", {laurel, {32, 32, 36, 36}}},
    {"switchOn", {switchOn, {}}},
    {"switchOff", {switchOff, {}}},
    {"item", {item, {11, 11, 78, 78}}},
    {"framedItem", {framedItem, {11, 11, 78, 78}}},
    {"speech", {speech, {22, 11, 56, 56}}},
    {"speechRight", {speechToTheRight, {22, 11, 56, 56}}},
    {"spot", {spot, {18, 6, 64, 74}, true, true}},
    {"poster", {poster, {0, 18, 58, 58}}},
};

// Paper shows around whatever the call draws, so that it stands out from any ground.
void rimmed(Canvas& c, double width, const std::function<void()>& draw) {
    cairo_t* cairo = c.cairo();
    // What draw paints goes into a group of its own, so that its outline can be used as a stencil
    // before it reaches the canvas.
    cairo_push_group(cairo);
    draw();
    cairo_pattern_t* thing = cairo_pop_group(cairo);
    constexpr int sides = 16;
    cairo_set_source_rgb(cairo, bone.red, bone.green, bone.blue);
    // Stamps the silhouette in paper colour at 16 places on a circle, 22.5 degrees apart; together
    // they make a rim about as wide as the circle's radius. Saving and restoring keeps the shifts
    // from adding up.
    for (int side = 0; side < sides; ++side) {
        const double angle = 2 * std::numbers::pi * side / sides;
        cairo_save(cairo);
        cairo_translate(cairo, width * std::cos(angle), width * std::sin(angle));
        cairo_mask(cairo, thing);
        cairo_restore(cairo);
    }
    // The thing itself goes on top, otherwise the stamps would hide it. The popped pattern belongs
    // to this function, which therefore has to destroy it.
    cairo_set_source(cairo, thing);
    cairo_paint(cairo);
    cairo_pattern_destroy(thing);
}

struct Sign {
    std::string object, corner;
    // Not owned; points into the table of grounds.
    const Ground* ground;
    Color field;
    Tint tint;
};

// Everything is measured in hundredths of the height, so one description serves all sizes. An
// image of 240 by 80 has a unit of 0.8 and is 300 units wide; an object 68 wide on a tag then
// starts at (300 - 68) / 2 = 116.
void drawSign(Canvas& c, double width, double height, const Sign& sign) {
    const double unit = height / 100;
    c.at({0, 0}, unit, [&] {
        sign.ground->draw(c, width / unit, sign.field);
        // Set again after the ground, since several grounds change the line for themselves.
        c.line = 3;
        Box place = sign.ground->object;
        if (sign.ground->isCentred) place.x = (width / unit - place.width) / 2;
        const auto draw = [&] { c.in(place, [&] { drawObjects(c, sign.object, sign.tint); }); };
        if (sign.ground->isRimmed)
            rimmed(c, 2.6, draw);
        else if (!sign.object.empty())
            draw();
        if (!sign.corner.empty())
            c.in({width / unit - 46, 54, 44, 44}, [&] {
                // Drawn smaller than the object, so it gets a thicker line; it also keeps its own
                // colours, as the row's tint is not passed on.
                c.line = 5;
                drawObjects(c, sign.corner, {});
            });
    });
}

// A missing column becomes an empty text, which drawSign reads as nothing to draw for the corner
// or, on grounds without a rim, the object.
std::string cell(const Value& row, const char* column) { return row.has(column) ? row[column].text() : ""; }

}  // namespace

void drawStageSign(Canvas& canvas, double size, const std::string& object, Color land) {
    drawSign(canvas, size, size, {object, "", &grounds.at("spot"), land, {}});
}

void addSigns(Stock& stock, const std::string& sources) {
    for (const Value& row : readPictureTable(sources + "/signs.txt")) {
        const std::string name = row["name"].text(), on = row.has("on") ? row["on"].text() : "-";
        int width = 0, height = 0;
        // "120x40" gives both numbers, "64" gives one and makes a square, and a text that does not
        // start with a number gives none and ends in the exception below.
        const int sizes = std::sscanf(row["size"].text().c_str(), "%dx%d", &width, &height);
        if (sizes == 1) height = width;
        // "medal:teal": the ground and its colour
        const std::size_t colon = std::min(on.find(':'), on.size());
        // For "medal:teal" the colon is at 5, so "medal" is looked up and "teal" becomes the
        // field. Without a colon the position is the text's length: the whole text is the name and
        // the field is parchment.
        const auto ground = grounds.find(on.substr(0, colon));
        if (sizes < 1 || ground == grounds.end())
            throw std::runtime_error("signs.txt: " + name + " has no known size or ground");
        Sign sign{cell(row, "object"),
                  cell(row, "corner"),
                  &ground->second,
                  colon < on.size() ? colorNamed(on.substr(colon + 1)) : parchment,
                  {}};
        if (row.has("colour")) sign.tint = Tint(colorNamed(row["colour"].text()));
        // Has to come after "colour", because it builds a new tint that carries over the main
        // colour set there.
        if (row.has("second")) sign.tint = Tint(sign.tint.main, colorNamed(row["second"].text()));
        // Captures by value: the stock draws only later, when the row and these variables are
        // gone.
        stock.add(name, width, height, [=](Canvas& canvas) { drawSign(canvas, width, height, sign); });
        if (row.has("pressed")) {
            stock.add(row["pressed"].text(), width, height, [=](Canvas& canvas) {
                // The same sign 2 pixels lower and darker, as a button looks under a finger.
                canvas.at({0, 2}, 1, [&] { drawSign(canvas, width, height, sign); });
                canvas.darken(0.22);
            });
        }
        if (row.has("grey")) {
            stock.add(row["grey"].text(), width, height, [=](Canvas& canvas) {
                drawSign(canvas, width, height, sign);
                canvas.drainColor();
            });
        }
    }
}
