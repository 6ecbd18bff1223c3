#pragma once
// Time arithmetic: the server's clock and day, durations and calendar texts.
//
// All calendar texts use the device's time zone. The server may live in another one, so there is the
// shifted server time: a time stamp that, written with the device's calendar, shows the server's wall
// clock. Time stamps are whole seconds since 1970-01-01 00:00 UTC.

#include <cstdint>
#include <optional>
#include <string>

#include "app/util/Globle.h"

namespace DateUtil {

inline constexpr std::int64_t secondsADay = 86400;

// --- the server's clock
// The device's zone offset minus the server's.
std::int64_t getZoneOffsetBySecond();
// The same in whole hours, rounded down.
int diffZone();
// Midnight of the server's day, read as a time of the device.
std::int64_t serverBeginTime();
std::int64_t getCurrentServerTime();
// The server's clock stands at a full hour.
bool getIsHourOfTime();
// Counts the full hours that the server's clock has struck for certain: whoever asks it then hears of the new one.
std::int64_t hoursStruck();
// With 5 hours it moves an instant into its game day: equal `beginDay` means the same game day.
constexpr std::int64_t moveByTimeInHour(std::int64_t time, int hours) { return time - hours * 3600; }
std::int64_t beginDay(std::int64_t time);
// Equal for two instants of one day of the game, which turns by the server's clock.
std::int64_t gameDay(std::int64_t time);

Globle::Date dateOf(std::int64_t time);
std::int64_t midnight(const Globle::Date& date);

// --- durations
struct Duration {
    std::int64_t days = 0, hours = 0, minutes = 0, seconds = 0;
    bool operator==(const Duration&) const = default;
};
Duration secondGetdhms(std::int64_t seconds);
// "25:00:00"
std::string second2hms(std::int64_t seconds);
// "62:05"
std::string second2ms(std::int64_t seconds);
// From one day on "2 days", rounded up; below it "01:00:00".
std::string second2dhms(std::int64_t seconds);
// What something still takes: from one day on "2 days 3 h 4 min 5 s", below it "01:00:00".
std::string timeLeft(std::int64_t seconds);
// "3 h 4 min 5 s", beginning with the largest part that is there.
std::string timeInWords(std::int64_t seconds);
// -1 when `to` lies before `from`; a begun day counts from its second second on.
int getAFewDaysApart(std::int64_t from, std::int64_t to);

// --- calendar texts
// "2012-09-10 13:18:01"
std::string formatTime(std::int64_t time);
// "2012-09-10"
std::string formatDateTime(std::int64_t time);
// "13:18:01"
std::string formatTodayTime(std::int64_t time);
// "2012/09/10  13:18"
std::string formatTimeNoSecond(std::int64_t time);
// Month and day as the language writes them.
std::string formatMMonthDDayTime(std::int64_t time);
// When something in the past was: "Today 13:18:01", "Yesterday ...", "3 days ago".
std::string second2day(std::int64_t time);

// --- texts back to time stamps; nothing for a text of another form
// "2012-09-10 13:18:01"
std::optional<std::int64_t> time2long(const std::string& text);
// "13:18:01" of the device's current day.
std::optional<std::int64_t> dayTime2long(const std::string& text);
// From `now` until that time of day, 0 when it has passed. Callers give the shifted server time.
std::int64_t getRemainTime(const std::string& timeOfDay, std::int64_t now);

}  // namespace DateUtil
