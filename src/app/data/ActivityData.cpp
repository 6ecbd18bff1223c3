/*
 * Gathers what server replies tell about activities and answers questions on them: which to list,
 * which deserve a red point, how long they last and what they add to fights. Each NOTI_DATA_UPDATE
 * goes through fromDic, which merges the told fields into one table per activity and posts
 * NOTI_ACTIVITY when a field that matters to the list was among them. The kinds known here live in
 * activities_, timed gifts in gifts_, and getData looks through both. Bonuses are mostly read
 * through whileHeld, so that an activity that is over no longer counts. The current time is
 * globle->loginTime throughout.
 */
#include "app/data/ActivityData.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/HeroData.h"
#include "app/data/PlayerData.h"
#include "app/data/ShopKinds.h"
#include "app/util/DateUtil.h"
#include "app/util/NotifyName.h"

Module<ActivityData> activityData{"app/data/ActivityData"};

namespace {

// --- red points

// Fields that say no do not count.
int countFields(const Value& table) {
    // Counts keyed fields and list items alike. A table with a number, a true and a false counts
    // 2.
    int count = 0;
    table.eachEntry([&](std::string_view, const Value& field) { count += !field.isFlag() || field.flag(); });
    table.eachItem([&](const Value& item) { count += !item.isFlag() || item.flag(); });
    return count;
}

// Just the number 1 counts as a raised mark; a missing field or another number does not.
bool isOne(const Value& flag) { return flag.isNumber() && flag.number() == 1; }

// The server says so.
bool isPointed(const Value& state) { return countFields(state) > 1 && isOne(state["pointer"]); }

bool hasLoginGift(const Value& state) {
    const int claimed = countFields(state["record"]);
    const Value awards = state["config"]["awards"];
    // There is a gift while fewer were claimed than there were logins, unless all awards are gone.
    // With 7 awards, 3 claimed and 5 logins give a gift; 7 claimed and 9 logins do not. Without a
    // list of awards, the logins alone decide.
    return !(awards && claimed >= countFields(awards)) && claimed < state["logintimes"].number();
}

// One for each VIP level from 0 on.
bool hasVipBag(const Value& state) {
    // At VIP level 3 there are four bags, so the point stays until four are recorded. A state that
    // was never told shows none.
    return countFields(state) > 0 && countFields(state["record"]) < playerData->getVipLevel() + 1;
}

// Whether a row that asks for no more than what was reached is not claimed yet.
bool hasRowFor(const Value& state, const char* asked, double reached) {
    const Value awards = state["config"]["awards"];
    // Rows are keyed "1", "2" and so on, as text. A gap in the keys is passed over by the test
    // with has. If 12 were reached, an unclaimed row that asks for 10 is enough.
    for (int row = 1, count = countFields(awards); row <= count; ++row) {
        const std::string key = std::to_string(row);
        if (!state["record"][key] && awards.has(key) && awards[key][asked].number() <= reached) return true;
    }
    return false;
}

bool hasHeroGift(const Value& state) {
    return isOne(state["pointer"]) || hasRowFor(state, "heroNum", heroData->getOwnedHeroNum());
}

bool hasVictoryGift(const Value& state) {
    const Value victories = state["victoryAmount"];
    // Until the server has told the number of victories, no row is tried.
    return isOne(state["pointer"]) || (victories && hasRowFor(state, "amount", victories.number()));
}

constexpr int daysOfWheel = 7;

// One turn for each game day, seven in all. After 3 turns it can be turned again if the last one
// fell on another game day, however few hours ago that was; after 7 turns just the server's mark
// can bring the point back. The first turn needs no look at the last time.
bool canTurnDailyWheel(const Value& state) {
    const Value times = state["times"], last = state["lastTime"];
    if (isOne(state["pointer"])) return true;
    if (!times || !last || times.number() >= daysOfWheel) return false;
    return times.number() == 0 ||
           (!last.text().empty() && DateUtil::gameDay(last.integer()) != DateUtil::gameDay(globle->loginTime));
}

// The prizes of a ranking wait for some days.
std::int64_t endOfPrizes(const Value& config) {
    return config["endTime"].integer() + config["days"].integer() * DateUtil::secondsADay;
}

// Apart from the server's mark, a prize needs a ranked player who has not accepted it, and a time
// strictly between the end of the ranking and the end of its prizes.
bool hasRankGift(const Value& state) {
    constexpr int unranked = -1;
    const Value config = state["config"], player = state["player"];
    if (isOne(player["pointer"])) return true;
    if (!config || !player || player["acceptFlag"] || player["rank"].sameId(unranked)) return false;
    const std::int64_t now = globle->loginTime;
    return now > config["endTime"].integer() && now < endOfPrizes(config);
}

// --- what there is, in the order in which replies are read: a ranking's own fields come after its wheel's

struct Kind {
    // Its name in replies, and its key.
    std::string_view wire, key;
    // Null for a kind that has no red point.
    bool (*hasRedPoint)(const Value& state) = nullptr;
    // Fields that change what the list and the hub show of it.
    std::vector<std::string_view> news = {};
};

// One row for each kind, and the one place to add another. The order also settles the list where
// two have the same sort. The wheels and the invitations name no news, because fromDic hands them
// to functions that post for themselves. Mind the two rows whose name in replies differs from the
// key: the states are stored under the key.
const Kind kinds[] = {
    {"noviceWelfare", "noviceWelfare"},
    {"loginGiveSoul", "loginGiveSoul", hasLoginGift, {"record"}},
    {"vipBag", "vipBag", hasVipBag, {"record"}},
    {"fixedCost", "fixedCost", isPointed, {"pointer"}},
    {"cumulateCost", "cumulateCost", isPointed, {"pointer"}},
    {"giftForLevel", "giftForLevel", isPointed, {"pointer"}},
    {"diamondMountain", "diamondMountain", isPointed, {"pointer"}},
    {"shopDiscount", "shopDiscount", isPointed, {"shops", "pointer"}},
    {"normalDouble", "normalDouble"},
    {"soulDouble", "soulDouble"},
    {"practiseDouble", "practiseDouble"},
    {"towerDouble", "towerDouble"},
    {"itemsDouble", "itemsDouble"},
    {"inviteCode", "inviteCode", isPointed},
    {"exchange", "exchange", isPointed, {"pointer"}},
    {"practiseTimes", "practiseTimes", isPointed, {"pointer"}},
    {"practiseAll", "practiseAll", isPointed, {"pointer"}},
    {"timeCaveTimes", "timeCaveTimes", isPointed, {"pointer"}},
    {"timeCaveAll", "timeCaveAll", isPointed, {"pointer"}},
    {"diamondWheel", "diamondWheel", isPointed},
    {"goldWheel", "goldWheel", isPointed},
    {"goldWheelRank", "goldWheelRank"},
    {"diamondWheelRank", "diamondWheelRank"},
    {"cumulateExpense", "cumulateExpense", isPointed, {"pointer"}},
    {"growthFund", "growthFund", isPointed, {"pointer"}},
    {"heroAmount", "heroAmount", hasHeroGift, {"record", "pointer"}},
    {"sevenGift", "sevenDaysWheel", canTurnDailyWheel, {"lastTime", "times"}},
    {"vipWeekBag", "vipWeekBag"},
    {"arenaVictory", "arenaVictory", hasVictoryGift, {"pointer", "record", "victoryAmount"}},
    {"extraFlop", "extraFlop", isPointed, {"pointer"}},
    {"activityBoxRank", "boxRank", hasRankGift, {"pointer"}},
};

// Null for a key that is not in the table, which callers take for a timed gift.
const Kind* kindOf(std::string_view key) {
    const auto kind = std::find_if(std::begin(kinds), std::end(kinds), [&](const Kind& one) { return one.key == key; });
    return kind == std::end(kinds) ? nullptr : kind;
}

bool isWheel(std::string_view key) { return key == "goldWheel" || key == "diamondWheel"; }
std::string luckOf(std::string_view wheel) { return wheel == "goldWheel" ? "goldLuck" : "diamondLuck"; }

// Replies about a wheel mix its own fields with those of its ranking. These two lists part them in
// absorbWheel, and a field in neither, other than the luck, is not stored.
constexpr std::string_view wheelFields[] = {"config",   "sort",        "pointer",    "useTimes",
                                            "refTimes", "autoRefTime", "wheelAwards"};
constexpr std::string_view rankFields[] = {"content",     "rankList",  "myScore",
                                           "rankEndTime", "rankAward", "awardsPointer"};

template <class List>
bool isAmong(const List& names, std::string_view name) {
    return std::find(std::begin(names), std::end(names), name) != std::end(names);
}

// Players by what they have reached, then by their VIP level; the eldest of equals first.
std::vector<Value> sortedBy(const Value& list, const char* reached) {
    std::vector<Value> players;
    list.eachItem([&](const Value& player) { players.push_back(player); });
    list.eachEntry([&](std::string_view, const Value& player) { players.push_back(player); });
    // The sort goes upwards, so reached and VIP level are negated to bring the highest first,
    // while the id stays as it is. Of two players with 50, VIP 2 comes before VIP 1, and of two
    // with VIP 2 the lower id.
    std::ranges::stable_sort(players, {}, [&](const Value& one) {
        return std::tuple(-one[reached].number(), -one["vipLevel"].number(), one["id"].number());
    });
    return players;
}

// Nothing if no moment is set, which is not the same as 0 for one that has passed: isOver takes
// just the 0 for an end.
std::optional<std::int64_t> secondsUntil(const Value& moment) {
    if (!moment) return {};
    return std::max<std::int64_t>(0, moment.integer() - globle->loginTime);
}

// The sort of an entry that was given none.
constexpr double lastOfAll = 9999;

// --- bonuses on fights

struct DropMode {
    // The key of the activity that doubles this mode as a whole; getDropDoubleByShopKey finds the
    // row by it.
    std::string_view key;
    // Of the activity that doubles single items.
    std::string_view group;
    // Names of novice welfares that help in this mode.
    std::vector<std::string_view> welfares;
    // Of the activity that drops more things.
    int number;
};
const DropMode dropModes[] = {
    {"normalDouble", "stageNormal", {"normalEquipDouble", "goldDouble"}, 1},
    {"soulDouble", "stageElite", {"eliteEquipDouble", "eliteSoulDouble", "eliteResetHalf", "goldDouble"}, 2},
    {"practiseDouble", "practise", {}, 3},
    {"towerDouble", "tower", {}, 0},
    {"timeCaveDouble", "", {}, 4},
};

bool holds(const Value& list, const Value& wanted) {
    const std::vector<Value> rows = list.rows();
    return std::any_of(rows.begin(), rows.end(), [&](const Value& entry) { return entry.sameId(wanted); });
}

std::string titleOf(const Value& activity) { return activity["config"]["content"]["title"].text(); }

}  // namespace

