// An envelope opens like a mouth, spits out each volley, shuts and flies off as a letter.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void DR(Effect& e, Color color) {
    constexpr double shut = 1.3, end = 2;
    e.act("Start", end);
    const int letter = e.pin({50, 6});
    stage::show(e, letter, 0, end);
    e.move(letter, "x", {{shut + 0.15, 0}, {shut + 0.3, -30}, {end, 760}});
    e.move(letter, "y", {{shut + 0.15, 0}, {shut + 0.3, 20}, {end, 330}});
    e.move(letter, "turn", {{shut + 0.15, 0}, {shut + 0.3, 8}, {shut + 0.5, -22}, {end, -8}});
    // From the bottom edge, where it stands.
    const int mouth = e.pin({}, 0, letter);
    Effect::Keys high{{0, 0.3}, {0.1, 1.15}, {0.2, 1}}, wide{{0, 0.6}, {0.1, 0.95}, {0.2, 1}};
    for (const double volley : {0.3, 0.6, 0.9}) {
        high.insert(high.end(), {{volley, 0.76}, {volley + 0.1, 1.1}, {volley + 0.2, 1}});
        wide.insert(wide.end(), {{volley, 1.1}, {volley + 0.1, 0.96}, {volley + 0.2, 1}});
    }
    e.move(mouth, "sy", high);
    e.move(mouth, "sx", wide);
    e.paper(roundRect(-170, -230, 340, 230, 10), walnut, {}, 0, mouth);
    e.drawn(
        {-176, -240, 352, 246},
        [color](Canvas& c) {
            const Shape pocket = path("M-170 -228 L0 -96 L170 -228 V-8 Q170 0 162 0 H-162 Q-170 0 -170 -8 Z");
            Cutout().add(pocket, color).draw(c);
            c.inside(pocket, [&] {
                for (int i = 0; i < 12; ++i)
                    c.fill(polygon({{-180 + 32.0 * i, 2},
                                    {-166 + 32.0 * i, -18},
                                    {-150 + 32.0 * i, -18},
                                    {-164 + 32.0 * i, 2}}),
                           i % 2 ? Color(0x3E78B8) : Color(damageRed));
            });
            c.stroke(path("M-166 -6 L-40 -124 M166 -6 L40 -124"), shade(color), 4);
        },
        {}, 0, mouth);
    const int flap =
        e.paper(path("M-168 0 H168 L14 134 Q0 146 -14 134 Z"), mix(color, shade(color), 0.4), {0, -229}, 0, mouth);
    e.move(flap, "sy", {{0, 1}, {0.12, -1.15}, {0.2, -0.95}, {shut, -1}, {shut + 0.1, 1}});
    for (const double side : {-1.0, 1.0}) {
        const int half = e.paper(path("M0 -28 Q30 -30 28 0 Q26 30 0 28 L8 10 L-4 0 L8 -12 Z").scaled(side, 1, {0, 0}),
                                 damageRed, {0, -100}, 0, letter);
        e.move(half, "x", {{0, 0}, {0.4, side * 190}});
        e.move(half, "y", {{0, 0}, {0.15, 90}, {0.4, -70}});
        e.move(half, "turn", {{0, 0}, {0.4, side * 240}});
        stage::show(e, half, 0, 0.42);
    }
}

}  // namespace ultimates
