/*
 * Keeps the player's hero records and answers questions about owned and unowned heroes.
 * Data-update replies pass through fromDic to store, which writes into heros_ and posts NOTI_HERO.
 * The free functions reach those records through the heroData module and read fixed values from
 * the configuration by way of heroRow, starRow and slotRule. Levels and fight power are left to
 * the fight tables, with heroRecord first turning an id into a record where needed.
 */
#include "app/data/HeroData.h"

#include <algorithm>
#include <tuple>

#include "app/battle/FightPower.h"
#include "app/battle/FightTables.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/EquipData.h"
#include "app/data/ItemData.h"
#include "app/data/PlayerData.h"
#include "app/util/NotifyName.h"
#include "core/Log.h"

Module<HeroData> heroData{"app/data/HeroData"};

namespace {

Value heroRow(std::string_view heroId) { return config("heroConfig_hero")[heroId]; }
Value starRow(int star) { return config("heroConfig_star")[std::to_string(star)]; }

}  // namespace

// The level is worked out by the fight tables, while rank and star are read straight from the
// record.
int levelOf(const Value& hero) { return fightTables().getHeroLevel(hero); }
int rankOf(const Value& hero) { return hero["rankLevel"].whole(); }
int starOf(const Value& hero) { return hero["starLevel"].whole(); }

// --- replies

HeroData::HeroData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

// The three places are stored in this order, so a hero found in several of them ends up with the
// record from the later one. Each place that holds a table posts its own NOTI_HERO, which can make
// three for one reply.
void HeroData::fromDic(const Value& reply) {
    const Value info = reply["info"];
    store(info["heros"]);
    store(info["heroInfo"]);
    store(info["gain"]["heros"]);
}

// Works hero by hero: a record that arrives takes the place of the former one under the same id,
// and heroes that the reply doesn't mention stay as they are. Entries that are not tables are
// skipped.
void HeroData::store(const Value& records) {
    if (!records.isTable()) return;
    for (auto& [heroId, record] : records.entries()) {
        if (!record.isTable()) continue;
        // The id is written into the record itself because sortFun and Limits::admit get the
        // record without its key.
        record.set("heroId", heroId);
        heros_.set(heroId, record);
    }
    notifications.post(NOTI_HERO);
}

// --- owned heroes

int HeroData::getHeroStar(std::string_view heroId) const { return starOf(heros_[heroId]); }

bool HeroData::hadHeroUpGrade() const {
    bool upgraded = false;
    heros_.eachEntry([&](std::string_view, const Value& hero) { upgraded = upgraded || rankOf(hero) > 1; });
    return upgraded;
}

std::vector<Value> HeroData::getPurpleHeros() const {
    std::vector<Value> found;
    heros_.eachEntry([&](std::string_view, const Value& hero) {
        if (rankOf(hero) >= 7) found.push_back(hero.copy());
    });
    return found;
}

// Tuples compare from left to right, so level 40 with star 2 comes before level 39 with star 5.
// The id settles ties, which keeps the order the same however the heroes are stored.
bool HeroData::sortFun(const Value& a, const Value& b) {
    const auto strength = [](const Value& hero) { return std::tuple(levelOf(hero), starOf(hero), rankOf(hero)); };
    const auto first = strength(a), second = strength(b);
    if (first != second) return first > second;
    return a["heroId"].text() < b["heroId"].text();
}

std::vector<Value> HeroData::getOwnedHeros() const {
    std::vector<Value> found;
    heros_.eachEntry([&](std::string_view, const Value& hero) { found.push_back(hero); });
    std::sort(found.begin(), found.end(), sortFun);
    return found;
}

// Position and sex are looked up in the configuration by id, whereas the level comes from the
// record. A value of -1 skips its lookup altogether.
bool HeroData::Limits::admit(const Value& hero) const {
    const std::string id = hero["heroId"].text();
    return (pos == -1 || getHeroPosById(id) == pos) && (sex == -1 || getHeroSexById(id) == sex) &&
           levelOf(hero) >= level;
}

