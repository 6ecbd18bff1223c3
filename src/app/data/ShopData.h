#pragma once
// The shops: the two merchants who come to town for an hour, or stay for good once a player has paid for it; the
// merchant with bundles; and what the keepers of all shops say. The goods themselves belong to the shop's screen.

#include <cstdint>
#include <set>
#include <string>
#include <string_view>
#include <vector>

#include "app/data/ShopKinds.h"
#include "core/Module.h"
#include "core/Notification.h"

class ShopData {
public:
    ShopData();

    // --- the goblin merchant (B) and the night merchant (C)
    bool isShopBDisplay() const { return isThere(shopB_); }
    bool isShopCDisplay() const { return isThere(shopC_); }
    // Came for a time, which may be over.
    bool isShopBTempOpen() const { return isVisitor(shopB_); }
    bool isShopCTempOpen() const { return isVisitor(shopC_); }
    // 0 when the merchant is away, and when he stays.
    std::int64_t getShopBLeftTime() const { return leftTime(shopB_); }
    std::int64_t getShopCLeftTime() const { return leftTime(shopC_); }

    // --- bundles, each named by the team level that brought it
    // The lowest level first.
    std::vector<int> getAdventureShopData() const;
    bool isShopAdventureDisplay() const { return !getAdventureShopData().empty(); }
    Value getShopConf(int level) const;
    // {"0"..: {`good`, `amount`}}
    Value getGoodsConf(int level) const;
    std::int64_t getAdventureShopTimer(int level) const;
    void changeShopAdventureData() { bundles_ = {}; }

    // Nobody has shown the player yet that goods can be replaced.
    bool canShopRefreshGuide(std::string_view shopType);

private:
    void fromDic(const Value& reply);
    void update(Value& held, const Value& record, const char* shopName);
    static bool isVisitor(const Value& merchant);
    static bool isThere(const Value& merchant);
    static std::int64_t leftTime(const Value& merchant);

    // {isDsp: 1 = for a time, 2 = for good; dspTime: since when}
    Value shopB_, shopC_;
    // By level: {`showTime`, `goods`}.
    Value bundles_;
    // The shops whose refresh guide is done.
    std::set<std::string, std::less<>> shopGuide_;
    Subscription replies_;
};

extern Module<ShopData> shopData;

// What it costs that the merchant stays, in diamonds.
double getSummonShopBPrice();
double getSummonShopCPrice();

const ShopKind& findShopKind(std::string_view shopType);
double getRefreshCost(const ShopKind& kind, int times);
// Empty for the shops that have no title of their own.
std::string getShopName(const ShopKind& kind);
// One of the lines that a keeper has for a situation, "enterShop" or "buy"; by the name of his table.
std::string getShopTalkDesp(std::string_view table, std::string_view situation);
