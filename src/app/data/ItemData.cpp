/*
 * Counts the items that the player owns and describes any item by its id. The id decides the kind,
 * and the kind picks both the bucket with the count and the configuration table with the row.
 * Replies run through fromDic and apply into the buckets, after which listeners are notified. For
 * display, list joins the buckets with their rows and hands the result to one of the sort
 * functions.
 */
#include "app/data/ItemData.h"

#include <algorithm>
#include <tuple>

#include "app/data/ConfigureStorage.h"
#include "app/data/Currency.h"
#include "app/data/HeroData.h"
#include "app/util/Common.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "core/Log.h"

Module<ItemData> itemData{"app/data/ItemData"};

namespace {

// By kind.
constexpr std::string_view tables[] = {
    "item_equip", "item_scroll", "item_equip_shard", "item_scroll_shard", "item_item", "item_soul", "bag"};

// The kind serves as the index, so the names above must stand in the order of the ItemKind values.
Value rowOf(ItemKind kind, std::string_view id) { return config(tables[static_cast<std::size_t>(kind)])[id]; }

}  // namespace

// --- kinds

bool isItemEquip(std::string_view id) { return id.starts_with("equip_") && !isItemEquipShard(id); }
// A shard such as scroll_shard_5 also begins with scroll_, so it has to be ruled out.
bool isItemScroll(std::string_view id) { return id.starts_with("scroll_") && !isItemScrollShard(id); }
bool isItemEquipShard(std::string_view id) { return id.starts_with("equip_shard_"); }
bool isItemScrollShard(std::string_view id) { return id.starts_with("scroll_shard_"); }
// Plain items are known by their place in the table, not by a prefix.
bool isItem(std::string_view id) { return config("item_item").has(id); }
bool isItemSoul(std::string_view id) { return id.starts_with("soul_"); }

bool isBag(std::string_view id) {
    for (std::string_view prefix : {"bagNormal_", "bagRandom_", "bagNormalNum_", "bagRandomNum_"})
        if (id.starts_with(prefix)) return true;
    return false;
}

// The table of plain items is asked before the prefixes of soul stones and bags, so an id listed
// there counts as a plain item whatever it begins with. Equipment, scrolls and their shards are
// settled earlier by prefix alone.
std::optional<ItemKind> itemKind(std::string_view id) {
    if (isItemEquip(id)) return ItemKind::Equip;
    if (isItemScroll(id)) return ItemKind::Scroll;
    if (isItemEquipShard(id)) return ItemKind::EquipShard;
    if (isItemScrollShard(id)) return ItemKind::ScrollShard;
    if (isItem(id)) return ItemKind::Item;
    if (isItemSoul(id)) return ItemKind::Soul;
    if (isBag(id)) return ItemKind::Bag;
    return {};
}

// --- what is owned

