// Somebody is drummed up and down on a drum as large as a bed, until its skin bursts.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

// Both acts use this barrel. It comes without a skin, since Panda lays a moving one on it and
// PandaSmash a dark hole, both with the same ellipse at y = -84.
void drawBarrel(Canvas& c, Color color) {
    Cutout()
        .add(path("M-166 -84 H166 L156 0 Q0 34 -156 0 Z"), color)
        .add(path("M-160 -22 Q0 14 160 -22 L156 4 Q0 38 -156 4 Z"), brass)
        .add(ellipse({0, -84}, 172, 36), brass)
        .draw(c);
    // A zigzag is 48 wide and the next begins after 47, so that they join into one line from -142
    // to 141.
    for (int i = 0; i < 6; ++i) c.stroke(path("M0 -44 L24 0 L48 -44").moved(-142 + 47.0 * i, 0), bone, 6);
}

}  // namespace

void Panda(Effect& e, Color color) {
    // The beats after the first, up to the one that breaks it.
    const std::vector<double> beats{0.4, 0.65, 0.9, 1.15, 1.4};
    constexpr double bursts = 1.75;
    e.act("Start", bursts + 0.05);
    for (int i = 0; i < 3; ++i) {
        const double begin = 0.1 * i;
        const int wave = e.crescent(260 - 40.0 * i, brass, {90, -230});
        e.move(wave, "x", {{begin, 0}, {begin + 0.7, 900}});
        // The first wave is visible at once. The other two start at 0 and come up while they wait
        // for their begin at 0.1 and 0.2.
        e.move(wave, "a", {{0, i ? 0.0 : 1.0}, {begin + 0.01, 1 - 0.25 * i}, {begin + 0.6, 0.8}, {begin + 0.7, 0}});
    }
    const int drum = e.pin({0, 20});
    stage::rise(e, drum, 0, bursts + 0.4);
    // The beats shake this inner joint, apart from the rise of the drum. Barrel and skin both hang
    // on it and jump together.
    const int jolted = e.pin({}, 0, drum);
    stage::shake(e, jolted, beats, 10);
    e.drawn(
        {-180, -126, 360, 156}, [color](Canvas& c) { drawBarrel(c, color); }, {}, 0, jolted);
    // A piece of its own, so that it can bulge without the barrel. At a beat it is flattened to
    // 0.35, thrown to 1.5 and back at rest after 0.2.
    const int skin = e.paper(ellipse({0, 0}, 150, 27), bone, {0, -84}, 0, jolted);
    Effect::Keys tight{{0, 1}};
    for (const double beat : beats)
        tight.insert(tight.end(), {{beat, 1}, {beat + 0.05, 0.35}, {beat + 0.12, 1.5}, {beat + 0.2, 1}});
    e.move(skin, "sy", tight);
}

void PandaSmash(Effect& e, Color color) {
    constexpr double end = 1.2;
    e.act("Start", end);
    e.lands(0.02);
    const int drum = e.pin({30, -30});
    // The drum bounces from the blow, stands until 0.85 and is then folded flat.
    e.move(drum, "sy", {{0, 0.7}, {0.08, 1.2}, {0.18, 0.9}, {0.26, 1}, {0.85, 1}, {0.92, 1.06}, {end, 0.02}});
    stage::show(e, drum, 0, end);
    e.drawn(
        {-180, -190, 360, 220},
        [color](Canvas& c) {
            drawBarrel(c, color);
            c.fill(ellipse({0, -84}, 150, 27), ink);
            // What is left of the skin stands up around the rim.
            Cutout rags;
            for (int i = 0; i < 8; ++i) {
                // The heights repeat as 26, 80, 62 and 44, which looks torn without any chance in
                // it. The tips lean outwards, to the left for x below 0 and to the right
                // otherwise. The highest reaches y = -164, under the box's edge at -190.
                const double x = -136 + 39.0 * i, high = 26.0 + 18 * ((i * 3) % 4);
                rags.add(polygon({{x - 22, -78}, {x + (x < 0 ? -26.0 : 26.0), -84 - high}, {x + 22, -78}}, 3), bone);
            }
            rags.draw(c);
        },
        {}, 0, drum);
    for (int i = 0; i < 10; ++i) {
        // From -297 to 297 in steps of 66. The same number serves as the turn in degrees, so a rag
        // that flies farther also spins more, and in the direction of its flight.
        const double way = (i - 4.5) * 66;
        const int rag =
            e.paper(polygon({{-24, 10}, {-4, -26}, {26, 6}, {4, 20}}, 2), i % 3 ? Color(bone) : color, {30, -110});
        e.move(rag, "x", {{0, 0}, {0.8, way}});
        // The rags start at the hole of the drum, 110 above the floor, and rise by 154 to 250. A
        // fall to -100 leaves them 10 above the floor.
        e.move(rag, "y", {{0, 0}, {0.3, 250 - 24.0 * ((i * 3) % 5)}, {0.8, -100}});
        e.move(rag, "turn", {{0, 0}, {0.8, way}});
        stage::show(e, rag, 0, 1);
    }
}

}  // namespace ultimates
