// The ghost of a pepper rises behind somebody, says boo and dives into him. Then it is hot in there.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Lina(Effect& e, Color color) {
    constexpr double dives = 0.42, burns = 0.58, end = 1.8;
    e.act("Start", end);
    e.lands(burns);
    e.heard(burns, "Lina_ult_late");
    for (int i = 0; i < 2; ++i) {
        for (const double side : {-1.0, 1.0}) {
            const Shape flame =
                path("M0 -22 Q80 -58 130 -34 Q176 -62 250 -20 Q196 -8 236 24 Q160 14 120 34 Q60 46 0 22 Z")
                    .scaled(side * (i ? 0.62 : 1), i ? 0.85 : 1.6, {0, 0});
            const int jet = e.paper(flame, i ? Color(energyYellow) : Color(ember), {side * 20, -96});
            e.move(jet, "sx",
                   {{burns, 0.05},
                    {burns + 0.1, 1.2},
                    {burns + 0.2, 0.85},
                    {burns + 0.32, 1.12},
                    {burns + 0.44, 0.9},
                    {burns + 0.56, 1.06},
                    {burns + 0.7, 0.9},
                    {burns + 0.85, 0.02}});
            e.move(jet, "sy",
                   {{burns, 0.6}, {burns + 0.15, 1.2}, {burns + 0.3, 0.85}, {burns + 0.45, 1.15}, {burns + 0.6, 0.9}});
            stage::show(e, jet, burns, burns + 0.87);
        }
    }
    const int ghost = e.pin({0, -10});
    e.move(ghost, "y", {{0, 0}, {0.12, 26}, {0.2, 0}, {dives - 0.1, 60}, {dives, 90}, {burns, -60}});
    e.move(ghost, "sy", {{0, 0.05}, {0.12, 1.15}, {0.22, 1}, {dives, 1.05}, {burns, 0.1}});
    e.move(ghost, "sx", {{0, 0.8}, {0.22, 1}, {dives - 0.06, 1.1}, {burns, 0.25}});
    stage::show(e, ghost, 0, burns + 0.03);
    e.drawn(
        {-150, -330, 300, 345},
        [color](Canvas& c) {
            Cutout()
                .add(strand({{6, -268}, {0, -300}, {26, -318}}, 18, 14), moss)
                .add(path("M-94 -176 Q-150 -196 -140 -236 Q-120 -232 -118 -214 Q-104 -206 -78 -210 Z"), color)
                .add(path("M94 -176 Q150 -196 140 -236 Q120 -232 118 -214 Q104 -206 78 -210 Z"), color)
                .add(path("M-92 -210 Q-88 -280 0 -276 Q88 -280 92 -210 Q98 -110 66 -48 Q76 -10 50 4 Q40 -26 22 -20 Q18 "
                          "12 -8 10 Q-8 -18 -28 -16 Q-40 8 -58 -2 Q-50 -30 -64 -60 Q-98 -120 -92 -210 Z"),
                     color)
                .add(path("M-70 -262 Q-40 -292 0 -284 Q40 -292 70 -262 Q48 -258 34 -246 Q18 -264 0 -246 Q-18 -264 -34 "
                          "-246 Q-48 -258 -70 -262 Z"),
                     moss)
                .draw(c);
            for (const double side : {-1.0, 1.0}) {
                c.fill(ellipse({side * 34, -196}, 22, 29), bone);
                c.fill(circle({side * 30, -188}, 9), ink);
            }
            c.fill(ellipse({0, -128}, 25, 33), ink);
            c.fill(ellipse({0, -112}, 15, 13), rose);
            c.fill(path("M-76 -214 Q-74 -150 -62 -110 Q-84 -150 -76 -214 Z"), bone.faded(0.8));
        },
        {}, 0, ghost);
    // It was good, though.
    const int puff = e.paper(circle({-14, 4}, 16).add(circle({8, -6}, 22)).add(circle({28, 6}, 14)), bone, {0, -170});
    e.move(puff, "y", {{1.35, 0}, {end - 0.05, 130}});
    e.move(puff, "sx", {{1.35, 0.3}, {1.5, 1.1}, {end - 0.05, 1.5}});
    e.move(puff, "sy", {{1.35, 0.3}, {1.5, 1.1}, {end - 0.05, 1.5}});
    stage::show(e, puff, 1.35, end - 0.02);
}

}  // namespace ultimates
