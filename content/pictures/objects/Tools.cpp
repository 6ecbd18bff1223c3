// Weapons and tools.

#include "content/pictures/objects/List.h"

using namespace art;

namespace {

void sword(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M40 62 L76 12 Q88 6 92 8 Q94 12 88 24 L46 68 Z"), t.first(steel), polished)
        .add(limb({30, 52}, {54, 78}, 9, 9), t.other(brass))
        .add(limb({40, 66}, {22, 84}, 9, 8), leather)
        .add(circle({18, 87}, 7), t.other(brass))
        .draw(c);
    // The groove follows the blade and needs to be drawn after it.
    c.stroke(path("M47 58 L82 18"), shade(t.first(steel)), 2.5);
}

// The first sword is drawn by the function above, and the second is its mirror image laid over it.
// The blade reuses the same path text through mirrored, while the other parts are mirrored by hand
// as 100 - x: the pommel at 18 becomes 82. A change to one sword has to be repeated here.
void swords(Canvas& c, const Tint& t) {
    sword(c, t);
    cutout()
        .add(path("M40 62 L76 12 Q88 6 92 8 Q94 12 88 24 L46 68 Z").mirrored(), t.first(steel), polished)
        .add(limb({70, 52}, {46, 78}, 9, 9), t.other(brass))
        .add(limb({60, 66}, {78, 84}, 9, 8), leather)
        .add(circle({82, 87}, 7), t.other(brass))
        .draw(c);
    c.stroke(path("M53 58 L18 18"), shade(t.first(steel)), 2.5);
}

void hammer(Canvas& c, const Tint& t) {
    cutout()
        .add(limb({58, 42}, {20, 86}, 10, 12), t.other(wood))
        .add(polygon({{38, 12}, {88, 54}, {72, 74}, {22, 32}}, 7), t.first(iron), polished)
        .add(polygon({{46, 19}, {56, 27}, {40, 47}, {30, 39}}, 1), mix(t.first(iron), brass, 0.7))
        .draw(c);
}

void shieldSign(Canvas& c, const Tint& t) {
    const Shape outline = path("M50 6 C62 15 76 17 89 16 C90 52 80 78 50 95 C20 78 10 52 11 16 C24 17 38 15 50 6 Z");
    cutout().add(outline, t.other(brass), polished).add(outline.scaled(0.76, {50, 48}), t.first(teal)).draw(c);
    // The two colored quarters are large rectangles cut to the shield's shape. They meet at (50,
    // 48), the same point the inner shield is scaled about, so they stay centered. The clip at
    // 0.74 is a little smaller than the field at 0.76.
    c.inside(outline.scaled(0.74, {50, 48}),
             [&] { c.fill(path("M50 0 H100 V48 H50 Z M0 48 H50 V100 H0 Z"), mix(t.first(teal), bone, 0.35)); });
    // Drawn after the quarters, because they come close enough to the field's edge to paint over
    // its inner line.
    c.stroke(outline.scaled(0.76, {50, 48}), ink, c.line * 0.6);
}

void target(Canvas& c, const Tint& t) {
    cutout().add(circle({50, 50}, 43), t.first(ember)).draw(c);
    // The discs go from large to small, 43, 32, 21 and 10, so each leaves a ring about 11 wide of
    // the one before. In any other order a larger disc would hide a smaller one.
    c.fill(circle({50, 50}, 32), bone);
    c.fill(circle({50, 50}, 21), t.first(ember));
    c.fill(circle({50, 50}, 10), bone);
    cutout().add(polygon({{54, 50}, {50, 46}, {84, 8}, {92, 16}}, 1), wood).draw(c);
}

void anvil(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M30 66 H72 L80 88 H22 Z"), mix(t.first(iron), ink, 0.2))
        .add(path("M6 30 H94 V44 C80 46 70 52 68 68 H34 C34 56 26 50 6 44 Z"), t.first(iron), polished)
        .draw(c);
}

void broom(Canvas& c, const Tint& t) {
    cutout()
        .add(limb({92, 8}, {46, 54}, 8, 8), wood)
        .add(path("M36 46 L56 66 C52 84 38 94 20 94 L6 80 C6 62 18 50 36 46 Z"), t.first(0xE0B25A), {0.14, 0.05, 0.5})
        .add(polygon({{36, 40}, {62, 66}, {55, 73}, {29, 47}}, 3), t.other(ember))
        .draw(c);
    // The straw color is derived again from the same value as the bristles above; change both
    // together.
    c.stroke(path("M30 60 L12 78 M38 68 L20 88 M46 74 L34 90"), mix(shade(t.first(0xE0B25A)), leather, 0.5), 2.5);
}

void dagger(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M46 56 L82 10 Q92 6 90 18 L56 66 Z"), t.first(steel), polished)
        .add(limb({36, 48}, {64, 74}, 8, 8), t.other(brass))
        .add(limb({46, 64}, {22, 90}, 12, 10), leather)
        .draw(c);
    c.stroke(path("M54 56 L82 20"), shade(t.first(steel)), 3);
}

void scissors(Canvas& c, const Tint& t) {
    const Color metal = t.first(steel);
    cutout()
        .add(path("M44 62 L62 8 Q72 6 70 18 L56 66 Z"), metal, polished)
        .add(path("M56 62 L38 8 Q28 6 30 18 L44 66 Z"), metal, polished)
        .draw(c);
    // A ring of radius 13 with an ink stroke of 14 covers radii 6 to 20, which leaves a finger
    // hole of radius 6. The color at width 7 keeps 3.5 of ink on both sides.
    for (const double x : {28.0, 72.0}) {
        c.stroke(circle({x, 78}, 13), ink, 14);
        c.stroke(circle({x, 78}, 13), t.other(ember), 7);
    }
    cutout().add(circle({50, 58}, 6), gold, polished).draw(c);
}

void anchor(Canvas& c, const Tint& t) {
    const Color metal = t.first(iron);
    // The ring comes before the shank, whose top at y 26 then covers the ring's lower edge.
    c.stroke(circle({50, 17}, 8), ink, 13);
    c.stroke(circle({50, 17}, 8), metal, 6);
    // The path is joined from three literals. The space that ends the second one keeps 12 and 38
    // apart; without it they would read as 1238.
    Shape whole = path(
        "M44 26 H56 V78 C70 76 80 68 82 56 L72 58 L88 38 L97 60 L92 58 C88 80 72 92 50 95 C28 92 12 80 8 58 L3 60 L12 "
        "38 L28 58 L18 56 C20 68 30 76 44 78 Z");
    // The crossbar is merged into the anchor before the outline is drawn, so that no ink line
    // separates it from the shank.
    whole.add(roundRect(28, 34, 44, 10, 4));
    c.stroke(whole, ink, 2 * c.line);
    c.cut(whole, metal, {0.06, 0.03, 0});
}

void rocket(Canvas& c, const Tint& t) {
    cutout()
        .add(limb({44, 58}, {10, 92}, 5, 5), wood)
        .add(path("M20 62 C6 70 6 84 10 90 C18 92 30 92 40 78 Z"), energyYellow)
        .add(path("M28 54 L64 18 L82 36 L46 72 Z"), t.first(ember), {0.14, 0.05, 0.5})
        .add(path("M60 14 C74 4 88 4 96 4 C96 14 96 26 86 40 Z"), t.other(gold), polished)
        .draw(c);
    c.stroke(path("M38 46 L54 62 M50 34 L66 50"), bone, 5);
}

void shovel(Canvas& c, const Tint& t) {
    cutout()
        .add(limb({48, 52}, {84, 16}, 8, 8), wood)
        .add(limb({76, 8}, {92, 24}, 9, 9), wood)
        .add(path("M30 44 L56 70 C54 84 34 96 8 92 C4 66 16 46 30 44 Z"), t.first(steel), polished)
        .draw(c);
}

void poker(Canvas& c, const Tint& t) {
    // The glow goes first to stay behind the hot tip.
    c.glow({78, 24}, 30, energyYellow.faded(0.8));
    cutout()
        .add(limb({20, 84}, {76, 26}, 8, 7), iron)
        .add(path("M66 30 L70 10 L92 8 L88 30 L74 38 Z"), t.first(ember), {0.14, 0.08, 0.5})
        .add(circle({16, 87}, 9), brass, polished)
        .draw(c);
}

void chain(Canvas& c, const Tint& t) {
    for (const Point at : {Point{26, 74}, Point{50, 50}, Point{74, 26}}) {
        // The corner radius of 12 is half the height of 24, so the ends are full half circles. The
        // rectangle is built around at and turned about at, which keeps each link on the diagonal.
        const Shape link = roundRect(at.x - 19, at.y - 12, 38, 24, 12).turned(-45, at);
        // Each link is finished, ink, color and highlight, before the next begins, so the later
        // link lies across the end of the earlier one.
        c.stroke(link, ink, 14);
        c.stroke(link, t.first(steel), 7.5);
        c.stroke(link.moved(-1, -1), light(t.first(steel)), 1.8);
    }
}

void cage(Canvas& c, const Tint& t) {
    cutout().add(path("M12 86 V46 C12 10 88 10 88 46 V86 Z"), mix(t.first(brass), ink, 0.75), flat).draw(c);
    // Each x is the middle of a bar 6 wide. The bars run down to y 86, and the base, which starts
    // at 80, is drawn afterwards to hide their ends.
    for (const double x : {28.0, 42.5, 57.5, 72.0}) cutout().add(rect(x - 3, 26, 6, 60), t.first(brass)).draw(c);
    cutout().add(roundRect(8, 80, 84, 14, 4), t.first(brass)).add(ring({50, 13}, 10, 5), t.first(brass)).draw(c);
}

void net(Canvas& c, const Tint& t) {
    const Shape bag = path("M14 22 H86 C92 60 74 94 50 94 C26 94 8 60 14 22 Z");
    cutout().add(bag, mix(t.first(teal), night, 0.4), flat).draw(c);
    c.inside(bag, [&] {
        // Each pass adds two slanting lines that cross, 18 units from the previous pair. Starting
        // at -1 and ending at 7 lets them run past both sides of the bag, so the clip is what
        // shapes the mesh. The factor 18.0 keeps the values floating point, since an int variable
        // may not be narrowed inside braces.
        for (int i = -1; i < 8; ++i)
            c.stroke(Shape()
                         .moveTo({i * 18.0 - 20, 10})
                         .lineTo({i * 18.0 + 30, 100})
                         .moveTo({i * 18.0 + 20, 10})
                         .lineTo({i * 18.0 - 30, 100}),
                     parchment, 3.5);
    });
    // The mesh ends at the bag's edge, so the edge is drawn again over the line ends; the wooden
    // rim then covers the top.
    c.stroke(bag, ink, c.line);
    cutout().add(roundRect(6, 12, 88, 14, 7), t.other(wood)).draw(c);
}

void quill(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M22 66 C20 36 44 10 90 4 C94 34 72 62 38 74 Z"), t.first(bone), {0.14, 0.05, 0.5})
        .add(path("M14 66 H46 L52 94 H8 Z"), t.other(night), {0.14, 0.05, 0.5})
        .draw(c);
    c.stroke(path("M30 68 Q46 40 80 14"), leather, 3.5);
    // The dark opening is as wide as the jar's top, x 14 to 46. It follows the shaft and covers
    // its lower end at (30, 68), so the feather seems to stand in the ink.
    c.fill(ellipse({30, 66}, 16, 4), ink);
}

void pencil(Canvas& c, const Tint& t) {
    cutout()
        .add(polygon({{24, 58}, {68, 14}, {86, 32}, {42, 76}}, 1), t.first(gold), {0.2, 0.08, 0.5})
        .add(polygon({{24, 58}, {42, 76}, {8, 92}}, 1), parchment)
        .add(polygon({{66, 16}, {76, 6}, {94, 24}, {84, 34}}, 3), t.other(rose))
        .draw(c);
    c.fill(polygon({{14, 78}, {22, 86}, {8, 92}}), ink);
}

void glasses(Canvas& c, const Tint& t) {
    for (const double x : {28.0, 72.0}) {
        c.fill(circle({x, 54}, 20), 0xC9E6EC);
        c.stroke(circle({x, 54}, 20), ink, 14);
        c.stroke(circle({x, 54}, 20), t.first(brass), 7);
        // The glint is written relative to the lens center and then moved there: for x 28 it runs
        // from (20, 56) to (32, 44).
        c.stroke(path("M-8 2 L4 -10").moved(x, 54), bone, 4);
    }
    c.stroke(path("M46 48 Q50 42 54 48"), ink, 8);
}

void arm(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M10 58 C18 40 30 34 42 46 C46 36 50 26 50 18 C44 8 60 2 70 8 C80 14 78 26 70 30 C76 46 80 58 76 72 "
                  "C66 94 24 94 8 84 Z"),
             t.first(skin), {0.14, 0.05, 0.5})
        .draw(c);
    c.stroke(path("M42 46 C50 44 56 48 58 56 M56 14 Q62 18 60 26"), shade(shade(t.first(skin))), 3.5);
}

