// What stands about in a town.

#include "content/pictures/objects/List.h"

using namespace art;

namespace {

// A chest is a box and one of two lids; animations move them one by one.
void chestBox(Canvas& c, const Tint& t) {
    const Color boards = t.first(wood), metal = t.other(gold);
    cutout().add(roundRect(8, 46, 84, 44, 4), boards, {0.12, 0.03, 0.5}).draw(c);
    c.fill(rect(11, 65, 78, 2.5), mix(shade(boards), ink, 0.3));
    // The bands sit at x 18 and 70 with a width of 12, the same as in chestLid, so they run on in
    // one line when the chest is closed.
    for (const double x : {18.0, 70.0}) cutout().add(rect(x, 46, 12, 44), metal).draw(c);
    // The lock plate starts at y 40, above the box's top at 46, and so overlaps the lid. That only
    // works if the box is drawn after the lid.
    cutout().add(roundRect(40, 40, 20, 26, 5), metal, polished).draw(c);
    c.fill(circle({50, 50}, 4).add(path("M48 51 H52 L54 60 H46 Z")), ink);
}

void chestLid(Canvas& c, const Tint& t) {
    // The lid's lower edge at y 48 reaches 2 units below the top of the box, which hides the seam
    // once the box is drawn over it.
    const Shape lid = path("M8 48 V36 C8 18 20 10 34 10 H66 C80 10 92 18 92 36 V48 Z");
    cutout().add(lid, t.first(wood), {0.1, 0.05, 0.5}).draw(c);
    for (const double x : {18.0, 70.0}) cutout().add(rect(x, 14, 12, 34), t.other(gold)).draw(c);
}

void chestOpenLid(Canvas& c, const Tint& t) {
    // The inside of the raised lid: a darkened mix of the chest's own wood, so that it still
    // follows the tint.
    cutout().add(path("M10 40 L16 10 Q50 -2 84 10 L90 40 Z"), mix(shade(t.first(wood)), ink, 0.35)).draw(c);
}

// The gold ignores the tint, whose parameter is kept unnamed for the common signature. The heap
// reaches down to y 52, below the box's top at 46, so that in an open chest the box hides its flat
// bottom.
void treasure(Canvas& c, const Tint&) {
    c.glow({50, 42}, 42, light(gold));
    cutout().add(path("M14 52 Q22 32 36 30 Q50 20 64 30 Q78 32 86 52 Z"), gold, polished).draw(c);
    for (const Point at : {Point{26, 43}, Point{39, 34}, Point{73, 42}, Point{52, 30}})
        cutout().add(circle(at, 7), light(gold), thinLined).draw(c);
    cutout().add(polygon({{55, 38}, {61, 31}, {70, 31}, {76, 38}, {65, 50}}, 1), rose, thinLined).draw(c);
}

// The same parts are also listed separately in the table, so a change to one shows up both here
// and wherever the part is used alone.
void chest(Canvas& c, const Tint& t) {
    chestLid(c, t);
    chestBox(c, t);
}

// Back to front: the lid behind, the treasure before it, the box last. The treasure fills the
// space between the lid's edge at y 40 and the box's top at 46.
void openChest(Canvas& c, const Tint& t) {
    chestOpenLid(c, t);
    treasure(c, t);
    chestBox(c, t);
}

void gift(Canvas& c, const Tint& t) {
    const Color box = t.first(rose), band = t.other(gold);
    // The band is drawn in two pieces, one on the box and one on the lid, because the lid covers
    // the top of the first. Both start at x 42 and are 16 wide, so they read as one ribbon. The
    // two loops are mirror images that meet at (50, 30), the lid's top edge.
    cutout()
        .add(roundRect(14, 44, 72, 48, 4), box)
        .add(rect(42, 44, 16, 48), band)
        .add(roundRect(8, 30, 84, 20, 4), mix(box, bone, 0.15))
        .add(rect(42, 30, 16, 20), band)
        .add(path("M50 30 C40 6 16 4 18 18 C19 28 38 30 50 30 Z"), band)
        .add(path("M50 30 C60 6 84 4 82 18 C81 28 62 30 50 30 Z"), band)
        .draw(c);
}

void bag(Canvas& c, const Tint& t) {
    // The clasp spans y 24 to 34 and is added last to cover the seam where neck and sack meet at
    // 28.
    cutout()
        .add(path("M34 28 C20 40 8 58 10 74 C12 90 26 94 50 94 C74 94 88 90 90 74 C92 58 80 40 66 28 Z"),
             t.first(leather), {0.16, 0.05, 0.5})
        .add(path("M30 8 Q40 14 50 8 Q60 14 70 8 L64 28 H36 Z"), t.first(leather))
        .add(roundRect(31, 24, 38, 10, 5), t.other(gold))
        .draw(c);
}

void scroll(Canvas& c, const Tint& t) {
    const Color sheet = t.first(parchment);
    cutout().add(rect(20, 16, 60, 68), sheet, {0.08, 0.0, 0.5}).draw(c);
    // The last line of writing is shorter: at y 56 the condition takes 14 off the 40, leaving 26,
    // while the lines at 34 and 45 keep their full width.
    for (const double y : {34.0, 45.0, 56.0})
        c.fill(roundRect(30, y, 40 - (y > 50 ? 14 : 0), 4.5, 2), t.other(leather).faded(0.65));
    // The rolls cover y 8 to 23 and 76 to 91, hiding the sheet's cut edges at 16 and 84. Each rod
    // is 84 wide against the roll's 68, so 8 units stick out at either end.
    for (const double y : {8.0, 76.0}) {
        cutout()
            .add(roundRect(8, y + 2, 84, 11, 5), wood)
            .add(roundRect(16, y, 68, 15, 7), mix(sheet, shade(sheet), 0.35))
            .draw(c);
    }
}

void book(Canvas& c, const Tint& t) {
    const Color cover = t.first(teal);
    cutout()
        .add(path("M18 20 L76 10 Q82 10 82 16 V78 L24 90 Q16 90 16 82 Z"), cover, {0.1, 0.04, 0.5})
        .add(path("M24 90 L82 78 L86 84 L30 95 Q20 96 18 86 Q20 90 24 90 Z"), bone)
        .draw(c);
    c.stroke(path("M27 20 V86"), shade(cover), 3.5);
    cutout().add(star({54, 46}, 4, 18, 8, 2), t.other(gold)).draw(c);
}

void openBook(Canvas& c, const Tint& t) {
    const Color sheet = bone;
    cutout()
        .add(path("M4 26 L50 34 L96 26 V88 L50 94 L4 88 Z"), t.first(teal))
        .add(path("M50 32 C40 20 24 16 10 18 V78 C26 76 40 80 50 88 C60 80 74 76 90 78 V18 C76 16 60 20 50 32 Z"),
             sheet, {0.05, 0.02, 0.5})
        .draw(c);
    c.stroke(path("M50 32 V88"), ink.faded(0.7), 2.5);
    // Only the lines of the left page are written out, from x 18 to 42; doubled supplies the right
    // page. They slope down towards the middle like the page edge.
    for (const double y : {34.0, 46.0, 58.0})
        c.stroke(Shape(path("M18 0 Q30 0 42 8").moved(0, y)).doubled(), t.other(leather).faded(0.6), 3.5);
}

void potion(Canvas& c, const Tint& t) {
    const Color liquid = t.first(ember);
    const Shape glass =
        path("M39 20 H61 V40 C80 48 86 58 86 68 C86 84 70 93 50 93 C30 93 14 84 14 68 C14 58 20 48 39 40 Z");
    cutout().add(glass, 0xD3E8EA).draw(c);
    // The liquid is clipped to the glass shrunk to 0.92, so a thin strip of glass shows around it.
    // The fills can therefore run well past the bottle.
    c.inside(glass.scaled(0.92, {50, 66}), [&] {
        c.fill(path("M0 60 Q25 53 50 60 T100 60 V100 H0 Z"), liquid);
        // In a path, T mirrors the previous control point, so (25, 53) gives (75, 67) and the
        // surface makes one wave. The way back has controls at (75, 72) and (25, 58), each 5
        // lower, so the light band is 5 thick all along.
        c.fill(path("M0 60 Q25 53 50 60 T100 60 V65 Q75 72 50 65 T0 65 Z"), light(liquid));
        c.fill(path("M62 100 Q92 86 80 54 H100 V100 Z"), shade(liquid));
    });
    c.fill(ellipse({30, 62}, 4.5, 9).turned(20, {30, 62}), bone.faded(0.9));
    // Redraws the glass edge over the liquid and the highlight, before the cork covers the top of
    // the neck.
    c.stroke(glass, ink, c.line * 0.5);
    cutout().add(roundRect(35, 7, 30, 15, 4), t.other(wood)).draw(c);
}

void flask(Canvas& c, const Tint& t) {
    const Color liquid = t.first(teal);
    const Shape glass = path("M36 18 H64 V34 L70 44 V84 Q70 93 61 93 H39 Q30 93 30 84 V44 L36 34 Z");
    cutout().add(glass, 0xD3E8EA).draw(c);
    // The surface is flat here, at y 50. The light strip comes last so that it runs across the
    // plain and the shaded part alike.
    c.inside(glass.scaled(0.88, {50, 64}), [&] {
        c.fill(rect(0, 50, 100, 50), liquid);
        c.fill(rect(58, 50, 42, 50), shade(liquid));
        c.fill(rect(0, 50, 100, 4), light(liquid));
    });
    c.stroke(glass, ink, c.line * 0.5);
    cutout().add(roundRect(34, 7, 32, 13, 4), t.other(wood)).draw(c);
}

void lantern(Canvas& c, const Tint& t) {
    const Color metal = t.other(iron), flame = t.first(energyYellow);
    // The handle's ends at (34, 26) and (66, 26) lie almost on the roof's slope, which is at y
    // 25.6 there, so the roof drawn last closes over them.
    c.stroke(path("M34 26 C34 2 66 2 66 26"), ink, 10);
    c.stroke(path("M34 26 C34 2 66 2 66 26"), metal, 4.5);
    cutout().add(roundRect(26, 34, 48, 46, 6), mix(flame, ember, 0.45)).draw(c);
    // The glow belongs between pane and flame: earlier the pane would cover it, later it would
    // wash over the flame.
    c.glow({50, 58}, 27, light(flame));
    c.fill(path("M50 40 C60 52 61 58 58 65 C55 71 45 71 42 65 C39 58 46 54 50 40 Z"), bone);
    for (const double x : {26.0, 68.0}) cutout().add(rect(x, 32, 6, 50), metal).draw(c);
    cutout().add(path("M50 16 L80 34 H20 Z"), metal).add(roundRect(20, 78, 60, 13, 4), metal).draw(c);
}

void candle(Canvas& c, const Tint& t) {
    cutout().add(ellipse({50, 84}, 38, 11), brass).add(roundRect(34, 42, 32, 44, 6), t.first(bone)).draw(c);
    // The flame has its own cutout below so that the glow can lie over the wick end of the candle,
    // whose top is at y 42, and still stay behind the flame.
    c.glow({50, 22}, 22, energyYellow.faded(0.7));
    cutout().add(path("M50 6 C62 20 62 38 50 40 C38 38 38 20 50 6 Z"), t.other(energyYellow)).draw(c);
}

void mask(Canvas& c, const Tint& t) {
    const Color face = t.first(bone);
    cutout().add(path("M10 14 Q50 26 90 14 C94 50 84 84 50 95 C16 84 6 50 10 14 Z"), face, {0.12, 0.04, 0.5}).draw(c);
    // Eyes and cheeks are given for the left half only and completed by doubled, while the mouth
    // crosses the middle and is drawn whole.
    c.fill(path("M22 42 Q32 30 44 42 Q33 50 22 42 Z").doubled(), ink);
    c.fill(path("M28 62 Q50 78 72 62 Q66 84 50 84 Q34 84 28 62 Z"), ink);
    c.fill(path("M20 54 Q28 50 33 56 Q26 62 20 54 Z").doubled(), t.other(rose).faded(0.75));
}

void crown(Canvas& c, const Tint& t) {
    const Color metal = t.first(gold);
    // The balls sit on the tips of the points, the middle one exactly at (50, 12). They are
    // separate circles, so moving a point means moving its ball.
    cutout()
        .add(path("M14 76 L6 28 L30 48 L50 12 L70 48 L94 28 L86 76 Z"), metal, polished)
        .add(roundRect(12, 72, 76, 17, 5), metal)
        .add(circle({50, 12}, 7), t.other(rose))
        .add(circle({8, 27}, 6), t.other(rose))
        .add(circle({92, 27}, 6), t.other(rose))
        .draw(c);
    for (const double x : {30.0, 50.0, 70.0}) c.fill(circle({x, 80}, 4), t.other(rose));
}

void trophy(Canvas& c, const Tint& t) {
    const Color metal = t.first(gold);
    // The handles come first so that the cup covers their inner ends. The second is the first
    // mirrored at x 50: 28 becomes 72 and 4 becomes 96.
    for (const Shape& handle : {path("M28 20 C4 14 6 50 34 50"), path("M72 20 C96 14 94 50 66 50")}) {
        c.stroke(handle, ink, 14);
        c.stroke(handle, metal, 7);
    }
    cutout()
        .add(path("M45 58 H55 V78 H45 Z"), shade(metal))
        .add(path("M22 10 H78 C78 44 68 62 50 62 C32 62 22 44 22 10 Z"), metal, polished)
        .add(roundRect(26, 78, 48, 14, 4), t.other(wood))
        .draw(c);
    c.fill(star({50, 32}, 5, 13, 6, 1), light(metal));
}

// The head of one, as it is carved on ships and gables.
void dragon(Canvas& c, const Tint& t) {
    const Color scales = t.first(gold);
    cutout()
        .add(path("M30 34 C18 26 10 16 8 2 C22 8 36 12 46 22 Z"), t.other(bone))
        .add(path("M22 97 C8 64 16 32 46 20 C66 14 82 26 94 42 C98 48 96 56 90 58 L64 62 C58 72 62 86 72 97 Z"), scales,
             polished)
        .add(path("M60 62 L88 60 C90 70 78 76 62 74 Z"), shade(scales))
        .draw(c);
    // Three teeth, each 7 wide and 9 apart, leave gaps of 2. They come after the jaws, so they
    // hang from the upper one over the lower.
    for (const double x : {68.0, 77.0, 86.0}) c.fill(polygon({{x, 58}, {x + 7, 57}, {x + 4, 66}}), bone);
    c.fill(ellipse({56, 38}, 7, 6), ink);
    // The spark sits 2 units to the right of and above the pupil's center, and has to be drawn
    // after the pupil.
    c.fill(ellipse({58, 36}, 2.4, 2.4), bone);
    c.fill(ellipse({88, 46}, 2.6, 2), ink);
    c.stroke(path("M24 60 Q34 58 42 64 M24 74 Q36 70 46 78 M30 46 Q36 46 42 52"), shade(scales), 3);
}

void medal(Canvas& c, const Tint& t) {
    // The medal's disc begins at y 34 and hides the ends of both ribbons at 44. The second ribbon
    // is darker so that the two can be told apart where they cross.
    cutout()
        .add(path("M24 4 H46 L56 44 H36 Z"), t.other(ember))
        .add(path("M76 4 H54 L44 44 H64 Z"), shade(t.other(ember)))
        .add(circle({50, 64}, 30), t.first(gold), polished)
        .draw(c);
    c.fill(star({50, 65}, 5, 18, 8, 2), light(t.first(gold)));
}

void flag(Canvas& c, const Tint& t) {
    // The cloth's straight side at x 28 is also the right side of the pole, which spans 18 to 28.
    // The pole is added second and so closes the joint cleanly.
    cutout()
        .add(path("M28 14 C46 4 60 26 90 14 V56 C60 68 46 46 28 56 Z"), t.first(ember), {0.12, 0.04, 0.5})
        .add(roundRect(18, 6, 10, 88, 4), wood)
        .add(circle({23, 8}, 7), t.other(gold))
        .draw(c);
}

void skull(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M30 66 H70 V88 Q70 93 64 93 H36 Q30 93 30 88 Z"), t.first(bone))
        .add(path("M50 8 C80 8 92 28 90 48 C88 64 78 72 66 74 H34 C22 72 12 64 10 48 C8 28 20 8 50 8 Z"), t.first(bone),
             {0.12, 0.04, 0.5})
        .draw(c);
    // One socket is drawn and doubled makes the pair; the nose and the tooth lines are already
    // symmetrical about x 50.
    c.fill(path("M22 48 C22 36 42 34 43 47 C44 60 24 62 22 48 Z").doubled(), ink);
    c.fill(path("M50 58 L56 68 H44 Z"), ink);
    c.stroke(path("M42 78 V92 M50 78 V92 M58 78 V92"), ink, 2.5);
}

void heart(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M50 92 C20 70 6 52 6 34 C6 8 38 4 50 26 C62 4 94 8 94 34 C94 52 80 70 50 92 Z"), t.first(rose),
             polished)
        .draw(c);
    c.fill(ellipse({27, 32}, 9, 6).turned(-40, {27, 32}), bone.faded(0.8));
}

