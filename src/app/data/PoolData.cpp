/*
 * Keeps what the server tells of the prophecy pool (the place of the day's boss, the challenges
 * made, the first victories) and joins it with the game data. Replies come in through the
 * subscription made in the constructor and are merged field by field. Questions about a boss go
 * from a place in the rotation to a boss id, and from there to the boss's row or, with a
 * difficulty, to a row of that boss's own level table. The stored place is not cleared when the
 * day changes, so callers need isOfToday() to tell whether it still holds.
 */
#include "app/data/PoolData.h"

#include <algorithm>

#include "app/battle/FightTables.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/util/DateUtil.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "core/Log.h"

Module<PoolData> poolData{"app/data/PoolData"};

namespace {

// Both stand in where a boss's row names no value of its own.
constexpr int usualChallenges = 2;
constexpr std::string_view usualBattleground = "bbg_nighttwo_adventure";

Value bossAt(std::string_view bossId) { return config("prophecyPool_Boss")[bossId]; }

// Each boss has a table of its own, found by its id and keyed by difficulty as text.
Value levelsOf(std::string_view bossId) { return config("prophecyPool_" + std::string(bossId)); }

std::vector<std::string> texts(const Value& list) {
    std::vector<std::string> ids;
    for (const Value& id : list.rows()) ids.push_back(id.text());
    return ids;
}

}  // namespace

PoolData::PoolData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void PoolData::fromDic(const Value& reply) {
    if (const Value told = reply["info"]["prophecy"]; told.isTable()) initData(told);
}

// A reply may carry only some of the fields; those it leaves out keep their last value.
void PoolData::initData(const Value& told) {
    if (const Value place = told["bossSeqIndex"]) {
        // The day is stamped only together with a place, since isOfToday() compares it to decide
        // whether that place is current. A reply with nothing but a new count must not make an old
        // boss look like today's.
        bossSeqIndex_ = place.whole();
        day_ = DateUtil::gameDay(globle->loginTime);
    }
    times_ = told["times"].whole(times_);
    if (const Value data = told["data"]) isFirstPass_ = data;
}

// --- today

bool PoolData::isOfToday() const { return bossSeqIndex_ && day_ == DateUtil::gameDay(globle->loginTime); }

// Places past the end start again at 1: with 7 bosses, place 6 and offset 3 give 9, hence 2. One
// round at most is taken off, so the offset should lie between 0 and the length of the rotation.
std::optional<int> PoolData::getSeqIndexByOffset(int offset) const {
    if (!bossSeqIndex_) return {};
    const int length = static_cast<int>(config("prophecyPool_sequence").size()), place = *bossSeqIndex_ + offset;
    return place > length ? place - length : place;
}

int PoolData::getMaxChallengeTimes(int seqIndex) const {
    return getBossConfigBySeqIndex(seqIndex)["enterTime"].whole(usualChallenges);
}

// Never below 0: 3 challenges made of 2 allowed leave 0.
int PoolData::getCanChallengeTimes(int seqIndex) const { return std::max(0, getMaxChallengeTimes(seqIndex) - times_); }

bool PoolData::getIsFirstPass(int difficulty) const { return isFirstPass_[std::to_string(difficulty)].sameId(0); }

// --- the boss of a place

std::string PoolData::getBossIdBySeqIndex(int seqIndex) const {
    const Value rotation = config("prophecyPool_sequence");
    const int length = static_cast<int>(rotation.size());
    // A place outside the rotation is logged and answered with the first boss, so the getters
    // built on this one still describe a boss.
    if (seqIndex < 1 || seqIndex > length) {
        trace("seqIndex out of boundary,", seqIndex, "max index is:", length);
        seqIndex = 1;
    }
    return rotation[std::to_string(seqIndex)]["bossID"].text();
}

Value PoolData::getBossConfigBySeqIndex(int seqIndex) const {
    const std::string bossId = getBossIdBySeqIndex(seqIndex);
    if (const Value boss = bossAt(bossId)) return boss;
    trace("getBossConfigBySeqIndex: no level config for bossId:", bossId);
    // An empty table lets callers look up fields as usual and get their defaults, such as a model
    // scale of 1.
    return Value::table();
}

