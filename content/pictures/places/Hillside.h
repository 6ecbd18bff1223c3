#pragma once
// The front of the town: three terraces on one hillside above a street. Every building stands on a paved square of its
// own, with gardens between the squares and stairs that join them.

#include <string>

#include "content/common/Canvas.h"

namespace hillside {

constexpr int width = 2460, height = 560;

// folder: of hub.txt, where the buildings stand, and hillside.txt, what fills the gaps.
void draw(art::Canvas& canvas, const std::string& folder);

}  // namespace hillside
