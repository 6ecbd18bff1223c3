#pragma once

#include "server/Call.h"

// How often a stage's loot falls while an event such as "normalDouble" runs; 1 without one.
double bonus(const Call& call, std::string_view event);
