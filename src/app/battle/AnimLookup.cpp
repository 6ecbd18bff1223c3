/*
 * Finds how long a skeleton's action lasts and when it strikes, with common values for names that
 * the tables lack, so callers always get a timing.
 */
#include <algorithm>

#include "app/battle/AnimTimings.h"

namespace ed {

namespace {

constexpr AttackFrame commonStrike[] = {{0.5, 60, 75}};
constexpr ActionTiming commonActions[] = {{"Birth", 1, {}}, {"Damaged", 0.5, {}}, {"Death", 1.2, {}}};
constexpr ActionTiming commonAttack{"atk", 1, commonStrike};
constexpr SkeletonTimings common{"", commonActions};

const ActionTiming* find(std::span<const ActionTiming> actions, std::string_view name) {
    for (const ActionTiming& action : actions)
        if (action.Action == name) return &action;
    return nullptr;
}

}  // namespace

const SkeletonTimings& findSkeleton(std::string_view name) {
    // Halving works only while the table is sorted by character codes, capitals first.
    const auto found =
        std::lower_bound(animTimings.begin(), animTimings.end(), name,
                         [](const SkeletonTimings& row, std::string_view key) { return row.skeleton < key; });
    return found != animTimings.end() && found->skeleton == name ? *found : common;
}

const ActionTiming& findTiming(const SkeletonTimings& skeleton, std::string_view action) {
    if (const ActionTiming* own = find(skeleton.actions, action)) return *own;
    if (const ActionTiming* shared = find(commonActions, action)) return *shared;
    // "Idle" of an unknown skeleton ends here too: length 1, one strike at 0.5.
    return commonAttack;
}

}  // namespace ed
