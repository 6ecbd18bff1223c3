#pragma once

#include "app/battle/heroes/Idioms.h"

namespace ed {

// A boss that never leaves its spot: it looks at the stage from its right side, `width` further in, and
// neither walks nor is thrown.
void makeImmobile(Unit& boss, double width, double viewScale = 1);

// Around the cast of a boss's transformation: everything but the boss stands still. The thaw belongs into
// the skill's `finish`, which runs however the cast ends.
void freezeAllBut(Unit& boss);

// From now on the boss is drawn in its transformed shape.
void showMega(Unit& boss);

}  // namespace ed
