// Places, small enough to be signs.

#include "content/pictures/objects/List.h"

using namespace art;

namespace {

void mountain(Canvas& c, const Tint& t) {
    const Color rock = t.first(0x7C8AA0);
    cutout().add(path("M4 90 L36 26 L52 54 L66 34 L96 90 Z"), rock, {0.12, 0.04, 0.5}).draw(c);
    // Each cap starts on a peak of the rock, (36, 26) and (66, 34), and keeps its lower corners
    // inside the slopes: at x 46 the slope is at y 43.5 and the cap at 45. Move a peak and its cap
    // must follow.
    c.fill(path("M36 26 L46 45 L39 50 L34 43 L27 47 Z M66 34 L75 52 L66 56 L59 50 Z"), bone);
}

void tower(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M26 36 H74 L80 93 H20 Z"), t.first(0xCDB79A), {0.12, 0.04, 0.5})
        .add(path("M16 20 H30 V28 H42 V20 H58 V28 H70 V20 H84 V42 H16 Z"), t.first(0xCDB79A))
        .draw(c);
    // Door and window share one path. The door's arch tops out at y 63, since its curve runs from
    // 72 towards control points at 60, which leaves 3 units below the window's sill at 60.
    c.fill(path("M42 93 V72 C42 60 58 60 58 72 V93 Z M46 50 H54 V60 H46 Z"), ink);
}

void house(Canvas& c, const Tint& t) {
    cutout()
        .add(rect(20, 46, 60, 46), parchment)
        .add(path("M50 8 L96 52 H4 Z"), t.first(ember), {0.1, 0.04, 0.5})
        .add(path("M42 92 V70 C42 60 58 60 58 70 V92 Z"), t.other(wood))
        .draw(c);
}

void tree(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M42 60 H58 L62 94 H38 Z"), wood)
        .add(blob({{50, 6}, {74, 16}, {90, 38}, {80, 62}, {50, 68}, {20, 62}, {10, 38}, {26, 16}}), t.first(moss),
             {0.16, 0.05, 0.5})
        .draw(c);
}

void pine(Canvas& c, const Tint& t) {
    // The tiers are listed from the bottom up, so each one covers the point of the tier below: the
    // lowest spans y 40 to 82, the next 22 to 58, the last 6 to 34.
    cutout()
        .add(rect(43, 78, 14, 16), wood)
        .add(path("M50 40 L88 82 H12 Z"), t.first(0x3F7D4E))
        .add(path("M50 22 L80 58 H20 Z"), t.first(0x3F7D4E))
        .add(path("M50 6 L70 34 H30 Z"), t.first(0x3F7D4E))
        .draw(c);
    cutout().add(star({50, 10}, 5, 13, 6, 1), t.other(gold)).draw(c);
}

void tent(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M50 12 L94 88 H6 Z"), t.first(ember), {0.1, 0.04, 0.5})
        .add(path("M50 12 L68 88 H32 Z"), t.other(bone))
        .draw(c);
    c.fill(path("M50 40 L62 88 H38 Z"), ink);
    cutout().add(path("M50 12 V2 L68 7 L50 12 Z"), gold).draw(c);
}

void well(Canvas& c, const Tint& t) {
    // The posts run from y 26 to 66 and come first, so the roof (down to 32) and the basin (from
    // 58) hide both their ends.
    cutout()
        .add(rect(18, 26, 8, 40), wood)
        .add(rect(74, 26, 8, 40), wood)
        .add(path("M50 4 L92 32 H8 Z"), ember)
        .add(path("M12 58 H88 L82 94 H18 Z"), t.first(0x9AA0A8), {0.12, 0.04, 0.5})
        .draw(c);
    // The water's half width of 38 around x 50 gives 12 to 88, exactly the basin's rim. Change one
    // and the other has to change too.
    cutout().add(ellipse({50, 58}, 38, 9), t.other(0x3FA0E8)).draw(c);
}

void cauldron(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M10 40 C4 80 26 94 50 94 C74 94 96 80 90 40 Z"), 0x3B4152, {0.14, 0.05, 0.5})
        .add(ellipse({50, 38}, 44, 13), iron)
        .add(ellipse({50, 38}, 34, 8), t.first(healingGreen))
        .draw(c);
    // Only the first entry names std::tuple. The other two take their type from it, so its numbers
    // need their decimal points to make all three tuples of doubles.
    for (const auto& [x, y, r] : {std::tuple{42.0, 24.0, 9.0}, {60.0, 14.0, 7.0}, {58.0, 33.0, 6.0}})
        cutout().add(circle({x, y}, r), t.first(healingGreen), polished).draw(c);
}

void cave(Canvas& c, const Tint& t) {
    cutout().add(path("M4 92 C4 40 22 10 50 10 C78 10 96 40 96 92 Z"), t.first(0x7C7484), {0.12, 0.04, 0.5}).draw(c);
    c.fill(path("M24 92 C22 60 34 40 50 40 C66 40 78 60 76 92 Z"), ink);
    c.fill(circle({42, 64}, 5).add(circle({58, 64}, 5)), energyYellow);
}

void stage(Canvas& c, const Tint& t) {
    const Color cloth = t.first(rose);
    cutout().add(roundRect(6, 8, 88, 80, 4), night).draw(c);
    // The glow comes after the dark backdrop and before the curtains, which then cover its outer
    // parts.
    c.glow({50, 60}, 34, energyYellow.faded(0.8));
    cutout()
        .add(path("M6 14 H42 C42 40 30 58 12 66 L20 88 H6 Z"), cloth, {0.12, 0.04, 0.5})
        .add(path("M94 14 H58 C58 40 70 58 88 66 L80 88 H94 Z"), cloth, {0.12, 0.04, 0.5})
        .add(roundRect(3, 5, 94, 14, 4), gold)
        .add(roundRect(3, 84, 94, 11, 3), t.other(wood))
        .draw(c);
}

// The hair is two shapes, one behind the face and one across the forehead, so its color expression
// appears twice and both copies must agree. t.main is read only when t.hasMain is set.
void person(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M24 44 C14 8 40 2 52 4 C76 4 84 22 76 46 C76 58 24 58 24 44 Z"),
             t.hasMain ? mix(t.main, leather, 0.7) : leather)
        .add(path("M8 95 C8 70 28 62 50 62 C72 62 92 70 92 95 Z"), t.first(teal))
        .add(path("M40 56 H60 L58 70 Q50 76 42 70 Z"), shade(t.other(skin)))
        .add(path("M27 34 C30 24 70 24 73 34 C76 56 64 66 50 66 C36 66 24 56 27 34 Z"), t.other(skin),
             {0.12, 0.04, 0.5})
        .add(path("M25 36 C24 10 76 6 76 34 C66 34 58 30 54 22 C48 32 36 36 25 36 Z"),
             t.hasMain ? mix(t.main, leather, 0.7) : leather, thinLined)
        .draw(c);
    for (const double x : {41.0, 59.0}) c.fill(ellipse({x, 45}, 2.8, 4), ink);
    c.stroke(path("M43 55 Q50 60 57 55"), ink, 2.4);
}

