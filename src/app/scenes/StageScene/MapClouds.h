#pragma once
// What lies over the land that nobody has reached, and how it goes.

#include "scene/Sprite.h"

// Before a sign, and as mist on the land around it.
void hideInFog(Sprite& icon, Node& mist);
// The sign has just been reached.
void partFog(Node& icon);
// A whole new land lies under them; they go first where the road begins.
void rollCloudsAway(Node& map, Vec2 roadBegins);
// Then the last one leaves.
inline constexpr double untilLandIsClear = 1.6;
