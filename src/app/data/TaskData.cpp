/*
 * Holds the daily and the once-only missions of the server's replies and works out which are
 * shown, in what order, and which can be claimed. fromDic replaces the stored tables; the list
 * methods build their rows anew on each call, and canGetAward judges a row by the type that its
 * key has in the configuration. Month cards are several records under one key, of which
 * getMonthCard picks the one to show and to claim. Whether something happened today is measured at
 * the login time, but meals go by the server's current clock.
 */
#include "app/data/TaskData.h"

#include <algorithm>

#include "app/data/CashShopData.h"
#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/util/DateUtil.h"
#include "app/util/NotifyName.h"

Module<TaskData> taskData{"app/data/TaskData"};

namespace {

bool isToday(const Value& time) { return DateUtil::gameDay(time.integer()) == DateUtil::gameDay(globle->loginTime); }

// Serves both ways: min_element finds the card that ends first with it, max_element the one that
// ends last.
bool endsLater(const Value& a, const Value& b) { return a["endTime"].integer() < b["endTime"].integer(); }

// The day on which a card ends no longer pays: its first one did, however late the card was bought.
bool hasPaidAll(const Value& card) {
    const Value last = card["lastTime"];
    // Days have 23 to 25 hours.
    const std::int64_t amidNextDay = DateUtil::gameDay(last.integer()) + DateUtil::secondsADay * 3 / 2;
    // A card that never paid has no lastTime and so never counts as paid up; neither does an
    // absent card.
    return last && DateUtil::beginDay(amidNextDay) == DateUtil::gameDay(card["endTime"].integer());
}

// Days after today, and today when it still pays.
int daysToCome(const Value& card) {
    const Value last = card["lastTime"];
    return DateUtil::getAFewDaysApart(last.integer(), card["endTime"].integer()) + (isToday(last) ? 0 : 1);
}

// From a time like "12:00:00" to where the server's clock stands on its day.
std::int64_t secondsSince(const Value& timeOfDay) {
    const std::string now = DateUtil::formatTodayTime(DateUtil::getCurrentServerTime());
    // Positive once the time has passed, negative before it: at 12:30:00, "12:00:00" gives 1800. A
    // configured time that cannot be read counts as 0.
    return *DateUtil::dayTime2long(now) - DateUtil::dayTime2long(timeOfDay.text()).value_or(0);
}

struct MissionTable {
    const char* name;
    MissionType type;
};
// A key counts for the first that has it.
constexpr MissionTable missionTables[] = {{"missionDaily_energy", MissionType::Energy},
                                          {"missionDaily_else", MissionType::Else},
                                          {"missionConfig_once", MissionType::Once},
                                          {"missionDaily_sweep", MissionType::Sweep}};

// The card that runs, or the one that the game recommends.
Value monthCardConfig() {
    if (const Value running = taskData->getMonthCard().card["config"]; running && taskData->isBuyYueKa())
        return running;
    for (const CashProduct& product : cashShopData->getCashShopData())
        if (product.type() == CashProduct::MonthCard && product.config["missionRecommend"].number() == 1)
            return product.config;
    return {};
}

}  // namespace

// --- configuration

MissionType getMissionTypeById(std::string_view key) {
    if (key == "mission_monthcard") return MissionType::MonthCard;
    for (const MissionTable& table : missionTables)
        if (config(table.name).has(key)) return table.type;
    // A key in none of the tables is taken for a union mission. getMissionConfById falls back in
    // the same way, so the two must stay in step.
    return MissionType::Union;
}

Value getMissionConfById(std::string_view key) {
    if (key == "mission_monthcard") return monthCardConfig();
    for (const MissionTable& table : missionTables)
        if (const Value row = config(table.name)[key]) return row;
    // Union rewards have one row for each VIP level, so this row changes when the player's level
    // does.
    return config("missionDaily_unionReward")[std::to_string(playerData->getVipLevel())];
}

double getMissionTarget(std::string_view key) {
    const Value progress = getMissionConfById(key)["progress"];
    // The target is stored either as a plain number or as the `end` of a table.
    return progress.isTable() ? progress["end"].number() : progress.number();
}

// --- replies

