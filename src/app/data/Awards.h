#pragma once
// The order in which rewards are shown.

#include <string>
#include <vector>

#include "core/Value.h"

struct Award {
    std::string itemId;
    double amount = 0;
    bool operator==(const Award&) const = default;
};
// From an id-to-amount table to the order in which players see rewards: heroes, currencies, items by
// kind and falling rank.
std::vector<Award> sortAllAwards(const Value& items);
