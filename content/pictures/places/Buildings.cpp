/*
 * Draws the buildings of the hub and says which of their parts move. Each building is a function
 * that returns a name and a list of parts: a still body, made by standing, and around it flags,
 * signs, smoke, glows or objects with a motion and a pivot. Coordinates have the ground at y = 0
 * with negative numbers going up, and lightBuilding relies on that. The bodies are put together
 * from the shared pieces at the top, painted from back to front. Bodies and moving parts are
 * matched by plain numbers, so moving a chimney, bracket or pole means moving its smoke, sign or
 * flag as well.
 */
#include "content/pictures/places/MovingPicture.h"

#include <algorithm>

#include "content/pictures/Objects.h"
#include "content/pictures/places/Scenery.h"

using namespace art;

namespace {

constexpr Color stoneWall = 0xC4B09A, darkStone = 0x8C7C78, plaster = 0xF3E3C2, timber = 0x7A4B32, lampLight = 0xFFDC7A;

// Gives an empty cutout to start a chain with, so that a shape can be put together and drawn in
// one expression.
Cutout cutout() { return {}; }

// ---- Pieces that many buildings share. Feet at y.

void wall(Canvas& c, double x, double y, double w, double h, Color color) {
    // x is the middle and y the foot. The top is 2 narrower on each side, so a wall 150 wide
    // measures 146 there.
    cutout()
        .add(polygon({{x - w / 2, y}, {x - w / 2 + 2, y - h}, {x + w / 2 - 2, y - h}, {x + w / 2, y}}, 1), color,
             {0.1, 0.02, 0.5})
        .draw(c);
}

void beams(Canvas& c, double x, double y, double w, double h) {
    // The posts keep 2 away from the edges, which is just what wall takes in at its top, so they
    // don't stick out. That holds if beams gets the same numbers as the wall beneath it and is
    // called after it.
    const Shape frame = rect(x - w / 2 + 3, y - h * 0.52, w - 6, 4.5)
                            .add(rect(x - w / 2 + 2, y - h, 5, h))
                            .add(rect(x + w / 2 - 7, y - h, 5, h));
    c.fill(frame, timber);
}

// Here y is near the middle of the pane and not its foot, unlike in wall and door. The pane is
// drawn about 20 by 30 and stretched to the size asked for.
void window(Canvas& c, double x, double y, double w, double h, Color light = lampLight) {
    const Shape pane = path("M-10 14 V-4 C-10 -18 10 -18 10 -4 V14 Z").scaled(w / 20, h / 30, {0, 0}).moved(x, y);
    // The outline goes first and the fill covers its inner half, which leaves 2.5 of ink around
    // the pane.
    c.stroke(pane, ink, 5);
    c.fill(pane, light);
    c.stroke(Shape().moveTo({x, y - h / 2}).lineTo({x, y + h * 0.45}).moveTo({x - w / 2, y}).lineTo({x + w / 2, y}),
             timber, 2);
}

void door(Canvas& c, double x, double y, double w, double h, Color color = timber) {
    // The control points at -40 pull the arch up to 35.5, not to 40. Dividing by 35 therefore
    // makes h very nearly the real height of the door.
    const Shape leaf = path("M-10 0 V-22 C-10 -40 10 -40 10 -22 V0 Z").scaled(w / 20, h / 35, {0, 0}).moved(x, y);
    cutout().add(leaf, color, {0.16, 0.04, 0.5}).draw(c);
    c.stroke(Shape()
                 .moveTo({x - w * 0.17, y - 1})
                 .lineTo({x - w * 0.17, y - h * 0.85})
                 .moveTo({x + w * 0.17, y - 1})
                 .lineTo({x + w * 0.17, y - h * 0.85}),
             shade(shade(color)), 1.6);
    c.fill(circle({x + w * 0.3, y - h * 0.4}, 2.2), gold);
}

// A tiled roof whose ridge may be shorter than its eaves.
void roof(Canvas& c, double x, double eaves, double w, double ridgeWidth, double h, Color color, double lean = 0) {
    // The eaves are the lower edge and h counts up from there. lean shifts the ridge and leaves
    // the eaves in place, which gives a crooked roof; a small ridgeWidth makes it pointed.
    const Shape whole =
        Shape()
            .moveTo({x - w / 2, eaves})
            .curveTo({x - w * 0.36, eaves - h * 0.2}, {x - ridgeWidth / 2 + lean - w * 0.05, eaves - h * 0.7},
                     {x - ridgeWidth / 2 + lean, eaves - h})
            .lineTo({x + ridgeWidth / 2 + lean, eaves - h})
            .curveTo({x + ridgeWidth / 2 + lean + w * 0.05, eaves - h * 0.7}, {x + w * 0.36, eaves - h * 0.2},
                     {x + w / 2, eaves})
            .curveTo({x + w * 0.3, eaves + 7}, {x - w * 0.3, eaves + 7}, {x - w / 2, eaves})
            .close();
    cutout().add(whole, color, {0.12, 0.035, 0.5}).draw(c);
    c.inside(whole, [&] {
        // Rows of tiles from the eaves up, 11 apart. Odd rows are shifted by 8, half a tile. The
        // row starts 8 outside the roof and the clip cuts off what sticks out.
        for (double y = eaves - 10, row = 0; y > eaves - h; y -= 11, ++row) {
            for (double tile = x - w / 2 - 8 + (static_cast<int>(row) % 2) * 8; tile < x + w / 2; tile += 16) {
                c.stroke(path("M0 0 Q8 8 16 0").moved(tile, y), shade(shade(color)).faded(0.55), 1.7);
            }
        }
    });
    // The tiles have been painted over the inner half of the outline, so it is drawn once more.
    c.stroke(whole, ink, c.line * 0.5);
}

// The shaft goes 12 below y, so that a roof painted afterwards hides its foot. The cap ends 5
// above the shaft; in tavern and smithy the smoke starts 13 above the cap.
void chimney(Canvas& c, double x, double y, double h) {
    cutout()
        .add(rect(x - 8, y - h, 16, h + 12), 0xA8705A, {0.2, 0.06, 0.5})
        .add(roundRect(x - 11, y - h - 5, 22, 8, 2), 0x8A5A4A)
        .draw(c);
}

void merlons(Canvas& c, double x, double y, double w, Color color) {
    // Teeth and gaps are equally wide, with a tooth at both ends: n teeth and n - 1 gaps. A width
    // of 116 gives 6 teeth and a step of 116 / 11, about 10.5. At least two teeth are drawn,
    // however narrow the wall.
    const int count = std::max(2, static_cast<int>(w / 18));
    const double step = w / (2 * count - 1);
    Cutout crown;
    for (int i = 0; i < count; ++i)
        crown.add(rect(x - w / 2 + 2 * i * step, y - 11, step, 13), color, {0.2, 0.06, 0.5});
    crown.draw(c);
}

// A wall of blocks, of which some near its edges show.
void stoneWork(Canvas& c, double x, double y, double w, double h, Color color) {
    wall(c, x, y, w, h, color);
    int row = 0;
    for (double up = 13; up < h - 10; up += 15, ++row) {
        for (const int side : {0, 1}) {
            // Leaves out every third block on each side, but in different rows: the third, sixth
            // and so on at the left, the second, fifth and so on at the right. So the two edges
            // don't look alike.
            if ((row + side) % 3 == 2) continue;
            // Blocks keep 5 away from the edge on both sides. Rows of 10 and of 15 take turns, as
            // in laid stone.
            const double size = row % 2 ? 15 : 10, left = side ? w / 2 - 5 - size : 5 - w / 2;
            c.fill(roundRect(x + left, y - up, size, 7, 2),
                   ((row + side) % 2 ? light(color) : shade(color)).faded(0.6));
        }
    }
}

// The crown is a fifth wider than the shaft and adds to h: 13 high and overlapping the shaft by 3,
// with the merlons 11 above that. A tower of 132 thus reaches 153.
void tower(Canvas& c, double x, double y, double w, double h, Color color) {
    stoneWork(c, x, y, w, h, color);
    cutout().add(rect(x - w * 0.6, y - h - 10, w * 1.2, 13), color, {0.2, 0.06, 0.5}).draw(c);
    merlons(c, x, y - h - 10, w * 1.2, color);
}

// Puts a drawn object into a square around its middle. The line width belongs to the canvas and is
// used by later pieces, such as the outline of roof, so it is put back afterwards.
void object(Canvas& c, std::string_view name, Point middle, double size, const Tint& tint = {}) {
    const double before = c.line;
    c.line = 3.4;
    c.in({middle.x - size / 2, middle.y - size / 2, size, size}, [&] { drawObject(c, name, tint); });
    c.line = before;
}

// One bush every 9 units from the first number to the second, high and low in turn, always on the
// ground. The range -27 to 9 gives five; -95 to -89 gives a single one. The low strip ties them
// together.
void bushes(Canvas& c, double from, double to) {
    Cutout row;
    row.add(roundRect(from - 8, -10, to - from + 16, 11, 4), moss, {0.2, 0, 0});
    for (double x = from, i = 0; x <= to; x += 9, ++i)
        row.add(circle({x, static_cast<int>(i) % 2 ? -11.0 : -6.0}, 7.5), moss, {0.2, 0.08, 0});
    row.draw(c);
    // A second pass over the same places, so that the flowers lie on top of the finished row. The
    // first and then every third is rose.
    for (double x = from, i = 0; x <= to; x += 9, ++i)
        c.fill(circle({x + 1, static_cast<int>(i) % 2 ? -12.0 : -5.0}, 2), static_cast<int>(i) % 3 ? bone : rose);
}

void awning(Canvas& c, double x, double y, double w, double h, Color a, Color b) {
    const int stripes = 6;
    const double step = w / stripes;
    Cutout cloth;
    for (int i = 0; i < stripes; ++i) {
        // The upper edge is drawn in towards the middle, by 0.48 of a stripe at each end. next is
        // the shift of the following stripe, so that two neighbours share their upper corner and
        // no slit opens between them.
        const double left = x - w / 2 + i * step, shift = (i - stripes / 2.0) * step * 0.16,
                     next = (i + 1 - stripes / 2.0) * step * 0.16;
        cloth.add(Shape()
                      .moveTo({left - shift, y - h})
                      .lineTo({left + step - next, y - h})
                      .lineTo({left + step, y})
                      .curveTo({left + step, y + step * 0.6}, {left, y + step * 0.6}, {left, y})
                      .close(),
                  i % 2 ? b : a, {0.1, 0.05, 0.5});
    }
    cloth.draw(c);
}

// ---- Moving parts

MovingPart flag(std::string name, Point pole, double size, Color color) {
    // Despite its name, pole is the upper corner where the cloth is fastened, and the cloth waves
    // about it. The buildings put it 2 to the right of the pole's middle, which is the edge of a
    // pole 4 wide: a pole at -96 has its flag at -94.
    return {std::move(name), Motion::Wave, pole, {pole.x - 4, pole.y - 5, size + 9, size * 0.8 + 10}, [=](Canvas& c) {
                cutout()
                    .add(path("M0 0 C30 -8 60 12 100 0 C88 20 88 30 100 52 C60 62 30 44 0 54 Z")
                             .scaled(size / 100, {0, 0})
                             .moved(pole.x, pole.y),
                         color, {0.14, 0.05, 0.5})
                    .draw(c);
            }};
}

// The ball sits around the upper end, so the whole is 4 higher than h.
void pole(Canvas& c, Point foot, double h) {
    cutout().add(rect(foot.x - 2, foot.y - h, 4, h), wood).add(circle({foot.x, foot.y - h}, 4), gold, polished).draw(c);
}

// A board on a bracket that reaches to the right.
MovingPart sign(std::string name, Point hook, std::string_view thing, Color board = parchment) {
    // Swings about the hook, which the buildings put on the lower edge of a bracket: in tavern the
    // bracket covers -112 to -106 and the hook is at -106. The picture is painted after this
    // function has returned, and the view of the thing's name is all that is kept, so the name has
    // to live on, as a literal does.
    return {std::move(name), Motion::Swing, hook, {hook.x - 26, hook.y - 4, 52, 62}, [=](Canvas& c) {
                c.stroke(Shape().moveTo(hook).lineTo(hook + Point{-12, 12}).moveTo(hook).lineTo(hook + Point{12, 12}),
                         ink, 2.4);
                cutout()
                    .add(roundRect(hook.x - 21, hook.y + 11, 42, 42, 8), wood)
                    .add(roundRect(hook.x - 16, hook.y + 16, 32, 32, 5), board, thinLined)
                    .draw(c);
                object(c, thing, hook + Point{0, 32}, 30);
            }};
}

MovingPart thing(std::string name, Motion motion, std::string_view what, Point middle, double size,
                 const Tint& tint = {}) {
    // What swings hangs from the middle of its upper edge; other motions turn on the middle. The
    // black market's lantern, 38 high around -88, thus hangs at -107, the lower edge of its
    // bracket. The tint is copied into the painter, as the default one would be gone by then.
    return {std::move(name), motion, motion == Motion::Swing ? middle - Point{0, size / 2} : middle,
            Box{middle.x - size / 2, middle.y - size / 2, size, size}.grown(4),
            [=](Canvas& c) { object(c, what, middle, size, tint); }};
}

// The sun stands at the upper left: warm from there to the middle, cool beyond it, and dark near the ground. That gives
// a body to what is drawn flat.
void lightBuilding(Canvas& c, const Box& box) {
    using scenery::morning;
    // Reaches 20 beyond the box, so that the soft edge of the light falls outside the building.
    const Shape all = rect(box.x - 20, box.y - 20, box.width + 40, box.height + 40);
    // Warm light fades from the upper left corner to the middle, where the shadow begins that
    // grows to the lower right one. For the tavern these points are (-140, -232), (5, -112) and
    // (150, 8).
    const Point first{box.x, box.y}, middle = box.center(), last{box.x + box.width, box.y + box.height};
    c.soft(6, Blend::SoftLight, 0.75, [&] { c.fill(all, first, morning.sun, middle, morning.sun.faded(0)); });
    c.soft(6, Blend::Multiply, 0.56, [&] { c.fill(all, middle, morning.shadow.faded(0), last, morning.shadow); });
    // This one ignores the box and darkens from y = -30 down to the ground at 0, so buildings have
    // to be drawn with their feet there.
    c.soft(6, Blend::Multiply, 0.45, [&] { c.fill(all, {0, -30}, morning.shadow.faded(0), {0, 0}, morning.shadow); });
}

// Makes the still body of a building. The box does two jobs: it is the extent of the part, and
// lightBuilding takes its gradients from it. Making it larger for something new therefore also
// shifts the light.
MovingPart standing(Box box, std::function<void(Canvas&)> draw) {
    return {"house", Motion::Still, {0, 0}, box, [=](Canvas& c) {
                c.layer(1, [&] {
                    // The light blends with what is already in the layer, so it has to come after
                    // the drawing.
                    draw(c);
                    lightBuilding(c, box);
                });
            }};
}

// ---- The houses

MovingPicture tavern() {
    // The chimney comes before the roof that hides its foot, and the small gable with its own roof
    // and window after it, since it stands in front of the tiles.
    const auto draw = [](Canvas& c) {
        chimney(c, 58, -150, 46);
        wall(c, -8, 0, 176, 84, 0xB9836A);
        // The upper floor starts 4 below the top of the lower one and is 6 wider on each side, so
        // it juts out and leaves no gap.
        wall(c, -8, -80, 188, 62, plaster);
        beams(c, -8, -80, 188, 62);
        for (const double x : {-70.0, -30.0, 14.0, 54.0}) window(c, x, -110, 20, 30);
        door(c, -8, 0, 40, 58, 0x8A3F32);
        for (const double x : {-64.0, 48.0}) window(c, x, -38, 26, 34);
        // The eaves lie 6 below the top of the wall at -142. Other houses do the same with 4, so
        // that no wall shows above its roof.
        roof(c, -8, -136, 226, 96, 74, 0xC4503A, 6);
        wall(c, -52, -150, 38, 28, plaster);
        roof(c, -52, -176, 54, 6, 30, 0xC4503A);
        window(c, -52, -164, 14, 18);
        cutout().add(rect(88, -112, 44, 6), timber).draw(c);
        object(c, "barrel", {106, -18}, 42);
        object(c, "barrel", {-116, -16}, 36);
    };
    return {"eff_UI_Main_Tarven",
            {standing({-140, -232, 290, 240}, draw), smoke("smoke", {58, -214}), glow("light", {-8, -58}, 56),
             sign("sign", {118, -106}, "mug", gold)}};
}

MovingPicture shop() {
    const auto draw = [](Canvas& c) {
        wall(c, 0, 0, 150, 92, plaster);
        beams(c, 0, 0, 150, 92);
        door(c, 46, 0, 32, 50, teal);
        // The open front. The goods are laid on it next, then the shelf goes over its lower edge
        // at -16 and the awning over its upper one at -56: the scallops of the awning hang down to
        // about -54.
        cutout().add(roundRect(-66, -56, 84, 40, 4), 0xFFE7A8, thinLined).draw(c);
        for (const auto& [what, x] : {std::pair{"potion", -50.0}, {"apple", -26.0}, {"jar", -2.0}})
            object(c, what, {x, -34}, 24);
        cutout().add(rect(-70, -18, 92, 8), wood).draw(c);
        awning(c, -22, -62, 104, 22, brass, bone);
        roof(c, 0, -88, 184, 70, 62, 0x3F8F8C, -4);
        wall(c, 14, -104, 40, 26, plaster);
        roof(c, 14, -128, 56, 6, 28, 0x3F8F8C);
        window(c, 14, -117, 14, 17);
        cutout().add(rect(72, -82, 36, 6), timber).draw(c);
    };
    return {
        "eff_UI_Main_Shop",
        {standing({-98, -164, 215, 170}, draw), glow("light", {-24, -36}, 46), sign("sign", {96, -76}, "bag", bone)}};
}

// He sells out of his suitcase, and looks over its lid to see who comes.
MovingPicture goblinShop() {
    const auto draw = [](Canvas& c) {
        groundShade(c, {0, 0}, 118);
        // Each side gets two crossed legs, one from 40 to 52 and one from 52 to 40.
        for (const double side : {-1.0, 1.0})
            cutout()
                .add(limb({40 * side, -40}, {52 * side, -3}, 6, 6), wood)
                .add(limb({52 * side, -40}, {40 * side, -3}, 6, 6), wood)
                .draw(c);
        const Shape lid = path("M-70 -58 L-60 -116 Q-59 -122 -52 -122 H52 Q59 -122 60 -116 L70 -58 Z");
        cutout().add(lid, leather, {0.1, 0.04, 0.5}).add(path("M-58 -60 L-50 -112 H50 L58 -60 Z"), moss).draw(c);
        for (const auto& [what, x] : {std::pair{"clock", -36.0}, {"keys", -12.0}, {"whistle", 12.0}, {"lantern", 36.0}})
            object(c, what, {x, -92}, 24);
        // These goods reach from about -77 to -50, and the lower half of the suitcase, painted
        // next, starts at -56. Its edge hides their feet, so they seem to lie in it.
        for (const auto& [what, x] :
             {std::pair{"gem", -44.0}, {"flask", -22.0}, {"ring", 0.0}, {"potion", 22.0}, {"coins", 46.0}})
            object(c, what, {x, -64}, 27);
        cutout()
            .add(roundRect(-76, -56, 152, 30, 6), leather, {0.14, 0.05, 0.5})
            .add(roundRect(-76, -56, 152, 8, 3), light(leather))
            .add(roundRect(-48, -58, 14, 16, 2), gold)
            .add(roundRect(34, -58, 14, 16, 2), gold)
            .draw(c);
    };
    // The goblin is listed before the suitcase. He reaches from -165 to -103 and the lid ends at
    // -122, so the lower part of him is behind it.
    return {"eff_UI_Main_Shop2",
            {thing("goblin", Motion::Bob, "goblin", {0, -134}, 62), standing({-84, -130, 168, 138}, draw)}};
}

MovingPicture blackMarket() {
    const auto draw = [](Canvas& c) {
        groundShade(c, {0, 0}, 124);
        cutout().add(path("M-70 -26 V-66 C-70 -112 70 -112 70 -66 V-26 Z"), 0x4A3A62, {0.12, 0.04, 0.5}).draw(c);
        // The clip is the same path as the cloth above and has to change with it, or the stripes
        // leave the cover.
        c.inside(path("M-70 -26 V-66 C-70 -112 70 -112 70 -66 V-26 Z"), [&] {
            for (const double x : {-56.0, -20.0, 16.0, 52.0}) c.fill(rect(x, -120, 12, 100), 0x6B4E8E);
        });
        // The dark opening comes after the stripes and the eyes after the opening. The counter
        // then hides the lower edge of both cloth and opening at -26.
        cutout().add(path("M-26 -26 V-58 C-26 -78 26 -78 26 -58 V-26 Z"), 0x241A30, flat).draw(c);
        c.fill(circle({-9, -50}, 3.6).add(circle({9, -50}, 3.6)), energyYellow);
        cutout().add(polygon({{-78, -32}, {78, -32}, {70, -16}, {-70, -16}}, 2), wood).draw(c);
        for (const double x : {-46.0, 46.0}) {
            cutout().add(circle({x, -14}, 17), 0x6A4A3A).add(circle({x, -14}, 6), iron).draw(c);
            c.stroke(Shape().moveTo({x - 12, -14}).lineTo({x + 12, -14}).moveTo({x, -26}).lineTo({x, -2}), ink, 2);
        }
        // The arm of the bracket ends at x = 94 with its lower edge at -107; the swinging lantern
        // below is placed to hang from there.
        cutout().add(rect(64, -112, 5, 84), wood).add(rect(64, -112, 30, 5), wood).draw(c);
    };
    return {"eff_UI_Main_Shop3",
            {standing({-92, -122, 196, 130}, draw), glow("light", {92, -84}, 36),
             thing("lamp", Motion::Swing, "lantern", {92, -88}, 38)}};
}

MovingPicture smithy() {
    const auto draw = [](Canvas& c) {
        chimney(c, -44, -92, 62);
        wall(c, 0, 0, 138, 76, darkStone);
        for (const auto& [x, y] :
             {std::pair{-50.0, -60.0}, {-24.0, -66.0}, {48.0, -58.0}, {54.0, -18.0}, {-56.0, -22.0}})
            c.fill(roundRect(x - 9, y, 18, 8, 3), shade(darkStone).faded(0.6));
        // Order makes the depth here: first the dark opening, then the glow inside it, then the
        // anvil in front of the fire. The glow that is a part of its own is centred on the same x,
        // -12.
        cutout().add(path("M-44 0 V-34 C-44 -66 20 -66 20 -34 V0 Z"), 0x3A2228, flat).draw(c);
        c.glow({-12, -18}, 34, ember);
        object(c, "anvil", {-12, -13}, 34);
        window(c, 46, -38, 22, 28, 0xFFB45A);
        roof(c, 0, -72, 174, 60, 54, 0x5B6675, 8);
        cutout().add(rect(66, -68, 34, 6), timber).draw(c);
    };
    return {"eff_UI_Main_Skill",
            {standing({-96, -168, 210, 176}, draw), smoke("smoke", {-44, -172}, 24),
             glow("forge", {-12, -22}, 44, ember), sign("sign", {88, -62}, "hammer", steel)}};
}

MovingPicture guild() {
    const auto draw = [](Canvas& c) {
        // The towers come first, so the hall stands before them: it ends at 75 and they begin at
        // 71. In gate it is the other way round.
        for (const double x : {-96.0, 96.0}) {
            tower(c, x, 0, 50, 132, stoneWall);
            window(c, x, -92, 14, 24);
            // The eaves are 18 above the height given to the tower, just under the tips of its
            // merlons at -153. The roof is painted later and rests on them.
            roof(c, x, -150, 74, 4, 56, teal);
        }
        stoneWork(c, 0, 0, 150, 104, stoneWall);
        for (const double x : {-48.0, 48.0}) window(c, x, -56, 22, 40);
        door(c, 0, 0, 48, 62, 0x6A3A2A);
        roof(c, 0, -100, 184, 96, 62, 0x4C7A3A);
        object(c, "shield", {0, -96}, 46);
        // A block on each side of the door. The offset depends on the side because rect counts
        // from its left edge: -40 to -28 and 28 to 40.
        for (const double x : {-18.0, 18.0}) cutout().add(rect(x + (x < 0 ? -22 : 10), -10, 12, 10), stoneWall).draw(c);
    };
    return {"eff_UI_Main_Guild",
            {standing({-142, -214, 284, 222}, draw),
             flag("flag1", {-94, -226}, 38, ember),
             flag("flag2", {98, -226}, 38, ember),
             {"poles", Motion::Still, {0, 0}, {-106, -236, 212, 40}, [](Canvas& c) {
                  pole(c, {-96, -200}, 28);
                  pole(c, {96, -200}, 28);
              }}}};
}

MovingPicture arena() {
    const auto draw = [](Canvas& c) {
        cutout()
            .add(path("M-150 0 V-92 C-150 -128 150 -128 150 -92 V0 C80 12 -80 12 -150 0 Z"), 0xD9BC94,
                 {0.08, 0.03, 0.5})
            .draw(c);
        cutout().add(ellipse({0, -98}, 148, 27), 0xB8926E).add(ellipse({0, -95}, 122, 19), 0xF0D6A2, thinLined).draw(c);
        for (int row = 0; row < 2; ++row) {
            for (int i = -4; i <= 4; ++i) {
                // The arches follow the round wall: those at the sides sit higher, by 0.62 for the
                // square of their number. In the upper row the middle one stands at -33 and the
                // outermost at about -43.
                const double x = i * 32, y = (row ? -4 : -42) + 9 - (i * i) * 0.62;
                const double h = row ? 32 : 28;
                // The gate takes the place of the middle arch below.
                if (row && i == 0) continue;
                // Towards the sides the wall turns away, so the arches get narrower: the outermost
                // keep 0.76 of the width.
                const Shape arch = path("M-9 0 V-14 C-9 -28 9 -28 9 -14 V0 Z")
                                       .scaled(1 - 0.03 * i * i * 0.5, h / 28, {0, 0})
                                       .moved(x, y);
                c.stroke(arch, ink, 4.4);
                c.fill(arch, 0x6A4A44);
            }
        }
        cutout().add(path("M-28 8 V-36 C-28 -62 28 -62 28 -36 V8 Z"), 0x3A2228, {0, 0, 1}).draw(c);
        object(c, "swords", {0, -72}, 50);
        for (const double x : {-116.0, 116.0}) pole(c, {x, -100}, 50);
    };
    return {"eff_UI_Main_Pvp",
            {standing({-158, -160, 316, 172}, draw), flag("flag1", {-114, -146}, 42, ember),
             flag("flag2", {118, -146}, 42, 0x3F78B8)}};
}

MovingPicture trial() {
    const auto draw = [](Canvas& c) {
        // Nine stakes of width 16, with gaps of 7 between them. The rail is painted afterwards and
        // holds them together.
        for (double x = -92; x <= 92; x += 23)
            cutout()
                .add(polygon({{x - 8, 0}, {x - 8, -40}, {x, -50}, {x + 8, -40}, {x + 8, 0}}, 1), 0xB07A4C,
                     {0.18, 0.06, 0.5})
                .draw(c);
        cutout().add(rect(-102, -30, 204, 7), wood).draw(c);
        object(c, "target", {-46, -48}, 70);
        // The post and the arms come before the body, which hides where they cross.
        cutout().add(rect(44, -66, 8, 66), wood).add(limb({24, -56}, {72, -56}, 8, 8), wood).draw(c);
        cutout()
            .add(blob({{48, -72}, {62, -56}, {60, -26}, {48, -20}, {36, -26}, {34, -56}}), 0xE0B25A, {0.2, 0.05, 0.5})
            .add(circle({48, -80}, 13), 0xE8C77A, {0.2, 0.05, 0.5})
            .draw(c);
        // Two small crosses for eyes, on both sides of the head's middle at x = 48.
        c.stroke(path("M42 -84 L46 -80 M46 -84 L42 -80 M50 -84 L54 -80 M54 -84 L50 -80"), ink, 2);
        pole(c, {96, -30}, 74);
    };
    return {"eff_UI_Main_Exercise", {standing({-112, -112, 224, 118}, draw), flag("flag", {98, -102}, 36, moss)}};
}

MovingPicture library() {
    const auto draw = [](Canvas& c) {
        // A house that was a book.
        cutout()
            .add(path("M-70 -14 L60 -22 V-138 L-70 -128 Z"), 0x2E7C8C, {0.07, 0.03, 0.5})
            .add(path("M-70 -14 L60 -22 L72 -10 L-58 0 Q-78 2 -78 -10 V-120 Q-76 -128 -70 -128 Z"), bone,
                 {0.05, 0, 0.5})
            .add(path("M-70 -18 L62 -26 V-140 L-70 -130 Z"), teal, {0.07, 0.03, 0.5})
            .draw(c);
        // The book is seen at a slant, so its lines rise to the right: the lower one goes from -30
        // to -38.
        c.stroke(path("M-62 -22 V-126 M52 -30 V-134 M-62 -30 L52 -38 M-62 -122 L52 -130"), gold, 2.6);
        // The right window is 4 higher than its neighbour for the same reason; the threshold below
        // slopes as well.
        for (const auto& [x, y] : {std::pair{-34.0, -96.0}, {24.0, -100.0}, {-34.0, -52.0}}) window(c, x, y, 20, 28);
        door(c, 24, -24, 30, 46, 0x7A4030);
        cutout().add(polygon({{4, -22}, {46, -25}, {52, -12}, {0, -9}}, 1), stoneWall).draw(c);
        cutout().add(path("M-20 -134 V-160 L-12 -152 L-4 -160 V-135 Z"), ember).draw(c);
        bushes(c, -95, -89);
    };
    return {"eff_UI_Main_heroBook",
            {standing({-108, -168, 196, 176}, draw), glow("light", {24, -50}, 40),
             thing("sign", Motion::Bob, "openBook", {0, -178}, 52)}};
}

MovingPicture gate() {
    const auto draw = [](Canvas& c) {
        cutout().add(path("M-40 8 C-40 -6 40 -6 40 8 L62 14 H-62 Z"), 0xC9A878).draw(c);
        stoneWork(c, 0, 0, 120, 112, stoneWall);
        merlons(c, 0, -112, 116, stoneWall);
        // The towers are painted after the wall and overlap it by 7 on each side, so they stand in
        // front.
        for (const double x : {-82.0, 82.0}) {
            tower(c, x, 0, 58, 134, stoneWall);
            window(c, x, -96, 14, 24);
            roof(c, x, -152, 84, 4, 60, 0x3F6FA0);
        }
        cutout().add(path("M-34 2 V-46 C-34 -90 34 -90 34 -46 V2 Z"), 0x8CCBE4, flat).draw(c);
        // The land behind the gate and the spikes are drawn larger than the opening and cut to it.
        // This path has to stay the same as the one filled above.
        c.inside(path("M-34 2 V-46 C-34 -90 34 -90 34 -46 V2 Z"), [&] {
            c.fill(path("M-40 10 V-24 Q-10 -40 40 -18 V10 Z"), moss);
            c.fill(path("M-8 4 C4 -12 -10 -18 2 -28 H10 C2 -16 20 -10 18 4 Z"), 0xF0D6A2);
            // The spikes come after the hill and the road, because the grating hangs in front of
            // the view.
            for (const double x : {-22.0, -7.0, 8.0, 23.0})
                c.fill(polygon({{x - 2, -90}, {x + 2, -90}, {x + 2, -58}, {x, -52}, {x - 2, -58}}), timber);
        });
        cutout().add(roundRect(-26, -118, 52, 34, 5), parchment, thinLined).draw(c);
        c.stroke(path("M-18 -92 Q-8 -110 2 -98 T18 -108"), ember, 3);
        c.stroke(path("M12 -112 L22 -104 M22 -112 L12 -104"), ember, 2.6);
    };
    return {"eff_UI_Main_Pve",
            {standing({-128, -216, 256, 234}, draw),
             // The way out into the world: no other door has such a light.
             glow("light", {0, -30}, 44),
             flag("flag", {-80, -230}, 40, ember),
             {"pole", Motion::Still, {0, 0}, {-92, -242, 20, 44}, [](Canvas& c) {
                  pole(c, {-82, -204}, 30);
              }}}};
}

MovingPicture rankings() {
    const auto draw = [](Canvas& c) {
        // The gold block is added last and covers 2 of each neighbour, so no slit shows between
        // them.
        cutout()
            .add(rect(-64, -26, 42, 26), 0xC98A4A, {0.14, 0.05, 0.5})
            .add(rect(22, -34, 42, 34), 0xC9D2D8, {0.14, 0.05, 0.5})
            .add(rect(-24, -50, 48, 50), gold, {0.14, 0.05, 0.5})
            .draw(c);
        // Each number stands at the middle of its block, for example 43 for the one from 22 to 64.
        for (const auto& [text, x, y] : {std::tuple{"1", 0.0, -24.0}, {"2", 43.0, -17.0}, {"3", -43.0, -13.0}})
            letter(c, text, {x, y}, 18, bone);
    };
    // The cup is 66 high around -84, so its foot is at -51, just on top of the first block. It is
    // a part of its own although it is still, and so it escapes the building's shading.
    return {"eff_UI_Main_phb",
            {standing({-74, -60, 148, 68}, draw), glow("light", {0, -86}, 48, gold),
             thing("cup", Motion::Still, "trophy", {0, -84}, 66)}};
}

MovingPicture pool() {
    const auto draw = [](Canvas& c) {
        for (const double x : {-92.0, 92.0}) {
            cutout()
                .add(rect(x - 9, -78, 18, 78), stoneWall, {0.2, 0.05, 0.5})
                .add(rect(x - 14, -86, 28, 11), stoneWall)
                .add(rect(x - 14, -6, 28, 9), stoneWall)
                .draw(c);
            // The flame reaches down to -85, where the cap of the pillar begins at -86. Move the
            // pillar and the fire has to move too.
            object(c, "flame", {x, -100}, 30, Tint(0x3FA0E8, 0xBFE6F2));
        }
        // The basin comes after the pillars, so that it stands before them; rim, water and then
        // the ripples lie on top of each other.
        cutout()
            .add(path("M-104 -26 C-104 12 104 12 104 -26 Z"), stoneWall, {0.16, 0.05, 0.5})
            .add(ellipse({0, -28}, 104, 24), light(stoneWall))
            .add(ellipse({0, -27}, 88, 18), 0x2E7C98, thinLined)
            .draw(c);
        for (const auto& [x, y, w] : {std::tuple{-40.0, -30.0, 24.0}, {22.0, -22.0, 34.0}, {44.0, -34.0, 18.0}})
            c.fill(roundRect(x, y, w, 3, 1.5), 0xBFE6F2);
    };
    return {"eff_UI_Main_Pool",
            {standing({-116, -124, 232, 134}, draw), glow("light", {0, -44}, 74, rankBlue),
             thing("mask", Motion::Bob, "mask", {0, -72}, 62, Tint(0xD3EEF6, 0x3FA0E8))}};
}

MovingPicture cave() {
    const auto draw = [](Canvas& c) {
        cutout()
            .add(path("M-96 4 C-104 -40 -84 -76 -56 -92 C-40 -118 10 -128 36 -106 C70 -100 100 -56 94 4 Z"), 0x8A7E88,
                 {0.12, 0.03, 0.5})
            .draw(c);
        c.stroke(path("M-72 -40 Q-66 -72 -44 -82 M62 -74 Q78 -52 78 -30"), shade(0x8A7E88), 4);
        cutout().add(path("M-42 4 C-48 -40 -26 -62 0 -62 C28 -62 48 -40 42 4 Z"), 0x241C2C, flat).draw(c);
        // Each crystal is turned about its foot, so it leans and still stands on the ground.
        for (const auto& [x, h, lean] : {std::tuple{-66.0, 34.0, -14.0}, {66.0, 42.0, 12.0}, {80.0, 24.0, 26.0}})
            cutout()
                .add(polygon({{x - 7, 2}, {x - 6, -h * 0.6}, {x, -h}, {x + 7, -h * 0.6}, {x + 7, 2}}, 1)
                         .turned(lean, {x, 0}),
                     rankBlue, polished)
                .draw(c);
    };
    return {"eff_UI_Main_Guard",
            {standing({-112, -130, 220, 140}, draw), glow("light", {0, -22}, 46, energyYellow),
             thing("glass", Motion::Bob, "hourglass", {0, -26}, 46)}};
}

MovingPicture volcano() {
    const auto draw = [](Canvas& c) {
        // One shape is filled, used as a clip and outlined, so lava and road can't run beyond the
        // slope.
        const Shape cone = path("M-150 4 C-96 -30 -64 -104 -40 -146 Q0 -130 40 -146 C64 -104 96 -30 150 4 Z");
        cutout().add(cone, 0x6E5060, {0.1, 0.02, 0.5}).draw(c);
        c.inside(cone, [&] {
            const Shape lava = path(
                "M-40 -146 Q0 -130 40 -146 C36 -124 24 -118 28 -92 C30 -74 20 -70 17 -86 C14 -104 4 -106 2 -84 C-2 -46 "
                "14 -34 4 -12 C-6 -4 -12 -20 -8 -40 C-6 -70 -10 -90 -16 -106 C-20 -112 -24 -90 -30 -98 C-34 -112 -32 "
                "-124 -40 -146 Z");
            // A broad ember line below the bright fill leaves a darker rim around the lava.
            c.stroke(lava, ember, 7);
            c.fill(lava, 0xFFB84A);
            c.stroke(path("M-120 0 C-70 -14 -60 -30 -34 -34 C-10 -38 30 -30 52 -48 C64 -60 50 -74 40 -84"), 0xE0C39A,
                     8);
        });
        // The lava and the road have covered the inner half of the outline, so it is drawn again,
        // as in roof.
        c.stroke(cone, ink, c.line * 0.6);
        object(c, "tent", {-96, -14}, 34);
        object(c, "flag", {44, -92}, 30);
    };
    return {
        "eff_UI_Main_Volcano",
        {standing({-160, -156, 320, 166}, draw), glow("fire", {0, -148}, 66, ember), smoke("smoke", {0, -166}, 40)}};
}

MovingPicture peak() {
    const auto draw = [](Canvas& c) {
        cutout()
            .add(path("M-104 4 C-84 -30 -90 -70 -56 -96 H56 C90 -70 84 -30 104 4 Z"), 0x7C8AA0, {0.12, 0.03, 0.5})
            .draw(c);
        c.stroke(path("M-76 -20 Q-72 -52 -56 -70 M78 -18 Q72 -46 62 -62"), shade(0x7C8AA0), 4);
        c.stroke(path("M-40 2 C-10 -10 40 -14 30 -34 C20 -50 -30 -48 -24 -70 C-18 -84 0 -88 2 -96"), 0xE0D2BA, 8);
        // Painted after the road, whose upper end at -96 disappears under it. The columns then
        // stand on its middle line, also at -96.
        cutout().add(ellipse({0, -96}, 74, 17), 0xE0D2BA, {0.12, 0.04, 0.5}).draw(c);
        for (const double x : {-56.0, -24.0, 24.0, 56.0})
            cutout().add(rect(x - 6, -156, 12, 60), bone, {0.2, 0.06, 0.5}).draw(c);
        // The beam starts at -168 and reaches 3 below the tops of the columns at -156, which
        // leaves no gap under the roof.
        cutout()
            .add(roundRect(-72, -168, 144, 15, 3), bone)
            .add(polygon({{-78, -166}, {0, -212}, {78, -166}}, 3), 0x4A6BA8, {0.12, 0.04, 0.5})
            .draw(c);
        object(c, "crown", {0, -184}, 34);
        object(c, "swords", {0, -122}, 42);
    };
    return {"eff_UI_Main_Peak",
            {standing({-114, -222, 228, 234}, draw),
             glow("light", {0, -124}, 54, gold),
             flag("flag", {2, -246}, 38, gold),
             {"pole", Motion::Still, {0, 0}, {-8, -256, 16, 48}, [](Canvas& c) {
                  pole(c, {0, -212}, 36);
              }}}};
}

MovingPicture mailbox() {
    const auto draw = [](Canvas& c) {
        // The post goes first, so the box hides its upper end. The front comes next and the long
        // side last, a little paler than the front so that the two can be told apart.
        cutout()
            .add(rect(-5, -42, 10, 44), wood, {0.2, 0.06, 0.5})
            .add(path("M-32 -40 V-64 C-32 -92 4 -92 4 -64 V-40 Z"), ember, {0.14, 0.05, 0.5})
            .add(path("M-14 -86 H20 C38 -84 38 -64 38 -62 V-40 H4 V-64 C4 -76 -4 -86 -14 -86 Z"),
                 mix(ember, bone, 0.12), {0.14, 0.05, 0.5})
            .draw(c);
        c.fill(roundRect(-24, -62, 20, 5, 2), ink);
        bushes(c, -27, 9);
    };
    return {"eff_UI_Main_Mailbox",
            {standing({-46, -98, 94, 106}, draw), thing("letter", Motion::Bob, "letter", {2, -112}, 42)}};
}

MovingPicture eventTree() {
    const auto draw = [](Canvas& c) {
        groundShade(c, {0, 0}, 104);
        cutout().add(rect(-9, -24, 18, 26), wood).draw(c);
        // From the lowest tier to the highest, each over the tip of the one before: the first ends
        // at -88 and the second starts at -64. The last one ends at -160, where the star is put.
        for (const auto& [y, w, h] : {std::tuple{-18.0, 130.0, 70.0}, {-64.0, 104.0, 62.0}, {-104.0, 74.0, 56.0}}) {
            cutout()
                .add(Shape()
                         .moveTo({-w / 2, y})
                         .curveTo({-w * 0.2, y - h * 0.3}, {-w * 0.1, y - h * 0.7}, {0, y - h})
                         .curveTo({w * 0.1, y - h * 0.7}, {w * 0.2, y - h * 0.3}, {w / 2, y})
                         .curveTo({w * 0.2, y + 10}, {-w * 0.2, y + 10}, {-w / 2, y})
                         .close(),
                     0x3F7D4E, {0.14, 0.05, 0.5})
                .draw(c);
        }
        const Color balls[] = {ember, gold, 0x48B8E0, rose};
        int i = 0;
        // Eight balls take the four colours in turn, so each colour comes twice. They are hung
        // after the last tier, or a higher tier would cover some of them.
        for (const Point at : {Point{-40, -22}, Point{-10, -32}, Point{28, -20}, Point{-24, -68}, Point{14, -76},
                               Point{38, -62}, Point{-8, -112}, Point{18, -118}})
            cutout().add(circle(at, 7), balls[i++ % 4], polished).draw(c);
        object(c, "gift", {-52, -14}, 34);
        object(c, "gift", {50, -12}, 30, Tint(teal, ember));
    };
    return {"christmasTree",
            {standing({-78, -168, 156, 176}, draw), glow("light", {0, -166}, 44, gold),
             thing("star", Motion::Still, "star", {0, -166}, 40)}};
}

MovingPicture treasure() {
    const auto draw = [](Canvas& c) {
        // The coins come second, so that they lie before the chest.
        object(c, "openChest", {-4, -28}, 62);
        object(c, "coins", {34, -14}, 34);
    };
    return {"eff_UI_Main_Treasure", {standing({-42, -62, 98, 68}, draw), glow("light", {-4, -42}, 38, gold)}};
}

}  // namespace

// The list is built on the first call and then kept until the program ends, so callers may hold on
// to references into it, and later calls cost nothing more.
const std::vector<MovingPicture>& hubBuildings() {
    static const std::vector<MovingPicture> buildings = {
        volcano(), cave(), smithy(), goblinShop(),  pool(),     eventTree(), tavern(),   arena(), trial(),
        library(), gate(), guild(),  blackMarket(), rankings(), shop(),      treasure(), peak(),  mailbox()};
    return buildings;
}
