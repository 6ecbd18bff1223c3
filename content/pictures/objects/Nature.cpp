// Plants, beasts, weather and magic.

#include "content/pictures/objects/List.h"

using namespace art;

namespace {

// Three flames inside one another, from the largest to the smallest; each is painted over the one
// before, so the pale core has to be last.
void flame(Canvas& c, const Tint& t) {
    const Color hot = t.first(ember);
    cutout()
        .add(path("M52 4 C58 24 86 36 86 64 C86 84 70 95 50 95 C28 95 14 82 14 62 C14 46 26 40 28 26 C38 32 40 38 40 "
                  "46 C50 38 54 22 52 4 Z"),
             hot, {0.12, 0.04, 0.5})
        .draw(c);
    c.fill(path("M52 42 C58 56 72 60 70 74 C69 86 60 90 50 90 C38 90 30 82 31 70 C32 62 40 60 42 52 C46 56 47 60 48 62 "
                "C52 58 53 50 52 42 Z"),
           t.other(energyYellow));
    c.fill(path("M50 66 C54 74 60 76 58 82 C56 88 44 88 42 81 C41 75 47 74 50 66 Z"), bone);
}

void snowflake(Canvas& c, const Tint& t) {
    Shape arms;
    // One arm with two pairs of barbs, turned by 60 degrees at a time. All six go into one shape
    // so that the ink is laid under the whole flake; stroked one by one, an arm's ink would cross
    // the colour of its neighbours in the middle.
    for (int i = 0; i < 6; ++i)
        arms.add(path("M50 50 V8 M50 22 L38 12 M50 22 L62 12 M50 36 L40 28 M50 36 L60 28").turned(60 * i));
    c.stroke(arms, ink, 15);
    c.stroke(arms, t.first(0x9EDCEE), 8);
    c.stroke(arms, bone, 2.5);
}

void drop(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M50 5 C60 28 84 44 84 64 C84 84 68 95 50 95 C32 95 16 84 16 64 C16 44 40 28 50 5 Z"),
             t.first(0x3FA0E8), {0.16, 0.05, 0.5})
        .draw(c);
    // The shine, tilted to follow the drop's left side.
    c.fill(ellipse({34, 62}, 6, 13).turned(16, {34, 62}), bone.faded(0.85));
}

// A single outline, whose corners are only slightly rounded so that it stays sharp; it takes the
// first colour alone.
void bolt(Canvas& c, const Tint& t) {
    cutout()
        .add(polygon({{56, 4}, {16, 56}, {44, 56}, {34, 96}, {84, 38}, {55, 38}, {72, 4}}, 2), t.first(energyYellow),
             {0.1, 0.04, 0.5})
        .draw(c);
}

void leaf(Canvas& c, const Tint& t) {
    // The stalk is added first, so the blade covers the end where they meet.
    cutout()
        .add(strand({{34, 70}, {20, 82}, {8, 94}}, 6, 7), leather)
        .add(path("M24 78 C4 40 38 6 92 8 C96 60 66 96 24 78 Z"), t.first(moss), {0.14, 0.05, 0.5})
        .draw(c);
    // Shaded twice from the blade's own colour, so the veins stay visible whatever the tint.
    c.stroke(path("M24 78 Q50 52 80 22 M44 58 L42 36 M58 44 L58 24 M46 58 L68 60 M60 44 L80 44"),
             shade(shade(t.first(moss))), 3);
}

void sun(Canvas& c, const Tint& t) {
    const Color color = t.first(gold);
    Cutout rays;
    // Eight rays, 45 degrees apart. The middle of a ray's base is 23 from the centre, so the disc
    // of radius 25, added last, covers it.
    for (int i = 0; i < 8; ++i) rays.add(polygon({{50, 3}, {61, 27}, {39, 27}}, 2).turned(45 * i), color);
    rays.add(circle({50, 50}, 25), light(color), polished).draw(c);
}

// The star stands in the hollow of the crescent and alone takes the second colour.
void moon(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M60 6 C30 10 12 30 14 56 C16 82 42 98 68 92 C80 89 88 82 92 72 C66 80 44 64 44 40 C44 26 50 14 60 6 "
                  "Z"),
             t.first(0xF3E6B0), {0.12, 0.05, 0.5})
        .add(star({74, 34}, 4, 14, 5, 1), t.other(bone))
        .draw(c);
}

