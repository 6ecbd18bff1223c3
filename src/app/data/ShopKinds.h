#pragma once
// The nine shops that share one screen: how client and server name them, and how their goods are priced.
//
// A new one also needs its three requests in `HttpActions.h`, its look in `ShopLayer.cpp`, its name, refresh prices and
// talk in `content/data/tables/shops.json`, both tables in `ConfigureStorage.cpp`, and goods in `goods.txt`.

#include <algorithm>
#include <cmath>
#include <iterator>
#include <string_view>

#include "app/network/HttpActions.h"
#include "core/Value.h"

struct ShopKind {
    // Which shop a screen is opened for.
    std::string_view type;
    HttpAction refreshAuto, buy, refreshByHands;
    // Where a reply carries the shop: {`goods` by slot, `times` it was refreshed for money, `nextTime`}.
    const char* reply;
    // Tables of the configuration, and the shop's entry in `shop_name`; the luck shops have none.
    const char *refreshPrices, *talk, *title;
    // Of a paid refresh.
    std::string_view currency;
};

inline constexpr ShopKind shopKinds[] = {
    {"A", request::SHOPA_REFRESH_AUTO, request::SHOPA_BUY_GOODS, request::SHOPA_REFRESH_BY_HANDS, "shopA",
     "shop_ARefresh", "shop_A_talk", "shopA", "diamond"},
    {"B", request::SHOPB_REFRESH_AUTO, request::SHOPB_BUY_GOODS, request::SHOPB_REFRESH_BY_HANDS, "shopB",
     "shop_BRefresh", "shop_B_talk", "shopB", "diamond"},
    {"C", request::SHOPC_REFRESH_AUTO, request::SHOPC_BUY_GOODS, request::SHOPC_REFRESH_BY_HANDS, "shopC",
     "shop_CRefresh", "shop_C_talk", "shopC", "diamond"},
    {"P", request::SHOPP_REFRESH_AUTO, request::SHOPP_BUY_GOODS, request::SHOPP_REFRESH_BY_HANDS, "shopPVP",
     "shop_PVPRefresh", "shop_PVP_talk", "PVP", "goldPVP"},
    {"T", request::SHOPT_REFRESH_AUTO, request::SHOPT_BUY_GOODS, request::SHOPT_REFRESH_BY_HANDS, "shopTower",
     "shop_TowerRefresh", "shop_Tower_talk", "Tower", "goldTOR"},
    {"diamondLuck", request::SHOPDIALUCK_REFRESH_AUTO, request::SHOPDIALUCK_BUY_GOODS,
     request::SHOPDIALUCK_REFRESH_BY_HANDS, "shopdiamondLuck", "shop_diamondLuckRefresh", "shop_diamondLuck_talk",
     nullptr, "diamondLuck"},
    {"goldLuck", request::SHOPGOLDLUCK_REFRESH_AUTO, request::SHOPGOLDLUCK_BUY_GOODS,
     request::SHOPGOLDLUCK_REFRESH_BY_HANDS, "shopgoldLuck", "shop_goldLuckRefresh", "shop_goldLuck_talk", nullptr,
     "goldLuck"},
    {"raid", request::SHOPR_REFRESH_AUTO, request::SHOPR_BUY_GOODS, request::SHOPR_REFRESH_BY_HANDS, "shopRaid",
     "shop_RaidRefresh", "shop_Raid_talk", "Raid", "goldRaid"},
    {"peak", request::SHOPPEAK_REFRESH_AUTO, request::SHOPPEAK_BUY_GOODS, request::SHOPPEAK_REFRESH_BY_HANDS,
     "shopPeak", "shop_PeakRefresh", "shop_Peak_talk", "Peak", "goldPeak"},
};

// Goods name their currency by its place here.
inline constexpr std::string_view goodsCurrencies[] = {"gold",     "diamond",     "goldTOR",  "goldPVP",
                                                       "goldRaid", "diamondLuck", "goldLuck", "goldPeak"};

inline std::string_view currencyOf(const Value& goods) {
    const std::int64_t type = goods["type"].integer(-1);
    return type >= 0 && type < static_cast<std::int64_t>(std::size(goodsCurrencies)) ? goodsCurrencies[type] : "";
}

// Discounts are in tenths of the price: 8 means that four fifths are paid. 10 without one.
inline constexpr double noDiscount = 10;
inline double discountOf(const Value& goods) { return goods["discount"].number(noDiscount); }
inline double payPrice(const Value& goods) { return std::ceil(goods["price"].number() * discountOf(goods) / 10); }

// Bundles are priced {`gold`} or {`diamond`}; in gold when both are named.
inline const char* bundleCurrency(const Value& price) { return price.has("gold") ? "gold" : "diamond"; }

// What the next paid refresh costs, {`cost`}. Those beyond the table cost what its last row says.
inline Value nextPrice(const Value& prices, std::int64_t timesBefore) {
    const auto rows = static_cast<std::int64_t>(prices.size());
    const std::int64_t row = std::clamp<std::int64_t>(timesBefore + 1, 1, std::max<std::int64_t>(rows, 1));
    return prices[std::to_string(row)]["cost"];
}
inline double refreshPrice(const Value& prices, std::int64_t timesBefore) {
    return nextPrice(prices, timesBefore)["value"].number();
}
// Of the prizes on a wheel of fortune.
inline double renewalPrice(const Value& prices, std::int64_t timesBefore) {
    const Value price = nextPrice(prices, timesBefore);
    return price[bundleCurrency(price)].number();
}