ActivityData::ActivityData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

// --- replies

Value ActivityData::stateOf(std::string_view key) {
    // The table is created on first use and stored at once. Callers set fields on what they get
    // and do not store it again, so this must stay the stored table and not become a copy.
    Value state = activities_[key];
    if (!state) activities_.set(key, state = Value::table());
    return state;
}

// Fields that a reply does not name stay.
void ActivityData::fromDic(const Value& reply) {
    const Value info = reply["info"], activity = info["activity"];
    for (const char* wheel : {"goldWheel", "diamondWheel"}) {
        const std::string luck = luckOf(wheel);
        // Luck is told as a change: 40 with a gain of 10 and a pay of 25 becomes 25. This runs
        // before the kinds are read, so a luck that the wheel itself tells in the same reply
        // replaces the sum instead of being added to.
        const double change = info["gain"][luck].number() - info["pay"][luck].number();
        if (change != 0) stateOf(wheel).set(luck, getLuck(wheel) + change);
    }
    for (const Kind& kind : kinds) {
        const Value told = activity[kind.wire];
        // A kind that the reply does not mention keeps its state.
        if (!told.isTable()) continue;
        if (isWheel(kind.key)) {
            absorbWheel(kind.key, told);
            continue;
        }
        if (kind.key == "inviteCode") {
            absorbInvitations(told);
            continue;
        }
        Value state = stateOf(kind.key);
        for (const auto& [field, value] : told.entries()) state.set(field, value);
        // The ranking keeps its mark with the player's place.
        const Value marks = kind.key == "boxRank" ? told["player"] : told;
        // What counts is that the field was told, not that its value changed. A reply with two
        // such fields posts twice.
        for (const std::string_view field : kind.news)
            if (marks.has(field)) notifications.post(NOTI_ACTIVITY);
    }
    absorbGifts(activity["timeGift"]);
}

