#pragma once
// Random numbers outside of fights. Fights have a generator of their own, so that they can be replayed.

#include <cstdint>

#include "core/Module.h"

struct RandomManager {
    RandomManager();

    // Both ends included. Walks a short fixed cycle: whoever draws until the value differs must give up
    // after some tries.
    std::int64_t randomRange(std::int64_t start, std::int64_t end);

    std::int64_t seed;
};

extern Module<RandomManager> randomManager;

// Evenly distributed, both ends included; for names, shakes and everything that only has to look random.
int randomBetween(int start, int end);
