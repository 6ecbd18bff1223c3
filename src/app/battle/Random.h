#pragma once

#include <cstdint>

#include "core/Value.h"

namespace ed {

// The one source of chance in a fight. Nothing else may draw from it, or a fight entered again with the
// same seed would run differently.
class Random {
public:
    // A fraction from 0 up to, but not including, 1.
    double rand();
    // Seeds come from the server, as numbers or as text. What is no whole number counts as 0, and 0 as 1.
    void srand(const Value& seed);

private:
    std::int64_t state_ = 1;
};

// Makes a seed of any number. From the multiples of 7 chance would run in short circles, or stand still.
std::int64_t fairSeed(std::uint64_t number);

}  // namespace ed
