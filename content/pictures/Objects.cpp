#include "content/pictures/Objects.h"

#include <map>
#include <stdexcept>
#include <string>

using namespace art;

namespace {

using Draw = void (*)(Canvas&, const Tint&);

Cutout cutout() { return {}; }

// ---- Money

void coinWith(Canvas& c, Color metal, const Shape& sign, Color signColor) {
    cutout().add(circle({50, 50}, 43), metal, polished).add(circle({50, 50}, 32), mix(metal, shade(metal), 0.6), thinLined).draw(c);
    c.fill(sign.moved(1.5, 2), mix(shade(metal), ink, 0.55));
    c.fill(sign, signColor);
}

void coin(Canvas& c, const Tint& t) {
    const Color metal = t.first(gold);
    coinWith(c, metal, star({50, 51}, 5, 24, 11, 3), t.other(light(metal)));
}

void coins(Canvas& c, const Tint& t) {
    const Color metal = t.first(gold);
    for (const Point at : {Point{30, 62}, Point{68, 66}, Point{48, 34}}) {
        cutout().add(ellipse(at + Point{0, 9}, 26, 19), mix(shade(metal), leather, 0.3)).add(ellipse(at, 26, 19), metal, polished).draw(c);
        c.stroke(ellipse(at, 16, 11), shade(metal), 2.5);
    }
}

void diamond(Canvas& c, const Tint& t) {
    const Color stone = t.first(0x48B8E0);
    const Shape whole = path("M26 20 H74 L93 43 L50 90 L7 43 Z");
    c.stroke(whole, ink, 2 * c.line);
    c.fill(whole, stone);
    c.fill(path("M26 20 L7 43 H31 Z"), light(stone));
    c.fill(path("M26 20 H74 L50 43 Z"), mix(stone, bone, 0.45));
    c.fill(path("M26 20 L31 43 L50 43 Z"), mix(stone, bone, 0.75));
    c.fill(path("M7 43 H31 L50 90 Z"), mix(stone, bone, 0.15));
    c.fill(path("M69 43 H93 L50 90 Z"), shade(stone));
    c.fill(path("M74 20 L93 43 H69 Z"), mix(stone, shade(stone), 0.5));
    c.stroke(path("M7 43 H93 M31 43 L50 90 L69 43"), ink.faded(0.45), 1.6);
    c.stroke(whole, ink, c.line * 0.6);
}

void gem(Canvas& c, const Tint& t) {
    const Color stone = t.first(rose);
    const Shape whole = polygon({{50, 8}, {84, 28}, {84, 70}, {50, 92}, {16, 70}, {16, 28}}, 4);
    cutout().add(whole, stone, {0.2, 0.06, 0.5}).draw(c);
    c.fill(polygon({{50, 26}, {68, 37}, {68, 61}, {50, 73}, {32, 61}, {32, 37}}), mix(stone, bone, 0.3));
    c.fill(polygon({{50, 26}, {32, 37}, {16, 28}, {50, 8}}), mix(stone, bone, 0.6));
    c.fill(polygon({{50, 73}, {68, 61}, {84, 70}, {50, 92}}), shade(shade(stone)));
    c.stroke(whole, ink, c.line * 0.6);
}

void apple(Canvas& c, const Tint& t) {
    cutout()
        .add(strand({{50, 30}, {52, 18}, {60, 8}}, 6, 5), leather)
        .add(path("M50 30 C34 20 10 26 10 54 C10 78 28 94 42 92 C47 91 53 91 58 92 C72 94 90 78 90 54 C90 26 66 20 50 30 Z"), t.first(0xD8402E), polished)
        .add(path("M56 24 C60 8 78 6 90 12 C86 26 70 32 56 24 Z"), t.other(moss))
        .draw(c);
    c.fill(ellipse({30, 48}, 6, 10).turned(20, {30, 48}), bone.faded(0.75));
}

// ---- Signs

void starSign(Canvas& c, const Tint& t) { cutout().add(star({50, 54}, 5, 47, 23, 7), t.first(gold), polished).draw(c); }

void plus(Canvas& c, const Tint& t) {
    cutout().add(path("M37 12 H63 V37 H88 V63 H63 V88 H37 V63 H12 V37 H37 Z"), t.first(healingGreen), {0.07, 0.03, 0.5}).draw(c);
}

void minus(Canvas& c, const Tint& t) { cutout().add(roundRect(12, 36, 76, 28, 5), t.first(ember)).draw(c); }

void cross(Canvas& c, const Tint& t) {
    cutout().add(path("M30 12 L50 32 L70 12 L88 30 L68 50 L88 70 L70 88 L50 68 L30 88 L12 70 L32 50 L12 30 Z"), t.first(bone), {0.07, 0.03, 0.5}).draw(c);
}

void check(Canvas& c, const Tint& t) {
    cutout().add(polygon({{8, 52}, {24, 36}, {42, 54}, {76, 14}, {93, 29}, {43, 88}}, 3), t.first(healingGreen), {0.08, 0.03, 0.5}).draw(c);
}

void arrow(Canvas& c, const Tint& t) {
    cutout().add(polygon({{8, 50}, {52, 10}, {52, 32}, {92, 32}, {92, 68}, {52, 68}, {52, 90}}, 4), t.first(brass), {0.08, 0.03, 0.5}).draw(c);
}

void arrowhead(Canvas& c, const Tint& t) {
    cutout().add(polygon({{18, 50}, {66, 8}, {84, 26}, {56, 50}, {84, 74}, {66, 92}}, 5), t.first(brass), {0.08, 0.03, 0.5}).draw(c);
}

template <Draw draw, int degrees>
void turned(Canvas& c, const Tint& t) {
    c.at({50, 50}, 1, degrees, [&] { c.at({-50, -50}, 1, [&] { draw(c, t); }); });
}

void exchange(Canvas& c, const Tint& t) {
    const Shape half = path("M6 36 L34 8 V26 H74 V46 H34 V64 Z");
    cutout().add(half, t.first(brass), {0.08, 0.03, 0.5}).add(half.turned(180), t.other(teal), {0.08, 0.03, 0.5}).draw(c);
}

void cycle(Canvas& c, const Tint& t) {
    const Shape arc = path("M14 60 C6 26 40 4 68 18").add(path("M86 40 C94 74 60 96 32 82"));
    c.stroke(arc, ink, 15);
    c.stroke(arc, t.first(energyYellow), 8);
    const Shape tip = polygon({{62, 4}, {88, 26}, {58, 36}}, 2);
    cutout().add(tip, t.first(energyYellow)).add(tip.turned(180), t.first(energyYellow)).draw(c);
}

void point(Canvas& c, const Tint& t) {
    cutout().add(circle({50, 50}, 38), t.first(damageRed), polished).draw(c);
    c.fill(ellipse({36, 34}, 10, 7).turned(-35, {36, 34}), bone.faded(0.85));
}

void exclamation(Canvas& c, const Tint& t) {
    cutout().add(path("M36 10 H64 L59 62 H41 Z"), t.first(energyYellow)).add(circle({50, 79}, 11), t.first(energyYellow)).draw(c);
}

void question(Canvas& c, const Tint& t) { cutout().add(lettering("?", {50, 50}, 84), t.first(energyYellow)).draw(c); }

void lock(Canvas& c, const Tint& t) {
    const Shape bow = path("M28 50 V34 C28 4 72 4 72 34 V50 H59 V35 C59 20 41 20 41 35 V50 Z");
    cutout().add(bow, steel).add(roundRect(16, 44, 68, 48, 10), t.first(brass), {0.12, 0.05, 0.5}).draw(c);
    c.fill(circle({50, 63}, 7).add(path("M46 66 H54 L57 82 H43 Z")), ink);
}

void key(Canvas& c, const Tint& t) {
    const Color metal = t.first(gold);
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
    for (int i = 0; i < 8; ++i) wheel.add(polygon({{40, 8}, {60, 8}, {64, 32}, {36, 32}}, 3).turned(45 * i));
    c.stroke(wheel, ink, 2 * c.line);
    c.cut(wheel, metal, {0.1, 0.03, 0});
    cutout().add(circle({50, 50}, 13), mix(shade(metal), ink, 0.5)).draw(c);
}

void bubbleSign(Canvas& c, const Tint& t) {
    cutout().add(path("M20 14 H80 Q92 14 92 26 V58 Q92 70 80 70 H50 L28 90 L30 70 H20 Q8 70 8 58 V26 Q8 14 20 14 Z"), t.first(bone), {0.08, 0.03, 0.5}).draw(c);
    for (const double x : {30.0, 50.0, 70.0}) c.fill(circle({x, 43}, 6.5), t.other(leather));
}

void letter(Canvas& c, const Tint& t) {
    const Color sheet = t.first(parchment);
    cutout().add(roundRect(7, 20, 86, 62, 5), sheet).draw(c);
    c.stroke(path("M10 78 L38 50 M90 78 L62 50"), shade(sheet), 3);
    cutout().add(path("M9 22 H91 L54 57 Q50 60 46 57 Z"), light(sheet)).draw(c);
    cutout().add(circle({50, 57}, 12), t.other(ember), polished).draw(c);
}

void openLetter(Canvas& c, const Tint& t) {
    const Color sheet = t.first(parchment);
    cutout().add(path("M8 46 L46 12 Q50 9 54 12 L92 46 V88 H8 Z"), shade(sheet)).add(roundRect(20, 22, 60, 56, 3), bone).draw(c);
    for (const double y : {34.0, 44.0}) c.fill(roundRect(29, y, 42, 4, 2), t.other(leather).faded(0.6));
    cutout().add(path("M8 48 L50 74 L92 48 V90 H8 Z"), sheet).draw(c);
}

void magnifier(Canvas& c, const Tint& t) {
    cutout().add(limb({62, 62}, {86, 86}, 13, 15), wood).add(circle({42, 42}, 33), t.first(brass), polished).add(circle({42, 42}, 22), 0xC9E6EC, {0.2, 0.05, 0.5}).draw(c);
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
    cutout().add(path("M34 16 L84 8 V68 H74 V32 L44 37 V78 H34 Z"), color).add(ellipse({30, 78}, 16, 12), color).add(ellipse({70, 69}, 16, 12), color).draw(c);
}

void barred(Canvas& c, const Tint&) {
    const Shape line = path("M14 14 L86 86");
    c.stroke(line, ink, 17);
    c.stroke(line, ember, 10);
}

void clock(Canvas& c, const Tint& t) {
    cutout().add(circle({50, 50}, 43), t.first(brass), polished).add(circle({50, 50}, 32), bone, {0.08, 0, 0.5}).draw(c);
    c.stroke(path("M50 30 V51 L64 60"), ink, 6);
    for (int i = 0; i < 4; ++i) c.fill(rect(48.5, 21, 3, 6).turned(90 * i), leather);
}

void hourglass(Canvas& c, const Tint& t) {
    cutout().add(path("M26 18 H74 C74 40 56 44 56 50 C56 56 74 60 74 82 H26 C26 60 44 56 44 50 C44 44 26 40 26 18 Z"), 0xC9E6EC).draw(c);
    c.fill(path("M33 32 H67 C62 42 53 44 50 48 C47 44 38 42 33 32 Z M30 80 C32 66 44 66 50 62 C56 66 68 66 70 80 Z"), t.other(energyYellow));
    cutout().add(roundRect(18, 7, 64, 13, 5), t.first(wood)).add(roundRect(18, 80, 64, 13, 5), t.first(wood)).draw(c);
}

// ---- Weapons and tools

void sword(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M40 62 L76 12 Q88 6 92 8 Q94 12 88 24 L46 68 Z"), t.first(steel), polished)
        .add(limb({30, 52}, {54, 78}, 9, 9), t.other(brass))
        .add(limb({40, 66}, {22, 84}, 9, 8), leather)
        .add(circle({18, 87}, 7), t.other(brass))
        .draw(c);
    c.stroke(path("M47 58 L82 18"), shade(t.first(steel)), 2.5);
}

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
    c.inside(outline.scaled(0.74, {50, 48}), [&] { c.fill(path("M50 0 H100 V48 H50 Z M0 48 H50 V100 H0 Z"), mix(t.first(teal), bone, 0.35)); });
    c.stroke(outline.scaled(0.76, {50, 48}), ink, c.line * 0.6);
}

