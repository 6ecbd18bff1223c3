/*
 * Keeps the player's profile, currencies and experience in step with the server's replies, and
 * derives levels, recovery times and purchase prices from them and the configuration. A reply
 * first sets absolute values from the profile, then applies what was paid and gained; changes are
 * posted as notifications. Levels are not stored but computed from total experience and VIP score.
 * A rise in team level comes back through NOTI_LEVEL_UP and is shown at once, after a fight's
 * delay or after a raid. Points recover only when recoverStrength or recoverSkillPoints is called,
 * measured against globle->loginTime as the present.
 */
#include "app/data/PlayerData.h"

#include <algorithm>
#include <cmath>

#include "app/data/ConfigureStorage.h"
#include "app/data/LoginData.h"
#include "app/data/UpdateData.h"
#include "app/data/VipData.h"
#include "app/util/Common.h"
#include "app/util/DateUtil.h"
#include "app/util/Globle.h"
#include "app/util/Localizable.h"
#include "app/util/NotifyName.h"
#include "app/util/RandomManager.h"
#include "core/Format.h"

Module<PlayerData> playerData{"app/data/PlayerData"};
// While this is null, level-ups are dropped silently by show.
void (*showLevelUp)(const LevelChange&) = nullptr;

namespace {

// Tables indexed by level or purchase number have rows "1", "2", ... without gaps.
Value row(std::string_view table, int number) { return config(table)[std::to_string(number)]; }
int rowCount(std::string_view table) { return static_cast<int>(config(table).size()); }

// True when the profile brings another value than the one held.
bool take(double& held, const Value& value) {
    if (value.isAbsent() || value.number(held) == held) return false;
    held = value.number();
    return true;
}

void take(std::optional<std::int64_t>& held, const Value& value) {
    // Zero or a negative number counts as no time and leaves the held one, so an optional that has
    // a value holds a time above 0.
    if (const std::int64_t time = value.integer(); time > 0) held = time;
}

void take(Value& held, const Value& value) {
    if (value) held = value;
}

void countOne(Value& counter, std::size_t more = 1) {
    // Counts on a copy, so that the table taken from a profile stays unchanged while its other
    // fields are carried over. A counter that is no table yet starts from 0.
    Value next = counter.isTable() ? counter.copy() : Value::table();
    next.set("times", next["times"].number() + static_cast<double>(more));
    counter = next;
}

void show(const LevelChange& change) {
    if (showLevelUp) showLevelUp(change);
}

}  // namespace

PlayerData::PlayerData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
    // increase posts this notification itself; going through it keeps the arithmetic apart from
    // the decision when to show the pop-up.
    levelUps_ = notifications.observe(NOTI_LEVEL_UP, [this](const LevelChange& change) { levelUpHandler(change); });
    raids_ = notifications.observe(NOTI_RAID_FINISH_THEN_LEVEL_UP, [this] { raidFinishThenLevelUpHandler(); });
}

std::string playerKey(std::string_view word) {
    // Settings are stored under this key, so changing the order or form of its parts would lose
    // what players have saved. The server must be selected and the player's id known before it is
    // used.
    return loginData->getSelectedServer()["id"].text() + formatNumber(playerData->getId()) + std::string(word);
}

// --- replies

void PlayerData::fromDic(const Value& reply) {
    const Value info = reply["info"];
    if (!info.isTable()) return;
    // Only the log-in and the refresh of the day tell everything.
    if (info["player"] && info["heros"]) day_ = DateUtil::gameDay(globle->loginTime);
    // The profile comes before `pay` and `gain`: it overwrites amounts, while those two add to
    // whatever is held. The other way round, a profile would wipe out the changes.
    updateData(info["player"]);
    updateData(info["playerInfo"]);
    decrease(info["pay"]);
    increase(info["gain"]);
    // One reply may report several purchases, so the number of entries is added: 2 used and 3
    // reported make 5.
    if (const Value purchases = info["getmoney"]) countOne(addGoldWithDiamond_, purchases.size());
    if (info["getstrength"]) countOne(addStrengthWithDiamond_);
}

