// A book as wide as the stage claps shut, and the dust of years comes out. Then it falls over, silently.
#include "content/skeletons/ultimates/Stage.h"

using namespace art;

namespace ultimates {

void Sil(Effect& e, Color color) {
    // The covers close between the first two times. At the second the same book is seen from its
    // narrow side, and the sound and the dust belong to it as well.
    constexpr double shuts = 0.3, shut = shuts + 0.1, falls = 1.4, end = 2.1;
    e.act("Start", end);
    e.lands(shut);
    e.heard(shut, "Sil_ult_late");
    for (const double side : {-1.0, 1.0}) {
        // Cover, pages and lines are written for the right half and mirrored for the left.
        const auto drawCover = [=](Canvas& c) {
            Cutout()
                .add(path("M0 -326 L424 -346 V2 H0 Z").scaled(side, 1, {0, 0}), color)
                .add(path("M0 -310 Q190 -356 398 -326 V-18 Q190 -44 0 -8 Z").scaled(side, 1, {0, 0}), bone)
                .draw(c);
            for (int i = 0; i < 9; ++i)
                c.stroke(path("M44 0 Q190 -22 350 -4").moved(0, -270 + 30.0 * i).scaled(side, 1, {0, 0}),
                         mix(parchment, leather, 0.45), 6);
        };
        const Box box{side < 0 ? -430.0 : -8.0, -352, 438, 360};
        const int cover = e.coarsely(0.5, [&] { return e.drawn(box, drawCover); });
        // At 0.4 each half is only 0.02 of its width, a thin line at the spine, and then it fades.
        e.move(cover, "sx", {{0, 0.1}, {0.12, 1.06}, {0.2, 1}, {shuts, 1}, {shut, 0.02}});
        stage::show(e, cover, 0, shut + 0.1);
    }
    const int book = e.pin({0, 4});
    // The narrow book appears 0.03 before the covers are flat, so there is no moment without a
    // book.
    stage::show(e, book, shut - 0.03, end);
    e.move(book, "sx", {{shut, 0.6}, {shut + 0.06, 1.25}, {shut + 0.14, 0.95}, {shut + 0.2, 1}});
    // It leans a little, tips to 90, springs back to 84 and lies still.
    e.move(book, "turn", {{1, 0}, {1.15, -4}, {1.3, 3}, {falls, 8}, {1.62, 90}, {1.68, 84}, {1.75, 90}});
    // The book turns about the middle of its foot. Lying down, half its width of 108 would sink
    // below that point, so it is lifted by 44 as it falls.
    e.move(book, "y", {{falls, 0}, {1.62, 44}});
    e.drawn(
        {-62, -360, 124, 366},
        [color](Canvas& c) {
            Cutout()
                .add(roundRect(-54, -346, 22, 346, 6), color)
                .add(rect(-34, -334, 68, 322), bone)
                .add(roundRect(32, -346, 22, 346, 6), color)
                .draw(c);
            for (int i = 0; i < 5; ++i) c.fill(rect(-24 + 11.0 * i, -326, 3, 308), mix(parchment, leather, 0.4));
        },
        {}, 0, book);
    // The ribbon swings by itself until 1.2. It hangs on the book, so afterwards it falls over
    // with it.
    const int ribbon = e.paper(path("M-9 0 H9 L12 60 L0 48 L-12 60 Z"), damageRed, {0, -20}, 0, book);
    e.move(ribbon, "turn", {{shut, 0}, {0.6, 40}, {0.8, -30}, {1, 20}, {1.2, 0}});
    for (int i = 0; i < 8; ++i) {
        const double side = i % 2 ? 1 : -1;
        const int puff = e.flat(circle({0, 0}, 36).add(circle({30, 10}, 25)).add(circle({-30, 8}, 24)),
                                mix(parchment, bone, 0.3 * (i % 3)).faded(0.9), {side * 40, -50.0 - 40 * i});
        // The puffs go left and right in turn, 150 to 240 far. The product and remainder only mix
        // the distances, so that neighbours differ.
        e.move(puff, "x", {{shut, 0}, {1.3, side * (150 + 30 * ((i * 3) % 4))}});
        e.size(puff, {{shut, 0.2}, {shut + 0.15, 1.1}, {1.3, 0.4}});
        // The zeros until the clap keep the dust hidden, as the alpha is set here without the help
        // of the stage.
        e.move(puff, "a", {{0, 0}, {shut, 0}, {shut + 0.02, 1}, {0.8, 0.9}, {1.3, 0}});
    }
}

// As a boss she returns what others forgot, a whole shelf of it. One leaf takes its time.
void SilBooks(Effect& e, Color color) {
    constexpr double end = 2.2;
    e.act("Start", end);
    constexpr std::uint32_t bindings[] = {0x8E2B2B, 0x2E8C8C, 0xD9A441, 0x6B4E8E, 0x6F9A3D};
    for (int i = 0; i < 12; ++i) {
        // Since 5 and 12 share no factor, the twelve books take each of the twelve columns from
        // -275 to 275 exactly once, in a mixed order.
        const double high = 90 + 14.0 * ((i * 3) % 4), x = -275 + 50.0 * ((i * 5) % 12);
        // The books start at -230, behind the shelf, which is made later and hides where they come
        // from.
        const int book = stage::spill(e, roundRect(-high / 2, -26, high, 34, 5), bindings[i % 5], {x * 0.5, -230},
                                      {x, 8.0 - 30 * (i % 3)}, 0.16 + 0.07 * i, end);
        // The spill leaves the turning free. These keys use its starting time and its flight of
        // 0.16, so the spinning stops as the book lands, at -9, 0 or 9 degrees.
        e.move(book, "turn", {{0.16 + 0.07 * i, 160.0 * (i % 2 ? 1 : -1)}, {0.32 + 0.07 * i, 9.0 * (i % 3 - 1)}});
    }
    // The joint that comes back already hangs, jolts and tilts, so the shelf only needs to be
    // drawn on it.
    const int shelf = stage::tipOut(e, {0, -365}, 300, {0.12, 0.4, 0.7}, end);
    e.drawn(
        {-190, -6, 380, 200},
        [=](Canvas& c) {
            Cutout().add(rect(-180, 0, 360, 188), shade(color)).draw(c);
            for (const double y : {12.0, 100.0}) {
                c.fill(rect(-164, y, 328, 76), ink);
                for (int i = 0; i < 7; ++i)
                    c.fill(roundRect(-158 + 46.0 * i, y + 14 + 6 * (i % 3), 30, 62 - 6.0 * (i % 3), 3),
                           bindings[(i + 2) % 5]);
            }
        },
        {}, 0, shelf);
    const int leaf = e.paper(polygon({{-32, -8}, {24, -20}, {36, 10}, {-22, 20}}), bone, {60, -40});
    // The leaf begins 280 above its resting place, at the height of the shelf, and sinks evenly
    // while x and turn swing to and fro.
    e.move(leaf, "y", {{0.9, 280}, {1.2, 190}, {1.5, 90}, {1.85, 0}});
    e.move(leaf, "x", {{0.9, 0}, {1.2, 70}, {1.5, -50}, {1.85, 10}});
    e.move(leaf, "turn", {{0.9, 0}, {1.2, 30}, {1.5, -34}, {1.85, 0}});
    stage::show(e, leaf, 0.9, end);
}

// A page as large as the screen turns over. On its back the light is violet.
void SilPage(Effect& e, Color color) {
    // The front is gone at the half, and the back takes over from there.
    constexpr double half = 0.15, turned = 0.3, end = 1.6;
    e.act("Start", end);
    e.fineness = 0.4;
    // The page is drawn from its spine at x 0, so sx turns it about the spine.
    const auto page = [&](Color tone) {
        return e.drawn({-10, -560, 900, 620},
                       [tone](Canvas& c) {
                           c.cut(path("M0 -550 Q420 -520 880 -550 V40 Q420 10 0 40 Z"), tone);
                           // Every fourth line is short, like the end of a paragraph.
                           for (int i = 0; i < 11; ++i)
                               c.fill(roundRect(90, -480 + 44.0 * i, i % 4 == 3 ? 380 : 690, 9, 4),
                                      mix(tone, ink, 0.35));
                       },
                       {450, 0});
    };
    const int front = page(parchment), back = page(color);
    // The front is mirrored to the left of the spine and narrows to -0.02. The back goes on from
    // 0.02 to 1 on the right, so the change of sign looks like one page turning over.
    e.move(front, "sx", {{0, -1}, {half, -0.02}});
    stage::show(e, front, 0, half + 0.05);
    e.move(back, "sx", {{half, 0.02}, {turned, 1}});
    stage::show(e, back, half - 0.01, turned + 0.1);
    const int dusk = e.flat(rect(-50, -50, 100, 100), color.faded(0.3), {450, -260});
    // A square of 100 is stretched to 3000 by 900. Two equal keys hold the stretch for the whole
    // act.
    e.move(dusk, "sx", {{0, 30}, {end, 30}});
    e.move(dusk, "sy", {{0, 9}, {end, 9}});
    e.move(dusk, "a", {{0, 0}, {half, 0}, {turned, 1}, {1, 1}, {end, 0}});
}

}  // namespace ultimates
