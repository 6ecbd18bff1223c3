/*
 * Converts between time stamps, calendar fields and texts, with the device's time zone as the one
 * calendar. The server's clock is derived from the shared globle: beginDate and beginTs together
 * yield the zone offset, and loginTime less that offset is the shifted server time. Hour and day
 * questions about the server are answered on that shifted time, while the calendar texts write
 * whatever stamp they are given. The values in globle must therefore belong together before these
 * functions are asked.
 */
#include "app/util/DateUtil.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstdio>
#include <ctime>

#include "app/util/Localizable.h"
#include "core/LocalTime.h"

namespace {

using DateUtil::secondsADay;

std::tm localTime(std::int64_t time) {
    const std::time_t stamp = time;
    std::tm parts{};
    localtime_r(&stamp, &parts);
    return parts;
}

std::int64_t timeStamp(int year, int month, int day, int hour, int minute, int second) {
    std::tm parts{};
    // The calendar structure counts years from 1900 and months from 0; localTime's callers add the
    // same amounts back.
    parts.tm_year = year - 1900;
    parts.tm_mon = month - 1;
    parts.tm_mday = day;
    parts.tm_hour = hour;
    parts.tm_min = minute;
    parts.tm_sec = second;
    return timeShown(parts);
}

std::string calendarText(const char* pattern, std::int64_t time) {
    const std::tm parts = localTime(time);
    char text[128];
    // The returned count becomes the length of the text. It is 0 when the result does not fit into
    // the buffer, which gives an empty text.
    return {text, std::strftime(text, sizeof text, pattern, &parts)};
}

// A begun day counts in full: 86400 seconds are 1 day, 86401 are 2.
std::int64_t daysRoundedUp(std::int64_t seconds) { return (seconds + secondsADay - 1) / secondsADay; }

std::string daysOrTime(const char* daysKey, std::int64_t seconds) {
    if (seconds < secondsADay) return DateUtil::second2hms(seconds);
    return LocalizedString(daysKey, daysRoundedUp(seconds));
}

}  // namespace

// Both terms are midnight of the same date, once on the server and once on the device. With the
// device on UTC and the server on UTC+8, the server's midnight comes 8 hours earlier, so the
// result is -28800, and subtracting it moves the clock 8 hours forward.
std::int64_t DateUtil::getZoneOffsetBySecond() { return globle->beginTs - serverBeginTime(); }
// Rounding down matters for negative offsets: -19800 seconds are -5.5 hours and give -6, where a
// whole-number division would give -5.
int DateUtil::diffZone() { return static_cast<int>(std::floor(static_cast<double>(getZoneOffsetBySecond()) / 3600)); }
std::int64_t DateUtil::serverBeginTime() { return midnight(globle->beginDate); }
std::int64_t DateUtil::getCurrentServerTime() { return globle->loginTime - getZoneOffsetBySecond(); }
bool DateUtil::getIsHourOfTime() {
    // As the clock reads it: some zones are half an hour off.
    const std::tm parts = localTime(getCurrentServerTime());
    return parts.tm_min == 0 && parts.tm_sec == 0;
}
std::int64_t DateUtil::hoursStruck() {
    // Seconds are told whole, so our copy of the clock can be ahead by a part of one.
    const std::int64_t time = getCurrentServerTime() - 1;
    // Adding the zone's own offset makes the division change at full hours of the clock face, in
    // half-hour zones too. With the second taken off above, 13:00:00 still counts as the hour
    // before and 13:00:01 as the new one.
    return (time + localTime(time).tm_gmtoff) / 3600;
}
std::int64_t DateUtil::beginDay(std::int64_t time) { return midnight(dateOf(time)); }

std::int64_t DateUtil::gameDay(std::int64_t time) {
    // The first subtraction gives the server's wall clock, the second moves the turn of the game
    // day to midnight. With a flush offset of 18000 seconds, 04:59:59 on the server still belongs
    // to the day before.
    return beginDay(time - getZoneOffsetBySecond() - gameFlushTimeOffset);
}

Globle::Date DateUtil::dateOf(std::int64_t time) {
    const std::tm parts = localTime(time);
    return {parts.tm_year + 1900, parts.tm_mon + 1, parts.tm_mday};
}

std::int64_t DateUtil::midnight(const Globle::Date& date) {
    return timeStamp(date.year, date.month, date.day, 0, 0, 0);
}

