/*
 * Reads whole files and splits their text into rows of named cells. The parser walks the text line
 * by line, takes the column names from the first line that is neither comment nor blank, and
 * checks each later row against them. Line and cells are views into the caller's text, which must
 * outlive the parse.
 */
#include "content/common/Columns.h"

#include <fstream>
#include <iterator>
#include <optional>
#include <sstream>
#include <stdexcept>

namespace {

std::vector<std::string_view> cells(std::string_view line) {
    std::vector<std::string_view> found;
    while (true) {
        const auto begin = line.find_first_not_of(' ');
        if (begin == std::string_view::npos) return found;
        line.remove_prefix(begin);
        // A single blank stays inside its cell: "Old Marlo  12" gives "Old Marlo" and "12". The
        // line begins with a non-blank here, so no cell comes out empty.
        const auto end = line.find("  ");
        found.push_back(line.substr(0, end));
        // The last cell runs to the end of the line and may still carry one blank there.
        if (end == std::string_view::npos) {
            while (found.back().ends_with(' ')) found.back().remove_suffix(1);
            return found;
        }
        line.remove_prefix(end);
    }
}

// "150x46" is a size.
bool isNumeric(std::string_view cell) { return cell.find_first_not_of("0123456789.x-") == std::string_view::npos; }

}  // namespace

std::vector<Value> parseColumns(std::string_view text, std::string_view source) {
    std::vector<std::string_view> names;
    // Those whose first cell is a number.
    std::vector<std::optional<bool>> holdsNumbers;
    std::vector<Value> rows;
    int lineNumber = 0;
    while (!text.empty()) {
        const auto end = text.find('\n');
        const std::string_view line = text.substr(0, end);
        // The last line may lack its newline; then all that is left is consumed and the loop ends.
        text.remove_prefix(end == std::string_view::npos ? text.size() : end + 1);
        ++lineNumber;
        if (line.starts_with('#')) continue;
        const auto found = cells(line);
        if (found.empty()) continue;
        if (names.empty()) {
            names = found;
            holdsNumbers.resize(names.size());
            continue;
        }
        const std::string place = std::string(source) + ":" + std::to_string(lineNumber) + ": ";
        if (found.size() > names.size())
            throw std::runtime_error(place + std::to_string(found.size()) + " cells for " +
                                     std::to_string(names.size()) + " columns");
        Value row = Value::table();
        for (std::size_t i = 0; i < found.size(); ++i) {
            // The row gets no entry for this column, and the column's kind stays undecided.
            if (found[i] == "-") continue;
            // The first filled cell decides for the whole column: after "12" a word throws, while
            // after a word "12" is plain text.
            if (!holdsNumbers[i]) holdsNumbers[i] = isNumeric(found[i]);
            if (*holdsNumbers[i] && !isNumeric(found[i]))
                throw std::runtime_error(place + "\"" + std::string(found[i]) + "\" is no number for \"" +
                                         std::string(names[i]) + "\"");
            row.set(names[i], found[i]);
        }
        rows.push_back(row);
    }
    return rows;
}

std::vector<std::string> wordsOf(const std::string& text) {
    std::istringstream words(text);
    return {std::istream_iterator<std::string>(words), {}};
}

std::string readText(const std::string& path) {
    std::ifstream file(path, std::ios::binary);
    if (!file) throw std::runtime_error("cannot read " + path);
    std::ostringstream text;
    // An empty file makes this insertion fail, but only the state of the stream changes, and the
    // result is an empty string.
    text << file.rdbuf();
    return text.str();
}

std::vector<Value> readColumns(const std::string& path) { return parseColumns(readText(path), path); }
