// The travelling merchants, who settle in town for players who pay for it.

#include "server/requests/Families.h"

namespace {

constexpr std::int64_t staysForGood = 2;

void tellMerchants(Call& call) {
    const Value merchants = call.player.part("merchants");
    if (!merchants.empty()) call.info.set("shop", merchants);
}

void settle(Call& call, const char* merchant, const char* priceRow, const char* privilege) {
    Value merchants = call.player.part("merchants");
    require(call.player.vip(privilege) != 0, levelTooLow);
    require(!merchants.has(merchant), goodsBought);
    call.pay("diamond", call.tables.row("shop_BCdisplay", priceRow)["price"]["value"].integer());
    merchants.set(merchant, Value::table({{"isDsp", staysForGood}, {"dspTime", call.now}}));
    tellMerchants(call);
}

void settleGoblin(Call& call) { settle(call, "shopB", "shop_B", "goblin"); }
void settleNightMerchant(Call& call) { settle(call, "shopC", "shop_C", "blackmarket"); }

}  // namespace

Family merchants() {
    return {.requests = {{request::SHOP_FOREVERB, settleGoblin}, {request::SHOP_FOREVERC, settleNightMerchant}},
            .tellState = tellMerchants};
}
