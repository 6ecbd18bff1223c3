#pragma once

#include "server/Call.h"

struct Chest {
    // Of its preview tables, of its row in `box_price`, and of its record.
    const char *kind, *price, *name;
};

inline constexpr Chest bronzeChest{"A", "box_A", "bronze"};
inline constexpr Chest goldenChest{"B", "box_B", "golden"};

// Gives the player what was drawn, and lists it: {"0", "1", ...: {itemId, amount, isHave}}.
Value drawFrom(Call& call, const Chest& chest, std::int64_t times);