void ticket(Canvas& c, const Tint& t) {
    const Color sheet = t.first(parchment);
    // The ticket is laid out straight and each piece is turned by the same -14 degrees. The fold
    // line and the star need that very angle, or they would no longer sit square on the paper.
    const Shape outline = path("M8 26 H92 V42 C82 44 82 58 92 60 V76 H8 V60 C18 58 18 44 8 42 Z").turned(-14);
    cutout().add(outline, sheet, {0.08, 0.04, 0.5}).draw(c);
    c.stroke(path("M32 30 V72").turned(-14), t.other(ember), 3);
    c.fill(star({59, 51}, 5, 15, 7, 1).turned(-14), t.other(ember));
}

void dice(Canvas& c, const Tint& t) {
    const Color side = t.first(bone);
    // The three faces share the corner (50, 50) and their edges, and get light, plain and dark
    // versions of one color so that they read as a cube.
    cutout()
        .add(path("M50 8 L90 28 L50 50 L10 28 Z"), light(side))
        .add(path("M10 28 L50 50 V94 L10 72 Z"), side)
        .add(path("M90 28 L50 50 V94 L90 72 Z"), shade(side))
        .draw(c);
    c.fill(ellipse({50, 28}, 9, 5), t.other(ember));
    // The spots are flattened to suit their face: wide on top, narrow on the sides. The faces show
    // one, two and four.
    for (const Point at : {Point{22, 44}, Point{38, 76}}) c.fill(ellipse(at, 5, 7), ink);
    for (const Point at : {Point{62, 58}, Point{78, 50}, Point{62, 78}, Point{78, 70}})
        c.fill(ellipse(at, 4.5, 6.5), ink);
}

