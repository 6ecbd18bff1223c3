/*
 * Checks items from the kind of an id through counts, lists and texts to enchanting and crafting.
 * Most tests first replace the tables they need, then send stock with tell() or posts() and read
 * the model. Stock stays from one reply to the next, so the steps of a test can't be reordered
 * freely. Lists are compared as one line of keys, which fixes their order as well.
 */
#include "app/data/ItemData.h"

#include "app/data/EquipData.h"
#include "app/data/HandbookData.h"
#include "app/util/Localizable.h"
#include "core/Json.h"
#include "tests/app/ModelsTest.h"

namespace {

class ItemDataTest : public ModelsTest {
protected:
    static std::string ids(const std::vector<ItemView>& rows) {
        std::string all;
        for (const ItemView& row : rows) all += row.key + " ";
        return all;
    }
};

// The equip prefix is asked before the item table, and the table before the soul prefix. Thus
// equip_9 is equipment although the table lists it, while soul_9 is a plain item because the table
// does. An id like stuff_999, with neither a fitting prefix nor an entry, has no kind.
TEST_F(ItemDataTest, TheFirstKindThatFitsHolds) {
    changeTables(R"({"item_item": {"stuff_012": {}, "soul_9": {}, "equip_9": {}}})");
    const struct {
        const char* id;
        std::optional<ItemKind> kind;
    } cases[] = {{"equip_1001", ItemKind::Equip}, {"equip_shard_1001", ItemKind::EquipShard},
                 {"scroll_1", ItemKind::Scroll},  {"scroll_shard_1", ItemKind::ScrollShard},
                 {"equip_9", ItemKind::Equip},    {"soul_9", ItemKind::Item},
                 {"soul_1103", ItemKind::Soul},   {"bagRandomNum_1", ItemKind::Bag},
                 {"stuff_999", std::nullopt},     {"gold", std::nullopt},
                 {"hero_1001", std::nullopt}};
    for (const auto& [id, kind] : cases) EXPECT_EQ(itemKind(id), kind) << id;
}

// The cases are one story: each starts with the counts the last one left. Paying 5 tickets out of
// 3 takes none, while paying 3 leaves 0. A number under "items" replaces the count and a gain is
// added to it, so the souls become 1 + 2 = 3. Souls post ITEM_SOUL before ITEM, even if they are
// only paid and were never owned. Items that are no table change nothing but still post.
TEST_F(ItemDataTest, CountsFollowReplies) {
    struct {
        const char *info, *posted;
        double tickets, souls;
    } const cases[] = {
        {R"({"items": {"stuff_012": 3, "gold": 9}})", "ITEM", 3, 0},
        {R"({"pay": {"items": {"stuff_012": 5}}})", "ITEM", 3, 0},
        {R"({"items": {"soul_1103": 1}, "gain": {"items": {"soul_1103": 2, "soul_1001": 1}}})", "ITEM_SOUL ITEM", 3, 3},
        {R"({"pay": {"items": {"stuff_012": 3, "soul_2001": 1}}})", "ITEM_SOUL ITEM", 0, 3},
        {R"({"items": ""})", "ITEM", 0, 3},
        {R"({"items": {"soul_1103": 0}})", "ITEM_SOUL ITEM", 0, 0},
        {R"({"heros": {}})", "HERO", 0, 0},
    };
    for (const auto& [info, posted, tickets, souls] : cases) {
        EXPECT_EQ(posts(info), posted) << info;
        EXPECT_EQ(itemData->getSweepCardNum(), tickets) << info;
        EXPECT_EQ(getHeroSoulNum("hero_1103"), souls) << info;
    }
    // The first reply held 9 gold among the items, but gold has no item kind and isn't counted.
    EXPECT_EQ(getItemNum("gold"), 0);
    // The last soul_1103 count was 0 and it keeps its row. soul_2001 was only ever paid and has
    // none.
    EXPECT_EQ(ids(itemData->getSoulData()), "soul_1001 soul_1103 ") << "souls are listed at 0 too";
}

TEST_F(ItemDataTest, ListsStandInTheOrderOfTheirScreens) {
    changeTables(R"({
        "item_equip": {"equip_1": {"rank": 1, "Synthesis_list": {"equip_shard_1": 10}}, "equip_2": {"rank": 2},
                       "equip_3": {"rank": 2, "Synthesis_list": {"equip_shard_3": 40}},
                       "equip_5": {"rank": 2, "Synthesis_list": {"equip_shard_5": 5}}},
        "item_equip_shard": {"equip_shard_1": {"Synthesis": "equip_1"}, "equip_shard_3": {"Synthesis": "equip_3"},
                             "equip_shard_5": {"Synthesis": "equip_5"}},
        "item_item": {"stuff_1": {"type": "gold", "rank": 3}, "stuff_2": {"type": "exp"}, "stuff_3": {"type": "gold"}}})");
    tell(R"({"items": {"equip_1": 9, "equip_2": 1, "equip_3": 0, "equip_5": 4, "equip_unknown": 7,
                       "equip_shard_1": 20, "equip_shard_3": 30, "equip_shard_5": 15,
                       "stuff_1": 2, "stuff_2": 2, "stuff_3": 0}})");
    // Higher ranks come first. Pieces at 0 and ids that the table doesn't know are left out.
    EXPECT_EQ(ids(itemData->getEquipData()), "equip_5 equip_2 equip_1 ");
    // The numbers owned are divided by those needed: 15 / 5 = 3, 20 / 10 = 2, and 30 of 40 combine
    // not once.
    EXPECT_EQ(ids(itemData->getEquipShardData()), "equip_shard_5 equip_shard_1 equip_shard_3 ")
        << "by how often they combine";
    // Shards that suffice for a piece still go first, 20 before 15. The 30 come last because they
    // need 40.
    EXPECT_EQ(ids(itemData->getShardData()), "equip_shard_1 equip_shard_5 equip_shard_3 ") << "by number";
    // Equipment and items are mixed by rank, 3, 2, 2, 1, and the item without a rank ends the
    // list. Shards don't appear here.
    EXPECT_EQ(ids(itemData->getPackageAllData()), "stuff_1 equip_5 equip_2 equip_1 stuff_2 ");
    // For sale is what has the type "gold" and is in stock, so stuff_3 at 0 is missing.
    EXPECT_EQ(itemData->getSaleItems(), std::vector<std::string>{"stuff_1"});
}

