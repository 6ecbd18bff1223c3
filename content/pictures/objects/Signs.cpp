// Money and signs.

#include "content/pictures/objects/List.h"

using namespace art;

namespace {

// Takes the sign as a shape, so it has a different signature from the drawing functions in the
// table and serves only as their helper. The disc of radius 32 on one of 43 leaves a rim 11 wide.
void coinWith(Canvas& c, Color metal, const Shape& sign, Color signColor) {
    cutout()
        .add(circle({50, 50}, 43), metal, polished)
        .add(circle({50, 50}, 32), mix(metal, shade(metal), 0.6), thinLined)
        .draw(c);
    // A darker copy shifted by (1.5, 2) goes down first, and the sign covers all of it but a
    // sliver at the lower right, which makes the sign look raised.
    c.fill(sign.moved(1.5, 2), mix(shade(metal), ink, 0.55));
    c.fill(sign, signColor);
}

void coin(Canvas& c, const Tint& t) {
    const Color metal = t.first(gold);
    coinWith(c, metal, star({50, 51}, 5, 24, 11, 3), t.other(light(metal)));
}

void coins(Canvas& c, const Tint& t) {
    const Color metal = t.first(gold);
    // The coin at (48, 34) comes last because it rests on the other two: its edge reaches down to
    // y 62, while their faces begin at 43 and 47.
    for (const Point at : {Point{30, 62}, Point{68, 66}, Point{48, 34}}) {
        cutout()
            .add(ellipse(at + Point{0, 9}, 26, 19), mix(shade(metal), leather, 0.3))
            .add(ellipse(at, 26, 19), metal, polished)
            .draw(c);
        c.stroke(ellipse(at, 16, 11), shade(metal), 2.5);
    }
}

void diamond(Canvas& c, const Tint& t) {
    const Color stone = t.first(0x48B8E0);
    const Shape whole = path("M26 20 H74 L93 43 L50 90 L7 43 Z");
    // A stroke lies half inside and half outside its path. At twice c.line the fill that follows
    // hides the inner half, and a border of about c.line is left outside.
    c.stroke(whole, ink, 2 * c.line);
    c.fill(whole, stone);
    // The facets share corners on the girdle at y 43, so a moved corner must be moved in each
    // facet that uses it. The lower middle triangle, from x 31 to 69, gets no fill of its own and
    // shows the plain stone.
    c.fill(path("M26 20 L7 43 H31 Z"), light(stone));
    c.fill(path("M26 20 H74 L50 43 Z"), mix(stone, bone, 0.45));
    c.fill(path("M26 20 L31 43 L50 43 Z"), mix(stone, bone, 0.75));
    c.fill(path("M7 43 H31 L50 90 Z"), mix(stone, bone, 0.15));
    c.fill(path("M69 43 H93 L50 90 Z"), shade(stone));
    c.fill(path("M74 20 L93 43 H69 Z"), mix(stone, shade(stone), 0.5));
    c.stroke(path("M7 43 H93 M31 43 L50 90 L69 43"), ink.faded(0.45), 1.6);
    // The facets were filled right up to the silhouette, so the edge is drawn once more, thinner,
    // on top of them.
    c.stroke(whole, ink, c.line * 0.6);
}

void gem(Canvas& c, const Tint& t) {
    const Color stone = t.first(rose);
    const Shape whole = polygon({{50, 8}, {84, 28}, {84, 70}, {50, 92}, {16, 70}, {16, 28}}, 4);
    cutout().add(whole, stone, {0.2, 0.06, 0.5}).draw(c);
    c.fill(polygon({{50, 26}, {68, 37}, {68, 61}, {50, 73}, {32, 61}, {32, 37}}), mix(stone, bone, 0.3));
    c.fill(polygon({{50, 26}, {32, 37}, {16, 28}, {50, 8}}), mix(stone, bone, 0.6));
    // This facet and the one before it lie on opposite sides, upper left light and lower right
    // dark, which sets the direction of the light. Both reach the outer edge, hence the second
    // outline below.
    c.fill(polygon({{50, 73}, {68, 61}, {84, 70}, {50, 92}}), shade(shade(stone)));
    c.stroke(whole, ink, c.line * 0.6);
}

// Points to the upper left.
void finger(Canvas& c, const Tint& t) {
    const Color skin = t.first(0xF3CDA2);
    // Drawn pointing up.
    const auto laid = [](const Shape& shape) { return shape.turned(-45).scaled(0.92).moved(1, -8); };
    const Shape palm = path("M28 52 V9 Q28 0 37 0 Q46 0 46 9 V47 Q62 43 79 55 Q79 74 68 84 H38 Q29 74 28 52 Z");
    // Each part goes through laid, so all of them turn, shrink and shift alike; one added without
    // it would stay upright. The shift comes last and is therefore neither turned nor scaled. The
    // palm follows the folded fingers to cover their lower ends, and the thumb lies over the palm.
    cutout()
        .add(laid(roundRect(33, 88, 40, 14, 4)), teal)
        .add(laid(roundRect(31, 80, 44, 13, 5)), bone)
        .add(laid(limb({73, 50}, {72, 62}, 14, 14)), skin)
        .add(laid(limb({61, 44}, {61, 60}, 16, 16)), skin)
        .add(laid(limb({49, 41}, {49, 60}, 16, 16)), skin)
        .add(laid(palm), skin)
        .add(laid(limb({25, 52}, {44, 70}, 13, 14)), skin)
        .draw(c);
}

void starSign(Canvas& c, const Tint& t) { cutout().add(star({50, 54}, 5, 47, 23, 7), t.first(gold), polished).draw(c); }

void plus(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M37 12 H63 V37 H88 V63 H63 V88 H37 V63 H12 V37 H37 Z"), t.first(healingGreen), {0.07, 0.03, 0.5})
        .draw(c);
}

void minus(Canvas& c, const Tint& t) { cutout().add(roundRect(12, 36, 76, 28, 5), t.first(ember)).draw(c); }

void equals(Canvas& c, const Tint& t) {
    // The bars cover y 22 to 44 and 56 to 78, which leaves a gap of 12 centered on 50.
    for (const double y : {22.0, 56.0}) cutout().add(roundRect(14, y, 72, 22, 5), t.first(brass)).draw(c);
}

void cross(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M30 12 L50 32 L70 12 L88 30 L68 50 L88 70 L70 88 L50 68 L30 88 L12 70 L32 50 L12 30 Z"),
             t.first(bone), {0.07, 0.03, 0.5})
        .draw(c);
}

