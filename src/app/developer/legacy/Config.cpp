/*
 * Fills one table of fields from a dictionary and answers questions about prices and skills out of
 * it. Most fields keep the dictionary's key, some get another, and a few are put together in init.
 * The instance behind legacyConfig() is shared: the sheet converter stores its sections there and
 * the player's calculations read them, so it has to be filled before they are asked for.
 */
#include "app/developer/legacy/Config.h"

#include <cmath>

#include "app/util/Common.h"

namespace developer {

namespace {

// Each word is field and key at once. The literals are joined into one, so every piece but the
// last must end with a blank, or two names would melt into one.
constexpr const char* sameNames =
    "item equip skillConfig heroConfig energy pageConfig stageTypeConfig stageConfig freeRecruitCDTime "
    "freeRecruitTimes "
    "recruitPay recruitPayFirst goldShop vipShop cashShop levelExp rankScore exchange records thresholdConfig formMax "
    "formSevenMax warship_exp warship animation titleConfig openFormSevenItem formSevenAttr storyClearStageLimit "
    "storyClearBatchCDTime stageTalk upgrade_reward1 upgrade_reward2 rollGuide strengthRecoverTime energyRecoverTime "
    "equipStagelMax vipdesp vipaward doubleExpCost dianbo GoldenBell message levelguide rollingTable Dreamgift "
    "document "
    "customerservice rebate energyAddWithGold firstCashAward1 firstCashAward2 pushConfig sing loading playerlevelMax "
    "shareAward bossPayAndBuff invitationAward leagueDefaultNotice leagueLevelMax leagueContributionPay "
    "leagueFingerGuessing leagueMessage leaguelevel leagueFingerGuessAward leagueDuty leaguePermission leagueFuncOpen "
    "leagueDescription createLeaguePay leagueDonate leagueLvup leagueFort leagueSiege leagueShopLevel leagueDepot "
    "leagueShop leagueShoplv vipIsOpen Gspot nsnpcgroup nsbossfree battleDouble shadowData shadowLevelMax shadowUpdate "
    "shadowRand genuineQisMax nowindUpdate heronowind nowindtime noWindItemId noWindReduceItemId monthCardShop "
    "monthCardIsOpen leagueBattleRecordPointer leagueCandyShopItem fightHelp guardHelp enemyHelp buildingHelp shard "
    "skill_max_level leagueBattleAllotSweetTimeInterval bagDelay";

struct Renamed {
    const char *field, *key;
};
// Applies to init alone. Sheets are stored under their section's name, so there the bonds must
// already be called "combo", not "assist".
constexpr Renamed renamed[] = {{"version", "settingVersion"},
                               {"itemType", "item_type"},
                               {"equipEffect", "equipeffect"},
                               {"skillLv", "skilllv"},
                               {"heroRecuit", "herorecuit"},
                               {"stageNpc", "stage_npc"},
                               {"npcList", "npc_list"},
                               {"combo", "assist"},
                               {"vipConfig", "vipconfig"},
                               {"Share", "weibo"},
                               {"levelOpen", "levelopen"},
                               {"bossAttr", "bossattr"},
                               {"qjType", "type"},
                               {"qjDegree", "degree"}};

}  // namespace

Config& legacyConfig() {
    static Config config;
    return config;
}

// A product that should be whole can lie a hair below it: 0.29 x 100 gives 28.999999999999996,
// which floor alone would make 28. Below zero it goes away from zero: -1.5 becomes -2.
double wholePart(double number) { return std::floor(number + 1e-9); }

void Config::init(const Value& confDic) {
    if (!confDic) return;
    for (const std::string& name : stringSplit(sameNames, " ")) fields_.set(name, confDic[name]);
    for (const Renamed& one : renamed) fields_.set(one.field, confDic[one.key]);
    const std::vector<Value> extraItems = confDic["extraItem"].rows();
    // Of the extra items, the first row alone counts.
    if (!extraItems.empty()) fields_.set("extraItem", extraItems.front()["item"]);
    // A month's card stands among the daily tasks.
    const Value isOpen = confDic["monthCardIsOpen"];
    // A missing monthCardIsOpen counts as open; without monthCardShop there is no entry in either
    // case.
    if (confDic["monthCardShop"] && (isOpen.isAbsent() || isOpen.flag()))
        fields_.set("daily", Value::table({{"yueka", Value::table({{"sort", 0}})}}));
}

Value Config::copyOf(std::string_view table, std::string_view id) const {
    const Value row = fields_[table][id];
    // A copy, so that a caller can add to the row without changing the table that everyone shares.
    return row ? row.copy() : Value();
}

double Config::getHeroPriceConfig(std::string_view heroId) const {
    return fields_["heroConfig"][heroId]["worth"].number();
}

// The growth counts from level 1, where a thing costs its bare worth. With worth 50 and worthgrow
// 2.5, level 4 costs 50 + 7 = 57. A row that lacks either column costs 0.
double Config::priceOf(std::string_view table, std::string_view id, double level) const {
    const Value row = fields_[table][id];
    if (!row["worth"] || !row["worthgrow"]) return 0;
    return row["worth"].number() + wholePart(row["worthgrow"].number() * (level - 1));
}

double Config::getBattleShipAttr(std::string_view type, double level) const {
    const std::vector<Value> rows = fields_["warship"].rows();
    // Levels count from 0 here, the first row being level 0. The range is checked before the cast,
    // since a negative double has no defined value as std::size_t.
    const bool exists = level >= 0 && level < static_cast<double>(rows.size());
    return exists ? rows[static_cast<std::size_t>(level)][type].number() : 0;
}

Value Config::getSkill(std::string_view skillId, double level, std::string_view heroId) const {
    const Value row = fields_["skillConfig"][skillId];
    Value attributes = Value::table();
    row["attr"].eachEntry([&](std::string_view name, const Value& value) {
        // One attrlv serves all attributes of the skill, and nothing is rounded: 0.1 with attrlv
        // 0.02 is 0.14 at level 3.
        attributes.set(name, value.number() + row["attrlv"].number() * (level - 1));
    });
    // An unknown skill still gives a record, with its id and level. `per` is the skill's trigger
    // plus what `link` holds for this hero, so 0.3 and 0.2 make 0.5.
    Value skill = Value::table({{"skillId", skillId},
                                {"skillType", row["type"]},
                                {"skillName", row["name"]},
                                {"skillLevel", level},
                                {"skillRank", row["rank"]},
                                {"attr", attributes},
                                {"per", row["trigger"].number() + row["link"][heroId].number()}});
    skill.set("range", row["range"]);
    return skill;
}

}  // namespace developer