// Takes absolute values; fields that the profile leaves out keep what is held, except the time of
// the last renaming.
void PlayerData::updateData(const Value& profile) {
    if (!profile.isTable()) return;
    take(id_, profile["id"]);
    take(expAll_, profile["expAll"]);
    take(skillPoint_, profile["skillPoint"]);
    const auto takeLook = [&](std::string& held, std::string_view key, const Notification<>& changed) {
        const Value look = profile[key];
        if (!look || look.text() == held) return;
        // The first look after the start is taken quietly; only the replacement of a known one is
        // posted.
        const bool known = !held.empty();
        held = look.text();
        if (known) notifications.post(changed);
    };
    takeLook(icon_, "headIcon", NOTI_HEADREFRESH);
    takeLook(headFrame_, "headFrame", NOTI_HEAD_FRAME_REFRESH);
    if (take(diamond_, profile["diamond"])) notifications.post(NOTI_DIAMOND);
    // Has to be read before take overwrites the score, or the notification would carry the new
    // level twice.
    const int vipLevel = getVipLevel();
    if (take(vipScore_, profile["vipScore"])) notifications.post(NOTI_VIPSCORE, {vipLevel, getVipLevel()});
    if (take(gold_, profile["gold"])) notifications.post(NOTI_GOLD, {gold_, true});
    if (take(strength_, profile["strength"])) notifications.post(NOTI_STRENGTH);
    name_ = profile["name"].text(name_);
    take(lastStrengthTime_, profile["lastStrengthTime"]);
    lastSkillTime_ = profile["lastSkillTime"].integer(lastSkillTime_);
    take(addStrengthWithDiamond_, profile["addStrengthWithDiamond"]);
    take(addSkillPointWithDiamond_, profile["addSkillPointWithDiamond"]);
    take(addGoldWithDiamond_, profile["addGoldWithDiamond"]);
    // A profile that names no time says that the name was never changed.
    renameLastTime_.reset();
    take(renameLastTime_, profile["renameLastTime"]);
    take(talkWorld_, profile["talkWorld"]);
    if (const Value standing = profile["headFramePVP"]) headFramePVP_ = standing.number();
}

// Compares the day of the last full reply with the present one; partial replies do not move that
// day.
bool PlayerData::isOfToday() const { return day_ == DateUtil::gameDay(globle->loginTime); }

void PlayerData::increase(const Value& gain) {
    if (const Value gold = gain["gold"]) {
        gold_ += gold.number();
        notifications.post(NOTI_GOLD, {gold_, true});
    }
    if (const Value diamond = gain["diamond"]) {
        diamond_ += diamond.number();
        notifications.post(NOTI_DIAMOND);
    }
    if (const Value strength = gain["strength"]) {
        strength_ += strength.number();
        notifications.post(NOTI_STRENGTH);
    }
    if (const Value exp = gain["expAll"]) {
        // The level follows from the experience, so it is read before and after the addition. One
        // gain may cross several levels and still posts a single change, for instance from 4 to 6.
        const int before = getLevel();
        expAll_ += exp.number();
        const int now = getLevel();
        notifications.post(NOTI_EXP);
        if (now > before) notifications.post(NOTI_LEVEL_UP, {before, now});
    }
    if (const Value skillPoint = gain["skillPoint"]) {
        skillPoint_ += skillPoint.number();
        notifications.post(NOTI_SKILLPOINT);
    }
    if (const Value score = gain["vipScore"]) {
        const int before = getVipLevel();
        vipScore_ += score.number();
        const int now = getVipLevel();
        // Leaves the whole method, so this block must stay the last one. Unlike updateData, a gain
        // that does not raise the level posts nothing about the score.
        if (now <= before) return;
        notifications.post(NOTI_VIPSCORE, {before, now});
        notifications.post(NOTI_VIP_LEVEL_UP, {before, now});
    }
}

// The mirror of increase for what can be spent; experience and VIP score only grow. Nothing here
// stops at 0: the amounts are the server's.
void PlayerData::decrease(const Value& pay) {
    if (const Value gold = pay["gold"]) {
        gold_ -= gold.number();
        notifications.post(NOTI_GOLD, {gold_, true});
    }
    if (const Value diamond = pay["diamond"]) {
        diamond_ -= diamond.number();
        notifications.post(NOTI_DIAMOND);
    }
    if (const Value strength = pay["strength"]) {
        strength_ -= strength.number();
        notifications.post(NOTI_STRENGTH);
    }
    if (const Value skillPoint = pay["skillPoint"]) {
        skillPoint_ -= skillPoint.number();
        notifications.post(NOTI_SKILLPOINT);
    }
}

