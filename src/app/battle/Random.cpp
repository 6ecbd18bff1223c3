/*
 * A small generator of repeatable chance: each draw multiplies the state and keeps the remainder
 * by 343, so equal seeds give equal fractions. From seed 1 the first state is 38, which gives
 * 38/343.
 */
#include "app/battle/Random.h"

#include <cmath>

#include "core/Log.h"

namespace ed {

constexpr std::int64_t modulus = 343;

double Random::rand() {
    state_ = state_ * 3125 % modulus;
    // A negative seed leaves a negative remainder: -5 becomes -190 and then 153.
    if (state_ < 0) state_ += modulus;
    return static_cast<double>(state_) / modulus;
}

void Random::srand(const Value& seed) {
    const double number = seed.number();
    // Beyond 2^53 a double holds no exact whole number.
    const bool isWhole =
        std::isfinite(number) && std::trunc(number) == number && std::fabs(number) <= 9007199254740992.0;
    if (isWhole && number != 0) {
        state_ = static_cast<std::int64_t>(number) % modulus;
        return;
    }
    trace("Error:srand(0)");
    state_ = 1;
}

std::int64_t fairSeed(std::uint64_t number) {
    // Gives 1 to 342 without the multiples of 7: 5 becomes 6, and 6 becomes 8.
    return static_cast<std::int64_t>(number / 6 % (modulus / 7) * 7 + number % 6 + 1);
}

}  // namespace ed
