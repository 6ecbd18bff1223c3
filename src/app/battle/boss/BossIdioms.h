#pragma once

#include <optional>

#include "app/battle/heroes/Idioms.h"

namespace ed {

// A boss that never leaves its spot: it looks at the stage from its right side, `width` further in, and
// neither walks nor is thrown.
void makeImmobile(Unit& boss, double width, double viewScale = 1);

// Around the cast of a boss's transformation: everything but the boss stands still. The thaw belongs into
// the skill's `finish`, which runs however the cast ends.
void freezeAllBut(Unit& boss);

// Once, when the fight has begun.
void atFirstUpdate(Unit& boss, std::function<void(Unit& boss)> what);

// Magic meets only three quarters of the defence of a boss in the prophecy pool: it has no equipment, and the time
// is short.
void thinMagicDefence(const Damage& hit, Resistance& resistance);

// From now on the boss is drawn in its transformed shape.
void showMega(Unit& boss);

// When a boss uses a skill, and how hard it hits, whatever its row says.
struct Pace {
    std::string_view skill;
    std::optional<double> cd = {}, firstcd = {}, hard = {}, coe = {}, pri = {};
};
void setPace(Unit& boss, std::initializer_list<Pace> skills);

// A boss casts its ultimate like any other skill: without energy, and without freezing the field.
void castFreely(Unit& boss, std::string_view ultimate);

}  // namespace ed
