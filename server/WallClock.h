#pragma once
// What the clocks in the server's town show, and the rules for clocks that jump. Time goes on in town while the
// machine's clock is behind, and what was done while it was ahead stays with that time: nothing is given twice, and
// nothing taken.

#include <cstdint>
#include <ctime>

#include "core/LocalTime.h"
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
    return timeShown(local);
}

// --- what belongs to a time, whatever the clock says in between

// How long ago something began. What began in the future begins now; when the clock comes there again, it has begun
// then.
std::int64_t secondsSince(Value record, std::string_view beginning, std::int64_t now);

// For all that ends with a day, a month or whatever else is counted by the calendar: `book[name]` becomes the page of
// this one, and `page[number]` says which it is. Tells whether the page is new. The pages left last are kept, for a
// clock that was ahead and is put right.
bool turnTo(Value book, std::string_view name, std::string_view number, std::int64_t next);

// Spans of time of which everything due is settled, {from, to}. There are several when the clock has been ahead.
class SettledTime {
public:
    explicit SettledTime(Value spans) : spans_(std::move(spans)) {}
    // Goes on where it was settled last before now, but no further back than a week.
    void goOnAt(std::int64_t now);
    std::int64_t end() const { return present()["to"].integer(); }
    void endAt(std::int64_t time) { present().set("to", time); }
    // In another span than the present one.
    bool holds(std::int64_t time) const;
    // Those that are not settled yet.
    std::int64_t secondsUntil(std::int64_t now) const;

private:
    Value present() const { return spans_.empty() ? Value() : spans_.at(spans_.size() - 1); }

    Value spans_;
};

// The time in town. It does not go back with a clock that is suddenly behind, nor ahead by decades: it goes on by what
// that clock counts, until it is right again. It does go back to where a jump ahead began. Whatever a clock shows for
// two weeks is believed.
class TownTime {
public:
    std::int64_t at(std::int64_t clock);
    void restore(const Value& kept);
    Value kept() const;

private:
    std::int64_t time_ = 0, clock_ = 0;
    // Up to here time was right, and when it went on after the last jump.
    std::int64_t certain_ = 0, since_ = 0;
};

// 1 January 2025. A clock that shows less is wrong, even if nothing is known yet.
constexpr std::int64_t earliestTime = 20089 * secondsADay;