void check(Canvas& c, const Tint& t) {
    cutout()
        .add(polygon({{8, 52}, {24, 36}, {42, 54}, {76, 14}, {93, 29}, {43, 88}}, 3), t.first(healingGreen),
             {0.08, 0.03, 0.5})
        .draw(c);
}

void pause(Canvas& c, const Tint& t) {
    cutout()
        .add(roundRect(20, 14, 22, 72, 5), t.first(bone), {0.07, 0.03, 0.5})
        .add(roundRect(58, 14, 22, 72, 5), t.first(bone), {0.07, 0.03, 0.5})
        .draw(c);
}

void arrow(Canvas& c, const Tint& t) {
    cutout()
        .add(polygon({{8, 50}, {52, 10}, {52, 32}, {92, 32}, {92, 68}, {52, 68}, {52, 90}}, 4), t.first(brass),
             {0.08, 0.03, 0.5})
        .draw(c);
}

void arrowhead(Canvas& c, const Tint& t) {
    cutout()
        .add(polygon({{18, 50}, {66, 8}, {84, 26}, {56, 50}, {84, 74}, {66, 92}}, 5), t.first(brass), {0.08, 0.03, 0.5})
        .draw(c);
}

// Drawing function and angle are template arguments, so each pair becomes a plain function with
// the usual signature and fits in the table without any captured state. Both must be known at
// compile time.
template <DrawObject draw, int degrees>

void turned(Canvas& c, const Tint& t) {
    // The outer call moves the origin to the center and turns; the inner one shifts the picture
    // back by 50. With 90 degrees the arrow's tip at (8, 50) becomes (-42, 0), turns to (0, -42)
    // and lands at (50, 8), pointing up.
    c.at({50, 50}, 1, degrees, [&] { c.at({-50, -50}, 1, [&] { draw(c, t); }); });
}

void exchange(Canvas& c, const Tint& t) {
    const Shape half = path("M6 36 L34 8 V26 H74 V46 H34 V64 Z");
    cutout()
        .add(half, t.first(brass), {0.08, 0.03, 0.5})
        .add(half.turned(180), t.other(teal), {0.08, 0.03, 0.5})
        .draw(c);
}

void cycle(Canvas& c, const Tint& t) {
    const Shape arc = path("M14 60 C6 26 40 4 68 18").add(path("M86 40 C94 74 60 96 32 82"));
    // Open lines get their border from two passes: ink at width 15, then color at 8, which leaves
    // 3.5 of ink on either side. In the other order the ink would bury the color.
    c.stroke(arc, ink, 15);
    c.stroke(arc, t.first(energyYellow), 8);
    const Shape tip = polygon({{62, 4}, {88, 26}, {58, 36}}, 2);
    // The second arc is the first after a half turn about (50, 50), as (14, 60) becomes (86, 40),
    // so one tip and its half turned copy serve both.
    cutout().add(tip, t.first(energyYellow)).add(tip.turned(180), t.first(energyYellow)).draw(c);
}