// --- the level-up pop-up

void PlayerData::levelUpHandler(const LevelChange& change) {
    // The report of a fight is answered while its last blow can still be seen.
    if (globle->runtimeCache.inFight || director.sceneCount() > 1)
        // On the global clock: the fight's scene may be gone by then.
        levelUpInFight_ = director.after(2, [change] { show(change); });
    else if (globle->runtimeCache.inRaid)
        levelUpAfterRaid_ = change;
    else
        show(change);
}

void PlayerData::raidFinishThenLevelUpHandler() {
    // The slot is emptied before showing, so one raid shows its level-up once. Without a held
    // change the end of a raid does nothing.
    const std::optional<LevelChange> held = std::exchange(levelUpAfterRaid_, std::nullopt);
    if (held) show(*held);
}

// --- levels

int PlayerData::getLevel() const {
    const ed::Levels& levels = configureStorage->teamLevels();
    // Completed levels plus one, held at the top: 3 completed make level 4, while completing all
    // 90 of 90 gives 90, not 91.
    return std::min(levels.completedBy(expAll_) + 1, levels.count());
}

PlayerData::LevelExp PlayerData::getCurLevelExp() const {
    const ed::Levels& levels = configureStorage->teamLevels();
    const int current = getLevel();
    // The top level has nothing left to fill, so the result stays at its defaults.
    if (current >= levels.count()) return {};
    // Progress within the level: with 250 in total, 200 used up by the levels below and 100 needed
    // here, this gives 50 of 100.
    return {expAll_ - levels.upTo(current - 1), levels.needed(current)};
}

int PlayerData::getMaxPlayerLevel() const { return configureStorage->teamLevels().count(); }

int PlayerData::getHeroMaxLevel() const { return getLimitLevel(getMaxPlayerLevel()); }

// The highest hero level that a team level allows; without an argument the player's own team level
// is taken.
int getLimitLevel(std::optional<int> teamLevel) {
    const int level = teamLevel ? *teamLevel : playerData->getLevel();
    return row("levelGuide_levelGuide", level)["unLevel"].whole();
}

// Rows start at level 0 and must rise in score. The first row above the score ends the search, and
// the level is the one before it: with 0, 10 and 50, a score of 10 meets 50 at row 2 and gives 1.
// Reaching a threshold exactly is enough.
int PlayerData::getVipLevel(double score) const {
    const Value levels = config("vip_config");
    for (std::size_t level = 0; level < levels.size(); ++level)
        if (levels.at(level)["score"].number() > score) return static_cast<int>(level) - 1;
    return static_cast<int>(levels.size()) - 1;
}

// The same search, but it returns the threshold itself. At the top level it gives the last row's
// score, which the player has already reached.
double PlayerData::getNextLevelVipScore() const {
    const Value levels = config("vip_config");
    for (std::size_t level = 0; level < levels.size(); ++level)
        if (const double score = levels.at(level)["score"].number(); score > vipScore_) return score;
    return levels.empty() ? 0 : levels.at(levels.size() - 1)["score"].number();
}

int getMaxVipLevel() { return static_cast<int>(config("vip_config").size()) - 1; }

// --- heads and names

Value PlayerData::getPayInfo() {
    Value switches = Value::table();
    // The `::` is needed: inside the class, updateData means the method. "a=1;b=0" becomes {a:
    // "1", b: "0"}, and a piece without "=" is skipped.
    for (const std::string& pair : stringSplit(::updateData.getChannelConfig(), ";"))
        if (const std::vector<std::string> parts = stringSplit(pair, "="); parts.size() > 1)
            switches.set(parts[0], parts[1]);
    return switches;
}