TEST_F(ItemDataTest, NamesAndDescriptions) {
    changeTables(
        R"({"item_equip": {"equip_1": {"name": "Spoon", "att": {"hlp": 0.07, "str": 12, "ict": 20, "agi": -3}}}})");
    EXPECT_EQ(getItemName("equip_1"), "Spoon");
    EXPECT_EQ(getItemName("goldTOR"), LocalizedString("public.moneyDragon"));
    // An id without any name is shown as it is.
    EXPECT_EQ(getItemName("vipScore"), "vipScore");
    // Some attributes read as percent, in two ways: hlp holds a fraction, 0.07 for 7%, while ict
    // holds the percentage itself. A negative value brings its own sign and gets no plus.
    EXPECT_EQ(getItemDesp("equip_1"), LocalizedString("public.hlp") + " +7%\n" + LocalizedString("public.str") +
                                          " +12\n" + LocalizedString("public.ict") + " +20%\n" +
                                          LocalizedString("public.agi") + " -3\n");
    EXPECT_EQ(getScrollIdByShardId("scroll_shard_7"), "scroll_7");

    // Type 1 is formatted by its attribute, whether the type comes as number or text. Type 2 is a
    // share and reads as percent for any attribute. An unknown type reads as +0.
    struct {
        const char* bonus;
        std::string reads;
    } const bonuses[] = {{R"({"attr": "isl", "type": 1, "value": 0.05})", LocalizedString("public.isl") + " +5%"},
                         {R"({"attr": "ap", "type": "1", "value": 12})", LocalizedString("public.ap") + " +12"},
                         {R"({"attr": "ap", "type": 2, "value": 0.07})", LocalizedString("public.ap") + " +7%"},
                         {R"({"attr": "ap", "type": 3, "value": 12})", LocalizedString("public.ap") + " +0"}};
    for (const auto& [bonus, reads] : bonuses) EXPECT_EQ(formatBonus(parseJson(bonus)), reads);
}