void point(Canvas& c, const Tint& t) {
    cutout().add(circle({50, 50}, 38), t.first(damageRed), polished).draw(c);
    // The ellipse's own center is given as the pivot, so the highlight tilts in place and does not
    // swing around the picture.
    c.fill(ellipse({36, 34}, 10, 7).turned(-35, {36, 34}), bone.faded(0.85));
}

void exclamation(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M36 10 H64 L59 62 H41 Z"), t.first(energyYellow))
        .add(circle({50, 79}, 11), t.first(energyYellow))
        .draw(c);
}

void question(Canvas& c, const Tint& t) { cutout().add(lettering("?", {50, 50}, 84), t.first(energyYellow)).draw(c); }

void lock(Canvas& c, const Tint& t) {
    const Shape bow = path("M28 50 V34 C28 4 72 4 72 34 V50 H59 V35 C59 20 41 20 41 35 V50 Z");
    // The bow's legs reach y 50 and the body starts at 44, so the body has to come second to hide
    // their ends.
    cutout().add(bow, steel).add(roundRect(16, 44, 68, 48, 10), t.first(brass), {0.12, 0.05, 0.5}).draw(c);
    c.fill(circle({50, 63}, 7).add(path("M46 66 H54 L57 82 H43 Z")), ink);
}

void key(Canvas& c, const Tint& t) {
    const Color metal = t.first(gold);
    // The ring is added last to cover the top of the shaft. The shaft's upper corners are about 21
    // from the ring's center, between the radii 12 and 27, so they stay out of the hole.
    cutout()
        .add(polygon({{46, 44}, {56, 54}, {26, 84}, {16, 74}}, 1), metal)
        .add(polygon({{33, 77}, {43, 87}, {36, 94}, {26, 84}}, 1), metal)
        .add(polygon({{22, 66}, {30, 74}, {20, 86}, {12, 78}}, 1), metal)
        .add(ring({65, 35}, 27, 12), metal, {0.08, 0.04, 0.5})
        .draw(c);
    c.stroke(circle({65, 35}, 12), ink, c.line * 0.8);
}

void gear(Canvas& c, const Tint& t) {
    const Color metal = t.first(steel);
    Shape wheel = circle({50, 50}, 31);
    // Eight teeth at steps of 45 degrees are merged into the disc. No pivot is passed, so this
    // relies on turned working about the hub at (50, 50). Each tooth reaches in to y 32, well past
    // the disc's edge at 19, and leaves no gap.
    for (int i = 0; i < 8; ++i) wheel.add(polygon({{40, 8}, {60, 8}, {64, 32}, {36, 32}}, 3).turned(45 * i));
    // The outline is drawn for the merged shape before it is filled, so the metal hides the lines
    // where teeth and disc overlap and only the outer border remains.
    c.stroke(wheel, ink, 2 * c.line);
    c.cut(wheel, metal, {0.1, 0.03, 0});
    cutout().add(circle({50, 50}, 13), mix(shade(metal), ink, 0.5)).draw(c);
}

void bubbleSign(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M20 14 H80 Q92 14 92 26 V58 Q92 70 80 70 H50 L28 90 L30 70 H20 Q8 70 8 58 V26 Q8 14 20 14 Z"),
             t.first(bone), {0.08, 0.03, 0.5})
        .draw(c);
    for (const double x : {30.0, 50.0, 70.0}) c.fill(circle({x, 43}, 6.5), t.other(leather));
}

void letter(Canvas& c, const Tint& t) {
    const Color sheet = t.first(parchment);
    cutout().add(roundRect(7, 20, 86, 62, 5), sheet).draw(c);
    // The folds end at y 50, where the flap's edge passes at about x 38.6 on the left, so the flap
    // drawn next seems to lie on top of them.
    c.stroke(path("M10 78 L38 50 M90 78 L62 50"), shade(sheet), 3);
    cutout().add(path("M9 22 H91 L54 57 Q50 60 46 57 Z"), light(sheet)).draw(c);
    cutout().add(circle({50, 57}, 12), t.other(ember), polished).draw(c);
}

void openLetter(Canvas& c, const Tint& t) {
    const Color sheet = t.first(parchment);
    cutout()
        .add(path("M8 46 L46 12 Q50 9 54 12 L92 46 V88 H8 Z"), shade(sheet))
        .add(roundRect(20, 22, 60, 56, 3), bone)
        .draw(c);
    for (const double y : {34.0, 44.0}) c.fill(roundRect(29, y, 42, 4, 2), t.other(leather).faded(0.6));
    // The front pocket goes over the sheet and hides its lower part. Its edge dips from y 48 at
    // the sides to 74 in the middle and clears both lines of writing, which end at 48.
    cutout().add(path("M8 48 L50 74 L92 48 V90 H8 Z"), sheet).draw(c);
}

