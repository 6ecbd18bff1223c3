#pragma once

#include <string>
#include <string_view>

#include "core/Value.h"

// Text that is no JSON gives an absent Value. Of a key that comes twice the first one holds.
Value parseJson(std::string_view text);

// Keys in the order in which they arrived, numbers as formatNumber writes them, "/" unescaped.
// Absent items are written as null.
std::string toJson(const Value& value);

// The same for people to read and edit: one entry a line, two blanks a level.
std::string toPrettyJson(const Value& value);
