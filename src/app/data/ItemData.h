#pragma once
// What the player owns, in seven buckets by kind of item, and everything the game asks about an item
// id: its kind, name, rank, price, recipe and where it is found.
//
// Ids that are no items (heroes, currencies, heads) have no bucket and count as 0.

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Module.h"
#include "core/Notification.h"
#include "core/Value.h"

// In the order in which an id is tested; the first kind that fits holds.
enum class ItemKind { Equip, Scroll, EquipShard, ScrollShard, Item, Soul, Bag };

bool isItemEquip(std::string_view id);
bool isItemScroll(std::string_view id);
bool isItemEquipShard(std::string_view id);
bool isItemScrollShard(std::string_view id);
bool isItem(std::string_view id);
bool isItemSoul(std::string_view id);
bool isBag(std::string_view id);
std::optional<ItemKind> itemKind(std::string_view id);

// One row of an item list. `config` is the item's stored row of the configuration, for what only some
// kinds have (wear level, attributes, icon, hero ...).
struct ItemView {
    std::string key;
    double number = 0;
    std::string name;
    int rank = 0;
    ItemKind kind;
    Value config;
};

class ItemData {
public:
    ItemData();

    double count(std::string_view id) const;
    // From item id to count.
    Value bucket(ItemKind kind) const { return buckets_[static_cast<std::size_t>(kind)]; }
    double getSweepCardNum() const { return count("stuff_012"); }
    // The first summoning can be shown.
    bool checkGuideSummon() const;

    // --- lists of the package, shard, sale and enchanting screens, in their orders
    std::vector<ItemView> getEquipData() const;
    std::vector<ItemView> getScrollData() const;
    std::vector<ItemView> getEquipShardData() const;
    std::vector<ItemView> getScrollShardData() const;
    std::vector<ItemView> getShardData() const;
    std::vector<ItemView> getItemData() const;
    std::vector<ItemView> getSoulData() const;
    std::vector<ItemView> getPackageAllData() const;
    std::vector<ItemView> getAllData() const;
    std::vector<std::string> getSaleItems() const;

private:
    enum class Change { Set, Gain, Spend };

    void fromDic(const Value& reply);
    void apply(const Value& items, Change change);
    std::vector<ItemView> list(std::initializer_list<ItemKind> kinds, void (*sort)(std::vector<ItemView>&)) const;

    Value buckets_[7];
    bool soulsAnnounced_ = false;
    Subscription replies_;
};

extern Module<ItemData> itemData;

double getItemNum(std::string_view id);
double getHeroSoulNum(std::string_view heroId);

// The look-ups that hand out records of the configuration give the stored ones: only to be read.

// Of an item, a gift bag or a hero.
Value getItemConfById(std::string_view id);
// The id itself when nothing names it.
std::string getItemName(std::string_view id);
std::optional<int> getItemRank(std::string_view id);
std::string getItemDesp(std::string_view id);
// An attribute's amount as players read it: some are fractions, some per cent.
std::string formatAttribute(std::string_view name, double amount);
// What a combination of heroes gives, {attr, type, value}: "Health +6%".
std::string formatBonus(const Value& bonus);
double getItemPrice(std::string_view id);
// The most that the package holds; nothing without a limit.
std::optional<int> getItemNumLimit(std::string_view id);

// --- shards
int getSynthesisItemNum(std::string_view shardId);
double getSynthesisItemCombineCost(std::string_view shardId);
bool canShardBeCombined(std::string_view id);
std::string getScrollIdByShardId(std::string_view shardId);

// --- what an item is good for and where it comes from
Value getDetailSynConfig(std::string_view id);
Value getDetailWearableConfig(std::string_view id);
struct ItemAccess {
    // Ids. Without any there may be a text.
    std::vector<Value> stages;
    std::string text;
};
ItemAccess getDetailAccessConfig(std::string_view id);

void sortItems(std::vector<ItemView>& items);
void sortSharedItems(std::vector<ItemView>& shards);
