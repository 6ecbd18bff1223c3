#pragma once
// What can be bought with real money, and what the player has bought. A product is a row of `cashShop_items`.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

struct CashProduct {
    enum Type { Diamonds = 1, MonthCard = 2 };

    std::string key;
    Value config;

    int type() const { return config["type"].whole(); }
};

class CashShopData {
public:
    CashShopData();

    // As players see them.
    std::vector<CashProduct> getCashShopData() const;
    // The first purchase of a product may bring more.
    bool isFirstCharge(std::string_view key) const;
    // Carries a badge: always, or until it is bought.
    bool isRecommended(const CashProduct& product) const;
    // The cheapest recommended month card that costs more than this.
    std::optional<CashProduct> getRecommendedYueKa(double price) const;

    // Of the reward for the first recharge: 0 = nothing recharged yet, 1 = ready to be claimed, 2 = claimed. Anything
    // but a text of one digit counts as nothing recharged.
    int getFirstChargeState() const;
    // A list of {`itemId`, `amount`}.
    Value getFirstCashAward() const;

private:
    void fromDic(const Value& reply);

    // The keys of all products bought.
    Value cashLog_;
    Value cashLogFirst_;
    Subscription replies_;
};

extern Module<CashShopData> cashShopData;