std::string PoolData::getBossNameBySeqIndex(int seqIndex) const {
    return getBossConfigBySeqIndex(seqIndex)["name"].text();
}

std::string PoolData::getStageTitleBySeqIndex(int seqIndex) const {
    return LocalizedString("pool.propPoool") + " · " + getBossNameBySeqIndex(seqIndex);
}

std::string PoolData::getBossStrategyDespBySeqIndex(int seqIndex) const {
    return getBossConfigBySeqIndex(seqIndex)["strategyDesp"].text();
}

float PoolData::getBossScaleBySeqIndex(int seqIndex) const {
    return static_cast<float>(getBossConfigBySeqIndex(seqIndex)["modelScale"].number(1));
}

std::vector<std::string> PoolData::getLootBySeqIndex(int seqIndex) const {
    return texts(getBossConfigBySeqIndex(seqIndex)["lootOverview"]);
}

std::vector<std::string> PoolData::getRecommendHerosBySeqIndex(int seqIndex) const {
    return texts(getBossConfigBySeqIndex(seqIndex)["recommendHero"]);
}

std::vector<PoolData::SkillText> PoolData::getSkillDespBySeqIndex(int seqIndex) const {
    const Value boss = getBossConfigBySeqIndex(seqIndex);
    std::vector<SkillText> skills;
    // Names are numbered skillName001, skillName002 and so on. The first missing number ends the
    // list, so a gap in the data hides the skills behind it.
    for (int number = 1;; ++number) {
        const Value name = boss[formatText("skillName%03d", number)];
        if (!name) return skills;
        skills.push_back({name.text(), boss[formatText("skillDesp%03d", number)].text()});
    }
}

std::string PoolData::getBattleBg(std::string_view bossId) {
    const Value boss = bossAt(bossId);
    if (!boss) trace("no poolBoss config for bossId-->", bossId);
    return "battle_bg/" + boss["stageBG"].text(usualBattleground) + ".jpg";
}

// --- its difficulties

Value PoolData::levelAt(int seqIndex, int difficulty) const {
    const std::string bossId = getBossIdBySeqIndex(seqIndex);
    const Value level = levelsOf(bossId)[std::to_string(difficulty)];
    // Only logged: the absent value is returned as it is, and callers read their fields from it.
    if (!level) trace("no level config for bossName:", bossId, "difficulty:", difficulty);
    return level;
}

int PoolData::getLevelCountBySeqIndex(int seqIndex) const {
    return static_cast<int>(levelsOf(getBossIdBySeqIndex(seqIndex)).size());
}

int PoolData::getEnterLevelAtIndex(int seqIndex, int difficulty) const {
    return levelAt(seqIndex, difficulty)["enterLv"].whole();
}

double PoolData::getStrengthCostAtIndex(int seqIndex, int difficulty) const {
    const Value pay = levelAt(seqIndex, difficulty)["pay"];
    // Both parts must be in hand before the fight: 1 for entering and 11 for winning ask for 12.
    return pay["enter"].number() + pay["win"].number();
}

bool PoolData::hasEnoughStrengthAtIndex(int seqIndex, int difficulty) const {
    return playerData->getStrength() >= getStrengthCostAtIndex(seqIndex, difficulty);
}

Value PoolData::getLootDespAtIndex(int seqIndex, int difficulty) const {
    // The two fields differ in shape, so whoever shows the result has to ask getIsFirstPass() too.
    return levelAt(seqIndex, difficulty)[getIsFirstPass(difficulty) ? "lootFirstTime" : "lootDisp"];
}

std::vector<std::vector<ed::HeroFightInfo>> PoolData::stageProphecyInfo(std::string_view bossId, int difficulty,
                                                                        const Value& loot) {
    // Checked before the fight tables are asked, so an unknown boss or difficulty yields an empty
    // list.
    if (!levelsOf(bossId)[std::to_string(difficulty)]) return {};
    ed::HeroFightInfo boss = fightTables().getPoolBossFightInfo(std::string(bossId), difficulty);
    // Loot is a flat list of ids, so a count of 3 appends the same id three times.
    for (const auto& [id, count] : loot.entries())
        for (int i = 0; i < count.whole(); ++i) boss.loot.append(id);
    return {{boss}};
}
