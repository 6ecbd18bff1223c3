/*
 * Answers questions about equipment from the configuration, the player's stock and the hero's
 * record: what a piece gives, whether it can be crafted, and how far it can be enchanted. Crafting
 * is judged in two ways, by an item's own recipe and by the whole tree below it, and both end in
 * firstShortage, which compares a list of needs with the stock. Enchanting rests on the level
 * tables of fightTables, chosen by equipment rank. The summary of a hero's six slots builds on the
 * same functions, and whyNothingToEnhance turns its counts into a reason.
 */
#include "app/data/EquipData.h"

#include <algorithm>
#include <tuple>

#include "app/battle/FightTables.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/HeroData.h"
#include "app/util/Localizable.h"
#include "core/Log.h"

Module<EquipData> equipData{"app/data/EquipData"};

std::vector<std::string> getAllEquip(std::string_view heroId, int rank) {
    return fightTables().getAllEquip(heroId, rank);
}

Value getEquipConf(std::string_view id) { return config("item_equip")[id]; }

namespace {

std::optional<int> equipNumber(std::string_view id, std::string_view field) {
    const Value number = config("item_equip")[id][field];
    // Nothing is kept apart from 0, so callers choose their own fallback with value_or.
    if (!number) return {};
    return number.whole();
}

}  // namespace

std::optional<int> getEquipRank(std::string_view id) { return equipNumber(id, "rank"); }
std::optional<int> getEquipWearLv(std::string_view id) { return equipNumber(id, "WearLv"); }
Value getEquipAtt(std::string_view id) { return config("item_equip")[id]["att"]; }

Value EquipData::getEquipAtt(std::string_view id) const {
    // The leading :: picks the free function; without it the method would call itself without end.
    // A piece without attributes gives a new empty table, so the caller can always set fields.
    const Value attributes = ::getEquipAtt(id);
    return attributes ? attributes.copy() : Value::table();
}

// --- crafting

CraftList getEquipCraftList(std::string_view id) {
    const Value row = getItemConfById(id);
    CraftList found;
    // A recipe goes before Access when an item has both.
    if (row["Synthesis_list"].isTable()) {
        found.way = CraftList::Recipe;
        row["Synthesis_list"].eachEntry([&](std::string_view ingredient, const Value& count) {
            const double amount = count.number();
            const bool shard = isItemEquipShard(ingredient) || isItemScrollShard(ingredient);
            // Shards keep their count in one entry. Other ingredients are split into single
            // pieces, 16 at most: 3 of one make three entries of 1, and 40 make sixteen. This list
            // is therefore for display and not for counting needs.
            if (shard || amount <= 1) return found.recipe.push_back({std::string(ingredient), amount});
            // The board shows each piece in a place of its own.
            found.recipe.insert(found.recipe.end(), static_cast<std::size_t>(std::min(amount, 16.0)),
                                {std::string(ingredient), 1});
        });
    } else if (row["Access"]) {
        found.way = CraftList::Stages;
        found.access = row["Access"];
    }
    return found;
}

namespace {

// What a craft uses down the whole tree of recipes: what is owned is taken before more is made of it.
class CraftNeeds {
public:
    // Adds to needs what `count` pieces of the item use up. With 5 wanted and 2 owned, the 2 are
    // noted as used and 3 are left to make; if the recipe asks for 2 of an ingredient, that one is
    // visited with 6. Pieces that are made on the way do not appear themselves, only what goes
    // into them.
    void visit(const std::string& id, double count) {
        // What other branches have already claimed is taken off the stock, so that no piece is
        // used twice: of 4 owned with 3 claimed, 1 is spare. Once more is needed than owned, this
        // is negative and nothing is taken.
        const double spare = std::min(count, getItemNum(id) - needed(id));
        if (spare > 0) {
            add(id, spare);
            count -= spare;
        }
        if (count <= 0) return;
        const Value recipe = getItemConfById(id)["Synthesis_list"];
        // What leads back to itself cannot be made, and has to be found.
        const bool isOpen = std::find(open_.begin(), open_.end(), id) != open_.end();
        // Here the way down ends, and the rest is noted as a need beyond the stock, which
        // firstShortage will then find missing. The depth limit bounds the recursion on long
        // chains.
        if (!recipe.isTable() || isOpen || open_.size() == deepestRecipe) return add(id, count);
        // Must be paired with the pop_back below: open_ holds only the path from the root to this
        // item, so the same ingredient may still occur in separate branches.
        open_.push_back(id);
        recipe.eachEntry([&](std::string_view ingredient, const Value& each) {
            visit(std::string(ingredient), each.number() * count);
        });
        open_.pop_back();
    }

