#pragma once
// What the clocks in the server's town show, and the rules for clocks that jump: what a wrong one has left in a
// record is mended where it is read.

#include <cstdint>
#include <ctime>

#include "core/Value.h"

constexpr std::int64_t secondsADay = 86400;

struct WallClock {
    // Counted, so that days can be compared.
    std::int64_t day = 0;
    // Since midnight.
    int second = 0;
};

inline WallClock wallClock(std::int64_t time) {
    const std::time_t stamp = time;
    std::tm local{};
    localtime_r(&stamp, &local);
    const std::int64_t seconds = timegm(&local);
    return {seconds / secondsADay, static_cast<int>(seconds % secondsADay)};
}

// When they show this hour of a day.
inline std::int64_t timeAt(std::int64_t day, int hour) {
    const std::time_t midnight = day * secondsADay;
    std::tm local{};
    gmtime_r(&midnight, &local);
    local.tm_hour = hour;
    local.tm_isdst = -1;
    return std::mktime(&local);
}

// How long ago something began. What began in the future begins now.
inline std::int64_t secondsSince(Value record, std::string_view beginning, std::int64_t now) {
    if (record[beginning].integer() > now) record.set(beginning, now);
    return now - record[beginning].integer();
}

// Notes a day, or whatever else is counted by the calendar, and tells whether it is a new one: later than the last.
// A last one that is further ahead than two days came from a wrong clock. It gives way, but nothing new has begun.
inline bool moveOn(Value record, std::string_view last, std::int64_t next, std::int64_t countADay = 1) {
    const std::int64_t held = record[last].integer();
    if (next <= held && held <= next + 2 * countADay) return false;
    record.set(last, next);
    return next > held;
}