// Returns one flat list: a heading, the open frames, then a second heading with the locked ones,
// if there are any. Headings carry only `text`; within each group the order of the configuration
// stays.
std::vector<PlayerData::HeadFrameEntry> PlayerData::getHeadFrameInfo() const {
    std::vector<HeadFrameEntry> open, locked;
    config("playerk_rank").eachItem([&](const Value& frame) {
        // Starts as open, so a frame without conditions needs no case of its own.
        HeadFrameEntry entry{.imgPath = frame["playerk"].text(), .frameName = frame["name"].text(), .unlock = true};
        const Value condition = frame["unlockCondition"];
        if (const Value vip = condition["vip"]) {
            entry.tip = LocalizedString("headFrame.vipLimitTip", vip);
            entry.unlock = getVipLevel() >= vip.number();
        }
        if (const Value rank = condition["pvp"]) {
            entry.tip = LocalizedString("headFrame.arenaRankLimitTip", rank);
            // A smaller rank is better: a limit of 50 admits 30 but not 80, and a player without a
            // known standing stays locked out. With both conditions both must hold, and the tip
            // shown is the one about the rank.
            entry.unlock = entry.unlock && headFramePVP_ && *headFramePVP_ <= rank.number();
        }
        (entry.unlock ? open : locked).push_back(std::move(entry));
    });
    std::vector<HeadFrameEntry> entries{{.text = LocalizedString("headIcon.unlockText")}};
    entries.insert(entries.end(), open.begin(), open.end());
    if (locked.empty()) return entries;
    entries.push_back({.text = LocalizedString("headIcon.lockText")});
    entries.insert(entries.end(), locked.begin(), locked.end());
    return entries;
}

Value getDefaultHeroIcons() { return config("playerHead_default"); }

std::string getRandomFirstName() {
    // The rows count from 1, and both bounds can be drawn.
    return row("NameConfig_firstName", randomBetween(1, rowCount("NameConfig_firstName")))["firstName"].text();
}

std::string getRandomSecondName() {
    return row("NameConfig_secondName", randomBetween(1, rowCount("NameConfig_secondName")))["secondName"].text();
}

double getRenameCost() { return config("NameConfig_diamond")["diamond"]["num"].number(); }

std::int64_t PlayerData::getRenameLeftTime() const {
    if (!renameLastTime_) return 0;
    // The configuration counts in hours: a wait of 24 makes 86400 seconds, of which 82800 are left
    // one hour after a renaming.
    const std::int64_t wait = config("NameConfig_diamond")["time"]["num"].integer() * 3600;
    return std::max<std::int64_t>(0, wait - (globle->loginTime - *renameLastTime_));
}

// --- recovery

double getStrengthRecoverTime() { return config("player_strengthTime").number(); }
double getSpRecoverTime() { return config("player_skillTime").number(); }

double PlayerData::getRecoverStrengthTime() const {
    if (!lastStrengthTime_ || !config("player_strengthTime")) return 0;
    // Seconds to the next point. This can drop below 0 until recoverStrength moves the held time
    // on.
    return getStrengthRecoverTime() - static_cast<double>(globle->loginTime - *lastStrengthTime_);
}

double PlayerData::getAllStrengthRecoverTime() const {
    if (!lastStrengthTime_) return 0;
    // The time for all missing points, less what has already run: 10 missing at 360 seconds each,
    // 60 seconds in, leave 3540. With full strength the result is 0 or less, which the
    // notifications take as nothing to schedule.
    return (getMaxStrength() - strength_) * getStrengthRecoverTime() -
           static_cast<double>(globle->loginTime - *lastStrengthTime_);
}

int PlayerData::getMaxStrength() const { return getLevelUpUpperLimitStrength(getLevel()); }

int getLevelUpUpperLimitStrength(int level) { return row("levelGuide_levelGuide", level)["upEnergy"].whole(); }

// Reads the row of the level being reached: going up from 5 takes the amount of row 6.
int getLevelUpBounsStrength(int level) { return row("levelGuide_levelGuide", level + 1)["addEnergy"].whole(); }

double PlayerData::getNextSpRecoverTime() const {
    return getSpRecoverTime() - static_cast<double>(globle->loginTime - lastSkillTime_);
}

double PlayerData::getAllSpRecoverTime() const {
    if (skillPoint_ >= getMaxSkillPoint()) return 0;
    // The running interval brings the first missing point, the others take a full one each: 7 of
    // 10 points, 300 seconds apiece and 100 passed give 200 + 2 * 300 = 800.
    return getNextSpRecoverTime() + (getMaxSkillPoint() - skillPoint_ - 1) * getSpRecoverTime();
}