void clover(Canvas& c, const Tint& t) {
    const Color leaf = t.first(moss);
    cutout().add(strand({{50, 52}, {54, 74}, {66, 92}}, 6, 8), shade(leaf)).draw(c);
    Cutout leaves;
    // One leaf with its tip at the pivot (50, 48) is turned to 45, 135, 225 and 315 degrees, so
    // the leaves lie on the diagonals. They are gathered in one cutout and reach the canvas only
    // with the draw after the loop.
    for (int i = 0; i < 4; ++i)
        leaves.add(path("M50 48 C34 40 26 22 36 13 C42 8 48 12 50 18 C52 12 58 8 64 13 C74 22 66 40 50 48 Z")
                       .turned(90 * i + 45, {50, 48}),
                   leaf, {0.14, 0.05, 0.5});
    leaves.draw(c);
}

void barrel(Canvas& c, const Tint& t) {
    const Color staves = t.first(wood);
    cutout().add(path("M24 10 H76 C90 34 90 66 76 92 H24 C10 66 10 34 24 10 Z"), staves, {0.16, 0.05, 0.5}).draw(c);
    c.stroke(path("M38 12 C32 40 32 62 38 90 M62 12 C68 40 68 62 62 90"), shade(shade(staves)), 2.5);
    for (const double y : {24.0, 68.0}) cutout().add(rect(16, y, 68, 9), t.other(iron)).draw(c);
    // The lid covers y 5 to 17 and comes last, hiding the upper ends of the stave lines at 12.
    cutout().add(ellipse({50, 11}, 26, 6), light(staves)).draw(c);
}

