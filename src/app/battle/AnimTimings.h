#pragma once
// How long the movements of every skeleton last and when they strike. The simulation reads these tables
// and never asks an animation; both come from the same source, so what is seen and what is simulated agree.

#include <span>
#include <string_view>

namespace ed {

// A moment at which a movement strikes, and the place its effect starts from: x forward and y up from
// the feet, in the skeleton's own units.
struct AttackFrame {
    double Time = 0, X = 0, Y = 0;
};

struct ActionTiming {
    std::string_view Action;
    double Duration = 0;
    std::span<const AttackFrame> events;  // in order of time
};

struct SkeletonTimings {
    std::string_view skeleton;
    std::span<const ActionTiming> actions;
};

// Every skeleton, in order of its name. AnimTimings.cpp holds nothing but this table.
extern const std::span<const SkeletonTimings> animTimings;

// Skeletons and movements without a row move like everybody: a fight must not stand still for them.
const SkeletonTimings& findSkeleton(std::string_view name);
const ActionTiming& findTiming(const SkeletonTimings& skeleton, std::string_view action);

}  // namespace ed
