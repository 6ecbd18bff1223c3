/*
 * Works out the wait and the diamond prices for an arena from the tables that a rule set names and
 * the player's state there. Both prices go through nextPrice(), whose rows count from "1".
 */
#include "app/data/ChallengeRules.h"

#include <algorithm>

#include "app/data/ConfigureStorage.h"
#include "app/data/PlayerData.h"
#include "app/util/Globle.h"

namespace {

// Stands in for a price that the table does not give.
constexpr double unaffordable = 999999;

// Of the next purchase after so many today.
Value nextPrice(std::string_view table, int bought) { return config(table)[std::to_string(bought + 1)]["cost"]; }

}  // namespace

int ChallengeRules::getMaxTimes() const { return config(numbers)["pkTime"].whole(); }

std::int64_t ChallengeRules::getCDTime(const Value& state) const {
    // A `cd` of 600 and a fight 200 seconds ago leave 400.
    return config(numbers)["cd"].integer() - (globle->loginTime - state["lastBattleTime"].integer());
}

double ChallengeRules::getClearCost(const Value& state) const {
    // Not capped, unlike tickets: beyond the last row the price is `unaffordable`.
    return nextPrice(clearPrices, state["resetTimes"].whole()).number(unaffordable);
}

double ChallengeRules::getTicketCost(const Value& state) const {
    // The last price repeats: with five rows, `last` is 4, so seven purchases still read row "5".
    const int last = static_cast<int>(config(ticketPrices).size()) - 1;
    return nextPrice(ticketPrices, std::min(state["buyTimes"].whole(), last)).number(unaffordable);
}
