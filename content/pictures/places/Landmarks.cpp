#include "content/pictures/places/Landmarks.h"

#include <cairo.h>

#include <cmath>
#include <map>
#include <stdexcept>
#include <string>

using namespace art;

namespace scenery {

Color Air::operator()(Color color) const {
    // The moon turns everything blue.
    const double blue = &light == &nightfall ? 0.54 : isDark() ? 0.42 : 0;
    const Color seen = mix(mix(color, light.shadow, blue), light.haze, distance);
    return wash.alpha > 0 ? mix(seen, wash.faded(1 / wash.alpha), wash.alpha) : seen;
}

namespace {

// Every thing is drawn 100 high, with its foot at 0, 0.
struct Drawing {
    Canvas& c;
    const Air& air;
    std::uint32_t seed;

    void put(const Shape& shape, Color color, double shadow = 3) const { prop(c, shape, air(color), shadow); }
    void fill(const Shape& shape, Color color) const { c.fill(shape, air(color)); }
    void line(const Shape& shape, Color color, double width) const { c.stroke(shape, air(color), width); }
    // Dark by day.
    void window(double x, double y, double w, double h) const {
        if (air.hasLamps()) c.glow({x + w / 2, y + h / 2}, h * 1.6, air.light.lamp.faded(0.45));
        c.fill(roundRect(x, y, w, h, w * 0.3), air.hasLamps() ? air.light.lamp : air(night));
    }
    void lamp(Point at, double size) const {
        if (air.hasLamps()) c.glow(at, size * 4, air.light.lamp.faded(0.5));
        c.fill(ellipse(at, size, size * 1.2), air.hasLamps() ? air.light.lamp : air(mix(bone, gold, 0.4)));
    }
    // Neighbours of one kind differ.
    int any(int count) const { return static_cast<int>(Dice(seed * 7 + 3).between(0, count)); }
    void post(double x, double top, double width, Color color = wood) const {
        put(rect(x - width / 2, top, width, -top + 1), color, 1.5);
    }
};

Shape pointed(double x, double foot, double top, double halfWidth) {
    return polygon({{x - halfWidth, foot}, {x, top}, {x + halfWidth, foot}}, 1);
}

Shape battlements(double left, double right, double top, double tooth) {
    Shape wall;
    for (double x = left; x < right - tooth * 0.5; x += tooth * 1.7) wall.add(rect(x, top - tooth * 0.8, tooth, tooth));
    return wall;
}

void masonry(const Drawing& d, const Shape& wall, const Box& box) {
    Dice dice(d.seed);
    d.c.inside(wall, [&] {
        for (int i = 0; i < 26; ++i)
            d.c.fill(
                roundRect(dice.between(box.x, box.x + box.width), dice.between(box.y, box.y + box.height), 7, 3, 1),
                ink.faded(0.09));
    });
}

// ---- Streets

void houses(const Drawing& d) {
    const Color roofs[] = {ember, 0x8E4A5A, teal, 0xA8683C};
    house(d.c, {0, 1}, 60, 100,
          {d.air(parchment), d.air(roofs[d.any(4)]), d.air.hasLamps() ? d.air.light.lamp : d.air(night),
           d.air.hasLamps()},
          d.seed);
}

void lampPost(const Drawing& d) {
    d.put(path("M-8 1 H8 L4 -7 H-4 Z"), walnut, 1);
    d.put(polygon({{-2.4, 0}, {-1.5, -76}, {1.5, -76}, {2.4, 0}}), walnut, 1);
    d.lamp({0, -85}, 5.5);
    d.line(polygon({{-7, -93}, {7, -93}, {5, -77}, {-5, -77}}, 1), walnut, 1.6);
    d.put(polygon({{-9, -92}, {0, -101}, {9, -92}}, 1), walnut, 1);
}

void well(const Drawing& d) {
    for (const double x : {-27.0, 27.0}) d.post(x, -78, 5);
    d.line(Shape().moveTo({0, -70}).lineTo({0, -44}), walnut, 1.4);
    d.put(roundRect(-6, -46, 12, 12, 2), leather, 1);
    const Shape stones = roundRect(-35, -38, 70, 40, 7);
    d.put(stones, 0xA9A096);
    masonry(d, stones, {-35, -36, 70, 36});
    d.put(roundRect(-38, -42, 76, 8, 4), 0xBDB4A8, 2);
    d.put(polygon({{-46, -74}, {0, -101}, {46, -74}}, 2), ember);
}

void stall(const Drawing& d) {
    for (const double x : {-42.0, 42.0}) d.post(x, -74, 4);
    d.put(roundRect(-46, -38, 92, 39, 3), leather);
    d.fill(rect(-46, -38, 92, 5), wood);
    const Color goods[] = {ember, gold, moss, rose};
    for (int i = 0; i < 8; ++i) d.put(circle({-36 + 10.3 * i, -42}, 5), goods[(i / 2 + d.seed) % 4], 0.5);
    for (int stripe = 0; stripe < 8; ++stripe) {
        const double x = -52 + 13.0 * stripe;
        const Shape cloth = Shape()
                                .moveTo({x * 0.86, -98})
                                .lineTo({(x + 13) * 0.86, -98})
                                .lineTo({x + 13, -72})
                                .curveTo({x + 11, -64}, {x + 2, -64}, {x, -72})
                                .close();
        d.put(cloth, stripe % 2 ? parchment : (d.any(2) ? ember : teal), 1);
    }
}

void fountain(const Drawing& d) {
    d.put(path("M-58 -16 H58 L50 2 H-50 Z"), 0xA9A096);
    d.fill(ellipse({0, -16}, 56, 7), 0x6FC0D0);
    d.put(path("M-6 -12 L-4 -52 H4 L6 -12 Z"), 0xBDB4A8, 1);
    d.put(path("M-28 -56 H28 C24 -44 12 -40 0 -40 C-12 -40 -24 -44 -28 -56 Z"), 0xA9A096, 2);
    for (const double side : {-1.0, 1.0})
        for (const double reach : {20.0, 34.0})
            d.line(Shape().moveTo({0, -88}).curveTo({side * reach * 0.6, -104}, {side * reach, -80},
                                                    {side * reach * 1.15, -20}),
                   0xDFF4F4, 2);
    d.put(circle({0, -66}, 6), brass, 1);
}

void clockTower(const Drawing& d) {
    const Shape shaft = polygon({{-19, 2}, {-17, -70}, {17, -70}, {19, 2}});
    d.put(shaft, 0xC0A488);
    masonry(d, shaft, {-18, -38, 36, 40});
    d.put(path("M-6 2 V-12 C-6 -20 6 -20 6 -12 V2 Z"), walnut, 0);
    d.put(rect(-21, -73, 42, 5), 0x9A7A66, 1);
    d.put(polygon({{-24, -72}, {0, -104}, {24, -72}}, 1), teal);
    d.c.glow({0, -53}, 30, d.air.light.lamp.faded(0.45));
    d.put(circle({0, -53}, 13.5), gold, 1);
    d.fill(circle({0, -53}, 11.2), bone);
    for (int hour = 0; hour < 12; ++hour)
        d.fill(rect(-0.6, -63.4, 1.2, hour % 3 ? 1.6 : 3).turned(30 * hour, {0, -53}), leather);
    d.line(Shape().moveTo({0, -53}).lineTo({0.5, -61}).moveTo({0, -53}).lineTo({5.5, -50}), ink, 1.5);
}

void statue(const Drawing& d) {
    d.put(path("M-26 2 L-22 -12 H22 L26 2 Z"), 0xA9A096);
    d.put(rect(-17, -36, 34, 25), 0xBDB4A8);
    d.fill(roundRect(-10, -30, 20, 9, 1), brass);
    const Color bronze = 0x7FA08A;
    // A lamplighter with his pole.
    d.put(path("M-11 -36 C-12 -56 -8 -66 0 -67 C8 -66 12 -56 11 -36 Z"), bronze, 1);
    d.put(circle({0, -73}, 7), bronze, 1);
    d.put(path("M-11 -77 H11 L6 -80 C5 -86 -5 -86 -6 -80 Z"), shade(bronze), 1);
    d.line(Shape().moveTo({9, -52}).lineTo({18, -62}).moveTo({18, -36}).lineTo({18, -92}), bronze, 3);
    d.lamp({18, -96}, 4);
}

void handcart(const Drawing& d) {
    d.put(limb({44, -40}, {92, -58}, 5, 4), leather, 1);
    d.post(58, -40, 4, leather);
    const Color goods[] = {0xE08A3A, 0x7FA84A, 0xC8502E, 0xE3B84A};
    for (const auto& [x, y, r] : {std::tuple{-38.0, -60.0, 15.0},
                                  {-12.0, -64.0, 18.0},
                                  {18.0, -60.0, 14.0},
                                  {38.0, -58.0, 10.0},
                                  {4.0, -80.0, 14.0},
                                  {-24.0, -82.0, 12.0}}) {
        d.put(ellipse({x, y}, r, r * 0.86), goods[d.any(4) ^ (static_cast<int>(r) & 3)], 1);
        d.line(Shape().moveTo({x, y - r * 0.8}).lineTo({x + 2, y - r * 1.2}), moss, 3);
    }
    d.put(polygon({{-62, -56}, {54, -56}, {44, -24}, {-52, -24}}, 2), wood);
    d.fill(rect(-60, -52, 112, 4).add(rect(-54, -32, 100, 4)), leather);
    d.put(ring({-8, -20}, 22, 16), walnut, 1);
    for (const double turn : {0.0, 45.0, 90.0, 135.0}) d.fill(rect(-9.5, -38, 3, 36).turned(turn, {-8, -20}), walnut);
    d.put(circle({-8, -20}, 5), brass, 0);
}

void bench(const Drawing& d) {
    for (const double x : {-64.0, 64.0}) {
        d.put(limb({x, 0}, {x, -92}, 7, 6), 0x4A4A52, 1);
        d.put(limb({x * 0.92, 0}, {x * 0.92, -42}, 7, 7), 0x4A4A52, 1);
    }
    for (const double y : {-90.0, -70.0}) d.put(roundRect(-74, y, 148, 13, 4), wood, 2);
    d.put(roundRect(-78, -48, 156, 13, 4), light(wood), 4);
}

void flowerTub(const Drawing& d) {
    Dice dice(d.seed);
    const Color flowers[] = {rose, gold, bone, 0x9A6AC0};
    d.put(blob({{-46, -48}, {-40, -78}, {-14, -96}, {14, -94}, {42, -76}, {46, -48}, {0, -36}}), 0x5F9148, 2);
    const int kind = d.any(4);
    for (int i = 0; i < 16; ++i) {
        const Point at{dice.between(-38, 38), dice.between(-88, -48)};
        d.put(circle(at, 7), flowers[i % 3 ? kind : (kind + 1) % 4], 0);
        d.fill(circle(at, 2.4), gold);
    }
    d.put(polygon({{-44, -46}, {44, -46}, {34, 2}, {-34, 2}}, 3), wood);
    d.fill(rect(-42, -38, 84, 6).add(rect(-36, -12, 72, 6)), iron);
}

// ---- Gates and walls

void tower(const Drawing& d) {
    const Shape shaft = polygon({{-19, 2}, {-16, -66}, {16, -66}, {19, 2}});
    d.put(shaft, 0xA89C92);
    masonry(d, shaft, {-18, -62, 36, 62});
    d.put(rect(-21, -74, 42, 11).add(battlements(-21, 21, -73, 8)), 0xB8ACA0, 2);
    d.window(-3, -52, 6, 11);
    d.line(Shape().moveTo({0, -76}).lineTo({0, -102}), walnut, 1.6);
    d.put(path("M0 -101 L19 -95 L0 -87 Z"), d.any(2) ? ember : teal, 1);
}

void gate(const Drawing& d) {
    const Shape wall = rect(-60, -62, 120, 64).add(battlements(-60, 60, -61, 9));
    d.put(wall, 0x9C9086);
    masonry(d, wall, {-60, -58, 120, 58});
    for (const double x : {-44.0, 44.0}) {
        const Shape shaft = rect(x - 16, -80, 32, 82).add(battlements(x - 18, x + 18, -80, 7));
        d.put(shaft, 0xAEA298);
        masonry(d, shaft, {x - 16, -76, 32, 76});
        d.put(pointed(x, -84, -104, 20), ember, 2);
        d.window(x - 3, -62, 6, 11);
    }
    const Shape opening = path("M-22 2 V-34 C-22 -58 22 -58 22 -34 V2 Z");
    d.put(opening.scaled(1.16, {0, 2}), 0xC4B8AA, 1);
    d.fill(opening, mix(night, ink, 0.4));
    d.c.inside(opening, [&] {
        for (double x = -18; x < 22; x += 9) d.fill(rect(x, -56, 2.4, 32), iron);
        for (double y = -48; y < -26; y += 9) d.fill(rect(-24, y, 48, 2), iron);
        for (double x = -18; x < 22; x += 9) d.fill(pointed(x + 1.2, -25, -18, 2.6).scaled(1, -1, {0, -24}), iron);
    });
}

void catapult(const Drawing& d) {
    d.put(polygon({{-46, -14}, {44, -14}, {46, -6}, {-48, -6}}, 1), wood);
    d.put(limb({-20, -14}, {4, -66}, 6, 5).add(limb({28, -14}, {4, -66}, 6, 5)), leather);
    d.put(limb({30, -18}, {-36, -88}, 6, 4), wood);
    d.put(ellipse({-40, -90}, 12, 8), leather, 1);
    d.put(circle({-40, -96}, 7), 0x9A9088, 1);
    for (const double x : {-32.0, 30.0}) {
        d.put(circle({x, -8}, 11), walnut, 1);
        d.fill(circle({x, -8}, 4), brass);
    }
}

void tent(const Drawing& d) {
    const Color cloth = d.any(2) ? Color(ember) : Color(0x4F7A98);
    d.line(Shape().moveTo({0, -84}).lineTo({0, -102}), walnut, 2);
    d.put(path("M0 -101 L16 -96 L0 -90 Z"), gold, 1);
    d.put(path("M0 -88 C20 -66 36 -52 52 -46 L46 2 H-46 L-52 -46 C-36 -52 -20 -66 0 -88 Z"), parchment);
    for (const double side : {-1.0, 1.0})
        d.fill(path("M0 -88 C12 -66 20 -52 28 -44 L24 2 H12 L14 -42 Z").scaled(side, 1, {0, 0}), cloth);
    d.fill(path("M0 -46 L12 2 H-12 Z"), mix(cloth, ink, 0.6));
}

// ---- Gardens and fields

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
    for (const auto& [y, r] : {std::pair{-40.0, 22.0}, {-70.0, 16.0}, {-91.0, 9.0}}) d.put(circle({0, y}, r), leaves);
}

void hedgeGate(const Drawing& d) {
    const Color leaves = 0x55863C;
    const Shape arch = path("M-52 2 V-58 C-52 -112 52 -112 52 -58 V2 H24 V-52 C24 -76 -24 -76 -24 -52 V2 Z");
    d.put(arch, leaves, 4);
    d.fill(path("M-24 2 V-52 C-24 -76 24 -76 24 -52 V2 Z"), mix(0xDDE8B8, leaves, 0.2));
    for (const double x : {-12.0, 12.0}) d.line(Shape().moveTo({x, 2}).lineTo({x, -48}), leather, 3);
    d.line(Shape().moveTo({-24, -20}).lineTo({24, -20}).moveTo({-24, -40}).lineTo({24, -40}), leather, 3);
    Dice dice(d.seed);
    for (int i = 0; i < 14; ++i) {
        const double angle = dice.between(-1.5, 1.5);
        d.fill(circle({std::sin(angle) * 40, -48 - std::cos(angle) * 38}, 3), i % 2 ? rose : bone);
    }
}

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
        const Point at{dice.between(-40, 40), dice.between(-60, -4)};
        d.line(Shape().moveTo(at).lineTo(at + Point{dice.between(-8, 8), 10}), 0xB08A3A, 1.4);
    }
}

