// What a player sees first: the town at nightfall on the stage of a paper theatre, its curtain drawn back.

#include <algorithm>
#include <cmath>

#include "content/pictures/Pictures.h"
#include "content/pictures/places/Landmarks.h"
#include "content/pictures/places/MovingPicture.h"
#include "content/pictures/places/Scenery.h"

using namespace art;
using namespace scenery;

namespace {

// Larger than any screen; the middle 960 by 640 are always seen.
constexpr double width = 1366, height = 768;
// The origin is the middle of the stage: x runs from -683 to 683, y from -384 at the top to 384 at
// the bottom.
constexpr Box whole{-width / 2, -height / 2, width, height};
constexpr Color velvet = 0xB23A54;
// The tower's top, the beams and the glow follow this point. The tower's foot, its door and the
// red bands have fixed heights, so they must be changed by hand when the lamp moves.
const Point lamp{0, -236};

// The scenery draws from the upper left corner.
void fromCorner(Canvas& c, const std::function<void()>& draw) { c.at({whole.x, whole.y}, 1, draw); }

// The way from the stage to the lamp: up the stairs, along the street, up the next ones.
struct Flight {
    Point foot, head;
    double width, widthAbove;
};
// From the nearest flight to the farthest. Between the head of one and the foot of the next, the
// way runs along a street. The last head, at y -122, meets the door of the lighthouse, which
// reaches down to -119.
constexpr Flight lane[] = {{{262, 216}, {216, 98}, 92, 56},
                           {{44, 72}, {58, -8}, 34, 24},
                           {{50, -24}, {8, -78}, 22, 15},
                           {{4, -86}, {0, -122}, 14, 11}};

// Nobody builds on it.
bool isOnLane(Point foot, double half) {
    return std::ranges::any_of(lane, [&](const Flight& flight) {
        // 0 at the foot of the flight, 1 at its head, with 0.3 to spare at both ends. A house at
        // {240, 157} has 59 / 118 = 0.5 on the first flight, whose middle is there at x 239, so it
        // stands in the way. No flight may be level, or this would divide by zero.
        const double part = (flight.foot.y - foot.y) / (flight.foot.y - flight.head.y);
        if (part < -0.3 || part > 1.3) return false;
        // half is half the building's width; the flight adds 0.6 of its width at the foot, a
        // little more than its own half.
        return std::abs(foot.x - flight.foot.x - (flight.head.x - flight.foot.x) * part) < half + flight.width * 0.6;
    });
}

void drawLane(Canvas& c) {
    const Color stone = mix(mix(0xF0D2A0, nightfall.shadow, 0.2), nightfall.haze, 0.12);
    // The lamplight on the ground comes first, so that the stairs lie on top of it.
    c.soft(12, Blend::Over, 0.24, [&] {
        for (const Flight& flight : lane)
            c.fill(limb(flight.foot, flight.head, flight.width * 1.6, flight.widthAbove * 1.6), nightfall.lamp);
    });
    for (const Flight& flight : lane)
        stairs(c, {flight.foot, flight.head, flight.width, flight.widthAbove, stone, 0.05 * flight.width});
    // Posts stand just outside the stairs and shrink with them: 50.8 high at the first flight,
    // 19.6 at the last.
    for (const Flight& flight : lane) {
        const double height = 14 + flight.width * 0.4;
        for (const double side : {-1.0, 1.0}) {
            const Point foot = flight.foot + Point{side * flight.width * 0.78, 2};
            landmark(c, "lampPost", foot, height, {nightfall});
            c.glow(foot - Point{0, height * 0.86}, height * 0.5, nightfall.lamp);
        }
    }
}

// Three streets around the hill, with a low wall in front of each.
void houses(Canvas& c) {
    const Color haze = nightfall.haze, roofs[] = {0xB4503C, 0x8E4A6A, 0x2F7F86, 0xA8683C};
    // Draws one street from back to front: the paving, then houses and trees, then the wall that
    // hides their feet. size sets the scale of all of them, and distance how much haze lies over
    // them.
    const auto row = [&](double from, double to, double foot, double sag, double size, double distance,
                         std::uint32_t seed) {
        Dice dice(seed);
        const auto ground = [&](double x) {
            // Runs from -1 to 1 along the street, so the square bends it over the hill: the first
            // row is at -88 in the middle and at -54 at both ends.
            const double part = 2 * (x - from) / (to - from) - 1;
            return foot + sag * part * part;
        };
        std::vector<Point> street;
        // The paving goes on by one size past both ends, so that the outermost houses do not stand
        // on its edge.
        for (double x = from - size; x <= to + size; x += 20) street.push_back({x, ground(x) + size * 0.08});
        int number = 0;
        c.fill(strand(street, size * 0.24, size * 0.24), mix(mix(0xB8A088, nightfall.shadow, 0.45), haze, distance));
        c.soft(8, Blend::Over, 0.3, [&] { c.fill(strand(street, size * 0.3, size * 0.3), nightfall.lamp); });
        for (double x = from; x < to; x += size * dice.between(0.66, 0.98)) {
            const Point at{x, ground(x)};
            // The dice are thrown and the number raised before the lane is checked. A plot that
            // stays empty thus uses as many throws as a built one, and a change to the lane leaves
            // all other houses as they are.
            const House look{mix(mix(parchment, night, 0.35), haze, distance),
                             mix(mix(roofs[number++ % 4], night, 0.25), haze, distance), nightfall.lamp,
                             dice.chance(0.75)};
            const bool isTree = dice.chance(0.14);
            const double high = dice.between(1.05, 1.45);
            if (isOnLane(at, size * 0.37)) continue;
            if (isTree) {
                tree(c, at, size * 1.1, mix(mix(moss, night, 0.45), haze, distance), seed + number);
            } else {
                house(c, at, size * 0.74, size * high, look, seed + number);
            }
        }
        // The points of the paving serve again, first lowered for the wall, then raised by less
        // for its lit upper edge. For a size of 84 the wall runs 20 below the ground line and the
        // edge 14.
        for (Point& point : street) point.y += size * 0.16;
        const Color wall = mix(mix(0x8A7A9C, night, 0.3), haze, distance);
        c.fill(strand(street, size * 0.16, size * 0.16), wall);
        for (Point& point : street) point.y -= size * 0.07;
        c.fill(strand(street, size * 0.035, size * 0.035), mix(wall, nightfall.lamp, 0.4));
    };
    // From the top of the hill down, because each row has to cover the foot of the one behind it.
    // Towards the viewer the rows get longer, larger and less hazy.
    row(-130, 150, -88, 34, 52, 0.4, 21);
    row(-250, 270, -22, 62, 66, 0.28, 22);
    row(-390, 410, 62, 86, 84, 0.16, 23);
}

void town(Canvas& c) {
    // Only the sky, the stars, the moon, the clouds and the mountains count from the upper left
    // corner; everything after them counts from the middle of the stage.
    fromCorner(c, [&] {
        sky(c, nightfall, 470, 6);
        stars(c, {0, 0, width, 330}, 130, 4);
        sunOrMoon(c, {1010, 130}, 46, nightfall);
        for (const auto& [x, y, w] : {std::tuple{280.0, 190.0, 220.0}, {1120.0, 230.0, 250.0}, {480.0, 110.0, 140.0}})
            cloud(c, {x, y}, w, Color(0x8A86B8, 0.5));
        mountains(c, 470, 190, 320, 0x46507E, 9);
    });
    sheet(c,
          path("M-700 400 V150 C-480 140 -330 60 -220 -40 C-130 -120 -60 -136 0 -136 C60 -136 130 -120 220 -40 C330 60 "
               "480 140 700 150 V400 Z"),
          0x3F5470, 12);
    // Behind the houses, so that they stand dark against the light.
    c.glow(lamp, 330, nightfall.lamp.faded(0.55));
    houses(c);
    drawLane(c);
    // The tower comes after the lane, so its foot covers the end of the last stairs. From here on
    // each piece lies on the one before it: bands, door, lamp room, roof, gallery.
    prop(c, polygon({{-30, -120}, {-19, lamp.y + 22}, {19, lamp.y + 22}, {30, -120}}, 1), 0xE3D2C0, 8);
    for (const double y : {-140.0, -180.0}) c.fill(polygon({{-25, y}, {25, y}, {22, y - 20}, {-22, y - 20}}), 0xC4503A);
    c.fill(path("M-6 -119 V-130 C-6 -139 6 -139 6 -130 V-119 Z"), nightfall.lamp);
    c.fill(rect(-15, lamp.y - 16, 30, 34), 0xFFF6D0);
    prop(c, polygon({{-28, lamp.y - 14}, {0, lamp.y - 48}, {28, lamp.y - 14}}, 3), 0xC4503A, 3);
    c.fill(rect(-27, lamp.y + 16, 54, 7), walnut);
}

// The sign of turn decides to which side the light fades, so it has to agree with the direction of
// the sector. The fade ends about 700 away, before the sector does at 760, so no hard edge shows.
void beam(Canvas& c, double turn) {
    c.fill(sector(lamp, 760, turn - 6, turn + 6), lamp, nightfall.lamp.faded(0.45),
           lamp + Point{turn > 0 ? 700.0 : -700.0, 60}, nightfall.lamp.faded(0));
}

void fog(Canvas& c, double y, std::uint32_t seed) {
    // 60 wider than the stage on both sides, so that drifting does not bring its ends into view.
    c.at({whole.x - 60, 0}, 1, [&] {
        c.fill(ridge(width + 120, y + 60, y, 14, 260, seed), {0, y - 20}, Color(0xA9AED0, 0.5), {0, y + 96},
               Color(0xA9AED0, 0));
    });
}

void stageFloor(Canvas& c) {
    const double top = 206;
    c.fill(rect(whole.x, top, width, 200), {0, top}, 0x8A5A3C, {0, 384}, 0x5A3628);
    // The joints are 48 apart at the back and 84 at the front, which makes the floor recede. With
    // 15 to each side they reach x 720 at the back, past the edge at 683.
    for (int board = -15; board <= 15; ++board) {
        c.stroke(Shape().moveTo({board * 48.0, top}).lineTo({board * 84.0, 384}), ink.faded(0.4), 2);
    }
    c.fill(rect(whole.x, top, width, 4), light(leather));
    // Footlights, centred on the lower edge, so only their upper halves are seen.
    for (int i = -6; i <= 6; ++i) c.glow({i * 110.0, 384}, 120, energyYellow.faded(0.35));
}

// The left curtain, drawn aside. It is narrowest at x -540, where the cord holds it, and goes 30
// past the outer edge of the stage, so that waving does not uncover that side.
Shape curtainShape() {
    return Shape()
        .moveTo({whole.x - 30, whole.y - 10})
        .lineTo({-330, whole.y - 10})
        .curveTo({-350, -210}, {-400, -80}, {-540, 10})
        .curveTo({-500, 90}, {-470, 180}, {-462, 262})
        .lineTo({whole.x - 30, 262})
        .close();
}

void curtain(Canvas& c) {
    const Shape cloth = curtainShape();
    sheet(c, cloth, velvet, 22);
    c.inside(cloth, [&] {
        // Folds gather at the cord.
        for (double fold = 0; fold < 7; ++fold) {
            // Folds are 56 apart at the top, 6 at the cord and 30 at the hem. Whatever leaves the
            // cloth is clipped away.
            const double x = -680 + fold * 56;
            c.fill(Shape()
                       .moveTo({x, whole.y - 10})
                       .curveTo({x + 10, -160}, {-600 + fold * 12, -60}, {-572 + fold * 6, 6})
                       .curveTo({-600 + fold * 14, 90}, {-640 + fold * 24, 180}, {-660 + fold * 30, 262})
                       .lineTo({-640 + fold * 30, 262})
                       .curveTo({-620 + fold * 24, 180}, {-584 + fold * 14, 90}, {-562 + fold * 6, 6})
                       .curveTo({-584 + fold * 12, -60}, {x + 34, -160}, {x + 28, whole.y - 10})
                       .close(),
                   shade(velvet).faded(0.75));
        }
    });
    // Cord and tassel are cut after the clip has ended: they lie over the folds and stand out
    // beyond the cloth's narrow waist.
    c.line = 2.4;
    c.cut(path("M-600 -8 Q-560 16 -528 -2 L-520 16 Q-560 38 -606 12 Z"), gold, polished);
    c.cut(path("M-540 14 C-530 34 -532 56 -540 76 H-522 C-518 54 -518 34 -526 12 Z"), gold, polished);
}

void valance(Canvas& c) {
    Shape cloth = rect(whole.x - 10, whole.y - 10, width + 20, 50);
    // Circles of radius 49 every 97.6 overlap by a hair, so the hem has no gaps. Fourteen steps
    // make up the width of 1366.
    for (double x = whole.x; x < 800; x += 97.6) cloth.add(circle({x, whole.y + 38}, 49));
    sheet(c, cloth, mix(velvet, rose, 0.35), 18);
    // Half a step further on, so each star sits where two scallops meet.
    for (double x = whole.x + 48.8; x < 700; x += 97.6) c.fill(star({x, whole.y + 28}, 5, 11, 5), gold);
}

// One half of the curtain as it hangs before the play begins; the other is its mirror image.
constexpr double halfWidth = 720;

void closedCurtain(Canvas& c) {
    // Counted from the upper left corner, unlike the rest of the stage. The cloth ends at 742, and
    // the folds run on to 760 for the clip to cut them off level.
    const double foot = height - 26;
    const Shape cloth = rect(-20, -20, halfWidth + 14, foot + 20);
    sheet(c, cloth, velvet, 14);
    c.inside(cloth, [&] {
        for (double x = 8; x < halfWidth; x += 66) {
            c.fill(path("M0 -20 C8 200 -6 460 4 760 H30 C18 460 34 200 24 -20 Z").moved(x, 0),
                   shade(velvet).faded(0.75));
            c.fill(path("M34 -20 C44 200 28 460 40 760 H46 C36 460 50 200 40 -20 Z").moved(x, 0),
                   light(velvet).faded(0.35));
        }
        c.fill(rect(-20, foot - 46, halfWidth + 20, 8), gold);
        c.fill(rect(-20, foot - 30, halfWidth + 20, 30), gold.faded(0.85));
        // Darker threads, 3 wide in every 12, turn the gold band into a fringe.
        for (double x = 0; x < halfWidth; x += 12) c.fill(rect(x, foot - 30, 3, 30), shade(gold));
    });
}

MovingPart part(const char* name, Motion motion, Point pivot, Box box, std::function<void(Canvas&)> draw) {
    return {name, motion, pivot, box, std::move(draw)};
}

}  // namespace

