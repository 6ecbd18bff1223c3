#include "content/pictures/places/Landmarks.h"

#include <cairo.h>

#include <cmath>
#include <map>
#include <stdexcept>
#include <string>

using namespace art;

namespace scenery {

Color Air::operator()(Color color) const {
    return mix(isDark() ? mix(color, night, 0.4) : color, light.haze, distance);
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
    d.put(polygon({{-8, 2}, {-5, -60}, {6, -60}, {10, 2}}, 2), leather);
    const Color leaves = 0x7A9A4A;
    d.put(blob({{-46, -60}, {-30, -90}, {0, -101}, {32, -92}, {48, -62}, {20, -50}, {-20, -50}}), leaves);
    for (int i = 0; i < 11; ++i) {
        const double x = -44 + 8.8 * i, low = -14 - 3.4 * std::abs(i - 5) + (i % 3) * 8;
        d.put(strand({{x, -66}, {x * 1.06, -40}, {x * 1.1, low}}, 7, 3), i % 2 ? leaves : shade(leaves), 0.5);
    }
}

// ---- Library and stage

void bookcase(const Drawing& d) {
    d.put(roundRect(-44, -100, 88, 102, 3), 0x5A3A2E);
    Dice dice(d.seed);
    const Color spines[] = {0xA8503C, 0x4F7A78, 0xC49A4A, 0x6B4E7E, 0x5F7A3F, 0x8A4458};
    for (int shelf = 0; shelf < 4; ++shelf) {
        const double bottom = -4 - 24.0 * shelf;
        d.fill(rect(-39, bottom - 20, 78, 20), 0x3A2420);
        for (double x = -38; x < 36;) {
            const double w = dice.between(3.5, 7), h = dice.between(13, 18);
            if (dice.chance(0.9))
                d.fill(roundRect(x, bottom - h, std::min(w, 37 - x), h, 0.8), spines[int(x + 80) % 6]);
            x += w + 0.5;
        }
    }
}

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

// Painted trees that lean on a beam: the stage shows its back.
void stageTree(const Drawing& d) {
    d.put(limb({30, 0}, {4, -60}, 4, 4), wood, 1);
    d.put(rect(-4, -30, 8, 32), leather);
    for (int storey = 0; storey < 3; ++storey)
        d.put(pointed(0, -22 - 24.0 * storey, -66 - 17.0 * storey, 32 - 7.0 * storey),
              storey % 2 ? 0x4F8A5A : 0x5F9A64);
    d.line(pointed(0, -30, -62, 22), bone, 1);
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
    d.c.glow({0, -96}, 70, ember.faded(0.7));
    d.put(path("M-90 2 C-50 -30 -30 -70 -18 -96 Q0 -90 18 -96 C30 -70 50 -30 90 2 Z"), 0x6E4E5C);
    d.fill(path("M-18 -96 Q0 -90 18 -96 C16 -84 10 -82 12 -70 C8 -62 4 -70 2 -76 C0 -56 6 -50 2 -40 C-3 -36 -5 -46 -4 "
                "-58 C-4 -72 -8 -78 -10 -84 Z"),
           0xFFA63A);
}

void pineTree(const Drawing& d) { d.put(pine({0, 2}, 102), 0x3F7A6E); }
void leafTree(const Drawing& d) { tree(d.c, {0, 2}, 98, d.air(d.any(2) ? 0x6F9A48 : 0x86A84C), d.seed); }
void autumnTree(const Drawing& d) { tree(d.c, {0, 2}, 98, d.air(d.any(2) ? 0xD0785A : 0xD8A84A), d.seed); }
void boulder(const Drawing& d) { d.put(rock({0, 2}, 120, 100, d.seed), 0x9A9088); }

void grave(const Drawing& d) {
    d.put(path("M-26 2 V-62 C-26 -104 26 -104 26 -62 V2 Z"), 0x9AA0A8);
    d.line(Shape().moveTo({0, -78}).lineTo({0, -46}).moveTo({-11, -66}).lineTo({11, -66}), 0x707884, 5);
    d.put(path("M-40 2 C-36 -10 36 -10 40 2 Z"), 0x5A6A4A, 0);
}

void fence(const Drawing& d) {
    for (double x = -90; x <= 90; x += 30) d.put(path("M-7 2 V-84 L0 -100 L7 -84 V2 Z").moved(x, 0), 0xA8703F, 1);
    for (const double y : {-72.0, -34.0}) d.put(rect(-104, y, 208, 9), 0x9A6438, 1);
}

using Draw = void (*)(const Drawing&);
const std::map<std::string_view, Draw> landmarks = {
    {"house", houses},
    {"lampPost", lampPost},
    {"well", well},
    {"stall", stall},
    {"fountain", fountain},
    {"clockTower", clockTower},
    {"statue", statue},
    {"handcart", handcart},
    {"bench", bench},
    {"flowerTub", flowerTub},
    {"tower", tower},
    {"gate", gate},
    {"catapult", catapult},
    {"tent", tent},
    {"topiary", topiary},
    {"hedgeGate", hedgeGate},
    {"scarecrow", scarecrow},
    {"beehives", beehives},
    {"haystack", haystack},
    {"windmill", windmill},
    {"kiln", kiln},
    {"pots", pots},
    {"oreCart", oreCart},
    {"crane", crane},
    {"mine", mine},
    {"boat", boat},
    {"lighthouse", lighthouse},
    {"crates", crates},
    {"pavilion", pavilion},
    {"lanternGate", lanternGate},
    {"bridge", bridge},
    {"stiltHut", stiltHut},
    {"willow", willow},
    {"bookcase", bookcase},
    {"bookTower", bookTower},
    {"globe", globe},
    {"column", column},
    {"stageTree", stageTree},
    {"stageCloud", stageCloud},
    {"spotlight", spotlight},
    {"volcano", volcano},
    {"pine", pineTree},
    {"tree", leafTree},
    {"autumnTree", autumnTree},
    {"boulder", boulder},
    {"grave", grave},
    {"fence", fence},
};

// ---- Near the viewer: outlines only, 100 high

using Outline = Shape (*)(std::uint32_t seed);
const std::map<std::string_view, Outline> outlines = {
    {"grass",
     [](std::uint32_t seed) {
         return grass({-40, 2}, 80, 70, seed)
             .add(grass({10, 2}, 90, 100, seed + 1))
             .add(grass({60, 2}, 70, 60, seed + 2));
     }},
    {"reeds",
     [](std::uint32_t seed) {
         return reeds({-20, 2}, 60, 90, seed).add(reeds({30, 2}, 50, 100, seed + 1));
     }},
    {"barrel",
     [](std::uint32_t) {
         // Light falls through beside the hoops.
         return path("M-28 -100 H28 L33 -83 H-33 Z M-33 -15 H33 L28 2 H-28 Z")
             .add(path("M-34 -79 H34 C38 -60 38 -38 34 -19 H-34 C-38 -38 -38 -60 -34 -79 Z"));
     }},
    {"crates",
     [](std::uint32_t) {
         Shape shape;
         for (const Box& box : {Box{-58, -53, 56, 55}, {2, -49, 52, 51}, {-36, -103, 48, 47}}) {
             for (const double side : {0.0, box.width - 9}) shape.add(rect(box.x + side, box.y, 9, box.height));
             for (int slat = 0; slat < 3; ++slat)
                 shape.add(rect(box.x, box.y + slat * (box.height + 3) / 3, box.width, box.height / 3 - 2));
         }
         return shape;
     }},
    {"rocks",
     [](std::uint32_t seed) {
         return rock({-30, 2}, 90, 70, seed).add(rock({36, 2}, 80, 100, seed + 1));
     }},
    {"lantern",
     [](std::uint32_t) {
         return path("M-22 2 V-8 H22 V2 Z M-15 -8 L-19 -62 H19 L15 -8 Z M-26 -62 L0 -84 L26 -62 Z")
             .add(ring({0, -91}, 9, 6));
     }},
    {"pots",
     [](std::uint32_t) {
         const Shape jar = path("M-16 0 C-32 -18 -28 -52 -12 -62 V-72 H12 V-62 C28 -52 32 -18 16 0 Z");
         return jar.moved(-26, 2).add(jar.scaled(1.36, {0, 0}).moved(32, 2));
     }},
    {"books",
     [](std::uint32_t) {
         return roundRect(-50, -26, 100, 28, 4)
             .add(roundRect(-38, -52, 82, 26, 4))
             .add(roundRect(-44, -76, 74, 24, 4))
             .add(roundRect(-20, -100, 60, 24, 4));
     }},
    {"fence",
     [](std::uint32_t) {
         Shape shape = rect(-100, -66, 200, 11).add(rect(-100, -32, 200, 11));
         for (double x = -84; x <= 84; x += 42) shape.add(path("M-9 2 V-82 L0 -100 L9 -82 V2 Z").moved(x, 0));
         return shape;
     }},
    {"rail",
     [](std::uint32_t) {
         Shape shape = roundRect(-110, -96, 220, 13, 5);
         for (double x = -92; x <= 92; x += 46)
             shape.add(path("M-6 2 C-18 -30 -12 -50 -5 -62 V-84 H5 V-62 C12 -50 18 -30 6 2 Z").moved(x, 0));
         return shape;
     }},
};

template <class Map>
typename Map::mapped_type named(const Map& map, std::string_view name) {
    const auto found = map.find(name);
    if (found == map.end()) throw std::runtime_error("no landscape has a thing called " + std::string(name));
    return found->second;
}

}  // namespace

