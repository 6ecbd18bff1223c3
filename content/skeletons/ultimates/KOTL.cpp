// In the cone of a projector two hands make the shadow of a lion. It runs to the end of the light and bites.
// The boss has more hands.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

void showLion(Effect& e, Color color, int heads) {
    constexpr double bites = 0.85, end = 1.8;
    e.act("Start", end);
    const int light = stage::beam(e, {30, -100}, 1100, 60, 430, color);
    e.move(light, "sx", {{0, 0.1}, {0.12, 1}});
    e.move(light, "a", {{0, 1}, {1.3, 1}, {1.34, 0.2}, {1.38, 0.9}, {1.45, 0}});
    constexpr Color dark = 0x3B2433;
    const int lion = e.pin({110, -96});
    e.move(lion, "x", {{0, 0}, {0.1, 40}, {bites - 0.05, 360}, {bites + 0.1, 390}, {1.3, 382}});
    e.move(lion, "y", {{0.1, 0}, {0.22, 36}, {0.34, 0}, {0.46, 40}, {0.58, 0}, {0.7, 44}, {bites, 0}});
    for (const char* channel : {"sx", "sy"}) e.move(lion, channel, {{0, 0.25}, {0.14, 0.45}, {bites, 1.25}});
    stage::show(e, lion, 0, 1.42);
    // It walks on fingers.
    for (int i = 0; i < 4; ++i) {
        const int leg = e.flat(limb({0, 0}, {6, 74}, 24, 18), dark, {-96 + 34.0 * i, 6}, 0, lion);
        const double swing = i % 2 ? 34 : -34;
        e.move(leg, "turn",
               {{0, swing}, {0.15, -swing}, {0.3, swing}, {0.45, -swing}, {0.6, swing}, {0.75, -swing}, {bites, 0}});
    }
    e.flat(limb({-90, -4}, {40, -18}, 66, 74).add(strand({{-112, -10}, {-160, -30}, {-176, -84}}, 16, 10)), dark, {}, 0,
           lion);
    for (int i = 0; i < heads; ++i) {
        const int head = e.pin({60.0 - 88 * i, -44.0 - 66 * i}, -20.0 * i, lion);
        // They never agree.
        const double later = 0.12 * i;
        e.move(head, "turn", {{0, 0}, {bites - 0.1 + later, -22}, {bites + later, 10}, {bites + 0.2 + later, 0}});
        for (int k = 0; k < 7; ++k) e.flat(limb({0, 0}, {0, -74}, 28, 22), dark, {}, -150 + 29.0 * k, head);
        const int jaw = e.flat(limb({0, 8}, {66, 26}, 34, 18), dark, {}, 0, head);
        e.move(jaw, "turn",
               {{0, 4}, {bites - 0.2 + later, 30}, {bites - 0.04 + later, 44}, {bites + later, -6}, {1.1, 0}});
        e.flat(circle({6, -4}, 46).add(limb({10, -14}, {76, -4}, 46, 28)), dark, {}, 0, head);
        e.flat(circle({26, -20}, 7), color, {}, 0, head);
    }
    // The light is out, and there they are.
    for (const double side : {-1.0, 1.0}) {
        const int glove = e.drawn({-40, -50, 80, 110},
                                  [side, line = e.line](Canvas& c) {
                                      c.line = line;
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
