/*
 * Measures and paints a picture made of parts, and supplies a ground shadow, smoke and a glow for
 * such pictures.
 */
#include "content/pictures/places/MovingPicture.h"

#include <algorithm>

using namespace art;

Box MovingPicture::box() const {
    // The limits start inside out, so the first part sets all four. At least one part is needed.
    double left = 1e9, top = 1e9, right = -1e9, bottom = -1e9;
    for (const MovingPart& part : parts) {
        left = std::min(left, part.box.x);
        top = std::min(top, part.box.y);
        right = std::max(right, part.box.x + part.box.width);
        bottom = std::max(bottom, part.box.y + part.box.height);
    }
    return {left, top, right - left, bottom - top};
}

void MovingPicture::draw(Canvas& canvas) const {
    // Set before the parts, which are then drawn in their order, later ones on top.
    canvas.line = lineWidth;
    for (const MovingPart& part : parts) part.draw(canvas);
}

void groundShade(Canvas& canvas, Point foot, double width) {
    // Three thin layers overlap, so the shade is darkest in the middle and fades outwards.
    for (const double reach : {1.0, 0.9, 0.8})
        canvas.fill(ellipse({foot.x + width * 0.08, foot.y - 2}, width * 0.55 * reach, (4 + width * 0.025) * reach),
                    night.faded(0.14));
}

MovingPart smoke(std::string name, Point from, double size) {
    // The drawing copies its values, as it runs after this call has ended. The puffs reach 0.78 of
    // the size sideways, within the box.
    return {std::move(name), Motion::Smoke, from, {from.x - size, from.y - size, 2 * size, 2 * size}, [=](Canvas& c) {
                c.fill(circle(from, size * 0.5)
                           .add(circle(from + Point{size * 0.4, -size * 0.2}, size * 0.38))
                           .add(circle(from + Point{-size * 0.36, -size * 0.1}, size * 0.34)),
                       bone.faded(0.75));
            }};
}

MovingPart glow(std::string name, Point at, double radius, Color color) {
    return {std::move(name), Motion::Glow, at, {at.x - radius, at.y - radius, 2 * radius, 2 * radius}, [=](Canvas& c) {
                c.glow(at, radius, color.faded(0.6));
            }};
}