void windmill(const Drawing& d) {
    const Shape body = polygon({{-22, 2}, {-13, -62}, {13, -62}, {22, 2}}, 1);
    d.put(body, parchment);
    d.put(path("M-16 -61 C-14 -78 14 -78 16 -61 Z"), ember, 2);
    d.put(path("M-6 2 V-12 C-6 -19 6 -19 6 -12 V2 Z"), walnut, 0);
    d.window(-3, -42, 6, 9);
    for (const double turn : {20.0, 110.0, 200.0, 290.0}) {
        d.put(path("M-1.5 -66 V-104 H1.5 V-66 Z").turned(turn, {0, -64}), wood, 1);
        d.put(path("M2 -72 V-102 H12 V-72 Z").turned(turn, {0, -64}), bone, 1);
    }
    d.put(circle({0, -64}, 4), leather, 0);
}

// ---- Pits and harbours

void kiln(const Drawing& d) {
    for (const auto& [x, y, w] : {std::tuple{10.0, -108.0, 34.0}, {22.0, -122.0, 48.0}})
        cloud(d.c, {x, y}, w, d.air(bone).faded(0.6));
    d.put(path("M-9 -80 L-7 -100 H7 L9 -80 Z"), 0x9A5A40, 1);
    const Shape dome = path("M-46 2 C-48 -40 -26 -78 -10 -84 H10 C26 -78 48 -40 46 2 Z");
    d.put(dome, 0xB8704C);
    masonry(d, dome, {-44, -76, 88, 76});
    const Shape door = path("M-15 2 V-16 C-15 -36 15 -36 15 -16 V2 Z");
    d.put(door.scaled(1.2, {0, 2}), 0x8A4E38, 1);
    d.fill(door, ink);
    d.c.glow({0, -8}, 26, ember.faded(0.9));
    d.fill(path("M-10 2 C-12 -8 -4 -10 -4 -20 C4 -16 4 -10 8 -12 C12 -6 10 0 9 2 Z"), energyYellow);
}

void pots(const Drawing& d) {
    const Color clay[] = {0xC87A4A, 0xB5633A, 0xD9965A, 0x9A5A40};
    const auto pot = [&](double x, double foot, double size, int look) {
        const Shape jar = path("M-16 0 C-30 -16 -26 -40 -12 -48 V-56 H12 V-48 C26 -40 30 -16 16 0 Z");
        d.put(jar.scaled(size, {0, 0}).moved(x, foot), clay[look % 4], 1.5);
        d.fill(rect(-22, -32, 44, 4).scaled(size, {0, 0}).moved(x, foot), bone.faded(0.6));
    };
    pot(-34, 2, 0.9, 0);
    pot(2, 2, 1.05, 1);
    pot(38, 2, 0.85, 2);
    pot(-16, -46, 0.8, 3);
    pot(20, -48, 0.9, 0);
}

void oreCart(const Drawing& d) {
    d.line(Shape().moveTo({-70, 1}).lineTo({70, 1}), iron, 3);
    d.put(blob({{-40, -58}, {-24, -84}, {-4, -78}, {12, -94}, {30, -76}, {42, -58}}), d.any(2) ? 0x9A9088 : 0xC98F5E);
    d.put(polygon({{-50, -62}, {50, -62}, {38, -18}, {-38, -18}}, 3), wood);
    d.fill(rect(-48, -58, 96, 5).add(rect(-40, -28, 80, 5)), iron);
    for (const double x : {-24.0, 24.0}) {
        d.put(circle({x, -11}, 12), iron, 1);
        d.fill(circle({x, -11}, 4), steel);
    }
}