// A wheel also tells of its ranking. What a turn has won is for its page alone.
void ActivityData::absorbWheel(std::string_view wheel, const Value& told) {
    for (const auto& [field, value] : told.entries()) {
        if (isAmong(wheelFields, field) || field == luckOf(wheel)) stateOf(wheel).set(field, value);
        // The ranking's state lives under the wheel's key with "Rank" behind it, so goldWheel
        // fills goldWheelRank. The loop in fromDic reaches that kind later, and what it is told
        // there directly wins.
        if (isAmong(rankFields, field)) stateOf(std::string(wheel) + "Rank").set(field, value);
    }
    if (told.has("pointer")) notifications.post(NOTI_ACTIVITY);
}

void ActivityData::absorbGifts(const Value& told) {
    for (const auto& [key, gift] : told.entries()) {
        // Entries that are no tables, such as a plain sort, are not gifts.
        if (!gift.isTable()) continue;
        if (!gifts_.has(key)) gifts_.set(key, Value::table());
        Value state = gifts_[key];
        for (const char* field : {"pointer", "config", "record"})
            if (gift.has(field)) state.set(field, gift[field]);
        // The sort stands beside the gifts, not within them, and holds for each gift of this
        // reply.
        if (told.has("sort")) state.set("sort", told["sort"]);
        if (gift.has("pointer")) notifications.post(NOTI_ACTIVITY);
    }
}