void bell(Canvas& c, const Tint& t) {
    // Clapper and top knob go first. The body ends at y 80, so of the clapper, which spans 74 to
    // 94, only the lower part shows.
    cutout()
        .add(circle({50, 84}, 10), shade(t.first(gold)))
        .add(circle({50, 14}, 8), t.first(gold))
        .add(path("M50 14 C74 14 76 36 78 56 C79 66 90 70 90 80 H10 C10 70 21 66 22 56 C24 36 26 14 50 14 Z"),
             t.first(gold), polished)
        .draw(c);
}

void horn(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M8 40 C30 64 58 56 74 14 L94 42 C76 88 30 94 6 54 Z"), t.first(parchment), {0.18, 0.06, 0.5})
        .add(path("M72 10 L96 42 L88 50 L66 20 Z"), t.other(gold))
        .add(limb({12, 46}, {6, 40}, 14, 9), t.other(gold))
        .draw(c);
}

void drum(Canvas& c, const Tint& t) {
    cutout().add(path("M10 34 V72 C10 98 90 98 90 72 V34 Z"), t.first(ember), {0.12, 0.04, 0.5}).draw(c);
    // The cord goes between the body and the skin. Its upper points stay just below the skin, as
    // at x 44, where the cord is at y 54 and the skin ends near 51.
    c.stroke(path("M12 48 L28 84 L44 54 L60 88 L74 52 L88 74"), gold, 4);
    cutout()
        .add(ellipse({50, 34}, 40, 17), t.other(parchment))
        .add(limb({62, 32}, {92, 6}, 7, 6), wood)
        .add(limb({40, 34}, {12, 8}, 7, 6), wood)
        .draw(c);
}

