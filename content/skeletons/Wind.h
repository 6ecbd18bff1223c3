#pragma once
// One wind blows through all places. It comes from the left, like the light.

#include "content/skeletons/Effect.h"

// When the first (0) or second (1) gust of a round reaches something this far to the right, in points.
double gustAt(int gust, double x);
// What hangs there swings in both gusts, the second one half as strong, and rests in between. At full strength it
// turns by 26 degrees.
Effect::Keys swayInWind(double round, double x, double strength);
