#pragma once
// Reads sheets (CSV) into the legacy Config. A sheet that cannot be read stops everything: the error names file, line
// and column, and nothing is changed or written.
//
//     [heroConfig]
//     key,worth,attr.hp
//     1001,50,300          ->  heroConfig {"1001": {worth: 50, attr: {hp: 300}}}

#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

#include "core/Value.h"

namespace developer {

struct SheetError : std::runtime_error {
    using std::runtime_error::runtime_error;
};

std::string trim(std::string_view text);
// Whether the text begins with one of these characters, or with "$".
bool havePrefix(std::string_view sourceStr, std::string_view str);
// Below the maps that the key names, parted by dots. False when something else stands in the way.
bool setProp(Value array, std::string_view key, const Value& value);
// Throws SheetError with the column.
std::vector<std::string> parseCSVLine(std::string_view line, char sep = ',');

// {section: {key: value or record}}
Value csv_decode(const std::string& filePath);
// Every file below the folder.
std::vector<std::string> scanCsv(const std::string& dir);
void convert(const std::string& dir);
// What the equipment of each rank gives a hero, with that of all ranks before, into "tools/config/log.text" of the
// workspace.
void culcHeroUpgradeAttr(const std::string& workspace);

}  // namespace developer