void lute(Canvas& c, const Tint& t) {
    cutout()
        .add(polygon({{56, 38}, {64, 46}, {90, 18}, {82, 10}}, 1), mix(wood, ink, 0.25))
        .add(polygon({{80, 6}, {96, 22}, {90, 28}, {74, 12}}, 2), leather)
        .add(path("M60 32 C74 48 66 92 34 92 C8 92 4 66 14 52 C26 36 44 38 60 32 Z"), t.first(0xC98A4A),
             {0.14, 0.05, 0.5})
        .draw(c);
    c.fill(circle({40, 62}, 10), ink);
    // The two strings run parallel, shifted by (4, 4), and follow the sound hole so that they
    // cross it.
    c.stroke(path("M26 80 L82 18 M30 84 L86 22"), bone, 2);
}

void feather(Canvas& c, const Tint& t) {
    cutout().add(path("M14 92 C10 50 34 12 90 6 C92 40 70 76 26 80 Z"), t.first(bone), {0.14, 0.05, 0.5}).draw(c);
    c.stroke(path("M10 94 Q34 52 80 16"), t.other(leather), 4);
    c.stroke(path("M42 48 L40 34 M54 37 L55 22 M46 54 L62 54 M57 42 L74 38"), shade(t.first(bone)), 3);
}

