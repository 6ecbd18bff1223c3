/*
 * Pins the first three draws of Random for several seeds, as numerators over 343. Digits in a text
 * count as their number; other text, fractions, an absent value and 1e300 draw like 0.
 */
#include "app/battle/Random.h"

#include <gtest/gtest.h>

namespace ed {
namespace {

TEST(Random, DrawsAFixedSequencePerSeed) {
    const struct {
        Value seed;
        int draws[3];
    } cases[] = {
        {888, {130, 138, 99}}, {"888", {130, 138, 99}}, {1000, {270, 313, 232}},  {0, {38, 72, 335}},
        {"x", {38, 72, 335}},  {1.5, {38, 72, 335}},    {Value(), {38, 72, 335}}, {1e300, {38, 72, 335}},
        {343, {0, 0, 0}},      {-1, {305, 271, 8}},
    };
    for (const auto& [seed, draws] : cases) {
        Random random;
        random.srand(seed);
        for (int draw : draws) EXPECT_EQ(random.rand(), draw / 343.0) << seed.text();
    }
}

}  // namespace
}  // namespace ed