TEST_F(ItemDataTest, SourcesAreStagesOrWords) {
    // Sources stand in three shapes: a list of stages, a text for the player, and a numbered table
    // of stages kept apart from the item.
    changeTables(R"({"item_soul": {"soul_1": {"Access": ["stageL_01_01", "stageL_02_01"]},
                                   "soul_2": {"loopDesp": "Market"}},
                     "itemDetail_access": {"equip_1": {"stage": {"1": "stageN_01_01"}}}})");
    EXPECT_EQ(getDetailAccessConfig("soul_1").stages.size(), 2u);
    EXPECT_EQ(getDetailAccessConfig("soul_2").text, "Market");
    EXPECT_EQ(getDetailAccessConfig("equip_1").stages.size(), 1u);
}

TEST_F(ItemDataTest, TheCodexListsEachPieceOnceUnderEveryAttributeOfIt) {
    changeTables(R"({"item_equip": {"equip_9": {"rank": 2, "Sort_type": ["acri", "scri"]},
                                    "equip_10": {"rank": 2, "Sort_type": {"1": "str", "2": "scri"}},
                                    "equip_2": {"rank": 10, "Sort_type": "str"}, "equip_3": {"rank": 1}}})");
    using Ids = std::vector<std::string>;
    constexpr std::string_view critical[] = {"acri", "scri"}, strength[] = {"str"}, healing[] = {"hlp"};
    // Ranks compare as numbers, so rank 10 ends the list. Ids of equal rank compare as text, which
    // puts equip_10 before equip_9. A piece without Sort_type appears only in this unfiltered
    // list.
    EXPECT_EQ(getHandbookEquips(), (Ids{"equip_3", "equip_10", "equip_9", "equip_2"}));
    // equip_9 has both attributes asked for and is still listed once.
    EXPECT_EQ(getHandbookEquips(critical), (Ids{"equip_10", "equip_9"}));
    // equip_2 isn't found: its Sort_type is a bare text, and only lists and numbered tables are
    // searched.
    EXPECT_EQ(getHandbookEquips(strength), Ids{"equip_10"});
    EXPECT_EQ(getHandbookEquips(healing), Ids{});
}

TEST_F(ItemDataTest, EnchantingAddsAttributesThatThePieceLacks) {
    changeTables(R"({"item_equip": {"equip_1": {"att": {"hp": 60}}},
                     "enchant_enchant": {"equip_1": {"attr_enchant": {"hp": 5, "ad": 1}}}})");
    const EnchantedAttributes plain = getEnchantedAttributes("equip_1", 0),
                              better = getEnchantedAttributes("equip_1", 3);
    EXPECT_EQ(toJson(plain.own), R"({"hp":60})");
    // At level 0 there is no table of extras at all, not one full of zeros.
    EXPECT_TRUE(plain.extra.isAbsent());
    // The piece has no ad of its own and gets it at 0, so every extra has a value to stand beside.
    // The extras are the enchant values times the level: 5 * 3 and 1 * 3.
    EXPECT_EQ(toJson(better.own), R"({"hp":60,"ad":0})");
    EXPECT_EQ(toJson(better.extra), R"({"hp":15,"ad":3})");
}

// Unlike a hero's level, an enchant level is reached by the exact sum: 100 is level 1 with 0
// inside. 299 is 100 + 199, still level 1. At 600 the last stage stays full at 300 with no next
// one, and more experience changes nothing.
TEST_F(ItemDataTest, EnchantLevelsFollowFromExperience) {
    changeTables(R"({"enchant_rank": {"2": {"stageValue": {"1": 100, "2": 200, "3": 300}}},
                     "enchant_cost": {"2": {"oneKeyCost": 2}}})");
    struct {
        double exp;
        int level;
        double inside, next;
    } const cases[] = {{0, 0, 0, 100},   {99, 0, 99, 100}, {100, 1, 0, 200}, {299, 1, 199, 200},
                       {300, 2, 0, 300}, {600, 3, 300, 0}, {900, 3, 300, 0}};
    for (const auto& [exp, level, inside, next] : cases) {
        EXPECT_EQ(getEnchantLevelByExp(2, exp), level) << exp;
        EXPECT_EQ(getEnchantExpForCurLevel(2, exp), inside) << exp;
        EXPECT_EQ(getEnchantExpByLevel(2, level), next) << exp;
    }
    // All three stages take 600. With 100 there, 500 are missing at 2 each.
    EXPECT_EQ(getOneKeyCost(2, 100), 1000);
    EXPECT_EQ(getEnchantLevelByExp(7, 100), 0) << "a rank without levels";
}