void button(Canvas& c, const Tint& t) {
    cutout()
        .add(circle({50, 50}, 42), t.first(brass), polished)
        .add(circle({50, 50}, 30), mix(t.first(brass), shade(t.first(brass)), 0.5))
        .draw(c);
    for (const Point at : {Point{41, 41}, Point{59, 41}, Point{41, 59}, Point{59, 59}}) c.fill(circle(at, 5), ink);
}

void thimble(Canvas& c, const Tint& t) {
    const Color metal = t.first(gold);
    cutout()
        .add(path("M28 20 C30 4 70 4 72 20 L80 76 H20 Z"), metal, polished)
        .add(roundRect(12, 74, 76, 16, 7), metal)
        .draw(c);
    for (int row = 0; row < 4; ++row) {
        // Dots are 10 apart across and 12 down, and each row starts 0.8 further left: the first
        // row runs from x 35 to 65, the fourth from 32.6 to 62.6. The constants with decimals keep
        // the coordinates floating point inside the braces.
        for (int column = 0; column < 4; ++column)
            c.fill(circle({35 + 10.0 * column - row * 0.8, 24.0 + 12 * row}, 2.6), shade(shade(metal)));
    }
}

void stone(Canvas& c, const Tint& t) {
    const Color color = t.first(iron);
    cutout()
        .add(polygon({{10, 62}, {26, 28}, {58, 16}, {88, 36}, {92, 68}, {66, 88}, {26, 86}}, 9), color,
             {0.2, 0.05, 0.5})
        .draw(c);
    c.fill(polygon({{32, 36}, {56, 26}, {66, 40}, {42, 52}}, 4), light(color).faded(0.8));
    // Both cracks begin at corners of the light facet, (66, 40) and (42, 52), and so continue its
    // edges.
    c.stroke(path("M66 40 L84 50 M42 52 L36 74"), shade(shade(color)), 3);
}

void jar(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M22 30 H78 C92 40 92 82 80 92 H20 C8 82 8 40 22 30 Z"), t.first(teal), {0.14, 0.05, 0.5})
        .add(roundRect(20, 12, 60, 20, 6), t.other(gold))
        .draw(c);
    cutout().add(roundRect(26, 50, 48, 24, 4), bone).draw(c);
    c.fill(star({50, 62}, 4, 10, 4, 1), t.first(teal));
}

void whistle(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M6 30 H70 V44 H56 C64 64 52 90 32 90 C10 90 4 66 14 52 L6 46 Z").moved(10, -4), t.first(steel),
             {0.14, 0.06, 0.5})
        .add(ring({84, 33}, 10, 5), t.other(ember))
        .draw(c);
    // The body is shifted by (10, -4) after it is drawn, but the hole is given in final
    // coordinates. In the body's own numbers it would be at (33, 66).
    c.fill(circle({43, 62}, 8), ink);
}

void rosette(Canvas& c, const Tint& t) {
    const Color cloth = t.first(ember);
    // The tails are mirror images that overlap between x 48 and 52. They come first so that the
    // rosette hides where they start.
    cutout()
        .add(path("M34 54 L24 96 L38 86 L48 94 L52 60 Z"), shade(cloth))
        .add(path("M66 54 L76 96 L62 86 L52 94 L48 60 Z"), shade(cloth))
        .add(star({50, 38}, 12, 36, 29, 3), cloth)
        .add(circle({50, 38}, 17), t.other(gold), polished)
        .draw(c);
}

void keys(Canvas& c, const Tint& t) {
    c.stroke(circle({50, 24}, 16), ink, 11);
    c.stroke(circle({50, 24}, 16), t.other(steel), 5);
    for (const double degrees : {32.0, 0.0, -32.0}) {
        // Each key is drawn in its own coordinates, with the origin near the bottom of the ring
        // and a scale of 0.62. The ring passes y 40, which is (40 - 30) / 0.62, about 16, for the
        // upright key, and its hole spans 9 to 27, so the ring runs through the hole. The later
        // keys lie over the earlier ones.
        c.at({50, 30}, 0.62, degrees, [&] {
            cutout()
                .add(roundRect(-5, 30, 10, 66, 2), t.first(gold))
                .add(rect(5, 74, 14, 8), t.first(gold))
                .add(rect(5, 88, 11, 8), t.first(gold))
                .add(ring({0, 18}, 20, 9), t.first(gold))
                .draw(c);
        });
    }
}

