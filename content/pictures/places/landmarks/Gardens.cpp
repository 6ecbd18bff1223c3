// What grows, and what people put among it.

#include <cmath>

#include "content/pictures/places/landmarks/Drawing.h"

using namespace art;

namespace scenery {

namespace {

// Pot and stem serve two shapes. The seed decides between a bird, which ends the function early,
// and three balls.
void topiary(const Drawing& d) {
    d.put(path("M-16 2 L-12 -16 H12 L16 2 Z"), 0xB5713F, 1);
    d.post(0, -34, 5);
    const Color leaves = 0x5F9040;
    if (d.any(2)) {
        // A bird with a raised tail.
        d.put(path("M-34 -46 C-30 -64 -6 -66 6 -58 C12 -72 30 -76 36 -62 L46 -58 L36 -53 C34 -34 12 -28 -6 -32 C-22 "
                   "-34 -32 -38 -34 -46 Z M-30 -50 C-44 -62 -48 -76 -44 -88 C-32 -82 -22 -68 -18 -56 Z"),
              leaves);
        d.fill(circle({28, -62}, 1.8), ink);
        return;
    }
    // The balls overlap, from -62 to -18, -86 to -54 and -100 to -82, so the stem does not show
    // between them and the top is exactly at 100.
    for (const auto& [y, r] : {std::pair{-40.0, 22.0}, {-70.0, 16.0}, {-91.0, 9.0}}) d.put(circle({0, y}, r), leaves);
}

void hedgeGate(const Drawing& d) {
    const Color leaves = 0x55863C;
    const Shape arch = path("M-52 2 V-58 C-52 -112 52 -112 52 -58 V2 H24 V-52 C24 -76 -24 -76 -24 -52 V2 Z");
    d.put(arch, leaves, 4);
    // The light seen through the arch is painted before the gate, whose bars would otherwise be
    // covered.
    d.fill(path("M-24 2 V-52 C-24 -76 24 -76 24 -52 V2 Z"), mix(0xDDE8B8, leaves, 0.2));
    for (const double x : {-12.0, 12.0}) d.line(Shape().moveTo({x, 2}).lineTo({x, -48}), leather, 3);
    d.line(Shape().moveTo({-24, -20}).lineTo({24, -20}).moveTo({-24, -40}).lineTo({24, -40}), leather, 3);
    Dice dice(d.seed);
    for (int i = 0; i < 14; ++i) {
        // Blossoms follow the curve of the arch. An angle of 0 is its top at -86, and 1.5 to
        // either side comes down to about -51, so none sits on the straight sides.
        const double angle = dice.between(-1.5, 1.5);
        d.fill(circle({std::sin(angle) * 40, -48 - std::cos(angle) * 38}, 3), i % 2 ? rose : bone);
    }
}

// Post and crossbar come first, so that the coat hangs over them. The hat is drawn after the head
// and covers its upper part.
void scarecrow(const Drawing& d) {
    d.post(0, -72, 4);
    d.line(Shape().moveTo({-34, -58}).lineTo({34, -58}), wood, 4);
    d.put(path("M-36 -64 H36 L32 -50 L16 -52 L20 -20 L8 -26 L0 -16 L-8 -26 L-20 -20 L-16 -52 L-32 -50 Z"), 0x4F7A98);
    d.put(circle({0, -76}, 11), 0xE0C48A, 1);
    d.put(path("M-18 -82 H18 L9 -85 L5 -102 L-10 -98 L-9 -85 Z"), leather, 1);
    d.fill(circle({-4, -76}, 1.6).add(circle({4, -76}, 1.6)), ink);
}

void beehives(const Drawing& d) {
    for (const double x : {-30.0, 30.0}) {
        d.put(rect(x - 24, -16, 48, 6).add(rect(x - 20, -12, 5, 14)).add(rect(x + 15, -12, 5, 14)), wood);
        // Rings are stacked from the bottom up, 13 apart and 14 high, so each covers the joint
        // below it. The width shrinks with the square of the ring, from 40 to about 7.4 at the
        // fifth, which gives a dome.
        for (int ring = 0; ring < 5; ++ring)
            d.put(roundRect(x - 20 + 3.4 * ring * ring * 0.3, -28 - 13.0 * ring, 40 - 6.8 * ring * ring * 0.3, 14, 7),
                  ring % 2 ? 0xE0B85A : 0xD0A444, 0.5);
        d.fill(path("M-5 0 V-6 C-5 -11 5 -11 5 -6 V0 Z").moved(x, -18), ink);
    }
}

void haystack(const Drawing& d) {
    d.put(path("M-50 2 C-54 -40 -26 -92 0 -100 C26 -92 54 -40 50 2 Z"), 0xD8B45A);
    Dice dice(d.seed);
    for (int i = 0; i < 22; ++i) {
        // Braces fix the order of the two rolls, x before y. Plain call arguments would leave it
        // to the compiler, and the straw could lie differently on another machine.
        const Point at{dice.between(-40, 40), dice.between(-60, -4)};
        d.line(Shape().moveTo(at).lineTo(at + Point{dice.between(-8, 8), 10}), 0xB08A3A, 1.4);
    }
}

// The mill without its sails, which is also a kind of its own. The sails turn about a point at
// -64, within the cap, so the cap cannot move without them.
void mill(const Drawing& d) {
    const Shape body = polygon({{-22, 2}, {-13, -62}, {13, -62}, {22, 2}}, 1);
    d.put(body, parchment);
    d.put(path("M-16 -61 C-14 -78 14 -78 16 -61 Z"), ember, 2);
    d.put(path("M-6 2 V-12 C-6 -19 6 -19 6 -12 V2 Z"), walnut, 0);
    d.window(-3, -42, 6, 9);
}

void sails(const Drawing& d) {
    // Each sail is drawn pointing straight up and then turned about the hub, a quarter turn from
    // one to the next. The first 20 degrees tilt the cross, so the highest spar ends near -101.6
    // instead of -104.
    for (const double turn : {20.0, 110.0, 200.0, 290.0}) {
        d.put(path("M-1.5 -66 V-104 H1.5 V-66 Z").turned(turn, {0, -64}), wood, 1);
        d.put(path("M2 -72 V-102 H12 V-72 Z").turned(turn, {0, -64}), bone, 1);
    }
    // Covers the inner ends of the spars, which start 2 units away from the centre.
    d.put(circle({0, -64}, 4), leather, 0);
}

void windmill(const Drawing& d) {
    mill(d);
    sails(d);
}

void willow(const Drawing& d) {
    const Color leaves = 0x6E9A58, bark = 0x6A5648;
    d.put(path("M-15 4 C-7 0 -4 -10 -1 -22 C1 -34 -4 -44 -6 -56 H4 C6 -44 10 -34 8 -22 C7 -12 9 -2 17 4 Z"), bark, 2);
    d.put(limb({4, -34}, {24, -60}, 6, 3), bark, 1);
    Dice dice(d.seed);
    for (double x = -46; x < 48; x += 5) {
        // Strands end lower in the middle than at the sides: between -44 and -12 at x 0, but
        // between -56 and -24 at 46 to either side. That rounds the hanging crown.
        const double low = -44 + dice.between(0, 32) - 12 * std::abs(x) / 46;
        d.fill(strand({{x, -62}, {x + 0.6, (low - 62) / 2}, {x + 1.4, low}}, 4.6, 1),
               mix(leaves, shade(leaves), dice.between(0.1, 0.7)));
    }
    // The crown goes on last because it hides the straight row in which the strands begin. Here
    // bush gets a colour that has been through air already, as it knows nothing of the distance.
    d.c.at({0, -48}, 0.52, [&] { bush(d.c, {0, 0}, 96, d.air(leaves), d.seed); });
}

// The cords come before the tree, so that their upper ends are lost in the crown, and the lamps
// after it, so that no leaves cover them. Both read the same places. A lamp sits 4 below the end
// of its cord and reaches 4.8 up, so the two touch.
void lampWillow(const Drawing& d) {
    constexpr Point lamps[] = {{-36, -30}, {-16, -20}, {14, -26}, {36, -34}};
    for (const Point& at : lamps) d.line(Shape().moveTo({at.x, -72}).lineTo(at), walnut, 0.8);
    willow(d);
    for (const Point& at : lamps) d.lamp(at + Point{0, 4}, 4);
    d.put(rect(-18, -9, 36, 4).add(rect(-14, -6, 4, 9)).add(rect(10, -6, 4, 9)).moved(-34, 0), wood, 1);
}

// Standing at 2 with a height of 102 puts the tip at -100. The empty second colour means no snow.
void pineTree(const Drawing& d) { fir(d.c, {0, 2}, 102, d.air(0x4F8A86), {0, 0}, d.seed); }

// The seed picks one of two greens and also shapes the tree, so the same seed gives the same tree
// again. The autumn and blossom trees work alike.
void leafTree(const Drawing& d) { tree(d.c, {0, 2}, 98, d.air(d.any(2) ? 0x6F9A48 : 0x86A84C), d.seed); }

void autumnTree(const Drawing& d) { tree(d.c, {0, 2}, 98, d.air(d.any(2) ? 0xD0785A : 0xD8A84A), d.seed); }

void oldTree(const Drawing& d) { tree(d.c, {0, 2}, 98, d.air(0x437C3C), d.seed); }

void blossomTree(const Drawing& d) { tree(d.c, {0, 2}, 98, d.air(d.any(2) ? 0xEFA0B4 : 0xF3B4BE), d.seed); }

void poplarTree(const Drawing& d) { poplar(d.c, {0, 2}, 100, d.air(0x6E9A4A)); }

// The snow goes through air as well, or it would stay bright white in the distance and at night.
void snowyPine(const Drawing& d) { fir(d.c, {0, 2}, 102, d.air(0x4F8F98), d.air(0xF4F8FF), d.seed); }

void bushes(const Drawing& d) { bush(d.c, {0, 2}, 98, d.air(d.any(2) ? 0x6E9E4C : 0x5F9148), d.seed); }

void clippedHedge(const Drawing& d) {
    const Color leaves = 0x5C9140;
    const Shape block = roundRect(-50, -70, 100, 74, 9);
    // The ornament is drawn before the block, whose upper edge at -70 covers its base. The balls
    // reach down to -69 and the cone to -68, so neither seems to float.
    if (d.any(2))
        d.put(circle({-24, -84}, 15).add(circle({26, -84}, 15)), leaves, 2);
    else
        d.put(polygon({{-36, -68}, {-4, -100}, {4, -100}, {36, -68}}, 4), leaves, 2);
    d.put(block, leaves, 4);
    Dice dice(d.seed);
    // Leaves may be rolled right at the border, so they are cut to the block to keep its clipped
    // outline. Every third one is light, 9 out of 26.
    d.c.inside(block, [&] {
        for (int i = 0; i < 26; ++i) {
            const Point at{dice.between(-48, 48), dice.between(-66, 0)};
            d.fill(ellipse(at, 4.6, 2.4), mix(leaves, i % 3 ? shade(leaves) : light(leaves), 0.5));
        }
    });
}

// The bars reach 20 beyond the outer posts to the full listed width. Pieces set 148 apart join
// their bars, and the nearest posts of two pieces are 40 apart.
void rail(const Drawing& d) {
    for (const double x : {-54.0, 0.0, 54.0}) d.put(path("M-7 2 V-84 L0 -100 L7 -84 V2 Z").moved(x, 0), 0xA8703F, 1);
    for (const double y : {-74.0, -36.0}) d.put(roundRect(-74, y, 148, 11, 3), 0x9A6438, 1);
}

// Lays snow over the finished fence. The places repeat those of rail, with the snow starting 2
// above each bar, so both functions have to change together.
void snowRail(const Drawing& d) {
    rail(d);
    for (const double x : {-54.0, 0.0, 54.0}) d.fill(ellipse({x, -95}, 13, 9), bone);
    for (const double y : {-76.0, -38.0}) d.fill(roundRect(-74, y, 148, 6, 3), bone);
}

void mushrooms(const Drawing& d) {
    // From the back to the front: the two small ones first, then the full-sized one over them.
    for (const auto& [x, size] : {std::pair{-40.0, 0.56}, {44.0, 0.66}, {0.0, 1.0}}) {
        // Stem, cap and spots all go through this, so they keep their proportions at any size. The
        // names are captured as copies because C++17 does not let a lambda capture structured
        // bindings directly.
        const auto own = [&, x = x, size = size](const Shape& shape) { return shape.scaled(size, {0, 0}).moved(x, 2); };
        d.put(own(path("M-9 0 C-5 -20 -6 -40 -7 -58 H7 C6 -40 5 -20 10 0 Z")), parchment, 1);
        d.put(own(path("M-44 -54 C-42 -86 -20 -100 0 -100 C20 -100 42 -86 44 -54 C20 -46 -20 -46 -44 -54 Z")), 0xD05040,
              2);
        for (const auto& [at, r] : {std::pair{Point{-20, -70}, 7.0}, {Point{6, -84}, 8.0}, {Point{25, -65}, 5.0}})
            d.fill(own(circle(at, r)), bone);
    }
}

void cattails(const Drawing& d) {
    Dice dice(d.seed);
    const Color green = 0x6A9250;
    for (int i = 0; i < 15; ++i) {
        // The lean grows with the distance from the middle, so the blades fan out. At x 30 a blade
        // leans 7 to 23 to the right.
        const double x = dice.between(-34, 34), lean = x * 0.5 + dice.between(-8, 8), tall = dice.between(26, 66);
        d.put(strand({{x, 4}, {x + lean * 0.3, -tall * 0.6}, {x + lean, -tall}}, 4.6, 0.6),
              i % 2 ? green : light(green), 0.5);
    }
    // The stalks are fixed, unlike the blades, so that one of them always reaches the full 100.
    // The heads are 23 long on every stalk. On the tallest one the head hangs from -94 to -71.
    for (const auto& [x, tall] : {std::pair{-24.0, 84.0}, {-4.0, 100.0}, {18.0, 72.0}, {32.0, 92.0}}) {
        d.put(strand({{x * 0.7, 2}, {x, -tall * 0.5}, {x * 1.08, -tall}}, 2.2, 1.4), green, 0.5);
        d.put(roundRect(x * 1.06 - 3.6, -tall * 0.94, 7.2, 23, 3.6), 0x8A5638, 0.5);
    }
}

void grave(const Drawing& d) {
    d.put(path("M-26 2 V-62 C-26 -104 26 -104 26 -62 V2 Z"), 0x9AA0A8);
    d.line(Shape().moveTo({0, -78}).lineTo({0, -46}).moveTo({-11, -66}).lineTo({11, -66}), 0x707884, 5);
    // The mound comes last and buries the foot of the stone.
    d.put(path("M-40 2 C-36 -10 36 -10 40 2 Z"), 0x5A6A4A, 0);
}

// An old bare tree in which somebody lights a lamp for each grave.
void graveyard(const Drawing& d) {
    const Color bark = 0x6E5A60;
    d.put(path("M-14 4 C-6 -4 -5 -20 -6 -40 L7 -40 C6 -20 8 -4 18 4 Z"), bark, 2);
    // Start, bend, end and thickness of each branch. The first three grow from the trunk and the
    // others start along those, so moving a main branch means moving its twigs and the cords that
    // hang there.
    for (const auto& [from, bend, to, thick] : {std::tuple{Point{-1, -34}, Point{-12, -60}, Point{-40, -78}, 8.0},
                                                {Point{2, -34}, Point{16, -54}, Point{42, -72}, 7.5},
                                                {Point{0, -36}, Point{2, -70}, Point{-7, -101}, 7.0},
                                                {Point{-16, -62}, Point{-34, -64}, Point{-56, -56}, 4.5},
                                                {Point{20, -57}, Point{36, -56}, Point{56, -48}, 4.5},
                                                {Point{1, -66}, Point{14, -78}, Point{24, -96}, 4.0},
                                                {Point{-24, -70}, Point{-28, -80}, Point{-27, -94}, 3.5},
                                                {Point{30, -65}, Point{40, -78}, Point{42, -90}, 3.5}})
        d.put(strand({from, bend, to}, thick, 1.2), bark, 1);
    // Where a cord is tied and how long it is. The lamp follows from both: tied at -57 with a
    // length of 12, its centre is at -42, and its upper edge just covers the end of the cord.
    for (const auto& [x, y, cord] : {std::tuple{-52.0, -57.0, 12.0},
                                     {-34.0, -75.0, 30.0},
                                     {-6.0, -94.0, 20.0},
                                     {22.0, -92.0, 14.0},
                                     {38.0, -70.0, 30.0},
                                     {53.0, -49.0, 10.0}}) {
        d.line(Shape().moveTo({x, y}).lineTo({x, y + cord}), bark, 0.8);
        d.lamp({x, y + cord + 3}, 3.4);
    }
    // The stones are drawn last, in front of the trunk, each at its own part of the full height,
    // such as 26 of 100.
    for (const auto& [x, size] : {std::pair{-52.0, 26.0}, {-30.0, 32.0}, {34.0, 34.0}, {60.0, 25.0}})
        landmark(d.c, "grave", {x, 3}, size, d.air, d.seed);
}

}  // namespace

// Names and functions differ in places, as for pine, tree and bush, and it is the name that the
// rest of the code asks for. No entry sets a glow. The graveyard finds its stones under the name
// grave, so that entry has to stay.
const Kinds gardenThings = {
    {"topiary", {topiary, 70}},
    {"hedgeGate", {hedgeGate, 104}},
    {"scarecrow", {scarecrow, 72}},
    {"beehives", {beehives, 108}},
    {"haystack", {haystack, 102}},
    {"windmill", {windmill, 80}},
    {"willow", {willow, 96}},
    {"lampWillow", {lampWillow, 96}},
    {"pine", {pineTree, 56}},
    {"tree", {leafTree, 80}},
    {"autumnTree", {autumnTree, 80}},
    {"grave", {grave, 60}},
    {"oldTree", {oldTree, 80}},
    {"blossomTree", {blossomTree, 80}},
    {"mill", {mill, 80}},
    {"sails", {sails, 80}},
    {"clippedHedge", {clippedHedge, 100}},
    {"poplar", {poplarTree, 30}},
    {"graveyard", {graveyard, 130}},
    {"mushrooms", {mushrooms, 130}},
    {"cattails", {cattails, 84}},
    {"bush", {bushes, 190}},
    {"rail", {rail, 148}},
    {"snowRail", {snowRail, 148}},
    {"snowyPine", {snowyPine, 56}},
};

}  // namespace scenery