void fist(Canvas& c, const Tint& t) {
    const Color glove = t.first(leather);
    cutout()
        .add(path("M22 60 H78 L74 94 H26 Z"), mix(glove, ink, 0.2))
        .add(path("M14 26 C14 12 86 12 88 28 V56 C88 70 76 74 50 74 C24 74 12 70 12 56 Z"), glove, {0.14, 0.05, 0.5})
        .draw(c);
    c.stroke(path("M32 18 V42 M50 16 V42 M68 18 V42"), ink, 3.5);
    // The thumb is a separate shape drawn after the finger lines, so that it lies across the front
    // of the fist.
    cutout().add(path("M12 44 C30 40 52 42 60 50 C62 60 48 62 38 60 H14 Z"), light(glove), {0.14, 0.05, 0.5}).draw(c);
}

void claws(Canvas& c, const Tint& t) {
    // One mark is repeated at offsets of 25. Stroking before cutting leaves just the outer half of
    // the ink visible around each.
    for (const double x : {0.0, 25.0, 50.0}) {
        const Shape mark = path("M34 6 C40 36 30 66 8 96 C36 74 50 40 34 6 Z").moved(x, 0);
        c.stroke(mark, ink, 2 * c.line);
        c.cut(mark, t.first(bone), {0.16, 0.06, 0});
    }
}