void ActivityData::absorbInvitations(const Value& told) {
    Value state = stateOf("inviteCode");
    // Just these fields are kept; the missions go into two members of their own below.
    for (const char* field : {"sort", "pointer", "config", "inviters"})
        if (told.has(field)) state.set(field, told[field]);
    if (told.has("pointer")) notifications.post(NOTI_ACTIVITY);
    const auto replace = [&](Value& missions, const char* name) {
        const Value fresh = told["config"][name];
        // A reply without missions leaves the old ones alone, while one that names them without
        // giving a table empties them.
        if (fresh.isAbsent()) return;
        missions = fresh.isTable() ? fresh : Value::table();
        notifications.post(NOTI_INVITECODE);
    };
    replace(inviter_, "inviterAwards");
    replace(invited_, "invitedAwards");
}

// The known kinds come before the gifts. An unknown key gives an empty table, so callers can look
// into the result without a test.
Value ActivityData::getData(std::string_view key) const {
    for (const Value* states : {&activities_, &gifts_})
        if (const Value state = (*states)[key]) return state;
    return Value::table();
}

// Picks out of a reply the part about one activity and stores nothing. The key is turned into its
// name in replies: sevenDaysWheel is looked up as sevenGift.
Value ActivityData::told(const Value& reply, std::string_view key) {
    const Value activity = reply["info"]["activity"];
    const Kind* kind = kindOf(key);
    return kind ? activity[kind->wire] : activity["timeGift"][key];
}

void ActivityData::clearData(std::string_view key) {
    // Luck outlasts the wheel's other data. It must be read before the erasing and is put back
    // into a fresh state afterwards.
    const double luck = isWheel(key) ? getLuck(key) : 0;
    activities_.erase(key);
    gifts_.erase(key);
    if (luck != 0) stateOf(key).set(luckOf(key), luck);
    if (key == "inviteCode") invited_ = Value::table();
}

// --- the list

std::vector<ActivityData::Entry> ActivityData::getActivityAllData() const {
    std::vector<Entry> list;
    const auto add = [&](std::string_view key, const Value& state) {
        list.push_back({.key = std::string(key), .sort = state["sort"].number(lastOfAll)});
    };
    for (const Kind& kind : kinds) {
        const Value state = activities_[kind.key];
        // A state with a single field is not worth an entry. A wheel of which clearData left just
        // the luck is such a one and stays out of the list.
        if (countFields(state) < 2 || isOver(kind.key)) continue;
        add(kind.key, state);
        // The ending of the key tells what the entry carries: a multiple for the "Double" kinds,
        // added times for the "Times" kinds, otherwise 0.
        list.back().multiple = kind.key.ends_with("Double") ? state["config"]["double"].number() : 0;
        list.back().times = kind.key.ends_with("Times") ? state["times"].number() : 0;
    }
    for (const auto& [key, state] : gifts_.entries())
        if (!isOver(key)) add(key, state);
    // Stable, so that entries of equal sort keep the order of the table, with the gifts behind.
    std::stable_sort(list.begin(), list.end(), [](const Entry& a, const Entry& b) { return a.sort < b.sort; });
    return list;
}

