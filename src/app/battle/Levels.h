#pragma once
// Levels that follow from what was gathered: the experience of teams, heroes and enchanted equipment.

#include <string_view>
#include <vector>

#include "core/Value.h"

namespace ed {

class Levels {
public:
    Levels() = default;
    // Each row says what its level takes, in a column or by itself.
    explicit Levels(const Value& rows, std::string_view column = {});

    int count() const { return static_cast<int>(ends_.size()); }
    // How many levels so much completes; the second leaves out one that is just complete.
    int completedBy(double gathered) const;
    int surpassedBy(double gathered) const;

    // What all levels up to this one take.
    double upTo(int level) const;
    // 0 beyond the last level.
    double needed(int level) const { return upTo(level) - upTo(level - 1); }

private:
    std::vector<double> ends_;
};

}  // namespace ed
