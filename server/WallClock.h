#pragma once
// What the clocks in the server's town show. Days are counted, so that they can be compared.

#include <cstdint>
#include <ctime>

struct WallClock {
    std::int64_t day = 0;
    // Since midnight.
    int second = 0;
};

inline WallClock wallClock(std::int64_t time) {
    const std::time_t stamp = time;
    std::tm local{};
    localtime_r(&stamp, &local);
    const std::int64_t seconds = timegm(&local);
    return {seconds / 86400, static_cast<int>(seconds % 86400)};
}