void target(Canvas& c, const Tint& t) {
    cutout().add(circle({50, 50}, 43), t.first(ember)).draw(c);
    c.fill(circle({50, 50}, 32), bone);
    c.fill(circle({50, 50}, 21), t.first(ember));
    c.fill(circle({50, 50}, 10), bone);
    cutout().add(polygon({{54, 50}, {50, 46}, {84, 8}, {92, 16}}, 1), wood).draw(c);
}

void anvil(Canvas& c, const Tint& t) {
    cutout().add(path("M30 66 H72 L80 88 H22 Z"), mix(t.first(iron), ink, 0.2)).add(path("M6 30 H94 V44 C80 46 70 52 68 68 H34 C34 56 26 50 6 44 Z"), t.first(iron), polished).draw(c);
}

void broom(Canvas& c, const Tint& t) {
    cutout()
        .add(limb({92, 8}, {46, 54}, 8, 8), wood)
        .add(path("M36 46 L56 66 C52 84 38 94 20 94 L6 80 C6 62 18 50 36 46 Z"), t.first(0xE0B25A), {0.14, 0.05, 0.5})
        .add(polygon({{36, 40}, {62, 66}, {55, 73}, {29, 47}}, 3), t.other(ember))
        .draw(c);
    c.stroke(path("M30 60 L12 78 M38 68 L20 88 M46 74 L34 90"), mix(shade(t.first(0xE0B25A)), leather, 0.5), 2.5);
}

