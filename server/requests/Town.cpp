// What the hub asks for: the merchants who may settle in town, and news that has no source yet.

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

void tellActivities(Call& call) { call.info.set("activity", Value::table()); }
void tellPrivateChats(Call& call) { call.info.set("privateChat", Value::table()); }

}  // namespace

Family town() {
    return {.requests = {{request::SHOP_FOREVERB, settleGoblin},
                         {request::SHOP_FOREVERC, settleNightMerchant},
                         {request::ACTIVITY_SEARCHACTIVITYS, tellActivities},
                         {request::PRIVATECHAT_GET_PRIVATECHARMSG, tellPrivateChats}},
            .tellState = tellMerchants};
}
