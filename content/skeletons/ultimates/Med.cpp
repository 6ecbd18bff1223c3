// Five golden strings are plucked and freeze in the middle of their swing. On them stands a hollow note and sings,
// until it is red in the face and out of breath.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

namespace {

constexpr double frozen = 0.3, breathless = 1.4, end = 2;
// From one knot of a string to the next; and how far it reaches to both sides.
constexpr double span = 400, reach = 1400;
// It must stay 2 * reach / span = 2800 / 400 = 7, or the strings in drawSwing end too early or run
// out of their box. drawSlack counts by x instead and needs no number of spans, but it too ends on
// reach only while the division leaves nothing over.
constexpr int spans = 7;

void drawSwing(Canvas& c, Color color) {
    for (int i = 0; i < spans; ++i) {
        // One closed belly between two knots, the upper and the lower bow of the swing in one
        // shape. The curve reaches 0.75 * 34 = 25.5 up and down, well within the 40 that Med gives
        // it. The first starts at -1400 and the last ends at 1400.
        const Shape belly = path("M0 0 C120 -34 280 -34 400 0 C280 34 120 34 0 0 Z").moved(span * i - reach, 0);
        c.fill(belly, color.faded(0.4));
        c.stroke(belly, color, 7);
    }
}

void drawSlack(Canvas& c, Color color) {
    Shape garland;
    garland.moveTo({-reach, 6});
    // Same knots as in drawSwing, but the string sags to one side only. With control points at 110
    // it hangs down to about y = 84 in the middle.
    for (double x = -reach; x < reach; x += span) garland.curveTo({x + 100, 110}, {x + 300, 110}, {x + span, 6});
    c.stroke(garland, ink, 10 + 2 * c.line);
    c.stroke(garland, color, 10);
}

// Its hollow is its mouth.
void drawHead(Canvas& c, Color color, bool isStraining) {
    const Shape mouth = ellipse({8, 30}, isStraining ? 64 : 56, isStraining ? 43 : 36).turned(-16, {0, 0});
    Cutout().add(ellipse({0, 0}, 122, 88).turned(-18, {0, 0}), color).add(mouth, 0x5A1230).draw(c);
    // The tongue is longer than the mouth and has to be cut off at its edge.
    c.inside(mouth, [&] { c.fill(ellipse({20, 68}, 44, 28), damageRed); });
    for (const double side : {-1.0, 1.0}) {
        // The right eye sits higher than the left one, at {28, -52} against {-60, -28}, because
        // the whole head is tilted.
        const Point eye{-16 + 44 * side, -40 - 12 * side};
        if (isStraining)
            c.stroke(path("M-16 -14 L12 0 L-16 14").scaled(-side, 1, {0, 0}).moved(eye.x, eye.y), ink, 9);
        else
            c.stroke(path("M-17 6 Q0 -18 17 6").moved(eye.x, eye.y), ink, 9);
    }
}

}  // namespace

void Med(Effect& e, Color color) {
    e.act("Start", end);
    e.move(stage::sheet(e, stage::lightsDown), "a", {{0, 0}, {0.08, 0.78}, {breathless, 0.78}, {breathless + 0.2, 0}});
    // Swinging and slack strings have the same signature and are made in the same way. The inner
    // lambda copies draw and color, so that the drawing does not lean on variables of Med.
    const auto hang = [&](const Box& box, void (*draw)(Canvas&, Color), Point at) {
        return e.coarsely(0.5, [&] {
            return e.drawn(
                box, [=](Canvas& c) { draw(c, color); }, at);
        });
    };
    for (int i = 0; i < 5; ++i) {
        const double y = -92 - 62.0 * i, begin = 0.025 * i, slack = breathless + 0.04 * i;
        // Every other string is moved by half a span, 200, so that its knots lie over the bellies
        // of its neighbours.
        const int swing = hang({-reach, -40, 2 * reach, 80}, drawSwing, {i % 2 * span / 2, y});
        // The strings start 0.025 apart. The last one begins at 0.1 and has its fourth key at
        // 0.28, still before frozen at 0.3; more strings or a longer delay would put the keys out
        // of order. The last key is not the resting height but 0.8, so the string stops in mid
        // swing.
        e.move(swing, "sy",
               {{begin, 0.1}, {begin + 0.06, 1.5}, {begin + 0.12, 0.3}, {begin + 0.18, 1.3}, {frozen, 0.8}});
        // The swing stays for 0.1 after the garland has appeared, so that there is no moment
        // without a string. The strings give way one after the other, from 1.4 to 1.56.
        stage::show(e, swing, begin, slack + 0.1);
        const int garland = hang({-reach, -20, 2 * reach, 130}, drawSlack, {i % 2 * span / 2, y});
        e.move(garland, "sy", {{slack, 0.2}, {slack + 0.12, 1.3}, {slack + 0.2, 0.8}, {slack + 0.28, 1}});
        e.move(garland, "y", {{slack + 0.2, 0}, {end, -420}});
        stage::show(e, garland, slack, end);
    }
    const int note = e.pin();
    e.lands(0.14);
    e.move(note, "sy", {{0, 0.1}, {0.14, 1.16}, {0.22, 0.94}, {frozen, 1}});
    stage::show(e, note, 0, end);
    // The rectangle ends at y = 0, so the stem turns around its foot when it falls.
    const int stem = e.paper(rect(-11, -216, 22, 216), color, {-102, 0}, 0, note);
    // It stands there for a moment without a head.
    e.move(stem, "turn", {{breathless + 0.2, 0}, {breathless + 0.28, 8}, {breathless + 0.5, -88}});
    const int head = e.pin({0, -238}, 0, note);
    // The head whizzes off like a balloon. Both tracks have the same times, so each pair of keys
    // is one corner of its way, and the size shrinks meanwhile from 1.22 to 0.4.
    e.move(head, "x", {{breathless, 0}, {1.5, 190}, {1.6, -150}, {1.72, 170}, {1.84, -190}, {end, -620}});
    e.move(head, "y", {{breathless, 0}, {1.5, 50}, {1.6, -20}, {1.72, 40}, {1.84, -60}, {end, 160}});
    e.size(head, {{0.5, 1}, {breathless - 0.05, 1.14}, {breathless, 1.22}, {1.5, 0.85}, {end, 0.4}});
    Effect::Keys trembling;
    // The sides alternate and the angle grows with i, from 0 to 0.35 * 13 = 4.55 degrees. The last
    // of these keys is at 1.34, before the one at breathless that follows. From there to the end
    // come three full turns, 1080 degrees.
    for (int i = 0; i < 14; ++i) trembling.push_back({frozen + 0.08 * i, (i % 2 ? 0.35 : -0.35) * i});
    trembling.insert(trembling.end(), {{breathless, 0}, {end, 1080}});
    e.move(head, "turn", trembling);
    const auto face = [&](Color tone, bool isStraining) {
        return e.drawn(
            {-150, -130, 300, 260}, [=](Canvas& c) { drawHead(c, tone, isStraining); }, {}, 0, head);
    };
    face(color, false);
    // The red face is made after the plain one and fades in over it. Both have the same outline,
    // so the plain one can stay and needs no fading out.
    e.move(face(0xE8452F, true), "a", {{0, 0}, {0.75, 0}, {1.2, 1}});
}

}  // namespace ultimates
