#pragma once
// What a hero has gained, as texts that rise from it one after another.

#include <string_view>

#include "core/Value.h"
#include "scene/Node.h"

// From attribute name to amount.
Value gainsOfEquip(std::string_view equipId, std::string_view heroId);
// Of the star and rank that the hero has just reached.
Value gainsOfStar(const Value& hero);
Value gainsOfRank(const Value& hero);

void showGains(Node* place, const Value& attributes);
