#pragma once
// Moves what the pictures of places are cut into: the buildings of the hub, the stage behind the log-in.

#include <vector>

#include "content/skeletons/Skeleton.h"

std::vector<Skeleton> places();