void bandage(Canvas& c, const Tint& t) {
    const Shape strip = roundRect(4, 34, 92, 32, 15);
    cutout()
        .add(strip.turned(45), t.first(parchment), {0.14, 0.05, 0.5})
        .add(strip.turned(-45), t.first(parchment), {0.14, 0.05, 0.5})
        .draw(c);
    // The pad is turned by 45 degrees to line up with the crossed strips, which come from one
    // strip turned both ways.
    c.fill(roundRect(38, 38, 24, 24, 4).turned(45), t.other(rose));
}

}  // namespace

// Each drawing above has its row here, under its function's name except for shieldSign, which is
// listed as shield.
const ObjectList& toolsObjects() {
    static const ObjectList list = {
        {"anchor", anchor},   {"anvil", anvil},   {"arm", arm},           {"bandage", bandage},   {"broom", broom},
        {"cage", cage},       {"chain", chain},   {"claws", claws},       {"dagger", dagger},     {"fist", fist},
        {"glasses", glasses}, {"hammer", hammer}, {"net", net},           {"pencil", pencil},     {"poker", poker},
        {"quill", quill},     {"rocket", rocket}, {"scissors", scissors}, {"shield", shieldSign}, {"shovel", shovel},
        {"sword", sword},     {"swords", swords}, {"target", target},
    };
    return list;
}