void sock(Canvas& c, const Tint& t) {
    const Shape whole = path("M36 8 H76 V54 C76 76 62 94 34 94 C8 94 6 70 24 66 C34 62 36 56 36 48 Z");
    cutout().add(whole, t.first(ember), {0.14, 0.05, 0.5}).draw(c);
    // Stripes and toe patch are plain shapes larger than the sock; the clip trims them to its
    // outline. They paint over the inner half of the outline, so it is drawn again afterwards.
    c.inside(whole, [&] {
        c.fill(rect(20, 34, 70, 9).add(rect(20, 52, 70, 9)), t.other(bone));
        c.fill(circle({16, 86}, 18), t.other(bone));
    });
    c.stroke(whole, ink, c.line * 0.6);
    cutout().add(roundRect(30, 5, 52, 18, 6), t.other(bone)).draw(c);
}

void hat(Canvas& c, const Tint& t) {
    const Color felt = t.first(0x3A3346);
    // The brim follows the crown and the band: its upper edge rises to y 66 in the middle and
    // covers the band's end at 68 and the crown's at 74. The darker ellipse closes the top.
    cutout()
        .add(path("M24 12 H76 L72 74 H28 Z"), felt, {0.14, 0.05, 0.5})
        .add(rect(27, 54, 46, 14), t.other(rose))
        .add(path("M4 72 C30 64 70 64 96 72 C98 90 2 90 4 72 Z"), felt, {0.14, 0.05, 0.5})
        .add(ellipse({50, 12}, 26, 6), shade(felt))
        .draw(c);
}

void fan(Canvas& c, const Tint& t) {
    const Point pivot{50, 82};
    // Six blades of 15 degrees fill -45 to 45, the same range as the gold part below; a change in
    // their number or width must keep that sum. Even blades are light and odd ones plain, and each
    // is drawn before the next.
    for (int i = 0; i < 6; ++i)
        cutout()
            .add(sector(pivot, 66, -45 + 15 * i, -30 + 15 * i), i % 2 ? t.first(rose) : light(t.first(rose)),
                 {0.08, 0.03, 0.5})
            .draw(c);
    cutout().add(sector(pivot, 26, -45, 45), t.other(gold)).add(circle(pivot, 6), ember).draw(c);
}

void ribbonBow(Canvas& c, const Tint& t) {
    const Color cloth = t.first(teal);
    // Tails, loops, then the knot, which hides where the halves meet in the middle.
    cutout()
        .add(path("M44 54 L22 94 L34 88 L42 96 L56 58 Z").doubled(), shade(cloth))
        .add(path("M50 48 C36 20 10 12 6 26 C2 46 8 66 14 72 C24 74 40 60 50 48 Z").doubled(), cloth, {0.14, 0.05, 0.5})
        .add(roundRect(38, 36, 24, 26, 8), t.other(light(cloth)))
        .draw(c);
}

void kite(Canvas& c, const Tint& t) {
    // The tail starts at (44, 66), inside the kite, and is drawn first so that the kite covers its
    // end. The path is written out twice, for ink and for color, and the two must stay the same.
    c.stroke(path("M44 66 C34 74 46 84 32 90 C24 94 20 88 10 96"), ink, 8);
    c.stroke(path("M44 66 C34 74 46 84 32 90 C24 94 20 88 10 96"), bone, 3);
    const Shape whole = path("M72 4 L94 42 L42 70 L38 22 Z");
    cutout().add(whole, t.first(0x4F8FC0), {0.12, 0.04, 0.5}).draw(c);
    // Two opposite panels that touch at (60, 36) get the second color. The spars and the outline
    // follow, since the fill would otherwise cover them.
    c.inside(whole, [&] { c.fill(path("M72 4 L94 42 L60 36 Z M60 36 L42 70 L38 22 Z"), t.other(ember)); });
    c.stroke(path("M72 4 L42 70 M38 22 L94 42"), ink, 3);
    c.stroke(whole, ink, c.line * 0.6);
}

void crane(Canvas& c, const Tint& t) {
    const Color sheet = t.first(bone);
    cutout()
        .add(polygon({{40, 54}, {6, 14}, {58, 40}}, 1), shade(sheet))
        .add(polygon({{36, 56}, {84, 56}, {56, 86}}, 1), sheet, {0.14, 0.05, 0.5})
        .add(polygon({{50, 58}, {72, 6}, {72, 56}}, 1), light(sheet), {0.16, 0.05, 0.5})
        .add(polygon({{74, 58}, {96, 34}, {88, 62}}, 1), sheet)
        .add(polygon({{38, 58}, {4, 70}, {46, 70}}, 1), t.other(shade(sheet)))
        .draw(c);
}

