/*
 * Fills printf-style patterns from Values and writes numbers as text. formatText walks through the
 * pattern, readPlaceholder takes each placeholder apart, and fill turns the next argument into
 * text, with withSign and padded adding sign and width at the end. Where fill returns nothing, the
 * placeholder's own source goes into the result, so a wrong pattern shows in the text and stops
 * nothing.
 */
#include "core/Format.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <optional>

namespace {

// Wider fields than this are nonsense from a table, and would only fill memory.
constexpr int widthLimit = 256;

struct Placeholder {
    // A view into the pattern, valid only as long as that is.
    std::string_view source;
    bool leftAligned = false, zeroFilled = false, signedAlways = false, spaceForSign = false, alternate = false;
    int width = 0;
    // Below zero when none was given; "%.f" gives 0.
    int precision = -1;
    // Stays 0 when the pattern ends too early.
    char conversion = 0;
};

// Leaves `at` behind the digits, and gives 0 if there are none. The limit is applied at each
// digit, so no length of input overflows: 9999 goes 9, 99, 256, 256.
int readDigits(std::string_view pattern, std::size_t& at) {
    int number = 0;
    while (at < pattern.size() && pattern[at] >= '0' && pattern[at] <= '9')
        number = std::min(number * 10 + (pattern[at++] - '0'), widthLimit);
    return number;
}

Placeholder readPlaceholder(std::string_view pattern, std::size_t start) {
    Placeholder found;
    std::size_t at = start + 1;
    for (; at < pattern.size(); ++at) {
        if (pattern[at] == '-')
            found.leftAligned = true;
        else if (pattern[at] == '0')
            found.zeroFilled = true;
        else if (pattern[at] == '+')
            found.signedAlways = true;
        else if (pattern[at] == ' ')
            found.spaceForSign = true;
        else if (pattern[at] == '#')
            found.alternate = true;
        else
            break;
    }
    found.width = readDigits(pattern, at);
    if (at < pattern.size() && pattern[at] == '.') found.precision = readDigits(pattern, ++at);
    while (at < pattern.size() && (pattern[at] == 'l' || pattern[at] == 'h')) ++at;
    if (at < pattern.size()) found.conversion = pattern[at++];
    // Holds at least the percent sign, which is what keeps formatText moving forward. A "%" at the
    // very end comes back with no conversion.
    found.source = pattern.substr(start, at - start);
    return found;
}

std::string padded(const Placeholder& field, std::string text, bool numeric) {
    // Counted in characters, not bytes.
    const auto length = std::count_if(text.begin(), text.end(), [](char c) { return (c & 0xC0) != 0x80; });
    if (length >= field.width) return text;
    const std::size_t missing = static_cast<std::size_t>(field.width - length);
    if (field.leftAligned) return text + std::string(missing, ' ');
    if (!field.zeroFilled || !numeric) return std::string(missing, ' ') + text;
    // Zeros go behind the sign: "-5" at a width of 4 becomes "-005", not "00-5".
    const std::size_t sign = !text.empty() && (text[0] == '-' || text[0] == '+' || text[0] == ' ');
    return text.insert(sign, missing, '0');
}

std::string withSign(const Placeholder& field, std::string digits, bool negative) {
    if (negative) return "-" + digits;
    if (field.signedAlways) return "+" + digits;
    if (field.spaceForSign) return " " + digits;
    return digits;
}

std::optional<double> numeric(const Value& argument) {
    const double read = argument.number(std::nan(""));
    // NaN as the fallback means that there was nothing to read, unless the argument is itself a
    // number that is NaN.
    if (std::isnan(read) && !argument.isNumber()) return std::nullopt;
    return read;
}

std::optional<std::string> fill(const Placeholder& field, const Value& argument) {
    if (field.conversion == 's') {
        if (!argument.isText() && !argument.isNumber() && !argument.isFlag()) return std::nullopt;
        std::string text = argument.isFlag() ? (argument.flag() ? "true" : "false") : argument.text();
        // Precision counts bytes, but a cut inside a UTF-8 character moves back to its start: "é"
        // has two bytes, so a precision of 1 leaves nothing.
        if (field.precision >= 0 && static_cast<std::size_t>(field.precision) < text.size()) {
            std::size_t end = static_cast<std::size_t>(field.precision);
            while (end > 0 && (text[end] & 0xC0) == 0x80) --end;
            text.resize(end);
        }
        return padded(field, std::move(text), false);
    }
    const std::optional<double> number = numeric(argument);
    if (!number) return std::nullopt;
    const double size = std::fabs(*number);
    // Sign and size are handled apart, so that withSign decides on the sign alone. signbit also
    // sees the minus of -0.0.
    const bool negative = std::signbit(*number);
    switch (field.conversion) {
        case 'd':
        case 'i':
        case 'u': {
            const std::int64_t whole = Value(*number).integer();
            // Negated as unsigned, because the lowest int64 has no positive counterpart and
            // negating it as signed would overflow.
            const std::uint64_t magnitude =
                whole < 0 ? 0 - static_cast<std::uint64_t>(whole) : static_cast<std::uint64_t>(whole);
            // Asks the whole number for its sign, not the argument, so that a 0 never gets a
            // minus.
            return padded(field, withSign(field, fmt::format("{}", magnitude), whole < 0), true);
        }
        // Negative numbers appear in two's complement: -1 is sixteen times f.
        case 'x': return padded(field, fmt::format("{:x}", static_cast<std::uint64_t>(Value(*number).integer())), true);
        case 'X': return padded(field, fmt::format("{:X}", static_cast<std::uint64_t>(Value(*number).integer())), true);
        case 'c': {
            const std::int64_t code = Value(*number).integer();
            // Only ASCII without the zero byte; a higher code as a single byte would not be valid
            // UTF-8.
            if (code < 1 || code > 127) return std::nullopt;
            return padded(field, std::string(1, static_cast<char>(code)), false);
        }
        case 'f':
            return padded(
                field,
                withSign(field, fmt::format("{:.{}f}", size, field.precision < 0 ? 6 : field.precision), negative),
                true);
        case 'e':
            return padded(
                field,
                withSign(field, fmt::format("{:.{}e}", size, field.precision < 0 ? 6 : field.precision), negative),
                true);
        case 'g':
            return padded(
                field,
                withSign(field, fmt::format("{:.{}g}", size, field.precision < 0 ? 6 : field.precision), negative),
                true);
        default: return std::nullopt;
    }
}

}  // namespace

