#pragma once

#include <cstdint>
#include <ctime>

// When the machine's clock shows this. In Cuba midnight comes twice when summer time ends: the first one counts, while
// the system names now the one, now the other.
inline std::int64_t timeShown(std::tm local) {
    local.tm_isdst = -1;
    const std::time_t time = std::mktime(&local), hourBefore = time - 3600;
    std::tm before{};
    localtime_r(&hourBefore, &before);
    return before.tm_hour == local.tm_hour && before.tm_min == local.tm_min ? hourBefore : time;
}