std::vector<Value> HeroData::getOwnedHerosWithLimit(const Limits& limits) const {
    std::vector<Value> found;
    heros_.eachEntry([&](std::string_view, const Value& hero) {
        if (limits.admit(hero)) found.push_back(hero.copy());
    });
    std::sort(found.begin(), found.end(), sortFun);
    return found;
}

bool HeroData::canSummonHero(std::string_view heroId) const {
    // Enemies are heroes too, but have no price.
    const double needed = getSoulsToSummon(heroId);
    // The test for a price above 0 is needed because without it 0 stones would meet a price of 0
    // and enemies could be summoned. Ownership is not looked at here.
    return needed > 0 && getHeroSoulNum(heroId) >= needed;
}

// Puts each hero into one list at most, and the first match wins: owned, then summonable, then
// others. Owned heroes enter as copies of their records, the rest as copies of their configuration
// rows with a few fields added.
Roster getAllHerosWithLimit(int position) {
    Roster roster;
    config("heroConfig_hero").eachEntry([&](std::string_view heroId, const Value& row) {
        if (position != -1 && row["position"].number() != position) return;
        if (heroData->hasHero(heroId)) return roster.owned.push_back(heroData->getHeroByHeroId(heroId).copy());
        const double souls = getHeroSoulNum(heroId);
        const bool summonable = heroData->canSummonHero(heroId);
        // A hero that isn't marked for display still appears once the player holds some of its
        // soul stones or can summon it.
        if (!summonable && row["isdisplay"].number() != 1 && souls <= 0) return;
        // The row belongs to the configuration, so the added fields go into a copy.
        Value hero = row.copy();
        hero.set("heroId", heroId);
        if (summonable) return roster.summonable.push_back(hero);
        hero.set("souls", souls);
        hero.set("soulsToSummon", getSoulsToSummon(heroId));
        roster.others.push_back(hero);
    });
    std::sort(roster.summonable.begin(), roster.summonable.end(),
              [](const Value& a, const Value& b) { return a["heroId"].text() > b["heroId"].text(); });
    std::sort(roster.owned.begin(), roster.owned.end(), HeroData::sortFun);
    // A stable sort, so heroes with equally many stones stay in the order of the table.
    std::stable_sort(roster.others.begin(), roster.others.end(),
                     [](const Value& a, const Value& b) { return a["souls"].number() > b["souls"].number(); });
    return roster;
}

// --- level and experience

HeroLevel getHeroLevelByExp(double totalExp) {
    // Suppose level 1 takes 100 and level 2 takes 200 more. A total of 150 has surpassed one
    // level, so the hero is at level 2 with 300 - 150 = 150 missing and 200 - 150 = 50 gained
    // inside it. A total of exactly 100 is still level 1 with nothing missing.
    const ed::Levels& levels = fightTables().heroLevels();
    // A bar just full still belongs to its level; beyond the last level it stays full.
    const int level = std::max(1, std::min(levels.surpassedBy(totalExp) + 1, levels.count()));
    // Held at 0 because the total may lie beyond the end of the last level; the gained part then
    // equals all that the level needs.
    const double missing = std::max(0.0, levels.upTo(level) - totalExp);
    return {level, levels.needed(level) - missing, missing};
}

// The gained and missing parts add up to the whole level, so 50 and 150 give 25. A level that
// needs nothing counts as full, which also avoids a division by zero.
float HeroLevel::percent() const {
    const double needed = exp + missing;
    return needed > 0 ? static_cast<float>(100 * exp / needed) : 100;
}

double getHeroMaxExp() { return fightTables().heroLevels().upTo(getLimitLevel()); }

// --- soul stones, summoning and stars

std::string getHeroSoulIdById(std::string_view heroId) {
    // Drops the four letters of the prefix and keeps the underscore: hero_1103 becomes soul_1103.
    // The length is capped because substr throws when it starts past the end of a shorter id.
    return "soul" + std::string(heroId.substr(std::min<std::size_t>(4, heroId.size())));
}