DateUtil::Duration DateUtil::secondGetdhms(std::int64_t seconds) {
    // Each part drops what the larger ones already hold: 90061 seconds are 1 day, 1 hour, 1 minute
    // and 1 second.
    return {seconds / secondsADay, seconds / 3600 % 24, seconds / 60 % 60, seconds % 60};
}

std::string DateUtil::second2hms(std::int64_t seconds) {
    return fmt::format("{:02}:{:02}:{:02}", seconds / 3600, seconds / 60 % 60, seconds % 60);
}

std::string DateUtil::second2ms(std::int64_t seconds) { return fmt::format("{:02}:{:02}", seconds / 60, seconds % 60); }
std::string DateUtil::second2dhms(std::int64_t seconds) { return daysOrTime("date.days", seconds); }

std::string DateUtil::timeLeft(std::int64_t seconds) {
    if (seconds < secondsADay) return second2hms(seconds);
    const auto [days, hours, minutes, rest] = secondGetdhms(seconds);
    return LocalizedString("timer.tips.8", days, hours, minutes, rest);
}

std::string DateUtil::timeInWords(std::int64_t seconds) {
    const auto [days, hours, minutes, rest] = secondGetdhms(seconds);
    if (days > 0) return LocalizedString("timer.tips.6", days, hours, minutes, rest);
    if (hours > 0) return LocalizedString("timer.tips.7", hours, minutes, rest);
    if (minutes > 0) return LocalizedString("timer.tips.4", minutes, rest);
    return LocalizedString("timer.tips.5", rest);
}

int DateUtil::getAFewDaysApart(std::int64_t from, std::int64_t to) {
    if (to < from) return -1;
    // The limit at 0 is for equal instants, which would otherwise give -1 and look like a wrong
    // order. A difference of 86400 seconds gives 0, one of 86401 gives 1.
    return static_cast<int>(std::max<std::int64_t>(0, daysRoundedUp(to - from) - 1));
}

std::string DateUtil::formatTime(std::int64_t time) { return calendarText("%Y-%m-%d %H:%M:%S", time); }
std::string DateUtil::formatDateTime(std::int64_t time) { return calendarText("%Y-%m-%d", time); }
std::string DateUtil::formatTodayTime(std::int64_t time) { return calendarText("%H:%M:%S", time); }
std::string DateUtil::formatTimeNoSecond(std::int64_t time) { return calendarText("%Y/%m/%d  %H:%M", time); }

std::string DateUtil::formatMMonthDDayTime(std::int64_t time) {
    // The text is a pattern; its percent signs are written double, as in all texts.
    return calendarText(formatText(LocalizedString("date.theMonthDay"), {}).c_str(), time);
}

std::string DateUtil::second2day(std::int64_t time) {
    if (time > globle->beginTs) return LocalizedString("shop.today") + formatTodayTime(time);
    if (time > globle->beginTs - secondsADay) return LocalizedString("date.yesterday") + formatTodayTime(time);
    // What remains is at least a day old as long as loginTime is not before beginTs, so it is told
    // in days, rounded up: two and a half days read as 3.
    return daysOrTime("arena.playbackTimeD", globle->loginTime - time);
}

std::optional<std::int64_t> DateUtil::time2long(const std::string& text) {
    int year, month, day, hour, minute, second;
    if (std::sscanf(text.c_str(), "%4d-%2d-%2d %2d:%2d:%2d", &year, &month, &day, &hour, &minute, &second) != 6)
        return {};
    return timeStamp(year, month, day, hour, minute, second);
}

std::optional<std::int64_t> DateUtil::dayTime2long(const std::string& text) {
    int hour, minute, second;
    if (std::sscanf(text.c_str(), "%2d:%2d:%2d", &hour, &minute, &second) != 3) return {};
    // The day comes from the device's running clock, not from loginTime or the server's date.
    const Globle::Date today = dateOf(std::time(nullptr));
    return timeStamp(today.year, today.month, today.day, hour, minute, second);
}

std::int64_t DateUtil::getRemainTime(const std::string& timeOfDay, std::int64_t now) {
    // An unreadable time of day is replaced by `now`, so it gives 0 just like one that has passed.
    return std::max<std::int64_t>(0, dayTime2long(timeOfDay).value_or(now) - now);
}
