#pragma once
// A fight of the developer's own choice: heroes, a wave of a stage, its first enemy's numbers. The server never hears
// of it.

#include <string_view>

#include "app/data/LineUps.h"
#include "app/developer/TestScene/StageMonsterSelector.h"

namespace developer {

// From the line-up on.
void testFight();
// "pve": against the monsters; "pvp": against the same heroes. False when nobody stands there.
bool fight(std::string_view mode, const HeroIds& heroes, const StageMonsters& monsters);

}  // namespace developer
