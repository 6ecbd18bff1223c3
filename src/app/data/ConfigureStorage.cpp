/*
 * Takes the server's dictionary apart into the tables that the client uses, and rebuilds from them
 * what fights and team levels need. fromDic() takes in everything; cacheCoreDic() alone renews
 * just the fight tables, as happens before battles. The rest of the program reads single tables
 * through config() and fight data through fightTables(). Each load replaces the FightTables
 * object, so references to it should not be kept across loads.
 */
#include "app/data/ConfigureStorage.h"

#include "app/battle/FightTables.h"
#include "core/Log.h"

Module<ConfigureStorage> configureStorage{"app/data/ConfigureStorage"};

namespace {

// Loading goes by these names, so a table that stands neither here nor in `coreTables` is not
// taken from the dictionary. The names must match the server's keys exactly, since the same text
// reads the dictionary and files the table. Some are put together at run time and a search for the
// full name will not find their use: BoxData builds `box_BPreviewGroup003` from a kind and a
// number. Of the soul chest only group 5 is listed, because its first four come from server
// replies.
constexpr std::string_view ordinaryTables[] = {
    // player rules and team levels
    "player_maxPhysical",
    "player_resetTime",
    "player_skillTime",
    "player_strengthTime",
    "player_talkWorldPay",
    "guideGain_guideGain",
    "levelGuide_levelGuide",
    "levelGuide_open",
    // gold purchase
    "getMoney_getMoney",
    "getMoney_criMoney",
    "getMoney_Content",
    "getMoney_longUse",
    // stamina purchase
    "buyEnergy_config",
    // VIP
    "vip_config",
    "vip_desp",
    // items
    "item_combineCostItemId",
    "item_bagCountLimit",
    "item_soldHashItem",
    "item_equip",
    "item_scroll",
    "item_equip_shard",
    "item_scroll_shard",
    "item_item",
    "item_soul",
    "itemDetail_hero",
    "itemDetail_equip",
    "itemDetail_access",
    // enchanting
    "enchant_enchant",
    "enchant_rank",
    "enchant_stageName",
    "enchant_return",
    "enchant_returnItem",
    "enchant_cost",
    "enchant_stuff",
    "enchant_NPCtalk",
    // tavern chests and their previews
    "box_price",
    "box_APreviewGroupSet",
    "box_APreviewGroup001",
    "box_APreviewGroup002",
    "box_APreviewGroup003",
    "box_APreviewGroup004",
    "box_APreviewGroup005",
    "box_BPreviewGroupSet",
    "box_BPreviewGroup001",
    "box_BPreviewGroup002",
    "box_BPreviewGroup003",
    "box_BPreviewGroup004",
    "box_BPreviewGroup005",
    "box_CPreviewGroupSet",
    "box_CPreviewGroup005",
    // shop refreshes and the travelling merchants
    "shop_ARefresh",
    "shop_BRefresh",
    "shop_CRefresh",
    "shop_PVPRefresh",
    "shop_TowerRefresh",
    "shop_goldLuckRefresh",
    "shop_diamondLuckRefresh",
    "shop_RaidRefresh",
    "shop_PeakRefresh",
    "shop_shopBCDisplayTime",
    "shop_BCdisplay",
    // monthly sign-in
    "SignIn_reward_1",
    "SignIn_reward_2",
    "SignIn_reward_3",
    "SignIn_reward_4",
    "SignIn_reward_5",
    "SignIn_reward_6",
    "SignIn_reward_7",
    "SignIn_reward_8",
    "SignIn_reward_9",
    "SignIn_reward_10",
    "SignIn_reward_11",
    "SignIn_reward_12",
    "SignIn_Content",
    "SignIn_Price",
    // head icons
    "playerHead_default",
    // campaign
    "stageConfig_page",
    "stageConfig_stage",
    "stageConfig_LRefresh",
    "stageConfig_eliteLimit",
    "stageConfig_talk",
    "stageConfig_talkRate",
    // arena
    "pvp_pvp",
    "pvp_rewardDaily",
    "pvp_rewardOnce",
    "pvp_ticket",
    "pvp_CDClearCost",
    // hero trial
    "dungeon_DEpage",
    "dungeon_equip",
    "DEstage_01Buy",
    "DEstage_02Buy",
    "DEstage_03Buy",
    "dungeon_lootEquip1",
    "dungeon_lootEquip2",
    "dungeon_lootEquip3",
    // time cave
    "dungeon_DSpage",
    "dungeon_stuff",
    "DSstage_01Buy",
    "DSstage_02Buy",
    "dungeon_lootStuff1",
    "dungeon_lootStuff2",
    // tasks
    "missionDaily_energy",
    "missionDaily_else",
    "missionDaily_unionReward",
    "missionConfig_once",
    "missionDaily_sweep",
    "missionDaily_monthcard",
    // world chat
    "player_talkWorldFreeTimes",
    "player_talkWorldInterval",
    // team names
    "NameConfig_firstName",
    "NameConfig_secondName",
    "NameConfig_diamond",
    // local notifications
    "push_config",
    "push_limit",
    // fight power
    "fightPower_hero",
    "fightPower_attr",
    "fightPower_evo",
    "fightPower_rank",
    // recharge
    "cashShop_items",
    // version
    "settingVersion",
    // skill-point purchase
    "skillConfig_skillPoint",
    // guild
    "guild_else",
    "guild_worship",
    "guild_diary",
    "guild_icon",
    "guild_employRule",
    // guild raid
    "raid_page",
    "raid_stage",
    "raid_bossconfig",
    "raid_rule",
    // battle speed
    "accelerate_accelerate",
    // skill rage bonus
    "skillConfig_dmgMpBonus",
    // first recharge
    "cashShop_firstCashAward",
    // tutorial battle dialogue
    "newGuide_showTalk",
    // shopkeeper lines
    "shop_A_talk",
    "shop_B_talk",
    "shop_C_talk",
    "shop_PVP_talk",
    "shop_Tower_talk",
    "shop_Raid_talk",
    "shop_diamondLuck_talk",
    "shop_goldLuck_talk",
    "shop_Peak_talk",
    // crusade
    "expedition_rule",
    "expedition_else",
    "expedition_energy",
    "expedition_attrFix",
    "expedition_attackAttrFix",
    "expedition_defendAttrFix",
    // head frames
    "playerk_rank",
    // gift bags
    "vipBag",
    "bag",
    // invitation codes
    "invitation_inviter_reward",
    "invitation_invited_reward",
    // adventure shop
    "adventureShop",
    "adventureShop_talk",
    "adventureShop_guide",
    // sharing
    "share_FB",
    "share_FB_set",
    "share_rewardFB",
    // scrolling announcements
    "screenRollMessage_content",
    "screenRollMessage_tips",
    "screenRollMessage_color",
    // lucky wheels
    "rouletteWheel_diamondCost",
    "rouletteWheel_goldCost",
    // skill upgrade prices
    "skillConfig_lvPay",
    // skeleton counts of heroes
    "heroConfig_puppetMulti",
    // peak arena
    "peakArena_rule",
    "peakArena_peakArena",
    "peakArena_CDClearCost",
    "peakArena_ticket",
    "peakArena_coinRate",
    // hero ranks
    "heroRank_else",
    // growth fund
    "growthFund_else",
    "growthFund_reward",
    "growthFund_rule",
    // newcomer welfare
    "noviceWelfare",
    // campaign star rewards
    "stageStar_Reward",
    // prophecy pool
    "prophecyPool_Boss",
    "prophecyPool_sequence",
    "prophecyPool_poolBoss_0101",
    "prophecyPool_poolBoss_0101_loot",
    "prophecyPool_poolBoss_0102",
    "prophecyPool_poolBoss_0102_loot",
    "prophecyPool_poolBoss_0001",
    "prophecyPool_poolBoss_0001_loot",
    "prophecyPool_poolBoss_0002",
    "prophecyPool_poolBoss_0002_loot",
    "prophecyPool_poolBoss_0003",
    "prophecyPool_poolBoss_0003_loot",
    "prophecyPool_poolBoss_0103",
    "prophecyPool_poolBoss_0103_loot",
    // hero types
    "tag_hero",
    // shop names
    "shop_name",
    // weekly VIP bag
    "vipBag_weekBag",
    // hero handbook
    "heroAtlas_sort",
    "heroAtlas_desp",
    "heroAtlas_tagDesp",
    "heroAtlas_skillDesp",
    // skill attributes
    "skillAttr_skillAttr",
    // seven-day wheel
    "sevenGift_reward",
};

// What a fight is built from; read again before battles.
constexpr std::string_view coreTables[] = {
    "heroConfig_hero", "heroConfig_star", "heroConfig_skillUnlock", "heroRank_equip",      "heroRank_attr",
    "heroRank_dft",    "heroExp_exp",     "skillConfignew_skill",   "skillConfig_hitRate", "skillConfignew_buff",
    "assist_assist",   "assist_priority",
};

}  // namespace

