// Where fights take place. Each is a stage: wings that grow towards the viewer, a gap with one landmark in it, a floor
// that leads there, and a pool of light where the fighters stand.
//
// The picture is larger than any screen and shown from its middle; battlefields.txt says what can be seen of it.

#include <cairo.h>

#include <algorithm>
#include <cmath>
#include <map>
#include <stdexcept>

#include "content/common/Columns.h"
#include "content/pictures/Pictures.h"
#include "content/pictures/places/Backdrops.h"
#include "content/pictures/places/Floors.h"

using namespace art;
using namespace scenery;

namespace {

// Positions in this file are units of this picture. The 683 in timbers is half the width written
// out, so it has to change with it; awnings and addNearGroup work out their right side from the
// constant.
constexpr int width = 1366, height = 768;
// The middle of the light in which the fighters stand.
constexpr Point pool{655, 482};

// "well@560:120" for a thing, where it stands and how high it is; "lighthouse@560,330:120" for one across the water.
struct Thing {
    std::string name;
    Point foot;
    double height = 0;
    // The functions that make things mix the place into it, so two things of one name standing
    // apart get different numbers.
    std::uint32_t seed = 1;
};

// One row of the table, ready to paint. It refers to its light and its backdrop, which have to
// outlive it, and because of those references it can be copied but not assigned. placeOf fills the
// members by position, so their order matters.
struct Place {
    Field field;
    const Backdrop& backdrop;
    std::string floor;
    // drawPlace paints the landmarks before the floor, the feet after the wings, and the near
    // things after everything but the grain.
    std::vector<Thing> landmarks, feet, near;
    std::string above;
};

// ---- What hangs in from above

// Those of the nearer rope move; content/skeletons/life.txt has them.
void ropesOfPennants(Canvas& c, const Field& f) {
    // The far rope comes first, so that the nearer one hangs over it. Both ropes are drawn here in
    // any case, but the nearer one, at distance 0.04, gets its pennants only in a still picture.
    for (const auto& [left, right, sag, size, distance] :
         {std::tuple{226.0, 204.0, 26.0, 16.0, 0.3}, {150.0, 146.0, 48.0, 27.0, 0.04}}) {
        const Rope rope{{0, left}, {width, right}, sag};
        rope.draw(c, f.at(distance, walnut), size * 0.07);
        const bool isNear = distance < 0.1;
        if (!isNear || f.isStill)
            pennants(c, rope, size, [&, away = distance](Color color) { return f.at(away, color); });
    }
}

void lamps(Canvas& c, const Field& f) {
    // The squared sine keeps the rope between 150 and 184 and repeats about every 616 units. Lamps
    // and line both ask this function, so the lamps stay on the rope.
    const auto rope = [](double x) { return 150 + 34 * std::sin(x / 196.0) * std::sin(x / 196.0); };
    Shape line;
    line.moveTo({-10, rope(-10)});
    for (double x = 0; x <= width + 10; x += 12) line.lineTo({x, rope(x)});
    c.stroke(line, f.at(0.05, walnut), 2);
    constexpr Color colors[] = {ember, gold, 0xE88A4A};
    int i = 0;
    // Sixteen lamps from 34 to 1354. The glow is laid first, so that the lamp and its two fittings
    // stay crisp on top of it.
    for (double x = 34; x < width; x += 88) {
        const Point lamp{x, rope(x) + 17};
        c.glow(lamp, 62, f.light.lamp.faded(0.45));
        prop(c, ellipse(lamp, 13, 15), mix(colors[i++ % 3], f.light.lamp, 0.45), 2);
        c.fill(rect(x - 6, lamp.y - 17, 12, 4).add(rect(x - 5, lamp.y + 13, 10, 3)), f.at(0.05, walnut));
    }
}

void awnings(Canvas& c, const Field& f) {
    for (const bool isRight : {false, true}) {
        const auto draw = [&] {
            constexpr double stripe = 56;
            // The cloth climbs towards the middle: the hem is at 236 for x = 0, near 143 for x =
            // 250, and above the top of the picture at 418, where the eighth stripe ends.
            const auto hem = [](double x) { return 236 - 0.00125 * x * x - 0.06 * x; };
            for (int i = 0; i < 8; ++i) {
                const double x = -30 + stripe * i, low = hem(x + stripe / 2);
                const Shape cloth =
                    Shape()
                        .moveTo({x * 0.8, -20})
                        .lineTo({x, hem(x) - 20})
                        .curveTo({x + 6, low + 14}, {x + stripe - 6, low + 14}, {x + stripe, hem(x + stripe) - 20})
                        .lineTo({(x + stripe) * 0.8, -20})
                        .close();
                sheet(c, cloth, f.at(0.06, i % 2 ? parchment : ember), 8);
            }
        };
        // The right side is the same drawing mirrored at the middle, so a change to the left
        // awning shows on both.
        isRight ? c.mirrored(width / 2.0, draw) : draw();
    }
}

void valance(Canvas& c, const Field& f) {
    for (double x = -20; x < width; x += 91) prop(c, roundRect(x, -60, 95, 210, 44), f.at(0, 0xB8405A), 6);
    // Drops are 95 wide but 91 apart, so each overlaps the one before by 4. The gold goes on in a
    // second pass, since a later drop would otherwise be painted over the edge of its neighbour's
    // trim.
    for (double x = -20; x < width; x += 91) {
        c.stroke(Shape().moveTo({x + 6, 112}).curveTo({x + 16, 150}, {x + 79, 150}, {x + 89, 112}), gold, 4);
        c.fill(star({x + 47, 112}, 5, 11, 5), gold);
    }
}

void timbers(Canvas& c, const Field& f) {
    const Color beam = f.at(0.04, 0x8E6048);
    for (const double x : {196.0, 1170.0}) prop(c, rect(x - 17, 100, 34, 366), beam, 8);
    prop(c, rect(-20, 112, width + 40, 36), mix(beam, light(beam), 0.35), 8);
    for (const double side : {-1.0, 1.0})
        prop(c, limb({683 + side * 480, 226}, {683 + side * 370, 140}, 20, 20), beam, 5);
    // The cord runs from the lower edge of the beam at 148 to 182, which is the top of a lantern
    // 70 high whose foot is at 252. Move one and the other has to follow.
    c.fill(rect(539, 148, 3, 34), walnut);
    landmark(c, "lantern", {540, 252}, 70, {f.light});
}

using Above = void (*)(Canvas&, const Field&);
// A null entry means that nothing hangs there; drawPlace tests for it before it calls.
const std::map<std::string, Above> hangings = {{"pennants", ropesOfPennants}, {"lamps", lamps},
                                               {"awnings", awnings},          {"valance", valance},
                                               {"timbers", timbers},          {"", nullptr}};

// These are addresses and not copies, because drawSky recognises a storm by comparing the address
// of the light.
const std::map<std::string, const Light*> lights = {{"morning", &morning}, {"noon", &noon},   {"evening", &evening},
                                                    {"night", &nightfall}, {"storm", &storm}, {"indoors", &indoors},
                                                    {"frost", &frost}};

// Finds what a cell of the row names. An unknown name throws with the column and the battlefield
// in the message, so that the faulty cell can be found in the table.
template <class Map>
typename Map::mapped_type named(const Map& map, const Value& row, const char* column) {
    const auto found = map.find(row[column].text());
    if (found == map.end())
        throw std::runtime_error("battlefields.txt: unknown " + std::string(column) + " of " + row["name"].text());
    return found->second;
}

std::vector<Thing> thingsOf(const Value& row, const char* column, double foot) {
    std::vector<Thing> things;
    for (const std::string& word : wordsOf(row[column].text())) {
        const std::size_t at = word.find('@'), colon = word.find(':');
        if (at == word.npos || colon == word.npos)
            throw std::runtime_error("battlefields.txt: thing@place:height expected instead of " + word);
        // std::stod stops at the first character that is no part of a number. For
        // "lighthouse@560,330:120" it reads 560 here, 330 behind the comma and 120 behind the
        // colon; without a comma the foot is the one the caller gave.
        const double x = std::stod(word.substr(at + 1));
        const std::size_t comma = word.find(',');
        things.push_back({word.substr(0, at),
                          {x, comma == word.npos ? foot : std::stod(word.substr(comma + 1))},
                          std::stod(word.substr(colon + 1)),
                          static_cast<std::uint32_t>(row["seed"].integer() + x)});
    }
    return things;
}

// In the corners before the fighters: the first thing is the largest and stands behind the others.
void addNearGroup(std::vector<Thing>& near, const Value& row, const char* column) {
    struct Spot {
        double x, foot, height;
    };
    // Each foot is lower than the one before, so things painted in this order overlap correctly.
    // On the right the place is mirrored: 228 becomes 1366 - 228 = 1138.
    constexpr Spot spots[] = {{228, 700, 176}, {296, 712, 116}, {362, 722, 74}};
    const std::vector<std::string> names = wordsOf(row[column].text());
    if (names.size() > std::size(spots)) throw std::runtime_error("battlefields.txt: no room for " + names.back());
    for (std::size_t i = 0; i < names.size(); ++i) {
        const Spot& spot = spots[i];
        // The string_view makes this compare the letters; two plain char pointers would be
        // compared by address.
        const double x = std::string_view(column) == "left" ? spot.x : width - spot.x;
        near.push_back({names[i], {x, spot.foot}, spot.height, static_cast<std::uint32_t>(row["seed"].integer() + x)});
    }
}

Place placeOf(const Value& row) {
    Place place{{*named(lights, row, "light"), colorNamed(row["ground"].text()),
                 static_cast<std::uint32_t>(row["seed"].integer())},
                backdropNamed(row["wings"].text()),
                row["floor"].text(),
                thingsOf(row, "landmark", horizon + 3),
                thingsOf(row, "feet", horizon + 26),
                {},
                row["above"].text()};
    // The result is dropped on purpose. The call makes an unknown name throw while the table is
    // read, and lets drawPlace look it up later without a miss.
    named(hangings, row, "above");
    addNearGroup(place.near, row, "left");
    addNearGroup(place.near, row, "right");
    return place;
}

// ---- From back to front

void drawSky(Canvas& c, const Field& f) {
    const bool isStormy = &f.light == &storm;
    sky(c, f.light, horizon, f.seed);
    if (f.light.isNight && !isStormy) stars(c, {0, 0, width, horizon * 0.7}, 90, f.seed);
    c.glow(sun, 420, f.light.lamp.faded(f.light.isNight ? 0.25 : 0.5));
    sunOrMoon(c, sun, f.light.isNight ? 44 : 36, f.light);
    Dice dice(f.seed + 30);
    const Color tone = isStormy ? mix(f.light.sky[0], f.light.sky[1], 0.6) : mix(f.light.sky[2], bone, 0.5);
    for (const double x : {250.0, 560.0, 700.0, 940.0, 1190.0}) {
        // The dice are thrown before the cloud at 560 may be skipped, so the clouds after it get
        // the same throws with or without a storm.
        const double wide = dice.between(130, 250) * (isStormy ? 1.5 : 1);
        const Point at{x + dice.between(-60, 60), dice.between(140, 236)};
        // Only a storm hides the sun.
        if (x == 560 && !isStormy) continue;
        cloud(c, at, wide, tone.faded(isStormy ? 0.85 : f.light.isNight ? 0.25 : 0.7));
    }
}

void drawMist(Canvas& c, const Light& light, double strength) {
    constexpr double top = 262;
    const Color pale = mix(mix(light.haze, light.sky[2], 0.5), light.sun, light.isNight ? 0.6 : 0.3);
    c.fill(rect(0, top, width, horizon + 60 - top), {0, top}, pale.faded(0), {0, horizon},
           pale.faded(strength * (light.isNight ? 1.6 : 1)));
}

// Sets up one side from the gap outwards. The pieces overlap by three tenths of their width: two
// of width 100 on the left have their middles at 420 and 350. The further out, the lower the foot,
// here about 383 and then 394, until it stays at 446. Each side throws its own dice.
std::vector<Thing> wing(const Place& place, bool isLeft) {
    constexpr double gapFrom = 470, gapTo = 962, farFoot = 378, nearFoot = 446;
    const auto& pieces = isLeft ? place.backdrop.left : place.backdrop.right;
    Dice dice(place.field.seed * 7 + isLeft);
    std::vector<Thing> things;
    double reach = 0;
    for (const auto& [name, size] : pieces) {
        const double tall = size * dice.between(0.94, 1.06), wide = landmarkWidth(name, tall);
        const double from = isLeft ? gapFrom - reach - wide / 2 : gapTo + reach + wide / 2;
        const double outwards = std::clamp((reach + wide * 0.3) / 420, 0.0, 1.0);
        // On the left a middle can lie below zero. The 900 is added before the conversion because
        // a negative double has no defined value as an unsigned number.
        things.push_back({std::string(name),
                          {from, farFoot + (nearFoot - farFoot) * outwards},
                          tall,
                          place.field.seed + static_cast<std::uint32_t>(from + 900)});
        reach += wide * 0.7;
    }
    return things;
}

void drawFloor(Canvas& c, const Place& place) {
    const Field& f = place.field;
    // The floor leads to the first landmark, but its goal is kept between 760 and 900: a landmark
    // at 560 still gives 760. Without a landmark it is 800.
    const double goal = place.landmarks.empty() ? 800 : std::clamp(place.landmarks[0].foot.x, 760.0, 900.0);
    constexpr double eye = 298;
    const Color far = mix(mix(f.ground, light(f.ground), 0.5), f.light.haze, 0.12),
                near = mix(f.ground, shade(f.ground), 0.3);
    layFloor(c, place.floor,
             {{{goal, eye}, height - eye}, horizon, place.backdrop.bend, pool.x, near, far, f.light, f.seed});
}

// Light lies where the fighters stand, and violet dusk around it.
void drawPool(Canvas& c, const Light& light) {
    // The glow is a circle of radius 50 in a square of 100; fitting that square into a wide box
    // turns it into an ellipse around the pool.
    const auto ellipseOfLight = [&](double halfWidth, double halfHeight, Color color) {
        c.in({pool.x - halfWidth, pool.y - halfHeight, 2 * halfWidth, 2 * halfHeight}, [&] {
            c.glow({50, 50}, 50, color);
        });
    };
    c.soft(24, Blend::SoftLight, 0.9, [&] {
        c.fill(rect(-40, horizon, width + 80, height), light.dusk.faded(0.7));
        // Halfway between dark and light the ground stays as it is.
        ellipseOfLight(1000, 330, 0x8A847C);
        ellipseOfLight(640, 190, light.sun.faded(0.55));
    });
}

// Paints strictly from back to front, since each step covers or tints what is already there. A new
// step has to go where its distance puts it.
void drawPlace(Canvas& c, const Place& place) {
    const Field& f = place.field;
    if (!place.backdrop.isIndoors) drawSky(c, f);
    place.backdrop.land(c, f);
    drawMist(c, f.light, 0.28);
    // By night somebody has lit it.
    const Color lit = f.light.lamp.faded(f.light.isNight && !place.backdrop.isIndoors ? 0.14 : 0);
    for (const Thing& thing : place.landmarks)
        landmark(c, thing.name, thing.foot, thing.height, {f.light, f.light.isNight ? 0.1 : 0.18, lit}, thing.seed);
    drawMist(c, f.light, 0.14);
    drawFloor(c, place);

    // Worked out once and used both for the shades and for the pieces, so that each shade matches
    // the thing that casts it.
    const std::vector<Thing> left = wing(place, true), right = wing(place, false);
    c.soft(12, Blend::Multiply, 0.44, [&] {
        // Pointers, because a braced list of the vectors themselves would copy them.
        for (const auto* things : {&left, &right, &place.feet})
            for (const Thing& thing : *things)
                castShade(c, thing.name, thing.foot, thing.height, f.light.shadow, thing.seed);
    });
    drawPool(c, f.light);
    // The left wing stands before the light.
    for (const auto& [things, wash] :
         {std::pair{&left, f.light.shadow.faded(0.2)}, {&right, f.light.sun.faded(0.06)}}) {
        // Pieces come closer by 0.035 each: 0.18, 0.145, 0.11, 0.075, and 0.04 from the fifth on.
        // This relies on wing listing them from the gap outwards, which also lets the nearer ones
        // overlap the farther.
        double distance = 0.18;
        for (const Thing& thing : *things) {
            landmark(c, thing.name, thing.foot, thing.height, {f.light, distance, wash}, thing.seed);
            distance = std::max(0.04, distance - 0.035);
        }
    }
    for (const Thing& thing : place.feet)
        landmark(c, thing.name, thing.foot, thing.height, {f.light, 0.08}, thing.seed);
    if (const Above above = hangings.at(place.above)) above(c, f);
    for (const Thing& thing : place.near) nearLandmark(c, thing.name, thing.foot, thing.height, f.light, thing.seed);
    c.grain(0.01, f.seed);
}

}  // namespace

