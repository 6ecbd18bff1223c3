#pragma once

#include <string_view>

namespace ed {

class Unit;

bool hasScript(std::string_view path);
// Runs the hero or boss script of this path, such as "app/battle/heroes/TA", on a new unit. A path that
// is not in the table is logged, and the unit fights with its rows alone.
void attachScript(std::string_view path, Unit& unit);

}  // namespace ed
