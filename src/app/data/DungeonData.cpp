/*
 * Keeps the records of the open stages of one dungeon and works out tries, waits and prices from
 * them. A stage is open exactly while records_ has an entry for it. Update replies only add or
 * replace entries; closing is left to closeMissing and changeStageData. The DungeonTables given at
 * construction say which reply section and which configuration tables apply.
 */
#include "app/data/DungeonData.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/util/Globle.h"
#include "app/util/NotifyName.h"
#include "core/Format.h"

namespace {

constexpr double unaffordable = 9999999;

}  // namespace

// Only a reference to the tables is kept, so they must outlive this object.
DungeonData::DungeonData(const DungeonTables& tables) : tables_(tables) {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) { fromDic(reply); });
}

void DungeonData::fromDic(const Value& reply) { updateData(reply["info"][tables_.reply]); }

void DungeonData::updateData(const Value& told) {
    for (int number = 1; number <= tables_.stages; ++number) {
        const std::string stage = getStageKey(number);
        // The new record replaces the old one whole. A stage that the reply does not name stays as
        // it was.
        if (const Value record = told[stage]; record.isTable()) records_.set(stage, record);
    }
}

void DungeonData::closeMissing(const Value& info) {
    const Value told = info[tables_.reply];
    // Without this, a reply that does not speak of the dungeon at all would close every stage.
    if (!told) return;
    for (int number = 1; number <= tables_.stages; ++number) {
        const std::string stage = getStageKey(number);
        if (!told.has(stage)) changeStageData(stage);
    }
}

std::string DungeonData::getStageKey(int number) const {
    return formatText("%s_%02d", std::string(tables_.prefix), number);
}

std::string DungeonData::getStageFormatKey(int number) const {
    return std::string(tables_.formatKey) + std::to_string(number);
}

// --- tries

int DungeonData::getLeftTimes(std::string_view stage) const {
    const Value record = records_[stage];
    if (!record) return 0;
    const int daily = getPageConfById(stage)["daily"].whole(tables_.dailyTimes);
    // The record's own total goes before the daily number of the game data: with a daily 5, no
    // totalTimes and 2 times used, 3 are left.
    return record["totalTimes"].whole(daily) - record["times"].whole();
}

std::int64_t DungeonData::getChallengLeftTime(std::string_view stage) const {
    // The configured wait is in minutes: a cd of 10 makes 600 seconds, and with loginTime 200 past
    // lastTime, 400 remain.
    const std::int64_t wait = getPageConfById(stage)["cd"].integer() * 60;
    return wait - (globle->loginTime - records_[stage]["lastTime"].integer());
}

bool DungeonData::isInCD(std::string_view stage) const {
    return isOpenStage(stage) && getChallengLeftTime(stage) > 0 && getBuyTimes(stage) < 1;
}

int DungeonData::getMaxStageBuyTimes(std::string_view stage) const {
    const int prices = static_cast<int>(config(std::string(stage) + "Buy").size());
    const auto vipLevel = static_cast<std::size_t>(playerData->getVipLevel());
    // Both limits hold: with three prices listed and five purchases allowed by the VIP level, the
    // answer is 3.
    return std::min(prices, config("vip_config").at(vipLevel)[stage].whole());
}

double DungeonData::getStageBuyCost(std::string_view stage, int purchase) const {
    // Purchases count from 1, as do the keys of the price table.
    if (purchase > getMaxStageBuyTimes(stage)) return unaffordable;
    return config(std::string(stage) + "Buy")[std::to_string(purchase)]["cost"].number();
}

// --- the game data

std::vector<std::string> DungeonData::getPageById(std::string_view stage) const {
    std::vector<std::string> difficulties;
    for (const Value& id : getPageConfById(stage)["pageDungeon"].rows()) difficulties.push_back(id.text());
    return difficulties;
}

Value DungeonData::getPageConfById(std::string_view stage) const { return config(tables_.pages)[stage]; }

Value DungeonData::getConfById(std::string_view difficulty) const { return config(tables_.difficulties)[difficulty]; }
