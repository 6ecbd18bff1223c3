#pragma once
// The heroes that the player used last in each kind of fight; the line-up picker opens with them.
// Kept on the device for each player and server; the crusade's only until the next restart.

#include <string>
#include <string_view>
#include <vector>

#include "core/Module.h"

using HeroIds = std::vector<std::string>;

// `zoneId` names the fight: "FORMAT_STAGE", "FORMAT_ARENA_ATTACK", ...
void saveHeroFormat(std::string_view zoneId, const HeroIds& heroes);
// May name heroes that the player no longer has.
HeroIds getHeroFormat(std::string_view zoneId);

struct CrusadeFormat {
    HeroIds heroes;
    // Who was hired beside them; empty without one.
    std::string hireHeroId;
};
extern Module<CrusadeFormat> crusadeFormat;
