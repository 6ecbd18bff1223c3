#pragma once
// What client and server have to know alike of events: those whose rewards open one after another, and what a dig in
// the diamond mountain finds.

#include "app/network/HttpActions.h"
#include "core/Rounding.h"
#include "core/Value.h"

// Each row of its `awards` asks for an amount of something, and is claimed once.
struct Milestones {
    // The event's, in replies and in the calendar.
    const char* key;
    HttpAction question, claim;
    // The field of a row with the amount; without one the first row asks for 1, the second for 2 ...
    const char* asked;
    // The field of a reply with what was reached, where only the server knows it.
    const char* told = "";
};

namespace milestone {

inline constexpr Milestones level{"giftForLevel", request::ACTIVITY_LEVEL_GET_MAININFO,
                                  request::ACTIVITY_LEVEL_GET_AWARDS, "level"};
inline constexpr Milestones heroes{"heroAmount", request::ACTIVITY_HEROAMOUNT_GET_MAININFO,
                                   request::ACTIVITY_HEROAMOUNT_GET_AWARDS, "heroNum"};
inline constexpr Milestones victories{"arenaVictory", request::ACTIVITY_ARENAVICTORY_GET_MAININFO,
                                      request::ACTIVITY_ARENAVICTORY_GET_AWARDS, "amount", "victoryAmount"};
inline constexpr Milestones days{"loginGiveSoul", request::ACTIVITY_LOGIN_GET_MAININFO,
                                 request::ACTIVITY_LOGIN_GET_AWARD, nullptr, "logintimes"};
inline constexpr Milestones recharge{"cumulateCost", request::ACTIVITY_CUMULATE_GET_MAININFO,
                                     request::ACTIVITY_CUMULATE_GET_AWARDS, "diamond", "sumCost"};
inline constexpr Milestones expense{"cumulateExpense", request::ACTIVITY_CUMEXPENSE_GET_MAININFO,
                                    request::ACTIVITY_CUMEXPENSE_GET_AWARDS, "diamond", "sumExpense"};
// Each of its rows asks for diamonds bought on one day.
inline constexpr Milestones dailyRecharge{"fixedCost", request::ACTIVITY_FIXED_GET_MAININFO,
                                          request::ACTIVITY_FIXED_GET_AWARDS, "diamond", "dayCost"};

}  // namespace milestone

// `end`: "min" or "max" diamonds, both as parts of what the dig costs.
inline double foundByDig(const Value& dig, const char* end) {
    return roundUp(dig[end].number() * dig["cost"].number());
}
