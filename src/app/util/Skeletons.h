#pragma once
// Interface animations, by the name of their folder under "bones/Effects/UI".

#include <functional>
#include <string_view>

#include "scene/Armature.h"

// Plays a movement once and goes. The screen calls `done` only if it is still there.
Armature* playOnce(Node& parent, std::string_view name, std::string_view movement, Vec2 place,
                   std::function<void()> done = {});

// In the placeholder's place: "Start" once, then "Loop". Again in the same place, it stays as it is.
void replaceWithSkeleton(Node* placeholder, std::string_view name);