void crane(const Drawing& d) {
    d.put(path("M-26 2 L-20 -10 H8 L14 2 Z"), walnut, 1);
    d.put(limb({-6, -6}, {-6, -92}, 7, 5), wood);
    d.put(limb({-6, -88}, {52, -100}, 5, 4), wood);
    d.put(limb({-6, -54}, {22, -92}, 3, 3), leather, 1);
    d.line(Shape().moveTo({50, -99}).lineTo({50, -52}), ink, 1.4);
    d.put(roundRect(38, -52, 24, 22, 2), 0xB98250, 1);
    d.line(Shape().moveTo({38, -52}).lineTo({62, -30}).moveTo({62, -52}).lineTo({38, -30}), leather, 1.6);
    d.put(circle({-6, -24}, 9), brass, 1);
}

void mine(const Drawing& d) {
    d.put(rock({0, 3}, 150, 100, d.seed), 0x8E7A72, 5);
    const Shape mouth = path("M-26 2 V-36 C-26 -56 26 -56 26 -36 V2 Z");
    d.fill(mouth, ink);
    for (const double x : {-29.0, 25.0}) d.put(rect(x, -46, 6, 48), wood, 1);
    d.put(rect(-36, -54, 72, 9), wood, 2);
    d.lamp({0, -38}, 4);
    d.line(Shape().moveTo({-9, 2}).lineTo({-4, -22}).moveTo({9, 2}).lineTo({4, -22}), iron, 2.4);
}

void boat(const Drawing& d) {
    d.line(Shape().moveTo({0, -16}).lineTo({0, -100}), walnut, 3);
    d.put(path("M4 -24 V-96 C34 -80 46 -48 44 -24 Z"), parchment);
    d.put(path("M-4 -28 V-84 C-28 -66 -38 -46 -40 -28 Z"), d.any(2) ? ember : teal);
    d.put(path("M-62 -20 H62 C56 -4 42 2 30 2 H-34 C-46 2 -58 -6 -62 -20 Z"), leather);
    d.fill(path("M-62 -20 H62 L60 -15 H-59 Z"), gold);
}

void lighthouse(const Drawing& d) {
    d.c.glow({0, -90}, 70, d.air.light.lamp.faded(0.5));
    const Shape shaft = polygon({{-17, 2}, {-10, -78}, {10, -78}, {17, 2}}, 1);
    d.put(shaft, parchment);
    d.c.inside(shaft, [&] {
        for (const double y : {-66.0, -40.0, -14.0}) d.fill(rect(-20, y, 40, 12), ember);
    });
    d.put(rect(-14, -82, 28, 5), walnut, 1);
    d.lamp({0, -88}, 6);
    d.line(rect(-8, -95, 16, 13), walnut, 1.4);
    d.put(path("M-12 -94 C-8 -102 8 -102 12 -94 Z"), ember, 1);
}

void crates(const Drawing& d) {
    const auto crate = [&](double x, double foot, double size, Color color) {
        d.put(roundRect(x, foot - size, size, size, 2), color);
        d.line(rect(x + 3, foot - size + 3, size - 6, size - 6), leather, 2.4);
        d.line(Shape().moveTo({x + 4, foot - size + 4}).lineTo({x + size - 4, foot - 4}), leather, 2.4);
    };
    crate(-54, 2, 50, 0xB98250);
    crate(0, 2, 46, 0xA8743F);
    crate(-34, -48, 48, 0xC9955E);
}

// ---- Tea house road and reed sea

void pavilion(const Drawing& d) {
    for (const double x : {-36.0, -13.0, 13.0, 36.0}) d.post(x, -46, 4, 0x9A4A3A);
    d.put(rect(-46, -6, 92, 8), leather, 1);
    const Shape roof =
        path("M-62 -42 C-44 -46 -34 -56 -24 -70 H24 C34 -56 44 -46 62 -42 Q64 -38 60 -37 H-60 Q-64 -38 -62 -42 Z");
    d.put(roof, d.any(2) ? teal : ember);
    d.put(roof.scaled(0.52, {0, -100}).moved(0, -2), d.any(2) ? ember : teal, 2);
    d.put(circle({0, -100}, 3), gold, 0);
    for (const double x : {-24.0, 24.0}) d.lamp({x, -32}, 4.5);
}

void lanternGate(const Drawing& d) {
    for (const double x : {-38.0, 38.0}) d.put(polygon({{x - 5, 2}, {x - 4, -78}, {x + 4, -78}, {x + 5, 2}}), 0xB5523A);
    d.put(rect(-48, -66, 96, 6), 0xB5523A, 1);
    d.put(path("M-64 -92 C-40 -84 40 -84 64 -92 L60 -78 C40 -74 -40 -74 -60 -78 Z"), 0x8A3A34);
    for (const double x : {-22.0, 0.0, 22.0}) {
        d.line(Shape().moveTo({x, -60}).lineTo({x, -52}), ink, 1.2);
        d.lamp({x, -45}, 6);
    }
}

void bridge(const Drawing& d) {
    d.put(path("M-100 2 C-60 -50 60 -50 100 2 H72 C44 -22 -44 -22 -72 2 Z"), 0xA85A40);
    for (double x = -80; x <= 80; x += 20) {
        const double y = -38 + 0.0058 * x * x;
        d.put(rect(x - 2, y - 30, 4, 32), 0x8A3A34, 1);
    }
    d.line(Shape().moveTo({-86, -22}).curveTo({-50, -78}, {50, -78}, {86, -22}), 0x8A3A34, 4);
}

void stiltHut(const Drawing& d) {
    for (const double x : {-30.0, -10.0, 12.0, 32.0}) d.post(x, -34, 4, walnut);
    d.put(rect(-46, -38, 92, 6), wood);
    d.put(rect(-32, -66, 64, 30), leather);
    d.window(-20, -58, 11, 13);
    d.put(path("M6 -38 V-58 H20 V-38 Z"), walnut, 0);
    d.put(path("M-48 -62 L-22 -100 H24 L48 -62 C30 -66 -30 -66 -48 -62 Z"), 0xB89A5A);
    d.line(Shape().moveTo({-44, -36}).lineTo({-58, 2}).moveTo({-52, -20}).lineTo({-40, -20}), wood, 2.4);
}

void willow(const Drawing& d) {
    const Color leaves = 0x6E9A58, bark = 0x6A5648;
    d.put(path("M-15 4 C-7 0 -4 -10 -1 -22 C1 -34 -4 -44 -6 -56 H4 C6 -44 10 -34 8 -22 C7 -12 9 -2 17 4 Z"), bark, 2);
    d.put(limb({4, -34}, {24, -60}, 6, 3), bark, 1);
    Dice dice(d.seed);
    for (double x = -46; x < 48; x += 5) {
        const double low = -44 + dice.between(0, 32) - 12 * std::abs(x) / 46;
        d.fill(strand({{x, -62}, {x + 0.6, (low - 62) / 2}, {x + 1.4, low}}, 4.6, 1),
               mix(leaves, shade(leaves), dice.between(0.1, 0.7)));
    }
    d.c.at({0, -48}, 0.52, [&] { bush(d.c, {0, 0}, 96, d.air(leaves), d.seed); });
}

void lampWillow(const Drawing& d) {
    willow(d);
    for (const auto& [x, y] : {std::pair{-36.0, -30.0}, {-16.0, -20.0}, {14.0, -26.0}, {36.0, -34.0}}) {
        d.line(Shape().moveTo({x, -72}).lineTo({x, y}), walnut, 0.8);
        d.lamp({x, y + 4}, 4);
    }
    d.put(rect(-18, -9, 36, 4).add(rect(-14, -6, 4, 9)).add(rect(10, -6, 4, 9)).moved(-34, 0), wood, 1);
}

// ---- Library and stage

void bookTower(const Drawing& d) {
    const Color covers[] = {ember, teal, brass, dusk, moss, rose};
    double foot = 2;
    Dice dice(d.seed);
    for (int i = 0; foot > -92; ++i) {
        const double h = dice.between(11, 17), w = dice.between(52, 78), x = dice.between(-8, 8) - w / 2;
        d.put(roundRect(x, foot - h, w, h, 3), covers[(d.seed + static_cast<std::uint32_t>(i)) % 6], 1.5);
        d.fill(rect(x + w - 9, foot - h + 2.4, 9, h - 4.8), parchment);
        foot -= h;
    }
}

void globe(const Drawing& d) {
    d.put(path("M-24 2 L-10 -12 H10 L24 2 Z"), walnut, 1);
    d.post(0, -22, 6);
    d.put(ring({0, -60}, 40, 35), brass, 1);
    d.put(circle({0, -60}, 33), 0x5FA0B8);
    d.c.inside(circle({0, -60}, 33), [&] {
        d.fill(blob({{-26, -78}, {-4, -84}, {2, -66}, {-12, -56}, {-28, -62}}), 0x8FB05A);
        d.fill(blob({{4, -56}, {22, -62}, {30, -46}, {14, -32}, {6, -40}}), 0x8FB05A);
    });
}

void column(const Drawing& d) {
    const double top = d.any(3) == 0 ? -62 : -92;
    d.put(rect(-18, -8, 36, 10), 0xBDB4A8, 1);
    d.put(polygon({{-12, -7}, {-10, top}, {10, top}, {12, -7}}), 0xD0C8BC);
    for (const double x : {-6.0, 0.0, 6.0}) d.fill(rect(x - 0.8, top + 2, 1.6, -top - 12), 0xA89E94);
    if (top > -80) return d.put(polygon({{-10, top + 2}, {-5, top - 9}, {1, top - 2}, {10, top + 2}}), 0xD0C8BC, 0);
    d.put(rect(-17, -100, 34, 9), 0xBDB4A8, 1);
}