void magnifier(Canvas& c, const Tint& t) {
    // The handle starts about 28 from the lens center, under the frame of radius 33, so it has to
    // be added before the two circles.
    cutout()
        .add(limb({62, 62}, {86, 86}, 13, 15), wood)
        .add(circle({42, 42}, 33), t.first(brass), polished)
        .add(circle({42, 42}, 22), 0xC9E6EC, {0.2, 0.05, 0.5})
        .draw(c);
    c.stroke(path("M29 40 Q31 29 42 28"), bone, 4);
}

void speaker(Canvas& c, const Tint& t) {
    cutout().add(path("M8 36 H28 L54 12 V88 L28 64 H8 Z"), t.first(brass)).draw(c);
    for (const Shape& wave : {path("M66 36 Q76 50 66 64"), path("M78 24 Q96 50 78 76")}) {
        c.stroke(wave, ink, 13);
        c.stroke(wave, t.first(brass), 7);
    }
}

void note(Canvas& c, const Tint& t) {
    const Color color = t.first(brass);
    cutout()
        .add(path("M34 16 L84 8 V68 H74 V32 L44 37 V78 H34 Z"), color)
        .add(ellipse({30, 78}, 16, 12), color)
        .add(ellipse({70, 69}, 16, 12), color)
        .draw(c);
}

// The colors are fixed here; the unnamed tint is only there to keep the signature that the table
// needs.
void barred(Canvas& c, const Tint&) {
    const Shape line = path("M14 14 L86 86");
    c.stroke(line, ink, 17);
    c.stroke(line, ember, 10);
}

void clock(Canvas& c, const Tint& t) {
    cutout()
        .add(circle({50, 50}, 43), t.first(brass), polished)
        .add(circle({50, 50}, 32), bone, {0.08, 0, 0.5})
        .draw(c);
    c.stroke(path("M50 30 V51 L64 60"), ink, 6);
    // One mark, centered on x 50 just inside the face, is turned by quarter turns to make twelve,
    // three, six and nine o'clock.
    for (int i = 0; i < 4; ++i) c.fill(rect(48.5, 21, 3, 6).turned(90 * i), leather);
}

void hourglass(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M26 18 H74 C74 40 56 44 56 50 C56 56 74 60 74 82 H26 C26 60 44 56 44 50 C44 44 26 40 26 18 Z"),
             0xC9E6EC)
        .draw(c);
    c.fill(path("M33 32 H67 C62 42 53 44 50 48 C47 44 38 42 33 32 Z M30 80 C32 66 44 66 50 62 C56 66 68 66 70 80 Z"),
           t.other(energyYellow));
    // The caps span y 7 to 20 and 80 to 93 and come last, covering the flat ends of the glass at
    // 18 and 82.
    cutout().add(roundRect(18, 7, 64, 13, 5), t.first(wood)).add(roundRect(18, 80, 64, 13, 5), t.first(wood)).draw(c);
}

}  // namespace

// The bare arrow and arrowhead point left and the other directions are turned versions of them.
// Two names differ from their functions: bubble is bubbleSign and star is starSign. A function
// named star in this namespace would hide the shape builder star that the drawings call.
const ObjectList& signsObjects() {
    static const ObjectList list = {
        {"arrow", arrow},
        {"arrow_down", turned<arrow, -90>},
        {"arrow_right", turned<arrow, 180>},
        {"arrow_up", turned<arrow, 90>},
        {"arrowhead", arrowhead},
        {"arrowhead_right", turned<arrowhead, 180>},
        {"barred", barred},
        {"bubble", bubbleSign},
        {"check", check},
        {"clock", clock},
        {"coin", coin},
        {"coins", coins},
        {"cross", cross},
        {"cycle", cycle},
        {"diamond", diamond},
        {"exchange", exchange},
        {"exclamation", exclamation},
        {"finger", finger},
        {"gear", gear},
        {"gem", gem},
        {"hourglass", hourglass},
        {"key", key},
        {"letter", letter},
        {"lock", lock},
        {"magnifier", magnifier},
        {"equals", equals},
        {"minus", minus},
        {"note", note},
        {"openLetter", openLetter},
        {"pause", pause},
        {"plus", plus},
        {"point", point},
        {"question", question},
        {"speaker", speaker},
        {"star", starSign},
    };
    return list;
}