MovingPicture loginPicture(const std::vector<MovingPart>& onStage) {
    const Box beams{-800, lamp.y - 130, 1600, 360};
    // The order is from back to front. Each box has to hold all that its part draws, in the
    // coordinates of the stage.
    std::vector<MovingPart> parts{
        part("town", Motion::Still, {0, 0}, whole, town),
        part("beams", Motion::Swing, lamp, beams,
             [](Canvas& c) {
                 // The two angles are 180 apart, so the beams form one line through the lamp,
                 // which is also the point they swing around.
                 beam(c, -97);
                 beam(c, 83);
             }),
        part("light", Motion::Glow, lamp, {-90, lamp.y - 90, 180, 180},
             [](Canvas& c) { c.glow(lamp, 90, bone.faded(0.7)); }),
        part("fog1", Motion::Drift, {0, 120}, {whole.x - 60, 70, width + 120, 170}, [](Canvas& c) { fog(c, 104, 3); }),
        part("fog2", Motion::Drift, {0, 170}, {whole.x - 60, 120, width + 120, 170}, [](Canvas& c) { fog(c, 158, 8); }),
        part("floor", Motion::Still, {0, 0}, {whole.x, 200, width, 184}, stageFloor)};
    // Whoever is on stage goes between the floor and the curtains, so the cloth passes in front of
    // them.
    parts.insert(parts.end(), onStage.begin(), onStage.end());
    parts.push_back(part("left", Motion::Wave, {whole.x, whole.y}, {whole.x - 30, whole.y - 10, 390, 680}, curtain));
    // The same curtain mirrored at x 0. Its pivot is the other upper corner, and its box from 324
    // to 714 is the left one, from -713 to -323, turned over to within a point.
    parts.push_back(part("right", Motion::Wave, {-whole.x, whole.y}, {324, whole.y - 10, 390, 680},
                         [](Canvas& c) { c.mirrored(0, [&] { curtain(c); }); }));
    parts.push_back(part("valance", Motion::Still, {0, 0}, {whole.x - 10, whole.y - 10, width + 20, 110}, valance));
    return {"login_bg", parts};
}

