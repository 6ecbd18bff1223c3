#pragma once
// The theatre's stage, on which great moments happen: curtain, rays, paper, laurels. White ones get their colour
// from the layouts.

#include <vector>

#include "content/skeletons/Skeleton.h"

// Under "bones/Effects/UI".
std::vector<Skeleton> moments();
