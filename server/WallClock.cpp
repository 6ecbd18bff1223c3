#include "server/WallClock.h"

#include <algorithm>
#include <cstdlib>
#include <string>
#include <vector>

namespace {

constexpr std::int64_t aWeek = 7 * secondsADay;
constexpr std::size_t pagesKept = 2, spansKept = 6;
// What clocks may be corrected by, and how long nobody stays away.
constexpr std::int64_t someHours = secondsADay / 2, longestAbsence = 10 * 365 * secondsADay;
constexpr std::int64_t timeToBelieve = 2 * aWeek;

}  // namespace

std::int64_t secondsSince(Value record, std::string_view beginning, std::int64_t now) {
    const std::string ahead = std::string(beginning) + "Ahead";
    if (const std::int64_t held = record[beginning].integer(); held > now) {
        record.set(ahead, held);
        record.set(beginning, now);
    } else if (record.has(ahead) && record[ahead].integer() <= now) {
        record.set(beginning, std::max(held, record[ahead].integer()));
        record.erase(ahead);
    }
    return now - record[beginning].integer();
}

bool turnTo(Value book, std::string_view name, std::string_view number, std::int64_t next) {
    const Value page = book[name];
    const std::int64_t held = page[number].integer();
    if (held == next) return false;
    const std::string left = std::string(name) + "Left";
    std::vector<Value> pages = book[left].rows();
    const auto known = std::ranges::find_if(pages, [&](const Value& one) { return one[number].integer() == next; });
    const bool isNew = known == pages.end();
    // Some hours back, over a midnight.
    if (isNew && next == held - 1) return false;
    const Value turned = isNew ? Value::table({{number, next}}) : *known;
    if (!isNew) pages.erase(known);
    if (page) pages.push_back(page);
    if (pages.size() > pagesKept) {
        // Those to come stay until they are there.
        const auto last = pages.end() - 1;
        const auto past =
            std::find_if(pages.begin(), last, [&](const Value& one) { return one[number].integer() < next; });
        pages.erase(past == last ? pages.begin() : past);
    }
    book.set(left, Value::list(std::move(pages)));
    book.set(name, turned);
    return isNew;
}

void SettledTime::goOnAt(std::int64_t now) {
    const auto isNear = [&](const Value& span) {
        return span["from"].integer() <= now && now <= span["to"].integer() + secondsADay;
    };
    if (isNear(present())) return;
    std::vector<Value> spans = spans_.rows();
    // Whoever began by a wrong clock begins anew.
    std::erase_if(spans, [&](const Value& span) {
        return span["from"].integer() > now || (span["to"].integer() < earliestTime && earliestTime <= now);
    });
    if (spans.empty()) {
        spans_.clear();
        return spans_.append(Value::table({{"from", now}, {"to", now}}));
    }
    Value last = *std::ranges::max_element(spans, {}, [](const Value& span) { return span["to"].integer(); });
    if (!isNear(last)) {
        // After a pause, which may be the clock's mistake, it goes on in a span of its own.
        const std::int64_t from = std::max(last["to"].integer(), now - aWeek);
        last = Value::table({{"from", from}, {"to", from}});
    }
    for (std::size_t i = 0; i < spans_.size(); ++i)
        if (spans_.at(i).sameRecord(last)) spans_.removeAt(i--);
    spans_.append(last);
    if (spans_.size() > spansKept) spans_.removeAt(0);
}

bool SettledTime::holds(std::int64_t time) const {
    for (std::size_t i = 0; i + 1 < spans_.size(); ++i)
        if (spans_.at(i)["from"].integer() < time && time <= spans_.at(i)["to"].integer()) return true;
    return false;
}

std::int64_t SettledTime::secondsUntil(std::int64_t now) const {
    std::int64_t seconds = std::max<std::int64_t>(0, now - end());
    for (std::size_t i = 0; i + 1 < spans_.size(); ++i) {
        const Value span = spans_.at(i);
        seconds -=
            std::max<std::int64_t>(0, std::min(now, span["to"].integer()) - std::max(end(), span["from"].integer()));
    }
    return std::max<std::int64_t>(0, seconds);
}

// When the clock is   `time_`
//
//     right           is what it shows, and so is `certain_`
//     behind          goes on from where it was, by what the clock counts; also when the clock is decades ahead
//     ahead by days   is what it shows, while `certain_` stays where it jumped: that may be a pause, or a mistake
//     right again     is what it shows, also when that is earlier
//
// What it has shown for two weeks from `since_` on is right.
std::int64_t TownTime::at(std::int64_t clock) {
    if (time_ == 0) return time_ = clock_ = certain_ = clock;
    const std::int64_t passed = clock - clock_, next = time_ + (0 <= passed && passed <= aWeek ? passed : 0);
    const bool isSure = time_ == certain_, isKnown = time_ >= earliestTime;
    const bool isWrong =
        clock < certain_ - someHours || (isKnown && (clock < earliestTime || clock > time_ + longestAbsence));
    if (isWrong && time_ == clock_) since_ = time_;
    if (isWrong && (next < since_ + timeToBelieve || clock < earliestTime)) {
        if (isSure) certain_ = next;
        clock_ = clock;
        return time_ = next;
    }
    // A pause may be the clock's mistake. Once in doubt, only a larger jump is another one.
    if (isSure ? clock > time_ + secondsADay : std::abs(clock - time_) > timeToBelieve) since_ = clock;
    if (isWrong || clock <= certain_ + secondsADay || clock >= since_ + timeToBelieve) certain_ = clock;
    return time_ = clock_ = clock;
}

void TownTime::restore(const Value& kept) {
    time_ = kept["time"].integer();
    clock_ = kept["clock"].integer();
    certain_ = kept["certain"].integer();
    since_ = kept["since"].integer();
}

Value TownTime::kept() const {
    return Value::table({{"time", time_}, {"clock", clock_}, {"certain", certain_}, {"since", since_}});
}
