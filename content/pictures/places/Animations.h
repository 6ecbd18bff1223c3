#pragma once
// Moving pictures as skeletons: every part hangs on a joint and repeats one small movement.

#include <vector>

#include "content/skeletons/Skeleton.h"

// The buildings of the hub and the log-in picture, for bones/Effects/UI.
std::vector<Skeleton> placeAnimations();