// Neither a missing end nor the -1 of a ranking still under way equals 0, so both count as going
// on. The boxRank has no timer and ends when its prizes do.
bool ActivityData::isOver(std::string_view key) const {
    if (key != "boxRank") return getTimer(key) == 0;
    const Value config = getData(key)["config"];
    return config["endTime"] && globle->loginTime >= endOfPrizes(config);
}

Value ActivityData::whileHeld(std::string_view key) const { return isOver(key) ? Value::table() : getData(key); }

bool ActivityData::hasRedPoint(std::string_view key) const {
    if (isOver(key)) return false;
    // A known kind is judged by its own test, or has no point if it has none. Whatever is left is
    // a timed gift, judged by the server's mark.
    if (const Kind* kind = kindOf(key)) return kind->hasRedPoint && kind->hasRedPoint(getData(key));
    return isPointed(gifts_[key]);
}

bool ActivityData::actShowResPoint() const {
    const auto gifts = gifts_.entries();
    return std::any_of(std::begin(kinds), std::end(kinds), [&](const Kind& kind) { return hasRedPoint(kind.key); }) ||
           std::any_of(gifts.begin(), gifts.end(), [&](const auto& gift) { return hasRedPoint(gift.first); });
}

// --- time

std::optional<std::int64_t> ActivityData::getTimer(std::string_view key) const {
    // Gives the seconds left, 0 when it is over, and nothing when no end is known.
    const Value state = getData(key);
    if (key == "boxRank") return {};
    if (key == "vipWeekBag") return secondsUntil(state["endTime"]);
    if (!key.ends_with("WheelRank")) return secondsUntil(state["config"]["endTime"]);

    const std::optional<std::int64_t> left = secondsUntil(state["rankEndTime"]);
    const Value wheel = getData(key.substr(0, key.size() - std::string_view("Rank").size()))["config"];
    const Value end = wheel["endTime"];
    const bool hasStopped = !wheel || (end && end.integer() < globle->loginTime);
    // A ranking shows its time only once its wheel has stopped; before that the answer is -1. With
    // a wheel that ends at 700 and a ranking that ends at 1000, the answer is -1 at 400 and 200 at
    // 800. A wheel without a config counts as stopped.
    return !left || *left == 0 || hasStopped ? left : -1;
}

std::optional<std::int64_t> ActivityData::getWheelNextRefreshTimer(std::string_view wheel) const {
    const Value state = getData(wheel), last = state["autoRefTime"], pause = state["config"]["refresh"];
    if (!last || !pause) return {};
    // Renewed at 1000 with a pause of 300, the wheel has 100 seconds left at 1200.
    return secondsUntil(last.integer() + pause.integer());
}

int ActivityData::getFreeTurns(std::string_view wheel) const {
    const Value state = getData(wheel);
    // Turns beyond the free ones are counted too, so the difference can fall below zero and is
    // held at 0.
    return std::max(0, state["config"]["freeTimes"].whole() - state["useTimes"].whole());
}

double ActivityData::getRefreshWheelCostByWheelType(std::string_view wheel) const {
    const Value prices = config(wheel == "goldWheel" ? "rouletteWheel_goldCost" : "rouletteWheel_diamondCost");
    return renewalPrice(prices, getData(wheel)["refTimes"].integer());
}

double ActivityData::getWheelTenTimesCost(std::string_view wheel) const {
    // Free turns are used up first: with 3 of them and a price of 20, ten turns cost 140; with 10
    // or more they cost nothing.
    return std::max(0, 10 - getFreeTurns(wheel)) * getData(wheel)["config"]["payPrice"].number();
}

std::vector<Value> ActivityData::getWheelRankList(std::string_view ranking) const {
    return sortedBy(getData(ranking)["rankList"], "score");
}

std::vector<ActivityData::Mission> ActivityData::getInviteMissions(std::string_view kind) const {
    std::vector<Mission> missions;
    for (const auto& [key, mission] : getMissions(kind).entries()) {
        if (!mission.isTable()) continue;
        // The keys of both sorts of missions are looked up in the inviter's rewards first and then
        // in the invited's, so a key must not stand in both.
        const Value inviter = config("invitation_inviter_reward")[key];
        const Value row = inviter ? inviter : config("invitation_invited_reward")[key];
        missions.push_back({key, row, mission["progress"].whole(1), row["progress"]["end"].whole(1)});
    }
    // False sorts before true, so finished missions come first, and within each half the key
    // decides.
    std::ranges::sort(missions, {}, [](const Mission& one) { return std::pair(!one.isFinished(), one.key); });
    return missions;
}