// Painted boards that lean on beams: the stage shows its back.
void stageTree(const Drawing& d) {
    d.put(limb({30, 0}, {4, -60}, 4, 4), wood, 1);
    d.put(rect(-4, -30, 8, 32), leather);
    for (int storey = 0; storey < 3; ++storey)
        d.put(pointed(0, -22 - 24.0 * storey, -66 - 17.0 * storey, 32 - 7.0 * storey),
              storey % 2 ? 0x4F8A5A : 0x5F9A64);
    d.line(pointed(0, -30, -62, 22), bone, 1);
}

void stageCastle(const Drawing& d) {
    for (const double x : {-56.0, 58.0}) d.put(limb({x, 2}, {x * 0.5, -56}, 4, 4), wood, 1);
    const Color wall = 0xE8CFA8;
    for (const auto& [x, half, top, roof] : {std::tuple{-32.0, 13.0, -58.0, Color(0x5A7FB0)},
                                             {34.0, 12.0, -50.0, Color(0x5A7FB0)},
                                             {2.0, 17.0, -72.0, Color(0xC8506A)}}) {
        d.put(rect(x - half, top, 2 * half, 4 - top), wall, 3);
        d.put(pointed(x, top + 2, top - half * 1.9, half * 1.3), roof, 2);
        d.put(path("M0 0 L10 4 L0 8 Z").moved(x, top - half * 1.9 - 5), gold, 0.5);
        d.window(x - 3, top + 10, 6, 10);
    }
    d.put(rect(-48, -32, 98, 36).add(battlements(-48, 50, -31, 7)), mix(wall, shade(wall), 0.2), 2);
    d.fill(path("M-11 4 V-12 C-11 -26 15 -26 15 -12 V4 Z"), 0x6A4A5A);
    d.line(Shape().moveTo({-44, -8}).lineTo({-16, -8}).moveTo({20, -8}).lineTo({46, -8}), bone, 1);
}

// A seat for whoever sings at the end of the second act.
void stageMoon(const Drawing& d) {
    for (const double x : {-14.0, 24.0}) d.line(Shape().moveTo({x, -86}).lineTo({x, -420}), bone, 1);
    d.c.glow({0, -56}, 90, Color(0xFFE9A8).faded(0.5));
    d.put(
        path(
            "M18 -98 C-22 -100 -46 -76 -44 -48 C-42 -20 -16 -4 14 -12 C-8 -24 -18 -38 -16 -56 C-14 -76 0 -90 18 -98 Z"),
        0xFFE08A, 3);
    d.line(Shape().moveTo({-36, -52}).curveTo({-32, -57}, {-28, -57}, {-25, -52}), 0xB07A3A, 2);
    d.line(Shape().moveTo({-32, -34}).curveTo({-28, -28}, {-22, -28}, {-17, -32}), 0xB07A3A, 2);
    for (const auto& [x, y, size] : {std::tuple{34.0, -72.0, 11.0}, {52.0, -42.0, 8.0}}) {
        d.line(Shape().moveTo({x, y}).lineTo({x, -420}), bone, 0.8);
        d.put(star({x, y}, 5, size, size * 0.48, 1), gold, 1);
    }
}

void stageCloud(const Drawing& d) {
    for (const double x : {-28.0, 28.0}) d.line(Shape().moveTo({x, -60}).lineTo({x, -240}), bone.faded(0.6), 1.2);
    cloud(d.c, {0, -50}, 110, d.air(bone));
    d.c.stroke(ellipse({-12, -56}, 16, 9), d.air(0xC9D8E0), 2);
}

void spotlight(const Drawing& d) {
    d.c.fill(path("M8 -84 L150 30 L60 40 Z"), {10, -84}, d.air.light.lamp.faded(0.55), {110, 40},
             d.air.light.lamp.faded(0));
    d.line(
        Shape().moveTo({-4, -78}).lineTo({-4, 0}).moveTo({-4, -20}).lineTo({-22, 2}).moveTo({-4, -20}).lineTo({14, 2}),
        walnut, 4);
    d.put(polygon({{-20, -94}, {8, -98}, {14, -72}, {-14, -70}}, 4), iron, 2);
    d.lamp({13, -85}, 7);
}

void volcano(const Drawing& d) {
    const Color stone = 0x7A5866;
    d.c.glow({0, -96}, 80, ember.faded(0.7));
    const Shape cone = path("M-96 4 C-54 -28 -32 -68 -19 -96 L-9 -91 L2 -95 L10 -91 L19 -96 C32 -68 54 -28 96 4 Z");
    sheet(d.c, cone, d.air(stone), 4);
    d.c.inside(cone, [&] {
        d.fill(path("M4 -98 C10 -70 4 -50 18 -30 C26 -16 24 -4 34 6 H100 V-98 Z"), mix(stone, shade(stone), 0.5));
        const Shape lava = path(
            "M-20 -98 H20 C17 -84 10 -82 13 -66 C17 -48 8 -40 14 -24 C18 -12 26 -6 26 6 H17 C18 -4 8 -12 6 -26 C3 -44 "
            "8 -52 2 -62 C0 -48 -6 -46 -7 -34 C-8 -26 -13 -28 -12 -38 C-10 -52 -13 -60 -10 -74 C-12 -84 -16 -86 -20 "
            "-98 Z");
        d.c.stroke(lava, ember, 3);
        d.c.fill(lava, {0, -98}, 0xFFC860, {0, 4}, 0xF08A3A);
    });
}

void pineTree(const Drawing& d) { fir(d.c, {0, 2}, 102, d.air(0x4F8A86), {0, 0}, d.seed); }
void leafTree(const Drawing& d) { tree(d.c, {0, 2}, 98, d.air(d.any(2) ? 0x6F9A48 : 0x86A84C), d.seed); }
void autumnTree(const Drawing& d) { tree(d.c, {0, 2}, 98, d.air(d.any(2) ? 0xD0785A : 0xD8A84A), d.seed); }
void boulder(const Drawing& d) {
    const Color stone = 0xB0A69C;
    const Shape body = rock({0, 2}, 120, 100, d.seed);
    d.put(body, stone, 4);
    d.c.inside(body, [&] {
        d.fill(polygon({{8, -104}, {2, -62}, {22, -40}, {14, 4}, {70, 4}, {70, -104}}, 2),
               mix(stone, shade(stone), 0.5));
        d.fill(polygon({{2, -62}, {22, -40}, {-14, -34}, {-30, -56}}, 2), mix(stone, light(stone), 0.3));
    });
}

void grave(const Drawing& d) {
    d.put(path("M-26 2 V-62 C-26 -104 26 -104 26 -62 V2 Z"), 0x9AA0A8);
    d.line(Shape().moveTo({0, -78}).lineTo({0, -46}).moveTo({-11, -66}).lineTo({11, -66}), 0x707884, 5);
    d.put(path("M-40 2 C-36 -10 36 -10 40 2 Z"), 0x5A6A4A, 0);
}

void fence(const Drawing& d) {
    for (double x = -90; x <= 90; x += 30) d.put(path("M-7 2 V-84 L0 -100 L7 -84 V2 Z").moved(x, 0), 0xA8703F, 1);
    for (const double y : {-72.0, -34.0}) d.put(rect(-104, y, 208, 9), 0x9A6438, 1);
}

// ---- What wings are made of: larger than the rest, and partly hidden by their neighbours

void townHouse(const Drawing& d) {
    constexpr Color roofs[] = {0xD8603C, 0x4F6FA8, 0x2E8C8C, 0x9A5048, 0x7A5A96, 0xC07A44};
    constexpr Color walls[] = {0xF4E6C8, 0xF0D8C4, 0xE6E2D4, 0xF6DFAE};
    Dice dice(d.seed + 5);
    house(d.c, {0, 1}, 78, 100,
          {d.air(walls[static_cast<std::size_t>(dice.between(0, 4))]),
           d.air(roofs[static_cast<std::size_t>(dice.between(0, 6))]),
           d.air.hasLamps() ? d.air.light.lamp : d.air(0x4A6488), d.air.hasLamps()},
          d.seed);
}

void clippedHedge(const Drawing& d) {
    const Color leaves = 0x5C9140;
    const Shape block = roundRect(-50, -70, 100, 74, 9);
    if (d.any(2))
        d.put(circle({-24, -84}, 15).add(circle({26, -84}, 15)), leaves, 2);
    else
        d.put(polygon({{-36, -68}, {-4, -100}, {4, -100}, {36, -68}}, 4), leaves, 2);
    d.put(block, leaves, 4);
    Dice dice(d.seed);
    d.c.inside(block, [&] {
        for (int i = 0; i < 26; ++i) {
            const Point at{dice.between(-48, 48), dice.between(-66, 0)};
            d.fill(ellipse(at, 4.6, 2.4), mix(leaves, i % 3 ? shade(leaves) : light(leaves), 0.5));
        }
    });
}

void poplarTree(const Drawing& d) { poplar(d.c, {0, 2}, 100, d.air(0x6E9A4A)); }