double getHeroSurPlusSoulById(std::string_view heroId) { return heroRow(heroId)["surplusSoul"].number(); }
int getHeroSummonStar(std::string_view heroId) { return heroRow(heroId)["summonStar"].whole(); }
// The price hangs on the star at which the hero joins: summonStar picks the row, and that row's
// soul count is the price.
double getSoulsToSummon(std::string_view heroId) { return starRow(getHeroSummonStar(heroId))["soul"].number(); }
double getSummonCost(std::string_view heroId) { return starRow(getHeroSummonStar(heroId))["gold"]["summon"].number(); }

double getSoulToUpStar(int star) {
    // The rows are numbered from 1 without a gap, so their count is also the highest star, from
    // which there is nowhere to rise.
    if (star >= static_cast<int>(config("heroConfig_star").size())) return 0;
    // There is no row 0: the first star is counted from nothing.
    return starRow(star + 1)["soul"].number() - starRow(star)["soul"].number();
}

// Takes the star to be reached, unlike getSoulToUpStar, which takes the present one.
double getUpstarCost(int toStar) { return starRow(toStar)["gold"]["evolution"].number(); }

// --- skills

Value getSkillsByHeroId(std::string_view heroId) { return heroRow(heroId)["skill"]; }
Value getSkillConfById(std::string_view skillId) { return config("skillConfig_skill")[skillId]; }

Value getUpSkillCost(int level, int slot) {
    return config("skillConfig_lvPay")[std::to_string(level)][std::to_string(slot)];
}

namespace {

// Counted from 1.
Value slotRule(int slot) {
    // The list itself counts from 0. Slots below 1 are turned away first, since slot - 1 would
    // wrap to a huge index when made unsigned.
    return slot < 1 ? Value() : config("heroConfig_skillUnlock").at(static_cast<std::size_t>(slot - 1));
}

}  // namespace

int getMaxSkillLevel(int heroLevel, int slot) {
    const Value rule = slotRule(slot);
    // A skill may rise by one for each hero level above its unlocking level: with a limit of 20, a
    // hero at level 50 may bring it to 30. Below the limit the difference is negative and is held
    // at 0.
    return rule ? std::max(0, heroLevel - rule["lvLimit"].whole()) : 0;
}

bool hasUnlockSkill(int skillIndex, int heroRank, int heroLevel) {
    const Value rule = slotRule(skillIndex + 1);
    // Both conditions must hold, and a slot without a rule stays locked.
    return rule && heroRank >= rule["rank"].number() && heroLevel >= rule["lvLimit"].number();
}

int getSkillUnlockLevel(int skillIndex) { return slotRule(skillIndex + 1)["lvLimit"].whole(); }

Value hasUpRankUnlockSkill(std::string_view heroId) {
    const Value hero = heroData->getHeroByHeroId(heroId);
    if (!hero) {
        trace("get nil hero in function hasUpRankUnlockSkill,heroId:", heroId);
        return {};
    }
    for (int slot = 1; slot <= 4; ++slot) {
        const Value rule = slotRule(slot);
        // The rank must match exactly, not just be reached, so skills opened by earlier ranks are
        // passed over. The first matching slot wins.
        if (rule && rule["rank"].number() == rankOf(hero) && levelOf(hero) >= rule["lvLimit"].number())
            return getSkillConfById(getSkillsByHeroId(heroId).at(static_cast<std::size_t>(slot - 1)).text());
    }
    return {};
}

int HeroData::skillUnlock(int rank) const { return ed::FightTables::skillUnlock(rank); }

// --- equipment

bool hasWearableEquip(std::string_view heroId) {
    const Value hero = heroData->getHeroByHeroId(heroId);
    if (!hero) {
        trace("hasWearableEquip, no hero -->", heroId);
        return false;
    }
    const int level = levelOf(hero);
    const std::vector<std::string> equips = getAllEquip(heroId, rankOf(hero));
    // The position in the list doubles as the key of the slot in the hero's equip table, so the
    // order of getAllEquip matters.
    for (std::size_t slot = 0; slot < equips.size(); ++slot) {
        // A worn piece is a table; anything else under the key means that the slot is empty.
        if (hero["equip"][std::to_string(slot)].isTable()) continue;
        if (getEquipNeed(equips[slot], level).canBeMet()) return true;
    }
    return false;
}

