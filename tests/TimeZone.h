#pragma once

#include <cstdlib>
#include <ctime>
#include <string>

// Where the clocks of this process stand while the object lives.
class TimeZone {
public:
    explicit TimeZone(const char* zone) : before_(std::getenv("TZ") ? std::getenv("TZ") : "") { moveTo(zone); }
    ~TimeZone() { before_.empty() ? (void)unsetenv("TZ") : moveTo(before_.c_str()), tzset(); }
    TimeZone(const TimeZone&) = delete;

    static void moveTo(const char* zone) {
        setenv("TZ", zone, 1);
        tzset();
    }

private:
    const std::string before_;
};