TEST_F(ItemDataTest, SaysWhyAHeroHasNothingToEnchant) {
    changeTables(R"({"heroRank_equip": {"hero_1": {"rank1": ["plain", "fine", "fine", "fine", "fine", "fine"]}},
                     "item_equip": {"plain": {"rank": 0}, "fine": {"rank": 1}},
                     "enchant_rank": {"1": {"stageValue": {"1": 10}}}})");
    // Slot 0 takes the piece of rank 0, which has no enchant levels, and slot 1 one that is full
    // at 10 points. Each worn piece being too low or each being full has its own reason, and a
    // mixture has a third. One piece at 9 of 10 is enough for no reason at all.
    const struct {
        const char* equip;
        std::optional<EquipData::Reason> reason;
    } cases[] = {
        {R"({"0": "", "1": ""})", EquipData::UNABLE_ENHANCE_NO_EQUIP},
        {R"({"0": {}, "1": ""})", EquipData::UNABLE_ENHANCE_LOW_RANK},
        {R"({"1": {"enchantExp": {"expAll": 10}}})", EquipData::UNABLE_ENHANCE_FULL_ENHANCED},
        {R"({"0": {}, "1": {"enchantExp": {"expAll": 10}}})", EquipData::UNABLE_ENHANCE_NO_ENHANCEABLE_EQUIP},
        {R"({"0": {}, "1": {"enchantExp": {"expAll": 9}}})", std::nullopt},
    };
    for (const auto& [equip, reason] : cases) {
        // The worn records hold only experience. Which pieces they are follows from hero and rank,
        // so both must be given.
        const Value hero = Value::table({{"heroId", "hero_1"}, {"rankLevel", 1}, {"equip", parseJson(equip)}});
        EXPECT_EQ(equipData->whyNothingToEnhance(hero), reason) << equip;
    }
}

TEST_F(ItemDataTest, CraftingWalksTheWholeRecipeTree) {
    changeTables(R"({"item_equip": {
        "equip_x": {"Synthesis_list": {"equip_y": 2, "equip_z": 1}}, "equip_z": {}, "equip_a": {}, "equip_b": {},
        "equip_y": {"Synthesis_list": {"equip_a": 3, "equip_b": 1}},
        "equip_loop": {"Synthesis_list": {"equip_back": 1, "equip_a": 1}},
        "equip_back": {"Synthesis_list": {"equip_loop": 2, "equip_b": 1}}}})");
    const auto needs = [](const char* id) {
        std::string all;
        for (const Ingredient& need : getCraftEquips(id))
            all += need.itemId.substr(6) + formatNumber(need.amount) + " ";
        return all;
    };
    // Two equip_y take 2 * 3 of a and 2 * 1 of b, and equip_z has no recipe and counts as itself.
    EXPECT_EQ(needs("equip_x"), "a6 b2 z1 ");
    // The walk stops at an id that it is already making. Without that, equip_loop and equip_back
    // would call for each other endlessly.
    EXPECT_EQ(needs("equip_loop"), "loop2 b1 a1 ") << "what leads back to itself has to be found";
    EXPECT_EQ(needs("equip_a"), "") << "not made of anything";

    tell(R"({"items": {"equip_y": 1, "equip_a": 3, "equip_b": 1}})");
    // The one equip_y in stock is used before its recipe, so only the second is taken apart into 3
    // a and 1 b. The list tells what goes in, not what is lacking.
    EXPECT_EQ(needs("equip_x"), "y1 a3 b1 z1 ");
    EXPECT_EQ(canCraftEquip("equip_x").missing, "equip_z");
    EXPECT_EQ(canCraftEquipImmediately("equip_x").missingAmount, 1);
    // Only equip_z is told, and the stock from before remains. Now the whole tree can be made, but
    // not at once: that asks for two finished equip_y, and there is one.
    tell(R"({"items": {"equip_z": 1}})");
    EXPECT_TRUE(canGetEquipByCraft("equip_x"));
    EXPECT_FALSE(canCraftEquipImmediately("equip_x"));
    tell(R"({"items": {"equip_x": 1}})");
    EXPECT_FALSE(canCraftEquip("equip_x")) << "owned already";
}

}  // namespace