std::string formatNumber(double number) {
    // Below 2 to the power of 53 a double holds every whole number exactly. The limit also keeps
    // infinity away from the cast, which would be undefined for it.
    if (number == std::trunc(number) && std::fabs(number) < 9007199254740992.0)
        return fmt::format_int(static_cast<std::int64_t>(number)).str();
    return fmt::format("{:.14g}", number);
}

std::string formatNumWithComma(double number) {
    std::string text = formatNumber(std::trunc(number));
    const std::size_t first = text.starts_with('-') ? 1 : 0;
    // Goes from the right, and `first` keeps a comma from following the minus: 1234567 becomes
    // 1234,567 at position 4, then 1,234,567 at position 1.
    for (std::size_t i = text.size(); i > first + 3;) text.insert(i -= 3, 1, ',');
    return text;
}

std::string countText(double amount) { return "x" + formatNumWithComma(amount); }

std::string formatText(std::string_view pattern, std::span<const Value> arguments) {
    std::string text;
    text.reserve(pattern.size() + 16 * arguments.size());
    std::size_t next = 0;
    for (std::size_t at = 0; at < pattern.size();) {
        const std::size_t percent = std::min(pattern.find('%', at), pattern.size());
        text.append(pattern, at, percent - at);
        if (percent == pattern.size()) break;
        const Placeholder field = readPlaceholder(pattern, percent);
        at = percent + field.source.size();
        // "%%" uses up no argument.
        if (field.conversion == '%') {
            text += '%';
            continue;
        }
        std::optional<std::string> filled;
        // The argument is used up even if it does not fit, so the later ones keep their places:
        // "%s of %d" with a list and 5 gives "%s of 5".
        if (next < arguments.size()) filled = fill(field, arguments[next++]);
        text += filled ? *filled : std::string(field.source);
    }
    return text;
}
