#pragma once

#include "app/battle/Battle.h"
#include "scene/Geometry.h"

namespace ed {

// Where a spot of the battlefield lies in the layers of the battle screen.
inline Vec2 viewPoint(Point ground, double height = 0) {
    const Point place = toViewPosition(ground, height);
    return {static_cast<float>(place.x), static_cast<float>(place.y)};
}

// What stands still while an ultimate freezes the field.
inline constexpr Color darkened{102, 102, 102};

// Whoever stands nearer covers who stands behind.
inline int depthOf(Point ground) { return -static_cast<int>(ground.y); }

}  // namespace ed
