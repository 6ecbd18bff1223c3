// Selling, combining, crafting and using items.

#include "server/requests/Families.h"
#include "server/requests/Tavern.h"
#include "server/requests/Town.h"

namespace {

// Each kind is looked up before it is paid, so an id the tables lack stops the request. The gold
// is price times count: 3 pieces at 50 bring 150.
void sell(Call& call) {
    for (const auto& [id, count] : call.counts(0)) {
        const Value row = call.tables.item(id);
        require(row.present(), unknownThing);
        call.pay(id, count);
        call.gain("gold", row["price"]["gold"].integer() * count);
    }
}

// The row tells what one piece takes, so ingredients and gold are both multiplied by count: at 20
// shards and 500 gold a piece, 3 pieces take 60 shards and 1500 gold. An item without a table of
// ingredients cannot be made.
void make(Call& call, const std::string& id, std::int64_t count) {
    const Value row = call.tables.item(id);
    require(row["Synthesis_list"].isTable(), unknownThing);
    for (const auto& [ingredient, needed] : row["Synthesis_list"].entries())
        call.pay(ingredient, needed.integer() * count);
    call.pay("gold", row["Synthesis_cost"]["gold"].integer() * count);
    call.gain(id, count);
}

void craft(Call& call) { make(call, call.text(0), 1); }

void summon(Call& call, const std::string& soul) {
    const std::string heroId = call.tables.row("item_soul", soul)["hero"].text();
    require(!call.player.heros().has(heroId), unknownThing);
    // The hero's own row names the star it is summoned at, and the row of that star holds both
    // prices, stones and gold.
    const Value star =
        call.tables.row("heroConfig_star", call.tables.row("heroConfig_hero", heroId)["summonStar"].integer());
    call.pay(soul, star["soul"].integer());
    call.pay("gold", star["gold"]["summon"].integer());
    call.gain(heroId, 1);
    // Must follow the gain, since ownHero looks for the hero among those the player has.
    call.tellHero(call.ownHero(heroId));
    announce(call, "newHero", {heroId});
}

// Soul stones become their hero, shards the piece or pattern they belong to.
void combine(Call& call) {
    // The id names the part, and "Synthesis" in its row names the whole that make builds. The
    // second parameter counts wholes, not parts; for soul stones it is not looked at.
    const std::string id = call.text(0);
    if (id.starts_with("soul_")) return summon(call, id);
    const Value whole = call.tables.item(id)["Synthesis"];
    require(whole.present(), unknownThing);
    // Players may ask for none of it.
    require(!call.parameter(1).sameId(0), noMaterial);
    make(call, whole.text(), call.count(1));
}

// --- using

// The one kind of item that the request names, paid for.
std::pair<std::string, std::int64_t> usedItem(Call& call) {
    const Call::Counts counts = call.counts(0);
    require(counts.size() == 1, badParameters);
    call.pay(counts[0].first, counts[0].second);
    return counts[0];
}

void openBag(Call& call, const std::string& id, std::int64_t count) {
    const Value row = call.tables.row("bag", id);
    require(call.player.level() >= row["openLv"].integer(), levelTooLow);
    const auto content = row["content"].entries();
    Value found = Value::table();
    for (std::int64_t i = 0; i < count; ++i) {
        // A "bagRandom" bag gives a single entry of its content, drawn anew for every bag opened,
        // so three bags may bring three things or one thing thrice. Other bags give all their
        // entries. Amounts add up in `found` and are gained together after the last bag.
        const bool holdsOne = id.starts_with("bagRandom");
        const std::size_t only = holdsOne ? call.anyOf(content.size()) : 0;
        for (std::size_t place = 0; place < content.size(); ++place) {
            if (holdsOne && place != only) continue;
            found.set(content[place].first, found[content[place].first].integer() + content[place].second.integer());
        }
    }
    call.gain(found);
    call.info.set("useBag", found);
}

void use(Call& call) {
    const auto [id, count] = usedItem(call);
    if (id.starts_with("bag")) return openBag(call, id, count);
    const Value row = call.tables.row("item_item", id);
    const std::string type = row["type"].text();
    require(type.find("Box") != std::string::npos, unknownThing);
    const Chest& chest = type.starts_with("gold") ? bronzeChest : goldenChest;
    // One item may stand for several draws: with "params" 10, using 2 items draws 20 times.
    call.info.set("box", drawFrom(call, chest, row["params"].integer() * count));
}

void gainFrom(Call& call, const char* type) {
    const auto [id, count] = usedItem(call);
    const Value row = call.tables.row("item_item", id);
    // The type is at once the kind of item asked for and the id of the currency gained, so an item
    // of another type is refused.
    require(row["type"].sameId(type), unknownThing);
    call.gain(type, row["params"].integer() * count);
}

void useStaminaItem(Call& call) {
    // Looks at the stock before the item is used: exactly at the ceiling one may still use it, and
    // the gain may carry the stock past it.
    require(call.player.amount("strength") <= staminaCeiling, staminaFull);
    gainFrom(call, "strength");
}

void useSkillPointItem(Call& call) { gainFrom(call, "skillPoint"); }

}  // namespace

Family items() {
    return {.requests = {{request::SALE_ITEM, sell},
                         {request::COMBINE_SHARD, combine},
                         {request::COMBINE_ITEM, craft},
                         {request::USE_ITEM_NEW, use},
                         {request::USE_SKILLPOINT_ITEM, useSkillPointItem},
                         {request::ITEM_USE_STRENGTHITEM, useStaminaItem}}};
}