// Fight tables exist from the start, built from a still empty store, so fightTables() has an
// object to refer to before any configuration arrives. `tables_` is read here and therefore has to
// be declared ahead of `fights_` in the class.
ConfigureStorage::ConfigureStorage() : fights_(std::make_shared<ed::FightTables>(tables_)) {}

void ConfigureStorage::fromDic(const Value& dic) {
    // A dictionary of the wrong kind is refused before anything changes, so the tables loaded
    // earlier stay in use.
    if (!dic.isTable()) return trace("dic is a nil value");
    cacheDic(dic);
    // Comes last, so that the fight tables left standing are built from the new ordinary and the
    // new core tables together. Those made inside cacheDic() still rest on the previous core
    // tables.
    cacheCoreDic(dic);
}

void ConfigureStorage::cacheDic(const Value& dic) {
    // Without this test a bad dictionary would wipe the ordinary tables, because the loop also
    // writes the absent ones.
    if (!dic.isTable()) return trace("dic is nil");
    // An absent table is absent from now on.
    for (std::string_view key : ordinaryTables) tables_.set(key, dic[key]);
    // Derived from a table just stored, so it has to follow the loop. The experience for each
    // level is read from the `upExp` field.
    teamLevels_ = ed::Levels(tables_["levelGuide_levelGuide"], "upExp");
    // Rebuilt here too, since cacheDic() can be called by itself and FightTables is handed the
    // whole store, not only the core tables.
    fights_ = std::make_shared<ed::FightTables>(tables_);
}

