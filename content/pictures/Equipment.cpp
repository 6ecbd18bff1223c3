// Equipment and what it is made from. Each kind is drawn once and dressed by its tier: colours, metal,
// an emblem, and a shape that grows richer twice. Ids and tiers are those of content/data.

#include <map>
#include <stdexcept>

#include "content/common/Columns.h"
#include "content/pictures/Equipment.h"
#include "content/pictures/Objects.h"
#include "content/pictures/Pictures.h"

using namespace art;

namespace {

// What a drawer needs to dress a piece: the tier's colour, its metal and how rich the shape is.
// addEquipment works these out from the tier table and drawPiece packs them into a Make for the
// function it finds in kinds. That function paints in a square of 100 by 100 from back to front,
// so the order of its draw calls decides what covers what, and it returns the point around which
// addEquipment sets the emblem.
struct Make {
    Color main, metal;
    // 0 plain, 1 good, 2 splendid
    int grade;
};

Color gemOf(const Make& m) { return m.grade == 2 ? light(m.main) : mix(m.main, rose, 0.5); }

// Starts a new, empty cutout for each chain. Parts added to one chain are drawn together; a
// separate chain goes on top of those before it.
Cutout cutout() { return {}; }

// Each returns where the emblem of the tier sits.
Point boots(Canvas& c, const Make& m) {
    // The wing comes before the boot, so that the shaft, whose right edge runs near x 64, covers
    // its root.
    if (m.grade == 2)
        cutout().add(path("M64 22 C82 6 96 12 96 26 C90 28 92 36 84 38 C82 46 70 46 64 42 Z"), light(m.metal)).draw(c);
    cutout()
        .add(path("M30 14 H64 L66 56 C78 60 94 62 94 78 V86 H28 Z"), m.main, {0.14, 0.05, 0.5})
        .add(path("M26 82 H95 V92 H26 Z"), mix(leather, ink, 0.3))
        .add(roundRect(25, 8, 44, 16, 6), m.grade ? m.metal : mix(m.main, parchment, 0.35))
        .draw(c);
    if (m.grade) cutout().add(path("M70 62 C84 62 94 68 94 80 H72 Z"), m.metal, polished).draw(c);
    return {47, 42};
}

Point blade(Canvas& c, const Make& m) {
    // One outline for each grade, picked by index: a grade outside 0 to 2 would read past the
    // array.
    const Shape edges[] = {path("M40 58 L78 18 C88 8 92 12 90 22 C86 40 68 58 50 70 Z"),
                           path("M38 60 C52 46 60 24 84 8 C96 14 92 34 84 46 C74 60 62 66 48 72 Z"),
                           path("M38 60 L50 40 L46 34 L58 32 L66 16 L92 6 L86 32 L70 42 L68 54 L62 50 L48 72 Z")};
    cutout()
        .add(edges[m.grade], m.metal, polished)
        .add(limb({28, 50}, {56, 80}, 9, 9), m.grade ? gold : leather)
        .add(limb({40, 66}, {20, 86}, 11, 10), m.main)
        .add(circle({17, 88}, 7), m.grade ? gold : leather)
        .draw(c);
    c.stroke(path("M50 60 L78 28"), shade(m.metal), 3);
    // The emblem sits on the pommel, not on the blade. Its field of 24 by 24 then spans y 76 to
    // 100 and just stays in the square.
    return {17, 88};
}

Point mace(Canvas& c, const Make& m) {
    cutout().add(limb({56, 44}, {16, 88}, 10, 12), wood).draw(c);
    if (m.grade) {
        // The spike is drawn upright above the head and turned around the head's centre, 45
        // degrees further than the quarter turns, so the four point along the diagonals. At grade
        // 2 the tip lies at y -6, which is 40 from the centre; turned, that is about 28.3 up and
        // sideways, so it ends near y 5.7, inside the square. At grade 1 it is 6 shorter.
        for (const int degrees : {0, 90, 180, 270})
            cutout()
                .add(polygon({{56, 12}, {72, 12}, {64, -6 + 6.0 * (2 - m.grade)}}, 2).turned(degrees + 45, {64, 34}),
                     m.metal)
                .draw(c);
        cutout()
            .add(circle({64, 34}, 25), m.main, {0.16, 0.06, 0.5})
            .add(ring({64, 34}, 25, 18).scaled(1), m.metal)
            .draw(c);
    } else {
        cutout()
            .add(polygon({{44, 6}, {92, 50}, {76, 68}, {28, 24}}, 8), m.main, {0.16, 0.05, 0.5})
            .add(polygon({{52, 12}, {60, 20}, {42, 38}, {34, 30}}, 1), m.metal)
            .add(polygon({{82, 40}, {90, 48}, {74, 66}, {66, 58}}, 1), m.metal)
            .draw(c);
    }
    // The two heads have different middles: the round one is centred on 64, 34, while the corners
    // of the slab average to 60, 37.
    return m.grade ? Point{64, 34} : Point{61, 37};
}

Point bow(Canvas& c, const Make& m) {
    // Wide ink first, then a thinner line on the same path: (4 - 1.8) / 2 leaves 1.1 of ink on
    // either side. Other strings, chains and bands here get their outline in the same way.
    c.stroke(path("M20 14 L86 80"), ink, 4);
    c.stroke(path("M20 14 L86 80"), bone, 1.8);
    cutout()
        .add(strand({{14, 86}, {50, 50}, {76, 24}}, 4, 4), wood)
        .add(polygon({{94, 6}, {88, 28}, {72, 12}}, 1), steel)
        .draw(c);
    const Shape arc = strand({{18, 14}, {50, 8}, {79, 21}, {92, 50}, {86, 82}}, 10, 10);
    // A stroke is centred on its path, so twice the line width puts one full line of ink outside
    // the arc. It follows c.line, which addEquipment raises for small pictures.
    c.stroke(arc, ink, 2 * c.line);
    c.cut(arc, m.main, {0.2, 0.1, 0});
    if (m.grade) {
        cutout().add(path("M14 8 L34 2 L32 18 Z"), m.metal).add(path("M92 86 L98 66 L82 68 Z"), m.metal).draw(c);
        // The grip is turned around its own middle: 70 + 18 / 2 is 79 and 10 + 26 / 2 is 23. If
        // its size or place changes, the pivot must change with it, as in the plain grip below.
        cutout().add(roundRect(70, 10, 18, 26, 4).turned(45, {79, 23}), m.metal, polished).draw(c);
    } else {
        cutout().add(roundRect(70, 10, 16, 22, 4).turned(45, {78, 21}), leather).draw(c);
    }
    return {79, 22};
}

Point staff(Canvas& c, const Make& m) {
    cutout().add(limb({62, 40}, {14, 90}, 8, 9), m.grade == 2 ? m.metal : wood).draw(c);
    if (m.grade == 0) {
        cutout().add(path("M52 46 C38 20 58 2 76 8 C94 14 92 40 74 40 C62 40 62 26 72 26"), wood).draw(c);
        cutout().add(circle({70, 25}, 15), m.main, polished).draw(c);
    } else {
        cutout()
            .add(path("M46 42 C34 16 56 4 62 4 C50 18 56 36 66 38 C78 44 92 40 97 30 C98 54 74 66 56 54 Z"), m.metal,
                 polished)
            .draw(c);
        // The glow has to come before the gem, or it would wash out the gem's polish and outline.
        // It lights the claws, which are already there.
        if (m.grade == 2) c.glow({78, 21}, 32, light(m.main));
        // Larger than its claws, or the staff looks like a spanner.
        cutout().add(circle({78, 21}, 19), m.main, polished).draw(c);
    }
    return m.grade == 0 ? Point{70, 25} : Point{78, 21};
}

Point tome(Canvas& c, const Make& m) {
    cutout()
        .add(path("M16 18 L74 8 Q82 8 82 16 V78 L24 90 Q14 90 14 80 Z"), m.main, {0.1, 0.04, 0.5})
        .add(path("M24 90 L82 78 L87 85 L30 96 Q18 97 16 86 Q20 91 24 90 Z"), bone)
        .draw(c);
    c.stroke(path("M25 19 V88"), shade(m.main), 4);
    if (m.grade) cutout().add(path("M66 9 L82 8 V26 Z"), m.metal).add(path("M66 82 L82 78 V62 Z"), m.metal).draw(c);
    if (m.grade == 2)
        cutout().add(path("M40 5 H50 V-2 H40 Z"), ember).add(roundRect(76, 36, 16, 14, 4), gold, polished).draw(c);
    // This ring frames the emblem. Its inner edge lies at 17 - 4 / 2 = 15 from the centre, more
    // than the 12 that the emblem's field reaches to each side.
    c.stroke(circle({54, 47}, 17), m.metal, 4);
    return {54, 47};
}

Point shieldOf(Canvas& c, const Make& m) {
    if (m.grade == 0) {
        cutout().add(circle({50, 50}, 43), m.main, {0.12, 0.05, 0.5}).draw(c);
        // The boards run from y 10 to 90 without regard to the round edge. The outer ones end
        // about 44 from the centre, just beyond the disc of 43, and the ink of the rim, which
        // reaches 45, hides that. So the rim must follow.
        for (const double x : {33.0, 50.0, 67.0}) c.fill(rect(x - 1.2, 10, 2.4, 80), shade(shade(m.main)));
        c.stroke(circle({50, 50}, 40), ink, 10);
        c.stroke(circle({50, 50}, 40), m.metal, 6);
        cutout().add(circle({50, 50}, 13), m.metal, polished).draw(c);
        return {50, 50};
    }
    const Shape outline = path("M50 6 C62 15 76 17 88 16 C90 52 80 78 50 95 C20 78 10 52 12 16 C24 17 38 15 50 6 Z");
    if (m.grade == 2)
        cutout().add(path("M16 20 C2 14 -2 30 4 42 C8 52 14 56 20 58 Z").doubled(), light(m.metal)).draw(c);
    // The same outline shrunk to 0.76 carries the main colour, which leaves a border of metal
    // around it.
    cutout().add(outline, m.metal, polished).add(outline.scaled(0.76, {50, 48}), m.main, {0.14, 0.04, 0.5}).draw(c);
    return {50, 46};
}

Point helmet(Canvas& c, const Make& m) {
    if (m.grade == 0) {
        cutout()
            .add(path("M14 62 C10 26 30 12 50 12 C72 12 88 28 86 62 Z"), m.main, {0.16, 0.05, 0.5})
            .add(path("M8 58 H92 Q98 66 92 74 C76 68 24 68 8 74 Q2 66 8 58 Z"), mix(m.main, parchment, 0.4))
            .add(circle({50, 12}, 6), m.metal)
            .draw(c);
        return {50, 38};
    }
    // Wings and plume go first, since their roots lie inside the dome that is drawn after them.
    if (m.grade == 2) {
        cutout().add(path("M14 40 C-2 30 2 8 14 4 C14 14 24 18 28 26 Z").doubled(), light(m.metal)).draw(c);
    }
    cutout()
        .add(path("M46 20 C40 2 62 -4 78 4 C92 10 94 28 88 38 C80 22 62 20 54 26 Z"), m.grade == 2 ? gold : ember,
             {0.14, 0.05, 0.5})
        .draw(c);
    cutout()
        .add(path("M14 92 V48 C14 24 30 14 50 14 C70 14 86 24 86 48 V92 L62 94 V62 H38 V94 Z"), m.main,
             {0.14, 0.05, 0.5})
        .add(path("M12 46 H88 V60 H58 V80 L50 86 L42 80 V60 H12 Z"), m.metal, polished)
        .draw(c);
    return {50, 32};
}

Point cloak(Canvas& c, const Make& m) {
    cutout()
        .add(path("M32 18 C10 34 8 66 6 92 C20 86 30 96 42 90 C50 86 58 96 70 90 C78 88 86 94 94 90 C92 66 90 34 68 18 "
                  "Z"),
             m.main, {0.14, 0.05, 0.5})
        .add(path("M50 28 L66 92 C58 94 50 88 36 92 Z"), shade(shade(m.main)))
        .add(path("M26 30 C22 8 38 4 50 4 C62 4 78 8 74 30 C66 40 58 34 50 42 C42 34 34 40 26 30 Z"),
             m.grade ? bone : mix(m.main, parchment, 0.3))
        .draw(c);
    if (m.grade == 2)
        for (const Point at : {Point{22, 60}, Point{78, 66}, Point{24, 80}, Point{80, 46}})
            c.fill(star(at, 4, 7, 2.5), light(gold));
    // The clasp goes last: the collar dips to y 42 in the middle, and the clasp, from y 27 to 45,
    // covers that point and carries the emblem.
    cutout().add(circle({50, 36}, 9), m.metal, polished).draw(c);
    return {50, 36};
}

Point mail(Canvas& c, const Make& m) {
    cutout()
        .add(path("M32 12 L50 22 L68 12 L90 26 L84 50 L76 46 V90 Q50 97 24 90 V46 L16 50 L10 26 Z"), m.main,
             {0.12, 0.04, 0.5})
        .draw(c);
    if (m.grade) {
        cutout().add(path("M32 10 C14 12 4 24 4 40 C16 44 26 40 32 32 Z").doubled(), m.metal, polished).draw(c);
        // The breastplate also serves as the ground for the emblem, whose field around 50, 47
        // spans x 38 to 62 and y 35 to 59.
        cutout().add(path("M34 32 H66 V58 L50 70 L34 58 Z"), m.metal, {0.14, 0.06, 0.5}).draw(c);
    }
    if (m.grade == 2) cutout().add(polygon({{10, 24}, {2, 2}, {24, 14}}, 1).doubled(), gold).draw(c);
    cutout().add(roundRect(23, 72, 54, 10, 2), m.grade ? gold : leather).draw(c);
    return {50, 47};
}

Point robe(Canvas& c, const Make& m) {
    cutout()
        .add(path("M34 10 L50 18 L66 10 L94 56 L80 66 L70 48 L82 94 H18 L30 48 L20 66 L6 56 Z"), m.main,
             {0.12, 0.04, 0.5})
        .add(path("M42 14 L50 18 L58 14 L56 94 H44 Z"), m.grade ? mix(m.main, bone, 0.6) : mix(m.main, parchment, 0.35))
        .add(roundRect(28, 46, 44, 9, 3), m.metal)
        .draw(c);
    if (m.grade) {
        c.fill(rect(19, 85, 62, 4), gold);
        cutout().add(path("M32 8 L50 18 L68 8 L72 22 L50 30 L28 22 Z"), m.metal).draw(c);
    }
    if (m.grade == 2)
        for (const Point at : {Point{30, 74}, Point{70, 76}, Point{34, 62}, Point{67, 62}})
            c.fill(star(at, 4, 6, 2.3), light(gold));
    return {50, 50};
}

Point gloves(Canvas& c, const Make& m) {
    const Shape hand = path(
        "M28 60 L24 28 C24 18 36 18 37 28 L40 20 C42 8 54 8 54 20 L56 20 C60 10 72 14 70 24 L70 32 C76 26 86 32 82 40 "
        "L72 62 Z");
    cutout().add(hand, m.main, {0.14, 0.05, 0.5}).draw(c);
    c.stroke(path("M38 30 V44 M54 24 V42 M69 32 L66 46"), shade(shade(m.main)), 3);
    if (m.grade == 2)
        for (const double x : {30.0, 47.0, 63.0})
            cutout().add(polygon({{x - 6, 24}, {x + 6, 24}, {x + 1, 4}}, 1), m.metal).draw(c);
    // The cuff overlaps the hand, which ends at y 62, by 8 or by 4 when plain, so the wrist shows
    // no gap. Drawn earlier, it would lie under the fingers' lower edge.
    cutout()
        .add(path(m.grade ? "M20 54 H78 L86 92 Q50 100 12 92 Z" : "M24 58 H74 L76 88 Q50 94 22 88 Z"),
             m.grade ? m.metal : mix(m.main, parchment, 0.35), {0.12, 0.05, 0.5})
        .draw(c);
    return {49, 74};
}

Point ringOf(Canvas& c, const Make& m) {
    // The band covers the radii 20 to 32, with 3.5 of ink beyond both edges. The thin light and
    // dark circles that follow stay within it, moved by one to the upper left.
    c.stroke(circle({50, 62}, 26), ink, 19);
    c.stroke(circle({50, 62}, 26), m.metal, 12);
    c.stroke(circle({49, 61}, 29), light(m.metal), 2.5);
    c.stroke(circle({49, 61}, 21.5), shade(m.metal), 3);
    if (m.grade == 2)
        for (const int side : {-1, 1}) cutout().add(circle({50 + side * 25.0, 34}, 8), gemOf(m), polished).draw(c);
    // The stone grows with the grade: 15, 18, 21. Its tip at 24 - size then stands at y 9, 6 or 3,
    // so a larger step would soon leave the square. It is drawn after the side stones and overlaps
    // their inner edges.
    const double size = 15 + 3 * m.grade;
    cutout()
        .add(polygon({{50, 24 - size},
                      {50 + size, 24 - size * 0.2},
                      {50 + size * 0.7, 24 + size * 0.8},
                      {50 - size * 0.7, 24 + size * 0.8},
                      {50 - size, 24 - size * 0.2}},
                     3),
             m.main, polished)
        .draw(c);
    return {50, 24};
}

Point amulet(Canvas& c, const Make& m) {
    const Shape chain = path("M18 6 C18 40 38 44 50 50 C62 44 82 40 82 6");
    c.stroke(chain, ink, 9);
    c.stroke(chain, m.metal, 4.5);
    if (m.grade == 0) {
        cutout()
            .add(path("M50 42 C62 58 70 68 70 76 C70 88 60 95 50 95 C40 95 30 88 30 76 C30 68 38 58 50 42 Z"), m.main,
                 polished)
            .draw(c);
        return {50, 76};
    }
    // The star reaches 32 from the centre, exactly to y 100. The medallion in front shrinks from
    // 26 to 21 at this grade, or it would hide the star's notches at 22.
    if (m.grade == 2) cutout().add(star({50, 68}, 8, 32, 22, 2), gold, polished).draw(c);
    cutout()
        .add(circle({50, 68}, m.grade == 2 ? 21 : 26), m.metal, polished)
        .add(circle({50, 68}, m.grade == 2 ? 14 : 18), m.main, {0.18, 0.06, 0.5})
        .draw(c);
    return {50, 68};
}

Point charm(Canvas& c, const Make& m) {
    c.stroke(path("M50 4 V22"), ink, 9);
    c.stroke(path("M50 4 V22"), m.metal, 4.5);
    // The threads start at y 72, behind the tag that is drawn later, so that their common end
    // stays hidden.
    for (const double x : {40.0, 50.0, 60.0}) {
        c.stroke(Shape().moveTo({50, 72}).lineTo({x, 96}), ink, 8);
        c.stroke(Shape().moveTo({50, 72}).lineTo({x, 96}), m.grade ? gold : ember, 4);
    }
    const Shape tag = m.grade == 0   ? roundRect(28, 18, 44, 56, 7)
                      : m.grade == 1 ? polygon({{50, 12}, {78, 34}, {70, 74}, {30, 74}, {22, 34}}, 5)
                                     : star({50, 45}, 6, 37, 25, 4);
    cutout().add(tag, m.main, {0.12, 0.05, 0.5}).draw(c);
    c.stroke(tag.scaled(0.78, {50, 46}), m.metal, 3);
    return {50, 46};
}

using Kind = Point (*)(Canvas&, const Make&);
// The keys are the words of the shape column in gear.txt. A shape missing here throws in
// drawPiece, unless drawWritten has drawn the piece already.
const std::map<std::string_view, Kind> kinds = {
    {"boots", boots}, {"blade", blade},     {"mace", mace},     {"bow", bow},       {"staff", staff},
    {"tome", tome},   {"shield", shieldOf}, {"helmet", helmet}, {"cloak", cloak},   {"mail", mail},
    {"robe", robe},   {"gloves", gloves},   {"ring", ringOf},   {"amulet", amulet}, {"charm", charm},
};

// What the tiers of content/data/tiers.txt look like beyond their colour.
struct TierLook {
    // What the piece lies on, so that it stands out.
    Color ground;
    Color metal;
    // A name for drawObject. When it is empty, the piece stays without an emblem.
    std::string_view emblem;
    // Outlines of patterns/equipment.txt in place of those above.
    std::string_view outline = "";
};
// The order counts: tier 1 takes the first row and tier 13 the last. Tier 14 would start again at
// the first.
const TierLook tierLooks[] = {
    {0xD8C08A, 0x8A7A6E, ""},        {0x4F7FA8, iron, "", "plain"}, {0x9A5A3C, brass, "", "market"},
    {0xD08A4E, steel, "", "guild"},  {0x2F4478, brass, "drop"},     {0x9CC0DC, 0x8FA0B4, "tower"},
    {0x34406A, 0x5B6675, "lantern"}, {0x5A4C94, 0x6F86B0, "moon"},  {0x3E6478, 0x4A5568, "bolt"},
    {0x4A3444, 0x4A3A40, "flame"},   {0x2C2A60, 0xD9C8F0, "star"},  {0x962C4C, bone, "crown"},
    {0xE8B060, gold, "sun"},
};

}  // namespace

