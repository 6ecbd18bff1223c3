#pragma once
// Small helpers that features of all kinds share: texts and versions, and the colours of ranks.

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "core/Value.h"
#include "scene/Geometry.h"

// The pieces between the separators, empty ones too.
std::vector<std::string> stringSplit(std::string_view text, std::string_view separator);
// A table from lines "key = value"; lines without "=" are ignored.
Value parseQueryString(std::string_view lines);
// With "/" at its end, unless it is empty.
std::string checkBackslash(std::string address);
// Texts of the configuration write a line break as the two characters "\n". None is left at the end.
std::string withLineBreaks(std::string_view text);
// Cut down to so many decimals: 3.149 and 2 give 3.14.
double slitNumber(double number, int decimals);
// Dotted numbers: 1 when `a` is higher, 0 when equal, -1 when lower. A missing or unreadable piece of `a`
// makes it the lower one, so check texts from outside first.
int compareVersion(std::string_view a, std::string_view b);
// An empty table when the file is missing or damaged.
Value readJsonFile(const std::string& path);

// How a hero's rank is written: the colour, and the step within it ("+2").
struct HeroRankLook {
    int step = 0;
    std::optional<Color> color;
    // The text key of the colour's name.
    const char* name = "";
};
HeroRankLook getHeroRankLevelWithColor(int rank);
// The text colour of an item's rank.
Color HLGetColorWithRank(int rank);
