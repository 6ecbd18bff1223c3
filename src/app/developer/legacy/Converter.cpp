/*
 * Turns a folder of CSV sheets into sections of the shared Config and sums up equipment from them.
 * convert finds the files, csv_decode splits each into lines, and a Sheet carries section,
 * headings and key from one line to the next. An error gathers its place on the way out: the
 * column where it arises, file and line in csv_decode. culcHeroUpgradeAttr works on the stored
 * sections, so convert has to run first.
 */
#include "app/developer/legacy/Converter.h"

#include <cmath>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>

#include "app/developer/legacy/Config.h"
#include "app/util/Common.h"
#include "core/Json.h"
#include "platform/Files.h"

namespace fs = std::filesystem;

namespace developer {

namespace {

constexpr std::string_view blanks = " \t\n\r\f\v";
constexpr int ranks = 10;

// Columns count from 0 in the code and from 1 in the message.
[[noreturn]] void fail(std::size_t column, const std::string& what) {
    throw SheetError(std::to_string(column + 1) + ": " + what);
}

// `at` stands behind the opening quote, and then behind the closing one. Two quotes are one of the text.
std::string readQuoted(std::string_view line, std::size_t& at, std::size_t column) {
    // Each turn takes the text up to the next quote. From a""b" it takes a, sees a second quote,
    // adds one and goes on to b, which gives a"b. The closing quote must stand on the same line,
    // as the text was split into lines before.
    for (std::string cell;;) {
        const std::size_t quote = line.find('"', at);
        if (quote == line.npos) fail(column, "a quote without its end");
        cell += line.substr(at, quote - at);
        at = quote + 1;
        if (at == line.size() || line[at] != '"') return cell;
        cell += '"';
        ++at;
    }
}

// One sheet while it is being read, line by line.
class Sheet {
public:
    void read(std::string_view line) {
        const std::vector<std::string> cells = parseCSVLine(line);
        // The first cell decides what a line is. havePrefix looks at one character, so a single
        // "/" is enough to skip the line, and so is "$".
        if (cells.empty() || havePrefix(cells[0], "//")) return;
        if (havePrefix(cells[0], "[")) return openSection(cells[0]);
        if (columns_.empty()) return readColumns(cells);
        // An empty cell sets nothing, so the field stays absent. A column without a heading is
        // passed over, as are cells beyond the last heading.
        for (std::size_t column = 0; column < std::min(cells.size(), columns_.size()); ++column)
            if (!columns_[column].empty() && !cells[column].empty()) readCell(column, trim(cells[column]));
    }
    const Value& sections() const { return sections_; }

private:
    void openSection(const std::string& cell) {
        // Cuts off the first and the last character. The next line that is not skipped is then
        // read as headings, because the columns are empty again.
        section_ = cell.size() > 1 ? cell.substr(1, cell.size() - 2) : "";
        columns_.clear();
    }
    void readColumns(const std::vector<std::string>& cells) {
        for (const std::string& cell : cells) columns_.push_back(trim(cell));
    }
    void readCell(std::size_t column, const std::string& cell) {
        const std::string& name = columns_[column];
        // Cells are read from left to right, so the key's column has to stand before those of its
        // values.
        if (name == "key") {
            key_ = cell;
            hasKey_ = true;
            return;
        }
        if (!hasKey_) fail(column, "a value before any key");
        std::string path = section_ + "." + key_;
        // A column called "value" puts its cell directly under the key, without a record around
        // it: key max and value 5 give {max: 5}. Dots in other headings open further levels.
        if (name != "value") path += "." + name;
        if (!setProp(sections_, path, valueOf(column, cell))) fail(column, "\"" + path + "\" lies below another value");
    }
    static Value valueOf(std::size_t column, const std::string& cell) {
        // NAN as the fallback tells a text from a real 0.
        if (!std::isnan(Value(cell).number(NAN))) return Value(cell).number();
        if (!havePrefix(cell, "[{")) return cell;
        const Value value = parseJson(cell);
        if (value.isAbsent()) fail(column, "no valid JSON");
        return value;
    }

