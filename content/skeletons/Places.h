#pragma once
// Moves what the pictures of places are cut into: the buildings of the hub, the stage behind the log-in.

#include <vector>

#include "content/skeletons/Skeleton.h"

// figures: those who stand on the stage of the log-in are among them; must outlive the result.
std::vector<Skeleton> places(const std::vector<Skeleton>& figures, const std::string& folder);