// A face of rock in steps, as quarrymen leave it.
void cliff(const Drawing& d) {
    const Color stone = d.any(2) ? 0xC88E66 : 0xBC8460;
    Dice dice(d.seed);
    struct Bench {
        double top, bottom, half;
    };
    double lean = 0;
    const double upper = dice.between(-72, -58), lower = dice.between(-40, -26);
    for (const auto& [top, bottom, half] : {Bench{-100, upper + 4, 29}, {upper, lower + 4, 42}, {lower, 4, 54}}) {
        lean = top == lower ? 0 : dice.between(-11, 11);
        const double left = lean - half, right = lean + half * dice.between(0.86, 1.08);
        const Shape block = polygon({{left - 3, bottom},
                                     {left, top + 9},
                                     {left + 7, top + 1},
                                     {lean, top},
                                     {right - 8, top + 2},
                                     {right, top + 11},
                                     {right + 3, bottom}},
                                    1);
        d.put(block, stone, 4);
        d.c.inside(block, [&] {
            // Split along its faces; those on the right turn away from the light.
            for (double x = left + dice.between(6, 14); x < right + 6;) {
                const double next = x + dice.between(9, 20), away = std::clamp((x - left) / (2 * half), 0.0, 1.0);
                d.fill(polygon({{x, top - 2},
                                {next, top - 2},
                                {next + dice.between(-4, 4), bottom + 2},
                                {x + dice.between(-3, 5), bottom + 2}}),
                       mix(stone, shade(stone), 0.12 + 0.5 * away * dice.between(0.6, 1.1)));
                x = next + dice.between(0, 7);
            }
            d.fill(polygon({{left - 4, top + 12},
                            {left + 7, top + 5},
                            {lean, top + 4.5},
                            {right - 8, top + 6},
                            {right + 4, top + 14},
                            {right + 4, top - 6},
                            {left - 4, top - 6}},
                           1),
                   light(stone));
        });
    }
}

// Its bow towards the middle of the harbour.
void ship(const Drawing& d) {
    const Color planks = 0x2E7F8A;
    for (const auto& [x, top] : {std::pair{-18.0, -100.0}, {46.0, -92.0}}) {
        d.put(polygon({{x - 1.4, -24}, {x - 0.8, top}, {x + 0.8, top}, {x + 1.4, -24}}), wood, 0.5);
        for (const double side : {-26.0, 26.0})
            d.line(Shape().moveTo({x, top + 6}).lineTo({x + side, -26}), walnut, 0.5);
        for (const auto& [y, half] : {std::pair{top + 12, 17.0}, {top + 38, 23.0}}) {
            d.put(roundRect(x - half, y, 2 * half, 1.8, 0.9), wood, 0.3);
            for (double at = x - half + 1; at < x + half - 3; at += half / 4)
                d.put(roundRect(at, y + 1, half / 4 + 0.6, 6, 2.6), parchment, 0.3);
        }
    }
    d.put(path("M-74 -38 H-46 V-24 H90 V4 H-60 Z"), planks, 2);
    d.fill(path("M-72 -33 L-46 -33 L-46 -18 H90 V-15 H-67 Z"), light(planks));
    d.fill(path("M-67.5 -16 H90 V-13 H-66.4 Z"), gold);
    d.fill(path("M-62.4 -4 H90 V4 H-60 Z"), shade(planks));
    d.put(roundRect(-77, -41, 34, 4, 2), wood, 0.5);
    for (const double x : {-66.0, -58.0, -50.0}) d.window(x, -33, 5, 8);
    for (double x = -44; x < 90; x += 16) d.window(x, -11, 6, 5);
}

void rampart(const Drawing& d) {
    const Shape wall = rect(-60, -84, 120, 88).add(battlements(-60, 62, -83, 15));
    d.put(wall, 0xA89C92, 4);
    masonry(d, wall, {-58, -74, 116, 74});
    d.fill(rect(-60, -76, 120, 3), 0x8C8078);
    d.window(-3, -52, 6, 16);
}

void turretTower(const Drawing& d) {
    const Shape shaft = polygon({{-22, 3}, {-19, -62}, {19, -62}, {22, 3}});
    d.put(shaft, 0xB4A89C, 4);
    masonry(d, shaft, {-20, -58, 40, 58});
    d.put(rect(-24, -70, 48, 10), 0xC2B6AA, 2);
    for (double x = -21; x < 22; x += 10.5) d.fill(rect(x, -61, 5, 3), 0x8C8078);
    d.put(polygon({{-27, -69}, {0, -102}, {27, -69}}, 1), d.any(2) ? ember : Color(0x4F6FA0), 2);
    d.window(-4, -50, 8, 13);
    d.window(-3, -24, 6, 10);
}

void bookcase(const Drawing& d) {
    d.put(rect(-34, -101, 68, 104), 0x6E4838, 5);
    Dice dice(d.seed);
    constexpr Color spines[] = {0xB8604A, 0x4F8886, 0xCCA45A, 0x7E6294, 0x76904E, 0x9A5468, 0x56709A};
    constexpr int shelves = 7;
    constexpr double each = 97.0 / shelves;
    for (int shelf = 0; shelf < shelves; ++shelf) {
        const double bottom = -2 - each * shelf;
        d.fill(rect(-30, bottom - each + 2, 60, each - 2), 0x44302E);
        for (double x = -29.5; x < 28;) {
            const double w = std::min(dice.between(2, 4.4), 29.5 - x), h = dice.between(8, 11.3);
            if (dice.chance(0.93)) {
                const Color spine = spines[static_cast<std::size_t>(dice.between(0, 7))];
                d.fill(rect(x, bottom - h, w, h), spine);
                d.fill(rect(x, bottom - h * 0.8, w, 0.7), light(spine));
            }
            x += w + 0.25;
        }
        d.fill(rect(-30, bottom, 60, 1.3), 0xA0714F);
    }
    d.put(rect(-37, -103, 74, 4), 0x8A5C44, 1);
}

// Hangs from somewhere above the picture.
void curtain(const Drawing& d) {
    constexpr double top = -420;
    const Color cloth = 0xC0485E;
    const auto edge = [](double x) { return 3 + 1.6 * std::sin(x * 0.5); };
    std::vector<Point> outline{{-30, top}, {30, top}};
    for (double x = 30; x >= -30; x -= 2) outline.push_back({x, edge(x)});
    const Shape body = polygon(outline);
    d.put(body, cloth, 5);
    d.c.inside(body, [&] {
        for (double x = -33; x < 32; x += 12) {
            d.fill(polygon({{x + 6, top}, {x + 12, top}, {x + 11.5, 6}, {x + 5, 6}}), mix(cloth, shade(cloth), 0.75));
            d.fill(polygon({{x + 1.4, top}, {x + 3.4, top}, {x + 3, 6}, {x + 1.4, 6}}), mix(cloth, light(cloth), 0.5));
        }
        std::vector<Point> hem;
        for (double x = -31; x <= 31; x += 2) hem.push_back({x, edge(x) - 6});
        d.line(
            [&] {
                Shape line;
                line.moveTo(hem[0]);
                for (const Point& at : hem) line.lineTo(at);
                return line;
            }(),
            gold, 2.4);
    });
}

// A side wall of a cave: it carries the roof.
void rockPillar(const Drawing& d) {
    Dice dice(d.seed);
    const Color stone = 0x8A6E7C;
    const double swell = dice.between(-6, 6);
    const Shape body = path(
                           "M-34 4 C-30 -20 -26 -40 -24 -62 C-24 -84 -44 -104 -80 -130 V-420 H80 V-130 C46 -106 26 -84 "
                           "25 -60 C25 -38 30 -18 36 4 Z")
                           .moved(swell, 0);
    sheet(d.c, body, d.air(stone), 6);
    d.c.inside(body, [&] {
        d.fill(path("M6 6 C10 -20 2 -44 8 -66 C14 -96 40 -110 84 -140 V6 Z").moved(swell, 0),
               mix(stone, shade(stone), 0.6));
        for (int i = 0; i < 9; ++i) {
            const Point at{dice.between(-28, 24), dice.between(-110, -6)};
            d.fill(polygon({at, at + Point{dice.between(5, 13), dice.between(-5, 2)},
                            at + Point{dice.between(6, 12), dice.between(5, 11)}, at + Point{-3, 8}},
                           1),
                   i % 3 ? mix(stone, shade(stone), 0.45) : mix(stone, light(stone), 0.3));
        }
    });
}

void crystals(const Drawing& d) {
    constexpr Color lodes[] = {0x6FC4E8, 0xB98AE0, 0x6FD8C4};
    const Color lode = lodes[d.any(3)];
    for (const auto& [x, height, lean] : {std::tuple{-16.0, 74.0, -16.0},
                                          {20.0, 66.0, 19.0},
                                          {2.0, 100.0, 2.0},
                                          {-30.0, 40.0, -36.0},
                                          {34.0, 36.0, 38.0}}) {
        const double half = height * 0.13;
        const auto turned = [&, x = x, lean = lean](const Shape& shape) { return shape.turned(lean, {x * 0.5, 0}); };
        const double at = x * 0.5;
        d.put(turned(polygon({{at - half * 0.8, 3},
                              {at - half, -height * 0.72},
                              {at, -height},
                              {at + half, -height * 0.7},
                              {at + half * 0.8, 3}})),
              lode, 2);
        d.fill(turned(polygon({{at + half * 0.1, 3},
                               {at + half * 0.2, -height * 0.66},
                               {at, -height},
                               {at + half, -height * 0.7},
                               {at + half * 0.8, 3}})),
               mix(lode, shade(lode), 0.5));
        d.fill(turned(polygon({{at - half * 0.8, 3},
                               {at - half, -height * 0.72},
                               {at - half * 0.5, -height * 0.7},
                               {at - half * 0.5, 3}})),
               light(lode));
    }
}

void crystalGlow(const Drawing& d) { d.c.glow({0, -44}, 130, Color(0xB8DCF0).faded(0.42)); }

void ruinedColumn(const Drawing& d, bool isWhole) {
    const Color stone = 0xCDBCB2;
    const double top = isWhole ? -88 : -74;
    d.put(rect(-21, -6, 42, 9).add(rect(-18, -11, 36, 6)), mix(stone, shade(stone), 0.2), 2);
    const Shape shaft =
        isWhole
            ? polygon({{-14, -10}, {-11.5, top}, {11.5, top}, {14, -10}})
            : polygon(
                  {{-14, -10}, {-12, top - 10}, {-6, top - 16}, {-1, top - 7}, {5, top - 4}, {12, top + 8}, {14, -10}});
    d.put(shaft, stone, 4);
    d.c.inside(shaft, [&] {
        for (const double x : {-8.4, -3.2, 2.6, 8.0})
            d.fill(rect(x, top - 20, 1.5, 110), mix(stone, shade(stone), 0.5));
        for (const double y : {-34.0, -61.0}) d.fill(rect(-16, y, 32, 1.2), mix(stone, shade(stone), 0.8));
    });
    if (isWhole) {
        d.put(path("M-12 -87 H12 L17 -94 H-17 Z"), mix(stone, shade(stone), 0.3), 1);
        d.put(rect(-21, -101, 42, 8), stone, 2);
    }
}

