/*
 * Splits a text into sections line by line. parseSections starts with a nameless section and opens
 * another at each line beginning with "["; other lines go into the section opened last, so their
 * order matters. isFreeText picks the lines that are one field up to their end, and addTokens cuts
 * the rest at blanks into words and fields. Lines beginning with "#" are dropped.
 */
#include "content/data/Sections.h"

#include <algorithm>
#include <stdexcept>

#include "content/common/Columns.h"

namespace {

void addTokens(Section& section, std::string_view line) {
    while (true) {
        const auto begin = line.find_first_not_of(' ');
        if (begin == std::string_view::npos) return;
        line.remove_prefix(begin);
        const std::string_view token = line.substr(0, line.find(' '));
        line.remove_prefix(token.size());
        const auto equals = token.find('=');
        if (equals == std::string_view::npos) {
            section.words.emplace_back(token);
        } else {
            section.fields.set(token.substr(0, equals), token.substr(equals + 1));
        }
    }
}

// The key before ": " may hold neither blank nor "=", so "like=a: b" is cut into tokens.
bool isFreeText(std::string_view line) {
    const auto end = line.find(": ");
    return end != std::string_view::npos && line.substr(0, end).find_first_of(" =") == std::string_view::npos;
}

}  // namespace

// Gives the first section of that name or null. The pointer is valid only while the Sections live
// unchanged.
const Section* Sections::find(std::string_view name) const {
    const auto found = std::ranges::find(*this, name, &Section::name);
    return found == end() ? nullptr : &*found;
}

Sections parseSections(std::string_view text, std::string_view source) {
    Sections sections;
    sections.emplace_back();
    while (!text.empty()) {
        const auto end = text.find('\n');
        const std::string_view line = text.substr(0, end);
        text.remove_prefix(end == std::string_view::npos ? text.size() : end + 1);
        if (line.starts_with('#')) continue;
        if (line.starts_with('[')) {
            const auto close = line.find(']');
            if (close == std::string_view::npos) {
                throw std::runtime_error(std::string(source) + ": no \"]\" in " + std::string(line));
            }
            Section& section = sections.emplace_back();
            section.name = line.substr(1, close - 1);
            // Skips the bracket and the blank behind it.
            if (close + 2 < line.size()) section.title = line.substr(close + 2);
        } else if (isFreeText(line)) {
            const auto colon = line.find(": ");
            sections.back().fields.set(line.substr(0, colon), line.substr(colon + 2));
        } else {
            addTokens(sections.back(), line);
        }
    }
    return sections;
}

Sections readSections(const std::string& path) { return parseSections(readText(path), path); }
