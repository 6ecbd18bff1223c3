#pragma once
// Loz and Mtw, as heroes and as bosses of the prophecy pool, are one machine with different numbers: a
// stream of bullets with missiles among them, aimed fire at one foe, and missiles that follow.

#include <array>

#include "app/battle/heroes/Idioms.h"

namespace ed {

struct Machine {
    std::string_view ult, atk2, atk3, atk4;
    std::array<int, 6> missileEvents;  // attack events of the ultimate that launch a missile
    std::string_view missileArt;
    double missileSpeed, missileTurn;
    bool aimsAtNearest;  // with the second attack; otherwise by that skill's own target type
};

inline constexpr Machine machineLoz{"Loz_ult",           "Loz_atk2", "Loz_atk3", "Loz_atk4", {3, 4, 8, 9, 12, 13},
                                    "eff_tile_Loz_atk4", 84,         700,        false};
inline constexpr Machine machineMtw{"Mtw_ult",           "Mtw_atk2", "Mtw_atk3", "Mtw_atk4", {1, 2, 6, 7, 11, 12},
                                    "eff_tile_Mtw_atk4", 300,        600,        true};

void attachMachine(Unit& unit, const Machine& machine);

// Only the heroes bolt themselves to the ground for the second attack.
void boltDown(Unit& unit, const Machine& machine);

}  // namespace ed
