/*
 * Holds two unrelated generators: randomRange steps the public seed, while randomBetween draws
 * from one shared generator seeded at first use.
 */
#include "app/util/RandomManager.h"

#include <ctime>
#include <random>

Module<RandomManager> randomManager{"app/util/RandomManager"};

RandomManager::RandomManager() : seed(std::time(nullptr)) {}

std::int64_t RandomManager::randomRange(std::int64_t start, std::int64_t end) {
    if (start >= end) return start;
    // Seed 1 becomes 1103527590 / 65536 % 32768 = 16838; for 1 to 6 that gives 16838 % 6 + 1 = 3.
    seed = (seed * 1103515245 + 12345) / 65536 % 32768;
    return seed % (end - start + 1) + start;
}

namespace {

std::mt19937& generator() {
    static std::mt19937 numbers{std::random_device()()};
    return numbers;
}

}  // namespace

int randomBetween(int start, int end) {
    if (start >= end) return start;
    return std::uniform_int_distribution<int>(start, end)(generator());
}
