#include "app/battle/AnimTimings.h"

namespace ed {

namespace {

constexpr AttackFrame AncientTreant_mega[] = {{0.875, 993.75, 0}};
constexpr AttackFrame AncientTreant_atk3[] = {{0.58333, 121.5, 1759.75}};
constexpr AttackFrame AncientTreant_atk[] = {{1.083333, -320, 200}};
constexpr AttackFrame AncientTreant_atk2[] = {{0.958333, 200, 70}};
constexpr ActionTiming AncientTreant[] = {
    {"atk3", 1.125, AncientTreant_atk3},
    {"Damaged", 0.708333, {}},
    {"atk2", 1.875, AncientTreant_atk2},
    {"mega", 2.083333, AncientTreant_mega},
    {"Idle", 2.803333, {}},
    {"atk", 1.875, AncientTreant_atk},
    {"Death", 2.291667, {}},
};

constexpr AttackFrame SilverDragon_Idle[] = {{1.75, 993.75, 0}};
constexpr AttackFrame SilverDragon_ult[] = {{1.875, 993.75, 0}, {2.0833333, 993.75, 0}, {2.291667, 993.75, 0},
                                            {2.5, 993.75, 0},   {2.708333, 993.75, 0},  {2.91667, 993.75, 0}};
constexpr AttackFrame SilverDragon_atk2[] = {{1.048333, 200, 70}};
constexpr AttackFrame SilverDragon_atk3[] = {{1.333333, 121.5, 1759.75}};
constexpr AttackFrame SilverDragon_atk[] = {{0.958333, -500, 180}};
constexpr ActionTiming SilverDragon[] = {
    {"Idle", 2.041667, SilverDragon_Idle}, {"Damaged", 0.666667, {}},          {"Death", 1.708333, {}},
    {"ult", 4, SilverDragon_ult},          {"atk2", 2.125, SilverDragon_atk2}, {"atk3", 3.583333, SilverDragon_atk3},
    {"atk", 1.958333, SilverDragon_atk},
};

constexpr ActionTiming SkeletonWarrior[] = {
    {"Idle", 1.25, {}},      {"Move", 1, {}},        {"Damaged", 0.583333, {}},
    {"Death", 0.833333, {}}, {"atk", 1.0833333, {}}, {"Birth", 1.875, {}},
};

constexpr AttackFrame TA_ult[] = {{0.458333, 200.85, 423.4}};
constexpr AttackFrame TA_ult2[] = {{0.6, 200.85, 423.4}, {1.35, 200.85, 423.4}};
constexpr AttackFrame TA_atk[] = {{0.541667, 46.4, 57.6}};
constexpr AttackFrame TA_atk2[] = {{0.6, 70, 115}};
constexpr AttackFrame TA_atk3[] = {{0.625, 122.6, 367.65}};
constexpr ActionTiming TA[] = {
    {"Move", 0.83333, {}},       {"Cheer", 2.458333, {}},     {"Damaged", 0.583333, {}},   {"Death", 1.791667, {}},
    {"Idle", 1.25, {}},          {"ult", 1.333333, TA_ult},   {"ult2", 2.166667, TA_ult2}, {"atk", 1.125, TA_atk},
    {"atk2", 1.416667, TA_atk2}, {"atk3", 1.333333, TA_atk3},
};

constexpr SkeletonTimings skeletons[] = {
    {"AncientTreant", AncientTreant},
    {"SilverDragon", SilverDragon},
    {"SkeletonWarrior", SkeletonWarrior},
    {"TA", TA},
};

}  // namespace

const std::span<const SkeletonTimings> animTimings = skeletons;

}  // namespace ed
