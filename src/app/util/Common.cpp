/*
 * Turns configuration text into values and ranks into colours, without any shared state. Cutting
 * at a separator is the common base: the table reader uses it for lines and the version comparison
 * for dots. Input that cannot be used leads to a fallback, such as an empty table or a look
 * without a colour.
 */
#include "app/util/Common.h"

#include <algorithm>
#include <charconv>
#include <cmath>

#include "core/Json.h"
#include "core/Log.h"
#include "platform/Files.h"

std::vector<std::string> stringSplit(std::string_view text, std::string_view separator) {
    std::vector<std::string> pieces;
    // An empty separator would be found at once and remove nothing, so the loop would never end;
    // the check lets the whole text through as one piece.
    for (std::size_t end; !separator.empty() && (end = text.find(separator)) != std::string_view::npos;) {
        pieces.emplace_back(text.substr(0, end));
        text.remove_prefix(end + separator.size());
    }
    // What follows the last separator is a piece too: "a,,b" gives "a", "" and "b", and an empty
    // text gives one empty piece.
    pieces.emplace_back(text);
    return pieces;
}

namespace {

std::string_view withoutBlanks(std::string_view text) {
    const std::size_t first = text.find_first_not_of(' ');
    // Text of nothing but spaces ends here, as there is no first or last character to measure
    // between.
    if (first == std::string_view::npos) return {};
    return text.substr(first, text.find_last_not_of(' ') - first + 1);
}

}  // namespace

Value parseQueryString(std::string_view lines) {
    Value table = Value::table();
    for (const std::string& line : stringSplit(lines, "\n")) {
        // Only the first "=" divides the line, so "a = b=c" gives the key "a" and the value "b=c".
        const std::size_t equals = line.find('=');
        if (equals == std::string::npos) continue;
        const std::string_view view = line;
        table.set(withoutBlanks(view.substr(0, equals)), withoutBlanks(view.substr(equals + 1)));
    }
    return table;
}

std::string checkBackslash(std::string address) {
    if (!address.empty() && address.back() != '/') address += '/';
    return address;
}

std::string withLineBreaks(std::string_view text) {
    std::string lines(text);
    for (std::size_t at = 0; (at = lines.find("\\n", at)) != lines.npos; ++at) lines.replace(at, 2, 1, '\n');
    while (lines.ends_with('\n')) lines.pop_back();
    return lines;
}

double slitNumber(double number, int decimals) {
    const double factor = std::pow(10, decimals);
    // 0.29 * 100 is a little less than 29.
    constexpr double rounding = 1e-9;
    return std::floor(number * factor + rounding) / factor;
}

int compareVersion(std::string_view a, std::string_view b) {
    const auto pieces = [](std::string_view version) {
        std::vector<std::optional<double>> numbers;
        for (const std::string& piece : stringSplit(version, ".")) {
            // Empty pieces are dropped before counting, so "1..2" equals "1.2".
            if (piece.empty()) continue;
            double number = 0;
            const char* end = piece.data() + piece.size();
            const auto read = std::from_chars(piece.data(), end, number);
            // A piece counts as a number only when it is read to its end: "3b" becomes nothing, as
            // if it were missing.
            numbers.push_back(read.ec == std::errc() && read.ptr == end ? std::optional(number) : std::nullopt);
        }
        return numbers;
    };
    auto left = pieces(a), right = pieces(b);
    const std::size_t length = std::max(left.size(), right.size());
    // The shorter list is filled up with nothing, not with zeros, so "1.2" is lower than "1.2.0".
    // Pieces compare as numbers, which puts "1.10" above "1.9".
    left.resize(length);
    right.resize(length);
    for (std::size_t i = 0; i < length; ++i) {
        if (!left[i]) return -1;
        if (!right[i]) return 1;
        if (*left[i] != *right[i]) return *left[i] > *right[i] ? 1 : -1;
    }
    return 0;
}

Value readJsonFile(const std::string& path) {
    const std::optional<std::string> text = files.read(path);
    if (!text) trace("cannot be read", path);
    const Value content = parseJson(text.value_or(""));
    return content ? content : Value::table();
}

HeroRankLook getHeroRankLevelWithColor(int rank) {
    struct Shade {
        int firstRank, lastRank;
        Color color;
        const char* name;
    };
    // The ranges must not overlap, and the step counts from the first rank of its range: rank 5
    // lies in 4 to 6 and gives step 1 in blue. A rank outside 1 to 13 gets step 0, no colour and
    // an empty name.
    static constexpr Shade shades[] = {
        {1, 1, {0, 0, 0}, "public.white"},          {2, 3, {0, 255, 47}, "public.green"},
        {4, 6, {0, 246, 255}, "public.blue"},       {7, 11, {255, 80, 253}, "public.purple"},
        {12, 13, {232, 193, 138}, "public.golden"},
    };
    for (const Shade& shade : shades)
        if (rank >= shade.firstRank && rank <= shade.lastRank) return {rank - shade.firstRank, shade.color, shade.name};
    return {};
}

Color HLGetColorWithRank(int rank) {
    static constexpr Color colors[] = {{142, 95, 33},  {255, 255, 255}, {63, 178, 31},
                                       {22, 138, 209}, {125, 24, 173},  {125, 24, 173}};
    return rank >= 0 && rank < static_cast<int>(std::size(colors)) ? colors[rank] : Color{};
}