// An open line, so it is stroked and not filled: ink 17 wide under colour 10 wide shows 3.5 on
// either side, and a thin light line runs along the middle.
void spiral(Canvas& c, const Tint& t) {
    const Shape line = path(
        "M50 50 C54 42 64 46 62 56 C60 68 40 68 36 54 C32 36 52 26 66 32 C84 40 84 68 66 78 C44 90 16 74 16 48 C16 26 "
        "34 10 56 10");
    c.stroke(line, ink, 17);
    c.stroke(line, t.first(dusk), 10);
    c.stroke(line, light(t.first(dusk)), 2.5);
}

void burst(Canvas& c, const Tint& t) {
    cutout().add(star({50, 50}, 9, 46, 27, 2), t.first(ember), {0.08, 0.03, 0.5}).draw(c);
    // Nine points are 40 degrees apart, so a turn of 20 puts the points of this star between those
    // of the one behind it. With another number of points the turn has to change as well: half of
    // 360 divided by the number.
    c.fill(star({50, 50}, 9, 29, 17, 1).turned(20), t.other(energyYellow));
    c.fill(star({50, 50}, 9, 15, 9, 1), bone);
}

void eye(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M4 52 Q50 2 96 52 Q50 98 4 52 Z"), bone)
        .add(circle({50, 50}, 23), t.first(teal), {0.16, 0.05, 0.5})
        .add(circle({50, 50}, 10), ink, flat)
        .draw(c);
    // Drawn after the pupil and off its centre, as a reflection that overlaps pupil and iris.
    c.fill(circle({43, 42}, 6), bone);
}

void orb(Canvas& c, const Tint& t) {
    const Color glass = t.first(dusk);
    // The stand goes first, and the globe covers its upper edge.
    cutout()
        .add(path("M26 80 H74 L82 94 H18 Z"), t.other(gold))
        .add(circle({50, 46}, 39), glass, {0.18, 0.05, 0.5})
        .draw(c);
    // The glow lies low on the right, about 12 from the globe's centre, and with its radius of 30
    // would reach 42. Clipping it at 37 keeps it off the edge of the globe, whose radius is 39.
    c.inside(circle({50, 46}, 37), [&] { c.glow({56, 56}, 30, light(glass)); });
    c.fill(ellipse({34, 30}, 11, 7).turned(-38, {34, 30}), bone.faded(0.85));
}

void paw(Canvas& c, const Tint& t) {
    Cutout paws;
    // The first toe spells out std::tuple, and the others take their type from it. The toes mirror
    // each other about x 50, and each is turned around its own centre, so the angle does not move
    // it.
    for (const auto& [x, y, turn] :
         {std::tuple{16.0, 44.0, -20.0}, {36.0, 22.0, -8.0}, {64.0, 22.0, 8.0}, {84.0, 44.0, 20.0}})
        paws.add(ellipse({x, y}, 10, 14).turned(turn, {x, y}), t.first(leather));
    // Added to the same chain after the toes, so the pad would lie over them where they touch.
    paws.add(path("M50 44 C66 44 82 62 78 76 C74 92 60 84 50 84 C40 84 26 92 22 76 C18 62 34 44 50 44 Z"),
             t.first(leather))
        .draw(c);
}

void egg(Canvas& c, const Tint& t) {
    const Shape shell = path("M50 5 C70 5 87 38 87 62 C87 84 70 95 50 95 C30 95 13 84 13 62 C13 38 30 5 50 5 Z");
    cutout().add(shell, t.first(parchment), {0.16, 0.05, 0.5}).draw(c);
    // The clip holds the spots inside the shell, wherever they are placed.
    c.inside(shell, [&] {
        for (const Point at : {Point{34, 40}, Point{62, 30}, Point{68, 62}, Point{40, 70}})
            c.fill(circle(at, 8), t.other(teal).faded(0.8));
    });
    // The outline once more, at half the line's width, on top of the spots.
    c.stroke(shell, ink, c.line * 0.5);
}

void bomb(Canvas& c, const Tint& t) {
    // The fuse comes first: the iron neck covers its lower end and the ball covers the neck. Its
    // other end, at 88 and 12, is where the spark sits, so the two have to move together.
    c.stroke(path("M66 30 C72 16 82 18 88 12"), ink, 9);
    c.stroke(path("M66 30 C72 16 82 18 88 12"), parchment, 4);
    cutout()
        .add(polygon({{54, 24}, {68, 20}, {76, 34}, {62, 40}}, 2), iron)
        .add(circle({44, 58}, 36), t.first(0x3B4152), {0.16, 0.06, 0.5})
        .add(star({89, 11}, 6, 12, 5, 1), t.other(energyYellow))
        .draw(c);
    c.fill(ellipse({30, 44}, 10, 6).turned(-40, {30, 44}), bone.faded(0.7));
}

