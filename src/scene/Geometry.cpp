/*
 * Undoes a transform and finds the box around a transformed one.
 */
#include "scene/Geometry.h"

Transform Transform::inverse() const {
    const float determinant = a * d - b * c;
    // A node scaled to nothing covers no point.
    if (determinant == 0) return {0, 0, 0, 0, -1e9f, -1e9f};
    // With a = d = 2, tx = 10 and no turn, f is 0.25, the new a 0.5 and the new tx -5: 10 goes
    // back to 0.
    const float f = 1 / determinant;
    return {d * f, -b * f, -c * f, a * f, (c * ty - d * tx) * f, (b * tx - a * ty) * f};
}

Rect Transform::apply(const Rect& box) const {
    const Vec2 corners[] = {apply(Vec2{box.x, box.y}), apply(Vec2{box.right(), box.y}), apply(Vec2{box.x, box.top()}),
                            apply(Vec2{box.right(), box.top()})};
    // After a turn any corner can be the outermost.
    Vec2 low = corners[0], high = corners[0];
    for (const Vec2 corner : corners) {
        low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
        high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    }
    return {low.x, low.y, high.x - low.x, high.y - low.y};
}
