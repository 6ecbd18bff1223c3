#pragma once
// ed, the battle namespace: what every part of a fight shares.
//
// The battlefield runs along x (0 to 1050) and across y (-240 to 240); height is the distance above the
// ground. Lengths are points, times seconds, speeds points a second.

#include <cmath>

namespace ed {

enum Camp { emCampEnemy = -1, emCampBoth = 0, emCampPlayer = 1 };

enum UnitState {
    emUnitStateBase = -1,
    emUnitState_Idle,
    emUnitState_Walk,
    emUnitState_Attack,
    emUnitState_Hurt,
    emUnitState_Dead,
    emUnitState_Birth,
    emUnitState_Dying,
};

enum UnitType { emUnitType_Hero = 1, emUnitType_SummonedUnit, emUnitType_Simulacrum };

// Length of a step.
inline constexpr double tick_interval = 0.06;
// Time limit of a wave.
inline constexpr double fight_time = 90;
// How much faster the survivors walk off the field between two waves.
inline constexpr double next_battle_walk_speeder = 1.5;
// Drawn size of figures and effects; the bone offsets of launch points shrink with them.
inline constexpr double cha_scale = 0.85;
// Two bars whose lengths differ by less are drawn alike.
inline constexpr double epsilon = 0.000001;

struct Point {
    double x = 0, y = 0;

    constexpr Point operator+(Point other) const { return {x + other.x, y + other.y}; }
    constexpr Point operator-(Point other) const { return {x - other.x, y - other.y}; }
    constexpr Point operator*(double factor) const { return {x * factor, y * factor}; }
    constexpr bool operator==(const Point&) const = default;
};

constexpr double distanceSQ(Point a, Point b) { return (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y); }

// Length 1 in the direction of the offset. Two things on the same spot have no direction: `facing`
// (1 or -1) decides, so that nothing ever flies off to "not a number".
inline Point directionOf(Point offset, double facing) {
    const double length = std::sqrt(offset.x * offset.x + offset.y * offset.y);
    return length > 0 ? offset * (1 / length) : Point{facing, 0};
}

// Depth shows as height on the screen; the middle of the field lies 265 above the lower edge.
constexpr Point toViewPosition(Point point, double height) { return {point.x, point.y + height + 265}; }

}  // namespace ed
