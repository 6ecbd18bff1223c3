/*
 * Holds the player's purchase log and first-recharge state from server replies and combines them
 * with the `cashShop_items` rows. Listing, badges and the month-card suggestion build on each
 * other: getRecommendedYueKa() walks the sorted list and asks isRecommended(), which asks
 * isFirstCharge().
 */
#include "app/data/CashShopData.h"

#include <algorithm>
#include <cctype>

#include "app/data/ConfigureStorage.h"
#include "app/util/NotifyName.h"

Module<CashShopData> cashShopData{"app/data/CashShopData"};

CashShopData::CashShopData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void CashShopData::fromDic(const Value& reply) {
    const Value log = reply["info"]["cashLog"], first = reply["info"]["cashLogFirst"];
    // A log is announced whenever it comes, whereas the first-recharge state below is announced
    // only when it differs.
    if (log) {
        cashLog_ = log;
        notifications.post(NOTI_CHARHE);
    }
    if (!first || first == cashLogFirst_) return;
    cashLogFirst_ = first;
    notifications.post(NOTI_FIRST_CHARGE);
}

int CashShopData::getFirstChargeState() const {
    const std::string state = cashLogFirst_.isText() ? cashLogFirst_.text() : "";
    // "2" gives 2, while "12" or an empty text gives 0.
    return state.size() == 1 && std::isdigit(state[0]) ? state[0] - '0' : 0;
}

std::vector<CashProduct> CashShopData::getCashShopData() const {
    std::vector<CashProduct> products;
    for (const auto& [key, row] : config("cashShop_items").entries()) products.push_back({key, row});
    // Stable, so products with equal `sort` keep the order of the table.
    std::stable_sort(products.begin(), products.end(), [](const CashProduct& a, const CashProduct& b) {
        return a.config["sort"].number() < b.config["sort"].number();
    });
    return products;
}

bool CashShopData::isFirstCharge(std::string_view key) const {
    bool isBought = false;
    const auto look = [&](const Value& bought) { isBought = isBought || (bought.isNumber() && bought.sameId(key)); };
    // The log may be a list or a keyed table, so both are searched; only numeric values count as
    // products bought.
    cashLog_.eachItem(look);
    cashLog_.eachEntry([&](std::string_view, const Value& bought) { look(bought); });
    return !isBought;
}

bool CashShopData::isRecommended(const CashProduct& product) const {
    return product.config["recommend"].number() == 1 &&
           (isFirstCharge(product.key) || product.config["recommendAfterFirst"].number() == 1);
}

std::optional<CashProduct> CashShopData::getRecommendedYueKa(double price) const {
    std::optional<CashProduct> best;
    for (const CashProduct& product : getCashShopData()) {
        const double its = product.config["price"].number();
        if (product.type() != CashProduct::MonthCard || !isRecommended(product) || its <= price) continue;
        // Strictly cheaper, so the earlier of two equal prices stays. Above a price of 5, cards at
        // 5, 10 and 30 give the one at 10.
        if (!best || its < best->config["price"].number()) best = product;
    }
    return best;
}

Value CashShopData::getFirstCashAward() const { return config("cashShop_firstCashAward")["1"]["items"]; }