// ---- Things of the town

void chestParts(Canvas& c, const Tint& t, bool open) {
    const Color boards = t.first(wood), metal = t.other(gold);
    if (open) {
        cutout().add(path("M10 40 L16 10 Q50 -2 84 10 L90 40 Z"), mix(shade(boards), ink, 0.35)).draw(c);
        c.glow({50, 42}, 42, light(gold));
        for (const Point at : {Point{30, 46}, Point{50, 40}, Point{69, 46}, Point{41, 49}, Point{59, 49}}) cutout().add(circle(at, 11), gold, polished).draw(c);
    } else {
        cutout().add(path("M8 48 V36 C8 18 20 10 34 10 H66 C80 10 92 18 92 36 V48 Z"), boards, {0.1, 0.05, 0.5}).draw(c);
    }
    cutout().add(roundRect(8, 46, 84, 44, 4), boards, {0.12, 0.03, 0.5}).draw(c);
    c.fill(rect(11, 65, 78, 2.5), mix(shade(boards), ink, 0.3));
    for (const double x : {18.0, 70.0}) {
        if (!open) cutout().add(rect(x, x < 50 ? 14 : 14, 12, 34), metal).draw(c);
        cutout().add(rect(x, 46, 12, 44), metal).draw(c);
    }
    cutout().add(roundRect(40, 40, 20, 26, 5), metal, polished).draw(c);
    c.fill(circle({50, 50}, 4).add(path("M48 51 H52 L54 60 H46 Z")), ink);
}
void chest(Canvas& c, const Tint& t) { chestParts(c, t, false); }
void openChest(Canvas& c, const Tint& t) { chestParts(c, t, true); }

void gift(Canvas& c, const Tint& t) {
    const Color box = t.first(rose), band = t.other(gold);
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
    cutout()
        .add(path("M34 28 C20 40 8 58 10 74 C12 90 26 94 50 94 C74 94 88 90 90 74 C92 58 80 40 66 28 Z"), t.first(leather), {0.16, 0.05, 0.5})
        .add(path("M30 8 Q40 14 50 8 Q60 14 70 8 L64 28 H36 Z"), t.first(leather))
        .add(roundRect(31, 24, 38, 10, 5), t.other(gold))
        .draw(c);
}