void reel(Canvas& c, const Tint& t) {
    cutout().add(circle({46, 50}, 40), t.first(iron), polished).draw(c);
    // The reel is centered at x 46, not 50, so the pivot has to be given. Five holes at 72 degrees
    // complete the circle; each lies 23 from the hub with radius 9, which keeps it between 14 and
    // 32, inside the rim at 40.
    for (int i = 0; i < 5; ++i) c.fill(circle({46, 27}, 9).turned(72 * i, {46, 50}), ink);
    c.fill(circle({46, 50}, 5), ink);
    cutout().add(path("M52 84 C70 92 84 88 97 80 V94 C80 100 62 100 46 92 Z"), t.other(brass)).draw(c);
}

void snowglobe(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M22 74 H78 L88 94 H12 Z"), t.other(wood))
        .add(circle({50, 44}, 38), t.first(0xA8D8EC), {0.16, 0.05, 0.5})
        .draw(c);
    // The scene is clipped 2 units inside the globe's radius of 38, which leaves a ring of glass
    // around it. Snow, tree and flakes are painted in that order, so flakes can fall in front of
    // the tree.
    c.inside(circle({50, 44}, 36), [&] {
        c.fill(path("M0 100 V62 Q50 50 100 62 V100 Z"), bone);
        c.fill(path("M50 20 L66 58 H34 Z"), 0x3F7D4E);
        for (const Point at : {Point{28, 30}, Point{70, 26}, Point{76, 46}, Point{30, 50}, Point{52, 14}})
            c.fill(circle(at, 3.5), bone);
    });
    c.fill(ellipse({30, 26}, 9, 5).turned(-40, {30, 26}), bone.faded(0.85));
}

void harp(Canvas& c, const Tint& t) {
    const Shape frame = path("M24 90 L20 30 C20 6 46 6 56 20 C64 30 76 28 86 16 L70 82 Z");
    c.fill(frame, mix(t.first(gold), ink, 0.8));
    c.stroke(frame, ink, 15);
    c.stroke(frame, t.first(gold), 8);
    // The strings stand at x 32, 41, 50, 59 and 68 and all end at y 82. The first two start
    // higher, at 22 instead of 30, to follow the frame's upper edge.
    for (int i = 0; i < 5; ++i)
        c.stroke(Shape().moveTo({32.0 + 9 * i, i < 2 ? 22.0 : 30}).lineTo({32.0 + 9 * i, 82}), bone, 2);
}

void flute(Canvas& c, const Tint& t) {
    cutout()
        .add(limb({14, 84}, {86, 16}, 13, 13), t.first(wood), {0.2, 0.08, 0.5})
        .add(limb({74, 28}, {78, 24}, 16, 16), t.other(gold))
        .add(limb({24, 75}, {28, 71}, 16, 16), t.other(gold))
        .draw(c);
    // The holes follow the middle of the tube, which rises 68 over a width of 72: a step of 9
    // across needs 9 * 68 / 72 = 8.5 up. If the tube's ends move, both steps have to be worked out
    // again.
    for (int i = 0; i < 4; ++i) c.fill(circle({38.0 + 9 * i, 61.5 - 8.5 * i}, 3.5), ink);
}

}  // namespace

// The names are matched as written here, so their case counts: ribbonbow is all lower case
// although its function is ribbonBow, while openBook and chestLid keep their capitals.
const ObjectList& townObjects() {
    static const ObjectList list = {
        {"bag", bag},
        {"barrel", barrel},
        {"bell", bell},
        {"book", book},
        {"button", button},
        {"candle", candle},
        {"chest", chest},
        {"chestBox", chestBox},
        {"chestLid", chestLid},
        {"chestOpenLid", chestOpenLid},
        {"clover", clover},
        {"crane", crane},
        {"crown", crown},
        {"dice", dice},
        {"dragon", dragon},
        {"drum", drum},
        {"fan", fan},
        {"feather", feather},
        {"flag", flag},
        {"flask", flask},
        {"flute", flute},
        {"gift", gift},
        {"harp", harp},
        {"hat", hat},
        {"heart", heart},
        {"horn", horn},
        {"jar", jar},
        {"keys", keys},
        {"kite", kite},
        {"lantern", lantern},
        {"lute", lute},
        {"mask", mask},
        {"medal", medal},
        {"openBook", openBook},
        {"openChest", openChest},
        {"potion", potion},
        {"reel", reel},
        {"ribbonbow", ribbonBow},
        {"rosette", rosette},
        {"scroll", scroll},
        {"skull", skull},
        {"snowglobe", snowglobe},
        {"sock", sock},
        {"stone", stone},
        {"thimble", thimble},
        {"ticket", ticket},
        {"treasure", treasure},
        {"trophy", trophy},
        {"whistle", whistle},
    };
    return list;
}