// The open husk lies behind with its sixteen spikes, the nut in front of it, and the pale patch at
// the nut's foot comes last. Only the husk follows the tint.
void chestnut(Canvas& c, const Tint& t) {
    Shape spikes = star({50, 52}, 16, 46, 33, 0.5);
    cutout()
        .add(spikes, t.first(moss), {0.12, 0.04, 0.5})
        .add(path("M24 54 C30 30 70 30 76 54 C76 72 64 80 50 80 C36 80 24 72 24 54 Z"), 0x8A4A2A, polished)
        .draw(c);
    c.fill(ellipse({50, 73}, 16, 6), parchment);
}

void pepper(Canvas& c, const Tint& t) {
    cutout()
        .add(strand({{62, 26}, {66, 14}, {78, 6}}, 8, 6), moss)
        .add(path("M42 26 C54 16 78 20 82 34 C86 64 54 92 10 94 C34 78 40 60 38 42 C37 34 38 29 42 26 Z"),
             t.first(damageRed), {0.16, 0.06, 0.5})
        .add(path("M40 30 C48 14 78 16 84 34 C74 30 70 38 62 32 C56 40 48 30 40 30 Z"), moss)
        .draw(c);
}

// The underscore keeps the function apart from the colour rose, which its first line uses; in the
// list the object is still called "rose".
void rose_(Canvas& c, const Tint& t) {
    const Color petal = t.first(rose);
    cutout()
        .add(strand({{50, 50}, {50, 74}, {44, 96}}, 6, 6), moss)
        .add(path("M48 78 C56 62 76 62 86 70 C78 84 60 88 48 78 Z"), moss)
        .add(path("M20 34 C14 10 40 4 50 12 C60 4 86 10 80 34 C80 54 66 62 50 62 C34 62 20 54 20 34 Z"), petal,
             {0.16, 0.05, 0.5})
        .draw(c);
    // The folds of the petals are two open lines in one path, in a tone shaded twice from the
    // petals' colour, so they go along with any tint.
    c.stroke(path("M50 40 C44 36 46 28 52 28 C62 28 62 42 52 46 C38 50 32 36 36 26 M66 22 C76 34 70 50 56 54"),
             shade(shade(petal)), 4);
}

// Three strands that taper from the foot to the tip, the middle one from 20 to 5 and the side ones
// from 15 to 4. They start close together at the bottom, so that they look grown from one stock.
void root(Canvas& c, const Tint& t) {
    const Color bark = t.first(wood);
    cutout()
        .add(strand({{50, 96}, {46, 66}, {56, 44}, {50, 20}, {58, 5}}, 20, 5), bark)
        .add(strand({{48, 90}, {26, 74}, {24, 50}, {8, 40}}, 15, 4), bark)
        .add(strand({{54, 92}, {76, 78}, {78, 54}, {94, 46}}, 15, 4), bark)
        .draw(c);
}

// One closed outline, with the bumps as curves of the path and not as separate circles, so no
// inner edges need hiding.
void cloud(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M24 82 C2 82 0 56 20 52 C16 28 44 18 56 34 C68 22 90 34 84 52 C102 58 98 82 80 82 Z"), t.first(bone),
             {0.16, 0.05, 0.5})
        .draw(c);
}

void wind(Canvas& c, const Tint& t) {
    // Three separate gusts in one path, so that the ink of all three lies below the colour of all
    // three.
    const Shape lines = path(
        "M6 36 H62 C82 36 80 8 62 12 C52 14 52 26 60 27 M4 54 H82 C100 54 96 84 78 80 C68 77 70 66 78 66 M16 72 H50 "
        "C64 72 62 94 48 91");
    c.stroke(lines, ink, 15);
    c.stroke(lines, t.first(0xBFE0E8), 8);
}