bool hasWearableHero() {
    // Stops at the first hero for whom something can be put on.
    for (const Value& hero : heroData->getOwnedHeros())
        if (hasWearableEquip(hero["heroId"].text())) return true;
    return false;
}

// --- display

int getHeroTypeById(std::string_view heroId) { return heroRow(heroId)["type"].whole(); }
int getHeroPosById(std::string_view heroId) { return heroRow(heroId)["position"].whole(); }
int getHeroSexById(std::string_view heroId) { return heroRow(heroId)["sex"].whole(); }

// Goes through the fight tables rather than heroRow, so bosses get their names here too.
std::string getHeroNameById(std::string_view heroId) { return getHeroConfById(heroId)["name"].text(); }
Value getHeroConfById(std::string_view heroId) { return fightTables().getHeroConfById(heroId); }

std::string getHeroInfo(std::string_view heroId) {
    const Value row = heroRow(heroId);
    // Only leaves a trace; the text is then read from the empty row all the same.
    if (!row) trace("getHeroInfo: heroConfig is nil", heroId);
    return row["info"].text();
}

std::string getHeroTalk(std::string_view heroId) {
    const Value row = heroRow(heroId);
    if (!row) trace("getHeroTalk: heroConfig is nil", heroId);
    return row["talk"].text();
}

double getAtkRange(std::string_view heroId) {
    // Index 4 is the fifth entry, the normal attack.
    return getSkillConfById(getSkillsByHeroId(heroId).at(4).text())["maxRange"].number();
}

Value getGrowByHeroId(std::string_view heroId, int star) { return heroRow(heroId)["grow"][std::to_string(star)]; }

std::string getHeroShowSound(std::string_view heroId) {
    const Value row = heroRow(heroId);
    if (!row) return {};
    std::string nickname = row["nickname"].text();
    // The character goes in as unsigned because toupper is undefined for negative values. A
    // nickname ann with showtime show gives sound/ANN_show.mp3.
    std::transform(nickname.begin(), nickname.end(), nickname.begin(), [](unsigned char c) { return std::toupper(c); });
    return "sound/" + nickname + "_" + row["showtime"].text() + ".mp3";
}

std::string getNewHeroAniBg(std::string_view heroId) {
    return "eff_hero_bg_" + heroRow(heroId)["BgColor"].text("blue") + ".png";
}

double HeroData::getHeroHpBarHeight(std::string_view heroId) const { return heroRow(heroId)["HPHeight"].number(140); }

int HeroData::getMaxRankLevel() const { return config("heroRank_else")["up"]["set"].whole(99); }

std::string getColorByRank(int rank) {
    // Everything outside 2 to 5, lower or higher, falls to white.
    switch (rank) {
        case 5:
        case 4: return "purple";
        case 3: return "blue";
        case 2: return "green";
        default: return "white";
    }
}

// --- fight power

Value heroRecord(const Value& hero) { return hero.isText() ? heroData->getHeroByHeroId(hero.text()) : hero; }

double HeroData::getBasicFP(const Value& hero) const { return ed::getBasicFP(fightTables(), heroRecord(hero)); }

double HeroData::getAssistFP(const Value& hero, const AssistInfo& assist) const {
    return ed::getAssistFP(fightTables(), heroRecord(hero), assist);
}

std::vector<AssistInfo> HeroData::getAssistInfo(std::string_view heroId) const {
    return ed::getAssistInfo(fightTables(), heroId);
}

std::vector<AssistInfo> HeroData::getEnabledAssists(std::string_view heroId,
                                                    const std::vector<std::string>& companions) const {
    return ed::getEnabledAssists(fightTables(), heroId, companions);
}

std::string HeroData::getAssistUid(std::string_view heroId, const AssistInfo& assist) const {
    // An assist named A of hero_1103 with hero_1104 gives Ahero_1103-hero_1104. The partners are
    // joined in their listed order, so the same heroes in another order make a different uid.
    std::string uid = assist.name + std::string(heroId);
    for (const std::string& hero : assist.heros) uid += "-" + hero;
    return uid;
}

double getHeroFP(const Value& hero, const std::vector<std::string>& companions) {
    return ed::getHeroFP(fightTables(), heroRecord(hero), companions);
}
