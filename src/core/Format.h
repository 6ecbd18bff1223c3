#pragma once
// Texts with printf-style placeholders come from tables and servers, so they never reach the C
// printf family: this formatter checks count and kinds itself.

#include <span>
#include <string>
#include <string_view>

#include "core/Value.h"

// Whole numbers without a fraction, others in the shortest form of up to 14 significant digits.
std::string formatNumber(double number);
// The whole part, with a comma before every three digits: 1,234,567.
std::string formatNumWithComma(double number);
// How many of a thing: x1,200.
std::string countText(double amount);

// Fills %d %i %u %x %X %c %s %f %g %e (with flags, width and precision) and %%. A placeholder whose
// argument is missing or of the wrong kind is left as it stands; extra arguments are ignored.
std::string formatText(std::string_view pattern, std::span<const Value> arguments);

template <class... Arguments>
std::string formatText(std::string_view pattern, const Arguments&... arguments) {
    const Value values[] = {Value(arguments)..., Value()};
    return formatText(pattern, std::span<const Value>(values, sizeof...(arguments)));
}
