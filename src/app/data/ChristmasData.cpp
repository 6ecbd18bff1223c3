/*
 * Follows the event's state through partial server replies: each reply with a `reversalCard`
 * record updates the draws, prizes, prices and drawn keys. The price and completion queries read
 * only this held state, so they answer with defaults until a reply has brought it.
 */
#include "app/data/ChristmasData.h"

#include <algorithm>

#include "app/util/Globle.h"
#include "app/util/NotifyName.h"

Module<ChristmasData> christmasData{"app/data/ChristmasData"};

ChristmasData::ChristmasData() {
    replies_ = notifications.observe(NOTI_DATA_UPDATE, [this](const Value& reply) {
        if (const Value told = reply["info"]["activity"]["reversalCard"]) updateData(told);
    });
}

// Fields that a reply does not name stay; an empty table ends the event.
void ChristmasData::updateData(const Value& told) {
    // The held count is the fallback for a reply that lacks the field.
    times_ = told["times"].whole(times_);
    freeTimes_ = told["freeTimes"].whole(freeTimes_);
    if (told.has("flop")) flop_ = told["flop"];
    if (told.has("config")) config_ = told["config"];
    if (told.has("record")) updateRecord(told["record"]);
    isOpen_ = told.isTable() && !told.empty();
}

void ChristmasData::updateRecord(const Value& record) {
    for (const auto& [key, mark] : record.entries())
        if (!record_.has(key)) newItemKey_ = std::atoi(key.c_str());
    // Replaced only after the loop, which finds the new draw by comparison: with "0" and "3" held,
    // a record of "0", "3" and "5" makes 5 the new key.
    record_ = record.isTable() ? record : Value::table();
}

ChristmasData::Price ChristmasData::getRefreshCost() const {
    if (!config_) return {};
    return {config_["refresh"]["price"].number(), config_["refresh"]["type"].text()};
}

ChristmasData::Price ChristmasData::getCardPrice() const {
    if (hasFreeCard()) return {0, "gold"};
    // Rows are keyed by the draws made, so after two draws row "2" applies.
    const Value price = config_["cardPrice"][std::to_string(times_)];
    return price ? Price{price["price"].number(), price["type"].text()} : Price{};
}

// Without a configuration the end is the present moment, which leaves no time to count down.
std::int64_t ChristmasData::getActEndTime() const { return config_ ? config_["endTime"].integer() : globle->loginTime; }

bool ChristmasData::isAllCardReversed() const {
    const auto prizes = getFlops().entries();
    // With no prizes at all this is true as well.
    return std::ranges::all_of(prizes,
                               [&](const auto& prize) { return isCardReversed(std::atoi(prize.first.c_str())); });
}