namespace {

// The lamp that keeps the fog away.
void drawEmblem(Canvas& c) {
    // Drawn in the coordinates of the logo, around x 550; other pictures shift and scale it to
    // fit.
    c.rays({550, 210}, 330, 16, gold.faded(0.8));
    c.line = 7;
    Cutout()
        .add(path("M380 300 C360 200 420 90 550 90 C680 90 740 200 720 300 Z"), rose, {0.08, 0.03, 0.5})
        .add(path("M380 300 C400 250 420 170 510 110 C470 190 480 250 500 300 Z M720 300 C700 250 680 170 590 110 C630 "
                  "190 620 250 600 300 Z"),
             shade(rose), {0.08, 0.03, 0.5})
        .draw(c);
    // Between the two cutouts, so the light falls on the curtains but stays behind the lighthouse.
    c.glow({550, 220}, 130, energyYellow);
    c.line = 6;
    Cutout()
        .add(polygon({{500, 296}, {522, 176}, {578, 176}, {600, 296}}, 2), bone, {0.12, 0.05, 0.5})
        .add(polygon({{512, 232}, {518, 204}, {582, 204}, {588, 232}}), ember, thinLined)
        .add(rect(528, 132, 44, 44), energyYellow, thinLined)
        .add(polygon({{508, 138}, {550, 84}, {592, 138}}, 4), ember, {0.12, 0.05, 0.5})
        .draw(c);
}

// The same lamp, as paper shows it against the light.
// Stamped on paper that has nothing to say: the lighthouse in a double ring.
void drawSeal(Canvas& c) {
    const Color tone = Color(0x6E4129).faded(0.17);
    c.stroke(circle({50, 50}, 47), tone, 2.6);
    c.stroke(circle({50, 50}, 42.5), tone, 1.1);
    c.inside(circle({50, 50}, 41), [&] {
        c.inside(path("M0 0 H100 V100 H0 Z M35 0 H65 V100 H35 Z"), [&] { c.rays({50, 36}, 44, 12, tone); });
    });
    c.at({11, 12}, 0.78, [&] {
        // All in one tone, so only gaps tell the parts apart: the roof ends at 23, and the lamp
        // room begins at 26. At 0.78 the tower's middle line lands on 50, the centre of the rings.
        c.fill(polygon({{50, 6}, {64, 23}, {36, 23}}, 2), tone);
        c.fill(path("M42 26 H58 V38 H42 Z M41 41 H59 L61 55 H39 Z M38.6 58 H61.4 L63.4 72 H36.6 Z M36.2 75 H63.8 L66 "
                    "92 H34 Z"),
               tone);
    });
}

}  // namespace

