// Everything that stretches: windows, panels, cells, plates, ribbons, bars, tabs and buttons. The table
// frames.txt says which picture has which style, size and colour. Corners stay inside the outer thirds,
// so that a nine-slice needs no numbers.

#include <algorithm>
#include <cstdio>
#include <map>
#include <stdexcept>

#include "content/pictures/Pictures.h"
#include "content/pictures/Table.h"

using namespace art;

namespace {

struct Frame {
    Canvas& canvas;
    double width, height;
    Color color;
    bool pressed;

    Box box() const { return {0, 0, width, height}; }
};

Shape rounded(const Box& box, double radius) { return roundRect(box.x, box.y, box.width, box.height, radius); }

// A line of light on the upper left edge and of shade on the lower right one.
void bevel(Canvas& c, const Box& box, double radius, Color bright, Color dark, double width) {
    const Shape outline = rounded(box, radius);
    c.inside(outline, [&] {
        c.stroke(outline.moved(-width / 2, -width / 2), dark, width);
        c.stroke(outline.moved(width / 2, width / 2), bright, width);
    });
}

void rivet(Canvas& c, Point at, double radius) {
    c.line = 1.5;
    c.cut(circle(at, radius), gold, polished);
}

// What stands above a surface throws its shade on it from the upper left.
void innerShade(Canvas& c, const Box& box, double radius, double width, double strength) {
    const Shape outline = rounded(box, radius);
    c.inside(outline, [&] {
        c.soft(width, Blend::Over, strength,
               [&] { c.stroke(outline.moved(width * 0.2, width * 0.35), ink, width * 1.3); });
    });
}

// The shade below something that lies on top. It fades inside the picture's edge.
void dropShade(Canvas& c, const Box& box, double radius, double depth, double strength) {
    c.soft(depth * 1.6, Blend::Over, strength, [&] { c.fill(rounded(box, radius).moved(0, depth * 0.5), ink); });
}

// A brass corner with a rivet.
void fitting(Canvas& c, Point corner, double turn) {
    c.at(corner, 1, turn, [&] {
        const Shape angle = path("M0 20 V9 Q0 0 9 0 H20 Q22 7 15 9 Q9 9 9 15 Q7 22 0 20 Z");
        c.stroke(angle, ink, 2.6);
        c.fill(angle, {0, 0}, mix(gold, bone, 0.25), {20, 20}, mix(gold, leather, 0.3));
    });
}

// ---- Surfaces

void window(const Frame& f) {
    Canvas& c = f.canvas;
    const Box outer = f.box().grown(-1.5), inner = outer.grown(-13);
    c.fill(rounded(outer, 18), walnut);
    bevel(c, outer, 18, mix(walnut, leather, 0.9), mix(walnut, ink, 0.6), 4.5);
    c.stroke(rounded(outer.grown(-3.6), 15), brass, 2);
    c.stroke(rounded(outer, 18), ink, 3);
    c.fill(rounded(inner, 9), f.color);
    innerShade(c, inner, 9, 9, 0.34);
    c.stroke(rounded(inner, 9), ink, 2.2);
    constexpr double inset = 2.6;
    for (const auto& [x, y, turn] : {std::tuple{inset, inset, 0.0},
                                     {f.width - inset, inset, 90.0},
                                     {f.width - inset, f.height - inset, 180.0},
                                     {inset, f.height - inset, 270.0}})
        fitting(c, {x, y}, turn);
    for (const double x : {11.0, f.width - 11})
        for (const double y : {11.0, f.height - 11}) rivet(c, {x, y}, 2.6);
}

// Laid on the ground of a window, as large as what it holds.
void sheet(const Frame& f) {
    Canvas& c = f.canvas;
    const Box box{3, 1.5, f.width - 6, f.height - 6};
    dropShade(c, box, 11, 4, 0.3);
    c.fill(rounded(box, 11), f.color);
    bevel(c, box, 11, bone, mix(f.color, shade(f.color), 0.6), 2);
    c.stroke(rounded(box, 11), mix(leather, walnut, 0.3), 1.6);
}

// A sheet that somebody says, with a tail that reaches out of the box.
void said(const Frame& f, const Box& box, const Shape& tail) {
    Canvas& c = f.canvas;
    const Shape body = rounded(box, 14);
    c.stroke(Shape(body).add(tail), mix(shade(f.color), ink, 0.55), 4.5);
    c.fill(body, f.color);
    bevel(c, box, 14, light(f.color), shade(f.color), 3);
    c.fill(tail, f.color);
}

// The speaker stands on the left.
void speech(const Frame& f) {
    said(f, {16, 1.25, f.width - 17.25, f.height - 2.5}, path("M24 14 C18 22 12 27 3 29 C11 33 18 34 24 38 Z"));
}

// The speaker stands below.
void speechAbove(const Frame& f) {
    said(f, {1.25, 1.25, f.width - 2.5, f.height - 17.25},
         path("M13 -24 C17 -18 20 -12 20 -3 C25 -10 28 -17 30 -24 Z").moved(0, f.height));
}

// Pressed into what lies below it.
void well(const Frame& f) {
    Canvas& c = f.canvas;
    const Box box = f.box().grown(-1.25);
    c.fill(rounded(box, 10), f.color);
    innerShade(c, box, 10, 6, 0.4);
    c.stroke(rounded(box, 10), light(f.color).faded(0.75), 1.6);
    c.stroke(rounded(box.grown(-1), 9), mix(f.color, ink, 0.45).faded(0.8), 1.2);
}

// A list row: a card that lies on top, on its own thickness.
void layCard(const Frame& f, Color edge, double line) {
    Canvas& c = f.canvas;
    const Box box{3, 1.5, f.width - 6, f.height - 8}, face{box.x, box.y, box.width, box.height - 2};
    dropShade(c, box, 12, 5, 0.34);
    c.fill(rounded(box, 12), mix(shade(f.color), leather, 0.5));
    c.fill(rounded(face, 12), f.color);
    bevel(c, face, 12, bone, mix(f.color, shade(f.color), 0.35), 1.8);
    c.stroke(rounded(box, 12), edge, line);
}

void cell(const Frame& f) { layCard(f, mix(leather, walnut, 0.5), 1.8); }

// A list row that waits for the player.
void brightCell(const Frame& f) {
    layCard(f, ink, 2.8);
    const Shape rim = rounded({6, 4.5, f.width - 12, f.height - 16}, 9.5);
    f.canvas.stroke(rim, gold, 3);
    f.canvas.stroke(rim.moved(0, -0.6), light(gold), 1);
}

// A list row that is over, or not open yet: sunk, and flat.
void shutCell(const Frame& f) {
    Canvas& c = f.canvas;
    const Box box{3, 1.5, f.width - 6, f.height - 8};
    c.fill(rounded(box, 12), f.color);
    innerShade(c, box, 12, 5, 0.26);
    c.stroke(rounded(box, 12), mix(f.color, leather, 0.6), 1.4);
}

// ---- Rows that say by their outline what they are. Their coloured left part, the stub, is as wide as 0.29 of the
// picture, so that it stays whole when the middle stretches.

constexpr double stubPart = 0.29;

Box rowBox(const Frame& f) { return {3, 1.5, f.width - 6, f.height - 8}; }

// Where a ticket folds, it has a bite above and below.
Shape ticketOutline(const Box& box, double fold) {
    constexpr double corner = 11, bite = 7, deep = bite * 1.33;
    const double right = box.x + box.width, bottom = box.y + box.height, bend = corner * 0.45;
    return Shape()
        .moveTo({box.x + corner, box.y})
        .lineTo({fold - bite, box.y})
        .curveTo({fold - bite, box.y + deep}, {fold + bite, box.y + deep}, {fold + bite, box.y})
        .lineTo({right - corner, box.y})
        .curveTo({right - bend, box.y}, {right, box.y + bend}, {right, box.y + corner})
        .lineTo({right, bottom - corner})
        .curveTo({right, bottom - bend}, {right - bend, bottom}, {right - corner, bottom})
        .lineTo({fold + bite, bottom})
        .curveTo({fold + bite, bottom - deep}, {fold - bite, bottom - deep}, {fold - bite, bottom})
        .lineTo({box.x + corner, bottom})
        .curveTo({box.x + bend, bottom}, {box.x, bottom - bend}, {box.x, bottom - corner})
        .lineTo({box.x, box.y + corner})
        .curveTo({box.x, box.y + bend}, {box.x + bend, box.y}, {box.x + corner, box.y})
        .close();
}

// A card whose left part has a colour of its own.
void stubbedCard(const Frame& f, const Shape& outline, double fold, Color card, Color edge, double line) {
    Canvas& c = f.canvas;
    c.soft(8, Blend::Over, 0.34, [&] { c.fill(outline.moved(0, 2.5), ink); });
    c.fill(outline, mix(shade(card), leather, 0.5));
    c.inside(outline, [&] {
        const Shape face = outline.moved(0, -2);
        c.fill(face, card);
        c.inside(face, [&] {
            c.fill(rect(0, 0, fold, f.height), {0, 0}, mix(f.color, light(f.color), 0.25), {0, f.height}, f.color);
            c.fill(rect(0, 0, fold, 4.5), light(f.color).faded(0.45));
            c.fill(rect(fold, 0, f.width, 3.5), bone);
            c.fill(rect(fold - 2.5, 0, 2.5, f.height), mix(f.color, ink, 0.4).faded(0.6));
        });
    });
    c.stroke(outline, edge, line);
}

// A reward that can be had later: its paper is a shade deeper than that of one that waits, also without colours.
void ticket(const Frame& f) {
    const double fold = f.width * stubPart;
    const Color card = mix(colorNamed("paper_high"), colorNamed("paper_low"), 0.35);
    stubbedCard(f, ticketOutline(rowBox(f), fold), fold, card, mix(leather, walnut, 0.5), 1.8);
}

// What concerns the player now has a rim of gold.
void rimmedCard(const Frame& f, const Shape& outline, double fold) {
    stubbedCard(f, outline, fold, 0xFFFAEA, ink, 3);
    f.canvas.inside(outline, [&] {
        f.canvas.stroke(outline, mix(gold, leather, 0.3), 9);
        f.canvas.stroke(outline, gold, 7.5);
    });
    f.canvas.stroke(outline, ink, 3);
}

// A reward that waits for the player.
void readyTicket(const Frame& f) {
    const double fold = f.width * stubPart;
    rimmedCard(f, ticketOutline(rowBox(f), fold), fold);
}

// The stub is torn off: the reward was had.
void tornTicket(const Frame& f) {
    Canvas& c = f.canvas;
    const double fold = f.width * stubPart;
    const Box box = rowBox(f);
    for (const Box& part : {Box{box.x, box.y, fold - box.x - 3, box.height},
                            Box{fold + 1, box.y, box.x + box.width - fold - 1, box.height}}) {
        c.fill(rounded(part, 9), part.x < fold ? mix(f.color, leather, 0.25) : f.color);
        innerShade(c, part, 9, 5, 0.26);
        c.stroke(rounded(part, 9), mix(f.color, leather, 0.6), 1.4);
    }
}

// Somebody's row: his portrait lies on the stub.
void personOn(const Frame& f, double fold) {
    stubbedCard(f, rounded(rowBox(f), 12), fold, colorNamed("paper_high"), mix(leather, walnut, 0.5), 1.8);
}

void person(const Frame& f) { personOn(f, f.width * stubPart); }

// The player's own row.
void ownPerson(const Frame& f) { rimmedCard(f, rounded(rowBox(f), 12), f.width * stubPart); }

// A hero's portrait is larger.
void hero(const Frame& f) { personOn(f, 134); }

// Goods on a card; the price lies on its dark foot.
void goods(const Frame& f) {
    Canvas& c = f.canvas;
    constexpr double foot = 43;
    layCard(f, mix(leather, walnut, 0.5), 1.8);
    const Box box = rowBox(f);
    const double top = box.y + box.height - foot;
    c.inside(rounded(box, 12), [&] {
        c.fill(rect(0, top, f.width, foot), {0, top}, mix(f.color, leather, 0.72), {0, top + foot},
               mix(f.color, leather, 0.5));
        c.fill(rect(0, top, f.width, 2), mix(leather, walnut, 0.6).faded(0.7));
    });
    c.stroke(rounded(box, 12), mix(leather, walnut, 0.5), 1.8);
}

// A brass price tag with a hole.
void tag(const Frame& f) {
    Canvas& c = f.canvas;
    const double middle = f.height / 2, tip = f.height * 0.42;
    c.line = 2.6;
    c.cut(polygon({{2, middle}, {tip, 2}, {f.width - 2, 2}, {f.width - 2, f.height - 2}, {tip, f.height - 2}}, 4),
          f.color, {2.5 / f.height, 2 / f.height, 1});
    c.fill(circle({tip + 1, middle}, f.height * 0.1), ink);
}

// A dark see-through panel for texts on top of pictures.
void veil(const Frame& f) {
    Canvas& c = f.canvas;
    c.fill(rounded(f.box().grown(-1), 12), f.color.faded(0.78));
    c.stroke(rounded(f.box().grown(-3), 10), light(f.color).faded(0.35), 1.5);
}

void bubble(const Frame& f) {
    Canvas& c = f.canvas;
    const Box box = f.box().grown(-1.5);
    c.fill(rounded(box, 14), f.color);
    bevel(c, box, 14, light(f.color).faded(0.6), mix(f.color, ink, 0.6), 3);
    c.stroke(rounded(box.grown(-4), 11), brass, 1.5);
    c.stroke(rounded(box, 14), ink, 3);
}

void darkCorner(const Frame& f) { f.canvas.fill(rounded(f.box(), 10), f.color.faded(0.62)); }

// Fades out to both sides; a line of text stands on it.
void stripe(const Frame& f) {
    const Point left{0, 0}, middle{f.width / 2, 0}, right{f.width, 0};
    f.canvas.fill(rect(0, 0, f.width / 2, f.height), left, f.color.faded(0), middle, f.color.faded(0.8));
    f.canvas.fill(rect(f.width / 2, 0, f.width / 2, f.height), middle, f.color.faded(0.8), right, f.color.faded(0));
}

// Fades out to the right.
void fadingPlate(const Frame& f) {
    f.canvas.fill(rect(0, 0, f.width, f.height), {0, 0}, f.color.faded(0.85), {f.width, 0}, f.color.faded(0));
    f.canvas.fill(rect(0, 0, f.width, 1.5), {0, 0}, light(f.color), {f.width, 0}, f.color.faded(0));
    f.canvas.fill(rect(0, f.height - 1.5, f.width, 1.5), {0, 0}, ink, {f.width, 0}, ink.faded(0));
}

// Over the edge of a list.
void mist(const Frame& f) {
    f.canvas.fill(rect(0, 0, f.width, f.height), {0, 0}, f.color, {0, f.height}, f.color.faded(0));
}

void ground(const Frame& f) { f.canvas.fill(rect(0, 0, f.width, f.height), f.color); }

void groundLine(const Frame& f) {
    const double middle = f.height / 2;
    for (const double side : {0.0, 1.0}) {
        const double from = side * f.width, to = f.width / 2;
        f.canvas.fill(rect(std::min(from, to), middle - 1, f.width / 2, 2), {from, 0}, f.color.faded(0), {to, 0},
                      f.color);
    }
    f.canvas.line = 1.2;
    f.canvas.cut(star({f.width / 2, middle}, 4, middle, middle / 2.5, 0.5), brass);
}

// Boards to sell over, with a thick top.
void counter(const Frame& f) {
    Canvas& c = f.canvas;
    constexpr double top = 20, post = 18, inset = 9;
    const double left = inset, right = f.width - inset, height = f.height - top / 2 - 2, board = (f.height - top) / 3;
    c.line = 3;
    c.cut(rect(left, top / 2, right - left, height), mix(f.color, ink, 0.3), {0, 0, 1});
    for (const double y : {top + board, top + 2 * board}) {
        c.fill(rect(left, y, right - left, 2), mix(f.color, ink, 0.7));
        c.fill(rect(left, y + 2, right - left, 1.5), f.color);
    }
    for (const double x : {left, right - post}) c.cut(rect(x, top / 2, post, height), f.color);
    c.fill(rect(left, top, right - left, 7), ink.faded(0.35));
    c.cut(roundRect(1.5, 1.5, f.width - 3, top, 5), mix(f.color, 0xFFD9A0, 0.45), {3.5 / top, 2 / top, 1});
}

// ---- Plates and ribbons for names and titles

void plate(const Frame& f) {
    Canvas& c = f.canvas;
    const Box box = f.box().grown(-1.5);
    const double cut = std::min(12.0, f.height / 3);
    const auto outline = [&](double in) {
        const Box b = box.grown(-in);
        const double right = b.x + b.width, bottom = b.y + b.height, k = cut * 0.8;
        return polygon({{b.x + k, b.y},
                        {right - k, b.y},
                        {right, b.y + k},
                        {right, bottom - k},
                        {right - k, bottom},
                        {b.x + k, bottom},
                        {b.x, bottom - k},
                        {b.x, b.y + k}},
                       2);
    };
    c.line = 3;
    c.cut(outline(0), f.color, {3 / f.height, 2 / f.height, 1});
    c.stroke(outline(4.5), brass, 1.5);
}

// Cloth with folded ends. The middle stretches.
void ribbon(const Frame& f) {
    Canvas& c = f.canvas;
    const double w = f.width, h = f.height, tail = h * 0.62, drop = h * 0.16, low = h - 2;
    c.line = 3;
    const Shape leftTail =
        polygon({{2, drop + 3}, {tail, drop + 3}, {tail, low}, {2, low}, {tail * 0.4, (drop + 3 + low) / 2}}, 1.5);
    const Shape fold = polygon({{tail * 0.62, low - drop}, {tail, low - drop}, {tail, low}}, 0);
    const Color cloth = f.color, back = shade(shade(cloth));
    for (const Shape& part : {leftTail, leftTail.mirrored(w / 2)}) c.cut(part, shade(cloth), {0.12, 0, 1});
    for (const Shape& part : {fold, fold.mirrored(w / 2)}) c.cut(part, back, {0, 0, 0.8});
    const Shape face = roundRect(tail * 0.62, 2, w - 2 * tail * 0.62, low - drop - 2, 3);
    c.cut(face, cloth, {3.5 / h, 2 / h, 1});
    c.inside(face, [&] {
        for (const double y : {7.0, low - drop - 5}) c.fill(rect(0, y - 1, w, 2), light(gold).faded(0.85));
    });
}

// The lower edge of a stage's curtain, in scallops. Windows show its middle.
void hem(const Frame& f) {
    Canvas& c = f.canvas;
    constexpr double width = 46, depth = 22;
    Shape cloth;
    cloth.moveTo({-width, -4}).lineTo({-width, 9});
    for (double x = -width; x < f.width; x += width) cloth.curveTo({x + 4, 26}, {x + width - 4, 26}, {x + width, 9});
    cloth.lineTo({f.width + width, -4}).close();
    c.soft(7, Blend::Over, 0.5, [&] { c.fill(Shape(cloth).moved(1, 4), ink); });
    const Color deep = mix(shade(f.color), ink, 0.25);
    c.stroke(cloth, ink, 2.4);
    c.inside(cloth, [&] {
        c.fill(rect(0, 0, f.width, depth), {0, 0}, deep, {0, depth * 0.8}, f.color);
        for (double x = 0; x < f.width; x += width) {
            for (const double fold : {0.0, 15.0, 31.0}) {
                const Shape crease = path("M-2.5 0 L2.5 0 L0.6 19 L-0.6 19 Z").moved(x + fold, 0);
                c.fill(crease, mix(deep, ink, 0.2).faded(fold == 0 ? 0.9 : 0.55));
                c.fill(crease.scaled(0.6, 1, {x + fold, 0}).moved(3.2, 0), light(f.color).faded(0.3));
            }
            const Shape border = path("M0 9 C4 26 42 26 46 9").moved(x, -1.6);
            c.stroke(border, mix(gold, leather, 0.45), 3.4);
            c.stroke(border.moved(0, -0.5), gold, 2);
        }
    });
}

void banner(const Frame& f) {
    Canvas& c = f.canvas;
    c.line = 3;
    c.cut(
        polygon(
            {{2, 2}, {f.width - 2, 2}, {f.width - 2, f.height - 2}, {f.width / 2, f.height * 0.84}, {2, f.height - 2}},
            2),
        f.color, {0.05, 0.02, 1});
    c.fill(rect(4, 8, f.width - 8, 2.5), gold);
}

// ---- Bars. A full bar and its bed have the same size.

void barBed(const Frame& f) {
    Canvas& c = f.canvas;
    const Box box = f.box().grown(-1);
    c.fill(rounded(box, box.height / 2), f.color);
    bevel(c, box, box.height / 2, mix(f.color, ink, 0.6), light(f.color).faded(0.3), 2);
    c.stroke(rounded(box, box.height / 2), ink, 2);
}

void bar(const Frame& f) {
    Canvas& c = f.canvas;
    const Box box = f.box().grown(-std::min(3.0, f.height / 6));
    const Shape outline = rounded(box, box.height / 2);
    c.fill(outline, f.color);
    c.inside(outline, [&] {
        c.fill(rect(0, box.y + box.height * 0.62, f.width, f.height), shade(f.color));
        c.fill(rounded({box.x + 3, box.y + box.height * 0.14, box.width - 6, box.height * 0.2}, 3),
               light(f.color).faded(0.8));
    });
}

// ---- What can be tapped

// A slab of lacquered wood on its own thickness; pressed it stands 2 lower.
void button(const Frame& f) {
    Canvas& c = f.canvas;
    const double radius = std::min(18.0, f.height * 0.32), thickness = std::min(7.0, f.height * 0.11),
                 sunk = f.pressed ? 2 : 0;
    // Pale paint darkens towards wood, not towards blue.
    const Color dark = brightness(f.color) > 0.8 ? mix(f.color, 0xB07C44, 0.34) : mix(f.color, shade(f.color), 0.55);
    const Box whole = f.box().grown(-1.75), body{whole.x, whole.y + sunk, whole.width, whole.height - sunk};
    const Box top{body.x, body.y, body.width, body.height - thickness + sunk};
    c.fill(rounded(body, radius), mix(shade(dark), ink, 0.35));
    c.fill(rounded(top, radius), f.color);
    c.inside(rounded(top, radius), [&] {
        c.fill(rect(0, top.y + top.height * 0.56, f.width, f.height), dark);
        const double band = top.height / 6;
        c.fill(rounded({top.x + 7, top.y + band * 0.8, top.width - 14, band}, band / 2), bone.faded(0.42));
    });
    bevel(c, top, radius, light(f.color), mix(dark, shade(dark), 0.7), 2.5);
    c.stroke(rounded(top.grown(-3.2), radius - 3), light(f.color).faded(0.35), 1.2);
    c.stroke(rounded(body, radius), ink, 3);
}

void tabShape(const Frame& f, bool selected) {
    Canvas& c = f.canvas;
    const double top = selected ? 1.5 : 5;
    const Box box{1.5, top, f.width - 3, f.height - top - 1.5};
    const double radius = std::min(14.0, f.height / 3);
    c.fill(rounded(box, radius), f.color);
    bevel(c, box, radius, light(f.color).faded(selected ? 1 : 0.5), shade(f.color), 2.5);
    if (selected)
        c.fill(rounded({box.x + radius, box.y + box.height - 8, box.width - 2 * radius, 3}, 1.5), light(gold));
    c.stroke(rounded(box, radius), ink, 2.5);
}
void tab(const Frame& f) { tabShape(f, false); }
void tabSelected(const Frame& f) { tabShape(f, true); }

// A playing card or picture card: a coloured border around a lit field.
void card(const Frame& f) {
    Canvas& c = f.canvas;
    const Box box = f.box().grown(-1.75), field = box.grown(-10);
    c.fill(rounded(box, 16), f.color);
    bevel(c, box, 16, light(f.color), shade(f.color), 3);
    c.stroke(rounded(box, 16), ink, 3);
    c.fill(rounded(field, 9), {0, 0}, mix(f.color, night, 0.35), {0, f.height}, mix(f.color, ink, 0.6));
    c.inside(rounded(field, 9), [&] {
        c.glow({f.width / 2, f.height * 0.42}, f.width * 0.75, light(f.color).faded(0.55));
    });
    c.stroke(rounded(field, 9), ink, 2);
}

// What a hero stands on to be looked at.
void pedestal(const Frame& f) {
    Canvas& c = f.canvas;
    const double w = f.width, h = f.height, drop = h * 0.3;
    const Point top{w / 2, h * 0.38};
    c.line = 3;
    const Shape side = Shape()
                           .moveTo({3, top.y})
                           .lineTo({3, top.y + drop})
                           .curveTo({3, h * 1.06}, {w - 3, h * 1.06}, {w - 3, top.y + drop})
                           .lineTo({w - 3, top.y})
                           .close();
    c.cut(side, shade(f.color), {0.06, 0, 1});
    c.cut(ellipse(top, w / 2 - 3, h * 0.34), f.color, {0.06, 0.03, 1});
    c.stroke(ellipse(top, w / 2 - 18, h * 0.26), brass, 2.5);
    c.glow(top, w * 0.34, light(f.color).faded(0.7));
}

// Lines from one thing above to those it is made of; the width tells how many there are.
void branches(const Frame& f) {
    const int count = std::max(2, static_cast<int>(f.width / 80));
    const double first = f.width / count / 2, middle = f.height / 2;
    Shape lines;
    lines.moveTo({f.width / 2, 4})
        .lineTo({f.width / 2, middle})
        .moveTo({first, middle})
        .lineTo({f.width - first, middle});
    for (int i = 0; i < count; ++i)
        lines.moveTo({first + i * f.width / count, middle}).lineTo({first + i * f.width / count, f.height - 4});
    f.canvas.stroke(lines, ink, 8);
    f.canvas.stroke(lines, f.color, 4);
}

// Only the edge, for what lies inside.
void edge(const Frame& f) {
    Canvas& c = f.canvas;
    c.stroke(rounded(f.box().grown(-4), 12), ink, 8);
    c.stroke(rounded(f.box().grown(-4), 12), f.color, 4);
    c.stroke(rounded(f.box().grown(-3.2), 12.8), light(f.color), 1.2);
}

// Under a few words, on whatever lies there.
void pill(const Frame& f) {
    const double radius = f.height / 2;
    f.canvas.fill(rounded(f.box(), radius), f.color.faded(0.82));
    f.canvas.stroke(rounded(f.box().grown(-1), radius), bone.faded(0.25), 1);
}

const std::map<std::string, void (*)(const Frame&)> styles = {
    {"window", window},
    {"sheet", sheet},
    {"speech", speech},
    {"speechAbove", speechAbove},
    {"well", well},
    {"cell", cell},
    {"brightCell", brightCell},
    {"shutCell", shutCell},
    {"ticket", ticket},
    {"readyTicket", readyTicket},
    {"tornTicket", tornTicket},
    {"person", person},
    {"ownPerson", ownPerson},
    {"hero", hero},
    {"goods", goods},
    {"tag", tag},
    {"veil", veil},
    {"bubble", bubble},
    {"shadow", darkCorner},
    {"stripe", stripe},
    {"fading", fadingPlate},
    {"mist", mist},
    {"ground", ground},
    {"divider", groundLine},
    {"counter", counter},
    {"plate", plate},
    {"pill", pill},
    {"ribbon", ribbon},
    {"hem", hem},
    {"banner", banner},
    {"barBed", barBed},
    {"bar", bar},
    {"button", button},
    {"tab", tab},
    {"tabSelected", tabSelected},
    {"edge", edge},
    {"card", card},
    {"pedestal", pedestal},
    {"branches", branches},
};

}  // namespace

void addFrames(Stock& stock, const std::string& sources) {
    for (const Value& row : readPictureTable(sources + "/frames.txt")) {
        const std::string name = row["name"].text(), style = row["style"].text(), size = row["size"].text();
        const auto draw = styles.find(style);
        int width = 0, height = 0;
        if (draw == styles.end() || std::sscanf(size.c_str(), "%dx%d", &width, &height) != 2) {
            throw std::runtime_error("frames.txt: " + name + " has no known style or size");
        }
        const Color color = colorNamed(row["colour"].text());
        const auto add = [&](const std::string& file, bool pressed) {
            stock.add(file, width, height, [=, call = draw->second](Canvas& canvas) {
                call({canvas, double(width), double(height), color, pressed});
                if (pressed) canvas.darken(0.18);
            });
        };
        add(name, false);
        if (row.has("pressed")) add(row["pressed"].text(), true);
    }
}
