#pragma once
// Equipment: six pieces for each rank of a hero, their recipes and their enchanting.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "app/data/ItemData.h"
#include "core/Module.h"

// The six equipment ids of a hero at a rank; slot k wears entry k.
std::vector<std::string> getAllEquip(std::string_view heroId, int rank);
// The stored record; only to be read.
Value getEquipConf(std::string_view id);
std::optional<int> getEquipRank(std::string_view id);
std::optional<int> getEquipWearLv(std::string_view id);
Value getEquipAtt(std::string_view id);

// --- crafting
struct Ingredient {
    std::string itemId;
    double amount = 0;
};
// How an item is obtained: by its recipe, in stages, or not at all.
struct CraftList {
    enum Way { Recipe = 1, Stages = 2, Nowhere = 3 } way = Nowhere;
    std::vector<Ingredient> recipe;
    Value access;
};
CraftList getEquipCraftList(std::string_view id);
// Everything the craft uses down the whole recipe tree; empty when that is not more than one kind of item.
std::vector<Ingredient> getCraftEquips(std::string_view id, int pieces = 1);
struct Craftable {
    bool possible = false;
    // The first item that is short.
    std::string missing;
    double missingAmount = 0;
    explicit operator bool() const { return possible; }
};
Craftable canCraftEquip(std::string_view id);
// From the item's own recipe alone.
Craftable canCraftEquipImmediately(std::string_view id);
bool canGetEquipByCraft(std::string_view id);
// Of a piece that a hero of this level does not wear.
struct EquipNeed {
    bool owned = false, craftable = false, tooLow = false;

    bool canBeMet() const { return (owned || craftable) && !tooLow; }
};
EquipNeed getEquipNeed(std::string_view id, int heroLevel);
double getCombineCost(std::string_view id);
bool canCraft(std::string_view id);

// --- enchanting
// The gain for each enchant level, by attribute.
Value getEnhantAtt(std::string_view id);
// What a piece gives, and what enchanting has added. Both name every attribute; no `extra` without a level.
struct EnchantedAttributes {
    Value own, extra;
};
EnchantedAttributes getEnchantedAttributes(std::string_view id, int enchantLevel);
// What may be given away for enchant experience: materials first.
std::vector<ItemView> getEnchantItems();
double getEnchantValue(std::string_view itemId);
std::string getEnchantStageName(int level);
int getMaxEnchantLevel(int equipRank);
int getEnchantLevelByExp(int equipRank, double exp);
double getEnchantExpByLevel(int equipRank, int level);
double getEnchantExpForCurLevel(int equipRank, double exp);
double getEnchantCostPerExp(int equipRank);
// Diamonds up to the highest level; 0 or less at it.
double getOneKeyCost(int equipRank, double exp);

class EquipData {
public:
    enum Reason {
        UNABLE_ENHANCE_NO_EQUIP = 1,
        UNABLE_ENHANCE_LOW_RANK = 2,
        UNABLE_ENHANCE_FULL_ENHANCED = 3,
        UNABLE_ENHANCE_NO_ENHANCEABLE_EQUIP = 4,
    };
    struct EnhanceInfo {
        int enhanceableCount = 0, equipCount = 0, noEquipCount = 0, rankLowCount = 0, maxEnhancedCount = 0;
    };

    // A copy that the caller may change.
    Value getEquipAtt(std::string_view id) const;
    EnhanceInfo getEquipEnhanceInfo(const Value& hero) const;
    // Nothing when the hero wears something to enchant.
    std::optional<Reason> whyNothingToEnhance(const Value& hero) const;
};

extern Module<EquipData> equipData;
