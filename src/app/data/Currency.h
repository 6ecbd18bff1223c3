#pragma once
// The currencies of the game by id, wherever their amounts are kept.

#include <string_view>

struct Currency {
    std::string_view id;
    // The small icon beside a price, the icon in a list of rewards, and the one on an item's frame.
    std::string_view priceIcon, rewardIcon, itemIcon;
    double (*balance)();
};

// Nothing for an id that is no currency.
const Currency* findCurrency(std::string_view id);
