// Equipment, scrolls, shards, soul stones, everything else in the bag, and enchanting.
//
// Recipes never go deeper than three steps, whatever the tier:
//   white   drops from stages
//   green   two white pieces
//   blue    a green piece and a scroll, which shards make as well
//   purple  a blue piece and shards

#include <algorithm>
#include <array>
#include <cmath>
#include <map>

#include "app/data/ShopKinds.h"
#include "content/data/Game.h"

namespace {

// These bounds split the tiers into 1 to 3, 4 to 6, and 7 upwards. recipe, addParts and partOf all
// go by them, so the parts a recipe asks for are the ones that get made.
constexpr int lastGreenTier = 3, lastBlueTier = 6;
constexpr int shardsOfScroll = 5;
// Of one thing; more is lost.
constexpr int mostInBag = 9999;

// Makes the item rows from gear.txt and tiers.txt, both read once on construction. addEquipment is
// called for each pair of tier and kind and writes the piece, its recipe and, through addParts,
// the items the recipe needs. The ids are joined from the same number, which is what ties these
// rows together.
struct ItemMaker {
    explicit ItemMaker(Game& game) : game(game), gear(game.rows("gear.txt")), tiers(readTiers(game)) {}

    // For a kind numbered "03", tier 4 gives "403". addRanks and partOf join the same two pieces
    // on their own, so a change here has to be made there too.
    static std::string number(int tier, const Value& kind) { return std::to_string(tier) + kind["no"].text(); }

    Value item(const std::string& name, int rank, const char* type, double price) const {
        return Value::table({{"name", name},
                             {"rank", rank},
                             {"type", type},
                             {"price", Value::table({{"gold", price}})},
                             {"num_limit", mostInBag}});
    }

    // Writes the value to the row and to enchant_stuff together, so that the two cannot drift
    // apart.
    void offerForEnchanting(Value& row, const std::string& id, int enchantType, double value) {
        row.set("enchantType", enchantType);
        row.set("enchant_value", value);
        game.table("enchant_stuff").set(id, Value::table({{"enchant_value", value}}));
    }

    // Gives an empty value for tier 1, which the caller takes as "cannot be made". Tiers 2 and 3
    // take the white piece of their own kind and the one four rows further in gear.txt, wrapping
    // at the end: with twelve kinds, index 10 pairs with index 2. The number of kinds must not
    // divide four, or a piece would be its own partner.
    Value recipe(const Tier& tier, std::size_t kind) const {
        const std::string no = gear[kind]["no"].text();
        const std::string partner = gear[(kind + 4) % gear.size()]["no"].text();
        if (tier.number == 1) return {};
        if (tier.number <= lastGreenTier) return Value::table({{"equip_1" + no, 1}, {"equip_1" + partner, 1}});
        // Starts from the last green tier whatever the blue tier is, which keeps the recipes
        // short. For kind "03", tier 5 needs equip_303 and scroll_503, not the piece of tier 4.
        const std::string green = "equip_" + std::to_string(lastGreenTier) + no;
        const std::string mine = number(tier.number, gear[kind]);
        if (tier.number <= lastBlueTier) return Value::table({{green, 1}, {"scroll_" + mine, 1}});
        // Nothing but parts: players put them together where they see no other ingredient.
        return Value::table({{"equip_shard_" + mine, 10 + 5 * (tier.quality - 4)}});
    }

    void addEquipment(const Tier& tier, std::size_t kind) {
        const std::string id = "equip_" + number(tier.number, gear[kind]);
        const std::string noun = game.say(gear[kind]["name"].text());
        Value row = item(game.say("{tier} {gear}", {{"tier", tier.name}, {"gear", noun}}), tier.quality, "equip",
                         50 * std::pow(tier.number, 2));
        row.set("id", id);
        row.set("WearLv", tier.level);
        row.set("desp",
                game.say("{gear} {tier}", {{"gear", game.say(gear[kind]["says"].text())}, {"tier", tier.says}}));
        Value att = Value::table(), gain = Value::table(), listed = Value::list();
        readAmounts(gear[kind]["attributes"].text()).eachEntry([&](std::string_view name, const Value& unit) {
            // Healing is a share, told in per cent.
            const double steps = name == "hlp" ? 100 : 1;
            // Rounds to whole steps, but never below one, so that small amounts do not vanish. For
            // an attribute of 21 the 12 per cent gain is 2.52 and becomes 3. For hlp the step is a
            // hundredth: 0.03 would gain 0.0036 and gets 0.01.
            const auto rounded = [steps](double amount) { return std::max(1.0, std::round(amount * steps)) / steps; };
            const double amount = rounded(unit.number() * tier.number);
            att.set(name, amount);
            gain.set(name, rounded(amount * 0.12));
            listed.append(name);
        });
        row.set("att", att);
        row.set("Sort_type", listed);
        // Indexed by quality without a check, so tiers.txt has to keep to 0 to 5. Quality 3 is
        // worth 30.
        offerForEnchanting(row, id, 2, std::array{1, 2, 8, 30, 80, 150}[tier.quality]);
        // Tier 1 is skipped here, as its recipe is empty. The cost grows with the square of the
        // tier: 2400 gold at tier 4.
        if (const Value parts = recipe(tier, kind)) {
            row.set("Synthesis_list", parts);
            row.set("Synthesis_cost", Value::table({{"gold", 150 * std::pow(tier.number, 2)}}));
        }
        game.table("item_equip").set(id, row);
        game.table("enchant_enchant").set(id, Value::table({{"attr_enchant", gain}}));
        addParts(tier, kind, row["name"].text());
    }