void ruin(const Drawing& d) {
    ruinedColumn(d, d.any(2));
    d.put(rock({26, 3}, 26, 15, d.seed), 0xB0A0A0, 1);
}

// ---- Wholes made of several things

void colonnade(const Drawing& d) {
    const Color stone = 0xCDBCB2;
    d.put(rect(-78, -5, 156, 9), mix(stone, shade(stone), 0.3), 2);
    for (const double x : {-58.0, -20.0, 18.0, 56.0}) d.c.at({x, -5}, 0.78, [&] { ruinedColumn(d, x < 50); });
    d.put(polygon({{-74, -84}, {34, -84}, {26, -91}, {32, -99}, {-70, -101}}, 1), stone, 3);
    d.fill(rect(-72, -88, 98, 2), mix(stone, shade(stone), 0.6));
}

// A lighthouse on its hill, with the houses that climb it.
void headland(const Drawing& d) {
    d.put(path("M-92 4 C-62 0 -40 -26 -14 -33 C4 -37 18 -34 34 -24 C56 -10 74 0 94 4 Z"), 0x9ABB74, 3);
    d.c.at({2, -31}, 0.7, [&] { landmark(d.c, "lighthouse", {0, 0}, 100, d.air, d.seed); });
    Dice dice(d.seed);
    for (const auto& [y, from, to, size] :
         {std::tuple{-24.0, -24.0, 36.0, 17.0}, {-12.0, -46.0, 56.0, 20.0}, {2.0, -70.0, 76.0, 22.0}})
        for (double x = from + dice.between(0, 8); x < to; x += size * dice.between(0.72, 1.15))
            landmark(d.c, dice.chance(0.8) ? "townHouse" : "tree", {x, y}, size * dice.between(0.85, 1.15), d.air,
                     d.seed + static_cast<std::uint32_t>(x + 200));
}

void camp(const Drawing& d) {
    for (const auto& [x, y, size, salt] :
         {std::tuple{-52.0, -3.0, 62.0, 1u}, {50.0, -2.0, 70.0, 2u}, {0.0, 2.0, 100.0, 4u}})
        landmark(d.c, "tent", {x, y}, size, d.air, d.seed + salt);
}

void siege(const Drawing& d) {
    landmark(d.c, "turretTower", {26, -2}, 102, d.air, d.seed);
    landmark(d.c, "catapult", {-34, 3}, 66, d.air, d.seed);
}

// An old bare tree in which somebody lights a lamp for each grave.
void graveyard(const Drawing& d) {
    const Color bark = 0x6E5A60;
    d.put(path("M-14 4 C-6 -4 -5 -20 -6 -40 L7 -40 C6 -20 8 -4 18 4 Z"), bark, 2);
    for (const auto& [from, bend, to, thick] : {std::tuple{Point{-1, -34}, Point{-12, -60}, Point{-40, -78}, 8.0},
                                                {Point{2, -34}, Point{16, -54}, Point{42, -72}, 7.5},
                                                {Point{0, -36}, Point{2, -70}, Point{-7, -101}, 7.0},
                                                {Point{-16, -62}, Point{-34, -64}, Point{-56, -56}, 4.5},
                                                {Point{20, -57}, Point{36, -56}, Point{56, -48}, 4.5},
                                                {Point{1, -66}, Point{14, -78}, Point{24, -96}, 4.0},
                                                {Point{-24, -70}, Point{-28, -80}, Point{-27, -94}, 3.5},
                                                {Point{30, -65}, Point{40, -78}, Point{42, -90}, 3.5}})
        d.put(strand({from, bend, to}, thick, 1.2), bark, 1);
    for (const auto& [x, y, cord] : {std::tuple{-52.0, -57.0, 12.0},
                                     {-34.0, -75.0, 30.0},
                                     {-6.0, -94.0, 20.0},
                                     {22.0, -92.0, 14.0},
                                     {38.0, -70.0, 30.0},
                                     {53.0, -49.0, 10.0}}) {
        d.line(Shape().moveTo({x, y}).lineTo({x, y + cord}), bark, 0.8);
        d.lamp({x, y + cord + 3}, 3.4);
    }
    for (const auto& [x, size] : {std::pair{-52.0, 26.0}, {-30.0, 32.0}, {34.0, 34.0}, {60.0, 25.0}})
        landmark(d.c, "grave", {x, 3}, size, d.air, d.seed);
}

void peak(const Drawing& d) {
    const Color snow = 0xF2F6FC, rock = 0xAFC0DC;
    const Shape whole = polygon(
        {{-112, 4}, {-60, -42}, {-46, -47}, {-8, -95}, {2, -101}, {13, -90}, {36, -58}, {50, -53}, {72, -30}, {116, 4}},
        1);
    d.fill(whole, snow);
    d.c.inside(whole, [&] {
        d.fill(polygon({{2, -104}, {8, -78}, {-4, -62}, {14, -46}, {8, -30}, {30, 4}, {120, 4}, {120, -104}}, 1), rock);
        d.fill(polygon({{36, -60}, {30, -40}, {44, -34}, {42, -16}, {60, 4}, {120, 4}, {120, -60}}, 1),
               mix(rock, shade(rock), 0.3));
        d.fill(polygon({{-60, -44}, {-50, -30}, {-58, -18}, {-40, 4}, {-120, 4}}, 1), mix(snow, rock, 0.6));
        d.fill(polygon({{-22, -60}, {-14, -50}, {-26, -36}, {-16, -24}, {-34, -34}}, 1), mix(snow, rock, 0.8));
    });
}

// Two cabins in the snow, with light behind their windows.
void cabins(const Drawing& d) {
    const auto cabin = [&](double x, double w, double h, Color wall) {
        d.put(rect(x - w / 2, -h * 0.56, w, h * 0.56 + 3), wall, 3);
        for (double y = -h * 0.5; y < 0; y += 8) d.fill(rect(x - w / 2, y, w, 1.2), mix(wall, shade(wall), 0.7));
        const double pane = w * 0.16;
        for (const double side : {-0.3, 0.3}) {
            const Shape glass = roundRect(x + side * w - pane / 2, -h * 0.44, pane, pane * 1.25, 1.5);
            d.c.glow({x + side * w, -h * 0.36}, pane * 2.6, Color(0xFFD070).faded(0.6));
            d.c.stroke(glass, d.air(walnut), 2);
            d.c.fill(glass, 0xFFE49A);
        }
        d.fill(roundRect(x - w * 0.08, -h * 0.36, w * 0.16, h * 0.4, 2), walnut);
        d.put(rect(x + w * 0.2, -h * 1.04, w * 0.11, h * 0.3), 0xA8685A, 1);
        const Shape roof =
            polygon({{x - w * 0.64, -h * 0.5}, {x - w * 0.12, -h}, {x + w * 0.12, -h}, {x + w * 0.64, -h * 0.5}}, 3);
        d.put(roof, 0xF4F8FF, 3);
        d.fill(polygon({{x - w * 0.64, -h * 0.5},
                        {x - w * 0.6, -h * 0.55},
                        {x + w * 0.6, -h * 0.55},
                        {x + w * 0.64, -h * 0.5}},
                       1),
               0xA8BCE0);
    };
    cabin(-46, 66, 76, 0xB07A50);
    cabin(30, 84, 98, 0xC08A58);
}

// Daylight at the end of the gallery.
void tunnel(const Drawing& d) {
    const Shape mouth = path("M-44 3 C-50 -40 -42 -86 -6 -94 C30 -98 46 -56 44 3 Z");
    d.put(mouth.scaled(1.24, {0, 3}), 0xA88690, 5);
    d.put(mouth.scaled(1.1, {0, 3}), 0xC4A088, 3);
    d.c.fill(mouth, 0xFFF2CE);
    d.c.glow({0, -40}, 110, Color(0xFFF0C0).faded(0.8));
    for (const double size : {1.0, 0.56}) {
        for (const double x : {-32.0, 32.0})
            d.put(rect(x * size - 3.6 * size, -72 * size, 7.2 * size, 74 * size), wood, 1);
        d.put(roundRect(-42 * size, -78 * size, 84 * size, 9 * size, 2), light(wood), 1.5);
    }
}

void honourBox(const Drawing& d) {
    const Color stone = 0xE0BE90;
    d.put(rect(-42, -52, 84, 55), stone, 4);
    const Shape opening = path("M-15 3 V-18 C-15 -36 15 -36 15 -18 V3 Z");
    d.put(opening.scaled(1.22, {0, 3}), light(stone), 1);
    d.fill(opening, 0x5A4668);
    for (double x = -11; x < 15; x += 5.5) d.fill(rect(x - 0.8, -32, 1.6, 35), 0xA898B4);
    d.fill(rect(-40, -82, 80, 32), 0x8A4A62);
    for (const auto& [x, coat] : {std::pair{-20.0, Color(0x4F8AB8)}, {0.0, Color(gold)}, {20.0, Color(0x74A85A)}}) {
        d.put(roundRect(x - 6.5, -62, 13, 14, 4), coat, 0.5);
        d.put(circle({x, -67}, 5.2), skin, 0.5);
    }
    d.fill(star({0, -74.6}, 5, 4, 2), gold);
    for (const double x : {-40.0, 40.0}) d.post(x, -84, 4, brass);
    d.put(rect(-46, -54, 92, 6), ember, 1);
    const auto scallops = [&](double y, double half, int count) {
        for (int i = 0; i < count; ++i)
            d.put(circle({-half + (i + 0.5) * 2 * half / count, y}, half / count * 1.04), i % 2 ? parchment : ember,
                  0.5);
    };
    scallops(-47, 46, 10);
    for (int i = 0; i < 8; ++i)
        d.put(polygon({{-36 + 9.0 * i, -100}, {-27 + 9.0 * i, -100}, {-36 + 12.0 * i, -82}, {-48 + 12.0 * i, -82}}),
              i % 2 ? parchment : ember, 0.3);
    scallops(-82, 48, 8);
    d.put(circle({0, -102}, 3.4), gold, 0);
}