TaskData::TaskData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void TaskData::fromDic(const Value& reply) {
    const Value info = reply["info"];
    // Each table is replaced whole, and only if the reply has it. A reply with both posts
    // NOTI_TASK twice, the first time while the once-only missions are still the old ones.
    for (const auto& [held, missions] :
         {std::pair(&dailyData_, info["missionDaily"]), {&onceData_, info["missionOnce"]}}) {
        if (!missions) continue;
        *held = missions;
        notifications.post(NOTI_TASK);
    }
}

// --- lists

std::vector<MissionRow> TaskData::getDailyMissions() const {
    std::vector<MissionRow> rows;
    // Month card, sweep and meals come first and in this order; the sort below leaves them alone.
    if (dailyData_.has("mission_monthcard")) rows.push_back({"mission_monthcard", getMonthCard().card});
    if (canGetAward_sweep()) rows.push_back({"mission_sweep", Value::table()});
    config("missionDaily_energy").eachEntry([&](std::string_view meal, const Value& row) {
        if (isShown(meal, row)) rows.push_back({std::string(meal), Value::table()});
    });

    // Kept as an index, since adding rows may move the vector and make an iterator invalid.
    const auto firstMission = static_cast<std::ptrdiff_t>(rows.size());
    for (const auto& [key, record] : dailyData_.entries()) {
        // These three have had their rows above, or were left out on purpose, and must not appear
        // a second time.
        if (key == "mission_monthcard" || key == "mission_sweep" || key == "mission_energy") continue;
        if (getMissionConfById(key)) rows.push_back({key, record});
    }
    // Here, and only here, what is absent counts as 1.
    const auto done = [](const MissionRow& row) {
        const double target = getMissionTarget(row.key);
        // Sorted by the part that is done: 3 of 5 is 0.6 and comes before 1 of 4 with 0.25. A
        // target of 0 divides by 1 instead.
        return row.record["progress"].number(1) / (target > 0 ? target : 1);
    };
    std::stable_sort(rows.begin() + firstMission, rows.end(),
                     [&](const MissionRow& a, const MissionRow& b) { return done(a) > done(b); });
    return rows;
}

std::vector<MissionRow> TaskData::getOnceMissions() const {
    std::vector<MissionRow> rows;
    for (const auto& [key, record] : onceData_.entries())
        if (record.isTable() && getMissionConfById(key)) rows.push_back({key, record});
    const auto missing = [](const MissionRow& row) {
        // Here the amount still missing counts, not the part: 8 of 10 lacks 2 and comes before 1
        // of 5, which lacks 4. Finished missions lack 0 or less and come first.
        return getMissionTarget(row.key) - row.record["progress"].number();
    };
    std::stable_sort(rows.begin(), rows.end(),
                     [&](const MissionRow& a, const MissionRow& b) { return missing(a) < missing(b); });
    return rows;
}

// --- claims

bool TaskData::isShown(std::string_view meal, const Value& row) const {
    // Only an explicit 0 means that the meal is still to be had; a meal the server has not
    // mentioned stays hidden.
    const Value eaten = dailyData_["mission_energy"][meal];
    return eaten.isNumber() && eaten.number() == 0 && secondsSince(row["appearTime"]) >= 0 &&
           secondsSince(row["endTime"]) <= 0;
}

bool TaskData::canGetAward_sweep() const {
    const Value claims = dailyData_["mission_sweep"];
    if (!claims) return false;
    const int level = playerData->getVipLevel();
    // Anything but a table holds no claims yet, and then any VIP level above 0 will do.
    if (!claims.isTable()) return level > 0;
    // Claims are kept by VIP level. Whoever claimed at level 2 today and then reaches level 3
    // finds no entry there and can claim again.
    const Value last = claims[std::to_string(level)];
    return !last || !isToday(last["lastTime"]);
}

bool TaskData::canGetAward(const MissionRow& mission) const {
    switch (getMissionTypeById(mission.key)) {
        case MissionType::Energy: {
            const Value row = getMissionConfById(mission.key);
            // A meal is shown from appearTime on but can be claimed only from beginTime.
            return isShown(mission.key, row) && secondsSince(row["beginTime"]) >= 0;
        }
        case MissionType::Sweep: return canGetAward_sweep();
        case MissionType::MonthCard: return canGetAward_monthCard();
        // Absent progress counts as 0 here, unlike in the order of the daily list, so such a
        // mission is not claimable while its target is above 0.
        default: return mission.record["progress"].number() >= getMissionTarget(mission.key);
    }
}