    // Tiers up to 3 fall through both branches, as their recipes use whole pieces. Tiers 4 to 6
    // get a scroll and its shards, higher ones the shards of the piece itself. The product name
    // arrives translated and is put into the translated patterns.
    void addParts(const Tier& tier, std::size_t kind, const std::string& product) {
        const std::string no = number(tier.number, gear[kind]);
        const double price = 20 * tier.number;
        if (tier.number > lastBlueTier) {
            Value shard = item(game.say("Shard: {item}", {{"item", product}}), tier.quality, "equipShard", price);
            shard.set("desp", game.say("Collect enough of them to put the whole together."));
            // Points from the shard to what it becomes; how many are needed stands in the recipe
            // of the product.
            shard.set("Synthesis", "equip_" + no);
            game.table("item_equip_shard").set("equip_shard_" + no, shard);
        } else if (tier.number > lastGreenTier) {
            Value scroll = item(game.say("Pattern: {item}", {{"item", product}}), tier.quality, "scroll", 5 * price);
            scroll.set("desp", game.say("Shows how to make {item}.", {{"item", product}}));
            // The scroll is made from shards in turn, which is the third step of a blue recipe. At
            // tier 5 a shard is priced at 100, the scroll at 500, and making it costs 1000.
            scroll.set("Synthesis_list", Value::table({{"scroll_shard_" + no, shardsOfScroll}}));
            scroll.set("Synthesis_cost", Value::table({{"gold", 10 * price}}));
            game.table("item_scroll").set("scroll_" + no, scroll);
            Value shard =
                item(game.say("Piece of a pattern: {item}", {{"item", product}}), tier.quality, "scrollShard", price);
            shard.set("desp", game.say("Collect enough of them to put the whole together."));
            shard.set("Synthesis", "scroll_" + no);
            game.table("item_scroll_shard").set("scroll_shard_" + no, shard);
        }
    }

    void addThings() {
        for (const Value& thing : game.rows("items.txt")) {
            const std::string id = thing["id"].text();
            Value row = item(game.say(thing["name"].text()), thing["rank"].whole(), thing["type"].text().c_str(),
                             thing["price"].number());
            row.set("icon", id);
            row.set("params", thing["amount"].number());
            row.set("desp", game.say(thing["desp"].text()));
            // The same amount serves as the item's params and as its enchanting value.
            if (thing.has("enchants")) offerForEnchanting(row, id, 3, thing["amount"].number());
            game.table("item_item").set(id, row);
        }
        for (const Value& bag : game.rows("bags.txt")) {
            Value row = item(game.say(bag["name"].text()), bag["rank"].whole(), "bag", 100);
            row.set("icon", bag["id"]);
            row.set("openLv", bag["openLv"].number());
            row.set("desp", game.say(bag["desp"].text()));
            // An amount of zero or less in a bag stops the build, since readAmounts throws on it.
            row.set("content", readAmounts(bag["content"].text()));
            game.table("bag").set(bag["id"].text(), row);
        }
    }

    // Takes its heroes from heroConfig_hero, which must be filled by then; entries without a
    // summonStar get no stone.
    void addSoulStones() {
        game.table("heroConfig_hero").eachEntry([&](std::string_view id, const Value& hero) {
            if (!hero.has("summonStar")) return;
            // Cuts off "hero" and keeps the underscore: "hero_1234" becomes "soul_1234".
            const std::string soul = "soul" + std::string(id.substr(4));
            // One above the stars, so a hero of three stars has a stone of rank 4 at a price of
            // 400.
            const int rank = hero["summonStar"].whole() + 1;
            Value row = item(game.say("Soul Stone: {hero}", {{"hero", hero["name"].text()}}), rank, "soul", 100 * rank);
            row.set("hero", id);
            row.set("desp", game.say("Calls {hero} to your side, and lets him or her rise to more stars.",
                                     {{"hero", hero["name"].text()}}));
            game.table("item_soul").set(soul, row);
        });
    }