void drawBattlefield(Canvas& canvas, const std::string& sources, std::string_view name) {
    const std::vector<Value> rows = readColumns(sources + "/places/battlefields.txt");
    const auto found = std::ranges::find_if(rows, [&](const Value& row) { return row["name"].text() == name; });
    if (found == rows.end()) throw std::runtime_error("no battlefield is called " + std::string(name));
    // Whatever the size of the canvas, all of it is there; and it is sharp enough for a close look.
    constexpr int samples = 3;
    Canvas whole(width, height, samples);
    Place place = placeOf(*found);
    // Has to be set before painting, since ropesOfPennants leaves out the nearer pennants
    // otherwise.
    place.field.isStill = true;
    drawPlace(whole, place);
    cairo_surface_t* picture = whole.finished(samples);
    // The picture has three pixels to a unit each way, and the scale of a third brings it back to
    // 1366 by 768 units.
    canvas.at({0, 0}, 1.0 / samples, [&] {
        cairo_set_source_surface(canvas.cairo(), picture, 0, 0);
        cairo_paint(canvas.cairo());
    });
    cairo_surface_destroy(picture);
}

void addBattlefields(Stock& stock, const std::string& sources) {
    for (const Value& row : readColumns(sources + "/places/battlefields.txt")) {
        // The row is gone when the loop ends, so the painter keeps a Place of its own. placeOf
        // runs right here, so a faulty row throws while the stock is filled and not when the
        // picture is painted.
        stock.add("battle_bg/" + row["name"].text() + ".jpg", width, height,
                  [place = placeOf(row)](Canvas& c) { drawPlace(c, place); });
    }
}
