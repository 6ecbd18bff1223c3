// Purchases with real money: the publisher's server reports an order as paid, and the player gets what the
// product promises. The first one of all brings a reward on top.

#include <algorithm>

#include "platform/host/HostProofs.h"
#include "server/WallClock.h"
#include "server/requests/EventRankings.h"
#include "server/requests/Families.h"

namespace {

constexpr int monthCard = 2;

struct Order {
    std::string player, productId;
};

// What the client gave along: server, player, channel and product, joined by "$".
Order readPassThrough(const std::string& text) {
    const std::size_t player = text.find('$') + 1, channel = text.find('$', player) + 1, product = text.rfind('$') + 1;
    require(player && channel && product > channel, badParameters);
    return {text.substr(player, channel - player - 1), text.substr(product)};
}

std::pair<std::string, Value> findProduct(const Tables& tables, const std::string& productId) {
    for (const auto& [key, row] : tables["cashShop_items"].entries())
        if (row["itemId"].text() == productId) return {key, row};
    throw Refused{unknownThing};
}

Value boughtProducts(const Player& player) {
    Value recharge = player.part("recharge");
    if (!recharge["bought"].isList()) recharge.set("bought", Value::list());
    return recharge["bought"];
}

// Cards run one after the other; the same one again runs longer, and those behind it begin later.
void startMonthCard(const Call& call, const std::string& key, const Value& product) {
    Value cards = call.player.part("monthCards");
    const std::int64_t days = product["effectDays"].integer(), today = call.tables.gameDay(call.now);
    // Amid the first day on which it no longer pays, so that it is the same day in other time zones.
    const auto endOn = [&](Value card, std::int64_t day) {
        card.set("endTime", call.tables.beginningOf(day) + secondsADay / 2);
    };
    if (const std::int64_t end = call.tables.endOfMonthCard(cards[key]); end > today) {
        for (const auto& [other, card] : cards.entries())
            if (const std::int64_t ends = call.tables.endOfMonthCard(card); ends >= end) endOn(card, ends + days);
        return;
    }
    std::int64_t begins = today;
    for (const auto& [other, card] : cards.entries()) begins = std::max(begins, call.tables.endOfMonthCard(card));
    cards.set(key, Value::table({{"itemKey", std::stoi(key)}}));
    endOn(cards[key], begins + days);
}

// [order id, pass-through text, proof that the publisher says so]
void deliverOrder(Call& call) {
    const std::string id = call.text(0), passThrough = call.text(1);
    require(call.text(2) == orderProof(id, passThrough), notLoggedIn);
    Value order = call.game.documents.open("order", id);
    // Publishers report an order until they hear that it was taken.
    if (order.has("product")) return;

    const Order asked = readPassThrough(passThrough);
    call.player = call.game.player(asked.player);
    require(call.player.exists(), noRole);
    const auto [key, product] = findProduct(call.tables, asked.productId);
    order.set("product", key);
    order.set("player", asked.player);

    Value bought = boughtProducts(call.player);
    const std::vector<Value> keys = bought.rows();
    const bool isFirst = std::none_of(keys.begin(), keys.end(), [&](const Value& other) { return other.sameId(key); });
    if (isFirst) bought.append(std::atoi(key.c_str()));
    call.player.part("recharge").set("isUntold", true);
    call.gain("diamond",
              product["baseAmount"].integer() + product[isFirst ? "sendAmountForFirst" : "sendAmount"].integer());
    call.gain("vipScore", product["baseAmount"].integer());
    followVipLevel(call);
    countRecharge(call, product["baseAmount"].integer());
    if (product["type"].integer() == monthCard) startMonthCard(call, key, product);
}

bool hasTakenFirstReward(const Call& call) { return call.player.part("recharge").has("firstReward"); }

void tellPurchases(Call& call) {
    const Value bought = boughtProducts(call.player);
    call.info.set("cashLog", bought);
    call.info.set("cashLogFirst", hasTakenFirstReward(call) ? "2" : bought.empty() ? "0" : "1");
}

// The publisher was answered, not the player.
void tellNewPurchases(Call& call) {
    Value recharge = call.player.part("recharge");
    if (!recharge.has("isUntold")) return;
    tellPurchases(call);
    // Without a number nobody asks again for an answer that got lost.
    if (!call.number.empty()) recharge.erase("isUntold");
}

void takeFirstReward(Call& call) {
    require(!boughtProducts(call.player).empty() && !hasTakenFirstReward(call), nothingToClaim);
    call.player.part("recharge").set("firstReward", call.now);
    for (const Value& award : call.tables.row("cashShop_firstCashAward", "1")["items"].rows())
        call.gain(award["itemId"].text(), award["amount"].integer());
    tellPurchases(call);
}

}  // namespace

Family orders() {
    return {.requests = {{request::PUBLISHER_ORDER, deliverOrder, Asker::Anybody},
                         {request::CASHSHOP_GAIN_FIRSTCASHAWARD, takeFirstReward}},
            .tellState = tellPurchases,
            .follow = tellNewPurchases};
}