    // One entry for each item, in the order they were first met.
    std::vector<Ingredient> needs;

private:
    static constexpr std::size_t deepestRecipe = 12;

    double needed(std::string_view id) const {
        for (const Ingredient& need : needs)
            if (need.itemId == id) return need.amount;
        return 0;
    }
    void add(const std::string& id, double amount) {
        // Amounts of the same item are summed, because firstShortage compares each entry with the
        // full stock on its own.
        for (Ingredient& need : needs)
            if (need.itemId == id) return (void)(need.amount += amount);
        needs.push_back({id, amount});
    }

    std::vector<std::string> open_;
};

Craftable firstShortage(const std::vector<Ingredient>& needs) {
    // Stops at the first item that falls short: 5 needed and 2 owned gives a missingAmount of 3.
    // An empty list counts as possible, so callers must rule out an item without a recipe
    // beforehand.
    for (const Ingredient& need : needs)
        if (const double owned = getItemNum(need.itemId); owned < need.amount)
            return {false, need.itemId, need.amount - owned};
    return {true, {}, 0};
}

}  // namespace

std::vector<Ingredient> getCraftEquips(std::string_view id, int pieces) {
    CraftNeeds craft;
    craft.visit(std::string(id), pieces);
    // A single entry can mean that the item itself is in stock or has no recipe, but also that its
    // recipe comes down to one kind of ingredient.
    if (craft.needs.size() < 2) return {};
    return craft.needs;
}

Craftable canCraftEquip(std::string_view id) {
    const std::vector<Ingredient> needs = getCraftEquips(id);
    // An empty list has to be caught here, since firstShortage would call it possible.
    return needs.empty() ? Craftable{} : firstShortage(needs);
}

Craftable canCraftEquipImmediately(std::string_view id) {
    const Value recipe = getItemConfById(id)["Synthesis_list"];
    if (!recipe.isTable()) return {};
    std::vector<Ingredient> needs;
    recipe.eachEntry([&](std::string_view ingredient, const Value& count) {
        needs.push_back({std::string(ingredient), count.number()});
    });
    return firstShortage(needs);
}

// Neither test covers the other. The first finds recipes with one kind of ingredient, for which
// getCraftEquips returns nothing; the second finds those whose ingredients must be made first.
bool canGetEquipByCraft(std::string_view id) { return canCraftEquipImmediately(id) || canCraftEquip(id); }

EquipNeed getEquipNeed(std::string_view id, int heroLevel) {
    const bool owned = getItemNum(id) > 0;
    // The recipes are looked at only when the piece is not owned. A missing WearLv counts as 0 and
    // so sets no demand.
    return {owned, !owned && canGetEquipByCraft(id), getEquipWearLv(id).value_or(0) > heroLevel};
}

double getCombineCost(std::string_view id) { return getItemConfById(id)["Synthesis_cost"]["gold"].number(); }
bool canCraft(std::string_view id) { return getItemConfById(id)["Synthesis_list"].present(); }

// --- enchanting

Value getEnhantAtt(std::string_view id) { return config("enchant_enchant")[id]["attr_enchant"]; }

EnchantedAttributes getEnchantedAttributes(std::string_view id, int enchantLevel) {
    // Taken through the EquipData method for its copy: the loop below adds fields to `own`, which
    // must not reach the configuration.
    EnchantedAttributes attributes{equipData->getEquipAtt(id), {}};
    if (enchantLevel <= 0) return attributes;
    attributes.extra = Value::table();
    getEnhantAtt(id).eachEntry([&](std::string_view name, const Value& perLevel) {
        // An attribute that only enchanting gives gets a 0 here, so that it has an entry in `own`
        // beside the one in `extra`. A gain of 4 for each level makes 12 at level 3.
        if (!attributes.own.has(name)) attributes.own.set(name, 0);
        attributes.extra.set(name, perLevel.number() * enchantLevel);
    });
    return attributes;
}

double getEnchantValue(std::string_view itemId) { return config("enchant_stuff")[itemId]["enchant_value"].number(); }

