// A snow globe with a whole town in it bounces along, and its people are thrown about. Where it hits, snow splashes and
// a house rolls out.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

void drawHouse(Canvas& c, Color wall, Color roof) {
    Cutout()
        .add(rect(-16, -22, 32, 24), wall)
        .add(polygon({{-24, -20}, {0, -44}, {24, -20}}), roof)
        .add(rect(-5, -13, 10, 15), walnut)
        .draw(c);
}

}  // namespace

void Lich(Effect& e, Color color) {
    constexpr double radius = 98;
    e.act("Loop", 0.6, true);
    const int globe = e.pin();
    e.move(globe, "turn", {{0, 0}, {0.3, 180}, {0.6, 360}});
    e.drawn(
        {-108, -108, 216, 216},
        [=](Canvas& c) {
            Cutout()
                .add(path("M-66 74 H66 L84 104 H-84 Z"), wood)
                .add(circle({0, 0}, radius), mix(color, bone, 0.35))
                .draw(c);
            c.inside(circle({0, 0}, radius - 4), [&] {
                c.line = 3;
                c.fill(path("M-110 46 Q-40 22 0 42 Q50 24 110 46 V110 H-110 Z"), bone);
                constexpr struct {
                    double x, y;
                    Color roof;
                } houses[] = {{-46, 48, 0xB8473C}, {6, 44, 0x3E78B8}, {52, 50, 0x6F9A3D}};
                for (const auto& [x, y, roof] : houses)
                    c.at({x, y}, 1.1, [&, tone = roof] { drawHouse(c, parchment, tone); });
                c.stroke(path("M-70 -26 Q-58 -66 -22 -78"), bone, 9);
            });
        },
        {}, 0, globe);
    for (int i = 0; i < 3; ++i) {
        const int person = e.drawn({-16, -30, 32, 46}, [i](Canvas& c) {
            c.line = 3;
            const Color coats[] = {damageRed, dusk, moss};
            Cutout()
                .add(polygon({{-10, 12}, {0, -12}, {10, 12}}), coats[i])
                .add(limb({-4, -4}, {-13, -14}, 5, 5), coats[i])
                .add(limb({4, -4}, {13, -14}, 5, 5), coats[i])
                .add(circle({0, -17}, 8), skin)
                .draw(c);
        });
        const double x = 34.0 * (i - 1), y = i == 1 ? 48 : 14;
        e.move(person, "x", {{0, x}, {0.15, -y}, {0.3, -x}, {0.45, y}, {0.6, x}});
        e.move(person, "y", {{0, y}, {0.15, x}, {0.3, -y}, {0.45, -x}, {0.6, y}});
        e.move(person, "turn", {{0, 0}, {0.3, -200}, {0.6, -360}});
    }
}

void LichHit(Effect& e, Color color) {
    constexpr double end = 1.2;
    e.act("Start", end);
    const int snow = e.paper(path("M-100 10 Q-130 -20 -96 -40 Q-104 -90 -64 -76 Q-46 -130 -10 -84 Q26 -140 46 -80 Q94 "
                                  "-96 88 -44 Q130 -24 98 10 Q0 30 -100 10 Z"),
                             mix(color, bone, 0.7));
    e.move(snow, "sx", {{0, 0.3}, {0.1, 1.2}, {0.2, 1}, {end, 1.15}});
    e.move(snow, "sy", {{0, 0.2}, {0.1, 1.25}, {0.2, 0.95}, {0.7, 0.7}, {end, 0.02}});
    const int house = e.drawn({-44, -50, 88, 100},
                              [](Canvas& c) {
                                  c.line = 5;
                                  c.at({0, 16}, 1.5, [&] { drawHouse(c, parchment, 0xB8473C); });
                              },
                              {0, -26});
    e.move(house, "x", {{0.05, 0}, {0.9, 190}, {end, 200}});
    e.move(house, "y", {{0.05, 0}, {0.2, 90}, {0.4, 0}, {0.52, 30}, {0.64, 0}});
    e.move(house, "turn", {{0.05, 0}, {0.9, 720}});
    stage::show(e, house, 0.05, end);
}

}  // namespace ultimates