    void addEnchanting() {
        constexpr std::array names{"Polished", "Honed", "Gleaming", "Singing", "Perfect"};
        // How many stages each quality allows; none may exceed the number of names, or a stage
        // would have no name.
        constexpr std::array levels{1, 3, 4, 5, 5};
        constexpr std::array firstStep{5, 20, 60, 180, 400};
        for (std::size_t level = 1; level <= names.size(); ++level) {
            game.table("enchant_stageName")
                .set(std::to_string(level), Value::table({{"name", game.say(names[level - 1])}}));
        }
        for (std::size_t quality = 1; quality <= levels.size(); ++quality) {
            Value steps = Value::table();
            for (int level = 1; level <= levels[quality - 1]; ++level) {
                // Grows evenly with the stage: quality 3 needs 60, 120, 180 and 240.
                steps.set(std::to_string(level), firstStep[quality - 1] * level);
            }
            const std::string key = std::to_string(quality);
            game.table("enchant_rank").set(key, Value::table({{"stageValue", steps}, {"time", levels[quality - 1]}}));
            // Rises with the square of the quality, from 20 at quality 1 to 500 at quality 5.
            game.table("enchant_cost").set(key, Value::table({{"cost", 20 * quality * quality}, {"oneKeyCost", 1}}));
        }
    }

    Game& game;
    std::vector<Value> gear;
    std::vector<Tier> tiers;
};

// Uses the size before each insertion for the key, so the keys run from "1" without gaps and keep
// the order of the values.
Value asNumbered(const std::vector<Value>& values) {
    Value table = Value::table();
    for (const Value& value : values) table.set(std::to_string(table.size() + 1), value);
    return table;
}

}  // namespace

// For a kind "03", tier 2 gives equip_203, tier 5 gives scroll_shard_503 and tier 7 gives
// equip_shard_703.
std::string partOf(int tier, std::string_view kindNumber) {
    const char* kind = tier <= lastGreenTier ? "equip_" : tier <= lastBlueTier ? "scroll_shard_" : "equip_shard_";
    return kind + std::to_string(tier) + std::string(kindNumber);
}

// The soul stones need the heroes to be in place, while the equipment made here is what
// addHeroProgress reads next.
void addItems(Game& game) {
    ItemMaker maker(game);
    for (const Tier& tier : maker.tiers) {
        for (std::size_t kind = 0; kind < maker.gear.size(); ++kind) maker.addEquipment(tier, kind);
    }
    maker.addThings();
    maker.addSoulStones();
    maker.addEnchanting();
}

// Turns two relations around before writing anything: which stages drop an item, and which
// products use it. The results go to the item rows and the itemDetail tables. Stages, items and
// shop names must be complete by now, because later additions would not be seen.
void addItemSources(Game& game) {
    constexpr std::array tables{"item_equip", "item_scroll", "item_equip_shard", "item_scroll_shard", "item_item"};

    // Lists of pairs instead of maps, so ids stay in the order in which they were first met.
    std::vector<std::pair<std::string, std::vector<Value>>> stages, products;
    // Adds to the entry of an id or opens a new one at the end. Repeats are not filtered: a stage
    // that lists an id twice appears twice.
    const auto note = [](auto& index, const std::string& id, const Value& value) {
        auto found = std::ranges::find(index, id, [](const auto& entry) { return entry.first; });
        if (found == index.end()) found = index.insert(index.end(), {id, {}});
        found->second.push_back(value);
    };
    game.table("stageConfig_stage").eachEntry([&](std::string_view stage, const Value& row) {
        // Won once, it is no place to look for more.
        if (stage.starts_with("stageND_")) return;
        row["lootDisplay"].eachItem([&](const Value& id) { note(stages, id.text(), stage); });
    });
    for (const char* table : tables) {
        game.table(table).eachEntry([&](std::string_view product, const Value& row) {
            // The product is filed under each of its parts, so a scroll shard leads to its scroll
            // and the scroll to the blue piece.
            row["Synthesis_list"].eachEntry(
                [&](std::string_view part, const Value&) { note(products, std::string(part), product); });
        });
    }

    for (const auto& [id, where] : stages) {
        Value list = Value::list(where);
        for (const char* table : tables) {
            if (Value row = game.table(table)[id]) row.set("Access", list);
        }
        // Soul stones carry their stages in their own row and get no entry in itemDetail_access;
        // the other drops do.
        if (Value soul = game.table("item_soul")[id]) {
            soul.set("Access", list);
        } else {
            game.table("itemDetail_access").set(id, Value::table({{"stage", asNumbered(where)}}));
        }
    }
    for (const auto& [id, made] : products) {
        game.table("itemDetail_equip").set(id, Value::table({{"equip", asNumbered(made)}}));
    }
    // Soul stones that no stage drops are told by the shop that sells them.
    const Value titles = game.table("shop_name");
    for (const Value& good : game.rows("goods.txt")) {
        Value soul = game.table("item_soul")[good["item"].text()];
        const auto shop = std::ranges::find(shopKinds, good["shop"].text(), &ShopKind::type);
        // A stone with stages keeps those as its source, and the first titled shop in goods.txt
        // wins over later ones.
        if (soul.has("Access") || soul.has("loopDesp") || shop == std::end(shopKinds) || !shop->title) continue;
        soul.set("loopDesp", titles[shop->title]["name"]);
    }
    for (auto& [id, soul] : game.table("item_soul").entries()) {
        // Has to come last: it fills in the stones for which neither a stage nor a shop was found
        // above.
        if (!soul.has("Access") && !soul.has("loopDesp")) soul.set("loopDesp", game.say("Golden chest in the tavern"));
    }
}
