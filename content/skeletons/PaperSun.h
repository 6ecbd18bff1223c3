#pragma once
// A sun cut from paper. Whoever winds up an ultimate stands before it, and heroes do so on their cards.

#include <functional>

#include "content/common/Canvas.h"
#include "content/skeletons/Skeleton.h"

// Tones of one colour: from ink (0) over the colour itself (0.5) to bone (1). shaders/tones.fsh does the same.
art::Color toneOf(art::Color color, double tone);
void drawPaperSun(art::Canvas& canvas, art::Point middle, double radius,
                  const std::function<art::Color(double tone)>& colorAt);
// One for all fighters, in greys; the battle screen gives it the colour of whoever stands before it.
Skeleton paperSun();