void landmark(Canvas& canvas, std::string_view name, Point foot, double height, const Air& air, std::uint32_t seed) {
    const Draw draw = named(landmarks, name);
    canvas.at(foot, height / 100, [&] { draw({canvas, air, seed}); });
}

void castShade(Canvas& canvas, std::string_view name, Point foot, double height, double lean, std::uint32_t seed) {
    constexpr double length = 0.5;
    cairo_t* cairo = canvas.cairo();
    cairo_push_group(cairo);
    cairo_save(cairo);
    const cairo_matrix_t lying{1, 0, -lean * length, -length, foot.x, foot.y};
    cairo_transform(cairo, &lying);
    landmark(canvas, name, {0, 0}, height, {noon}, seed);
    cairo_restore(cairo);
    cairo_pattern_t* outline = cairo_pop_group(cairo);
    cairo_pattern_t* shade = cairo_pattern_create_linear(0, foot.y, 0, foot.y + height * length);
    cairo_pattern_add_color_stop_rgba(shade, 0, night.red, night.green, night.blue, 0.34);
    cairo_pattern_add_color_stop_rgba(shade, 1, night.red, night.green, night.blue, 0.08);
    cairo_set_source(cairo, shade);
    cairo_mask(cairo, outline);
    cairo_pattern_destroy(shade);
    cairo_pattern_destroy(outline);
}

Shape foreground(std::string_view name, Point foot, double height, std::uint32_t seed) {
    return named(outlines, name)(seed).scaled(height / 100, {0, 0}).moved(foot.x, foot.y);
}

}  // namespace scenery
