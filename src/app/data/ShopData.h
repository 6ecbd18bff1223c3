#pragma once
// The two merchants who come to town for an hour, or stay for good once a player has paid for it.

#include <string_view>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

class ShopData {
public:
    ShopData();

    bool isShopBDisplay() const { return isThere(shopB_); }
    bool isShopCDisplay() const { return isThere(shopC_); }

private:
    void fromDic(const Value& reply);
    void update(Value& held, const Value& record, const char* shopName);
    static bool isThere(const Value& merchant);

    // {isDsp: 1 = for a time, 2 = for good; dspTime: since when}
    Value shopB_, shopC_;
    Subscription replies_;
};

extern Module<ShopData> shopData;

// What it costs that the merchant stays, in diamonds.
double getSummonShopBPrice();
double getSummonShopCPrice();
