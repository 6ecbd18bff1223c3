/*
 * Tracks which travelling merchants are in town and which bundles are on offer, and answers what
 * shops cost, are called and say. Replies replace the held records, and fromDic() posts a
 * notification when a merchant arrives or bundles come in. Presence is not stored: it is worked
 * out at each call from the record's start time, the configured duration and globle->loginTime, so
 * a merchant can leave without any reply.
 */
#include "app/data/ShopData.h"

#include "app/data/ConfigureStorage.h"
#include "app/data/GuideData.h"
#include "app/util/Common.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "app/util/RandomManager.h"
#include "platform/Settings.h"

Module<ShopData> shopData{"app/data/ShopData"};

namespace {

enum Stay { ForATime = 1, ForGood = 2 };

// Negative once the time is over: there since 1000 for 3600 seconds, at 4000 he has 600 left, at
// 4700 minus 100.
std::int64_t secondsLeft(const Value& merchant) {
    return merchant["dspTime"].integer() + config("shop_shopBCDisplayTime").integer() - globle->loginTime;
}

double priceOf(std::string_view merchant) { return config("shop_BCdisplay")[merchant]["price"]["value"].number(); }

}  // namespace

ShopData::ShopData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void ShopData::fromDic(const Value& reply) {
    const Value info = reply["info"], merchants = info["shop"], bundles = info["adventureShop"]["shops"];
    update(shopB_, merchants["shopB"], "SHOPB");
    update(shopC_, merchants["shopC"], "SHOPC");
    if (!bundles) return;
    bundles_ = bundles;
    notifications.post(NOTI_ADVENTURESHOP);
}

// --- merchants

void ShopData::update(Value& held, const Value& record, const char* shopName) {
    if (!record) return;
    // Decided from the old record, hence before it is overwritten. A visitor whose time is not
    // over is merely updated, without a notification.
    const bool arrives = !held || (isVisitor(held) && secondsLeft(held) < 0);
    held = record;
    if (arrives) notifications.post(NOTI_SHOP, shopName);
}

bool ShopData::isVisitor(const Value& merchant) { return merchant["isDsp"].integer() == ForATime; }

// The last second, with 0 left, still counts as present, matching the test for a new arrival in
// update().
bool ShopData::isThere(const Value& merchant) {
    return merchant["isDsp"].integer() == ForGood || (isVisitor(merchant) && secondsLeft(merchant) >= 0);
}

std::int64_t ShopData::leftTime(const Value& merchant) {
    return isVisitor(merchant) ? std::max<std::int64_t>(0, secondsLeft(merchant)) : 0;
}

double getSummonShopBPrice() { return priceOf("shop_B"); }
double getSummonShopCPrice() { return priceOf("shop_C"); }

// --- bundles

std::vector<int> ShopData::getAdventureShopData() const {
    std::vector<int> levels;
    bundles_.eachEntry([&](std::string_view level, const Value&) { levels.push_back(Value(level).whole()); });
    // Sorted as numbers, since as text "10" would come before "9". The check below relies on the
    // highest level being last.
    std::sort(levels.begin(), levels.end());
    // The merchant leaves with his latest bundle.
    if (levels.empty() || getAdventureShopTimer(levels.back()) == 0) return {};
    std::erase_if(levels, [this](int level) { return getAdventureShopTimer(level) == 0; });
    return levels;
}

Value ShopData::getShopConf(int level) const { return config("adventureShop")[std::to_string(level)]; }
Value ShopData::getGoodsConf(int level) const { return bundles_[std::to_string(level)]["goods"]; }

std::int64_t ShopData::getAdventureShopTimer(int level) const {
    const Value row = getShopConf(level);
    const std::int64_t end = bundles_[std::to_string(level)]["showTime"].integer() + row["time"].integer();
    // A level without a configuration row counts as run out, whatever the server sent.
    return row ? std::max<std::int64_t>(0, end - globle->loginTime) : 0;
}

// --- all shops

bool ShopData::canShopRefreshGuide(std::string_view shopType) {
    // A flag once seen in the settings is remembered in the set, which is never emptied here, so
    // the answer stays false from then on.
    if (settings.get(getShopGuideKey(shopType)).flag()) shopGuide_.emplace(shopType);
    return !shopGuide_.contains(shopType);
}

const ShopKind& findShopKind(std::string_view shopType) {
    const auto* kind = std::find_if(std::begin(shopKinds), std::end(shopKinds),
                                    [&](const ShopKind& each) { return each.type == shopType; });
    // An unknown type falls back to the first shop, "A". The reference points into a constant
    // table and stays valid.
    return kind == std::end(shopKinds) ? shopKinds[0] : *kind;
}

// `times` counts the paid refreshes already made: 0 reads row 1, and 7 in a table of 5 rows reads
// row 5.
double getRefreshCost(const ShopKind& kind, int times) { return refreshPrice(config(kind.refreshPrices), times); }

std::string getShopName(const ShopKind& kind) {
    return kind.title ? config("shop_name")[kind.title]["name"].text() : "";
}

std::string getShopTalkDesp(std::string_view table, std::string_view situation) {
    const Value lines = config(table)[situation]["talk"];
    // Lines are numbered from 1, so without any there would be no valid range to draw from.
    if (lines.empty()) return {};
    const int line = randomBetween(1, static_cast<int>(lines.size()));
    return withLineBreaks(lines[std::to_string(line)].text());
}
