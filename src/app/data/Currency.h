#pragma once
// The currencies of the game: all that is counted by id and is no item.

#include <algorithm>
#include <string_view>

// Known to client, server and game data alike. Those that goods may cost stand in ShopKinds.h, too.
inline constexpr std::string_view currencyIds[] = {"gold",     "diamond",  "strength", "skillPoint",
                                                   "expAll",   "vipScore", "goldTOR",  "goldPVP",
                                                   "goldRaid", "goldPeak", "goldLuck", "diamondLuck"};
constexpr bool isCurrency(std::string_view id) { return std::ranges::find(currencyIds, id) != std::end(currencyIds); }

// What players see of one.
struct Currency {
    std::string_view id;
    // A text key.
    std::string_view name;
    // The small icon beside a price, the icon in a list of rewards, and the one on an item's frame.
    std::string_view priceIcon, rewardIcon, itemIcon;
    double (*balance)();
};

// Nothing for an id that is no currency, and for those that only their own screens show.
const Currency* findCurrency(std::string_view id);
