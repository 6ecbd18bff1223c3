// Worn pieces take in other items and grow stronger.

#include "server/requests/Enchanting.h"

#include <algorithm>

#include "server/requests/Families.h"

namespace {

// What both requests need, read from the call and checked at once. Members are set up in the order
// of their declaration: `enchantment` needs `hero`, and `prices` needs `rank`, so they must not
// change places.
struct WornPiece {
    WornPiece(const Call& call)
        : hero(call.ownHero(0)),
          enchantment(hero["equip"][call.text(1)]["enchantExp"]),
          rank(call.tables
                   .row("item_equip", call.tables.equip(call.text(0), hero["rankLevel"].integer(),
                                                        call.parameter(1).integer(-1)))["rank"]
                   .integer()),
          prices(call.tables["enchant_cost"][std::to_string(rank)]) {
        // A piece without a table of experience cannot be enchanted.
        require(enchantment.isTable(), unknownThing);
        const ed::Levels levels(call.tables["enchant_rank"][std::to_string(rank)]["stageValue"]);
        // The whole experience up to the highest level, counted from zero like `expAll`. A piece
        // that has reached it is refused below, so `missing()` starts above zero.
        most = levels.upTo(levels.count());
        require(missing() > 0, unknownThing);
    }

    double missing() const { return most - enchantment["expAll"].number(); }
    // Cuts off at the top: with 30 missing, adding 50 gives 30 and the other 20 are lost.
    void add(double experience) {
        enchantment.set("expAll", std::min(enchantment["expAll"].number() + experience, most));
    }

    Value hero, enchantment;
    std::int64_t rank;
    Value prices;
    double most = 0;
};

void enchant(Call& call) {
    WornPiece piece(call);
    double experience = 0;
    // Each kind is paid for as it is added up; the gold follows from the sum.
    for (const auto& [id, count] : call.counts(2)) {
        experience += call.tables.row("enchant_stuff", id)["enchant_value"].number() * static_cast<double>(count);
        call.pay(id, count);
    }
    // Also for what goes beyond the highest level, as players are shown.
    call.pay("gold", static_cast<std::int64_t>(piece.prices["cost"].number() * experience));
    piece.add(experience);
    call.did("enchant");
    call.tellHero(piece.hero);
}

// Takes diamonds in place of items, for exactly what is missing. Fractions of the price are
// dropped: 25 missing at 0.5 each cost 12.
void enchantToTheTop(Call& call) {
    require(call.player.vip("oneKeyEnchant") != 0, levelTooLow);
    WornPiece piece(call);
    call.pay("diamond", static_cast<std::int64_t>(piece.prices["oneKeyCost"].number() * piece.missing()));
    piece.add(piece.missing());
    call.did("enchant");
    call.tellHero(piece.hero);
}

}  // namespace

// Pays back a share of the experience in whole items, going through the table from its last row to
// its first. What one row leaves over goes on to the next. With 135 left and items worth 50 and
// then 10, that makes two and three; the last 5 are lost.
void returnEnchantMaterial(Call& call, double experience) {
    double left = experience * call.tables["enchant_return"]["rate"].number();
    std::vector<Value> materials = call.tables["enchant_returnItem"].rows();
    std::reverse(materials.begin(), materials.end());
    for (const Value& material : materials) {
        const double worth = call.tables.row("enchant_stuff", material.text())["enchant_value"].number();
        const auto count = static_cast<std::int64_t>(left / worth);
        call.gain(material.text(), count);
        left -= static_cast<double>(count) * worth;
    }
}

Family enchanting() {
    return {.requests = {{request::EQUIP_ENCHANT, enchant}, {request::EQUIP_ONE_KEY_ENCHANT, enchantToTheTop}}};
}