void hand(Canvas& c, const Tint& t) {
    const Color glove = t.first(bone);
    // The outline is split over two literals that the compiler joins. The space after L12 matters:
    // without it the numbers 12 and 52 would run together as 1252.
    cutout()
        .add(path("M20 16 C28 8 38 16 38 26 L44 50 L78 52 C92 54 92 66 90 76 C88 90 74 95 58 94 C42 93 34 86 28 74 L12 "
                  "52 C8 42 18 40 24 46 L30 54 Z"),
             glove, {0.1, 0.04, 0.5})
        .draw(c);
    c.stroke(path("M56 53 V68 M68 54 V68 M80 56 V67"), ink, 3);
}

void wheel(Canvas& c, const Tint& t) {
    cutout().add(circle({50, 50}, 43), t.other(gold), polished).draw(c);
    const Color colors[] = {ember, bone, teal, gold, rose, bone, moss, gold};
    // Eight wedges of 45 degrees close the circle, the last from 315 to 360. The loop's bound has
    // to match the length of colors; neighbors differ, also where the last meets the first.
    for (int i = 0; i < 8; ++i) c.fill(sector({50, 50}, 35, 45 * i, 45 * i + 45), colors[i]);
    c.stroke(circle({50, 50}, 35), ink, 2.5);
    cutout().add(circle({50, 50}, 9), gold, polished).draw(c);
}

}  // namespace

const ObjectList& placesObjects() {
    // Built on the first call and kept until the program ends, so the returned reference stays
    // valid. The strings are the lookup names; renaming a function leaves them as they are.
    static const ObjectList list = {
        {"cauldron", cauldron}, {"cave", cave}, {"hand", hand},   {"house", house}, {"mountain", mountain},
        {"person", person},     {"pine", pine}, {"stage", stage}, {"tent", tent},   {"tower", tower},
        {"tree", tree},         {"well", well}, {"wheel", wheel},
    };
    return list;
}
