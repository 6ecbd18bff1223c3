/*
 * Looks up English texts in one other language. For a language other than English, the constructor
 * reads the whole folder into texts_, and the call operators then search that table and fall back
 * to the English text. A failed lookup is also noted in missing_, so that set is complete only
 * once the lookups are done.
 */
#include "content/data/Words.h"

#include <filesystem>
#include <map>
#include <sstream>
#include <stdexcept>

#include "content/common/Columns.h"

Words::Words(const std::string& folder, std::string_view language) : language_(language) {
    if (language == "en") return;
    const std::string prefix = "  " + language_ + " ";
    std::map<std::string, std::string> files;
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
        std::istringstream lines(readText(file.path()));
        std::string english;
        for (std::string line; std::getline(lines, line);) {
            if (line.starts_with(prefix)) {
                // The same text may stand in several files as long as its translation is equal;
                // files remembers where it came first, for the error.
                const auto [known, isNew] = texts_.emplace(english, line.substr(prefix.size()));
                if (isNew) files[english] = file.path();
                if (known->second == line.substr(prefix.size())) continue;
                throw std::runtime_error(file.path().string() + " and " + files[english] + " translate \"" + english +
                                         "\" differently");
            } else if (!line.starts_with(' ')) {
                english = line;
            }
        }
    }
}

std::string Words::operator()(std::string_view english) const {
    if (language_ == "en" || english.empty()) return std::string(english);
    const auto found = texts_.find(std::string(english));
    if (found != texts_.end()) return found->second;
    missing_.emplace(english);
    return std::string(english);
}

std::string Words::operator()(std::string_view english,
                              std::initializer_list<std::pair<std::string_view, std::string>> parts) const {
    std::string text = (*this)(english);
    for (const auto& [name, part] : parts) {
        const std::string mark = "{" + std::string(name) + "}";
        // Replaces the first occurrence of each mark, in the order of parts; a part whose mark is
        // absent is ignored.
        const auto at = text.find(mark);
        if (at != std::string::npos) text.replace(at, mark.size(), part);
    }
    return text;
}