// ---- Things that lie about

void barrels(const Drawing& d) {
    const auto barrel = [&](double x, double foot, double size) {
        const Shape body = path("M-25 -98 H25 C37 -66 37 -30 25 2 H-25 C-37 -30 -37 -66 -25 -98 Z")
                               .scaled(size, {0, 0})
                               .moved(x, foot);
        d.put(body, wood, 3);
        d.c.inside(body, [&] {
            for (const double board : {-17.0, -6.0, 6.0, 17.0})
                d.fill(rect(x + board * size, foot - 98 * size, 1.2, 100 * size), leather);
            for (const double y : {-84.0, -22.0})
                d.fill(rect(x - 40 * size, foot + y * size, 80 * size, 9 * size), iron);
        });
        d.fill(ellipse({x, foot - 97 * size}, 25 * size, 5 * size), light(wood));
    };
    barrel(22, 0, 1);
    barrel(-34, 2, 0.76);
}

void coil(const Drawing& d) {
    const Color rope = 0xC8A878;
    for (int turn = 0; turn < 4; ++turn) {
        const Point at{turn % 2 ? 2.0 : -2.0, -16 - 18.0 * turn};
        d.put(ellipse(at, 70 - 4.0 * turn, 22), turn % 2 ? rope : mix(rope, shade(rope), 0.3), 2);
    }
    d.fill(ellipse({-2, -76}, 36, 10), shade(shade(rope)));
}

void mushrooms(const Drawing& d) {
    for (const auto& [x, size] : {std::pair{-40.0, 0.56}, {44.0, 0.66}, {0.0, 1.0}}) {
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
        const double x = dice.between(-34, 34), lean = x * 0.5 + dice.between(-8, 8), tall = dice.between(26, 66);
        d.put(strand({{x, 4}, {x + lean * 0.3, -tall * 0.6}, {x + lean, -tall}}, 4.6, 0.6),
              i % 2 ? green : light(green), 0.5);
    }
    for (const auto& [x, tall] : {std::pair{-24.0, 84.0}, {-4.0, 100.0}, {18.0, 72.0}, {32.0, 92.0}}) {
        d.put(strand({{x * 0.7, 2}, {x, -tall * 0.5}, {x * 1.08, -tall}}, 2.2, 1.4), green, 0.5);
        d.put(roundRect(x * 1.06 - 3.6, -tall * 0.94, 7.2, 23, 3.6), 0x8A5638, 0.5);
    }
}

void pickaxe(const Drawing& d) {
    d.put(rock({-6, 3}, 110, 62, d.seed), 0xB8A294, 3);
    d.put(rock({48, 3}, 52, 34, d.seed + 1), 0xC4B0A0, 2);
    d.put(limb({-22, -18}, {20, -88}, 6, 5), wood, 1);
    d.put(path("M-26 -99 C0 -106 36 -96 56 -62 C36 -80 4 -90 -26 -99 Z"), steel, 1);
}

void drums(const Drawing& d) {
    const auto drum = [&](double x, double size, Color color) {
        const auto own = [&](const Shape& shape) { return shape.scaled(size, {0, 0}).moved(x, 2); };
        d.put(own(path("M-62 -84 H62 L54 0 H-54 Z")), color, 3);
        for (double at = -54; at < 50; at += 21.6)
            d.line(own(Shape().moveTo({at, -80}).lineTo({at + 10.8, -8}).lineTo({at + 21.6, -80})), parchment,
                   2.4 * size);
        d.put(own(roundRect(-57, -10, 114, 11, 4)), brass, 1);
        d.put(own(ellipse({0, -84}, 65, 15)), brass, 1);
        d.fill(own(ellipse({0, -87}, 60, 12)), parchment);
    };
    drum(22, 1, 0x3F6FB0);
    drum(-66, 0.66, 0xC8453A);
}

void spears(const Drawing& d) {
    for (const auto& [x, lean] : {std::pair{-34.0, -7.0}, {0.0, 4.0}, {30.0, 11.0}}) {
        d.put(limb({x - lean, 2}, {x + lean, -82}, 4.4, 4), wood, 1);
        d.put(polygon({{x + lean - 6, -80}, {x + lean * 1.2, -102}, {x + lean + 6, -78}}, 1), steel, 1);
    }
    for (const double x : {-52.0, 50.0}) d.post(x, -52, 7, walnut);
    for (const double y : {-48.0, -18.0}) d.put(roundRect(-56, y, 110, 7, 2), leather, 1);
}

void shield(const Drawing& d) {
    d.put(circle({0, -49}, 51), walnut, 4);
    for (int quarter = 0; quarter < 4; ++quarter)
        d.fill(sector({0, -49}, 44, 90 * quarter, 90 * quarter + 90), quarter % 2 ? parchment : ember);
    d.put(circle({0, -49}, 13), brass, 1);
}

void lantern(const Drawing& d) {
    d.put(ring({0, -92}, 9, 6), walnut, 0.5);
    d.put(roundRect(-24, -8, 48, 10, 2), walnut, 1);
    d.fill(polygon({{-16, -8}, {-20, -62}, {20, -62}, {16, -8}}, 2), 0xC8D8D8);
    for (const double side : {-1.0, 1.0})
        d.put(polygon({{side * 14, -6}, {side * 18, -62}, {side * 22, -62}, {side * 18, -6}}), walnut, 0);
    d.put(polygon({{-28, -60}, {-5, -84}, {5, -84}, {28, -60}}, 2), walnut, 1);
}

void lanternGlow(const Drawing& d) {
    const Color lamp = d.air.light.lamp;
    d.c.fill(polygon({{-12.6, -9}, {-15.4, -59}, {15.4, -59}, {12.6, -9}}, 2), mix(lamp, bone, 0.35));
    d.c.fill(path("M0 -48 C8 -34 10 -26 6 -18 C3 -12 -3 -12 -6 -18 C-10 -26 -4 -32 0 -48 Z"), 0xFF9A3C);
    d.c.glow({0, -36}, 150, lamp.faded(0.5));
}

void books(const Drawing& d) {
    double foot = 2;
    for (const auto& [x, w, h, cover] : {std::tuple{-54.0, 104.0, 27.0, Color(0x9A4A58)},
                                         {-42.0, 84.0, 24.0, Color(0x3F7A78)},
                                         {-50.0, 88.0, 26.0, Color(0xC0944A)},
                                         {-26.0, 62.0, 21.0, Color(0x6B5A92)}}) {
        d.put(roundRect(x, foot - h, w, h, 4), cover, 2);
        d.fill(rect(x + 8, foot - h + 4, w - 8, h - 8), parchment);
        d.fill(roundRect(x, foot - h, 14, h, 3), mix(cover, shade(cover), 0.4));
        d.fill(rect(x + 12, foot - h * 0.6, w - 13, 1.4).add(rect(x + 12, foot - h * 0.4, w - 13, 1.4)),
               mix(parchment, leather, 0.35));
        foot -= h;
    }
}

void chest(const Drawing& d) {
    d.put(path("M-60 -54 C-60 -104 60 -104 60 -54 Z"), 0xA8683C, 3);
    d.put(roundRect(-62, -56, 124, 58, 4), wood, 3);
    for (const double x : {-44.0, 32.0}) d.fill(path("M0 0 V-92 H12 V0 Z").moved(x, 0), brass);
    d.fill(rect(-62, -58, 124, 7), brass);
    d.put(roundRect(-11, -62, 22, 26, 4), gold, 1);
    d.fill(circle({0, -50}, 4), ink);
}

void anchor(const Drawing& d) {
    d.line(ring({0, -90}, 9, 5), iron, 1);
    d.put(ring({0, -90}, 10, 5), iron, 1);
    d.put(rect(-4.5, -82, 9, 76), iron, 2);
    d.put(roundRect(-26, -74, 52, 8, 4), wood, 2);
    d.put(path("M-48 -36 L-34 -44 L-34 -34 C-28 -16 -14 -10 0 -9 C14 -10 28 -16 34 -34 V-44 L48 -36 L40 -26 C34 -6 16 "
               "4 0 4 C-16 4 -34 -6 -40 -26 Z"),
          iron, 3);
    d.put(strand({{4, -90}, {30, -76}, {20, -40}, {46, -8}, {70, 0}}, 5, 5), 0xC8A878, 1);
}

// A low table with a pot and three bowls.
void teaTable(const Drawing& d) {
    for (const double x : {-56.0, 50.0}) d.put(rect(x, -36, 10, 38), 0x8A4A3A, 1);
    d.put(roundRect(-72, -44, 144, 12, 5), 0xA8583F, 3);
    d.put(path("M-34 -46 C-52 -60 -46 -86 -22 -88 H6 C28 -86 36 -60 18 -46 Z"), 0x3F8A86, 3);
    d.put(path("M18 -60 C36 -62 34 -78 46 -82 L50 -76 C42 -70 44 -52 18 -50 Z"), 0x3F8A86, 1);
    d.line(Shape().moveTo({-26, -88}).curveTo({-22, -112}, {8, -112}, {10, -88}), walnut, 4);
    d.put(roundRect(-26, -92, 36, 7, 3), 0x2E6E70, 1);
    d.put(circle({-8, -95}, 4), gold, 0);
    for (const double x : {-58.0, 44.0, 60.0}) d.put(path("M-9 0 H9 L6 12 H-6 Z").moved(x, -56), parchment, 1);
}

