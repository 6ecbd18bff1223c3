#pragma once
// A fight from the first step to its end, without a screen: for the server, tests and tools.

#include <cstdint>
#include <functional>

#include "app/battle/Engine.h"

namespace ed {

struct Outcome {
    int stars = 0;       // 1 to 3 for a victory, 0 when time ran out, -1 for a defeat
    double seconds = 0;  // of fight time
    Value damage;        // from "0" (the player's side) and "1" to the damage of each unit
    // Of everything that moved, at every step. Equal digests mean equal fights.
    std::uint64_t digest = 0;

    bool isWon() const { return stars > 0; }
    std::string digestText() const;
};

// Seeds the engine's chance with the fight's seed first. The player lets the fight run by itself: ultimates
// are cast when they are ready, and the survivors go on to the next wave.
Outcome playFight(Engine& engine, Fight fight, const std::function<void()>& afterStep = nullptr);

inline constexpr std::uint64_t emptyDigest = 14695981039346656037ull;
// Folds the state of the fight into a digest.
std::uint64_t digestStep(const Engine& engine, std::uint64_t digest);

}  // namespace ed