std::vector<ItemView> getEnchantItems() {
    std::vector<ItemView> materials, others;
    for (ItemView& item : itemData->getAllData()) {
        // Type 3 makes up the first group, types 1 and 2 the second, and anything else is left
        // out.
        const int type = item.config["enchantType"].whole();
        if (type == 3)
            materials.push_back(std::move(item));
        else if (type == 1 || type == 2)
            others.push_back(std::move(item));
    }
    std::sort(materials.begin(), materials.end(),
              [](const ItemView& a, const ItemView& b) { return std::tie(a.rank, a.key) < std::tie(b.rank, b.key); });
    const auto worth = [](const ItemView& item) {
        return std::tuple(item.config["enchant_value"].number(), item.rank, item.config["price"]["gold"].number());
    };
    // Ordered by enchant value, then rank, then gold price, the cheapest to give away first. Items
    // equal in all three keep the order in which getAllData lists them.
    std::stable_sort(others.begin(), others.end(),
                     [&](const ItemView& a, const ItemView& b) { return worth(a) < worth(b); });
    materials.insert(materials.end(), std::make_move_iterator(others.begin()), std::make_move_iterator(others.end()));
    return materials;
}

std::string getEnchantStageName(int level) {
    // Level 0 takes its name from the client's texts, not from the table of stage names.
    if (level == 0) return LocalizedString("enchant.stageName0un");
    return config("enchant_stageName")[std::to_string(level)]["name"].text();
}

int getMaxEnchantLevel(int equipRank) { return fightTables().enchantLevels(equipRank).count(); }

int getEnchantLevelByExp(int equipRank, double exp) { return fightTables().enchantLevels(equipRank).completedBy(exp); }

double getEnchantExpByLevel(int equipRank, int level) {
    // `level` is the one already reached, and the step to the next is asked for: level 0 needs
    // step 1, level 3 needs step 4.
    return fightTables().enchantLevels(equipRank).needed(level + 1);
}

double getEnchantExpForCurLevel(int equipRank, double exp) {
    const ed::Levels& levels = fightTables().enchantLevels(equipRank);
    const int level = levels.completedBy(exp);
    // The bar of the highest level stays full.
    return level == levels.count() ? levels.needed(level) : exp - levels.upTo(level);
}

double getEnchantCostPerExp(int equipRank) {
    return config("enchant_cost")[std::to_string(equipRank)]["cost"].number();
}

double getOneKeyCost(int equipRank, double exp) {
    const ed::Levels& levels = fightTables().enchantLevels(equipRank);
    // The experience still lacking, times the price of one point: with 300 for all levels, 250
    // gained and a oneKeyCost of 2, the result is 100.
    return (levels.upTo(levels.count()) - exp) *
           config("enchant_cost")[std::to_string(equipRank)]["oneKeyCost"].number();
}

EquipData::EnhanceInfo EquipData::getEquipEnhanceInfo(const Value& hero) const {
    const std::vector<std::string> ids = getAllEquip(hero["heroId"].text(), rankOf(hero));
    EnhanceInfo info;
    for (std::size_t slot = 0; slot < 6; ++slot) {
        const Value worn = hero["equip"][std::to_string(slot)];
        if (!worn.isTable()) {
            ++info.noEquipCount;
            continue;
        }
        ++info.equipCount;
        // The rank comes from the piece that the hero's rank assigns to this slot, not from the
        // worn record. A slot without an id, or a piece without a rank, becomes 0 and is counted
        // as too low.
        const int rank = slot < ids.size() ? getEquipRank(ids[slot]).value_or(0) : 0;
        if (rank < 1)
            ++info.rankLowCount;
        else if (getEnchantLevelByExp(rank, worn["enchantExp"]["expAll"].number()) >= getMaxEnchantLevel(rank))
            ++info.maxEnhancedCount;
        else
            ++info.enhanceableCount;
    }
    // Each slot is either empty or worn, so noEquipCount and equipCount make six; each worn one
    // falls under exactly one of the other three counts.
    return info;
}

std::optional<EquipData::Reason> EquipData::whyNothingToEnhance(const Value& hero) const {
    const EnhanceInfo info = getEquipEnhanceInfo(hero);
    if (info.enhanceableCount > 0) return {};
    // Has to come before the comparisons below: with nothing worn, 0 == 0 would pass for a low
    // rank.
    if (info.equipCount == 0) return UNABLE_ENHANCE_NO_EQUIP;
    if (info.rankLowCount == info.equipCount) return UNABLE_ENHANCE_LOW_RANK;
    if (info.maxEnhancedCount == info.equipCount) return UNABLE_ENHANCE_FULL_ENHANCED;
    // Reached by a mixture, such as five worn pieces of which two are too low and three are at
    // their highest level.
    return UNABLE_ENHANCE_NO_ENHANCEABLE_EQUIP;
}