void scroll(Canvas& c, const Tint& t) {
    const Color sheet = t.first(parchment);
    cutout().add(rect(20, 16, 60, 68), sheet, {0.08, 0.0, 0.5}).draw(c);
    for (const double y : {34.0, 45.0, 56.0}) c.fill(roundRect(30, y, 40 - (y > 50 ? 14 : 0), 4.5, 2), t.other(leather).faded(0.65));
    for (const double y : {8.0, 76.0}) {
        cutout().add(roundRect(8, y + 2, 84, 11, 5), wood).add(roundRect(16, y, 68, 15, 7), mix(sheet, shade(sheet), 0.35)).draw(c);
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
        .add(path("M50 32 C40 20 24 16 10 18 V78 C26 76 40 80 50 88 C60 80 74 76 90 78 V18 C76 16 60 20 50 32 Z"), sheet, {0.05, 0.02, 0.5})
        .draw(c);
    c.stroke(path("M50 32 V88"), ink.faded(0.7), 2.5);
    for (const double y : {34.0, 46.0, 58.0}) c.stroke(Shape(path("M18 0 Q30 0 42 8").moved(0, y)).doubled(), t.other(leather).faded(0.6), 3.5);
}

void potion(Canvas& c, const Tint& t) {
    const Color liquid = t.first(ember);
    const Shape glass = path("M39 20 H61 V40 C80 48 86 58 86 68 C86 84 70 93 50 93 C30 93 14 84 14 68 C14 58 20 48 39 40 Z");
    cutout().add(glass, 0xD3E8EA).draw(c);
    c.inside(glass.scaled(0.92, {50, 66}), [&] {
        c.fill(path("M0 60 Q25 53 50 60 T100 60 V100 H0 Z"), liquid);
        c.fill(path("M0 60 Q25 53 50 60 T100 60 V65 Q75 72 50 65 T0 65 Z"), light(liquid));
        c.fill(path("M62 100 Q92 86 80 54 H100 V100 Z"), shade(liquid));
    });
    c.fill(ellipse({30, 62}, 4.5, 9).turned(20, {30, 62}), bone.faded(0.9));
    c.stroke(glass, ink, c.line * 0.5);
    cutout().add(roundRect(35, 7, 30, 15, 4), t.other(wood)).draw(c);
}

void flask(Canvas& c, const Tint& t) {
    const Color liquid = t.first(teal);
    const Shape glass = path("M36 18 H64 V34 L70 44 V84 Q70 93 61 93 H39 Q30 93 30 84 V44 L36 34 Z");
    cutout().add(glass, 0xD3E8EA).draw(c);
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
    c.stroke(path("M34 26 C34 2 66 2 66 26"), ink, 10);
    c.stroke(path("M34 26 C34 2 66 2 66 26"), metal, 4.5);
    cutout().add(roundRect(26, 34, 48, 46, 6), mix(flame, ember, 0.45)).draw(c);
    c.glow({50, 58}, 27, light(flame));
    c.fill(path("M50 40 C60 52 61 58 58 65 C55 71 45 71 42 65 C39 58 46 54 50 40 Z"), bone);
    for (const double x : {26.0, 68.0}) cutout().add(rect(x, 32, 6, 50), metal).draw(c);
    cutout().add(path("M50 16 L80 34 H20 Z"), metal).add(roundRect(20, 78, 60, 13, 4), metal).draw(c);
}

void candle(Canvas& c, const Tint& t) {
    cutout().add(ellipse({50, 84}, 38, 11), brass).add(roundRect(34, 42, 32, 44, 6), t.first(bone)).draw(c);
    c.glow({50, 22}, 22, energyYellow.faded(0.7));
    cutout().add(path("M50 6 C62 20 62 38 50 40 C38 38 38 20 50 6 Z"), t.other(energyYellow)).draw(c);
}

void mask(Canvas& c, const Tint& t) {
    const Color face = t.first(bone);
    cutout().add(path("M10 14 Q50 26 90 14 C94 50 84 84 50 95 C16 84 6 50 10 14 Z"), face, {0.12, 0.04, 0.5}).draw(c);
    c.fill(path("M22 42 Q32 30 44 42 Q33 50 22 42 Z").doubled(), ink);
    c.fill(path("M28 62 Q50 78 72 62 Q66 84 50 84 Q34 84 28 62 Z"), ink);
    c.fill(path("M20 54 Q28 50 33 56 Q26 62 20 54 Z").doubled(), t.other(rose).faded(0.75));
}

void crown(Canvas& c, const Tint& t) {
    const Color metal = t.first(gold);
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

void medal(Canvas& c, const Tint& t) {
    cutout().add(path("M24 4 H46 L56 44 H36 Z"), t.other(ember)).add(path("M76 4 H54 L44 44 H64 Z"), shade(t.other(ember))).add(circle({50, 64}, 30), t.first(gold), polished).draw(c);
    c.fill(star({50, 65}, 5, 18, 8, 2), light(t.first(gold)));
}

void flag(Canvas& c, const Tint& t) {
    cutout().add(path("M28 14 C46 4 60 26 90 14 V56 C60 68 46 46 28 56 Z"), t.first(ember), {0.12, 0.04, 0.5}).add(roundRect(18, 6, 10, 88, 4), wood).add(circle({23, 8}, 7), t.other(gold)).draw(c);
}

void skull(Canvas& c, const Tint& t) {
    cutout()
        .add(path("M30 66 H70 V88 Q70 93 64 93 H36 Q30 93 30 88 Z"), t.first(bone))
        .add(path("M50 8 C80 8 92 28 90 48 C88 64 78 72 66 74 H34 C22 72 12 64 10 48 C8 28 20 8 50 8 Z"), t.first(bone), {0.12, 0.04, 0.5})
        .draw(c);
    c.fill(path("M22 48 C22 36 42 34 43 47 C44 60 24 62 22 48 Z").doubled(), ink);
    c.fill(path("M50 58 L56 68 H44 Z"), ink);
    c.stroke(path("M42 78 V92 M50 78 V92 M58 78 V92"), ink, 2.5);
}

void heart(Canvas& c, const Tint& t) {
    cutout().add(path("M50 92 C20 70 6 52 6 34 C6 8 38 4 50 26 C62 4 94 8 94 34 C94 52 80 70 50 92 Z"), t.first(rose), polished).draw(c);
    c.fill(ellipse({27, 32}, 9, 6).turned(-40, {27, 32}), bone.faded(0.8));
}

void ticket(Canvas& c, const Tint& t) {
    const Color sheet = t.first(parchment);
    const Shape outline = path("M8 26 H92 V42 C82 44 82 58 92 60 V76 H8 V60 C18 58 18 44 8 42 Z").turned(-14);
    cutout().add(outline, sheet, {0.08, 0.04, 0.5}).draw(c);
    c.stroke(path("M32 30 V72").turned(-14), t.other(ember), 3);
    c.fill(star({59, 51}, 5, 15, 7, 1).turned(-14), t.other(ember));
}

void dice(Canvas& c, const Tint& t) {
    const Color side = t.first(bone);
    cutout().add(path("M50 8 L90 28 L50 50 L10 28 Z"), light(side)).add(path("M10 28 L50 50 V94 L10 72 Z"), side).add(path("M90 28 L50 50 V94 L90 72 Z"), shade(side)).draw(c);
    c.fill(ellipse({50, 28}, 9, 5), t.other(ember));
    for (const Point at : {Point{22, 44}, Point{38, 76}}) c.fill(ellipse(at, 5, 7), ink);
    for (const Point at : {Point{62, 58}, Point{78, 50}, Point{62, 78}, Point{78, 70}}) c.fill(ellipse(at, 4.5, 6.5), ink);
}

void clover(Canvas& c, const Tint& t) {
    const Color leaf = t.first(moss);
    cutout().add(strand({{50, 52}, {54, 74}, {66, 92}}, 6, 8), shade(leaf)).draw(c);
    Cutout leaves;
    for (int i = 0; i < 4; ++i) leaves.add(path("M50 48 C34 40 26 22 36 13 C42 8 48 12 50 18 C52 12 58 8 64 13 C74 22 66 40 50 48 Z").turned(90 * i + 45, {50, 48}), leaf, {0.14, 0.05, 0.5});
    leaves.draw(c);
}

void bell(Canvas& c, const Tint& t) {
    cutout()
        .add(circle({50, 84}, 10), shade(t.first(gold)))
        .add(circle({50, 14}, 8), t.first(gold))
        .add(path("M50 14 C74 14 76 36 78 56 C79 66 90 70 90 80 H10 C10 70 21 66 22 56 C24 36 26 14 50 14 Z"), t.first(gold), polished)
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
    c.stroke(path("M12 48 L28 84 L44 54 L60 88 L74 52 L88 74"), gold, 4);
    cutout().add(ellipse({50, 34}, 40, 17), t.other(parchment)).add(limb({62, 32}, {92, 6}, 7, 6), wood).add(limb({40, 34}, {12, 8}, 7, 6), wood).draw(c);
}

void lute(Canvas& c, const Tint& t) {
    cutout()
        .add(polygon({{56, 38}, {64, 46}, {90, 18}, {82, 10}}, 1), mix(wood, ink, 0.25))
        .add(polygon({{80, 6}, {96, 22}, {90, 28}, {74, 12}}, 2), leather)
        .add(path("M60 32 C74 48 66 92 34 92 C8 92 4 66 14 52 C26 36 44 38 60 32 Z"), t.first(0xC98A4A), {0.14, 0.05, 0.5})
        .draw(c);
    c.fill(circle({40, 62}, 10), ink);
    c.stroke(path("M26 80 L82 18 M30 84 L86 22"), bone, 2);
}

void feather(Canvas& c, const Tint& t) {
    cutout().add(path("M14 92 C10 50 34 12 90 6 C92 40 70 76 26 80 Z"), t.first(bone), {0.14, 0.05, 0.5}).draw(c);
    c.stroke(path("M10 94 Q34 52 80 16"), t.other(leather), 4);
    c.stroke(path("M42 48 L40 34 M54 37 L55 22 M46 54 L62 54 M57 42 L74 38"), shade(t.first(bone)), 3);
}

void mug(Canvas& c, const Tint& t) {
    c.stroke(path("M70 44 H84 Q92 44 92 52 V66 Q92 76 82 76 H70"), ink, 15);
    c.stroke(path("M70 44 H84 Q92 44 92 52 V66 Q92 76 82 76 H70"), t.first(wood), 8);
    cutout().add(path("M12 34 H74 L70 92 H16 Z"), t.first(wood), {0.14, 0.04, 0.5}).draw(c);
    for (const double y : {46.0, 76.0}) c.fill(rect(14, y, 58, 6), t.other(gold));
    cutout().add(path("M8 36 C2 20 20 10 30 18 C36 4 58 4 60 18 C74 12 84 28 76 38 C70 46 62 36 56 42 C48 50 40 40 34 42 C24 48 14 46 8 36 Z"), bone).draw(c);
}

void bread(Canvas& c, const Tint& t) {
    const Color crust = t.first(0xD99A4E);
    cutout().add(path("M8 60 C4 34 28 20 50 20 C72 20 96 34 92 60 C90 80 74 84 50 84 C26 84 10 80 8 60 Z"), crust, {0.16, 0.06, 0.5}).draw(c);
    c.stroke(path("M30 34 Q36 46 32 58 M50 30 Q56 43 52 56 M70 34 Q76 46 72 58"), light(crust), 7);
}

void cake(Canvas& c, const Tint& t) {
    cutout().add(path("M12 52 H88 V84 Q50 96 12 84 Z"), 0xE2B070, {0.12, 0.03, 0.5}).add(path("M10 44 C10 26 90 26 90 44 V56 C84 66 78 54 72 62 C66 72 58 56 50 64 C42 72 34 56 28 62 C20 66 14 64 10 56 Z"), t.first(0xF2C9D2)).add(circle({50, 27}, 11), t.other(damageRed), polished).draw(c);
}

void pie(Canvas& c, const Tint& t) {
    const Color crust = t.first(0xD99A4E);
    cutout().add(path("M12 50 H88 L78 86 H22 Z"), shade(crust)).add(path("M6 52 C8 18 92 18 94 52 C86 62 80 54 72 60 C64 66 58 56 50 60 C42 66 36 56 28 60 C20 64 12 60 6 52 Z"), crust, {0.14, 0.05, 0.5}).draw(c);
    c.stroke(path("M40 32 L46 46 M54 30 L56 46 M66 33 L64 46"), mix(shade(crust), leather, 0.5), 4);
}

void basket(Canvas& c, const Tint& t) {
    const Color cane = t.first(0xC08A4C);
    c.stroke(path("M20 48 C20 -2 80 -2 80 48"), ink, 13);
    c.stroke(path("M20 48 C20 -2 80 -2 80 48"), cane, 7);
    cutout().add(circle({36, 42}, 14), damageRed, polished).add(circle({62, 40}, 15), 0xD99A4E, polished).add(path("M6 46 H94 L82 92 H18 Z"), cane, {0.12, 0.04, 0.5}).draw(c);
    for (double y = 56; y < 90; y += 11) c.stroke(Shape().moveTo({14, y}).lineTo({86, y}), mix(shade(cane), leather, 0.4), 2.5);
    c.stroke(path("M30 48 L34 90 M50 48 V90 M70 48 L66 90"), mix(shade(cane), leather, 0.4), 2.5);
    c.stroke(path("M6 46 H94 L82 92 H18 Z"), ink, c.line * 0.5);
}

void spoon(Canvas& c, const Tint& t) {
    cutout().add(limb({50, 46}, {14, 88}, 7, 11), t.first(steel)).add(ellipse({66, 30}, 18, 27).turned(42, {66, 30}), t.first(steel), polished).draw(c);
    c.fill(ellipse({67, 29}, 10, 18).turned(42, {67, 29}), shade(t.first(steel)));
}

void button(Canvas& c, const Tint& t) {
    cutout().add(circle({50, 50}, 42), t.first(brass), polished).add(circle({50, 50}, 30), mix(t.first(brass), shade(t.first(brass)), 0.5)).draw(c);
    for (const Point at : {Point{41, 41}, Point{59, 41}, Point{41, 59}, Point{59, 59}}) c.fill(circle(at, 5), ink);
}

void thimble(Canvas& c, const Tint& t) {
    const Color metal = t.first(gold);
    cutout().add(path("M28 20 C30 4 70 4 72 20 L80 76 H20 Z"), metal, polished).add(roundRect(12, 74, 76, 16, 7), metal).draw(c);
    for (int row = 0; row < 4; ++row) {
        for (int column = 0; column < 4; ++column) c.fill(circle({35 + 10.0 * column - row * 0.8, 24.0 + 12 * row}, 2.6), shade(shade(metal)));
    }
}

void stone(Canvas& c, const Tint& t) {
    const Color color = t.first(iron);
    cutout().add(polygon({{10, 62}, {26, 28}, {58, 16}, {88, 36}, {92, 68}, {66, 88}, {26, 86}}, 9), color, {0.2, 0.05, 0.5}).draw(c);
    c.fill(polygon({{32, 36}, {56, 26}, {66, 40}, {42, 52}}, 4), light(color).faded(0.8));
    c.stroke(path("M66 40 L84 50 M42 52 L36 74"), shade(shade(color)), 3);
}

void jar(Canvas& c, const Tint& t) {
    cutout().add(path("M22 30 H78 C92 40 92 82 80 92 H20 C8 82 8 40 22 30 Z"), t.first(teal), {0.14, 0.05, 0.5}).add(roundRect(20, 12, 60, 20, 6), t.other(gold)).draw(c);
    cutout().add(roundRect(26, 50, 48, 24, 4), bone).draw(c);
    c.fill(star({50, 62}, 4, 10, 4, 1), t.first(teal));
}

void whistle(Canvas& c, const Tint& t) {
    cutout().add(path("M6 30 H70 V44 H56 C64 64 52 90 32 90 C10 90 4 66 14 52 L6 46 Z").moved(10, -4), t.first(steel), {0.14, 0.06, 0.5}).add(ring({84, 33}, 10, 5), t.other(ember)).draw(c);
    c.fill(circle({43, 62}, 8), ink);
}

void rosette(Canvas& c, const Tint& t) {
    const Color cloth = t.first(ember);
    cutout().add(path("M34 54 L24 96 L38 86 L48 94 L52 60 Z"), shade(cloth)).add(path("M66 54 L76 96 L62 86 L52 94 L48 60 Z"), shade(cloth)).add(star({50, 38}, 12, 36, 29, 3), cloth).add(circle({50, 38}, 17), t.other(gold), polished).draw(c);
}

// ---- Nature and magic

void flame(Canvas& c, const Tint& t) {
    const Color hot = t.first(ember);
    cutout().add(path("M52 4 C58 24 86 36 86 64 C86 84 70 95 50 95 C28 95 14 82 14 62 C14 46 26 40 28 26 C38 32 40 38 40 46 C50 38 54 22 52 4 Z"), hot, {0.12, 0.04, 0.5}).draw(c);
    c.fill(path("M52 42 C58 56 72 60 70 74 C69 86 60 90 50 90 C38 90 30 82 31 70 C32 62 40 60 42 52 C46 56 47 60 48 62 C52 58 53 50 52 42 Z"), t.other(energyYellow));
    c.fill(path("M50 66 C54 74 60 76 58 82 C56 88 44 88 42 81 C41 75 47 74 50 66 Z"), bone);
}

void snowflake(Canvas& c, const Tint& t) {
    Shape arms;
    for (int i = 0; i < 6; ++i) arms.add(path("M50 50 V8 M50 22 L38 12 M50 22 L62 12 M50 36 L40 28 M50 36 L60 28").turned(60 * i));
    c.stroke(arms, ink, 15);
    c.stroke(arms, t.first(0x9EDCEE), 8);
    c.stroke(arms, bone, 2.5);
}

void drop(Canvas& c, const Tint& t) {
    cutout().add(path("M50 5 C60 28 84 44 84 64 C84 84 68 95 50 95 C32 95 16 84 16 64 C16 44 40 28 50 5 Z"), t.first(0x3FA0E8), {0.16, 0.05, 0.5}).draw(c);
    c.fill(ellipse({34, 62}, 6, 13).turned(16, {34, 62}), bone.faded(0.85));
}

void bolt(Canvas& c, const Tint& t) {
    cutout().add(polygon({{56, 4}, {16, 56}, {44, 56}, {34, 96}, {84, 38}, {55, 38}, {72, 4}}, 2), t.first(energyYellow), {0.1, 0.04, 0.5}).draw(c);
}

void leaf(Canvas& c, const Tint& t) {
    cutout().add(strand({{34, 70}, {20, 82}, {8, 94}}, 6, 7), leather).add(path("M24 78 C4 40 38 6 92 8 C96 60 66 96 24 78 Z"), t.first(moss), {0.14, 0.05, 0.5}).draw(c);
    c.stroke(path("M24 78 Q50 52 80 22 M44 58 L42 36 M58 44 L58 24 M46 58 L68 60 M60 44 L80 44"), shade(shade(t.first(moss))), 3);
}

void sun(Canvas& c, const Tint& t) {
    const Color color = t.first(gold);
    Cutout rays;
    for (int i = 0; i < 8; ++i) rays.add(polygon({{50, 3}, {61, 27}, {39, 27}}, 2).turned(45 * i), color);
    rays.add(circle({50, 50}, 25), light(color), polished).draw(c);
}

void moon(Canvas& c, const Tint& t) {
    cutout().add(path("M60 6 C30 10 12 30 14 56 C16 82 42 98 68 92 C80 89 88 82 92 72 C66 80 44 64 44 40 C44 26 50 14 60 6 Z"), t.first(0xF3E6B0), {0.12, 0.05, 0.5}).add(star({74, 34}, 4, 14, 5, 1), t.other(bone)).draw(c);
}

void spiral(Canvas& c, const Tint& t) {
    const Shape line = path("M50 50 C54 42 64 46 62 56 C60 68 40 68 36 54 C32 36 52 26 66 32 C84 40 84 68 66 78 C44 90 16 74 16 48 C16 26 34 10 56 10");
    c.stroke(line, ink, 17);
    c.stroke(line, t.first(dusk), 10);
    c.stroke(line, light(t.first(dusk)), 2.5);
}

void burst(Canvas& c, const Tint& t) {
    cutout().add(star({50, 50}, 9, 46, 27, 2), t.first(ember), {0.08, 0.03, 0.5}).draw(c);
    c.fill(star({50, 50}, 9, 29, 17, 1).turned(20), t.other(energyYellow));
    c.fill(star({50, 50}, 9, 15, 9, 1), bone);
}

void eye(Canvas& c, const Tint& t) {
    cutout().add(path("M4 52 Q50 2 96 52 Q50 98 4 52 Z"), bone).add(circle({50, 50}, 23), t.first(teal), {0.16, 0.05, 0.5}).add(circle({50, 50}, 10), ink, flat).draw(c);
    c.fill(circle({43, 42}, 6), bone);
}

void orb(Canvas& c, const Tint& t) {
    const Color glass = t.first(dusk);
    cutout().add(path("M26 80 H74 L82 94 H18 Z"), t.other(gold)).add(circle({50, 46}, 39), glass, {0.18, 0.05, 0.5}).draw(c);
    c.inside(circle({50, 46}, 37), [&] { c.glow({56, 56}, 30, light(glass)); });
    c.fill(ellipse({34, 30}, 11, 7).turned(-38, {34, 30}), bone.faded(0.85));
}

void paw(Canvas& c, const Tint& t) {
    Cutout paws;
    for (const auto& [x, y, turn] : {std::tuple{16.0, 44.0, -20.0}, {36.0, 22.0, -8.0}, {64.0, 22.0, 8.0}, {84.0, 44.0, 20.0}}) paws.add(ellipse({x, y}, 10, 14).turned(turn, {x, y}), t.first(leather));
    paws.add(path("M50 44 C66 44 82 62 78 76 C74 92 60 84 50 84 C40 84 26 92 22 76 C18 62 34 44 50 44 Z"), t.first(leather)).draw(c);
}

void egg(Canvas& c, const Tint& t) {
    const Shape shell = path("M50 5 C70 5 87 38 87 62 C87 84 70 95 50 95 C30 95 13 84 13 62 C13 38 30 5 50 5 Z");
    cutout().add(shell, t.first(parchment), {0.16, 0.05, 0.5}).draw(c);
    c.inside(shell, [&] { for (const Point at : {Point{34, 40}, Point{62, 30}, Point{68, 62}, Point{40, 70}}) c.fill(circle(at, 8), t.other(teal).faded(0.8)); });
    c.stroke(shell, ink, c.line * 0.5);
}

void bomb(Canvas& c, const Tint& t) {
    c.stroke(path("M66 30 C72 16 82 18 88 12"), ink, 9);
    c.stroke(path("M66 30 C72 16 82 18 88 12"), parchment, 4);
    cutout().add(polygon({{54, 24}, {68, 20}, {76, 34}, {62, 40}}, 2), iron).add(circle({44, 58}, 36), t.first(0x3B4152), {0.16, 0.06, 0.5}).add(star({89, 11}, 6, 12, 5, 1), t.other(energyYellow)).draw(c);
    c.fill(ellipse({30, 44}, 10, 6).turned(-40, {30, 44}), bone.faded(0.7));
}

// ---- Places, as signs

void mountain(Canvas& c, const Tint& t) {
    const Color rock = t.first(0x7C8AA0);
    cutout().add(path("M4 90 L36 26 L52 54 L66 34 L96 90 Z"), rock, {0.12, 0.04, 0.5}).draw(c);
    c.fill(path("M36 26 L46 45 L39 50 L34 43 L27 47 Z M66 34 L75 52 L66 56 L59 50 Z"), bone);
}

void tower(Canvas& c, const Tint& t) {
    cutout().add(path("M26 36 H74 L80 93 H20 Z"), t.first(0xCDB79A), {0.12, 0.04, 0.5}).add(path("M16 20 H30 V28 H42 V20 H58 V28 H70 V20 H84 V42 H16 Z"), t.first(0xCDB79A)).draw(c);
    c.fill(path("M42 93 V72 C42 60 58 60 58 72 V93 Z M46 50 H54 V60 H46 Z"), ink);
}

void house(Canvas& c, const Tint& t) {
    cutout().add(rect(20, 46, 60, 46), parchment).add(path("M50 8 L96 52 H4 Z"), t.first(ember), {0.1, 0.04, 0.5}).add(path("M42 92 V70 C42 60 58 60 58 70 V92 Z"), t.other(wood)).draw(c);
}

void tree(Canvas& c, const Tint& t) {
    cutout().add(path("M42 60 H58 L62 94 H38 Z"), wood).add(blob({{50, 6}, {74, 16}, {90, 38}, {80, 62}, {50, 68}, {20, 62}, {10, 38}, {26, 16}}), t.first(moss), {0.16, 0.05, 0.5}).draw(c);
}

void pine(Canvas& c, const Tint& t) {
    cutout().add(rect(43, 78, 14, 16), wood).add(path("M50 40 L88 82 H12 Z"), t.first(0x3F7D4E)).add(path("M50 22 L80 58 H20 Z"), t.first(0x3F7D4E)).add(path("M50 6 L70 34 H30 Z"), t.first(0x3F7D4E)).draw(c);
    cutout().add(star({50, 10}, 5, 13, 6, 1), t.other(gold)).draw(c);
}

void tent(Canvas& c, const Tint& t) {
    cutout().add(path("M50 12 L94 88 H6 Z"), t.first(ember), {0.1, 0.04, 0.5}).add(path("M50 12 L68 88 H32 Z"), t.other(bone)).draw(c);
    c.fill(path("M50 40 L62 88 H38 Z"), ink);
    cutout().add(path("M50 12 V2 L68 7 L50 12 Z"), gold).draw(c);
}

void well(Canvas& c, const Tint& t) {
    cutout().add(rect(18, 26, 8, 40), wood).add(rect(74, 26, 8, 40), wood).add(path("M50 4 L92 32 H8 Z"), ember).add(path("M12 58 H88 L82 94 H18 Z"), t.first(0x9AA0A8), {0.12, 0.04, 0.5}).draw(c);
    cutout().add(ellipse({50, 58}, 38, 9), t.other(0x3FA0E8)).draw(c);
}

void cauldron(Canvas& c, const Tint& t) {
    cutout().add(path("M10 40 C4 80 26 94 50 94 C74 94 96 80 90 40 Z"), 0x3B4152, {0.14, 0.05, 0.5}).add(ellipse({50, 38}, 44, 13), iron).add(ellipse({50, 38}, 34, 8), t.first(healingGreen)).draw(c);
    for (const auto& [x, y, r] : {std::tuple{42.0, 24.0, 9.0}, {60.0, 14.0, 7.0}, {58.0, 33.0, 6.0}}) cutout().add(circle({x, y}, r), t.first(healingGreen), polished).draw(c);
}

void cave(Canvas& c, const Tint& t) {
    cutout().add(path("M4 92 C4 40 22 10 50 10 C78 10 96 40 96 92 Z"), t.first(0x7C7484), {0.12, 0.04, 0.5}).draw(c);
    c.fill(path("M24 92 C22 60 34 40 50 40 C66 40 78 60 76 92 Z"), ink);
    c.fill(circle({42, 64}, 5).add(circle({58, 64}, 5)), energyYellow);
}

void stage(Canvas& c, const Tint& t) {
    const Color cloth = t.first(rose);
    cutout().add(roundRect(6, 8, 88, 80, 4), night).draw(c);
    c.glow({50, 60}, 34, energyYellow.faded(0.8));
    cutout().add(path("M6 14 H42 C42 40 30 58 12 66 L20 88 H6 Z"), cloth, {0.12, 0.04, 0.5}).add(path("M94 14 H58 C58 40 70 58 88 66 L80 88 H94 Z"), cloth, {0.12, 0.04, 0.5}).add(roundRect(3, 5, 94, 14, 4), gold).add(roundRect(3, 84, 94, 11, 3), t.other(wood)).draw(c);
}

void person(Canvas& c, const Tint& t) {
    cutout().add(path("M10 94 C10 66 28 56 50 56 C72 56 90 66 90 94 Z"), t.first(teal)).add(circle({50, 32}, 25), t.other(skin), {0.14, 0.05, 0.5}).draw(c);
}

void hand(Canvas& c, const Tint& t) {
    const Color glove = t.first(bone);
    cutout()
        .add(path("M20 16 C28 8 38 16 38 26 L44 50 L78 52 C92 54 92 66 90 76 C88 90 74 95 58 94 C42 93 34 86 28 74 L12 52 C8 42 18 40 24 46 L30 54 Z"), glove, {0.1, 0.04, 0.5})
        .draw(c);
    c.stroke(path("M56 53 V68 M68 54 V68 M80 56 V67"), ink, 3);
}

void wheel(Canvas& c, const Tint& t) {
    cutout().add(circle({50, 50}, 43), t.other(gold), polished).draw(c);
    const Color colors[] = {ember, bone, teal, gold, rose, bone, moss, gold};
    for (int i = 0; i < 8; ++i) c.fill(sector({50, 50}, 35, 45 * i, 45 * i + 45), colors[i]);
    c.stroke(circle({50, 50}, 35), ink, 2.5);
    cutout().add(circle({50, 50}, 9), gold, polished).draw(c);
}

const std::map<std::string_view, Draw> objects = {
    {"anvil", anvil}, {"apple", apple}, {"arrow", arrow}, {"arrow_down", turned<arrow, -90>}, {"arrow_right", turned<arrow, 180>}, {"arrow_up", turned<arrow, 90>}, {"arrowhead", arrowhead}, {"arrowhead_right", turned<arrowhead, 180>}, {"bag", bag}, {"barred", barred}, {"basket", basket},
    {"bell", bell}, {"bolt", bolt}, {"bomb", bomb}, {"book", book}, {"bread", bread}, {"broom", broom}, {"bubble", bubbleSign}, {"burst", burst},
    {"button", button}, {"cake", cake}, {"candle", candle}, {"cauldron", cauldron}, {"cave", cave}, {"check", check}, {"chest", chest},
    {"clock", clock}, {"clover", clover}, {"coin", coin}, {"coins", coins}, {"cross", cross}, {"crown", crown}, {"diamond", diamond},
    {"cycle", cycle}, {"dice", dice}, {"drop", drop}, {"drum", drum}, {"egg", egg}, {"exchange", exchange}, {"exclamation", exclamation}, {"eye", eye}, {"feather", feather},
    {"flag", flag}, {"flame", flame}, {"flask", flask}, {"gear", gear}, {"gem", gem}, {"gift", gift}, {"hammer", hammer}, {"hand", hand},
    {"heart", heart}, {"horn", horn}, {"hourglass", hourglass}, {"house", house}, {"jar", jar}, {"key", key}, {"lantern", lantern},
    {"leaf", leaf}, {"letter", letter}, {"lock", lock}, {"lute", lute}, {"magnifier", magnifier}, {"mask", mask}, {"medal", medal},
    {"minus", minus}, {"moon", moon}, {"mountain", mountain}, {"mug", mug}, {"note", note}, {"openBook", openBook}, {"openChest", openChest},
    {"openLetter", openLetter}, {"orb", orb}, {"paw", paw}, {"person", person}, {"pie", pie}, {"pine", pine}, {"plus", plus}, {"point", point},
    {"potion", potion}, {"question", question}, {"rosette", rosette}, {"scroll", scroll}, {"shield", shieldSign}, {"skull", skull},
    {"snowflake", snowflake}, {"speaker", speaker}, {"spiral", spiral}, {"spoon", spoon}, {"stage", stage}, {"star", starSign}, {"stone", stone},
    {"sun", sun}, {"sword", sword}, {"swords", swords}, {"target", target}, {"tent", tent}, {"thimble", thimble}, {"ticket", ticket},
    {"tower", tower}, {"tree", tree}, {"trophy", trophy}, {"well", well}, {"wheel", wheel}, {"whistle", whistle},
};

}  // namespace

void drawObject(Canvas& canvas, std::string_view name, const Tint& tint) {
    const auto found = objects.find(name);
    if (found == objects.end()) throw std::runtime_error("no such object: " + std::string(name));
    // The contour needs room at the edges.
    canvas.at({3, 3}, 0.94, [&] { found->second(canvas, tint); });
}
