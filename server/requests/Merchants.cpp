// The travelling merchants: they follow the noise of victories into town, stay for an hour, and settle there for
// players who pay for it.

#include "server/requests/Merchants.h"

#include "server/WallClock.h"
#include "server/requests/Families.h"

namespace {

// Rolls for absent merchants after victories and keeps a visit in the player's "merchants" part,
// as the kind of stay and the time it began. A visit that has run out is not erased: isInTown
// compares its age with the limit from the tables whenever it is asked. Paying through settle
// replaces the record with a permanent one, for which the time no longer matters.
enum Stay { forAnHour = 1, forGood = 2 };

struct Merchant {
    const char *name, *shop, *feature, *privilege, *price;
    // To come after a victory.
    double chance;
};
constexpr Merchant goblin{"shopB", "B", "grandShopRandom", "goblin", "shop_B", 0.1};
constexpr Merchant nightMerchant{"shopC", "C", "blackShopRandom", "blackmarket", "shop_C", 0.05};

void tellMerchants(Call& call) {
    const Value merchants = call.player.part("merchants");
    if (!merchants.empty()) call.info.set("shop", merchants);
}

void put(Call& call, const Merchant& merchant, Stay stay) {
    call.player.part("merchants").set(merchant.name, Value::table({{"isDsp", stay}, {"dspTime", call.now}}));
    tellMerchants(call);
}

void settle(Call& call, const Merchant& merchant) {
    require(call.player.vip(merchant.privilege) != 0, levelTooLow);
    // Asked before the payment, so that nobody pays twice for a merchant who has settled.
    require(call.player.part("merchants")[merchant.name]["isDsp"].integer() != forGood, goodsBought);
    call.pay("diamond", call.tables.row("shop_BCdisplay", merchant.price)["price"]["value"].integer());
    put(call, merchant, forGood);
}

void settleGoblin(Call& call) { settle(call, goblin); }
void settleNightMerchant(Call& call) { settle(call, nightMerchant); }

void comeByChance(Call& call) {
    const std::int64_t victories = call.timesDone("stage") + call.timesDone("elite");
    for (const Merchant& merchant : {goblin, nightMerchant}) {
        // Skipping whoever is in town keeps a running visit from starting anew, and a permanent
        // stay from being overwritten by a short one.
        if (isInTown(call, merchant.name) || !call.player.hasOpened(merchant.feature)) continue;
        for (std::int64_t i = 0; i < victories; ++i) {
            // One roll for each victory until the first success: three victories bring the goblin
            // with a chance of 1 - 0.9 * 0.9 * 0.9, about 27%.
            if (!call.happens(merchant.chance)) continue;
            put(call, merchant, forAnHour);
            break;
        }
    }
}

}  // namespace

const char* merchantOf(std::string_view shop) {
    for (const Merchant& merchant : {goblin, nightMerchant})
        if (shop == merchant.shop) return merchant.name;
    return nullptr;
}

bool isInTown(const Call& call, const char* merchant) {
    const Value record = call.player.part("merchants")[merchant];
    if (record["isDsp"].integer() == forGood) return true;
    // Without a record the answer is no; a visit exactly as old as the limit still counts.
    return record && secondsSince(record, "dspTime", call.now) <= call.tables["shop_shopBCDisplayTime"].integer();
}

Family merchants() {
    return {.requests = {{request::SHOP_FOREVERB, settleGoblin}, {request::SHOP_FOREVERC, settleNightMerchant}},
            .tellState = tellMerchants,
            .follow = comeByChance};
}
