#include "content/sounds/Room.h"

#include <cmath>
#include <numbers>
#include <utility>

namespace {

// In samples, without a common divisor: so that no pitch rings longer than another.
constexpr int lengths[] = {1423, 1627, 1861, 2113, 2371, 2677, 2999, 3371};
constexpr double seconds = 1.5;       // until nothing is left
constexpr double wayToWalls = 0.018;  // keeps the voices in front of their echo
constexpr double lowest = 180;        // a deep note must not boom

}  // namespace

Room::Room() : way_(static_cast<std::size_t>(wayToWalls * sampleRate)) {
    for (int i = 0; i < lines; ++i) {
        echoes_[i].resize(lengths[i]);
        fall_[i] = std::pow(10, -3 * lengths[i] / (seconds * sampleRate));
    }
}

Room::Echo Room::answer(double sound) {
    constexpr double deep = 2 * std::numbers::pi * lowest / sampleRate;
    deep_ += (sound - deep_) * deep;
    deeper_ += (sound - deep_ - deeper_) * deep;
    const double late = std::exchange(way_[step_], sound - deep_ - deeper_);
    step_ = (step_ + 1) % way_.size();

    double heard[lines], sum = 0;
    for (int i = 0; i < lines; ++i) {
        soft_[i] += (echoes_[i][at_[i]] - soft_[i]) * 0.6;
        sum += heard[i] = soft_[i] * fall_[i];
    }
    Echo echo{};
    for (int i = 0; i < lines; ++i) {
        (i % 2 ? echo.left : echo.right) += (i % 4 < 2 ? 1 : -1) * heard[i];
        // Each wall hands its sound on to all others.
        echoes_[i][at_[i]] = late + heard[i] - sum * 2 / lines;
        at_[i] = (at_[i] + 1) % echoes_[i].size();
    }
    return echo;
}
