#pragma once
// What events, and the welfare of a player's first days, change elsewhere. Clients show it by the same rules
// (app/data/ActivityData.h).

#include <string>
#include <string_view>

#include "server/Call.h"

// What an event multiplies by; 1 while it is not held.
double bonus(const Call& call, std::string_view key);
bool isHeld(const Call& call, std::string_view key);
// Further tries a day that it gives; 0 while it is not held.
std::int64_t triesAdded(const Call& call, std::string_view key);
// What today's welfare says, if it is this one.
double welfare(const Call& call, std::string_view key, double otherwise = 1);

// How many of a thing a stage leaves where it would be one.
std::int64_t timesDropped(const Call& call, std::string_view stageId, std::string_view item);
// What lies there besides, {id: 1}: each thing that the event "extraFlop" names, with the calendar's `chance`.
Value extraDrops(const Call& call, std::string_view stageId);
// Of one clear.
std::int64_t goldOf(const Call& call, std::string_view stageId, const Value& row);