bool TaskData::haveFinishedDailyTask() const {
    const std::vector<MissionRow> rows = getDailyMissions();
    return std::any_of(rows.begin(), rows.end(), [this](const MissionRow& row) { return canGetAward(row); });
}

bool TaskData::isHaveNoGetOnceMission() const {
    // True when at least one once-only mission can be claimed now.
    const std::vector<MissionRow> rows = getOnceMissions();
    return std::any_of(rows.begin(), rows.end(), [this](const MissionRow& row) { return canGetAward(row); });
}

// --- month cards

std::vector<Value> TaskData::activeCards() const {
    std::vector<Value> active;
    for (const auto& [key, card] : dailyData_["mission_monthcard"].entries())
        if (card["endTime"].integer() > globle->loginTime) active.push_back(card);
    return active;
}

// Cards are meant to pay one after the other: the one that has begun goes on until its last payment.
ShownMonthCard TaskData::getMonthCard() const {
    const auto cards = dailyData_["mission_monthcard"].entries();
    // A single card is shown even after it has ended; canGetAward_monthCard therefore checks the
    // end time again.
    if (cards.size() == 1) return {cards.front().second};

    Value shown;
    const std::vector<Value> active = activeCards();
    for (const Value& card : active) {
        if (!card.has("lastTime")) continue;
        // Of the cards that have paid before, the one whose last payment is the oldest is shown.
        if (!shown || card["lastTime"].integer() < shown["lastTime"].integer()) shown = card;
    }
    // If none has begun, the card that ends first is shown.
    if (!shown && !active.empty()) shown = *std::min_element(active.begin(), active.end(), endsLater);
    if (!hasPaidAll(shown)) return {shown};
    bool isLastDay = false;
    // The shown card is paid up, so one that has not begun takes its place; of several, the last
    // in the table does. If there is none, the old card stays and isLastDay remains false.
    for (const auto& [key, card] : cards) {
        if (card.has("lastTime")) continue;
        shown = card;
        isLastDay = true;
    }
    return {shown, isLastDay};
}

int TaskData::getShownDaysMonthCard() const {
    const Value card = getMonthCard().card, last = card["lastTime"];
    // A card that has not paid yet shows its full length.
    return last ? DateUtil::getAFewDaysApart(last.integer(), card["endTime"].integer()) : cardDays;
}

bool TaskData::canGetAward_monthCard() const {
    const auto [card, isLastDay] = getMonthCard();
    if (!card || card["endTime"].integer() <= globle->loginTime) return false;
    // A card that has begun pays once a game day until it is paid up. A new one can pay at once,
    // unless it has just taken the place of a paid-up card, which isLastDay tells.
    return card.has("lastTime") ? !isToday(card["lastTime"]) && !hasPaidAll(card) : !isLastDay;
}

bool TaskData::getIsHadBuyMonthCard(std::string_view productKey) const {
    const std::vector<Value> active = activeCards();
    // A paid-up card no longer counts as bought, even though its end time is still ahead.
    return std::any_of(active.begin(), active.end(),
                       [&](const Value& card) { return card["itemKey"].sameId(productKey) && !hasPaidAll(card); });
}

Value TaskData::getContinueMonthCard() const {
    const std::vector<Value> active = activeCards();
    return active.empty() ? Value() : *std::max_element(active.begin(), active.end(), endsLater);
}

int TaskData::getRemainDaysMonthCard() const {
    // The count is that of the card that ends last, not the sum over all cards.
    const Value last = getContinueMonthCard();
    if (!last) return 0;
    const bool isOnlyOne = activeCards().size() == 1;
    if (!last.has("lastTime")) return isOnlyOne ? 0 : cardDays;
    return isOnlyOne ? daysToCome(last)
                     : DateUtil::getAFewDaysApart(last["lastTime"].integer(), last["endTime"].integer()) + 1;
}

int TaskData::getRemainDaysMonthCardMin() const {
    const std::vector<Value> active = activeCards();
    if (active.empty()) return 0;
    const Value first = *std::min_element(active.begin(), active.end(), endsLater);
    // Counts for the card that ends first, and gives 0 while that one has not paid yet.
    return first.has("lastTime") ? daysToCome(first) : 0;
}
