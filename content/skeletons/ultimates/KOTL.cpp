// In the cone of a projector two hands make the shadow of a lion. It runs to the end of the light and bites.
// The boss has more hands.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

void showLion(Effect& e, Color color, int heads) {
    constexpr double bites = 0.85, end = 1.8;
    e.act("Start", end);
    // A projector wants the house lights down.
    e.move(stage::sheet(e, stage::lightsDown), "a", {{0, 0}, {0.1, 0.7}, {1.3, 0.7}, {1.5, 0}});
    const int light = stage::beam(e, {30, -100}, 1100, 60, 560, color);
    e.move(light, "sx", {{0, 0.1}, {0.12, 1}});
    e.move(light, "a", {{0, 1}, {1.3, 1}, {1.34, 0.2}, {1.38, 0.9}, {1.45, 0}});
    constexpr Color dark = 0x2A1830, fur = 0x54304A;
    const int lion = e.pin({110, -96});
    e.move(lion, "x", {{0, 0}, {0.1, 40}, {bites - 0.05, 360}, {bites + 0.1, 390}, {1.3, 382}});
    e.move(lion, "y", {{0.1, 0}, {0.22, 36}, {0.34, 0}, {0.46, 40}, {0.58, 0}, {0.7, 44}, {bites, 0}});
    e.size(lion, {{0, 0.25}, {0.14, 0.45}, {bites, 1.25}});
    stage::show(e, lion, 0, 1.42);
    // It walks on fingers.
    for (int i = 0; i < 4; ++i) {
        const int leg = e.flat(limb({0, 0}, {8, 84}, 34, 22), dark, {-104 + 40.0 * i, -2}, 0, lion);
        const double swing = i % 2 ? 34 : -34;
        e.move(leg, "turn",
               {{0, swing}, {0.15, -swing}, {0.3, swing}, {0.45, -swing}, {0.6, swing}, {0.75, -swing}, {bites, 0}});
    }
    e.flat(path("M-132 -34 Q-70 -66 50 -62 L56 24 Q-20 10 -70 30 Q-130 30 -132 -34 Z")
               .add(strand({{-120, -20}, {-172, -34}, {-186, -96}}, 16, 10)),
           dark, {}, 0, lion);
    e.flat(ellipse({-188, -108}, 15, 26), dark, {}, 0, lion);
    for (int i = 0; i < heads; ++i) {
        const int head = e.pin({62.0 - 96 * i, -56.0 - 62 * i}, -20.0 * i, lion);
        // They never agree.
        const double later = 0.12 * i;
        e.move(head, "turn", {{0, 0}, {bites - 0.1 + later, -22}, {bites + later, 10}, {bites + 0.2 + later, 0}});
        e.flat(star({0, 0}, 12, 96, 74, 10), dark, {}, 0, head);
        const int jaw = e.flat(path("M0 -2 L78 -4 Q84 22 52 28 Q14 32 0 -2 Z"), fur, {8, 16}, 0, head);
        e.move(jaw, "turn",
               {{0, 4}, {bites - 0.2 + later, 26}, {bites - 0.04 + later, 38}, {bites + later, -4}, {1.1, 0}});
        e.flat(path("M-44 -6 Q-44 -52 0 -52 Q34 -52 48 -28 Q98 -30 100 -6 Q100 18 62 18 L10 20 Q-40 26 -44 -6 Z")
                   .add(circle({-30, -50}, 17)),
               fur, {}, 0, head);
        e.flat(ellipse({90, -18}, 14, 10), dark, {}, 0, head);
        e.flat(polygon({{62, 14}, {76, 14}, {68, 34}}).add(polygon({{82, 12}, {94, 10}, {87, 28}})), bone, {}, 0, head);
        e.flat(polygon({{14, -34}, {44, -20}, {18, -14}}, 3), color, {}, 0, head);
    }
    // The light is out, and there they are.
    e.heard(1.42, "KOTL_ult_late");
    for (const double side : {-1.0, 1.0}) {
        const int glove = e.drawn({-40, -50, 80, 110},
                                  [side](Canvas& c) {
                                      Cutout hand;
                                      for (int i = 0; i < 4; ++i)
                                          hand.add(limb({-12 + 9.0 * i, -4}, {-20 + 14.0 * i, -34}, 13, 12), bone);
                                      hand.add(limb({8 * -side, 8}, {30 * -side, -10}, 14, 12), bone)
                                          .add(circle({0, 8}, 21), bone)
                                          .add(roundRect(-18, 24, 36, 18, 5), damageRed)
                                          .draw(c);
                                  },
                                  {500 + 48 * side, -110});
        e.move(glove, "turn", {{1.42, 0}, {1.5, 20 * side}, {1.58, -16 * side}, {1.66, 20 * side}, {1.74, 0}});
        stage::show(e, glove, 1.42, end);
    }
}

}  // namespace

void KOTL(Effect& e, Color color) { showLion(e, color, 1); }
void KOTLTwo(Effect& e, Color color) { showLion(e, color, 2); }

}  // namespace ultimates
