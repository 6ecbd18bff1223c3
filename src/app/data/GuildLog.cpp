/*
 * Turns the guild's log into what a screen can show. getGuildLogDesp finds the template of an
 * action, getGuildLogConf cuts it into texts and parameter numbers, and getSortedLogData groups
 * the entries by day. Nothing is kept between calls.
 */
#include "app/data/GuildLog.h"

#include <algorithm>
#include <cctype>
#include <map>

#include "app/data/ConfigureStorage.h"
#include "app/util/DateUtil.h"
#include "core/Utf8.h"

namespace {

// A mark begins with a sign other than a colon, and ends with the parameter's number.
bool beginsMark(char character) {
    // The cast is needed because std::ispunct is undefined for negative values. Bytes from 0x80 on
    // belong to longer UTF-8 characters and begin no mark.
    return character != ':' && std::ispunct(static_cast<unsigned char>(character)) &&
           static_cast<unsigned char>(character) < 0x80;
}

}  // namespace

std::string getGuildLogDesp(std::string_view action) { return config("guild_diary")[action]["desp"].text(); }

std::vector<LogPiece> getGuildLogConf(std::string_view desp) {
    std::vector<LogPiece> pieces;
    std::string literal;
    const auto endLiteral = [&] {
        if (!literal.empty()) pieces.emplace_back(std::exchange(literal, {}));
    };
    for (std::size_t at = 0; at < desp.size();) {
        if (!beginsMark(desp[at])) {
            literal += desp[at++];
            continue;
        }
        endLiteral();
        // The sign, one character, and the number.
        ++at;
        if (at < desp.size()) nextCharacter(desp, at);
        // Only one digit is read: "$s1 joined" gives 1 and " joined", while "$s12" gives 1 and the
        // text "2". Any other character in this place is dropped with the mark.
        if (at < desp.size() && std::isdigit(static_cast<unsigned char>(desp[at]))) pieces.emplace_back(desp[at] - '0');
        if (at < desp.size()) nextCharacter(desp, at);
    }
    endLiteral();
    return pieces;
}

std::vector<LogDay> getSortedLogData(const Value& entries) {
    // Days are ordered by their date text, so the newest comes first only if that text sorts as
    // time does.
    std::map<std::string, LogDay, std::greater<>> days;
    for (const Value& entry : entries.rows()) {
        const std::int64_t time = entry["timestamp"].integer();
        LogDay& day = days[DateUtil::formatDateTime(time)];
        day.key = std::max(day.key, time);
        day.entries.push_back(entry);
    }
    std::vector<LogDay> sorted;
    for (auto& [date, day] : days) {
        std::ranges::stable_sort(day.entries, std::greater(),
                                 [](const Value& entry) { return entry["timestamp"].integer(); });
        sorted.push_back(std::move(day));
    }
    return sorted;
}