// The lookup comes before any painting, so an unknown kind leaves the canvas as it was. The grade
// is passed on unchecked and must be 0 to 2, because blade uses it as an index.
Point drawPiece(Canvas& canvas, std::string_view kind, Color main, Color metal, int grade) {
    const auto found = kinds.find(kind);
    if (found == kinds.end()) throw std::runtime_error("nothing to draw for " + std::string(kind));
    return found->second(canvas, {main, metal, grade});
}

// The gradient fills the whole square first, darker to the lower right; the glow on top puts the
// light at the upper left. Call it before anything else, since it covers what is there.
void drawItemGround(Canvas& c, Color color) {
    const Color deep = mix(color, night, 0.6);
    c.fill(rect(0, 0, 100, 100), {0, 0}, mix(deep, color, 0.3), {100, 100}, mix(deep, ink, 0.35));
    c.glow({40, 38}, 95, mix(color, bone, 0.35).faded(0.75));
}

void addEquipment(Stock& stock, const std::string& sources) {
    const std::string data = sources + "/../data/";
    const std::vector<Value> gear = readColumns(data + "gear.txt");
    for (const Value& tier : readColumns(data + "tiers.txt")) {
        // The shape changes at tiers 5 and 10: tier 4 is still plain, 5 to 9 are good, and from 10
        // on everything is splendid.
        const int number = tier["tier"].whole(), grade = number < 5 ? 0 : number < 10 ? 1 : 2;
        const TierLook& look = tierLooks[(number - 1) % std::size(tierLooks)];
        const Color color = colorNamed(tier["colour"].text());
        for (const Value& piece : gear) {
            // The number of the piece is appended as text, not added: tier 12 and a no of 04 give
            // 1204.
            const std::string shape = piece["shape"].text(), id = std::to_string(number) + piece["no"].text();
            // Captures by value, so that the drawing does not depend on the loop's variables,
            // whenever the stock runs it. Of look it keeps a copy, whose views point to literals
            // and stay valid.
            const auto draw = [=](Canvas& c) {
                // A written outline takes precedence. Once it has drawn the piece, neither the
                // shapes above nor the emblem are used; if it returns false, drawPiece takes over.
                if (drawWritten(c, shape, look.outline, {color, look.metal})) return;
                const Point place = drawPiece(c, shape, color, look.metal, grade);
                if (look.emblem.empty()) return;
                c.in({place.x - 12, place.y - 12, 24, 24}, [&] {
                    // The emblem is drawn for a square of 100 and shown in one of 24, so it needs
                    // a heavier line: 5 shrinks to 1.2.
                    c.line = 5;
                    drawObject(c, look.emblem);
                });
            };
            stock.addObject("icon/item/equip_" + id + ".jpg", 76, [=](Canvas& c) {
                // The ground comes first because a JPEG has no transparency. The piece then keeps
                // a margin of 7 on each side.
                drawItemGround(c, look.ground);
                c.in({7, 7, 86, 86}, [&] { draw(c); });
            });
            stock.addObject("icon/item/scroll_" + id + ".jpg", 76, [=](Canvas& c) {
                drawItemGround(c, mix(color, leather, 0.5));
                c.in({6, 6, 88, 88}, [&] { drawObject(c, "scroll", Tint(parchment, parchment)); });
                // The scroll shows the same piece again, smaller and on top of the parchment. The
                // thicker line makes up for the scale of 0.6; draw still sets its own line for the
                // emblem.
                c.in({20, 20, 60, 60}, [&] {
                    c.line = 4;
                    draw(c);
                });
            });
        }
    }
}