void wave(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M4 92 C4 50 30 14 66 14 C88 14 98 32 88 46 C84 34 70 34 66 44 C60 62 76 72 97 74 V92 Z"),
             t.first(0x3FA0C8), {0.14, 0.05, 0.5})
        .draw(c);
    // Two lines of foam that follow the rise of the wave's back, drawn over the water.
    c.stroke(path("M20 84 C22 58 36 36 58 28 M38 86 C38 68 44 54 52 46"), bone, 5);
}

void crow(Canvas& c, const Tint& t) {
    const Color plumage = t.first(0x3A3A52);
    // Tail first, then body, head and beak in one outline, then the folded wing in a lighter tone
    // on top. Eye and legs keep their colours under any tint.
    cutout()
        .add(path("M34 52 L4 40 L16 56 L2 62 L30 74 Z"), plumage)
        .add(path("M24 56 C30 34 48 30 60 32 C62 18 82 14 88 28 L98 34 L86 40 C86 66 66 84 40 78 C28 76 22 66 24 56 Z"),
             plumage, {0.14, 0.06, 0.5})
        .add(path("M36 50 C50 42 66 50 66 56 C56 66 42 66 30 62 Z"), light(plumage))
        .draw(c);
    c.fill(circle({77, 28}, 4), energyYellow);
    // The legs are drawn last and begin near the belly's lower edge.
    c.stroke(path("M48 80 V94 M60 76 V92"), ink, 4);
}

// Wings are written for the left side only and doubled gives the right one. The hind wings come
// first, the front wings overlap them, and the body covers the seam at x 50.
void moth(Canvas& c, const Tint& t) {
    const Color wing = t.first(dusk);
    cutout()
        .add(path("M50 54 C34 56 20 72 28 88 C40 92 50 76 50 64 Z").doubled(), shade(wing))
        .add(path("M50 50 C36 20 10 8 4 22 C2 44 14 62 34 62 C44 60 50 56 50 50 Z").doubled(), wing, {0.14, 0.05, 0.5})
        .add(ellipse({50, 54}, 6, 22), leather)
        .draw(c);
    c.fill(circle({24, 36}, 7).doubled(), t.other(energyYellow));
    // The feelers are written out on both sides instead of doubled: 48 and 52, 36 and 64 are each
    // the same distance from 50, and a change to one needs its mirror in the other.
    c.stroke(path("M48 34 Q44 20 36 16 M52 34 Q56 20 64 16"), ink, 3.5);
}

void fish(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M70 50 L96 26 V76 Z"), shade(t.first(teal)))
        .add(path("M4 52 C18 24 56 18 78 52 C56 84 18 80 4 52 Z"), t.first(teal), {0.14, 0.05, 0.5})
        .draw(c);
    c.fill(circle({22, 46}, 5), ink);
    c.stroke(path("M36 36 Q46 52 36 68"), shade(shade(t.first(teal))), 4);
}

void tooth(Canvas& c, const Tint& t) {
    // The upper teeth, each 26 wide and set 27 apart, which leaves a gap of 1. They hang from y 14
    // to 60.
    for (const double x : {10.0, 37.0, 64.0})
        cutout().add(path("M0 0 H26 C26 24 18 42 12 46 C6 42 0 24 0 0 Z").moved(x, 14), t.first(bone)).draw(c);
    // The lower teeth point up, shifted by 14, about half a step, so that they stand between the
    // upper ones. They reach from 42 to 88 and overlap the upper row by 18, lying in front because
    // they are drawn later.
    for (const double x : {24.0, 51.0})
        cutout().add(path("M0 46 H26 C26 22 18 4 12 0 C6 4 0 22 0 46 Z").moved(x, 42), t.first(bone)).draw(c);
}

}  // namespace

const ObjectList& natureObjects() {
    // Built once, on the first call, and handed out by reference from then on. The map sorts by
    // name, so the order of the lines here has no effect.
    static const ObjectList list = {
        {"bolt", bolt},     {"bomb", bomb},     {"burst", burst}, {"chestnut", chestnut}, {"cloud", cloud},
        {"crow", crow},     {"drop", drop},     {"egg", egg},     {"eye", eye},           {"fish", fish},
        {"flame", flame},   {"leaf", leaf},     {"moon", moon},   {"moth", moth},         {"orb", orb},
        {"paw", paw},       {"pepper", pepper}, {"root", root},   {"rose", rose_},        {"snowflake", snowflake},
        {"spiral", spiral}, {"sun", sun},       {"tooth", tooth}, {"wave", wave},         {"wind", wind},
    };
    return list;
}
