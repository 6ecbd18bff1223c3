// What is on the table.

#include "content/pictures/objects/List.h"

using namespace art;

namespace {

// Parts of a chain are laid over each other in the order they are added: the stalk comes first so
// that the fruit covers its foot, and the leaf comes last.
void apple(Canvas& c, const Tint& t) {
    cutout()
        .add(strand({{50, 30}, {52, 18}, {60, 8}}, 6, 5), leather)
        .add(path("M50 30 C34 20 10 26 10 54 C10 78 28 94 42 92 C47 91 53 91 58 92 C72 94 90 78 90 54 C90 26 66 20 50 "
                  "30 Z"),
             t.first(0xD8402E), polished)
        .add(path("M56 24 C60 8 78 6 90 12 C86 26 70 32 56 24 Z"), t.other(moss))
        .draw(c);
    // A pale spot for the shine, tilted along the fruit's left side.
    c.fill(ellipse({30, 48}, 6, 10).turned(20, {30, 48}), bone.faded(0.75));
}

void mug(Canvas& c, const Tint& t) {
    // An open line gets its outline by being stroked twice: ink 15 wide, then colour 8 wide, which
    // leaves 3.5 of ink on either side. The handle comes before the body, which hides both its
    // ends.
    c.stroke(path("M70 44 H84 Q92 44 92 52 V66 Q92 76 82 76 H70"), ink, 15);
    c.stroke(path("M70 44 H84 Q92 44 92 52 V66 Q92 76 82 76 H70"), t.first(wood), 8);
    cutout().add(path("M12 34 H74 L70 92 H16 Z"), t.first(wood), {0.14, 0.04, 0.5}).draw(c);
    for (const double y : {46.0, 76.0}) c.fill(rect(14, y, 58, 6), t.other(gold));
    // The foam comes last, since it hangs over the rim of the mug.
    cutout()
        .add(path("M8 36 C2 20 20 10 30 18 C36 4 58 4 60 18 C74 12 84 28 76 38 C70 46 62 36 56 42 C48 50 40 40 34 42 "
                  "C24 48 14 46 8 36 Z"),
             bone)
        .draw(c);
}

void bread(Canvas& c, const Tint& t) {
    const Color crust = t.first(0xD99A4E);
    cutout()
        .add(path("M8 60 C4 34 28 20 50 20 C72 20 96 34 92 60 C90 80 74 84 50 84 C26 84 10 80 8 60 Z"), crust,
             {0.16, 0.06, 0.5})
        .draw(c);
    // Three cuts in the crust, stroked as one path in a lighter tone of the same colour, so they
    // follow the tint.
    c.stroke(path("M30 34 Q36 46 32 58 M50 30 Q56 43 52 56 M70 34 Q76 46 72 58"), light(crust), 7);
}

// Built from the bottom up: the icing runs down over the dough, and the cherry overlaps the icing.
// The tint reaches the icing and the cherry; the dough keeps its colour.
void cake(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M12 52 H88 V84 Q50 96 12 84 Z"), 0xE2B070, {0.12, 0.03, 0.5})
        .add(path("M10 44 C10 26 90 26 90 44 V56 C84 66 78 54 72 62 C66 72 58 56 50 64 C42 72 34 56 28 62 C20 66 14 64 "
                  "10 56 Z"),
             t.first(0xF2C9D2))
        .add(circle({50, 27}, 11), t.other(damageRed), polished)
        .draw(c);
}

void pie(Canvas& c, const Tint& t) {
    const Color crust = t.first(0xD99A4E);
    // The dish comes first, as the wavy edge of the crust has to hang over it.
    cutout()
        .add(path("M12 50 H88 L78 86 H22 Z"), shade(crust))
        .add(
            path(
                "M6 52 C8 18 92 18 94 52 C86 62 80 54 72 60 C64 66 58 56 50 60 C42 66 36 56 28 60 C20 64 12 60 6 52 Z"),
            crust, {0.14, 0.05, 0.5})
        .draw(c);
    c.stroke(path("M40 32 L46 46 M54 30 L56 46 M66 33 L64 46"), mix(shade(crust), leather, 0.5), 4);
}

void basket(Canvas& c, const Tint& t) {
    const Color cane = t.first(0xC08A4C);
    // The handle and then the fruit are drawn before the cane, whose front hides the lower part of
    // both.
    c.stroke(path("M20 48 C20 -2 80 -2 80 48"), ink, 13);
    c.stroke(path("M20 48 C20 -2 80 -2 80 48"), cane, 7);
    cutout()
        .add(circle({36, 42}, 14), damageRed, polished)
        .add(circle({62, 40}, 15), 0xD99A4E, polished)
        .add(path("M6 46 H94 L82 92 H18 Z"), cane, {0.12, 0.04, 0.5})
        .draw(c);
    // Four rows, at 56, 67, 78 and 89; the next would be at 100, beyond the basket's foot at 92.
    for (double y = 56; y < 90; y += 11)
        c.stroke(Shape().moveTo({14, y}).lineTo({86, y}), mix(shade(cane), leather, 0.4), 2.5);
    c.stroke(path("M30 48 L34 90 M50 48 V90 M70 48 L66 90"), mix(shade(cane), leather, 0.4), 2.5);
    // The outline is drawn once more because the weave runs across it: the lowest row starts at x
    // 14, while the slanting side is at about 17 there.
    c.stroke(path("M6 46 H94 L82 92 H18 Z"), ink, c.line * 0.5);
}

void spoon(Canvas& c, const Tint& t) {
    cutout()
        .add(limb({50, 46}, {14, 88}, 7, 11), t.first(steel))
        .add(ellipse({66, 30}, 18, 27).turned(42, {66, 30}), t.first(steel), polished)
        .draw(c);
    // The hollow has the same tilt as the bowl and lies almost on its centre; change the angle of
    // both together.
    c.fill(ellipse({67, 29}, 10, 18).turned(42, {67, 29}), shade(t.first(steel)));
}

void lunchbox(Canvas& c, const Tint& t) {
    c.stroke(path("M32 36 V20 H68 V36"), ink, 13);
    c.stroke(path("M32 36 V20 H68 V36"), wood, 6);
    cutout()
        .add(roundRect(8, 34, 84, 56, 8), t.first(ember), {0.12, 0.04, 0.5})
        .add(roundRect(8, 34, 84, 20, 8), light(t.first(ember)), {0.1, 0.03, 0.5})
        .add(roundRect(42, 46, 16, 16, 4), t.other(gold), polished)
        .draw(c);
}

// The dome goes over the lower part of the knob, and the tray, from 72 to 86, goes over the dome's
// straight edge at 74.
void cloche(Canvas& c, const Tint& t) {
    cutout()
        .add(circle({50, 20}, 8), t.other(gold))
        .add(path("M12 74 C12 36 30 26 50 26 C70 26 88 36 88 74 Z"), t.first(steel), polished)
        .add(roundRect(3, 72, 94, 14, 7), t.other(gold))
        .draw(c);
    c.stroke(path("M26 62 C28 48 36 42 44 40"), bone, 5);
}

void kettle(Canvas& c, const Tint& t) {
    c.stroke(path("M24 44 C20 6 78 6 72 44"), ink, 12);
    c.stroke(path("M24 44 C20 6 78 6 72 44"), wood, 6);
    // The spout is added before the body, so that the belly covers the place where it joins.
    cutout()
        .add(path("M70 60 C84 56 84 40 96 34 L98 44 C90 52 92 70 74 78 Z"), t.first(brass))
        .add(path("M12 72 C12 44 28 38 47 38 C66 38 82 44 82 72 C82 86 74 92 66 92 H28 C20 92 12 86 12 72 Z"),
             t.first(brass), polished)
        .add(path("M28 40 C36 32 58 32 66 40 Z"), t.other(brass))
        .add(circle({47, 30}, 5), t.other(wood))
        .draw(c);
}

// The wooden handle comes first: the pot and the two ellipses cover its lower end, so that it
// seems to stand in the food. The smaller ellipse is the food, and what is left of the larger one
// around it is the rim.
void pot(Canvas& c, const Tint& t) {
    cutout()
        .add(limb({66, 44}, {90, 6}, 7, 6), wood)
        .add(path("M10 42 H90 L84 84 Q50 98 16 84 Z"), t.first(iron), {0.12, 0.05, 0.5})
        .add(ellipse({50, 42}, 42, 12), mix(t.first(iron), ink, 0.2))
        .add(ellipse({50, 42}, 33, 8), t.other(ember))
        .add(limb({4, 52}, {14, 52}, 8, 8), iron)
        .draw(c);
}

void dumpling(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M6 66 C10 36 30 26 50 26 C70 26 90 36 94 66 C88 86 12 86 6 66 Z"), t.first(parchment),
             {0.16, 0.05, 0.5})
        .draw(c);
    c.stroke(path("M24 46 Q30 38 36 46 Q42 36 50 44 Q58 36 64 46 Q70 38 76 46"), shade(t.first(parchment)), 4.5);
    // One wisp of steam, written from the origin upwards and moved to three places; it is 20 high
    // and so rises from y 22 to 2.
    for (const double x : {30.0, 50.0, 70.0}) c.stroke(path("M0 0 q6 -5 0 -10 q-6 -5 0 -10").moved(x, 22), bone, 4);
}

}  // namespace

const ObjectList& foodObjects() {
    // Made on the first call and kept until the program ends, so the reference stays valid. The
    // keys are views of literals, which live just as long.
    static const ObjectList list = {
        {"apple", apple},   {"basket", basket},     {"bread", bread},   {"cake", cake},
        {"cloche", cloche}, {"dumpling", dumpling}, {"kettle", kettle}, {"lunchbox", lunchbox},
        {"mug", mug},       {"pie", pie},           {"pot", pot},       {"spoon", spoon},
    };
    return list;
}