void ConfigureStorage::cacheCoreDic(const Value& dic) {
    // Copied, so that whoever reads them again finds them untouched.
    for (std::string_view key : coreTables)
        if (const Value table = dic[key]; !table.isAbsent()) tables_.set(key, table.copy());
    // The skill table is also filed under a second name, for readers that ask for
    // `skillConfig_skill`. This has to follow the loop, or that name would keep the skills of the
    // previous load. When the dictionary brings no skills, the loop has left the held table in
    // place and it is simply filed again.
    tables_.set("skillConfig_skill", tables_["skillConfignew_skill"]);
    // A new object instead of a change to the old one: whoever shares the previous pointer goes on
    // with a consistent set of tables. Without this step fights would still use what was built
    // before the reload.
    fights_ = std::make_shared<ed::FightTables>(tables_);
}

// Before the store is loaded each table reads as absent, so callers must be ready for missing
// rows. ChallengeRules, for instance, gives a fallback price to number() for that case.
Value config(std::string_view table) { return configureStorage.isLoaded() ? (*configureStorage)[table] : Value(); }

// One text for each row, in the order of the rows, so a position in the result matches the row's
// position in the table. A table that is absent or has no rows gives an empty list.
std::vector<std::string> configTexts(std::string_view table) {
    std::vector<std::string> texts;
    for (const Value& row : config(table).rows()) texts.push_back(row["desp"].text());
    return texts;
}

// Unlike config(), this does not ask whether the store is loaded. The reference belongs to the
// current set of tables: a later cacheDic() or cacheCoreDic() lets go of that set, so ask again
// after a load.
const ed::FightTables& fightTables() { return *configureStorage->fights(); }