namespace {

// Adds the whole intervals passed since `last` and moves `last` on by what was used. At the cap the count
// begins anew: what was bought above it stays, and a later purchase does not bring many points at once.
bool recover(double& held, std::int64_t& last, double interval, double cap) {
    const auto passed = static_cast<double>(globle->loginTime - last);
    // A `last` of 0 means that no time is known, and counting from it would fill everything at
    // once. The check of the interval also guards the division below.
    if (last == 0 || interval <= 0 || passed <= interval) return false;
    const double points = std::floor(passed / interval);
    if (held + points > cap) {
        // 25 held against a cap of 20 stay 25, while 19 plus 2 stop at 20.
        held = std::max(held, cap);
        last = globle->loginTime;
    } else {
        held += points;
        // Only whole intervals are used up: after 700 seconds at 300 each, 2 points are added and
        // `last` moves by 600, so the remaining 100 count towards the next point.
        last += static_cast<std::int64_t>(points * interval);
    }
    return true;
}

}  // namespace

bool PlayerData::recoverStrength() {
    // The test comes first because recover needs a real time to work on; the result tells whether
    // anything was recovered or reset.
    return lastStrengthTime_ && recover(strength_, *lastStrengthTime_, getStrengthRecoverTime(), getMaxStrength());
}

bool PlayerData::recoverSkillPoints() {
    return recover(skillPoint_, lastSkillTime_, getSpRecoverTime(), getMaxSkillPoint());
}

// --- purchases

PlayerData::Purchase PlayerData::getBuyMoneyConf(int number) const {
    // Beyond the allowed purchases everything is zero, so callers can ask for the next number
    // without checking.
    if (number > getBuyMoneyTimes()) return {0, 0, 0};
    const Value price = row("getMoney_getMoney", number);
    // The row has one column per team level that holds the gold, besides the price.
    return {price["price"].number(), price[std::to_string(getLevel())].number()};
}

// Bundles the purchases up to the end of the current stage into one total of price, amount and
// count.
PlayerData::Purchase PlayerData::getLongUseConf() const {
    const int used = getUsedBuyMoneyTimes();
    Purchase total{0, 0, 0};
    int stageEnd = 0;
    // Stage sizes are added until the end lies beyond what is used. With stages of 1, 2 and 5 and
    // one purchase used, the ends 1 and 3 are passed through, and 3 - 1 = 2 purchases are bundled:
    // numbers 2 and 3.
    for (int stage = 1; stage <= rowCount("getMoney_longUse") && stageEnd <= used; ++stage)
        stageEnd += row("getMoney_longUse", stage)["amount"].whole();
    // The limit on purchases cuts a stage short, and the count never falls below 0 when all stages
    // are used up.
    total.count = std::max(0, std::min(getBuyMoneyTimes(), stageEnd) - used);
    for (int i = 1; i <= total.count; ++i) {
        const Purchase one = getBuyMoneyConf(used + i);
        total.price += one.price;
        total.amount += one.amount;
    }
    return total;
}

PlayerData::Purchase getBuyStrengthConf() {
    // Rows are numbered by purchase, so the next one is the number already made plus one.
    const Value next = row("buyEnergy_config", playerData->getBuyStrengthTimes() + 1);
    return {next["diamond"].number(), next["number"].number()};
}

SkillPointPurchase getBuySkillPointConf() {
    const Value next = row("skillConfig_skillPoint", playerData->getBuySkillTimes() + 1);
    // No row means that the purchases are used up; the result then names no currency, and neither
    // does a price of a kind other than 1 or 2.
    if (!next) return {};
    const int kind = next["price"]["type"].whole();
    SkillPointPurchase purchase{{next["price"]["value"].number(), next["skillpoint"].number()}, {}};
    if (kind == 1) purchase.currency = LocalizedString("public.diamond");
    if (kind == 2) purchase.currency = LocalizedString("public.gold");
    return purchase;
}

// Each purchase has its own row, so the number of rows is also the limit.
int getBuySPMaxTimes() { return rowCount("skillConfig_skillPoint"); }
std::string getRechargeContent() { return row("getMoney_Content", 1)["content"].text(); }
std::string getMaxTimesBuyMoneyContent() { return row("getMoney_Content", 2)["content"].text(); }
