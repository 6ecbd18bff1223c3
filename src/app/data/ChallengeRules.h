#pragma once
// How often a day players may challenge others in an arena: some fights are free, each is followed by a wait, and
// diamonds buy more of them or end the wait. Both arenas have the same rules with numbers of their own.

#include <cstdint>
#include <string_view>

#include "app/data/VipData.h"
#include "core/Value.h"

struct ChallengeRules {
    // Tables of the game data.
    std::string_view numbers, clearPrices, ticketPrices;
    // How many tickets the player's VIP level may buy a day.
    int (*getTickets)();
    // Who may buy at all.
    VipLevel (VipData::*clearLevel)() const;
    VipLevel (VipData::*ticketLevel)() const;

    // --- of the player's state in this arena: `battleTimes`, `buyTimes`, `resetTimes`, `lastBattleTime`
    int getMaxTimes() const;
    int getLeftTimes(const Value& state) const { return getMaxTimes() - state["battleTimes"].whole(); }
    // Below 0 when the wait is over.
    std::int64_t getCDTime(const Value& state) const;
    double getClearCost(const Value& state) const;
    double getTicketCost(const Value& state) const;
    // Today's tickets are used up at this VIP level.
    bool isBoughtOut(const Value& state) const { return state["buyTimes"].whole() >= getTickets(); }
};

inline constexpr ChallengeRules arenaRules{.numbers = "pvp_pvp",
                                           .clearPrices = "pvp_CDClearCost",
                                           .ticketPrices = "pvp_ticket",
                                           .getTickets = getBuyPKTimes,
                                           .clearLevel = &VipData::getClearCDVipLevel,
                                           .ticketLevel = &VipData::getBuyPKTimesVipLevel};
inline constexpr ChallengeRules peakRules{.numbers = "peakArena_peakArena",
                                          .clearPrices = "peakArena_CDClearCost",
                                          .ticketPrices = "peakArena_ticket",
                                          .getTickets = getBuyPeakTimes,
                                          .clearLevel = &VipData::getPeakClearCDVipLevel,
                                          .ticketLevel = &VipData::getPeakBuyPKTimesVipLevel};
