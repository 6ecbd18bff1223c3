#pragma once

#include <cmath>

// Sums and products of fractions end a hair above the whole number that they should be: 1.1 * 50 is 55.
inline double roundUp(double number) { return std::ceil(number - 1e-6); }