bool ActivityData::noAcceptInvited() const {
    const Value progress = invited_["mission_invitedReward_0001"]["progress"];
    // A mission that is missing says nothing, so it must be present and at 0.
    return progress.present() && progress.number() == 0;
}

std::vector<Value> ActivityData::getHadInvitePersonList() const {
    return sortedBy(getData("inviteCode")["inviters"], "level");
}

double ActivityData::getLuck(std::string_view wheel) const { return getData(wheel)[luckOf(wheel)].number(); }

double ActivityData::getDiscountByShopKey(std::string_view shop) const {
    // A shop without an entry, or an activity that is over, gives noDiscount.
    return whileHeld("shopDiscount")["shops"][shop]["discount"].number(noDiscount);
}

int ActivityData::getWelfareCurrentDay() const {
    const int day = getData("noviceWelfare")["day"].whole();
    // A day beyond the configured rows means that the welfare has ended: with 7 rows, day 8 gives
    // 0.
    return day <= static_cast<int>(config("noviceWelfare").size()) ? day : 0;
}

Value ActivityData::getWelfare() const { return config("noviceWelfare")[std::to_string(getWelfareCurrentDay())]; }

double ActivityData::getWelfareMultiple(std::string_view welfare) const {
    return getNewWelfareStatusByKey(welfare) ? getWelfare()["multiple"].number(1) : 1;
}

bool ActivityData::coversMode(int mode) const {
    const std::vector<Value> awards = whileHeld("extraFlop")["config"]["awards"].rows();
    // Each award row lists the modes it holds for, and one row that names this mode is enough.
    return std::any_of(awards.begin(), awards.end(), [&](const Value& row) { return holds(row["duplicate"], mode); });
}

// Collects up to four bonuses in a fixed order: the mode's own activity, the doubled items, the
// welfare of the day and the extra drops. A key without a row in dropModes gets none.
std::vector<ActivityData::DropBonus> ActivityData::getDropDoubleByShopKey(std::string_view key) const {
    const auto mode =
        std::find_if(std::begin(dropModes), std::end(dropModes), [&](const DropMode& one) { return one.key == key; });
    std::vector<DropBonus> bonuses;
    if (mode == std::end(dropModes)) return bonuses;

    const Value own = whileHeld(key), items = whileHeld("itemsDouble"), extra = whileHeld("extraFlop");
    // Empty when the activity is over or was never told.
    if (!own.empty()) bonuses.push_back({std::string(key), own["config"]["double"].whole(), titleOf(own)});
    if (!mode->group.empty() && holds(items["config"]["groups"], mode->group))
        bonuses.push_back({"itemsDouble", items["config"]["double"].whole(), titleOf(items)});
    // The welfare counts only if its name is among those of this mode. Its multiple is 2 where the
    // row gives none, and eliteResetHalf carries 0 because it multiplies nothing.
    const Value welfare = getWelfare();
    if (const std::string name = welfare["welfare"].text();
        std::find(mode->welfares.begin(), mode->welfares.end(), name) != mode->welfares.end())
        bonuses.push_back({name, name == "eliteResetHalf" ? 0 : welfare["multiple"].whole(2), welfare["tip"].text()});
    if (coversMode(mode->number)) bonuses.push_back({"extraFlop", 0, titleOf(extra)});
    return bonuses;
}

std::vector<ActivityData::DropBonus> ActivityData::getAddTimesByActivityKey(std::string_view mode) const {
    std::vector<DropBonus> bonuses;
    // The mode's name is not the one the activities use: heroTrial looks for practiseTimes and
    // practiseAll. Modes other than these two get an empty list.
    const std::string prefix = mode == "heroTrial" ? "practise" : mode == "timeCave" ? "timeCave" : "";
    if (prefix.empty()) return bonuses;
    for (const char* ending : {"Times", "All"}) {
        const std::string key = prefix + ending;
        const Value state = whileHeld(key);
        if (state.empty()) continue;
        bonuses.push_back({.key = key, .tip = state["config"]["content"]["tips"].text()});
        // The "All" kind brings its tip alone; a number of added times belongs to the "Times"
        // kind.
        if (key.ends_with("Times")) bonuses.back().added = state["times"].whole();
    }
    return bonuses;
}