void bushes(const Drawing& d) { bush(d.c, {0, 2}, 98, d.air(d.any(2) ? 0x6E9E4C : 0x5F9148), d.seed); }

void sacks(const Drawing& d) {
    const auto sack = [&](double x, double size, Color cloth) {
        const auto own = [&](const Shape& shape) { return shape.scaled(size, {0, 0}).moved(x, 2); };
        d.put(own(path("M-32 0 C-46 -30 -34 -66 -12 -76 L-18 -98 C-6 -92 6 -92 18 -98 L12 -76 C34 -66 46 -30 32 0 Z")),
              cloth, 3);
        d.line(own(Shape().moveTo({-13, -77}).lineTo({13, -77})), leather, 4 * size);
    };
    sack(-38, 0.74, 0xD8BE90);
    sack(20, 1, 0xE6CFA2);
}

void rail(const Drawing& d) {
    for (const double x : {-54.0, 0.0, 54.0}) d.put(path("M-7 2 V-84 L0 -100 L7 -84 V2 Z").moved(x, 0), 0xA8703F, 1);
    for (const double y : {-74.0, -36.0}) d.put(roundRect(-74, y, 148, 11, 3), 0x9A6438, 1);
}

void snowRail(const Drawing& d) {
    rail(d);
    for (const double x : {-54.0, 0.0, 54.0}) d.fill(ellipse({x, -95}, 13, 9), bone);
    for (const double y : {-76.0, -38.0}) d.fill(roundRect(-74, y, 148, 6, 3), bone);
}

void snowyPine(const Drawing& d) { fir(d.c, {0, 2}, 102, d.air(0x4F8F98), d.air(0xF4F8FF), d.seed); }

struct Kind {
    void (*draw)(const Drawing&);
    // At a height of 100.
    double width;
    // Lies on top while lamps burn.
    void (*glow)(const Drawing&) = nullptr;
};
const std::map<std::string_view, Kind> kinds = {
    {"house", {houses, 66}},
    {"lampPost", {lampPost, 18}},
    {"well", {well, 92}},
    {"stall", {stall, 104}},
    {"fountain", {fountain, 116}},
    {"clockTower", {clockTower, 48}},
    {"statue", {statue, 52}},
    {"handcart", {handcart, 150}},
    {"bench", {bench, 156}},
    {"flowerTub", {flowerTub, 92}},
    {"tower", {tower, 42}},
    {"gate", {gate, 124}},
    {"catapult", {catapult, 96}},
    {"tent", {tent, 104}},
    {"topiary", {topiary, 70}},
    {"hedgeGate", {hedgeGate, 104}},
    {"scarecrow", {scarecrow, 72}},
    {"beehives", {beehives, 108}},
    {"haystack", {haystack, 102}},
    {"windmill", {windmill, 80}},
    {"kiln", {kiln, 100}},
    {"pots", {pots, 100}},
    {"oreCart", {oreCart, 104}},
    {"crane", {crane, 90}},
    {"mine", {mine, 150}},
    {"boat", {boat, 124}},
    {"lighthouse", {lighthouse, 34}},
    {"crates", {crates, 108}},
    {"pavilion", {pavilion, 124}},
    {"lanternGate", {lanternGate, 128}},
    {"bridge", {bridge, 200}},
    {"stiltHut", {stiltHut, 104}},
    {"willow", {willow, 96}},
    {"lampWillow", {lampWillow, 96}},
    {"bookTower", {bookTower, 78}},
    {"globe", {globe, 80}},
    {"column", {column, 36}},
    {"stageTree", {stageTree, 64}},
    {"stageCloud", {stageCloud, 110}},
    {"stageCastle", {stageCastle, 124}},
    {"stageMoon", {stageMoon, 100}},
    {"spotlight", {spotlight, 60}},
    {"volcano", {volcano, 180}},
    {"pine", {pineTree, 56}},
    {"tree", {leafTree, 80}},
    {"autumnTree", {autumnTree, 80}},
    {"boulder", {boulder, 120}},
    {"grave", {grave, 60}},
    {"fence", {fence, 208}},
    {"townHouse", {townHouse, 84}},
    {"clippedHedge", {clippedHedge, 100}},
    {"poplar", {poplarTree, 30}},
    {"cliff", {cliff, 108}},
    {"ship", {ship, 160}},
    {"rampart", {rampart, 120}},
    {"turretTower", {turretTower, 54}},
    {"bookcase", {bookcase, 74}},
    {"curtain", {curtain, 60}},
    {"rockPillar", {rockPillar, 70}},
    {"crystals", {crystals, 80, crystalGlow}},
    {"ruin", {ruin, 44}},
    {"colonnade", {colonnade, 156}},
    {"headland", {headland, 180}},
    {"camp", {camp, 180}},
    {"siege", {siege, 140}},
    {"graveyard", {graveyard, 130}},
    {"peak", {peak, 210}},
    {"cabins", {cabins, 170}},
    {"tunnel", {tunnel, 110}},
    {"honourBox", {honourBox, 96}},
    {"barrels", {barrels, 120}},
    {"coil", {coil, 140}},
    {"mushrooms", {mushrooms, 130}},
    {"cattails", {cattails, 84}},
    {"pickaxe", {pickaxe, 130}},
    {"drums", {drums, 190}},
    {"spears", {spears, 112}},
    {"shield", {shield, 102}},
    {"lantern", {lantern, 56, lanternGlow}},
    {"books", {books, 104}},
    {"chest", {chest, 124}},
    {"anchor", {anchor, 104}},
    {"teaTable", {teaTable, 146}},
    {"bush", {bushes, 190}},
    {"sacks", {sacks, 110}},
    {"rail", {rail, 148}},
    {"snowRail", {snowRail, 148}},
    {"snowyPine", {snowyPine, 56}},
};

const Kind& kindOf(std::string_view name) {
    const auto found = kinds.find(name);
    if (found == kinds.end()) throw std::runtime_error("no landscape has a thing called " + std::string(name));
    return found->second;
}

}  // namespace

void landmark(Canvas& canvas, std::string_view name, Point foot, double height, const Air& air, std::uint32_t seed) {
    const Kind& kind = kindOf(name);
    canvas.at(foot, height / 100, [&] {
        const Drawing drawing{canvas, air, seed};
        kind.draw(drawing);
        if (kind.glow && air.hasLamps()) kind.glow(drawing);
    });
}

double landmarkWidth(std::string_view name, double height) { return kindOf(name).width * height / 100; }

void castShade(Canvas& canvas, std::string_view name, Point foot, double height, Color color, std::uint32_t seed) {
    constexpr double length = 0.42, lean = 0.5;
    const double wide = landmarkWidth(name, height);
    // Whatever it stands on, the shade begins at its foot.
    canvas.fill(limb(foot, foot + Point{lean * height * 0.5, length * height * 0.5}, wide * 0.16, wide * 0.34), color);
    cairo_t* cairo = canvas.cairo();
    cairo_push_group(cairo);
    cairo_save(cairo);
    const cairo_matrix_t lying{1, 0, -lean, -length, foot.x, foot.y};
    cairo_transform(cairo, &lying);
    // Curtains and pillars reach far above the picture.
    canvas.inside(rect(-2 * height, -1.2 * height, 4 * height, 1.25 * height), [&] {
        landmark(canvas, name, {0, 0}, height, {noon}, seed);
    });
    cairo_restore(cairo);
    cairo_pattern_t* outline = cairo_pop_group(cairo);
    cairo_set_source_rgba(cairo, color.red, color.green, color.blue, color.alpha);
    cairo_mask(cairo, outline);
    cairo_pattern_destroy(outline);
}

void nearLandmark(Canvas& canvas, std::string_view name, Point foot, double height, const Light& light,
                  std::uint32_t seed) {
    const double wide = landmarkWidth(name, height), rim = 2;
    canvas.soft(12, Blend::Multiply, 0.6, [&] {
        canvas.fill(ellipse(foot + Point{wide * 0.1, 2}, wide * 0.6, 9 + wide * 0.05), light.dusk);
    });
    canvas.inside(rect(foot.x - wide, foot.y - height * 1.2, 2 * wide, height * 1.2 + 30), [&] {
        cairo_t* cairo = canvas.cairo();
        cairo_push_group(cairo);
        // By day, since a glow would count as part of it.
        landmark(canvas, name, foot, height, {noon}, seed);
        cairo_pattern_t* thing = cairo_pop_group(cairo);
        cairo_save(cairo);
        cairo_translate(cairo, -rim, -rim);
        cairo_set_source_rgba(cairo, light.sun.red, light.sun.green, light.sun.blue, 1);
        cairo_mask(cairo, thing);
        cairo_restore(cairo);

        cairo_push_group(cairo);
        cairo_set_source(cairo, thing);
        cairo_paint(cairo);
        cairo_set_operator(cairo, CAIRO_OPERATOR_MULTIPLY);
        canvas.fill(rect(foot.x - 2 * wide, foot.y - 2 * height, 4 * wide, 3 * height), foot - Point{0, height},
                    mix(bone, light.shadow, 0.5), foot, mix(bone, light.dusk, 0.8));
        cairo_set_operator(cairo, CAIRO_OPERATOR_DEST_IN);
        cairo_set_source(cairo, thing);
        cairo_paint(cairo);
        cairo_pop_group_to_source(cairo);
        cairo_paint(cairo);
        cairo_pattern_destroy(thing);
    });
    const Kind& kind = kindOf(name);
    const Air air{light};
    if (kind.glow && air.hasLamps()) canvas.at(foot, height / 100, [&] { kind.glow({canvas, air, seed}); });
}

}  // namespace scenery