    Value sections_ = Value::table();
    std::string section_, key_;
    bool hasKey_ = false;
    std::vector<std::string> columns_;
};

}  // namespace

std::string trim(std::string_view text) {
    const std::size_t begin = text.find_first_not_of(blanks);
    if (begin == text.npos) return {};
    return std::string(text.substr(begin, text.find_last_not_of(blanks) - begin + 1));
}

bool havePrefix(std::string_view sourceStr, std::string_view str) {
    return !sourceStr.empty() && (sourceStr[0] == '$' || str.find(sourceStr[0]) != str.npos);
}

// `array` is a handle: moving it down leaves the caller's alone, while what is set lands in the
// caller's tables. A refusal changes nothing, since below a newly made table no other value can
// stand in the way.
bool setProp(Value array, std::string_view key, const Value& value) {
    std::vector<std::string> path = stringSplit(key, ".");
    const std::string last = path.back();
    path.pop_back();
    for (const std::string& part : path) {
        if (!array.has(part)) array.set(part, Value::table());
        array = array[part];
        if (!array.isTable()) return false;
    }
    array.set(last, value);
    return true;
}

std::vector<std::string> parseCSVLine(std::string_view line, char sep) {
    std::vector<std::string> cells;
    // Each turn ends on the separator, which the loop's own step passes over. So "a,,b" has three
    // cells, but "a,b," two, as nothing follows the last separator. A quote has its meaning only
    // at the start of a cell.
    for (std::size_t at = 0; at < line.size(); ++at) {
        if (line[at] == '"') {
            cells.push_back(readQuoted(line, ++at, cells.size()));
            if (at < line.size() && line[at] != sep) fail(cells.size() - 1, "something behind a closing quote");
        } else {
            const std::size_t end = std::min(line.find(sep, at), line.size());
            cells.emplace_back(line.substr(at, end - at));
            at = end;
        }
    }
    return cells;
}

Value csv_decode(const std::string& filePath) {
    std::ifstream file(filePath, std::ios::binary);
    const std::string text{std::istreambuf_iterator<char>(file), {}};
    // Asks whether the file could be opened; reading through the iterators does not mark the
    // stream at the end of the file.
    if (!file) throw SheetError(filePath + ":1:1: cannot be read");
    Sheet sheet;
    int number = 0;
    for (std::string line : stringSplit(text, "\n")) {
        ++number;
        std::erase(line, '\r');
        try {
            sheet.read(line);
        } catch (const SheetError& error) {
            throw SheetError(filePath + ":" + std::to_string(number) + ":" + error.what());
        }
    }
    return sheet.sections();
}

std::vector<std::string> scanCsv(const std::string& dir) {
    std::vector<std::string> found;
    // Links may lead back.
    std::set<fs::path> visited{fs::canonical(dir)};
    fs::recursive_directory_iterator entries(dir, fs::directory_options::follow_directory_symlink);
    for (auto entry = begin(entries); entry != end(entries); ++entry) {
        const bool isHidden = havePrefix(entry->path().filename().string(), ".");
        // A link whose target is gone ends the scan, unless its name is hidden. Names that begin
        // with "$" count as hidden too.
        if (!isHidden && !entry->exists()) throw SheetError(entry->path().string() + ":1:1: attr is table");
        if (!entry->is_directory()) {
            if (!isHidden) found.push_back(entry->path().string());
        } else if (isHidden || !visited.insert(fs::canonical(entry->path())).second) {
            entry.disable_recursion_pending();
        }
    }
    return found;
}

void convert(const std::string& dir) {
    // All sheets are decoded before the first is stored, so an error in the last one leaves the
    // Config as it was. Sections are stored whole: of two with the same name, the later replaces
    // the earlier.
    std::vector<Value> sheets;
    for (const std::string& file : scanCsv(dir)) {
        std::puts(file.c_str());
        sheets.push_back(csv_decode(file));
    }
    for (const Value& sheet : sheets)
        sheet.eachEntry([](std::string_view section, const Value& rows) { legacyConfig().set(section, rows); });
}

void culcHeroUpgradeAttr(const std::string& workspace) {
    for (const char* section : {"heroRank_equip", "item_equip"})
        if (!legacyConfig()[section]) throw SheetError(std::string("no sheet has a section ") + section);
    Value heroes = Value::table();
    const Value equipment = legacyConfig()["item_equip"];
    legacyConfig()["heroRank_equip"].eachEntry([&](std::string_view hero, const Value& worn) {
        Value sums = Value::list(), sum = Value::table();
        for (int rank = 1; rank <= ranks; ++rank) {
            // Without the copy all ranks would share one table and show the final sum. With 10 hp
            // at the first rank and 5 more at the second, the list reads 10, then 15. A rank
            // without equipment repeats the sum before it.
            sum = sum.copy();
            for (const Value& id : worn["rank" + std::to_string(rank)].rows())
                for (const auto& [name, value] : equipment[id.text()]["att"].entries())
                    sum.set(name, sum[name].number() + value.number());
            sums.append(sum);
        }
        heroes.set(hero, sums);
    });
    const std::string file = workspace + "/tools/config/log.text";
    if (!writeFile(file, toJson(heroes))) throw SheetError(file + ": cannot be written");
    std::puts("end write");
}

}  // namespace developer