ItemData::ItemData() {
    // The buckets become tables before the subscription starts, so the first reply already finds
    // somewhere to write.
    for (Value& bucket : buckets_) bucket = Value::table();
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void ItemData::fromDic(const Value& reply) {
    const Value info = reply["info"];
    if (!info.isTable()) return;
    // Reset for each reply, because the passes below share this flag to announce soul stones once
    // between them.
    soulsAnnounced_ = false;
    const Value items = info["items"], gained = info["gain"]["items"], spent = info["pay"]["items"];
    if (!items && !gained && !spent) return;
    // The order matters: counts are set first, then gains and costs are applied on top. With 10
    // set, 5 gained and 3 spent, 12 remain. Gains precede costs because a cost above the held
    // count is ignored, and a reply may spend what it has just brought.
    apply(items, Change::Set);
    apply(gained, Change::Gain);
    apply(spent, Change::Spend);
    notifications.post(NOTI_ITEM);
}

void ItemData::apply(const Value& items, Change change) {
    if (change == Change::Set && items.isTable()) trace("the bag as the server counts it");
    bool hasSouls = false;
    items.eachEntry([&](std::string_view id, const Value& amount) {
        const std::optional<ItemKind> kind = itemKind(id);
        // An amount that is missing or no number becomes -1 and is skipped by the next test. Zero
        // passes, so the server can set a count to 0.
        const double number = amount.number(-1);
        if (!kind || number < 0) return;
        hasSouls = hasSouls || kind == ItemKind::Soul;
        Value& bucket = buckets_[static_cast<std::size_t>(*kind)];
        const Value held = bucket[id];
        if (change == Change::Set) return bucket.set(id, number);
        if (change == Change::Gain) return bucket.set(id, held.number() + number);
        // A cost that the held count can't cover leaves the count unchanged instead of making it
        // negative.
        if (!held || held.number() < number) return;
        // Spending 2 of 3 leaves 1, while spending all 3 stores an empty Value rather than 0.
        bucket.set(id, held.number() == number ? Value() : Value(held.number() - number));
    });
    if (!hasSouls || soulsAnnounced_) return;
    // Posted by the first pass that carries soul stones, so the later passes of the same reply
    // have not been applied yet. NOTI_ITEM follows when all of them are done.
    soulsAnnounced_ = true;
    notifications.post(NOTI_ITEM_SOUL);
}

double ItemData::count(std::string_view id) const {
    const std::optional<ItemKind> kind = itemKind(id);
    // An id of no known kind has no bucket and counts as 0.
    return kind ? bucket(*kind)[id].number() : 0;
}

double getItemNum(std::string_view id) { return itemData->count(id); }
double getHeroSoulNum(std::string_view heroId) { return getItemNum(getHeroSoulIdById(heroId)); }

bool ItemData::checkGuideSummon() const {
    const double souls = count("soul_1103");
    // Requires at least one stone, so a price of 0 alone is not enough.
    return souls > 0 && !heroData->hasHero("hero_1103") && souls >= getSoulsToSummon("hero_1103");
}

// --- the catalogue

Value getItemConfById(std::string_view id) {
    // Heroes are not an item kind, so their ids fall through to the hero table below.
    if (const std::optional<ItemKind> kind = itemKind(id)) return rowOf(*kind, id);
    return id.starts_with("hero_") ? config("heroConfig_hero")[id] : Value();
}

std::string getItemName(std::string_view id) {
    // Currencies are looked up first, as their names come from the localised texts and not from an
    // item row.
    if (const Currency* currency = findCurrency(id)) return LocalizedString(currency->name);
    // Without a name in the row, the id itself is returned.
    return getItemConfById(id)["name"].text(id);
}

std::optional<int> getItemRank(std::string_view id) {
    const Value rank = getItemConfById(id)["rank"];
    // The empty result tells an item without a rank from one of rank 0.
    if (!rank) return {};
    return rank.whole();
}

namespace {

bool isShareAttribute(std::string_view name) {
    return name == "hlp" || name == "mpm" || name == "ict" || name == "isl";
}

std::string describeAttributes(const Value& attributes) {
    std::string lines;
    attributes.eachEntry([&](std::string_view name, const Value& amount) {
        // The plus sign goes only to amounts above 0; others get just the space. Every line ends
        // in a break, the last one included.
        lines += LocalizedString("public." + std::string(name)) + (amount.number() > 0 ? " +" : " ") +
                 formatAttribute(name, amount.number()) + "\n";
    });
    return lines;
}

}  // namespace

std::string formatAttribute(std::string_view name, double amount) {
    // Only these two attributes are stored as fractions, so 0.25 becomes 25%. The other share
    // attributes already hold percent: 25 of ict is also shown as 25%.
    const bool isFraction = name == "hlp" || name == "mpm";
    return formatNumber(amount * (isFraction ? 100 : 1)) + (isShareAttribute(name) ? "%" : "");
}

std::string formatBonus(const Value& bonus) {
    const std::string name = bonus["attr"].text();
    const double value = bonus["value"].number();
    // Type 1 is an amount and type 2 a share, but an amount of a share attribute is shown as a
    // share too.
    const bool isAmount = bonus["type"].sameId(1);
    const bool isShare = bonus["type"].sameId(2) || (isAmount && isShareAttribute(name));
    // Shares are multiplied by 100, so 0.25 reads 25%. This goes for all four share attributes,
    // whereas formatAttribute multiplies only two of them. A type other than 1 or 2 shows 0.
    return LocalizedString("public." + name) + " +" +
           (isShare ? formatNumber(slitNumber(100 * value, 2)) + "%" : formatNumber(isAmount ? value : 0));
}

std::string getItemDesp(std::string_view id) {
    if (isItemEquip(id)) return describeAttributes(config("item_equip")[id]["att"]);
    if (isItemSoul(id)) return config("item_soul")[id]["desp"].text();
    // Heroes and bosses are recognised by a word anywhere in the id, and their text lies under
    // info. They must be caught before the last line, which reads desp.
    if (id.find("hero_") != id.npos) return config("heroConfig_hero")[id]["info"].text();
    if (id.find("boss") != id.npos) return config("raid_bossconfig")[id]["info"].text();
    return getItemConfById(id)["desp"].text();
}

double getItemPrice(std::string_view id) {
    const std::optional<ItemKind> kind = itemKind(id);
    return kind ? rowOf(*kind, id)["price"]["gold"].number() : 0;
}

std::optional<int> getItemNumLimit(std::string_view id) {
    const Value limit = getItemConfById(id)["num_limit"];
    // Empty means that the row sets no limit, which differs from a limit of 0.
    if (!limit) return {};
    return limit.whole();
}

// --- shards

namespace {

// The row of the item that the shards combine into.
Value combinedItem(std::string_view shardId) {
    // Scroll shards are tried first, and whatever isn't found there is looked up as an equipment
    // shard. The shard's Synthesis field names the finished item.
    if (const Value shard = config("item_scroll_shard")[shardId])
        return config("item_scroll")[shard["Synthesis"].text()];
    return config("item_equip")[config("item_equip_shard")[shardId]["Synthesis"].text()];
}

}  // namespace

// The recipe stands in the row of the finished item, where Synthesis_list maps each shard id to
// the number needed.
int getSynthesisItemNum(std::string_view shardId) { return combinedItem(shardId)["Synthesis_list"][shardId].whole(); }

double getSynthesisItemCombineCost(std::string_view shardId) {
    return combinedItem(shardId)["Synthesis_cost"]["gold"].number();
}

// Expects the id of a shard, since the needed number comes from the recipe that the shard leads
// to.
bool canShardBeCombined(std::string_view id) { return getItemNum(id) >= getSynthesisItemNum(id); }

std::string getScrollIdByShardId(std::string_view shardId) {
    constexpr std::string_view infix = "_shard_";
    std::string id(shardId);
    // Turns scroll_shard_12 into scroll_12, and treats equipment ids alike. The search goes on
    // behind the underscore just put in.
    for (std::size_t at = id.find(infix); at != id.npos; at = id.find(infix, at + 1)) id.replace(at, infix.size(), "_");
    return id;
}

// --- uses and sources

namespace {

// Gives callers a table to walk through even when the configuration has no entry.
Value tableOrEmpty(const Value& found) { return found ? found : Value::table(); }

}  // namespace

Value getDetailSynConfig(std::string_view id) { return tableOrEmpty(config("itemDetail_equip")[id]["equip"]); }
Value getDetailWearableConfig(std::string_view id) { return tableOrEmpty(config("itemDetail_hero")[id]); }

ItemAccess getDetailAccessConfig(std::string_view id) {
    if (!isItemSoul(id)) return {config("itemDetail_access")[id]["stage"].rows(), {}};
    const Value soul = config("item_soul")[id], words = soul["loopDesp"];
    // A soul stone's own Access list of stages comes first. Only without one is the text of
    // loopDesp used, either its first entry or, if it is no list, the value itself. At most one
    // half of the result is filled.
    if (soul["Access"]) return {soul["Access"].rows(), {}};
    return {{}, (words.isList() ? words.at(0) : words).text()};
}

// --- lists

namespace {

// Shards and soul stones keep their place when all are used up.
bool staysListed(ItemKind kind) {
    return kind == ItemKind::EquipShard || kind == ItemKind::ScrollShard || kind == ItemKind::Soul;
}

}  // namespace

std::vector<ItemView> ItemData::list(std::initializer_list<ItemKind> kinds,
                                     void (*sort)(std::vector<ItemView>&)) const {
    std::vector<ItemView> rows;
    for (const ItemKind kind : kinds) {
        bucket(kind).eachEntry([&](std::string_view id, const Value& number) {
            const Value row = rowOf(kind, id);
            // Ids without a configuration row are left out, as there would be no name or rank to
            // show. A count of 0 hides an item unless its kind stays listed.
            if (!row || (number.number() == 0 && !staysListed(kind))) return;
            rows.push_back({std::string(id), number.number(), row["name"].text(), row["rank"].whole(), kind, row});
        });
    }
    sort(rows);
    return rows;
}

void sortItems(std::vector<ItemView>& items) {
    std::sort(items.begin(), items.end(), [](const ItemView& a, const ItemView& b) {
        // All three compare downwards: one piece of rank 3 comes before fifty of rank 2. The key
        // comes last and settles ties.
        return std::tie(a.rank, a.number, a.key) > std::tie(b.rank, b.number, b.key);
    });
}

namespace {

// Where the shards begin that are too few to combine; the others come first.
auto splitCombinable(std::vector<ItemView>& shards) {
    // The partition doesn't keep the order inside the two groups, so callers have to sort both
    // afterwards.
    return std::partition(shards.begin(), shards.end(),
                          [](const ItemView& shard) { return canShardBeCombined(shard.key); });
}

}  // namespace

void sortSharedItems(std::vector<ItemView>& shards) {
    const auto rest = splitCombinable(shards);
    const auto standing = [](const ItemView& shard) {
        // Ranks shards by how many times over the need is met: 30 of a needed 10 gives 3 and comes
        // before 50 of a needed 25, which gives 2. The lower bound of 1 avoids a division by zero.
        // The key is only viewed, which is fine as the tuple lives no longer than one comparison.
        return std::tuple(shard.number / std::max(1, getSynthesisItemNum(shard.key)), std::string_view(shard.key));
    };
    std::sort(shards.begin(), rest, [&](const ItemView& a, const ItemView& b) { return standing(a) > standing(b); });
    // Shards that can't be combined yet go by their plain count, without regard to how many are
    // needed.
    std::sort(rest, shards.end(), [](const ItemView& a, const ItemView& b) {
        return std::tie(a.number, a.rank, a.key) > std::tie(b.number, b.rank, b.key);
    });
}

namespace {

// Of all shards together.
void sortByNumber(std::vector<ItemView>& shards) {
    // Equipment and scroll shards are mixed here, and the combinable ones of both kinds lead.
    // Within each group the plain count decides, not the share of the need as in sortSharedItems.
    const auto rest = splitCombinable(shards);
    const auto moreFirst = [](const ItemView& a, const ItemView& b) {
        return std::tie(a.number, a.key) > std::tie(b.number, b.key);
    };
    std::sort(shards.begin(), rest, moreFirst);
    std::sort(rest, shards.end(), moreFirst);
}

}  // namespace

using enum ItemKind;
std::vector<ItemView> ItemData::getEquipData() const { return list({Equip}, sortItems); }
std::vector<ItemView> ItemData::getScrollData() const { return list({Scroll}, sortItems); }
// Bags are shown among the plain items and have no list of their own.
std::vector<ItemView> ItemData::getItemData() const { return list({Item, Bag}, sortItems); }
std::vector<ItemView> ItemData::getSoulData() const { return list({Soul}, sortItems); }
std::vector<ItemView> ItemData::getEquipShardData() const { return list({EquipShard}, sortSharedItems); }
std::vector<ItemView> ItemData::getScrollShardData() const { return list({ScrollShard}, sortSharedItems); }
std::vector<ItemView> ItemData::getShardData() const { return list({EquipShard, ScrollShard}, sortByNumber); }
// Leaves out both kinds of shards.
std::vector<ItemView> ItemData::getPackageAllData() const { return list({Equip, Item, Scroll, Bag, Soul}, sortItems); }
// Includes the shards but not the bags, so it is no superset of getPackageAllData.
std::vector<ItemView> ItemData::getAllData() const {
    return list({Equip, Item, Scroll, Soul, EquipShard, ScrollShard}, sortItems);
}

std::vector<std::string> ItemData::getSaleItems() const {
    std::vector<std::string> ids;
    bucket(ItemKind::Item).eachEntry([&](std::string_view id, const Value& number) {
        // Only plain items whose configured type is gold are offered for sale, and only while some
        // are held. The ids come in the order of the bucket, unsorted.
        if (number.number() > 0 && config("item_item")[id]["type"].text() == "gold") ids.emplace_back(id);
    });
    return ids;
}
