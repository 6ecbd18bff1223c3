/*
 * Draws things by name into landscapes: the name is looked up in six tables, and the painter found
 * there runs at the wanted size. Painters work in units where a thing is 100 high and has its foot
 * at the origin, so landmark() only has to shift and scale, and hands over the air that tints
 * their colours. The shade and the near view both draw the thing into a cairo group first and use
 * its outline as a mask, so they fit whatever the painter draws. Lamps glow last, and only in air
 * that has them.
 */
#include "content/pictures/places/Landmarks.h"

#include <cairo.h>

#include <stdexcept>
#include <string>

#include "content/pictures/places/landmarks/Drawing.h"

using namespace art;

namespace scenery {

// Lights are told apart by address, so a copy of nightfall would not count as nightfall here.
Color Air::operator()(Color color) const {
    // The moon turns everything blue.
    const double blue = &light == &nightfall ? 0.54 : isDark() ? 0.42 : 0;
    // Shadow comes before haze, so distance also pales what the night has darkened.
    const Color seen = mix(mix(color, light.shadow, blue), light.haze, distance);
    // The wash is made opaque first, since its alpha already serves as the share: at 0.25 it is
    // faded by 4 and mixed in by a quarter. The test also keeps an alpha of 0 out of the division.
    return wash.alpha > 0 ? mix(seen, wash.faded(1 / wash.alpha), wash.alpha) : seen;
}

Shape pointed(double x, double foot, double top, double halfWidth) {
    return polygon({{x - halfWidth, foot}, {x, top}, {x + halfWidth, foot}}, 1);
}

Shape battlements(double left, double right, double top, double tooth) {
    Shape wall;
    // The last tooth may stand out by less than half its width: from 0 to 40 with teeth of 10 they
    // begin at 0, 17 and 34, and the last ends at 44. Each reaches 0.2 of its size into the wall,
    // so no gap shows.
    for (double x = left; x < right - tooth * 0.5; x += tooth * 1.7) wall.add(rect(x, top - tooth * 0.8, tooth, tooth));
    return wall;
}

void masonry(const Drawing& d, const Shape& wall, const Box& box) {
    Dice dice(d.seed);
    d.c.inside(wall, [&] {
        for (int i = 0; i < 26; ++i)
            d.c.fill(
                roundRect(dice.between(box.x, box.x + box.width), dice.between(box.y, box.y + box.height), 7, 3, 1),
                ink.faded(0.09));
    });
}

namespace {

const Kind& kindOf(std::string_view name) {
    for (const Kinds* kinds :
         {&streetThings, &castleThings, &gardenThings, &rockThings, &harbourThings, &indoorThings}) {
        const auto found = kinds->find(name);
        if (found != kinds->end()) return found->second;
    }
    throw std::runtime_error("no landscape has a thing called " + std::string(name));
}

}  // namespace

void landmark(Canvas& canvas, std::string_view name, Point foot, double height, const Air& air, std::uint32_t seed) {
    const Kind& kind = kindOf(name);
    canvas.at(foot, height / 100, [&] {
        const Drawing drawing{canvas, air, seed};
        kind.draw(drawing);
        if (kind.glow && air.hasLamps()) kind.glow(drawing);
    });
}

double landmarkWidth(std::string_view name, double height) { return kindOf(name).width * height / 100; }

void castShade(Canvas& canvas, std::string_view name, Point foot, double height, Color color, std::uint32_t seed) {
    constexpr double length = 0.42, lean = 0.5;
    const double wide = landmarkWidth(name, height);
    // Whatever it stands on, the shade begins at its foot.
    canvas.fill(limb(foot, foot + Point{lean * height * 0.5, length * height * 0.5}, wide * 0.16, wide * 0.34), color);
    cairo_t* cairo = canvas.cairo();
    cairo_push_group(cairo);
    cairo_save(cairo);
    // Lays the thing down and towards the viewer: for a height of 100, its top at y -100 lands 50
    // to the right of the foot and 42 below it.
    const cairo_matrix_t lying{1, 0, -lean, -length, foot.x, foot.y};
    cairo_transform(cairo, &lying);
    // Curtains and pillars reach far above the picture.
    canvas.inside(rect(-2 * height, -1.2 * height, 4 * height, 1.25 * height), [&] {
        landmark(canvas, name, {0, 0}, height, {noon}, seed);
    });
    cairo_restore(cairo);
    cairo_pattern_t* outline = cairo_pop_group(cairo);
    cairo_set_source_rgba(cairo, color.red, color.green, color.blue, color.alpha);
    cairo_mask(cairo, outline);
    cairo_pattern_destroy(outline);
}

void nearLandmark(Canvas& canvas, std::string_view name, Point foot, double height, const Light& light,
                  std::uint32_t seed) {
    const double wide = landmarkWidth(name, height), rim = 2;
    canvas.soft(12, Blend::Multiply, 0.6, [&] {
        canvas.fill(ellipse(foot + Point{wide * 0.1, 2}, wide * 0.6, 9 + wide * 0.05), light.dusk);
    });
    canvas.inside(rect(foot.x - wide, foot.y - height * 1.2, 2 * wide, height * 1.2 + 30), [&] {
        cairo_t* cairo = canvas.cairo();
        cairo_push_group(cairo);
        // By day, since a glow would count as part of it.
        landmark(canvas, name, foot, height, {noon}, seed);
        cairo_pattern_t* thing = cairo_pop_group(cairo);
        cairo_save(cairo);
        // The outline in sunlight, moved 2 up and left. The thing itself covers all of it but the
        // rim.
        cairo_translate(cairo, -rim, -rim);
        cairo_set_source_rgba(cairo, light.sun.red, light.sun.green, light.sun.blue, 1);
        cairo_mask(cairo, thing);
        cairo_restore(cairo);

        cairo_push_group(cairo);
        cairo_set_source(cairo, thing);
        cairo_paint(cairo);
        cairo_set_operator(cairo, CAIRO_OPERATOR_MULTIPLY);
        canvas.fill(rect(foot.x - 2 * wide, foot.y - 2 * height, 4 * wide, 3 * height), foot - Point{0, height},
                    mix(bone, light.shadow, 0.5), foot, mix(bone, light.dusk, 0.8));
        // Multiplying also paints the gradient where the group is still empty, so this cuts it
        // back to the thing's outline.
        cairo_set_operator(cairo, CAIRO_OPERATOR_DEST_IN);
        cairo_set_source(cairo, thing);
        cairo_paint(cairo);
        cairo_pop_group_to_source(cairo);
        cairo_paint(cairo);
        cairo_pattern_destroy(thing);
    });
    const Kind& kind = kindOf(name);
    const Air air{light};
    if (kind.glow && air.hasLamps()) canvas.at(foot, height / 100, [&] { kind.glow({canvas, air, seed}); });
}

}  // namespace scenery
