#include "app/data/ShopData.h"

#include "app/data/ConfigureStorage.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"

Module<ShopData> shopData{"app/data/ShopData"};

namespace {

enum Stay { ForATime = 1, ForGood = 2 };

bool hasLeft(const Value& merchant) {
    return merchant["isDsp"].integer() == ForATime &&
           globle->loginTime - merchant["dspTime"].integer() > config("shop_shopBCDisplayTime").integer();
}

double priceOf(std::string_view merchant) { return config("shop_BCdisplay")[merchant]["price"]["value"].number(); }

}  // namespace

ShopData::ShopData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void ShopData::fromDic(const Value& reply) {
    const Value merchants = reply["info"]["shop"];
    update(shopB_, merchants["shopB"], "SHOPB");
    update(shopC_, merchants["shopC"], "SHOPC");
}

void ShopData::update(Value& held, const Value& record, const char* shopName) {
    if (!record) return;
    const bool arrives = !held || hasLeft(held);
    held = record;
    if (arrives) notifications.post(NOTI_SHOP, shopName);
}

bool ShopData::isThere(const Value& merchant) {
    const std::int64_t stay = merchant["isDsp"].integer();
    return stay == ForGood || (stay == ForATime && !hasLeft(merchant));
}

double getSummonShopBPrice() { return priceOf("shop_B"); }
double getSummonShopCPrice() { return priceOf("shop_C"); }