void drawLogo(Canvas& c, std::string_view title) {
    drawEmblem(c);
    c.line = 8;
    const Shape tail = path("M60 356 H230 V486 H60 L110 421 Z");
    // The tails come before the ribbon, which covers their inner 80 points. Mirrored at 550, the
    // left one from 60 to 230 gives the right one from 870 to 1040.
    Cutout().add(tail, shade(ember), {0.08, 0, 0.5}).add(tail.mirrored(550), shade(ember), {0.08, 0, 0.5}).draw(c);
    Cutout().add(path("M150 300 Q550 250 950 300 V452 Q550 402 150 452 Z"), ember, {0.05, 0.03, 0.5}).draw(c);
    c.stroke(path("M158 318 Q550 268 942 318 M158 434 Q550 384 942 434"), light(gold), 5);
    // The title is measured at full height first, then shrunk if it is longer than 730, to stay
    // inside the ribbon of 800. One of 1000 at height 78 is set at 56.9; a short one is not
    // enlarged.
    const double height = isChinese(title) ? 104 : 78, length = lettering(title, {0, 0}, height).box().width;
    c.line = isChinese(title) ? 7 : 9;
    letter(c, title, {550, 354}, height * std::min(1.0, 730 / length), bone);
}

void addLogin(Stock& stock) {
    stock.add("auditing_login_bg_tc.png", static_cast<int>(width), static_cast<int>(height), [](Canvas& c) {
        // Moves the middle of the stage to the middle of the picture.
        c.at({width / 2, height / 2}, 1, [&] { loginPicture().draw(c); });
    });
    stock.add("splash_curtain.png", static_cast<int>(halfWidth), static_cast<int>(height), closedCurtain);
    // The same shift as for the whole stage, so the valance, with its top at -394, starts 10 above
    // this strip, and its scallops end at 87 of 110.
    stock.add("splash_valance.png", static_cast<int>(width), 110, [](Canvas& c) {
        c.at({width / 2, height / 2}, 1, [&] { valance(c); });
    });
    // Brings the centre of the rays from {550, 210} to {350, 350}, the middle of the picture; with
    // a radius of 330 they leave a margin of 20.
    stock.add("splash_emblem.png", 700, 700, [](Canvas& c) { c.at({-200, 140}, 1, [&] { drawEmblem(c); }); });
    // At 0.165 the curtains, about 380 wide, just fill the 64 points, and the rays are cut off at
    // the edges.
    stock.add("window_icon.png", 64, 64, [](Canvas& c) { c.at({-58.7, 0.3}, 0.165, [&] { drawEmblem(c); }); });
    stock.addObject("seal.png", 190, drawSeal);
    stock.add("publicImages/logo_bt.png", 1100, 520, [](Canvas& c) { drawLogo(c, "Hero Theatre"); });
}
