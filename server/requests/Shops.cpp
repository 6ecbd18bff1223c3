// The shops: shelves that are filled anew some times a day, or at once for a price.

#include <algorithm>
#include <array>
#include <utility>

#include "app/data/ShopKinds.h"
#include "server/WallClock.h"
#include "server/requests/Families.h"
#include "server/requests/Merchants.h"
#include "server/requests/ShopSales.h"

namespace {

// Keeps one shelf for each player and kind of shop, and fills it when a delivery is due or a
// refresh is paid for. Requests reach the shelf through shopOf, which brings a due delivery first.
// The town's sale is laid over the prices only when they are told or paid, and tell notes which
// sale the player saw, so that buy can refuse a price that has changed since.
constexpr std::array deliveryHours{9, 12, 18, 21};
constexpr std::size_t places = 8;
constexpr double discountChance = 0.15;

struct Delivery {
    // Of all deliveries ever.
    std::int64_t number;
    // {`day`: 1 for tomorrow, `hour`}
    Value next;
};

Delivery lastDelivery(std::int64_t now) {
    const WallClock clock = wallClock(now);
    // Finds the first hour that is still to come; its place also numbers the delivery. At 12:30
    // that is 18, place 2, so the number is day * 4 + 2. After 21:00 the place is 4, which equals
    // place 0 of the next day, so midnight itself brings nothing new.
    const auto next = std::upper_bound(deliveryHours.begin(), deliveryHours.end(), clock.second / 3600);
    const bool isTomorrow = next == deliveryHours.end();
    return {clock.day * static_cast<std::int64_t>(deliveryHours.size()) + (next - deliveryHours.begin()),
            Value::table({{"day", isTomorrow ? 1 : 0}, {"hour", isTomorrow ? deliveryHours.front() : *next}})};
}

// Up to half of the shelf holds parts of equipment, of which there are many kinds.
std::vector<Value> chooseGoods(const Call& call, std::string_view shop) {
    std::vector<Value> parts, chosen;
    const int level = call.player.level();
    for (const Value& good : call.game.goods[shop].rows()) {
        if (level < good["from"].integer() || level > good["to"].integer()) continue;
        (good["item"].text().find("_shard_") != std::string::npos ? parts : chosen).push_back(good);
    }
    std::shuffle(parts.begin(), parts.end(), call.game.random);
    std::shuffle(chosen.begin(), chosen.end(), call.game.random);
    // Other goods leave room for at most four parts, then parts fill what remains. Of 10 parts and
    // 20 others, 4 and 4 are laid out; of 2 and 20, 2 and 6; of 10 and 3, 5 and 3. Both lists are
    // shuffled before, so cutting them makes a random choice.
    chosen.resize(std::min(chosen.size(), places - std::min(parts.size(), places / 2)));
    parts.resize(std::min(parts.size(), places - chosen.size()));
    chosen.insert(chosen.end(), parts.begin(), parts.end());
    return chosen;
}

Value layOut(const Call& call, const Value& good) {
    const auto currency =
        std::find(std::begin(goodsCurrencies), std::end(goodsCurrencies), good["currency"].text()) - goodsCurrencies;
    Value goods = Value::table({{"items", good["item"]},
                                {"amount", good["amount"]},
                                {"price", good["price"]},
                                {"type", currency},
                                {"status", 0}});
    // In tenths of the price, from 5 to 9.
    if (call.happens(discountChance)) goods.set("discount", 5 + call.anyOf(5));
    return goods;
}

void fill(const Call& call, Value shop, std::string_view kind) {
    Value goods = Value::table();
    for (const Value& good : chooseGoods(call, kind)) goods.set(std::to_string(goods.size()), layOut(call, good));
    shop.set("goods", goods);
}

Value shopOf(const Call& call, const ShopKind& kind) {
    if (const char* merchant = merchantOf(kind.type)) require(isInTown(call, merchant), merchantLeft);
    Value shops = call.player.part("shops");
    Value shop = shops[kind.type];
    if (!shop) shops.set(kind.type, shop = Value::table());
    // None comes when a clock goes back.
    const std::int64_t delivery = lastDelivery(call.now).number, before = shop["delivery"].integer();
    // Stored even if it is smaller than before. Otherwise, after a clock was set back, the shelf
    // would stay as it is until the old number was passed again.
    shop.set("delivery", delivery);
    if (delivery > before) fill(call, shop, kind.type);
    return shop;
}

std::string counterOf(const ShopKind& kind) { return "refresh" + std::string(kind.type); }

// What is not cheaper already costs what the town's sale says.
Value offered(const Value& goods, double sale) {
    // The lower discount counts, and the two are not multiplied: in a sale of 7, goods at 9 go for
    // 7 and goods at 5 stay at 5. The change is made to a copy, so the shelf keeps its own
    // discount when the sale is over.
    if (sale >= discountOf(goods)) return goods;
    Value offer = goods.copy();
    offer.set("discount", sale);
    return offer;
}

void tell(Call& call, const ShopKind& kind) {
    Value shop = shopOf(call, kind), goods = Value::table();
    const double sale = saleIn(call, kind.reply);
    for (const auto& [slot, one] : shop["goods"].entries()) goods.set(slot, offered(one, sale));
    // What buy compares with the sale of its own moment.
    shop.set("toldSale", sale);
    call.info.set(kind.reply, Value::table({{"goods", goods},
                                            {"times", call.timesToday(counterOf(kind))},
                                            {"nextTime", lastDelivery(call.now).next}}));
}

void buy(Call& call, const ShopKind& kind) {
    // The order matters: `seen` has to be taken before shopOf, which may put a new table of goods
    // in its place. Only then can the check below notice the delivery.
    const Value seen = call.player.part("shops")[kind.type]["goods"], shop = shopOf(call, kind);
    const double sale = saleIn(call, kind.reply);
    Value goods = shop["goods"][call.text(0)];
    // What a new delivery has just put there is not what the player chose, nor is a price that has changed.
    require(shop["goods"].sameRecord(seen) && shop["toldSale"].number(noDiscount) == sale, goodsReplaced);
    require(goods.present(), unknownThing);
    require(goods["status"].integer() == 0, goodsBought);
    call.pay(currencyOf(goods), static_cast<std::int64_t>(payPrice(offered(goods, sale))));
    call.gain(goods["items"].text(), goods["amount"].integer());
    // The slot stays sold until the whole shelf is filled again.
    goods.set("status", 1);
    tell(call, kind);
}

void refresh(Call& call, const ShopKind& kind) {
    const std::int64_t times = call.timesToday(counterOf(kind));
    call.pay(kind.currency, static_cast<std::int64_t>(refreshPrice(call.tables[kind.refreshPrices], times)));
    call.player.daily().set(counterOf(kind), times + 1);
    // shopOf also books a delivery that is due. Without that, the tell below would find it
    // outstanding and replace the shelf just paid for.
    fill(call, shopOf(call, kind), kind.type);
    tell(call, kind);
}

// The index is a template argument, so the handlers name their shop without capturing anything.
template <std::size_t... kinds>
std::vector<RequestHandler> requestsOfAll(std::index_sequence<kinds...>) {
    std::vector<RequestHandler> all;
    const auto add = [&](std::initializer_list<RequestHandler> three) { all.insert(all.end(), three); };
    (add({{shopKinds[kinds].refreshAuto, [](Call& call) { tell(call, shopKinds[kinds]); }},
          {shopKinds[kinds].buy, [](Call& call) { buy(call, shopKinds[kinds]); }},
          {shopKinds[kinds].refreshByHands, [](Call& call) { refresh(call, shopKinds[kinds]); }}}),
     ...);
    return all;
}

}  // namespace

Family shops() { return {.requests = requestsOfAll(std::make_index_sequence<std::size(shopKinds)>())}; }
